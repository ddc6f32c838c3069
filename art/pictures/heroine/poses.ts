// How the heroine holds herself in each of her pictures. She looks to the right and stands on the lowest row.

import type { Path, Point } from '../../canvas';
import type { arms, boots, locks, mouths, sprouts, tails } from './parts';

type Arm = keyof typeof arms;

export interface Leg {
  /** The knee and the ankle. */
  joints: Path;
  boot: keyof typeof boots;
}

export interface Pose {
  /** The neck and the hips. */
  spine: Path;
  near: Leg;
  far: Leg;
  /** The nearer arm and the other one, or one name for both sides alike. */
  arms: Arm | readonly [near: Arm, far: Arm];
  /** A number lets the scarf stream behind her, that part of a wave further. */
  tail: keyof typeof tails | number;
  sprout: keyof typeof sprouts;
  lock: keyof typeof locks;
  mouth: keyof typeof mouths;
}

/** One leg and its arm on their way through the run: the foot lands, carries, pushes off, and swings to the front. */
const strides: readonly (readonly [joints: string, boot: Leg['boot'], arm: Arm])[] = [
  ['25,32 27,35', 'heel', 'back'],
  ['23,33 21,35', 'flat', 'low'],
  ['18,32 13,35', 'toes', 'mid'],
  ['17,33 11,32', 'back', 'fore'],
  ['21,34 15,33', 'back', 'mid'],
  ['25,30 25,32', 'flat', 'low'],
];

/** With each step she sinks on the foot that carries her and leaps from it; her hair and the leaves follow. */
const bounces = [
  { spine: '22,22 20,30', sprout: 'back', lock: 'back' },
  { spine: '22,23 20,31', sprout: 'lift', lock: 'lift' },
  { spine: '22,21 20,29', sprout: 'back', lock: 'back' },
] as const;

const run = strides.map((near, frame): [string, Pose] => {
  const far = strides[(frame + strides.length / 2) % strides.length] ?? near;
  const pose: Pose = {
    ...(bounces[frame % bounces.length] ?? bounces[0]),
    near: { joints: near[0], boot: near[1] },
    far: { joints: far[0], boot: far[1] },
    arms: [near[2], far[2]],
    tail: frame / strides.length,
    mouth: 'smile',
  };
  return [`w${frame + 1}`, pose];
});

export const poses: Readonly<Record<string, Pose>> = {
  idle: {
    spine: '20,22 20,30',
    near: { joints: '18,32 18,35', boot: 'flat' },
    far: { joints: '22,32 22,35', boot: 'flat' },
    arms: 'hang',
    tail: 'hang',
    sprout: 'calm',
    lock: 'calm',
    mouth: 'smile',
  },
  ...Object.fromEntries(run),
  j1: {
    spine: '20,22 20,30',
    near: { joints: '17,33 15,35', boot: 'toes' },
    far: { joints: '25,30 25,32', boot: 'flat' },
    arms: 'high',
    tail: 'fall',
    sprout: 'fall',
    lock: 'calm',
    mouth: 'laugh',
  },
  j2: {
    spine: '21,22 20,30',
    near: { joints: '18,32 14,33', boot: 'back' },
    far: { joints: '25,31 25,32', boot: 'flat' },
    arms: 'out',
    tail: 'float',
    sprout: 'lift',
    lock: 'back',
    mouth: 'gasp',
  },
  j3: {
    spine: '20,22 20,30',
    near: { joints: '17,32 16,35', boot: 'flat' },
    far: { joints: '23,32 25,34', boot: 'heel' },
    arms: 'wing',
    tail: 'rise',
    sprout: 'rise',
    lock: 'rise',
    mouth: 'gasp',
  },
  wall: {
    spine: '22,22 18,30',
    near: { joints: '22,32 13,32', boot: 'back' },
    far: { joints: '21,34 19,35', boot: 'toes' },
    arms: ['back', 'mid'],
    tail: 'rise',
    sprout: 'rise',
    lock: 'rise',
    mouth: 'smile',
  },
};

const blowLegs = {
  near: { joints: '17,32 15,35', boot: 'flat' },
  far: { joints: '24,32 25,35', boot: 'flat' },
} as const;

/** A blow with a tool: she swings back, and strikes. */
export const blows: Readonly<Record<string, Pose>> = {
  a1: {
    ...blowLegs,
    spine: '19,22 20,30',
    arms: ['high', 'fore'],
    tail: 'hang',
    sprout: 'lift',
    lock: 'calm',
    mouth: 'smile',
  },
  a2: {
    ...blowLegs,
    spine: '22,23 20,31',
    arms: ['reach', 'back'],
    tail: 'float',
    sprout: 'back',
    lock: 'back',
    mouth: 'laugh',
  },
};

/** Where the nearer hand lies from its shoulder, in the arms that hold something. */
export const hands = { reach: [8, 2], high: [-9, -9], out: [-9, -1] } as const satisfies Partial<Record<Arm, Point>>;

export interface Grip {
  arm: keyof typeof hands;
  /** How her tool points, in degrees: 0 to where she looks, 90 up. */
  angle: number;
}

const stride = [46, 38, 50, 46, 38, 50].map((angle, i): [string, Grip] => [`w${i + 1}`, { arm: 'reach', angle }]);

export const grips: Readonly<Record<string, Grip>> = {
  idle: { arm: 'reach', angle: 44 },
  ...Object.fromEntries(stride),
  j1: { arm: 'high', angle: 112 },
  j2: { arm: 'reach', angle: 35 },
  j3: { arm: 'reach', angle: 48 },
  wall: { arm: 'reach', angle: 45 },
  a1: { arm: 'high', angle: 135 },
  a2: { arm: 'reach', angle: -12 },
};
