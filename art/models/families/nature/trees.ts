// Trees of the meadow and the woods: each kind has a form of its own.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { type Ring, tube, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { foliage } from './foliage';

const { wood, earth } = palette;

/** What hangs low, most of the crown, and what the sun reaches. */
type Greens = readonly [low: Color, main: Color, high: Color];

const fresh: Greens = ['#43953f', '#56ab43', '#6cb845'];
const cool: Greens = ['#2b7550', '#36895a', '#4ca05c'];
const deep: Greens = ['#2f7a3e', '#3f8f3e', '#5aa341'];
const amber: Greens = ['#d4572a', '#ec7a2a', '#f79636'];
const golden: Greens = ['#d07c28', '#e8a02e', '#f4b83c'];

export const trees: readonly Model[] = [
  { key: 'tree_default', build: () => tallTree(fresh) },
  { key: 'tree_default_fall', build: () => tallTree(amber) },
  { key: 'tree_fat', build: () => fatTree(cool) },
  { key: 'tree_oak', build: () => oak(deep) },
  { key: 'tree_oak_fall', build: () => oak(golden) },
  { key: 'tree_pineRoundA', build: () => pine(['#1f6450', '#2c7d5a', '#449a6a'], [1.02, 0.86, 0.68, 0.48], 0.48) },
  { key: 'tree_pineRoundC', build: () => pine(['#256c40', '#358a48', '#57aa52'], [1.56, 1.24, 0.86], 0.56) },
];

/** A crown like an egg on a slender trunk. */
function tallTree([low, main, high]: Greens): Shape {
  return join(
    trunk([
      [0, 0, 0, 0.42],
      [0.01, 0.18, 0, 0.24],
      [0, 0.8, 0, 0.2],
    ]),
    foliage([
      [0, 1.5, 0, 1.36, 1.7, main],
      [-0.14, 1.96, 0.1, 1.02, 0.98, high],
      [-0.36, 1.1, 0.3, 0.8, 0.74, low],
      [0.42, 1.24, 0.2, 0.82, 0.8, low],
    ]),
  );
}

/** One great ball on a short stout trunk. */
function fatTree([low, main, high]: Greens): Shape {
  return join(
    trunk([
      [0, 0, 0, 0.66],
      [0, 0.2, 0, 0.42],
      [0, 0.5, 0, 0.38],
    ]),
    foliage([
      [0, 1.2, 0, 1.94, 1.6, main],
      [-0.2, 1.68, 0.1, 1.3, 1, high],
      [0.62, 0.84, 0.44, 0.84, 0.7, low],
      [-0.62, 0.8, 0.38, 0.76, 0.64, low],
    ]),
  );
}

/** Strong branches that carry a wide crown of clouds. */
function oak([low, main, high]: Greens): Shape {
  const branch = tube(
    [
      [0, 0.5, 0, 0.24],
      [0.6, 1.16, 0.1, 0.16],
    ],
    wood.mid,
    { sides: 4 },
  ).filter(([x]) => x > 0.01 && x < 0.59);
  return join(
    trunk([
      [0, 0, 0, 0.66],
      [0, 0.2, 0, 0.4],
      [0, 1.2, 0, 0.3],
    ]),
    branch,
    branch.turnY(170),
    foliage([
      [0, 1.66, -0.14, 1.36, 1.1, high],
      [0.76, 1.34, 0.04, 1.06, 0.84, main],
      [-0.76, 1.3, 0, 1.1, 0.88, main],
      [0.06, 1.2, 0.52, 1.04, 0.78, low],
    ]),
  );
}

/** Round skirts of needles, each in the shade of the next. */
function pine([low, main, high]: Greens, widths: readonly number[], rise: number): Shape {
  return join(
    trunk([
      [0, 0, 0, 0.36],
      [0, 0.4, 0, 0.24],
    ]),
    widths.map((width, i) => {
      const radius = width / 2;
      const top = i === widths.length - 1;
      const height = rise * (top ? 1.5 : 1.3);
      return turned(
        [
          [radius * 0.4, 0.1],
          [radius * 0.94, 0],
          [radius, height * 0.16],
          [radius * 0.7, height * 0.55],
          [top ? 0 : radius * 0.3, height],
        ],
        [low, main, high, top ? high : low],
        8,
      )
        .filter((_, [, y]) => Math.abs(y) < 0.99)
        .turnY(i * 22)
        .move(0, 0.3 + i * rise, 0);
    }),
  );
}

/** Bark; the foot is light wood, which one sees when the tree is felled, and the top is hidden among leaves. */
function trunk(rings: readonly Ring[]): Shape {
  return tube(rings, wood.mid, { sides: 6, upright: true })
    .filter((_, [, y]) => y < 0.99)
    .paint((_, [, y]) => (y < -0.99 ? earth.light : undefined));
}
