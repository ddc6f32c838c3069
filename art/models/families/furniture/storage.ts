// Bookcases, racks for the television, chests of drawers.

import { type Color, palette } from '../../../palette';
import { seededChance } from '../../../shading';
import type { Model } from '../../kit/figure';
import { ball, box, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { door, drawer, fronts, legs, pieces, slab, timber } from './parts';

const { wood, red, blue, leaf, sand, gold, coral, plum, violet } = palette;

const covers = [red.mid, blue.mid, gold.light, leaf.mid, coral.light, violet.mid, sand.light];

/** Books side by side from −x, the last one leaning; they stand on y = 0 with their backs at z = 0. */
function books(width: number, height: number, seed: number, depth = 0.14): Shape {
  // Every size and colour below is drawn from this one sequence. The order of the draws matters:
  // one more call in between changes all the books after it.
  const chance = seededChance(seed);
  const parts: Shape[] = [];
  let cover = Math.floor(chance() * covers.length);
  let x = -width / 2;
  // Keeps 0.09 at the right end for the leaning book. At a width of 0.09 or less no upright book
  // is placed, and the leaning one stands alone.
  while (x < width / 2 - 0.09) {
    const thick = 0.045 + chance() * 0.03;
    // Between 0.68 and 0.95 of the given height, so the books never reach it.
    const tall = height * (0.68 + chance() * 0.27);
    parts.push(box(thick, tall, depth, covers[cover % covers.length] ?? red.mid).move(x + thick / 2, 0, -depth / 2));
    // Moves on by 1 to 3 entries. As there are seven covers, two neighbours never get the same
    // entry; the index itself keeps growing and is wrapped where it is read.
    cover += 1 + Math.floor(chance() * 3);
    x += thick + 0.004;
  }
  const last = box(0.045, height * 0.75, depth - 0.01, covers[cover % covers.length] ?? red.mid);
  // Turned towards −x, the book rests against the row. The turn lowers one corner of its foot by
  // 0.0225 × sin 13° ≈ 0.005, and the lift makes up for that.
  return join(parts, last.turnZ(13).move(x + 0.055, 0.005, -depth / 2));
}

/**
 * Outer sizes; the top board juts out a little beyond width and depth.
 */
interface Case {
  width: number;
  height: number;
  depth: number;
  /** The heights of the boards between floor and top. */
  boards: readonly number[];
  /**
   * Left out, the case can be seen through from behind.
   */
  back?: Color;
}

/**
 * Thickness of a bookcase's sides. Cases that measure their inner width subtract it twice; books
 * has a variable of its own by this name.
 */
const thick = 0.035;

/** Sides, top, boards and maybe a back. */
function bookcase({ width, height, depth, boards, back }: Case): Shape {
  // The sides end 0.015 above the underside of the top, which itself closes at `height`. The
  // boards are one thickness narrower than the case, so each end reaches half way into a side.
  return join(
    box(thick, height - 0.02, depth, timber.plank)
      .move((width - thick) / 2, 0, 0)
      .both(),
    slab(width + 0.03, 0.035, depth + 0.02, timber.top).move(0, height - 0.035, 0),
    boards.map(y => box(width - thick, 0.025, depth - 0.02, timber.top).move(0, y, 0)),
    back ? box(width - thick, height - 0.07, 0.02, back).move(0, 0.036, 0.024 - depth / 2) : [],
  );
}

function pot(): Shape {
  return join(turned('0.035,0 0.05,0.06', coral.dark, 6), ball(0.13, 0.11, 0.12, leaf.light, 'rough').move(0, 0.1, 0));
}

function bookcaseOpen(): Shape {
  const [width, depth] = [0.62, 0.26];
  // 0.62 − 0.07 − 0.02 = 0.53: the space between the sides with 0.01 spare at each end.
  const inside = width - 2 * thick - 0.02;
  // Books stand at a board's height plus its thickness of 0.025, for example 0.36 + 0.025 = 0.385;
  // a change to `boards` must be repeated there. The middle row takes 0.6 of the width and is
  // shifted right, which leaves room for the pot.
  return join(
    bookcase({ width, height: 1, depth, boards: [0.06, 0.36, 0.66] }),
    books(inside, 0.27, 3).move(0, 0.085, 0.09),
    books(inside * 0.6, 0.27, 8).move(0.06, 0.385, 0.09),
    pot().move(-0.19, 0.385, 0.06),
    books(inside, 0.27, 5).move(0, 0.685, 0.09),
  );
}

function bookcaseOpenLow(): Shape {
  const [width, depth] = [0.8, 0.28];
  // Room for one row on either side of the divider: 0.4 − 0.035 − 0.02 = 0.345.
  const half = width / 2 - thick - 0.02;
  return join(
    bookcase({ width, height: 0.44, depth, boards: [0.05], back: wood.dark }),
    box(0.03, 0.35, depth - 0.035, timber.plank).move(0, 0.06, 0),
    books(half, 0.3, 21).move(-width / 4 + 0.005, 0.075, 0.1),
    books(half, 0.3, 14).move(width / 4 + 0.005, 0.075, 0.1),
  );
}

const cream = { color: sand.light, field: sand.shine, metal: gold.mid };

function bookcaseClosed(): Shape {
  const [width, depth] = [0.62, 0.28];
  // The solid lower box ends at 0.39 and swallows the edge of the first board at 0.38. The column
  // number gives the two doors opposite sides, so that they form a mirrored pair.
  return join(
    bookcase({ width, height: 0.9, depth, boards: [0.38, 0.62], back: wood.dark }),
    box(width - 0.02, 0.36, depth - 0.01, timber.plank).move(0, 0.03, 0),
    fronts(width - 0.06, 0.31, [2, 1], (w, h, column) => door(w, h, cream, column ? -1 : 1)).move(
      0,
      0.05,
      depth / 2 - 0.005,
    ),
    books(0.52, 0.2, 31).move(0, 0.405, 0.1),
    books(0.52, 0.2, 33).move(0, 0.645, 0.1),
  );
}

function bookcaseClosedWide(): Shape {
  const [width, depth, height] = [1.2, 0.34, 1];
  // Built for the right side and moved there before it is mirrored, so the left wing's door is
  // reversed as well.
  const wing = join(
    box(0.38, height - 0.05, depth, timber.plank).move(0, 0.03, 0),
    door(0.34, 0.6, cream, -1).move(0, 0.33, depth / 2),
    drawer(0.34, 0.22, cream).move(0, 0.08, depth / 2),
  ).move(0.4, 0, 0);
  // The wings begin at x = 0.21 and the middle parts reach 0.23, so they overlap by 0.02. The
  // middle drawer is set back by 0.01 because its box is 0.02 less deep than the wings. Both rows
  // of books stand on what is below them: 0.03 + 0.28 = 0.31 and 0.61 + 0.025 = 0.635.
  return join(
    wing.both(),
    slab(width + 0.04, 0.045, depth + 0.03, timber.top).move(0, height - 0.045, 0),
    box(0.46, 0.28, depth - 0.02, timber.plank).move(0, 0.03, 0),
    drawer(0.4, 0.22, cream).move(0, 0.08, depth / 2 - 0.01),
    box(0.46, 0.68, 0.03, wood.dark).move(0, 0.3, -0.14),
    box(0.46, 0.025, depth - 0.05, timber.top).move(0, 0.61, 0),
    books(0.4, 0.27, 41).move(0, 0.31, 0.12),
    books(0.4, 0.27, 43).move(0, 0.635, 0.12),
    box(width - 0.06, 0.03, depth - 0.05, timber.frame),
  );
}

function cabinetTelevision(): Shape {
  const [width, depth] = [1, 0.38];
  // The divider stands right of the middle, at 0.12, giving the player the wider compartment.
  // Player and books both start at 0.075, the upper face of the board at 0.05.
  return join(
    bookcase({ width, height: 0.32, depth, boards: [0.05], back: wood.dark }),
    box(0.03, 0.24, depth - 0.035, timber.plank).move(0.12, 0.06, 0),
    box(0.3, 0.06, 0.22, plum.light, { round: 0.01 }).move(-0.18, 0.075, 0.03),
    ball(0.025, 0.025, 0.02, leaf.shine, 'gem').glowing().move(-0.08, 0.105, 0.14),
    books(0.3, 0.2, 52).move(0.3, 0.075, 0.14),
  );
}

function cabinetTelevisionDoors(): Shape {
  const [width, depth] = [1.2, 0.38];
  const front = { color: blue.light, field: blue.shine, metal: gold.light };
  // Three columns: the middle cell is split again into two drawers, using the width and height
  // that the outer grid passes in. The doors in columns 0 and 2 get opposite sides.
  return join(
    legs(width - 0.16, 0.1, depth - 0.06, timber.frame, { thick: 0.05, taper: 0.6, splay: 0.02 }),
    box(width, 0.27, depth, timber.plank, { round: 0.01 }).move(0, 0.09, 0),
    slab(width + 0.02, 0.03, depth + 0.02, timber.top).move(0, 0.35, 0),
    fronts(1.14, 0.22, [3, 1], (w, h, column) =>
      column === 1
        ? fronts(w, h, [1, 2], (wide, high) => drawer(wide, high, cream))
        : door(w, h, front, column ? -1 : 1),
    ).move(0, 0.115, depth / 2),
  );
}

function cabinetBedDrawerTable(): Shape {
  const [width, depth] = [0.46, 0.38];
  // The body is 0.02 less deep than the legs' frame, so the drawer is moved in by 0.01 to sit on
  // its face. The lower board ends at 0.095, where the book lies.
  return join(
    legs(width, 0.39, depth, timber.plank, { thick: 0.05 }),
    slab(width + 0.04, 0.035, depth + 0.03, timber.top).move(0, 0.385, 0),
    box(width - 0.02, 0.16, depth - 0.02, timber.plank).move(0, 0.23, 0),
    drawer(0.36, 0.12, cream).move(0, 0.25, depth / 2 - 0.01),
    slab(width - 0.03, 0.025, depth - 0.03, timber.top).move(0, 0.07, 0),
    slab(0.2, 0.035, 0.15, blue.mid).turnY(15).move(0.02, 0.095, 0.05),
  );
}

function sideTableDrawers(): Shape {
  const [width, depth] = [0.66, 0.38];
  // The row number picks the drawer's colour. The list has one for each of the three rows; with
  // more rows the rest would fall back to sand.
  return join(
    legs(width - 0.04, 0.09, depth - 0.03, timber.frame, { thick: 0.06 }),
    box(width, 0.5, depth, timber.plank, { round: 0.012 }).move(0, 0.07, 0),
    slab(width + 0.04, 0.035, depth + 0.03, timber.top).move(0, 0.56, 0),
    fronts(width - 0.06, 0.43, [1, 3], (w, h, _, row) =>
      drawer(w, h, { color: [leaf.light, sand.light, coral.light][row] ?? sand.light, metal: gold.mid }),
    ).move(0, 0.105, depth / 2),
  );
}

export const storage: readonly Model[] = pieces({
  bookcaseOpen,
  bookcaseOpenLow,
  bookcaseClosed,
  bookcaseClosedWide,
  cabinetTelevision,
  cabinetTelevisionDoors,
  cabinetBedDrawerTable,
  sideTableDrawers,
});
