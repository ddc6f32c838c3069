// Six finished houses, each with a roof and a face of its own. They look to +z.

import { type Color, palette, type Ramp } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cone, cutOut, cylinder, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape } from '../../kit/shape';
import { door, flowerBox, gableRoof, pane, shutters } from '../town/parts';

const { wood, earth, sand, leaf, stone, red, gold, blue, pink, brick, green, water, violet, orange } = palette;

/** Falls to all four sides, course over course. */
function hipRoof(width: number, depth: number, rise: number, tiles: Ramp): Shape {
  // Each course is a box with a narrower top, set on the one below. For a roof of 2.1 by 1.8 the
  // courses measure 2.1 by 1.8, 1.65 by 1.35, 1.2 by 0.9 and 0.75 by 0.45.
  const courses = 4;
  const lip = 0.05;
  // Undersides and flat tops are filtered out, because the neighbouring courses hide them. The
  // last course loses nothing by it, as its top has no depth.
  return repeat(courses, i => {
    // Both measures shrink by the same 0.45 a course, a quarter of the depth, so all four sides
    // have one slope and a ridge is left as long as width less depth.
    const [across, deep] = [width - (i / courses) * depth, depth * (1 - i / courses)];
    // The extra 0.02 makes each top slightly smaller than the next course, which therefore juts
    // out. On the last course it would turn the depth negative, hence the `Math.max`. The width
    // has no such guard, so a roof must be wider than deep by at least 0.02.
    const narrowing = depth / courses + 0.02;
    return join(
      box(across, lip, deep, tiles.dark),
      box(across, rise / courses, deep, i % 2 ? tiles.light : tiles.mid, {
        top: [(across - narrowing) / across, Math.max(0, (deep - narrowing) / deep)],
      }).move(0, lip, 0),
    )
      .filter((_, [, up]) => up > -0.5 && up < 0.99)
      .move(0, (i * rise) / courses, 0);
  }).glowing();
}

function chimney(height: number): Shape {
  // The cap sinks 0.03 into the shaft, so the whole is 0.05 taller than `height`. Callers start
  // the shaft below the roof's surface, which hides its foot.
  return join(box(0.22, height, 0.22, brick.light), box(0.3, 0.08, 0.3, stone.shine).move(0, height - 0.03, 0));
}

/**
 * The flowers' places grow with the bush, but the flowers themselves stay 0.08 wide.
 */
function bush(size: number, flower: Color): Shape {
  return join(
    ball(size, size * 0.9, size, leaf.mid, 'rough').move(0, size * 0.42, 0),
    ball(0.08, 0.08, 0.08, flower, 'gem').move(size * 0.2, size * 0.76, size * 0.25),
    ball(0.08, 0.08, 0.08, flower, 'gem').move(-size * 0.22, size * 0.58, size * 0.38),
  );
}

/** Cream plaster between dark beams, and a window in the roof. */
function villageHouse(): Shape {
  const [width, depth, height] = [1.9, 1.6, 0.92];
  const front = depth / 2;
  // Its middle is 0.03 inside the corner and its half width 0.05, so the beam stands out 0.02 from
  // both walls. Mirrored along z and then by `both`, this one post serves all four corners.
  const post = box(0.1, height, 0.1, wood.mid).move(width / 2 - 0.03, 0, front - 0.03);
  // The small roof is turned so that its ridge runs front to back, and it sinks 0.02 into the box.
  // Once placed, the window is at 0.42 + 0.3 = 0.72, a little behind the front wall at 0.8; the
  // back of the box vanishes in the main roof.
  const dormer = join(
    box(0.46, 0.42, 0.6, sand.shine),
    gableRoof(0.6, 0.46, 0.24, red, sand.shine, 2).turnY(90).move(0, 0.4, 0),
    pane(0.24, 0.24).move(0, 0.1, 0.3),
  );
  // Walls stand on the ground with their middle at the origin. Side windows are turned first and
  // then moved out to the wall, while the one at the back is set on the front and then carried
  // round by 180 degrees.
  return join(
    box(width, height, depth, sand.light).glowing(),
    box(width + 0.06, 0.1, depth + 0.06, stone.mid),
    join(post, post.scale(1, 1, -1)).both(),
    box(0.07, height, 0.05, wood.mid).move(0.32, 0, front).both(),
    join(box(0.05, 0.55, 0.07, wood.mid), box(0.05, 0.07, depth, wood.mid).move(0, -0.07, 0))
      .move(width / 2, height, 0)
      .both(),
    door(red.dark).move(0, 0, front),
    join(pane(0.28, 0.32), flowerBox(0.36).move(0, -0.02, 0))
      .move(0.6, 0.38, front)
      .both(),
    pane(0.3, 0.32)
      .turnY(90)
      .move(width / 2, 0.38, 0)
      .both(),
    pane(0.4, 0.32).move(0, 0.38, front).turnY(180),
    gableRoof(width, depth, 0.74, red, sand.light).move(0, height, 0),
    dormer.move(0, height + 0.12, 0.42),
    chimney(0.8).move(0.6, height + 0.2, -0.35),
  );
}

/** Round, under a thick hat of straw. */
function strawCottage(): Shape {
  // Out to the wall first, then round the middle of the house. Turned before the move, every part
  // would end up at the front. The 0.77 is slightly less than the wall's radius of 0.78 to 0.8, so
  // no gap opens behind a part.
  const onWall = (part: Shape, angle: number): Shape => part.move(0, 0, 0.77).turnY(angle);
  // Profiles give radius and height from the bottom up. The straw begins below the wall's top of 1
  // and reaches out to 1.02, far past the wall; where the radius grows again, as from 0.82 to
  // 0.85, a ledge marks the next layer.
  return join(
    turned('0.84,0 0.84,0.12 0.8,0.12 0.78,1', [stone.mid, stone.mid, sand.shine], 12),
    turned(
      '0.82,0.88 1.02,0.84 1.01,0.97 0.82,1.2 0.85,1.24 0.6,1.54 0.63,1.58 0.34,1.84 0.1,1.95 0,1.95',
      [gold.dark, gold.dark, gold.mid, gold.dark, gold.light, gold.dark, gold.mid, gold.light],
      12,
    ),
    onWall(door(blue.mid, wood.light), 0),
    onWall(join(pane(0.26, 0.28, wood.light), flowerBox(0.34, [pink.mid, violet.light])).move(0, 0.38, 0), 52),
    onWall(join(pane(0.26, 0.28, wood.light), flowerBox(0.34, [pink.mid, violet.light])).move(0, 0.38, 0), -52),
    onWall(pane(0.26, 0.28, wood.light).move(0, 0.38, 0), 180),
    chimney(0.6).move(0.45, 1.3, -0.3),
    bush(0.34, pink.light).move(0.5, 0, 0.95),
    bush(0.26, gold.light).move(-0.48, 0, 0.92),
  );
}

/** Narrow and tall, with steps up its gable. */
function steppedHouse(): Shape {
  const [width, depth, height] = [1.3, 1.5, 1.5];
  // The outline starts at the height of the eaves and is 1.4 wide, 0.05 past the wall on each
  // side. Its top at 0.82 rises above the roof's 0.62, so the steps stand free against the sky.
  const gableWall = cutOut(
    '-0.7,0 0.7,0 0.7,0.16 0.5,0.16 0.5,0.4 0.3,0.4 0.3,0.62 0.13,0.62 0.13,0.82 -0.13,0.82 -0.13,0.62 -0.3,0.62 -0.3,0.4 -0.5,0.4 -0.5,0.16 -0.7,0.16',
    0.14,
    pink.light,
    sand.shine,
  );
  // One shuttered window, mirrored to the other side, at a height measured from the ground.
  const row = (y: number, color: Color): Shape =>
    join(pane(0.26, 0.34), shutters(0.2, 0.34, color))
      .move(0.31, y, 0)
      .both();
  // The roof's length comes from the depth because it is turned by 90 degrees. It is shorter than
  // the house and shifted back, so its front end hides behind the stepped wall. The topmost window
  // stands 0.05 further out, since that wall is in front of the house's own.
  return join(
    box(width, height, depth, pink.light).glowing(),
    box(width + 0.06, 0.12, depth + 0.06, stone.light),
    box(width + 0.1, 0.07, 0.1, sand.shine).move(0, 0.86, depth / 2),
    gableWall.move(0, height, depth / 2 - 0.02),
    gableRoof(depth - 0.1, width, 0.62, orange, pink.light, 3)
      .turnY(90)
      .move(0, height, -0.08),
    join(
      door(green.dark).move(-0.3, 0, 0),
      join(pane(0.34, 0.34), flowerBox(0.42)).move(0.3, 0.36, 0),
      row(1.02, green.dark),
      pane(0.2, 0.24).move(0, 1.66, 0.05),
    ).move(0, 0, depth / 2),
    join(pane(0.28, 0.34).move(0.3, 1.02, 0), pane(0.28, 0.34).move(-0.3, 0.36, 0))
      .turnY(90)
      .move(width / 2, 0, 0)
      .both(),
    pane(0.34, 0.34)
      .move(0, 1.02, depth / 2)
      .turnY(180),
    chimney(0.5).move(0.32, height + 0.3, -0.45),
  );
}

/** Two floors, a balcony over the door, and a roof to all sides. */
function twoFloors(): Shape {
  const [width, depth, height] = [1.8, 1.5, 1.66];
  const corner = box(0.12, height, 0.12, cream).move(width / 2 - 0.03, 0, depth / 2 - 0.03);
  // Drawn with its floor at height 0 and its middle at depth 0; moved out by 0.16, half its depth,
  // it touches the wall. Six posts at steps of 0.156 run from -0.39 to 0.39, and their tops reach
  // 0.01 into the rail.
  const balcony = join(
    box(0.86, 0.07, 0.32, cream),
    repeat(6, i => box(0.04, 0.2, 0.04, cream).move(-0.39 + i * 0.156, 0.07, 0.13)),
    box(0.86, 0.05, 0.06, cream).move(0, 0.26, 0.13),
    box(0.05, 0.05, 0.3, cream).move(0.405, 0.26, 0).both(),
  );
  const upper = join(pane(0.26, 0.4), shutters(0.26, 0.4, blue.mid));
  // The cream band at 0.84 parts the floors and is level with the balcony. Everything on the front
  // is placed as if the wall were at depth 0 and then moved out together. At the back, the half
  // turn also swaps left and right.
  return join(
    box(width, height, depth, gold.light).glowing(),
    box(width + 0.06, 0.12, depth + 0.06, stone.light),
    join(corner, corner.scale(1, 1, -1)).both(),
    box(width + 0.08, 0.07, depth + 0.08, cream).move(0, 0.84, 0),
    join(
      door(blue.mid),
      balcony.move(0, 0.84, 0.16),
      pane(0.28, 0.58).move(0, 0.95, 0),
      join(upper.move(0.6, 1.04, 0), join(pane(0.28, 0.36), flowerBox(0.36)).move(0.6, 0.34, 0)).both(),
    ).move(0, 0, depth / 2),
    join(pane(0.28, 0.4).move(0, 1.04, 0), pane(0.28, 0.36).move(0, 0.34, 0))
      .turnY(90)
      .move(width / 2, 0, 0)
      .both(),
    join(pane(0.28, 0.4).move(0.4, 1.04, 0), pane(0.28, 0.36).move(-0.4, 0.34, 0))
      .move(0, 0, depth / 2)
      .turnY(180),
    hipRoof(width + 0.3, depth + 0.3, 0.62, brick).move(0, height, 0),
    chimney(0.5).move(0.5, height + 0.2, -0.25),
  );
}

/**
 * Declared after a function that uses it, which works because the houses are built only when
 * `build` is called.
 */
const cream = sand.shine;

/** Steep and wooden, its balcony full of flowers. */
function chalet(): Shape {
  const [width, depth] = [1.6, 1.6];
  const floor = 0.72;
  // Width and depth are swapped for the turn that makes the ridge run front to back. The foot at
  // 1.02 lies below the top of the wooden wall, 0.72 + 0.4 = 1.12, so no slit shows between them.
  const roof = gableRoof(depth + 0.16, width + 0.24, 1.12, wood, earth.light, 5)
    .turnY(90)
    .move(0, 1.02, 0.06);
  const front = depth / 2;
  // Upper wall and planks are each 0.01 further out than what they cover, so that their faces do
  // not coincide. The balcony's floor ends at 0.79, where its posts begin, and `floor` moves all
  // of this together; the windows and the roof have heights of their own and do not follow.
  return join(
    box(width, floor, depth, stone.shine).glowing(),
    box(width + 0.08, 0.12, depth + 0.08, stone.mid),
    box(width + 0.02, 0.4, depth + 0.02, earth.light)
      .move(0, floor, 0)
      .glowing(),
    repeat(2, i => box(width + 0.04, 0.03, depth + 0.04, earth.dark).move(0, floor + 0.1 + i * 0.16, 0)),
    box(width + 0.1, 0.07, 0.36, wood.light).move(0, floor, front + 0.14),
    box(0.07, floor, 0.07, wood.light)
      .move(0.74, 0, front + 0.26)
      .both(),
    box(width + 0.1, 0.05, 0.05, wood.light).move(0, floor + 0.25, front + 0.28),
    repeat(5, i => box(0.05, 0.2, 0.04, wood.light).move((i - 2) * 0.39, floor + 0.07, front + 0.28)),
    flowerBox(0.68, [red.mid, pink.light], 5)
      .move(0.42, floor + 0.26, front + 0.26)
      .both(),
    join(door(green.dark).scale(0.86), pane(0.26, 0.26).move(0.5, 0.28, 0).both()).move(0, 0, front),
    join(
      pane(0.24, 0.34).move(0.22, 0.9, 0).both(),
      shutters(0.74, 0.34, green.dark).move(0, 0.9, 0),
      pane(0.22, 0.24).move(0, 1.48, 0),
    ).move(0, 0, front + 0.08),
    pane(0.4, 0.34)
      .move(0, 0.98, depth / 2 + 0.01)
      .turnY(180),
    roof,
    chimney(0.7).move(0.36, 1.5, -0.4),
  );
}

/** A round tower stands at its corner. */
function towerHouse(): Shape {
  const [width, depth, height] = [1.5, 1.3, 0.95];
  // House and tower share this tone, so they look like one building.
  const wall = '#f6ecd8';
  // Built round its own axis and moved to the corner later. Cylinders and cones take a full width
  // but `turned` takes a radius: the blue brim's 0.53 is just outside the cone's 1.04 / 2. The
  // cone starts 0.04 below the wall's top, and the ball sits at its tip, 1.56 + 0.84 = 2.4.
  const tower = join(
    cylinder(0.76, 1.6, wall, 10).glowing(),
    cylinder(0.84, 0.12, stone.light, 10),
    cylinder(0.82, 0.07, cream, 10).move(0, 0.92, 0),
    cone(1.04, 0.84, water.dark, 10).move(0, 1.56, 0),
    turned('0.53,0 0.5,0.08 0.36,0.3 0.35,0.3', blue.light, 10).move(0, 1.52, 0),
    ball(0.1, 0.14, 0.1, gold.light, 'rough').move(0, 2.42, 0),
    ring(4, pane(0.2, 0.28).move(0, 1.14, 0.36)),
    pane(0.22, 0.3).move(0, 0.4, 0.36),
  );
  // The side window is set on the front, turned to the left at 0.65 from the middle, and pushed on
  // by half of width less depth, 0.1, to reach the wall at 0.75. The right side has the tower near
  // its front corner. The last move shifts the whole to the left, as the tower sticks out to the
  // right.
  return join(
    box(width, height, depth, wall).glowing(),
    box(width + 0.06, 0.12, depth + 0.06, stone.light),
    gableRoof(width, depth, 0.62, blue, wall).move(0, height, 0),
    join(door(orange.mid).move(-0.08, 0, 0), join(pane(0.26, 0.32), flowerBox(0.34)).move(-0.5, 0.38, 0)).move(
      0,
      0,
      depth / 2,
    ),
    pane(0.28, 0.32)
      .move(0, 0.38, depth / 2)
      .turnY(-90)
      .move(-(width - depth) / 2, 0, 0),
    pane(0.28, 0.32)
      .move(0.3, 0.38, depth / 2)
      .both()
      .turnY(180),
    tower.move(0.66, 0, 0.44),
    chimney(0.6).move(-0.45, height + 0.2, -0.3),
    bush(0.3, red.light).move(-0.72, 0, depth / 2 + 0.14),
  ).move(-0.14, 0, 0);
}

/**
 * Pairs each key with the function itself, not with its result, so a house is built only when its
 * `build` is called. The keys have gaps in their numbers, so they cannot be worked out from the
 * place in the list.
 */
export const homes: readonly Model[] = [
  { key: 'ck_house_type01', build: villageHouse },
  { key: 'ck_house_type03', build: strawCottage },
  { key: 'ck_house_type05', build: steppedHouse },
  { key: 'ck_house_type08', build: twoFloors },
  { key: 'ck_house_type12', build: chalet },
  { key: 'ck_house_type15', build: towerHouse },
];
