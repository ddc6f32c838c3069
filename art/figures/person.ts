// Everybody who walks on two legs: people, and animals who dress like them. Big head, strong limbs with elbows and
// knees, and joints for what is worn and carried.

import { headFor } from '../models/heads';
import { limb, spine } from '../models/kit/bodyParts';
import type { Joint } from '../models/kit/figure';
import { cutOut } from '../models/kit/forms';
import { eyes } from '../models/kit/fourLegged';
import { join, type Shape, type Vec3 } from '../models/kit/shape';
import { type Color, palette } from '../palette';
import type { Gear } from './gear';
import { type Fight, personLift, personMoves } from './personMoves';
import type { Puppet } from './puppet';

const { plum, red, skin: skins } = palette;

export interface Person {
  /** Whose head it has; without one it is a human, with hair, hat or beard among `head`. */
  species?: string;
  /** A head of its own, in place of a human's. */
  face?: Shape;
  /** Of human skin, or the fur of hands and feet. */
  skin?: Color;
  shirt: Color;
  sleeves?: Color;
  lower: Color;
  /** A skirt to the knees, or a robe to the ground. */
  skirt?: 'short' | 'long';
  boots?: Color;
  belt?: Color;
  /** Hair, hats, helmets, beards: they nod with the head. Made for a human head; an animal's is as wide. */
  head?: readonly Shape[];
  /** Cloaks, armour, quivers, tails: on the trunk. */
  worn?: readonly Shape[];
  right?: Gear;
  left?: Gear;
  fight?: Fight;
  /** Children are smaller, giants larger: 1 is a grown person. */
  size?: number;
  /** How thick arms and legs are: bones are thin. */
  limbs?: number;
}

const neck: Vec3 = [0, 0.82, 0];
const headSize = 1.32;
const pixelsPerUnit = 17.5;

const side = (name: string, sign: 1 | -1): Record<string, Joint> => ({
  [`${name}Arm`]: { at: [0.2 * sign, 0.76, 0], parent: 'chest' },
  [`${name}Forearm`]: { at: [0.27 * sign, 0.6, 0], parent: `${name}Arm` },
  [`${name}Hand`]: { at: [0.3 * sign, 0.43, 0.02], parent: `${name}Forearm` },
  [`${name}Gear`]: { at: [0.3 * sign, 0.43, 0.02], parent: `${name}Hand` },
  [`${name}Leg`]: { at: [0.11 * sign, 0.44, 0], parent: 'hips' },
  [`${name}Shin`]: { at: [0.115 * sign, 0.24, 0.01], parent: `${name}Leg` },
});

const joints: Puppet['joints'] = {
  figure: { at: [0, 0, 0] },
  hips: { at: [0, 0.44, 0], parent: 'figure' },
  chest: { at: [0, 0.5, 0], parent: 'hips' },
  head: { at: neck, parent: 'chest' },
  ...side('left', 1),
  ...side('right', -1),
};

export function person(row: Person): Puppet {
  const {
    species,
    skin = species ? furOf(headFor(species)) : skins.light,
    worn = [],
    right,
    left,
    fight = 'strike',
    size = 1,
  } = row;
  const limbs = (name: 'left' | 'right', shape: (part: Shape) => Shape): Shape[] => [
    ...arm(row, skin).map((part, i) => shape(part).on(`${name}${i ? 'Forearm' : 'Arm'}`)),
    ...leg(row, skin).map((part, i) => shape(part).on(`${name}${i ? 'Shin' : 'Leg'}`)),
  ];
  const held = (gear: Gear | undefined, name: 'left' | 'right'): Shape => {
    const at = joints[`${name}Hand`]?.at ?? neck;
    const shape = name === 'left' ? gear?.shape.mirror() : gear?.shape;
    // As it lies in a hand that hangs.
    return join(shape ? [shape.turnX(85).move(...at)] : []).on(`${name}Gear`);
  };
  const head = headOf(row, skin);
  const lowest = Math.min(0, ...[right, left].map(gear => (gear ? 0.52 - gear.shape.bounds().high[1] : 0)));
  const hands = { right: right?.grip, left: left?.grip, middle: (head.bounds().high[1] + lowest) / 2 };
  return {
    shape: join(
      trunk(row),
      worn.map(part => part.on('chest')),
      head.on('head'),
      limbs('left', part => part),
      limbs('right', part => part.mirror()),
      held(left, 'left'),
      held(right, 'right'),
    ),
    joints,
    pose: personMoves(fight, hands),
    lift: personLift(fight),
    scale: pixelsPerUnit * size,
    loose: new Set(['leftGear', 'rightGear']),
  };
}

function trunk({ shirt, lower, skirt, belt = lower }: Person): Shape {
  const hips = skirt
    ? spine(`${skirt === 'long' ? 0.04 : 0.24},0,0.56,0.48 0.52,0,0.4,0.32`, lower, { square: 0.3, upright: true })
    : spine('0.36,0,0.4,0.31 0.52,0,0.43,0.33', lower, { square: 0.4, upright: true });
  return join(
    hips.on('hips'),
    spine('0.47,0,0.44,0.34 0.54,0,0.45,0.35 0.75,0,0.44,0.33 0.86,0,0.24,0.22', [belt, shirt, shirt], {
      square: 0.4,
      upright: true,
    }).on('chest'),
  );
}

function headOf({ species, face, head = [] }: Person, skin: Color): Shape {
  const worn = head.map(part => part.move(0, -neck[1], 0));
  const bare = species ? withShortEars(headFor(species)).scale(0.54) : (face ?? humanFace(skin)).move(0, -neck[1], 0);
  return join(bare, ...worn)
    .scale(headSize)
    .move(...neck);
}

/** Long ears and antlers are pushed together, for a frame is not high. */
function withShortEars(head: Shape): Shape {
  const [skull, highest] = [0.95, 1.5];
  const shorter = Math.min(1, (highest - skull) / (head.bounds().high[1] - skull));
  return head.warp(([x, y, z]) => [x, y > skull ? skull + (y - skull) * shorter : y, z]);
}

function humanFace(skin: Color): Shape {
  const smile = cutOut('-0.06,0 -0.03,-0.04 0.03,-0.04 0.06,0', 0.04, red.deep)
    .filter((_, normal) => normal[2] > 0.5)
    .move(0, 0.955, 0.225);
  return join(
    spine('0.81,0,0.34,0.3 0.92,0,0.54,0.48 1.17,0,0.53,0.46 1.32,0,0.32,0.28', skin, { square: 0.4, upright: true }),
    eyes(0.115, 1.07, 0.22, 0.12, plum.deep, 84),
    smile,
  );
}

function arm({ shirt, sleeves = shirt, limbs: thick = 1 }: Person, skin: Color): Shape[] {
  const [wide, fist] = [0.16 * thick, 0.14 * Math.sqrt(thick)];
  return [
    limb(`0.18,0.8,0,${wide} 0.27,0.57,0,${wide}`, sleeves, { sides: 6 }),
    limb(
      `0.265,0.62,0,${wide} 0.3,0.49,0.01,${wide} 0.3,0.47,0.02,${fist * 1.1} 0.305,0.38,0.03,${fist}`,
      [sleeves, skin, skin],
      { sides: 6 },
    ),
  ];
}

function leg({ lower, skirt, boots = plum.mid, limbs: thick = 1 }: Person, skin: Color): Shape[] {
  const cloth = skirt ? skin : lower;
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

/** The colour that covers most of a head. */
function furOf(head: Shape): Color {
  const areas = new Map<Color, number>();
  for (const face of head.faces) {
    const [a = [0, 0, 0], b = a, c = a] = face.corners;
    const size = Math.hypot(b[0] - a[0], b[1] - a[1], b[2] - a[2]) * Math.hypot(c[0] - b[0], c[1] - b[1], c[2] - b[2]);
    areas.set(face.color, (areas.get(face.color) ?? 0) + size);
  }
  return [...areas].reduce((best, next) => (next[1] > best[1] ? next : best))[0];
}
