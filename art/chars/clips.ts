// How the figure stands and runs. Feet are set on the ground first; hips and knees bend to reach them.

import { type Clip, type Pose, swing } from '../models/kit/figure';
import type { Vec3 } from '../models/kit/shape';
import { leg, type Side, sides } from './body';

/** The game's hat hangs a little higher than the head is at rest: so much the neck is stretched. */
const neck = 0.05;
/** At rest the arms are half raised. */
const armsDown = 30;

const degrees = 180 / Math.PI;

interface Foot {
  /** Where the ankle is, before or behind the hip. */
  forward: number;
  /** How high the lowest point of the boot is. */
  lift: number;
  /** How far the toes point down. */
  tilt: number;
}

/** A leg whose hip is moved and whose foot is where it should be. */
function legPose(side: Side, [sway, rise]: Vec3, { forward, lift, tilt }: Foot): Record<string, Pose> {
  const { thigh, shin, ankle, heel, toes } = leg;
  const [sin, cos] = [Math.sin(tilt / degrees), Math.cos(tilt / degrees)];
  const ankleHeight = lift + ankle * cos + Math.max(toes * sin, -heel * sin);
  const down = thigh + shin + ankle + rise - ankleHeight;
  const reach = Math.min(Math.hypot(down, forward), (thigh + shin) * 0.9999);
  const corner = (near: number, other: number, far: number): number =>
    Math.acos((near ** 2 + other ** 2 - far ** 2) / (2 * near * other)) * degrees;
  const hip = -Math.atan2(forward, down) * degrees - corner(thigh, reach, shin);
  const knee = 180 - corner(thigh, shin, reach);
  const aside = Math.atan2(sway, down) * degrees;
  return {
    [`leg${side}`]: { turn: [hip, 0, -aside] },
    [`knee${side}`]: { turn: [knee, 0, 0] },
    [`foot${side}`]: { turn: [tilt - hip - knee, 0, aside] },
  };
}

function mirrored(side: Side, [x, y, z]: Vec3): Vec3 {
  return side === 'Left' ? [x, y, z] : [x, -y, -z];
}

/** The lower arm comes up before the body, not aside. */
function bend(side: Side, angle: number): Pose {
  return { turn: mirrored(side, [-angle, angle * -0.55, 0]) };
}

const idle: Clip = {
  name: 'idle',
  seconds: 2.4,
  keys: 24,
  pose: part => {
    const breath = (1 - Math.cos(part * 4 * Math.PI)) / 2;
    const weight = swing(part);
    const hips: Vec3 = [weight * 0.025, -0.015 - breath * 0.012, 0];
    const pose: Record<string, Pose> = {
      hips: { move: hips },
      chest: { turn: [2 - breath * 4, weight * 3, weight * 4] },
      head: { move: [0, neck + breath * 0.012, 0], turn: [breath * 4 - 10, swing(part, 0.12) * 12, weight * -4] },
    };
    for (const side of sides) {
      pose[`arm${side}`] = { turn: mirrored(side, [-4 - breath * 5, 0, breath * 7 - armsDown]) };
      pose[`elbow${side}`] = bend(side, 14 + breath * 8);
      pose[`braid${side}`] = { turn: [breath * 5, 0, 0] };
      Object.assign(pose, legPose(side, hips, { forward: 0, lift: 0, tilt: 0 }));
    }
    return pose;
  },
};

/** One step of a foot: from the moment it meets the ground until it does so again. */
const stride: readonly (readonly [part: number, forward: number, lift: number, tilt: number])[] = [
  [0, 0.2, 0, -14],
  [0.06, 0.08, 0, 0],
  [0.17, -0.16, 0, 8],
  [0.27, -0.3, 0.02, 50],
  [0.42, -0.3, 0.2, 75],
  [0.58, -0.06, 0.2, 50],
  [0.75, 0.2, 0.15, 5],
  [0.9, 0.28, 0.07, -18],
  [1, 0.2, 0, -14],
];

function footAt(part: number): Foot {
  const next = stride.findIndex(([at]) => at > part);
  const [from, to] = [stride[next - 1], stride[next]];
  if (!from || !to) return { forward: 0, lift: 0, tilt: 0 };
  const way = (part - from[0]) / (to[0] - from[0]);
  const between = (i: 1 | 2 | 3): number => from[i] + (to[i] - from[i]) * way;
  return { forward: between(1), lift: between(2), tilt: between(3) };
}

const run: Clip = {
  name: 'run',
  seconds: 0.6,
  keys: 24,
  pose: part => {
    const bounce = -Math.cos((part - 0.1) * 4 * Math.PI);
    const step = Math.cos(part * 2 * Math.PI);
    const hips: Vec3 = [0, bounce * 0.04 - 0.005, 0];
    const pose: Record<string, Pose> = {
      hips: { move: hips },
      chest: { turn: [14, step * 12, 0] },
      head: { move: [0, neck + 0.015 - bounce * 0.025, 0], turn: [-20, step * -11, 0] },
    };
    for (const side of sides) {
      const late = side === 'Left' ? 0 : 0.5;
      const back = Math.cos((part - late) * 2 * Math.PI);
      pose[`arm${side}`] = { turn: mirrored(side, [back * 42 + 12, 0, 6 - armsDown]) };
      pose[`elbow${side}`] = bend(side, 80 - back * 10);
      pose[`braid${side}`] = { turn: [24 + bounce * 16, 0, 0] };
      Object.assign(pose, legPose(side, hips, footAt((part + late) % 1)));
    }
    return pose;
  },
};

export const clips: readonly Clip[] = [idle, run];
