// How arms are held, and what they hold. Angles are degrees.

import type { Pose } from '../models/kit/figure';
import type { Grip } from './held';
import type { Facing } from './puppet';

export interface Hands {
  right?: Grip;
  left?: Grip;
  /** The middle between the top of the head and what reaches below the feet when all hangs: there one lies. */
  middle: number;
}

export type Side = 'left' | 'right';

/** So far away that no picture shows it. */
export const gone = 99;

export function isAcross(facing: Facing): boolean {
  return facing === 'front' || facing === 'back';
}

/** Seen from the side, arms are raised higher: before one's face one would see neither. */
const lifted = 1.25;

/**
 * An arm with what it holds, raised by `raise` (0 hangs, 90 is level, 180 is up): to the side when seen from the front
 * or the back, ahead when seen from the side, so that one always sees the whole movement. `wrist` is the angle between
 * the arm and what it holds: 0 lengthens the arm, 90 stands upright on a level arm.
 */
export function reach(side: Side, facing: Facing, raise: number, wrist = 90, bend = 10): Record<string, Pose> {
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
export function upright(raise: number, facing: Facing): number {
  return 180 - raise * (isAcross(facing) ? 1 : lifted);
}

/** At rest: what one holds points up and away from the face, an empty hand hangs. */
export function arm(side: Side, grip: Grip | undefined, facing: Facing, sway = 0): Record<string, Pose> {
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
    case 'upright':
      // From the side it leans ahead, or it would hide the face.
      return reach(side, facing, 42 - sway / 3, upright(42, facing) - (isAcross(facing) ? 0 : 42));
    case 'ready':
      return {
        // Leaning away from the face.
        ...reach(side, facing, 54 - sway, upright(54 - sway, facing) - 16),
        [`${side}Gear`]: { turn: [0, 0, isAcross(facing) ? -90 * sign : 0] },
      };
    case 'shield':
      return { [`${side}Arm`]: { turn: [sway - 20, 0, 14 * sign] }, [`${side}Forearm`]: { turn: [-65, 0, 0] } };
    case 'palm':
      return reach(side, facing, 46 - sway, upright(46 - sway, facing));
    default:
      return reach(side, facing, 32 - sway, isAcross(facing) ? 100 : 66);
  }
}

export function bothArms({ right, left }: Hands, facing: Facing, sway = 0): Record<string, Pose> {
  return { ...arm('right', right, facing, sway), ...arm('left', left, facing, -sway) };
}
