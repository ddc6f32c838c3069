// Parts and markings that several furry animals have.

import { type Color, palette } from '../../../palette';
import { ball, type Ring, tube } from '../../kit/forms';
import { join, type Shape, type Vec3 } from '../../kit/shape';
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
): Shape {
  const thick = [0.6, 1, 1.05, 1, 0.85, 0.3];
  const rings = thick.map((part, i): Ring => [0, 0, (-length * i) / (thick.length - 1), width * part]);
  return tube(rings, colors, { sides: 5 }).turnX(rise).move(0, y, z);
}

/** A mouth that turns up at both ends. */
export function smile([x, y, z]: Vec3, color: Color = palette.ash.mid): Shape {
  const corner = [y + x * 0.45, z - x * 0.2, 0.014] as const;
  return tube(
    [
      [x, ...corner],
      [0, y, z, 0.03],
      [-x, ...corner],
    ],
    color,
    { sides: 3 },
  );
}

/** A scarf with a bell between chest and chin. */
export function scarf(color: Color, [y, z]: readonly [y: number, z: number], size: number): Shape {
  const cloth = tube(
    [
      [0, y, z, size * 0.8],
      [0, y + size * 0.2, z + size * 0.13, size],
    ],
    color,
  );
  return join(cloth, ball(0.08, 0.08, 0.07, palette.gold.light, 'gem').move(0, y - size * 0.2, z + size * 0.42));
}
