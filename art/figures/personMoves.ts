// How a person stands, runs, fights and falls. Angles are degrees.

import { type Pose, swing } from '../models/kit/figure';
import type { Vec3 } from '../models/kit/shape';
import type { Grip } from './held';
import { type ClipName, type Facing, frameCounts, type Poses, type Puppet } from './puppet';

export type Fight = 'strike' | 'thrust' | 'shoot' | 'cast' | 'swing' | 'cheer' | 'hurt';

export interface Hands {
  right?: Grip;
  left?: Grip;
  /** The middle between the top of the head and what reaches below the feet when all hangs: there one lies. */
  middle: number;
}

type Side = 'left' | 'right';

/** So far away that no picture shows it. */
const gone = 99;

export function personMoves(fight: Fight, hands: Hands): Puppet['pose'] {
  const clips: Record<ClipName, (frame: number, facing: Facing) => Poses> = {
    idle: (frame, facing) => idle(frame, hands, facing),
    run: (frame, facing) => run(frame / frameCounts.run, hands, facing),
    fight: (frame, facing) => fights[fight](frame, hands, facing),
    death: (frame, facing) => fall(frame, hands, facing),
  };
  return (name, frame, facing) => ({ tail: wag(name, frame, facing), ...clips[name](frame, facing) });
}

/** From the front and from behind, a tail shows beside the body. */
function wag(clip: ClipName, frame: number, facing: Facing): Pose {
  const reach = clip === 'run' ? 16 : clip === 'death' ? 0 : 8;
  const aside = isAcross(facing) ? -76 : 0;
  return { turn: [0, aside + swing(frame / frameCounts[clip]) * reach, 0] };
}

/** Only who cheers leaves the ground. */
export function personLift(fight: Fight): Puppet['lift'] {
  return (clip, frame) => (clip === 'fight' && fight === 'cheer' ? ([0, 2, 4, 4, 2, 0][frame] ?? 0) : 0);
}

function isAcross(facing: Facing): boolean {
  return facing === 'front' || facing === 'back';
}

/** Seen from the side, arms are raised higher: before one's face one would see neither. */
const lifted = 1.25;

/**
 * An arm with what it holds, raised by `raise` (0 hangs, 90 is level, 180 is up): to the side when seen from the front
 * or the back, ahead when seen from the side, so that one always sees the whole movement. `wrist` is the angle between
 * the arm and what it holds: 0 lengthens the arm, 90 stands upright on a level arm.
 */
function reach(side: Side, facing: Facing, raise: number, wrist = 90, bend = 10): Record<string, Pose> {
  const sign = side === 'left' ? 1 : -1;
  if (isAcross(facing)) {
    return {
      [`${side}Arm`]: { turn: [-12, 0, (raise - bend) * sign] },
      [`${side}Forearm`]: { turn: [0, 0, bend * sign] },
      [`${side}Hand`]: { turn: [90, 0, wrist * sign] },
    };
  }
  return {
    [`${side}Arm`]: { turn: [bend - raise * lifted, 0, 8 * sign] },
    [`${side}Forearm`]: { turn: [-bend, 0, 0] },
    [`${side}Hand`]: { turn: [90 - wrist, 0, 0] },
    // Turned in the fist, to show its broad side here, too.
    [`${side}Gear`]: { turn: [0, 0, 90 * sign] },
  };
}

/** The wrist that keeps things upright on an arm that is raised as far. */
function upright(raise: number, facing: Facing): number {
  return 180 - raise * (isAcross(facing) ? 1 : lifted);
}

/** At rest: what one holds points up and away from the face, an empty hand hangs. */
function arm(side: Side, grip: Grip | undefined, facing: Facing, sway = 0): Record<string, Pose> {
  const sign = side === 'left' ? 1 : -1;
  switch (grip) {
    case undefined:
      return { [`${side}Arm`]: { turn: [sway, 0, 6 * sign] }, [`${side}Forearm`]: { turn: [-14, 0, 0] } };
    case 'drawn':
      return { ...arm(side, undefined, facing, sway), [`${side}Gear`]: { move: [0, gone, 0] } };
    case 'bow':
      return {
        [`${side}Arm`]: { turn: [sway - 6, 0, 18 * sign] },
        [`${side}Hand`]: { turn: [-80, 0, 0] },
        // Its back to the side, or one would see only an edge.
        [`${side}Gear`]: { turn: [0, 0, isAcross(facing) ? -70 * sign : 0] },
      };
    case 'shield':
      return { [`${side}Arm`]: { turn: [sway - 20, 0, 14 * sign] }, [`${side}Forearm`]: { turn: [-65, 0, 0] } };
    case 'palm':
      return reach(side, facing, 46 - sway, upright(46 - sway, facing));
    default:
      return reach(side, facing, 32 - sway, isAcross(facing) ? 100 : 66);
  }
}

function bothArms({ right, left }: Hands, facing: Facing, sway = 0): Record<string, Pose> {
  return { ...arm('right', right, facing, sway), ...arm('left', left, facing, -sway) };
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

function blow(rows: Blow, otherRaise: number): (frame: number, hands: Hands, facing: Facing) => Poses {
  return (frame, hands, facing) => {
    const [raise, wrist, lean, step] = rows[frame] ?? [0, 90, 0, 0];
    const other = hands.left ? arm('left', hands.left, facing) : reach('left', facing, otherRaise, 0, 30);
    return { ...stand(step, lean, facing), ...reach('right', facing, raise, wrist), ...other };
  };
}

/** How far the bow hand is raised and the other one drawn back, and where the arrow is: ahead of the hand, or gone. */
const draws = [
  [50, 0, 0],
  [90, 0.4, 0],
  [90, 1, 0],
  [90, 1, 0],
  [90, 0.7, 0.5],
  [70, 0, gone],
] as const;

function shoot(frame: number, _hands: Hands, facing: Facing): Poses {
  const [raise, drawn, flown] = draws[frame] ?? draws[0];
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
    chest: { turn: [drawn * -5, 0, 0] },
  };
}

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

const fights: Readonly<Record<Fight, (frame: number, hands: Hands, facing: Facing) => Poses>> = {
  strike: blow(strike, 40),
  thrust: blow(thrust, 50),
  swing: blow(racket, 60),
  cast: blow(cast, 70),
  shoot,
  cheer,
  hurt,
};

/** Staggers, falls, bounces once and lies. Seen from the front one falls aside, else one would see only boots. */
const tips = [-6, 8, 18, 34, 56, 80, 92, 84, 88];
/** In these frames he still holds up what he has in his hands. */
const staggers = 5;

function fall(frame: number, hands: Hands, facing: Facing): Poses {
  const tip = tips[frame] ?? 88;
  const part = Math.max(0, tip / 88);
  const across = isAcross(facing);
  // The head is thicker than the trunk: who lies on his back lies a little inclined.
  const turn: Vec3 = across ? [0, 0, tip] : [tip * -0.92, 0, 0];
  const middle = part * hands.middle;
  const knees = Math.min(frame, 4) * 9;
  return {
    figure: { turn, move: across ? [middle, 0, 0] : [0, 0, middle] },
    rightLeg: { turn: [-knees * 0.7, 0, -3] },
    rightShin: { turn: [knees * 1.2, 0, 0] },
    leftLeg: { turn: [-knees * 0.3, 0, 3] },
    leftShin: { turn: [knees, 0, 0] },
    ...(frame < staggers ? bothArms(hands, facing, frame * -14) : limpArms(hands, across, part)),
  };
}

/** The arm above flies up and comes down; what one holds lies along the body, the fist on the chest. */
function limpArms(hands: Hands, across: boolean, part: number): Record<string, Pose> {
  const flung = 12 + Math.max(0, 1 - part) * 110;
  const limp = (side: Side, x: number, z: number): Record<string, Pose> => {
    const grip = hands[side];
    const bend = grip === 'up' || grip === 'bow' ? 70 : 10;
    if (grip === 'drawn') return arm(side, grip, 'front');
    return {
      [`${side}Arm`]: { turn: [x, 0, z] },
      [`${side}Forearm`]: { turn: [-bend, 0, 0] },
      [`${side}Hand`]: { turn: [grip === 'shield' ? -75 : 90 + bend - x, 0, 0] },
    };
  };
  return {
    ...limp('right', across ? -20 : -flung, across ? 14 : 0),
    ...limp('left', across ? -14 : -flung, across ? 10 + flung : 0),
  };
}
