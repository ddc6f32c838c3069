// What December brings.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cone, cylinder, tube, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape } from '../../kit/shape';

/**
 * Builds two models, a snowman and a parcel with a bow, each joined from simple forms in palette
 * colours. The exported list only pairs keys with builders; no shape is made until something calls
 * `build`. Pieces are shaped round the origin and turned before they are moved, since a later turn
 * would swing them out of place.
 */
const { snow, red, gold, orange, plum, wood, ash } = palette;

export const winter: readonly Model[] = [
  { key: 'hk_snowman', build: snowman },
  { key: 'hk_present', build: present },
];

function snowman(): Shape {
  // One lump serves twice: enlarged and mirrored for the eyes, plain for two buttons. The second
  // button drops from 0.7 to 0.4 and comes forward from 0.3 to 0.41, because the belly is wider
  // there.
  const coal = ball(0.075, 0.075, 0.05, ash.dark, 'rough');
  const arm = tube(
    [
      [0.2, 0.78, 0.02, 0.06],
      [0.42, 0.94, 0.06, 0.05],
      [0.56, 1.1, 0.08, 0.03],
    ],
    wood.dark,
    { sides: 4 },
  );
  // Starts at the arm's middle point (0.42, 0.94, 0.06), so move both together or the twig comes
  // loose.
  const finger = tube(
    [
      [0.42, 0.94, 0.06, 0.035],
      [0.58, 0.96, 0.1, 0.025],
    ],
    wood.dark,
    { sides: 4 },
  );
  const hat = join(cylinder(0.48, 0.05, plum.mid, 10), turned('0.17,0.04 0.17,0.12 0.19,0.3', [red.mid, plum.mid], 10));
  return withoutHidden(
    join(
      turned('0.3,0 0.4,0.12 0.42,0.3 0.34,0.5 0.2,0.6', snow.mid, 10),
      turned('0.2,0.5 0.29,0.6 0.3,0.74 0.2,0.92', snow.mid, 10),
      ball(0.54, 0.52, 0.54, snow.mid).move(0, 1.14, 0),
      turned('0.2,0.86 0.26,0.9 0.26,0.96 0.2,1', red.mid, 8),
      box(0.13, 0.34, 0.05, red.mid, { top: 0.8 }).turnX(-14).move(0.13, 0.56, 0.32),
      box(0.13, 0.06, 0.055, gold.light).turnX(-14).move(0.13, 0.6, 0.31),
      cone(0.12, 0.34, orange.mid, 6).turnX(84).move(0, 1.13, 0.23),
      coal.scale(1.2).move(0.105, 1.22, 0.225).both(),
      repeat(2, i => coal.move(0, 0.7 - i * 0.3, 0.3 + i * 0.11)),
      join(arm, finger).both(),
      hat.turnX(-14).turnZ(-8).move(0.02, 1.32, -0.05),
    ),
  );
}

/** Slim enough that several stand side by side. */
function present(): Shape {
  const loop = tube(
    [
      [0.02, 0, 0, 0.1, 0.1],
      [0.2, 0.09, 0, 0.3, 0.2],
      [0.34, 0.11, 0, 0.3, 0.18],
      [0.4, 0.1, 0, 0.16, 0.08],
    ],
    gold.light,
    { sides: 6 },
  );
  // The ribbons reach 0.75 and 0.76, above the lid's top at 0.56 + 0.18 = 0.74; unequal heights
  // keep their crossing tops from flickering.
  return join(
    box(0.76, 0.6, 0.76, red.mid, { round: 0.02 }),
    box(0.84, 0.18, 0.84, red.mid, { round: 0.03 }).move(0, 0.56, 0),
    box(0.2, 0.75, 0.86, gold.light),
    box(0.86, 0.76, 0.2, gold.light),
    loop.both().turnY(30).move(0, 0.82, 0),
    ball(0.2, 0.18, 0.2, gold.mid, 'rough').move(0, 0.84, 0),
  );
}
