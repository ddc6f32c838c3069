// A dunk: he takes the ball up to the rim himself, stays there for a breath, and puts it in.
import type { Athlete } from './athlete';
import type { Spot } from './numbers';
import type { Point } from './sportMatch';

/** Seconds until he is up, until he puts the ball down, and until he lets go of the rim. */
const upTime = 0.24;
const slamTime = 0.46;
const hangTime = 0.9;

/** How far before the rim he hangs. */
const armLength = 0.42;

export class Dunk {
  /** The ball is still in his hands. */
  hasBall = true;
  private t = 0;
  private readonly from: Readonly<Spot>;
  private readonly to: Readonly<Spot>;

  /** From the place of the ball to the goal; `top` is how high he jumps. */
  constructor(
    readonly athlete: Athlete,
    private readonly start: Readonly<Point>,
    readonly goal: Readonly<Point>,
    private readonly top: number,
  ) {
    const { facing, x, z } = athlete;
    this.from = { x, z };
    this.to = { x: goal.x - facing.x * armLength, z: goal.z - facing.z * armLength };
  }

  /** Moves him, and the ball that he holds. False when he falls again. */
  step(dt: number, ball: Point): boolean {
    const { athlete, from, goal, start, to, top } = this;
    this.t += dt;
    const way = Math.min(1, this.t / slamTime);
    athlete.put(from.x + (to.x - from.x) * way, from.z + (to.z - from.z) * way);
    athlete.y = top * Math.sin((Math.min(1, this.t / upTime) * Math.PI) / 2);
    athlete.vy = 0;
    if (this.hasBall) {
      const lift = Math.sin((Math.min(1, this.t / upTime) * Math.PI) / 2);
      ball.x = start.x + (goal.x - start.x) * way;
      ball.z = start.z + (goal.z - start.z) * way;
      ball.y = start.y + (goal.y - start.y) * lift;
      this.hasBall = this.t < slamTime;
    }
    return this.t < hangTime;
  }
}
