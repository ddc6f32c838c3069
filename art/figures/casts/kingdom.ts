// The folk of the mice's kingdom, where one adventures.

import { palette } from '../../palette';
import { shield, spear, sword } from '../held';
import { type Person, person } from '../person';
import { curledBack } from '../remains';
import { armour, cape, helmet } from '../worn';
import type { Cast } from './cast';

/**
 * Describes a guard and a cat as functions that give a new Person on each call, so that quimbal
 * can take them over and change its own copies; here person turns them into figures only when
 * build is called.
 */
const { blue, cloud, gold, green, orange, red, steel, wood } = palette;

export const guard = (): Person => ({
  species: 'mouse',
  shirt: blue.mid,
  lower: wood.dark,
  worn: [armour()],
  head: [helmet(steel.mid, blue.mid)],
  right: spear(),
  fight: 'thrust',
});

/** A cat who has changed sides. */
export const bigodes = (): Person => ({
  species: 'cat',
  shirt: green.dark,
  lower: wood.mid,
  belt: gold.mid,
  worn: [cape(red.mid)],
  right: sword(),
  left: shield(green.mid, cloud.light),
  falls: 'curl',
  remains: curledBack(orange.light, green.dark, wood.mid),
});

/**
 * Names no folder, so drawOne writes nothing of it but the enlarged contact sheet, if a zoom is
 * ordered.
 */
export const kingdom: Cast = {
  name: 'kingdom',
  figures: [
    { key: 'npc_guarda', build: () => person(guard()) },
    { key: 'bigodes', build: () => person(bigodes()) },
  ],
};
