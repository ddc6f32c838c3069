// Birds with a form of their own, and the bat.

import { type Color, palette } from '../../../palette';
import { fin, spine } from '../../kit/bodyParts';
import type { Figure, Model } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { bareHead, eyes, ringedEyes } from '../../kit/fourLegged';
import { join, repeat, Shape } from '../../kit/shape';
import { bird, gaits, smallHead, wingOf } from './rig';

/**
 * Builds two owls, a pelican, a penguin, a peacock, a swan and a bat in one space: x to the side,
 * y up from the ground, z to the front. A build function hands the body, the head, one wing and
 * one leg to bird(), which mirrors wing and leg, sets the joints and adds the walk and idle clips.
 * The head functions place a head where it belongs on the whole figure, and the table uses them
 * again for the head alone.
 */
const { ash, gold, cloud, wood, blue, yellow, orange, sand, earth, plum, violet } = palette;
const penguinBlue = '#46446a';

const brownOwl: Owl = {
  body: earth.mid,
  chest: sand.light,
  face: sand.shine,
  wing: [earth.mid, earth.dark],
  tufts: fin('-0.09,0 0.07,0 0.06,0.2', [0, 0.04], 0.14, earth.dark).move(0.17, 0.94, 0.06).both(),
};
const snowOwl: Owl = {
  body: cloud.light,
  chest: cloud.light,
  face: cloud.mid,
  flecks: '#bcb6c2',
  wing: [cloud.light, cloud.dark],
};

/**
 * The pair given to bareHead repeats the y and z where the head function sets its skull, such as
 * 1.1 and 0.3 in pelicanHead; move a head and its pair has to follow.
 */
export const special: readonly Model[] = [
  { key: 'qk_owl', build: () => owl(brownOwl), head: () => bareHead(owlHead(brownOwl), [0.78, 0], 0.5) },
  { key: 'qk_snowowl', build: () => owl(snowOwl), head: () => bareHead(owlHead(snowOwl), [0.78, 0], 0.5) },
  { key: 'qk_pelican', build: pelican, head: () => bareHead(pelicanHead(), [1.1, 0.3], 0.26) },
  { key: 'qk_penguin', build: penguin, head: () => bareHead(penguinHead(), [0.86, 0.02], 0.42) },
  { key: 'qk_peacock', build: peacock, head: () => bareHead(peacockHead(), [1, 0.27], 0.22) },
  { key: 'qk_swan', build: swan, head: () => bareHead(swanHead(), [1.1, 0.43], 0.2) },
  { key: 'qk_bat', build: bat, head: () => bareHead(batHead(), [0.58, 0.04], 0.36) },
];

interface Owl {
  body: Color;
  chest: Color;
  face: Color;
  wing: readonly [Color, Color];
  /**
   * Left out, it becomes the body colour, so the painted crown shows no marks.
   */
  flecks?: Color;
  tufts?: Shape;
}

/**
 * The chest is painted by direction, not by place: it covers faces whose normal has z above 0.6,
 * within about 53 degrees of straight ahead. The wings hang at 62 degrees, so at full spread
 * bird() turns them by only 62 - 90 = -28 to bring them level.
 */
function owl(look: Owl): Figure {
  const { body, chest, wing } = look;
  return bird({
    gait: gaits.flutters,
    body: join(
      spine('0.1,0,0.26 0.22,0,0.48,0.44 0.42,0,0.54,0.48 0.62,0,0.44,0.4', body).paint((_, [, , nz]) =>
        nz > 0.6 ? chest : undefined,
      ),
      fin('-0.1,0 0.1,0 0.13,0.26 -0.13,0.26', [0, 0.14], 0.08, wing[1]).turnX(-125).move(0, 0.28, -0.16),
    ),
    head: owlHead(look),
    neckAt: [0, 0.6, 0],
    wing: wingOf(0.5, 0.3, wing),
    hang: 62,
    wingAt: [0.25, 0.5, 0.04],
    leg: { hip: [0.11, 0.14, 0.04], width: 0.07, color: orange.mid },
  });
}

/**
 * An eye is three stacked discs, and each starts 0.005 behind the front of the one before: the
 * face ends at 0.2 + 0.06 = 0.26 and the yellow starts at 0.255, which ends at 0.295 where the
 * pupil starts at 0.29. This leaves neither a gap nor two fronts in one plane.
 */
function owlHead({ body, face, flecks = body, tufts = join() }: Owl): Shape {
  return join(
    ball(0.62, 0.5, 0.52, body)
      .paint((_, [nx, ny]) => (ny > 0.4 && Math.abs(nx) > 0.2 && Math.abs(nx) < 0.45 ? flecks : undefined))
      .move(0, 0.78, 0),
    disc(0.32, 0.06, face, 7).move(0.135, 0.78, 0.2).both(),
    disc(0.2, 0.04, yellow.mid, 6).move(0.125, 0.79, 0.255).both(),
    disc(0.11, 0.03, plum.deep, 6).move(0.12, 0.79, 0.29).both(),
    spine('0.74,0.22,0.09,0.1 0.7,0.32,0.07,0.08 0.62,0.32,0.01,0.01', orange.mid, { sides: 5 }),
    tufts,
  );
}

/** A flat round thing that looks to the front. */
function disc(width: number, depth: number, color: Color, sides: number): Shape {
  return spine(`0,0,${width} 0,${depth},${width * 0.86}`, color, { sides });
}

/**
 * Past 1 the spread of the wings stays at its limit and only their lift grows, here up to 90 *
 * 1.25 = 112.5 degrees. The neck is joined here, not in pelicanHead, so the head alone comes
 * without it.
 */
function pelican(): Figure {
  return bird({
    gait: { ...gaits.flies, seconds: 1, wings: [0.8, 1.25] },
    body: spine(
      '0.48,-0.5,0.14,0.1 0.44,-0.3,0.36,0.3 0.46,-0.04,0.5,0.46 0.54,0.16,0.42,0.42 0.66,0.26,0.22,0.24',
      cloud.light,
    ),
    head: join(
      spine('0.6,0.2,0.24 0.78,0.3,0.17 0.94,0.26,0.16 1.06,0.26,0.2', cloud.light, { sides: 7 }),
      pelicanHead(),
    ),
    neckAt: [0, 0.66, 0.22],
    wing: wingOf(0.8, 0.38, [cloud.light, ash.light]),
    hang: 4,
    wingAt: [0.23, 0.56, 0.1],
    leg: { hip: [0.12, 0.26, -0.04], width: 0.06, color: orange.mid },
  });
}

function pelicanHead(): Shape {
  return join(
    smallHead(1.1, 0.3, 0.29, cloud.light),
    spine('1.12,0.4,0.2,0.1 1.04,0.66,0.15,0.07 0.92,1.0,0.1,0.05 0.87,1.02,0.04,0.04', yellow.mid, { sides: 6 }),
    spine('1.02,0.36,0.14,0.12 0.93,0.52,0.16,0.26 0.92,0.7,0.13,0.2 0.9,0.94,0.04,0.04', orange.mid, { sides: 6 }),
    eyes(0.12, 1.15, 0.38, 0.09, plum.deep, 30),
  );
}

/**
 * The flippers hang down and do not fold, so with unfold off the gait's 0.15 to 0.5 only lifts
 * them sideways, by 13.5 to 45 degrees. At rest, turnZ(12) already holds them a little away from
 * the body.
 */
function penguin(): Figure {
  return bird({
    gait: gaits.waddles,
    unfold: false,
    body: join(
      spine('0.02,0,0.36 0.16,0,0.52,0.48 0.4,0,0.58,0.52 0.64,0,0.46,0.42 0.76,0,0.36,0.34', penguinBlue, {
        sides: 10,
      }).paint((_, [, , nz]) => (nz > 0.45 ? cloud.light : undefined)),
      fin('-0.1,0 0.1,0 0,0.2', [0, 0.04], 0.1, penguinBlue).turnX(-110).move(0, 0.14, -0.18),
    ),
    head: penguinHead(),
    neckAt: [0, 0.7, 0],
    wing: fin('-0.08,0.02 -0.09,-0.3 0,-0.46 0.09,-0.28 0.08,0.02', [0, -0.2], 0.1, penguinBlue).turnY(90).turnZ(12),
    wingAt: [0.235, 0.6, 0.02],
    leg: { hip: [0.12, 0.12, 0.02], width: 0.1, color: orange.mid },
  });
}

/**
 * A face leaves the blue if it looks forward (z over 0.4) and not too far up (y under 0.6); then x
 * decides. The normal (0.7, 0, 0.71) gives a yellow cheek, (0, 0, 1) the white front.
 */
function penguinHead(): Shape {
  return join(
    ball(0.46, 0.42, 0.44, penguinBlue)
      .paint((_, [nx, ny, nz]) => (nz > 0.4 && ny < 0.6 ? (Math.abs(nx) > 0.6 ? yellow.mid : cloud.light) : undefined))
      .move(0, 0.86, 0.02),
    spine('0.86,0.2,0.14,0.11 0.84,0.38,0.02,0.02', orange.mid, { sides: 6 }),
    eyes(0.115, 0.9, 0.2, 0.1, plum.deep, 55),
  );
}

function peacock(): Figure {
  const feathers = 7;
  // Spreads the feathers evenly about the upright: i = 0 gives -3 / 6 * 176 = -88 degrees, i = 3
  // gives 0 and i = 6 gives 88. It needs at least two feathers, for one would divide by zero.
  const angle = (i: number): number => ((i - (feathers - 1) / 2) / (feathers - 1)) * 176;
  // Odd feathers stand 0.02 further forward, so that overlapping neighbours do not share a plane.
  // The turn comes last because it swings a feather round its foot at the origin.
  const fan = repeat(feathers, i =>
    join(
      fin('0,0 0.18,0.64 0,0.84 -0.18,0.64', [0, 0.6], 0.05, i % 2 ? '#1f8f84' : '#2fb09a'),
      eyeSpot(0.19, gold.light).move(0, 0.65, 0.026),
      eyeSpot(0.11, blue.dark).move(0, 0.65, 0.034),
    )
      .move(0, 0, (i % 2) * 0.02)
      .turnZ(angle(i)),
  );
  return bird({
    gait: gaits.strolls,
    body: join(
      spine('0.5,-0.3,0.16,0.14 0.44,-0.14,0.32,0.3 0.46,0.06,0.36,0.36 0.58,0.2,0.24,0.26', blue.mid),
      fan.turnX(-24).move(0, 0.46, -0.26),
    ),
    head: join(spine('0.54,0.16,0.24 0.74,0.24,0.15 0.92,0.24,0.14', blue.mid, { sides: 7 }), peacockHead()),
    neckAt: [0, 0.6, 0.18],
    wing: fin('0,-0.1 0.28,-0.1 0.42,0.05 0.2,0.14 0,0.08', [0.12, 0], 0.1, wood.light).turnY(90).turnZ(16),
    wingAt: [0.17, 0.5, 0.08],
    leg: { hip: [0.09, 0.3, 0], width: 0.045, color: ash.light },
  });
}

function peacockHead(): Shape {
  return join(
    smallHead(1, 0.27, 0.24, blue.mid),
    spine('0.99,0.36,0.1,0.09 0.96,0.5,0.01,0.01', gold.light, { sides: 5 }),
    eyes(0.09, 1.03, 0.33, 0.08, plum.deep, 30),
  );
}

/** A flat diamond that looks to the front. */
function eyeSpot(width: number, color: Color): Shape {
  // Half sizes: a width of 0.19 puts the corners 0.095 to the sides and 0.1235 up and down. Seen
  // from the front they run counter-clockwise, which makes the single face look that way.
  const [x, y] = [width / 2, width * 0.65];
  return new Shape([
    {
      corners: [
        [x, 0, 0],
        [0, y, 0],
        [-x, 0, 0],
        [0, -y, 0],
      ],
      color,
    },
  ]);
}

function swan(): Figure {
  return bird({
    gait: gaits.strolls,
    body: spine(
      '0.52,-0.62,0.06,0.06 0.43,-0.44,0.3,0.26 0.38,-0.1,0.58,0.5 0.36,0.2,0.44,0.4 0.46,0.34,0.24,0.26',
      cloud.light,
    ),
    head: join(
      spine('0.4,0.26,0.26 0.6,0.42,0.16 0.8,0.4,0.13 0.98,0.32,0.13 1.08,0.38,0.14', cloud.light, { sides: 7 }),
      swanHead(),
    ),
    neckAt: [0, 0.46, 0.32],
    wing: wingOf(0.86, 0.42, [cloud.shine, cloud.mid]).turnZ(10).turnX(6),
    wingAt: [0.25, 0.43, 0.16],
    leg: { hip: [0.13, 0.16, -0.05], width: 0.07, color: ash.light },
  });
}

function swanHead(): Shape {
  return join(
    smallHead(1.1, 0.43, 0.22, cloud.light),
    spine('1.1,0.54,0.14,0.13 1.08,0.61,0.12,0.11 1.04,0.78,0.08,0.04', [plum.deep, orange.mid], { sides: 6 }),
    eyes(0.1, 1.13, 0.43, 0.065, plum.deep, 15),
  );
}

/**
 * The wings are modelled spread out to the side, so 0 is their rest and the gait may go below it:
 * -0.35 to 0.4 beats from -31.5 to 36 degrees. Unfolding would turn them as if they lay along the
 * body.
 */
function bat(): Figure {
  return bird({
    gait: { seconds: 0.5, step: 8, wings: [-0.35, 0.4], sway: 0, nod: 0 },
    unfold: false,
    body: spine('0.08,0,0.14 0.2,0,0.32,0.3 0.4,0,0.32,0.28 0.5,0,0.2', violet.dark),
    head: batHead(),
    neckAt: [0, 0.46, 0],
    wing: fin(
      '0,-0.16 0.2,-0.08 0.34,-0.2 0.48,-0.04 0.64,-0.1 0.76,0.14 0.3,0.24 0,0.1',
      [0.3, 0.1],
      0.08,
      violet.mid,
    ).turnX(-30),
    wingAt: [0.14, 0.36, 0],
    leg: { hip: [0.07, 0.1, 0], width: 0.035, color: violet.dark },
  });
}

function batHead(): Shape {
  return join(
    ball(0.42, 0.36, 0.36, violet.dark).move(0, 0.58, 0.04),
    fin('-0.11,0 0.09,0 0.06,0.3', [0, 0.06], 0.14, violet.light, violet.dark).move(0.13, 0.68, 0.02).both(),
    ringedEyes(0.1, 0.62, 0.18, 0.13, yellow.mid, 60),
    fin('0,-0.1 0.035,0 -0.035,0', [0, -0.02], 0.05, cloud.light).move(0.05, 0.51, 0.18).both(),
  );
}
