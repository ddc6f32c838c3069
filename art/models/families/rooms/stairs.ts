// Stairs: the lowest step is at the front.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, tube } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';

const { wood, sand, red, gold } = palette;

const count = 6;
const rise = 0.2;
const run = 0.23;
const width = 0.84;

export const stairs: readonly Model[] = [
  { key: 'fu_stairs', build: closedStairs },
  { key: 'fu_stairsOpen', build: openStairs },
];

/**
 * Gives the foot of a step, not its top, which is one `rise` higher, and the middle of its depth.
 * Step 0 is at y 0, z 0.575 and step 5 at y 1, z -0.575, so the flight is centred on z = 0.
 */
function stepAt(i: number): readonly [y: number, z: number] {
  return [i * rise, ((count - 1) / 2 - i) * run];
}

/** A red runner lies on the steps, and a little cupboard is under them. */
function closedStairs(): Shape {
  // Each step is a block down to the floor with a board on top that ends exactly at y + rise. The
  // board is 0.04 deeper and shifted by half of that, so it juts out only in front.
  const steps = repeat(count, i => {
    const [y, z] = stepAt(i);
    return join(
      box(width - 0.06, y + rise - 0.045, run, sand.light).move(0, 0, z),
      box(width, 0.045, run + 0.04, wood.light).move(0, y + rise - 0.045, z + 0.02),
      box(0.44, 0.015, run + 0.055, red.mid).move(0, y + rise - 0.008, z + 0.025),
      box(0.44, rise - 0.045, 0.015, red.mid).move(0, y, z + run / 2 + 0.006),
    );
  });
  // Its top comes to 0.68 once placed, under the two highest steps, whose blocks are at least
  // 0.955 high.
  const door = join(
    box(0.02, 0.62, 0.34, wood.light, { round: 0.008 }),
    ball(0.05, 0.05, 0.05, gold.mid, 'rough').move(0.03, 0.32, 0.11),
  );
  return join(steps, door.move(width / 2 - 0.02, 0.06, -0.46), railing(-width / 2 + 0.05));
}

function railing(x: number): Shape {
  const [, front] = stepAt(0);
  const [back, last] = stepAt(count - 1);
  const post = (y: number, z: number): Shape =>
    join(
      box(0.07, 0.5, 0.07, wood.mid, { round: 0.012 }).move(x, y, z),
      ball(0.1, 0.1, 0.1, wood.light, 'rough').move(x, y + 0.53, z),
    );
  // The posts take the first and last step, so the bars stand on steps 1 to 4.
  const bars = repeat(count - 2, i => {
    const [y, z] = stepAt(i + 1);
    return box(0.035, 0.38, 0.035, sand.shine).move(x, y + rise, z);
  });
  // Steps rise evenly, so one straight tube between the end posts stays 0.42 above every step.
  return join(
    post(rise, front),
    post(back + rise, last),
    bars,
    tube(
      [
        [x, rise + 0.42, front, 0.06, 0.05],
        [x, back + rise + 0.42, last, 0.06, 0.05],
      ],
      wood.light,
      { sides: 4, square: 1 },
    ),
  );
}

/** Thick boards on two slanting beams. */
function openStairs(): Shape {
  const [, front] = stepAt(0);
  const [top, last] = stepAt(count - 1);
  // Drawn from the side, with x running backwards: the quarter turn sends x to -z, which is why
  // front and last are negated.
  const beam = cutOut(
    [
      [-front - 0.2, 0],
      [-front + 0.06, 0],
      [-last + 0.12, top - 0.02],
      [-last + 0.12, top + rise - 0.04],
      [-last - 0.04, top + rise - 0.04],
    ],
    0.06,
    wood.mid,
  ).turnY(90);
  return join(
    beam.move(width / 2 - 0.1, 0, 0).both(),
    repeat(count, i => {
      const [y, z] = stepAt(i);
      // The top ends at y + rise as in the closed stairs, so the same railing fits both.
      return box(width, 0.06, run - 0.01, i % 2 ? wood.light : '#dca05c', { round: 0.015 }).move(0, y + rise - 0.06, z);
    }),
    railing(-width / 2 + 0.04),
  );
}
