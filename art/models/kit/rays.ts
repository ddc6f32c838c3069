// Follows rays through a heap of triangles: to bake shade, and to find what nobody can see.

import { centerOf, subtract, type Vec3 } from './shape';

export type Corners = readonly [Vec3, Vec3, Vec3];

/**
 * Triangles as plain numbers, for speed: of each the middle and the squared radius of a ball round it, one corner, and
 * the two edges from there.
 */
export type Obstacles = Float64Array;

const numbersEach = 13;

export function obstaclesOf(triangles: readonly Corners[]): Obstacles {
  const numbers = triangles.flatMap(corners => {
    const [a, b, c] = corners;
    const center = centerOf({ corners });
    const radius = Math.max(...corners.map(corner => Math.hypot(...subtract(corner, center)))) * 1.001;
    return [...center, radius ** 2, ...a, ...subtract(b, a), ...subtract(c, a)];
  });
  return Float64Array.from(numbers);
}

/** How far it is to the nearest obstacle, or `reach` when none is nearer. The way is one unit long. */
export function nearestHit(from: Vec3, way: Vec3, obstacles: Obstacles, reach: number): number {
  let nearest = reach;
  for (let i = 0; i < obstacles.length; i += numbersEach) {
    const distance = Math.abs(hit(from, way, obstacles, i));
    if (distance > 0 && distance < nearest) nearest = distance;
  }
  return nearest;
}

/** Whether a ray leaves more forms than it enters: then it begins inside one. The way is one unit long. */
export function startsInside(from: Vec3, way: Vec3, obstacles: Obstacles): boolean {
  let times = 0;
  for (let i = 0; i < obstacles.length; i += numbersEach) times += Math.sign(hit(from, way, obstacles, i));
  return times > 0;
}

/** The distance to one triangle: above 0 when the ray comes from behind, below 0 from before it, 0 when it misses. */
function hit(from: Vec3, way: Vec3, obstacles: Obstacles, i: number): number {
  // Taken apart as lists, these would cost more than all the rest.
  const { 0: ox, 1: oy, 2: oz } = from;
  const { 0: dx, 1: dy, 2: dz } = way;
  const mx = (obstacles[i] as number) - ox;
  const my = (obstacles[i + 1] as number) - oy;
  const mz = (obstacles[i + 2] as number) - oz;
  const along = mx * dx + my * dy + mz * dz;
  const aside = mx * mx + my * my + mz * mz - along * along;
  if (aside > (obstacles[i + 3] as number)) return 0;
  const bx = obstacles[i + 7] as number;
  const by = obstacles[i + 8] as number;
  const bz = obstacles[i + 9] as number;
  const cx = obstacles[i + 10] as number;
  const cy = obstacles[i + 11] as number;
  const cz = obstacles[i + 12] as number;
  const px = dy * cz - dz * cy;
  const py = dz * cx - dx * cz;
  const pz = dx * cy - dy * cx;
  const scale = bx * px + by * py + bz * pz;
  if (scale > -1e-12 && scale < 1e-12) return 0;
  const tx = ox - (obstacles[i + 4] as number);
  const ty = oy - (obstacles[i + 5] as number);
  const tz = oz - (obstacles[i + 6] as number);
  const u = (tx * px + ty * py + tz * pz) / scale;
  if (u < 0 || u > 1) return 0;
  const qx = ty * bz - tz * by;
  const qy = tz * bx - tx * bz;
  const qz = tx * by - ty * bx;
  const v = (dx * qx + dy * qy + dz * qz) / scale;
  if (v < 0 || u + v > 1) return 0;
  const distance = (cx * qx + cy * qy + cz * qz) / scale;
  if (distance <= 0) return 0;
  return scale < 0 ? distance : -distance;
}
