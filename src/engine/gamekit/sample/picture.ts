// How the cheese rain looks: pictures of round parts, which have one edge round all of them.
import { type CanvasView, roundRect } from '../canvas';
import type { Sparks } from '../sparks';
import type { Rain } from './rules';

/** From the frame's lower edge up to where the mouse stands. */
export const groundHeight = 80;

/**
 * Added to a part's whole width and height, so 4 units show on each side.
 */
const edge = 8;

/**
 * `x` and `y` are the middle of the part, measured from the figure's own place. The mouse's body
 * at −24 with height 48 ends at 0, so its place is at its feet.
 */
type Part = readonly [x: number, y: number, width: number, height: number, color: string];

const cheesePicture: readonly Part[] = [
  [0, 0, 46, 46, '#ffc93c'],
  [-9, -8, 12, 12, '#e0952c'],
  [10, 1, 9, 9, '#e0952c'],
  [-5, 12, 7, 7, '#e0952c'],
];

/** It looks to the right. */
const mousePicture: readonly Part[] = [
  [-46, -12, 36, 7, '#e8a0b4'],
  [0, -24, 74, 48, '#9c8aa8'],
  [14, -54, 26, 26, '#e8a0b4'],
  [-10, -54, 30, 30, '#9c8aa8'],
  [-10, -54, 18, 18, '#e8a0b4'],
  [20, -28, 8, 10, '#241a2e'],
  [36, -22, 9, 9, '#e8a0b4'],
];

export function drawRain(view: CanvasView, { cheese, mouse }: Rain, sparks: Sparks): void {
  const { edges, height } = view;
  const context = view.begin('#8fd3ff');
  sparks.shift(context);
  // From here y is 0 at the ground and negative above it, as the rules count it. The ground
  // reaches 20 units past both sides, so that a shifted picture shows no gap there.
  context.translate(0, height - groundHeight);
  context.fillStyle = '#6cc04a';
  context.fillRect(edges.left - 20, 0, edges.right - edges.left + 40, edges.bottom);
  drawParts(context, cheesePicture, cheese.x, cheese.y, 1);
  drawParts(context, mousePicture, mouse.x, mouse.y, mouse.side);
  sparks.draw(context);
}

function drawParts(
  context: CanvasRenderingContext2D,
  parts: readonly Part[],
  x: number,
  y: number,
  side: number,
): void {
  // All edges come before all colours; drawn part by part, an edge would cut across the parts
  // beneath it.
  for (const part of parts) drawPart(context, part, x, y, side, edge, '#241a2e');
  for (const part of parts) drawPart(context, part, x, y, side, 0, part[4]);
}

function drawPart(
  context: CanvasRenderingContext2D,
  [partX, partY, width, height]: Part,
  x: number,
  y: number,
  side: number,
  more: number,
  color: string,
): void {
  // `side` mirrors only the offset. For a mouse at 100 that looks left, the nose at 36 has its
  // middle at 64.
  const left = x + side * partX - (width + more) / 2;
  const top = y + partY - (height + more) / 2;
  roundRect(context, left, top, width + more, height + more, (height + more) / 2, color);
}
