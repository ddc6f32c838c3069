// Crowns and bushes, round tufts of leaves grown into each other; and thin leaves.

import type { Color } from '../../../palette';
import { ball } from '../../kit/forms';
import { join, Shape, type Vec3 } from '../../kit/shape';
import { grounded } from './ground';

/** One round tuft: its middle, its width and height, and its green. */
export type Tuft = readonly [x: number, y: number, z: number, width: number, height: number, color: Color];

/** The tufts as one form: what lies within a neighbour or on the ground is left out, for nobody sees it. */
export function foliage(tufts: readonly Tuft[]): Shape {
  return join(
    tufts.map((tuft, i) => {
      const [x, y, z, width, height, color] = tuft;
      const others = tufts.filter(other => other !== tuft);
      const { faces } = grounded(
        ball(width, height, width, color)
          .turnY(i * 47 + 10)
          .move(x, y, z),
      );
      return new Shape(
        faces.filter(({ corners }) => !others.some(other => corners.every(corner => liesWithin(corner, other)))),
      );
    }),
  );
}

/** A little inside the round form, since the faceted one is smaller. */
function liesWithin([px, py, pz]: Vec3, [x, y, z, width, height]: Tuft): boolean {
  return Math.hypot((px - x) / width, (py - y) / height, (pz - z) / width) < 0.46;
}

/** A thin leaf from its upper faces: below it is the same, or of another colour. */
export function twoSided(upper: Shape, under?: Color): Shape {
  const lower = upper.faces.map(face => ({
    ...face,
    corners: [...face.corners].reverse(),
    color: under ?? face.color,
  }));
  return join(upper, new Shape(lower).move(0, -0.015, 0));
}
