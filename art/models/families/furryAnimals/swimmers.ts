// Those that live by the water.

import { palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball, box } from '../../kit/forms';
import { roundEar, tailOf } from '../../kit/fourLegged';
import type { Furry } from './furry';
import { cheeks } from './parts';

const { cloud, ash, earth, sand, wood, orange, yellow } = palette;

const umber = '#a8683f';

/**
 * Descriptions for `furry`. The flat tails are spines whose points give height, depth, width and
 * thickness; their `at` lies close to the first point, where the tail meets the body.
 */
export const swimmers: Readonly<Record<string, () => Furry>> = {
  // The tail widens to 0.48 while it stays 0.06 thick, which makes it a paddle.
  qk_beaver: () => ({
    coat: wood.mid,
    socks: ash.light,
    legs: { hip: 0.15, width: 0.13 },
    body: { length: 0.48, width: 0.46, height: 0.44, rump: 1.1, chest: 0.9 },
    head: { at: [0.5, 0.24], skull: [0.46, 0.38, 0.32], muzzle: [0.26, 0.19, 0.06], muzzleColor: earth.light },
    eye: [0.1, 0.05, 50],
    nose: [0.13],
    ear: roundEar(0.13, wood.dark, wood.dark),
    earAt: [0.17, 0.13, -0.04],
    // The teeth hang from -0.12 down to -0.22. At depth 0.19 they stand a little behind the
    // muzzle's end, 0.32 / 2 + 0.06 = 0.22.
    face: () => box(0.12, 0.1, 0.03, cloud.shine).move(0, -0.22, 0.19),
    tail: {
      shape: spine('0.18,-0.2,0.18,0.1 0.13,-0.32,0.4,0.06 0.16,-0.54,0.48,0.06 0.2,-0.68,0.26,0.05', ash.shine, {
        sides: 6,
      }),
      at: [0, 0.16, -0.2],
    },
  }),
  // Without `nose` and `ear`, `furry` adds neither; the bill takes up the front of the face.
  qk_platypus: () => ({
    coat: earth.dark,
    legs: { hip: 0.1, width: 0.12, colors: [earth.dark, orange.mid, orange.mid] },
    body: { length: 0.5, width: 0.44, height: 0.32 },
    head: { at: [0.32, 0.3], skull: [0.38, 0.3, 0.28], muzzle: [0.2, 0.1, 0.04] },
    eye: [0.09, 0.06, 50],
    // Starts at depth 0.1, inside the head, so that no gap shows, and ends at 0.36, twice as far
    // out as the muzzle's 0.18.
    face: () => spine('-0.05,0.1,0.24,0.12 -0.06,0.2,0.34,0.09 -0.06,0.31,0.36,0.08 -0.06,0.36,0.22,0.05', yellow.dark),
    tail: {
      shape: spine('0.18,-0.2,0.24,0.14 0.15,-0.34,0.36,0.1 0.16,-0.48,0.32,0.08 0.18,-0.56,0.16,0.05', earth.deep, {
        sides: 6,
      }),
      at: [0, 0.18, -0.2],
    },
  }),
  // The ears are plain balls, mirrored like any other ear. The muzzle is lighter than the cheeks
  // and keeps its tone, since markings repaint only what has the coat's colour.
  qk_seaotter: () => ({
    coat: umber,
    socks: wood.dark,
    legs: { hip: 0.12, width: 0.12 },
    body: { length: 0.66, width: 0.36, height: 0.32, chestUp: 0.08, belly: sand.light },
    head: { at: [0.54, 0.32], skull: [0.52, 0.42, 0.34], muzzle: [0.3, 0.18, 0.06], muzzleColor: cloud.shine },
    markings: cheeks(sand.shine),
    eye: [0.11, 0.05, 54],
    nose: [0.15],
    ear: ball(0.13, 0.13, 0.08, wood.dark, 'gem'),
    earAt: [0.23, 0.1, -0.02],
    // One whisker on each side. It starts within the muzzle, whose half width is 0.15, and thins
    // out to 0.27, just past the skull's side at 0.26.
    face: () => limb('0.1,-0.1,0.2,0.03 0.27,-0.07,0.18,0.01', cloud.shine, { sides: 3 }).both(),
    tail: tailOf('0.22,-0.24,0.24 0.12,-0.42,0.2 0.1,-0.62,0.17 0.1,-0.74,0.09', umber),
  }),
};
