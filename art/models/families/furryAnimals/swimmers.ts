// Those that live by the water.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, tube } from '../../kit/forms';
import { roundEar, tailOf } from '../../kit/fourLegged';
import { join } from '../../kit/shape';
import { furry } from './furry';

const { cloud, ash, earth, sand, wood, orange, yellow } = palette;

const umber = '#85583f';

export const swimmers: readonly Model[] = [
  {
    key: 'qk_beaver',
    build: () =>
      furry({
        coat: wood.mid,
        socks: ash.light,
        legs: { hip: 0.16, width: 0.12 },
        body: { length: 0.54, width: 0.42, height: 0.4, rump: 1.1, chest: 0.9 },
        head: { at: [0.46, 0.32], skull: [0.4, 0.34, 0.32], muzzle: [0.24, 0.18, 0.08], muzzleColor: earth.light },
        eye: [0.08, 0.05, 48],
        nose: [0.12],
        ear: roundEar(0.12, wood.dark, wood.dark),
        earAt: [0.14, 0.1, -0.04],
        face: () => box(0.1, 0.08, 0.03, cloud.shine).move(0, -0.2, 0.21),
        tail: join(
          tube(
            [
              [0, 0.18, -0.24, 0.16, 0.1],
              [0, 0.13, -0.4, 0.34, 0.05],
              [0, 0.12, -0.7, 0.4, 0.05],
              [0, 0.12, -0.88, 0.2, 0.04],
            ],
            ash.shine,
            { sides: 6 },
          ),
        ),
        tailAt: [0.16, -0.24],
      }),
  },
  {
    key: 'qk_platypus',
    build: () =>
      furry({
        coat: earth.dark,
        legs: { hip: 0.1, width: 0.1, colors: [earth.dark, orange.mid, orange.mid] },
        body: { length: 0.62, width: 0.38, height: 0.26 },
        head: { at: [0.26, 0.4], skull: [0.32, 0.24, 0.28], muzzle: [0.16, 0.08, 0.04] },
        eye: [0.07, 0.05, 48],
        face: () =>
          tube(
            [
              [0, -0.04, 0.1, 0.18, 0.1],
              [0, -0.05, 0.2, 0.26, 0.07],
              [0, -0.05, 0.34, 0.28, 0.06],
              [0, -0.05, 0.4, 0.16, 0.04],
            ],
            yellow.dark,
            { sides: 8 },
          ),
        tail: tube(
          [
            [0, 0.18, -0.26, 0.2, 0.12],
            [0, 0.14, -0.42, 0.28, 0.08],
            [0, 0.12, -0.6, 0.24, 0.06],
            [0, 0.12, -0.68, 0.12, 0.04],
          ],
          earth.deep,
          { sides: 6 },
        ),
        tailAt: [0.18, -0.26],
      }),
  },
  {
    key: 'qk_seaotter',
    build: () =>
      furry({
        coat: umber,
        legs: { hip: 0.11, width: 0.11 },
        body: { length: 0.78, width: 0.36, height: 0.3, chestUp: 0.05 },
        head: {
          at: [0.4, 0.46],
          skull: [0.38, 0.3, 0.3],
          muzzle: [0.22, 0.15, 0.06],
          muzzleColor: cloud.light,
        },
        markings: ([, , z], [, up]) => (z > 0.08 || up < 0.2 ? sand.light : undefined),
        eye: [0.08, 0.03, 48],
        nose: [0.12],
        ear: ball(0.1, 0.1, 0.06, umber, 'gem'),
        earAt: [0.16, 0.06, -0.02],
        tail: tailOf(
          [
            [0.22, -0.3, 0.18],
            [0.14, -0.5, 0.13],
            [0.1, -0.72, 0.05],
          ],
          umber,
        ),
        tailAt: [0.22, -0.3],
      }),
  },
];
