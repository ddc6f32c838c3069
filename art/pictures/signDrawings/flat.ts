// What signs and symbols that are drawn flat have in common. All are 16 pixels wide and high.

import { type Canvas, drawnRows, layer, type Paint, type Path, points } from '../../canvas';
import type { Color, Ramp } from '../../palette';
import { bevel } from '../../shading';
import type { Sign } from '../../signFont';
import { legendOf } from '../farmIcons';

export type Draw = (canvas: Canvas) => void;

/** What `draw` paints in the colour that it is given, the ramp's middle tone, gets a light and a dark edge. */
export function lit(canvas: Canvas, ramp: Ramp, draw: (part: Canvas, color: Color) => void): void {
  const part = layer(canvas.width, canvas.height, part => draw(part, ramp.mid));
  bevel(part, ramp);
  canvas.blit(part, 0, 0);
}

export function cross(c: Canvas, x: number, y: number, size: number, color: Color): void {
  c.line(x, y, x + size, y + size, color);
  c.line(x + size, y, x, y + size, color);
}

/** Small squares with their upper left corners at these points. */
export function dots(c: Canvas, places: Path, paint: Paint, size = 2): void {
  for (const [x, y] of points(places)) c.rect(x, y, size, size, paint);
}

/** By quarter turns to the right. */
export function turned(turns: 1 | 2 | 3, draw: Draw): Draw {
  return c => c.blit(layer(16, 16, draw), 0, 0, { turns });
}

/** Rows of 14 letters, which name the colours' tones as in the farm's icons. */
export function drawn(rows: readonly string[], ...colors: Ramp[]): Draw {
  return c => c.blit(drawnRows(rows, legendOf(...colors)), 1, 1);
}

export function plain(drawings: Readonly<Record<string, Draw>>): Sign[] {
  return Object.entries(drawings).map(([sign, draw]) => [sign, layer(16, 16, draw)]);
}

export function outlined(drawings: Readonly<Record<string, Draw>>): Sign[] {
  const signs = plain(drawings);
  for (const [, picture] of signs) picture.outline();
  return signs;
}
