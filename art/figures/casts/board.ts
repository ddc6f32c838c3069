// The mice of the board games, and the athletes: the same sheets serve both.

import { cap } from '../../models/families/people/hats';
import { type Color, palette, type Ramp } from '../../palette';
import { arrow, bomb, bow, crook, hammer, pickaxe, shield, spear, staff, sword } from '../held';
import { type Person, person } from '../person';
import {
  armour,
  battlements,
  cape,
  headband,
  helmet,
  kingsCrown,
  mitre,
  queensCrown,
  quiver,
  wizardHat,
} from '../worn';
import type { Cast, FigureRow } from './cast';

/**
 * Crosses one wardrobe with two armies, then adds four players in plain colours and a mouse of his
 * own. A function in `pieces` takes an army and picks from its colours, and `piece` calls it for
 * both, so twelve outfits give 24 rows. Fur and eyes do not come from the outfit: `piece` lays
 * them beneath it. The outfits of the pieces are made only in `build`, while those of the seats
 * are made as the module loads.
 */
const { blue, cloud, gold, green, mouse, plum, red, steel, violet, yellow } = palette;

/** One army is white and gold, the other one black and violet: in all that is large, so that nobody mixes them up. */
interface Army {
  fur: Color;
  /**
   * `claro` names none, and `piece` then hands `eyes: undefined` to `person`.
   */
  eyes?: Color;
  cloth: Ramp;
  /** For what is small. */
  trim: Ramp;
  metal: Ramp;
  /** Of its crowns. */
  jewelry: Color;
}

/**
 * The metals are moved one step along their ramps: `metal.mid` is gold's light in `claro` and
 * steel's dark in `escuro`. Pieces can thus ask for `mid` and `light` without knowing whom they
 * dress. The dark cloth is moved as well, or its `mid` would be the very colour of the fur,
 * `plum.mid`.
 */
const armies: Readonly<Record<string, Army>> = {
  claro: {
    fur: mouse.shine,
    cloth: cloud,
    trim: red,
    metal: { ...gold, mid: gold.light, light: gold.shine },
    jewelry: gold.mid,
  },
  escuro: {
    fur: plum.mid,
    eyes: yellow.light,
    cloth: { ...plum, mid: plum.dark, light: plum.mid },
    trim: violet,
    metal: { ...steel, mid: steel.dark, light: steel.mid },
    jewelry: steel.light,
  },
};

/**
 * A `species` given here replaces the mouse that `piece` starts from; whoever names none stays a
 * mouse.
 */
const pieces: Readonly<Record<string, (army: Army) => Person>> = {
  peao: ({ cloth, trim, metal }) => ({
    shirt: cloth.mid,
    lower: trim.mid,
    head: [helmet(metal.mid)],
    right: spear(),
  }),
  cavalo: ({ cloth, trim, metal }) => ({
    species: 'horse',
    shirt: metal.mid,
    lower: cloth.mid,
    worn: [armour(metal.mid), cape(trim.mid)],
    right: spear(),
    fight: 'thrust',
  }),
  bispo: ({ cloth, metal }) => ({
    shirt: cloth.mid,
    skirt: 'long',
    belt: metal.mid,
    head: [mitre(cloth.mid, metal.light)],
    right: crook(metal.light),
    fight: 'cast',
  }),
  torre: ({ cloth, trim, metal }) => ({
    species: 'beaver',
    shirt: cloth.mid,
    lower: trim.mid,
    worn: [armour(metal.mid)],
    head: [battlements(cloth.light)],
    right: hammer(metal.mid),
    left: shield(trim.mid, metal.light),
  }),
  dama: ({ jewelry, trim, metal }) => ({
    shirt: trim.mid,
    lower: trim.mid,
    skirt: 'long',
    belt: metal.light,
    head: [queensCrown(jewelry, trim.light)],
    right: staff(trim.light, metal.light),
    fight: 'cast',
  }),
  rei: ({ cloth, jewelry, trim, metal }) => ({
    shirt: cloth.mid,
    lower: trim.dark,
    belt: metal.light,
    worn: [cape(trim.mid)],
    head: [kingsCrown(jewelry, trim.mid)],
    right: sword(steel.light, metal.mid),
  }),
  // Shirt and trousers are plum in both armies, so belt, sleeves, headband and fur have to tell
  // the sides apart.
  ninja: ({ cloth, trim }) => ({
    shirt: plum.mid,
    lower: plum.mid,
    belt: trim.mid,
    sleeves: cloth.dark,
    head: [headband(trim.mid)],
    right: sword(),
  }),
  arqueira: ({ cloth, trim }) => ({
    shirt: trim.dark,
    lower: cloth.mid,
    skirt: 'short',
    worn: [quiver(trim.light)],
    head: [headband(trim.mid)],
    left: bow(),
    right: arrow(),
    fight: 'shoot',
  }),
  mago: ({ cloth, trim, metal }) => ({
    shirt: trim.mid,
    skirt: 'long',
    belt: metal.light,
    sleeves: cloth.mid,
    head: [wizardHat(trim.mid, metal.light)],
    right: staff(),
    fight: 'cast',
  }),
  escudo: ({ cloth, trim, metal }) => ({
    species: 'hamster',
    shirt: metal.mid,
    lower: cloth.mid,
    left: shield(trim.mid, metal.light, 1.4),
  }),
  bomba: ({ cloth, trim }) => ({
    species: 'squirrel',
    shirt: trim.mid,
    lower: cloth.mid,
    right: bomb(),
    fight: 'cheer',
  }),
  toupeira: ({ cloth, trim }) => ({
    species: 'mole',
    shirt: trim.mid,
    lower: cloth.mid,
    head: [helmet(yellow.mid)],
    right: pickaxe(),
  }),
};

/**
 * One row for each army, in the order of `armies`: `torre` becomes `torre_claro` and
 * `torre_escuro`.
 */
function piece(name: string, dress: (army: Army) => Person): FigureRow[] {
  return Object.entries(armies).map(([side, army]) => {
    const { fur: skin, eyes } = army;
    // Each side shows its king's face.
    const portrait = name === 'rei' && `lado_${side}`;
    // The outfit is spread last, so `cavalo` turns the mouse into a horse but keeps the army's
    // fur, as no piece sets a skin. `portrait` is false for all but the king: `rei_claro` also
    // writes a face named `lado_claro`.
    return { key: `${name}_${side}`, portrait, build: () => person({ species: 'mouse', skin, eyes, ...dress(army) }) };
  });
}

const seats: Readonly<Record<string, Ramp>> = { vermelho: red, verde: green, amarelo: yellow, azul: blue };

/**
 * Takes a pair just as `Object.entries` yields it, so it can be passed straight to `map`.
 */
function seat([name, color]: [string, Ramp]): FigureRow {
  const look: Person = {
    shirt: color.mid,
    lower: color.dark,
    boots: color.deep,
    head: [cap(color.mid, { arch: 0.08 })],
  };
  // `look` was made outside this function, so a second build would use the same cap again.
  return { key: `ludo_${name}`, build: () => person({ species: 'mouse', fight: 'cheer', ...look }) };
}

export const board: Cast = {
  name: 'board',
  folder: 'games/farol/assets/board',
  figures: [
    ...Object.entries(pieces).flatMap(([name, dress]) => piece(name, dress)),
    ...Object.entries(seats).map(seat),
    {
      key: 'rato',
      // He belongs to no army and no seat, so his colours are written out here, and his key has
      // neither prefix nor side.
      build: () =>
        person({
          species: 'mouse',
          shirt: yellow.mid,
          lower: blue.mid,
          boots: cloud.light,
          head: [headband(red.mid)],
          fight: 'swing',
        }),
    },
  ],
};
