// Parts of all houses. What belongs to a wall looks to +z and stands out from z = 0, over the foot of its wall.

import { type Color, palette, type Ramp } from '../../../palette';
import { ball, box, cutOut, gable } from '../../kit/forms';
import { type Face, join, repeat, Shape, type Vec3 } from '../../kit/shape';

const { wood, sand, leaf, stone, red, gold } = palette;

const glass = '#8fd0ee';

/** So much of a colour's light as `part` says. */
export function dimmed(color: Color, part: number): Color {
  const channel = (from: number): string =>
    Math.round(Number.parseInt(color.slice(from, from + 2), 16) * part)
      .toString(16)
      .padStart(2, '0');
  return `#${channel(1)}${channel(3)}${channel(5)}`;
}

/** Only the front of a thin plate: what lies on a wall shows no more. */
export function plate(width: number, height: number, color: Color): Shape {
  return box(width, height, 0.02, color)
    .filter((_, [, , out]) => out > 0.5)
    .glowing();
}

/** A board on a wall, without its hidden back. */
export function board(width: number, height: number, depth: number, color: Color): Shape {
  return box(width, height, depth, color)
    .move(0, 0, depth / 2)
    .filter((_, [, , out]) => out > -0.5);
}

/** A window with its frame; the glass has its foot at y = 0. */
export function pane(width: number, height: number, frame: Color = sand.shine): Shape {
  return join(
    board(width + 0.08, height + 0.08, 0.06, frame).move(0, -0.04, 0),
    plate(width, height, glass).move(0, 0, 0.065),
    plate(0.03, height, frame).move(0, 0, 0.08),
    plate(width, 0.03, frame).move(0, height * 0.55, 0.08),
  );
}

/** A light window without depth, for backs. */
export function flatPane(width: number, height: number, frame: Color = sand.shine): Shape {
  return join(
    plate(width + 0.08, height + 0.08, frame).move(0, -0.04, 0),
    plate(width, height, glass).move(0, 0, 0.012),
    plate(0.03, height, frame).move(0, 0, 0.024),
  );
}

/** Two wings, open, beside a window of this width. */
export function shutters(width: number, height: number, color: Color): Shape {
  return board(0.15, height + 0.08, 0.06, color)
    .move(width / 2 + 0.115, -0.04, 0)
    .both();
}

/** A box of flowers that hangs under a window: its top is at y = 0. */
export function flowerBox(width: number, colors: readonly Color[] = [red.mid, gold.light], count = 3): Shape {
  const step = width / count;
  return join(
    board(width, 0.09, 0.13, wood.mid).move(0, -0.09, 0),
    board(width - 0.03, 0.05, 0.115, leaf.mid),
    repeat(count, i =>
      ball(0.1, 0.1, 0.1, colors[i % colors.length] ?? red.mid, 'gem').move((i - (count - 1) / 2) * step, 0.06, 0.09),
    ),
  );
}

export function door(color: Color, frame: Color = sand.shine): Shape {
  return join(
    board(0.5, 0.78, 0.07, frame),
    plate(0.38, 0.7, color).move(0, 0, 0.08),
    plate(0.22, 0.2, glass).move(0, 0.42, 0.095),
    ball(0.05, 0.05, 0.05, gold.light, 'gem').move(0.13, 0.32, 0.105),
    board(0.56, 0.06, 0.2, stone.light),
  );
}

export interface Slope {
  /** From ridge to wall, and along the ridge. */
  run: number;
  length: number;
  /** How high the ridge's underside is above the wall. */
  rise: number;
  courses: number;
  /** How many tiles lie beside each other. */
  columns: number;
  /** How far the boards under the tiles reach out over the gables. */
  overGable?: number;
  /** What a tile is made of: some are light; its shaded edge is only a part as bright. */
  tile: (isLight: boolean, part: number) => Pick<Face, 'color' | 'material'>;
}

const eaves = 0.1;
const thickness = 0.1;

/** Where the light tiles lie, course by course from the ridge. */
const lightTiles = [1, 3, 0, 2];

/** One side of a tiled roof: it falls from the ridge over x = 0 towards +x. */
export function slope({ run, length, rise, courses, columns, overGable = 0.06, tile }: Slope): Shape {
  const under = (x: number): number => rise * (1 - x / run);
  const reach = run + eaves;
  const tiles: Face[] = [];
  for (let course = 0; course < courses; course++) {
    const [from, to] = [(reach * course) / courses, (reach * (course + 1)) / courses];
    const [high, low] = [under(from) + thickness * 0.55, under(to) + thickness];
    const shift = course % 2 ? 0.5 : 0;
    const edge = (column: number): number => length * (Math.min(1, Math.max(0, (column - shift) / columns)) - 0.5);
    const put = (isLight: boolean, left: number, right: number): void => {
      if (left === right) return;
      const corners: Vec3[] = [
        [from, high, left],
        [from, high, right],
        [to, low, right],
        [to, low, left],
      ];
      tiles.push({ corners, ...tile(isLight, 1), glow: true });
    };
    let start = -0.5 * length;
    for (let column = lightTiles[course % 4] ?? 0; column < columns; column += 4) {
      put(false, start, edge(column));
      put(true, edge(column), edge(column + 1));
      start = edge(column + 1);
    }
    put(false, start, length / 2);
    const lip: Vec3[] = [
      [to, low, -length / 2],
      [to, low, length / 2],
      [to, under(to), length / 2],
      [to, under(to), -length / 2],
    ];
    tiles.push({ corners: lip, ...tile(false, 0.7), glow: true });
  }
  const end = reach - 0.02;
  const boards = cutOut(
    [
      [0, rise + thickness * 0.5],
      [0, rise - 0.02],
      [end, under(end) - 0.02],
      [end, under(end) + thickness * 0.5],
    ],
    length + 2 * overGable,
    sand.shine,
  ).filter((_, [across]) => across > -0.9);
  const ridge = box(0.07, 0.06, length + 2 * overGable, '#ffffff')
    .move(0.035, rise + thickness * 0.5, 0)
    .filter((_, [across]) => across > -0.5);
  return join(
    new Shape(tiles),
    boards,
    new Shape(ridge.faces.map(face => ({ ...face, ...tile(false, 0.85), glow: true }))),
  );
}

/** Both slopes of a roof and the gables under it: its ridge runs along x. */
export function gableRoof(
  width: number,
  depth: number,
  rise: number,
  tiles: Pick<Ramp, 'mid' | 'light'>,
  wall: Color,
  courses = 4,
): Shape {
  const half = slope({
    run: depth / 2,
    length: width,
    rise,
    courses,
    columns: Math.round(width * 4),
    overGable: 0.1,
    tile: (isLight, part) => ({ color: dimmed(isLight ? tiles.light : tiles.mid, part) }),
  }).turnY(-90);
  const ends = gable(width - 0.04, rise, depth - 0.04, wall).filter((_, [along]) => Math.abs(along) > 0.9);
  return join(half, half.turnY(180), ends.glowing());
}
