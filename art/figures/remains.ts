// What lies there of who curls up or comes apart, but for the head, which comes to lie on it.

import { limb, spine } from '../models/kit/bodyParts';
import { ball } from '../models/kit/forms';
import { join, ring, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { brick, plum, sand, wood } = palette;

/** A cat's back, its tail laid round it up to the chin. */
export function curledBack(fur: Color, shirt: Color = fur, lower: Color = shirt): Shape {
  return join(
    ball(1.1, 0.66, 0.8, shirt)
      .move(0.14, 0.3, -0.04)
      .paint(([x]) => (x > 0.32 ? lower : undefined)),
    // A paw under the chin.
    limb('0,0.1,0.4,0.16 -0.34,0.08,0.5,0.16', fur, { sides: 5 }),
    limb('0.66,0.2,0.1,0.14 0.6,0.12,0.36,0.16 0.3,0.1,0.52,0.16 0.04,0.1,0.56,0.13', fur, { sides: 5 }),
  );
}

export function boneHeap(cloth: Color = brick.deep, bone: Color = sand.shine): Shape {
  const long = limb('-0.44,0,0,0.17 -0.36,0,0,0.1 0.36,0,0,0.1 0.44,0,0,0.17', bone, { sides: 5 });
  return join(
    ball(1.0, 0.42, 0.66, cloth).move(0, 0.1, -0.06),
    long.turnZ(16).turnY(14).move(-0.22, 0.2, 0.3),
    long.turnZ(-14).turnY(-20).move(0.28, 0.18, 0.28),
    long.turnZ(52).move(0.42, 0.34, -0.08),
    long.turnZ(-40).move(-0.42, 0.3, -0.12),
    [0.06, 0.26].map(x =>
      spine('0.06,0,0.34,0.3 0.12,0,0.36,0.32', bone, { upright: true }).turnZ(70).move(x, 0.3, 0.06),
    ),
  );
}

export function strawHeap(shirt: Color, straw: Color = sand.mid, pole: Color = wood.mid): Shape {
  const tuft = spine('0,0,0.2,0.2 0.16,0.34,0.24,0.2 0.1,0.56,0.04', straw, { sides: 5 });
  return join(
    limb('0.36,0.1,-0.1,0.12 0.66,0.74,-0.2,0.12', pole, { sides: 4 }),
    ring(7, tuft.move(0, 0.02, 0.16)),
    ball(0.94, 0.5, 0.66, shirt).move(0, 0.2, 0),
    ball(0.2, 0.2, 0.1, plum.light, 'gem').move(0.26, 0.26, 0.3),
  );
}

/** On his back, the light belly and all feet up. */
export function bellyUp(skin: Color, belly: Color, legs = skin): Shape {
  const leg = join(
    limb('0,0,0,0.24 0.16,0.26,0.06,0.18 0.04,0.46,0.1,0.14', legs, { sides: 5 }),
    limb('0.08,0.44,0.1,0.12 -0.04,0.56,0.14,0.26,0.12 -0.08,0.6,0.14,0.2,0.06', skin, { sides: 4 }),
  );
  return join(
    ball(1.1, 0.74, 0.8, skin)
      .move(0.22, 0.3, 0)
      .paint(([x, y], [, up, ahead]) => (y > 0.2 && up + ahead * 0.4 > 0.2 && x < 0.6 ? belly : undefined)),
    leg.move(0.48, 0.36, 0.2),
    leg.move(0.7, 0.3, -0.2),
    limb('0.06,0.5,0.34,0.16 0.12,0.66,0.42,0.14 0.04,0.78,0.44,0.18', skin, { sides: 5 }),
  );
}
