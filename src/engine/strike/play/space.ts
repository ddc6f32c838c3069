// Points and rays.

export interface Point {
  x: number;
  y: number;
  z: number;
}

/**
 * `min` must hold the smaller value on every axis: the parallel case in `rayBoxEntry` compares
 * against both corners in that order.
 */
export interface Box {
  readonly min: Readonly<Point>;
  readonly max: Readonly<Point>;
}

export function distanceOf(a: Readonly<Point>, b: Readonly<Point>): number {
  return Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z);
}

/** As seen from above. */
export function groundDistance(a: Readonly<Point>, b: Readonly<Point>): number {
  return Math.hypot(a.x - b.x, a.z - b.z);
}

/**
 * Writes into `to` and hands back the same object, so whoever holds that object sees the new
 * place.
 */
export function copyPoint(to: Point, { x, y, z }: Readonly<Point>): Point {
  to.x = x;
  to.y = y;
  to.z = z;
  return to;
}

/** From one point to another, one long. */
export function wayTo(from: Readonly<Point>, to: Readonly<Point>): Point {
  // Two equal points are 0 apart; dividing by 1 then gives a zero vector instead of NaN.
  const length = distanceOf(from, to) || 1;
  return { x: (to.x - from.x) / length, y: (to.y - from.y) / length, z: (to.z - from.z) / length };
}

export function pointOnRay(origin: Readonly<Point>, dir: Readonly<Point>, distance: number): Point {
  return { x: origin.x + dir.x * distance, y: origin.y + dir.y * distance, z: origin.z + dir.z * distance };
}

/** Where somebody looks; a yaw of 0 is −z. */
export function lookingAt(yaw: number, pitch: number): Point {
  const across = Math.cos(pitch);
  return { x: -Math.sin(yaw) * across, y: Math.sin(pitch), z: -Math.cos(yaw) * across };
}

/**
 * Fits `lookingAt`: a target one block towards +x gives atan2(-1, 0) = -π/2, and looking along
 * that yaw gives x = 1.
 */
export function yawTowards(from: Readonly<Point>, to: Readonly<Point>): number {
  return Math.atan2(from.x - to.x, from.z - to.z);
}

const axes = ['x', 'y', 'z'] as const;

/** How far the ray goes before it enters the box; 0 from inside. */
export function rayBoxEntry(origin: Readonly<Point>, dir: Readonly<Point>, { max, min }: Box): number | undefined {
  // Starting at 0 rules out what lies behind: from 5 towards +x, a box from 2 to 3 gives -3 and
  // -2, so `leave` falls below `enter`.
  let enter = 0;
  let leave = Number.POSITIVE_INFINITY;
  for (const axis of axes) {
    const [at, step] = [origin[axis], dir[axis]];
    // Along this axis the ray hardly moves, so it is between the two faces all the way or not at
    // all; dividing by `step` could give NaN.
    if (Math.abs(step) < 1e-9) {
      if (at < min[axis] || at > max[axis]) return undefined;
      continue;
    }
    // With a negative `step` the far face comes out first, hence the min and max below.
    const [one, other] = [(min[axis] - at) / step, (max[axis] - at) / step];
    enter = Math.max(enter, Math.min(one, other));
    leave = Math.min(leave, Math.max(one, other));
    if (enter > leave) return undefined;
  }
  return enter;
}
