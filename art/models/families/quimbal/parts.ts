// What the valley's houses have in common: they are household goods, into which somebody cut a door.

import type { Path } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { box, cutOut } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';

const { ember, gold, plum, sand, snow, wood } = palette;

/** A flat outline (x, z) that lies on the ground, as thick as `height`. */
export function slab(path: Path, height: number, color: Color, edge?: Color): Shape {
  return cutOut(path, height, color, edge)
    .turnX(90)
    .move(0, height / 2, 0);
}

/** Without what looks to the back: it leans on something. */
function front(shape: Shape): Shape {
  return shape.filter((_, [, , out]) => out > -0.5);
}

/** An outline with a round top, its foot on y = 0. */
function arch(width: number, height: number): Path {
  const half = width / 2;
  const spring = height - half;
  return [
    [-half, 0],
    [half, 0],
    [half, spring],
    [half * 0.7, spring + half * 0.72],
    [0, height],
    [-half * 0.7, spring + half * 0.72],
    [-half, spring],
  ];
}

/** As high as a mouse; it looks to +z and stands out from z = 0. */
export function mouseDoor(color: Color, frame: Color = sand.light): Shape {
  return join(
    front(cutOut(arch(1.24, 1.7), 0.16, frame)).move(0, 0, 0.08),
    front(cutOut(arch(0.92, 1.5), 0.06, color))
      .move(0, 0, 0.19)
      .glowing(),
    front(box(0.12, 0.12, 0.1, gold.light)).move(0.28, 0.62, 0.26),
    front(box(1.3, 0.12, 0.5, frame)).move(0, 0, 0.2),
  );
}

/** Behind it somebody has lit a match. */
export function litWindow(size: number, frame: Color = sand.light): Shape {
  const round = (width: number): Path =>
    Array.from({ length: 8 }, (_, i) => {
      const angle = ((i + 0.5) * Math.PI) / 4;
      return [(width / 2) * Math.cos(angle), (width / 2) * Math.sin(angle)] as const;
    });
  return join(
    front(cutOut(round(size * 1.3), 0.12, frame)).move(0, 0, 0.06),
    front(cutOut(round(size), 0.04, ember.shine))
      .move(0, 0, 0.14)
      .glowing(),
    front(box(0.07, size, 0.04, frame)).move(0, -size / 2, 0.16),
    front(box(size, 0.07, 0.04, frame)).move(0, -0.035, 0.16),
  );
}

/** Cloth over a door or a counter, in stripes that fall to +z. */
export function awning(width: number, reach: number, color: Color, stripes = 5): Shape {
  const step = width / stripes;
  return repeat(stripes, i =>
    cutOut('0,0 1,-0.45 1,-0.62 0.9,-0.55 0,-0.12', step, i % 2 === 0 ? color : snow.light)
      .turnY(-90)
      .scale(1, 1, reach)
      .move((i - (stripes - 1) / 2) * step, 0, 0),
  );
}

/** A needle, and a strip of cloth in the wind. */
export function pennant(height: number, color: Color): Shape {
  return join(
    box(0.09, height, 0.09, plum.shine),
    cutOut('0,0 1.1,-0.3 0,-0.62', 0.06, color).move(0.04, height - 0.05, 0),
    box(0.2, 0.2, 0.2, gold.light, { round: 0.06 }).move(0, height, 0),
  );
}

/** A match, its head up. */
export function match(height: number, thickness = 0.2): Shape {
  return join(
    box(thickness, height, thickness, wood.shine),
    box(thickness * 1.6, thickness * 2, thickness * 1.6, palette.red.mid, { round: thickness * 0.4 }).move(
      0,
      height - thickness * 0.6,
      0,
    ),
  );
}
