// The campaign's levels by their place in the order of play.
import { campaignLevels, defaultMapLevel } from '../../level/campaign';
import type { LevelDef } from '../../level/definition';

/** The level at this place, or the nearest one that there is. */
export function campaignLevelAt(i: number): { readonly def: LevelDef; readonly index: number } {
  const index = Math.min(Math.max(i, 0), campaignLevels.length - 1);
  return { def: campaignLevels[index] ?? defaultMapLevel, index };
}
