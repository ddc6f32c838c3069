// What people wear over their clothes and carry in their hands; the latter made round the fist that holds it.

import { type Color, palette } from '../../../palette';
import { ball, cutOut, type Ring, tube, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';

const { cloud, plum, steel, wood, water } = palette;

export function neckerchief(color: Color): Shape {
  return tube(
    [
      [0, 0.76, 0.02, 0.44, 0.4],
      [0, 0.88, 0.01, 0.36, 0.3],
    ],
    color,
    { sides: 7, upright: true },
  );
}

/** Where the straps of dungarees end. */
export function buttons(color: Color): Shape {
  return cutOut('-0.025,0 0.025,0 0.025,0.05 -0.025,0.05', 0.02, color)
    .filter((_, normal) => normal[2] > 0.5)
    .move(0.075, 0.675, 0.157)
    .both();
}

export function cloak(color: Color): Shape {
  return tube(
    [
      [0, 0.26, -0.04, 0.7, 0.54],
      [0, 0.74, -0.03, 0.52, 0.42],
      [0, 0.86, 0, 0.3, 0.28],
    ],
    color,
    { upright: true, square: 0.3 },
  );
}

export function milkCan(): Shape {
  return turned('0.09,-0.34 0.1,-0.16 0.05,-0.08 0.07,-0.03', [steel.light, steel.light, water.mid], 6);
}

export function wateringCan(color: Color): Shape {
  const can: Ring[] = [
    [0, -0.3, 0, 0.22],
    [0, -0.1, 0, 0.19],
  ];
  const spout: Ring[] = [
    [0, -0.25, 0.06, 0.05],
    [0, -0.06, 0.29, 0.11],
  ];
  const handle: Ring[] = [
    [0, -0.11, -0.08, 0.03],
    [0, 0.03, 0, 0.04],
    [0, -0.11, 0.08, 0.03],
  ];
  return join(
    tube(can, color, { sides: 5, upright: true }),
    tube(spout, color, { sides: 4 }),
    tube(handle, color, { sides: 3 }),
  );
}

export function basket(fruit: Color): Shape {
  return join(turned('0.09,-0.2 0.14,-0.07', wood.light, 5), ball(0.2, 0.14, 0.2, fruit, 'gem').move(0, -0.06, 0));
}

/** A lamb, held before the chest. */
export function lamb(): Shape {
  return join(
    ball(0.34, 0.28, 0.26, cloud.light, 'rough').move(-0.02, 0.62, 0.24),
    ball(0.17, 0.17, 0.2, plum.mid, 'rough').move(-0.17, 0.7, 0.31),
  );
}

export function walkingStick(color: Color): Shape {
  const rings: Ring[] = [
    [0, -0.44, 0.02, 0.05],
    [0, 0.06, 0, 0.05],
    [0, 0.07, -0.1, 0.05],
  ];
  return tube(rings, color, { sides: 4 });
}

export function crook(color: Color): Shape {
  const rings: Ring[] = [
    [0, -0.44, 0.02, 0.05],
    [0, 0.8, 0, 0.05],
    [0, 0.96, 0.05, 0.055],
    [0, 0.97, 0.18, 0.055],
    [0, 0.82, 0.21, 0.05],
  ];
  return tube(rings, color, { sides: 4 });
}
