// The residents who live at the farm's edge and order what it makes.
import type { Group } from 'three';

export interface Resident {
  /** His place in the farm's list of orders. */
  readonly i: number;
  readonly o: Group;
  readonly label: HTMLElement;
  /** Gone for a while, after his order was filled. */
  away: boolean;
}

export const residents: Resident[] = [];
