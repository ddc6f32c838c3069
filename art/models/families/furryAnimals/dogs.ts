// Foxes, wolves and dogs: their colours, ears and tails tell them apart.

import { palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { box } from '../../kit/forms';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import { spots } from '../../kit/marks';
import { join } from '../../kit/shape';
import type { Furry } from './furry';
import { cheeks, scarf } from './parts';

const { cloud, snow, ash, steel, earth, sand, red, wood, stone, coral } = palette;

/**
 * Coat, ears and tail of the fox take this same tone.
 */
const rust = '#f0752a';
const slate = '#8d94b0';

/**
 * Descriptions for `furry`, which fills in what an entry leaves out: `back` and `socks` fall back
 * to the coat, and the face looks up by 8 degrees. An entry that gives `legs.colors` replaces the
 * three leg colours altogether, so `socks` would then have no effect on the legs.
 */
export const dogs: Readonly<Record<string, () => Furry>> = {
  // The nose follows from skull and muzzle: its height is 0.15 * 0.34 - 0.37 * 0.2 = -0.023 and
  // its depth 0.32 / 2 + 0.14 = 0.3, the very end of the muzzle. A longer muzzle takes the nose
  // along.
  qk_fox: () => ({
    coat: rust,
    socks: ash.light,
    legs: { hip: 0.26, width: 0.11 },
    body: { length: 0.56, width: 0.32, height: 0.32 },
    head: { at: [0.6, 0.3], skull: [0.46, 0.37, 0.32], muzzle: [0.18, 0.15, 0.14], muzzleColor: cloud.light },
    markings: cheeks(cloud.light),
    eye: [0.095, 0.04, 52],
    nose: [0.1],
    ear: pointedEar(0.17, 0.24, rust, ash.light).turnZ(-12),
    earAt: [0.14, 0.11, -0.04],
    tail: tailOf('0.4,-0.2,0.1 0.46,-0.36,0.26 0.62,-0.48,0.3 0.86,-0.56,0.03', rust, cloud.light, 6),
  }),
  // With neither markings nor a muzzle colour, the head is all coat; darker snow in the ears and
  // on the tail has to set the parts off.
  qk_arcticfox: () => ({
    coat: snow.light,
    legs: { hip: 0.2, width: 0.11 },
    body: { length: 0.52, width: 0.38, height: 0.35 },
    head: { at: [0.52, 0.28], skull: [0.5, 0.37, 0.3], muzzle: [0.15, 0.13, 0.13] },
    eye: [0.09, 0.03, 52],
    nose: [0.1],
    ear: pointedEar(0.18, 0.15, snow.light, snow.dark).turnZ(-16),
    earAt: [0.16, 0.12, -0.02],
    tail: tailOf('0.34,-0.18,0.14 0.42,-0.34,0.32 0.58,-0.46,0.34 0.82,-0.54,0.05', snow.light, snow.mid, 6),
  }),
  // `back` colours only trunk faces that look up by more than 0.3, so the ears have to name the
  // dark steel themselves. The neck runs from height 0.556 to the head's 0.82 and ends a fifth of
  // the skull's length behind its middle, which hides the joint.
  qk_wolf: () => ({
    coat: slate,
    back: steel.dark,
    legs: { hip: 0.4, width: 0.14, colors: [stone.light, stone.light, stone.light] },
    body: { length: 0.8, width: 0.38, height: 0.38, chest: 1.26, chestUp: 0.05 },
    head: { at: [0.82, 0.46], skull: [0.5, 0.4, 0.36], muzzle: [0.21, 0.18, 0.18], muzzleColor: stone.shine },
    markings: cheeks(stone.shine),
    eye: [0.09, 0.04, 52],
    nose: [0.11],
    ear: pointedEar(0.14, 0.2, steel.dark, ash.light).turnZ(-10),
    earAt: [0.15, 0.13, -0.04],
    tail: tailOf('0.56,-0.34,0.1 0.46,-0.48,0.2 0.28,-0.56,0.2 0.12,-0.56,0.03', slate, steel.dark),
  }),
  // Cheeks and muzzle share one tone, so the lower face reads as a single light patch.
  qk_coyote: () => ({
    coat: sand.dark,
    back: earth.dark,
    legs: { hip: 0.38, width: 0.1 },
    body: { length: 0.66, width: 0.3, height: 0.3 },
    head: { at: [0.74, 0.36], skull: [0.4, 0.33, 0.3], muzzle: [0.15, 0.13, 0.17], muzzleColor: sand.light },
    markings: cheeks(sand.light),
    eye: [0.085, 0.04, 52],
    nose: [0.09],
    ear: pointedEar(0.17, 0.28, earth.dark, sand.light).turnZ(-16),
    earAt: [0.12, 0.09, -0.04],
    tail: tailOf('0.5,-0.28,0.08 0.4,-0.4,0.16 0.24,-0.48,0.16 0.1,-0.5,0.02', sand.dark, ash.light),
  }),
  // The ear's path falls from its foot to 0.26 below it, so it hangs where the other dogs' ears
  // stand up.
  qk_dog: () => ({
    coat: earth.light,
    socks: cloud.light,
    legs: { hip: 0.24, width: 0.13 },
    body: { length: 0.56, width: 0.32, height: 0.32 },
    head: { at: [0.6, 0.28], skull: [0.46, 0.4, 0.36], muzzle: [0.22, 0.18, 0.12], muzzleColor: cloud.light },
    eye: [0.105, 0.05, 56],
    nose: [0.12],
    ear: limb('-0.02,0,0,0.05,0.14 0.08,-0.06,0,0.06,0.2 0.08,-0.26,0.02,0.04,0.14', wood.mid, { sides: 4 }),
    earAt: [0.17, 0.14, -0.02],
    // Tilted at the origin first and moved afterwards; the other way round, the turn would swing
    // it about the skull's middle.
    face: () => box(0.08, 0.02, 0.09, coral.mid).turnX(30).move(0, -0.17, 0.26),
    // Height 0.34 and depth 0.2 are nearly the foot of the neck, which `furry` puts at 0.33 and
    // 0.2. Being part of the body, the scarf does not turn with the head.
    extra: () => scarf(red.mid, [0.34, 0.2], 0.36),
    tail: tailOf('0.38,-0.22,0.1 0.52,-0.34,0.1 0.66,-0.32,0.05', earth.light, cloud.light),
  }),
  // A raised chest and a lowered rump make the back slope down to the hind legs.
  qk_hyena: () => ({
    coat: sand.dark,
    legs: { hip: 0.4, width: 0.14, sides: 4, colors: [sand.dark, sand.dark, ash.light] },
    body: { length: 0.78, width: 0.36, height: 0.36, chest: 1.1, rump: 0.84, chestUp: 0.1, rumpUp: -0.07 },
    head: { at: [0.84, 0.46], skull: [0.4, 0.34, 0.32], muzzle: [0.22, 0.2, 0.16], muzzleColor: ash.shine },
    eye: [0.08, 0.05, 50],
    nose: [0.09, ash.dark],
    ear: roundEar(0.16, earth.dark, ash.shine),
    earAt: [0.15, 0.1, -0.04],
    // Spots go to faces that look sideways, not to those that look well down, and stop at 0.32
    // from the middle, short of the trunk's half length of 0.39. The mane tapers from 0.24 high at
    // the neck to 0.08 behind the shoulders.
    extra: trunk =>
      join(
        spots(trunk, earth.deep, 0.11, ([, , z], [x, y]) => Math.abs(x) > 0.5 && y > -0.2 && Math.abs(z) < 0.32),
        spine('0.8,0.36,0.1,0.24 0.76,0.14,0.12,0.2 0.64,-0.16,0.04,0.08', earth.deep, { sides: 4 }),
      ),
    tail: tailOf('0.52,-0.36,0.07 0.34,-0.46,0.06 0.22,-0.48,0.12', sand.dark, ash.light, 4),
  }),
};
