// The old hen who keeps the queue in order, with her handbag.

import { type Canvas, points } from '../../canvas';
import { palette } from '../../palette';
import { ball, bevel, inflate } from '../../shading';
import { addPart } from '../part';

/**
 * Paints the hen straight into the 48-pixel frame, from the legs up to the handbag, later parts
 * covering the joints of earlier ones. Unlike the dressed newcomers she has no villager's body
 * under her, so her eyes must be placed by hand.
 */
const { coral, gold, orange, pink, plum, red, sand, steel, violet, yellow } = palette;

export function drawHen(canvas: Canvas): void {
  addPart(canvas, legs => {
    for (const x of [18, 27]) {
      legs.rect(x + 1, 40, 2, 5, orange.mid);
      legs.roundRect(x - 1, 44, 6, 3, 1, orange.mid);
    }
  });
  addPart(canvas, comb => {
    for (const [x, y] of points('18,7 24,5 30,7')) {
      comb.ellipse(x, y, 3, 4, red.mid);
    }
  });
  addPart(canvas, body => {
    body.ellipse(24, 31, 14, 11.5, ball(sand, 24, 31, 16, 13, { lightAbove: 0.1, darkBelow: -0.4 }));
  });
  addPart(canvas, head => {
    head.ellipse(24, 17, 10, 10.5, ball(sand, 24, 17, 12, 12, { lightAbove: 0.1, darkBelow: -0.4 }));
    // The pupils start at 19,18 and 27,18, the default eye corners of the sheet. Her entry names
    // no eyes, so moving them here alone would let the lids close beside them.
    for (const x of [19, 27]) {
      head.roundRect(x - 2, 16, 6, 7, 2, steel.dark);
      head.roundRect(x - 1, 17, 4, 5, 1, steel.shine);
      head.rect(x, 18, 2, 4, plum.deep);
    }
    head.rect(23, 18, 2, 1, steel.dark);
    for (const x of [15, 31]) head.rect(x, 22, 2, 1, coral.mid);
  });
  addPart(canvas, wattle => wattle.roundRect(22, 24, 4, 5, 2, red.mid));
  addPart(canvas, beak => {
    beak.polygon('20,21 28,21 24,27', yellow.mid);
    beak.rect(21, 21, 6, 1, yellow.light);
  });
  addPart(canvas, shawl => {
    shawl.polygon('11,27 20,28 24,33 28,28 37,27 38,34 24,40 10,34', violet.mid);
    inflate(shawl, violet, 4);
    for (const x of [14, 20, 27, 33]) shawl.rect(x, 32, 1, 1, violet.shine);
    shawl.rect(23, 33, 2, 2, gold.light);
  });
  addPart(canvas, bag => {
    // The strap ends at row 37, under the bag that starts at row 35.
    bag.stroke('34,37 38,27 43,37', 2, 2, pink.dark);
    bag.roundRect(32, 35, 13, 9, 2, pink.mid);
    bevel(bag, pink, 1, 2);
    bag.rect(37, 35, 3, 3, gold.light);
  });
}
