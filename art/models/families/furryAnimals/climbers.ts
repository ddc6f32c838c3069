// Those that are at home in trees.

import { palette } from '../../../palette';
import { fin } from '../../kit/bodyParts';
import { type Clip, hop, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { pointedEar, roundEar } from '../../kit/fourLegged';
import { join } from '../../kit/shape';
import { laidOn } from '../../kit/surface';
import type { Furry } from './furry';
import { cheeks, ringedTail, smile } from './parts';

const { cloud, ash, steel, sand, wood } = palette;

/**
 * The coat and one of the tail's two ring colours share this tone, so the rings of the red panda
 * run on from its fur.
 */
const copper = '#d0562a';

/**
 * Each entry is a function, so its shapes are built only when somebody asks for that animal. That
 * is also why the sloth may name `crawls`, which is declared further down: the name is read after
 * the module has loaded. `furry` turns such a description into a figure.
 */
export const climbers: Readonly<Record<string, () => Furry>> = {
  qk_raccoon: () => ({
    coat: steel.mid,
    socks: ash.light,
    legs: { hip: 0.2, width: 0.12 },
    body: { length: 0.5, width: 0.38, height: 0.36 },
    head: {
      at: [0.52, 0.28],
      skull: [0.5, 0.38, 0.32],
      muzzle: [0.18, 0.15, 0.1],
      color: steel.light,
      muzzleColor: cloud.light,
    },
    // The thief's mask.
    markings: ([, , z], [, up]) => (z > 0.1 && up > -0.4 ? ash.light : undefined),
    eye: [0.09, 0.02, 54],
    nose: [0.09],
    ear: roundEar(0.13, steel.mid, cloud.light),
    earAt: [0.17, 0.11, -0.02],
    tail: ringedTail([0.34, -0.18], [0.22, 0.56], 56, [ash.light, steel.light]),
  }),
  // The ears lean by 18 degrees while their foot is still at the origin; `furry` then moves one to
  // `earAt` and mirrors it, so the other leans the opposite way.
  qk_redpanda: () => ({
    coat: copper,
    legs: { hip: 0.2, width: 0.13, colors: [ash.light, ash.light, ash.light] },
    body: { length: 0.52, width: 0.38, height: 0.36 },
    head: { at: [0.54, 0.28], skull: [0.5, 0.38, 0.32], muzzle: [0.18, 0.15, 0.07], muzzleColor: cloud.light },
    markings: cheeks(cloud.light),
    eye: [0.09, 0.02, 54],
    nose: [0.09],
    ear: pointedEar(0.18, 0.14, cloud.light).turnZ(-18),
    earAt: [0.17, 0.11, -0.02],
    tail: ringedTail([0.34, -0.18], [0.26, 0.64], 46, [copper, '#f6b070']),
  }),
  qk_koala: () => ({
    coat: steel.mid,
    legs: { hip: 0.18, width: 0.14 },
    body: { length: 0.48, width: 0.4, height: 0.4, rump: 1.04 },
    head: { at: [0.52, 0.24], skull: [0.46, 0.4, 0.34], muzzle: [0.2, 0.16, 0.03] },
    eye: [0.085, 0.05, 50],
    ear: roundEar(0.25, steel.mid, cloud.light),
    earAt: [0.25, 0.02, -0.02],
    // This takes the place of `nose`, whose ball is always wider than tall. It sits where `furry`
    // would put a nose, at half the skull's length plus the muzzle: 0.34 / 2 + 0.03 = 0.2.
    face: () => ball(0.14, 0.2, 0.12, ash.light, 'rough').move(0, -0.01, 0.2),
  }),
  // Lies with its legs spread, like somebody who would rather hang from a branch.
  qk_sloth: () => ({
    coat: '#b08a68',
    socks: '#8a6650',
    legs: {
      hip: 0.2,
      width: 0.13,
      fore: { spread: [0.7, 1.3] },
      hind: { spread: [0.7, -0.4] },
    },
    body: { length: 0.6, width: 0.38, height: 0.32 },
    head: {
      at: [0.46, 0.4],
      skull: [0.52, 0.46, 0.34],
      muzzle: [0.24, 0.16, 0.04],
      muzzleColor: sand.shine,
      faceColor: sand.light,
    },
    // Reaches just the faces that still have the coat's colour; those in `faceColor` or
    // `muzzleColor` are passed over.
    markings: ([, , z]) => (z > 0.06 ? sand.light : undefined),
    eye: [0.12, 0.03, 62],
    nose: [0.12],
    lookUp: 26,
    // The band starts from the eye's height, 0.03, and its direction points 28 degrees off the
    // front, which is 90 less the eye's turn of 62. Whoever moves the eye must move the band too.
    face: head =>
      join(
        smile(0.2, -0.13, 0.2),
        // The dark band that runs from each eye to the cheek.
        laidOn(
          head,
          [0, 0.03, 0],
          [0.47, 0, 0.88],
          fin('-0.07,0.05 -0.05,-0.05 0.08,-0.12 0.16,-0.1 0.07,0.06', [0, 0], 0.03, wood.dark).turnY(90),
        ).both(),
      ),
    gait: crawls,
  }),
};

/**
 * Bears the name of the walk, as `hops` does, but one round takes 2.4 seconds.
 */
const crawls: Clip = {
  name: 'walk',
  seconds: 2.4,
  pose: part => {
    // One swing drives the whole body. Both forelegs get the same turn about the upright axis,
    // which carries one forward and the other back, since they lie on opposite sides. The hind
    // legs turn the other way, so diagonal legs move together. The two `hop` calls are half a
    // round apart, so the forelegs lift in turn.
    const reach = swing(part);
    return {
      body: { turn: [0, reach * -4, reach * 4] },
      head: { turn: [0, reach * 8, 0] },
      leftForeleg: { turn: [hop(part, -0.25) * -16, reach * -22, 0] },
      rightForeleg: { turn: [hop(part, 0.25) * -16, reach * -22, 0] },
      leftHindleg: { turn: [0, reach * 14, 0] },
      rightHindleg: { turn: [0, reach * 14, 0] },
    };
  },
};
