// What works in the fields: two tractors, the loader and the harvester. Each has an open seat.

import { type Color, palette } from '../../../palette';
import { surfaces } from '../../atlas';
import { box, cutOut, cylinder, tube } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { assembled, driversPlace, exhaust, fenders, grille, headlights, wheels } from './parts';

/**
 * Builds the field machines from the same kit of wheels, fenders and driver's places, each drawn
 * to +z. The two tractors share one body and differ in colours and in what is added on top; the
 * loader and the harvester are put together on their own. Moving parts are shaped round the origin
 * or in a side view first and then set before the machine.
 */
const { red, steel, gold, sand, plum, yellow, orange, wood } = palette;

function tractorOf(body: Color, rim: Color, seat: Color): Shape {
  // This is a plain join, so that each tractor can add its own parts before everything goes
  // through assembled. The fenders and the big wheels share the diameter 1.2 and z = -0.5 and must
  // stay equal. The dark sheet on the wooden box makes it look open.
  return join(
    box(0.36, 0.3, 1.9, steel.dark).move(0, 0.36, -0.02),
    box(0.58, 0.54, 0.96, body, { round: 0.1 }).move(0, 0.54, 0.56),
    grille(3, 0.36, 0.34, sand.shine).move(0, 0.6, 1.04),
    headlights(0.36, 0.86, 0.86, 0.24),
    exhaust(0.5).move(0.16, 1.04, 0.6),
    box(0.8, 0.08, 0.72, steel.dark).move(0, 0.58, -0.3),
    driversPlace(seat).move(0, 0.66, -0.22),
    fenders(1.2, 0.34, body, 0.54, -0.5, -70, 70),
    box(0.72, 0.34, 0.4, wood.mid).move(0, 0.66, -0.94),
    box(0.6, 0.03, 0.28, wood.deep).move(0, 1, -0.94),
    wheels(1.2, 0.38, rim, 0.78, -0.5, 10),
    wheels(0.68, 0.26, rim, 0.62, 0.68),
    box(0.8, 0.1, 0.14, steel.dark).move(0, 0.28, 0.68),
  );
}

export function redTractor(): Shape {
  // The bonnet ends at 0.54 + 0.54 = 1.08, so the stripe, from 1.07 to 1.10, is sunk a little and
  // shows 0.02 above it.
  return assembled(tractorOf(red.mid, sand.shine, gold.mid), box(0.14, 0.03, 0.76, sand.shine).move(0, 1.07, 0.56));
}

/** With a roof against the sun. */
export function greenTractor(): Shape {
  const post = box(0.07, 0.86, 0.07, steel.dark);
  // The posts end at 0.9 + 0.86 = 1.76, inside the roof that starts at 1.74. The five slats, 0.2
  // wide, are centred from -0.4 to 0.4 and leave no gaps.
  return assembled(
    tractorOf('#2f9e5c', orange.light, orange.mid),
    post.move(0.4, 0.9, -0.78).both(),
    post.move(0.3, 0.9, 0.12).both(),
    repeat(5, i => box(0.2, 0.08, 1.1, i % 2 ? sand.shine : orange.mid).move((i - 2) * 0.2, 1.74, -0.34)),
  );
}

export function loader(): Shape {
  // Scoop and cheek are side views with x pointing forward, which turnY(-90) turns to +z. They
  // share their back edge, so a change to one outline must be made in the other. The cheeks sit at
  // ±0.68, half the scoop's width of 1.36.
  const scoop = '0.52,0 0.52,0.06 0.12,0.1 0.06,0.26 0.14,0.56 0.06,0.58 -0.06,0.28 0,0';
  const cheek = '0.52,0 0.14,0.56 0.06,0.58 -0.06,0.28 0,0';
  const arm = tube(
    [
      [0.32, 1, 0.1, 0.14, 0.2],
      [0.32, 0.92, 0.74, 0.14, 0.2],
      [0.32, 0.4, 1.02, 0.14, 0.16],
    ],
    orange.mid,
    { sides: 4, square: 1 },
  );
  const post = box(0.07, 0.98, 0.07, plum.dark);
  return assembled(
    box(0.7, 0.3, 2, steel.dark).move(0, 0.36, -0.24),
    box(0.94, 0.56, 0.84, yellow.mid, { round: 0.1 }).move(0, 0.56, -0.84),
    box(0.84, 0.26, 0.9, yellow.mid).move(0, 0.5, 0.14),
    driversPlace(plum.mid).move(0, 0.74, -0.02),
    post.move(0.4, 0.72, 0.44).both(),
    post.move(0.4, 0.72, -0.48).both(),
    box(1, 0.14, 1.1, yellow.light, { top: 0.88 }).move(0, 1.66, -0.02),
    exhaust(0.44).move(-0.28, 1.1, -0.94),
    arm.both(),
    cutOut(scoop, 1.36, steel.light).turnY(-90).move(0, 0.06, 1.02),
    cutOut(cheek, 0.06, orange.mid).turnY(-90).move(0.68, 0.06, 1.02).both(),
    wheels(0.9, 0.34, yellow.light, 0.76, 0.36, 10),
    wheels(0.9, 0.34, yellow.light, 0.76, -0.78, 10),
  );
}

/** Reel before, seat in the middle, and behind it the tank with the grain and the pipe that empties it. */
export function harvester(): Shape {
  const paint = orange.mid;
  // The reel is built round the x axis at the origin, because turnX spreads its five bars by 72
  // degrees each about that line. The end discs lie from 0.75 to 0.8 and from -0.8 to -0.75, just
  // outside the bars, which are 1.5 long.
  const reel = join(
    repeat(5, i =>
      box(1.5, 0.08, 0.08, sand.shine)
        .move(0, 0.24, 0)
        .turnX(i * 72),
    ),
    cylinder(0.14, 1.5, red.dark, 5).turnZ(90).move(0.75, 0, 0),
    repeat(2, i =>
      cylinder(0.56, 0.05, red.light, 5)
        .turnZ(90)
        .move(0.8 - i * 1.55, 0, 0),
    ),
  );
  // These points are already in the machine's own space, so the pipe is not moved later. It starts
  // inside the tank, rises to 1.4 and ends beside the machine, on the +x side only.
  const pipe = tube(
    [
      [0.5, 0.9, -0.94, 0.2],
      [0.66, 1.34, -0.96, 0.2],
      [0.76, 1.4, -0.3, 0.18],
      [0.84, 1.2, -0.14, 0.2],
    ],
    [paint, sand.shine, red.mid],
    { sides: 6 },
  );
  // The grain starts at 1.21, just below the rim's top at 1.22, and narrows upwards into a heap.
  // The red tray is 1.66 wide and so takes in the reel, 1.6 wide, with 0.03 to spare on each side.
  return assembled(
    box(0.8, 0.3, 1.9, steel.dark).move(0, 0.34, -0.2),
    box(1.1, 0.42, 0.9, paint).move(0, 0.34, 0.06),
    box(1.14, 0.76, 0.98, paint, { round: 0.08 }).move(0, 0.42, -0.8),
    box(1.14, 0.12, 1, sand.shine, { top: 1.08 }).move(0, 1.1, -0.8),
    box(1.06, 0.2, 0.92, surfaces.grain, { top: 0.3 }).glowing().move(0, 1.21, -0.8),
    pipe,
    reel.move(0, 0.48, 1.06),
    cutOut('0,0 0.5,0.04 0.1,0.12 0.06,0.5 0,0.5', 1.66, red.mid).turnY(-90).move(0, 0.06, 0.7),
    box(0.5, 0.3, 0.5, steel.dark).move(0, 0.2, 0.5),
    driversPlace(plum.mid).move(0, 0.76, 0.14),
    headlights(0.42, 0.64, 0.48, 0.2),
    wheels(0.86, 0.32, gold.light, 0.84, 0.2, 10),
    wheels(0.54, 0.22, gold.light, 0.66, -0.9),
  );
}
