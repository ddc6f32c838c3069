// The player's tools: which of them he owns, what they are called, and which one he holds.
import type { Engine } from '../../run/engine';
import type { Kit } from './arms';

/** In the order of their keys. */
export function ownedTools(_engine: Engine): Kit[] {
  return [];
}

/** 0 is the stick, 1 to 3 are the swords. */
export function weaponLevel(_engine: Engine): number {
  return 0;
}

/** Takes another of the player's tools into the hand. */
export function selectTool(_engine: Engine, _kit: Kit): void {}
