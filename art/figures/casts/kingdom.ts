// The folk of the mice's kingdom, where one adventures.

import { palette } from '../../palette';
import { shield, spear, sword } from '../held';
import { person } from '../person';
import { armour, cape, helmet } from '../worn';
import type { Cast } from './cast';

const { blue, cloud, gold, green, red, steel, wood } = palette;

export const kingdom: Cast = {
  name: 'kingdom',
  figures: [
    {
      key: 'npc_guarda',
      build: () =>
        person({
          species: 'mouse',
          shirt: blue.mid,
          lower: wood.dark,
          worn: [armour()],
          head: [helmet(steel.mid, blue.mid)],
          right: spear(),
          fight: 'thrust',
        }),
    },
    {
      key: 'bigodes',
      build: () =>
        person({
          species: 'cat',
          shirt: green.dark,
          lower: wood.mid,
          belt: gold.mid,
          worn: [cape(red.mid)],
          right: sword(),
          left: shield(green.mid, cloud.light),
        }),
    },
  ],
};
