// Writes pictures as the letters of a font, in colour: a letter is a pile of flat shapes, one for each colour.

import { deflateSync } from 'node:zlib';
import type { Canvas } from './canvas';
import { type Color, textColor } from './palette';

/** Units of the font: to a pixel, below the line that letters stand on, and beside a sign. */
const pixel = 64;
const below = 3 * pixel;
const beside = 32;

interface Box {
  readonly x: number;
  readonly width: number;
  readonly top: number;
  bottom: number;
}

interface Letter {
  readonly code: number;
  readonly layers: readonly { readonly color: Color; readonly boxes: readonly Box[] }[];
}

/** A WOFF file with these signs and no other letters. */
export function encodeSigns(family: string, signs: readonly (readonly [sign: string, picture: Canvas])[]): Buffer {
  const letters = signs
    .map(([sign, picture]) => ({ code: sign.codePointAt(0) ?? 0, layers: layersOf(picture) }))
    .sort((a, b) => a.code - b.code);
  const size = Math.max(...signs.map(([, { height }]) => height)) * pixel;
  return woff(tablesOf(family, letters, size));
}

/** Each colour lies on all before it, so that nothing shows through between two. */
function layersOf(picture: Canvas): Letter['layers'] {
  const colors: Color[] = [];
  for (let y = 0; y < picture.height; y++) {
    for (let x = 0; x < picture.width; x++) {
      const color = picture.get(x, y);
      if (color && !colors.includes(color)) colors.push(color);
    }
  }
  return colors.map((color, from) => ({ color, boxes: boxesOf(picture, new Set(colors.slice(from))) }));
}

/** Rows of pixels in these colours; equal ones below each other are one box. */
function boxesOf(picture: Canvas, colors: ReadonlySet<Color>): Box[] {
  const boxes: Box[] = [];
  for (let y = 0; y < picture.height; y++) {
    for (let x = 0; x < picture.width; x++) {
      const start = x;
      while (colors.has(picture.get(x, y) ?? '')) x++;
      if (x === start) continue;
      const width = x - start;
      const above = boxes.find(box => box.bottom === y && box.x === start && box.width === width);
      if (above) above.bottom++;
      else boxes.push({ x: start, width, top: y, bottom: y + 1 });
    }
  }
  return boxes;
}

function tablesOf(family: string, letters: readonly Letter[], size: number): Map<string, Buffer> {
  const layers = letters.flatMap(letter => letter.layers);
  // The missing letter, the signs' own empty shapes, and then their layers.
  const shapes = [[], ...letters.map(() => []), ...layers.map(({ boxes }) => boxes)].map(boxes => shape(boxes, size));
  const ends = shapes.map((_, i) => shapes.slice(0, i + 1).reduce((sum, { length }) => sum + length, 0));
  const most = Math.max(...layers.map(({ boxes }) => boxes.length));
  const ascent = size - below;
  const advance = size + 2 * beside;
  // The text's own colour is in no palette, and its place there, -1, is how the font says so.
  const colors = [...new Set(layers.map(({ color }) => color))].filter(color => color !== textColor);
  return new Map([
    ['COLR', colorLayers(letters, colors)],
    [
      'CPAL',
      Buffer.concat([
        bytes('2 2 2 2 4 2', 0, colors.length, 1, colors.length, 14, 0),
        bytes('1', ...colors.flatMap(bgra)),
      ]),
    ],
    ['OS/2', metrics(letters, ascent, advance)],
    ['cmap', codes(letters)],
    ['glyf', Buffer.concat(shapes)],
    ['head', header(size)],
    [
      'hhea',
      bytes(
        '4 2 2 2 2 2 2 2 2 2 2 2 2 2 2 2 2',
        0x10000,
        ascent,
        -below,
        0,
        advance,
        0,
        0,
        advance,
        1,
        0,
        0,
        0,
        0,
        0,
        0,
        0,
        shapes.length,
      ),
    ],
    ['hmtx', Buffer.concat(shapes.map(shape => bytes('2', advance, shape.length > 0 ? shape.readInt16BE(2) : 0)))],
    ['loca', Buffer.concat([0, ...ends].map(end => bytes('4', end)))],
    [
      'maxp',
      bytes('4 2 2 2 2 2 2 2 2 2 2 2 2 2 2', 0x10000, shapes.length, 4 * most, most, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0),
    ],
    ['name', names(family)],
    ['post', bytes('4 4 2 2 4 4 4 4 4', 0x30000, 0, 0, 0, 0, 0, 0, 0, 0)],
  ]);
}

/** Big-endian numbers of the given sizes; the last size holds for all that follow. */
function bytes(sizes: string, ...values: number[]): Buffer {
  const widths = sizes.split(' ').map(Number);
  const parts = values.map((value, i) => {
    const width = widths[Math.min(i, widths.length - 1)] ?? 1;
    const part = Buffer.alloc(width);
    part.writeUIntBE(value < 0 ? value + 2 ** (8 * width) : value, 0, width);
    return part;
  });
  return Buffer.concat(parts);
}

function shape(boxes: readonly Box[], size: number): Buffer {
  if (boxes.length === 0) return Buffer.alloc(0);
  const corners = boxes.flatMap(({ x, width, top, bottom }) => {
    const [left, right] = [x * pixel + beside, (x + width) * pixel + beside];
    const [high, low] = [size - below - top * pixel, size - below - bottom * pixel];
    return [
      [left, low],
      [left, high],
      [right, high],
      [right, low],
    ] as const;
  });
  const xs = corners.map(([x]) => x);
  const ys = corners.map(([, y]) => y);
  const steps = (places: readonly number[]): number[] => places.map((place, i) => place - (places[i - 1] ?? 0));
  const outline = Buffer.concat([
    bytes('2', boxes.length, Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)),
    bytes('2', ...boxes.map((_, i) => 4 * i + 3), 0),
    bytes('1', ...corners.map(() => 1)),
    bytes('2', ...steps(xs), ...steps(ys)),
  ]);
  return Buffer.concat([outline, Buffer.alloc((4 - (outline.length % 4)) % 4)]);
}

function colorLayers(letters: readonly Letter[], colors: readonly Color[]): Buffer {
  let first = 0;
  const bases = letters.map(({ layers }, i) => {
    const base = bytes('2', i + 1, first, layers.length);
    first += layers.length;
    return base;
  });
  const layers = letters.flatMap(letter => letter.layers);
  const layersAt = 14 + 6 * letters.length;
  return Buffer.concat([
    bytes('2 2 4 4 2', 0, letters.length, 14, layersAt, layers.length),
    ...bases,
    ...layers.map(({ color }, i) => bytes('2', 1 + letters.length + i, colors.indexOf(color))),
  ]);
}

function bgra(color: Color): number[] {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16));
  return [blue, green, red, 255];
}

function codes(letters: readonly Letter[]): Buffer {
  const groups = letters.flatMap(({ code }, i) => [code, code, i + 1]);
  const length = 16 + 4 * groups.length;
  return bytes('2 2 2 2 4 2 2 4', 0, 1, 3, 10, 12, 12, 0, length, 0, letters.length, ...groups);
}

function header(size: number): Buffer {
  const date = [0, 0];
  return bytes(
    '4 4 4 4 2 2 4 4 4 4 2',
    0x10000,
    0x10000,
    0,
    0x5f0f3cf5,
    9,
    size,
    ...date,
    ...date,
    0,
    -below,
    size + beside,
    size - below,
    0,
    8,
    2,
    1,
    0,
  );
}

function metrics(letters: readonly Letter[], ascent: number, advance: number): Buffer {
  const last = Math.min(0xffff, letters.at(-1)?.code ?? 0);
  const sizes = [650, 600, 0, 75, 650, 600, 0, 350, 50, 300];
  return Buffer.concat([
    bytes('2', 4, advance, 400, 5, 0, ...sizes, 0),
    Buffer.alloc(10),
    bytes('4', 0, 0x2000000, 0, 0, 0x4f57_4e20),
    bytes('2', 0x40, last, last, ascent, -below, 0, ascent, below),
    bytes('4', 1, 0),
    bytes('2', 500, 700, 0, 32, 1),
  ]);
}

function names(family: string): Buffer {
  const texts = [
    [1, family],
    [2, 'Regular'],
    [4, family],
    [6, family.replaceAll(' ', '')],
  ] as const;
  const encoded = texts.map(([, text]) => Buffer.from(text, 'utf16le').swap16());
  let at = 0;
  const records = texts.map(([id], i) => {
    const length = encoded[i]?.length ?? 0;
    const record = bytes('2', 3, 1, 0x409, id, length, at);
    at += length;
    return record;
  });
  return Buffer.concat([bytes('2', 0, texts.length, 6 + 12 * texts.length), ...records, ...encoded]);
}

function checksum(table: Buffer): number {
  const whole = padded(table);
  let sum = 0;
  for (let at = 0; at < whole.length; at += 4) sum = (sum + whole.readUInt32BE(at)) >>> 0;
  return sum;
}

function padded(table: Buffer): Buffer {
  return table.length % 4 ? Buffer.concat([table, Buffer.alloc(4 - (table.length % 4))]) : table;
}

function woff(tables: ReadonlyMap<string, Buffer>): Buffer {
  let at = 44 + 20 * tables.size;
  const entries: Buffer[] = [];
  const bodies: Buffer[] = [];
  let fontSize = 12 + 16 * tables.size;
  for (const [tag, table] of tables) {
    const packed = deflateSync(table, { level: 9 });
    const body = packed.length < table.length ? packed : table;
    entries.push(Buffer.from(tag), bytes('4', at, body.length, table.length, checksum(table)));
    bodies.push(padded(body));
    at += padded(body).length;
    fontSize += padded(table).length;
  }
  const head = bytes('4 4 4 2 2 4 2 2 4', 0x774f4646, 0x10000, at, tables.size, 0, fontSize, 1, 0, 0, 0, 0, 0, 0);
  return Buffer.concat([head, ...entries, ...bodies]);
}
