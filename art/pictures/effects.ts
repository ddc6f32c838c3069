// The sky's colours from top to bottom, and the small shapes that particles are made of.

import { drawnRows } from '../canvas';
import type { Picture } from './picture';

const skyBands = [
  '#3f8fd8',
  '#4f9fe0',
  '#62b0e8',
  '#78c0ee',
  '#90cff2',
  '#a8dcf4',
  '#c2e8f4',
  '#dceff0',
  '#f0f2e0',
  '#fbecc8',
];
const bandHeight = 16;
const white = '#ffffff';

export const pictures: Picture[] = [
  {
    folder: 'efeitos',
    key: 'fx_square',
    width: 4,
    height: 4,
    draw(canvas) {
      canvas.fill(white);
    },
  },
  {
    folder: 'efeitos',
    key: 'sky',
    width: 2,
    height: 160,
    draw(canvas) {
      // One row of the next colour just above each border: a dither one row deep.
      canvas.fill((_x, y) => {
        const band = Math.floor(y / bandHeight);
        return skyBands[y % bandHeight === bandHeight - 2 ? band + 1 : band] ?? skyBands[band];
      });
    },
  },
  {
    folder: 'efeitos',
    key: 'sparkle',
    width: 5,
    height: 5,
    draw(canvas) {
      canvas.blit(drawnRows(['..#..', '..#..', '#####', '..#..', '..#..'], { '#': white }), 0, 0);
    },
  },
];
