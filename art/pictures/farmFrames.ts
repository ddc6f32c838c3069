// The frames of the farm's page, to be cut in nine: corners, edges and middle. Only the corners hold details; the edges
// are plain lines, so that they may stretch. And the small plus sign beside a counter.

import { type Canvas, drawnRows, layer } from '../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../palette';
import type { Picture } from './picture';

const { gold, green, plum, red, sand, wood } = palette;

/** A line one pixel wide all round, in one colour or in two: above and left, below and right. */
type Ring = readonly [upper: Color, lower?: Color];

/** Draws rings from the border inwards; the last one fills the middle. */
function drawRings(canvas: Canvas, radius: number, rings: readonly Ring[]): void {
  const { width, height } = canvas;
  for (const [inset, [upper, lower = upper]] of rings.entries()) {
    canvas.roundRect(inset, inset, width - 2 * inset, height - 2 * inset, Math.max(0, radius - inset), (x, y) =>
      Math.min(x, y) < Math.min(width - 1 - x, height - 1 - y) ? upper : lower,
    );
  }
}

/** A cream board in a wooden frame with a stud in each corner, for dark text. border-image-slice: 10 fill */
function drawPanel(canvas: Canvas): void {
  drawRings(canvas, 4, [
    [outlineColor],
    [wood.light, wood.dark],
    [wood.mid],
    [wood.mid],
    [wood.dark, wood.light],
    [wood.deep],
    [sand.mid, sand.light],
    [sand.light],
  ]);
  const stud = drawnRows(['lm', 'md'], { l: gold.shine, m: gold.light, d: gold.dark });
  for (const x of [3, 27]) for (const y of [3, 27]) canvas.blit(stud, x, y);
}

/** A dark hollow in a round wooden rim, for light text. border-image-slice: 8 fill */
function drawPill(canvas: Canvas): void {
  drawRings(canvas, 8, [[outlineColor], [wood.light, wood.dark], [wood.dark, wood.light], [plum.dark]]);
}

/** A thick button with a coloured face, for dark text. border-image-slice: 8 fill */
function drawPlaque(canvas: Canvas, rim: Ramp, face: Pick<Ramp, 'light' | 'mid' | 'dark'>): void {
  drawRings(canvas, 4, [[outlineColor], [rim.deep]]);
  const top = layer(30, 20, part =>
    drawRings(part, 3, [[rim.light, rim.dark], [rim.dark, rim.light], [face.light, face.dark], [face.mid]]),
  );
  canvas.blit(top, 1, 1);
}

function drawPlus(canvas: Canvas): void {
  const rows = ['..lm..', '..lm..', 'llmmmm', 'lmmmmd', '..md..', '..md..'];
  canvas.blit(drawnRows(rows, { l: green.light, m: green.mid, d: green.dark }), 2, 2);
  canvas.outline();
}

const cream = { light: sand.shine, mid: sand.light, dark: sand.mid };
const litCream = { light: '#ffffff', mid: sand.shine, dark: sand.light };

function picture(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'ui', key, width, height, draw };
}

export const pictures: Picture[] = [
  picture('panel', 32, 32, drawPanel),
  picture('pill', 24, 24, drawPill),
  picture('plaque', 32, 24, canvas => drawPlaque(canvas, wood, cream)),
  picture('plaque_green', 32, 24, canvas => drawPlaque(canvas, wood, green)),
  picture('plaque_hover', 32, 24, canvas => drawPlaque(canvas, gold, litCream)),
  picture('plaque_red', 32, 24, canvas => drawPlaque(canvas, wood, red)),
  picture('plus', 10, 10, drawPlus),
];
