// What the next building, helper and cow cost on this farm, and its stock of materials.
import { round } from '../math';
import { farmState, type Materials, type ResourceKey } from '../save/state';
import type { BuildingEntry } from './buildingEntry';
import { buildingCatalog } from './buildings';
import { levelFactor, resourceIcons } from './goods';

/** What stands on the farm, each building by its row in the catalog. */
export function builtEntries(): BuildingEntry[] {
  return Object.values(farmState.built).flatMap(key => buildingCatalog[key] ?? []);
}

/** Those of them that work: what is broken waits for its repair. */
export function workingEntries(): BuildingEntry[] {
  const { built, damaged } = farmState;
  return Object.keys(built).flatMap(spot => (damaged[spot] ? [] : (buildingCatalog[built[spot] ?? ''] ?? [])));
}

export function countWorking(key: string): number {
  const { built, damaged } = farmState;
  let count = 0;
  for (const spot in built) if (built[spot] === key && !damaged[spot]) count++;
  return count;
}

/** How many stand of one kind. */
export function countBuilt(key: string): number {
  return Object.values(farmState.built).filter(built => built === key).length;
}

/** How many stand or are under construction; a spot that is chosen but not paid doesn't count. */
export function countBuiltOrBuilding(key: string): number {
  return countBuilt(key) + Object.values(farmState.building).filter(({ type }) => type === key).length;
}

/** Each further building of a kind costs half as much again. */
export function buildPrice(key: string): number {
  const price = buildingCatalog[key]?.price ?? 0;
  return roundTo(10, price * 1.5 ** countBuiltOrBuilding(key));
}

/** The next helper's price; those on their way count, the cleaning crew doesn't. */
export function helperPrice(): number {
  const hired = farmState.helpers + (farmState.hireQ?.length ?? 0);
  return hired > 10 ? 14400 + 7000 * (hired - 10) : roundTo(50, 250 * 1.5 ** hired);
}

export function cowPrice(): number {
  return 300 + 150 * farmState.cows.length;
}

function roundTo(step: number, amount: number): number {
  return round(amount / step) * step;
}

/** 1 to 3; merging raises it. */
export function levelOf(spotId: string): number {
  return farmState.lvl[spotId] ?? 1;
}

/** How much more the building of this spot gives than one of level 1. */
export function levelFactorOf(spotId: string): number {
  return levelFactor(levelOf(spotId));
}

export function hasMaterials(materials: Readonly<Materials>): boolean {
  return amounts(materials).every(([resource, amount]) => (farmState.res[resource] ?? 0) >= amount);
}

export function takeMaterials(materials: Readonly<Materials>): void {
  for (const [resource, amount] of amounts(materials)) farmState.res[resource] -= amount;
}

export function addMaterials(materials: Readonly<Materials>): void {
  for (const [resource, amount] of amounts(materials)) farmState.res[resource] += amount;
}

/** "🪵6 🪨6", or an empty text. */
export function materialsLabel(materials: Readonly<Materials>): string {
  return amounts(materials)
    .filter(([, amount]) => amount > 0)
    .map(([resource, amount]) => resourceIcons[resource] + amount)
    .join(' ');
}

function amounts(materials: Readonly<Materials>): [ResourceKey, number][] {
  return Object.entries(materials) as [ResourceKey, number][];
}
