// Things that belong to one of the places: to the beach, the yard, the veranda, the meadow.

import { type Color, palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cutOut, cylinder, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape } from '../../kit/shape';

const { blue, cloud, orange, pink, red, sand, water, wood, yellow } = palette;

/** Eight panels in two colours, a little aslant, and a towel in its shade. */
export function parasol(): Shape {
  const roof = turned('1.3,1.86 0.78,2.2 0,2.38', red.mid, 8).paint(([x, , z], [, up]) => {
    const panel = Math.floor(((Math.atan2(z, x) / Math.PI + 2) * 4) % 8);
    if (up < 0) return red.dark;
    return panel % 2 ? cloud.shine : undefined;
  });
  const towel = repeat(5, i => box(0.3, 0.04, 1.3, i % 2 ? cloud.light : blue.light).move(0.5 + 0.3 * i, 0, 0.5));
  const pole = cylinder(0.09, 2.5, wood.shine, 5);
  return join(join(roof, pole).turnZ(-8), towel);
}

/** Between two posts, 5 blocks apart: a shirt, trousers, socks and a sheet. */
export function washing(): Shape {
  const sag = (x: number): number => 2.14 - 0.16 * (1 - (x / 2.5) ** 2);
  const cloth = (path: string, x: number, color: Color): Shape => cutOut(path, 0.06, color).move(x, sag(x), 0);
  const shirt = '-0.2,-0.8 0.2,-0.8 0.2,-0.3 0.34,-0.42 0.46,-0.24 0.2,0 -0.2,0 -0.46,-0.24 -0.34,-0.42 -0.2,-0.3';
  const trousers = '-0.24,-0.9 -0.04,-0.9 0,-0.4 0.04,-0.9 0.24,-0.9 0.2,0 -0.2,0';
  const sock = '-0.1,-0.42 0.16,-0.42 0.16,-0.3 0.06,-0.26 0.06,0 -0.1,0';
  return join(
    join(cylinder(0.14, 2.3, wood.mid, 5), box(0.6, 0.1, 0.1, wood.mid).move(0, 2.1, 0))
      .move(2.5, 0, 0)
      .both(),
    limb([-2.5, -1.2, 0, 1.2, 2.5].map(x => `${x},${sag(x).toFixed(2)},0,0.04`).join(' '), cloud.light, { sides: 3 }),
    cloth(shirt, -1.75, yellow.mid),
    cloth('-0.55,-1 0.55,-1 0.55,0 -0.55,0', -0.6, cloud.shine),
    cloth(trousers, 0.4, blue.mid),
    cloth(sock, 0.98, red.mid),
    cloth(sock, 1.32, red.mid),
    cloth(shirt, 1.94, pink.mid),
  );
}

/** A small round table with a jug of juice, two glasses, and the oranges that it comes from. */
export function juice(): Shape {
  const glass = turned('0.08,0 0.1,0.22 0,0.2', [water.shine, orange.light], 6);
  const jug = join(
    turned(
      '0.16,0 0.24,0.14 0.22,0.34 0.15,0.46 0.19,0.56 0,0.52',
      [orange.mid, orange.mid, water.shine, water.shine, orange.light],
      8,
    ),
    limb('0.2,0.44,0,0.05 0.38,0.4,0,0.05 0.36,0.2,0,0.05 0.22,0.14,0,0.05', water.shine, { sides: 4 }),
  );
  return withoutHidden(
    join(
      turned(
        '0.34,0 0.08,0.08 0.08,0.66 0.62,0.7 0.62,0.78 0,0.78',
        [wood.mid, wood.mid, wood.mid, wood.light, wood.shine],
        10,
      ),
      turned('0.4,0.78 0.4,0.8 0,0.8', cloud.shine, 10),
      jug.move(0, 0.79, -0.08),
      glass.move(-0.36, 0.79, 0.16),
      glass.move(0.12, 0.79, 0.36),
      ball(0.18, 0.18, 0.18, orange.mid, 'rough').move(-0.34, 0.88, -0.2),
      ball(0.18, 0.18, 0.18, orange.mid, 'rough').move(0.42, 0.88, 0.14),
    ),
  );
}

/** Six blocks of it; it goes on where the next one begins. */
export function fence(): Shape {
  return join(
    repeat(6, i => box(0.18, 0.9, 0.16, i % 2 ? sand.shine : cloud.light, { top: 0.7 }).move(i - 2.5, 0, 0)),
    [0.3, 0.62].map(y => box(6, 0.12, 0.06, sand.light).move(0, y, 0)),
  );
}
