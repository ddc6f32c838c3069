// Birds on long legs.

import { palette } from '../../../palette';
import { fin, spine } from '../../kit/bodyParts';
import type { Figure, Model } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { bareHead, eyes, ringedEyes } from '../../kit/fourLegged';
import { join, type Shape } from '../../kit/shape';
import { bird, gaits, smallHead, wingOf } from './rig';

/**
 * Builds three birds whose hips stand above 0.35, the height over which the shared rig swings a
 * leg whole round the hip instead of lifting it. Each build function gives bird() the head and
 * neck as one stiff shape that turns round neckAt, and the table calls the head functions again
 * for a head without its neck. The lowest neck point lies inside the body, which keeps the joint
 * covered as the neck turns.
 */
const { ash, gold, cloud, wood, earth, plum, pink, coral, steel } = palette;
const ostrichSkin = '#eaa994';

export const tall: readonly Model[] = [
  { key: 'qk_flamingo', build: flamingo, head: () => bareHead(flamingoHead(), [1.48, 0.31], 0.18) },
  { key: 'qk_ostrich', build: ostrich, head: () => bareHead(ostrichHead(), [1.54, 0.43], 0.24) },
  { key: 'qk_emu', build: emu, head: () => bareHead(emuHead(), [1.4, 0.43], 0.22) },
];

/**
 * The neck bends forward, back and forward again, so the head ends only 0.31 - 0.2 = 0.11 in front
 * of neckAt. When the idle clip turns it by up to 32 degrees, it therefore stays nearly above the
 * joint.
 */
function flamingo(): Figure {
  return bird({
    gait: gaits.strolls,
    body: spine('0.84,-0.4,0.06,0.05 0.82,-0.24,0.26,0.2 0.8,0,0.38,0.34 0.86,0.18,0.24,0.26', pink.light),
    head: join(
      spine('0.82,0.14,0.22 0.96,0.34,0.13 1.14,0.32,0.11 1.3,0.2,0.11 1.46,0.24,0.12', pink.light, { sides: 7 }),
      flamingoHead(),
    ),
    neckAt: [0, 0.86, 0.2],
    wing: wingOf(0.5, 0.28, [pink.mid, coral.mid]),
    hang: 4,
    wingAt: [0.17, 0.86, 0.1],
    leg: { hip: [0.08, 0.72, -0.02], width: 0.05, color: pink.mid },
  });
}

/**
 * Three bill points make two sections, so the first colour covers the root and the second the tip
 * that bends down.
 */
function flamingoHead(): Shape {
  return join(
    smallHead(1.48, 0.31, 0.2, pink.light),
    spine('1.46,0.42,0.13,0.13 1.4,0.54,0.1,0.11 1.28,0.57,0.02,0.03', [cloud.light, ash.mid], { sides: 6 }),
    eyes(0.075, 1.51, 0.36, 0.07, plum.deep, 30),
  );
}

function ostrich(): Figure {
  const plumage = '#4c4656';
  return bird({
    gait: gaits.runs,
    body: join(
      spine('0.84,-0.4,0.3,0.3 0.82,-0.2,0.58,0.5 0.8,0.06,0.6,0.54 0.82,0.3,0.34,0.34', plumage),
      ball(0.34, 0.3, 0.32, cloud.light, 'rough').move(0, 0.92, -0.46),
    ),
    head: join(
      spine('0.8,0.2,0.24 1.0,0.36,0.14 1.3,0.38,0.11 1.5,0.4,0.12', ostrichSkin, { sides: 7 }),
      ostrichHead(),
    ),
    neckAt: [0, 0.84, 0.26],
    wing: wingOf(0.54, 0.4, [plumage, cloud.light]),
    wingAt: [0.26, 0.8, 0.14],
    leg: { hip: [0.13, 0.62, 0], width: 0.08, color: ostrichSkin },
  });
}

function ostrichHead(): Shape {
  return join(
    smallHead(1.54, 0.43, 0.26, ostrichSkin),
    spine('1.52,0.54,0.16,0.1 1.5,0.7,0.06,0.03', gold.mid, { sides: 6 }),
    eyes(0.1, 1.59, 0.48, 0.1, plum.deep, 30),
  );
}

/**
 * The tail fin is drawn upright and then turned past the horizontal: turnX(-140) takes its length
 * of 0.3 to about 0.19 back and 0.23 down, so it droops behind the rump.
 */
function emu(): Figure {
  return bird({
    gait: gaits.runs,
    body: join(
      spine('0.58,-0.48,0.2,0.2 0.74,-0.26,0.54,0.48 0.76,0.04,0.58,0.52 0.82,0.28,0.32,0.34', earth.mid),
      fin('-0.2,0 0.2,0 0.14,0.3 0,0.2 -0.14,0.3', [0, 0.1], 0.1, earth.dark).turnX(-140).move(0, 0.72, -0.36),
    ),
    head: join(
      spine('0.78,0.18,0.28 0.98,0.34,0.18 1.2,0.38,0.14 1.36,0.4,0.14', [earth.mid, steel.mid, steel.mid], {
        sides: 7,
      }),
      emuHead(),
    ),
    neckAt: [0, 0.82, 0.24],
    wing: wingOf(0.5, 0.4, [earth.mid, earth.dark]),
    hang: 16,
    wingAt: [0.25, 0.72, 0.14],
    leg: { hip: [0.13, 0.56, 0], width: 0.08, color: ash.shine },
  });
}

function emuHead(): Shape {
  return join(
    smallHead(1.4, 0.43, 0.24, wood.deep),
    spine('1.38,0.54,0.13,0.1 1.34,0.7,0.04,0.03', ash.light, { sides: 6 }),
    ringedEyes(0.09, 1.44, 0.48, 0.1, palette.orange.mid, 30),
  );
}
