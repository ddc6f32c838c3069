// Marks that lie close on a form made of rings: stripes and spots, without cutting up the form itself.

import type { Color } from '../../palette';
import { centerOf, type Face, mix, normalOf, Shape, subtract, type Vec3 } from './shape';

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
        const middle = mix(from, to, part);
        const half = width(middle) / 2 / Math.abs(to[2] - from[2]);
        return half > 0 ? [mix(from, to, part - half), mix(from, to, part + half)] : [middle];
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
        const side = mix(corner, face.corners[(i + 1) % 4] ?? corner, 0.5);
        const reach = Math.hypot(...subtract(side, center));
        return mix(center, side, Math.min(0.9, size / 2 / reach));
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
