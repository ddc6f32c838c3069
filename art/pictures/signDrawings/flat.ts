// What signs that are drawn flat have in common.

import { type Canvas, layer } from '../../canvas';
import type { Color, Ramp } from '../../palette';
import { bevel } from '../../shading';

export type Draw = (canvas: Canvas) => void;

/** What `draw` paints in the ramp's middle tone gets a light and a dark edge. */
export function lit(canvas: Canvas, ramp: Ramp, draw: Draw): void {
  const part = layer(canvas.width, canvas.height, draw);
  bevel(part, ramp);
  canvas.blit(part, 0, 0);
}

export function cross(c: Canvas, x: number, y: number, size: number, color: Color): void {
  c.line(x, y, x + size, y + size, color);
  c.line(x + size, y, x, y + size, color);
}
