// Where to build next so that three equal buildings can become one: plain rules.
import type { Spot } from '../../world/terrain/zone';
import { distance } from '../math';
import { findTriples, isInLine, neighbourReach } from './mergeRules';

/** A spot on which the next building may stand. */
export interface OpenSpot {
  readonly spot: Spot;
  /** What was chosen for it; nothing else can come there. */
  readonly choice: string | undefined;
}

export interface MergePlan {
  readonly spot: Spot;
  readonly type: string;
}

/** How near a building brings a merge; the greatest is best. */
const chances = { none: 0, begins: 1, pairs: 2, leadsToLine: 3, completes: 4, completesLine: 5 };

/**
 * The best of the open spots, and what to build there: what completes a line goes before all, then the kind that the farm
 * has most of. `owned` are the spots of the first level by kind, the kind first that is to win a tie; `suits` says what may
 * stand where.
 */
export function planMerge(
  owned: ReadonlyMap<string, readonly Spot[]>,
  open: readonly OpenSpot[],
  suits: (type: string, spot: Spot) => boolean,
  among: readonly OpenSpot[] = open,
): MergePlan | undefined {
  let best: (MergePlan & { chance: number; count: number; away: number }) | undefined;
  for (const [type, alike] of owned) {
    const room = open.filter(({ spot, choice }) => (choice ?? type) === type && suits(type, spot));
    for (const place of room) {
      if (!among.includes(place)) continue;
      const chance = chanceOf(type, place.spot, alike, room);
      // What was begun goes before its like.
      const count = alike.length + (place.choice ? 0.5 : 0);
      const away = alike.length > 0 ? Math.min(...alike.map(spot => distance(spot, place.spot))) : 0;
      if (chance === chances.none) continue;
      if (best && (chance - best.chance || count - best.count || (type === best.type ? best.away - away : 0)) <= 0)
        continue;
      best = { spot: place.spot, type, chance, count, away };
    }
  }
  return best && { spot: best.spot, type: best.type };
}

function chanceOf(type: string, spot: Spot, alike: readonly Spot[], room: readonly OpenSpot[]): number {
  const triples = triplesOf(type, [...alike, spot]);
  if (triples.some(isInLine)) return chances.completesLine;
  if (triples.length > 0) return chances.completes;
  const further = room.filter(other => other.spot !== spot && distance(other.spot, spot) <= 2 * neighbourReach);
  const isLineWith = (other: Spot): boolean => triplesOf(type, [...alike, spot, other]).some(isInLine);
  if (alike.length > 0 && further.some(other => isLineWith(other.spot))) return chances.leadsToLine;
  if (alike.some(other => distance(other, spot) <= neighbourReach)) return chances.pairs;
  return further.some(other => distance(other.spot, spot) <= neighbourReach) ? chances.begins : chances.none;
}

function triplesOf(type: string, spots: readonly Spot[]): ReturnType<typeof findTriples> {
  return findTriples(spots.map(spot => ({ spot, type, level: 1 })));
}
