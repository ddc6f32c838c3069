// The player's body: it walks, jumps and falls in the plane of the view, where depth does not count.
import type { BlockWorld, ColorState } from '../level/blockWorld';
import type { Vec3, View } from '../level/definition';
import { alongAxis, depthAxis, roundCell, viewToWorld } from '../level/views';
import { platformPhysics as physics } from './platformPhysics';

export type PlayerPose = 'hurt' | 'run' | 'idle' | 'jump' | 'fall';

export type PlayerEvent =
  { readonly kind: 'jump' | 'doublejump' | 'hazard' | 'fell' } | { readonly kind: 'land'; readonly impact: number };

export interface BodyInput {
  held(action: string): boolean;
}

/** Touching a border is not being inside. */
const edge = 0.0001;
const hurtSeconds = 0.35;

export class PlayerBody {
  // The centre, in the world.
  x = 0;
  y = 0;
  z = 0;
  /** Speed to the right of the screen. */
  vx = 0;
  vy = 0;
  facing: -1 | 1 = 1;
  grounded = false;
  /** Seconds for which nothing can hurt it. */
  invuln = 0;
  hurtInvuln: number = physics.hurtInvuln;
  readonly hw = physics.halfW;
  readonly hh = physics.halfH;
  /** Jumps it may make in the air. */
  airJumps = 0;
  speedMul = 1;
  jumpMul = 1;

  private airJumpsLeft = 0;
  private hurtLeft = 0;
  /** Time since it left the ground in which it may still jump from it. */
  private coyoteLeft = 0;
  /** Time for which a press of the jump button is remembered. */
  private jumpLeft = 0;
  /** It rises from a jump that letting go of the button would shorten. */
  private rising = false;
  private readonly events: PlayerEvent[] = [];

  get pose(): PlayerPose {
    if (this.hurtLeft > 0) return 'hurt';
    if (!this.grounded) return this.vy > 0 ? 'jump' : 'fall';
    return Math.abs(this.vx) > 0.4 ? 'run' : 'idle';
  }

  /** Stands it on the floor of a cell. */
  spawnAt([x, y, z]: Vec3): void {
    this.x = x;
    this.y = y - 0.5 + this.hh + 0.001;
    this.z = z;
    this.vx = this.vy = 0;
    this.invuln = this.hurtLeft = this.coyoteLeft = this.jumpLeft = 0;
    this.grounded = this.rising = false;
  }

  /** Its place along the screen. */
  u(view: View): number {
    return alongAxis(this.x, this.z, view);
  }

  /** Whether it would have room under another colour state. */
  fitsIn(world: BlockWorld, view: View, state: ColorState = world.state): boolean {
    return !world.boxSolid(this.u(view), this.y, this.hw - 0.02, this.hh - 0.02, view, state);
  }

  pressJump(): void {
    this.jumpLeft = physics.jumpBuffer;
  }

  /** Throws it back from a blow: −1 to the left, 1 to the right. */
  knock(dir: number): void {
    this.vx = physics.knockbackX * dir;
    this.vy = physics.knockbackY;
    this.hurtLeft = hurtSeconds;
    this.invuln = this.hurtInvuln;
    this.grounded = this.rising = false;
  }

  /** Moves it one step. The list of what happened is reused by the next step. */
  step(dt: number, input: BodyInput, world: BlockWorld, view: View): readonly PlayerEvent[] {
    this.events.length = 0;
    this.invuln = Math.max(0, this.invuln - dt);
    this.hurtLeft = Math.max(0, this.hurtLeft - dt);
    this.jumpLeft = Math.max(0, this.jumpLeft - dt);
    this.coyoteLeft = this.grounded ? physics.coyoteTime : Math.max(0, this.coyoteLeft - dt);
    if (this.hurtLeft === 0) {
      this.walk(dt, input);
      this.jump(input);
    }
    this.vy = Math.max(-physics.maxFall, this.vy - physics.gravity * dt);
    this.moveAcross(dt, world, view);
    this.moveUp(dt, world, view);
    if (this.grounded) this.standInDepth(world, view);
    if (this.invuln === 0 && world.boxHazard(this.u(view), this.y, this.hw, this.hh, view)) {
      this.events.push({ kind: 'hazard' });
    }
    const { killY } = world.def;
    if (killY !== undefined && this.y < killY) this.events.push({ kind: 'fell' });
    return this.events;
  }

  private walk(dt: number, input: BodyInput): void {
    const dir = (input.held('right') ? 1 : 0) - (input.held('left') ? 1 : 0);
    if (dir === 1 || dir === -1) this.facing = dir;
    const accelGround = dir === 0 ? physics.decelGround : physics.accelGround;
    const change = (this.grounded ? accelGround : physics.accelAir) * dt;
    const wanted = dir * physics.runSpeed * this.speedMul;
    this.vx += Math.min(change, Math.max(-change, wanted - this.vx));
  }

  private jump(input: BodyInput): void {
    if (this.jumpLeft > 0 && this.coyoteLeft > 0) this.leap(physics.jumpVel, 'jump');
    else if (this.jumpLeft > 0 && this.airJumpsLeft > 0) {
      this.airJumpsLeft--;
      this.leap(physics.doubleJumpVel, 'doublejump');
    }
    if (this.vy <= 0) this.rising = false;
    if (!this.rising || input.held('jump')) return;
    this.vy *= physics.jumpCut;
    this.rising = false;
  }

  private leap(speed: number, kind: 'jump' | 'doublejump'): void {
    this.vy = speed * this.jumpMul;
    this.jumpLeft = this.coyoteLeft = 0;
    this.grounded = false;
    this.rising = true;
    this.events.push({ kind });
  }

  private moveAcross(dt: number, world: BlockWorld, view: View): void {
    const depth = depthAxis(this.x, this.z, view);
    let along = this.u(view) + this.vx * dt;
    if (world.boxSolid(along, this.y, this.hw, this.hh, view)) {
      const side = Math.sign(this.vx);
      along = roundCell(along + side * (this.hw - edge)) - side * (0.5 + this.hw);
      this.vx = 0;
    }
    this.place(along, depth, view);
  }

  private moveUp(dt: number, world: BlockWorld, view: View): void {
    this.y += this.vy * dt;
    const wasGrounded = this.grounded;
    this.grounded = false;
    if (!world.boxSolid(this.u(view), this.y, this.hw, this.hh, view)) return;
    const side = Math.sign(this.vy);
    this.y = roundCell(this.y + side * (this.hh - edge)) - side * (0.5 + this.hh);
    if (side < 0) {
      this.grounded = true;
      this.airJumpsLeft = this.airJumps;
      if (!wasGrounded) this.events.push({ kind: 'land', impact: -this.vy });
    }
    this.vy = 0;
  }

  /** The ground it stands on may lie nearer or farther: it goes there, so that it is seen to stand on it. */
  private standInDepth(world: BlockWorld, view: View): void {
    const along = this.u(view);
    const row = roundCell(this.y - this.hh - 0.5);
    const under =
      world.frontSolid(roundCell(along), row, view) ??
      world.frontSolid(roundCell(along - this.hw), row, view) ??
      world.frontSolid(roundCell(along + this.hw), row, view);
    if (under) this.place(along, depthAxis(under.x, under.z, view), view);
  }

  private place(along: number, depth: number, view: View): void {
    const { x, z } = viewToWorld(along, depth, view);
    this.x = x;
    this.z = z;
  }
}
