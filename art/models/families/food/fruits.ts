// Fruits, from trees and bushes.

import { palette } from '../../../palette';
import { ball, leaf, tube, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape, type Vec3 } from '../../kit/shape';
import { calyx, disc, partAround, spot, stalk } from './parts';

/**
 * Shapes eight fruits, most of them an outline turned round the upright axis with leaves, stalks
 * or seeds added. Several are drawn upright first and tilted or laid down as a last step, so the
 * numbers inside refer to the upright fruit. The exported record holds functions under the names
 * from which the food list makes its keys. The palette's `leaf` is renamed because a form has that
 * name too.
 */
const { red, leaf: green, lawn, yellow, violet, wood, plum } = palette;

function apple(): Shape {
  // The outline ends lower than its highest ring, 0.36 against 0.42, which makes a hollow; the
  // stalk starts inside it.
  return join(
    turned('0.08,0 0.17,0.02 0.24,0.12 0.27,0.25 0.24,0.37 0.14,0.42 0.03,0.36', red.mid),
    stalk(0.2, 0.28).move(0, 0.35, 0),
  );
}

/** Yellow with a rosy cheek: a pear to most, a peach to some. */
function pear(): Shape {
  return join(
    turned('0.08,0 0.21,0.03 0.29,0.14 0.27,0.27 0.18,0.39 0.14,0.47 0.08,0.52 0.02,0.51', '#ffc91c').paint(([x, y]) =>
      x > 0.09 && y < 0.42 ? '#ff8a44' : undefined,
    ),
    stalk(0.14, 0.28).move(0, 0.49, 0),
  );
}

/** Cut open, so that nobody takes it for a ball. */
function orange(): Shape {
  const slice = spot('0.025,0.012 0.2,0.065 0.2,-0.065 0.025,-0.012', palette.orange.mid);
  // The peel stays open at the top and the disc closes it. Disc and slices lie at 0.364 and 0.37,
  // just above the rim at 0.36, so that no two surfaces share a plane.
  return join(
    turned('0.09,0 0.2,0.06 0.27,0.18 0.27,0.3 0.25,0.36', palette.orange.mid, 12),
    disc(0.48, '#fff0c8', 12).move(0, 0.364, 0),
    ring(8, slice).move(0, 0.37, 0),
  ).turnX(32);
}

function lemon(): Shape {
  return join(
    turned('0.03,0 0.06,0.05 0.18,0.13 0.23,0.27 0.18,0.41 0.07,0.5 0.04,0.56', '#ffcf14', 9),
    leaf(0.26, 0.15, green.mid, { droop: 0.3 }).turnY(-40).move(0, 0.03, -0.02),
  ).turnZ(-82);
}

function cherries(): Shape {
  // Whatever x and z are, the stem ends at 0, 0.48, −0.1, so both cherries hang from one point,
  // where the leaf sits too.
  const cherry = (x: number, z: number): Shape =>
    join(
      ball(0.36, 0.34, 0.36, '#dc2038').move(x, 0.17, z),
      tube(
        [
          [x, 0.31, z, 0.04],
          [x * 0.7, 0.42, z * 0.5, 0.04],
          [0, 0.48, -0.1, 0.06],
        ],
        green.dark,
        { sides: 4 },
      ),
    );
  return join(
    cherry(-0.2, 0),
    cherry(0.17, 0.08),
    leaf(0.34, 0.22, green.mid, { droop: 0.3 }).turnY(125).move(0, 0.47, -0.1),
  );
}

function grapes(): Shape {
  const places: readonly Vec3[] = [
    [-0.21, 0.1, -0.14],
    [0.21, 0.1, -0.14],
    [-0.15, 0.09, 0.03],
    [0.15, 0.09, 0.03],
    [-0.08, 0.09, 0.18],
    [0.08, 0.09, 0.18],
    [0, 0.08, 0.32],
    [-0.12, 0.22, -0.12],
    [0, 0.25, -0.18],
    [0.12, 0.22, -0.12],
    [-0.07, 0.23, 0.02],
    [0.07, 0.23, 0.02],
    [0, 0.2, 0.16],
    [0, 0.15, -0.07],
  ];
  // The colour hangs on the order of `places`: numbers 1, 4, 7, 10 and 13 are light. Reordering
  // the list recolours the bunch.
  return join(
    places.map((place, i) => ball(0.2, 0.2, 0.2, i % 3 === 1 ? violet.light : violet.mid, 'rough').move(...place)),
    tube(
      [
        [0, 0.2, -0.2, 0.05],
        [0.02, 0.26, -0.38, 0.06],
      ],
      wood.mid,
      { sides: 5 },
    ),
    leaf(0.3, 0.26, green.mid, { droop: 0.3 }).turnY(-65).move(0.02, 0.3, -0.26),
  );
}

function strawberry(): Shape {
  // Radius and height must follow the fruit's outline: at 0.25 that is about 0.219 wide, and the
  // seeds sit at 0.215, half sunk. Change one without the other and they float or vanish.
  const seeds = (count: number, radius: number, height: number): Shape =>
    ring(count, ball(0.035, 0.05, 0.02, yellow.shine, 'gem').move(0, height, radius));
  return join(
    turned('0.03,0 0.11,0.06 0.21,0.22 0.25,0.36 0.2,0.46 0.06,0.48', red.mid),
    seeds(4, 0.145, 0.13),
    seeds(6, 0.215, 0.25).turnY(30),
    seeds(6, 0.235, 0.37),
    calyx(6, 0.22, 0.14, lawn.mid).move(0, 0.51, 0),
    tube(
      [
        [0, 0.46, 0, 0.05],
        [0, 0.6, 0, 0.06],
      ],
      green.mid,
      { sides: 4 },
    ),
  ).turnX(-34);
}

/** Half a melon: from above it shows what is inside. */
function watermelon(): Shape {
  const seed = spot('0,0.045 0.02,0 0,-0.03 -0.02,0', plum.dark);
  // The 14 given to `partAround` has to match the sides of the rind. Being even, it lets light and
  // dark stripes alternate all the way round. Seven seeds at 51.4 degrees make up almost exactly
  // one circle.
  return join(
    turned('0.14,0 0.32,0.08 0.42,0.22 0.44,0.36', green.dark, 14).paint(center =>
      partAround(center, 14) % 2 === 0 ? lawn.light : undefined,
    ),
    disc(0.8, '#e8f6b8', 14).move(0, 0.365, 0),
    disc(0.7, red.mid, 14).move(0, 0.372, 0),
    repeat(7, i => seed.move(0, 0, 0.22).turnY(i * 51.4)).move(0, 0.38, 0),
    seed.move(0, 0.38, 0),
  )
    .scale(1.12, 1, 1)
    .turnX(24);
}

export const fruits = { apple, cherries, grapes, lemon, orange, pear, strawberry, watermelon };
