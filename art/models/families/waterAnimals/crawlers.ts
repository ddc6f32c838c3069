// What crawls on legs that reach sideways: turtles, the crocodile, crab and lobster.

import { type Color, palette } from '../../../palette';
import { fin, limb, spine } from '../../kit/bodyParts';
import { type Figure, type Joint, type Model, type Pose, swing } from '../../kit/figure';
import { ball, tube, turned } from '../../kit/forms';
import { bareHead, eyes, ringedEyes } from '../../kit/fourLegged';
import { withoutHidden } from '../../kit/hidden';
import { join, repeat, type Shape, type Vec3 } from '../../kit/shape';

/**
 * Builds five animals as figures: a shape, the joints it turns about, and a walk and an idle clip.
 * Each animal's function models body, head and the legs of one side, then hands them to `crawler`,
 * which mirrors the legs, ties the parts to joints and writes both clips. Three heads have
 * functions of their own because the list at the end uses them alone as well. All coordinates are
 * the figure's own, with the ground at y = 0 and the front at +z, so a part and its joint must be
 * moved together.
 */
const { cloud, red, plum, coral, sand, leaf, wood, earth, yellow } = palette;
const skins = { tortoise: '#a8b653', snappingTurtle: '#7d7448', crocodile: '#3f8a50' };

/**
 * What sets one animal apart. Shapes are given where they belong on the finished animal, not about
 * their joints.
 */
interface Crawler {
  /** Body and all that is fixed to it; what lies behind `tailAt` sways. */
  body: Shape;
  /**
   * For crab and lobster this includes the arms, so the pincers turn with the head.
   */
  head: Shape;
  /**
   * Its height is also used for the joint of the body.
   */
  neckAt: Vec3;
  /**
   * Without it no tail joint is made, and both clips leave the tail out.
   */
  tailAt?: Vec3;
  /** The legs at +x, each made where it belongs; they step by turns. */
  legs: readonly { shape: Shape; at: Vec3 }[];
  /**
   * Length of the walk; idle has a fixed 3.
   */
  seconds: number;
  /** Crabs go where their side is. */
  sideways?: boolean;
}

/**
 * Parts get their joint names before they are joined, for the clips find them by those names. The
 * order of `legs` matters, since neighbours in the list step in opposite phase.
 */
function crawler({ body, head, neckAt, tailAt, legs, seconds, sideways = false }: Crawler): Figure {
  const height = neckAt[1];
  const joints: Record<string, Joint> = { body: { at: [0, height, 0] }, head: { at: neckAt, parent: 'body' } };
  const parts = [head.on('head')];
  if (tailAt) {
    joints.tail = { at: tailAt, parent: 'body' };
    // A place exactly at `tailAt` counts as tail. What is joined to the body is split by the same
    // rule: of the crocodile's four plates, those at z = -0.86 and -0.54 sway, as the border is at
    // -0.42.
    parts.push(body.bending(([, , z]) => (z > tailAt[2] ? 'body' : 'tail')));
  } else {
    parts.push(body.on('body'));
  }
  const steps: { name: string; side: number; later: number }[] = [];
  legs.forEach(({ shape, at: [x, y, z] }, i) => {
    joints[`left${i}`] = { at: [x, y, z], parent: 'body' };
    joints[`right${i}`] = { at: [-x, y, z], parent: 'body' };
    parts.push(shape.on(`left${i}`), shape.mirror().on(`right${i}`));
    // The two sides of an entry are half a cycle apart, and so are neighbouring entries. With two
    // entries, left0 and right1 get 0 while right0 and left1 get 0.5, which makes a diagonal gait.
    steps.push(
      { name: `left${i}`, side: 1, later: (i % 2) / 2 },
      { name: `right${i}`, side: -1, later: ((i + 1) % 2) / 2 },
    );
  });
  // A quarter turn puts a flank in front. Both clips use it, so that the animal does not swing
  // round when it changes from walk to idle.
  const heading: Pose = sideways ? { turn: [0, -90, 0] } : {};
  return {
    shape: withoutHidden(join(parts)),
    joints,
    clips: [
      {
        name: 'walk',
        seconds,
        // The head hangs on the body, so their turns add up: with the body at 3 degrees and the
        // head at -6, the head looks 3 degrees to the other side. An undefined `tailAt` spreads to
        // nothing, so no key for a missing joint appears.
        pose: part => ({
          body: sideways ? heading : { turn: [0, swing(part) * 3, 0] },
          head: { turn: [0, -swing(part) * 6, 0] },
          ...(tailAt && { tail: { turn: [0, -swing(part, 0.15) * 16, 0] } }),
          ...Object.fromEntries(
            steps.map(({ name, side, later }): [string, Pose] => {
              // Runs a quarter cycle ahead of the stride. Negative halves are cut to zero, so the
              // leg rises from its rest but does not press below it; `side` makes the mirrored leg
              // rise too.
              const lift = Math.max(0, swing(part, later - 0.25)) * 16 * side;
              // Mirrored legs need the opposite sign to reach the same way along z. Sideways
              // walkers keep the lift and drop the stride.
              return [name, { turn: [0, sideways ? 0 : -swing(part, later) * 22 * side, lift] }];
            }),
          ),
        }),
      },
      {
        name: 'idle',
        seconds: 3,
        pose: part => ({
          body: heading,
          head: { turn: [0, swing(part) * 16, 0] },
          ...(tailAt && { tail: { turn: [0, swing(part) * 10, 0] } }),
        }),
      },
    ],
  };
}

/** A stout leg that stands out to +x from the body, with its joint there. */
function stump(
  x: number,
  z: number,
  height: number,
  reach: number,
  width: number,
  color: Color,
  back = 0,
): { shape: Shape; at: Vec3 } {
  // The tube begins 0.3 of its width inside the joint, so no gap opens when the leg turns. A
  // positive `back` sets the foot behind the joint, a negative one before it: the tortoise's front
  // leg has its joint at z = 0.34 and its foot at 0.4.
  return {
    at: [x, height, z],
    shape: tube(
      [
        [x - width * 0.3, height, z, width],
        [x + reach * 0.7, height * 0.8, z - back * 0.5, width],
        [x + reach, 0, z - back, width * 1.1],
      ],
      color,
      { sides: 5, upright: true },
    ),
  };
}

/** Which of the ten plates round the shell a place belongs to. */
function plateAt(x: number, z: number): number {
  // The angle becomes 0 to 2, then 0 to 10. Straight ahead (x = 0, z = 1) gives 5, and +x gives
  // 7.5, so plate 7. Straight behind can give 10 instead of 0, which does no harm to a pattern of
  // odd and even.
  return Math.floor((Math.atan2(x, z) / Math.PI + 1) * 5);
}

function tortoise(): Figure {
  const skin = skins.tortoise;
  // The shell is painted before it is scaled, while it is still round and the ten plates are
  // equally wide.
  return crawler({
    seconds: 1.4,
    body: join(
      turned('0.42,0.12 0.5,0.2 0.42,0.36 0.22,0.5 0,0.54', [sand.mid, earth.mid, earth.mid, earth.light], 10)
        .paint(([x, y, z]) => (y > 0.25 && y < 0.48 && plateAt(x, z) % 2 ? wood.mid : undefined))
        .scale(0.92, 1, 1.1),
      spine('0.2,-0.46,0.12 0.14,-0.64,0.02', skin, { sides: 5 }),
    ),
    head: join(spine('0.22,0.4,0.16 0.3,0.58,0.17', skin, { sides: 6 }), tortoiseHead()),
    neckAt: [0, 0.24, 0.44],
    legs: [stump(0.32, 0.34, 0.18, 0.16, 0.17, skin, -0.06), stump(0.32, -0.32, 0.18, 0.14, 0.17, skin, 0.06)],
  });
}

function tortoiseHead(): Shape {
  const skin = skins.tortoise;
  // The list at the end repeats this ball's y and z, 0.36 and 0.68, for the head alone; change
  // them together.
  return join(ball(0.3, 0.27, 0.32, skin).move(0, 0.36, 0.68), eyes(0.115, 0.41, 0.74, 0.09, plum.deep, 30));
}

function snappingTurtle(): Figure {
  const skin = skins.snappingTurtle;
  const shell = '#6d5a50';
  const spike = fin('0.09,0 0,0.12 -0.09,0', [0, 0.04], 0.1, earth.mid).turnY(90);
  // In the middle row, i = 1 stands highest, at y = 0.38 and z = 0; i = 0 and 2 drop to 0.33 at z
  // = -0.28 and 0.28. The side rows fall off a little faster.
  return crawler({
    seconds: 1.2,
    tailAt: [0, 0.18, -0.46],
    body: join(
      turned('0.42,0.1 0.5,0.18 0.4,0.34 0.2,0.4 0,0.42', [sand.dark, shell, shell, shell], 9).scale(0.9, 1, 1.1),
      repeat(3, i =>
        join(
          spike.move(0, 0.38 - Math.abs(i - 1) * 0.05, (i - 1) * 0.28),
          spike.move(0.24, 0.31 - Math.abs(i - 1) * 0.06, (i - 1) * 0.26).both(),
        ),
      ),
      spine('0.18,-0.4,0.18 0.14,-0.62,0.12 0.08,-0.88,0.02', skin, { sides: 5 }),
    ),
    head: snappingTurtleHead(),
    neckAt: [0, 0.22, 0.44],
    legs: [stump(0.34, 0.34, 0.17, 0.2, 0.19, skin, -0.08), stump(0.34, -0.32, 0.17, 0.18, 0.19, skin, 0.08)],
  });
}

function snappingTurtleHead(): Shape {
  const skin = skins.snappingTurtle;
  return join(
    spine('0.2,0.4,0.24 0.26,0.58,0.28,0.24 0.3,0.72,0.36,0.32 0.28,0.88,0.28,0.26', skin, { sides: 7 }),
    spine('0.32,0.84,0.24,0.16 0.3,0.98,0.14,0.14 0.2,1.0,0.02,0.02', sand.dark, { sides: 6 }),
    ringedEyes(0.155, 0.37, 0.8, 0.11, yellow.mid, 35),
  );
}

function crocodile(): Figure {
  const skin = skins.crocodile;
  const plate = fin('0.1,0 0,0.14 -0.1,0', [0, 0.05], 0.1, leaf.deep).turnY(90);
  // The back is not straight, so each plate has its own height in the list. Their z runs from
  // -0.86 to 0.1 in steps of 0.32; more plates need more heights, or they land at 0.
  return crawler({
    seconds: 1.1,
    tailAt: [0, 0.22, -0.42],
    body: join(
      spine('0.1,-1.16,0.05,0.1 0.15,-0.8,0.2,0.24 0.23,-0.4,0.44,0.36 0.25,0,0.62,0.42 0.26,0.34,0.46,0.36', skin, {
        square: 0.3,
      }).paint((_, [, ny]) => (ny < -0.5 ? sand.mid : undefined)),
      repeat(4, i => plate.move(0, [0.22, 0.33, 0.42, 0.44][i] ?? 0, -0.86 + i * 0.32)),
    ),
    head: crocodileHead(),
    neckAt: [0, 0.26, 0.32],
    legs: [stump(0.24, 0.24, 0.22, 0.2, 0.18, skin, -0.06), stump(0.24, -0.3, 0.22, 0.2, 0.2, skin, 0.05)],
  });
}

function crocodileHead(): Shape {
  // Drawn with its tip down. The second pair stands 0.02 further in, as the snout narrows.
  const tooth = fin('0,-0.1 0.045,0 -0.045,0', [0, -0.03], 0.05, cloud.light).turnY(90);
  const skin = skins.crocodile;
  return join(
    spine('0.28,0.28,0.36,0.3 0.33,0.48,0.46,0.3 0.31,0.64,0.36,0.18 0.3,0.98,0.28,0.13 0.3,1.06,0.18,0.1', skin, {
      square: 0.4,
    }),
    spine('0.18,0.34,0.36,0.14 0.18,1.0,0.24,0.08', sand.mid, { sides: 5 }),
    repeat(2, i => tooth.move(0.165 - i * 0.02, 0.27, 0.74 + i * 0.18)).both(),
    ball(0.16, 0.16, 0.16, skin, 'rough').move(0.13, 0.46, 0.5).both(),
    ringedEyes(0.17, 0.49, 0.55, 0.13, yellow.mid, 45),
  );
}

/** A pincer that opens forward from the origin. */
function pincer(size: number, color: Color): Shape {
  // Drawn at unit size with the opening towards +y, then laid flat so that it looks to +z. `scale`
  // shrinks the thickness as well: a size of 0.4 makes 0.5 into 0.2.
  return fin('0,-0.4 0.4,-0.05 0.36,0.4 0.1,0.8 0.04,0.24 -0.24,0.62 -0.36,0.1', [0, 0], 0.5, color)
    .turnX(90)
    .scale(size);
}

/** A thin leg that rises to its knee before it reaches the ground. */
function thinLeg([x, y, z]: Vec3, [footX, footZ]: readonly [number, number], width: number, color: Color): Shape {
  // The knee is 0.6 of the way out and 0.08 above the hip. From x = 0.34 to a foot at 0.66 it
  // comes to x = 0.532.
  return tube(
    [
      [x, y, z, width],
      [x + (footX - x) * 0.6, y + 0.08, z + (footZ - z) * 0.6, width],
      [footX, 0, footZ, width * 0.3],
    ],
    color,
    { sides: 4 },
  );
}

/** An arm that reaches from the shell to its pincer. */
function armed([x, y, z]: Vec3, [handX, handY, handZ]: Vec3, size: number, turn: number, color: Color): Shape {
  // Arm widths follow the pincer's size. The pincer is turned while still at the origin, so it
  // pivots at the hand.
  return join(
    tube(
      [
        [x, y, z, size * 0.3],
        [handX, handY, handZ, size * 0.36],
      ],
      color,
      { sides: 5 },
    ),
    pincer(size, color).turnY(turn).move(handX, handY, handZ),
  );
}

function crab(): Figure {
  const shell = red.light;
  // The first entry holds two legs on one joint, the second the leg between them. So the front and
  // back legs of one side step together with the middle leg of the other.
  return crawler({
    sideways: true,
    seconds: 0.5,
    body: turned('0.24,0.06 0.44,0.18 0.38,0.32 0.18,0.4 0,0.42', [sand.light, shell, red.mid, shell], 10).scale(
      1,
      1,
      0.76,
    ),
    head: join(
      limb('0.12,0.3,0.22,0.07 0.12,0.48,0.27,0.06', shell, { sides: 5 }).both(),
      ball(0.17, 0.17, 0.15, cloud.light, 'rough').move(0.12, 0.52, 0.28).both(),
      eyes(0.125, 0.525, 0.34, 0.1, plum.deep, 75),
      armed([0.3, 0.2, 0.16], [0.54, 0.22, 0.36], 0.4, -16, red.mid).both(),
    ),
    neckAt: [0, 0.24, 0.1],
    legs: [
      {
        at: [0.34, 0.18, 0],
        shape: join(
          thinLeg([0.34, 0.18, 0.1], [0.66, 0.12], 0.11, shell),
          thinLeg([0.28, 0.18, -0.18], [0.54, -0.36], 0.11, shell),
        ),
      },
      { at: [0.34, 0.18, 0], shape: thinLeg([0.34, 0.18, -0.04], [0.66, -0.12], 0.11, shell) },
    ],
  });
}

function lobster(): Figure {
  const shell = red.mid;
  // `tailAt` matches the spine point at z = -0.2, so the tail bends at a ring of the shell and
  // takes the fan along. The two rear legs of a side share a joint.
  return crawler({
    seconds: 0.8,
    tailAt: [0, 0.2, -0.2],
    body: join(
      spine(
        '0.12,-0.62,0.26,0.1 0.17,-0.52,0.34,0.22 0.22,-0.36,0.42,0.34 0.24,-0.2,0.46,0.38 0.26,0.08,0.5,0.46 0.27,0.32,0.38,0.36 0.28,0.44,0.08,0.1',
        [shell, red.light, shell, red.light, shell, shell],
      ),
      fin('0.08,0 0,0.02 -0.08,0 -0.34,-0.12 -0.13,-0.26 0,-0.18 0.13,-0.26 0.34,-0.12', [0, -0.08], 0.06, red.light)
        .scale(-1, 1, 1)
        .turnX(90)
        .move(0, 0.12, -0.58),
    ),
    head: join(
      eyes(0.14, 0.42, 0.3, 0.15, plum.deep, 50),
      fin('0,0 0.34,0.26 -0.02,0.05', [0.1, 0.08], 0.04, red.dark).turnX(30).move(0.06, 0.36, 0.38).both(),
      armed([0.18, 0.22, 0.22], [0.44, 0.2, 0.46], 0.56, 8, shell).both(),
    ),
    neckAt: [0, 0.22, 0.3],
    legs: [
      { at: [0.14, 0.2, 0.2], shape: thinLeg([0.14, 0.17, 0.2], [0.46, 0.26], 0.09, coral.mid) },
      {
        at: [0.14, 0.2, 0.02],
        shape: join(
          thinLeg([0.14, 0.17, 0.05], [0.48, 0.03], 0.09, coral.mid),
          thinLeg([0.14, 0.17, -0.1], [0.44, -0.2], 0.09, coral.mid),
        ),
      },
    ],
  });
}

export const crawlers: readonly Model[] = [
  { key: 'qk_tortoise', build: tortoise, head: () => bareHead(tortoiseHead(), [0.36, 0.68], 0.27) },
  { key: 'qk_snappingturtle', build: snappingTurtle, head: () => bareHead(snappingTurtleHead(), [0.3, 0.72], 0.32) },
  { key: 'qk_crocodile', build: crocodile, head: () => bareHead(crocodileHead(), [0.3, 0.5], 0.32) },
  { key: 'qk_crab', build: crab },
  { key: 'qk_lobster', build: lobster },
];
