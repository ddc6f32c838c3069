// The heart that the farm wears: on the porch, on the door mat, on beds and boxes and screens.

import { type Path, points } from '../../../canvas';

const outline = '0,-0.46 0.5,0.08 0.48,0.3 0.3,0.44 0.12,0.4 0,0.24 -0.12,0.4 -0.3,0.44 -0.48,0.3 -0.5,0.08';

export function heart(width: number): Path {
  return points(outline).map(([x, y]): [number, number] => [x * width, y * width]);
}
