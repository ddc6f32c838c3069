// The mice of the board games, and the athletes: the same sheets serve both.

import { cap } from '../../models/families/people/hats';
import { type Color, palette, type Ramp } from '../../palette';
import { arrow, bomb, bow, crook, hammer, pickaxe, shield, spear, staff, sword } from '../held';
import { type Person, person } from '../person';
import { armour, battlements, cape, crown, headband, helmet, mitre, quiver, wizardHat } from '../worn';
import type { Cast, FigureRow } from './cast';

const { blue, cloud, gold, green, mouse, plum, red, steel, violet, water, yellow } = palette;

/** One army is cream, red and gold, the other one dark, violet and silver. */
interface Army {
  /** Of its mice, and of all others where it is not their own. */
  fur: Color;
  otherFur?: Color;
  eyes?: Color;
  cloth: Ramp;
  trim: Ramp;
  metal: Ramp;
}

const armies: Readonly<Record<string, Army>> = {
  claro: { fur: mouse.light, cloth: cloud, trim: red, metal: gold },
  escuro: { fur: plum.mid, otherFur: plum.mid, eyes: yellow.light, cloth: violet, trim: water, metal: steel },
};

const pieces: Readonly<Record<string, (army: Army) => Person>> = {
  peao: ({ cloth, trim, metal }) => ({
    shirt: trim.mid,
    lower: cloth.mid,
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
    shirt: metal.mid,
    lower: cloth.dark,
    worn: [armour(metal.mid)],
    head: [battlements(cloth.light)],
    right: hammer(metal.mid),
    left: shield(trim.mid, metal.light),
  }),
  dama: ({ cloth, trim, metal }) => ({
    shirt: trim.mid,
    lower: cloth.mid,
    skirt: 'long',
    belt: metal.light,
    head: [crown(metal.light, trim.light)],
    right: staff(trim.light, metal.light),
    fight: 'cast',
  }),
  rei: ({ cloth, trim, metal }) => ({
    shirt: cloth.mid,
    lower: trim.dark,
    belt: metal.light,
    worn: [cape(trim.mid)],
    head: [crown(metal.light, trim.mid)],
    right: sword(steel.light, metal.mid),
  }),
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

function piece(name: string, dress: (army: Army) => Person): FigureRow[] {
  return Object.entries(armies).map(([side, army]) => {
    const { species = 'mouse', ...look } = dress(army);
    const skin = species === 'mouse' ? army.fur : army.otherFur;
    return { key: `${name}_${side}`, build: () => person({ species, skin, eyes: army.eyes, ...look }) };
  });
}

const seats: Readonly<Record<string, Ramp>> = { vermelho: red, verde: green, amarelo: yellow, azul: blue };

function seat([name, color]: [string, Ramp]): FigureRow {
  const look: Person = {
    shirt: color.mid,
    lower: color.dark,
    boots: color.deep,
    head: [cap(color.mid, { arch: 0.08 })],
  };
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
