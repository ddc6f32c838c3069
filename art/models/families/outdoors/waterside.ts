// What stands in and over the river and the sea.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, leaf as leafOf, tube } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { grounded } from '../nature/ground';
import { boulder } from '../nature/stones';

/**
 * Offers water scenery as a list of keys with builders, so that a shape is made only when its
 * builder is called. The builders cut outlines or set simple forms side by side, colour them and
 * join them into one shape. Order matters within a builder, since paint and filter judge a face by
 * where the turns before them have put it.
 */
const { wood, earth, stone, water, cloud, leaf, pink, yellow } = palette;

export const waterside: readonly Model[] = [
  { key: 'nk_bridge_wood', build: bridge },
  { key: 'nk_cliff_waterfall_rock', build: waterfall },
  { key: 'nk_lily_large', build: () => join(lilyPad(0.5), lilyFlower().move(0.05, 0.03, -0.08)) },
  {
    key: 'nk_lily_small',
    build: () => join(lilyPad(0.34).move(-0.14, 0, 0), lilyPad(0.22).turnY(130).move(0.36, 0, 0.16)),
  },
  {
    key: 'pk_formation_rock',
    // The paint comes after the join, so one height, 0.36, gives the three rocks the same dark
    // foot.
    build: () =>
      join(
        boulder('0.9,0 0.95,0.5 0.72,1.5 0.5,2.2 0.3,2.5', 7, 1),
        boulder('0.7,0 0.74,0.4 0.56,1.05 0.4,1.4 0.2,1.6', 6, 3).move(1.05, 0, 0.35),
        boulder('0.5,0 0.54,0.3 0.4,0.66 0.3,0.84 0.16,0.95', 6, 6).move(-1.05, 0, 0.45),
      ).paint(([, y]) => (y < 0.36 ? '#7d7890' : undefined)),
  },
];

/** One by one unit, for the game stretches it over each river; low enough to walk on. The way runs along z. */
function bridge(): Shape {
  // Nine planks of depth 1/9 have their centres from -4/9 to 4/9 and so fill z from -0.5 to 0.5
  // without a gap. The middle post is 0.06 taller because the rail arches from 0.3 to 0.38.
  const [planks, posts] = [9, [-0.46, 0, 0.46]];
  const side = join(
    posts.map(z => box(0.055, z === 0 ? 0.4 : 0.34, 0.035, wood.mid).move(0.465, 0, z)),
    tube(
      [
        [0.465, 0.3, -0.49, 0.07, 0.06],
        [0.465, 0.38, 0, 0.07, 0.06],
        [0.465, 0.3, 0.49, 0.07, 0.06],
      ],
      earth.light,
      { sides: 4 },
    ),
  );
  return join(
    repeat(planks, i =>
      box(0.96 - (i % 2) * 0.04, 0.07 + (i % 2) * 0.012, 1 / planks, i % 2 ? earth.light : '#c08a50').move(
        0,
        0,
        (i - (planks - 1) / 2) / planks,
      ),
    ),
    side.both(),
  );
}

/** Water that leaps over a cliff towards +z, with white streaks in it. */
function waterfall(): Shape {
  // The cliff from the side: x is its depth until the turn by -90 makes it z.
  const cliff = '-0.34,0 0.5,0 0.44,0.56 0.28,1.04 0.08,1.18 -0.34,1.18';
  // The width is the thickness of the cut, and the water colour goes on its edges; the edge that
  // faces backwards is painted as stone again. The streaks use the same outline, so they need
  // their shift of 0.02 up and forwards to show before the main stream.
  const stream = (width: number, color: Color): Shape =>
    cutOut(cliff, width, stone.mid, color)
      .turnY(-90)
      .paint((_, [, , z]) => (z < -0.5 ? stone.mid : undefined));
  const foam = repeat(5, i =>
    ball(0.28, 0.22, 0.26, cloud.shine, 'rough').move((i - 2) * 0.18, 0.07, 0.46 + (i % 2) * 0.08),
  );
  return join(
    boulder('0.42,0 0.44,0.3 0.38,0.64 0.3,0.8 0.16,0.9', 7, 1).move(-0.6, 0, -0.06),
    boulder('0.46,0 0.5,0.4 0.42,1.05 0.34,1.36 0.2,1.5', 7, 3).move(0.62, 0, -0.1),
    stream(0.8, water.mid),
    stream(0.08, cloud.shine).move(-0.2, 0.02, 0.02),
    stream(0.15, water.shine).move(0.12, 0.02, 0.02),
    grounded(foam).glowing(),
  );
}

/** A round leaf with its notch, flat on the water. */
function lilyPad(radius: number): Shape {
  const corners = Array.from({ length: 11 }, (_, i): [number, number] => {
    // Eleven corners 32 degrees apart run from 20 to 340 degrees; the 40 left over, closed through
    // the centre point, are the notch.
    const angle = ((i * 32 + 20) * Math.PI) / 180;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius];
  });
  // The leaf is cut standing and then laid down. Lifting it by half its thickness puts the
  // underside at 0, and the filter, which must follow the turn, drops the faces that look down.
  return cutOut([[0, 0], ...corners], 0.03, leaf.mid, leaf.light)
    .turnX(-90)
    .move(0, 0.015, 0)
    .filter((_, [, y]) => y > -0.5);
}

function lilyFlower(): Shape {
  const petal = leafOf(0.24, 0.14, pink.light, { fold: 0.3 });
  return join(
    ring(6, petal.turnX(-22)),
    ring(4, petal.scale(0.8).turnX(-58)).turnY(30),
    ball(0.12, 0.14, 0.12, yellow.mid, 'gem').move(0, 0.08, 0),
  );
}
