// The rackets and paddles that athletes hold: drawn back when the ball comes, on it when it is hit, and then through.
import { Quaternion, type Sprite, Vector3 } from 'three';
import { framePixels, sheetColumns, sheetRows, spriteClips } from '../../gamekit/sheet';
import type { Athlete } from '../play/athlete';
import { clampTo } from '../play/numbers';
import type { RacketMatch } from '../play/racketMatch';
import type { CourtStage, Figure } from './courtStage';
import { uprightDepth } from './upright';

type Place = readonly [x: number, y: number];

interface Hand {
  /** Where the right hand is in a frame, in its pixels from the upper left. */
  readonly idle: Place;
  readonly run: Place;
  readonly fight: readonly Place[];
  /** How the racket is turned, in radians from upright: at rest, and drawn back. */
  readonly rest: number;
  readonly back: number;
}

/** For each row of the athletes' sheets: from the front, from behind, going right, going left. */
const hands: readonly Hand[] = [
  {
    idle: [14, 31],
    run: [14, 29],
    // biome-ignore format: one row
    fight: [[10, 20], [14, 15], [8, 23], [9, 29], [11, 31], [14, 31]],
    rest: 0.5,
    back: 2,
  },
  {
    idle: [26, 30],
    run: [26, 27],
    // biome-ignore format: one row
    fight: [[30, 19], [26, 13], [32, 21], [31, 28], [29, 30], [26, 30]],
    rest: -0.5,
    back: -2,
  },
  {
    idle: [18, 32],
    run: [20, 30],
    // biome-ignore format: one row
    fight: [[25, 22], [22, 16], [26, 25], [24, 32], [21, 33], [18, 33]],
    rest: -0.7,
    back: 1.2,
  },
  {
    idle: [16, 29],
    run: [15, 27],
    // biome-ignore format: one row
    fight: [[11, 20], [14, 14], [9, 23], [11, 29], [13, 30], [16, 29]],
    rest: 0.7,
    back: -1.2,
  },
];

/** Where it is held, from the picture's lower end, and where it meets the ball, as shares of its length. */
const grip = 0.14;
const sweetSpot = 0.6;

/** Seconds before the hit in which the racket is drawn back, and in which it comes forward. */
const readyTime = 0.35;
const strikeTime = 0.09;

/** Higher balls have to come down first. */
const reachUp = 2.1;

/** How far it swings on after a hit, in radians, and the part of the swing that takes. */
const follow = 1.6;
const smashFollow = 2.6;
const followPart = 0.45;

/** For so much of the swing the racket stays by the place of the hit. */
const meetPart = 0.15;

/** How high an athlete may leap towards the ball for its hit, in blocks. */
const highestLeap = 0.3;

/** Rackets reach over a table or a net: so much nearer they are to the camera, which doesn't show otherwise. */
const nearer = 0.9;

/** Who misses a ball strikes so far above it, in blocks. */
const missedBy = 0.5;

/** Seconds into a blow at which the hand is highest. */
const blowTop = 1 / spriteClips.fight[2];

interface Held extends Figure {
  readonly racket: Sprite;
  /** The racket's turn now, and that to the ball. */
  turn: number;
  hitTurn: number;
  /** Where the ball was hit last, on the court. */
  readonly hitAt: Vector3;
  /** How he steps and leaps to reach it. */
  readonly leap: Vector3;
  /** Of the last picture. */
  swing: number;
}

export class HeldRackets {
  private readonly held: readonly Held[];
  private readonly at = new Vector3();
  private readonly way = new Vector3();
  private readonly stride = new Vector3();
  private readonly unturn = new Quaternion();

  constructor(
    private readonly match: RacketMatch,
    stage: CourtStage,
    figures: readonly Figure[],
    keys: readonly [string, string],
    [width, length]: readonly [width: number, length: number],
    /** How far an athlete may step towards the ball for its hit. */
    private readonly longestStep: number,
  ) {
    this.held = figures.map(figure => {
      const racket = stage.billboard(keys[figure.athlete.team === 0 ? 0 : 1], width, length);
      racket.center.set(0.5, grip);
      racket.material.depthWrite = false;
      return { ...figure, racket, turn: 0, hitTurn: 0, hitAt: new Vector3(), leap: new Vector3(), swing: 0 };
    });
  }

  update(dt: number): void {
    for (const held of this.held) {
      const hand = this.placeHand(held);
      const { swing } = held.athlete;
      if (swing > held.swing) this.beginSwing(held);
      held.swing = swing;
      if (swing > 0) this.swingOn(held, hand, 1 - swing / this.match.swingTime);
      else this.awaitBall(held, hand, dt);
    }
  }

  /** Finds the hand in the frame that shows; `at` is its place in the picture, in blocks from the figure's foot. */
  private placeHand({ height, sprite }: Held): Hand {
    const { x, y } = sprite.tex.offset;
    const hand = hands[sheetRows - 1 - Math.round(y * sheetRows)] ?? (hands[0] as Hand);
    const column = Math.round(x * sheetColumns);
    const isBlow = column >= spriteClips.fight[0];
    const still = column >= spriteClips.run[0] ? hand.run : hand.idle;
    const [right, down] = (isBlow ? hand.fight[column - spriteClips.fight[0]] : still) ?? hand.idle;
    const pixel = height / framePixels;
    this.at.set((right - framePixels / 2) * pixel, (framePixels - down) * pixel, 0);
    return hand;
  }

  private awaitBall(held: Held, hand: Hand, dt: number): void {
    const { athlete } = held;
    const { match } = this;
    const left = this.timeToHit(athlete);
    const isReady = athlete.isHuman && match.state === 'rally' && athlete.hitBuf < readyTime;
    const ready = isReady ? 1 : clampTo(1 - left / readyTime, 0, 1);
    const want = hand.rest + (hand.back - hand.rest) * ready;
    held.turn += (want - held.turn) * Math.min(1, 18 * dt);
    const strikes = left < strikeTime && athlete.cd === 0 && match.mayReturn(athlete.team) && match.swings(athlete);
    if (!strikes) {
      this.show(held, held.turn, 0);
      return;
    }
    const { x, y, z } = match.ball.p;
    held.hitAt.set(x, y, z);
    // The blow begins before the ball is there.
    held.sprite.tex.offset.x = spriteClips.fight[0] / sheetColumns;
    this.placeHand(held);
    this.reachFor(held);
    const part = 1 - left / strikeTime;
    this.show(held, held.turn + (held.hitTurn - held.turn) * part, part);
  }

  /** Seconds until the ball comes to him. A serve is half as good as due. */
  private timeToHit(athlete: Athlete): number {
    const { ball, lastTeam, reach, server, state } = this.match;
    if (state === 'serve' && athlete === server) return readyTime / 2;
    const { p, v } = ball;
    if (state !== 'rally' || lastTeam === athlete.team || v.x * this.match.side(athlete.team) <= 0) return readyTime;
    const near = (athlete.distanceTo(p) - reach) / Math.hypot(v.x, v.z);
    const low = p.y > reachUp ? (p.y - reachUp) / Math.max(0.1, -v.y) : 0;
    return Math.max(0, near, low);
  }

  /** The ball has left a moment ago, or goes by. */
  private beginSwing({ athlete, hitAt, sprite }: Held): void {
    const { p, v } = this.match.ball;
    const ago = this.match.swingTime - athlete.swing;
    hitAt.set(p.x - v.x * ago, p.y - v.y * ago, p.z - v.z * ago);
    if (this.match.last !== athlete) hitAt.y += missedBy;
    sprite.animT = Math.max(sprite.animT, blowTop);
  }

  private swingOn(held: Held, hand: Hand, part: number): void {
    if (part <= meetPart) this.reachFor(held);
    const { hitTurn } = held;
    const isSmash = this.match.lastKind === 'smash' && this.match.last === held.athlete;
    const end = hitTurn + (Math.sign(hitTurn - hand.back) || 1) * (isSmash ? smashFollow : follow);
    if (part < followPart) held.turn = hitTurn + (end - hitTurn) * Math.sin((part / followPart) * (Math.PI / 2));
    else held.turn = end + ((hand.rest - end) * (part - followPart)) / (1 - followPart);
    this.show(held, held.turn, (1 - part) ** 2);
  }

  /** Finds how the racket has to point to where the ball is hit, and how the athlete gets so near. */
  private reachFor(held: Held): void {
    const { athlete, hitAt, leap, racket, sprite } = held;
    const { at, stride, unturn, way } = this;
    unturn.copy(sprite.mesh.quaternion).invert();
    const [x, z] = [hitAt.x - athlete.x, hitAt.z - athlete.z];
    way
      .set(x, hitAt.y - athlete.y, z)
      .applyQuaternion(unturn)
      .sub(at);
    held.hitTurn = Math.atan2(-way.x, way.y);
    // What is left of the way, as one sees it, is closed by a step along the ground, and then by a leap.
    way.z = 0;
    way.multiplyScalar(Math.max(0, 1 - (sweetSpot * racket.scale.y) / (way.length() || 1)));
    stride.set(x, 0, z).applyQuaternion(unturn).setZ(0);
    const most = this.longestStep / (Math.hypot(x, z) || 1);
    const step = clampTo(way.dot(stride) / (stride.lengthSq() || 1), 0, most);
    leap.set(x * step, clampTo(way.y - stride.y * step, 0, highestLeap), z * step);
  }

  /** `leaning` is how much of the way to the ball he has made. */
  private show({ leap, racket, sprite }: Held, turn: number, leaning: number): void {
    const { at } = this;
    const { mesh, root } = sprite;
    root.position.x += leap.x * leaning;
    root.position.z += leap.z * leaning;
    mesh.position.y += leap.y * leaning;
    at.z = at.y * uprightDepth(mesh.quaternion) + nearer;
    racket.position.copy(at).applyQuaternion(mesh.quaternion).add(mesh.position).add(root.position);
    racket.material.rotation = turn;
  }
}
