// What lies about in a home: the bear, pillows, books, boxes, coats.

import { type Color, outlineColor, palette, type Ramp } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { eyes } from '../../kit/fourLegged';
import { type Face, join, repeat, ring, Shape, type Vec3 } from '../../kit/shape';
import { heart } from './heart';

/**
 * Whole ramps are taken here, since a pillow needs several shades of one cloth.
 */
const { wood, red, sand, blue, leaf, earth, yellow, coral, snow, orange, gold } = palette;

export const things: readonly Model[] = [
  { key: 'fu_coatRack', build: coatRack },
  { key: 'fu_coatRackStanding', build: coatStand },
  { key: 'fu_books', build: books },
  { key: 'fu_bear', build: bear },
  { key: 'fu_pillow', build: () => pillow(0.35, 0.33, red) },
  { key: 'fu_pillowBlue', build: () => pillow(0.3, 0.3, blue) },
  { key: 'fu_pillowLong', build: () => pillow(0.45, 0.24, coral) },
  { key: 'fu_trashcan', build: trashcan },
  { key: 'fu_cardboardBoxClosed', build: closedBox },
  { key: 'fu_cardboardBoxOpen', build: openBox },
];

/** Sits, and waits to be hugged. */
function bear(): Shape {
  const [fur, light] = [wood.mid, sand.mid];
  // Arm, leg and ear are modelled on the +x side only; `both` adds the other one when the bear is
  // put together.
  const arm = tube(
    [
      [0.06, 0.19, 0.0, 0.06],
      [0.12, 0.14, 0.04, 0.075],
      [0.13, 0.1, 0.08, 0.07],
      [0.13, 0.085, 0.1, 0.03],
    ],
    fur,
    { sides: 6 },
  );
  const leg = tube(
    [
      [0.05, 0.045, 0.02, 0.09],
      [0.09, 0.045, 0.13, 0.09],
      [0.095, 0.05, 0.15, 0.11],
      [0.1, 0.05, 0.175, 0.1],
      [0.1, 0.05, 0.178, 0.065],
    ],
    [fur, fur, fur, fur, light],
    { sides: 7 },
  );
  // The light ball is pushed forward by 0.016, so its front comes out of the fur ball; without
  // that it would be swallowed.
  const ear = join(
    ball(0.08, 0.08, 0.045, fur, 'rough'),
    ball(0.045, 0.045, 0.03, light, 'rough').move(0, -0.002, 0.016),
  ).move(0.075, 0.375, 0);
  // The loops begin at x 0.01 and the knot reaches to 0.015, so it covers their inner ends.
  const bow = join(
    cutOut('0.01,0 0.065,-0.03 0.065,0.03', 0.025, red.mid).both(),
    box(0.03, 0.035, 0.035, red.dark, { round: 0.008 }).move(0, -0.017, 0),
  );
  return join(
    turned('0.08,0 0.11,0.05 0.1,0.13 0.06,0.21', fur, 9),
    ball(0.14, 0.14, 0.07, light, 'rough').move(0, 0.1, 0.075),
    ball(0.22, 0.19, 0.19, fur).move(0, 0.295, 0.01),
    ball(0.1, 0.075, 0.08, light, 'rough').move(0, 0.265, 0.1),
    ball(0.036, 0.026, 0.026, outlineColor, 'gem').move(0, 0.288, 0.138),
    eyes(0.05, 0.315, 0.085, 0.032, outlineColor, 70),
    ear.both(),
    arm.both(),
    leg.both(),
    bow.move(0, 0.205, 0.085),
  );
}

/** Plump up to its seam, with sides drawn in between pointed corners, a checked cover and a button. */
function pillow(width: number, depth: number, cloth: Ramp): Shape {
  // Grid lines across the pillow, from edge to edge in both directions. They are closer near the
  // edge, where the cushion curves most.
  const lines = [-1, -0.8, -0.3, 0.3, 0.8, 1];
  // The height of the seam above the ground, and how far the upper side may rise over it. The
  // lower side may sink by `seam` at most, so it never goes below y = 0.
  const [seam, swell] = [0.07, 0.1];
  const place = (u: number, v: number, side: number): Vec3 => {
    // Zero along every edge and 1 at the centre. Upper and lower side therefore meet at the seam
    // without a gap.
    const puff = Math.sqrt((1 - u ** 2) * (1 - v ** 2));
    // Draws a side in by 12 percent at its middle and not at all at the corners: a width of 0.35
    // measures 0.308 halfway along and keeps its full 0.35 at the corners.
    const drawnIn = (other: number): number => 0.88 + 0.12 * other ** 2;
    return [(u * drawnIn(v) * width) / 2, seam + puff * (side > 0 ? swell : -seam), (v * drawnIn(u) * depth) / 2];
  };
  // `slice(1)` yields the far line of each cell, so the same index in `lines` is the near one. Six
  // lines make 5 by 5 cells, each with an upper and a lower face.
  const faces = lines.slice(1).flatMap((right, column) =>
    lines.slice(1).flatMap((front, row): Face[] => {
      const [left, back] = [lines[column] ?? 0, lines[row] ?? 0];
      // This order of corners makes the face look up; the lower side reverses it to look down.
      const cell = (side: number): Vec3[] => [
        place(left, back, side),
        place(left, front, side),
        place(right, front, side),
        place(right, back, side),
      ];
      // Index 2 is the wide middle strip. A cell in neither strip counts 0 and is plain, one in a
      // single strip counts 1 and is lighter, and the crossing counts 2 and takes the sand colour.
      const bands = [column, row].filter(line => line === 2).length;
      return [
        { corners: cell(1), color: [cloth.mid, cloth.light, sand.shine][bands] ?? cloth.mid },
        { corners: cell(-1).reverse(), color: cloth.mid },
      ];
    }),
  );
  // No grid line passes through the centre, so the middle cell is flat at a puff of 0.91, which is
  // a height of 0.161. The button's centre at 0.164 lies right on it; another swell moves both
  // together, but other grid lines would not move the button.
  return join(new Shape(faces), ball(0.05, 0.03, 0.05, gold.light, 'gem').move(0, seam + swell * 0.94, 0));
}

function books(): Shape {
  // Two covers, a back along the -x edge, and pages that are smaller than the covers on the open
  // sides, so that the covers stand out.
  const book = (width: number, height: number, depth: number, color: Color): Shape =>
    join(
      box(width, 0.012, depth, color),
      box(width, 0.012, depth, color).move(0, height - 0.012, 0),
      box(0.014, height, depth, color).move(-width / 2 + 0.007, 0, 0),
      box(width - 0.03, height - 0.024, depth - 0.02, sand.shine).move(0, 0.012, 0),
    );
  // Each book starts at the summed heights of those below it: 0, then 0.07, then 0.07 + 0.055 =
  // 0.125. They are turned before they are moved, so each twists about its own middle.
  return join(
    book(0.32, 0.07, 0.24, red.mid).turnY(4),
    book(0.29, 0.055, 0.22, blue.mid).turnY(-12).move(0.005, 0.07, 0),
    book(0.25, 0.06, 0.19, leaf.mid).turnY(9).move(-0.005, 0.125, 0),
  );
}

function trashcan(): Shape {
  const paper = (size: number, color: Color = snow.light): Shape => ball(size, size * 0.9, size, color, 'rough');
  // The last colour belongs to the inner wall, which goes down from the rim to 0.25. The paper
  // balls are centred near 0.3, so they hide the depth below and still rise over the rim at 0.33.
  return join(
    turned(
      '0.1,0 0.15,0.29 0.165,0.29 0.165,0.33 0.135,0.33 0.125,0.25',
      [blue.mid, blue.light, blue.light, blue.light, blue.dark],
      10,
    ),
    paper(0.13).move(0.05, 0.31, 0.02),
    paper(0.12, yellow.light).move(-0.055, 0.3, 0.04),
    paper(0.11).move(-0.01, 0.31, -0.06),
  );
}

/**
 * Set when the module loads, before a box is built: the table above only refers to the builders
 * and does not call them.
 */
const card = earth.light;

function closedBox(): Shape {
  // The tape is slightly larger than the box, 0.49 against 0.48, and ends at 0.364 over a lid at
  // 0.36. Flush with the card, the two surfaces would flicker.
  return join(
    box(0.48, 0.36, 0.4, card, { round: 0.01 }),
    box(0.49, 0.01, 0.09, sand.light).move(0, 0.354, 0),
    box(0.01, 0.1, 0.09, sand.light).move(0.24, 0.262, 0).both(),
    cutOut(heart(0.16), 0.014, red.mid).move(0, 0.17, 0.2),
  );
}

/** Half unpacked: a ball, a book and a lamp look out. */
function openBox(): Shape {
  const [width, height, depth, wall] = [0.42, 0.26, 0.34, 0.016];
  // Shifted by half its depth first, so that the hinge edge lies at the origin and the tilt of 28
  // degrees lets the outer edge drop.
  const flap = (length: number): Shape => box(length, 0.014, 0.13, earth.shine).move(0, 0, 0.065).turnX(28);
  const side = box(width, height, wall, card).move(0, 0, depth / 2);
  const end = box(wall, height, depth, card).move(width / 2, 0, 0);
  // The flaps are moved out to the rim and then turned about the box's middle, which carries them
  // to the other sides; the short ones go out by half the width, as they belong to the ends. The
  // dark block fills the box to 0.15, so the things in it need no lower parts. The ball's stripe
  // is painted before the move, while its middle is still at x = 0.
  return join(
    side,
    side.turnY(180),
    end.both(),
    box(width, 0.15, depth, earth.dark),
    flap(width).move(0, height - 0.01, depth / 2),
    flap(width)
      .move(0, height - 0.01, depth / 2)
      .turnY(180),
    flap(depth)
      .move(0, height - 0.01, width / 2)
      .turnY(90),
    flap(depth)
      .move(0, height - 0.01, width / 2)
      .turnY(-90),
    ball(0.17, 0.17, 0.17, red.mid)
      .paint(([x]) => (Math.abs(x) < 0.03 ? sand.shine : undefined))
      .move(-0.09, 0.23, 0.05),
    box(0.05, 0.22, 0.17, blue.mid, { round: 0.006 }).turnZ(-14).move(0.07, 0.12, -0.02),
    box(0.04, 0.2, 0.16, leaf.mid, { round: 0.006 }).turnZ(-14).move(0.13, 0.12, -0.02),
  );
}

/** A little coat that hangs from its collar at the origin. */
function coat(color: Color, hem: Color): Shape {
  // Everything hangs below y = 0, so whoever places a coat gives the height of its collar. The
  // buttons come forward by 0.004 each, because the cloth widens towards the hem.
  return join(
    tube(
      [
        [0, 0, 0, 0.1, 0.06],
        [0, -0.04, 0, 0.19, 0.09],
        [0, -0.3, 0, 0.25, 0.11],
        [0, -0.34, 0, 0.26, 0.12],
      ],
      [color, color, hem],
      { sides: 8, square: 0.4 },
    ),
    tube(
      [
        [0.08, -0.04, 0, 0.07],
        [0.14, -0.24, 0.01, 0.07],
        [0.145, -0.27, 0.01, 0.07],
      ],
      [color, hem],
      { sides: 6 },
    ).both(),
    repeat(3, i => ball(0.022, 0.022, 0.02, gold.light, 'gem').move(0, -0.09 - i * 0.08, 0.05 + i * 0.004)),
  );
}

/** A board with hooks on two posts, a shelf for boots below. */
function coatRack(): Shape {
  // Stands on its own y = 0; the shelf's top is at 0.08 + 0.035 = 0.115, which is the height both
  // boots are moved to.
  const boot = tube(
    [
      [0, 0.0, 0.03, 0.07, 0.12],
      [0, 0.05, 0.02, 0.065, 0.11],
      [0, 0.06, 0, 0.06, 0.07],
      [0, 0.14, 0, 0.07, 0.075],
    ],
    [red.mid, red.mid, red.mid],
    { sides: 6, upright: true },
  );
  const hook = box(0.025, 0.025, 0.07, gold.mid);
  // The three hooks are 0.21 apart round the middle. The cap is tipped by 70 degrees before it is
  // moved, so that it hangs near the right hook instead of lying flat.
  return join(
    box(0.05, 0.74, 0.05, wood.mid, { round: 0.012 }).move(0.3, 0, -0.1).both(),
    box(0.7, 0.13, 0.035, wood.light, { round: 0.012 }).move(0, 0.62, -0.07),
    box(0.64, 0.035, 0.24, wood.light, { round: 0.01 }).move(0, 0.08, 0),
    box(0.04, 0.08, 0.04, wood.mid).move(0.29, 0, 0.08).both(),
    repeat(3, i => hook.move((i - 1) * 0.21, 0.66, -0.03)),
    coat(yellow.mid, yellow.dark).move(-0.17, 0.67, 0),
    boot.move(0.1, 0.115, 0.01),
    boot.move(0.2, 0.115, 0.01),
    turned('0.1,0 0.1,0.012 0.055,0.016 0.05,0.07 0,0.08', [blue.mid, blue.mid, red.mid, blue.mid], 8)
      .turnX(70)
      .move(0.2, 0.66, -0.01),
  );
}

function coatStand(): Shape {
  const foot = tube(
    [
      [0, 0.02, 0.2, 0.045],
      [0, 0.07, 0.1, 0.045],
      [0, 0.12, 0, 0.05],
    ],
    wood.mid,
    { sides: 5 },
  );
  // Starts on the axis, inside the pole, so no open end shows; `ring` then sets four of them round
  // it, as it does with the feet.
  const arm = join(
    tube(
      [
        [0, 0.8, 0, 0.035],
        [0, 0.84, 0.1, 0.035],
        [0, 0.9, 0.12, 0.03],
      ],
      wood.mid,
      { sides: 5 },
    ),
    ball(0.05, 0.05, 0.05, wood.light, 'rough').move(0, 0.91, 0.12),
  );
  // The pole ends at 0.96 within the knob, whose lower side is at 0.935. The coat hangs on the +z
  // side and the scarf on the +x side, so they stay clear of each other's arm.
  return join(
    ring(4, foot),
    cylinder(0.055, 0.92, wood.light, 7).move(0, 0.04, 0),
    ball(0.09, 0.09, 0.09, wood.light, 'rough').move(0, 0.98, 0),
    ring(4, arm),
    coat(blue.mid, blue.dark).move(0, 0.82, 0.14),
    tube(
      [
        [0.11, 0.86, 0, 0.05, 0.08],
        [0.14, 0.6, 0, 0.04, 0.08],
        [0.15, 0.44, 0, 0.04, 0.09],
      ],
      [red.mid, orange.light, red.mid],
      { sides: 5 },
    ),
  );
}
