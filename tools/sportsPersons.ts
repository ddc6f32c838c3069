// Persons who play the sports by rules of thumb, for `playSports.ts`: how they differ matters more than how well they play.
import type { RandomSource } from '../src/engine/base/chance';
import type { Athlete } from '../src/engine/sports/play/athlete';
import type { Spot } from '../src/engine/sports/play/numbers';
import type { SportPad } from '../src/engine/sports/play/pads';

export interface Habits {
  /** Seconds until he sees where the ball goes. */
  readonly reacts: number;
  /** How often he first runs the wrong way. */
  readonly errs: number;
  /** How far he may stand off the right place. */
  readonly off: number;
  /** How often he aims at the free side, and presses hit in time. */
  readonly aims: number;
  readonly presses: number;
  /** Seconds by which he usually stops an arrow too early or too late. */
  readonly late: number;
  /** What the computer can who plays for him in team sports, where nobody runs by a mark. */
  readonly skill: number;
}

export const persons: Readonly<Record<string, Habits>> = {
  newcomer: { reacts: 0.42, errs: 0.07, off: 1, aims: 0.1, presses: 0.25, late: 0.1, skill: 0.25 },
  practised: { reacts: 0.3, errs: 0.04, off: 0.7, aims: 0.5, presses: 0.6, late: 0.06, skill: 0.6 },
  expert: { reacts: 0.2, errs: 0.01, off: 0.35, aims: 0.9, presses: 0.9, late: 0.03, skill: 0.9 },
};

/** Seconds for which somebody runs the wrong way before he sees it. */
export const wrongTime = 0.35;

/** How he takes one ball. */
export interface Mood {
  readonly errs: boolean;
  readonly aims: boolean;
  readonly presses: boolean;
  /** How far off the right place he is. */
  readonly x: number;
  readonly z: number;
}

export function newMood({ aims, errs, off, presses }: Habits, random: RandomSource): Mood {
  return {
    errs: random() < errs,
    aims: random() < aims,
    presses: random() < presses,
    x: (2 * random() - 1) * off,
    z: (2 * random() - 1) * off,
  };
}

/** Runs as keys let him, in eight directions. */
export function runTo(goal: Readonly<Spot>, self: Athlete, pad: SportPad, isWrongWay: boolean): void {
  if (self.distanceTo(goal) <= 0.2) return;
  const angle = (Math.round(Math.atan2(goal.z - self.z, goal.x - self.x) / (Math.PI / 4)) * Math.PI) / 4;
  const sign = isWrongWay ? -1 : 1;
  pad.x = sign * Math.cos(angle);
  pad.z = sign * Math.sin(angle);
}
