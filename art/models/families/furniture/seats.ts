// Chairs, benches and the bar stool.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, turned } from '../../kit/forms';
import { join, repeat, ring, type Shape, type Vec3 } from '../../kit/shape';
import { cushion, legs, pad, pieces, planks, rod, seatHeight, slab, timber } from './parts';

const { wood, red, blue, leaf, sand, gold, steel, plum } = palette;

/**
 * kitchenChair, half and the backs of both kitchen chairs are measured from these two, so posts,
 * boards and cushions keep fitting when the seat changes.
 */
const width = 0.29;
const depth = 0.28;
/**
 * Degrees about the x axis. A negative turn carries the top towards −z, which is the rear of the
 * seats here.
 */
const lean = -7;

/** Legs, seat and back posts of a kitchen chair; what fills the back lies between its posts, at x and z = 0. */
function kitchenChair(back: Shape): Shape {
  // Posts and back are turned as one while they still stand at z = 0, because the pivot is given
  // there at seat height; only then do they move to the rear edge, 0.02 − 0.14 = −0.12. Moved
  // first, they would swing round a point in front of them. The posts start at y = 0 and so serve
  // as the rear legs too, which is why the box above makes just the front pair.
  return join(
    box(0.032, seatHeight - 0.03, 0.032, timber.frame, { top: 1.3 })
      .move(width / 2 - 0.03, 0, depth / 2 - 0.03)
      .both(),
    slab(width, 0.035, depth, timber.top).move(0, seatHeight - 0.035, 0),
    join(
      slab(0.042, 0.46, 0.042, timber.frame, 0.01)
        .move(width / 2 - 0.02, 0, 0)
        .both(),
      back,
    )
      .turnX(lean, [0, seatHeight, 0])
      .move(0, 0, 0.02 - depth / 2),
  );
}

/**
 * 0.145 − 0.03 = 0.115. The posts stand at x = 0.125 and are 0.042 wide, so their inner faces are
 * at 0.104 and a board of this half width runs 0.011 into them.
 */
const half = width / 2 - 0.03;

/** The upper board of a back, arched; its foot is at y = 0. */
const crest: readonly [number, number][] = [
  [-half, 0],
  [half, 0],
  [half, 0.07],
  [half * 0.5, 0.1],
  [-half * 0.5, 0.1],
  [-half, 0.07],
];

function chair(): Shape {
  // The crest spans y = 0.4 to 0.5 and thus rises 0.04 above the posts, which end at 0.46.
  return kitchenChair(
    join(
      cutOut(crest, 0.026, timber.top, wood.light).move(0, 0.4, 0),
      box(width - 0.06, 0.045, 0.022, timber.top).move(0, 0.31, 0),
    ),
  );
}

function chairCushion(): Shape {
  return join(
    kitchenChair(
      join(
        cutOut(crest, 0.026, timber.top, wood.light).scale(1, 0.7, 1).move(0, 0.43, 0),
        pad(width - 0.06, 0.17, 0.05, red.mid).move(0, 0.265, -0.015),
      ),
    ),
    cushion(width - 0.02, 0.05, depth - 0.05, red.mid).move(0, seatHeight - 0.005, 0.02),
  );
}

/** Points on a level arc that is open to the front. */
function arc(radius: number, height: number, from: number, steps: number): Vec3[] {
  // Gives steps + 1 points, both ends included; steps must be at least 1, as it is a divisor.
  return Array.from({ length: steps + 1 }, (_, i) => {
    // The angle runs from `from` to 180 − from. With from = 0 and 6 steps it goes 0°, 30° and so
    // on to 180°, and the middle point at 90° lies straight behind, at z = −radius. A negative
    // start lengthens the arc past the half circle.
    const angle = ((from + ((180 - 2 * from) * i) / steps) * Math.PI) / 180;
    return [Math.cos(angle) * radius, height, -Math.sin(angle) * radius];
  });
}

function chairRounded(): Shape {
  // Starting at −15° brings both ends of the rail forward to z = 0.22 × sin 15° ≈ 0.057.
  const rail = arc(0.22, 0.57, -15, 8);
  // Seven spindles slant outwards: their feet stand on a radius of 0.215 × 0.82 ≈ 0.176, inside
  // the seat's edge, and sink 0.01 into it. Their tops lie just within the rail, which hides them.
  const spindles = arc(0.215, 0.57, 0, 6).map(([x, y, z]) =>
    rod(
      [
        [x * 0.82, seatHeight - 0.01, z * 0.82],
        [x, y, z],
      ],
      0.026,
      wood.light,
      4,
    ),
  );
  return join(
    legs(0.3, seatHeight - 0.03, 0.3, timber.frame, { splay: 0.04 }),
    turned('0.2,0 0.21,0.025 0.19,0.04', timber.top, 12).move(0, seatHeight - 0.04, 0),
    turned('0.17,0 0.18,0.025 0.14,0.05 0,0.055', gold.light, 12).move(0, seatHeight - 0.005, 0),
    join(spindles),
    rod(rail, 0.055, timber.top, 6),
  ).standing();
}

/** A curved shell on thin legs, with a cushion on the seat and one on the back. */
function chairModernCushion(): Shape {
  // Seat and back share this outline. Only the heights follow `tall`; the foot stays on y = 0, so
  // turnX swings the shell about that edge.
  const shell = (tall: number): Shape =>
    cutOut(
      [
        [-0.17, 0],
        [0.17, 0],
        [0.19, tall * 0.5],
        [0.16, tall * 0.85],
        [0.08, tall],
        [-0.08, tall],
        [-0.16, tall * 0.85],
        [-0.19, tall * 0.5],
      ],
      0.03,
      sand.shine,
    );
  // At 86° the first shell lies nearly flat and reaches forward, rising about 0.023 at its front.
  // The second leans back from almost the same line, and its pad has the same −14° to stay
  // parallel to it.
  return join(
    shell(0.33).turnX(86).move(0, 0.23, -0.12),
    shell(0.35).turnX(-14).move(0, 0.235, -0.12),
    legs(0.24, 0.22, 0.24, timber.frame, { splay: 0.05, thick: 0.035, taper: 0.6 }).move(0, 0, 0.03),
    cushion(0.27, 0.05, 0.24, leaf.light).move(0, 0.24, 0.04),
    pad(0.24, 0.18, 0.04, leaf.light).turnX(-14).move(0, 0.33, -0.135),
  );
}

function chairDesk(): Shape {
  const wheel = ball(0.05, 0.05, 0.05, plum.mid, 'gem').move(0, 0.025, 0.17);
  const toe = box(0.035, 0.03, 0.15, steel.mid).move(0, 0.045, 0.1);
  // One toe with its wheel is modelled along +z and set five times round the column. The column
  // ends at 0.23, inside the cushion that starts at 0.22.
  return join(
    ring(5, join(toe, wheel)),
    cylinder(0.09, 0.045, steel.mid, 8).move(0, 0.04, 0),
    cylinder(0.045, 0.16, steel.mid, 6).move(0, 0.07, 0),
    cushion(0.32, 0.075, 0.3, blue.mid).move(0, 0.22, 0.01),
    pad(0.3, 0.24, 0.06, blue.mid).turnX(-6).move(0, 0.35, -0.17),
    box(0.05, 0.22, 0.03, steel.mid).move(0, 0.22, -0.175),
    join(box(0.03, 0.1, 0.05, steel.mid), slab(0.045, 0.025, 0.17, plum.mid).move(0, 0.1, 0.02))
      .move(0.18, 0.27, 0)
      .both(),
  );
}

function stoolBar(): Shape {
  // Index 0 gives the rear rung, index 1 the front one.
  const rungs = repeat(2, i => box(0.24, 0.024, 0.024, wood.light).move(0, 0.15, i ? 0.1 : -0.1));
  // The second pair of rungs is the first after a quarter turn, raised by 0.03; as a rung is 0.024
  // thick, the pairs cross without touching. The seat's four colours go to the four bands between
  // its five profile points.
  return join(
    legs(0.2, 0.43, 0.2, timber.frame, { splay: 0.05, thick: 0.045 }),
    rungs,
    rungs.turnY(90).move(0, 0.03, 0),
    turned('0.13,0 0.14,0.03 0.14,0.05 0.11,0.07 0,0.075', [gold.mid, red.mid, red.mid, red.mid], 10).move(0, 0.425, 0),
  );
}

function bench(): Shape {
  const side = join(
    box(0.05, 0.48, 0.045, timber.frame).move(0, 0, -0.12),
    box(0.05, 0.34, 0.045, timber.frame).move(0, 0, 0.12),
    slab(0.06, 0.03, 0.31, timber.top).move(0, 0.34, 0),
  );
  // The seat ends at x = 0.45, while the side posts begin at 0.445, so the joint is closed. The
  // back boards reach from 0.31 to 0.46, below the rear posts' top at 0.48.
  return join(
    side.move(0.47, 0, 0).both(),
    planks(0.9, 0.03, 0.28, 3).move(0, seatHeight - 0.03, 0.01),
    repeat(2, i => box(0.9, 0.065, 0.022, timber.top).move(0, 0.31 + i * 0.085, -0.12)),
  );
}

function benchCushion(): Shape {
  // Three cushions of 0.32 take 0.96 of the board's length of 1. They start at 0.17, 0.01 below
  // its upper face, so no gap shows.
  return join(
    legs(0.9, 0.13, 0.32, timber.frame, { splay: 0.01, thick: 0.055 }),
    box(1, 0.06, 0.36, timber.top, { round: 0.012 }).move(0, 0.12, 0),
    repeat(3, i =>
      join(
        cushion(0.32, 0.1, 0.34, red.mid, 0.035),
        ball(0.035, 0.02, 0.035, gold.light, 'gem').move(0, 0.115, 0),
      ).move((i - 1) * 0.32, 0.17, 0),
    ),
  );
}

export const seats: readonly Model[] = pieces({
  chair,
  chairCushion,
  chairRounded,
  chairModernCushion,
  chairDesk,
  stoolBar,
  bench,
  benchCushion,
});
