// The body of who walks on two legs: a big head, a small trunk, strong limbs. Made as it stands, part by part.

import { bareFace } from '../models/families/people/person';
import { headFor } from '../models/heads';
import { limb, spine } from '../models/kit/bodyParts';
import { centerOf, cross, join, type Shape, subtract, type Vec3 } from '../models/kit/shape';
import { type Color, palette } from '../palette';
import type { Dab } from './face';
import { dyed } from './tones';

const { coral, plum, red, skin: skins } = palette;

export interface Look {
  /** Whose head it has; without one it is a human, with hair, hat or beard among `head`. */
  species?: string;
  /** A head of its own, in place of a human's. */
  face?: Shape;
  /** Of a human; or an animal's fur, where it is not the species' own. */
  skin?: Color;
  /** Who wears none shows his fur. */
  shirt?: Color;
  sleeves?: Color;
  lower?: Color;
  /** A skirt to the knees, or a robe to the ground. */
  skirt?: 'short' | 'long';
  boots?: Color;
  belt?: Color;
  /** Hair, hats, helmets, beards: they nod with the head. Made for a human head; an animal's is as wide. */
  head?: readonly Shape[];
  /** Of an animal whose ears stand up: without them. */
  earless?: boolean;
  /** On each fist: straw, paws. Made on the left hand. */
  cuffs?: Shape;
  /** 1 for the usual large head; who is meant to look huge has a smaller one. */
  headSize?: number;
  /** How thick arms and legs are: bones are thin. */
  limbs?: number;
}

export interface Body {
  head: Shape;
  hips: Shape;
  chest: Shape;
  /** Of the left side: upper part, lower part with hand or foot. */
  arm: readonly [Shape, Shape];
  leg: readonly [Shape, Shape];
  /** The colour of hands and face. */
  skin: Color;
}

/** Where the head sits on the trunk. */
export const neck: Vec3 = [0, 0.82, 0];
const usualHead = 1.32;

export function bodyOf(look: Look): Body {
  const { species, skirt, limbs = 1 } = look;
  const ownFur = species ? furOf(headFor(species)) : skins.light;
  const { skin = ownFur } = look;
  const { shirt = skin, lower = look.shirt ?? skin } = look;
  const { sleeves = shirt, belt = lower, boots = look.shirt || look.lower ? plum.mid : skin } = look;
  return {
    head: headOf(look, ownFur, skin),
    hips: hipsOf(lower, skirt),
    chest: spine('0.47,0,0.44,0.34 0.54,0,0.45,0.35 0.75,0,0.44,0.33 0.86,0,0.24,0.22', [belt, shirt, shirt], {
      square: 0.4,
      upright: true,
    }),
    arm: armOf(sleeves, skin, limbs),
    leg: legOf(skirt ? skin : lower, boots, limbs),
    skin,
  };
}

function hipsOf(color: Color, skirt: Look['skirt']): Shape {
  if (!skirt) return spine('0.36,0,0.4,0.31 0.52,0,0.43,0.33', color, { square: 0.4, upright: true });
  const hem = skirt === 'long' ? 0.04 : 0.24;
  return spine(`${hem},0,0.56,0.48 0.52,0,0.4,0.32`, color, { square: 0.3, upright: true });
}

function headOf({ species, face, head = [], headSize = 1, earless = false }: Look, ownFur: Color, skin: Color): Shape {
  const worn = head.map(part => part.move(0, -neck[1], 0));
  const bare = species
    ? fitted(headFor(species))
        .warp(([x, y, z]) => [x, earless ? Math.min(y, 0.88) : y, z])
        .scale(0.54)
        .paint((_, __, { color }) => (skin === ownFur ? undefined : dyed(color, ownFur, skin)))
    : (face ?? bareFace(skin)).move(0, -neck[1], 0);
  return join(bare, ...worn)
    .scale(usualHead * headSize)
    .move(...neck);
}

/** Ears, antlers, bills and tusks: what reaches out farther than `highest` is pushed together, for a frame is small. */
function fitted(head: Shape): Shape {
  const { low, high } = head.bounds();
  const push = (place: number, reach: number, from: number, highest: number): number =>
    place > from && reach > highest ? from + ((place - from) * (highest - from)) / (reach - from) : place;
  return head.warp(([x, y, z]) => [
    Math.sign(x) * push(Math.abs(x), high[0], 0.55, 0.85),
    y > 0 ? push(y, high[1], 0.95, 1.5) : -push(-y, -low[1], 0.05, 0.2),
    z > 0 ? push(z, high[2], 0.5, 0.9) : -push(-z, -low[2], 0.5, 0.75),
  ]);
}

/** A mouth and rosy cheeks. */
export const humanDabs: readonly Dab[] = [
  { at: [0, 0.95, 0.31], size: [0.11, 0.05], color: red.deep, joint: 'head' },
  ...[-0.24, 0.24].map((x): Dab => ({ at: [x, 1.03, 0.3], size: [0.1, 0.06], color: coral.light, joint: 'head' })),
];

function armOf(sleeve: Color, skin: Color, thick: number): [Shape, Shape] {
  const [wide, fist] = [0.16 * thick, 0.14 * Math.sqrt(thick)];
  return [
    limb(`0.18,0.8,0,${wide} 0.27,0.57,0,${wide}`, sleeve, { sides: 6 }),
    limb(
      `0.265,0.62,0,${wide} 0.3,0.49,0.01,${wide} 0.3,0.47,0.02,${fist * 1.1} 0.305,0.38,0.03,${fist}`,
      [sleeve, skin, skin],
      { sides: 6 },
    ),
  ];
}

function legOf(cloth: Color, boots: Color, thick: number): [Shape, Shape] {
  const wide = 0.19 * thick;
  return [
    limb(`0.11,0.5,0,${wide} 0.115,0.22,0,${wide}`, cloth, { sides: 6 }),
    join(
      limb(`0.115,0.28,0,${wide} 0.115,0.1,0,${wide}`, cloth, { sides: 6, upright: true }),
      limb('0.115,0.07,-0.1,0.18,0.15 0.115,0.08,0.04,0.21,0.18 0.12,0.05,0.17,0.17,0.1', boots, {
        sides: 6,
        square: 0.6,
      }),
    ),
  ];
}

/** The colour of most of a skull: muzzle, cheeks and horns may have others. */
function furOf(head: Shape): Color {
  const areas = new Map<Color, number>();
  for (const face of head.faces) {
    const [a = [0, 0, 0], b = a, c = a] = face.corners;
    const area = cross(subtract(b, a), subtract(c, a));
    const [x, y, z] = centerOf(face);
    if (z > 0.45 || y < 0.4 || y > 0.85 || Math.abs(x) > 0.5) continue;
    areas.set(face.color, (areas.get(face.color) ?? 0) + Math.hypot(...area));
  }
  return [...areas].reduce((best, next) => (next[1] > best[1] ? next : best))[0];
}
