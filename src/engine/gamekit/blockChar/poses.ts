// How a figure holds itself: the angles of its joints while it stands, runs, cheers, falls or lies down.
import type { BlockCharKind, BlockCharPalette } from './palettes';

/** Angles in radians, but for `bob`: how far the figure is above the ground, in model units. */
export interface BlockCharPose {
  hipL: number;
  hipR: number;
  armLx: number;
  armRx: number;
  armLz: number;
  armRz: number;
  neck: number;
  neckY: number;
  earL: number;
  earR: number;
  tail0: number;
  tail1: number;
  tail2: number;
  tail3: number;
  tailY: number;
  lean: number;
  bob: number;
  legSpread: number;
}

export interface BlockCharMotion {
  readonly pal: Pick<BlockCharPalette, 'kind'>;
  /** `idle`, `run`, `fight` or `death`; with any other the figure rests. */
  readonly anim: string;
  /** A held pose, which takes the animation's place: 1 crouches, 2 leaps, 3 raises both arms, 5 falls. */
  readonly hold: number | null;
  /** How far up or down both arms point, if they point at something. */
  readonly aim: number | null;
  /** Seconds since the animation began. */
  readonly t: number;
  /** Where in its stride a runner is. */
  readonly phase: number;
}

const rest: Readonly<BlockCharPose> = {
  hipL: 0,
  hipR: 0,
  armLx: 0,
  armRx: 0,
  armLz: 0.08,
  armRz: -0.08,
  neck: 0,
  neckY: 0,
  earL: 0,
  earR: 0,
  tail0: -0.5,
  tail1: 0.25,
  tail2: 0.3,
  tail3: 0.2,
  tailY: 0,
  lean: 0,
  bob: 0,
  legSpread: 0,
};

export const poseAngles = Object.keys(rest) as readonly (keyof BlockCharPose)[];

const tailRests: Readonly<Partial<Record<BlockCharKind, Partial<BlockCharPose>>>> = {
  cat: { tail0: 1, tail1: 0.4, tail2: 0.2, tail3: -0.3 },
  squirrel: { tail0: 1.2, tail1: 0.7, tail2: -0.5, tail3: -0.9 },
  beaver: { tail0: -0.35, tail1: 0, tail2: 0, tail3: 0 },
  monkey: { tail0: 0.9, tail1: 0.6, tail2: 0.9, tail3: 1.2 },
};

// The first one sits, so it is lower by what its legs leave free.
// biome-ignore format: one pose a line
const heldPoses: ReadonlyMap<number, Partial<BlockCharPose>> = new Map<number, Partial<BlockCharPose>>([
  [1, { hipL: -1.6, hipR: -1.6, armLx: -1.4, armRx: -1.4, neck: 0.35, earL: 0.6, earR: 0.6, tail0: 0.2, bob: -1.8 }],
  [2, { hipL: -0.9, hipR: 0.5, armLx: -2.6, armRx: -0.6, armLz: 0.3, armRz: -0.3, earL: 0.5, earR: 0.5, neck: -0.15, tail0: -1.1, tail1: -0.3 }],
  [3, { hipL: -0.3, hipR: -0.1, armLx: -2.9, armRx: -2.7, armLz: -0.2, armRz: 0.2, neck: -0.25 }],
  [5, { hipL: 0.3, hipR: -0.4, armLx: -1.2, armRx: -1.2, earL: -0.5, earR: -0.5, neck: 0.15, tail0: 0.3, tail1: 0.4, legSpread: 0.25 }],
]);

const lying: Partial<BlockCharPose> = {
  armLx: -2.9,
  armRx: -2.9,
  armLz: 0.5,
  armRz: -0.5,
  hipL: -0.4,
  hipR: 0.3,
  legSpread: 0.3,
  neck: -0.2,
  earL: -0.6,
  earR: -0.6,
};

const flailing = 5;

export function restPose(kind: BlockCharKind): BlockCharPose {
  return { ...rest, ...tailRests[kind] };
}

/** Writes the pose that a figure is moving towards. `speed` is how fast it goes, beside a walk. */
export function targetPose(pose: BlockCharPose, motion: BlockCharMotion, speed: number): void {
  const { anim, hold, aim, t } = motion;
  Object.assign(pose, rest, tailRests[motion.pal.kind]);
  if (hold !== null) {
    Object.assign(pose, heldPoses.get(hold));
    if (hold === flailing) flail(pose, t);
  } else if (anim === 'idle') stand(pose, t);
  else if (anim === 'run') run(pose, motion, speed);
  else if (anim === 'fight') cheer(pose, t);
  else if (anim === 'death') {
    Object.assign(pose, lying);
    return;
  }
  if (aim !== null) aimArms(pose, aim);
}

/** How fast the stride goes, in radians a second. */
export function strideSpeed(speed: number): number {
  return 9 + 5 * speed;
}

function flail(pose: BlockCharPose, t: number): void {
  const wave = 0.25 * Math.sin(22 * t);
  pose.armLz = 1.3 + wave;
  pose.armRz = -1.3 - wave;
}

function stand(pose: BlockCharPose, t: number): void {
  const breath = Math.sin(2.4 * t);
  pose.bob = 0.12 * breath;
  pose.armLz = 0.1 + 0.04 * breath;
  pose.armRz = -0.1 - 0.04 * breath;
  pose.neck = 0.06 * Math.sin(0.7 * t);
  pose.neckY = 0.25 * Math.sin(0.43 * t);
  pose.tailY = 0.5 * Math.sin(1.7 * t);
  // Now and then one ear twitches.
  pose.earL = Math.sin(0.9 * t) > 0.97 ? 0.5 : 0;
}

function run(pose: BlockCharPose, { pal, phase }: BlockCharMotion, speed: number): void {
  const step = Math.sin(phase);
  const reach = Math.min(1.1, 0.55 + 0.4 * speed);
  pose.hipL = step * reach;
  pose.hipR = -step * reach;
  pose.armLx = -0.9 * step * reach;
  pose.armRx = 0.9 * step * reach;
  pose.armLz = 0.15;
  pose.armRz = -0.15;
  pose.bob = 0.7 * Math.abs(Math.cos(phase));
  pose.lean = 0.12 + 0.08 * speed;
  pose.neck = -0.1;
  pose.earL = pose.earR = 0.35 + 0.2 * Math.abs(step);
  pose.tailY = 0.35 * step;
  if (pal.kind === 'cat' || pal.kind === 'rat') {
    pose.tail0 = pal.kind === 'cat' ? -0.6 : -0.15;
    pose.tail1 = 0.1;
  }
  pose.tail0 += 0.1 * Math.sin(2 * phase);
}

function cheer(pose: BlockCharPose, t: number): void {
  const wave = Math.sin(10 * t);
  const hop = Math.abs(Math.sin(6 * t));
  pose.armLx = pose.armRx = -2.8;
  pose.armLz = 0.3 + 0.3 * wave;
  pose.armRz = -0.3 + 0.3 * wave;
  pose.bob = 1.6 * hop;
  pose.hipL = pose.hipR = -0.4 * hop;
  pose.neckY = 0.2 * wave;
  pose.tailY = 0.6 * wave;
}

function aimArms(pose: BlockCharPose, aim: number): void {
  pose.armRx = -1.5 - aim;
  pose.armRz = -0.05;
  pose.armLx = -1.35 - aim;
  pose.armLz = -0.55;
}
