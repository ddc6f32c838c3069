// The people who come to see the farm.
import type { Group } from 'three';
import type { Walker } from '../core/ground/walking';
import type { Point } from '../core/math';
import type { FarmCharacter } from '../world/life/characters';
import type { Stop } from './visitorPlan';

export interface Visitor extends FarmCharacter, Walker {
  o: Group;
  /** What he still wants to see, the next first. */
  readonly plan: Stop[];
  /** The end of the road by which he comes and goes. */
  readonly home: Readonly<Point>;
  /** Where he goes just now; null until he has chosen. */
  goal: Point | null;
  state: 'walk' | 'look' | 'leave';
  /** Seconds in this state. */
  t: number;
  /** He has spoken where he stands. */
  hasSpoken: boolean;
  hasEaten: boolean;
  hasShopped: boolean;
  /** How many kinds of animals there were to see when he came. */
  readonly kinds: number;
  readonly label: HTMLElement;
  /** Seconds for which his words still hang over him. */
  speaksFor: number;
}

export const visitors: Visitor[] = [];
