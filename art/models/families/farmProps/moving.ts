// What moves a little by itself. Everything is drawn looking to +z; `moving` turns it the way the farm wants it.

import { type Point, points } from '../../../canvas';
import { palette } from '../../../palette';
import { type Clip, type Figure, hop, type Joint, type Pose, swing } from '../../kit/figure';
import { ball, box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { join, repeat, type Shape, type Vec3 } from '../../kit/shape';
import { board, door, flatPane, gableRoof, pane, plate } from '../town/parts';

/**
 * Builds the farm things that have a moving part. Each function draws what stands still and, apart
 * from it, the parts that move, then gives both to `moving` with a clip. `moving` sets the parts
 * in their places, makes the joints and turns shape, joints and poses together by a half turn. A
 * clip's pose must use the names under which the parts were handed in.
 */
const { wood, sand, red, gold, steel, plum, stone, water, leaf, blue } = palette;

/** A part that moves: it is drawn round its own origin, which comes to stand at a place. */
type Part = readonly [at: Vec3, shape: Shape];

/** The front of these things looks to −z. */
function moving(still: Shape, parts: Readonly<Record<string, Part>>, clip: Clip): Figure {
  // A half turn about the upright axis flips x and z and keeps y. That holds for places and for
  // angles alike: the sails' joint at z 0.94 goes to −0.94, and their turn of −360 about z becomes
  // 360, so they still spin the same way seen from the front.
  const around = ([x, y, z]: Vec3): Vec3 => [-x, y, -z];
  const turnedPose = ({ turn, move }: Pose): Pose => ({
    ...(turn && { turn: around(turn) }),
    ...(move && { move: around(move) }),
  });
  // No part may be called `still`: it would share that name with the fixed shape and replace its
  // joint.
  const entries = Object.entries(parts);
  const joints = entries.map(([name, [at]]): [string, Joint] => [name, { at: around(at) }]);
  // `turnY` reaches the drawn shape alone, so joints and poses need `around` as well. If one of
  // the three were left out, the parts would turn about the wrong place or in the wrong direction.
  return {
    shape: join(
      still.on('still'),
      entries.map(([name, [at, shape]]) => shape.move(...at).on(name)),
    ).turnY(180),
    joints: { still: { at: [0, 0, 0] }, ...Object.fromEntries(joints) },
    clips: [
      {
        ...clip,
        // Stands after the spread so that it replaces the clip's own pose, while name, length and
        // keys pass through unchanged.
        pose: part =>
          Object.fromEntries(Object.entries(clip.pose(part)).map(([name, pose]) => [name, turnedPose(pose)])),
      },
    ],
  };
}

/** Round and white, with a red cap. */
export function windmill(): Figure {
  const tower = turned(
    '0.86,0 0.86,0.16 0.78,0.16 0.6,2.1 0.72,2.1 0.72,2.24 0.58,2.6 0.32,2.88 0,3',
    [stone.mid, stone.light, sand.shine, wood.mid, wood.mid, red.mid, red.mid, red.light],
    12,
  ).glowing();
  // The slats lie at 0.34, 0.785 and 1.23; the last ends at 1.28, level with the cloth's upper
  // edge.
  const sail = join(
    box(0.09, 1.3, 0.08, wood.mid),
    box(0.36, 0.94, 0.04, sand.shine).move(0.2, 0.34, 0),
    repeat(3, i => box(0.4, 0.05, 0.08, wood.light).move(0.2, 0.34 + i * 0.445, 0)),
  );
  // Starting at 45 degrees, the sails rest as a diagonal cross. They reach 1.3 from an axle at
  // 2.18, so their tips stay 0.88 or more above the ground.
  const sails = join(
    repeat(4, i => sail.turnZ(45 + i * 90)),
    cylinder(0.3, 0.18, red.mid, 8).turnX(90).move(0, 0, -0.06),
    ball(0.16, 0.16, 0.16, gold.light, 'gem').move(0, 0, 0.13),
  );
  // The flat panes are moved to the front and then turned, which puts them on the back; 0.07 less
  // for the upper one follows the narrowing tower. A full turn ends where it began, so the clip
  // repeats without a jump.
  return moving(
    join(
      tower,
      door(blue.mid).move(0, 0, 0.72),
      pane(0.24, 0.3).turnX(-5).move(0, 1.1, 0.64),
      repeat(2, i =>
        flatPane(0.24, 0.3, wood.light)
          .turnX(-5)
          .move(0, 0.5 + i * 0.8, 0.73 - i * 0.07),
      ).turnY(180),
      cylinder(0.12, 0.4, wood.dark, 6).turnX(90).move(0, 2.18, 0.5),
    ),
    { sails: [[0, 2.18, 0.94], sails] },
    { name: 'turn', seconds: 9, pose: part => ({ sails: { turn: [0, 0, -360 * part] } }) },
  );
}

/** The bucket goes down and comes up again as the crank turns. */
export function well(): Figure {
  const ring = turned(
    '0.66,0 0.64,0.22 0.62,0.44 0.68,0.44 0.68,0.54 0.5,0.54 0.48,0.34 0,0.34',
    [stone.mid, stone.light, stone.light, stone.shine, stone.shine, stone.mid, water.mid],
    12,
  ).paint(([x, y, z]) => {
    // Numbers the twelve sides by angle: 45 degrees gives (0.25 + 1) * 6 = 7.5, side 7. The 0.01
    // lifts values that rounding left just under a whole number. At the seam the angle may come
    // out as π or −π, giving 12 or 0; both are even, so the pattern doesn't care.
    const side = Math.floor((Math.atan2(z, x) / Math.PI + 1) * 6 + 0.01);
    // Leaves out the rim by height, the inner wall and water by distance. The upper row counts one
    // further, so dark stones alternate: side 7 is dark below 0.22 and light above it.
    return y < 0.4 && Math.hypot(x, z) > 0.55 && (side + (y > 0.22 ? 1 : 0)) % 2 ? stone.dark : undefined;
  });
  // The axle is shifted by half its length and runs through the origin along x, the line about
  // which the pose turns it.
  const crank = join(
    cylinder(0.15, 1.3, wood.light, 6).turnZ(90).move(0.65, 0, 0),
    box(0.05, 0.28, 0.06, steel.dark).move(0.7, -0.03, 0),
    cylinder(0.08, 0.18, red.mid, 5).turnZ(-90).move(0.68, 0.22, 0),
  );
  const bucket = join(
    turned('0.12,0 0.17,0.24 0.13,0.24 0.12,0.19 0,0.19', [wood.light, wood.shine, wood.dark, water.light], 8),
    cylinder(0.33, 0.05, steel.mid, 8).move(0, 0.1, 0),
  );
  // The rope belongs to the fixed shape and reaches from 0.36 up to the axle at 1.06; the bucket
  // slides along it. Water lies at 0.34, while a swing of −1 brings the bucket down to 0.43.
  return moving(
    join(
      ring,
      box(0.11, 0.98, 0.11, wood.mid).move(0.56, 0.4, 0).both(),
      gableRoof(1.28, 0.84, 0.36, red, wood.light, 2).move(0, 1.32, 0),
      box(0.04, 0.7, 0.04, sand.light).move(0, 0.36, 0),
    ),
    { crank: [[0, 1.06, 0], crank], bucket: [[0, 0.56, 0], bucket] },
    {
      name: 'draw',
      seconds: 6,
      keys: 12,
      // Crank and bucket take the same swing value, which keeps winding and lifting in step.
      pose: part => ({
        crank: { turn: [swing(part) * 300, 0, 0] },
        bucket: { move: [0, swing(part) * 0.13, 0] },
      }),
    },
  );
}

const slate = '#74809e';

/** Red with white trim; one wing of its door and the cock on its roof move in the wind. */
export function barn(): Figure {
  const depth = 1.9;
  const front = depth / 2;
  const body = cutOut('-1.05,0 1.05,0 1.05,1.02 0.74,1.62 0,1.94 -0.74,1.62 -1.05,1.02', depth, red.mid).glowing();
  const slope = '0.45,1.93 0.43,1.87 0.88,1.69 0.84,1.61 1.06,1.27 1.01,1.24 1.24,0.92 1.12,0.9 0.75,1.58';
  const outline = points(slope);
  // Reversed so that the outline goes round in one direction: from the ridge down the right side,
  // back underneath to [0, 1.9], then on to −0.75, 1.58 and up the left. In the old order the line
  // would cross itself.
  const mirrored = outline.map(([x, y]): Point => [-x, y]).reverse();
  const roof = cutOut([[0, 2.1], ...outline, [0, 1.9], ...mirrored], depth + 0.24, sand.shine, steel.mid)
    .paint(([, y], [, up, out]) => {
      // Faces at the two ends keep the colours that `cutOut` gave them.
      if (Math.abs(out) > 0.5) return undefined;
      return up < 0 ? steel.deep : y > 1.6 ? steel.mid : slate;
    })
    .glowing();
  // Drawn from its hinge at x = 0, so it turns about its edge. The moving wing covers −0.42 to 0;
  // a mirrored copy in the fixed shape covers 0 to 0.42 and stays shut.
  const wing = join(
    box(0.42, 0.86, 0.06, red.dark).move(0.21, 0, 0),
    board(0.42, 0.07, 0.05, sand.shine).move(0.21, 0, 0.03),
    board(0.42, 0.07, 0.05, sand.shine).move(0.21, 0.79, 0.03),
    board(0.07, 0.86, 0.05, sand.shine).move(0.035, 0, 0.035),
    board(0.07, 0.86, 0.05, sand.shine).move(0.385, 0, 0.035),
    board(0.07, 0.8, 0.04, sand.shine).turnZ(-22).move(0.07, 0.05, 0.03),
  );
  const cock = join(
    cutOut(
      '-0.1,0 0.08,0 0.17,0.12 0.18,0.28 0.27,0.31 0.18,0.36 0.1,0.36 0.05,0.2 -0.1,0.17 -0.16,0.36 -0.28,0.3 -0.26,0.14',
      0.07,
      gold.light,
    ),
    box(0.12, 0.07, 0.07, red.mid).move(0.13, 0.35, 0),
    box(0.05, 0.2, 0.05, plum.light).move(0, -0.2, 0),
  );
  return moving(
    join(
      body,
      roof,
      board(1.02, 0.98, 0.05, sand.shine).move(0, 0, front),
      plate(0.84, 0.88, plum.dark).move(0, 0, front + 0.07),
      box(0.3, 0.34, 0.1, gold.mid).move(-0.2, 0, front + 0.03),
      wing.mirror().move(0.42, 0, front + 0.1),
      board(0.44, 0.4, 0.06, sand.shine).move(0, 1.16, front),
      box(0.32, 0.26, 0.14, gold.mid).move(0, 1.2, front + 0.02),
      pane(0.24, 0.28).move(0.76, 0.46, front).both(),
      pane(0.3, 0.3).turnY(90).move(1.05, 0.4, 0.4).both(),
      join(
        plate(0.84, 0.72, sand.shine),
        plate(0.72, 0.6, gold.mid).move(0, 0.06, 0.012),
        flatPane(0.24, 0.28).move(0, 1.14, 0),
      )
        .move(0, 0, front)
        .turnY(180),
      box(0.34, 0.3, 0.34, sand.shine).move(0, 1.94, 0),
      box(0.46, 0.2, 0.46, red.mid, { top: 0.1 }).move(0, 2.22, 0),
    ),
    { door: [[-0.42, 0, front + 0.1], wing], cock: [[0, 2.56, 0], cock] },
    {
      name: 'wind',
      seconds: 8,
      keys: 12,
      // With a swing between −1 and 1 the door stands 26 to 78 degrees open and never closes. A
      // negative turn brings its free edge outward. The cock adds two swings of different pace, so
      // its movement looks less regular.
      pose: part => ({
        door: { turn: [0, -52 - swing(part) * 26, 0] },
        cock: { turn: [0, 30 + swing(part, 0.1) * 40 + swing(part * 2) * 14, 0] },
      }),
    },
  );
}

/** A basket hive with three bees that fly round it. */
export function beehive(): Figure {
  const basket = turned(
    '0.34,0.2 0.39,0.3 0.34,0.4 0.38,0.47 0.31,0.57 0.33,0.63 0.23,0.72 0.23,0.77 0,0.87',
    [gold.light, gold.mid, gold.light, gold.mid, gold.light, gold.mid, gold.light, gold.light],
    10,
  );
  const bee = join(
    tube(
      [
        [-0.09, 0, 0, 0.05],
        [-0.05, 0, 0, 0.11],
        [0, 0, 0, 0.13],
        [0.05, 0, 0, 0.11],
        [0.09, 0, 0, 0.05],
      ],
      [plum.dark, gold.light, plum.dark, gold.light],
      { sides: 5 },
    ),
    ball(0.08, 0.03, 0.22, water.shine, 'gem').move(0, 0.09, 0),
  );
  // Sets a bee off from the hive's axis, so that turning its joint carries it round the basket.
  // The bee is drawn along x, and this angle lays it across the line to the axis, along its path:
  // for 0.46, 0.1 it is about 78 degrees.
  const flight = (x: number, z: number): Shape => bee.turnY((Math.atan2(x, z) * 180) / Math.PI).move(x, 0, z);
  return moving(
    join(
      box(0.8, 0.08, 0.62, wood.light, { round: 0.02 }).move(0, 0.14, 0),
      box(0.09, 0.16, 0.5, wood.mid).move(0.28, 0, 0).both(),
      basket,
      ball(0.16, 0.14, 0.1, plum.dark, 'rough').move(0, 0.3, 0.34),
    ),
    {
      low: [[0, 0.42, 0], flight(0.46, 0.1)],
      middle: [[0, 0.6, 0], flight(-0.46, -0.1)],
      high: [[0, 0.84, 0], flight(-0.1, -0.26)],
    },
    {
      name: 'hum',
      seconds: 5,
      // `high` circles against the other two; its bee is also closer to the axis, about 0.28
      // instead of 0.47.
      pose: part => ({
        low: { turn: [0, 360 * part, 0], move: [0, swing(part * 3) * 0.05, 0] },
        middle: { turn: [0, 360 * part, 0], move: [0, swing(part * 2, 0.3) * 0.07, 0] },
        high: { turn: [0, -360 * part, 0], move: [0, swing(part * 2) * 0.04, 0] },
      }),
    },
  );
}

const apples: readonly Vec3[] = [
  [0.5, 0.02, 0.42],
  [-0.1, 0.1, 0.66],
  [-0.52, 0.1, 0.34],
  [0.22, 0.4, 0.46],
  [-0.26, 0.54, 0.36],
  [0.62, 0.3, -0.02],
  [-0.6, 0.34, -0.14],
  [0.24, 0.7, 0.06],
  [0.2, 0.3, -0.58],
];

export function appleTree(): Figure {
  const trunk = tube(
    [
      [0, 0, 0, 0.4],
      [0, 0.12, 0, 0.25],
      [0.03, 0.5, 0, 0.2],
      [0, 0.95, 0, 0.2],
    ],
    wood.mid,
    { sides: 7, upright: true },
  );
  const crown = join(
    ball(1.4, 1, 1.3, leaf.mid),
    ball(1.1, 0.86, 1.04, leaf.light).move(0.05, 0.32, 0),
    apples.map(([x, y, z]) => ball(0.2, 0.2, 0.2, red.mid, 'rough').move(x, y, z)),
  );
  // The crown's centre comes to 1.2 and its underside to 0.7, well below the trunk's top at 0.95,
  // so swaying by a few degrees doesn't bare the joint.
  return moving(
    trunk,
    { crown: [[0, 1.1, 0], crown.move(0, 0.1, 0)] },
    {
      name: 'sway',
      seconds: 5,
      pose: part => ({ crown: { turn: [swing(part, 0.2) * 1.5, 0, swing(part) * 3] } }),
    },
  );
}

/** It nods and waves its flag when something has come. */
export function mailbox(): Figure {
  const chest = cutOut('-0.15,0 0.15,0 0.15,0.16 0.11,0.26 0,0.31 -0.11,0.26 -0.15,0.16', 0.5, blue.light, blue.mid);
  // Drawn upward from its foot, about which it waves.
  const flag = join(box(0.04, 0.26, 0.04, sand.shine), box(0.07, 0.15, 0.2, red.mid).move(0, 0.14, -0.07));
  return moving(
    join(
      box(0.1, 0.52, 0.1, wood.light),
      box(0.34, 0.05, 0.4, wood.mid).move(0, 0.5, 0),
      ball(0.26, 0.18, 0.24, leaf.mid, 'rough').move(0.02, 0.08, 0.03),
      ball(0.08, 0.08, 0.08, gold.light, 'gem').move(0.08, 0.16, 0.1),
      ball(0.08, 0.08, 0.08, red.light, 'gem').move(-0.08, 0.14, 0.12),
    ),
    {
      box: [[0, 0.55, 0], join(chest, board(0.16, 0.1, 0.03, sand.shine).move(0, 0.1, 0.25))],
      flag: [[0.18, 0.68, 0.08], flag],
    },
    {
      name: 'greet',
      seconds: 1.2,
      // The flag has a joint of its own and isn't carried by the box, so it doesn't share the
      // box's tilt or hop.
      pose: part => ({
        box: { turn: [0, 0, swing(part) * 4], move: [0, hop(part, 0, 2) * 0.04, 0] },
        flag: { turn: [swing(part, 0.1) * 16, 0, 0] },
      }),
    },
  );
}
