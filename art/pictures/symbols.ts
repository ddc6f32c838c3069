// The symbols that only the games' screens show; those that the farm shows, too, are among its signs.

import { type Canvas, layer } from '../canvas';
import { controls } from './symbolDrawings/controls';
import { marks } from './symbolDrawings/marks';
import { things } from './symbolDrawings/things';
import { tools } from './symbolDrawings/tools';

/** By what each stands for in a text. All are 16 pixels wide and high. */
export const symbols: readonly (readonly [sign: string, picture: Canvas])[] = [
  ...Object.entries({ ...marks, ...controls }).map(([sign, draw]) => [sign, layer(16, 16, draw)] as const),
  ...Object.entries({ ...things, ...tools }).map(
    ([sign, draw]) => [sign, layer(16, 16, c => outlined(c, draw))] as const,
  ),
];

function outlined(canvas: Canvas, draw: (canvas: Canvas) => void): void {
  draw(canvas);
  canvas.outline();
}
