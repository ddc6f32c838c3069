// Bushes, grass, flowers and mushrooms.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, cone, leaf as leafOf, tube, turned } from '../../kit/forms';
import { join, ring, Shape, type Vec3 } from '../../kit/shape';
import { foliage, type Tuft } from './foliage';
import { grounded } from './ground';

/**
 * Builds low plants out of a few shared parts. A flower is a head made round the origin by
 * `daisy`, `tulip` or `spike`, which `flowers` then copies onto the stems of a group. The
 * flowering bush takes its tufts from `bush`, has `foliage` grow them together, and sets blossoms
 * on the same tufts by their index. Shapes are made inside `build`, so the constants further down
 * the file are ready by the time they are read.
 */
const { leaf, violet, red, yellow, orange, sand, pink, wood } = palette;

/** Where the stems of a group stand, how high they are, and how large their heads. */
type Stem = readonly [x: number, z: number, height: number, size: number];

/**
 * The place in the list matters as well as the numbers: `flowers` turns each head by 50 degrees
 * times its index, so a new order changes how the heads face.
 */
const three: readonly Stem[] = [
  [-0.04, -0.12, 0.5, 1.15],
  [0.24, 0.04, 0.34, 1],
  [-0.2, 0.16, 0.26, 0.85],
];
const pair: readonly Stem[] = [
  [0.1, -0.06, 0.52, 1.3],
  [-0.16, 0.14, 0.28, 0.95],
];

const purple = '#a56ae2';

export const plants: readonly Model[] = [
  { key: 'flower_purpleA', build: () => flowers(three, daisy(5, purple, yellow.mid)) },
  { key: 'flower_purpleB', build: () => flowers(three, spike(purple, '#8f58cf')) },
  { key: 'flower_purpleC', build: () => flowers(pair, tulip(violet.mid, purple, yellow.mid)) },
  { key: 'flower_redA', build: () => flowers(three, tulip(red.dark, red.mid, yellow.mid)) },
  { key: 'flower_yellowA', build: () => flowers(three, daisy(5, yellow.mid, orange.dark)) },
  { key: 'flower_yellowB', build: () => flowers(three, tulip(orange.mid, yellow.mid, orange.dark)) },
  { key: 'flower_yellowC', build: () => flowers(pair, daisy(8, yellow.mid, wood.dark, 0.6)) },
  { key: 'grass_large', build: () => tuftOfGrass(11, 0.72, 0.17, [84, 62]) },
  { key: 'grass_leafsLarge', build: () => tuftOfGrass(8, 0.5, 0.24, [66, 40]) },
  { key: 'mushroom_redGroup', build: mushrooms },
  { key: 'plant_bushLarge', build: () => foliage(bush(['#43953f', '#56ab43', '#6cb845'])) },
  { key: 'plant_bushDetailed', build: floweringBush },
];

/**
 * The order is fixed by `blossoms`, which names tufts by index: 0 is the middle one, 1 the one at
 * +x, 2 the one at -x.
 */
function bush([low, main, high]: readonly [Color, Color, Color]): readonly Tuft[] {
  return [
    [0, 0.36, -0.06, 0.94, 0.88, main],
    [0.42, 0.26, 0.06, 0.68, 0.62, low],
    [-0.38, 0.28, 0.1, 0.7, 0.64, high],
  ];
}

/** Where the blossoms sit: on which tuft, how far round it, and how high up its side, in degrees. */
const blossoms: readonly (readonly [tuft: number, around: number, up: number])[] = [
  [0, 10, 75],
  [0, 30, 30],
  [0, 150, 45],
  [0, -80, 48],
  [1, 60, 50],
  [1, 5, 20],
  [2, -30, 55],
  [2, 10, 15],
  [2, -100, 30],
];

function floweringBush(): Shape {
  const tufts = bush(['#2b7550', '#36895a', '#4ca05c']);
  // Only the upper faces are kept, as the undersides would lie against the leaves.
  const blossom = petals(5, 0.11, 0.06, 0.05, pink.light).filter((_, [, y]) => y > 0);
  return join(
    foliage(tufts),
    blossoms.map(([at, around, up]) => {
      // The blossom is set near the top of a ball of diameter 1, tipped and turned to its place,
      // and only then stretched to the tuft's size, so it stays on the surface of a flattened tuft
      // too. For [0, 10, 75] it tips by 15 degrees and ends at y = 0.49 * cos 15 * 0.88 + 0.36,
      // about 0.78.
      const [x, y, z, width, height] = tufts[at] ?? [0, 0, 0, 0, 0];
      return blossom
        .move(0, 0.49, 0)
        .turnX(90 - up)
        .turnY(around)
        .scale(width, height, width)
        .move(x, y, z);
    }),
  );
}

/**
 * Stems start at half their x and z, so the group spreads from a narrow foot: the first of `pair`
 * runs from x 0.05 to 0.1. The filter drops the flat ends of the stems. A head is sized and tilted
 * about its own origin before it moves to the tip; moved first, it would swing away from the stem.
 */
function flowers(stems: readonly Stem[], head: Shape): Shape {
  return join(
    stems.map(([x, z, height, size], i) =>
      join(
        tube(
          [
            [x * 0.5, 0, z * 0.5, 0.06],
            [x, height, z, 0.05],
          ],
          leaf.light,
          { sides: 3, upright: true },
        ).filter((_, [, y]) => Math.abs(y) < 0.99),
        head
          .scale(size)
          .turnX(14)
          .turnY(i * 50)
          .move(x, height, z),
      ),
    ),
    ring(2, leafOf(0.32, 0.14, leaf.light, { droop: 0.3 }).turnX(-50)).turnY(70),
  );
}

/** Flat petals round a button; full ones touch each other. */
function daisy(count: number, color: Color, heart: Color, fullness = 0.5): Shape {
  return join(petals(count, 0.2, 0.2 * fullness, 0.04, color), button(0.16 * fullness, heart).move(0, 0.02, 0));
}

/** An open cup whose rim goes up and down with its petals. */
function tulip(color: Color, inside: Color, heart: Color): Shape {
  // The outline climbs to the rim at 0.15 and comes back to the middle at 0.04, which gives an
  // outer and an inner wall. With 8 sides the corners are 45 degrees apart, so the angle times 4
  // gains half a wave from one to the next and neighbours on the rim are pushed opposite ways.
  // Another number of sides needs another factor.
  const cup = turned('0.05,-0.04 0.18,0.15 0,0.04', [color, inside], 8)
    .filter(([, y]) => y > -0.03)
    .warp(([x, y, z]) => [x, y + (y > 0.1 ? Math.sin(4 * Math.atan2(z, x)) * 0.05 : 0), z]);
  return join(cup, button(0.08, heart).move(0, 0.06, 0));
}

/** A candle of small blossoms. */
function spike(low: Color, high: Color): Shape {
  // The candle begins 0.12 below its origin, so the tip of the stem ends inside it.
  return turned('0.03,-0.12 0.13,-0.04 0.1,0.1 0,0.3', [low, high, low], 5);
}

function button(radius: number, color: Color): Shape {
  return cone(radius * 2, 0.08, color, 5).filter((_, [, y]) => y > 0);
}

/** A star with a raised middle. */
function petals(count: number, outer: number, inner: number, rise: number, color: Color): Shape {
  // Tips and notches take turns: 5 petals give 10 corners, 36 degrees apart, with the even ones at
  // `outer`.
  const edge = Array.from({ length: count * 2 }, (_, i): Vec3 => {
    const angle = (i / count) * Math.PI;
    const radius = i % 2 ? inner : outer;
    return [Math.cos(angle) * radius, 0, -Math.sin(angle) * radius];
  });
  return new Shape(
    edge.flatMap((corner, i) => {
      // The remainder joins the last corner to the first. The lower triangle takes the two corners
      // the other way round, so that it faces down.
      const next = edge[(i + 1) % edge.length] ?? corner;
      return [
        { corners: [corner, next, [0, rise, 0]], color },
        { corners: [next, corner, [0, -0.03, 0]], color },
      ];
    }),
  );
}

const blades = ['#4a9a42', '#6ab648', '#8fd055'] as const;

/** Blades that lean out of the middle, steeper and flatter ones in turn. */
function tuftOfGrass(count: number, length: number, width: number, steepness: readonly number[]): Shape {
  // Length and colour change together in threes: for length 0.72 the blades measure 0.72, 0.62 and
  // 0.52, the shortest being the palest. Steepness runs through its own list, so with two angles
  // the pattern repeats after six blades.
  return ring(count, i =>
    leafOf(length * (1 - (i % 3) * 0.14), width, blades[i % 3] ?? blades[0], { fold: 0.3, droop: 0.25 })
      .turnX(-(steepness[i % steepness.length] ?? 0))
      .move(0, 0, 0.03),
  );
}

function mushrooms(): Shape {
  const dot = ball(0.14, 0.07, 0.14, sand.shine, 'gem').filter((_, [, y]) => y > 0);
  // The stem loses both flat ends and the cap its flat bottom. No gap shows, since the stem rises
  // to 0.24, past the cap's inner edge at 0.22, and is wider there than the hole.
  const mushroom = join(
    turned('0.11,0 0.09,0.24', sand.light, 5).filter((_, [, y]) => Math.abs(y) < 0.99),
    turned('0.08,0.22 0.28,0.17 0.24,0.32 0,0.44', [sand.mid, red.mid, red.mid], 7).filter((_, [, y]) => y > -0.99),
    ring(4, dot.turnX(52).move(0, 0.34, 0.2)),
  );
  // The two smaller copies lean about their own foot, which pushes one edge of it below zero;
  // `grounded` brings those corners back up to the ground.
  return grounded(
    join(
      mushroom,
      mushroom.scale(0.66).turnY(40).turnZ(-8).move(0.36, 0, 0.14),
      mushroom.scale(0.46).turnZ(10).move(-0.24, 0, 0.26),
    ),
  );
}
