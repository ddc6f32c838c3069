// Those that walk in a way of their own: the gorilla on its knuckles, the kangaroo in leaps.

import { palette } from '../../../palette';
import type { Clip, Figure, Model } from '../../kit/figure';
import { ball, tube } from '../../kit/forms';
import { headOf, pointedEar, roundEar } from '../../kit/fourLegged';
import { withoutHidden } from '../../kit/hidden';
import { join } from '../../kit/shape';
import { beast, centred } from './beast';

/**
 * Describes a gorilla and a kangaroo as models that are built on request. The gorilla is a set of
 * measurements passed to `beast`; the kangaroo is put together here from tubes, whose points give
 * x, y, z, a width and at times a height. Its four parts are tagged with joints, and its two clips
 * move those joints by name. The leap reads its poses from a table of eight, while the look about
 * is a plain sine.
 */
const { ash, sand, steel, pink } = palette;

const fur = '#5f596c';
const roo = '#c98d58';

export const upright: readonly Model[] = [
  {
    key: 'qk_gorilla',
    build: () =>
      beast({
        coat: fur,
        weight: 0.9,
        torso: {
          y: 0.74,
          length: 0.84,
          width: 0.68,
          height: 0.6,
          chest: 1.25,
          rump: 0.84,
          chestUp: 0.14,
          rumpUp: -0.14,
        },
        legs: {
          hip: 0.4,
          width: 0.24,
          apart: 0.5,
          front: 0.3,
          back: -0.24,
          foot: 'paw',
          colors: [fur, fur, ash.mid],
          fore: { hip: 0.84, width: 0.26, thigh: 1.5, foot: 'hoof' },
          swing: 22,
        },
        head: {
          at: [1.16, 0.5],
          skull: [0.46, 0.6, 0.42],
          muzzle: [0.36, 0.32, 0.12],
          drop: [0.1, 0.14],
          muzzleColor: '#a58c80',
          neck: { from: [0.9, 0.24], widths: [0.56, 0.42] },
          eye: { size: 0.08, up: 0.04, ahead: 0.06, turn: 65 },
        },
        tail: [
          [0.6, -0.34, 0.1],
          [0.58, -0.4, 0.04],
        ],
        onHead: roundEar(0.12, '#a58c80').move(0.23, 1.16, 0.46).both(),
        // The first argument is the place and the second the way the surface faces. Limiting it to
        // the body joint keeps the paler colour off head and arms, even where they face up.
        paint: ([, , z], [, up], { joint }) => (joint === 'body' && up > 0.4 && z < 0.2 ? steel.light : undefined),
      }),
  },
  { key: 'qk_kangaroo', build: kangaroo },
];

function kangaroo(): Figure {
  // An `ahead` above 0.55 means facing within about 57 degrees of straight forward, which gives
  // the pale chest and belly a soft edge at the flanks. The arms take two colours, one for each
  // stretch, so they darken from the elbow down.
  const body = join(
    tube(
      [
        [0, 0.34, -0.26, 0.34],
        [0, 0.46, -0.14, 0.52],
        [0, 0.68, 0.04, 0.48],
        [0, 0.92, 0.2, 0.34],
        [0, 1.12, 0.28, 0.22],
      ],
      roo,
    ).paint((_, [, , ahead]) => (ahead > 0.55 ? sand.light : undefined)),
    // The young one looks out of its pouch.
    tube(
      [
        [0, 0.44, 0.16, 0.26],
        [0, 0.58, 0.24, 0.34],
      ],
      sand.light,
      { sides: 6 },
    ),
    ball(0.24, 0.22, 0.26, '#e0aa70', 'rough').move(0, 0.68, 0.36),
    pointedEar(0.08, 0.18, '#e0aa70').turnZ(-20).move(0.07, 0.75, 0.34).both(),
    ball(0.05, 0.06, 0.05, ash.deep, 'gem').move(0.07, 0.7, 0.47).both(),
    tube(
      [
        [0.16, 0.92, 0.24, 0.12],
        [0.2, 0.76, 0.4, 0.09],
        [0.17, 0.72, 0.5, 0.08],
      ],
      [roo, '#a06c48'],
      { sides: 4 },
    ).both(),
  );
  const head = join(
    headOf({
      at: [1.24, 0.36],
      skull: [0.3, 0.32, 0.34],
      muzzle: [0.19, 0.19, 0.14],
      color: roo,
      noseColor: ash.mid,
      eye: { size: 0.09, up: 0.03, ahead: 0.08, turn: 15 },
    }),
    pointedEar(0.13, 0.32, roo, pink.shine).turnZ(-14).move(0.09, 1.34, 0.3).both(),
  );
  // One leg, doubled later by `both`. It bends forward to z 0.06 at the knee and back to -0.14 at
  // the heel, where the long foot takes over and runs from z -0.2 to 0.36.
  const leg = join(
    tube(
      [
        [0.24, 0.56, -0.08, 0.2, 0.3],
        [0.25, 0.36, 0.06, 0.2, 0.26],
        [0.25, 0.1, -0.14, 0.1],
      ],
      roo,
      { sides: 5 },
    ),
    tube(
      [
        [0.25, 0.055, -0.2, 0.13, 0.13],
        [0.25, 0.045, 0.36, 0.17, 0.1],
      ],
      '#a06c48',
      { sides: 4 },
    ),
  );
  // The first point is also where the tail's joint sits, so the tail swings from its root and
  // doesn't come away from the body.
  const tail = tube(
    [
      [0, 0.4, -0.28, 0.26],
      [0, 0.16, -0.62, 0.16],
      [0, 0.06, -1.1, 0.07],
    ],
    roo,
    { sides: 5 },
  );
  // Each part is tagged before the join, as a joint name is all that ties a shape to its movement.
  // The other joints have the body as parent, so lifting the body in the leap carries the whole
  // animal.
  return centred({
    shape: withoutHidden(join(body.on('body'), head.on('head'), leg.both().on('legs'), tail.on('tail'))),
    joints: {
      body: { at: [0, 0.5, 0] },
      head: { at: [0, 1.1, 0.28], parent: 'body' },
      legs: { at: [0, 0.48, -0.06], parent: 'body' },
      tail: { at: [0, 0.4, -0.28], parent: 'body' },
    },
    clips: [leap, lookAbout],
  });
}

/** The leap by eighths: how high, and how far body, legs and tail are turned. */
const leaps: readonly (readonly [lift: number, lean: number, legs: number, tail: number])[] = [
  [0, 8, -10, -4],
  [0.11, 4, 22, 4],
  [0.2, -2, 46, 12],
  [0.3, 0, 38, 14],
  [0.34, 4, 10, 10],
  [0.29, 8, -16, 6],
  [0.17, 11, -28, 0],
  [0.04, 12, -24, -4],
];

const leap: Clip = {
  name: 'walk',
  seconds: 1,
  pose: part => {
    // Takes the nearest eighth: part 0.5 gives row 4, the top of the leap at 0.34, and part 0.95
    // rounds to 8, which the remainder turns back into row 0, so the end meets the start. The
    // zeros stand in when no row is found, as for a negative part.
    const [lift, lean, legs, tail] = leaps[Math.round(part * 8) % 8] ?? [0, 0, 0, 0];
    // Legs and tail are given as seen from outside, so the body's lean is taken off. In the third
    // row, lean -2 and legs 46 make a turn of 48 at the joint.
    return {
      body: { move: [0, lift, 0], turn: [lean, 0, 0] },
      head: { turn: [-lean, 0, 0] },
      legs: { turn: [legs - lean, 0, 0] },
      tail: { turn: [tail - lean, 0, 0] },
    };
  },
};

const lookAbout: Clip = {
  name: 'idle',
  seconds: 3,
  // The sine is 0 at both ends, so the clip repeats without a jerk; the head is turned 24 at a
  // quarter and -24 at three quarters.
  pose: part => ({ head: { turn: [0, Math.sin(part * 2 * Math.PI) * 24, 0] } }),
};
