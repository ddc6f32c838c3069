// Writes text into large pictures: signs, noises, and what a balloon says.

import { layer } from '../canvas';
import type { Color } from '../palette';
import type { Contour, Font } from './font';
import type { Pen } from './pen';

export interface Lettering {
  font: Font;
  /** The letters' height with all that hangs below them, in the pen's units. */
  size: number;
  color: Color;
}

/** In parts of the letters' size. */
export const lineHeight = 1.12;
/** From a line's middle down to the foot of its letters, for capitals. */
const toFoot = 0.34;

/** Lines round the pen's origin, each in the middle. */
export function addLetters(pen: Pen, lines: readonly string[], { font, size, color }: Lettering): void {
  lines.forEach((line, i) => {
    let x = -font.widthOf(line) / 2;
    const y = (i - (lines.length - 1) / 2) * lineHeight + toFoot;
    for (const letter of line) {
      const { contours, advance } = font.glyph(letter);
      addLetter(pen.at(x * size, y * size, size), contours, color);
      x += advance;
    }
  });
}

/** On a canvas of its own, because its holes are cut out; the largest contour comes first. */
function addLetter(pen: Pen, contours: readonly Contour[], color: Color): void {
  const { width, height } = pen.canvas;
  const letter = layer(width, height, canvas => {
    const sorted = contours.map(contour => ({ contour, area: areaOf(contour) }));
    sorted.sort((a, b) => Math.abs(b.area) - Math.abs(a.area));
    for (const { contour, area } of sorted) pen.on(canvas).polygon(contour, area > 0 ? color : null);
  });
  pen.canvas.blit(letter, 0, 0);
}

/** Less than 0 when it runs the other way round. */
function areaOf(contour: Contour): number {
  let [fromX, fromY] = contour.at(-1) ?? [0, 0];
  let area = 0;
  for (const [x, y] of contour) {
    area += fromX * y - x * fromY;
    [fromX, fromY] = [x, y];
  }
  return area / 2;
}

/** As few lines as fit into the width, and those as even as can be. */
export function linesOf(text: string, width: number, { font, size }: Pick<Lettering, 'font' | 'size'>): string[] {
  const words = text.split(' ');
  const broken = (limit: number): string[] => {
    const lines: string[] = [];
    for (const word of words) {
      const longer = `${lines.at(-1)} ${word}`;
      if (lines.length > 0 && font.widthOf(longer) * size <= limit) lines.splice(-1, 1, longer);
      else lines.push(word);
    }
    return lines;
  };
  const lines = broken(width);
  let narrowest = width;
  while (narrowest > size && broken(narrowest - size / 4).length === lines.length) narrowest -= size / 4;
  return broken(narrowest);
}
