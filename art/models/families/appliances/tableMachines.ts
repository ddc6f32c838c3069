// The small machines of the kitchen.

import { palette } from '../../../palette';
import { box, cutOut, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { handle, panel } from '../furniture/parts';
import { heart } from '../rooms/heart';
import { darkGlass, dial, disc, display, enamel, glass, layered, metal, patch, rectangle } from './parts';

/**
 * Makes four small machines that stand with their feet at y = 0, ready to be put on a surface. A
 * machine is a few boxes or turned forms with its details moved to the front face, and what is
 * being made in it is shown as well: coffee, a strawberry drink, toast, popcorn. The pictures and
 * lit parts are the ones that glow.
 */
const { steel, coral, plum, pink, orange, red, sand, cloud } = palette;

const coffee = '#7a4430';

/** A pot of coffee on its hot plate. */
function kitchenCoffeeMachine(): Shape {
  // The first two stretches are coffee and the next is glass, so the pot is filled to 0.075 of its
  // 0.12.
  const pot = join(
    turned('0.06,0 0.075,0.03 0.072,0.075 0.06,0.11 0.05,0.12', [coffee, coffee, glass, plum.mid], 9),
    box(0.02, 0.07, 0.05, plum.mid).move(0, 0.035, 0.085),
  );
  // The pot is turned around its own axis before it is moved, so only the handle changes its
  // place. It stands on the base at 0.05, and with a radius of 0.075 around z = 0.045 it just
  // touches the rear column at -0.03.
  return join(
    box(0.24, 0.05, 0.26, red.mid, { round: 0.015 }),
    box(0.24, 0.35, 0.1, red.mid, { round: 0.015 }).move(0, 0, -0.08),
    box(0.24, 0.12, 0.24, red.mid, { round: 0.02 }).move(0, 0.23, -0.01),
    pot.turnY(50).move(0, 0.05, 0.045),
    layered(rectangle(0.1, 0.065, '#fff0c0'), patch(heart(0.045), red.mid))
      .glowing()
      .move(-0.03, 0.29, 0.11),
    dial(0.035, sand.light, 0.014).move(0.07, 0.29, 0.11),
  );
}

/** Strawberry, with a froth. */
function kitchenBlender(): Shape {
  // The turned parts have their real heights in their paths and need no move. They meet at 0.1 and
  // 0.255, so a change to one part's end must be made in the next one's start.
  return join(
    turned('0.08,0 0.08,0.03 0.055,0.1', [enamel.mint, enamel.mint], 8),
    dial(0.04, coral.mid, 0.014).move(0, 0.045, 0.07),
    turned('0.05,0.1 0.075,0.2 0.078,0.215 0.084,0.255', ['#ff8ab0', pink.shine, glass], 8).glowing(),
    turned('0.088,0.255 0.088,0.275 0.035,0.28 0.03,0.3', enamel.mint, 8),
    box(0.05, 0.02, 0.025, glass).move(0.1, 0.225, 0),
    box(0.02, 0.1, 0.025, glass).move(0.12, 0.135, 0),
    box(0.05, 0.02, 0.025, glass).move(0.09, 0.125, 0),
  );
}

/** Two slices have just jumped up. */
function toaster(): Shape {
  const slice = cutOut(
    '-0.07,0 0.07,0 0.07,0.07 0.082,0.09 0.075,0.115 0.05,0.125 -0.05,0.125 -0.075,0.115 -0.082,0.09 -0.07,0.07',
    0.035,
    '#f4c878',
    '#b8702a',
  );
  // The slots lie 0.002 above the body's top at 0.202, or they would be hidden in it. The slices
  // are 0.125 high and start inside the body, so they show by 0.063 and 0.088: the rear one has
  // jumped higher.
  return join(
    box(0.28, 0.19, 0.19, enamel.sky, { round: 0.035 }).move(0, 0.012, 0),
    box(0.24, 0.02, 0.16, plum.mid),
    box(0.2, 0.004, 0.05, plum.mid).move(0, 0.2, 0.04),
    box(0.2, 0.004, 0.05, plum.mid).move(0, 0.2, -0.04),
    slice.move(0, 0.14, 0.04),
    slice.move(0, 0.165, -0.04),
    box(0.03, 0.02, 0.05, coral.mid).move(0.145, 0.13, 0),
    dial(0.045, sand.light, 0.012).move(-0.07, 0.07, 0.095),
  );
}

function kitchenMicrowave(): Shape {
  // The white stripe is moved 0.001 forward to lie on the bag. That is less than the 0.003 between
  // layers, so the popcorn still counts as one layer of the window.
  const popcorn = join(
    patch('-0.05,-0.07 0.05,-0.07 0.062,0.01 -0.062,0.01', coral.mid),
    patch('-0.018,-0.07 0.018,-0.07 0.02,0.01 -0.02,0.01', cloud.light).move(0, 0, 0.001),
    disc(0.055, '#fff2c0', 6).move(-0.036, 0.022, 0),
    disc(0.06, '#fff8dc', 6).move(0.005, 0.034, 0),
    disc(0.05, '#fff2c0', 6).move(0.042, 0.02, 0),
  );
  // The handle is made lying down and turned upright by 90 degrees. The buttons form a grid of two
  // by two: `i % 2` picks the column and `i / 2` rounded down the row, so button 3, the coral one,
  // is at the lower right. The columns at 0.136 and 0.174 are centred on 0.155, where display and
  // dial also sit.
  return join(
    box(0.45, 0.26, 0.3, enamel.cream, { round: 0.018 }).move(0, 0.015, 0),
    box(0.38, 0.02, 0.24, plum.mid),
    panel(0.31, 0.21, enamel.coral, 0.012).move(-0.055, 0.04, 0.148),
    layered(rectangle(0.24, 0.155, darkGlass), rectangle(0.215, 0.13, orange.light), popcorn)
      .glowing()
      .move(-0.065, 0.145, 0.16),
    handle(0.15, metal).scale(1, 1.2, 1.2).turnZ(90).move(0.078, 0.145, 0.16),
    layered(rectangle(0.075, 0.035, display))
      .glowing()
      .move(0.155, 0.225, 0.15),
    repeat(4, i =>
      layered(rectangle(0.03, 0.025, i === 3 ? coral.mid : steel.mid)).move(
        0.136 + (i % 2) * 0.038,
        0.17 - Math.floor(i / 2) * 0.035,
        0.15,
      ),
    ),
    dial(0.05, steel.mid, 0.014).move(0.155, 0.08, 0.15),
  );
}

export const tableMachines = { kitchenBlender, kitchenCoffeeMachine, kitchenMicrowave, toaster };
