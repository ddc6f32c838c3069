// What the farm is as a town: how many come to see it, and what they spend.
import { buildingObjects } from '../core/building/buildingObjects';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { builtEntries, countWorking, workingEntries } from '../core/catalog/prices';
import { roads, roadTileKey } from '../core/ground/roads';
import { distance, type Point } from '../core/math';
import { farmState } from '../core/save/state';
import { dayState } from '../world/sky/day';

/** A building of the town that visitors go to. */
export interface TownPlace {
  readonly id: string;
  readonly key: string;
  readonly entry: BuildingEntry;
  readonly place: Readonly<Point>;
}

export interface Shop extends TownPlace {
  /** Units to who looks for it. */
  readonly away: number;
}

export interface FoodShop extends Shop {
  /** An attraction or an exotic animal stands near it: there one eats for more. */
  readonly isNear: boolean;
}

const neighbourhood = 9.5;
export const mostStars = 5;
/** With that much night the places of the night are full. */
const late = 0.5;
/** From so much litter on it costs no more visitors' money. */
const worstLitter = 30;

/** What is built and stands, undamaged. */
export function townPlaces(isMeant: (entry: BuildingEntry) => unknown): TownPlace[] {
  return Object.entries(farmState.built).flatMap(([id, key]) => {
    const entry = buildingCatalog[key];
    const place = buildingObjects.get(id)?.position;
    return entry && place && !farmState.damaged[id] && !farmState.building[id] && isMeant(entry)
      ? [{ id, key, entry, place }]
      : [];
  });
}

/** How good a park the farm is, from 0 to 5: without exotic animals it is none. */
export function parkStars(): number {
  const entries = builtEntries();
  const kinds = new Set(entries.filter(({ exotic }) => exotic)).size;
  if (kinds === 0) return 0;
  const places = entries.filter(({ shop, attraction }) => shop || attraction).length;
  return Math.min(mostStars, 1 + Math.floor((kinds + 0.5 * places) / 2));
}

export function attractionBonus(): number {
  let bonus = 0;
  for (const { attraction } of new Set(workingEntries())) bonus += attraction?.bonus ?? 0;
  return bonus;
}

export function shopsNear(point: Readonly<Point>): Shop[] {
  return townPlaces(({ shop }) => shop)
    .map(shop => ({ ...shop, away: distance(shop.place, point) }))
    .filter(({ away }) => away < neighbourhood);
}

/** The nearest first. */
export function foodShopsByDistance(point: Readonly<Point>): FoodShop[] {
  const sights = townPlaces(({ exotic, attraction }) => exotic || attraction);
  return townPlaces(({ shop }) => shop?.food)
    .map(shop => ({
      ...shop,
      away: distance(shop.place, point),
      isNear: sights.some(({ place }) => distance(place, shop.place) < neighbourhood),
    }))
    .sort((a, b) => a.away - b.away);
}

/** The part of the roads that is paved. */
export function pavedShare(): number {
  if (roads.length === 0) return 0;
  return roads.filter(tile => farmState.paved?.[roadTileKey(tile)]).length / roads.length;
}

export function isLate(): boolean {
  return dayState.night > late;
}

/** How much faster visitors come than to a farm without anything for them. At night campfires draw them. */
export function arrivalFactor(): number {
  const parking = 1 + 0.2 * Math.min(3, countWorking('estacionamento'));
  const buses = 1 + 0.1 * Math.min(3, countWorking('ponto'));
  const pools = 1 + 0.1 * Math.min(2, countWorking('natacao'));
  const camps = isLate() ? 1 + 0.2 * Math.min(3, countWorking('acampamento')) : 1;
  return (1 + 0.6 * pavedShare()) * parking * buses * pools * camps;
}

export function spendFactor(): number {
  const dirt = Math.min(1, (farmState.litter?.length ?? 0) / worstLitter);
  return (1 + 0.25 * pavedShare()) * (1 - 0.25 * dirt);
}

/** How much more is eaten where there is a store of food. */
export function hungerFactor(): number {
  return 1 + 0.1 * Math.min(3, countWorking('galpao'));
}
