// Parts and markings that several furry animals have.

import { type Color, palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball, type Ring, tube } from '../../kit/forms';
import type { Tail } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';
import type { Markings } from './furry';

/** The lower half of the face. */
export function cheeks(color: Color): Markings {
  return ([, , z], [, up]) => (up < (z > 0 ? 0.2 : -0.4) ? color : undefined);
}

/** A thick tail with rings in turn of two colours; `rise` is how steep it stands, in degrees. */
export function ringedTail(
  [y, z]: readonly [y: number, z: number],
  [width, length]: readonly [width: number, length: number],
  rise: number,
  colors: readonly [Color, Color],
): Tail {
  const thick = [0.6, 1, 1.05, 1, 0.85, 0.3];
  const rings = thick.map((part, i): Ring => [0, 0, (-length * i) / (thick.length - 1), width * part]);
  return { shape: tube(rings, colors, { sides: 5 }).turnX(rise).move(0, y, z), at: [0, y, z] };
}

/** A mouth that turns up at both ends. */
export function smile(width: number, y: number, z: number): Shape {
  return limb('0.5,0.22,-0.1,0.1 0,0,0,0.21 -0.5,0.22,-0.1,0.1', palette.ash.mid, { sides: 3 })
    .scale(width)
    .move(0, y, z);
}

/** A scarf with a bell between chest and chin. */
export function scarf(color: Color, [y, z]: readonly [y: number, z: number], size: number): Shape {
  const bell = ball(0.24, 0.24, 0.21, palette.gold.light, 'gem').move(0, -0.2, 0.42);
  return join(spine('0,0,0.8 0.2,0.13,1', color), bell).scale(size).move(0, y, z);
}
