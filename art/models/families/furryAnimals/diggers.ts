// Small ones that live in burrows.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, tube } from '../../kit/forms';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import type { Shape } from '../../kit/shape';
import { furry, hopping } from './furry';
import { stripes } from './marks';
import { cheeks, smile } from './parts';

const { cloud, snow, ash, earth, sand, pink, stone, coral, wood } = palette;

const umber = '#9c8272';
const hare = '#d8b890';

export const diggers: readonly Model[] = [
  {
    key: 'qk_rabbit',
    build: () =>
      hopping(
        furry({
          coat: hare,
          socks: cloud.light,
          legs: { hip: 0.14, width: 0.1, hind: { width: 0.13, thigh: 1.9 } },
          body: { length: 0.5, width: 0.34, height: 0.34, rump: 1.1, chest: 0.8 },
          head: { at: [0.44, 0.24], skull: [0.36, 0.32, 0.3], muzzle: [0.16, 0.12, 0.04], muzzleColor: cloud.light },
          eye: [0.09, 0.03, 48],
          nose: [0.08, pink.mid],
          ear: tube(
            [
              [0, 0, 0, 0.07, 0.05],
              [0.03, 0.18, -0.03, 0.12, 0.05],
              [0.05, 0.36, -0.09, 0.04, 0.03],
            ],
            hare,
            { sides: 4 },
          ).paint((_, normal) => (normal[2] > 0.5 ? pink.light : undefined)),
          earAt: [0.07, 0.1, -0.04],
          tail: ball(0.16, 0.16, 0.16, cloud.light, 'rough').move(0, 0.3, -0.28),
          tailAt: [0.3, -0.24],
        }),
        0.14,
      ),
  },
  {
    key: 'qk_quokka',
    build: () =>
      hopping(
        furry({
          coat: earth.mid,
          markings: cheeks(sand.light),
          legs: { hip: 0.16, width: 0.1, hind: { width: 0.13, thigh: 1.9 } },
          body: { length: 0.48, width: 0.36, height: 0.38, rump: 1.1, chest: 0.84, chestUp: 0.05 },
          head: { at: [0.54, 0.24], skull: [0.38, 0.34, 0.32], muzzle: [0.2, 0.15, 0.09], muzzleColor: sand.light },
          eye: [0.085, 0.05, 48],
          nose: [0.1],
          ear: roundEar(0.13, earth.mid, pink.light),
          face: () => smile([0.085, -0.105, 0.26]),
          earAt: [0.12, 0.11, -0.02],
          tail: tailOf(
            [
              [0.24, -0.22, 0.1],
              [0.12, -0.4, 0.06],
              [0.06, -0.6, 0.03],
            ],
            earth.dark,
          ),
          tailAt: [0.24, -0.22],
        }),
        0.12,
      ),
  },
  {
    key: 'qk_wombat',
    build: () =>
      furry({
        coat: umber,
        legs: { hip: 0.16, width: 0.14 },
        body: { length: 0.66, width: 0.46, height: 0.42, rump: 1.06, chest: 1 },
        head: { at: [0.4, 0.38], skull: [0.42, 0.36, 0.34], muzzle: [0.26, 0.2, 0.08], muzzleColor: '#c4a88e' },
        eye: [0.075, 0.05, 48],
        face: () => ball(0.17, 0.12, 0.1, ash.light, 'rough').move(0, -0.02, 0.25),
        ear: roundEar(0.12, umber, earth.deep),
        earAt: [0.14, 0.12, -0.04],
        weight: 0.8,
      }),
  },
  {
    key: 'qk_tasmaniandevil',
    build: () =>
      furry({
        coat: ash.light,
        legs: { hip: 0.2, width: 0.11 },
        body: { length: 0.58, width: 0.36, height: 0.34, chest: 1.04, rump: 0.9 },
        head: { at: [0.46, 0.36], skull: [0.44, 0.36, 0.34], muzzle: [0.22, 0.17, 0.1] },
        eye: [0.08, 0.05, 48],
        nose: [0.1, pink.dark],
        extra: trunk => stripes(trunk, cloud.light, [-0.15, 0.16], ([, y]) => (y > 0.2 ? 0.06 : 0)),
        ear: roundEar(0.16, ash.light, coral.mid),
        earAt: [0.17, 0.1, -0.02],
        tail: tailOf(
          [
            [0.36, -0.24, 0.11],
            [0.3, -0.42, 0.1],
            [0.28, -0.56, 0.03],
          ],
          ash.light,
        ),
        tailAt: [0.36, -0.24],
      }),
  },
  {
    key: 'qk_snowweasel',
    build: () =>
      furry({
        coat: snow.light,
        legs: { hip: 0.12, width: 0.08 },
        body: { length: 0.72, width: 0.22, height: 0.2, rumpUp: 0.03, chestUp: 0.06 },
        head: { at: [0.42, 0.42], skull: [0.27, 0.22, 0.26], muzzle: [0.12, 0.1, 0.06] },
        eye: [0.065, 0.03, 48],
        nose: [0.07, pink.mid],
        ear: roundEar(0.1, snow.light, pink.light),
        earAt: [0.09, 0.06, -0.03],
        tail: tailOf(
          [
            [0.22, -0.32, 0.07],
            [0.24, -0.5, 0.07],
            [0.34, -0.66, 0.08],
            [0.42, -0.74, 0.03],
          ],
          snow.light,
          ash.light,
        ),
        tailAt: [0.22, -0.32],
      }),
  },
  {
    key: 'qk_armadillo',
    build: () =>
      furry({
        coat: stone.light,
        legs: { hip: 0.12, width: 0.09, colors: [coral.light, coral.light, coral.light] },
        body: { length: 0.5, width: 0.34, height: 0.3 },
        head: { at: [0.26, 0.44], skull: [0.22, 0.19, 0.24], muzzle: [0.09, 0.08, 0.16], muzzleColor: coral.light },
        eye: [0.055, 0.02, 48],
        ear: pointedEar(0.12, 0.18, coral.light, coral.mid).turnZ(-12),
        earAt: [0.06, 0.06, -0.02],
        extra: shell,
        tail: tailOf(
          [
            [0.16, -0.3, 0.1],
            [0.1, -0.48, 0.06],
            [0.06, -0.64, 0.02],
          ],
          wood.light,
        ),
        tailAt: [0.16, -0.3],
      }),
  },
];

/** Bands of armour that overlap like roof tiles. */
function shell(): Shape {
  return tube(
    [
      [0, 0.2, -0.36, 0.2, 0.16],
      [0, 0.24, -0.24, 0.42, 0.38],
      [0, 0.25, -0.09, 0.48, 0.44],
      [0, 0.25, -0.03, 0.42, 0.38],
      [0, 0.25, 0.03, 0.48, 0.44],
      [0, 0.25, 0.09, 0.42, 0.38],
      [0, 0.25, 0.15, 0.48, 0.44],
      [0, 0.24, 0.34, 0.3, 0.28],
    ],
    [wood.light, wood.light, wood.mid, wood.light, wood.mid, wood.light, wood.light],
  );
}
