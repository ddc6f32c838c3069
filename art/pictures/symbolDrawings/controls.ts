// Symbols on the buttons of touch, in the colour of the text around them: which way one jumps, dives or turns, and the blow.

import { textColor } from '../../palette';
import { type Draw, dots, turned } from '../signDrawings/flat';

const leap: Draw = c => {
  c.rect(2, 1, 12, 2, textColor);
  c.polygon('8,4 14,10 10,10 10,15 6,15 6,10 2,10', textColor);
};

const rise: Draw = c => {
  c.polygon('8,1 14,7 2,7', textColor);
  c.rect(4, 7, 3, 8, textColor);
  c.rect(9, 7, 3, 8, textColor);
};

const swipe: Draw = c => {
  c.polygon('1,8 7,2 7,14', textColor);
  c.rect(8, 6, 3, 4, textColor);
  c.rect(12, 6, 3, 4, textColor);
};

const burst: Draw = c => {
  c.polygon('8,0 9.6,6.4 16,8 9.6,9.6 8,16 6.4,9.6 0,8 6.4,6.4', textColor);
  c.polygon('2,2 8,5.5 14,2 10.5,8 14,14 8,10.5 2,14 5.5,8', textColor);
};

export const controls: Readonly<Record<string, Draw>> = {
  '⤒': leap,
  '⤓': turned(2, leap),
  '⇑': rise,
  '⇓': turned(2, rise),
  '⇠': swipe,
  '⇢': turned(2, swipe),
  '✹': burst,
  '⌫': c => {
    c.polygon('0,8 5,3 16,3 16,13 5,13', textColor);
    dots(c, '7,5 11,5 9,7 7,9 11,9', null);
  },
};
