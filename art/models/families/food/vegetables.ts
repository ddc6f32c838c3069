// What is pulled, cut and picked from the beds. The ripe plants in the beds use the same forms.

import { type Color, palette } from '../../../palette';
import { ball, leaf, tube, turned } from '../../kit/forms';
import { join, ring, type Shape } from '../../kit/shape';
import { calyx, lobed, partAround } from './parts';

/**
 * Builds the vegetables as Shapes, mostly from profiles turned round the y axis. The variety comes
 * from changing single edges: partAround() numbers them, and a remainder picks which ones are
 * drawn in, lowered or raised. For such a pattern to close, the number of sides must be a multiple
 * of its period. Carrot and corn are modelled upright and laid down at the end, so the heights in
 * their code run along their length.
 */
const { red, leaf: green, lawn, orange } = palette;

function carrot(): Shape {
  const groove = orange.dark;
  return join(
    turned(
      '0.02,0 0.13,0.18 0.135,0.2 0.2,0.4 0.205,0.42 0.235,0.56 0.12,0.64',
      ['#ff8a1c', groove, '#ff8a1c', groove, '#ff8a1c', '#ff8a1c'],
      8,
    ),
    ring(5, leaf(0.36, 0.2, green.mid, { droop: 0.2 }).turnX(-54)).move(0, 0.6, 0),
    leaf(0.36, 0.18, green.light).turnX(-88).move(0, 0.6, 0),
  ).turnZ(78);
}

function corn(): Shape {
  const cob = turned('0.1,0 0.18,0.1 0.2,0.22 0.19,0.34 0.17,0.46 0.13,0.58 0.05,0.68', '#ffd21e', 9).paint(center => {
    // Turns the height of a face into a row number: 0.16 gives 1 and 0.28 gives 2. Adding it to
    // the part number shifts the darker kernels from row to row.
    const row = Math.round(center[1] / 0.115);
    return (partAround(center, 9) + row) % 2 === 0 ? '#ffb01c' : undefined;
  });
  const husk = turned('0.05,-0.14 0.15,-0.02 0.215,0.12', green.mid, 8).warp(place => {
    const [x, y, z] = place;
    // Leaves the lower rings alone, so just the edge at 0.12 becomes jagged: four tips rise to
    // 0.32, and the points between them drop to 0.04 and hug the cob.
    if (y < 0.1) return place;
    const isTip = partAround(place, 8) % 2 === 0;
    return isTip ? [x * 1.15, y + 0.2, z * 1.15] : [x * 0.92, y - 0.08, z * 0.92];
  });
  return join(cob, husk).turnZ(-84);
}

/** Five broad leaves with light edges, as a bowl. */
function leafBowl(size: number, height: number, inside: Color, outside: Color): Shape {
  const sides = 15;
  const radius = size / 2;
  return turned(
    [
      [radius * 0.55, 0],
      [radius * 0.95, height * 0.45],
      [radius, height],
      [radius * 0.66, height * 0.62],
    ],
    [outside, outside, inside],
    sides,
  ).warp(([x, y, z]) => {
    // Only the rim lies above 0.9 of the height. One in three of its 15 points is drawn in and
    // lowered, leaving five leaves. In the largest bowl such a point goes from radius 0.43 and
    // height 0.26 to about 0.35 and 0.19.
    const notch = y > height * 0.9 && partAround([x, y, z], sides) % 3 === 0;
    return notch ? [x * 0.82, y - height * 0.28, z * 0.82] : [x, y, z];
  });
}

function cabbage(): Shape {
  // Each bowl is narrower and taller than the one round it. The leaves repeat every 72 degrees, so
  // turning the middle bowl by 36 sets its leaves over the gaps of its neighbours.
  return join(
    leafBowl(0.86, 0.26, lawn.mid, green.mid),
    leafBowl(0.7, 0.4, lawn.light, lawn.mid).turnY(36),
    leafBowl(0.5, 0.5, lawn.shine, lawn.light),
    ball(0.3, 0.34, 0.3, lawn.shine, 'rough').move(0, 0.34, 0),
  );
}

function tomato(): Shape {
  return join(
    lobed('0.1,0 0.22,0.03 0.3,0.14 0.29,0.26 0.19,0.35 0.04,0.32', '#f2401e', 10, 2, 0.06),
    calyx(5, 0.25, 0.12).move(0, 0.36, 0),
    tube(
      [
        [0, 0.32, 0, 0.06],
        [0.02, 0.46, 0, 0.05],
      ],
      green.dark,
      { sides: 5 },
    ),
  );
}

function pumpkin(): Shape {
  // One in three of the 21 edges is drawn in by 16%, giving seven grooves. The profile dips to
  // 0.41 in the middle, and the stalk starts just below that.
  return join(
    lobed('0.22,0 0.41,0.1 0.44,0.27 0.28,0.45 0.06,0.41', '#f57a1c', 21, 3, 0.16),
    tube(
      [
        [0, 0.4, 0, 0.14],
        [0, 0.5, 0, 0.1],
        [0.07, 0.6, 0, 0.12],
      ],
      green.dark,
      { sides: 6 },
    ),
  );
}

/** A chilli pepper, lying in a bow. */
function paprika(): Shape {
  return join(
    tube(
      [
        [-0.26, 0.14, 0.05, 0.24],
        [-0.16, 0.15, -0.01, 0.31],
        [0.02, 0.145, -0.05, 0.29],
        [0.2, 0.12, -0.01, 0.21],
        [0.34, 0.1, 0.11, 0.13],
        [0.38, 0.09, 0.25, 0.02],
      ],
      red.mid,
    ),
    tube(
      [
        [-0.2, 0.15, 0.01, 0.31],
        [-0.29, 0.15, 0.06, 0.25],
        [-0.33, 0.16, 0.09, 0.1],
        [-0.43, 0.2, 0.13, 0.09],
      ],
      green.mid,
      { sides: 7 },
    ),
  );
}

export const vegetables = { cabbage, carrot, corn, paprika, pumpkin, tomato };
