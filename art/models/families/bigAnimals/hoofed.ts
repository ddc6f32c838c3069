// Those on slender legs, with horns, antlers, humps and stripes.

import { type Color, palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball } from '../../kit/forms';
import { neckOf, pointedEar } from '../../kit/fourLegged';
import { spots, stripes } from '../../kit/marks';
import { join, type Shape } from '../../kit/shape';
import type { Beast } from './beast';

/**
 * Holds the hoofed animals in the form that `beast` and `beastHead` take, one function for each.
 * The rows differ less in their measurements than in what they lay over them: manes, humps, rugs,
 * spots, long hair and horns. Horns and ears are made for one side and doubled with `both`, and
 * `antler` serves two animals at different sizes. Coats given as plain colour strings are repeated
 * in ears, humps or paint rules, so a new coat has to be entered at each of those places.
 */
const { cloud, ash, sand, earth, wood, pink, stone, red } = palette;

/**
 * Shapes are made inside the functions, so loading the table builds none of them.
 */
export const hoofed: Readonly<Record<string, () => Beast>> = {
  // The mane runs up the back of the neck from z 0.3 to 0.66. It is listed under onHead rather
  // than onNeck, so it stays when the head is shown alone.
  qk_donkey: () => ({
    coat: stone.mid,
    hooves: ash.mid,
    torso: { y: 0.76, length: 1.05, width: 0.52, height: 0.52 },
    legs: {
      hip: 0.54,
      width: 0.14,
      apart: 0.32,
      front: 0.34,
      back: -0.36,
    },
    head: {
      at: [1.14, 0.66],
      skull: [0.36, 0.4, 0.42],
      muzzle: [0.3, 0.3, 0.2],
      drop: [0.08, 0.16],
      muzzleColor: cloud.light,
      neck: { from: [0.8, 0.36], widths: [0.36, 0.26] },
      eye: { size: 0.1, up: 0.02, ahead: 0.08 },
    },
    tail: '0.92,-0.48,0.07 0.56,-0.6,0.05 0.4,-0.6,0.13',
    tuft: ash.mid,
    onHead: join(
      pointedEar(0.17, 0.42, stone.mid, pink.shine).turnX(-8).turnZ(-16).move(0.1, 1.26, 0.56).both(),
      spine('1,0.3,0.09,0.08 1.22,0.44,0.09,0.16 1.4,0.66,0.09,0.06', ash.mid, { sides: 4 }),
    ),
  }),
  // onNeck wraps its stripes round a second neck with the same start and widths as head.neck, so
  // both must change together. That neck climbs 0.5 over 0.3 of z, a slope of 1.67, which the
  // width rule repeats: at z 0.55 the neck's middle is at y 1.12 and the stripes begin at 1.02.
  // They thus keep about 0.1 below the middle all along and leave the throat white.
  qk_zebra: () => ({
    coat: cloud.light,
    hooves: ash.mid,
    torso: { y: 0.8, length: 1.1, width: 0.56, height: 0.56 },
    legs: {
      hip: 0.56,
      width: 0.15,
      apart: 0.34,
      front: 0.36,
      back: -0.38,
    },
    head: {
      at: [1.34, 0.74],
      skull: [0.36, 0.4, 0.42],
      muzzle: [0.28, 0.28, 0.2],
      drop: [0.08, 0.16],
      muzzleColor: ash.mid,
      neck: { from: [0.84, 0.38], widths: [0.4, 0.28] },
      eye: { size: 0.1, up: 0.02, ahead: 0.08 },
    },
    tail: '0.95,-0.5,0.07 0.6,-0.62,0.05 0.44,-0.62,0.13',
    tuft: ash.mid,
    onNeck: stripes(
      neckOf([0.84, 0.38], [1.34, 0.68], [0.4, 0.28], ash.mid),
      ash.mid,
      [0.45, 0.55, 0.65],
      ([, y, z]) => (y > 0.1 + z * 1.67 ? 0.07 : 0),
    ),
    onHead: join(
      pointedEar(0.13, 0.2, ash.mid).turnZ(-16).move(0.11, 1.5, 0.64).both(),
      spine('1.08,0.3,0.09,0.16 1.6,0.68,0.09,0.16', ash.mid, { sides: 4 }),
    ),
    // The stripes stand 0.21 apart and are 0.11 wide, which leaves white gaps of 0.1. Below y 0.76
    // the width is 0, so the belly stays white.
    onBody: body => stripes(body, ash.mid, [-0.36, -0.15, 0.06, 0.27], ([, y]) => (y > 0.76 ? 0.11 : 0)),
  }),
  // The rug sits at z -0.01, halfway between the humps at 0.3 and -0.32, and has to move with
  // them. A hump's three colours go to the three stretches between its four points, so its foot
  // blends with the coat. The last spine in onBody carries the sagging base of the neck from the
  // chest to z 0.88, past the point at z 0.82 where the head's neck and joint begin, and covers
  // that seam.
  qk_camel: () => ({
    coat: '#e0b26a',
    hooves: earth.dark,
    torso: { y: 0.96, length: 1.15, width: 0.56, height: 0.54 },
    legs: {
      hip: 0.72,
      width: 0.15,
      apart: 0.36,
      front: 0.38,
      back: -0.4,
      swing: 22,
    },
    head: {
      at: [1.52, 0.98],
      skull: [0.32, 0.34, 0.36],
      muzzle: [0.26, 0.24, 0.16],
      muzzleColor: sand.light,
      neck: { from: [1.0, 0.82], widths: [0.26, 0.22] },
      eye: { size: 0.1, up: 0.04, ahead: 0.06 },
    },
    tail: '1.08,-0.54,0.07 0.76,-0.66,0.05 0.64,-0.64,0.11',
    tuft: earth.dark,
    onBody: join(
      // Each hump with its own shaggy top, and a rug in the gap between them.
      [0.3, -0.32].map(z =>
        spine(
          '1.08,0,0.5,0.42 1.34,0,0.42,0.36 1.54,0.02,0.26,0.24 1.64,0.06,0.08,0.08',
          ['#e0b26a', earth.mid, earth.mid],
          {
            sides: 5,
            upright: true,
          },
        ).move(0, 0, z),
      ),
      spine('0.78,0,0.66,0.2 1.12,0,0.62,0.2 1.27,0,0.36,0.2', red.mid, {
        sides: 4,
        square: 1,
        upright: true,
      }).move(0, 0, -0.01),
      spine('0.98,0.4,0.4 0.92,0.68,0.3 1.02,0.88,0.25', '#e0b26a', { sides: 5 }),
    ),
    onHead: pointedEar(0.11, 0.16, '#cf9650').turnZ(-30).move(0.1, 1.64, 0.88).both(),
  }),
  // The spots keep to surfaces that face up and to one side: straight up gives x 0, so the ridge
  // of the back stays plain. Holding z within 0.4 keeps them off both ends of a torso that reaches
  // about 0.475 each way.
  qk_gazelle: () => ({
    coat: '#c88a52',
    hooves: wood.dark,
    torso: { y: 0.78, length: 0.95, width: 0.46, height: 0.48 },
    legs: {
      hip: 0.58,
      width: 0.11,
      apart: 0.28,
      front: 0.3,
      back: -0.32,
      thigh: 1.6,
    },
    head: {
      at: [1.26, 0.58],
      skull: [0.34, 0.36, 0.36],
      muzzle: [0.2, 0.2, 0.16],
      noseColor: ash.mid,
      muzzleColor: sand.shine,
      neck: { from: [0.84, 0.32], widths: [0.32, 0.22] },
      eye: { size: 0.11, up: 0.02, ahead: 0.06, turn: 15 },
    },
    tail: '0.9,-0.42,0.1 0.9,-0.54,0.13',
    tuft: cloud.light,
    // A fawn's.
    onBody: body =>
      spots(body, cloud.light, 0.1, ([, , z], [x, y]) => Math.abs(x) > 0.2 && y > 0.2 && Math.abs(z) < 0.4),
    onHead: join(
      pointedEar(0.14, 0.24, '#c88a52', pink.shine).turnZ(-60).move(0.12, 1.36, 0.52).both(),
      antler(0.34, sand.light).move(0.07, 1.4, 0.56).both(),
    ),
  }),
  // The red nose is a ball placed by hand at the tip of the muzzle, so it has to follow any change
  // to head.at or the muzzle. The neck has a colour of its own, the pale one of belly and muzzle.
  qk_reindeer: () => ({
    coat: '#94705c',
    hooves: ash.mid,
    torso: { y: 0.78, length: 1.05, width: 0.54, height: 0.54, belly: sand.shine },
    legs: {
      hip: 0.54,
      width: 0.14,
      apart: 0.32,
      front: 0.34,
      back: -0.36,
    },
    head: {
      at: [1.12, 0.72],
      skull: [0.38, 0.4, 0.4],
      muzzle: [0.27, 0.26, 0.18],
      muzzleColor: sand.shine,
      neck: { from: [0.72, 0.36], widths: [0.34, 0.38], color: sand.shine },
      eye: { size: 0.1, up: 0.04, ahead: 0.08, turn: 15 },
    },
    tail: '0.9,-0.48,0.13 0.84,-0.6,0.08',
    tuft: cloud.light,
    onHead: join(
      ball(0.14, 0.14, 0.12, red.mid, 'rough').move(0, 1.09, 1.1),
      pointedEar(0.12, 0.2, '#94705c', pink.shine).turnZ(-70).move(0.14, 1.2, 0.62).both(),
      antler(0.62, sand.mid).move(0.09, 1.26, 0.66).both(),
    ),
  }),
  // Each horn starts at x 0.04 but is 0.2 wide, so the two halves overlap in the middle and look
  // like one plate across the brow. They reach out to x 0.56 before the tips turn back in. The
  // ears are turned 100 degrees, ten past level, and so droop beneath the horns.
  qk_buffalo: () => ({
    coat: '#726c7c',
    hooves: ash.mid,
    torso: { y: 0.76, length: 1.2, width: 0.7, height: 0.68, chest: 1.02, chestUp: 0.05 },
    legs: {
      roll: 3,
      hip: 0.48,
      width: 0.19,
      apart: 0.42,
      front: 0.4,
      back: -0.42,
    },
    head: {
      at: [0.92, 0.8],
      skull: [0.44, 0.46, 0.46],
      muzzle: [0.36, 0.32, 0.2],
      drop: [0.06, 0.14],
      muzzleColor: '#a8a0a8',
      neck: { from: [0.8, 0.44], widths: [0.54, 0.42] },
      eye: { size: 0.1, up: 0.02, ahead: 0.1 },
    },
    tail: '0.96,-0.58,0.08 0.6,-0.7,0.06 0.42,-0.7,0.13',
    tuft: ash.mid,
    onHead: join(
      limb('0.04,1.12,0.76,0.2 0.34,1.14,0.7,0.16 0.56,1.24,0.52,0.1 0.5,1.36,0.3,0', sand.mid, {
        sides: 5,
      }).both(),
      pointedEar(0.13, 0.22, '#726c7c', pink.light).turnZ(-100).move(0.2, 1.0, 0.7).both(),
    ),
  }),
  // The hanging hair is 0.84 wide at its hem against the torso's 0.72, so it lies outside the
  // body, and it ends at y 0.26, below the hips at 0.36. The legs have all three colours set,
  // which makes `hooves` needless here.
  qk_ox: () => ({
    coat: '#7d5644',
    torso: { y: 0.84, length: 1.2, width: 0.72, height: 0.7, chestUp: 0.08 },
    legs: {
      roll: 3,
      hip: 0.36,
      width: 0.2,
      apart: 0.36,
      front: 0.32,
      back: -0.38,
      colors: [sand.mid, sand.mid, ash.mid],
    },
    head: {
      at: [0.84, 0.76],
      skull: [0.5, 0.48, 0.44],
      muzzle: [0.34, 0.3, 0.18],
      muzzleColor: sand.mid,
      neck: { from: [0.86, 0.4], widths: [0.6, 0.46] },
      eye: { size: 0.1, up: 0, ahead: 0.1, turn: 20 },
    },
    tail: '0.9,-0.56,0.1 0.7,-0.66,0.05',
    onBody: join(
      // The long coat that hangs almost to the ground.
      spine('0.26,-0.02,0.84,1.24 0.8,-0.02,0.76,1.2', '#7a5a50', { sides: 8, upright: true }),
    ),
    onHead: limb('0.02,1.1,0.78,0.2 0.25,1.04,0.78,0.17 0.34,0.8,0.86,0.12 0.42,0.88,1.06,0', sand.light, {
      sides: 5,
    }).both(),
    // The hair belongs to the body joint too, so the colour test is what limits the dark saddle to
    // the torso. It compares with the coat's exact string: change the coat alone and the saddle is
    // gone.
    paint: ([, y, z], [, up], { joint, color }) =>
      joint === 'body' && color === '#7d5644' && up > 0.5 && y > 1 && z < 0.2 ? sand.dark : undefined,
  }),
  // The horn is a shrinking coil. From its root at the origin it goes back and down to y -0.381,
  // then forward and up again, while x grows by 0.05 a step to keep the turns clear of the cheek.
  // Only then is it moved to its place on the skull.
  qk_bighorn: () => ({
    coat: '#a47c66',
    hooves: ash.mid,
    torso: { y: 0.68, length: 0.95, width: 0.54, height: 0.52 },
    legs: {
      hip: 0.46,
      width: 0.14,
      apart: 0.32,
      front: 0.3,
      back: -0.32,
    },
    head: {
      at: [1.02, 0.58],
      skull: [0.36, 0.38, 0.38],
      muzzle: [0.24, 0.24, 0.16],
      muzzleColor: cloud.light,
      neck: { from: [0.74, 0.32], widths: [0.42, 0.32] },
      eye: { size: 0.1, up: 0.02, ahead: 0.1, turn: 15 },
    },
    tail: '0.82,-0.42,0.16 0.74,-0.54,0.1',
    tuft: cloud.light,
    onHead: limb(
      '0,0,0,0.24 0.05,-0.117,-0.174,0.219 0.1,-0.313,-0.153,0.179 0.15,-0.381,0.018,0.128 0.2,-0.27,0.148,0.068 0.25,-0.116,0.113,0',
      sand.mid,
      { sides: 4 },
    )
      .move(0.09, 1.2, 0.56)
      .both(),
  }),
};

/** Half a pair of antlers: a beam that bends outwards and forward, with two points. */
function antler(size: number, color: Color): Shape {
  // One prong, set twice on the beam: halfway along its first stretch and near the bend. Scaling
  // comes last, so thickness shrinks with length: the beam's 0.98 becomes about 0.33 high for the
  // gazelle at 0.34 and 0.61 for the reindeer at 0.62.
  const point = limb('0,0,0,0.11 0.08,0.3,0.24,0', color, { sides: 3 });
  return join(
    limb('0,0,0,0.14 0.34,0.42,-0.26,0.12 0.42,0.98,-0.04,0', color, { sides: 4 }),
    point.move(0.16, 0.2, -0.1),
    point.move(0.36, 0.46, -0.24),
  ).scale(size);
}
