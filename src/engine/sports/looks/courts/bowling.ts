// The lanes with their pins, and what shows how a ball is aimed.
import type { BowlingMatch } from '../../play/bowlingMatch';
import { lane, PinDeck } from '../../play/bowlingPins';
import { clampTo } from '../../play/numbers';
import { CloseLook, type CloseUp, type Seen } from '../closeLook';
import type { CourtStage } from '../courtStage';
import type { CourtLooks } from '.';
import { AimLooks } from './aimLooks';
import { PinFigures } from './pinFigures';
import { SideLane } from './sideLane';

const between = 1.94;
const laneLength = 14.8;
const middle = -0.6;
const allWidth = 5.82;

/** Seconds for which one sees what a ball has left, before the camera comes back to the bowler. */
const lookTime = 1;

/** The pins stand at the upper end, where the card of the frames lies over the picture: they need more room than others. */
const whole: CloseUp = { x: 0.6, z: 0, zoom: 1.12 };

/** Of the height that shows all: the pins, when the ball is there. */
const nearest = 0.42;

export function buildBowling(stage: CourtStage, match: BowlingMatch): CourtLooks {
  for (const n of [-1, 0, 1]) {
    const z = n * between;
    const tint = n === 0 ? '#ffffff' : '#c8c0b0';
    // Its boards run upwards in the picture, and here towards the pins.
    stage.floor('pista_boliche', middle, z, 2 * lane.halfWidth, laneLength, [2, 7.4], tint).rotation.y = -Math.PI / 2;
    for (const side of [-1, 1]) stage.line(middle, z + side * lane.gutter, laneLength, 0.26, '#3a3a46', 1);
  }
  stage.line(lane.foul, 0, 0.05, 2 * lane.halfWidth, '#d8443a', 1);
  stage.box(7.4, 0.7, 0, [0.2, 1.4, allWidth], '#1a1a22');
  stage.pictureBox(7.1, 1.4, 0, [0.4, 0.5, allWidth], 'mascara_boliche', [6, 1]);
  const neighbour = new SideLane(stage, match, between);
  const idle = { deck: new PinDeck(Math.random, { fell() {} }), z: -between };
  const pins = new PinFigures(stage, [{ deck: match.deck, z: 0 }, neighbour, idle]);
  const aim = new AimLooks(stage, match);
  const look = new BallLook(match);
  return {
    update(dt, yaw, camera) {
      neighbour.update(dt, yaw, camera);
      pins.update(dt, yaw, camera);
      aim.update(dt, camera);
    },
    lead: (dt, seen) => look.lead(dt, seen),
  };
}

/** The camera goes along with the ball, always with the pins in sight, and stays with them for a moment. */
class BallLook {
  private since = 0;
  private readonly near = { ...whole };
  private readonly close = new CloseLook();

  constructor(private readonly match: BowlingMatch) {}

  lead(dt: number, seen: Seen): void {
    this.since = this.match.state === 'dead' ? this.since + dt : 0;
    this.close.lead(dt, seen, this.wanted());
  }

  private wanted(): CloseUp {
    const { ball, state } = this.match;
    if (state === 'serve' || this.since > lookTime) return whole;
    const x = state === 'dead' ? lane.head : clampTo(ball.p.x, lane.foul, lane.head);
    const way = (lane.head - x) / (lane.head - lane.foul);
    this.near.x = whole.x + (1 - way) * (lane.head + 0.4);
    this.near.zoom = nearest + way * (whole.zoom - nearest);
    return this.near;
  }
}
