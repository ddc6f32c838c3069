// Things of which the farm has no model, made only to be photographed for signs.

import { limb, spine } from '../../models/kit/bodyParts';
import { ball, box, cone, cutOut, cylinder, turned } from '../../models/kit/forms';
import { join, repeat, ring, type Shape } from '../../models/kit/shape';
import { type Color, palette } from '../../palette';

/**
 * These have to be set before `things`, because its shapes are built at once, while the module
 * loads, and read their tones from here.
 */
const {
  blue,
  brick,
  cloud,
  coral,
  earth,
  gold,
  leaf,
  orange,
  pink,
  red,
  sand,
  snow,
  steel,
  stone,
  violet,
  water,
  wood,
  yellow,
} = palette;

/**
 * A profile for `turned` starts at the bottom with pairs of radius and height and ends at radius
 * 0, which closes the top. A list of colours has one for each band between neighbouring points:
 * the spool has 9 points and 8 colours, so a new point needs a new colour. The popcorn's 8 strips
 * alternate by `i % 2`; an odd number would put two of the same colour side by side. The factory's
 * roof pieces, 0.4 wide at -0.4, 0 and 0.4, cover its width of 1.2 exactly. On the mirror ball a
 * negative odd sum gives -1, which still counts as true.
 */
export const things: Readonly<Record<string, Shape>> = {
  '🧵': turned('0.4,0 0.4,0.14 0.26,0.14 0.36,0.22 0.36,0.68 0.26,0.76 0.4,0.76 0.4,0.9 0,0.9', [
    wood.light,
    wood.light,
    violet.mid,
    violet.mid,
    violet.mid,
    wood.light,
    wood.light,
    wood.light,
  ]),
  '🧹': join(
    spine('0.5,0,0.1 1.5,0,0.1', wood.mid, { sides: 4 }),
    turned('0.36,0 0.2,0.42 0.12,0.56 0,0.56', [yellow.mid, red.mid, red.mid]),
  ).turnZ(-38),
  '🍔': turned('0.4,0 0.46,0.12 0.5,0.2 0.5,0.34 0.56,0.36 0.5,0.46 0.48,0.6 0.32,0.8 0,0.88', [
    orange.light,
    orange.light,
    wood.deep,
    leaf.light,
    leaf.light,
    orange.mid,
    orange.mid,
    orange.light,
  ]),
  '🌭': join(
    limb('-0.6,0,0,0.2 -0.5,0,0,0.5 0.5,0,0,0.5 0.6,0,0,0.2', orange.light, { sides: 8 }),
    limb('-0.76,0.16,0.1,0.1 -0.6,0.18,0.1,0.3 0.6,0.18,0.1,0.3 0.76,0.16,0.1,0.1', red.mid, { sides: 6 }),
  ),
  '🥛': turned('0.4,0 0.42,0.66 0.22,0.9 0.22,1.06 0.28,1.06 0.28,1.22 0,1.24', [
    snow.light,
    snow.light,
    snow.mid,
    blue.mid,
    blue.mid,
    blue.mid,
  ]),
  '🍯': turned('0.32,0 0.46,0.14 0.5,0.4 0.4,0.62 0.46,0.64 0.46,0.84 0,0.86', [
    yellow.mid,
    yellow.mid,
    yellow.light,
    wood.mid,
    wood.light,
    wood.light,
  ]),
  '🥚': turned('0.2,0 0.38,0.16 0.42,0.4 0.34,0.74 0.2,0.96 0,1.04', sand.shine),
  '🧃': join(
    box(0.62, 0.86, 0.44, leaf.light),
    box(0.4, 0.34, 0.46, cloud.light).move(0, 0.24, 0),
    limb('0.1,0.86,0,0.1 0.1,1.1,0,0.1 0.3,1.2,0,0.1', red.mid, { sides: 4 }),
  ),
  '🍿': join(
    ring(8, i => cutOut('-0.16,0 0.16,0 0.22,0.7 -0.22,0.7', 0.1, i % 2 ? red.mid : cloud.light).move(0, 0, 0.36)),
    ...[-0.24, 0.02, 0.26].map((x, i) => ball(0.4, 0.36, 0.4, sand.light, 'rough').move(x, 0.78 + (i % 2) * 0.1, 0.12)),
    ball(0.5, 0.4, 0.4, sand.shine, 'rough').move(0, 0.86, -0.16),
  ),
  '🥣': bowl(blue.mid, sand.shine, 0.12),
  '🍚': bowl(red.mid, cloud.shine, 0.34),
  '🧂': turned('0.28,0 0.34,0.5 0.26,0.62 0.28,0.62 0.26,0.82 0,0.9', [
    cloud.mid,
    cloud.light,
    steel.mid,
    steel.mid,
    steel.light,
  ]),
  '🏆': join(
    turned('0.3,0 0.3,0.14 0.1,0.2 0.1,0.4 0.36,0.6 0.42,1.04 0.32,1.04 0,0.9', [
      wood.mid,
      gold.mid,
      gold.mid,
      gold.mid,
      gold.light,
      gold.shine,
      gold.dark,
    ]),
    limb('0.36,0.96,0,0.1 0.64,0.9,0,0.1 0.6,0.66,0,0.1 0.34,0.6,0,0.1', gold.mid, { sides: 4 }).both(),
  ),
  '💡': turned('0.1,0 0.2,0.08 0.2,0.3 0.26,0.42 0.44,0.7 0.4,0.98 0.2,1.14 0,1.16', [
    steel.dark,
    steel.mid,
    yellow.mid,
    yellow.light,
    yellow.light,
    yellow.shine,
    yellow.shine,
  ]),
  '🥔': ball(0.95, 0.66, 0.7, earth.light).turnZ(20),
  '🥥': join(
    ball(1, 1, 1, wood.mid).filter(([, , z]) => z < 0.1),
    turned('0.5,0 0.48,0.1 0.36,0.12 0,0.12', [wood.dark, cloud.shine, water.shine], 10).turnX(90),
  ),
  '🌰': join(
    ball(0.8, 0.96, 0.7, wood.mid),
    limb('0.06,0.44,0.16,0.12 -0.08,0.16,0.34,0.12 0.08,-0.14,0.34,0.12 -0.04,-0.42,0.16,0.12', wood.deep, {
      sides: 4,
    }),
  ).turnZ(-25),
  '🍑': join(
    ball(0.94, 0.9, 0.9, coral.light).paint(([x, y]) => (x + y * 0.4 > 0.24 ? coral.mid : undefined)),
    cutOut('0,0.4 0.34,0.5 0.46,0.7 0.14,0.64', 0.1, leaf.mid),
  ),
  '🍬': join(
    ball(0.6, 0.6, 0.6, pink.mid).paint(([x]) => (Math.abs(x) < 0.1 ? pink.shine : undefined)),
    cone(0.5, 0.4, pink.light, 6).turnZ(90).move(0.6, 0, 0).both(),
  ).turnZ(25),
  '🧊': box(0.9, 0.9, 0.9, water.light, { round: 0.06 }),
  '🛖': join(
    cylinder(0.8, 0.5, earth.light, 8),
    box(0.24, 0.4, 0.1, wood.deep).move(0, 0, 0.38),
    cone(1.3, 0.7, yellow.mid, 8).move(0, 0.46, 0),
  ),
  '🗼': join(
    turned('0.5,0 0.42,0.7 0.56,0.78 0.56,1 0,1', [stone.light, stone.mid, stone.light, stone.dark], 8),
    cone(1.3, 0.5, red.mid, 8).move(0, 1, 0),
    box(0.22, 0.4, 0.1, wood.deep).move(0, 0, 0.46),
  ),
  '🏰': join(
    box(0.9, 0.6, 0.5, stone.light),
    box(0.26, 0.36, 0.06, wood.deep).move(0, 0, 0.25),
    join(cylinder(0.36, 0.9, stone.light, 8), cone(0.48, 0.42, violet.mid, 8).move(0, 0.9, 0))
      .move(0.52, 0, 0.1)
      .both(),
  ),
  '🏭': join(
    box(1.2, 0.5, 0.6, brick.mid),
    ...[-0.4, 0, 0.4].map(x => cutOut('-0.2,0.5 0.2,0.5 -0.2,0.78', 0.6, steel.light).move(x, 0, 0)),
    cylinder(0.2, 1.1, brick.light, 6).move(0.46, 0, -0.2),
    repeat(3, i => box(0.2, 0.18, 0.04, yellow.light).move(-0.38 + i * 0.38, 0.16, 0.3)),
  ),
  '🪩': ball(1, 1, 1, violet.light).paint(([x, y, z]) =>
    (Math.round(x * 6) + Math.round(y * 6) + Math.round(z * 6)) % 2 ? cloud.shine : water.mid,
  ),
};

/**
 * Foot and wall take `color`, and what lies in the bowl takes `filling`, heaped `high` above the
 * rim at 0.5. With 0.34 the heap passes 0.5 + 0.272 = 0.772 at radius 0.26 and peaks at 0.84; with
 * 0.12 it peaks at 0.62. It stays a function declaration because `things` calls it further up
 * while the module loads, when a constant in this place would not be set yet.
 */
function bowl(color: Color, filling: Color, high: number): Shape {
  // The points are pairs of numbers here, not text as in the other profiles, since two heights are
  // worked out from `high`. The fourth band is the flat step from radius 0.5 in to 0.42, and it
  // already has the filling's colour. So the 7 points need three colours of the bowl and three of
  // the filling.
  return turned(
    [
      [0.24, 0],
      [0.24, 0.08],
      [0.5, 0.4],
      [0.5, 0.5],
      [0.42, 0.5],
      [0.26, 0.5 + high * 0.8],
      [0, 0.5 + high],
    ],
    [color, color, color, filling, filling, filling],
  );
}
