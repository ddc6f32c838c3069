// Frog, cobra, squid, seahorse and the two that shuffle on their flippers: each moves in its own way.

import { type Color, palette } from '../../../palette';
import { bothOn, fin, limb, pair, spine } from '../../kit/bodyParts';
import { type Figure, hop, type Model, type Pose, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import { bareHead, eyes } from '../../kit/fourLegged';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape, type Vec3 } from '../../kit/shape';
import { walker } from '../../kit/walker';

/**
 * Builds six animals whose movements have too little in common for one set of clips. Sea lion and
 * walrus share `shuffler`; the other four write their own joints and clips. In each, parts are
 * modelled in place, tied to a joint by name with `on`, `bending` or `bothOn`, and then joined,
 * and the clips turn those joints by the same names. Joint positions are written by hand beside
 * the shapes, so moving a part means moving its joint too.
 */
const { orange, red, plum, coral, sand, yellow, pink, gold, wood } = palette;
const skins = { sealion: '#9c7a6c', walrus: '#a8705c' };

interface Shuffler {
  skin: Color;
  /** The trunk from the tail to the neck. */
  trunk: string;
  head: Shape;
  neckAt: Vec3;
  seconds: number;
}

/**
 * Trunk and tail fin are one piece that bends at z = -0.5, where the tail joint sits; a trunk must
 * therefore reach behind that. `bothOn` and `pair` have to get the same word, and the clips
 * address the two sides as leftFlipper and rightFlipper.
 */
function shuffler({ skin, trunk, head, neckAt, seconds }: Shuffler): Figure {
  const shoulder: Vec3 = [0.22, 0.314, 0.22];
  // Its root is at the origin while it is turned, and the last move puts that root on the
  // shoulder, the very point the joint uses.
  const flipper = fin('0,0.1 -0.1,-0.06 -0.14,-0.34 0.1,-0.32 0.12,-0.04', [0, -0.12], 0.1, skin)
    .turnY(70)
    .turnZ(32)
    .move(...shoulder);
  const tail = fin('0,0.12 -0.1,0.06 -0.26,-0.26 -0.04,-0.16 0.04,-0.16 0.26,-0.26 0.1,0.06', [0, -0.04], 0.08, skin)
    .turnX(90)
    .move(0, 0.06, -0.8);
  const parts = join(
    join(spine(trunk, skin), tail).bending(([, , z]) => (z > -0.5 ? 'body' : 'tail')),
    head.on('head'),
    bothOn('Flipper', flipper),
  );
  const joints: Figure['joints'] = {
    body: { at: [0, 0.06, -0.4] },
    head: { at: neckAt, parent: 'body' },
    tail: { at: [0, 0.1, -0.5], parent: 'body' },
    ...pair('Flipper', shoulder),
  };
  return walker(parts, joints, [
    {
      name: 'walk',
      seconds,
      // The body pivots low and far back, so its negative turn lifts the chest. The tail hangs on
      // the body and turns by the same 7 degrees the other way, which cancels the tilt and keeps
      // it along the ground. The head nods back a little later. Both flippers get the same turn,
      // for they push together and not by turns.
      pose: part => ({
        body: { turn: [-hop(part) * 7, 0, swing(part, 0.25) * 2] },
        head: { turn: [hop(part, 0.1) * 9, 0, 0] },
        tail: { turn: [hop(part) * 7, swing(part) * 10, 0] },
        leftFlipper: { turn: [-swing(part, 0.25) * 20, 0, 0] },
        rightFlipper: { turn: [-swing(part, 0.25) * 20, 0, 0] },
      }),
    },
    {
      name: 'idle',
      seconds: 3,
      // The tail sways at double pace, two sways to one look around of the head.
      pose: part => ({
        head: { turn: [-hop(part) * 14, swing(part) * 24, 0] },
        tail: { turn: [0, swing(part * 2) * 8, 0] },
      }),
    },
  ]);
}

function sealion(): Figure {
  const skin = skins.sealion;
  // Each trunk point starts with its height and its z: the tail begins at 0.07 above the ground
  // and 0.84 behind the middle, and the neck ends at 0.8 and 0.3, inside the head.
  return shuffler({
    skin,
    trunk:
      '0.07,-0.84,0.1,0.08 0.14,-0.6,0.26,0.24 0.26,-0.2,0.5,0.48 0.38,0.12,0.5,0.5 0.6,0.26,0.34,0.34 0.8,0.3,0.26,0.26',
    head: sealionHead(),
    neckAt: [0, 0.74, 0.28],
    seconds: 0.9,
  });
}

function sealionHead(): Shape {
  const skin = skins.sealion;
  // This first ball's y and z, 0.92 and 0.36, come back in the list at the end and must stay in
  // step with it.
  return join(
    ball(0.38, 0.34, 0.42, skin).move(0, 0.92, 0.36),
    ball(0.24, 0.18, 0.2, wood.light, 'rough').move(0, 0.87, 0.54),
    ball(0.1, 0.07, 0.07, plum.deep, 'rough').move(0, 0.92, 0.635),
    fin('0,0.04 0,-0.04 0.1,-0.06', [0.03, -0.02], 0.03, skin).turnY(40).move(0.17, 0.92, 0.3).both(),
    eyes(0.14, 0.98, 0.46, 0.1, plum.deep, 40),
  );
}

function walrus(): Figure {
  const skin = skins.walrus;
  return shuffler({
    skin,
    trunk: '0.08,-0.84,0.14,0.1 0.2,-0.6,0.44,0.34 0.34,-0.2,0.74,0.64 0.42,0.12,0.72,0.66 0.62,0.28,0.5,0.48',
    head: walrusHead(),
    neckAt: [0, 0.6, 0.28],
    seconds: 1.2,
  });
}

function walrusHead(): Shape {
  // A spine runs along the middle, at x = 0, so the tusk is moved out by 0.1 before `both` makes
  // the pair.
  const tusk = spine('0.58,0.62,0.08 0.4,0.66,0.07 0.2,0.62,0.02', sand.shine, { sides: 5 }).move(0.1, 0, 0);
  const skin = skins.walrus;
  return join(
    ball(0.54, 0.46, 0.5, skin).move(0, 0.76, 0.4),
    ball(0.26, 0.22, 0.22, coral.shine, 'rough').move(0.1, 0.66, 0.6).both(),
    ball(0.12, 0.08, 0.08, plum.deep, 'rough').move(0, 0.77, 0.65),
    tusk.both(),
    eyes(0.19, 0.85, 0.55, 0.09, plum.deep, 40),
  );
}

function frog(): Figure {
  const skin = '#35a862';
  // Drawn upright and then laid flat with the toes to +z. The filter must come before the turn:
  // faces with a normal towards -z are the ones that will look up, and those resting on the ground
  // are dropped.
  const toes = (size: number): Shape =>
    fin('0,-0.3 0.5,0.6 0.12,0.4 0,0.8 -0.12,0.4 -0.5,0.6', [0, 0], 0.6, orange.mid)
      .filter((_, normal) => normal[2] < 0)
      .turnX(90)
      .scale(size);
  const body = join(
    spine('0.14,-0.36,0.2,0.16 0.2,-0.16,0.5,0.36 0.28,0.1,0.6,0.42 0.34,0.3,0.5,0.34 0.32,0.46,0.26,0.18', skin).paint(
      (_, [, ny]) => (ny < -0.25 ? yellow.shine : undefined),
    ),
    ball(0.22, 0.22, 0.2, skin, 'rough').move(0.17, 0.5, 0.24).both(),
    eyes(0.21, 0.52, 0.3, 0.17, plum.deep, 45),
  );
  // Thigh, shin and toes share one joint, so the leg swings as a whole; the toes are set at y = 0
  // under the end of the limb.
  const leg = join(
    ball(0.22, 0.3, 0.48, skin, 'rough').turnX(-14).move(0.28, 0.15, -0.14),
    limb('0.28,0.12,-0.2,0.14 0.34,0.06,0.02,0.1', skin, { sides: 5 }),
    toes(0.26).move(0.34, 0, 0.06),
  );
  const arm = join(limb('0.2,0.24,0.2,0.13 0.3,0.02,0.28,0.09', skin, { sides: 5 }), toes(0.16).move(0.31, 0, 0.32));
  const joints: Figure['joints'] = {
    body: { at: [0, 0.2, -0.2] },
    ...pair('Leg', [0.24, 0.2, -0.2]),
    ...pair('Arm', [0.2, 0.2, 0.2]),
  };
  return walker(join(body.on('body'), bothOn('Leg', leg), bothOn('Arm', arm)), joints, [
    {
      name: 'hop',
      seconds: 0.9,
      // One value drives everything, so the push stays in time: at a leap of 1 the body tips up by
      // 14 degrees while legs and arms sweep back by 44 and 34. Left and right share a pose, as a
      // frog leaps with both legs at once.
      pose: part => {
        const leap = hop(part);
        const [legs, arms]: [Pose, Pose] = [{ turn: [leap * 44, 0, 0] }, { turn: [leap * 34, 0, 0] }];
        return { body: { turn: [-leap * 14, 0, 0] }, leftLeg: legs, rightLeg: legs, leftArm: arms, rightArm: arms };
      },
    },
    { name: 'idle', seconds: 2, pose: part => ({ body: { turn: [-hop(part, 0, 2) * 3, 0, 0] } }) },
  ]);
}

function cobra(): Figure {
  const skin = '#d0923e';
  const band = wood.mid;
  // These are the z values of the joints front, middle and tail below; change them in both places.
  const bends = [-0.2, -0.58, -0.96] as const;
  // In order from front to back, because the number of bends passed is used as the index. z = -0.7
  // lies behind -0.2 and -0.58, so it gets index 2, middle. The count runs from 0 to 3, so the
  // fallback is not reached.
  const joints = ['body', 'front', 'middle', 'tail'] as const;
  // The coils hang on one another, front to tail, so their turns add up towards the end. Each
  // starts a quarter cycle after the one before it and swings wider (12, 20, 26), which sends a
  // wave down the body. The head has no joint of its own: face, tongue and eyes move with the
  // hood.
  return {
    shape: withoutHidden(
      join(
        limb(
          '-0.04,0.03,-1.2,0.03 0.14,0.08,-1.04,0.14 0.14,0.1,-0.88,0.19 -0.1,0.11,-0.66,0.23 -0.14,0.12,-0.5,0.24 0.1,0.12,-0.28,0.25 0.12,0.13,-0.12,0.26 0,0.18,0.04,0.26 0,0.34,0.03,0.18',
          [skin, skin, band, skin, band, skin, band, skin],
          { sides: 6 },
        ).bending(([, , z]) => joints[bends.filter(bend => z < bend).length] ?? 'tail'),
        join(
          spine(
            '0.2,0.1,0.24,0.2 0.36,0.06,0.52,0.18 0.5,0.02,0.76,0.17 0.64,-0.01,0.84,0.16 0.8,-0.02,0.6,0.17 0.96,0.02,0.24,0.18',
            skin,
            { sides: 6 },
          ).paint(([x, y], [, , nz]) => {
            // The edge is tested first, so the darker stripe stops at the band: at x = 0.3 the
            // colour is the band's at any height, at x = 0 it is sand.mid for y = 0.57 and
            // sand.shine for 0.8.
            if (nz > 0.5) return Math.abs(x) > 0.2 ? band : y > 0.5 && y < 0.64 ? sand.mid : sand.shine;
            // Sides and back keep the skin given to the spine.
            return undefined;
          }),
          spine('0.92,-0.1,0.2,0.16 0.98,0.04,0.36,0.26 0.95,0.22,0.32,0.2 0.91,0.36,0.18,0.1', skin, { sides: 7 }),
          fin('0,0 0.07,0.22 0,0.13 -0.07,0.22', [0, 0.06], 0.03, red.mid).turnX(100).move(0, 0.9, 0.32),
          eyes(0.14, 1.02, 0.19, 0.13, plum.deep, 45),
        ).on('hood'),
      ),
    ),
    joints: {
      body: { at: [0, 0.08, 0] },
      hood: { at: [0, 0.24, 0.08], parent: 'body' },
      front: { at: [0.11, 0.1, -0.2], parent: 'body' },
      middle: { at: [-0.12, 0.09, -0.58], parent: 'front' },
      tail: { at: [0.14, 0.07, -0.96], parent: 'middle' },
    },
    clips: [
      {
        name: 'slither',
        seconds: 1.1,
        pose: part => ({
          hood: { turn: [swing(part * 2) * 3, swing(part, 0.5) * 6, swing(part) * 5] },
          front: { turn: [0, swing(part) * 12, 0] },
          middle: { turn: [0, swing(part, 0.25) * 20, 0] },
          tail: { turn: [0, swing(part, 0.5) * 26, 0] },
        }),
      },
      { name: 'idle', seconds: 3, pose: part => ({ hood: { turn: [0, swing(part, 0.25) * 10, swing(part) * 9] } }) },
    ],
  };
}

function squid(): Figure {
  const skin = '#f0788c';
  const tilt = 24;
  const lift = 0.484;
  const arm = limb('0.1,0,0.28,0.11 0.22,0,0.52,0.08 0.2,0,0.76,0.03', coral.light, { sides: 4 });
  // Everything is modelled around a level body at y = 0, then tipped and lifted by this one step,
  // so the parts keep their fit. The head end dips and the rear rises.
  const placed = (shape: Shape): Shape => shape.turnX(tilt).move(0, lift, 0);
  const wing = fin('0,-0.2 0.24,-0.02 0,0.2', [0.06, 0], 0.06, pink.light).turnX(90).move(0.1, 0, -0.58);
  // The joints are not passed through `placed`; their offsets already allow for the tilt. An arm
  // root at z = 0.28 ends near lift - 0.11 and z = 0.26, close to the joint at lift - 0.1. Another
  // `tilt` needs new offsets here. The six arms stand 60 degrees apart: 30, 90 and 150 form the
  // upper group, 210, 270 and 330 the lower.
  return {
    shape: withoutHidden(
      join(
        placed(
          join(
            spine('0,-0.86,0.02 0,-0.6,0.24 0,-0.3,0.36 0,-0.02,0.38 0,0.04,0.26 0,0.2,0.34 0,0.34,0.22', [
              skin,
              skin,
              skin,
              skin,
              coral.light,
              coral.light,
            ]),
            eyes(0.16, 0.04, 0.18, 0.17, plum.deep, 20),
          ),
        ).on('body'),
        bothOn('Wing', placed(wing)),
        placed(repeat(3, i => arm.turnZ(30 + i * 60))).on('upper'),
        placed(repeat(3, i => arm.turnZ(210 + i * 60))).on('lower'),
      ),
    ),
    joints: {
      body: { at: [0, lift, 0] },
      upper: { at: [0, lift - 0.1, 0.26], parent: 'body' },
      lower: { at: [0, lift - 0.1, 0.26], parent: 'body' },
      ...pair('Wing', [0.1, lift + 0.22, -0.52]),
    },
    clips: [
      {
        name: 'swim',
        seconds: 1.2,
        // Upper and lower arms turn in opposite directions, so the ring spreads and closes. The
        // wings need opposite signs to beat alike, being mirror images.
        pose: part => ({
          body: { turn: [swing(part) * 4, 0, 0], move: [0, swing(part, 0.2) * 0.03, 0] },
          upper: { turn: [-hop(part) * 24, 0, 0] },
          lower: { turn: [hop(part) * 14, 0, 0] },
          leftWing: { turn: [0, 0, swing(part * 2) * 24] },
          rightWing: { turn: [0, 0, -swing(part * 2) * 24] },
        }),
      },
      {
        name: 'idle',
        seconds: 3,
        pose: part => ({ upper: { turn: [swing(part) * 8, 0, 0] }, lower: { turn: [-swing(part, 0.2) * 8, 0, 0] } }),
      },
    ],
  };
}

function seahorse(): Figure {
  const skin = yellow.mid;
  // The tail takes what lies below y = 0.3, but in front, past z = 0.1, the limit rises to 0.34.
  // So a place at y = 0.32 is tail at z = 0.15 and body at z = 0. The back fin's root lies exactly
  // on its joint, so it flutters from where it is attached.
  return {
    shape: withoutHidden(
      join(
        join(
          spine(
            '0.2,0.16,0.04 0.14,0.06,0.07 0.04,0.04,0.09 0.05,-0.1,0.11 0.2,-0.16,0.13 0.36,-0.1,0.2 0.54,0,0.3,0.34 0.7,0,0.28,0.3 0.86,-0.08,0.18 1.0,-0.06,0.18',
            [skin, skin, skin, gold.dark, skin, gold.dark, skin, gold.dark, skin],
            { sides: 7 },
          ),
        ).bending(([, y, z]) => (y < 0.3 || (y < 0.34 && z > 0.1) ? 'tail' : 'body')),
        join(
          spine(
            '1.06,-0.2,0.14 1.08,-0.04,0.28,0.28 1.03,0.12,0.22,0.2 0.98,0.2,0.1 0.95,0.4,0.09 0.95,0.44,0.13',
            skin,
            { sides: 7 },
          ),
          fin('0.12,0 0.08,0.16 0,0.08 -0.08,0.2 -0.1,0', [0, 0.04], 0.08, coral.mid).turnY(90).move(0, 1.18, -0.04),
          eyes(0.115, 1.1, 0.06, 0.12, plum.deep, 20),
        ).on('head'),
        fin('0,-0.16 0.24,-0.08 0.26,0.1 0,0.16', [0.1, 0], 0.06, coral.mid).turnY(90).move(0, 0.6, -0.12).on('fin'),
      ),
    ),
    joints: {
      body: { at: [0, 0.6, 0] },
      head: { at: [0, 0.94, -0.06], parent: 'body' },
      tail: { at: [0, 0.34, -0.1], parent: 'body' },
      fin: { at: [0, 0.6, -0.12], parent: 'body' },
    },
    clips: [
      {
        name: 'swim',
        seconds: 1.2,
        // Adding 1 makes the bob a rise from the rest height: a swing from -1 to 1 gives 0 to
        // 0.06, not a dip below it.
        pose: part => ({
          body: { move: [0, (1 + swing(part)) * 0.03, 0], turn: [swing(part, 0.2) * 4, 0, 0] },
          head: { turn: [swing(part, 0.4) * 5, 0, 0] },
          tail: { turn: [swing(part, 0.1) * 10, 0, 0] },
          fin: { turn: [0, swing(part * 2) * 28, 0] },
        }),
      },
      {
        name: 'idle',
        seconds: 3,
        pose: part => ({ head: { turn: [0, swing(part) * 18, 0] }, fin: { turn: [0, swing(part * 3) * 20, 0] } }),
      },
    ],
  };
}

/**
 * For the heads shown alone, the pair of numbers is the y and z of the skull's ball in the
 * functions above. The other four give no head of their own.
 */
export const shore: readonly Model[] = [
  { key: 'qk_sealion', build: sealion, head: () => bareHead(sealionHead(), [0.92, 0.36], 0.34) },
  { key: 'qk_walrus', build: walrus, head: () => bareHead(walrusHead(), [0.76, 0.4], 0.46) },
  { key: 'qk_frog', build: frog },
  { key: 'qk_cobra', build: cobra },
  { key: 'qk_squid', build: squid },
  { key: 'qk_seahorse', build: seahorse },
];
