// What people wear over their clothes and carry in their hands; the latter made round the fist that holds it.

import { type Color, palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball, cutOut, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';

const { cloud, gold, pink, plum, steel, wood, water } = palette;

export function neckerchief(color: Color): Shape {
  return spine('0.76,0.02,0.44,0.4 0.88,0.01,0.36,0.3', color, { sides: 7, upright: true });
}

/** Where the straps of dungarees end. */
export function buttons(color: Color): Shape {
  return cutOut('-0.025,0 0.025,0 0.025,0.05 -0.025,0.05', 0.02, color)
    .filter((_, normal) => normal[2] > 0.5)
    .move(0.075, 0.675, 0.157)
    .both();
}

export function cloak(color: Color): Shape {
  return spine('0.26,-0.04,0.7,0.54 0.74,-0.03,0.52,0.42 0.86,0,0.3,0.28', color, { upright: true, square: 0.3 });
}

export function milkCan(): Shape {
  return turned('0.09,-0.34 0.1,-0.16 0.05,-0.08 0.07,-0.03', [steel.light, steel.light, water.mid], 6);
}

/** A hoe that reaches to the front and down. */
export function hoe(handle: Color): Shape {
  return join(
    spine('0.1,-0.16,0.05 -0.26,0.72,0.05', handle, { sides: 4 }),
    spine('-0.2,0.72,0.1,0.05 -0.42,0.64,0.22,0.03', steel.light, { sides: 4, square: 1 }),
  );
}

/** It stands on the ground beside him. */
export function broom(handle: Color, bristles: Color): Shape {
  return join(
    spine('-0.3,0.1,0.05 0.62,-0.03,0.05', handle, { sides: 4 }),
    spine('-0.45,0.13,0.34,0.14 -0.27,0.1,0.14,0.1', bristles, { sides: 4, square: 1 }),
  );
}

/** A vest that is seen from afar, with a bright stripe. */
export function safetyVest(color: Color, stripe: Color): Shape {
  return join(
    spine('0.45,0,0.48,0.39 0.74,0,0.47,0.37 0.84,0,0.32,0.27', color, { upright: true, square: 0.4 }),
    spine('0.56,0,0.5,0.41 0.62,0,0.5,0.41', stripe, { upright: true, square: 0.4 }),
  );
}

export function honeyJar(): Shape {
  return turned('0.1,-0.26 0.1,-0.08 0.08,-0.02', [gold.mid, cloud.light], 5);
}

export function basket(fruit: Color): Shape {
  return join(turned('0.09,-0.2 0.14,-0.07', wood.light, 5), ball(0.2, 0.14, 0.2, fruit, 'gem').move(0, -0.06, 0));
}

/** A lamb, held before the chest. */
export function lamb(): Shape {
  const face = join(
    ball(0.22, 0.22, 0.22, cloud.shine, 'rough'),
    ball(0.05, 0.07, 0.04, plum.deep, 'gem').move(0.055, 0.02, 0.1).both(),
    ball(0.07, 0.05, 0.05, pink.mid, 'gem').move(0, -0.04, 0.11),
    limb('0.08,0.05,0,0.08 0.19,0,0,0.05', pink.light, { sides: 3 }).both(),
  );
  return join(ball(0.38, 0.26, 0.26, cloud.light, 'rough').move(0.04, 0.56, 0.22), face.move(-0.08, 0.68, 0.33));
}

export function walkingStick(color: Color): Shape {
  return spine('-0.44,0.02,0.05 0.06,0,0.05 0.07,-0.1,0.05', color, { sides: 4 });
}

export function crook(color: Color): Shape {
  return spine('-0.44,0.02,0.05 0.8,0,0.05 0.96,0.05,0.055 0.97,0.18,0.055 0.82,0.21,0.05', color, { sides: 3 });
}
