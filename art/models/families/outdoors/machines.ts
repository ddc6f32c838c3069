// The machine yard: barrels, the generator, pipes. Pipes lie along x.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, type Ring, tube, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';

/**
 * Builds the machines and a set of pipe pieces that fit one another. The pipe pieces share
 * `pipeHeight` as the height of their axis, with `pipe` for the tube and `collar` for an end that
 * looks to +x. `straight` and `corner` mirror or turn that one collar to wherever their tube ends.
 */
const { steel, blue, red, yellow, green, ash, cloud } = palette;

/**
 * Tube and collar both read this height; if only one of them changed, the collars would no longer
 * sit round the pipe.
 */
const pipeHeight = 0.2;

export const machines: readonly Model[] = [
  { key: 'machine_barrel', build: barrel },
  { key: 'machine_barrelLarge', build: tank },
  { key: 'machine_generator', build: generator },
  { key: 'pipe_straight', build: straight },
  { key: 'pipe_corner', build: corner },
  { key: 'pipe_supportLow', build: support },
];

/** A drum with two hoops and a lid. */
function barrel(): Shape {
  // Colours go with the stretches between points, so the third and seventh paint the hoops, at 0.3
  // to 0.36 and 0.62 to 0.68. The last stretch goes down inside the rim to 0.88, where the small
  // lid stands.
  return join(
    turned(
      '0.36,0 0.37,0.28 0.4,0.3 0.4,0.36 0.37,0.38 0.37,0.6 0.4,0.62 0.4,0.68 0.37,0.7 0.35,0.92 0.3,0.92 0.3,0.88',
      [
        blue.mid,
        blue.mid,
        cloud.mid,
        blue.mid,
        blue.mid,
        blue.mid,
        cloud.mid,
        blue.mid,
        blue.mid,
        steel.light,
        blue.dark,
      ],
      10,
    ),
    cylinder(0.2, 0.12, steel.light, 6).move(0, 0.88, 0),
  );
}

/** A fuel tank lying on its feet. */
function tank(): Shape {
  // The tank's belly hangs about 0.09 above the ground, so feet 0.2 high run into it and leave no
  // gap.
  const foot = box(0.1, 0.2, 0.5, steel.dark).move(0.26, 0, 0);
  return join(
    tube(
      [
        [-0.5, 0.38, 0, 0.3],
        [-0.42, 0.38, 0, 0.54],
        [-0.12, 0.38, 0, 0.58],
        [0.12, 0.38, 0, 0.58],
        [0.42, 0.38, 0, 0.54],
        [0.5, 0.38, 0, 0.3],
      ],
      [red.dark, red.mid, cloud.mid, red.mid, red.dark],
      { sides: 10 },
    ),
    foot.both(),
    cylinder(0.16, 0.1, yellow.mid, 6).move(0.28, 0.64, 0),
  );
}

function generator(): Shape {
  // The fan is put together lying flat, then disc and blades are turned as one to face +z and
  // moved to the front of the yellow housing at z 0.42. The four fins sit mostly within the grey
  // block, whose top is at 0.7, and show as ribs where they rise to 0.74.
  return join(
    box(1.6, 0.14, 0.96, steel.deep, { round: 0.03 }),
    box(1.04, 0.76, 0.84, yellow.mid, { round: 0.07 }).move(-0.22, 0.14, 0),
    box(0.44, 0.56, 0.72, steel.mid, { round: 0.05 }).move(0.52, 0.14, 0),
    repeat(4, i => box(0.03, 0.4, 0.66, steel.dark).move(0.4 + i * 0.09, 0.34, 0)),
    join(cylinder(0.54, 0.04, steel.dark, 9), ring(4, box(0.11, 0.03, 0.17, steel.light).move(0, 0.03, 0.13)))
      .turnX(90)
      .move(-0.42, 0.5, 0.42),
    box(0.26, 0.26, 0.04, steel.shine, { round: 0.01 }).move(0.06, 0.42, 0.42),
    ball(0.1, 0.1, 0.06, green.light, 'rough').move(0.06, 0.6, 0.46).glowing(),
    box(0.16, 0.1, 0.5, ash.light, { round: 0.02 }).move(-0.22, 0.9, 0),
  );
}

function pipe(points: readonly (readonly [x: number, z: number])[]): Shape {
  return tube(
    points.map(([x, z]): Ring => [x, pipeHeight, z, 0.26]),
    steel.light,
    { sides: 8 },
  );
}

/** The collar at a pipe's end that looks to +x, with the dark opening. */
function collar(): Shape {
  // The dark disc is 0.005 thicker than the collar, so it comes out in front of the collar's face
  // instead of lying in the same plane. The collar starts at 0.42 and the pipe ends at 0.45, so
  // the end of the pipe is covered.
  return join(cylinder(0.38, 0.1, blue.mid, 8), cylinder(0.22, 0.105, ash.dark, 8))
    .turnZ(-90)
    .move(0.42, pipeHeight, 0);
}

function straight(): Shape {
  return join(
    pipe([
      [-0.45, 0],
      [0.45, 0],
    ]),
    collar().both(),
  ).standing();
}

function corner(): Shape {
  // The pipe comes in from -x and leaves towards +z, with three points rounding the bend.
  // Mirroring takes the collar to the -x end, and the turn by -90 degrees takes it from +x to +z.
  return join(
    pipe([
      [-0.45, 0],
      [-0.16, 0],
      [-0.05, 0.05],
      [0, 0.16],
      [0, 0.45],
    ]),
    collar().mirror(),
    collar().turnY(-90),
  ).standing();
}

/** A plate with a cradle; also the foot of what turns above it. */
function support(): Shape {
  // The cradle is drawn from the front and turned by 90 degrees, so its groove runs along x like
  // the pipes. The bolts get x from odd or even and z from the half of the count: 0 is at -0.3,
  // 0.17 and 3 at 0.3, -0.17.
  return join(
    box(0.8, 0.08, 0.54, steel.dark, { round: 0.02 }),
    cutOut('-0.22,0 0.22,0 0.22,0.2 0.14,0.2 0.09,0.1 -0.09,0.1 -0.14,0.2 -0.22,0.2', 0.36, blue.mid)
      .turnY(90)
      .move(0, 0.08, 0),
    repeat(4, i => cylinder(0.1, 0.05, yellow.mid, 5).move(i % 2 ? 0.3 : -0.3, 0.08, i < 2 ? 0.17 : -0.17)),
  );
}
