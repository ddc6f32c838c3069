// The lane beside the match: a villager bowls there now and then, better than he thinks.
import { type Camera, Sprite, SpriteMaterial, type Texture } from 'three';
import { randomRange } from '../../../base/chance';
import { BoardSprite } from '../../../boardkit/boardSprite';
import { FixedSteps } from '../../../gamekit/steps';
import type { BowlingMatch } from '../../play/bowlingMatch';
import { lane, PinDeck } from '../../play/bowlingPins';
import type { CourtStage } from '../courtStage';

/** Whoever of these isn't playing himself. */
const villagers = ['guaxinim', 'castor', 'formiga'];

/** Seconds from one ball to the next, and until what has fallen is taken away. */
const pauses = [6, 11] as const;
/**
 * Shorter than the shortest pause of 6 seconds, so the pins are cleared before the next ball.
 */
const sweptAfter = 3;

const start = -6.5;

/**
 * Runs a small game of its own in fixed steps: `bowl` starts a ball, `step` carries it through the
 * pins and clears up, and `update` draws the result. `deck` and `z` are public because
 * `PinFigures` draws these pins together with those of the match.
 */
export class SideLane {
  /**
   * Nobody keeps a score here, so `fell` does nothing.
   */
  readonly deck = new PinDeck(Math.random, { fell() {} });
  private readonly villager: BoardSprite;
  private readonly ball: Sprite;
  private readonly picture: Texture | undefined;
  /**
   * Starts in the pit, which keeps the ball hidden until the first throw.
   */
  private readonly p = { x: lane.pit, y: 0, z: 0 };
  private readonly v = { x: 0, y: 0, z: 0 };
  /** Seconds until he bowls, and since he has. */
  private waits = 2.5;
  private since = 0;
  private breath = 0;
  private readonly clock = new FixedSteps(dt => this.step(dt));

  constructor(
    stage: CourtStage,
    private readonly match: BowlingMatch,
    readonly z: number,
  ) {
    const playing = match.athletes.map(({ char }) => char.sheet);
    const sheet = villagers.find(name => !playing.includes(name)) ?? '';
    this.villager = new BoardSprite(stage.pictures, sheet, { h: 0.95 * stage.athleteH });
    this.villager.root.position.set(start - 0.4, 0, z);
    this.villager.facing.set(1, 0);
    this.picture = stage.texture(match.ballSheet);
    this.picture?.repeat.set(1 / match.ballFrames, 1);
    this.ball = new Sprite(new SpriteMaterial({ map: this.picture ?? null, alphaTest: 0.3, color: '#ffd9a0' }));
    this.ball.scale.setScalar(match.ballSize);
    this.ball.renderOrder = 3;
    stage.root.add(this.villager.root, this.ball);
  }

  update(dt: number, yaw: number, camera: Camera): void {
    this.clock.run(dt);
    this.breath += dt;
    this.villager.update(dt, camera, yaw, this.breath);
    const { ball, p, picture } = this;
    ball.visible = p.x < lane.pit;
    // The ball and the pins reckon from the middle of their own lane; `z` is added only to show
    // them.
    ball.position.set(p.x, this.match.R, p.z + this.z);
    // The frame follows the way rolled: after 3 blocks, 6.6 rounds down to 6, which with four
    // frames is frame 2, an offset of 0.5.
    picture?.offset.set((Math.floor(2.2 * (p.x - start)) % this.match.ballFrames) / this.match.ballFrames, 0);
  }

  private step(dt: number): void {
    const { deck, p, v } = this;
    this.waits -= dt;
    this.since += dt;
    if (this.waits <= 0) this.bowl();
    // The deck rests from here until the next ball sets `since` back to 0.
    if (this.since > sweptAfter) return;
    if (p.x < lane.pit) {
      p.x += v.x * dt;
      p.z += v.z * dt;
      deck.meetBall(p, v);
      // No ball comes to rest among the pins.
      v.x = Math.max(2, v.x);
    }
    deck.step(dt);
    // Lets only the last step before the rest through, so the sweep comes once a ball. With steps
    // of 0.25 it would come at 3, and 3.25 would already return above.
    if (this.since + dt <= sweptAfter) return;
    deck.sweep();
    // Four or more are left standing for the next ball.
    if (deck.standing < 4) deck.rack();
  }

  private bowl(): void {
    this.waits = randomRange(...pauses);
    this.since = 0;
    // Changed in place, because `step` already holds `p` and `v` when it calls this.
    Object.assign(this.p, { x: start, z: randomRange(-0.2, 0.2) });
    Object.assign(this.v, { x: randomRange(6.5, 8.5), z: randomRange(-0.12, 0.12) });
    this.villager.play('fight');
  }
}
