// The keepers of the village's newer houses, each as a sheet: they breathe, and now and then they blink.

import { type Canvas, layer, type Point } from '../../canvas';
import { palette } from '../../palette';
import type { Picture } from '../picture';
import { drawHen } from './hen';
import { mice } from './mice';
import { type Newcomer, side } from './newcomer';
import { people } from './people';
import { snails } from './snails';

const newcomers: readonly Newcomer[] = [
  ...people,
  ...mice,
  ...snails,
  { key: 'vila_fila', draw: drawHen, lids: palette.sand.shine },
];

const villagersEyes: readonly Point[] = [
  [19, 18],
  [27, 18],
];

/** One letter a frame: breathed in, out, and out with closed eyes. */
const moments = 'iiiiiiooocoo';

/** This row of the coat folds when the chest sinks. */
const waist = 38;

function drawSheet(sheet: Canvas, { draw, eyes = villagersEyes, lids }: Newcomer): void {
  const full = layer(side, side, draw);
  const sunk = sink(full);
  const asleep = sunk.copy();
  for (const [x, y] of eyes) {
    asleep.rect(x, y + 1, 2, 3, lids);
    asleep.rect(x, y + 4, 2, 1, palette.plum.deep);
  }
  for (const [i, moment] of [...moments].entries()) {
    sheet.blit(moment === 'i' ? full : moment === 'o' ? sunk : asleep, i * side, 0);
  }
}

/** All above the waist comes down by a pixel. */
function sink(figure: Canvas): Canvas {
  return layer(side, side, sunk => sunk.fill((x, y) => figure.get(x, y > waist ? y : y - 1)));
}

export const pictures: Picture[] = newcomers.map(newcomer => ({
  folder: 'sheets',
  key: newcomer.key,
  width: side * moments.length,
  height: side,
  draw: sheet => drawSheet(sheet, newcomer),
}));
