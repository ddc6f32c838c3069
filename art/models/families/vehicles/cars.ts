// What drives on roads: two cars, the flat truck and the water truck.

import { palette } from '../../../palette';
import { box, cutOut, cylinder, tube } from '../../kit/forms';
import type { Shape } from '../../kit/shape';
import { assembled, cab, fenders, grille, headlights, planks, tailLights, wheels } from './parts';

/**
 * Builds four road vehicles, each drawn to +z from the frame upwards: frame, body, cab, load, then
 * wheels and lights, all handed to assembled. Sizes are plain numbers in the vehicle's own space,
 * so parts that touch must be moved together. That holds above all for an axle: its place along z
 * is given to the wheels and again to the fenders or arches over them.
 */
const { red, blue, steel, gold, wood, sand, water, orange, earth, cloud, plum } = palette;

const boards = [earth.light, wood.light] as const;

/** With a surfboard on its roof: the beach is not far. */
export function suv(): Shape {
  // The board runs along z, tail first, with its nose raised by 0.05. Its three colours belong to
  // the three stretches between the four points.
  const board = tube(
    [
      [0, 0, -0.72, 0.06, 0.04],
      [0, 0, -0.4, 0.32, 0.07],
      [0, 0, 0.24, 0.34, 0.07],
      [0, 0.05, 0.72, 0.03, 0.03],
    ],
    [gold.light, gold.light, cloud.light],
    { sides: 6 },
  );
  const arch = box(0.16, 0.22, 0.86, steel.dark, { top: [1, 0.66] }).move(0.54, 0.5, 0);
  // The roof bars end at 1.25 + 0.07 = 1.32. The board's middle is at 1.35 and it is 0.07 thick,
  // so its underside, at 1.315, just sinks into them. The arches reach out to 0.54 + 0.08 = 0.62,
  // past the body's side at 0.57.
  return assembled(
    box(1.06, 0.16, 1.96, steel.dark).move(0, 0.24, 0),
    box(1.14, 0.44, 1.96, red.mid, { round: 0.1 }).move(0, 0.34, 0),
    cab(1.04, 0.42, 1.3, red.mid).move(0, 0.76, -0.26),
    box(0.05, 0.4, 0.12, red.mid).move(0.49, 0.76, -0.24).both(),
    box(0.92, 0.07, 0.07, steel.dark).move(0, 1.25, 0.08),
    box(0.92, 0.07, 0.07, steel.dark).move(0, 1.25, -0.56),
    board.move(0.16, 1.35, -0.22),
    arch.move(0, 0, 0.6).both(),
    arch.move(0, 0, -0.6).both(),
    wheels(0.68, 0.28, steel.light, 0.64, 0.6),
    wheels(0.68, 0.28, steel.light, 0.64, -0.6),
    headlights(0.37, 0.58, 0.94, 0.26),
    box(0.4, 0.16, 0.04, plum.dark).move(0, 0.5, 0.97),
    box(1.16, 0.15, 0.16, steel.light).move(0, 0.26, 1),
    box(1.16, 0.15, 0.16, steel.light).move(0, 0.26, -1),
    tailLights(0.44, 0.6, -0.97),
    cylinder(0.5, 0.16, plum.dark, 8).turnX(-90).move(0, 0.64, -0.96),
    cylinder(0.26, 0.18, steel.light, 6).turnX(-90).move(0, 0.64, -0.96),
  );
}

/** Its bed is as high as the loads that the farm puts on it, and has low boards round it. */
export function truckFlat(): Shape {
  // The planks and boards follow these numbers, but the frame does not: it ends at 0.74, while the
  // planks start at 0.72. Raising top by more than 0.02 lifts the bed off the frame.
  const bed = { length: 1.74, width: 1.4, top: 0.8, z: -0.6 };
  // The side boards are 0.08 longer than the bed. They end at z = -1.51, level with the outside of
  // the rear board, and so close the corners. They rise 0.1 above the bed. There is no board in
  // front, where the cab's body stands.
  return assembled(
    box(0.8, 0.3, 2.7, steel.dark).move(0, 0.44, -0.05),
    planks(5, bed.width, bed.length, boards).move(0, bed.top - 0.08, bed.z),
    box(0.08, 0.22, bed.length + 0.08, wood.mid)
      .move(bed.width / 2 + 0.04, bed.top - 0.12, bed.z)
      .both(),
    box(bed.width, 0.22, 0.08, wood.mid).move(0, bed.top - 0.12, bed.z - bed.length / 2),
    box(1.42, 0.64, 1.1, blue.mid, { round: 0.1 }).move(0, 0.46, 0.9),
    cab(1.36, 0.62, 1.04, blue.mid, 0.1).move(0, 1.08, 0.88),
    box(1.46, 0.14, 0.9, sand.shine).move(0, 0.86, 0.9),
    grille(4, 0.52, 0.3, sand.shine).move(0, 0.54, 1.45),
    headlights(0.48, 0.7, 1.4, 0.28),
    box(1.5, 0.2, 0.2, sand.shine).move(0, 0.3, 1.42),
    fenders(0.84, 0.34, blue.dark, 0.6, 0.8, -70, 70),
    wheels(0.84, 0.36, gold.light, 0.78, 0.8),
    wheels(0.74, 0.34, gold.light, 0.76, -0.84),
    tailLights(0.5, 0.56, -1.42),
  );
}

/** An old friend with round fenders and a wooden bed. */
export function pickUp(): Shape {
  const [paint, shade] = ['#2fb8b4', '#1f8890'];
  const bed = { length: 0.9, width: 0.94, z: -0.72 };
  // Only faces that look up get the light colour, which draws a pale edge along the top; the sides
  // keep the paint.
  const rail = (width: number, depth: number): Shape =>
    box(width, 0.36, depth, paint).paint((_, [, up]) => (up > 0.5 ? sand.shine : undefined));
  // The bed reaches from z = -1.17 to -0.27 and so runs 0.01 into the body, whose back is at
  // -0.28. A change to the bed's length or z has to keep that overlap.
  return assembled(
    box(0.8, 0.2, 2.1, steel.dark).move(0, 0.28, 0),
    box(0.78, 0.5, 0.86, paint, { round: 0.14 }).move(0, 0.4, 0.68),
    box(1.04, 0.44, 0.72, paint).move(0, 0.36, 0.08),
    cab(1, 0.46, 0.72, sand.shine, 0.16).move(0, 0.8, 0.06),
    planks(4, bed.width, bed.length, boards).move(0, 0.44, bed.z),
    rail(0.1, bed.length)
      .move(bed.width / 2, 0.42, bed.z)
      .both(),
    rail(bed.width, 0.1).move(0, 0.42, bed.z - bed.length / 2),
    fenders(0.7, 0.3, shade, 0.5, 0.64, -90, 80),
    fenders(0.7, 0.2, shade, 0.6, -0.66, -80, 80),
    wheels(0.7, 0.28, sand.shine, 0.66, 0.64),
    wheels(0.7, 0.2, sand.shine, 0.68, -0.66),
    grille(4, 0.44, 0.34, sand.shine).move(0, 0.46, 1.11),
    headlights(0.44, 0.74, 0.86, 0.26),
    box(1.16, 0.14, 0.14, steel.light).move(0, 0.26, 1.14),
    tailLights(0.4, 0.56, -1.22),
  );
}

export function waterTruck(): Shape {
  const drop = cutOut('0,0.34 -0.2,0 -0.17,-0.17 0,-0.25 0.17,-0.17 0.2,0', 0.04, cloud.light).turnY(90);
  // The tank narrows towards the back only; its front end stays wide and flat, facing the cab.
  const tank = tube(
    [
      [0, 0, -0.94, 0.7, 0.66],
      [0, 0, -0.84, 1.14, 1.04],
      [0, 0, -0.3, 1.18, 1.08],
      [0, 0, 0.3, 1.18, 1.08],
      [0, 0, 0.84, 1.14, 1.04],
    ],
    [blue.dark, water.mid, blue.mid, water.mid],
    { sides: 10 },
  );
  // With its middle at 1.12 and a height of 1.08, the tank reaches down to 0.58 and sits in the
  // frame, which ends at 0.7. The drop is tilted by 24 degrees to lie along the tank's upper
  // flank, and both() puts it on either side.
  return assembled(
    box(0.7, 0.3, 2.6, steel.dark).move(0, 0.4, 0),
    tank.move(0, 1.12, -0.46),
    drop.turnZ(24).move(0.53, 1.32, -0.46).both(),
    cylinder(0.4, 0.12, steel.light, 8).move(0, 1.6, -0.46),
    box(1.1, 0.54, 0.8, orange.mid, { round: 0.1 }).move(0, 0.42, 0.94),
    cab(1.06, 0.5, 0.76, orange.mid, 0.12).move(0, 0.94, 0.92),
    headlights(0.36, 0.64, 1.3, 0.24),
    box(1.16, 0.16, 0.16, steel.light).move(0, 0.32, 1.32),
    fenders(0.8, 0.26, orange.dark, 0.52, 0.82, -70, 70),
    wheels(0.8, 0.32, sand.shine, 0.66, 0.82),
    wheels(0.8, 0.32, sand.shine, 0.66, -0.78),
  );
}
