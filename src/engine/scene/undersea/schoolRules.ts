// How fish keep together in a school: each minds the others near it, the school's round, and whoever comes too close.
import { MathUtils, Matrix4, Quaternion, Vector3, type Vector3Like } from 'three';
import { lerp } from '../../base/common';
import type { FlockSpec } from './sceneRecord';

export interface SwimmingFish {
  readonly position: Vector3;
  readonly velocity: Vector3;
  readonly orientation: Quaternion;
  /** Between the school's least and greatest. */
  readonly topSpeed: number;
}

export interface School {
  readonly center: Vector3;
  readonly radius: number;
  readonly height: number;
  readonly fish: readonly SwimmingFish[];
  /** How far it is on its round, which goes the other way for a direction of −1. */
  phase: number;
  readonly direction: 1 | -1;
  /** Seconds since it last moved. */
  waited: number;
}

/** What the fish care for, and how fast they are. */
export interface SchoolHabits {
  readonly speedScale: number;
  readonly separation: number;
  readonly alignment: number;
  readonly cohesion: number;
  readonly follow: number;
}

/** Fish see each other from here, and keep this far apart. */
const sight = 1.8;
const gap = 0.55;
const touching = 0.0001;

const fear = { reach: 3, strength: 4, least: 0.001 };
const slowest = 0.45;
const turning = 6;

const cellSide = 2;
const cellMask = 1023;

const origin = new Vector3();
const up = new Vector3(0, 1, 0);

// Reused for every fish.
const target = new Vector3();
const push = new Vector3();
const apart = new Vector3();
const heading = new Vector3();
const middle = new Vector3();
const away = new Vector3();
const facing = new Matrix4();
const wanted = new Quaternion();

export function newSchool(spec: FlockSpec, index: number): School {
  const angle = 2 * Math.PI * Math.random();
  const center = new Vector3(...spec.center);
  const [width, height, depth] = spec.spawnBounds;
  const newFish = (): SwimmingFish => ({
    position: new Vector3(
      MathUtils.randFloatSpread(width),
      MathUtils.randFloatSpread(height),
      MathUtils.randFloatSpread(depth),
    ).add(center),
    velocity: new Vector3(Math.sin(angle), 0, Math.cos(angle)),
    orientation: new Quaternion().setFromAxisAngle(up, angle),
    topSpeed: lerp(spec.minSpeed, spec.maxSpeed, Math.random()),
  });
  return {
    center,
    radius: spec.radius,
    height: Math.max(1, height),
    fish: Array.from({ length: Math.max(0, Math.floor(spec.size)) }, newFish),
    phase: 100 * Math.random(),
    direction: index % 2 === 0 ? 1 : -1,
    waited: 0,
  };
}

/** Finds the fish near a place without asking all of them. */
export class SchoolGrid {
  private readonly cells = new Map<number, SwimmingFish[]>();

  fill(fish: readonly SwimmingFish[]): void {
    this.cells.clear();
    for (const each of fish) {
      const key = cellKey(each.position, 0, 0, 0);
      const cell = this.cells.get(key);
      if (cell) cell.push(each);
      else this.cells.set(key, [each]);
    }
  }

  /** The fish of the cell that lies this many cells from that of the place. */
  at(place: Vector3, dx: number, dy: number, dz: number): readonly SwimmingFish[] | undefined {
    return this.cells.get(cellKey(place, dx, dy, dz));
  }
}

function cellKey({ x, y, z }: Vector3, dx: number, dy: number, dz: number): number {
  const part = (value: number, offset: number): number => (Math.floor(value / cellSide) + offset) & cellMask;
  return (part(x, dx) << 20) | (part(y, dy) << 10) | part(z, dz);
}

/** Moves a school on. `time` are the seconds that all schools have swum. */
export function stepSchool(
  school: School,
  grid: SchoolGrid,
  habits: SchoolHabits,
  time: number,
  dt: number,
  player: Vector3Like | undefined,
): void {
  const { center, direction, fish, height, radius } = school;
  school.phase += dt * 0.12 * habits.speedScale;
  const round = school.phase * direction;
  const wide = 0.55 * radius;
  target.set(Math.cos(round) * wide, Math.sin(2.3 * round) * height * 0.6, Math.sin(round) * wide * 0.8).add(center);
  grid.fill(fish);
  for (let i = 0; i < fish.length; i++) {
    const each = fish[i];
    if (!each) continue;
    minding(each, grid, habits);
    const distance = away.copy(target).sub(each.position).length();
    // A school that stays where it is has no round to follow.
    const longing = 0.6 + (radius > 0 ? Math.min(2, distance / radius) : 2);
    push.addScaledVector(away.normalize(), habits.follow * longing);
    if (player) flee(each, player);
    push.x += Math.sin(0.9 * time + i) * 0.15;
    push.y += Math.cos(0.7 * time + 1.7 * i) * 0.08;
    swim(each, habits.speedScale, dt);
  }
}

/** Sets `push` to where the others near a fish would have it. */
function minding({ position, velocity }: SwimmingFish, grid: SchoolGrid, habits: SchoolHabits): void {
  let count = 0;
  for (const sum of [apart, heading, middle]) sum.set(0, 0, 0);
  for (let dx = -1; dx <= 1; dx++) {
    for (let dy = -1; dy <= 1; dy++) {
      for (let dz = -1; dz <= 1; dz++) {
        for (const other of grid.at(position, dx, dy, dz) ?? []) {
          const distance = away.copy(position).sub(other.position).length();
          if (distance < touching || distance > sight) continue;
          count++;
          heading.add(other.velocity);
          middle.add(other.position);
          if (distance < gap) apart.addScaledVector(away, (gap - distance) / (distance * gap));
        }
      }
    }
  }
  push.copy(apart).multiplyScalar(3 * habits.separation);
  if (count === 0) return;
  push.addScaledVector(heading.divideScalar(count).sub(velocity), habits.alignment);
  push.addScaledVector(middle.divideScalar(count).sub(position), habits.cohesion);
}

function flee({ position }: SwimmingFish, player: Vector3Like): void {
  const distance = away.copy(position).sub(player).length();
  if (distance <= fear.least || distance >= fear.reach) return;
  push.addScaledVector(away, ((fear.reach - distance) / distance) * fear.strength);
}

function swim({ orientation, position, topSpeed, velocity }: SwimmingFish, speedScale: number, dt: number): void {
  velocity.addScaledVector(push, dt);
  velocity.y *= 0.985;
  const most = fastest(topSpeed, speedScale);
  if (velocity.lengthSq() === 0) velocity.set(0, 0, 1).applyQuaternion(orientation);
  velocity.clampLength(slowest * most, most);
  position.addScaledVector(velocity, dt);
  wanted.setFromRotationMatrix(facing.lookAt(velocity, origin, up));
  orientation.slerp(wanted, Math.min(1, turning * dt));
}

/** Units a second. */
export function fastest(topSpeed: number, speedScale: number): number {
  return (0.9 + topSpeed) * 1.6 * speedScale;
}
