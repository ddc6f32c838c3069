// What comes from the animals, the ovens and the kitchens.

import { type Path, points } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { ball, box, cutOut, cylinder, leaf, type Ring, tube, turned } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { disc, lobed, partAround } from './parts';

/**
 * Builds each food in the `meals` table as a Shape, through functions that take no arguments. They
 * model around the origin with y up, recolour or filter faces by centre and normal, and join the
 * pieces. Where a whole food is tilted, that comes last, so the coordinates before it belong to
 * the untilted pose. Several builders use partAround() to number the parts round an axis, and that
 * number decides stripes, drips or corners. They share constants and small helpers but no changing
 * state, so the order of calls does not matter.
 */
const { red, leaf: green, coral, orange, yellow, gold, sand, pink, cloud } = palette;

const cream = '#ffefcf';
const fat = '#ffd9b8';

/** Two strips in waves, striped along. */
function bacon(): Shape {
  // Heights of the strip's centre line. The profile runs 0.05 below and above it, so the troughs
  // rest on y = 0 and the crests reach 0.22.
  const crests = [0.05, 0.17, 0.17, 0.05, 0.05, 0.17, 0.17, 0.05];
  const edge = crests.map((y, i): [number, number] => [(i - 3.5) * 0.12 + (y > 0.1 ? 0.01 : 0), y]);
  // The lower edge runs left to right and the upper one back again, so the outline closes without
  // crossing itself.
  const profile = [
    ...edge.map(([x, y]) => [x, y - 0.05] as const),
    ...edge.toReversed().map(([x, y]) => [x, y + 0.05] as const),
  ];
  const bands: readonly (readonly [Color, number])[] = [
    ['#b02a34', 0.07],
    [fat, 0.05],
    [red.mid, 0.09],
    [fat, 0.05],
    ['#b02a34', 0.05],
  ];
  // Running edge of the bands, starting at minus half their total width of 0.31 so that the strip
  // is centred on z = 0. A changed width needs a new start value.
  let back = -0.155;
  const strip = join(
    bands.map(([color, width], i) => {
      // Advancing first makes `back` the front edge of this band. The first goes from -0.155 to
      // -0.085, so its centre is at -0.12.
      back += width;
      // Drops the faces where two bands touch, which cannot be seen. The front face stays on the
      // last band and the back face on the first.
      const seen = (way: number): boolean => Math.abs(way) < 0.9 || (way > 0 ? i === bands.length - 1 : i === 0);
      return cutOut(profile, width, color)
        .filter((_, normal) => seen(normal[2]))
        .move(0, 0, back - width / 2);
    }),
  );
  return join(strip.move(-0.03, 0, -0.17), strip.move(0.03, 0, 0.17));
}

/**
 * The final warp lifts points below y = 0.03 to that height, which flattens the underside of the
 * round loaf.
 */
function bread(): Shape {
  const cut = ball(0.1, 0.03, 0.3, '#ffe2a6', 'gem').turnY(-28);
  return join(
    tube(
      [
        [-0.42, 0.12, 0, 0.12, 0.12],
        [-0.34, 0.15, 0, 0.3, 0.28],
        [-0.15, 0.17, 0, 0.4, 0.38],
        [0.15, 0.17, 0, 0.4, 0.38],
        [0.34, 0.15, 0, 0.3, 0.28],
        [0.42, 0.12, 0, 0.12, 0.12],
      ],
      '#d98a3a',
      { sides: 9 },
    ),
    cut.move(-0.2, 0.345, 0.02),
    cut.move(0, 0.355, 0.02),
    cut.move(0.2, 0.345, 0.02),
  ).warp(([x, y, z]) => [x, Math.max(y, 0.03), z]);
}

/** Icing runs down the sides of what was turned with an even number of sides. */
function dripping(shape: Shape, sides: number, height: number, drop: number): Shape {
  // Moves just the points lying at `height`, so that must be the y of a point in the turned
  // profile, or nothing changes. An odd number of sides would put two even parts next to each
  // other at the seam.
  return shape.warp(([x, y, z]) => {
    if (Math.abs(y - height) > 1e-6) return [x, y, z];
    return [x, y + (partAround([x, y, z], sides) % 2 === 0 ? drop : -drop), z];
  });
}

function cakeBirthday(): Shape {
  const cake = turned('0.44,0 0.44,0.1 0.44,0.24 0.43,0.36 0.37,0.4', ['#ffd98c', '#ffd98c', pink.mid, pink.light], 14);
  const candle = join(
    cylinder(0.065, 0.13, '#ffffff', 5),
    ball(0.08, 0.14, 0.08, orange.light, 'gem').move(0, 0.19, 0).glowing(),
  );
  // 0.24 is a height in the cake's profile. Its points go alternately to 0.29 and 0.19, which
  // stays between the neighbouring heights 0.36 and 0.1.
  return join(
    dripping(cake, 14, 0.24, 0.05),
    ring(7, ball(0.13, 0.1, 0.13, cream, 'rough').move(0, 0.42, 0.32)),
    ring(3, candle.move(0, 0.39, 0.12)),
  );
}

/** A wedge with its cut side to the front. */
function cheese(): Shape {
  // The cut side is at z = 0.2. The holes float 0.005 in front of it, as the upper ones do above
  // the top at 0.34, so that the surfaces don't coincide and flicker.
  const hole = (width: number, x: number, y: number): Shape => disc(width, yellow.dark, 7).turnX(90).move(x, y, 0.205);
  return join(
    cutOut('-0.46,-0.2 0.34,-0.2 0.42,0.06 0.36,0.3', 0.34, '#ffcf2e').turnX(-90).move(0, 0.17, 0),
    hole(0.13, 0.2, 0.2),
    hole(0.09, 0, 0.11),
    hole(0.08, -0.15, 0.23),
    disc(0.15, yellow.dark, 7).move(0.22, 0.345, -0.05),
    disc(0.09, yellow.dark, 7).move(0, 0.345, 0.09),
  );
}

function egg(): Shape {
  return turned('0.08,0 0.17,0.04 0.22,0.13 0.225,0.22 0.2,0.33 0.14,0.43 0.06,0.49', '#ffe2cc', 10).turnZ(-64);
}

/** Lies half on its side, so that its flank shows from above. */
function fish(): Shape {
  const scales = coral.mid;
  // Modelled swimming towards +z, from the nose at 0.42 to the root of the tail at -0.36.
  const body: readonly Ring[] = [
    [0, 0, 0.42, 0.08, 0.1],
    [0, 0.01, 0.32, 0.2, 0.26],
    [0, 0.01, 0.14, 0.26, 0.4],
    [0, 0, -0.08, 0.22, 0.36],
    [0, 0, -0.28, 0.1, 0.16],
    [0, 0, -0.36, 0.06, 0.12],
  ];
  const tail = cutOut('0,-0.04 0.2,-0.2 0.15,0 0.2,0.2 0,0.04', 0.05, yellow.mid);
  const fin = cutOut('-0.16,0 0.14,0 -0.06,0.13', 0.04, yellow.mid);
  return join(
    tube(body, scales).paint(([, y, z]) => {
      // The head is tested before the belly, so it stays dark underneath too. Undefined leaves the
      // colour of the scales.
      if (z > 0.22) return coral.dark;
      return y < -0.07 ? cream : undefined;
    }),
    tail.turnY(90).move(0, 0, -0.33),
    fin.turnY(-90).move(0, 0.17, 0.04),
    leaf(0.18, 0.13, yellow.mid, { fold: 0 }).turnZ(90).turnY(162).move(0.125, 0, 0.14).both(),
    eyes(0.09, 0.05, 0.28, 0.08),
  )
    .turnY(90)
    .turnX(-42);
}

/** Scoops on a wafer with a flat foot, so that it stands. */
function iceCreamCone(): Shape {
  const wafer = turned('0.1,0 0.2,0.42 0.26,0.44 0.26,0.53', ['#f0a848', '#f0a848', gold.dark, gold.mid], 8);
  // The flaring side looks slightly downwards and gets the stripes, while the upright rim keeps
  // its own colour. Eight parts alternate without a break.
  return join(
    wafer.paint((center, normal) => (normal[1] < 0 && partAround(center, 8) % 2 === 0 ? '#c87a30' : undefined)),
    ball(0.56, 0.42, 0.56, pink.mid).move(0, 0.62, 0),
    ball(0.4, 0.32, 0.4, cream).move(0, 0.83, 0),
    ball(0.15, 0.14, 0.15, red.mid, 'rough').move(0.03, 1.01, 0),
  ).turnX(-16);
}

/** A swirl of two colours on a stick. */
function lollypop(): Shape {
  const sides = 12;
  // The stripes are coloured while still straight, two parts light and two dark, and the warp then
  // bends them. Twisting first would make partAround() read the shifted places. The angle grows by
  // 5 radians per unit of distance: 0.05 near the middle, 1.5 at the rim.
  const swirl = turned('0.2,0 0.3,0.06 0.3,0.11 0.22,0.16 0.12,0.18 0.01,0.185', '#f0386a', sides)
    .paint(center => (partAround(center, sides) % 4 < 2 ? '#fff6ec' : undefined))
    .warp(([x, y, z]) => {
      const twist = Math.hypot(x, z) * 5;
      return [x * Math.cos(twist) - z * Math.sin(twist), y, x * Math.sin(twist) + z * Math.cos(twist)];
    });
  return join(
    swirl,
    tube(
      [
        [0, 0.07, 0.25, 0.07],
        [0, 0.05, 0.62, 0.07],
      ],
      '#fff6ec',
      { sides: 5 },
    ),
  )
    .turnX(12)
    .turnY(35);
}

function pie(): Shape {
  // The underside is left out because it sinks below the filling at 0.305. That holds for the
  // crossing bars as well: they start at 0.302, raised by 0.012 so that the tops don't coincide
  // where they cross.
  const bar = (x: number, length: number): Shape =>
    box(0.09, 0.06, length, '#ffbe5a')
      .filter((_, normal) => normal[1] > -0.5)
      .move(x, 0.29, 0);
  const lattice = join(bar(-0.19, 0.62), bar(0, 0.74), bar(0.19, 0.62));
  return join(
    turned('0.32,0 0.43,0.24', cloud.light, 16),
    lobed('0.43,0.22 0.48,0.28 0.44,0.36 0.36,0.34 0.34,0.29', '#e89a40', 16, 2, 0.06),
    disc(0.76, '#d0203c', 16).move(0, 0.305, 0),
    lattice,
    lattice.turnY(90).move(0, 0.012, 0),
  );
}

/** Eight slices; one is just being taken. */
function pizza(): Shape {
  const half = Math.PI / 8;
  // Half the width and the length of a slice of 45 degrees with straight edges of 0.42, about
  // 0.161 and 0.388.
  const [side, along] = [Math.sin(half) * 0.42, Math.cos(half) * 0.42];
  // The filter works before the turn, when the outline still lies in x and y. It drops the future
  // underside and the outer end, which the crust covers.
  const slice = join(
    cutOut(
      [
        [0, 0],
        [side, -along],
        [-side, -along],
      ],
      0.12,
      '#ffd03a',
      gold.mid,
    )
      .filter((center, normal) => normal[2] > -0.5 && center[1] > -along * 0.9)
      .turnX(-90)
      .move(0, 0.06, 0),
    tube(
      [
        [-side * 1.1, 0.09, along * 1.05, 0.15],
        [side * 1.1, 0.09, along * 1.05, 0.15],
      ],
      '#e89a40',
      { sides: 6 },
    ),
    disc(0.15, '#d8302c', 7).move(0.01, 0.13, 0.26),
  );
  // The first slice is pulled out by 0.12 before it is turned, so it slides along its own middle
  // line, away from the centre.
  return join(
    repeat(8, i => slice.move(0, 0, i === 0 ? 0.12 : 0).turnY(i * 45 + 30)),
    ring(4, leaf(0.12, 0.09, green.mid).move(0.05, 0.125, 0.08)),
  );
}

/**
 * The corners run counter-clockwise from the lower right, the direction in which partAround()
 * counts in cushion(). Another order would cross or twist the sides.
 */
const onigiri: readonly (readonly [number, number])[] = [
  [0.4, -0.22],
  [0.4, -0.08],
  [0.1, 0.4],
  [-0.1, 0.4],
  [-0.4, -0.08],
  [-0.4, -0.22],
  [-0.3, -0.3],
  [0.3, -0.3],
];

/** An outline (x, y) as a cushion of that depth. */
function cushion(path: Path, depth: number, color: Color): Shape {
  const outline = points(path);
  // The end rings have 0.84 of the middle size (1.68 to 2), which bevels the edges. For a depth of
  // 0.36 the rings lie at z = ±0.18 and ±0.108.
  const rings = [-0.5, -0.3, 0.3, 0.5].map((z): Ring => [0, 0, z * depth, Math.abs(z) < 0.4 ? 2 : 1.68]);
  return tube(rings, color, { sides: outline.length }).warp(([x, y, z]) => {
    // Replaces a point of the round tube by the outline corner with the same number, scaled by the
    // point's distance from the axis. Passing y as z lets partAround() count round the z axis.
    const [cornerX, cornerY] = outline[partAround([x, 0, y], outline.length)] ?? [0, 0];
    const size = Math.hypot(x, y);
    return [cornerX * size, cornerY * size, z];
  });
}

function riceBall(): Shape {
  // The dark strip is 0.04 deeper than the rice and starts 0.015 below it, so it shows on the
  // front, back and bottom.
  return join(cushion(onigiri, 0.36, '#fffaf0'), box(0.36, 0.3, 0.4, '#2c4a3c').move(0, -0.315, 0)).turnX(-28);
}

/** Chunks on a stick: meat and peppers. */
function skewer(): Shape {
  const chunks: readonly (readonly [Color, number, number])[] = [
    ['#a8502e', 0.36, 8],
    [yellow.mid, 0.28, -20],
    ['#a8502e', 0.37, 30],
    [red.mid, 0.28, 5],
    ['#a8502e', 0.35, -12],
  ];
  return join(
    tube(
      [
        [-0.62, 0, 0, 0.07],
        [0.5, 0, 0, 0.07],
        [0.6, 0, 0, 0.01],
      ],
      sand.mid,
      { sides: 4 },
    ),
    chunks.map(([color, size, turn], i) =>
      box(0.19, size, size, color, { round: 0.05 })
        .move(0, -size / 2, 0)
        .turnX(turn)
        .move((i - 2) * 0.19 - 0.02, 0, 0),
    ),
  ).turnY(12);
}

/** Salmon in stripes over a block of rice. */
function sushiSalmon(): Shape {
  const stripes = 9;
  const salmon = Array.from({ length: stripes + 1 }, (_, i): Ring => {
    // Shifting each odd ring by 0.045 makes the gaps alternate between about 0.141 and 0.051:
    // broad bands of flesh and narrow light ones.
    const x = (i / stripes - 0.5) * 0.86 + (i % 2 === 0 ? 0 : 0.045);
    // The cube keeps the middle nearly flat and bends the ends down: at x = -0.43 the height falls
    // from 0.36 to about 0.23.
    return [x, 0.36 - Math.abs(x) ** 3 * 1.6, 0, 0.42, 0.16];
  });
  return join(
    box(0.72, 0.3, 0.36, '#fffaf0', { round: 0.07 }),
    tube(salmon, ['#ff7a3c', '#ffd2ae'], { sides: 6, square: 0.5 }).warp(([x, y, z]) => [x + z * 0.25, y, z]),
  );
}

export const meals = {
  bacon,
  bread,
  cakeBirthday,
  cheese,
  egg,
  fish,
  iceCreamCone,
  lollypop,
  pie,
  pizza,
  riceBall,
  skewer,
  sushiSalmon,
};
