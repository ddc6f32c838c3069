// What one steers by: the queen's castle, the barn that stands on its roof, the farm's gate, the old bandstand, the tomb of
// the cats.

import { type Color, palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cone, cutOut, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { litWindow, match, mouseDoor, pennant, slab } from './parts';

const { blue, earth, gold, grass, leaf, pink, plum, red, snow, steel, stone, water, wood } = palette;

/** Reels of thread, a small one on a large one, and a needle in them. */
function tower(large: Color, small: Color): Shape {
  const reel = (thread: Color): Shape =>
    turned('1,0 1,0.34 0.74,0.36 0.74,1.76 1,1.78 1,2.1', [wood.shine, wood.light, thread, wood.light, wood.shine], 7);
  return join(reel(large), reel(small).scale(0.78).move(0, 2.1, 0), pennant(1.7, red.mid).move(0, 3.6, 0));
}

/** A biscuit tin. As in every house there is sewing in it, which became the towers. */
export function castle(): Shape {
  return withoutHidden(
    join(
      turned('1.95,0 1.95,0.3 1.9,2.6', [gold.mid, blue.mid], 12),
      turned('2.05,2.5 2.05,3 1.8,3.16 0,3.16', [blue.dark, gold.light, blue.mid], 12),
      turned('0.9,3.16 1,3.7 0.8,3.7 0.74,3.3', [gold.light, gold.shine, gold.dark], 8),
      ring(5, cone(0.5, 0.7, gold.light, 4).move(0, 3.6, 0.9)),
      ball(0.5, 0.5, 0.5, red.mid, 'gem').move(0, 3.5, 0),
      mouseDoor(gold.mid, snow.light).move(0, 0.1, 1.84),
      tower(red.mid, gold.mid).move(2.5, 0, 0.6),
      tower(pink.mid, blue.light).move(-2.5, 0, -0.5),
    ),
  );
}

/** Nobody knows who turned it over. The ground came along. */
export function barn(): Shape {
  const trim = (width: number, height: number, turn: number): Shape => box(width, height, 0.2, snow.light).turnZ(turn);
  const brace = box(0.22, 2.2, 0.24, snow.light).turnZ(-44).move(-0.76, 3.3, 2.52);
  return withoutHidden(
    join(
      cutOut('-0.5,0 0.5,0 2.3,1.5 3,3 3,5.2 -3,5.2 -3,3 -2.3,1.5', 5, red.mid, plum.mid),
      join(trim(0.24, 2.44, -50).move(0.42, -0.05, 2.5), trim(0.24, 1.75, -25).move(2.3, 1.5, 2.5)).both(),
      // Its gate hangs from the ground above.
      box(2.2, 1.9, 0.16, snow.light).move(0, 3.2, 2.5),
      box(1.86, 1.6, 0.2, red.dark).move(0, 3.4, 2.52),
      brace.both(),
      litWindow(0.9, snow.light).move(0, 2.2, 2.5),
      litWindow(0.9, snow.light).turnY(90).move(3, 4.1, 1.3),
      litWindow(0.9, snow.light).turnY(90).move(3, 4.1, -1),
      box(6.5, 0.6, 5.5, earth.mid, { round: 0.2 }).move(0, 5.1, 0),
      box(6.7, 0.34, 5.7, grass.mid, { round: 0.14 }).move(0, 5.65, 0),
      repeat(4, i => match(1.1, 0.16).move(-2.6 + i * 1.7, 5.9, 2.4)),
      box(5.3, 0.16, 0.1, wood.shine).move(0, 6.4, 2.4),
      box(5.3, 0.16, 0.1, wood.shine).move(0, 6.8, 2.4),
      turned('0.7,0 0.9,0.5 0.9,0.8 0.7,0.8', [wood.mid, wood.mid, wood.light, water.light], 8).move(1.4, 5.95, -0.6),
      ball(2.6, 1, 1.6, gold.mid, 'rough').move(1.9, 0.2, 1.8),
      ball(2.2, 0.9, 2.4, gold.light, 'rough').move(2.6, 0.2, -0.4),
      ball(2.4, 0.9, 1.4, gold.light, 'rough').move(-2, 0.2, 1.9),
    ),
  );
}

/** Forks for posts, and over them the hat of the man whose gate it is. */
export function farmGate(): Shape {
  const fork = join(
    limb('0,0,0,0.5,0.3 0,2.6,0,0.4,0.24 0,3.5,0,0.36,0.22 0,4,0,1,0.24', steel.light, { sides: 6 }),
    repeat(3, i =>
      limb(`${(i - 1) * 0.36},3.95,0,0.22 ${(i - 1) * 0.4},4.9,0,0.2 ${(i - 1) * 0.38},5.5,0,0.08`, steel.shine, {
        sides: 5,
      }),
    ),
  );
  return withoutHidden(
    join(
      fork.move(2.3, 0, 0).both(),
      limb('-3,3.9,0.2,0.3 0,4.05,0.2,0.36 3,3.9,0.2,0.3', [wood.light, wood.mid], { sides: 6 }),
      turned(
        '1.5,0 1.54,0.1 0.8,0.26 0.78,0.5 0.74,0.7 0.4,1.1 0,1.14',
        [gold.mid, gold.light, red.mid, red.mid, gold.light, gold.light],
        12,
      ).move(0, 4.15, 0),
    ),
  );
}

/** A paper parasol from some drink, torn long ago: only the half that stands behind the musicians is left. */
export function bandstand(): Shape {
  const rib = limb('0,4.3,0,0.14 0,3.5,2.9,0.1', wood.mid, { sides: 4 });
  const at = (degrees: number, out: number): readonly [x: number, z: number] => {
    const angle = (degrees * Math.PI) / 180;
    return [out * Math.sin(angle), out * Math.cos(angle)];
  };
  const paper = (i: number): Shape =>
    slab(
      [[0, 0], at(30 * i - 15, 2.9), at(30 * i, 2.7), at(30 * i + 15, 2.9)],
      0.08,
      i % 2 ? snow.light : pink.mid,
    ).warp(([x, y, z]) => [x, y + 4.3 - 0.28 * Math.hypot(x, z), z]);
  return withoutHidden(
    join(
      ring(6, box(0.2, 3.6, 0.2, snow.light).move(0, 0, 2.5)).turnY(15),
      [2, 3, 4, 6, 7, 8, 9, 10, 11].map(i =>
        box(1.36, 0.12, 0.1, pink.light)
          .move(0, 0.9, 2.4)
          .turnY(i * 30),
      ),
      [5, 6, 7, 8, 9, 10].map(paper),
      ring(12, rib),
      ball(0.4, 0.5, 0.4, gold.light, 'rough').move(0, 4.5, 0),
    ),
  );
}

/** Two ears and two eyes, round a mouth in which one goes down. It is low: who comes along behind it is to be seen. */
export function tomb(): Shape {
  const head = '-2,0 2,0 2.2,0.8 2.1,2.1 2.15,3.3 1.2,2.5 -1.2,2.5 -2.15,3.3 -2.1,2.1 -2.2,0.8';
  const eye = cutOut('-0.34,0 0,-0.2 0.34,0 0,0.28', 0.12, water.light).glowing();
  return withoutHidden(
    join(
      cutOut(head, 0.9, stone.mid, stone.dark),
      cutOut('1.5,2.4 1.95,2.2 1.98,2.95', 0.1, plum.light).move(0, 0, 0.45).both(),
      eye.turnZ(12).move(1.42, 1.75, 0.46).both(),
      repeat(2, i =>
        box(0.8, 0.08, 0.08, stone.light)
          .turnZ(i * 16 - 8)
          .move(2.3, 0.9 + i * 0.3, 0.46)
          .both(),
      ),
      box(4.7, 0.3, 1.3, stone.light, { round: 0.1 }),
      ball(0.9, 0.5, 0.7, leaf.dark, 'rough').move(-2, 0.3, 0.5),
      ball(0.7, 0.4, 0.6, leaf.mid, 'rough').move(2.1, 0.3, 0.5),
    ),
  );
}

/** In such a tin one lies well, and it smells of fish. */
export function sardineTin(): Shape {
  return withoutHidden(
    join(
      box(2.7, 0.7, 1.5, steel.mid, { round: 0.16 }),
      box(2.4, 0.06, 1.2, blue.dark).move(0, 0.68, 0),
      ball(0.7, 0.3, 0.9, snow.light, 'rough').move(-0.8, 0.76, 0),
      limb('-0.4,0.8,0,0.3 0.1,0.84,0,0.42 0.9,0.78,0,0.3', [blue.light, blue.mid], { sides: 6 }),
      limb('1.2,0.9,-0.76,0.44 1.2,0.9,0.76,0.44', steel.light, { sides: 7 }),
      limb('1.2,0.9,0.7,0.12 1.2,0.9,1.1,0.12 1.2,1.4,1.1,0.12', steel.shine, { sides: 4 }),
    ),
  );
}
