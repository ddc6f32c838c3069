// The hired hands.

import type { Obstacle } from '../../world/gathering/obstacles';
import type { FarmCharacter } from '../../world/life/characters';
import type { Walker } from '../ground/walking';
import type { Point } from '../math';
import type { Carrier } from '../production/carrier';
import type { HelperTask } from './tasks';

export interface FarmHelper extends FarmCharacter, Walker, Carrier {
  /** The sign over his head. */
  tag: HTMLElement;
  task: HelperTask | null;
  /** The place or the obstacle that he works at just now. */
  working: false | Point | Obstacle;
  /** On his day off. */
  paused: boolean;
  rest: boolean;
  /** Energy, 0 to 100. */
  en: number;
  warned: boolean;
  pickT: number;
  napT: number;
  napDone: boolean;
  /** Hidden in his house. */
  inside: boolean;
}

/** In the order of hiring: the place in this list is who somebody is. */
export const helpers: FarmHelper[] = [];

/** The helper who waits for an order, chosen by a tap. */
export let selectedHelper: FarmHelper | null = null;

export function selectHelper(helper: FarmHelper | null): void {
  selectedHelper = helper;
}

/** Sends the next helper of the list out of his house. */
export function addHelper(): void {}

export function arriveHiredHelpers(): void {}

export function tickHelper(_helper: FarmHelper, _dt: number): void {}

/** Puts the food of a bag into the pantry, when the carrier stands before the farmhouse. */
export function storeInPantry(_carrier: Carrier): boolean {
  return false;
}

export function pantryCap(): number {
  return 12;
}

export function helperColour(_helper: FarmHelper): string {
  return '#ffffff';
}

/** The status signs over the helpers and the tag of the pantry, once a frame. */
export function updateCrewTags(): void {}
