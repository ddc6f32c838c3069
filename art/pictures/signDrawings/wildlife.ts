// Signs of small animals and plants that have no model.

import { points } from '../../canvas';
import { outlineColor, palette } from '../../palette';
import { ball } from '../../shading';
import { type Draw, dots } from './flat';

const { green, leaf, orange, plum, red, wood, yellow } = palette;

export const wildlife: Readonly<Record<string, Draw>> = {
  '🐞': c => {
    // The head goes first, so that the body covers its lower half.
    c.ellipse(8, 5, 4, 3.4, plum.mid);
    // The shading takes the same centre and radii as the ellipse; change them together, or the
    // light no longer fits the body.
    c.ellipse(8, 9, 6.4, 5.6, ball(red, 8, 9, 6.4, 5.6));
    c.rect(7, 4, 1, 11, plum.mid);
    dots(c, '4,7 10,7 4,11 10,11', plum.mid);
  },
  '🐌': c => {
    c.stroke('2,13 9,14 13,12 13,7', 3, 2.6, yellow.light);
    c.ellipse(6.5, 8, 5, 5, ball(orange, 6.5, 8, 5, 5));
    c.ellipse(6.5, 8.5, 2, 2, wood.mid);
    // The eye sits on the point where the body's stroke ends, so the two move together.
    c.rect(13, 7, 1, 1, outlineColor);
  },
  '🦒': c => {
    c.polygon('4,15 5,7 10,7 10,15', yellow.mid);
    c.ellipse(8, 6, 4, 3.6, yellow.mid);
    c.ellipse(11.5, 7.5, 3.4, 2.6, yellow.light);
    for (const x of [5, 8]) c.rect(x, 1, 1, 3, wood.mid);
    c.rect(2, 4, 3, 2, yellow.dark);
    dots(c, '5,9 8,11 5,13', orange.dark);
    c.rect(8, 5, 2, 2, outlineColor);
    c.rect(13, 7, 1, 1, outlineColor);
  },
  '🌺': c => {
    for (const [x, y] of points('8,4 12,7 10.5,12 5.5,12 4,7')) c.ellipse(x, y, 3.2, 3.2, red.light);
    // Painted after the petals, to cover the place where they meet.
    c.ellipse(8, 8.5, 2, 2, yellow.mid);
  },
  '🌱': c => {
    c.stroke('8,15 8,11 8,7', 1.6, 1.6, leaf.mid);
    c.ellipse(4.5, 6, 3.4, 2.6, green.mid);
    c.ellipse(11.5, 5, 3.4, 2.6, green.light);
  },
};
