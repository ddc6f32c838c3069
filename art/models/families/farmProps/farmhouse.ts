// The player's home: a wing with a gable, a porch before its red door, flowers wherever there is room.

import { type Color, palette } from '../../../palette';
import { ball, box, cutOut, gable } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { heart } from '../rooms/heart';
import { board, door, flowerBox, gableRoof, pane, shutters } from '../town/parts';

/**
 * Puts the farmhouse together as one still shape: main block, wing, porch, windows and chimney.
 * Wing and porch are drawn with their back at z = 0 and then pushed to the front wall, so they
 * follow when the shared measures change. The front looks to +z here; the caller turns it.
 */
const { sand, stone, red, brick, leaf, pink, gold, wood, blue } = palette;

const wall = '#fff0d4';
const tiles = { mid: '#e0683c', light: '#f0905c' };
const [width, depth, height] = [2.2, 1.3, 1.05];
const front = depth / 2;

/** A bed along a wall. */
function flowerBed(width: number, flowers: readonly Color[]): Shape {
  // For the wing's bed 0.96 / 5 = 0.192, so the flowers stand from −0.384 to 0.384, centred on the
  // board. An empty list makes this infinite, but then no flower uses it.
  const step = width / flowers.length;
  return join(
    board(width, 0.15, 0.2, leaf.mid),
    flowers.map((color, i) =>
      ball(0.13, 0.13, 0.13, color, 'gem').move((i - (flowers.length - 1) / 2) * step, 0.17, i % 2 ? 0.07 : 0.14),
    ),
  );
}

/** Its ridge runs to the front. */
function wing(): Shape {
  const [across, out] = [0.98, 0.36];
  // The roof is 0.6 longer than the wing is deep and shifted back by 0.12, so that it runs into
  // the main roof and leaves no gap behind the gable.
  return join(
    box(across, height, out, wall)
      .move(0, 0, out / 2)
      .glowing(),
    gableRoof(out + 0.6, across, 0.62, tiles, wall, 3)
      .turnY(90)
      .move(0, height, (out - 0.6) / 2),
    join(
      pane(0.42, 0.42).move(0, 0.42, 0),
      shutters(0.42, 0.42, blue.mid).move(0, 0.42, 0),
      flowerBox(0.5, [red.mid, gold.light]).move(0, 0.4, 0),
      pane(0.18, 0.2).move(0, 1.12, 0),
      flowerBed(0.96, [pink.light, gold.light, pink.mid, sand.shine, pink.light]),
    ).move(0, 0, out),
  ).move(-0.56, 0, front);
}

function porch(): Shape {
  // The heart keeps just the faces that look to the front; its back would be hidden against the
  // white gable board anyway.
  return join(
    board(0.94, 0.1, 0.5, wood.light),
    board(0.5, 0.05, 0.66, stone.light),
    board(0.07, 0.98, 0.07, sand.shine).move(0.38, 0.1, 0.38).both(),
    gable(0.5, 0.36, 1.08, tiles.mid).turnY(90).move(0, 1.1, 0.24),
    cutOut('-0.54,-0.02 0.54,-0.02 0.54,0.05 0,0.41 -0.54,0.05', 0.05, sand.shine).move(0, 1.08, 0.49),
    cutOut(heart(0.22), 0.02, red.mid)
      .filter((_, [, , toFront]) => toFront > 0.5)
      .move(0, 1.25, 0.52)
      .glowing(),
    door(red.mid).move(0, 0.09, 0),
  );
}

export function farmhouse(): Shape {
  // The back window is moved first and turned afterwards, which carries it round to the far wall.
  // The chimney's cap starts at 2.05, a little below the stack's top at 2.1, so the two overlap.
  return join(
    box(width, height, depth, wall).glowing(),
    box(width + 0.06, 0.1, depth + 0.06, stone.light),
    gableRoof(width, depth, 0.74, tiles, wall).move(0, height, 0),
    wing(),
    porch().move(0.42, 0, front),
    pane(0.32, 0.36)
      .turnY(90)
      .move(width / 2, 0.42, 0)
      .both(),
    pane(0.44, 0.36).move(0, 0.42, front).turnY(180),
    box(0.26, 0.9, 0.26, stone.shine).move(0.7, height + 0.15, -0.2),
    box(0.34, 0.08, 0.34, brick.mid).move(0.7, height + 1, -0.2),
  );
}
