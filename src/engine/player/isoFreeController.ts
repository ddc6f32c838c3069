// Runs in any direction over the blocks, climbs low steps by itself, and jumps with the feel of the side view's body.
import type { BlockWorld } from '../level/blockWorld';
import type { ColorPower, ComponentRecord, Vec3 } from '../level/definition';
import { numberOf } from '../level/values';
import { groundWay, roundCell } from '../level/views';
import type { ControllerEvent, ControllerInput, PlayerController } from './controllers';
import { Jumper } from './jumper';
import { moveInput, stepToward } from './movement';
import { platformPhysics as physics } from './platformPhysics';

interface Side {
  readonly x: number;
  readonly z: number;
}

/** Parts of the yellow run speed and of the yellow dash that are left when nothing steers. */
const yellowSlide = 0.75;
const boostShare = 0.6;
const yellowRun = physics.yellowWalkSpeed / physics.runSpeed;
const tiredSpeed = 0.85;
/** Part of the bounce on blue that is left without holding the jump button. */
const lowBounce = 0.8;
/** How fast it drifts into a wall that it clings to. */
const clingSpeed = 1.2;
const headHeight = 1.2;
/** How far ahead a step to climb is looked for, and how far away a wall is felt. */
const stepReach = 0.45;
const wallReach = 0.52;
/** The body is two balls at these heights above its soles. */
const sphereHeights = { low: 0.35, high: 0.85 };
/** How far a body that is caught in something solid looks for room, and in which steps. */
const wayOut = { farthest: 3, step: 0.05 };
/** A level that names no height has this much depth below its blocks. */
const defaultDepth = 12;

const noSide: Side = { x: 0, z: 0 };
/** Where the floor is felt: under the middle and the four corners of the soles. */
const soles: readonly Side[] = [noSide, { x: 1, z: 1 }, { x: 1, z: -1 }, { x: -1, z: 1 }, { x: -1, z: -1 }];
const sides: readonly Side[] = [
  { x: 1, z: 0 },
  { x: -1, z: 0 },
  { x: 0, z: 1 },
  { x: 0, z: -1 },
];
const around: readonly Side[] = [...sides, ...soles.slice(1)];

export class IsoFreeController extends Jumper implements PlayerController {
  readonly hh = 0.6;
  readonly r = 0.3;
  /** Half the side of the square on which it stands. */
  readonly foot = 0.25;
  x = 0;
  y = 0;
  z = 0;
  /** The height of its soles. */
  feet = 0;
  vx = 0;
  vz = 0;
  /** The last direction of movement, each axis −1, 0 or 1. */
  readonly dir = { x: 0, z: 0 };
  facing: -1 | 1 = 1;
  moving = false;
  onYellow = false;
  /** The side on which a red wall touches it in the air. */
  wall: Side = noSide;
  /** Seconds left of a dash that nothing steers. */
  boostT = 0;
  /** 0 to 1. Out of breath, it doesn't sprint until some of it is back. */
  stamina = 1;
  tired = false;
  sprinting = false;

  /** Stands it on the floor at or below a place. */
  spawnAt([x, y, z]: Vec3, world: BlockWorld): void {
    const floor = this.groundAt(world, x, z, y + 0.49);
    this.x = x;
    this.z = z;
    this.feet = floor ?? y - 0.5;
    this.y = this.feet + this.hh;
    this.grounded = floor !== undefined;
    this.vx = this.vy = this.vz = 0;
    this.airLeft = this.airJumps;
    this.jumpBuf = this.coyote = this.boostT = 0;
    this.canCut = this.moving = this.onYellow = this.tired = false;
    this.wall = noSide;
    this.stamina = 1;
  }

  /** Keeps it on a floor that rises or sinks a little, and lets it fall when there is none. */
  checkGround(world: BlockWorld): void {
    if (!this.grounded) return;
    const floor = this.groundAt(world, this.x, this.z, this.feet + 0.1);
    if (floor === undefined || floor < this.feet - 0.15) {
      this.grounded = false;
      this.vy = 0;
    } else {
      this.feet = floor;
    }
  }

  /** `params` also brings the level's `killY`, and `sprint` while the player wants to run faster. */
  step(
    dt: number,
    input: ControllerInput,
    world: BlockWorld,
    yaw: number,
    params: ComponentRecord,
  ): readonly ControllerEvent[] {
    this.events.length = 0;
    const freshPress = this.countDownJump(dt);
    if (this.grounded) this.airLeft = this.airJumps;

    const { x: right, y: ahead } = moveInput(input);
    this.moving = right !== 0 || ahead !== 0;
    if (right !== 0) this.facing = right > 0 ? 1 : -1;
    this.breathe(dt, params.sprint === true);
    this.steer(dt, right, ahead, yaw, this.speed(params));
    this.moveAcross(dt, world);
    this.checkGround(world);

    const jumpMul = numberOf(params, 'jump', 1) || 1;
    if (this.jumpBuf > 0) this.jump(world, freshPress, jumpMul);
    this.cutJump(input);
    this.wall = this.grounded ? noSide : this.redWall(world);
    if (!this.grounded) this.fly(dt, input, world);
    this.getFree(world);
    this.onYellow = this.grounded && this.colorUnder(world, 'yellow');
    this.y = this.feet + this.hh;

    if (this.touchesHazard(world)) this.events.push({ type: 'hazard' });
    if (this.y < numberOf(params, 'killY', world.bounds.minY - defaultDepth)) this.events.push({ type: 'fell' });
    return this.events;
  }

  /** The highest floor under its feet that lies at or below a height. */
  groundAt(world: BlockWorld, x: number, z: number, y: number): number | undefined {
    let highest: number | undefined;
    for (const corner of soles) {
      const floor = world.floorBelow(roundCell(x + corner.x * this.foot), roundCell(z + corner.z * this.foot), y);
      if (floor === undefined || floor > y + 0.01) continue;
      if (highest === undefined || floor > highest) highest = floor;
    }
    return highest;
  }

  /** The underside of what its head runs into. */
  ceilingAt(world: BlockWorld, x: number, z: number, head: number): number | undefined {
    const row = roundCell(head);
    for (const corner of soles) {
      const solid = world.solid3(roundCell(x + corner.x * this.foot), row, roundCell(z + corner.z * this.foot));
      if (solid) return row - 0.5;
    }
    return undefined;
  }

  blocked(world: BlockWorld, x: number, z: number, feet: number, r: number = this.r): boolean {
    return (
      world.sphereSolid(x, feet + sphereHeights.low, z, r) || world.sphereSolid(x, feet + sphereHeights.high, z, r)
    );
  }

  /** Lifts it onto a step one block high that lies ahead of a place; false when there is none. */
  stepUp(world: BlockWorld, x: number, z: number, sx: number, sz: number): boolean {
    const raised = this.feet + 1;
    if (!this.grounded || this.blocked(world, x, z, raised)) return false;
    const floor = this.groundAt(world, x + sx * stepReach, z + sz * stepReach, raised);
    if (floor === undefined || floor <= this.feet + 0.05) return false;
    this.feet = floor;
    this.y = floor + this.hh;
    return true;
  }

  /** Whether it stands on a solid block of a colour. */
  colorUnder(world: BlockWorld, color: ColorPower): boolean {
    const row = roundCell(this.feet - 0.5);
    for (const corner of soles) {
      if (isSolidColor(world, this.x + corner.x * this.foot, row, this.z + corner.z * this.foot, color)) return true;
    }
    return false;
  }

  /** The side on which a red wall touches it; of several the last in the table counts. */
  redWall(world: BlockWorld): Side {
    const knee = roundCell(this.feet + 0.3);
    const chest = roundCell(this.feet + 1);
    let wall = noSide;
    for (const side of sides) {
      const x = this.x + side.x * wallReach;
      const z = this.z + side.z * wallReach;
      if (isSolidColor(world, x, knee, z, 'red') || isSolidColor(world, x, chest, z, 'red')) wall = side;
    }
    return wall;
  }

  private breathe(dt: number, wantsSprint: boolean): void {
    this.sprinting = wantsSprint && this.moving && !this.tired && this.stamina > 0;
    if (this.sprinting) {
      this.stamina = Math.max(0, this.stamina - dt / physics.sprintTime);
      if (this.stamina === 0) this.tired = true;
    } else {
      this.stamina = Math.min(1, this.stamina + dt / physics.sprintRecover);
      if (this.stamina >= physics.sprintTiredAt) this.tired = false;
    }
  }

  private speed(params: ComponentRecord): number {
    const ground = this.onYellow ? yellowRun : 1;
    const breath = (this.sprinting ? physics.sprintMul : 1) * (this.tired ? tiredSpeed : 1);
    return physics.isoRunSpeed * (numberOf(params, 'speed', 1) || 1) * ground * breath;
  }

  private steer(dt: number, right: number, ahead: number, yaw: number, speed: number): void {
    let x = 0;
    let z = 0;
    if (this.moving) {
      const length = Math.hypot(right, ahead);
      const way = groundWay(right, ahead, yaw);
      x = way.x / length;
      z = way.z / length;
      this.dir.x = axisSign(x);
      this.dir.z = axisSign(z);
    } else if (this.onYellow && this.hasDir()) {
      const length = Math.hypot(this.dir.x, this.dir.z);
      x = (this.dir.x / length) * yellowSlide;
      z = (this.dir.z / length) * yellowSlide;
    }
    this.boostT = Math.max(0, this.boostT - dt);
    if (this.boostT > 0) return;
    const accelGround = this.moving ? physics.accelGround : physics.decelGround;
    const change = (this.grounded ? accelGround : physics.accelAir) * dt;
    this.vx = stepToward(this.vx, x * speed, change);
    this.vz = stepToward(this.vz, z * speed, change);
  }

  /** One axis after the other, so that a wall stops only what goes into it. */
  private moveAcross(dt: number, world: BlockWorld): void {
    // Its soles are narrower than its body: falling along a ledge it may reach into it, and must still get away.
    const r = this.blocked(world, this.x, this.z, this.feet) ? this.foot : this.r;
    const x = this.x + this.vx * dt;
    if (!this.blocked(world, x, this.z, this.feet, r)) this.x = x;
    else if (!this.climb(world, x, this.z, Math.sign(this.vx), 0)) this.vx = 0;
    const z = this.z + this.vz * dt;
    if (!this.blocked(world, this.x, z, this.feet, r)) this.z = z;
    else if (!this.climb(world, this.x, z, 0, Math.sign(this.vz))) this.vz = 0;
  }

  /** Climbs the step that it has run into, far enough for its soles to stand on it. */
  private climb(world: BlockWorld, x: number, z: number, sx: number, sz: number): boolean {
    const onto = this.r - this.foot + 0.001;
    if (!this.stepUp(world, x + sx * onto, z + sz * onto, sx, sz)) return false;
    this.x = x + sx * onto;
    this.z = z + sz * onto;
    return true;
  }

  /** A remembered press jumps from the ground or up a wall; a jump in the air takes one made in this very step. */
  private jump(world: BlockWorld, freshPress: boolean, jumpMul: number): void {
    if (this.grounded || this.coyote > 0) {
      this.jumpFromGround(world, jumpMul);
    } else if (this.wall !== noSide) {
      if (this.wall.x !== 0) this.vx = 0;
      else this.vz = 0;
      this.airLeft = this.airJumps;
      this.leap(physics.wallJumpVy, { type: 'walljump', dir: 1 });
    } else if (this.airLeft > 0 && freshPress) {
      this.airLeft--;
      this.leap(physics.doubleJumpVel * jumpMul, { type: 'doublejump' });
    }
  }

  private jumpFromGround(world: BlockWorld, jumpMul: number): void {
    const bounces = this.grounded && this.colorUnder(world, 'blue');
    this.coyote = 0;
    this.grounded = false;
    if (bounces) {
      this.leap(physics.blueBounceVel, { type: 'bounce' });
      this.canCut = false;
    } else if (this.onYellow && this.hasDir()) {
      const speed = physics.yellowDashSpeed / Math.hypot(this.dir.x, this.dir.z);
      this.vx = this.dir.x * speed;
      this.vz = this.dir.z * speed;
      this.boostT = boostShare * physics.yellowDashTime;
      this.leap(physics.jumpVel * jumpMul, { type: 'dash' });
      this.canCut = false;
    } else {
      this.leap(physics.jumpVel * jumpMul, { type: 'jump' });
    }
  }

  private fly(dt: number, input: ControllerInput, world: BlockWorld): void {
    this.vy = Math.max(this.vy - physics.gravity * dt, -physics.maxFall);
    if (this.wall !== noSide) this.cling(this.wall);
    const before = this.feet;
    this.feet += this.vy * dt;
    if (this.vy > 0) {
      const ceiling = this.ceilingAt(world, this.x, this.z, this.feet + headHeight);
      if (ceiling === undefined) return;
      // Where it only stands with its head drawn in, a jump must not push it into the floor.
      const floor = this.groundAt(world, this.x, this.z, before + 0.01) ?? Number.NEGATIVE_INFINITY;
      this.feet = Math.max(floor, Math.min(before, ceiling - headHeight - 0.001));
      this.vy = 0;
      this.canCut = false;
    } else {
      const floor = this.groundAt(world, this.x, this.z, before + 0.01);
      if (floor !== undefined && this.feet <= floor) this.land(floor, input, world);
    }
  }

  /**
   * What is solid where it stands lets it out, by the shortest way: who steers back to a ledge while falling off it, or is
   * met by a gate that closes.
   */
  private getFree(world: BlockWorld): void {
    const { feet, x, z } = this;
    if (!this.blocked(world, x, z, feet, this.foot)) return;
    for (let far = wayOut.step; far <= wayOut.farthest; far += wayOut.step) {
      if (!this.blocked(world, x, z, feet + far)) {
        this.feet += far;
        return;
      }
      for (const side of around) {
        if (this.blocked(world, x + side.x * far, z + side.z * far, feet)) continue;
        this.x += side.x * far;
        this.z += side.z * far;
        return;
      }
    }
  }

  /** Slides slowly down a red wall, and into it unless something steers. */
  private cling(wall: Side): void {
    this.vy = Math.max(this.vy, -physics.wallSlideSpeed);
    if (this.moving) return;
    if (wall.x !== 0 && Math.sign(this.vx) !== wall.x) this.vx = clingSpeed * wall.x;
    if (wall.z !== 0 && Math.sign(this.vz) !== wall.z) this.vz = clingSpeed * wall.z;
  }

  private land(floor: number, input: ControllerInput, world: BlockWorld): void {
    const impact = -this.vy;
    this.feet = floor;
    this.vy = 0;
    this.airLeft = this.airJumps;
    this.grounded = !this.colorUnder(world, 'blue');
    if (this.grounded) {
      this.events.push({ type: 'land', impact });
      return;
    }
    this.vy = physics.blueBounceVel * (input.held('jump') ? 1 : lowBounce);
    this.canCut = false;
    this.events.push({ type: 'bounce' });
  }

  private touchesHazard(world: BlockWorld): boolean {
    const row = roundCell(this.feet + 0.25);
    return this.feet - (row - 0.5) < 0.4 && world.hazard3(roundCell(this.x), row, roundCell(this.z));
  }

  private hasDir(): boolean {
    return this.dir.x !== 0 || this.dir.z !== 0;
  }
}

function isSolidColor(world: BlockWorld, x: number, row: number, z: number, color: ColorPower): boolean {
  const cell = world.get(roundCell(x), row, roundCell(z));
  return cell?.type === 'color' && cell.color === color && world.isSolid(cell);
}

function axisSign(value: number): number {
  return Math.abs(value) > 0.2 ? Math.sign(value) : 0;
}
