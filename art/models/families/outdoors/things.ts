// Things to hold and to find. The toy blasters shoot water and seeds towards +z.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';

/**
 * Builds things to hold and the treasure chest. The blasters, the bottle and the paddle are each
 * made by one function. The chest comes as box, lid and both together: `lidOnHinge` places the lid
 * where it lies when shut, so the lid joins the box as it is or turned about `hinge`. Box and lid
 * therefore have to keep to the same measures, and `hinge` has to stay on the lid's lower back
 * edge.
 */
const { orange, yellow, green, blue, steel, gold, wood, earth, sand, red, water } = palette;

/**
 * In the whole chest the lid stands open: turned by -32 degrees about its back edge, its front
 * edge, 0.68 away, rises by about 0.36.
 */
export const things: readonly Model[] = [
  { key: 'blasterD', build: seedShooter },
  { key: 'blasterH', build: waterPistol },
  { key: 'bottle', build: bottle },
  { key: 'chest', build: () => join(chestBox(), lidOnHinge().turnX(-32, hinge)) },
  { key: 'chestBox', build: chestBox },
  { key: 'chestLid', build: lidOnHinge },
  { key: 'paddle', build: paddle },
];

/** A fat barrel on a swivel, fed from a bowl of seeds. */
function seedShooter(): Shape {
  // The last ring of the barrel goes back from z 0.62 to 0.56 and narrows, which folds the dark
  // colour into the muzzle as a hollow. The bowl is turned round the upright axis first and moved
  // back afterwards; the seeds in it heap up to 0.77, above its rim at 0.68.
  return join(
    turned('0.2,0 0.2,0.05 0.08,0.08 0.08,0.2', steel.dark, 8),
    tube(
      [
        [0, 0.34, -0.42, 0.2],
        [0, 0.34, -0.34, 0.36],
        [0, 0.34, 0.06, 0.36],
        [0, 0.34, 0.12, 0.24],
        [0, 0.34, 0.46, 0.22],
        [0, 0.34, 0.5, 0.34],
        [0, 0.34, 0.62, 0.4],
        [0, 0.34, 0.56, 0.24],
      ],
      [green.dark, green.mid, green.dark, orange.mid, orange.mid, yellow.mid, '#4a2a3a'],
      { sides: 8 },
    ),
    turned('0.06,0.48 0.2,0.62 0.2,0.68 0.16,0.68', [green.dark, green.mid, green.light], 8).move(0, 0, -0.14),
    ball(0.34, 0.2, 0.34, yellow.light, 'rough').move(0, 0.67, -0.14),
    tube(
      [
        [0.06, 0.38, -0.4, 0.06],
        [0.16, 0.42, -0.56, 0.07],
      ],
      steel.dark,
      { sides: 5 },
    ).both(),
  );
}

/** A water pistol with its tank on top. */
function waterPistol(): Shape {
  // The tank reaches down to 0.42 and the body up to 0.46, so the two overlap and no gap shows
  // beneath the round form. The cap likewise starts inside the tank, at 0.63.
  return join(
    box(0.16, 0.2, 0.62, blue.mid, { round: 0.04 }).move(0, 0.26, 0),
    box(0.12, 0.3, 0.16, orange.mid, { round: 0.03 }).turnX(14).move(0, 0.015, -0.22),
    box(0.05, 0.1, 0.05, yellow.mid).move(0, 0.18, 0.02),
    tube(
      [
        [0, 0.36, 0.3, 0.12],
        [0, 0.36, 0.46, 0.1],
        [0, 0.36, 0.48, 0.17],
        [0, 0.36, 0.56, 0.17],
      ],
      [orange.mid, yellow.mid, yellow.mid],
      { sides: 6 },
    ),
    ball(0.24, 0.24, 0.4, water.light, 'smooth').move(0, 0.54, -0.08),
    cylinder(0.09, 0.06, orange.mid, 5).move(0, 0.63, -0.08),
  );
}

/** A bottle from which a rolled letter looks out. */
function bottle(): Shape {
  // The letter is a short roll that starts at 0.8, just inside the mouth, whose rim is at 0.82.
  // Its radius of 0.075 fits the neck of 0.09, and the red band stands out by 0.01.
  return join(
    turned('0.18,0 0.22,0.05 0.22,0.4 0.19,0.5 0.09,0.62 0.09,0.76 0.12,0.76 0.12,0.82 0.09,0.82', '#5fcdb8', 8),
    turned(
      '0.075,0 0.075,0.1 0.085,0.1 0.085,0.15 0.075,0.15 0.075,0.24',
      [sand.shine, red.mid, red.mid, red.mid, sand.shine],
      6,
    )
      .turnZ(-5)
      .move(0, 0.8, 0),
  );
}

/** Where the lid of the chest turns. */
const hinge: [x: number, y: number, z: number] = [0, 0.43, -0.34];

/** Iron-bound wood, full of gold. */
function chestBox(): Shape {
  // The band is a little deeper and higher than the wood, 0.73 against 0.68 and 0.44 against 0.42,
  // so it stands out from the faces instead of sharing their planes.
  const band = join(box(0.11, 0.44, 0.73, gold.mid).move(0.36, 0, 0)).both();
  // No hollow is cut for the gold: the heap has its middle at the top of the box, 0.42, and its
  // upper half shows, up to 0.57. The lid arches to 0.73 and covers it when shut.
  return join(
    box(1, 0.42, 0.68, wood.mid, { round: 0.015 }),
    band,
    box(0.16, 0.16, 0.05, wood.dark).move(0, 0.2, 0.34),
    ball(0.86, 0.3, 0.56, gold.light, 'rough').move(0, 0.42, 0.04),
    repeat(3, i =>
      cylinder(0.18, 0.04, gold.mid, 6)
        .turnX(40)
        .move((i - 1) * 0.24, 0.5, 0.22),
    ),
  );
}

/** Shut, where it lies on the box. */
function lidOnHinge(): Shape {
  // This is the lid seen from the side, with the depth of the chest drawn along x. `arch` turns it
  // by 90 degrees, so the thickness of the cut becomes the width along x. The bands are scaled
  // after that turn, which makes them higher and deeper than the wood but no wider.
  const round = '-0.34,0 0.34,0 0.34,0.08 0.22,0.24 0,0.3 -0.22,0.24 -0.34,0.08';
  const arch = (width: number, color: Color): Shape => cutOut(round, width, color).turnY(90);
  return join(
    arch(1, wood.mid),
    arch(0.11, gold.mid).scale(1, 1.08, 1.06).move(0.36, -0.005, 0).both(),
    box(0.2, 0.2, 0.06, gold.light, { round: 0.02 }).move(0, -0.08, 0.36),
  ).move(0, 0.43, 0);
}

/** An oar, standing on its blade. */
function paddle(): Shape {
  // The shaft starts at 0.2, well within the blade, and is thicker than it, 0.065 against 0.04, so
  // it shows as a rib on both sides. The grip hides the upper end in the same way.
  return join(
    cutOut('-0.07,0 0.07,0 0.12,0.08 0.11,0.34 0.03,0.46 -0.03,0.46 -0.11,0.34 -0.12,0.08', 0.04, red.mid, red.light),
    tube(
      [
        [0, 0.2, 0, 0.065],
        [0, 1.16, 0, 0.06],
      ],
      earth.light,
      { sides: 6 },
    ),
    box(0.2, 0.07, 0.07, wood.mid, { round: 0.015 }).move(0, 1.13, 0),
  );
}
