// The large wild animals.

import type { Model } from '../kit/figure';
import { beast, beastHead } from './bigAnimals/beast';
import { heavy } from './bigAnimals/heavy';
import { hoofed } from './bigAnimals/hoofed';
import { kangaroo, kangarooHead } from './bigAnimals/kangaroo';

/**
 * Turns the two tables into models that build their shapes only when asked, as a whole figure or
 * as a head alone, and puts the kangaroo after them.
 */
const beasts = Object.entries({ ...heavy, ...hoofed });

/**
 * The row is called anew for each build, so a figure and its head share no shapes made there.
 */
export const models: readonly Model[] = [
  ...beasts.map(([key, row]) => ({ key, build: () => beast(row()), head: () => beastHead(row()) })),
  { key: 'qk_kangaroo', build: kangaroo, head: kangarooHead },
];
