// Writes letters of whole pixels as a font: where a pixel of it is one of the screen's, or several, nothing blurs.
import { type Canvas, drawnRows } from './canvas';
import { encodeFont, type Glyph, ringsOf } from './fontFile';
import type { LetterRows } from './letterShapes';

/** Units to a pixel. A font's lines have at most 255 of them. */
const pixel = 16;

/** In pixels: what `100%` of the size is, and how far letters may reach above their line and below it. */
export interface LetterSizes {
  readonly em: number;
  readonly above: number;
  readonly below: number;
  /** What stays free at a letter's left and right. */
  readonly beside?: readonly [left: number, right: number];
}

const ink = '#000000';

export function encodeLetters(
  family: string,
  { above, below, beside = [0, 1], em }: LetterSizes,
  letters: ReadonlyMap<string, LetterRows>,
): Promise<Buffer> {
  const sorted = [...letters].sort(([a], [b]) => codeOf(a) - codeOf(b));
  const glyphs = sorted.map(([, rows]) => glyphOf(rows, beside));
  const advance = Math.max(...glyphs.map(glyph => glyph.advance));
  return encodeFont({
    family,
    em: em * pixel,
    ascent: above * pixel,
    below: below * pixel,
    advance,
    reach: advance - pixel,
    glyphs: [{ rings: [], advance: 3 * pixel }, ...glyphs],
    codes: sorted.map(([letter], i) => [codeOf(letter), i + 1]),
  });
}

function codeOf(letter: string): number {
  return letter.codePointAt(0) ?? 0;
}

function glyphOf([above, below]: LetterRows, [left, right]: readonly [number, number]): Glyph {
  const picture: Canvas = drawnRows([...above, ...below], { '#': ink });
  const rings = ringsOf(picture, new Set([ink])).map(ring =>
    ring.map(([x, y]) => [(left + x) * pixel, (above.length - y) * pixel] as const),
  );
  return { rings, advance: (left + picture.width + right) * pixel };
}
