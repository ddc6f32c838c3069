// How a person falls, and how he lies.

import type { Pose } from '../models/kit/figure';
import type { Vec3 } from '../models/kit/shape';
import { arm, bothArms, gone, type Hands, isAcross, reach, type Side } from './arms';
import { type Facing, type Poses, turns } from './puppet';

/**
 * He falls over; or lies down on his back, his feet in the air; or yawns and curls up; or comes apart; or dives after a
 * ball. Of who curls up or comes apart, the last pictures show his head on what remains of him.
 */
export type Fall = 'aside' | 'back' | 'curl' | 'heap' | 'dive';

/** Staggers, falls, bounces once and lies. Seen from the front one falls aside, else one would see only boots. */
const tips = [-6, 8, 18, 34, 56, 80, 92, 84, 88];
/** In these frames he still holds up what he has in his hands. */
const staggers = 5;

function aside(frame: number, hands: Hands, facing: Facing): Poses {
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
    const bend = grip === 'upright' ? 110 : grip === 'up' || grip === 'bow' ? 70 : 10;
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

/** Sways, topples backwards and bounces; the tongue stays out. */
function back(frame: number, hands: Hands, facing: Facing): Poses {
  if (frame < 4) {
    const lean = [-8, 12, 30, 48][frame] ?? 0;
    const flung: Pose = { turn: [-lean * 1.2, 0, 0] };
    return {
      ...bothArms(hands, facing, lean * -2),
      figure: towardsViewer((frame + 1) * 0.25, facing),
      hips: { turn: [0, 0, lean], move: [lean * 0.006, 0, 0] },
      rightLeg: flung,
      leftLeg: flung,
    };
  }
  const [up, tilt] = flops[frame - 4] ?? [0, 0];
  return { figure: towardsViewer(1, facing), ...remains([-0.26, -0.7 + up, 0.3], [0, 0, tilt]), openMouth: {} };
}

/** How the head comes down on what remains: how high it still is, and how far it is tilted. */
type Landing = readonly (readonly [up: number, tilt: number])[];

const flops: Landing = [
  [0.2, 8],
  [0, 30],
  [0.07, 14],
  [0, 22],
  [0, 20],
];
const nods: Landing = [
  [0.16, 0],
  [0.02, 10],
  [0, 18],
  [0, 14],
];
const drops: Landing = [
  [0.3, -10],
  [-0.02, 16],
  [0.05, 22],
  [0, 18],
];

/** How far he has turned to the viewer: one always sees the face of who sleeps. */
function towardsViewer(part: number, facing: Facing): Pose {
  return { turn: [0, -turns[facing] * part, 0] };
}

/** Only the head is left of who stood there; the rest is drawn as what remains. */
function remains(head: Vec3, turn: Vec3): Poses {
  return {
    remains: {},
    hips: { move: [0, gone, 0] },
    head: { move: [head[0], head[1] - gone, head[2]], turn },
  };
}

function curl(frame: number, hands: Hands, facing: Facing): Poses {
  if (frame < 3) {
    const stretch = [70, 128, 140][frame] ?? 140;
    const arms = (['right', 'left'] as const).map(side =>
      hands[side] ? arm(side, hands[side], facing) : reach(side, facing, stretch, 20, 20),
    );
    return {
      ...Object.assign({}, ...arms),
      openMouth: {},
      chest: { turn: [-8, 0, 0] },
      head: { turn: [-6 - frame * 3, 0, 0] },
    };
  }
  if (frame < 5) {
    const low = frame - 2;
    const leg: Pose = { turn: [-34 * low, 0, 0] };
    const shin: Pose = { turn: [60 * low, 0, 0] };
    return {
      ...bothArms(hands, facing),
      figure: towardsViewer(low * 0.4, facing),
      chest: { turn: [14 * low, 0, 0] },
      head: { turn: [low * 4, 0, 0] },
      rightLeg: leg,
      leftLeg: leg,
      rightShin: shin,
      leftShin: shin,
    };
  }
  const [up, tilt] = nods[frame - 5] ?? [0, 0];
  return { figure: towardsViewer(1, facing), ...remains([-0.36, -0.82 + up, 0.2], [6, 0, tilt]) };
}

/** Rattles until the knees give way; the head comes down last. */
function heap(frame: number, hands: Hands, facing: Facing): Poses {
  if (frame < 5) {
    const rattle = frame % 2 ? 7 : -7;
    const low = Math.max(0, frame - 2);
    const leg = (side: 1 | -1): Pose => ({ turn: [0, 0, side * (6 + low * 26)] });
    const shin = (side: 1 | -1): Pose => ({ turn: [0, 0, side * low * -24] });
    return {
      ...bothArms(hands, facing, frame * -12),
      figure: towardsViewer(Math.max(0, frame - 2) * 0.33, facing),
      chest: { turn: [low * 10, 0, rattle], move: [0, low * -0.09, 0] },
      head: { turn: [0, 0, rattle * -2], move: [0, [0, 0.05, 0.1, 0.22, 0.24][frame] ?? 0, 0] },
      rightLeg: leg(-1),
      leftLeg: leg(1),
      rightShin: shin(-1),
      leftShin: shin(1),
    };
  }
  const [up, tilt] = drops[frame - 5] ?? [0, 0];
  const gear = (side: 1 | -1): Pose => ({ turn: [-55, side * 40, 0], move: [side * -0.08, -0.2 - gone, -0.12] });
  return {
    figure: towardsViewer(1, facing),
    ...remains([-0.06, -0.5 + up, 0.08], [8, 0, tilt]),
    rightGear: hands.right === 'drawn' ? {} : gear(-1),
    leftGear: gear(1),
  };
}

/** Headlong, his hands ahead, and he lies there at full length. */
function dive(frame: number, hands: Hands, facing: Facing): Poses {
  const tip = [26, 62, 86, 94, 86, 92, 90, 90, 90][frame] ?? 90;
  const part = tip / 90;
  const across = isAcross(facing);
  const middle = part * hands.middle;
  const ahead = (side: Side, raise: number): Poses => ({
    ...reach(side, facing, 60 + (raise - 60) * part, 20, 0),
    // Past the face, which hides how long the arms have become.
    [`${side}Forearm`]: { move: [0, (across ? -0.2 : -0.4) * part, 0] },
  });
  const apart = frame < 3 ? 24 : frame % 2 === 0 ? 10 : 6;
  return {
    figure: { turn: across ? [0, 0, tip] : [tip, 0, 0], move: across ? [middle, 0, 0] : [0, 0, -middle] },
    // He looks where the ball is.
    head: { turn: across ? [0, 0, -10 * part] : [-50 * part, 0, 0] },
    ...ahead('right', across ? 160 : 144),
    ...ahead('left', across ? 128 : 130),
    rightLeg: { turn: across ? [0, 0, -apart] : [apart, 0, 0] },
    leftLeg: { turn: across ? [0, 0, apart] : [-apart, 0, 0] },
  };
}

export const falls: Readonly<Record<Fall, (frame: number, hands: Hands, facing: Facing) => Poses>> = {
  aside,
  back,
  curl,
  heap,
  dive,
};
