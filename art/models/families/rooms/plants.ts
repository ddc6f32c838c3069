// Plants in pots.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, leaf as blade, tube, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';

/**
 * The palette's `leaf` keeps its name here, which is why the form of that name is imported as
 * `blade`.
 */
const { leaf, coral, brick, sand, blue, earth, pink, green, yellow, snow } = palette;

export const plants: readonly Model[] = [
  { key: 'fu_plantSmall1', build: flowers },
  { key: 'fu_plantSmall2', build: succulent },
  { key: 'fu_plantSmall3', build: cactus },
  { key: 'fu_pottedPlant', build: bigPlant },
];

/** A pot with a thick rim, filled with earth. */
function pot(width: number, height: number, color: Color, rim: Color, sides = 8): Shape {
  // The path climbs the outside, steps out to the rim at 0.7 of the height and turns down inside
  // to 0.88 of it. That inner band is earth, so whatever is planted should start a little below
  // 0.88 of the height.
  const r = width / 2;
  return turned(
    [
      [r * 0.68, 0],
      [r * 0.9, height * 0.7],
      [r, height * 0.7],
      [r, height],
      [r * 0.8, height],
      [r * 0.8, height * 0.88],
    ],
    [color, rim, rim, rim, earth.dark],
    sides,
  );
}

/** Broad leaves on stems, low ones outside and high ones in the middle. */
function bigPlant(): Shape {
  // The leaf is fixed to the top of an upright stem, sunk by 0.01 so that they touch, and only
  // then is the whole tilted about its foot.
  const stem = (tilt: number, length: number, size: number, color: Color): Shape =>
    join(
      tube(
        [
          [0, 0, 0, 0.03],
          [0, length, 0, 0.022],
        ],
        leaf.mid,
        { sides: 4 },
      ),
      blade(size, size * 0.8, color, { droop: 0.35, fold: 0.14, under: leaf.mid })
        .turnX(-30)
        .move(0, length - 0.01, -0.02),
    ).turnX(tilt);
  // Less tilt goes with more length, from 30 degrees and 0.26 outside to 6 degrees and 0.5 inside.
  // The turns of 30 and 80 keep the leaves of one ring from standing right behind those of
  // another.
  return join(
    pot(0.38, 0.3, coral.mid, coral.light, 10),
    ring(6, stem(30, 0.26, 0.3, leaf.mid)).move(0, 0.25, 0),
    ring(5, stem(17, 0.38, 0.3, leaf.light))
      .turnY(30)
      .move(0, 0.25, 0),
    ring(3, stem(6, 0.5, 0.26, leaf.light))
      .turnY(80)
      .move(0, 0.25, 0),
  );
}

function flowers(): Shape {
  const flower = join(
    ring(5, blade(0.05, 0.045, pink.mid, { fold: -0.1 })),
    ball(0.035, 0.03, 0.035, yellow.mid, 'gem').move(0, 0.005, 0),
  );
  // The bush is centred at 0.2 and 0.18 high, so its top is at 0.29, where the single flower sits.
  // The other four lean outwards round it, by turns at 0.22 and 0.24.
  return join(
    pot(0.18, 0.14, sand.shine, snow.light),
    ball(0.25, 0.18, 0.25, leaf.mid, 'rough').move(0, 0.2, 0),
    flower.move(0.01, 0.29, 0),
    ring(4, i => flower.turnX(55).move(0, 0.22 + (i % 2) * 0.02, 0.115)),
  );
}

function succulent(): Shape {
  // `tilt` is how steeply the leaves rise. The inner rows are shorter and steeper, which closes
  // the rosette towards the middle.
  const row = (count: number, length: number, tilt: number, color: Color): Shape =>
    ring(count, blade(length, length * 0.62, color, { fold: 0.16 }).turnX(-tilt));
  return join(
    pot(0.22, 0.1, blue.mid, blue.light),
    join(row(7, 0.15, 14, green.mid), row(6, 0.11, 38, green.light).turnY(25), row(4, 0.07, 66, green.shine)).move(
      0,
      0.09,
      0,
    ),
  );
}

function cactus(): Shape {
  const body = (width: number, height: number): Shape =>
    turned(
      [
        [width * 0.4, 0],
        [width * 0.5, height * 0.3],
        [width * 0.5, height * 0.75],
        [width * 0.3, height * 0.95],
        [0, height],
      ],
      leaf.mid,
      8,
    );
  const arm = tube(
    [
      [0.03, 0.1, 0, 0.045],
      [0.1, 0.1, 0, 0.05],
      [0.115, 0.13, 0, 0.05],
      [0.115, 0.19, 0, 0.04],
      [0.115, 0.2, 0, 0.02],
    ],
    leaf.light,
    { sides: 6 },
  );
  // The body stands at 0.1 and has its full radius of 0.06 from y 0.178 to 0.295, so the three
  // spines at 0.18, 0.235 and 0.29, with z 0.06, all lie on that straight part. The mirrored arm
  // is set 0.05 lower than the other.
  return join(
    pot(0.17, 0.12, brick.light, brick.shine),
    body(0.12, 0.26).move(0, 0.1, 0),
    arm.move(0, 0.1, 0),
    arm.mirror().move(0, 0.05, 0),
    ring(5, blade(0.05, 0.04, pink.mid, { fold: 0.2 }).turnX(-25)).move(0, 0.35, 0),
    repeat(3, i => ball(0.012, 0.012, 0.012, sand.shine, 'gem').move(0, 0.18 + i * 0.055, 0.06)),
  );
}
