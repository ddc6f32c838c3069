// The heroine as a diver, with mask and flippers. The game shows its 3D swimmer 0.395 times as large and back to front.

import { palette } from '../../../palette';
import { bothOn, fin, pair, spine } from '../../kit/bodyParts';
import { type Figure, type Model, type Pose, swing } from '../../kit/figure';
import { ball, box, leaf, turned } from '../../kit/forms';
import { withoutHidden } from '../../kit/hidden';
import { join, type Shape, type Vec3 } from '../../kit/shape';

const { green, orange, plum, red, skin, steel, violet, water, wood, yellow } = palette;

/**
 * About 2.53, the inverse of the game's factor, so the two cancel and the body can be measured
 * below in its final units.
 */
const size = 1 / 0.395;

/**
 * These points are in the small measure with the diver looking to +z; scale and half turn come at
 * the end of buildDiver.
 */
const head: Vec3 = [0, 0.12, 0.42];
/**
 * Hip, ankle and shoulder each place a limb and its joint, so a limb can't drift from the point it
 * turns about. They give one side; the other has x negated.
 */
const hip: Vec3 = [0.07, 0, -0.2];
const ankle: Vec3 = [0.08, 0, -0.56];
const shoulder: Vec3 = [0.13, 0.03, 0.16];
const neck: Vec3 = [0, 0.1, 0.2];

function diverHead(): Shape {
  // Hair stays behind the face down to y -0.16, and above 0.12 it covers the front too. The test
  // is made before the hair is moved, so its limits are in the ball's own measure.
  const hair = ball(0.5, 0.46, 0.46, wood.dark).filter(([, y, z]) => (z < 0.05 && y > -0.16) || y > 0.12);
  const sprout = leaf(0.26, 0.15, green.mid, { fold: 0.1, droop: 0.3, under: green.dark }).turnX(-35);
  // The face ball loses its upper back, which the hair covers; their limits overlap, so no hole
  // shows between them. The glass is set further forward than the mask's frame, and the snorkel is
  // on one side, as it has no mirrored copy.
  return join(
    ball(0.44, 0.4, 0.42, skin.light, 'rough').filter(([, y, z]) => z > -0.02 || y < -0.1),
    hair.move(0, 0.03, -0.03),
    sprout.turnY(75).move(0, 0.24, -0.04).both(),
    turned('0.25,0 0.275,0.02 0.275,0.05 0.25,0.07', plum.mid, 7).move(0, 0.0, -0.01),
    box(0.32, 0.15, 0.08, yellow.mid).move(0, -0.03, 0.18),
    box(0.26, 0.1, 0.04, water.light).move(0, 0, 0.22),
    spine('-0.1,0.1,0.05 0.34,-0.06,0.05 0.42,-0.09,0.05', [steel.mid, red.mid], {
      sides: 4,
    }).move(0.25, 0, 0),
  );
}

/**
 * The angles that depend on power fade with it: at 0 just the fixed pose is left, with the head at
 * -6 and the arms at 14 and 12 degrees.
 */
function swimming(part: number, power: number): Readonly<Record<string, Pose>> {
  const kick = swing(part) * power;
  // The same beat, shifted by 0.2, so that feet and arms don't reach their ends together with the
  // legs.
  const follow = swing(part, 0.2) * power;
  // Left and right legs get opposite signs and kick in turn. At power 20 the feet turn up to 26
  // degrees on top of the leg's 20, while the body rolls by no more than 5.
  return {
    body: { turn: [0, 0, swing(part, 0.1) * 0.25 * power] },
    head: { turn: [-6, swing(part) * 0.3 * power, 0] },
    leftLeg: { turn: [kick, 0, 0] },
    rightLeg: { turn: [-kick, 0, 0] },
    leftFoot: { turn: [follow * 1.3, 0, 0] },
    rightFoot: { turn: [-follow * 1.3, 0, 0] },
    leftArm: { turn: [kick * 0.5, -14 - follow, 12] },
    rightArm: { turn: [-kick * 0.5, 14 - follow, -12] },
    scarf: { turn: [8 + swing(part, 0.3) * power * 0.8, swing(part, 0.1) * power, 0] },
    scarfEnd: { turn: [swing(part, 0.55) * power, swing(part, 0.35) * power * 1.4, 0] },
  };
}

function buildDiver(): Figure {
  // Two quarter turns lay the cloth flat and point it backwards. It starts at z 0.16, so its fold,
  // drawn at 0.22, comes to -0.06.
  const scarf = fin(
    '0,-0.05 0.22,-0.05 0.46,-0.08 0.42,0 0.46,0.08 0.22,0.05 0,0.05',
    [0.22, 0],
    0.04,
    yellow.light,
    yellow.mid,
  )
    .turnX(90)
    .turnY(90)
    .move(0.03, 0.16, 0.16);
  // The scarf is divided at z -0.06, right on its fold and on the joint scarfEnd, so it bends
  // where the cloth has points to bend. Each piece is given its joint before the join, while it
  // can still be told apart.
  const shape = join(
    spine(
      '0,-0.26,0.16,0.12 0,-0.16,0.25,0.18 0.01,0.04,0.25,0.2 0.03,0.2,0.24,0.18 0.05,0.26,0.12,0.1',
      [violet.dark, violet.mid, violet.mid, violet.light],
      { sides: 6 },
    ).on('body'),
    turned('0.11,0 0.15,0.05 0.11,0.1', yellow.mid, 6).turnX(70).move(0, 0.08, 0.2).on('body'),
    scarf.bending(([, , z]) => (z > -0.06 ? 'scarf' : 'scarfEnd')),
    diverHead()
      .move(...head)
      .on('head'),
    bothOn(
      'Arm',
      spine('0,0.04,0.09 0,-0.12,0.08 -0.01,-0.2,0.08 -0.02,-0.28,0.09', [violet.mid, skin.mid, skin.light], {
        sides: 4,
      })
        .turnY(-28)
        .move(...shoulder),
    ),
    bothOn('Leg', spine('0,0.04,0.11 0,-0.16,0.1 0,-0.36,0.08', [violet.mid, skin.mid], { sides: 4 }).move(...hip)),
    bothOn(
      'Foot',
      fin('0.05,0.06 -0.05,0.06 -0.12,-0.36 0,-0.3 0.12,-0.36', [0, -0.14], 0.07, orange.mid, orange.dark)
        .turnX(90)
        .move(...ankle),
    ),
  );
  // The right foot is mirrored by hand, because a foot hangs on the leg of its own side and not on
  // the body.
  const joints: Figure['joints'] = {
    body: { at: [0, 0, 0] },
    head: { at: [0, 0.08, 0.24], parent: 'body' },
    scarf: { at: neck, parent: 'body' },
    scarfEnd: { at: [0.03, 0.16, -0.06], parent: 'scarf' },
    ...pair('Arm', shoulder),
    ...pair('Leg', hip),
    leftFoot: { at: ankle, parent: 'leftLeg' },
    rightFoot: { at: [-ankle[0], ankle[1], ankle[2]], parent: 'rightLeg' },
  };
  // Shape and joints must go through the same change. A half turn about y negates x and z and
  // keeps y, so the ankle (0.08, 0, -0.56) becomes about (-0.2, 0, 1.42). If one were changed
  // without the other, limbs would turn about points outside the body.
  return {
    shape: withoutHidden(shape).scale(size).turnY(180),
    joints: Object.fromEntries(
      Object.entries(joints).map(
        ([
          name,
          {
            at: [x, y, z],
            parent,
          },
        ]) => [name, { at: [-size * x, size * y, -size * z] as const, parent }],
      ),
    ),
    clips: [{ name: 'Move', seconds: 1, keys: 5, pose: part => swimming(part, 20) }],
  };
}

export const diver: Model = { key: 'fish', build: buildDiver };
