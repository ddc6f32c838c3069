// Parts of all that drives. Vehicles are drawn looking to +z; wheels, fenders and lamps come in pairs.

import type { Point } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { surfaces } from '../../atlas';
import { box, cylinder, tube, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { type Face, join, normalOf, repeat, Shape } from '../../kit/shape';

const { plum, steel, gold, red, ash } = palette;

/** Joined, without what is hidden inside other parts and the undersides of small things. */
export function assembled(...parts: readonly Shape[]): Shape {
  const isSeen = (face: Face): boolean => {
    if (normalOf(face)[1] > -0.95) return true;
    const { low, high } = new Shape([face]).bounds();
    return (high[0] - low[0]) * (high[2] - low[2]) > 0.2;
  };
  return new Shape(withoutHidden(join(...parts)).faces.filter(isSeen));
}

/** A wheel on each side; its outer face is `track` from the middle. */
export function wheels(size: number, width: number, rim: Color, track: number, z: number, sides = 8): Shape {
  const radius = size / 2;
  // Only large rims show that they are hollow.
  const hollow: Point[] = sides > 8 ? [[radius * 0.5, width * 0.86]] : [];
  return turned(
    [[radius, 0], [radius, width * 0.8], [radius * 0.62, width], ...hollow],
    [surfaces.tread, plum.dark, rim],
    sides,
  )
    .paint((_, [, up]) => (up > 0.99 ? rim : undefined))
    .turnZ(-90)
    .move(track - width, radius, z)
    .both();
}

/** Round plates over a pair of wheels; the angles, from straight up, say where they begin behind and end before. */
export function fenders(size: number, width: number, color: Color, x: number, z: number, from = -80, to = 70): Shape {
  const radius = size / 2 + 0.07;
  const angles = [0, 1, 2, 3].map(i => ((from + ((to - from) * i) / 3) * Math.PI) / 180);
  return tube(
    angles.map(angle => [x, size / 2 + Math.cos(angle) * radius, z + Math.sin(angle) * radius, width, 0.07]),
    color,
    { sides: 4, square: 1 },
  ).both();
}

/** Windows all round under a roof, with posts at the corners; its foot is at y = 0. */
export function cab(width: number, height: number, depth: number, color: Color, lean = 0.14): Shape {
  const [x, z] = [width / 2 - 0.03, depth / 2 - 0.03];
  const post = (side: number): Shape =>
    tube(
      [
        [x, 0, z * side, 0.11],
        [x * 0.92, height, z * side * (1 - lean), 0.11],
      ],
      color,
      { sides: 4, square: 1, upright: true },
    ).both();
  return join(
    box(width - 0.05, height, depth - 0.05, surfaces.glass, { top: [0.92, 1 - lean] }).glowing(),
    post(1),
    post(-1),
    box(width, 0.12, depth * (1 - lean) + 0.1, color, { top: 0.86 }).move(0, height - 0.02, 0),
  );
}

/** Two round lamps that look forward. */
export function headlights(x: number, y: number, z: number, size = 0.22): Shape {
  return cylinder(size, 0.09, steel.light, 7)
    .paint((_, [, up]) => (up > 0.5 ? gold.shine : undefined))
    .turnX(90)
    .move(x, y, z)
    .both();
}

export function tailLights(x: number, y: number, z: number): Shape {
  return box(0.14, 0.12, 0.06, red.mid).glowing().move(x, y, z).both();
}

/** A seat and, before it, a steering wheel on its column; the driver's feet are at the origin. */
export function driversPlace(color: Color): Shape {
  return join(
    box(0.44, 0.24, 0.36, color, { top: 1.1 }).move(0, 0, -0.24),
    box(0.46, 0.36, 0.12, color, { top: [0.8, 0.8] })
      .turnX(-10)
      .move(0, 0.22, -0.42),
    join(
      box(0.06, 0.3, 0.06, steel.dark),
      cylinder(0.34, 0.05, ash.deep, 8).move(0, 0.3, 0),
      cylinder(0.12, 0.03, gold.mid, 5).move(0, 0.34, 0),
    )
      .turnX(-32)
      .move(0, 0.1, 0.34),
  );
}

export function exhaust(height: number): Shape {
  return join(
    cylinder(0.08, height, steel.dark, 5),
    cylinder(0.14, height * 0.5, steel.light, 6).move(0, height * 0.3, 0),
  );
}

/** Bars before a radiator, looking forward. */
export function grille(count: number, width: number, height: number, color: Color): Shape {
  const step = width / count;
  const bar = box(step * 0.5, height, 0.04, color).filter((_, [, , out]) => out > -0.5);
  return repeat(count, i => bar.move((i + 0.5) * step - width / 2, 0, 0));
}

/** Boards side by side, running forward, with their middle over the origin. */
export function planks(count: number, width: number, length: number, colors: readonly [Color, Color]): Shape {
  const step = width / count;
  return repeat(count, i => box(step, 0.08, length, colors[i % 2 ? 1 : 0]).move((i - (count - 1) / 2) * step, 0, 0));
}
