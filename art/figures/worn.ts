// What figures wear: on the head, made round a human head as the farmers' hats are, and on the trunk.

import { limb, spine } from '../models/kit/bodyParts';
import { ball, box, cutOut, turned } from '../models/kit/forms';
import { join, ring, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { cloud, gold, plum, red, steel, stone, wood, yellow } = palette;

export function helmet(color: Color = steel.mid, plume?: Color): Shape {
  return join(
    turned('0.32,1.16 0.33,1.22 0.27,1.36 0.12,1.44 0,1.45', [steel.light, color, color, color], 10),
    plume
      ? spine('1.4,0.16,0.1,0.12 1.54,0,0.13,0.16 1.44,-0.22,0.13,0.16 1.2,-0.36,0.1,0.1', plume, { sides: 5 })
      : [],
  );
}

export function crown(color: Color = gold.light, jewel: Color = red.mid): Shape {
  const point = cutOut('-0.1,0 0.1,0 0,0.18', 0.06, color);
  return join(
    turned('0.26,1.26 0.27,1.36', color, 10),
    ring(5, point.move(0, 1.34, 0.24)),
    ball(0.1, 0.1, 0.08, jewel, 'gem').move(0, 1.33, 0.28),
  );
}

/** Tall, with a cross: one knows the king from behind, too, between two large ears. */
export function kingsCrown(color: Color = gold.mid, jewel?: Color): Shape {
  return join(
    raised(crown(color, jewel), 1.2),
    box(0.12, 0.5, 0.12, color).move(0, 1.4, 0),
    box(0.36, 0.12, 0.12, color).move(0, 1.68, 0),
  );
}

/** Wide and open, with a jewel in its middle. */
export function queensCrown(color: Color = gold.mid, jewel: Color = red.light): Shape {
  return join(raised(crown(color, jewel), 1.3), ball(0.2, 0.2, 0.2, jewel, 'rough').move(0, 1.52, 0));
}

/** A hat stretched upwards from its brim. */
function raised(hat: Shape, factor: number): Shape {
  return hat.move(0, -1.26, 0).scale(1, factor, 1).move(0, 1.26, 0);
}

/** A helmet like a castle's tower; its inside is dark, so that the gaps show. */
export function battlements(color: Color = stone.light, inside: Color = stone.deep): Shape {
  const merlon = box(0.14, 0.16, 0.1, color).paint((_, [, , ahead]) => (ahead < -0.5 ? inside : undefined));
  return join(
    turned('0.3,1.16 0.29,1.3 0.34,1.32 0.34,1.41', color, 10),
    ring(6, merlon.move(0, 1.4, 0.29)),
    turned('0.26,1.4 0.26,1.42', inside, 10),
  );
}

/** A bishop's hat: two flat points with a stripe between. */
export function mitre(color: Color = cloud.light, stripe: Color = gold.light): Shape {
  return join(
    spine('1.2,0,0.54,0.52 1.27,0,0.56,0.5 1.5,0,0.54,0.36 1.86,0,0.04,0.1', [stripe, color, color], {
      upright: true,
      square: 0.4,
    }),
    cutOut('-0.05,1.26 0.05,1.26 0.04,1.65 -0.04,1.65', 0.5, stripe),
  );
}

/** Round the forehead, knotted behind. */
export function headband(color: Color): Shape {
  return join(
    turned('0.3,1.17 0.3,1.26', color, 10).scale(1, 1, 0.92),
    limb('0,1.22,-0.27,0.1,0.08 0.08,1.12,-0.31,0.11,0.07 0.16,1.0,-0.3,0.11,0.06', color, { sides: 4 }).both(),
  );
}

/** Two leaves on the crown of the head. */
export function sprout(color: Color): Shape {
  return join(
    limb('0,1.32,0,0.08 0,1.46,0,0.08', color, { sides: 4 }),
    limb('0.02,1.44,0,0.06 0.14,1.53,0,0.16,0.12 0.3,1.5,0,0', color, { sides: 5 }).both(),
  );
}

/** Pointed, its tip bent back. */
export function wizardHat(color: Color, band: Color = gold.light): Shape {
  return spine(
    '1.2,0,0.84,0.78 1.25,0,0.56,0.52 1.33,0,0.48,0.44 1.49,-0.03,0.28,0.26 1.61,-0.13,0.1',
    [color, band, color, color],
    {
      upright: true,
    },
  );
}

/** Three corners, the brim turned up, with a bone-white mark before it. */
export function pirateHat(color: Color = plum.mid, mark: Color = cloud.light): Shape {
  const front = cutOut('-0.42,1.27 0.42,1.27 0.38,1.38 0.2,1.54 0,1.57 -0.2,1.54 -0.38,1.38', 0.1, color);
  return join(
    turned('0.31,1.22 0.3,1.33 0.18,1.45 0,1.47', color, 8),
    front.move(0, 0, 0.2),
    ball(0.16, 0.15, 0.08, mark, 'gem').move(0, 1.41, 0.27),
  );
}

export function hood(color: Color): Shape {
  return spine('0.84,-0.12,0.6,0.4 1.1,-0.1,0.66,0.5 1.32,-0.05,0.52,0.48 1.46,-0.14,0.16', color, {
    upright: true,
    square: 0.3,
  });
}

export function cape(color: Color): Shape {
  return spine('0.2,-0.2,0.6,0.12 0.5,-0.18,0.52,0.12 0.8,-0.13,0.42,0.14', color, { upright: true, square: 0.5 });
}

/** On the back, with feathers showing over the shoulder. */
export function quiver(feathers: Color = cloud.light): Shape {
  return join(
    spine('0.42,-0.22,0.15 0.78,-0.22,0.18', wood.mid, { sides: 6 }),
    spine('0.78,-0.22,0.14 0.92,-0.22,0.17', feathers, { sides: 5 }),
  ).turnZ(-24, [0, 0.6, 0]);
}

export function backpack(color: Color = wood.mid, clasp: Color = yellow.mid): Shape {
  return join(
    spine('0.46,-0.25,0.36,0.2 0.74,-0.25,0.38,0.2 0.82,-0.23,0.28,0.14', color, { upright: true, square: 0.5 }),
    ball(0.1, 0.1, 0.06, clasp, 'gem').move(0, 0.62, -0.36),
    limb('0.13,0.82,0.02,0.07,0.36 0.15,0.52,0.02,0.07,0.4', color, { sides: 4, upright: true }).both(),
  );
}

/** Round the neck, one end hanging down the back. */
export function scarf(color: Color): Shape {
  return join(
    spine('0.74,0,0.42,0.38 0.8,0,0.5,0.44 0.87,0,0.4,0.36', color, { upright: true }),
    limb('0.1,0.8,-0.16,0.14,0.1 0.12,0.5,-0.26,0.17,0.09', color, { sides: 4 }),
  );
}

/** From the chest to the knees: a smith's, a baker's. */
export function apron(color: Color): Shape {
  return spine('0.26,0.14,0.36,0.16 0.5,0.13,0.4,0.14 0.76,0.12,0.24,0.12', color, { upright: true, square: 0.6 });
}

/** The lighter fur of who wears no shirt. */
export function belly(color: Color): Shape {
  return spine('0.42,0.12,0.2,0.14 0.56,0.13,0.32,0.14 0.78,0.1,0.2,0.14', color, { upright: true });
}

/** Shoulder plates and a shine on the chest. */
export function armour(color: Color = steel.mid): Shape {
  return join(
    ball(0.2, 0.16, 0.24, color, 'rough').move(0.21, 0.79, 0).both(),
    spine('0.5,0,0.47,0.38 0.74,0,0.47,0.38 0.8,0,0.36,0.3', color, { upright: true, square: 0.4 }),
  );
}
