// Writes pictures as the letters of a font, in colour: a letter is a pile of flat shapes, one for each colour.

import { compress } from 'woff2-encoder';
import type { Canvas } from './canvas';
import { type Color, textColor } from './palette';

/** Units of the font: to a pixel, below the line that letters stand on, and beside a sign. */
const pixel = 8;
const below = 3 * pixel;
const beside = 4;
/** Signs are a little larger than the letters beside them: 16 pixels where the letters' size is 14. */
const em = 14 * pixel;

/** What stands for it in a text, and its picture. */
export type Sign = readonly [text: string, picture: Canvas];

/** Corners of pixels, round a shape with the shape at the right hand. */
type Ring = readonly Corner[];
type Corner = readonly [x: number, y: number];

interface Letter {
  /** What it stands for; several emoji may share a picture. */
  readonly signs: readonly (readonly number[])[];
  readonly layers: readonly { readonly color: Color; readonly rings: readonly Ring[] }[];
}

/** Joins two emoji to a third one. */
const joiner = 0x200d;
/** Says that an emoji is meant to be in colour; ours always are. */
const inColor = 0xfe0f;

/** A WOFF2 file with these signs and no other letters. */
export async function encodeSigns(family: string, signs: readonly Sign[]): Promise<Buffer> {
  const signsOf = new Map<string, { picture: Canvas; signs: number[][] }>();
  for (const [sign, picture] of signs) {
    const pixels = Array.from({ length: picture.width * picture.height }, (_, i) =>
      picture.get(i % picture.width, Math.floor(i / picture.width)),
    ).join();
    const codes = [...sign].map(part => part.codePointAt(0) ?? 0).filter(code => code !== inColor);
    const known = signsOf.get(pixels);
    if (known) known.signs.push(codes);
    else signsOf.set(pixels, { picture, signs: [codes] });
  }
  const letters = [...signsOf.values()].map(({ picture, signs }) => ({ signs, layers: layersOf(picture) }));
  const size = Math.max(...signs.map(([, { height }]) => height)) * pixel;
  // The joiner has a letter, too, but nothing to show.
  const font = fontFile(tablesOf(family, [...letters, { signs: [[joiner]], layers: [] }], size));
  return Buffer.from(await compress(font));
}

/** Each colour lies on all before it, so that nothing shows through between two. */
function layersOf(picture: Canvas): Letter['layers'] {
  const colors = pileOf(picture);
  return colors.map((color, from) => ({ color, rings: ringsOf(picture, new Set(colors.slice(from))) }));
}

/** The colours from the lowest to the highest: what lies lowest leaves the plainest shape to the others. */
function pileOf(picture: Canvas): Color[] {
  const left = new Set<Color>();
  for (let y = 0; y < picture.height; y++) {
    for (let x = 0; x < picture.width; x++) {
      const color = picture.get(x, y);
      if (color) left.add(color);
    }
  }
  const pile: Color[] = [];
  while (left.size > 0) {
    const corners = [...left].map(color => {
      const others = new Set([...left].filter(other => other !== color));
      return { color, count: ringsOf(picture, others).flat().length };
    });
    const { color } = corners.reduce((best, next) => (next.count < best.count ? next : best));
    pile.push(color);
    left.delete(color);
  }
  return pile;
}

/** Ahead, by quarter turns to the right; y runs down. */
const ways: readonly Corner[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

/** Walks once round every patch of pixels in these colours, and round the holes in them. */
function ringsOf(picture: Canvas, colors: ReadonlySet<Color>): Ring[] {
  const isIn = (x: number, y: number): boolean => colors.has(picture.get(x, y) ?? '');
  /** Whether the border of the shape leads from a corner that way. */
  const leads = ([x, y]: Corner, way: number): boolean => {
    const [right, left] = [
      [isIn(x, y), isIn(x, y - 1)],
      [isIn(x - 1, y), isIn(x, y)],
      [isIn(x - 1, y - 1), isIn(x - 1, y)],
      [isIn(x, y - 1), isIn(x - 1, y - 1)],
    ][way] ?? [false, false];
    return !!right && !left;
  };
  const rings: Ring[] = [];
  const walked = new Set<string>();
  for (let y = 0; y <= picture.height; y++) {
    for (let x = 0; x <= picture.width; x++) {
      if (!leads([x, y], 0) || walked.has(`${x},${y}`)) continue;
      const ring: Corner[] = [];
      let at: Corner = [x, y];
      let way = 0;
      do {
        if (way === 0) walked.add(at.join());
        const [stepX, stepY] = ways[way] ?? [0, 0];
        at = [at[0] + stepX, at[1] + stepY];
        // Where two patches touch by a corner, each keeps to itself.
        const turn = [1, 0, 3].find(turn => leads(at, (way + turn) % 4)) ?? 0;
        if (turn !== 0) ring.push(at);
        way = (way + turn) % 4;
      } while (at[0] !== x || at[1] !== y || way !== 0);
      rings.push(ring);
    }
  }
  return rings;
}

function tablesOf(family: string, letters: readonly Letter[], size: number): Map<string, Buffer> {
  const layers = letters.flatMap(letter => letter.layers);
  // The missing letter, the signs' own empty shapes, and then their layers.
  const shapes = [[], ...letters.map(() => []), ...layers.map(({ rings }) => rings)].map(rings => shape(rings, size));
  const ends = shapes.map((_, i) => shapes.slice(0, i + 1).reduce((sum, { length }) => sum + length, 0));
  const most = Math.max(...layers.map(({ rings }) => rings.length));
  const corners = Math.max(...layers.map(({ rings }) => rings.flat().length));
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
    ['GSUB', joined(letters)],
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
    ['hmtx', sides(shapes, advance, letters.length)],
    ['loca', Buffer.concat([0, ...ends].map(end => bytes('4', end)))],
    [
      'maxp',
      bytes('4 2 2 2 2 2 2 2 2 2 2 2 2 2 2', 0x10000, shapes.length, corners, most, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0),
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

function shape(rings: readonly Ring[], size: number): Buffer {
  if (rings.length === 0) return Buffer.alloc(0);
  const corners = rings.flat().map(([x, y]) => [x * pixel + beside, size - below - y * pixel] as const);
  const [xs, ys] = [corners.map(([x]) => x), corners.map(([, y]) => y)];
  const steps = (places: readonly number[]): number[] => places.map((place, i) => place - (places[i - 1] ?? 0));
  const [across, up] = [steps(xs), steps(ys)];
  const ends = rings.map((_, i) => rings.slice(0, i + 1).flat().length - 1);
  const outline = Buffer.concat([
    bytes('2', rings.length, Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)),
    bytes('2', ...ends, 0),
    bytes('1', ...across.map((step, i) => 1 | stepFlag(step, 0x02, 0x10) | stepFlag(up[i] ?? 0, 0x04, 0x20))),
    bytes('1', ...[...across, ...up].filter(step => step !== 0).map(Math.abs)),
  ]);
  return Buffer.concat([outline, Buffer.alloc((4 - (outline.length % 4)) % 4)]);
}

/** No step takes no byte, all others take one: `plain` then says that they go up or to the right. */
function stepFlag(step: number, short: number, plain: number): number {
  if (step === 0) return plain;
  return step > 0 ? short | plain : short;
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

/** How wide each shape is; that of the joiner, the last letter, takes no room. */
function sides(shapes: readonly Buffer[], advance: number, joinerAt: number): Buffer {
  return Buffer.concat(
    shapes.map((shape, i) => bytes('2', i === joinerAt ? 0 : advance, shape.length > 0 ? shape.readInt16BE(2) : 0)),
  );
}

/** Letters by their code, where one code is a whole sign. */
function lettersByCode(letters: readonly Letter[]): [code: number, letter: number][] {
  return letters
    .flatMap(({ signs }, i) =>
      signs.flatMap(([code = 0, ...more]): [number, number][] => (more[0] ? [] : [[code, i + 1]])),
    )
    .sort(([a], [b]) => a - b);
}

function codes(letters: readonly Letter[]): Buffer {
  const groups = lettersByCode(letters).flatMap(([code, letter]) => [code, code, letter]);
  return bytes('2 2 2 2 4 2 2 4', 0, 1, 3, 10, 12, 12, 0, 16 + 4 * groups.length, 0, groups.length / 3, ...groups);
}

/**
 * Which letters in a row become one: a bear and snow are a polar bear. No two begin with the same letter. All parts need
 * letters of their own: a missing one would stand for every sign that the font doesn't have.
 */
function joined(letters: readonly Letter[]): Buffer {
  const byCode = new Map(lettersByCode(letters));
  const letterOf = (code: number): number => {
    const letter = byCode.get(code);
    if (!letter) throw new Error(`a joined sign needs a drawing of its part ${String.fromCodePoint(code)}`);
    return letter;
  };
  const rows = letters
    .flatMap(({ signs }, i) => signs.map(codes => ({ whole: i + 1, parts: codes.map(letterOf) })))
    .filter(({ parts }) => parts.length > 1)
    .sort((a, b) => (a.parts[0] ?? 0) - (b.parts[0] ?? 0));
  const covered = bytes('2', 1, rows.length, ...rows.map(({ parts }) => parts[0] ?? 0));
  const sets = rows.map(({ whole, parts }) => bytes('2', 1, 4, whole, parts.length, ...parts.slice(1)));
  const setsAt = 6 + 2 * rows.length + covered.length;
  const places = sets.map((_, i) => setsAt + sets.slice(0, i).reduce((sum, { length }) => sum + length, 0));
  return Buffer.concat([
    bytes('2', 1, 0, 10, 30, 44),
    // For all scripts: the one feature, which is always on.
    Buffer.concat([bytes('2', 1), Buffer.from('DFLT'), bytes('2', 8, 4, 0, 0, 0xffff, 1, 0)]),
    Buffer.concat([bytes('2', 1), Buffer.from('ccmp'), bytes('2', 8, 0, 1, 0)]),
    bytes('2', 1, 4, 4, 0, 1, 8),
    bytes('2', 1, 6 + 2 * rows.length, rows.length, ...places),
    covered,
    ...sets,
  ]);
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
    em,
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
  const last = Math.min(0xffff, lettersByCode(letters).at(-1)?.[0] ?? 0);
  const ofEm = (...parts: number[]): number[] => parts.map(part => Math.round((part * em) / 1000));
  return Buffer.concat([
    bytes('2', 4, advance, 400, 5, 0, ...ofEm(650, 600, 0, 75, 650, 600, 0, 350, 50, 300), 0),
    Buffer.alloc(10),
    bytes('4', 0, 0x2000000, 0, 0, 0x4f57_4e20),
    bytes('2', 0x40, last, last, ascent, -below, 0, ascent, below),
    bytes('4', 1, 0),
    bytes('2', ...ofEm(500, 700), 0, 32, 1),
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

/** An ordinary font file. */
function fontFile(tables: ReadonlyMap<string, Buffer>): Buffer {
  let at = 12 + 16 * tables.size;
  const entries: Buffer[] = [];
  const bodies: Buffer[] = [];
  for (const [tag, table] of tables) {
    entries.push(Buffer.from(tag), bytes('4', checksum(table), at, table.length));
    bodies.push(padded(table));
    at += padded(table).length;
  }
  // How the tables may be searched by halves.
  const steps = Math.floor(Math.log2(tables.size));
  const range = 16 * 2 ** steps;
  return Buffer.concat([
    bytes('4 2', 0x10000, tables.size, range, steps, 16 * tables.size - range),
    ...entries,
    ...bodies,
  ]);
}
