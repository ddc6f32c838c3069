// How a walker gets around what stands in the way: plain rules over a test of the ground.
import { distance, lengthOf, type Point } from './math';

type GroundTest = (x: number, z: number) => boolean;

/** So near is there. */
const arrived = 0.001;
/** So much of a corner is passed as if it weren't there. */
const edge = 0.08;
/** Who is steered against something goes so far aside by himself to get past it: half a house. */
const detour = 1.7;
const lookStep = 0.1;
/** Who is steered more askew than that means that side. */
const askew = 0.25;

/** Where a free point is looked for: on so many rings, the first with this radius, at so many points of each. */
export interface Rings {
  readonly first: number;
  readonly step: number;
  readonly count: number;
  readonly points: number;
  /** Where each ring begins, in radians from +x toward +z. */
  readonly turn?: number;
}

const usualRings: Rings = { first: 0.5, step: 0.5, count: 18, points: 12 };

/** Moves the point as far as the ground lets it, along walls too; false when it hardly gets on: it would run on the spot. */
export function slide(from: Point, dx: number, dz: number, isBlocked: GroundTest): boolean {
  const { x, z } = from;
  if (!isBlocked(x + dx, z)) from.x += dx;
  if (!isBlocked(from.x, z + dz)) from.z += dz;
  const length = lengthOf(dx, dz);
  return lengthOf(from.x - x, from.z - z) > length / 10 || passCorner(from, dx, dz, length, isBlocked);
}

/** Nobody is held up by the mere edge of something: he makes way for it. */
function passCorner(from: Point, dx: number, dz: number, length: number, isBlocked: GroundTest): boolean {
  for (const aside of [edge / length, -edge / length]) {
    const x = from.x + dx - dz * aside;
    const z = from.z + dz + dx * aside;
    if (isBlocked(x, z)) continue;
    from.x = x;
    from.z = z;
    return true;
  }
  return false;
}

/** A step for who is steered by hand: along what stands before him, and round its end when that is near. */
export function steerAround(from: Point, dx: number, dz: number, isBlocked: GroundTest): void {
  const isAcross = Math.abs(dx) > Math.abs(dz);
  const length = lengthOf(dx, dz);
  const slides = Math.min(Math.abs(dx), Math.abs(dz)) > length / 2;
  const way = slides || !isBlocked(from.x + dx, from.z + dz) ? 0 : wayAside(from, dx, dz, isBlocked);
  if (way === 0) {
    slide(from, dx, dz, isBlocked);
    return;
  }
  from[isAcross ? 'z' : 'x'] += Math.sign(way) * Math.min(length, Math.abs(way));
}

/** How far to which side he gets past what stands before him; 0 when it is too far, or the way there is blocked. */
function wayAside({ x, z }: Readonly<Point>, dx: number, dz: number, isBlocked: GroundTest): number {
  const isAcross = Math.abs(dx) > Math.abs(dz);
  const [ahead, aside] = isAcross ? [dx, dz] : [dz, dx];
  const isFree = (forth: number, side: number): boolean =>
    isAcross ? !isBlocked(x + forth, z + side) : !isBlocked(x + side, z + forth);
  const reachTo = (side: number): number => {
    for (let away = lookStep; away < detour && isFree(0, side * away); away += lookStep) {
      if (isFree(ahead, side * away)) return away;
    }
    return Number.POSITIVE_INFINITY;
  };
  const meant = aside / Math.abs(ahead);
  const more = meant > -askew ? reachTo(1) : Number.POSITIVE_INFINITY;
  const less = meant < askew ? reachTo(-1) : Number.POSITIVE_INFINITY;
  if (!Number.isFinite(Math.min(more, less))) return 0;
  return more <= less ? more : -less;
}

/** Goes that far along the way and takes off it what lies behind; false when something stands there that is new. */
export function follow(from: Point, way: Point[], length: number, isBlocked: GroundTest): boolean {
  let left = length;
  for (let next = way[0]; next && left > arrived; next = way[0]) {
    const away = distance(from, next);
    const part = away > left ? left / away : 1;
    if (away > arrived && !slide(from, (next.x - from.x) * part, (next.z - from.z) * part, isBlocked)) return false;
    left -= away * part;
    if (distance(from, next) <= arrived) way.shift();
  }
  return true;
}

/** The nearest free point around somebody who is stuck, if there is one within reach. */
export function freePointAround({ x, z }: Readonly<Point>, isFree: GroundTest, rings = usualRings): Point | null {
  const { first, step, count, points, turn = 0 } = rings;
  for (let ring = 0; ring < count; ring++) {
    const radius = first + ring * step;
    for (let i = 0; i < points; i++) {
      const angle = turn + (i / points) * 2 * Math.PI;
      const point = { x: x + Math.cos(angle) * radius, z: z + Math.sin(angle) * radius };
      if (isFree(point.x, point.z)) return point;
    }
  }
  return null;
}
