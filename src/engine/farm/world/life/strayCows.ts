// The lost cows that nobody has brought home yet.
import type { Group } from 'three';
import type { Walker } from '../../core/ground/walking';
import type { FarmCharacter } from './characters';

export interface StrayCow extends Walker {
  /** The zone where it was found. */
  key: string;
  tier: number;
  o: Group;
  label: HTMLElement;
  follow: FarmCharacter | null;
  /** The player has still to be told of her, once the news of the land itself is gone from the screen. */
  isNews: boolean;
  /** The player knows that there is no room for her at the gate where she stands. */
  isRefused?: boolean;
}

export const strayCows: StrayCow[] = [];
