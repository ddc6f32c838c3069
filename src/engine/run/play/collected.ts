// What there is to collect in a level, and how much of it the player has.
import { levelTable } from '../../level/campaign';
import type { Engine } from '../engine';
import { rowOf } from '../load/levelOrder';
import { countStars } from '../load/wholeLevel';

/** How much of the level's crystals and stars this run has. */
export function runPercent(engine: Engine): number {
  const { def, starsGot, starsTotal } = engine;
  const total = def.requiredCrystals.length + starsTotal;
  return total === 0 ? 100 : Math.round((100 * (ownedCrystals(engine) + starsGot.size)) / total);
}

/** How many of the crystals that the level asks for the player has. */
export function ownedCrystals({ def, unlocked }: Engine): number {
  return def.requiredCrystals.filter(color => unlocked.has(color)).length;
}

/** The stars that the player has taken in all levels of the game, but for those with an order of their own. */
export function totalStars({ progress }: Engine): number {
  const ids = Object.keys(levelTable).filter(id => rowOf(id).length === 0);
  return ids.reduce((sum, id) => sum + progress.level(id).stars.length, 0);
}

/** The adventure's stars behind the hub's doors and in the hub itself: those that the player has, and all. */
export function hubStars({ def, progress }: Engine): { readonly got: number; readonly total: number } {
  const behind = def.entities.flatMap(({ level, type }) => (type === 'door' && typeof level === 'string' ? level : []));
  const levels = [...new Set([def.id, ...behind])].flatMap(id => (rowOf(id).length > 0 ? [] : (levelTable[id] ?? [])));
  return {
    got: levels.reduce((sum, { id }) => sum + progress.level(id).stars.length, 0),
    total: levels.reduce((sum, level) => sum + countStars(level), 0),
  };
}

/** How many stars the portal asks for: never more than the level has. */
export function starsNeeded({ def, starsTotal }: Engine): number {
  return Math.min(def.requiredStars ?? starsTotal, starsTotal);
}
