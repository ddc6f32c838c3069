// Who runs, jumps and is chased in the house of the cats: they wear little, and cheer where others fight.

import { fullHair } from '../../models/families/people/hats';
import { palette } from '../../palette';
import { type Person, person } from '../person';
import { backpack, belly, crown, headband, scarf, sprout } from '../worn';
import type { Cast } from './cast';

/**
 * Describes the folk of a chase as rows of plain data, each a function that makes a Person, and
 * lists them as one cast. The build of a figure runs its row, adds the cheer and hands it to
 * person. Some keys, such as gato_bruxo, also occur in quimbal with another look; drawOne looks
 * for the cast first, so they don't collide.
 */
const { ash, cloud, gold, leaf, mouse, pink, plum, red, sand, steel, violet, water, wood, yellow } = palette;

/**
 * Made once on import and shared by rato and rato_preto, while the other shapes are made anew
 * whenever a row is run.
 */
const pack = backpack(wood.mid, yellow.mid);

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

/**
 * The cheer comes before who(), so a row could still name a fight of its own.
 */
export const rescue: Cast = {
  name: 'rescue',
  figures: Object.entries(everybody).map(([key, who]) => ({ key, build: () => person({ fight: 'cheer', ...who() }) })),
};
