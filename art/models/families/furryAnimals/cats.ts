// Cats, small and large.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { tube } from '../../kit/forms';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import { join } from '../../kit/shape';
import { furry } from './furry';
import { spots, stripes } from './marks';
import { cheeks, scarf } from './parts';

const { cloud, ash, pink, orange, yellow, blue } = palette;

export const cats: readonly Model[] = [
  {
    key: 'qk_cat',
    build: () =>
      furry({
        coat: orange.light,
        socks: cloud.light,
        legs: { hip: 0.2, width: 0.11 },
        body: { length: 0.5, width: 0.28, height: 0.28 },
        head: { at: [0.52, 0.26], skull: [0.48, 0.38, 0.34], muzzle: [0.2, 0.14, 0.05], muzzleColor: cloud.light },
        eye: [0.115, 0.03, 58],
        nose: [0.09, pink.mid],
        ear: pointedEar(0.18, 0.17, orange.light, pink.light).turnZ(-10),
        earAt: [0.14, 0.12, -0.03],
        face: head => stripes(head, orange.dark, [0.02, 0.08], ([, y]) => (y > 0.16 ? 0.03 : 0)),
        extra: trunk =>
          join(
            stripes(trunk, orange.dark, [-0.16, -0.02], ([, y]) => (y > 0.34 ? 0.05 : 0)),
            scarf(blue.mid, [0.28, 0.18], 0.32),
          ),
        tail: tailOf(
          [
            [0.34, -0.2, 0.08],
            [0.42, -0.34, 0.08],
            [0.6, -0.36, 0.08],
            [0.72, -0.28, 0.05],
          ],
          orange.light,
          cloud.light,
        ),
        tailAt: [0.34, -0.2],
      }),
  },
  {
    key: 'qk_cheetah',
    build: () =>
      furry({
        coat: yellow.mid,
        legs: { hip: 0.48, width: 0.12, sides: 4 },
        body: { length: 0.86, width: 0.3, height: 0.3, chest: 1.06 },
        head: { at: [0.8, 0.48], skull: [0.36, 0.32, 0.3], muzzle: [0.16, 0.13, 0.07], muzzleColor: cloud.light },
        eye: [0.085, 0.04, 54],
        nose: [0.07],
        ear: roundEar(0.11, yellow.mid, ash.shine),
        earAt: [0.12, 0.09, -0.02],
        face: () =>
          tube(
            [
              [0.1, 0.0, 0.15, 0.03],
              [0.075, -0.09, 0.2, 0.02],
            ],
            ash.light,
            { sides: 3 },
          ).both(),
        extra: trunk => spots(trunk, ash.light, 0.11, ([, , z], [, y]) => y > -0.2 && Math.abs(z) < 0.36),
        tail: tailOf(
          [
            [0.62, -0.38, 0.07],
            [0.46, -0.6, 0.07],
            [0.5, -0.84, 0.08],
            [0.6, -0.98, 0.06],
          ],
          yellow.mid,
          ash.light,
          4,
        ),
        tailAt: [0.62, -0.38],
      }),
  },
  {
    key: 'qk_tiger',
    build: () =>
      furry({
        coat: orange.mid,
        legs: { hip: 0.38, width: 0.2, sides: 4 },
        body: { length: 0.96, width: 0.44, height: 0.42, chest: 1.04 },
        head: { at: [0.78, 0.54], skull: [0.54, 0.44, 0.38], muzzle: [0.28, 0.2, 0.1], muzzleColor: cloud.light },
        markings: cheeks(cloud.light),
        eye: [0.1, 0.05, 54],
        nose: [0.11, pink.mid],
        ear: roundEar(0.16, ash.light, cloud.light),
        earAt: [0.17, 0.14, -0.02],
        extra: trunk => stripes(trunk, ash.light, [-0.3, -0.19, -0.04, 0.09, 0.23], ([, y]) => (y > 0.46 ? 0.07 : 0)),
        face: head => stripes(head, ash.light, [0.01, 0.08], ([, y]) => (y > 0.18 ? 0.04 : 0)),
        tail: tailOf(
          [
            [0.56, -0.44, 0.1],
            [0.42, -0.64, 0.1],
            [0.48, -0.84, 0.1],
            [0.6, -0.94, 0.08],
          ],
          orange.mid,
          ash.light,
          4,
        ),
        tailAt: [0.56, -0.44],
      }),
  },
];
