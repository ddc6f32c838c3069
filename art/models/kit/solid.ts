// From a shape to what can be drawn: triangles with colours that hold a little shade where light hardly comes.

import type { Color } from '../../palette';
import type { Figure } from './figure';
import { type Light, toLight } from './light';
import { type Corners, nearestHit, type Obstacles, obstaclesOf } from './rays';
import {
  add,
  type Bounds,
  boundsOf,
  cross,
  dot,
  type Face,
  mix,
  multiply,
  normalOf,
  Shape,
  scaled,
  subtract,
  unit,
  type Vec3,
} from './shape';

export interface Corner {
  at: Vec3;
  /**
   * This is already the colour times its baked shade, so the colour must not be multiplied in
   * again. bareTriangles puts zeros here, as the walker asks only for places.
   */
  light: Light;
  joint: string | undefined;
  color: Color;
}

export interface Triangle {
  corners: readonly [Corner, Corner, Corner];
  material: string | undefined;
}

/** What little light reaches a corner deep in shade, and what a free corner at the very top gets. */
export const deepShade: Light = [0.42, 0.36, 0.52];
export const topLight: Light = [1.06, 1.04, 0.98];
const white: Light = [1, 1, 1];

const rayCount = 26;
/**
 * Spiral doubles the count: 52 rays cover the whole ball, and about half of them lie on the
 * outward side of a corner.
 */
const rays = spiral(rayCount);

export function solidOf(model: Shape | Figure): Triangle[] {
  const shape = model instanceof Shape ? model : model.shape;
  // Glowing faces skip this shade themselves, yet still stand in the way of their neighbours'
  // light.
  const shadeAt = shadeOf(shape);
  const corner = (at: Vec3, { color, joint, jointAt, glow }: Face): Corner => ({
    at,
    joint: jointAt?.(at) ?? joint,
    color,
    light: glow ? toLight(color) : multiply(toLight(color), shadeAt(at)),
  });
  return shape.faces.flatMap(face =>
    triangulate(face).map(
      ([a, b, c]): Triangle => ({
        corners: [corner(a, face), corner(b, face), corner(c, face)],
        material: face.material,
      }),
    ),
  );
}

/** The same with every corner changed. */
export function withCorners<Kind extends Triangle>(
  triangles: readonly Kind[],
  change: (corner: Corner) => Corner,
): Kind[] {
  // A place shared by several triangles is handed to change once for each, so change must answer
  // alike for the same place, or the skin tears.
  return triangles.map(triangle => {
    const [a, b, c] = triangle.corners;
    return { ...triangle, corners: [change(a), change(b), change(c)] };
  });
}

/**
 * Without triangles, low is plus infinity and high minus infinity.
 */
export function solidBounds(triangles: readonly Triangle[]): Bounds {
  return boundsOf(triangles.flatMap(({ corners }) => corners.map(({ at }) => at)));
}

/** Cuts a face into triangles: four corners along the shorter way, more by clipping ears. */
function triangulate(face: Face): Corners[] {
  const { corners } = face;
  const [a, b, c, d] = corners;
  if (!a || !b || !c) return [];
  if (!d) return [[a, b, c]];
  const normal = normalOf(face);
  if (corners.length === 4) {
    const convex = isEar([d, a, b], [], normal) && isEar([b, c, d], [], normal);
    // The small margin sends ties to the cut from a to c: in a unit square both ways are 1.414
    // long, and rounding must not decide.
    const shorter = Math.hypot(...subtract(a, c)) <= Math.hypot(...subtract(b, d)) + 1e-9;
    return shorter || !convex
      ? [
          [a, b, c],
          [a, c, d],
        ]
      : [
          [a, b, d],
          [b, c, d],
        ];
  }
  const triangles: Corners[] = [];
  const rest = [...corners];
  // Each round cuts off one corner, so six corners give three triangles here and a fourth after
  // the loop.
  while (rest.length > 3) {
    const ear = rest.findIndex((_, i) => isEar(around(rest, i), rest, normal));
    // When no corner passes as an ear, findIndex gives -1 and the first corner is cut instead, so
    // the loop still ends.
    const at = Math.max(0, ear);
    triangles.push(around(rest, at));
    rest.splice(at, 1);
  }
  triangles.push(around(rest, 1));
  return triangles;
}

function around(corners: readonly Vec3[], i: number): Corners {
  // Adding the length lets the corner before the first wrap round: with five corners, -1 becomes
  // 4.
  const at = (index: number): Vec3 => corners[(index + corners.length) % corners.length] ?? [0, 0, 0];
  return [at(i - 1), at(i), at(i + 1)];
}

function isEar([a, b, c]: Corners, others: readonly Vec3[], normal: Vec3): boolean {
  // Positive when the point lies to the left of the line, seen from the side to which the normal
  // points.
  const turns = (from: Vec3, to: Vec3, point: Vec3): number =>
    dot(cross(subtract(to, from), subtract(point, from)), normal);
  if (turns(a, b, c) <= 1e-12) return false;
  return !others.some(
    point =>
      point !== a &&
      point !== b &&
      point !== c &&
      turns(a, b, point) > 0 &&
      turns(b, c, point) > 0 &&
      turns(c, a, point) > 0,
  );
}

/** How much light reaches each corner of a shape: rays into the open, and those that soon meet something are lost. */
function shadeOf(shape: Shape): (at: Vec3) => Light {
  const { low, high } = shape.bounds();
  // A shape without any extent would give 0 here and in the height, and the divisions below would
  // yield NaN; 1 stands in.
  const size = Math.max(...subtract(high, low)) || 1;
  const height = high[1] - low[1] || 1;
  const reach = size * 0.35;
  const obstacles = obstaclesOf(shape.faces.flatMap(triangulate));
  const normals = new Map<string, Vec3>();
  // Faces that meet in a place add up their normals, so the place gets one outward direction and
  // one light, without a seam in the shade.
  for (const face of shape.faces) {
    const normal = normalOf(face);
    for (const corner of face.corners) {
      const key = placeKey(corner);
      normals.set(key, add(normals.get(key) ?? [0, 0, 0], normal));
    }
  }
  const known = new Map<string, Light>();
  return at => {
    const key = placeKey(at);
    const found = known.get(key);
    if (found) return found;
    const outward = unit(normals.get(key) ?? [0, 1, 0]);
    // Lifted off the surface by 0.4 percent of the size, or the rays would at once hit the faces
    // they start from.
    const from = add(at, scaled(outward, size * 0.004));
    const open = openness(from, outward, obstacles, low[1], reach);
    // Half open at half height, the red part is 0.71 times 1.03, about 0.73.
    const light = multiply(mix(deepShade, white, open), mix(white, topLight, (at[1] - low[1]) / height));
    known.set(key, light);
    return light;
  };
}

/**
 * Rounds to a ten-thousandth, so that corners set apart only by rounding count as one: 0.1 and
 * 0.10001 both give 1000.
 */
function placeKey([x, y, z]: Vec3): string {
  return `${Math.round(x * 1e4)} ${Math.round(y * 1e4)} ${Math.round(z * 1e4)}`;
}

function openness(from: Vec3, outward: Vec3, obstacles: Obstacles, ground: number, reach: number): number {
  let open = 0;
  let all = 0;
  for (const ray of rays) {
    const facing = dot(ray, outward);
    if (facing <= 0.05) continue;
    all += facing;
    let distance = nearestHit(from, ray, obstacles, reach);
    // The ground counts as a quarter of the reach farther off than it is, so it shades more
    // softly: met at half the reach, it still lets 0.75 through.
    if (ray[1] < 0) distance = Math.min(distance, Math.max(0, (ground - from[1]) / ray[1]) + reach * 0.25);
    open += facing * Math.min(1, distance / reach);
  }
  // Normals that cancel out leave no direction and no ray to count; such a corner is taken as
  // fully open.
  return all === 0 ? 1 : open / all;
}

/** Directions spread evenly over the whole ball. */
function spiral(count: number): Vec3[] {
  return Array.from({ length: count * 2 }, (_, i) => {
    // Heights step evenly through the middles of equal slices, which have equal areas on a ball;
    // so no pole is crowded.
    const y = 1 - (2 * i + 1) / (count * 2);
    const radius = Math.sqrt(1 - y * y);
    const angle = i * Math.PI * (3 - Math.sqrt(5));
    return [Math.cos(angle) * radius, y, Math.sin(angle) * radius];
  });
}
