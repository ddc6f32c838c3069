// What all people of the farm share: body, face, arms and legs, and the way they walk. A person is a row of colours
// and a few parts of his own.

import { type Color, palette } from '../../../palette';
import { bothOn, limb, pair, spine } from '../../kit/bodyParts';
import { type Clip, type Figure, hop, type Pose, swing } from '../../kit/figure';
import { cutOut } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';
import { walker } from '../../kit/walker';

const { red, plum } = palette;

export interface Person {
  skin: Color;
  /** Cheeks and nose: a little warmer than the skin. */
  blush: Color;
  /** Hair that hangs into the forehead. */
  fringe?: Color;
  /** A beard hides the mouth. */
  bearded?: boolean;
  shirt: Color;
  /** When they differ from the shirt, as under a waistcoat. */
  sleeves?: Color;
  shortSleeves?: boolean;
  /** Trousers or shorts, or with `skirt` a skirt down to the shins. */
  lower: Color;
  skirt?: boolean;
  bareLegs?: boolean;
  /** The front from the waist up: an apron, or with `bibBehind` dungarees. */
  bib?: Color;
  bibBehind?: boolean;
  boots: Color;
  /** Hair, hat, beard, glasses: all that nods with the head. */
  head: readonly Shape[];
  /** Children have larger heads. */
  headSize?: number;
  /** Worn over the clothes. */
  worn?: readonly Shape[];
  /** In the left hand, made round the fist; that arm swings less. */
  held?: Shape;
  /** What he does when he does not walk about. */
  gait?: Clip;
}

const smile = cutOut('-0.055,0 -0.03,-0.035 0.03,-0.035 0.055,0', 0.04, red.deep)
  .filter((_, normal) => normal[2] > 0.5)
  .move(0, 0.96, 0.222);

const neck = 0.82;
const hip = 0.46;

const joints: Figure['joints'] = {
  body: { at: [0, hip, 0] },
  head: { at: [0, neck, 0], parent: 'body' },
  ...pair('Arm', [0.19, 0.77, 0]),
  ...pair('Leg', [0.11, hip, 0]),
};

export function person(row: Person): Figure {
  const { worn = [], held, gait = walk(held ? 0.3 : 1) } = row;
  const parts = join(
    join(torso(row), ...worn).on('body'),
    headOf(row).on('head'),
    bothOn('Arm', armOf(row)),
    bothOn('Leg', legOf(row)),
    held ? held.move(0.35, 0.45, 0.04).on('leftArm') : [],
  );
  return walker(parts, joints, [gait, idle]);
}

function torso({ shirt, lower, skirt, bib, bibBehind }: Person): Shape {
  const hem = skirt ? '0.15,0,0.63,0.57 0.54,0,0.38,0.31' : '0.36,0,0.4,0.3 0.54,0,0.46,0.35';
  return spine(`${hem} 0.74,0,0.44,0.32 0.85,0,0.26,0.22`, [lower, shirt, shirt], {
    square: 0.4,
    upright: true,
  }).paint(([, y], [, , nz]) => (y < 0.76 && (nz > 0.8 || (bibBehind && nz < -0.8)) ? bib : undefined));
}

/** The face looks up a little, to whoever looks down on the farm. */
function headOf({ skin, blush, fringe = skin, bearded, head, headSize = 1 }: Person): Shape {
  return join(
    bareFace(skin, fringe),
    spine('1.01,0.21,0.1,0.08 1.015,0.275,0.06,0.045', blush, { sides: 5 }),
    spine('0,0,0.12,0.09 0,0.015,0', blush, { sides: 6 }).turnY(41).move(0.185, 0.97, 0.163).both(),
    bearded ? [] : [smile],
    ...head,
  )
    .move(0, -neck, 0)
    .scale(headSize)
    .turnX(-7)
    .move(0, neck, 0);
}

/** A bald head with its eyes: hair, hats and beards are made to fit it. */
export function bareFace(skin: Color, forehead = skin): Shape {
  return join(
    spine('0.81,0,0.34,0.3 0.92,0,0.54,0.48 1.17,0,0.53,0.46 1.32,0,0.32,0.28', [skin, skin, forehead], {
      square: 0.4,
      upright: true,
    }),
    eyes(0.115, 1.07, 0.22, 0.12, plum.deep, 84),
  );
}

function armOf({ skin, shirt, sleeves = shirt, shortSleeves }: Person): Shape {
  const cuff = shortSleeves ? '0.27,0.66,0,0.17' : '0.33,0.54,0.02,0.16';
  return limb(`0.17,0.79,0,0.14 ${cuff} 0.35,0.46,0.04,0.13 0.355,0.4,0.045,0.08`, [sleeves, skin, skin], {
    sides: 4,
    square: 0.8,
  });
}

function legOf({ skin, lower, skirt, bareLegs, boots }: Person): Shape {
  const boot = limb('0.115,0.075,-0.1,0.16,0.15 0.115,0.085,0.04,0.2,0.18 0.12,0.045,0.18,0.15,0.09', boots, {
    sides: 4,
    square: 1,
  });
  if (skirt) return boot;
  const [path, color] = bareLegs
    ? ['0.11,0.1,0,0.15 0.11,0.46,0,0.17', skin]
    : ['0.11,0.1,0,0.2 0.11,0.46,0,0.22', lower];
  return join(boot, limb(path, color, { sides: 5, upright: true }));
}

function walk(leftArm: number): Clip {
  return {
    name: 'walk',
    seconds: 0.64,
    pose: part => {
      const step = swing(part);
      return {
        body: { turn: [2, step * 5, swing(part, 0.25) * 2] },
        leftArm: { turn: [step * 22 * leftArm, 0, 0] },
        rightArm: { turn: [step * -22, 0, 0] },
        leftLeg: { turn: [step * -27, 0, 0] },
        rightLeg: { turn: [step * 27, 0, 0] },
      };
    },
  };
}

/** Lifts a hoe and lets it fall. */
export const hoeing: Clip = {
  name: 'work',
  seconds: 1.4,
  pose: part => {
    const up = (1 - Math.cos(part ** 1.6 * 2 * Math.PI)) / 2;
    const arm = (inwards: number): Pose => ({ turn: [-30 - up * 85, inwards, 0] });
    return { body: { turn: [24 - up * 30, 0, 0] }, leftArm: arm(-20), rightArm: arm(40) };
  },
};

const idle: Clip = {
  name: 'idle',
  seconds: 3,
  keys: 6,
  pose: part => ({ head: { turn: [hop(part, 0.5) * 6, swing(part) * 14, swing(part) * 3] } }),
};
