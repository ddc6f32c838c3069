// The few sums that all of the farm does alike.
import { turnBetween } from '../../base/common';

export { turnBetween };

export interface Point {
  x: number;
  z: number;
}

/** Halves go up, also below zero: keys of the save are built from it. */
export function round(value: number): number {
  return Math.floor(value + 0.5);
}

/** As fine as places and times are saved. */
export function toHundredth(value: number): number {
  return round(100 * value) / 100;
}

/** How far it is to go by x and by z. `Math.hypot` is slower by far and allocates, which is felt in every frame. */
export function lengthOf(x: number, z: number): number {
  return Math.sqrt(x * x + z * z);
}

/** The distance over the ground. */
export function distance(a: Readonly<Point>, b: Readonly<Point>): number {
  return lengthOf(a.x - b.x, a.z - b.z);
}

/** Both axes apart by less than the reach: how pads and spots ask whether something stands on them. */
export function isNear(a: Readonly<Point>, b: Readonly<Point>, reach: number): boolean {
  return Math.abs(a.x - b.x) < reach && Math.abs(a.z - b.z) < reach;
}

/**
 * The thing that is the least away, and nearer than `reach`. Only of the nearest yet is asked whether it `fits`, so the
 * question may be dear.
 */
export function nearest<T>(
  things: Iterable<T>,
  awayOf: (thing: T) => number,
  fits: (thing: T, away: number) => boolean = () => true,
  reach = Number.POSITIVE_INFINITY,
): T | undefined {
  let found: T | undefined;
  let least = reach;
  for (const thing of things) {
    const away = awayOf(thing);
    if (away >= least || !fits(thing, away)) continue;
    found = thing;
    least = away;
  }
  return found;
}

/** The turn about the upright axis that looks along (dx, dz); 0 looks toward +z. */
export function yawTo(from: Readonly<Point>, to: Readonly<Point>): number {
  return Math.atan2(to.x - from.x, to.z - from.z);
}

/** Turns toward that yaw, by no more than `most`. */
export function turnToward(rotation: { y: number }, yaw: number, most: number): void {
  const turn = turnBetween(rotation.y, yaw);
  rotation.y += Math.sign(turn) * Math.min(Math.abs(turn), most);
}

/** The point on the way from one to another that is so far from the first; the other itself when that is nearer. */
export function pointToward(from: Readonly<Point>, to: Readonly<Point>, length: number): Point {
  const part = Math.min(1, length / (distance(from, to) || 1));
  return { x: from.x + (to.x - from.x) * part, z: from.z + (to.z - from.z) * part };
}
