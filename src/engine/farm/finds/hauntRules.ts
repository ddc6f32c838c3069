// Which land is haunted, and what it costs and brings to clear it.
import type { Materials } from '../core/save/state';
import type { Spot, Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

export type HauntKind = 'cemiterio' | 'assombrada';

export const hauntNames: Readonly<Record<HauntKind, string>> = {
  cemiterio: '🪦 Cemitério antigo',
  assombrada: '🏚️ Casa assombrada',
};

/** In the place of a spot in the save: nobody haunts that zone any more. */
export const cleared = 'limpo';

const hauntedShare = 0.16;
const salt = { isHaunted: 31, kind: 32, spot: 33 };

/** What the treasure holds beside its coins. */
export const hiddenMaterials: Materials = { madeira: 15, pedra: 15, tabua: 6, tijolo: 4 };

/** Ghosts keep away from the water, its beaches and its small islands. */
export function mayBeHaunted({ sea, beach, farBeach, shoal, island, rect }: Readonly<Zone>): boolean {
  return !sea && !beach && !farBeach && (!!rect || !(shoal || island));
}

/** The spot of a wild zone that is haunted, if one is; `isFree` says whether anything stands on it. */
export function hauntedSpot(zone: Readonly<Zone>, isFree: (spot: Spot) => boolean): string | undefined {
  const { i, j, river, ruin } = zone;
  if (!mayBeHaunted(zone) || river || cellHash(i, j, salt.isHaunted) > hauntedShare) return undefined;
  const free = zone.spots.filter(spot => spot.id !== ruin?.spot && isFree(spot));
  return free[Math.floor(cellHash(i, j, salt.spot) * free.length)]?.id;
}

export function hauntKind({ i, j }: Readonly<Zone>): HauntKind {
  return cellHash(i, j, salt.kind) < 0.5 ? 'cemiterio' : 'assombrada';
}

export function clearingPrice(zones: number): number {
  return 1500 + 200 * zones;
}

/** Never less than what the clearing has cost. */
export function treasureCoins(price: number, random = Math.random): number {
  return price + Math.floor(random() * price);
}
