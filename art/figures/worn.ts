// What figures wear: on the head, made round a human head as the farmers' hats are, and on the trunk.

import { limb, spine } from '../models/kit/bodyParts';
import { ball, box, cutOut, turned } from '../models/kit/forms';
import { join, ring, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { blue, cloud, gold, pink, plum, red, sand, steel, stone, violet, water, wood, yellow } = palette;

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

/** As wide as the head: for lords who think much of themselves. */
export function largeCrown(color: Color = gold.light, jewel: Color = red.mid): Shape {
  return crown(color, jewel).move(0, -1.26, 0).scale(1.2, 1.15, 1.2).move(0, 1.2, 0);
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

/** What a mouse has for a helmet: higher than wide, with a rim and rows of dents. */
export function thimble(color: Color = steel.light, dents: Color = steel.dark): Shape {
  const dent = ball(0.08, 0.08, 0.06, dents, 'gem');
  return join(
    turned('0.3,1.22 0.31,1.28 0.25,1.3 0.2,1.56 0.14,1.62 0,1.63', [steel.shine, steel.mid, color, color, color], 12),
    ring(8, dent.move(0, 1.37, 0.235)),
    ring(8, dent.move(0, 1.49, 0.21).turnY(22)),
  );
}

/** Wide, its end blown out beside the body: one knows its wearer from afar. */
export function longScarf(color: Color): Shape {
  return join(
    spine('0.64,0,0.44,0.4 0.71,0,0.6,0.54 0.8,0,0.6,0.54 0.88,0,0.44,0.4', color, { upright: true }),
    limb('0.12,0.76,-0.22,0.16,0.12 0.38,0.74,-0.32,0.2,0.1 0.6,0.6,-0.36,0.2,0.1 0.78,0.62,-0.36,0.14,0.08', color, {
      sides: 4,
    }),
  );
}

/** Over the eyes, which look through it. */
export function mask(color: Color): Shape {
  return join(
    spine('1.0,0.01,0.7,0.56 1.2,0.01,0.7,0.56', color, { upright: true, square: 0.35 }),
    limb('0.04,1.12,-0.27,0.1,0.08 0.12,0.98,-0.36,0.14,0.07 0.2,0.82,-0.38,0.13,0.06', color, { sides: 4 }).both(),
  );
}

/** So thick that one doesn't see the eyes behind. */
export function thickGlasses(rim: Color = plum.deep, lens: Color = water.shine): Shape {
  return limb('0.155,1.12,0.14,0.27 0.155,1.12,0.29,0.27 0.155,1.12,0.31,0.17', [rim, lens], { sides: 8 }).both();
}

/** A collar with a bell under the chin. */
export function bellCollar(color: Color = red.mid, bell: Color = gold.light): Shape {
  return join(
    spine('0.66,0,0.44,0.4 0.72,0,0.56,0.5 0.82,0,0.56,0.5 0.88,0,0.42,0.38', color, { upright: true }),
    ball(0.36, 0.34, 0.3, bell).move(0, 0.58, 0.32),
    ball(0.1, 0.14, 0.06, plum.deep, 'gem').move(0, 0.51, 0.47),
  );
}

/** Swollen on both sides: something is in them. */
export function fullCheeks(color: Color): Shape {
  return ball(0.34, 0.3, 0.36, color).move(0.3, 0.95, 0.1).both();
}

/** Straw that sticks out under a hat. */
export function strawHair(color: Color = yellow.light): Shape {
  const tuft = limb('0,1.24,0.14,0.2,0.1 0,1.12,0.34,0.16,0.08 0,0.98,0.5,0', color, { sides: 4 });
  return join([58, 88, 122, 160, 200, 238, 272, 302].map(degrees => tuft.turnY(degrees)));
}

/** From shoulder to shoulder and wider than its lord: one sees it from the front, too. */
export function mantle(color: Color = red.mid, collar: Color = cloud.light): Shape {
  return join(
    spine('0.06,-0.2,1.02,0.22 0.44,-0.2,0.92,0.22 0.8,-0.12,0.66,0.26', color, { upright: true, square: 0.5 }),
    spine('0.74,-0.02,0.62,0.44 0.84,-0.02,0.6,0.44 0.9,-0.02,0.4,0.36', collar, { upright: true, square: 0.3 }),
  );
}

/** Both ends hang down before him, heavy with water. */
export function wetScarf(color: Color): Shape {
  return join(
    spine('0.64,0,0.44,0.4 0.71,0,0.6,0.54 0.8,0,0.6,0.54 0.88,0,0.44,0.4', color, { upright: true }),
    limb('0.06,0.74,0.24,0.16,0.08 0.1,0.42,0.26,0.2,0.08 0.1,0.3,0.24,0.18,0.06', color, { sides: 4 }),
  );
}

/** Ears that have lost their stiffness; for a head whose own are left out. */
export function hangingEars(color: Color, inside: Color = pink.mid): Shape {
  return join(
    limb('0.14,1.2,0,0.26,0.14 0.26,1.38,0.02,0.22,0.12 0.42,1.34,0.04,0.22,0.1 0.5,1.1,0.05,0.02', color, {
      sides: 4,
    }),
    limb('0.36,1.32,0.09,0.12,0.06 0.47,1.14,0.1,0.02', inside, { sides: 4 }),
  ).both();
}

/** Brows that tell of a bad mood, until he sleeps. */
export function scowl(color: Color = plum.deep): Shape {
  return limb('0.05,1.17,0.245,0.06 0.23,1.27,0.17,0.07', color, { sides: 4 }).both().on('brows');
}

/** All that a merchant owns, with a blanket on top. */
export function heavyPack(color: Color = wood.light, blanket: Color = blue.light): Shape {
  return join(
    spine('0.24,-0.42,0.7,0.36 0.4,-0.44,0.92,0.46 0.86,-0.44,0.94,0.46 1.0,-0.42,0.7,0.36', color, {
      upright: true,
      square: 0.5,
    }),
    limb('-0.56,1.08,-0.4,0.24 0.56,1.08,-0.4,0.24', blanket, { sides: 6 }),
    [-0.26, 0.26].map(x => limb(`${x},0.3,-0.68,0.08 ${x},1.0,-0.68,0.08`, wood.dark, { sides: 4 })),
    limb('0.13,0.84,0.04,0.08,0.38 0.15,0.5,0.04,0.08,0.42', wood.dark, { sides: 4, upright: true }).both(),
  );
}

/** Stolen things, tied up in a cloth. */
export function loot(color: Color = sand.light, knot: Color = sand.dark): Shape {
  return join(
    ball(0.9, 0.84, 0.62, color).move(0.34, 0.74, -0.42),
    ball(0.2, 0.16, 0.2, knot, 'rough').move(0.42, 1.18, -0.36),
    limb('0.42,1.2,-0.36,0.06 0.62,1.34,-0.4,0.16,0.1', color, { sides: 4 }),
    limb('0.2,1.06,-0.3,0.08 0.12,0.8,0.16,0.08 -0.1,0.56,0.2,0.08', knot, { sides: 4 }),
  );
}

export function bowTie(color: Color = red.mid): Shape {
  return join(
    limb('0,0.78,0.24,0.06,0.08 0.2,0.78,0.24,0.08,0.26', color, { sides: 4 }).both(),
    ball(0.1, 0.12, 0.1, color, 'gem').move(0, 0.78, 0.27),
  );
}

/** A wide belt with something hanging on it that one would like to have. */
export function beltWithKey(color: Color = gold.mid, key: Color = yellow.light): Shape {
  const bow = turned('0.08,0 0.08,0.06', key, 8).turnX(90);
  return join(
    spine('0.46,0,0.47,0.38 0.55,0,0.48,0.39', color, { upright: true, square: 0.4 }),
    join(
      bow.move(0, 0.46, 0.2),
      limb('0,0.4,0.23,0.07 0,0.16,0.25,0.07', key, { sides: 4 }),
      limb('0,0.19,0.25,0.07 0.12,0.19,0.25,0.07', key, { sides: 4 }),
    ),
  );
}

/** Squares sewn on where the cloth had holes. */
export function patches(first: Color, second: Color): Shape {
  return join(
    box(0.16, 0.15, 0.04, first).turnZ(8).move(0.1, 0.54, 0.18),
    box(0.15, 0.14, 0.04, second).turnZ(-10).move(-0.11, 0.62, 0.17),
    box(0.18, 0.16, 0.04, second).move(0.02, 0.56, -0.18),
  );
}

/** Wound round and round up to the chin: he who wears it is a ball of wool with a head. */
export function woolBall(color: Color = red.mid, shade: Color = red.dark, light: Color = red.light): Shape {
  const thread = (tone: Color): Shape =>
    limb(
      '-0.6,0,0.1,0.06,0.08 -0.34,0,0.46,0.06,0.08 0,0,0.58,0.06,0.08 0.34,0,0.46,0.06,0.08 0.6,0,0.1,0.06,0.08',
      tone,
      {
        sides: 4,
      },
    );
  const round = join(
    thread(light).move(0, 0.18, -0.03),
    thread(shade).move(0, 0, 0.01),
    thread(light).move(0, -0.18, -0.03),
  );
  return join(
    ball(1.24, 1.02, 1.12, color),
    round.turnZ(28),
    round.turnZ(-34).turnY(180),
    round.turnZ(80).turnY(90),
    round.turnZ(70).turnY(-90),
  ).move(0, 0.6, 0);
}

/** White, with a dark peak and a golden badge. */
export function captainsHat(color: Color = cloud.light, peak: Color = plum.mid, badge: Color = gold.light): Shape {
  return join(
    spine('1.2,0,0.54,0.5 1.3,0,0.54,0.5 1.38,0,0.78,0.7 1.47,0,0.66,0.6', [peak, color, color], { upright: true }),
    spine('1.22,0.2,0.5,0.2 1.25,0.3,0.4,0.1', peak, { upright: true }),
    ball(0.16, 0.16, 0.1, badge, 'gem').move(0, 1.33, 0.33),
  );
}

/** A lady's: small, with a feather that nods. */
export function featherCrown(color: Color = gold.light, feather: Color = violet.light): Shape {
  return join(
    crown(color),
    limb('0.2,1.28,-0.1,0.1 0.34,1.46,-0.1,0.22,0.12 0.56,1.5,-0.1,0.24,0.12 0.74,1.36,-0.1,0.06', feather, {
      sides: 5,
    }),
  );
}

/** The sac below a toad's mouth. */
export function throat(color: Color): Shape {
  return ball(0.62, 0.34, 0.44, color).move(0, 0.86, 0.18);
}
