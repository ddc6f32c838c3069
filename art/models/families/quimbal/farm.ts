// The farm, as its cats have made themselves at home there; and the traces of the man who owns it.

import { palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cutOut, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape } from '../../kit/shape';
import { slab } from './parts';

const { blue, gold, pink, plum, red, snow, wood } = palette;

/** Sticks of ice lollies, 3 blocks long. */
export function fence(): Shape {
  const stick = cutOut('-0.18,0 0.18,0 0.18,1.2 0.08,1.36 -0.08,1.36 -0.18,1.2', 0.12, wood.shine, wood.light);
  return join(
    repeat(5, i => stick.move(-1.2 + i * 0.6, 0, 0.08)),
    box(3, 0.16, 0.08, wood.mid).move(0, 0.36, -0.02),
    box(3, 0.16, 0.08, wood.mid).move(0, 0.86, -0.02),
  );
}

/** A sock between two clothes pegs. It is still warm. */
export function hammock(): Shape {
  return withoutHidden(
    join(
      join(box(0.34, 2, 0.3, wood.light), box(0.34, 2, 0.2, wood.shine).turnX(8).move(0, 0.1, 0.2))
        .move(1.9, 0, 0)
        .both(),
      limb(
        '-1.8,1.6,0,0.3,0.2 -1.3,1.1,0,1,0.3 -0.4,0.74,0,1.3,0.3 0.5,0.74,0,1.3,0.3 1.3,1.1,0,1,0.3 1.8,1.6,0,0.3,0.2',
        [red.mid, snow.light, red.mid, snow.light, red.mid],
      ),
      ball(0.8, 0.4, 0.8, blue.light, 'rough').move(-0.8, 1.14, 0),
    ),
  );
}

/** The thread leads on, as such threads do. */
export function woolBall(): Shape {
  const band = turned('0.72,-0.12 0.78,0 0.72,0.12', pink.light, 10);
  return join(
    ball(1.5, 1.4, 1.5, pink.mid).move(0, 0.7, 0),
    band.turnZ(30).move(0, 0.7, 0),
    band.turnX(70).move(0, 0.7, 0),
    limb('0.7,0.1,0.3,0.12 1.3,0.06,0.7,0.12 1.9,0.06,0.3,0.12 2.5,0.06,0.8,0.1', pink.light, { sides: 4 }),
  );
}

export function milkBowl(): Shape {
  return join(
    turned(
      '0.9,0 1.2,0.1 0.96,0.5 0.84,0.5 0.8,0.4 0,0.4',
      [blue.mid, blue.light, blue.shine, snow.light, snow.shine],
      12,
    ),
    cutOut('0,0 0.3,0.14 0.5,0 0.5,0.28 0.3,0.14 0,0.28', 0.06, snow.light).move(-0.2, 0.12, 1.08),
  );
}

/** Somebody huge ran here. The heel is deep, and the water stands in it. */
export function footprint(): Shape {
  const toes = '-0.62,-0.9 -0.7,-0.2 -0.56,0.7 -0.5,1 0.44,1 0.52,0.6 0.74,-0.3 0.6,-1.1 0.1,-1.5 -0.36,-1.4';
  const heel = '-0.46,1.3 0.42,1.3 0.46,1.8 0.2,2.1 -0.24,2.1 -0.48,1.8';
  return join(
    slab(toes, 0.03, '#857a60').scale(1.12, 1, 1.08),
    slab(heel, 0.03, '#857a60').scale(1.2, 1, 1.06),
    slab(toes, 0.04, '#4f4534'),
    slab(heel, 0.04, '#46606a'),
    repeat(4, i => slab('-0.5,0 0.5,0 0.5,0.14 -0.5,0.14', 0.05, '#665a44').move(0, 0, -1 + i * 0.46)),
  );
}

/** A piece of wool, 4 blocks long. It is only to be followed. */
export function yarn(): Shape {
  return limb(
    '0,0.06,2,0.18 0.3,0.06,1.3,0.18 0.1,0.06,0.5,0.18 -0.3,0.06,-0.3,0.18 -0.2,0.06,-1.2,0.18 0,0.06,-2,0.18',
    [pink.mid, pink.light],
    { sides: 4 },
  );
}

/** Legs in the air. */
export function stoolUpended(): Shape {
  return withoutHidden(
    join(
      turned('0.9,0 0.95,0.1 0.95,0.24 0.8,0.28', [wood.mid, wood.light, wood.light], 10),
      box(0.16, 1.3, 0.16, wood.light).turnZ(-8).turnX(8).move(0.5, 0.2, 0.5).both(),
      box(0.16, 1.3, 0.16, wood.light).turnZ(-8).turnX(-8).move(0.5, 0.2, -0.5).both(),
    ),
  );
}

export function tableUpended(): Shape {
  return withoutHidden(
    join(
      box(2.6, 0.16, 1.7, wood.light, { round: 0.05 }),
      box(2.3, 0.2, 1.4, wood.mid).move(0, 0.14, 0),
      [-1, 1].flatMap(x => [-0.6, 0.6].map(z => turned('0.16,0 0.1,0.6 0.13,1.4', wood.light, 6).move(x, 0.3, z))),
    ),
  );
}

/** The lamp hangs from the floor, and shines upwards. */
export function lampUpended(): Shape {
  return join(
    box(0.08, 1.1, 0.08, plum.light),
    turned('0.2,1.1 0.3,1.2 0.8,1.9 0.7,1.9', [gold.dark, red.mid, red.light], 9),
    ball(0.6, 0.6, 0.6, palette.ember.shine, 'rough').move(0, 1.86, 0).glowing(),
  );
}
