// The common picture of the tf_ machines. Each of their colours has an area on it, from deep shade at the foot to full
// light at the top; some show more: glass reflects, boards have a grain, and flowers grow in the greenhouse.

import { encode } from 'jpeg-js';
import { Canvas, points } from '../canvas';
import { writeFile } from '../files';
import { type Color, palette } from '../palette';
import { seededChance } from '../shading';
import { type Light, toByte, toLight } from './kit/light';
import { mix, multiply, type Vec3 } from './kit/shape';
import { type Corner, deepShade, topLight } from './kit/solid';

const { steel, blue, water, cloud, orange, gold, plum, sand, earth, wood, red, ash, stone, pink, leaf, violet } =
  palette;

/** Colours that have more to show than themselves. */
export const surfaces = {
  glass: '#74ceff',
  tread: '#33253f',
  grain: '#ffd24e',
  greenhouseWall: '#6fdc98',
  greenhouseRoof: '#98e6f4',
} as const;

const size = 512;
const quality = 90;
/** Each area goes on round itself, for what lies beside it must not shine through when it is seen small. */
const margin = 8;

/** Where a place of a model lies on an area, from one end (0) to the other (1). */
type Reach = (at: Vec3) => number;

type AreaRow = readonly [
  color: Color,
  width: number,
  height: number,
  across: Reach,
  up: Reach | typeof byLight,
  draw: (canvas: Canvas) => void,
];

interface Area {
  row: AreaRow;
  left: number;
  top: number;
}

/** The more light a corner has, the higher it lies. */
const byLight = 'byLight';

const plainColors: readonly Color[] = [
  ...[steel.dark, steel.light, plum.dark, plum.mid, ash.deep, sand.shine, cloud.light, stone.light],
  ...[red.dark, red.mid, red.light, orange.dark, orange.mid, gold.mid, gold.light, gold.shine, wood.deep],
  ...[blue.dark, blue.mid, water.mid, pink.mid, pink.light, leaf.mid, '#2fb8b4', '#1f8890'],
];

function along(axis: 0 | 1 | 2, from: number, to: number): Reach {
  return at => (at[axis] - from) / (to - from);
}

/** Walls that look to different sides share one picture, which goes round the corner. */
function around(reach: number): Reach {
  return ([x, , z]) => (x + z) / reach / 2 + 0.5;
}

const areas = placed([
  ...plainColors.map((color): AreaRow => [color, 16, 16, along(1, 0, 0.7), byLight, dust]),
  [earth.light, 48, 16, along(2, -0.6, 0.6), byLight, grainOfWood],
  [wood.light, 48, 16, along(2, -0.6, 0.6), byLight, grainOfWood],
  [wood.mid, 48, 16, along(1, 0.5, 1.1), byLight, grainOfWood],
  [surfaces.tread, 256, 16, along(0, -1.4, 1.4), byLight, lugs],
  [surfaces.grain, 64, 48, along(0, 0, 1.4), along(2, -0.6, 0.6), kernels],
  [surfaces.glass, 256, 48, around(2), along(1, 0.7, 1.5), reflections],
  [surfaces.greenhouseRoof, 336, 96, along(0, -1.3, 1.4), along(1, 1, 1.8), beds],
  [surfaces.greenhouseWall, 496, 112, around(2.2), along(1, 0.1, 1.1), flowers],
]);

/** Where on the picture a corner's colour lies; the first row is at 0. */
export function atlasPlace({ at, color, light }: Corner): readonly [u: number, v: number] {
  const area = areas.get(color);
  if (!area) throw new Error(`the machines' picture has no area for ${color}`);
  const [, width, height, across, up] = area.row;
  const rise = up === byLight ? brightness(light, toLight(color)) : up(at);
  return [(area.left + within(across(at)) * width) / size, (area.top + (1 - within(rise)) * height) / size];
}

export function writeAtlas(): void {
  const data = Buffer.alloc(size * size * 4, 255);
  for (const area of areas.values()) paintArea(data, area);
  writeFile('games/pomarel/assets/tex/tf_atlas.jpg', encode({ width: size, height: size, data }, quality).data);
}

function paintArea(data: Buffer, { row: [color, width, height, , up, draw], left, top }: Area): void {
  const canvas = new Canvas(width, height);
  canvas.fill(color);
  draw(canvas);
  for (let y = -margin; y < height + margin; y++) {
    for (let x = -margin; x < width + margin; x++) {
      const [column, row] = [Math.min(width - 1, Math.max(0, x)), Math.min(height - 1, Math.max(0, y))];
      const plain = toLight(canvas.get(column, row) ?? color);
      const seen = up === byLight ? multiply(plain, mix(deepShade, topLight, 1 - (row + 0.5) / height)) : plain;
      data.set(seen.map(toByte), ((top + y) * size + left + x) * 4);
    }
  }
}

/** Side by side in rows, like books on shelves. */
function placed(rows: readonly AreaRow[]): ReadonlyMap<Color, Area> {
  let [left, top, tallest] = [0, 0, 0];
  return new Map(
    rows.map(row => {
      const [width, height] = [row[1] + 2 * margin, row[2] + 2 * margin];
      if (left + width > size) [left, top, tallest] = [0, top + tallest, 0];
      if (top + height > size) throw new Error("the machines' picture is full");
      const area = { row, left: left + margin, top: top + margin };
      left += width;
      tallest = Math.max(tallest, height);
      return [row[0], area];
    }),
  );
}

function within(part: number): number {
  return Math.min(1, Math.max(0, part));
}

const mean = ([r, g, b]: Light): number => (r + g + b) / 3;

/** How much light a corner has, from deep shade (0) to the very top (1). */
function brightness(light: Light, plain: Light): number {
  const part = mean([light[0] / plain[0], light[1] / plain[1], light[2] / plain[2]]);
  return (part - mean(deepShade)) / (mean(topLight) - mean(deepShade));
}

function mixed(from: Color, to: Color, part: number): Color {
  const channel = (at: number): string => {
    const [a, b] = [from, to].map(color => Number.parseInt(color.slice(at, at + 2), 16));
    return Math.round((a ?? 0) + ((b ?? 0) - (a ?? 0)) * part)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(1)}${channel(3)}${channel(5)}`;
}

/** Lays a colour over all that is drawn, more or less of it from pixel to pixel. */
function glaze(canvas: Canvas, color: Color, amount: (x: number, y: number) => number): void {
  canvas.fill((x, y) => mixed(canvas.get(x, y) ?? color, color, amount(x, y)));
}

/** What is near the ground is a little dusty. */
function dust(canvas: Canvas): void {
  glaze(canvas, earth.mid, x => 0.2 * (1 - x / canvas.width) ** 2);
}

function grainOfWood(canvas: Canvas): void {
  const chance = seededChance(5);
  const lines = Array.from({ length: canvas.width }, () => chance() ** 3 * 0.5);
  glaze(canvas, wood.dark, x => lines[x] ?? 0);
}

function lugs(canvas: Canvas): void {
  glaze(canvas, plum.light, x => (x % 12 < 6 ? 0.3 : 0));
}

function kernels(canvas: Canvas): void {
  const chance = seededChance(8);
  for (let i = 0; i < 260; i++) {
    const color = [gold.shine, gold.mid, orange.light][i % 3] ?? gold.mid;
    canvas.ellipse(chance() * canvas.width, chance() * canvas.height, 1.8, 1.2, color);
  }
}

function sky(canvas: Canvas): void {
  glaze(canvas, cloud.light, (_, y) => 0.5 * (1 - y / canvas.height));
}

/** Bright stripes that lean, a broad one and a thin one beside it. */
function gleam(canvas: Canvas, every: number, strength: number): void {
  glaze(canvas, '#ffffff', (x, y) => {
    const at = (x + y * 0.7) % every;
    return at < every * 0.2 || (at > every * 0.28 && at < every * 0.34) ? strength : 0;
  });
}

function reflections(canvas: Canvas): void {
  sky(canvas);
  gleam(canvas, 40, 0.6);
}

const blossoms: readonly Color[] = [pink.mid, gold.light, cloud.light, red.light, violet.light];
const petals = points('-3,0 3,0 0,-3 0,3');

/** Seen from the side: leaves as high as a child, with flowers among them. */
function flowers(canvas: Canvas): void {
  const { width, height } = canvas;
  const chance = seededChance(21);
  sky(canvas);
  for (let x = 0; x < width; x += 7) {
    const top = height * (0.34 + chance() * 0.3);
    const green = [leaf.mid, leaf.light, leaf.dark][Math.floor(chance() * 3)] ?? leaf.mid;
    canvas.ellipse(x, height, 9, height - top, green);
  }
  for (let x = 4; x < width; x += 12) {
    const [y, color] = [height * (0.4 + chance() * 0.42), blossoms[Math.floor(chance() * 5)] ?? pink.mid];
    for (const [dx, dy] of petals) canvas.ellipse(x + dx, y + dy, 3.2, 3.2, color);
    canvas.ellipse(x, y, 2, 2, gold.mid);
  }
  gleam(canvas, 62, 0.28);
}

/** Seen from above through the roof: rows of flowers between paths, pale behind the glass. */
function beds(canvas: Canvas): void {
  const { width, height } = canvas;
  const chance = seededChance(34);
  for (const row of [0.3, 0.62, 0.94]) {
    for (let x = 0; x < width; x += 8) {
      canvas.ellipse(x, height * row, 8, 9 + chance() * 4, x % 16 ? leaf.light : leaf.mid);
    }
    for (let x = 6; x < width; x += 15) {
      canvas.ellipse(x, height * row + chance() * 8 - 4, 4.5, 4, blossoms[Math.floor(chance() * 5)] ?? pink.mid);
    }
  }
  glaze(canvas, surfaces.greenhouseRoof, () => 0.45);
  gleam(canvas, 84, 0.5);
}
