// What grows in the valley. Who is as large as a thimble has flowers for trees.

import { type Color, palette } from '../../../palette';
import { limb } from '../../kit/bodyParts';
import { ball, box, cylinder, leaf as leafOf, tube, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { slab } from './parts';

/**
 * Builds the valley's plants by joining leaves, stems, balls and turned profiles. Wheat and reeds
 * are scattered through `spread`, which depends only on the index, so a plant looks the same on
 * every build. Daisy and dandelion share `rosette` for their foot. The colour is called `leaf`, so
 * the form of that name is imported as `leafOf`.
 */
const { gold, grass, leaf, pink, red, sand, snow, soil, violet, wood, yellow } = palette;

/** Even chance that never changes. */
const spread = (i: number, times: number): number => ((i * times) % 1) - 0.5;

/** Standing wheat, 3 blocks long. */
export function wheat(): Shape {
  const count = 26;
  // `spread` gives −0.5 up to, but not including, 0.5. Each property has its own multiplier, so
  // height, lean and depth do not rise and fall together. For i = 1 the height is 0.95 + 0.5 ×
  // 0.37 = 1.135 and x is about −1.29. The filter drops the stalk's top face, which the ear
  // covers: it begins 0.16 below the tip.
  return repeat(count, i => {
    const height = 0.95 + 0.5 * (spread(i, 0.37) + 0.5);
    return join(
      tube(
        [
          [0, 0, 0, 0.12],
          [0, height, 0, 0.08],
        ],
        i % 3 ? sand.dark : gold.mid,
        { sides: 3 },
      ).filter((_, [, up]) => up < 0.5),
      ball(0.26, 0.64, 0.26, i % 3 ? gold.light : yellow.light, 'gem').move(0, height + 0.16, 0),
    )
      .turnZ(16 * spread(i, 0.73))
      .turnX(12 * spread(i, 0.29))
      .move(-1.4 + (2.8 * i) / count, 0, 0.9 * spread(i, 0.618));
  });
}

/** Bulrushes, 2 blocks wide. */
export function reeds(): Shape {
  const stem = (i: number): Shape => {
    // From 1.5 to just under 2.6. The brown head starts 0.2 below this, so it hides the open top
    // of the stem, whose end faces are filtered out.
    const height = 1.5 + 1.1 * (spread(i, 0.41) + 0.5);
    return join(
      box(0.07, height, 0.07, leaf.mid).filter((_, [, up]) => Math.abs(up) < 0.5),
      turned('0.06,0 0.14,0.08 0.14,0.5 0.02,0.9', [wood.mid, wood.mid, sand.mid], 5).move(0, height - 0.2, 0),
    );
  };
  // Steps of 137° give 0, 137, 274, 51 and so on, so no two of the eight blades point the same
  // way.
  return join(
    repeat(7, i =>
      stem(i)
        .turnZ(16 * spread(i, 0.73))
        .move(1.7 * spread(i, 0.618), 0, 0.9 * spread(i, 0.29)),
    ),
    repeat(8, i =>
      leafOf(1.7 + spread(i, 0.53), 0.2, i % 2 ? leaf.light : grass.mid, { droop: 0.16 })
        .turnX(-72)
        .turnY(i * 137)
        .move(1.5 * spread(i, 0.47), 0, 0.8 * spread(i, 0.81)),
    ),
  );
}

/** A raft for frogs. */
export function lilyPad(): Shape {
  // Thirteen points from 18° to 342° leave 36° open round +x. As the outline below begins in the
  // middle, that gap becomes the notch of the pad; more points or a wider step would close it.
  const rim = Array.from({ length: 13 }, (_, i) => {
    const angle = ((18 + i * 27) * Math.PI) / 180;
    return [1.05 * Math.cos(angle), 1.05 * Math.sin(angle)] as const;
  });
  const petal = leafOf(0.5, 0.26, snow.light, { fold: 0.3, under: pink.light });
  return join(
    slab([[0, 0], ...rim], 0.08, leaf.light, leaf.dark),
    join(
      ring(7, petal.turnX(-28)),
      ring(5, petal.scale(0.8).paint(pink.light).turnX(-56)),
      ball(0.2, 0.2, 0.2, yellow.mid, 'gem').move(0, 0.16, 0),
    ).move(-0.2, 0.1, 0.1),
  );
}

/** Leaves round the foot of a stem. */
function rosette(count: number, length: number, color: Color): Shape {
  // Colours alternate by index, so with an odd count the last leaf and the first are both light.
  return ring(count, i =>
    leafOf(length, length * 0.36, i % 2 ? color : leaf.light, { droop: 0.2 })
      .turnX(-24)
      .move(0, 0.06, 0.1),
  );
}

export function daisy(petals: Color, heart: Color): Shape {
  const flower = join(
    ring(11, leafOf(0.84, 0.36, petals, { fold: 0.06, under: snow.dark })),
    turned('0.3,-0.06 0.34,0.06 0.2,0.18 0,0.2', heart, 8),
  );
  // The flower's place follows the stem's last point (0.04, 1.9, 0.1), a little higher. Change
  // them together, or the head floats.
  return join(
    limb('0,0,0,0.2 0.1,0.9,0,0.15 0.04,1.9,0.1,0.14', leaf.mid, { sides: 5 }),
    leafOf(0.8, 0.3, leaf.light, { droop: 0.1 }).turnX(-30).turnY(70).move(0.08, 0.8, 0),
    flower.turnX(24).turnY(45).move(0.04, 1.95, 0.1),
    rosette(5, 0.9, leaf.mid),
  );
}

/** Ready to fly. */
export function dandelion(): Shape {
  // The ball reaches down to 2.4 − 0.6 = 1.8, so the stem's tip at 2 ends inside it.
  return join(
    limb('0,0,0,0.18 -0.08,1,0,0.14 0,2,0,0.12', leaf.light, { sides: 5 }),
    ball(1.2, 1.2, 1.2, snow.light).move(0, 2.4, 0),
    rosette(6, 1.1, grass.mid),
  );
}

export function strawberry(): Shape {
  // Scaled before it is moved, so `x` and `z` are not shrunk by `size` and the berry's foot stays
  // on y = 0.
  const berry = (x: number, z: number, size: number): Shape =>
    join(
      turned('0,0 0.3,0.22 0.42,0.62 0.3,0.84 0,0.9', [red.mid, red.mid, red.light, leaf.mid], 7),
      ring(5, leafOf(0.34, 0.18, leaf.light).turnX(16).move(0, 0.86, 0.04)),
    )
      .scale(size)
      .move(x, 0, z);
  // Three leaves stand 120° apart; the second, smaller tier is turned by 60° to fill the gaps of
  // the first.
  const bush = ring(3, leafOf(1.3, 1, leaf.mid, { fold: 0.14, droop: 0.34 }).turnX(-34));
  return join(
    bush.move(0, 0.4, 0),
    bush.turnY(60).scale(0.8).move(0, 0.9, 0),
    berry(0.8, 0.5, 0.9),
    berry(0.2, 0.95, 0.7),
    berry(-0.8, 0.6, 0.74),
  );
}

export function mushroom(): Shape {
  const dot = cylinder(0.32, 0.06, snow.light, 5).filter((_, [, up]) => up > 0.5);
  // Only the stem stretches with `height`; the head scales with `width` alone. For cap(1, 1.3) the
  // head starts at 1.196, below the stem's end at 1.3, so they overlap. The ring of dots sits at
  // radius 0.72 and height 0.42, which is on the line of the head's profile; a new profile needs
  // new numbers there.
  const cap = (width: number, height: number): Shape =>
    join(
      turned('0.2,0 0.18,1', snow.light, 6).scale(width, height, width),
      join(
        turned('1,0 0.94,0.24 0.5,0.6 0,0.68', [red.mid, red.mid, red.light], 8),
        ring(5, dot.turnX(44).move(0, 0.42, 0.72)),
        dot.move(0.1, 0.67, 0),
      )
        .scale(0.86 * width, width, 0.86 * width)
        .move(0, height * 0.92, 0),
    );
  return join(cap(1, 1.3), cap(0.55, 0.7).move(0.9, 0, 0.5), cap(0.4, 0.45).move(-0.7, 0, 0.7));
}

/** The ground that it grew in came along; in the barn all hangs the wrong way round. */
export function potUpended(): Shape {
  // The leaves reach up to 0.71, past the pot's mouth at 0.6, so no gap shows between plant and
  // soil.
  return join(
    ball(1.1, 0.7, 1.1, leaf.light, 'rough').move(0, 0.36, 0),
    ball(0.7, 0.6, 0.7, violet.light, 'rough').move(0.4, 0.3, 0.4),
    turned('0.5,0.6 0.62,0.6 0.62,0.86 0.5,0.88 0.36,1.6 0,1.6', [soil.dark, red.light, red.mid, red.mid, red.dark], 8),
  );
}
