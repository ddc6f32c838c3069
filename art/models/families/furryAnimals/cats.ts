// Cats, small and large.

import { palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import { spots, stripes } from '../../kit/marks';
import { join } from '../../kit/shape';
import type { Furry } from './furry';
import { cheeks, scarf } from './parts';

const { cloud, ash, pink, orange, yellow, blue } = palette;

/**
 * Each entry is a function, so ears and tails are not built when the module loads. Every tail path
 * begins a little inside the rear of the trunk, for the first cat at z = −0.2 with a body 0.5
 * long, so that no gap shows at its root.
 */
export const cats: Readonly<Record<string, () => Furry>> = {
  qk_cat: () => ({
    coat: orange.light,
    socks: cloud.light,
    legs: { hip: 0.2, width: 0.11 },
    body: { length: 0.5, width: 0.28, height: 0.28 },
    head: { at: [0.52, 0.26], skull: [0.48, 0.38, 0.34], muzzle: [0.2, 0.14, 0.05], muzzleColor: cloud.light },
    eye: [0.115, 0.03, 58],
    nose: [0.09, pink.mid],
    ear: pointedEar(0.18, 0.17, orange.light, pink.light).turnZ(-10),
    earAt: [0.14, 0.12, -0.03],
    // The callback gives the stripe's width at a point: 0.03 above y = 0.16 and 0 below it, which
    // keeps the stripes on top of the head.
    face: head => stripes(head, orange.dark, [0.02, 0.08], ([, y]) => (y > 0.16 ? 0.03 : 0)),
    // The same way, the trunk's stripes fade out at y = 0.34 and leave the belly plain.
    extra: trunk =>
      join(
        stripes(trunk, orange.dark, [-0.16, -0.02], ([, y]) => (y > 0.34 ? 0.05 : 0)),
        scarf(blue.mid, [0.28, 0.18], 0.32),
      ),
    tail: tailOf('0.34,-0.2,0.08 0.42,-0.34,0.08 0.6,-0.36,0.08 0.72,-0.28,0.05', orange.light, cloud.light),
  }),
  qk_cheetah: () => ({
    coat: yellow.mid,
    legs: { hip: 0.46, width: 0.13, sides: 4 },
    body: { length: 0.8, width: 0.32, height: 0.32, chest: 1.06 },
    head: { at: [0.84, 0.44], skull: [0.42, 0.36, 0.32], muzzle: [0.19, 0.15, 0.06], muzzleColor: cloud.light },
    eye: [0.095, 0.04, 54],
    nose: [0.08],
    ear: roundEar(0.13, yellow.mid, ash.shine),
    earAt: [0.14, 0.1, -0.02],
    // Tears below the eyes.
    face: () => limb('0.115,0,0.16,0.035 0.085,-0.1,0.21,0.025', ash.light, { sides: 3 }).both(),
    // The test leaves out faces that point clearly downwards, so the belly has no spots, and stops
    // at 0.34 to either end of a body that is 0.8 long.
    extra: trunk => spots(trunk, ash.light, 0.11, ([, , z], [, y]) => y > -0.2 && Math.abs(z) < 0.34),
    tail: tailOf('0.62,-0.34,0.08 0.52,-0.52,0.08 0.6,-0.7,0.09 0.8,-0.74,0.06', yellow.mid, ash.light, 4),
  }),
  qk_tiger: () => ({
    coat: orange.mid,
    legs: { hip: 0.38, width: 0.2, sides: 4 },
    body: { length: 0.9, width: 0.46, height: 0.44, chest: 1.04 },
    head: { at: [0.8, 0.5], skull: [0.56, 0.46, 0.38], muzzle: [0.29, 0.21, 0.09], muzzleColor: cloud.light },
    markings: cheeks(cloud.light),
    eye: [0.1, 0.05, 54],
    nose: [0.11, pink.mid],
    ear: roundEar(0.16, ash.light, cloud.light),
    earAt: [0.18, 0.15, -0.02],
    // Five stripes along the back, each given by its z and limited to heights above 0.46.
    extra: trunk => stripes(trunk, ash.light, [-0.28, -0.18, -0.04, 0.08, 0.22], ([, y]) => (y > 0.46 ? 0.07 : 0)),
    face: head => stripes(head, ash.light, [0.01, 0.08], ([, y]) => (y > 0.18 ? 0.04 : 0)),
    tail: tailOf('0.56,-0.4,0.11 0.48,-0.58,0.11 0.58,-0.76,0.11 0.8,-0.78,0.08', orange.mid, ash.light, 4),
  }),
};
