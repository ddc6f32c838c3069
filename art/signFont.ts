// Writes pictures as the letters of a font, in colour: a letter is a pile of flat shapes, one for each colour.

import type { Canvas } from './canvas';
import { bytes, encodeFont, type FontPlan, type Glyph, type Ring, ringsOf } from './fontFile';
import { type Color, textColor } from './palette';

/** Units of the font: to a pixel, below the line that letters stand on, and beside a sign. */
const pixel = 8;
const below = 3 * pixel;
const beside = 4;
/** Signs are a little larger than the letters beside them: 16 pixels where the letters' size is 14. */
const em = 14 * pixel;

/** What stands for it in a text, and its picture. */
export type Sign = readonly [text: string, picture: Canvas];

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
  return encodeFont(planOf(family, [...letters, { signs: [[joiner]], layers: [] }], size));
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

function planOf(family: string, letters: readonly Letter[], size: number): FontPlan {
  const layers = letters.flatMap(letter => letter.layers);
  const advance = size + 2 * beside;
  const glyphOf = (rings: readonly Ring[], isJoiner = false): Glyph => ({
    rings: rings.map(ring => ring.map(([x, y]) => [x * pixel + beside, size - below - y * pixel])),
    advance: isJoiner ? 0 : advance,
  });
  // The text's own colour is in no palette, and its place there, -1, is how the font says so.
  const colors = [...new Set(layers.map(({ color }) => color))].filter(color => color !== textColor);
  return {
    family,
    em,
    ascent: size - below,
    below,
    advance,
    reach: size + beside,
    // The missing letter, the signs' own empty shapes, and then their layers.
    glyphs: [
      glyphOf([]),
      ...letters.map((_, i) => glyphOf([], i === letters.length - 1)),
      ...layers.map(({ rings }) => glyphOf(rings)),
    ],
    codes: lettersByCode(letters),
    tables: [
      ['COLR', colorLayers(letters, colors)],
      [
        'CPAL',
        Buffer.concat([
          bytes('2 2 2 2 4 2', 0, colors.length, 1, colors.length, 14, 0),
          bytes('1', ...colors.flatMap(bgra)),
        ]),
      ],
      ['GSUB', joined(letters)],
    ],
  };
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

/** Letters by their code, where one code is a whole sign. */
function lettersByCode(letters: readonly Letter[]): [code: number, letter: number][] {
  return letters
    .flatMap(({ signs }, i) =>
      signs.flatMap(([code = 0, ...more]): [number, number][] => (more[0] ? [] : [[code, i + 1]])),
    )
    .sort(([a], [b]) => a - b);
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
