// What stands in a town's street and about its building sites.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';

/**
 * Builds small street pieces from boxes, balls and outlines turned on a lathe, set round the
 * middle of the model with y = 0 as the ground. The builders take no arguments and share nothing
 * but the palette's colours. The list at the end holds the functions themselves, so a shape is
 * made when `build` is called and not on import.
 */
const { wood, sand, stone, orange, steel, water, gold, plum } = palette;

/**
 * Pickets stand at x -0.4 to 0.4 in steps of 0.2, while the rails run from -0.5 to 0.5. Pieces set
 * one unit apart therefore keep the spacing across the joint: 0.4 is followed by 0.6.
 */
function picketFence(): Shape {
  const picket = join(
    box(0.13, 0.42, 0.04, sand.shine),
    box(0.13, 0.08, 0.04, sand.shine, { top: [0.1, 1] }).move(0, 0.42, 0),
  );
  return join(
    repeat(5, i => picket.move((i - 2) * 0.2, 0.03, 0.02)),
    box(1, 0.06, 0.04, sand.light).move(0, 0.12, -0.02),
    box(1, 0.06, 0.04, sand.light).move(0, 0.32, -0.02),
  );
}

function cone(): Shape {
  return join(
    box(0.62, 0.07, 0.62, orange.dark, { round: 0.02 }),
    turned(
      '0.25,0.06 0.2,0.22 0.145,0.42 0.09,0.62 0.05,0.76 0,0.76',
      [orange.mid, sand.shine, orange.mid, sand.shine, orange.mid],
      10,
    ),
  );
}

function barrier(): Shape {
  const stripes = 7;
  // The warp slants a stripe about its own middle: 0.085 is half of the height 0.17, so the top
  // moves 0.0425 one way and the foot as far the other. The 3 in `i - 3` centres seven stripes and
  // has to change along with `stripes`.
  const board = (y: number): Shape =>
    repeat(stripes, i =>
      box(1.2 / stripes, 0.17, 0.05, i % 2 ? sand.shine : orange.mid)
        .warp(([x, h, z]) => [x + (h - 0.085) * 0.5, h, z])
        .move((i - 3) * (1.2 / stripes), y, 0),
    );
  const foot = join(box(0.07, 0.78, 0.07, steel.mid), box(0.1, 0.07, 0.46, steel.dark, { round: 0.015 })).move(
    0.46,
    0,
    0,
  );
  return join(
    foot.both(),
    board(0.3).move(0, 0, 0.05),
    board(0.56).move(0, 0, 0.05),
    ball(0.14, 0.14, 0.14, gold.light, 'rough').move(0.46, 0.84, 0).both().glowing(),
  );
}

function bench(): Shape {
  const side = join(
    box(0.07, 0.34, 0.34, plum.light, { round: 0.015 }),
    box(0.06, 0.46, 0.06, plum.light).turnX(-12).move(0, 0.32, -0.14),
  );
  return join(
    side.move(0.46, 0, 0).both(),
    repeat(3, i => box(1.2, 0.05, 0.11, wood.light, { round: 0.012 }).move(0, 0.34, 0.14 - i * 0.13)),
    repeat(2, i =>
      box(1.2, 0.12, 0.04, wood.light, { round: 0.012 })
        .turnX(-12)
        .move(0, 0.46 + i * 0.15, -0.155 - i * 0.033),
    ),
  );
}

/** Water runs from bowl to bowl. */
function fountain(): Shape {
  // The tilt takes the strip from z 0.33 at the middle bowl to about 0.21 at y 1.11, just at the
  // rim of the top bowl.
  const falling = ring(
    5,
    box(0.05, 0.34, 0.03, water.shine, { top: [0.7, 1] })
      .turnX(-20)
      .move(0, 0.79, 0.33),
  );
  // An outline of nine points has eight stretches and so eight colours; the last stretch, from the
  // wall in to the axis at 0.3, is the water.
  return join(
    turned(
      '0.98,0 1,0.1 0.94,0.14 0.94,0.32 1,0.36 1,0.44 0.84,0.44 0.84,0.3 0,0.3',
      [stone.light, stone.shine, stone.light, stone.light, stone.shine, stone.shine, stone.mid, water.light],
      14,
    ),
    turned(
      '0.2,0.28 0.12,0.4 0.12,0.62 0.42,0.78 0.46,0.86 0.38,0.86 0.36,0.81 0,0.81',
      [stone.light, stone.light, stone.light, stone.shine, stone.shine, stone.mid, water.light],
      10,
    ),
    turned(
      '0.1,0.8 0.06,0.9 0.06,1.02 0.2,1.1 0.2,1.15 0,1.13',
      [stone.light, stone.light, stone.shine, stone.shine, water.light],
      8,
    ),
    ball(0.16, 0.24, 0.16, water.shine, 'rough').move(0, 1.22, 0),
    falling,
  );
}

export const street: readonly Model[] = [
  { key: 'ck_fence_small', build: picketFence },
  { key: 'ck_construction_pylon', build: cone },
  { key: 'ck_construction_barrier', build: barrier },
  { key: 'tw_bench', build: bench },
  { key: 'tw_fountainRoundDetail', build: fountain },
];
