// The parts of a large picture: each is drawn on a canvas of its own, shaded, and laid on with a line of ink round it.

import { layer } from '../canvas';
import { type Color, outlineColor, type Ramp } from '../palette';
import { inflate, type ToneLimits } from '../shading';
import { fineness, type Pen } from './pen';

export interface Look extends ToneLimits {
  /** How thick the line is, in the picture's pixels; 0 for none. */
  line?: number;
  lineColor?: Color;
  /** Shades all that has the middle tone of a ramp as if it were puffed up, this far inward. */
  puff?: readonly [ramp: Ramp, depth: number];
}

export function addInked(pen: Pen, draw: (part: Pen) => void, look: Look = {}): void {
  const { line = 3, lineColor = outlineColor, puff, lightAbove = 0.83, darkBelow = 0.3 } = look;
  const { width, height } = pen.canvas;
  const part = layer(width, height, canvas => draw(pen.on(canvas)));
  if (puff) {
    const depth = puff[1] * pen.scale;
    inflate(part, puff[0], depth, { lightAbove, darkBelow }, Math.max(2, Math.round(depth / 6)));
  }
  if (line > 0) part.outline(line * fineness * thickest, { on: pen.canvas, color: lineColor, swell });
  pen.canvas.blit(part, 0, 0);
}

const thickest = 1.36;

/** A line drawn by hand is here a little thicker, there a little thinner. */
function swell(column: number, row: number): number {
  const [x, y] = [column / fineness, row / fineness];
  const more = 0.22 * Math.sin(x * 0.031 + y * 0.017) + 0.14 * Math.sin(y * 0.071 - x * 0.043);
  return (1 + more) / thickest;
}
