// Leaves out the faces that nobody can see because they lie wholly inside other parts: the backs of eyes, the ends of
// legs and necks. Parts must be closed forms.

import { type Corners, obstaclesOf, startsInside } from './rays';
import { add, centerOf, type Face, mix, normalOf, Shape, scaled, subtract, unit, type Vec3 } from './shape';

/** Crooked on purpose, so that no ray runs along an edge. */
const directions: readonly Vec3[] = [
  [0.381, 0.827, 0.413],
  [-0.731, 0.359, 0.58],
  [0.207, -0.612, -0.763],
].map(([x = 0, y = 0, z = 0]) => unit([x, y, z]));

/**
 * A face is looked at in a few places only; where it may show through narrow gaps (between cushions, behind books),
 * `grain` says how near to each other those places are to lie.
 */
export function withoutHidden(shape: Shape, grain = Number.POSITIVE_INFINITY): Shape {
  const { low, high } = shape.bounds();
  const lift = Math.max(...subtract(high, low)) * 0.002;
  const obstacles = obstaclesOf(shape.faces.flatMap(fanOf));
  const isInside = (from: Vec3): boolean => directions.every(way => startsInside(from, way, obstacles));
  const isHidden = (face: Face): boolean =>
    samples(face, lift).every(isInside) && spread(face, grain, lift).every(isInside);
  return new Shape(shape.faces.filter(face => !isHidden(face)));
}

/** The face as triangles round its first corner. */
function fanOf({ corners: [first, ...rest] }: Face): Corners[] {
  return rest.slice(1).flatMap((next, i): Corners[] => (first && rest[i] ? [[first, rest[i], next]] : []));
}

/** Places in even rows over a face, a little above it. */
function spread(face: Face, grain: number, lift: number): Vec3[] {
  const above = scaled(normalOf(face), lift);
  return fanOf(face).flatMap(([first, second, third]) => {
    const [a, b] = [subtract(second, first), subtract(third, first)];
    const [across, along] = [Math.ceil(Math.hypot(...a) / grain), Math.ceil(Math.hypot(...b) / grain)];
    return Array.from({ length: across * along }, (_, at) => {
      const [s, t] = [((at % across) + 0.5) / across, (Math.floor(at / across) + 0.5) / along];
      return s + t <= 1 ? [[first, scaled(a, s), scaled(b, t), above].reduce(add)] : [];
    }).flat();
  });
}

/** Places all over a face, a little above it. */
function samples(face: Face, lift: number): Vec3[] {
  const { corners } = face;
  const center = centerOf(face);
  const above = scaled(normalOf(face), lift);
  const edges = corners.map((corner, i) => mix(corner, corners[(i + 1) % corners.length] ?? corner, 0.5));
  return [center, ...[...corners, ...edges].map(place => mix(place, center, 0.04))].map(place => add(place, above));
}
