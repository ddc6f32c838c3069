// What stands on the ground ends there.

import { Shape } from '../../kit/shape';

/** Nothing reaches below the ground, and what would lie flat on it is left out. */
export function grounded(shape: Shape): Shape {
  const { faces } = shape.warp(([x, y, z]) => [x, Math.max(0, y), z]);
  return new Shape(faces.filter(({ corners }) => corners.some(corner => corner[1] > 0)));
}
