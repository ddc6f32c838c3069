// Rocks, and the stump of a felled tree.

import type { Path } from '../../../canvas';
import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { leaf as leafOf, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';

const { stone, leaf, wood, earth } = palette;

const moss = '#47784e';

export const stones: readonly Model[] = [
  {
    key: 'rock_largeA',
    build: () =>
      join(
        boulder('0.5,0 0.53,0.26 0.47,0.56 0.38,0.74 0.24,0.84', 7, 1),
        boulder('0.22,0 0.24,0.14 0.12,0.3', 6, 4).move(0.48, 0, 0.22),
        boulder('0.16,0 0.17,0.1 0.08,0.2', 5, 2).move(-0.54, 0, 0.12),
      ),
  },
  {
    key: 'rock_tallA',
    build: () =>
      join(
        boulder('0.6,0 0.64,0.5 0.54,1.2 0.42,1.6 0.24,1.8', 6, 2),
        boulder('0.3,0 0.32,0.3 0.16,0.6', 6, 5).move(0.46, 0, 0.3),
      ),
  },
  { key: 'stump_roundDetailed', build: stump },
];

/** A block turned on a lathe and knocked out of shape; each `blow` gives another. Moss grows on one shoulder. */
export function boulder(outline: Path, sides: number, blow: number): Shape {
  return turned(outline, [stone.mid, stone.mid, stone.mid, moss], sides)
    .filter((_, [, y]) => y > -0.9)
    .warp(([x, y, z]) => {
      const dent = 1 + 0.14 * Math.sin(x * 7 + y * 5 + blow) * Math.cos(z * 6 - blow * 2);
      return [x * dent + y * 0.06, y * (1 + 0.1 * Math.sin(x * 4 + z * 5 + blow)), z * dent];
    })
    .paint(([x], [, y], { color }) => {
      if (y > 0.8) return stone.light;
      return color === moss && x > 0.05 ? stone.mid : undefined;
    });
}

/** Every second corner of the foot runs out into a root; a new shoot grows between two of them. */
function stump(): Shape {
  const bark = turned(
    '0.38,0 0.34,0.14 0.32,0.44 0.28,0.47 0.18,0.47 0.09,0.47',
    [wood.mid, wood.mid, earth.light, earth.shine, earth.light, earth.shine],
    10,
  )
    .filter((_, [, y]) => y > -0.9)
    .warp(([x, y, z]) => {
      const reach = y === 0 ? 1 + 0.24 * Math.sin(5 * Math.atan2(z, x)) : 1;
      return [x * reach, y, z * reach];
    });
  const sprout = leafOf(0.3, 0.18, leaf.light, { fold: 0.25, droop: 0.35 });
  return join(
    bark,
    [20, 140, 260].map((turn, i) =>
      sprout
        .turnX(i ? -35 : -60)
        .turnY(turn)
        .move(0.3, 0.02, 0.32),
    ),
  );
}
