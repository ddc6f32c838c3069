// The colours of the undersea ground: 8 x 8 cells, of which the ground's builder takes eight by their places.

import { type Color, palette, type Ramp } from '../palette';
import type { Picture } from './picture';

const { blue, coral, gold, green, leaf, orange, pink, red, sand, steel, stone, violet, water, wood, yellow } = palette;

/** The ground from its crests down to the depths: small steps, for each ends in jags. */
const [peak, light, mid, deep] = ['#ecd6a4', '#dac4aa', '#acabc4', '#7a84c0'];

const tones = ({ shine, light, mid, dark }: Ramp): Color[] => [shine, light, mid, dark];

const cells: readonly (readonly Color[])[] = [
  [...tones(sand), ...tones(yellow)],
  [...tones(stone), ...tones(steel)],
  [...tones(water), ...tones(blue)],
  [...tones(leaf), ...tones(green)],
  [...tones(coral), pink.shine, pink.light, pink.dark, pink.mid],
  [...tones(orange), ...tones(red)],
  [peak, light, mid, deep, ...tones(violet)],
  [stone.light, stone.mid, steel.mid, steel.dark, ...tones(wood).slice(1), gold.mid],
];

export const pictures: Picture[] = [
  {
    folder: 'terreno',
    key: 'palette02',
    width: 8,
    height: 8,
    draw: canvas => canvas.fill((x, y) => cells[y]?.[x]),
  },
];
