// Writes font files whose letters are shapes of whole pixels.

import { compress } from 'woff2-encoder';
import type { Canvas } from './canvas';
import type { Color } from './palette';

/** Corners of pixels, round a shape with the shape at the right hand. */
export type Ring = readonly Corner[];
export type Corner = readonly [x: number, y: number];

export interface Glyph {
  /** In units of the font; y runs up from the line that letters stand on. */
  readonly rings: readonly Ring[];
  /** How far it is from here to the next one. */
  readonly advance: number;
}

/** All lengths are in units, of which `em` are the size of the letters. */
export interface FontPlan {
  readonly family: string;
  readonly em: number;
  readonly ascent: number;
  readonly below: number;
  /** Of the widest letter: its step, and how far it reaches. */
  readonly advance: number;
  readonly reach: number;
  /** The first one stands for all that the font doesn't have. */
  readonly glyphs: readonly Glyph[];
  /** From the lowest code to the highest. */
  readonly codes: readonly (readonly [code: number, glyph: number])[];
  /** What only this font has. */
  readonly tables?: readonly (readonly [tag: string, table: Buffer])[];
}

/** A WOFF2 file. */
export async function encodeFont(plan: FontPlan): Promise<Buffer> {
  return Buffer.from(await compress(fontFile([...usualTables(plan), ...(plan.tables ?? [])])));
}

/** Ahead, by quarter turns to the right; y runs down. */
const ways: readonly Corner[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

/** Walks once round every patch of pixels in these colours, and round the holes in them. */
export function ringsOf(picture: Canvas, colors: ReadonlySet<Color>): Ring[] {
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

function usualTables(plan: FontPlan): [tag: string, table: Buffer][] {
  const { advance, ascent, below, codes, em, family, glyphs, reach } = plan;
  const shapes = glyphs.map(({ rings }) => shape(rings));
  const ends = shapes.map((_, i) => shapes.slice(0, i + 1).reduce((sum, { length }) => sum + length, 0));
  const most = Math.max(...glyphs.map(({ rings }) => rings.length));
  const corners = Math.max(...glyphs.map(({ rings }) => rings.flat().length));
  const date = [0, 0];
  return [
    ['OS/2', metrics(plan)],
    ['cmap', codeTable(codes)],
    ['glyf', Buffer.concat(shapes)],
    [
      'head',
      bytes(
        '4 4 4 4 2 2 4 4 4 4 2',
        ...[0x10000, 0x10000, 0, 0x5f0f3cf5, 9, em, ...date, ...date],
        ...[0, -below, reach, ascent, 0, 8, 2, 1, 0],
      ),
    ],
    [
      'hhea',
      bytes('4 2', ...[0x10000, ascent, -below, 0, advance, 0, 0, advance, 1], ...[0, 0, 0, 0, 0, 0, 0, shapes.length]),
    ],
    // How wide each shape is, and where it begins.
    [
      'hmtx',
      Buffer.concat(
        shapes.map((shape, i) => bytes('2', glyphs[i]?.advance ?? 0, shape.length > 0 ? shape.readInt16BE(2) : 0)),
      ),
    ],
    ['loca', Buffer.concat([0, ...ends].map(end => bytes('4', end)))],
    ['maxp', bytes('4 2', 0x10000, shapes.length, corners, most, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0)],
    ['name', names(family)],
    ['post', bytes('4 4 2 2 4 4 4 4 4', 0x30000, 0, 0, 0, 0, 0, 0, 0, 0)],
  ];
}

/** Big-endian numbers of the given sizes; the last size holds for all that follow. */
export function bytes(sizes: string, ...values: number[]): Buffer {
  const widths = sizes.split(' ').map(Number);
  const parts = values.map((value, i) => {
    const width = widths[Math.min(i, widths.length - 1)] ?? 1;
    const part = Buffer.alloc(width);
    part.writeUIntBE(value < 0 ? value + 2 ** (8 * width) : value, 0, width);
    return part;
  });
  return Buffer.concat(parts);
}

function shape(rings: readonly Ring[]): Buffer {
  if (rings.length === 0) return Buffer.alloc(0);
  const corners = rings.flat();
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

function codeTable(codes: FontPlan['codes']): Buffer {
  const groups = codes.flatMap(([code, glyph]) => [code, code, glyph]);
  return bytes('2 2 2 2 4 2 2 4', 0, 1, 3, 10, 12, 12, 0, 16 + 4 * groups.length, 0, groups.length / 3, ...groups);
}

function metrics({ advance, ascent, below, codes, em }: FontPlan): Buffer {
  const last = Math.min(0xffff, codes.at(-1)?.[0] ?? 0);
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

/** An ordinary font file, whose tables lie by the order of their tags. */
function fontFile(tables: readonly (readonly [tag: string, table: Buffer])[]): Buffer {
  let at = 12 + 16 * tables.length;
  const entries: Buffer[] = [];
  const bodies: Buffer[] = [];
  for (const [tag, table] of [...tables].sort(([a], [b]) => (a < b ? -1 : 1))) {
    entries.push(Buffer.from(tag), bytes('4', checksum(table), at, table.length));
    bodies.push(padded(table));
    at += padded(table).length;
  }
  // How the tables may be searched by halves.
  const steps = Math.floor(Math.log2(tables.length));
  const range = 16 * 2 ** steps;
  return Buffer.concat([
    bytes('4 2', 0x10000, tables.length, range, steps, 16 * tables.length - range),
    ...entries,
    ...bodies,
  ]);
}
