// Small things that the skins' pictures share: lashes, glasses, holes and stitches.

import { type Canvas, layer, type Path, type Point, points } from '../canvas';
import { type Color, palette } from '../palette';

const { plum } = palette;

/** Paints a small part on the right half of a patch, so far from its middle, and its mirror picture on the left. */
export function onBothSides(
  canvas: Canvas,
  fromMiddle: number,
  y: number,
  width: number,
  height: number,
  draw: (part: Canvas) => void,
): void {
  const part = layer(width, height, draw);
  canvas.blit(part, canvas.width / 2 + fromMiddle, y);
  canvas.blit(part, canvas.width / 2 - fromMiddle - width, y, { flipX: true });
}

export function lashes(canvas: Canvas): void {
  onBothSides(canvas, 24, 33, 9, 8, part => part.stroke('0,5 5,5 7,2', 2.5, 1, plum.deep));
}

export function glasses(canvas: Canvas, rim: Color, glass: Color): void {
  onBothSides(canvas, 0, 28, 56, 30, part => {
    part.rect(0, 13, 56, 2, rim);
    part.ellipse(19, 15, 14, 13.5, rim);
    part.ellipse(19, 15, 12, 11.5, glass);
  });
}

/** A tear through which the skin shows. */
export function hole(
  canvas: Canvas,
  x: number,
  y: number,
  width: number,
  height: number,
  inside: Color,
  edge: Color,
): void {
  const tear = points('0,0.3 0.3,0.1 0.45,0.3 0.8,0 1,0.5 0.75,0.7 0.6,1 0.3,0.75').map(
    ([across, down]): Point => [x + across * width, y + down * height],
  );
  canvas.polygon(tear, inside);
  tear.forEach(([fromX, fromY], i) => {
    const [toX, toY] = tear[(i + 1) % tear.length] ?? [fromX, fromY];
    canvas.line(Math.round(fromX), Math.round(fromY), Math.round(toX), Math.round(toY), edge);
  });
}

/** Below this height a sleeve hangs in rags. */
export function jagged(canvas: Canvas, y: number, depth: number, below: Color): void {
  canvas.fill((x, row) => (row > y + depth * Math.abs(((x % 9) - 4.5) / 4.5) ? below : undefined));
}

/** A seam with cross stitches. */
export function stitches(canvas: Canvas, path: Path, color: Color): void {
  const [[fromX, fromY] = [0, 0], [toX, toY] = [0, 0]] = points(path);
  canvas.line(fromX, fromY, toX, toY, color);
  for (const part of [0.15, 0.5, 0.85]) {
    const [x, y] = [Math.round(fromX + (toX - fromX) * part), Math.round(fromY + (toY - fromY) * part)];
    canvas.line(x - 1, y - 3, x + 1, y + 3, color);
  }
}
