// Who plays the sports: they wear little, hit a ball where others fight, and dive after it where others fall.

import { fullHair } from '../../models/families/people/hats';
import { palette } from '../../palette';
import { type Person, person } from '../person';
import type { Puppet } from '../puppet';
import { backpack, belly, crown, headband, scarf, sprout } from '../worn';
import type { Cast } from './cast';
import { characters } from './journey';

/**
 * Dresses those who play the sports and turns a key into a puppet. `players` joins the outfits
 * written here with a few borrowed from the journey's `characters`. `athlete` looks a key up,
 * calls its outfit function and lays the sport's own `fight` and `falls` over the result. The cast
 * makes one figure for each key, and nobody is put together before `build` is called.
 */
const { ash, cloud, gold, leaf, mouse, pink, plum, red, sand, steel, violet, water, wood, yellow } = palette;

const pack = backpack(wood.mid, yellow.mid);

/**
 * Outfits are functions, so crowns, scarves and bellies are made anew at each call. `pack` is made
 * once, as the module loads, and both mice who carry it share it.
 */
const everybody: Readonly<Record<string, () => Person>> = {
  rato: () => ({ species: 'mouse', worn: [belly(mouse.shine), pack] }),
  rato_preto: () => ({ species: 'mouse', skin: plum.mid, eyes: yellow.mid, worn: [belly(plum.light), pack] }),
  rato_princesa: () => ({
    species: 'mouse',
    shirt: pink.mid,
    lower: pink.light,
    skirt: 'short',
    head: [crown(gold.light, pink.mid)],
  }),
  rato_rei: () => ({ species: 'mouse', shirt: red.mid, lower: violet.dark, belt: gold.light, head: [crown()] }),
  esquilo: () => ({ species: 'squirrel', worn: [belly(sand.light)] }),
  esquilo_neve: () => ({ species: 'squirrel', skin: steel.mid, worn: [belly(cloud.light)] }),
  castor: () => ({ species: 'beaver', worn: [belly(sand.dark)] }),
  macaco: () => ({ species: 'monkey', worn: [belly(sand.light)] }),
  tiri: () => ({
    shirt: violet.mid,
    sleeves: sand.shine,
    skirt: 'short',
    boots: wood.mid,
    head: [fullHair(wood.dark), sprout(leaf.mid)],
    worn: [scarf(yellow.mid)],
  }),
  gato_vira_lata: () => ({ species: 'cat', worn: [belly(cloud.light)] }),
  gato_preto: () => ({ species: 'cat', skin: ash.mid, eyes: yellow.mid, worn: [belly(ash.light)] }),
  gato_capataz: () => ({ species: 'cat', skin: steel.mid, worn: [belly(steel.light)], head: [headband(red.mid)] }),
  gato_bruxo: () => ({ species: 'cat', skin: violet.dark, eyes: water.light, worn: [belly(violet.light)] }),
};

/** Whom the mouse meets on his journey. None of them brings a weapon. */
const guests = ['caracol', 'tatu', 'formiga', 'guaxinim', 'morcego'] as const;

const players: Readonly<Record<string, () => Person>> = {
  ...everybody,
  ...Object.fromEntries(guests.map(key => [key, characters[key]])),
};

export function athlete(key: string): Puppet {
  const who = players[key];
  // Keys in the cast come from `players` itself; this meets other callers, who may pass any
  // string.
  if (!who) throw new Error(`no such athlete: ${key}`);
  // The outfit is spread first so that the sport wins: `morcego` brings `fight: 'cast'` from the
  // journey, yet hits a ball here.
  return person({ ...who(), fight: 'hit', falls: 'dive' });
}

export const athletes: Cast = {
  name: 'athletes',
  folder: 'games/farol/assets/athletes',
  figures: Object.keys(players).map(key => ({ key, build: () => athlete(key) })),
};
