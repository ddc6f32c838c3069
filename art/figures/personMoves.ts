// How a person stands, runs, fights and falls. Angles are degrees.

import { type Pose, swing } from '../models/kit/figure';
import { add, type Vec3 } from '../models/kit/shape';
import { arm, bothArms, gone, type Hands, isAcross, reach, type Side } from './arms';
import { type Fall, falls } from './falls';
import { type Fight, fights } from './fights';
import { type ClipName, type Facing, frameCounts, type Poses, type Puppet } from './puppet';

const hidden: Pose = { move: [0, gone, 0] };

/** Thieves go crouching on tiptoe, their paws before them; scarecrows hold their arms out, as on their pole. */
export type Stance = 'upright' | 'sneaks' | 'spread';

interface Manner {
  fight: Fight;
  falls: Fall;
  stance: Stance;
}

export function personMoves({ fight, falls: fall, stance }: Manner, hands: Hands): Puppet['pose'] {
  const clips: Record<ClipName, (frame: number, facing: Facing) => Poses> = {
    idle: (frame, facing) => carried(stance, idle(frame, hands, facing), facing, frame / frameCounts.idle),
    run: (frame, facing) =>
      carried(stance, run(frame / frameCounts.run, hands, facing), facing, frame / frameCounts.run),
    fight: (frame, facing) => fights[fight](frame, hands, facing),
    death: (frame, facing) => falls[fall](frame, hands, facing),
  };
  return (name, frame, facing) => ({
    tail: wag(name, frame, facing, hands.left === 'ready' ? -1 : 1),
    remains: hidden,
    openMouth: hidden,
    brows: name === 'death' ? hidden : {},
    ...clips[name](frame, facing),
  });
}

/** From the front and from behind, a tail shows beside the body, and not behind a bow. */
function wag(clip: ClipName, frame: number, facing: Facing, side: 1 | -1): Pose {
  const wide = clip === 'run' ? 16 : clip === 'death' ? 0 : 8;
  const aside = isAcross(facing) ? -76 * side : 0;
  return { turn: [0, aside + swing(frame / frameCounts[clip]) * wide, 0] };
}

/** By how many pixels one leaves the ground in each frame. */
const leaps: Partial<Record<Fight | Fall, readonly number[]>> = {
  cheer: [0, 2, 4, 4, 2, 0],
  hit: [1, 3, 1, 0, 0, 0],
  dive: [2, 5, 4, 0, 1, 0, 0, 0, 0],
};

export function personLift(fight: Fight, fall: Fall): Puppet['lift'] {
  return (clip, frame) => {
    if (clip === 'fight') return leaps[fight]?.[frame] ?? 0;
    return clip === 'death' ? (leaps[fall]?.[frame] ?? 0) : 0;
  };
}

/** Breathes: what is above the hips sinks by one pixel. */
function idle(frame: number, hands: Hands, facing: Facing): Poses {
  return { ...bothArms(hands, facing), chest: { move: [0, frame < 3 ? 0 : -0.06, 0] } };
}

/** Knees high, elbows bent, leaning forward. */
function run(part: number, hands: Hands, facing: Facing): Poses {
  const leg = (side: Side, later: number): Record<string, Pose> => ({
    [`${side}Leg`]: { turn: [-10 - swing(part, later) * 48, 0, 0] },
    [`${side}Shin`]: { turn: [12 + Math.max(0, swing(part, later - 0.3)) * 90, 0, 0] },
  });
  const pump = (side: Side, later: number): Record<string, Pose> => {
    const reached = swing(part, later);
    if (hands[side]) return arm(side, hands[side], facing, reached * -16);
    return { [`${side}Arm`]: { turn: [reached * -50, 0, 0] }, [`${side}Forearm`]: { turn: [-80, 0, 0] } };
  };
  return {
    chest: { turn: [12, swing(part) * -12, 0] },
    head: { turn: [-8, swing(part) * 12, 0] },
    ...leg('left', 0),
    ...leg('right', 0.5),
    ...pump('left', 0.5),
    ...pump('right', 0),
  };
}

/** The same movement in a stance of its own. */
function carried(stance: Stance, poses: Poses, facing: Facing, part: number): Poses {
  if (stance === 'upright') return poses;
  if (stance === 'spread') {
    const sway = swing(part) * 7;
    return { ...poses, ...reach('right', facing, 84 + sway, 90, 0), ...reach('left', facing, 84 - sway, 90, 0) };
  }
  const more = (name: string, x: number, move: Vec3 = [0, 0, 0]): Poses => {
    const { turn = [0, 0, 0], move: moved = [0, 0, 0] } = poses[name] ?? {};
    return { [name]: { turn: [turn[0] + x, turn[1], turn[2]], move: add(moved, move) } };
  };
  const paw = (side: Side, raise: number): Poses => ({
    [`${side}Arm`]: { turn: [-raise - swing(part) * 10, 0, 0] },
    [`${side}Forearm`]: { turn: [-56, 0, 0] },
  });
  return {
    ...poses,
    ...more('chest', 24),
    ...more('head', -18, [0, -0.06, 0.04]),
    ...more('rightLeg', -38),
    ...more('leftLeg', -22),
    ...more('rightShin', 52),
    ...more('leftShin', 44),
    ...paw('right', 44),
    ...paw('left', 20),
  };
}
