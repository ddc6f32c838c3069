// Parts of all furniture, at the sizes of the house, where a chair is 0.5 high and a table 0.4. What belongs to a
// front (doors, drawers, knobs) looks to +z and stands out from z = 0, with its foot on y = 0.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, type Ring, tube } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, Shape, type Vec3 } from '../../kit/shape';

const { gold } = palette;

/** The floor of the house is honey-coloured, so what stands on it is of darker wood. */
export const timber = { top: '#b26b40', plank: '#a36038', frame: '#8f5539' } as const;

export const seatHeight = 0.25;
export const tableHeight = 0.4;

/** What is inside other parts or lies on the floor is left out. */
function finished(piece: Shape): Shape {
  const shape = withoutHidden(piece, 0.025);
  const floor = shape.bounds().low[1] + 1e-4;
  return shape.filter(([, height], [, up]) => up > -0.99 || height > floor);
}

/** The models of a table of names and what builds them. */
export function pieces(builders: Readonly<Record<string, () => Shape>>): Model[] {
  return Object.entries(builders).map(([name, build]) => ({ key: `fu_${name}`, build: () => finished(build()) }));
}

/** A board or block of which only the upper edges are cut: from above as good as a box with all edges cut. */
export function slab(width: number, height: number, depth: number, color: Color, cut = 0.012): Shape {
  const top = [1 - (2 * cut) / width, 1 - (2 * cut) / depth] as const;
  return join(
    box(width, height - cut, depth, color).filter((_, [, up]) => up < 0.5),
    box(width, cut, depth, color, { top })
      .move(0, height - cut, 0)
      .filter((_, [, up]) => up > -0.5),
  );
}

/** Boards side by side from back to front, in two tones. */
export function planks(
  width: number,
  height: number,
  depth: number,
  count: number,
  colors: readonly Color[] = [timber.top, timber.plank],
): Shape {
  const each = depth / count;
  return repeat(count, i =>
    slab(width, height, each, colors[i % colors.length] ?? timber.top, 0.008).move(0, 0, (i + 0.5) * each - depth / 2),
  );
}

interface LegOptions {
  thick?: number;
  /** The foot's thickness as part of the top's. */
  taper?: number;
  /** How far the feet stand out. */
  splay?: number;
}

/** Four legs under the corners of a plate. */
export function legs(
  width: number,
  height: number,
  depth: number,
  color: Color,
  { thick = 0.045, taper = 0.75, splay = 0 }: LegOptions = {},
): Shape {
  const leg = box(thick * taper, height, thick * taper, color, { top: 1 / taper });
  const [x, z] = [(width - thick) / 2, (depth - thick) / 2];
  return join(leg.move(x, 0, z), leg.move(x, 0, -z))
    .both()
    .warp(([px, py, pz]) => {
      const out = splay * (1 - py / height);
      return [px + Math.sign(px) * out, py, pz + Math.sign(pz) * out];
    });
}

/** A soft block whose top is a little puffed up. */
export function cushion(width: number, height: number, depth: number, color: Color, round = height * 0.35): Shape {
  return puffed(box(width, height, depth, color, { round }), height * 0.14);
}

/** Padding on a back: it stands on y = 0 and is puffed up towards +z. */
export function pad(width: number, height: number, thick: number, color: Color): Shape {
  return puffed(box(width, thick, height, color, { round: thick * 0.4 }), thick * 0.2)
    .turnX(90)
    .move(0, height / 2, 0);
}

/** The face that looks up is drawn up in its middle. */
export function puffed(shape: Shape, rise: number): Shape {
  const isTop = ([, up]: Vec3): boolean => up > 0.99;
  const top = shape
    .filter((_, normal) => isTop(normal))
    .faces.flatMap(face => {
      const { corners } = face;
      const part = 1 / corners.length;
      const middle = corners.reduce<Vec3>(
        ([x, y, z], c) => [x + c[0] * part, y + c[1] * part, z + c[2] * part],
        [0, rise, 0],
      );
      return corners.map((corner, i) => ({
        ...face,
        corners: [corner, corners[(i + 1) % corners.length] ?? corner, middle],
      }));
    });
  return join(
    shape.filter((_, normal) => !isTop(normal)),
    new Shape(top),
  );
}

/** The flat top of a slab is cut into fields, each with its own colour; `lean` slants the lines between columns. */
export function patched(
  shape: Shape,
  columns: number,
  rows: number,
  colorOf: (column: number, row: number) => Color,
  lean = 0,
): Shape {
  const isTop = ([, up]: Vec3): boolean => up > 0.99;
  const top = shape.filter((_, normal) => isTop(normal));
  const { low, high } = top.bounds();
  const at = (column: number, row: number): Vec3 => {
    const isEdge = column === 0 || column === columns;
    const across = column / columns + (isEdge ? 0 : lean * (row / rows - 0.5));
    return [low[0] + (high[0] - low[0]) * across, high[1], low[2] + ((high[2] - low[2]) * row) / rows];
  };
  const fields = Array.from({ length: columns * rows }, (_, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    const corners = [at(column, row), at(column, row + 1), at(column + 1, row + 1), at(column + 1, row)];
    return { corners, color: colorOf(column, row) };
  });
  return join(
    shape.filter((_, normal) => !isTop(normal)),
    new Shape(fields),
  );
}

/** A thin board on a front, with cut edges. */
export function panel(width: number, height: number, color: Color, thick = 0.018): Shape {
  return slab(width, thick, height, color, thick * 0.6)
    .turnX(90)
    .move(0, height / 2, 0);
}

export function knob(color: Color = gold.light, size = 0.032): Shape {
  return ball(size, size, size, color, 'gem').move(0, 0, size * 0.3);
}

/** A bar to pull at. */
export function handle(width: number, color: Color = gold.light): Shape {
  return box(width, 0.016, 0.022, color).move(0, -0.008, 0.011);
}

interface Front {
  color: Color;
  /** The field inside the frame. */
  field?: Color;
  metal?: Color;
}

/** A door with a field in its frame; the knob is on the right, or on the left for −1. */
export function door(width: number, height: number, { color, field, metal }: Front, knobSide: 1 | -1 = 1): Shape {
  return join(
    panel(width, height, color),
    field ? panel(width - 0.08, height - 0.08, field, 0.01).move(0, 0.04, 0.016) : [],
    knob(metal).move(knobSide * (width / 2 - 0.02), height * 0.55, 0.02),
  );
}

/** A drawer; wide ones have two knobs. */
export function drawer(width: number, height: number, { color, metal }: Front): Shape {
  const pull = knob(metal).move(0, height / 2, 0.018);
  return join(panel(width, height, color), width > 0.34 ? pull.move(width * 0.28, 0, 0).both() : pull);
}

/** `rows` × `columns` equal fronts spread over an area; `make` gets the size of one. */
export function fronts(
  width: number,
  height: number,
  [columns, rows]: readonly [columns: number, rows: number],
  make: (width: number, height: number, column: number, row: number) => Shape,
  gap = 0.015,
): Shape {
  const each: Vec3 = [(width - gap * (columns - 1)) / columns, (height - gap * (rows - 1)) / rows, 0];
  return repeat(columns * rows, i => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    return make(each[0], each[1], column, row).move(
      (column + 0.5) * (each[0] + gap) - (width + gap) / 2,
      row * (each[1] + gap),
      0,
    );
  });
}

/** A bent rod: rails, hoops, handles. */
export function rod(path: readonly Vec3[], thick: number, color: Color, sides = 5): Shape {
  return tube(
    path.map(([x, y, z]): Ring => [x, y, z, thick]),
    color,
    { sides },
  );
}
