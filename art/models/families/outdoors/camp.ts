// Where the campers sleep and sit: tents, a fire and its wood.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, tube, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { grounded } from '../nature/ground';

/**
 * Builds the tents, the campfire and the pile of wood. Each is put together in place around the
 * origin, with the entrances of the tents towards +z. The fire and the pile share `log`, which
 * makes a log lying along +z from the origin; the callers then tilt, roll and move it.
 */
const { wood, earth, stone, ember, coral, sand, blue, red, orange } = palette;

export const camp: readonly Model[] = [
  { key: 'nk_tent_detailedOpen', build: openTent },
  { key: 'nk_tent_smallClosed', build: closedTent },
  { key: 'nk_campfire_logs', build: campfire },
  { key: 'nk_log_stack', build: logStack },
];

/** Striped cloth over a ridge, its flaps folded back, a bed inside. */
function openTent(): Shape {
  const depth = 0.27;
  // A slice is as deep as the step between slices, so the five stripes meet without gaps at z
  // -0.54 to 0.54. The even ones are red, which puts red at both ends.
  const cloth = repeat(5, i =>
    cutOut('-0.72,0 -0.64,0 0,0.94 0.64,0 0.72,0 0,1.05', depth, i % 2 ? sand.shine : red.mid).move(
      0,
      0,
      (i - 2) * depth,
    ),
  );
  // The flap covers one side of the front, and its mirror image the other. Their inner edges leave
  // a doorway 0.68 wide at the ground that closes towards the ridge.
  const flap = cutOut('-0.64,0.02 -0.34,0.02 -0.28,0.3 0,0.92', 0.03, coral.shine).move(0, 0, 0.66);
  return join(
    cloth,
    cutOut('-0.64,0 0.64,0 0,0.94', 0.04, red.dark).move(0, 0, -0.62),
    flap.both(),
    box(1.2, 0.03, 1.24, sand.dark),
    box(0.44, 0.13, 0.9, blue.mid, { round: 0.05 }).move(-0.16, 0.02, 0.06),
    box(0.36, 0.1, 0.2, sand.shine, { round: 0.04 }).move(-0.16, 0.1, -0.3),
    ball(0.13, 0.13, 0.13, earth.light, 'rough').move(0, 1.05, 0.66),
  );
}

/** A small dome of blue cloth, its door buttoned up. */
function closedTent(): Shape {
  const panels = [sand.shine, blue.light, blue.mid, blue.light, blue.mid];
  return join(
    turned('0.52,0 0.49,0.2 0.38,0.42 0.18,0.54 0,0.57', blue.mid, 8)
      .filter((_, [, y]) => y > -0.9)
      .paint(([x, y, z]) => {
        // The angle is measured from +z and rounded to steps of 45 degrees, from 0 at the door to
        // 4 at the back; the absolute value makes left and right alike. A face at 90 degrees gives
        // 2, so `blue.mid`.
        const panel = Math.round(Math.abs(Math.atan2(x, z) * 4) / Math.PI);
        return panel === 0 && y > 0.45 ? blue.mid : panels[panel];
      }),
    tube(
      [
        [0, 0.04, 0.48, 0.05],
        [0, 0.2, 0.455, 0.05],
        [0, 0.41, 0.355, 0.05],
      ],
      orange.mid,
      { sides: 4 },
    ),
    ball(0.1, 0.1, 0.1, orange.mid, 'rough').move(0, 0.58, 0),
  );
}

/** Logs leaning together over embers, in a ring of stones. */
function campfire(): Shape {
  // A log raised by 54 degrees and turned round leans inwards: from z 0.3 its 0.56 of length
  // reaches back about 0.33, so the tops meet near the middle. The stones dip below zero and are
  // flattened there by `grounded`.
  return grounded(
    join(
      ring(7, i =>
        ball(0.34, 0.24 + (i % 2) * 0.06, 0.24, i % 3 ? stone.mid : stone.light, 'rough').move(0, 0.07, 0.44),
      ),
      ring(4, log(0.56, 0.14).turnX(-54).turnY(180).move(0.02, 0.02, 0.3)).turnY(30),
      ball(0.46, 0.24, 0.46, ember.mid, 'rough').move(0, 0.02, 0).glowing(),
    ),
  );
}

function logStack(): Shape {
  // Each row is centred, so its logs lie over the gaps below: x -0.3, 0, 0.3, then -0.15, 0.15,
  // then 0. For logs 0.3 thick that makes a row rise by about 0.26, and the first lies at half a
  // thickness, 0.15.
  const rows = [3, 2, 1];
  return join(
    rows.map((count, row) =>
      repeat(count, i =>
        log(1.02 - ((i + row) % 2) * 0.08, 0.3)
          .turnZ(i * 40)
          .move((i - (count - 1) / 2) * 0.3, 0.15 + row * 0.26, -0.5),
      ),
    ),
  );
}

/** A log that grows from the origin along +z, its cut ends light. */
function log(length: number, width: number): Shape {
  // The first two rings share one place and differ in width, which makes a flat, light rim on the
  // cut end; the last two do nearly the same.
  return tube(
    [
      [0, 0, 0, width * 0.8],
      [0, 0, 0, width],
      [0, 0, length, width],
      [0, 0, length + 0.005, width * 0.8],
    ],
    [earth.shine, wood.mid, earth.shine],
    { sides: 7 },
  );
}
