// The four-legged animals of the pens and the yard.

import { type Color, palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import type { Model } from '../../kit/figure';
import { ball, box, leaf } from '../../kit/forms';
import { bareHead, eyesOn, fourLegged, tailOf } from '../../kit/fourLegged';
import { join, type Paint, type Shape } from '../../kit/shape';

/**
 * Builds five animals as models with two outputs: the whole figure, which fourLegged puts together
 * from legs, body, head and tail, and the head by itself through bareHead. Both call the same head
 * function, so a change there shows in both. A head function makes the skull first and on its own,
 * because eyesOn takes that shape to lay the eyes on, and then joins muzzle, ears and the rest.
 * Cow and horse also pass in a neck for the whole figure.
 */
const { cloud, pink, plum, sand, earth } = palette;
const white = cloud.light;
const brown = '#55384a';
const skin = '#5c4658';
const bay = '#b0683a';
const mane = '#5a3034';
const black = '#453a52';

/** Each face whose middle lies within the radius of a spot takes its colour. */
function spots(color: Color, places: readonly (readonly [x: number, y: number, z: number, radius: number])[]): Paint {
  // Places are not mirrored, so a spot at x 0.3 marks one flank. A face centred at (0.35, 0.95,
  // 0.05) is 0.15 away from the first spot on the cow's body, within its 0.3, and turns brown.
  return ([x, y, z]) =>
    places.some(([a, b, c, radius]) => Math.hypot(x - a, y - b, z - c) < radius) ? color : undefined;
}

/** Her neck rises steeply: there is room for a collar under the chin. */
const cow: Model = {
  key: 'bi_cow',
  head: () => bareHead(cowHead(), [1.4, 0.55], 0.5),
  build: () => {
    const body = spine(
      '0.8,-0.74,0.4,0.4 0.82,-0.62,0.68,0.62 0.79,-0.3,0.78,0.72 0.78,0.02,0.8,0.72 0.8,0.32,0.74,0.68 0.84,0.56,0.46,0.48',
      white,
      { square: 0.35 },
    ).paint(
      spots(brown, [
        [0.3, 1.05, 0.15, 0.3],
        [-0.35, 0.9, -0.2, 0.3],
        [0.2, 1.0, -0.6, 0.22],
      ]),
    );
    return fourLegged({
      legs: { hip: 0.5, width: 0.26, apart: 0.44, front: 0.32, back: -0.52, colors: [white, white, brown], sides: 4 },
      body: join(body, ball(0.34, 0.22, 0.34, pink.light, 'gem').move(0, 0.42, -0.34)),
      head: cowHead(spine('0.78,0.38,0.46,0.46 1.35,0.54,0.4,0.34', white, { sides: 6 })),
      neckAt: [0, 0.9, 0.42],
      tail: tailOf('1,-0.7,0.07 0.54,-0.86,0.06 0.36,-0.84,0.16', white, brown, 4),
    });
  },
};

const pig: Model = {
  key: 'bi_pig',
  head: () => bareHead(pigHead(), [0.61, 0.34], 0.5),
  build: () => {
    // Shared by the legs and the belly, where it goes to faces that look down steeply: a normal
    // with y below -0.6 is within about 53 degrees of straight down.
    const mud = earth.dark;
    // The curled tail is given as a shape with its own `at`, which equals the first point of the
    // limb, so the two have to move together.
    return fourLegged({
      legs: { hip: 0.28, width: 0.17, apart: 0.36, front: 0.2, back: -0.34, colors: [pink.mid, mud, mud], sides: 5 },
      body: spine(
        '0.5,-0.52,0.34,0.34 0.5,-0.42,0.58,0.54 0.48,-0.12,0.68,0.62 0.48,0.16,0.66,0.6 0.52,0.34,0.4,0.4',
        pink.mid,
        { square: 0.2 },
      ).paint((_, [, ny]) => (ny < -0.6 ? mud : undefined)),
      head: pigHead(),
      neckAt: [0, 0.55, 0.2],
      tail: {
        shape: limb(
          '0,0.62,-0.5,0.07 0.07,0.7,-0.56,0.07 0,0.78,-0.6,0.06 -0.07,0.7,-0.64,0.06 0,0.64,-0.68,0.03',
          pink.dark,
          { sides: 4 },
        ),
        at: [0, 0.62, -0.5],
      },
    });
  },
};

const sheep: Model = {
  key: 'bi_sheep',
  head: () => bareHead(sheepHead(), [0.78, 0.46], 0.38),
  build: () => {
    return fourLegged({
      legs: {
        hip: 0.32,
        width: 0.13,
        apart: 0.34,
        front: 0.22,
        back: -0.24,
        colors: [skin, skin, plum.dark],
        sides: 5,
        thigh: 1,
      },
      body: fleece(white),
      head: sheepHead(),
      neckAt: [0, 0.7, 0.3],
      tail: { shape: ball(0.2, 0.24, 0.2, white, 'gem').move(0, 0.66, -0.5), at: [0, 0.7, -0.46] },
    });
  },
};

const horse: Model = {
  key: 'bi_horse',
  head: () => bareHead(horseHead(), [1.56, 0.66], 0.4),
  build: () => {
    const body = spine(
      '0.96,-0.66,0.34,0.38 0.98,-0.54,0.54,0.54 0.92,-0.18,0.56,0.54 0.92,0.14,0.56,0.56 0.96,0.4,0.48,0.54 1,0.5,0.28,0.34',
      bay,
      { square: 0.2 },
    );
    return fourLegged({
      legs: {
        hip: 0.7,
        width: 0.21,
        apart: 0.32,
        front: 0.32,
        back: -0.48,
        colors: [bay, sand.shine, mane],
        sides: 4,
        thigh: 1.6,
      },
      body,
      head: horseHead(spine('0.98,0.3,0.36,0.46 1.5,0.64,0.26,0.32', bay, { sides: 6 })),
      neckAt: [0, 1.05, 0.36],
      tail: tailOf('1.12,-0.62,0.1 1.06,-0.78,0.17 0.8,-0.88,0.2 0.5,-0.9,0.04', mane),
    });
  },
};

const sheepdog: Model = {
  key: 'bi_sheepdog',
  head: () => bareHead(sheepdogHead(), [0.78, 0.38], 0.4),
  build: () => {
    // Six points make five sections with a colour each, from the rear forward. The white starts at
    // the fourth point, z 0.16; a point added to the spine shifts that unless a colour is added
    // too.
    const body = spine(
      '0.48,-0.4,0.2,0.22 0.48,-0.32,0.34,0.34 0.47,-0.04,0.36,0.34 0.49,0.16,0.4,0.4 0.52,0.3,0.38,0.4 0.54,0.36,0.24,0.28',
      [black, black, black, white, white],
      { square: 0.2 },
    );
    return fourLegged({
      legs: {
        hip: 0.36,
        width: 0.15,
        apart: 0.22,
        front: 0.2,
        back: -0.26,
        colors: [black, white, white],
        sides: 4,
        foot: 'paw',
      },
      body,
      head: sheepdogHead(),
      neckAt: [0, 0.6, 0.26],
      tail: tailOf('0.56,-0.36,0.09 0.66,-0.52,0.17 0.82,-0.62,0.14 0.94,-0.62,0.03', black, white),
    });
  },
};

/**
 * The neck is part of the head's shape so that both turn round neckAt as one; left out, the empty
 * join() adds nothing. The spot is painted before the rest is joined, so neck, muzzle and ears
 * keep their own colours.
 */
function cowHead(neck = join()): Shape {
  const skull = spine('1.4,0.36,0.36,0.34 1.42,0.46,0.54,0.48 1.36,0.72,0.48,0.4 1.28,0.8,0.36,0.3', white, {
    square: 0.4,
  }).paint(spots(brown, [[0.2, 1.45, 0.55, 0.2]]));
  return join(
    skull,
    eyesOn(skull, [0, 1.42, 0.66], { size: 0.13, turn: 35 }),
    neck,
    spine('1.25,0.74,0.46,0.3 1.2,0.95,0.38,0.24', pink.light, { square: 0.4 }),
    ball(0.07, 0.06, 0.04, pink.deep, 'gem').move(0.1, 1.23, 0.95).both(),
    leaf(0.28, 0.18, brown, { under: pink.light, fold: -0.1, droop: 0.25 }).turnY(85).move(0.2, 1.5, 0.46).both(),
    limb('0.13,1.56,0.46,0.12 0.24,1.76,0.49,0.03', sand.light, { sides: 4 }).both(),
  );
}

/**
 * The nostrils are 0.03 deep and centred at z 0.705, so they reach from 0.69 to 0.72 through the
 * snout's end at 0.7: sunk in at the back, with 0.02 showing.
 */
function pigHead(): Shape {
  const skull = spine('0.62,0.14,0.3,0.3 0.62,0.24,0.54,0.5 0.6,0.46,0.5,0.46 0.56,0.58,0.3,0.28', pink.mid, {
    square: 0.3,
  });
  return join(
    skull,
    eyesOn(skull, [0, 0.68, 0.42], { size: 0.11, turn: 48 }),
    spine('0.56,0.54,0.24,0.2 0.56,0.7,0.29,0.24', pink.light),
    ball(0.06, 0.09, 0.03, pink.deep, 'gem').move(0.06, 0.56, 0.705).both(),
    leaf(0.24, 0.22, pink.dark, { fold: -0.1, droop: 0.5 }).turnY(25).move(0.14, 0.86, 0.3).both(),
  );
}

function sheepHead(): Shape {
  const skull = spine('0.8,0.3,0.3,0.3 0.8,0.42,0.38,0.38 0.74,0.62,0.32,0.32 0.68,0.74,0.22,0.2', skin, {
    square: 0.3,
  });
  return join(
    skull,
    eyesOn(skull, [0, 0.82, 0.54], { size: 0.12, turn: 35 }),
    ball(0.38, 0.26, 0.36, white, 'rough').move(0, 0.98, 0.42),
    leaf(0.24, 0.13, skin, { droop: 0.4 }).turnY(95).move(0.15, 0.9, 0.44).both(),
  );
}

/** With a neck, the mane runs down on it; without one, both eyes are seen from the front. */
function horseHead(neck?: Shape): Shape {
  const skull = spine('1.58,0.54,0.26,0.26 1.58,0.66,0.36,0.36 1.46,0.86,0.3,0.28', bay, { square: 0.3 });
  // A missing neck also shifts the point from which the eyes are placed, from z 0.74 to 0.66, and
  // ends the mane at its third point. The added mane point needs its leading space, which parts it
  // from the point before.
  return join(
    skull,
    neck
      ? eyesOn(skull, [0, 1.56, 0.74], { size: 0.12, turn: 25 })
      : eyesOn(skull, [0, 1.62, 0.66], { size: 0.11, turn: 52 }),
    neck ?? [],
    spine('1.46,0.84,0.3,0.28 1.38,1.0,0.28,0.24 1.35,1.06,0.18,0.16', sand.shine, { square: 0.3 }),
    spine(`1.74,0.78,0.1,0.08 1.8,0.6,0.18,0.16 1.5,0.4,0.18,0.22${neck ? ' 1.04,0.04,0.06,0.08' : ''}`, mane, {
      sides: 4,
    }),
    limb('0.1,1.68,0.62,0.12 0.12,1.88,0.62,0.01', bay, { sides: 4 }).both(),
  );
}

function sheepdogHead(): Shape {
  // White covers what lies ahead of z 0.5, and a strip along the middle where the normal leans
  // less than 0.2 to the side. The limit of -0.2 on nz keeps that strip off the back of the head.
  const skull = spine('0.78,0.24,0.26,0.26 0.8,0.34,0.42,0.4 0.77,0.5,0.36,0.34 0.73,0.56,0.22,0.2', black, {
    square: 0.3,
  }).paint(([, , z], [nx, , nz]) => (z > 0.5 || (Math.abs(nx) < 0.2 && nz > -0.2) ? white : undefined));
  return join(
    skull,
    eyesOn(skull, [0, 0.82, 0.46], { size: 0.1, turn: 50 }),
    spine('0.72,0.52,0.22,0.19 0.7,0.7,0.17,0.14', white, { square: 0.3 }),
    ball(0.1, 0.08, 0.08, plum.deep, 'gem').move(0, 0.76, 0.71),
    box(0.08, 0.02, 0.12, pink.mid).turnX(35).move(0, 0.62, 0.7),
    leaf(0.2, 0.16, black, { droop: 0.4 }).turnX(-50).turnY(50).move(0.13, 0.92, 0.36).both(),
  );
}

/** Wool in thick curls. */
function fleece(color: Color): Shape {
  // One curl serves nine times: three along the back, sinking by 0.02 from one to the next, and
  // three on either side. They are 0.44 long and at most 0.34 apart, so they overlap; the turn of
  // 40 degrees keeps the side rows from showing the same bumps as the top.
  const curl = ball(0.46, 0.44, 0.44, color, 'rough');
  return join(
    [0.24, -0.1, -0.38].map((z, i) => curl.move(0, 0.8 - i * 0.02, z)),
    [0.18, -0.12, -0.36].map(z => curl.turnY(40).move(0.19, 0.58, z).both()),
  );
}

export const livestock: readonly Model[] = [cow, pig, sheep, horse, sheepdog];
