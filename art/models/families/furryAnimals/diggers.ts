// Small ones that live in burrows.

import { palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball } from '../../kit/forms';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import { stripes } from '../../kit/marks';
import { type Furry, hops } from './furry';
import { cheeks, smile } from './parts';

const { cloud, snow, ash, earth, sand, pink, coral, wood } = palette;

const umber = '#b58a6a';
/**
 * Coat and ears are built separately and must agree, so the tone is kept in one place.
 */
const hare = '#d8b890';

/**
 * Descriptions for `furry`, built afresh at each call. Places on the head, such as `earAt` and
 * `face`, count from the skull's middle, while `extra` and `tail` use the coordinates of the whole
 * animal.
 */
export const diggers: Readonly<Record<string, () => Furry>> = {
  // The inside of the ear is found by where its faces look: those turned clearly to the front,
  // with a normal above 0.5 along z, become pink and the others keep the fur's tone.
  qk_rabbit: () => ({
    coat: hare,
    socks: cloud.light,
    legs: { hip: 0.14, width: 0.1, hind: { width: 0.13, thigh: 1.9 } },
    body: { length: 0.5, width: 0.34, height: 0.34, rump: 1.1, chest: 0.8 },
    head: { at: [0.44, 0.24], skull: [0.36, 0.32, 0.3], muzzle: [0.16, 0.12, 0.04], muzzleColor: cloud.light },
    eye: [0.09, 0.03, 48],
    nose: [0.08, pink.mid],
    ear: limb('0,0,0,0.07,0.05 0.03,0.18,-0.03,0.12,0.05 0.05,0.36,-0.09,0.04,0.03', hare, { sides: 4 }).paint(
      (_, normal) => (normal[2] > 0.5 ? pink.light : undefined),
    ),
    earAt: [0.07, 0.1, -0.04],
    tail: { shape: ball(0.16, 0.16, 0.16, cloud.light, 'rough').move(0, 0.3, -0.28), at: [0, 0.3, -0.24] },
    gait: hops,
  }),
  // `chestUp` lifts the foot of the neck as well: 0.16 + 0.42 * 0.28 gives 0.278 for the trunk,
  // and 0.05 more puts the neck at 0.328.
  qk_quokka: () => ({
    coat: earth.mid,
    markings: cheeks(sand.light),
    legs: { hip: 0.16, width: 0.11, hind: { width: 0.14, thigh: 1.9 } },
    body: { length: 0.46, width: 0.42, height: 0.42, rump: 1.1, chest: 0.84, chestUp: 0.05 },
    head: { at: [0.58, 0.2], skull: [0.46, 0.4, 0.34], muzzle: [0.22, 0.16, 0.07], muzzleColor: sand.light },
    eye: [0.1, 0.05, 52],
    nose: [0.11],
    ear: roundEar(0.15, earth.mid, pink.light),
    // `smile` is drawn one unit wide and then scaled, so at 0.18 its ends rise by 0.22 * 0.18,
    // about 0.04. The depth of 0.25 is just past the muzzle's end at 0.34 / 2 + 0.07 = 0.24.
    face: () => smile(0.18, -0.12, 0.25),
    earAt: [0.15, 0.13, -0.02],
    tail: tailOf('0.22,-0.22,0.12 0.1,-0.34,0.08 0.06,-0.44,0.03', earth.dark),
    gait: hops,
  }),
  // Thick legs stand closer together, so that they stay under the body: 0.5 - 0.16 * 1.2 leaves
  // 0.308 between their middles.
  qk_wombat: () => ({
    coat: umber,
    socks: wood.dark,
    legs: { hip: 0.16, width: 0.16, roll: 3 },
    body: { length: 0.6, width: 0.5, height: 0.46, rump: 1.06, chest: 1 },
    head: { at: [0.48, 0.32], skull: [0.56, 0.46, 0.36], muzzle: [0.3, 0.22, 0.08], muzzleColor: sand.shine },
    markings: cheeks(sand.light),
    eye: [0.11, 0.05, 56],
    nose: [0.2],
    face: () => smile(0.2, -0.16, 0.24),
    ear: roundEar(0.13, umber, sand.light),
    earAt: [0.19, 0.16, -0.04],
  }),
  qk_tasmaniandevil: () => ({
    coat: ash.light,
    legs: { hip: 0.18, width: 0.12 },
    body: { length: 0.52, width: 0.42, height: 0.38, chest: 1.04, rump: 0.9 },
    head: { at: [0.5, 0.3], skull: [0.5, 0.42, 0.36], muzzle: [0.24, 0.18, 0.08] },
    eye: [0.09, 0.05, 50],
    nose: [0.11, pink.mid],
    // The width is 0.07 above a height of 0.2 and 0 below it, which keeps the bands to the upper
    // part of the trunk. They are laid on the trunk and joined to it, so the coat beneath stays as
    // it is.
    extra: trunk => stripes(trunk, cloud.light, [-0.13, 0.14], ([, y]) => (y > 0.2 ? 0.07 : 0)),
    ear: roundEar(0.18, ash.light, coral.mid),
    earAt: [0.2, 0.12, -0.02],
    tail: tailOf('0.36,-0.2,0.12 0.34,-0.34,0.11 0.4,-0.46,0.03', ash.light),
  }),
  // The long trunk also sets the legs far apart, since `furry` takes their places from its length:
  // 0.68 * 0.3 = 0.204 to the front and 0.68 * 0.32 = 0.218 to the back.
  qk_snowweasel: () => ({
    coat: snow.light,
    legs: { hip: 0.1, width: 0.09 },
    body: { length: 0.68, width: 0.26, height: 0.24, rumpUp: 0.06, chestUp: 0.02 },
    head: { at: [0.44, 0.38], skull: [0.3, 0.23, 0.3], muzzle: [0.15, 0.12, 0.06] },
    eye: [0.075, 0.03, 50],
    nose: [0.08, pink.mid],
    ear: roundEar(0.1, snow.light, pink.light),
    earAt: [0.12, 0.05, -0.05],
    tail: tailOf('0.24,-0.3,0.09 0.26,-0.44,0.1 0.36,-0.54,0.12 0.5,-0.6,0.04', snow.light, ash.light),
  }),
  // The armour has eight points and seven colours, one for each stretch between two points. The
  // width grows to 0.58 and falls back to 0.5 within 0.04, and those short steps get the darker
  // wood. Adding a point calls for a colour at the same place in the list.
  qk_armadillo: () => ({
    coat: sand.light,
    legs: { hip: 0.12, width: 0.1, colors: [coral.light, coral.light, coral.light] },
    body: { length: 0.4, width: 0.4, height: 0.36 },
    head: { at: [0.26, 0.38], skull: [0.28, 0.24, 0.24], muzzle: [0.12, 0.1, 0.1], muzzleColor: coral.light },
    eye: [0.07, 0.02, 48],
    ear: pointedEar(0.14, 0.2, coral.light, coral.mid).turnZ(-12),
    earAt: [0.07, 0.08, -0.02],
    // Bands of armour that overlap like roof tiles.
    extra: () =>
      spine(
        '0.18,-0.34,0.24,0.2 0.26,-0.22,0.5,0.46 0.28,-0.09,0.58,0.54 0.28,-0.05,0.5,0.46 0.28,0.03,0.58,0.54 0.28,0.07,0.5,0.46 0.28,0.15,0.58,0.54 0.26,0.32,0.38,0.36',
        [wood.light, wood.light, wood.mid, wood.light, wood.mid, wood.light, wood.light],
      ),
    tail: tailOf('0.14,-0.3,0.12 0.06,-0.46,0.03', wood.light),
  }),
};
