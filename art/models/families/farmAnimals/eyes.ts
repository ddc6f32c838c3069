// Eyes that lie on a head, wherever its surface is.

import { eyes } from '../../kit/fourLegged';
import type { Shape, Vec3 } from '../../kit/shape';
import { surfaceAt } from '../../kit/surface';

/** Both eyes, looked for from inside the head; `turn` is how far they lie to the front, by degrees. */
export function eyesOn(head: Shape, from: Vec3, turn: number, size: number): Shape {
  const angle = (turn * Math.PI) / 180;
  const { at, normal } = surfaceAt(head, from, [Math.cos(angle), 0, Math.sin(angle)]);
  const degrees = (radians: number): number => (radians * 180) / Math.PI;
  return eyes(...at, size, undefined, degrees(Math.atan2(normal[2], normal[0])), degrees(Math.asin(normal[1])));
}
