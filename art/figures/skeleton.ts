// Who is only bones: a skull in place of a head, and ribs over a dark shirt.

import { limb, spine } from '../models/kit/bodyParts';
import { ball } from '../models/kit/forms';
import { eyes, pointedEar } from '../models/kit/fourLegged';
import { join, type Shape } from '../models/kit/shape';
import { palette } from '../palette';
import type { Person } from './person';
import { boneHeap } from './remains';

/**
 * Puts together figures of bone as plain records of shapes and colours. The cat goes through the
 * same function as the ordinary skeleton and changes nothing but the face, so clothes, limbs and
 * remains stay alike in both.
 */
const { brick, plum, sand } = palette;
const bone = sand.shine;

/**
 * Sleeves take the skin's colour, so that the arms look bare beside the dark shirt. A face left
 * out is built anew at each call.
 */
export function skeleton(face = skull()): Person {
  return {
    face,
    skin: bone,
    shirt: plum.dark,
    sleeves: bone,
    lower: brick.deep,
    boots: sand.light,
    limbs: 0.62,
    worn: [ribs()],
    falls: 'heap',
    remains: boneHeap(),
  };
}

/** A cat of whom only bones are left. */
export function catSkeleton(): Person {
  return skeleton(join(skull(), pointedEar(0.26, 0.32, bone, sand.dark).move(0.17, 1.2, 0).both()));
}

export function skull(): Shape {
  return join(
    spine('0.84,0.03,0.3,0.3 0.93,0.02,0.4,0.4 1.0,0,0.52,0.48 1.2,-0.01,0.56,0.52 1.33,-0.02,0.3,0.3', bone, {
      square: 0.3,
      upright: true,
    }),
    eyes(0.125, 1.09, 0.2, 0.17, plum.deep, 84),
    ball(0.11, 0.1, 0.08, plum.deep, 'gem').move(0, 0.98, 0.25),
    [-0.09, 0, 0.09].map(x => limb(`${x},0.83,0.19,0.05 ${x},0.9,0.22,0.05`, plum.mid, { sides: 4 })),
  );
}

/**
 * Each hoop is 0.055 high and they start 0.11 apart: the lowest ends at 0.605, the next begins at
 * 0.66, and the shirt shows between.
 */
export function ribs(): Shape {
  return join(
    [0.55, 0.66, 0.77].map(y =>
      spine(`${y},0,0.46,0.37 ${y + 0.055},0,0.46,0.37`, bone, { upright: true, square: 0.4 }),
    ),
  );
}
