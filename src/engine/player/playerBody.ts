// The player's body in levels seen from the side: it runs and jumps in the plane of the view, where depth does not count.
import type { BlockCell, BlockWorld, ColorState } from '../level/blockWorld';
import type { ColorPower, Vec3, View } from '../level/definition';
import { alongAxis, depthAxis, roundCell, viewToWorld } from '../level/views';
import type { ControllerEvent, ControllerInput } from './controllers';
import { Jumper } from './jumper';
import { stepToward } from './movement';
import { platformPhysics as physics } from './platformPhysics';

export type PlayerPose = 'hurt' | 'wall' | 'run' | 'idle' | 'jump' | 'fall';

/** Touching a border is not being inside. */
const edge = 0.0001;
const hurtSeconds = 0.35;
/** Room that it needs less than its size to count as fitting somewhere. */
const fitTolerance = 0.02;
/** How near ground and walls count as touched. */
const groundReach = 0.02;
const wallReach = 0.03;
/** In the air, being faster than a run is lost this much slower. */
const airGlide = 0.25;

const isBlue = isColor('blue');
const isRed = isColor('red');
const isYellow = isColor('yellow');

export class PlayerBody extends Jumper {
  // The centre, in the world.
  x = 0;
  y = 0;
  z = 0;
  /** Speed to the right of the screen. */
  vx = 0;
  facing: -1 | 1 = 1;
  /** The side on which a red wall touches it in the air. */
  wallDir: -1 | 0 | 1 = 0;
  wallSliding = false;
  onYellow = false;
  readonly hw = physics.halfW;
  readonly hh = physics.halfH;

  // Set by the level.
  speedMul = 1;
  jumpMul = 1;
  /** Seconds for which nothing hurts it after a blow. */
  hurtInvuln: number = physics.hurtInvuln;

  // Seconds left.
  /** Nothing can hurt it. */
  invuln = 0;
  /** It reels from a blow and does not listen. */
  hurtT = 0;
  dashT = 0;
  /** It flies off a wall and does not listen. */
  wallLock = 0;

  // Where it is in the view of the step that runs.
  private along = 0;
  private depth = 0;
  private readonly columns: number[] = [];

  get pose(): PlayerPose {
    if (this.hurtT > 0) return 'hurt';
    if (this.wallSliding) return 'wall';
    if (!this.grounded) return this.vy > 0 ? 'jump' : 'fall';
    return Math.abs(this.vx) > 0.4 ? 'run' : 'idle';
  }

  /** Stands it on the floor of a cell. */
  spawnAt([x, y, z]: Vec3): void {
    this.x = x;
    this.y = y - 0.5 + this.hh + 0.001;
    this.z = z;
    this.vx = this.vy = this.dashT = this.hurtT = 0;
    this.grounded = false;
  }

  /** Its place along the screen. */
  u(view: View): number {
    return alongAxis(this.x, this.z, view);
  }

  /** Whether it would have room in a view, or under another colour state. */
  fitsIn(world: BlockWorld, view: View, state: Readonly<ColorState> = world.state): boolean {
    return !world.boxSolid(this.u(view), this.y, this.hw - fitTolerance, this.hh - fitTolerance, view, state);
  }

  /** Throws it back from a blow: −1 to the left, 1 to the right. */
  knock(dir: number): void {
    this.vx = physics.knockbackX * dir;
    this.vy = physics.knockbackY;
    this.hurtT = hurtSeconds;
    this.invuln = this.hurtInvuln;
    this.dashT = 0;
    this.grounded = false;
  }

  /** Moves it one step. The list of what happened is reused by the next step. */
  step(dt: number, input: Pick<ControllerInput, 'held'>, world: BlockWorld, view: View): readonly ControllerEvent[] {
    this.events.length = 0;
    this.along = this.u(view);
    this.depth = depthAxis(this.x, this.z, view);

    const freshPress = this.countDownJump(dt);
    this.countDown(dt);
    if (this.grounded || this.wallDir !== 0) this.airLeft = this.airJumps;

    const dir = this.wantedDir(input);
    this.run(dt, dir);
    if (dir !== 0) this.facing = dir;
    this.fall(dt, dir);
    if (this.jumpBuf > 0) this.jump(freshPress);
    this.cutJump(input);

    this.moveAcross(dt, world, view);
    this.moveUp(dt, world, view);
    this.feelWalls(world, view);

    if (this.invuln <= 0 && world.boxHazard(this.along, this.y, this.hw, this.hh, view)) {
      this.events.push({ type: 'hazard' });
    }
    const { killY } = world.def;
    if (killY !== undefined && this.y < killY) this.events.push({ type: 'fell' });

    const { x, z } = viewToWorld(this.along, this.depth, view);
    this.x = x;
    this.z = z;
    return this.events;
  }

  /** The cell columns under its box: the one under its centre, then the others from left to right. The list is reused. */
  cols(along: number): readonly number[] {
    const middle = roundCell(along);
    const last = roundCell(along + this.hw - edge);
    this.columns.length = 0;
    this.columns.push(middle);
    for (let column = roundCell(along - this.hw + edge); column <= last; column++) {
      if (column !== middle) this.columns.push(column);
    }
    return this.columns;
  }

  /** The block that carries it. */
  supportBlocks(world: BlockWorld, along: number, y: number, view: View): BlockCell | undefined {
    const row = this.rowUnder(y);
    for (const column of this.cols(along)) {
      const block = world.frontSolid(column, row, view);
      if (block) return block;
    }
    return undefined;
  }

  private countDown(dt: number): void {
    this.invuln = Math.max(0, this.invuln - dt);
    this.hurtT = Math.max(0, this.hurtT - dt);
    this.wallLock = Math.max(0, this.wallLock - dt);
  }

  private wantedDir(input: Pick<ControllerInput, 'held'>): -1 | 0 | 1 {
    const left = input.held('left');
    if (this.hurtT > 0 || this.wallLock > 0 || left === input.held('right')) return 0;
    return left ? -1 : 1;
  }

  private run(dt: number, dir: number): void {
    if (this.dashT > 0) {
      this.dashT = Math.max(0, this.dashT - dt);
      this.vx = this.facing * physics.yellowDashSpeed;
      return;
    }
    const speed = (this.onYellow ? physics.yellowWalkSpeed : physics.runSpeed) * this.speedMul;
    this.vx = stepToward(this.vx, dir * speed, this.grip(dir) * dt);
  }

  /** How fast its speed may change. */
  private grip(dir: number): number {
    if (this.grounded) return dir === 0 ? physics.decelGround : physics.accelGround;
    const glides = dir !== 0 && dir * this.vx > physics.runSpeed * this.speedMul;
    return glides ? physics.accelAir * airGlide : physics.accelAir;
  }

  private fall(dt: number, dir: number): void {
    this.vy -= physics.gravity * dt;
    this.wallSliding = !this.grounded && this.wallDir !== 0 && this.vy < 0 && dir === this.wallDir;
    if (this.wallSliding && this.wallDir !== 0) {
      this.vy = Math.max(this.vy, -physics.wallSlideSpeed);
      this.facing = this.wallDir;
    }
    this.vy = Math.max(this.vy, -physics.maxFall);
  }

  /** A remembered press jumps from the ground or off a wall; a jump in the air takes one made in this very step. */
  private jump(freshPress: boolean): void {
    if (this.grounded || this.coyote > 0) this.jumpFromGround();
    else if (this.wallDir !== 0) this.jumpOffWall(this.wallDir);
    else if (this.airLeft > 0 && freshPress && this.dashT <= 0) {
      this.airLeft--;
      this.leap(physics.doubleJumpVel * this.jumpMul, { type: 'doublejump' });
    }
  }

  private jumpFromGround(): void {
    if (this.onYellow) {
      this.dashT = physics.yellowDashTime;
      this.vx = this.facing * physics.yellowDashSpeed;
    }
    this.coyote = 0;
    this.grounded = false;
    this.leap(physics.jumpVel * this.jumpMul, { type: this.onYellow ? 'dash' : 'jump' });
  }

  private jumpOffWall(side: -1 | 1): void {
    this.vx = -side * physics.wallJumpVx;
    this.wallLock = physics.wallJumpLock;
    this.facing = side === 1 ? -1 : 1;
    this.leap(physics.wallJumpVy, { type: 'walljump', dir: side });
  }

  private moveAcross(dt: number, world: BlockWorld, view: View): void {
    this.along += this.vx * dt;
    if (!world.boxSolid(this.along, this.y, this.hw, this.hh, view)) return;
    if (this.vx !== 0) {
      const clear = besideCell(this.along, Math.sign(this.vx), this.hw);
      // No room there either: a block that has just become solid holds it from behind, and it is on its way out.
      if (world.boxSolid(clear, this.y, this.hw, this.hh, view)) return;
      this.along = clear;
    }
    this.vx = this.dashT = 0;
  }

  private moveUp(dt: number, world: BlockWorld, view: View): void {
    const speed = this.vy;
    const wasGrounded = this.grounded;
    this.y += speed * dt;
    this.grounded = this.onYellow = false;
    if (world.boxSolid(this.along, this.y, this.hw, this.hh, view)) {
      this.y = besideCell(this.y, speed > 0 ? 1 : -1, this.hh);
      this.grounded = speed <= 0;
      this.vy = 0;
    } else if (speed <= 0) {
      this.grounded = world.boxSolid(this.along, this.y - groundReach, this.hw, this.hh, view);
    }
    if (this.grounded) this.standOnGround(world, view, wasGrounded ? undefined : -speed);
  }

  /** Lets the ground act on it; `impact` is the speed with which it has just landed. */
  private standOnGround(world: BlockWorld, view: View, impact: number | undefined): void {
    if (impact !== undefined && this.standsOn(world, view, isBlue)) {
      this.vy = physics.blueBounceVel;
      this.grounded = this.canCut = false;
      this.events.push({ type: 'bounce' });
    } else {
      if (impact !== undefined) this.events.push({ type: 'land', impact });
      this.onYellow = this.standsOn(world, view, isYellow);
    }
    // The ground may lie nearer or farther: the body goes there, so that it is seen to stand on it.
    const support = this.supportBlocks(world, this.along, this.y, view);
    if (support) this.depth = depthAxis(support.x, support.z, view);
  }

  private standsOn(world: BlockWorld, view: View, test: (cell: BlockCell) => boolean): boolean {
    const row = this.rowUnder(this.y);
    for (const column of this.cols(this.along)) if (world.hasSolid(column, row, view, test)) return true;
    return false;
  }

  /** Finds the red wall beside it in the air; of two the left one counts. */
  private feelWalls(world: BlockWorld, view: View): void {
    this.wallDir = 0;
    if (this.grounded) return;
    if (this.touchesRed(world, view, 1)) this.wallDir = 1;
    if (this.touchesRed(world, view, -1)) this.wallDir = -1;
  }

  private touchesRed(world: BlockWorld, view: View, side: number): boolean {
    const column = roundCell(this.along + side * (this.hw + wallReach));
    const feet = roundCell(this.y - this.hh + 0.1);
    const head = roundCell(this.y + this.hh - 0.1);
    return world.hasSolid(column, feet, view, isRed) || world.hasSolid(column, head, view, isRed);
  }

  private rowUnder(y: number): number {
    return roundCell(y - this.hh - 0.01);
  }
}

/** Where the centre lies when the body touches the cell that its side has run into. */
function besideCell(centre: number, side: number, half: number): number {
  return roundCell(centre + side * (half - edge)) - side * (0.5 + half);
}

function isColor(color: ColorPower): (cell: BlockCell) => boolean {
  return cell => cell.type === 'color' && cell.color === color;
}
