// Marks that lie close on a form made of rings: stripes and spots, without cutting up the form itself.

import type { Color } from '../../../palette';
import { centerOf, type Face, normalOf, Shape, type Vec3 } from '../../kit/shape';

/** How much wider than their form marks lie, so that they are seen. */
const lift = 0.007;

/** Stripes across a form that lies along z, at the given depths; where `width` says 0 a stripe ends in a point. */
export function stripes(form: Shape, color: Color, depths: readonly number[], width: (at: Vec3) => number): Shape {
  const faces = form.faces.flatMap(({ corners: [a, b, c, d] }) => {
    if (!a || !b || !c || !d) return [];
    return depths.flatMap((depth): Face[] => {
      const edge = (from: Vec3, to: Vec3): Vec3[] => {
        const part = (depth - from[2]) / (to[2] - from[2]);
        if (!(part > 0 && part < 1)) return [];
        const middle = between(from, to, part);
        const half = width(middle) / 2 / Math.abs(to[2] - from[2]);
        return half > 0 ? [between(from, to, part - half), between(from, to, part + half)] : [middle];
      };
      const corners = [...edge(a, d), ...edge(b, c).reverse()];
      return corners.length > 2 ? [{ color, corners: corners.reverse() }] : [];
    });
  });
  return raised(form, new Shape(faces));
}

/** A diamond on each face of a form that `chosen` picks. */
export function spots(form: Shape, color: Color, size: number, chosen: (at: Vec3, normal: Vec3) => boolean): Shape {
  const faces = form.faces
    .filter(face => face.corners.length === 4 && chosen(centerOf(face), normalOf(face)))
    .map((face): Face => {
      const center = centerOf(face);
      const corners = face.corners.map((corner, i) => {
        const side = between(corner, face.corners[(i + 1) % 4] ?? corner, 0.5);
        const reach = Math.hypot(side[0] - center[0], side[1] - center[1], side[2] - center[2]);
        return between(center, side, Math.min(0.9, size / 2 / reach));
      });
      return { color, corners };
    });
  return raised(form, new Shape(faces));
}

/** Away from the form's long middle line: marks that meet still meet. */
function raised(form: Shape, marks: Shape): Shape {
  const { low, high } = form.bounds();
  const middle = (low[1] + high[1]) / 2;
  return marks.warp(([x, y, z]) => {
    const away = lift / (Math.hypot(x, y - middle) || 1);
    return [x + x * away, y + (y - middle) * away, z];
  });
}

function between(a: Vec3, b: Vec3, part: number): Vec3 {
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part, a[2] + (b[2] - a[2]) * part];
}
