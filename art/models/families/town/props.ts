// What stands before the houses: stalls, carts, lamps, banners, fences, wheels and sails.

import { type Color, palette, type Ramp } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';

/**
 * Builds the loose things of a town from boxes, cylinders, cut outlines and turned profiles. Turns
 * go about the origin, so a part is turned before it is moved to its place, and the order of the
 * calls counts. All but the sails stand on y = 0. The list at the end pairs keys with functions,
 * and a shape is made only when its build is called.
 */
const { wood, earth, sand, red, green, gold, steel, plum, stone, water, leaf, violet } = palette;

/** Opens to +z; its goods stand out from under the awning, so that they are seen from above. */
function stall(cloth: Ramp): Shape {
  const stripes = 7;
  const width = 1 / stripes;
  // Seven stripes are centred at (i - 3) / 7, from -3/7 to 3/7, and so fill the cell from -0.5 to
  // 0.5. The 3 is half of stripes - 1 and must change with it. An even i takes the cloth's colour,
  // so both outer stripes show it.
  const awning = repeat(stripes, i => {
    const color = i % 2 ? sand.shine : cloth.mid;
    const flap = cutOut(
      [
        [-width / 2, 0],
        [-width / 2, -0.07],
        [0, -0.11],
        [width / 2, -0.07],
        [width / 2, 0],
      ],
      0.03,
      color,
    );
    // The stripe reaches from z = -0.38 to its front edge at z = 0, where the flap hangs, so that
    // the finished awning can be tilted about that edge.
    return join(box(width, 0.03, 0.38, color).move(0, 0, -0.19), flap.move(0, 0.03, -0.015)).move(
      (i - 3) * width,
      0,
      0,
    );
  });
  const crate = (goods: Color, x: number): Shape =>
    join(
      box(0.27, 0.1, 0.22, wood.light, { round: 0.012 }),
      repeat(4, i => ball(0.13, 0.12, 0.12, goods, 'rough').move((i % 2) * 0.11 - 0.055, 0.11, i < 2 ? 0.05 : -0.05)),
    )
      .turnX(14)
      .move(x, 0.39, 0.34);
  // Tilted by 24 degrees about its front edge at height 0.74, the awning is about 0.865 high over
  // the back posts at z = -0.04, which are 0.86 tall. The crates stand at 0.39, the counter's top
  // (0.34 + 0.05). The last crate compares the ramp itself, so that green goods lie only under red
  // cloth.
  return join(
    awning.turnX(24).move(0, 0.74, 0.24),
    box(0.05, 0.86, 0.05, wood.mid).move(0.44, 0, -0.04).both(),
    box(0.05, 0.74, 0.05, wood.mid).move(0.44, 0, 0.16).both(),
    box(0.94, 0.34, 0.34, earth.light, { round: 0.015 }).move(0, 0, 0.2),
    box(1, 0.05, 0.46, wood.light, { round: 0.015 }).move(0, 0.34, 0.22),
    box(0.94, 0.09, 0.02, cloth.mid).move(0, 0.2, 0.375),
    crate(red.mid, -0.32),
    crate(gold.light, 0),
    crate(cloth === red ? green.light : violet.light, 0.32),
  );
}

/** A porch for the door behind it: it reaches out to −x. */
function overhang(): Shape {
  const shingles = cutOut(
    '0.08,1.04 0.08,0.96 -0.5,0.74 -0.5,0.81 -0.31,0.89 -0.31,0.92 -0.12,0.98 -0.12,1.01',
    1,
    wood.light,
  );
  const post = join(
    box(0.07, 0.78, 0.07, sand.shine, { round: 0.012 }),
    box(0.12, 0.07, 0.12, stone.light, { round: 0.012 }),
  ).move(-0.42, 0, 0.42);
  // Only the middle course, from x = -0.31 to -0.12, has upward faces with their middle in this
  // range; undefined leaves the rest as they were. The second post is mirrored in z by hand,
  // because both() mirrors in x.
  return join(
    shingles.paint(([x], [, up]) => (up > 0.5 && x > -0.3 && x < -0.13 ? wood.shine : undefined)),
    post,
    post.scale(1, 1, -1),
    box(0.07, 0.07, 0.94, sand.shine).move(-0.42, 0.72, 0),
  );
}

function wheel(width: number): Shape {
  // The three discs share the middle height 0.03. Moving them down by that much centres the wheel
  // on the origin before it is turned to roll about the x axis.
  return join(
    cylinder(width, 0.06, wood.dark, 12),
    cylinder(width * 0.74, 0.08, earth.light, 12).move(0, -0.01, 0),
    cylinder(width * 0.24, 0.12, gold.mid, 6).move(0, -0.03, 0),
  )
    .move(0, -0.03, 0)
    .turnZ(90);
}

/** Its bed is high enough for the ore that the mine loads on it. */
function cart(): Shape {
  const bed = 0.55;
  // A wheel 0.6 across has its middle at 0.3 to touch the ground. The axle grows up from y = 0, so
  // turnZ(90) lays it from x = 0 to -0.68, and the move by 0.34 centres it.
  return join(
    box(0.54, 0.08, 0.8, wood.mid).move(0, bed, 0),
    box(0.05, 0.2, 0.82, wood.light, { round: 0.012, top: [1, 1.06] })
      .turnZ(-8)
      .move(0.27, bed, 0)
      .both(),
    box(0.52, 0.18, 0.05, earth.light, { round: 0.012 }).move(0, bed, 0.39),
    box(0.52, 0.18, 0.05, earth.light, { round: 0.012 }).move(0, bed, -0.39),
    wheel(0.6).move(0.35, 0.3, -0.06).both(),
    cylinder(0.06, 0.68, wood.dark, 5).turnZ(90).move(0.34, 0.3, -0.06),
    box(0.05, 0.05, 0.5, wood.dark).turnX(18).move(0.18, 0.47, 0.58).both(),
    box(0.05, bed - 0.04, 0.05, wood.dark)
      .move(0.18, 0, 0.32)
      .both(),
  );
}

/**
 * The glass and its cap follow this height, but the post's profile is fixed and ends at 1.32, just
 * 0.01 above the foot of the glass at 1.46 - 0.15 = 1.31. A higher lamp needs a longer post.
 */
const lampHeight = 1.46;

function lantern(): Shape {
  const iron = plum.light;
  return join(
    turned('0.12,0 0.12,0.05 0.07,0.1 0.06,0.22 0.035,0.28 0.03,1.24 0.07,1.28 0.07,1.32', iron, 8),
    turned(
      [
        [0.07, lampHeight - 0.15],
        [0.16, lampHeight - 0.06],
        [0.17, lampHeight + 0.03],
        [0.1, lampHeight + 0.13],
      ],
      gold.light,
      8,
    ).glowing(),
    turned(
      [
        [0.12, lampHeight + 0.11],
        [0.11, lampHeight + 0.15],
        [0.03, lampHeight + 0.19],
        [0, lampHeight + 0.25],
      ],
      iron,
      6,
    ),
    box(0.24, 0.03, 0.03, iron).move(0, 1.1, 0),
  );
}

function banner(cloth: Ramp): Shape {
  // The flag hangs down from y = 0, its upper edge, so that the small turn below swings its foot
  // forward, away from the pole.
  const flag = join(
    cutOut('-0.2,0 0.2,0 0.2,-0.66 0,-0.54 -0.2,-0.66', 0.03, cloth.mid, cloth.dark),
    box(0.4, 0.06, 0.04, gold.light).move(0, -0.1, 0),
    cutOut('0,0.12 0.1,0 0,-0.12 -0.1,0', 0.05, gold.light).move(0, -0.3, 0),
  );
  return join(
    turned('0.12,0 0.12,0.05 0.035,0.08 0.03,1.5', [stone.light, stone.light, wood.mid], 6),
    ball(0.1, 0.12, 0.1, gold.light, 'rough').move(0, 1.53, 0),
    box(0.5, 0.04, 0.04, wood.mid).move(0, 1.36, 0.05),
    flag.turnX(-6).move(0, 1.36, 0.08),
  );
}

function planks(): Shape {
  const board = (i: number): Shape =>
    box(1, 0.07, 0.2, [earth.light, wood.light, earth.shine][i % 3] ?? earth.light, { round: 0.012 });
  // Each layer is 0.07 thick and lies on the one below: bearers at 0, boards at 0.07, 0.14 and
  // 0.21. The small turns differ from board to board, so the pile looks thrown together.
  return join(
    box(0.08, 0.07, 0.62, wood.dark).move(0.3, 0, 0).both(),
    repeat(3, i =>
      board(i)
        .turnY(i - 1)
        .move(0.02 * (i - 1), 0.07, (i - 1) * 0.21),
    ),
    repeat(2, i =>
      board(i + 1)
        .turnY(2 - i * 3)
        .move(0.03, 0.14, (i - 0.5) * 0.22),
    ),
    board(0).turnY(5).move(-0.03, 0.21, 0.01),
  );
}

/** A wheel in its frame, over a trough of running water. */
function watermill(): Shape {
  const side = join(
    cylinder(0.86, 0.05, wood.mid, 12),
    repeat(3, i => box(0.8, 0.07, 0.07, wood.shine).turnY(i * 60 + 15)),
  );
  // The wheel is built lying flat, round the y axis, and stood up afterwards. Its eight boards
  // form the rim, and the second side is the first mirrored in y.
  const turning = join(
    ring(8, box(0.3, 0.26, 0.05, earth.light).move(0, -0.13, 0).turnY(90).move(0.4, 0, 0)),
    side.move(0, 0.13, 0),
    side.move(0, 0.13, 0).scale(1, -1, 1),
    cylinder(0.12, 0.62, steel.light, 6).move(0, -0.31, 0),
  );
  const leg = box(0.07, 0.8, 0.07, wood.dark);
  // The legs lean towards each other and meet near the axle at 0.66. The wheel's lowest point is
  // 0.66 - 0.43 = 0.23, clear of the water at 0.13. The water is 0.02 longer than the trough, so
  // it shows at both ends.
  return join(
    turning.turnZ(90).move(0, 0.66, 0),
    join(leg.turnX(20).move(0.27, 0, -0.26), leg.turnX(-20).move(0.27, 0, 0.26)).both(),
    box(0.68, 0.12, 1.16, stone.light, { round: 0.02 }),
    box(0.4, 0.02, 1.18, water.light).move(0, 0.11, 0),
  );
}

/**
 * Only the sails: they lie across the x axis and look to −x. The mill hangs them up by their middle: the axle behind
 * them keeps them off its roof.
 */
function sails(): Shape {
  // The arm starts at the hub, y = 0, so that turnX can swing copies of it round. The cloth lies
  // on one side of the arm only. The battens stand at 0.34 to 1.339 and end with the cloth at
  // 1.38.
  const sail = join(
    box(0.08, 1.4, 0.07, wood.mid),
    box(0.03, 1.04, 0.4, sand.shine).move(0, 0.34, 0.22),
    repeat(4, i => box(0.05, 0.04, 0.42, wood.light).move(0, 0.34 + i * 0.333, 0.22)),
    box(0.05, 1.04, 0.04, wood.light).move(0, 0.34, 0.42),
  );
  return join(
    repeat(4, i => sail.turnX(i * 90)),
    cylinder(0.3, 0.14, red.mid, 8).turnZ(90).move(0.06, 0, 0),
    ball(0.12, 0.16, 0.16, gold.light, 'rough').move(-0.08, 0, 0),
    cylinder(0.14, 0.24, wood.dark, 6).turnZ(90).move(0.28, 0, 0),
  );
}

function fence(): Shape {
  const post = join(
    box(0.13, 0.5, 0.13, earth.light, { round: 0.015 }),
    box(0.13, 0.07, 0.13, earth.shine, { top: 0.3 }).move(0, 0.5, 0),
  );
  const rail = (y: number): Shape => box(1, 0.1, 0.06, wood.light).move(0, y, 0);
  // The rails run the full length of 1 and the posts stand at ±0.25, so fences set end to end keep
  // their posts 0.5 apart across the joint.
  return join(post.move(0.25, 0, 0).both(), rail(0.13), rail(0.33));
}

export const props: readonly Model[] = [
  { key: 'stallRed', build: () => stall(red) },
  { key: 'stallGreen', build: () => stall(green) },
  { key: 'overhang', build: overhang },
  { key: 'cart', build: cart },
  { key: 'lantern', build: lantern },
  { key: 'watermill', build: watermill },
  { key: 'planks', build: planks },
  { key: 'bannerRed', build: () => banner(red) },
  { key: 'bannerGreen', build: () => banner(leaf) },
  { key: 'windmill', build: sails },
  { key: 'fence_simple', build: fence },
];
