// Those that plod: elephant, rhinoceros, hippopotamus, tapir, wild boar, the bears and the gorilla.

import { palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball, box, cutOut } from '../../kit/forms';
import { eyes, pointedEar, roundEar } from '../../kit/fourLegged';
import { stripes } from '../../kit/marks';
import { join } from '../../kit/shape';
import type { Beast } from './beast';

/**
 * Gives each heavy animal as a function that returns its measurements and the extra shapes that
 * only it has. `beast` makes legs, torso, head and tail from the numbers and joins onBody and
 * onHead to them unmoved, so those shapes are placed in the coordinates of the whole animal, y up
 * and z ahead. A spine's path lists y, z, width and at times a height for each point; a limb's
 * path puts x first. `beastHead` takes only the coat, the head without its neck, and onHead, so
 * whatever a lone head must show belongs in onHead.
 */
const { cloud, ash, earth, stone, sand, plum, steel, pink } = palette;
/**
 * These tints are named because separate parts must match: the elephant's trunk and ears its coat,
 * the hippo's eye mounds its coat, and its ears its muzzle and belly.
 */
const slate = '#9fb0dc';
const mauve = '#a98cd2';
const blush = '#f2b2c4';

/**
 * The keys become model keys. One that also stood in `hoofed` would lose its row here, since that
 * table is spread later.
 */
export const heavy: Readonly<Record<string, () => Beast>> = {
  // Raising the head from 1.27 means raising trunk, ears and tusks by the same amount, as they
  // don't follow head.at. The ear is painted while it still faces straight ahead: after the turns
  // of 15 and 30 degrees its front would point ahead by only cos 15 × cos 30, about 0.84, and fail
  // the test for 0.9.
  qk_elephant: () => ({
    coat: slate,
    hooves: steel.shine,
    torso: { y: 0.95, length: 1.35, width: 0.94, height: 0.9, chestUp: 0.04 },
    legs: {
      roll: 3,
      hip: 0.6,
      width: 0.3,
      apart: 0.5,
      front: 0.4,
      back: -0.42,
      thigh: 1.1,
      swing: 20,
    },
    head: {
      at: [1.27, 0.84],
      skull: [0.72, 0.74, 0.6],
      muzzle: [0.36, 0.4, 0.14],
      drop: [0.1, 0.2],
      neck: { from: [1.05, 0.5], widths: [0.6, 0.5] },
      eye: { size: 0.15, up: 0.06, ahead: 0.14, turn: 40 },
    },
    tail: '1.15,-0.62,0.08 0.75,-0.76,0.06 0.6,-0.76,0.12',
    tuft: plum.mid,
    onHead: join(
      spine('1.1,1.12,0.34 0.85,1.34,0.26 0.55,1.4,0.2 0.42,1.54,0.18 0.5,1.68,0.15', slate, { sides: 5 }),
      cutOut('0,-0.2 0.22,-0.42 0.52,-0.14 0.56,0.24 0.32,0.42 0,0.22', 0.07, slate)
        .paint((_, [, , ahead]) => (ahead > 0.9 ? pink.light : undefined))
        .turnX(-15)
        .turnY(30)
        .move(0.28, 1.34, 0.74)
        .both(),
      limb('0.18,1.02,1.1,0.11 0.24,0.84,1.28,0.09 0.24,0.88,1.5,0', cloud.light, { sides: 4 }).both(),
    ),
  }),
  qk_rhino: () => ({
    coat: steel.mid,
    torso: { y: 0.72, length: 1.28, width: 0.84, height: 0.74, chestUp: 0.05 },
    legs: { hip: 0.42, width: 0.25, apart: 0.46, front: 0.4, back: -0.42, thigh: 1.2, swing: 22, roll: 3 },
    head: {
      at: [0.76, 0.86],
      skull: [0.5, 0.5, 0.5],
      muzzle: [0.34, 0.34, 0.3],
      drop: [0.08, 0.12],
      neck: { from: [0.8, 0.5], widths: [0.62, 0.5] },
      eye: { size: 0.09, up: 0.06, ahead: 0.12, turn: 15 },
    },
    tail: '0.95,-0.62,0.07 0.7,-0.74,0.05 0.55,-0.72,0.09',
    tuft: ash.light,
    // Two bands across the body, at z 0.2 and -0.26, each 0.06 wide. A width of 0 below y 0.66
    // ends them just under the torso's own y of 0.72, so the belly stays plain.
    onBody: body => stripes(body, steel.dark, [0.2, -0.26], ([, y]) => (y > 0.66 ? 0.06 : 0)),
    onHead: join(
      spine('0.78,1.3,0.2 0.98,1.4,0.13 1.24,1.38,0', sand.light, { sides: 5 }),
      spine('0.88,1.1,0.15 1.12,1.12,0', sand.light, { sides: 4 }),
      pointedEar(0.14, 0.2, steel.mid, pink.shine).turnZ(-18).move(0.17, 0.96, 0.74).both(),
    ),
  }),
  // The head has no `eye` entry because the eyes sit on the two mounds in onHead; mounds and eyes
  // have to be moved together.
  qk_hippo: () => ({
    coat: mauve,
    torso: { y: 0.62, length: 1.25, width: 0.96, height: 0.84, belly: blush },
    legs: { hip: 0.3, width: 0.26, apart: 0.54, front: 0.36, back: -0.4, thigh: 1.2, swing: 20, roll: 3 },
    head: {
      at: [0.84, 0.7],
      skull: [0.58, 0.5, 0.44],
      muzzle: [0.66, 0.44, 0.34],
      drop: [0.08, 0.12],
      muzzleColor: blush,
      neck: { from: [0.62, 0.4], widths: [0.56, 0.54] },
    },
    tail: '0.75,-0.6,0.1 0.55,-0.72,0.05',
    onHead: join(
      // Eyes and nostrils stand out on top, where they stay above the water.
      ball(0.26, 0.24, 0.24, mauve, 'gem').move(0.18, 1.02, 0.78).both(),
      eyes(0.2, 1.07, 0.86, 0.14, plum.deep, 66),
      spine('-0.03,0,0.08,0.08 0.14,0,0.17,0.1 0.17,0,0.06,0.04', blush, { sides: 4, upright: true })
        .turnZ(-24)
        .move(0.24, 1.02, 0.56)
        .both(),
      ball(0.12, 0.08, 0.1, plum.mid, 'gem').move(0.15, 0.95, 1.2).both(),
      box(0.1, 0.15, 0.07, cloud.light).move(0.15, 0.5, 1.25).both(),
    ),
  }),
  // The trunk repeats the muzzle colour so that the two run into one another. The dark ridge
  // starts at z 0.28, behind the root of the neck, but as part of onHead it stays on a head shown
  // alone.
  qk_tapir: () => ({
    coat: '#a58b7c',
    torso: { y: 0.6, length: 1.0, width: 0.62, height: 0.6, rumpUp: 0.04 },
    legs: { hip: 0.4, width: 0.19, apart: 0.36, front: 0.3, back: -0.32 },
    head: {
      at: [0.8, 0.62],
      skull: [0.44, 0.46, 0.42],
      muzzle: [0.28, 0.3, 0.14],
      muzzleColor: '#c9b2a2',
      neck: { from: [0.64, 0.34], widths: [0.46, 0.38] },
      eye: { size: 0.11, up: 0.04, ahead: 0.08, turn: 25 },
    },
    tail: '0.74,-0.46,0.14 0.66,-0.56,0.06',
    onHead: join(
      // The short trunk.
      spine('0.73,0.88,0.27 0.7,1.02,0.24 0.54,1.12,0.19', '#c9b2a2', { sides: 6 }),
      spine('0.9,0.28,0.1,0.1 1.04,0.5,0.1,0.2 1.04,0.72,0.1,0.1', earth.deep, { sides: 4 }),
      roundEar(0.18, earth.deep, cloud.light).move(0.17, 0.94, 0.54).both(),
    ),
  }),
  // The bristles along the back follow its line, from y 0.8 over the rump up to 0.92 at the
  // shoulders. They lie in onBody, so a lone head goes without them. The ears repeat the coat and
  // nose colours.
  qk_hog: () => ({
    coat: '#a0735a',
    hooves: ash.mid,
    torso: { y: 0.54, length: 0.92, width: 0.6, height: 0.62, chest: 1.08, rump: 0.84, chestUp: 0.05 },
    legs: { hip: 0.32, width: 0.15, apart: 0.34, front: 0.26, back: -0.3 },
    head: {
      at: [0.58, 0.58],
      skull: [0.52, 0.52, 0.44],
      muzzle: [0.28, 0.28, 0.2],
      drop: [0.06, 0.1],
      noseColor: '#f0a898',
      neck: { from: [0.6, 0.34], widths: [0.5, 0.46] },
      eye: { size: 0.1, up: 0.08, ahead: 0.12, turn: 35 },
    },
    tail: '0.68,-0.42,0.05 0.6,-0.54,0.04 0.5,-0.54,0.09',
    tuft: earth.deep,
    onBody: spine('0.8,-0.32,0.12,0.06 0.88,0,0.12,0.22 0.92,0.3,0.12,0.26 0.82,0.52,0.12,0.1', earth.deep, {
      sides: 4,
    }),
    onHead: join(
      limb('0.11,0.45,0.9,0.1 0.2,0.5,0.97,0.09 0.22,0.68,0.97,0', cloud.light, { sides: 4 }).both(),
      pointedEar(0.2, 0.22, '#a0735a', '#f0a898').turnZ(-25).move(0.18, 0.78, 0.5).both(),
    ),
  }),
  // With no `hooves` given, the feet take the coat's colour as well.
  qk_polarbear: () => ({
    coat: cloud.light,
    torso: { y: 0.64, length: 1.25, width: 0.74, height: 0.66, rump: 1.02, rumpUp: 0.02 },
    legs: { hip: 0.42, width: 0.25, apart: 0.42, front: 0.38, back: -0.38, foot: 'paw', roll: 3 },
    head: {
      at: [0.88, 0.74],
      skull: [0.52, 0.48, 0.46],
      muzzle: [0.28, 0.24, 0.18],
      muzzleColor: cloud.shine,
      noseColor: ash.dark,
      neck: { from: [0.66, 0.4], widths: [0.44, 0.42] },
      eye: { size: 0.08, up: 0.08, ahead: 0.06, turn: 60 },
    },
    tail: '0.78,-0.58,0.18 0.74,-0.7,0.08',
    onHead: roundEar(0.17, cloud.light, stone.mid).move(0.19, 1.04, 0.66).both(),
  }),
  // `colors` replaces the coat-coloured legs that `beast` would set, because it spreads the row's
  // legs last. The eye patches belong to the head's own numbers, so a lone head has them too,
  // which `paint` could not give it.
  qk_panda: () => ({
    coat: cloud.light,
    torso: { y: 0.58, length: 1.0, width: 0.76, height: 0.7 },
    legs: {
      roll: 3,
      hip: 0.36,
      width: 0.25,
      apart: 0.44,
      front: 0.3,
      back: -0.3,
      foot: 'paw',
      colors: [ash.mid, ash.mid, ash.mid],
    },
    head: {
      at: [0.88, 0.56],
      skull: [0.66, 0.58, 0.52],
      muzzle: [0.26, 0.22, 0.1],
      noseColor: ash.mid,
      neck: { from: [0.62, 0.3], widths: [0.44, 0.48] },
      eye: { size: 0.1, up: 0.08, ahead: 0.06, turn: 60, patch: ash.mid },
    },
    tail: '0.7,-0.46,0.18 0.68,-0.58,0.1',
    onHead: roundEar(0.22, ash.mid).move(0.24, 1.08, 0.5).both(),
    // A dark band over the shoulders that meets the front legs at z 0.3. The neck starts at z 0.3
    // too, so without the test for the body joint its root would be darkened as well.
    paint: ([, y, z], _, { joint }) => (joint === 'body' && z > 0.1 && z < 0.35 && y > 0 ? ash.mid : undefined),
  }),
  // The forelegs have their own hip at 0.84 against 0.4 behind, and chestUp and rumpUp tilt the
  // back to match. Changing one without the other would part the shoulders from the arms.
  qk_gorilla: () => ({
    coat: '#7f7aa6',
    hooves: '#4b4564',
    torso: {
      y: 0.74,
      length: 0.84,
      width: 0.7,
      height: 0.6,
      chest: 1.25,
      rump: 0.84,
      chestUp: 0.14,
      rumpUp: -0.14,
    },
    legs: {
      hip: 0.4,
      width: 0.24,
      apart: 0.56,
      front: 0.3,
      back: -0.24,
      foot: 'paw',
      roll: 3,
      fore: { hip: 0.84, width: 0.27, thigh: 1.5, foot: 'hoof' },
      swing: 22,
    },
    head: {
      at: [1.2, 0.5],
      skull: [0.58, 0.6, 0.42],
      muzzle: [0.4, 0.26, 0.1],
      drop: [0.12, 0.14],
      muzzleColor: '#f0c8ac',
      faceColor: '#d9a488',
      neck: { from: [0.9, 0.24], widths: [0.56, 0.46] },
      eye: { size: 0.13, up: 0.04, ahead: 0.1, turn: 64 },
    },
    tail: '0.6,-0.34,0.1 0.58,-0.4,0.04',
    onHead: join(
      // The crest of an old male.
      spine('1.4,0.6,0.24,0.14 1.49,0.46,0.3,0.18 1.36,0.28,0.3,0.2', '#7f7aa6', { sides: 5 }),
      ball(0.06, 0.05, 0.05, plum.mid, 'gem').move(0.06, 1.12, 0.8).both(),
      roundEar(0.16, '#d9ac94').move(0.3, 1.2, 0.46).both(),
    ),
    // The pale back: `up` above 0.4 takes in surfaces tilted up to about 66 degrees from level,
    // and z below 0.2 stops short of the shoulders.
    paint: ([, , z], [, up], { joint }) => (joint === 'body' && up > 0.4 && z < 0.2 ? steel.light : undefined),
  }),
};
