// Leaves out the faces that nobody can see because they lie wholly inside other parts: the backs of eyes, the ends of
// legs and necks. Parts must be closed forms.

import { centerOf, cross, dot, type Face, normalOf, Shape, subtract, type Vec3 } from './shape';

/** Crooked on purpose, so that no ray runs along an edge. */
const directions: readonly Vec3[] = [
  [0.381, 0.827, 0.413],
  [-0.731, 0.359, 0.58],
  [0.207, -0.612, -0.763],
];

/**
 * A face is looked at in a few places only; where it may show through narrow gaps (between cushions, behind books),
 * `grain` says how near to each other those places are to lie.
 */
export function withoutHidden(shape: Shape, grain = Number.POSITIVE_INFINITY): Shape {
  const { low, high } = shape.bounds();
  const lift = Math.max(...subtract(high, low)) * 0.002;
  const blocks = shape.faces.map(blockOf);
  const isInside = (from: Vec3): boolean => directions.every(way => timesLeft(from, way, blocks) > 0);
  const isHidden = (face: Face): boolean =>
    samples(face, lift).every(isInside) &&
    (grain === Number.POSITIVE_INFINITY || spread(face, grain, lift).every(isInside));
  return new Shape(shape.faces.filter(face => !isHidden(face)));
}

/** Places in even rows over a face, a little above it. */
function spread(face: Face, grain: number, lift: number): Vec3[] {
  const [first, ...rest] = face.corners;
  const normal = normalOf(face);
  if (!first) return [];
  return rest.slice(1).flatMap((next, i) => {
    const [a, b] = [subtract(rest[i] ?? next, first), subtract(next, first)];
    const [across, along] = [Math.ceil(Math.hypot(...a) / grain), Math.ceil(Math.hypot(...b) / grain)];
    return Array.from({ length: across * along }, (_, at): Vec3 | undefined => {
      const [s, t] = [((at % across) + 0.5) / across, (Math.floor(at / across) + 0.5) / along];
      const place = (axis: 0 | 1 | 2): number => first[axis] + a[axis] * s + b[axis] * t + normal[axis] * lift;
      return s + t <= 1 ? [place(0), place(1), place(2)] : undefined;
    }).filter(place => place !== undefined);
  });
}

/** Places all over a face, a little above it. */
function samples(face: Face, lift: number): Vec3[] {
  const center = centerOf(face);
  const normal = normalOf(face);
  const between = (a: Vec3, b: Vec3, part: number): Vec3 => [
    a[0] + (b[0] - a[0]) * part,
    a[1] + (b[1] - a[1]) * part,
    a[2] + (b[2] - a[2]) * part,
  ];
  const { corners } = face;
  const edges = corners.map((corner, i) => between(corner, corners[(i + 1) % corners.length] ?? corner, 0.5));
  return [center, ...[...corners, ...edges].map(place => between(place, center, 0.04))].map(([x, y, z]) => [
    x + normal[0] * lift,
    y + normal[1] * lift,
    z + normal[2] * lift,
  ]);
}

interface Block {
  face: Face;
  normal: Vec3;
  /** A ball round the face: what passes it by passes the face by. */
  center: Vec3;
  radius: number;
}

function blockOf(face: Face): Block {
  const center = centerOf(face);
  const radius = Math.max(...face.corners.map(corner => Math.hypot(...subtract(corner, center)))) * 1.001;
  return { face, normal: normalOf(face), center, radius };
}

/** How many more forms a ray leaves than it enters: above 0 it begins inside one. */
function timesLeft(from: Vec3, way: Vec3, blocks: readonly Block[]): number {
  let times = 0;
  const stretch = dot(way, way);
  for (const { face, normal, center, radius } of blocks) {
    const [x, y, z] = [center[0] - from[0], center[1] - from[1], center[2] - from[2]];
    const along = x * way[0] + y * way[1] + z * way[2];
    if (x * x + y * y + z * z - (along * along) / stretch > radius * radius) continue;
    const [first, ...rest] = face.corners;
    if (!first) continue;
    const facing = dot(normal, way);
    const distance = dot(normal, subtract(first, from)) / facing;
    if (!(distance > 0)) continue;
    for (const [i, corner] of rest.entries()) {
      const next = rest[i + 1];
      if (next) times += sideHit(from, way, first, corner, next);
    }
  }
  return times;
}

/** 1 when the ray passes the triangle from behind, −1 from before it, 0 when it misses. */
function sideHit(from: Vec3, way: Vec3, a: Vec3, b: Vec3, c: Vec3): number {
  const [toA, toB, toC] = [subtract(a, from), subtract(b, from), subtract(c, from)];
  const sides = [dot(way, cross(toA, toB)), dot(way, cross(toB, toC)), dot(way, cross(toC, toA))];
  if (sides.every(side => side > 0)) return 1;
  return sides.every(side => side < 0) ? -1 : 0;
}
