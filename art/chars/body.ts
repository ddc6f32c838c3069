// The body that all skins share, at rest: legs straight, arms half raised, so that no part hides another.
// What is called material elsewhere is here the patch of the picture that a face wears.

import type { Joint } from '../models/kit/figure';
import { ball, type Ring, type TubeOptions, tube } from '../models/kit/forms';
import { withoutHidden } from '../models/kit/hidden';
import { join, type Shape, type Vec3 } from '../models/kit/shape';
import { palette } from '../palette';

/**
 * Left is the side with positive x. The words also end the names of joints and patches, so
 * changing them breaks those names.
 */
export const sides = ['Left', 'Right'] as const;
export type Side = (typeof sides)[number];

/** From joint to joint; from the ankle down to the sole, back to the heel and forward to the toes. */
export const leg = { apart: 0.22, thigh: 0.19, shin: 0.17, ankle: 0.11, heel: 0.1, toes: 0.17 };
/**
 * The hip's height above the sole with the leg straight: 0.19 + 0.17 + 0.11 = 0.47.
 */
const hip = leg.thigh + leg.shin + leg.ankle;

const shoulder: Vec3 = [0.18, 0.83, 0];
/**
 * In degrees from hanging straight down: 0 would lay the arm along the body, 90 would stretch it
 * out sideways.
 */
const armSlope = 42;
const elbow = 0.18;
const hand = 0.37;

/** A place on the left arm, by its distance from the shoulder. */
export function onArm(distance: number): Vec3 {
  // For the elbow, at 0.18, this gives x = 0.18 + 0.669 * 0.18 = 0.30 and y = 0.83 - 0.743 * 0.18
  // = 0.70.
  const angle = (armSlope * Math.PI) / 180;
  return [shoulder[0] + Math.sin(angle) * distance, shoulder[1] - Math.cos(angle) * distance, 0];
}

const white = palette.snow.shine;

/**
 * Places are measured from the ground and the middle of the figure, not from the parent joint.
 * Each parent stands before its children.
 */
export const joints: Readonly<Record<string, Joint>> = {
  hips: { at: [0, hip, 0] },
  chest: { at: [0, 0.56, 0], parent: 'hips' },
  head: { at: [0, 0.9, 0.03], parent: 'chest' },
  ...sideJoints('Left'),
  ...sideJoints('Right'),
};

function sideJoints(side: Side): Record<string, Joint> {
  // The numbers below are written for the left side; the right one differs only in the sign of x.
  const at = ([x, y, z]: Vec3): Vec3 => [side === 'Left' ? x : -x, y, z];
  return {
    [`braid${side}`]: { at: at([0.23, 1.08, 0]), parent: 'head' },
    [`arm${side}`]: { at: at(shoulder), parent: 'chest' },
    [`elbow${side}`]: { at: at(onArm(elbow)), parent: `arm${side}` },
    [`leg${side}`]: { at: at([leg.apart / 2, hip, 0]), parent: 'hips' },
    [`knee${side}`]: { at: at([leg.apart / 2, hip - leg.thigh, 0]), parent: `leg${side}` },
    [`foot${side}`]: { at: at([leg.apart / 2, leg.ankle, 0]), parent: `knee${side}` },
  };
}

export function buildBody(): Shape {
  return join(torso(), withoutHidden(head()), ...sides.flatMap(side => [braid(side), arm(side), legOf(side)]));
}

/** Tubes have ten or six sides, so that one edge runs down their back: there the picture is cut. */
function part(patch: string, rings: readonly Ring[], options: TubeOptions = {}): Shape {
  // The caller's options come last, so they replace the ten sides or the upright rings, as the arm
  // does with both.
  return tube(rings, white, { sides: 10, upright: true, ...options }).made(patch);
}

/**
 * Shapes are built on the left, and their callers bind them to the joints of the wanted side
 * before they come here.
 */
function onSide(side: Side, shape: Shape): Shape {
  return side === 'Left' ? shape : shape.mirror();
}

/** Binds what lies above a height to one joint and the rest to another. */
function bentAt(height: number, upper: string, lower: string, shape: Shape): Shape {
  // The two tests exclude each other, so nothing is lost or doubled; what lies exactly at the
  // height goes to the lower joint.
  return join(shape.filter(([, y]) => y > height).on(upper), shape.filter(([, y]) => y <= height).on(lower));
}

function torso(): Shape {
  const rings: Ring[] = [
    [0, 0.38, 0, 0.38, 0.3],
    [0, 0.46, 0, 0.46, 0.36],
    [0, 0.56, 0, 0.46, 0.36],
    [0, 0.7, 0, 0.42, 0.32],
    [0, 0.82, 0, 0.38, 0.28],
    [0, 0.9, 0.01, 0.24, 0.2],
  ];
  // The cut lies at the chest joint's height, where there is also a ring. The torso reaches down
  // to 0.38 and the trousers begin at 0.5, so the tops of the legs stay covered.
  return bentAt(0.56, 'chest', 'hips', part('torso', rings, { square: 0.35 }));
}

function head(): Shape {
  const eye = ball(0.115, 0.155, 0.07, white, 'rough');
  const face = part(
    'head',
    [
      [0, 0.85, 0.03, 0.19, 0.18],
      [0, 0.895, 0.035, 0.19, 0.18],
      [0, 0.9, 0.06, 0.32, 0.28],
      [0, 0.97, 0.07, 0.47, 0.42],
      [0, 1.11, 0.075, 0.52, 0.46],
      [0, 1.27, 0.07, 0.49, 0.44],
      [0, 1.4, 0.06, 0.36, 0.34],
    ],
    { square: 0.35 },
  );
  // The cut at 0.89 falls between the rings at 0.85 and 0.895, so bentAt gives the short strip of
  // neck to the chest and the rest to the head.
  return join(
    bentAt(0.89, 'head', 'chest', face),
    part(
      'hair',
      [
        [0, 0.93, -0.02, 0.4, 0.28],
        [0, 1.02, -0.005, 0.55, 0.38],
        [0, 1.2, 0.005, 0.57, 0.42],
        [0, 1.285, 0.045, 0.56, 0.5],
        [0, 1.3, 0.065, 0.55, 0.52],
        [0, 1.42, 0.065, 0.43, 0.41],
        [0, 1.5, 0.065, 0.2, 0.2],
      ],
      { square: 0.3 },
    ),
    ball(0.09, 0.07, 0.08, white, 'rough').move(0, 1.06, 0.31).made('nose'),
    eye.move(0.115, 1.135, 0.276).made('eyeLeft'),
    eye.move(-0.115, 1.135, 0.276).made('eyeRight'),
  ).on('head');
}

/**
 * The widths grow and shrink in turn to form the knots, while z rises from -0.02 to 0.155, which
 * brings the tip forward. The whole braid hangs on one joint and swings without bending.
 */
function braid(side: Side): Shape {
  const rings: Ring[] = [
    [0.21, 1.1, -0.02, 0.08],
    [0.26, 1.04, 0.01, 0.12],
    [0.265, 0.98, 0.04, 0.09],
    [0.25, 0.92, 0.08, 0.12],
    [0.235, 0.87, 0.11, 0.07],
    [0.22, 0.82, 0.14, 0.1],
    [0.21, 0.77, 0.155, 0.03],
  ];
  return onSide(side, part(`braid${side}`, rings, { sides: 6 }).on(`braid${side}`));
}

function arm(side: Side): Shape {
  const ring = (distance: number, width: number): Ring => [...onArm(distance), width];
  // The first ring lies 0.02 behind the shoulder, inside the torso. Two rings at 0.23 with widths
  // 0.16 and 0.11 make the hard edge where the sleeve ends and the thinner forearm begins.
  const rings = [
    ring(-0.02, 0.14),
    ring(0.06, 0.17),
    ring(elbow, 0.15),
    ring(0.23, 0.16),
    ring(0.23, 0.11),
    ring(0.32, 0.1),
  ];
  const sleeve = part('arm', rings, { sides: 6, upright: false });
  const fist = ball(0.14, 0.14, 0.14, white, 'rough')
    .move(...onArm(hand))
    .made('arm');
  const whole = join(sleeve, fist).made(`arm${side}`);
  // A level cut can part the arm at the elbow because the arm slopes, so height falls steadily
  // from shoulder to hand. If armSlope came near 90, this would no longer separate the two halves.
  return onSide(side, bentAt(onArm(elbow)[1], `arm${side}`, `elbow${side}`, whole));
}

function legOf(side: Side): Shape {
  const x = leg.apart / 2;
  const trousers: Ring[] = [
    [x, 0.5, 0, 0.2],
    [x, hip - leg.thigh, 0, 0.19],
    [x, 0.15, 0, 0.16],
  ];
  const boot: Ring[] = [
    [x, 0, 0.035, 0.19, 0.27],
    [x, 0.05, 0.035, 0.2, 0.28],
    [x, leg.ankle, 0.005, 0.175, 0.2],
    [x, 0.2, 0, 0.2, 0.2],
  ];
  // The knee lies at 0.47 - 0.19 = 0.28. The trousers end at 0.15 inside the boot, whose shaft
  // reaches up to 0.2. Both of these ends follow the knee, so they stay together when the foot
  // turns; only the boot below the ankle, at 0.11, follows the foot.
  return onSide(
    side,
    join(
      bentAt(hip - leg.thigh, `leg${side}`, `knee${side}`, part(`leg${side}`, trousers, { sides: 6 })),
      bentAt(leg.ankle, `knee${side}`, `foot${side}`, part(`boot${side}`, boot, { square: 0.4 })),
    ),
  );
}
