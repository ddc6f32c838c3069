// What stands between the houses: the signs of the trades, the place of the Great Cheese, and all that is ready for a feast
// that can't begin.

import { type Color, palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cone, cutOut, cylinder, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { match, pennant, slab } from './parts';

/**
 * The ramps are taken out of the palette once, when the module loads, so a shade such as
 * steel.shine below is a plain lookup and the pictures made at module level can use it too.
 */
const { blue, ember, gold, green, leaf, orange, pink, plum, red, sand, snow, steel, violet, water, wood, yellow } =
  palette;

/** A bottle cap on a match, as large as a mouse; the picture looks to +z. */
function sign(color: Color, picture: Shape): Shape {
  // Teeth and disc are both made lying flat and then turned 90 degrees about x, which brings the
  // disc's top face round to +z. The teeth sit at 0.9 from the middle against a disc radius of
  // 0.88, so they bite into the rim and leave no gap.
  const cap = join(
    ring(12, box(0.24, 0.16, 0.16, snow.light).move(0, 0, 0.9)).turnX(90),
    turned('0.88,0 0.88,0.18 0,0.18', [color, color], 12).turnX(90),
  );
  // The picture goes 0.2 forward because the cap's face ends at 0.18; any less would sink it into
  // the cap. Cap and picture are joined before the lift to 2.4, so they stay in line. Hidden parts
  // are taken out last, when everything that can cover something else is in place.
  return withoutHidden(
    join(
      match(1.6, 0.22),
      box(0.22, 1.4, 0.22, wood.shine).move(0, 1.2, -0.1),
      join(cap, picture.move(0, 0, 0.2)).move(0, 2.4, 0),
    ),
  );
}

/**
 * The corners run once round the outline from the bottom left, and their order makes the shape.
 * The farthest one, 0.62 by 0.38, lies about 0.73 from the middle, so the anvil stays inside the
 * 0.88 radius of the cap.
 */
const anvil = cutOut(
  '-0.34,-0.46 0.34,-0.46 0.2,-0.3 0.14,-0.06 0.34,0.08 0.62,0.26 0.62,0.38 -0.36,0.38 -0.56,0.26 -0.3,0.08 -0.14,-0.06 -0.2,-0.3',
  0.16,
  steel.shine,
  steel.mid,
);

/**
 * The cuts lean by 24 degrees, which carries the top of a 0.4 bar about 0.16 to the side. Taking
 * 0.08 from x gives half of that back, so each cut is centred on its own x.
 */
const loaf = join(
  ball(1.16, 0.72, 0.3, sand.mid),
  [-0.3, 0, 0.3].map(x =>
    box(0.09, 0.4, 0.1, sand.shine)
      .turnZ(-24)
      .move(x - 0.08, -0.18, 0.12),
  ),
);

/**
 * Each bar goes down by half its own height, 0.17 of 0.34 and 0.5 of 1, so that both share one
 * middle and the cross is centred on the cap.
 */
const cross = join(box(1, 0.34, 0.14, red.mid).move(0, -0.17, 0), box(0.34, 1, 0.14, red.mid).move(0, -0.5, 0));

/**
 * The round bag is pressed to 0.3 of its depth, which leaves its widest ring, 0.5, only 0.15 deep
 * to the front. The coin starts at 0.12 and is 0.08 thick, so its back is sunk in the bag and its
 * face stands clear at 0.2.
 */
const purse = join(
  turned('0.3,-0.46 0.5,-0.24 0.44,0.08 0.2,0.22 0.34,0.44', [red.mid, red.light, red.mid, red.mid], 8).scale(
    1,
    1,
    0.3,
  ),
  box(0.5, 0.1, 0.3, gold.light).move(0, 0.16, 0),
  cylinder(0.34, 0.08, gold.light, 8).turnX(90).move(0, -0.16, 0.12),
);

/**
 * The tips reach 0.36, 0.46 and 0.36, with valleys at 0.02 between them; the middle tip is the
 * highest.
 */
const crown = cutOut('-0.5,-0.34 0.5,-0.34 0.6,0.36 0.28,0.02 0,0.46 -0.28,0.02 -0.6,0.36', 0.16, gold.light, gold.mid);

/**
 * The values are functions, so a sign is put together when it is called, while the pictures they
 * share are made once as the module loads.
 */
export const signs = {
  qb_sign_forge: () => sign(orange.dark, anvil),
  qb_sign_bakery: () => sign(leaf.dark, loaf),
  qb_sign_doctor: () => sign(snow.light, cross),
  qb_sign_shop: () => sign(blue.mid, purse),
  qb_sign_castle: () => sign(violet.mid, crown),
};

/** An anvil on a cork. */
export function smithy(): Shape {
  // Each block of the anvil starts a little below the top of the one beneath: the foot ends at
  // 0.94 and the waist begins at 0.9, the waist ends at 1.2 and the body begins at 1.14. The
  // hammer's handle and head lean by the same 16 degrees. A handle of length 1 leans back about
  // 0.28, from z 0.9 to 0.62, and that is where the head is put.
  return withoutHidden(
    join(
      turned('0.62,0 0.7,0.7 0.6,0.74', [wood.light, wood.shine], 9),
      box(0.8, 0.2, 0.5, steel.dark, { top: 0.7 }).move(0, 0.74, 0),
      box(0.46, 0.3, 0.34, steel.dark).move(0, 0.9, 0),
      box(0.9, 0.3, 0.5, steel.light).move(-0.1, 1.14, 0),
      cone(0.42, 0.7, steel.light, 6).turnZ(-90).move(0.34, 1.3, 0),
      box(0.3, 0.1, 0.2, ember.light).move(-0.2, 1.44, 0).glowing(),
      box(0.12, 1, 0.12, wood.mid).turnX(-16).move(0.3, 0, 0.9),
      box(0.5, 0.26, 0.26, steel.mid).turnX(-16).move(0.3, 0.9, 0.62),
    ),
  );
}

/** A board for a cheese as large as a house. Its crumbs lie there still, round whatever stands there now. */
export function cheeseBoard(): Shape {
  // Steps of a sixteenth of pi, 32 of them, close the circle once. Far and near points take turns,
  // which gives 16 scallops.
  const lace = Array.from({ length: 32 }, (_, i) => {
    // Even points lie at 2.08 and odd ones at 1.78: number 0 is at (2.08, 0), number 1 is turned
    // 11.25 degrees and pulled in. The count must stay even, or two far points would meet where
    // the circle closes.
    const [angle, out] = [(i * Math.PI) / 16, i % 2 ? 1.78 : 2.08];
    return [out * Math.cos(angle), out * Math.sin(angle)] as const;
  });
  // Each row is x, z and size, with no height. They all lie between 1.5 and 1.7 from the middle,
  // outside the yellow disc of radius 1.4, so a smaller thing set in the middle leaves them in
  // view.
  const crumbs = [
    [-1.5, 0.5, 0.3],
    [-0.9, 1.4, 0.2],
    [1.3, 0.9, 0.26],
    [0.4, -1.5, 0.24],
    [1.5, -0.5, 0.18],
  ] as const;
  // The upper layers end at 0.1, 0.13, 0.15 and 0.17, each smaller than the one below, so no two
  // flat faces share a height and flicker. Turning a crumb by 50 times its x gives each its own
  // angle without another number in the table.
  const board = join(
    turned('2.2,-0.4 2.4,-0.2 2.4,0.1 0,0.1', [wood.dark, wood.mid, wood.light], 18),
    slab(lace, 0.13, snow.light),
    turned('1.4,0.12 1.4,0.15 0,0.15', yellow.light, 16),
    turned('1.28,0.14 1.28,0.17 0,0.17', snow.shine, 16),
    crumbs.map(([x, z, size]) =>
      box(size, size * 0.7, size, yellow.mid)
        .turnY(50 * x)
        .move(x, 0.12, z),
    ),
  );
  // The profile begins at -0.4, so this lift sets the underside on the ground and the wooden top
  // at 0.5.
  return board.move(0, 0.4, 0);
}

/** Nobody has cut it yet. */
export function greatCheese(): Shape {
  // A disc of radius 1, so the scale given to it in x and z is the radius of the hole. Its height
  // keeps the scale 1 and stays 0.05 for large and small holes alike.
  const hole = turned('1,0 1,0.05 0,0.05', gold.dark, 7);
  // Rows of x, z and radius. Distance plus radius must stay below 1.9, where the flat top ends:
  // the last row gives about 1.51 + 0.18 = 1.69.
  const holes = [
    [-1, 0.3, 0.3],
    [0.7, 1.1, 0.36],
    [0.4, -0.9, 0.26],
    [-0.5, -1.2, 0.16],
    [1.4, 0, 0.2],
    [-0.2, 1.5, 0.18],
  ] as const;
  // Holes are thin dark discs laid on, not cut in: on top they end at 1.63, just above the cheese
  // at 1.6. Those on the side are stood up, pushed out to 2.02 and only then turned about y, which
  // carries them round the rim; turned before the move, they would stay in one spot and merely
  // face elsewhere.
  return join(
    turned('1.9,0 2.05,0.14 2.05,1.46 1.9,1.6 0,1.6', [orange.mid, yellow.mid, yellow.light, yellow.light], 18),
    holes.map(([x, z, size]) => hole.scale(size, 1, size).move(x, 1.58, z)),
    [15, 40, 70].map((turn, i) =>
      hole
        .scale(0.22 + 0.06 * i, 1, 0.22 + 0.06 * i)
        .turnX(90)
        .move(0, 0.6 + 0.2 * (i % 2), 2.02)
        .turnY(turn),
    ),
    pennant(1.3, red.mid).move(0.1, 1.6, 0.1),
  );
}

/** A ruler on reels. All has been ready for days. */
export function feastTable(): Shape {
  // The profile ends with a step inwards at the same height, 0.3, and that last strip takes the
  // water colour, so the cup looks full.
  const cup = turned('0.14,0 0.2,0.3 0.14,0.3', [steel.light, water.light], 7);
  // The ruler's top is at 0.76 + 0.12 = 0.88, where cups and marks stand. Long marks, 0.5, are
  // centred at z 0.35 and short ones, 0.3, at 0.45, so both end at 0.6, the ruler's edge. Change a
  // length and its z must change by half as much.
  return withoutHidden(
    join(
      [-1.2, 1.2].map(x =>
        turned(
          '0.42,0 0.42,0.12 0.26,0.2 0.26,0.6 0.42,0.66 0.42,0.76',
          [wood.light, wood.light, red.mid, wood.light, wood.light],
          8,
        ).move(x, 0, 0),
      ),
      box(3.8, 0.12, 1.2, yellow.light).move(0, 0.76, 0),
      repeat(9, i => box(0.05, 0.02, i % 2 ? 0.3 : 0.5, plum.mid).move(-1.6 + i * 0.4, 0.88, i % 2 ? 0.45 : 0.35)),
      box(1.3, 0.06, 1.3, red.light).move(0, 0.86, 0),
      box(0.66, 0.08, 0.66, snow.light).move(0, 0.86, 0),
      cup.move(-1.4, 0.88, -0.3),
      cup.move(1.5, 0.88, 0.2),
      cup.move(0.9, 0.88, -0.35),
      ball(0.5, 0.36, 0.4, leaf.light, 'rough').move(-0.9, 1.04, 0.1),
      ball(0.44, 0.44, 0.44, red.mid, 'rough').move(0.1, 1.14, 0.05),
    ),
  );
}

/** Paper flags on a thread between two matches, 6 blocks apart. */
export function garland(): Shape {
  // Five colours for ten flags, so the row runs through them twice.
  const colors = [red.mid, yellow.mid, green.light, blue.light, pink.mid];
  // A parabola that gives 2.9 at the matches, where x is 3 or -3, and 2.2 in the middle. At x =
  // 1.8 it gives 2.9 - 0.7 * 0.64, about 2.45.
  const sag = (x: number): number => 2.9 - 0.7 * (1 - (x / 3) ** 2);
  // From -2.7 to 2.7 in steps of 0.6, which keeps the outer flags 0.3 away from the matches.
  const places = Array.from({ length: 10 }, (_, i) => -2.7 + i * 0.6);
  // Thread and flags both ask sag for their height, so a change there moves them together. One
  // match is moved to x = 3 first and then mirrored to -3. The fallback colour is for the type
  // checker, since the remainder always falls inside the list.
  return join(
    match(3.1, 0.2).move(3, 0, 0).both(),
    limb([-3, -1.8, -0.6, 0.6, 1.8, 3].map(x => `${x},${sag(x).toFixed(2)},0,0.08`).join(' '), plum.light, {
      sides: 3,
    }),
    places.map((x, i) =>
      cutOut('-0.25,0 0,-0.56 0.25,0', 0.06, colors[i % colors.length] ?? red.mid).move(x, sag(x), 0),
    ),
  );
}

/** A bulb from a string of lights, on a bent pin. */
export function lamp(): Shape {
  // The pin ends near (0.4, 2.74, -0.4), and socket and bulb hang under that point. The bulb's
  // top, 1.96 + 0.56 = 2.52, reaches just into the socket at 2.5. Only the bulb glows, because the
  // call comes before the join.
  return join(
    limb('0,0,0,0.26 0,0.2,0,0.14 0,2.3,0,0.12 0.14,2.7,-0.14,0.12 0.4,2.74,-0.4,0.12', steel.light, { sides: 5 }),
    cylinder(0.26, 0.2, leaf.dark, 6).move(0.42, 2.5, -0.42),
    turned('0.1,0 0.26,0.24 0.24,0.46 0.14,0.56', ember.shine, 7).move(0.42, 1.96, -0.42).glowing(),
  );
}

/** A candle from a cake, in a thimble. */
function candle(): Shape {
  // Seven points in the candle's profile make six strips, so there must be six colours: five bands
  // of 0.2 and the slope at the top.
  const stripes = [pink.mid, snow.light, pink.mid, snow.light, pink.mid, snow.light];
  return join(
    turned('0.34,0 0.36,0.1 0.28,0.3 0.17,0.32', [steel.light, steel.mid, steel.light], 8),
    turned('0.18,0.3 0.18,0.5 0.18,0.7 0.18,0.9 0.18,1.1 0.18,1.3 0.05,1.34', stripes, 7),
    box(0.05, 0.16, 0.05, plum.deep).move(0, 1.32, 0),
  );
}

/** A bottle cap that knows the way, and a candle for who has found it. */
export function compass(): Shape {
  // The point is drawn upright, then laid down so that its tip looks to +z. Starting 0.1 from the
  // middle it ends at 0.88, inside the white disc, whose radius is 1.05.
  const point = (color: Color): Shape => cutOut('-0.16,0 0.16,0 0,0.78', 0.03, color).turnX(90).move(0, 0.15, 0.1);
  // Quarter turns with two colours in turn, so points that face each other match. The white disc
  // is 0.01 higher than the red one, which keeps it visible on top.
  return withoutHidden(
    join(
      ring(13, box(0.4, 0.18, 0.16, steel.light).move(0, 0, 1.3)),
      cylinder(2.6, 0.14, red.mid, 13),
      cylinder(2.1, 0.15, snow.light, 13),
      ring(4, i => point(i % 2 ? blue.mid : blue.dark)),
      candle().move(-0.95, 0.1, -0.95),
    ),
  );
}

/** Red to the north, as everywhere. */
export function needle(): Shape {
  // Lying down, the tip looks to +z, so the half that isn't turned is the southern one.
  const half = (color: Color): Shape => cutOut('-0.13,0 0.13,0 0,0.86', 0.06, color).turnX(90).move(0, 0.24, 0);
  // The half turn sends the red tip to -z, which is north here. The pin is 0.32 high and passes
  // through both halves at 0.24, covering the seam where they meet.
  return join(half(snow.shine), half(red.mid).turnY(180), cylinder(0.24, 0.32, gold.light, 6));
}
