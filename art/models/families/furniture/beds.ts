// Beds, and the headboard that goes with them.

import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { ball, box, cutOut } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { heart } from '../rooms/heart';
import { pad, patched, pieces, puffed, slab, timber } from './parts';

/**
 * Builds whole beds and a separate headboard, and turns them into models with pieces(). bedFrame()
 * supplies the two ends, the sign and the boards, while bedding() supplies what lies on them, made
 * a little smaller so that it fits between the ends. The bunk bed uses the same bedding twice in a
 * frame of its own. Beds are modelled with the head at -z; the bunk bed's layers are turned so
 * that their length runs along x.
 */
const { wood, red, coral, blue, leaf, sand, gold } = palette;

const sheet = sand.shine;
const linen = '#fdf3e0';

/**
 * Width and length are those of the mattress; the quilt becomes slightly wider. There must be at
 * least one pillow, because the width is divided by their number.
 */
interface Bedding {
  width: number;
  length: number;
  /**
   * Colour of the quilt's sides. The flat top gets its colours from `colorOf`.
   */
  quilt: Color;
  /** Fields of the quilt, across and along. */
  fields: readonly [number, number];
  /**
   * Both numbers count from 0, and row 0 is nearest the pillows.
   */
  colorOf: (column: number, row: number) => Color;
  pillows: number;
}

/** Mattress, quilt with its turned-down edge, and pillows; the foot of the mattress is at y = 0, its head at −z. */
function bedding({ width, length, quilt, fields, colorOf, pillows }: Bedding): Shape {
  const covered = length * 0.66;
  // Where the quilt begins. For a length of 1.58 it covers about 1.04 and starts at z = -0.25,
  // then is pushed 0.015 further to hang over the foot.
  const from = length / 2 - covered;
  // Each pillow gets an equal share of the width less a gap of 0.02. In the double bed two pillows
  // of 0.53 lie with their centres at ±0.275.
  const pillow = puffed(box((width - 0.06) / pillows - 0.02, 0.1, 0.27, linen, { round: 0.04 }), 0.02);
  return join(
    slab(width, 0.12, length, sheet, 0.025),
    patched(slab(width + 0.04, 0.13, covered, quilt, 0.03), ...fields, colorOf).move(
      0,
      0.02,
      from + covered / 2 + 0.015,
    ),
    slab(width + 0.05, 0.045, 0.12, linen, 0.015).move(0, 0.12, from + 0.05),
    repeat(pillows, i =>
      pillow.turnX(10).move(((i - (pillows - 1) / 2) * (width - 0.06)) / pillows, 0.12, -length / 2 + 0.16),
    ),
  );
}

/** The end of a bed: posts with balls, and a board with an arched top. */
function bedEnd(width: number, height: number, board: Color = timber.top): Shape {
  // Centre of a post, 0.05 in from the side. The board runs from centre to centre, so its ends are
  // hidden in the thicker posts.
  const half = width / 2 - 0.05;
  return join(
    join(
      box(0.07, height, 0.07, timber.frame, { round: 0.01 }),
      ball(0.085, 0.085, 0.085, wood.light, 'rough').move(0, height + 0.02, 0),
    )
      .move(half, 0, 0)
      .both(),
    cutOut(
      [
        [-half, 0.1],
        [half, 0.1],
        [half, height * 0.82],
        [half * 0.6, height * 0.98],
        [0, height * 1.04],
        [-half * 0.6, height * 0.98],
        [-half, height * 0.82],
      ],
      0.04,
      board,
      wood.light,
    ),
  );
}

function star(size: number, color: Color): Shape {
  // Ten corners, 36 degrees apart, alternate between far and near. The first points straight up,
  // and `size` is twice the reach of a tip.
  const corners = Array.from({ length: 10 }, (_, i): [number, number] => {
    const angle = (i / 5) * Math.PI;
    const reach = size * (i % 2 ? 0.24 : 0.5);
    return [Math.sin(angle) * reach, Math.cos(angle) * reach];
  });
  return cutOut(corners, 0.02, color);
}

function bedFrame(width: number, length: number, sign: Shape): Shape {
  // The shift of 0.035 is half a post, so the posts end flush with the length. The sign is sunk
  // 0.005 into the headboard. The boards reach up to 0.18, so bedding placed at 0.16 sits slightly
  // in them.
  return join(
    bedEnd(width, 0.56).move(0, 0, 0.035 - length / 2),
    sign.move(0, 0.46, 0.06 - length / 2),
    bedEnd(width, 0.28).move(0, 0, length / 2 - 0.035),
    box(width - 0.04, 0.1, length - 0.08, timber.top).move(0, 0.08, 0),
  );
}

const patches = [coral.mid, sand.shine, blue.light, gold.light] as const;

function bedDouble(): Shape {
  const [width, length] = [1.24, 1.7];
  return join(
    bedFrame(width, length, cutOut(heart(0.18), 0.02, coral.mid)),
    bedding({
      width: width - 0.08,
      length: length - 0.12,
      quilt: red.mid,
      fields: [5, 5],
      // The sum is equal along diagonals, so the four colours run slantwise across the quilt.
      colorOf: (column, row) => patches[(column + row) % 4] ?? red.mid,
      pillows: 2,
    }).move(0, 0.16, 0),
  );
}

function bedSingle(): Shape {
  const [width, length] = [0.72, 1.3];
  return join(
    bedFrame(width, length, star(0.14, gold.light)),
    bedding({
      width: width - 0.08,
      length: length - 0.12,
      quilt: blue.mid,
      fields: [1, 5],
      colorOf: (_, row) => (row % 2 ? blue.light : blue.mid),
      pillows: 1,
    }).move(0, 0.16, 0),
  );
}

/** It stands along the wall; the ladder is in front. */
function bedBunk(): Shape {
  // Length comes first here because it lies along x, unlike in the other beds.
  const [length, width] = [1.4, 0.64];
  const layer = (quilt: Color, stripe: Color): Shape =>
    join(
      box(length - 0.06, 0.07, width - 0.02, wood.light, { round: 0.01 }),
      bedding({
        width: width - 0.08,
        length: length - 0.12,
        quilt,
        fields: [1, 5],
        colorOf: (_, row) => (row % 2 ? stripe : quilt),
        pillows: 1,
      })
        .turnY(90)
        .move(0, 0.05, 0),
    );
  const rung = (i: number): Shape => box(0.2, 0.03, 0.03, wood.light).move(0, 0.14 + i * 0.16, 0);
  const post = box(0.07, 1.1, 0.07, timber.top, { round: 0.012 }).move(length / 2 - 0.035, 0, width / 2 - 0.035);
  // One post is mirrored to make four. The front rail ends at x = 0.08, leaving the way in from
  // the ladder free. Leaning by 8 degrees moves the ladder's top about 0.14 back, to the depth of
  // that rail.
  return join(
    post.both(),
    post.scale(1, 1, -1).both(),
    layer(red.mid, coral.light).move(0, 0.14, 0),
    layer(leaf.mid, leaf.light).move(0, 0.68, 0),
    box(length - 0.1, 0.06, 0.03, timber.top).move(0, 0.98, -width / 2 + 0.035),
    box(0.74, 0.06, 0.03, timber.top).move(-0.29, 0.92, width / 2 - 0.035),
    join(repeat(5, rung), box(0.035, 0.98, 0.035, timber.top).move(0.1, 0, 0).both())
      .turnX(-8)
      .move(0.38, 0, width / 2 + 0.1),
  ).standing();
}

function cabinetBed(): Shape {
  return join(
    bedEnd(0.615, 0.48),
    repeat(6, i =>
      pad(0.155, 0.14, 0.05, coral.mid).move(((i % 3) - 1) * 0.155, 0.12 + Math.floor(i / 3) * 0.14, 0.01),
    ),
  );
}

/**
 * The names become the keys of the models, such as `fu_bedDouble`, so renaming a builder here
 * changes its key.
 */
export const beds: readonly Model[] = pieces({
  bedDouble,
  bedSingle,
  bedBunk,
  cabinetBed,
});
