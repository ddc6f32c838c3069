// Enamel, glass, and the small parts of machines. What belongs to a front looks to +z and stands out from z = 0.

import type { Path } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { cutOut, type Ring, tube, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';

const { steel, coral } = palette;

/** The height of all worktops in a kitchen row. */
export const worktopHeight = 0.68;

export const enamel = {
  cream: '#f7e6c4',
  white: '#f2eee4',
  mint: '#9ae0bc',
  coral: coral.mid,
  sky: '#78c4fc',
  butter: '#ffd477',
} as const;

export const metal = steel.light;
export const glass = '#aee4ff';
export const gleam = '#ecfaff';
export const darkGlass = '#3a3450';
export const pool = '#8edcf6';
/** Numbers and lights on machines. */
export const display = '#8ff0c0';

/** Flat on a front: pictures, tiles, gleams. */
export function patch(path: Path, color: Color): Shape {
  return cutOut(path, 0, color).filter((_, [, , forward]) => forward > 0.5);
}

export function rectangle(width: number, height: number, color: Color): Shape {
  const [x, y] = [width / 2, height / 2];
  return patch(
    [
      [-x, -y],
      [x, -y],
      [x, y],
      [-x, y],
    ],
    color,
  );
}

export function oval(width: number, height = width, sides = 10): [number, number][] {
  return Array.from({ length: sides }, (_, i) => {
    const angle = ((i + 0.5) / sides) * 2 * Math.PI;
    return [(Math.cos(angle) * width) / 2, (Math.sin(angle) * height) / 2];
  });
}

export function disc(width: number, color: Color, sides = 10): Shape {
  return patch(oval(width, width, sides), color);
}

/** Patches one upon the other, the first one lowest. */
export function layered(...patches: readonly Shape[]): Shape {
  return join(patches.map((one, i) => one.move(0, 0, 0.003 * (i + 1))));
}

/** What lies flat on a front is laid flat on a top: its upper edge to the back. */
export function lying(shape: Shape): Shape {
  return shape.turnX(-90);
}

/** Turned on a lathe, but it grows to the front: dials, round doors, loudspeakers. */
export function round(path: Path, color: Color | readonly Color[], sides = 10): Shape {
  return turned(path, color, sides).turnX(90);
}

export function dial(width: number, color: Color, depth = 0.02): Shape {
  return round(
    [
      [width / 2, 0],
      [width * 0.42, depth],
    ],
    color,
    7,
  );
}

/** Like `turned`, but four-sided: a path of width, depth, height and maybe how far to the front. */
export function stepped(
  path: readonly (readonly [width: number, depth: number, height: number, forward?: number])[],
  color: Color | readonly Color[],
): Shape {
  const rings = path.map(
    ([width, depth, height, forward = 0]): Ring => [0, height, forward, width * Math.SQRT2, depth * Math.SQRT2],
  );
  return tube(rings, color, { sides: 4, upright: true });
}

/** The outline of a front with round shoulders; `foot` is cut off its lower corners. */
export function arch(width: number, height: number, round: number, foot = 0.01): [number, number][] {
  const [x, cut] = [width / 2, round * 0.3];
  const right: [number, number][] = [
    [x - foot, 0],
    [x, foot],
    [x, height - round],
    [x - cut, height - cut],
    [x - round, height],
  ];
  return [...right, ...right.toReversed().map(([px, py]): [number, number] => [-px, py])];
}

/** Two slanted lights on a pane. */
export function gleams(size: number, color: Color = gleam): Shape {
  return join(
    patch('-0.55,-0.5 -0.27,-0.5 0.33,0.5 0.05,0.5', color),
    patch('-0.13,-0.5 -0.01,-0.5 0.59,0.5 0.47,0.5', color),
  ).scale(size, size, 1);
}
