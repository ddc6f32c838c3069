// Small sums that all sports need.

export function clampTo(value: number, lo: number, hi: number): number {
  return Math.min(hi, Math.max(lo, value));
}

/** A place on the floor. */
export interface Spot {
  x: number;
  z: number;
}

/** How far apart two places are. */
export function floorDistance(one: Readonly<Spot>, other: Readonly<Spot>): number {
  return Math.hypot(other.x - one.x, other.z - one.z);
}

/** The place this far from one on the way to another. */
export function towards(from: Readonly<Spot>, to: Readonly<Spot>, far: number): Spot {
  const part = far / (floorDistance(from, to) || 1);
  return { x: from.x + (to.x - from.x) * part, z: from.z + (to.z - from.z) * part };
}
