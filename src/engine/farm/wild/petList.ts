// The animals that the farmer has tamed or may tame.
import type { Group } from 'three';
import type { Point } from '../core/math';

/** One that waits in new land for somebody with the right food. */
export interface StrayPet {
  readonly type: string;
  readonly o: Group;
  readonly label: HTMLElement;
  /** The zone where it was found. */
  readonly key: string;
  readonly home: Readonly<Point>;
  /** Where it is going. */
  tx: number;
  tz: number;
  /** Seconds until it goes elsewhere. */
  wait: number;
  /** It runs from somebody. */
  flees: boolean;
  /** Seconds until it says again what it wants. */
  untilHint: number;
  /** The player has still to be told of it, once the news of the land itself is gone from the screen. */
  isNews: boolean;
}

export const strayPets: StrayPet[] = [];

/** The models of the tamed pets, by their place in the farm's list. */
export const petObjects: Group[] = [];
