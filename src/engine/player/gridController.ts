// Walks from block to block: climbs steps, and falls off edges.
import type { BlockWorld } from '../level/blockWorld';
import type { ComponentRecord, Vec3 } from '../level/definition';
import { numberOf } from '../level/values';
import { groundWay, roundCell } from '../level/views';
import type { ControllerEvent, ControllerInput, PlayerController } from './controllers';
import { moveInput } from './movement';

interface Fall {
  vy: number;
  /** The floor it ends on; absent over a bottomless cell. */
  readonly to: number | undefined;
  readonly from: number;
}

const fallGravity = 25;
/** How far below the world a fall without a floor ends. */
const deepFall = 20;
const hopHeight = 0.12;
/** How hard a fall lands, for each block of its height. */
const impactPerBlock = 4;

export class GridController implements PlayerController {
  // The cell it occupies; during a step already the next one.
  cx = 0;
  cz = 0;
  /** The height of the floor it stands on. */
  feet = 0;
  readonly hh = 0.6;
  x = 0;
  y = 0;
  z = 0;
  /** On the way from one cell to the next. */
  moving = false;
  /** The ends of the step, at the height of the feet; how much of it is done, and how long it takes. */
  readonly from = { x: 0, y: 0, z: 0 };
  readonly to = { x: 0, y: 0, z: 0 };
  t = 0;
  dur = 0;
  fall: Fall | undefined;
  /** The last direction asked for, each axis −1, 0 or 1. */
  readonly dir = { x: 0, z: 0 };
  facing: -1 | 1 = 1;
  private readonly events: ControllerEvent[] = [];

  /** Stands it on the floor at or below a cell. */
  spawnAt([x, y, z]: Vec3, world: BlockWorld): void {
    this.cx = roundCell(x);
    this.cz = roundCell(z);
    this.feet = world.floorBelow(this.cx, this.cz, y + 0.49) ?? y - 0.5;
    this.moving = false;
    this.fall = undefined;
    this.placeOnCell();
  }

  /** Lets it fall when its floor is gone. */
  checkGround(world: BlockWorld): void {
    if (!this.moving && !this.fall && !this.hasFloor(world)) this.startFall(world);
  }

  /** `params` also says `slide` where a diagonal step that is blocked goes on along the wall or the edge. */
  step(
    dt: number,
    input: ControllerInput,
    world: BlockWorld,
    yaw: number,
    params: ComponentRecord,
  ): readonly ControllerEvent[] {
    this.events.length = 0;
    if (this.fall) {
      this.fallOn(dt, world, this.fall, numberOf(params, 'fallDamage', 3));
      return this.events;
    }
    // A step that ends here goes straight over into the next one, so that a held direction walks without a pause.
    if (this.moving && !this.walkOn(dt, world)) return this.events;
    this.startStep(input, world, yaw, params);
    return this.events;
  }

  private fallOn(dt: number, world: BlockWorld, fall: Fall, fallDamage: number): void {
    fall.vy += fallGravity * dt;
    this.feet -= fall.vy * dt;
    if (fall.to !== undefined && this.feet <= fall.to) {
      this.feet = fall.to;
      this.fall = undefined;
      const drop = fall.from - fall.to;
      this.events.push({ type: 'land', impact: impactPerBlock * drop });
      if (fallDamage > 0 && drop >= fallDamage) this.events.push({ type: 'hazard' });
    } else if (fall.to === undefined && this.feet < world.bounds.minY - deepFall) {
      this.fall = undefined;
      this.events.push({ type: 'fell' });
    }
    this.placeOnCell();
  }

  /** Goes on with the step; true when it has arrived and stands. */
  private walkOn(dt: number, world: BlockWorld): boolean {
    this.t += dt / this.dur;
    const done = Math.min(1, this.t);
    this.x = this.from.x + (this.to.x - this.from.x) * done;
    this.z = this.from.z + (this.to.z - this.from.z) * done;
    const ground = this.from.y + (this.to.y - this.from.y) * done;
    this.y = ground + hopHeight * Math.sin(Math.PI * done) + this.hh;
    if (done < 1) return false;

    this.moving = false;
    this.feet = this.to.y;
    if (world.hazard3(this.cx, roundCell(this.feet + 0.5), this.cz)) this.events.push({ type: 'hazard' });
    if (this.hasFloor(world)) return true;
    this.startFall(world);
    return false;
  }

  private startStep(input: ControllerInput, world: BlockWorld, yaw: number, params: ComponentRecord): void {
    this.placeOnCell();
    const { x: right, y: ahead } = moveInput(input);
    if (right === 0 && ahead === 0) return;
    if (right !== 0) this.facing = right > 0 ? 1 : -1;
    const way = groundWay(right, ahead, yaw);
    const dx = roundCell(way.x);
    const dz = dx !== 0 && params.diagonal === false ? 0 : roundCell(way.z);
    if (this.tryStep(world, dx, dz, params) || dx === 0 || dz === 0 || params.slide !== true) return;
    if (!this.tryStep(world, dx, 0, params) && !this.tryStep(world, 0, dz, params)) setWay(this.dir, dx, dz);
  }

  /** Turns to a direction, and begins the step there if there is a way. */
  private tryStep(world: BlockWorld, dx: number, dz: number, params: ComponentRecord): boolean {
    setWay(this.dir, dx, dz);
    const height = this.landingHeight(world, dx, dz, numberOf(params, 'maxStep', 1));
    if (height === undefined) return false;
    setPoint(this.from, this.cx, this.feet, this.cz);
    this.cx += dx;
    this.cz += dz;
    setPoint(this.to, this.cx, height, this.cz);
    this.t = 0;
    this.dur = numberOf(params, 'stepTime', 0.3) * Math.hypot(dx, dz);
    this.moving = true;
    return true;
  }

  /** The height at which a step in this direction would end; nothing when there is no way. */
  private landingHeight(world: BlockWorld, dx: number, dz: number, maxStep: number): number | undefined {
    const { cx, cz, feet } = this;
    // No cutting of corners.
    const diagonal = dx !== 0 && dz !== 0;
    if (diagonal && !(fits(world, cx + dx, cz, feet) && fits(world, cx, cz + dz, feet))) return undefined;

    const floorRow = roundCell(feet - 0.5);
    for (let row = floorRow + maxStep; row >= floorRow - maxStep; row--) {
      if (world.solid3(cx + dx, row, cz + dz) && fits(world, cx + dx, cz + dz, row + 0.5)) return row + 0.5;
    }
    // Off the edge, when there is a floor to fall on.
    const offEdge = fits(world, cx + dx, cz + dz, feet) && world.floorBelow(cx + dx, cz + dz, feet - 0.6) !== undefined;
    return offEdge ? feet : undefined;
  }

  private hasFloor(world: BlockWorld): boolean {
    return world.solid3(this.cx, roundCell(this.feet - 0.5), this.cz);
  }

  private startFall(world: BlockWorld): void {
    this.fall = { vy: 0, to: world.floorBelow(this.cx, this.cz, this.feet - 0.6), from: this.feet };
  }

  private placeOnCell(): void {
    this.x = this.cx;
    this.y = this.feet + this.hh;
    this.z = this.cz;
  }
}

/** Whether the body has room in a cell with its feet at a height. */
function fits(world: BlockWorld, x: number, z: number, feet: number): boolean {
  const row = roundCell(feet + 0.5);
  return !world.solid3(x, row, z) && !world.solid3(x, row + 1, z);
}

function setWay(way: { x: number; z: number }, x: number, z: number): void {
  way.x = x;
  way.z = z;
}

function setPoint(point: { x: number; y: number; z: number }, x: number, y: number, z: number): void {
  point.x = x;
  point.y = y;
  point.z = z;
}
