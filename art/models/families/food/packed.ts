// What comes in bags, jars, bottles and cups.

import { palette } from '../../../palette';
import { ball, box, cylinder, gable, leaf, tube, turned } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { disc, lobed, partAround, spot } from './parts';

/**
 * Builds packed foods and drinks as Shapes, one function for each entry of `packed`. Most bodies
 * are turned from a profile of radius and height, drawn through a tube or stacked from boxes. Flat
 * pictures and fillings are laid a few thousandths or more clear of the surface behind them, and
 * label() stands such a picture upright on the front. Fillings are discs seen from above, placed
 * just under the rim.
 */
const { red, blue, orange, yellow, wood, sand, pink, steel, plum, brick } = palette;

const paper = '#fff6e6';

/** A spot on the front of something that is `z` deep there. */
function label(shape: Shape, y: number, z: number): Shape {
  // The turn makes the upper face look to +z and sends the outline's +z downwards, so whatever
  // should be at the top of a label is drawn at -z.
  return shape.turnX(90).move(0, y, z);
}

/** An open sack full of flour, with an ear of wheat on it. */
function bag(): Shape {
  const grain = leaf(0.14, 0.08, wood.mid, { fold: 0 }).turnY(180);
  // Drawn lying down, with the tip towards -z. On the sack the pairs end up at heights 0.08, 0.16
  // and 0.24, with the single grain at 0.26.
  const ear = join(
    repeat(3, i => join(grain.turnY(38), grain.turnY(-38)).move(0, 0, 0.12 - 0.08 * i)),
    grain.move(0, 0, -0.06),
  );
  // The last two rings go inwards and down again, forming the inside of the open mouth round the
  // flour.
  return join(
    tube(
      [
        [0, 0, 0, 0.46, 0.4],
        [0, 0.1, 0, 0.56, 0.48],
        [0, 0.34, 0, 0.54, 0.44],
        [0, 0.44, 0, 0.42, 0.34],
        [0, 0.54, 0, 0.54, 0.44],
        [0, 0.55, 0, 0.44, 0.36],
        [0, 0.48, 0, 0.4, 0.32],
      ],
      [sand.dark, sand.dark, sand.dark, sand.mid, sand.light, sand.mid],
      { sides: 8, square: 0.5, upright: true },
    ),
    ball(0.46, 0.24, 0.38, '#ffffff').move(0, 0.5, 0),
    label(ear, 0.2, 0.25),
  );
}

/** A packet of sugar with its cubes. */
function bagFlat(): Shape {
  const cube = box(0.13, 0.13, 0.13, '#ffffff', { round: 0.015 });
  // The third cube is raised by 0.13, the edge of a cube, so it rests on the other two.
  return join(
    box(0.5, 0.4, 0.28, pink.mid, { round: 0.05, top: [0.94, 0.6] }).move(0, 0, -0.08),
    box(0.46, 0.08, 0.08, pink.dark).move(0, 0.38, -0.08),
    cube.turnY(12).move(-0.1, 0, 0.18),
    cube.turnY(-20).move(0.08, 0, 0.2),
    cube.turnY(30).move(-0.01, 0.13, 0.18),
  );
}

function bottleKetchup(): Shape {
  // The paper is a band of the bottle itself, from 0.16 to 0.36, and the red disc sits at its
  // middle height of 0.26.
  return join(
    turned(
      '0.2,0 0.23,0.04 0.23,0.16 0.22,0.36 0.21,0.46 0.12,0.56 0.13,0.57 0.12,0.66 0.05,0.68 0.03,0.8',
      [red.mid, red.mid, paper, red.mid, red.mid, red.mid, '#ffffff'],
      10,
    ),
    label(disc(0.17, red.mid, 8), 0.26, 0.23),
  );
}

/** A jar of jam under a chequered cloth. */
function can(): Shape {
  const sides = 12;
  const cloth = lobed('0.3,0.4 0.23,0.48 0.21,0.53 0.12,0.55 0.01,0.555', paper, sides, 2, 0.14).paint(center => {
    // Numbers rings by distance from the axis: 0.2 gives 2 and 0.1 gives 1. Adding the part number
    // swaps the colours from one ring to the next, which makes the chequers.
    const band = Math.round(Math.hypot(center[0], center[2]) * 11);
    return (partAround(center, sides) + band) % 2 === 0 ? red.mid : undefined;
  });
  return join(
    turned('0.2,0 0.25,0.05 0.26,0.3 0.2,0.42', '#c01c3c', sides),
    cloth,
    label(disc(0.24, paper, 8), 0.21, 0.27),
    label(disc(0.14, red.mid, 6), 0.21, 0.275),
  );
}

/** Milk: white with a cow's spots. */
function carton(): Shape {
  // The patches end at x = ±0.21, the edges of the carton. The cap is tilted by 44 degrees to lie
  // on the roof, which rises 0.2 over a depth of 0.21.
  return join(
    box(0.42, 0.36, 0.42, '#ffffff'),
    box(0.42, 0.14, 0.42, blue.mid).move(0, 0.36, 0),
    gable(0.42, 0.2, 0.42, blue.mid).move(0, 0.5, 0),
    box(0.43, 0.1, 0.05, paper).move(0, 0.66, 0),
    ['-0.21,-0.08 -0.09,-0.1 -0.03,0 -0.09,0.09 -0.21,0.06', '0.21,0 0.21,0.15 0.05,0.15 0.02,0.08 0.1,0'].map(patch =>
      label(spot(patch, plum.mid), 0.18, 0.215),
    ),
    cylinder(0.13, 0.05, red.mid, 8).turnX(44).move(0, 0.6, 0.1),
  );
}

/** A pot that runs over, with the dipper in it. */
function honey(): Shape {
  const sides = 12;
  // Height changes for four neighbouring edges. The number of sides must be a multiple of four for
  // the pattern to close; with 12 it goes round three times.
  const runs = [0, 0.03, -0.13, 0.02];
  const pot = turned(
    '0.19,0 0.29,0.1 0.31,0.22 0.28,0.34 0.22,0.42 0.25,0.47 0.2,0.48 0.18,0.44',
    [brick.light, brick.light, brick.light, yellow.mid, yellow.mid, yellow.mid, yellow.mid],
    sides,
  ).warp(place => {
    const [x, y, z] = place;
    // Moves just the profile points at 0.34, where brick changes to honey, so the border itself
    // runs, down to 0.21 at the lowest. The height here must follow the profile.
    return Math.abs(y - 0.34) > 1e-6 ? place : [x * 1.03, y + (runs[partAround(place, sides) % 4] ?? 0), z * 1.03];
  });
  const dipper = join(cylinder(0.055, 0.24, wood.mid, 5), ball(0.13, 0.13, 0.13, wood.mid, 'rough').move(0, 0.26, 0));
  return join(pot, disc(0.38, orange.light, sides).move(0, 0.455, 0), dipper.turnZ(-38).move(-0.05, 0.42, 0));
}

function mug(): Shape {
  const heart = spot('0,0.09 0.1,-0.01 0.08,-0.07 0.03,-0.07 0,-0.03 -0.03,-0.07 -0.08,-0.07 -0.1,-0.01', '#ffe2b0');
  // The profile turns over the rim and down the inside to 0.35. The coffee's radius of 0.22
  // exceeds the inner 0.21, so its edge is hidden in the wall, as are the ends of the handle.
  return join(
    turned('0.19,0 0.24,0.05 0.25,0.4 0.21,0.4 0.21,0.35', [blue.mid, blue.mid, blue.shine, blue.light], 12),
    disc(0.44, '#8a4a26', 12).move(0, 0.355, 0),
    heart.move(0, 0.362, 0),
    tube(
      [
        [0.22, 0.33, 0, 0.07],
        [0.36, 0.31, 0, 0.07],
        [0.37, 0.15, 0, 0.07],
        [0.22, 0.1, 0, 0.07],
      ],
      blue.mid,
      { sides: 6 },
    ),
  );
}

/** A tall cold glass with a straw and a slice. */
function soda(): Shape {
  // Discs are seen from one side, so the slice is later joined with a copy turned over. The pale
  // disc lies 0.01 further out on both sides.
  const slice = join(disc(0.24, orange.mid, 10), disc(0.19, yellow.light, 10).move(0, 0.01, 0));
  return join(
    turned('0.17,0 0.18,0.06 0.23,0.5 0.25,0.56 0.21,0.56 0.2,0.5', [steel.shine, orange.mid, steel.shine], 10),
    disc(0.42, orange.light, 10).move(0, 0.51, 0),
    box(0.12, 0.1, 0.12, steel.shine).turnY(20).move(0.06, 0.47, -0.04),
    tube(
      [
        [-0.04, 0.45, 0, 0.06],
        [-0.12, 0.57, 0, 0.06],
        [-0.19, 0.65, 0, 0.06],
        [-0.27, 0.73, 0, 0.06],
      ],
      [red.mid, '#ffffff', red.mid],
      { sides: 5 },
    ),
    join(slice, slice.turnZ(180)).turnX(70).move(0.17, 0.56, 0.12),
  );
}

export const packed = { bag, bagFlat, bottleKetchup, can, carton, honey, mug, soda };
