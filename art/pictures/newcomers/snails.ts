// Two snails in a hurry: the postman, and the sportsman who is always first to come, for the day before.

import type { Canvas } from '../../canvas';
import { type Color, palette, type Ramp } from '../../palette';
import { ball, bevel, inflate } from '../../shading';
import { addPart } from '../part';
import type { Newcomer } from './newcomer';

const { blue, cloud, coral, gold, pink, plum, red, sand, violet, water, yellow } = palette;

/**
 * The skin and the shell are whole ramps because they are shaded; the spiral is a line of one flat
 * tone, so one colour will do.
 */
interface Snail {
  readonly skin: Ramp;
  readonly shell: Ramp;
  readonly spiral: Color;
}

/**
 * Works from back to front: foot, shell, eyes on their stalks, and the neck last, which hides the
 * stalks' roots at row 18 and the shell's left edge. What a caller adds afterwards lies over the
 * whole snail, and that is how the two get their clothes.
 */
function drawSnail(canvas: Canvas, { skin: flesh, shell, spiral }: Snail): void {
  addPart(canvas, foot => {
    foot.roundRect(5, 39, 42, 8, 4, flesh.mid);
    bevel(foot, flesh, 1, 2);
  });
  addPart(canvas, house => {
    // The ball's shading takes the same centre and radii as the ellipse, so the two sets of
    // numbers have to change together.
    house.ellipse(32.5, 29.5, 13.4, 13.4, ball(shell, 32.5, 29.5, 13.4, 13.4));
    // The spiral winds inwards in three strokes, each starting where the one before it stops: at
    // 42,32 and then at 28,29.
    house.stroke('21,34 24,19 41,17 42,32', 2, 2, spiral);
    house.stroke('42,31 39,41 25,37 28,29', 2, 2, spiral);
    house.stroke('28,29 30,24 37,25 35,31', 2, 2, spiral);
  });
  for (const [root, x] of [
    [11, 7.5],
    [18, 21.5],
  ] as const) {
    // Each stalk leans outwards, from 11 to 7.5 and from 18 to 21.5. It goes down before its eye,
    // so that the eye covers the tip.
    addPart(canvas, stalk => stalk.stroke(`${root},18 ${x},7`, 3, 3, flesh.mid));
    addPart(canvas, eye => {
      eye.ellipse(x, 6.5, 4.4, 4.4, cloud.light);
      eye.rect(x - 0.5, 5, 2, 4, plum.deep);
    });
  }
  addPart(canvas, neck => {
    neck.roundRect(5, 14, 19, 16, 7, flesh.mid);
    neck.polygon('8,24 21,24 23,45 7,45', flesh.mid);
    // Shaded once both shapes are there, so that head and throat swell as one body. Mouth and
    // cheeks follow, or the shading would have to work round them.
    inflate(neck, flesh, 5);
    neck.rect(11, 25, 7, 1, flesh.deep);
    for (const x of [10, 18]) neck.set(x, 24, flesh.deep);
    for (const x of [7, 20]) neck.rect(x, 23, 2, 1, coral.mid);
  });
}

/**
 * The upper left corners of the pupils in drawSnail: 7.5 - 0.5 and 21.5 - 0.5, in row 5. Whoever
 * moves the eyes there must move these too.
 */
const eyes = [
  [7, 5],
  [21, 5],
] as const;

function drawPostman(canvas: Canvas): void {
  drawSnail(canvas, { skin: sand, shell: coral, spiral: coral.dark });
  addPart(canvas, cap => {
    cap.roundRect(5, 11, 19, 8, 3, blue.mid);
    bevel(cap, blue);
    cap.rect(6, 16, 17, 2, blue.deep);
    cap.roundRect(3, 18, 17, 3, 1, plum.dark);
    cap.rect(12, 12, 5, 4, gold.light);
  });
  addPart(canvas, letter => {
    letter.rect(14, 31, 16, 11, cloud.light);
    letter.stroke('14,31 22,37', 1, 1, cloud.deep);
    letter.stroke('29,31 22,37', 1, 1, cloud.deep);
    letter.rect(21, 35, 3, 3, red.mid);
  });
  // Comes after the letter, so that its end at 17,38 lies over the paper and seems to hold it.
  addPart(canvas, arm => arm.stroke('9,32 12,38 17,38', 3, 3, sand.mid));
}

function drawSportsman(canvas: Canvas): void {
  drawSnail(canvas, { skin: water, shell: yellow, spiral: violet.mid });
  addPart(canvas, band => {
    band.rect(5, 16, 19, 5, red.mid);
    band.rect(5, 18, 19, 1, cloud.light);
  });
  // The cord goes straight on the picture and so gets no line round it. The whistle added next
  // hides its lowest point.
  canvas.stroke('8,30 14,36 21,30', 1, 1, plum.dark);
  addPart(canvas, whistle => {
    whistle.ellipse(13.5, 36.5, 3.4, 3.4, pink.mid);
    whistle.rect(13, 33, 8, 3, pink.mid);
    whistle.rect(13, 36, 1, 1, plum.deep);
  });
}

export const snails: readonly Newcomer[] = [
  { key: 'vila_carteiro', draw: drawPostman, eyes, lids: cloud.light },
  { key: 'vila_zeferino', draw: drawSportsman, eyes, lids: cloud.light },
];
