// A match that burns: the mice's torch, beside the title, on walls, and under the kettle.

import { type Canvas, points } from '../../canvas';
import { palette } from '../../palette';
import { bevel } from '../../shading';
import { addPart } from '../part';

const { ember, plum, red, sand, yellow } = palette;

/** How far a flame's tip leans and sinks. */
export type Flicker = readonly [lean: number, sink: number];

/** From frame to frame. */
export const flickers: readonly Flicker[] = points('0,0 2,-1 0,-3 -2,-1');

/** A flame of 16 pixels across, with its foot at this place. */
export function drawFlame(canvas: Canvas, x: number, foot: number, [lean, sink]: Flicker): void {
  addPart(canvas, flame => {
    flame.polygon(
      `${x - 4},${foot} ${x - 8},${foot - 5} ${x - 8},${foot - 10} ${x - 5},${foot - 15} ${x - 3 + lean},${foot - 13} ${x + lean},${foot - 22 + sink} ${x + 5 + lean / 2},${foot - 14} ${x + 8},${foot - 9} ${x + 7},${foot - 4} ${x + 4},${foot}`,
      ember.mid,
    );
    flame.polygon(
      `${x - 3},${foot} ${x - 5},${foot - 5} ${x - 3},${foot - 9} ${x + lean / 2},${foot - 15 + sink} ${x + 4},${foot - 9} ${x + 5},${foot - 4} ${x + 3},${foot}`,
      ember.light,
    );
    flame.ellipse(x, foot - 3.6, 3, 3.8, yellow.shine);
  });
}

/** 18 pixels across, standing in a bottle's cap. */
export function drawMatch(canvas: Canvas, x: number, foot: number, flicker: Flicker, length = 24): void {
  addPart(canvas, stick => {
    stick.rect(x - 3, foot - length, 6, length - 2, sand.mid);
    bevel(stick, sand, 1, 2);
  });
  addPart(canvas, head => head.ellipse(x, foot - length, 4, 4, plum.mid));
  drawFlame(canvas, x, foot - length + 2, flicker);
  addPart(canvas, cap => {
    cap.roundRect(x - 8, foot - 6, 16, 5, 2, red.mid);
    for (let tooth = -7; tooth < 8; tooth += 3) cap.rect(x + tooth, foot - 4, 1, 3, red.dark);
    cap.rect(x - 6, foot - 6, 8, 1, red.light);
  });
}
