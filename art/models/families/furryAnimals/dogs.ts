// Foxes, wolves and dogs: their colours, ears and tails tell them apart.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { box, tube } from '../../kit/forms';
import { pointedEar, roundEar, tailOf } from '../../kit/fourLegged';
import { join } from '../../kit/shape';
import { furry } from './furry';
import { spots } from './marks';
import { cheeks, scarf } from './parts';

const { cloud, snow, ash, steel, earth, sand, red, wood, stone, coral } = palette;

const rust = '#f0752a';
const slate = '#7d84a0';

export const dogs: readonly Model[] = [
  {
    key: 'qk_fox',
    build: () =>
      furry({
        coat: rust,
        socks: ash.light,
        legs: { hip: 0.28, width: 0.1 },
        body: { length: 0.62, width: 0.28, height: 0.28 },
        head: { at: [0.56, 0.34], skull: [0.42, 0.34, 0.32], muzzle: [0.17, 0.14, 0.16], muzzleColor: cloud.light },
        markings: cheeks(cloud.light),
        eye: [0.085, 0.04, 52],
        nose: [0.09],
        ear: pointedEar(0.15, 0.22, rust, ash.light).turnZ(-12),
        earAt: [0.12, 0.1, -0.04],
        tail: tailOf(
          [
            [0.42, -0.26, 0.08],
            [0.42, -0.42, 0.24],
            [0.46, -0.62, 0.26],
            [0.56, -0.84, 0.02],
          ],
          rust,
          cloud.light,
          6,
        ),
        tailAt: [0.42, -0.26],
      }),
  },
  {
    key: 'qk_arcticfox',
    build: () =>
      furry({
        coat: snow.light,
        legs: { hip: 0.22, width: 0.1 },
        body: { length: 0.56, width: 0.34, height: 0.32 },
        head: { at: [0.5, 0.32], skull: [0.46, 0.34, 0.3], muzzle: [0.13, 0.12, 0.15] },
        eye: [0.085, 0.03, 52],
        nose: [0.09],
        ear: pointedEar(0.16, 0.13, snow.light, snow.dark).turnZ(-16),
        earAt: [0.14, 0.11, -0.02],
        tail: tailOf(
          [
            [0.36, -0.22, 0.12],
            [0.4, -0.42, 0.3],
            [0.5, -0.62, 0.32],
            [0.66, -0.78, 0.04],
          ],
          snow.light,
          snow.mid,
          6,
        ),
        tailAt: [0.36, -0.22],
      }),
  },
  {
    key: 'qk_wolf',
    build: () =>
      furry({
        coat: slate,
        back: steel.dark,
        legs: { hip: 0.4, width: 0.13, colors: [stone.light, stone.light, stone.light] },
        body: { length: 0.86, width: 0.36, height: 0.36, chest: 1.26, chestUp: 0.05 },
        head: { at: [0.78, 0.5], skull: [0.46, 0.36, 0.36], muzzle: [0.19, 0.17, 0.2], muzzleColor: stone.shine },
        markings: cheeks(stone.shine),
        eye: [0.085, 0.04, 52],
        nose: [0.1],
        ear: pointedEar(0.13, 0.19, steel.dark, ash.light).turnZ(-10),
        earAt: [0.13, 0.12, -0.04],
        tail: tailOf(
          [
            [0.56, -0.38, 0.09],
            [0.46, -0.54, 0.19],
            [0.3, -0.66, 0.19],
            [0.14, -0.7, 0.03],
          ],
          slate,
          steel.dark,
        ),
        tailAt: [0.56, -0.38],
      }),
  },
  {
    key: 'qk_coyote',
    build: () =>
      furry({
        coat: sand.dark,
        back: earth.dark,
        legs: { hip: 0.38, width: 0.09 },
        body: { length: 0.74, width: 0.27, height: 0.28 },
        head: { at: [0.7, 0.42], skull: [0.36, 0.3, 0.3], muzzle: [0.13, 0.12, 0.2], muzzleColor: sand.light },
        markings: cheeks(sand.light),
        eye: [0.075, 0.04, 52],
        nose: [0.08],
        ear: pointedEar(0.16, 0.26, earth.dark, sand.light).turnZ(-16),
        earAt: [0.11, 0.08, -0.04],
        tail: tailOf(
          [
            [0.5, -0.32, 0.07],
            [0.4, -0.46, 0.15],
            [0.24, -0.58, 0.15],
            [0.12, -0.64, 0.02],
          ],
          sand.dark,
          ash.light,
        ),
        tailAt: [0.5, -0.32],
      }),
  },
  {
    key: 'qk_dog',
    build: () =>
      furry({
        coat: earth.light,
        socks: cloud.light,
        legs: { hip: 0.24, width: 0.13 },
        body: { length: 0.56, width: 0.32, height: 0.32 },
        head: { at: [0.6, 0.28], skull: [0.46, 0.4, 0.36], muzzle: [0.22, 0.18, 0.12], muzzleColor: cloud.light },
        eye: [0.105, 0.05, 56],
        nose: [0.12],
        ear: tube(
          [
            [-0.02, 0, 0, 0.05, 0.14],
            [0.08, -0.06, 0, 0.06, 0.2],
            [0.08, -0.26, 0.02, 0.04, 0.14],
          ],
          wood.mid,
          { sides: 4 },
        ),
        earAt: [0.17, 0.14, -0.02],
        face: () => box(0.08, 0.02, 0.09, coral.mid).turnX(30).move(0, -0.19, 0.27),
        extra: () => scarf(red.mid, [0.34, 0.2], 0.36),
        tail: tailOf(
          [
            [0.38, -0.22, 0.1],
            [0.52, -0.34, 0.1],
            [0.66, -0.32, 0.05],
          ],
          earth.light,
          cloud.light,
        ),
        tailAt: [0.38, -0.22],
      }),
  },
  {
    key: 'qk_hyena',
    build: () =>
      furry({
        coat: sand.dark,
        legs: { hip: 0.4, width: 0.14, sides: 4, colors: [sand.dark, sand.dark, ash.light] },
        body: { length: 0.78, width: 0.36, height: 0.36, chest: 1.1, rump: 0.84, chestUp: 0.1, rumpUp: -0.07 },
        head: { at: [0.84, 0.46], skull: [0.4, 0.34, 0.32], muzzle: [0.22, 0.2, 0.16], muzzleColor: ash.shine },
        eye: [0.08, 0.05, 50],
        nose: [0.09, ash.dark],
        ear: roundEar(0.16, earth.dark, ash.shine),
        earAt: [0.15, 0.1, -0.04],
        extra: trunk =>
          join(
            spots(trunk, earth.deep, 0.11, ([, , z], [x, y]) => Math.abs(x) > 0.5 && y > -0.2 && Math.abs(z) < 0.32),
            tube(
              [
                [0, 0.8, 0.36, 0.1, 0.24],
                [0, 0.76, 0.14, 0.12, 0.2],
                [0, 0.64, -0.16, 0.04, 0.08],
              ],
              earth.deep,
              { sides: 4 },
            ),
          ),
        tail: tailOf(
          [
            [0.52, -0.36, 0.07],
            [0.34, -0.46, 0.06],
            [0.22, -0.48, 0.12],
          ],
          sand.dark,
          ash.light,
          4,
        ),
        tailAt: [0.52, -0.36],
      }),
  },
];
