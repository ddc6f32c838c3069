// What the third clip shows: blows, shots, spells and cheers.

import type { Pose } from '../models/kit/figure';
import { arm, bothArms, gone, type Hands, isAcross, reach, type Side, upright } from './arms';
import type { Grip } from './held';
import type { Facing, Poses } from './puppet';

export type Fight = 'strike' | 'thrust' | 'shoot' | 'cast' | 'swing' | 'cheer' | 'hurt' | 'hit' | Quick;

/** For games in which a press is answered at once: the blow lands with the third picture, and a blade leaves a trail. */
type Quick = 'slash' | 'lunge' | 'loose' | 'hex' | 'spit';

/** Legs apart, the weight on one of them: `step` is how far the right foot is ahead. */
function stand(step: number, lean: number, facing: Facing): Record<string, Pose> {
  const across = isAcross(facing);
  const spread = Math.abs(step);
  return {
    // Away from what the blow reaches: a frame is small.
    figure: { move: across ? [step * 0.004, 0, 0] : [0, 0, step * -0.002] },
    chest: { turn: across ? [lean * 0.4, 0, lean * 0.6] : [lean, 0, 0] },
    head: { turn: across ? [0, 0, lean * -0.4] : [lean * -0.7, 0, 0] },
    rightLeg: { turn: across ? [0, 0, -4 - spread * 0.5] : [-step, 0, 0] },
    leftLeg: { turn: across ? [0, 0, 4 + spread * 0.5] : [step * 0.8, 0, 0] },
  };
}

/** A row for each frame of a blow: the arm, the wrist, how far the body leans into it and steps. */
type Blow = readonly (readonly [raise: number, wrist: number, lean: number, step: number])[];

const strike: Blow = [
  [70, 80, -4, 0],
  [112, 46, -10, -10],
  [130, 32, -14, -14],
  [52, 16, 12, 26],
  [26, 46, 16, 28],
  [50, 80, 6, 10],
];

const thrust: Blow = [
  [40, 50, -4, 0],
  [20, 70, -10, -12],
  [24, 66, -12, -14],
  [80, 4, 12, 28],
  [76, 4, 14, 30],
  [50, 45, 6, 10],
];

/** From low behind one to high ahead. */
const racket: Blow = [
  [70, 60, -4, 0],
  [40, 40, -10, -12],
  [34, 40, -12, -14],
  [84, 12, 6, 20],
  [130, 30, 12, 24],
  [80, 70, 4, 10],
];

const cast: Blow = [
  [70, 90, 0, 0],
  [110, 62, -6, -8],
  [130, 46, -10, -12],
  [96, 50, 8, 16],
  [90, 56, 10, 18],
  [70, 90, 4, 8],
];

/** From far behind over the head, the whole body thrown after it. */
const sideSlash: Blow = [
  [146, 24, -10, -10],
  [176, 20, -22, -20],
  [68, 0, 18, 34],
  [36, 0, 24, 38],
  [26, 30, 16, 28],
  [34, 66, 4, 8],
];

/** The same from the front, where the arm goes out beside the body. */
const slash: Blow = [
  [104, 64, -10, -10],
  [138, 30, -20, -20],
  [70, 4, 18, 34],
  [34, 4, 24, 38],
  [24, 30, 16, 28],
  [38, 84, 4, 8],
];

const claw: Blow = [
  [94, 0, -10, -10],
  [116, 0, -20, -20],
  [64, 0, 18, 34],
  [38, 0, 24, 38],
  [30, 0, 16, 28],
  [16, 0, 4, 8],
];

/** Raises a long thing as high as it is, and stabs down. */
const lunge: Blow = [
  [84, 100, -8, -8],
  [126, 52, -14, -14],
  [54, -10, 18, 30],
  [40, -8, 22, 34],
  [34, 20, 12, 20],
  [42, 130, 4, 8],
];

const hex: Blow = [
  [100, 80, -6, -8],
  [136, 50, -14, -14],
  [92, 20, 14, 26],
  [84, 24, 16, 28],
  [74, 50, 8, 14],
  [44, 84, 2, 4],
];

/** Between two frames, too. */
function rowAt(rows: Blow, frame: number): Blow[number] {
  const before = rows[Math.floor(frame)] ?? [0, 90, 0, 0];
  const after = rows[Math.ceil(frame)] ?? before;
  const between = (i: 0 | 1 | 2 | 3): number => before[i] + (after[i] - before[i]) * (frame % 1);
  return [between(0), between(1), between(2), between(3)];
}

function blow(rows: Blow, otherRaise: number, fromSide = rows): Blows {
  return (frame, hands, facing) => {
    const [raise, wrist, lean, step] = rowAt(isAcross(facing) ? rows : fromSide, frame);
    const other = hands.left ? arm('left', hands.left, facing) : reach('left', facing, otherRaise, 0, 30);
    return { ...stand(step, lean, facing), ...reach('right', facing, raise, wrist), ...other };
  };
}

/**
 * How far the bow hand is raised and the other one drawn back, where the arrow is (ahead of the hand, or gone), and how
 * the archer leans.
 */
type Draws = readonly (readonly [raise: number, drawn: number, flown: number, lean: number])[];

const draws: Draws = [
  [50, 0, 0, 0],
  [90, 0.4, 0, -2],
  [90, 1, 0, -5],
  [90, 1, 0, -5],
  [90, 0.7, 0.5, -3.5],
  [70, 0, gone, 0],
];

/** The hand that let go flies on backwards. */
const quickDraws: Draws = [
  [84, 0.7, 0, -8],
  [92, 1, 0, -15],
  [92, 1.2, gone, 8],
  [98, 1.4, gone, 12],
  [84, 0.9, gone, 6],
  [60, 0, gone, 0],
];

const shot =
  (rows: Draws) =>
  (frame: number, _hands: Hands, facing: Facing): Poses => {
    const [raise, drawn, flown, lean] = rows[frame] ?? [0, 0, gone, 0];
    // From the front one would see the bow's edge: the archer turns aside.
    const aside = facing === 'front' ? 70 : facing === 'back' ? 110 : 0;
    return {
      figure: { turn: [0, aside, 0] },
      leftArm: { turn: [-raise, 0, 0] },
      // Stretched, to reach past the face.
      leftForearm: { move: [0, -0.14, 0] },
      leftHand: { turn: [raise - 85, 0, 0] },
      rightArm: { turn: [-raise + drawn * 24, 0, drawn * -40] },
      rightForearm: { turn: [-20 - drawn * 80, 0, 0] },
      rightHand: { turn: [raise - 65 + drawn * 56, 0, 0], move: [0, 0, flown] },
      rightLeg: { turn: [14, 0, 0] },
      leftLeg: { turn: [-14, 0, 0] },
      chest: { turn: [lean, 0, 0] },
    };
  };

function cheer(frame: number, hands: Hands, facing: Facing): Poses {
  const wrist = (grip: Grip | undefined): number => (grip === 'palm' ? upright(up, facing) : 20);
  // Beside the head: above it one would not see the hands.
  const up = [60, 116, 140, 128, 140, 100][frame] ?? 60;
  const bent = frame === 0 || frame === 5 ? 0 : 20;
  return {
    ...reach('right', facing, up, wrist(hands.right), 16),
    ...reach('left', facing, up, wrist(hands.left), 16),
    rightLeg: { turn: [0, 0, -bent * 0.6] },
    leftLeg: { turn: [0, 0, bent * 0.6] },
    rightShin: { turn: [bent, 0, 0] },
    leftShin: { turn: [bent, 0, 0] },
  };
}

/** Thrown back by a blow, and up again. */
function hurt(frame: number, hands: Hands, facing: Facing): Poses {
  const back = [10, 24, 28, 20, 10, 4][frame] ?? 0;
  return {
    ...bothArms(hands, facing, back * -1.6),
    chest: { turn: [-back, 0, isAcross(facing) ? back * 0.5 : 0] },
    head: { turn: [-back * 0.6, 0, 0] },
    rightLeg: { turn: [-back * 0.8, 0, 0] },
    leftLeg: { turn: [back * 0.5, 0, 0] },
  };
}

/** Rears up with a full mouth, then throws his whole head forward. */
function spit(frame: number, hands: Hands, facing: Facing): Poses {
  const lean = [-14, -22, 16, 20, 12, 4][frame] ?? 0;
  return {
    ...bothArms(hands, facing, lean * 2),
    chest: { turn: [lean, 0, 0] },
    head: { turn: [lean * -0.8, 0, 0], move: [0, lean < 0 ? 0.05 : -0.08, lean > 10 ? 0.16 : 0] },
    rightLeg: { turn: [-lean, 0, -10] },
    leftLeg: { turn: [lean * 0.6, 0, 10] },
    ...(frame > 1 && frame < 5 && { openMouth: {} }),
  };
}

/** How far an empty hand is stretched: short arms would not show. */
const stretches = [0.04, 0.08, 0.13, 0.1, 0.04, 0];

function claws(frame: number, hands: Hands, facing: Facing): Poses {
  const poses = blow(claw, 50)(frame, hands, facing);
  const [before = 0, after = before] = [stretches[Math.floor(frame)], stretches[Math.ceil(frame)]];
  const stretch = before + (after - before) * (frame % 1);
  return { ...poses, rightForearm: { ...poses.rightForearm, move: [0, -stretch, 0] } };
}

/**
 * For games in which the ball has already left when the picture comes: up go the hands at once, highest in the second
 * picture, and a foot flies along.
 */
function hit(frame: number, _hands: Hands, facing: Facing): Poses {
  const [raise, other, kick, lean] = hits[frame] ?? [0, 0, 0, 0];
  const across = isAcross(facing);
  const hand = (side: Side, raised: number): Poses => {
    const poses = reach(side, facing, across ? raised : raised * 0.8, 20, 6);
    // Past the head, or one would not see it.
    const stretch = (Math.min(raised, 130) / 130) * (across ? 0.18 : 0.24);
    return { ...poses, [`${side}Forearm`]: { ...poses[`${side}Forearm`], move: [0, -stretch, 0] } };
  };
  return {
    ...hand('right', raise),
    ...hand('left', other),
    chest: { turn: across ? [0, 0, lean] : [lean, 0, 0] },
    head: { turn: across ? [0, 0, lean * -0.6] : [lean * -0.6, 0, 0] },
    rightLeg: { turn: across ? [0, 0, kick * -0.3] : [kick * 0.5, 0, 0] },
    rightShin: { turn: [across ? 0 : kick * 0.5, 0, 0] },
    leftLeg: { turn: across ? [0, 0, kick * 0.8] : [-kick, 0, 0] },
  };
}

/** How far the hands are raised, the foot thrown ahead, and the body leant. */
const hits: readonly (readonly [raise: number, other: number, kick: number, lean: number])[] = [
  [112, 92, 24, -6],
  [138, 120, 44, -10],
  [110, 92, 40, 8],
  [70, 60, 26, 10],
  [40, 36, 14, 6],
  [14, 14, 4, 2],
];

type Blows = (frame: number, hands: Hands, facing: Facing) => Poses;

export const fights: Readonly<Record<Fight, Blows>> = {
  strike: blow(strike, 40),
  thrust: blow(thrust, 50),
  swing: blow(racket, 60),
  cast: blow(cast, 70),
  shoot: shot(draws),
  cheer,
  hurt,
  hit,
  slash: (frame, hands, facing) => (hands.right ? blow(slash, 50, sideSlash) : claws)(frame, hands, facing),
  lunge: blow(lunge, 50, sideSlash),
  loose: shot(quickDraws),
  hex: blow(hex, 70),
  spit,
};
