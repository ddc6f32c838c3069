// Heads of animals that have no model, or whose model has no neck.

import { palette } from '../palette';
import { furryHead } from './families/furryAnimals/furry';
import { cheeks, smile } from './families/furryAnimals/parts';
import { fin, limb, spine } from './kit/bodyParts';
import { ball } from './kit/forms';
import { bareHead, eyes, pointedEar, roundEar } from './kit/fourLegged';
import { join, type Shape } from './kit/shape';

/**
 * The colour mouse is renamed because a function here bears that name.
 */
const { ash, cloud, earth, leaf, mouse: grey, orange, pink, plum, sand, stone, wood, yellow } = palette;

/**
 * Holds the makers, not finished heads: a head is built anew at each call, and an unlisted name
 * gives undefined.
 */
export const otherHeads: Readonly<Record<string, () => Shape>> = {
  bear,
  chick,
  frog,
  hamster,
  mole,
  monkey,
  mouse,
  squirrel,
};

function bear(): Shape {
  // The nose names no colour here, unlike the mouse's pink one, and so leaves it to furryHead.
  return furryHead({
    coat: wood.mid,
    head: { at: [0, 0], skull: [0.56, 0.5, 0.44], muzzle: [0.28, 0.22, 0.12], muzzleColor: sand.light },
    eye: [0.095, 0.06, 56],
    nose: [0.13],
    ear: roundEar(0.18, wood.mid, sand.mid),
    earAt: [0.2, 0.17, -0.04],
  });
}

function monkey(): Shape {
  return furryHead({
    coat: earth.dark,
    head: { at: [0, 0], skull: [0.5, 0.48, 0.42], muzzle: [0.34, 0.22, 0.08], muzzleColor: sand.light },
    // Only the front below 0.16 is light: a place at y 0.1 and z 0.2 gives sand.light, while at y
    // 0.2 the answer is undefined.
    markings: ([, y, z]) => (z > 0.1 && y < 0.16 ? sand.light : undefined),
    eye: [0.1, 0.05, 58],
    ear: roundEar(0.22, earth.dark, sand.light),
    earAt: [0.27, -0.02, -0.02],
    // The small ball is moved aside before both() mirrors it, which gives one at x 0.04 and one at
    // -0.04. Mirrored first, the two would lie in one place.
    face: () =>
      join(smile(0.24, -0.1, 0.285), ball(0.05, 0.04, 0.04, earth.deep, 'gem').move(0.04, 0.01, 0.275).both()),
  });
}

/** All ears. */
function mouse(): Shape {
  return furryHead({
    coat: grey.mid,
    head: { at: [0, 0], skull: [0.52, 0.46, 0.4], muzzle: [0.22, 0.17, 0.13], muzzleColor: grey.shine },
    eye: [0.1, 0.04, 56],
    nose: [0.11, pink.mid],
    // Turned aside, to be seen from there, too.
    ear: roundEar(0.32, grey.mid, pink.light).turnY(24),
    earAt: [0.23, 0.14, -0.06],
  });
}

/** Full cheeks on both sides. */
function hamster(): Shape {
  // Cheeks and muzzle share cloud.light; change them together, or they no longer look like one
  // patch.
  return furryHead({
    coat: orange.light,
    head: { at: [0, 0], skull: [0.7, 0.46, 0.42], muzzle: [0.34, 0.2, 0.06], muzzleColor: cloud.light },
    markings: cheeks(cloud.light),
    eye: [0.1, 0.05, 58],
    nose: [0.09, pink.mid],
    ear: roundEar(0.14, orange.light, pink.light),
    earAt: [0.2, 0.17, -0.04],
  });
}

/** Pointed ears and full cheeks. */
function squirrel(): Shape {
  // The ear is turned while still at its own origin, apart from earAt. As positive degrees tilt
  // the top to -x, -12 leans it to +x.
  return furryHead({
    coat: orange.dark,
    head: { at: [0, 0], skull: [0.5, 0.44, 0.4], muzzle: [0.22, 0.16, 0.08], muzzleColor: sand.shine },
    eye: [0.105, 0.05, 54],
    nose: [0.09],
    ear: pointedEar(0.2, 0.24, orange.dark, orange.deep).turnZ(-12),
    earAt: [0.15, 0.15, -0.03],
    markings: cheeks(sand.shine),
  });
}

/** A long pink nose, and hardly any eyes. */
function mole(): Shape {
  return furryHead({
    coat: stone.dark,
    head: { at: [0, 0], skull: [0.52, 0.46, 0.42], muzzle: [0.24, 0.19, 0.16], muzzleColor: pink.light },
    eye: [0.08, 0.06, 54],
    nose: [0.15, pink.mid],
    ear: roundEar(0.1, stone.dark),
    earAt: [0.23, 0.1, -0.06],
  });
}

function chick(): Shape {
  // Built by hand instead of by furryHead. The fin is tilted back first and lifted afterwards; the
  // other way round, the turn about the origin would also carry it some 0.05 backwards.
  const head = join(
    ball(0.5, 0.48, 0.48, yellow.light),
    eyes(0.14, 0.05, 0.185, 0.1, plum.deep, 50),
    spine('-0.03,0.2,0.16,0.13 -0.05,0.36,0.02', orange.mid, { sides: 5 }),
    fin('-0.03,-0.04 0.03,-0.04 0.1,0.1 0.02,0.06 -0.02,0.14 -0.04,0.06 -0.12,0.08', [0, 0], 0.08, yellow.mid)
      .turnX(-12)
      .move(0, 0.25, 0),
  );
  return bareHead(head, [0, 0], 0.48);
}

function frog(): Shape {
  const skin = '#35a862';
  const skull = spine('0,-0.24,0.4,0.3 0,-0.1,0.62,0.44 0,0.14,0.66,0.4 -0.03,0.3,0.4,0.22', skin);
  // Only the skull is painted, before the rest is joined to it: faces that look more than about
  // 14.5 degrees below level turn yellow, and the others keep the skin colour.
  const head = join(
    skull.paint((_, [, up]) => (up < -0.25 ? yellow.shine : undefined)),
    ball(0.24, 0.24, 0.22, skin, 'rough').move(0.18, 0.2, 0.04).both(),
    eyes(0.2, 0.24, 0.12, 0.16, plum.deep, 62),
    limb('0.29,0.02,0.17,0.03 0.19,-0.04,0.29,0.04 -0.19,-0.04,0.29,0.04 -0.29,0.02,0.17,0.03', leaf.deep, {
      sides: 4,
    }),
    ball(0.03, 0.03, 0.03, ash.mid, 'gem').move(0.05, 0.05, 0.31).both(),
  );
  return bareHead(head, [0, 0], 0.44);
}
