// The mice who lay their road of dominoes, and the lords who bar it. They are seen being hurt, and look left before right.

import { palette } from '../../palette';
import { arrow, bow, hammer, shield, staff, sword } from '../held';
import { type Person, person } from '../person';
import type { SheetOptions } from '../sheet';
import { catSkeleton, ribs } from '../skeleton';
import { apron, belly, cape, crown, headband, helmet, hood, pirateHat, quiver, wizardHat } from '../worn';
import type { Cast, FigureRow } from './cast';

/**
 * Dresses the bosses, the mice and some lesser figures, and hands each outfit to `row`, which
 * makes it a figure that is hurt where others fight. The tables hold only what differs: prefixes
 * such as `boss_` and `rat_`, and the species of the mice, are added where the cast is put
 * together. Sheet options travel beside the outfit and never enter it, so one can change a frame
 * without touching the dress.
 */
const { ash, brick, cloud, earth, gold, green, plum, red, steel, violet, water, wood, yellow } = palette;

const lords: Readonly<Record<string, () => Person>> = {
  gato_capataz: () => ({
    species: 'cat',
    skin: steel.mid,
    shirt: wood.mid,
    lower: wood.dark,
    head: [headband(red.mid)],
    right: hammer(),
  }),
  gato_preto: () => ({
    species: 'cat',
    skin: ash.mid,
    eyes: yellow.mid,
    shirt: plum.mid,
    belt: red.mid,
    worn: [cape(red.dark)],
    right: sword(),
  }),
  gato_bruxo: () => ({
    species: 'cat',
    skin: violet.dark,
    eyes: water.light,
    shirt: violet.mid,
    skirt: 'long',
    belt: gold.mid,
    head: [wizardHat(plum.mid, water.mid)],
    right: staff(),
  }),
  lorde_sapo: () => ({
    species: 'frog',
    shirt: violet.mid,
    lower: violet.dark,
    belt: gold.mid,
    worn: [cape(red.mid)],
    head: [crown()],
    right: staff(green.light, gold.mid),
  }),
  rei_castor: () => ({
    species: 'beaver',
    shirt: red.mid,
    lower: red.dark,
    belt: gold.mid,
    head: [crown()],
    right: hammer(wood.light),
  }),
  chefe_bandido: () => ({
    species: 'raccoon',
    shirt: green.dark,
    lower: earth.deep,
    belt: gold.mid,
    head: [pirateHat()],
    right: sword(steel.light, gold.dark),
  }),
  // Lists are replaced, not merged: this `worn` takes the place of any that `catSkeleton` brings,
  // so the ribs are named again beside the quiver.
  gato_esqueleto_arqueiro: () => ({ ...catSkeleton(), worn: [ribs(), quiver(red.light)], left: bow(), right: arrow() }),
  gato_esqueleto: () => ({ ...catSkeleton(), right: sword(steel.mid, brick.mid), left: shield(plum.mid, steel.mid) }),
};

/**
 * No species is given here; the cast adds `mouse` beneath each outfit.
 */
const mice: Readonly<Record<string, () => Person>> = {
  cavaleiro: () => ({ shirt: steel.mid, lower: steel.dark, head: [helmet(steel.mid, red.mid)], right: sword() }),
  arqueiro: () => ({ shirt: green.mid, lower: wood.mid, head: [hood(green.mid)], left: bow(), right: arrow() }),
  mago: () => ({ shirt: violet.mid, skirt: 'long', head: [wizardHat(violet.mid)], right: staff() }),
};

/**
 * `options` are spread over the row itself, so `rows` or `clips` given there belong to this one
 * figure: `tower_archer` has only the front and only `idle`.
 */
const row = (key: string, who: () => Person, options?: SheetOptions): FigureRow => ({
  key,
  // `hurt` is merely the default, as an outfit that names its own `fight` comes later and wins.
  build: () => person({ fight: 'hurt', ...who() }),
  ...options,
});

/**
 * The order of `rows` matters, for left stands before right. Bosses pass no options, while the
 * mice pass a `frame` of 24: `cavaleiro` becomes `rat_cavaleiro`.
 */
export const dominoRoad: Cast = {
  name: 'dominoRoad',
  rows: ['front', 'back', 'left', 'right'],
  figures: [
    ...Object.entries(lords).map(([key, who]) => row(`boss_${key}`, who)),
    ...Object.entries(mice).map(([key, who]) =>
      row(`rat_${key}`, () => ({ species: 'mouse', ...who() }), { frame: 24 }),
    ),
    row('min_gato_vira_lata', () => ({ species: 'cat', worn: [belly(cloud.light)] }), { frame: 22 }),
    row('min_gato_esqueleto', catSkeleton, { frame: 22 }),
    row('tower_archer', () => ({ species: 'cat', shirt: red.mid, left: bow() }), {
      frame: 18,
      rows: ['front'],
      clips: ['idle'],
    }),
    row('npc_ferreiro', () => ({
      species: 'mouse',
      shirt: cloud.mid,
      lower: wood.dark,
      worn: [apron(wood.mid)],
      head: [headband(red.mid)],
      right: hammer(),
    })),
  ],
};
