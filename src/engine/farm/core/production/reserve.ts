// What converters leave of each material: always a little, and all that the next buildings are made of.
import { buildingCatalog } from '../catalog/buildings';
import { farmState, type Materials, type ResourceKey } from '../save/state';

export const leastReserve = 6;

let goalCost: Readonly<Materials> = {};

/** What the farm's goal is made of, unless it is already chosen on a spot. */
export function keepForGoal(cost: Readonly<Materials> = {}): void {
  goalCost = cost;
}

export function reserveOf(resource: ResourceKey): number {
  const { choice } = farmState;
  let needed = goalCost[resource] ?? 0;
  for (const spotId in choice) needed += buildingCatalog[choice[spotId] ?? '']?.cost[resource] ?? 0;
  return Math.max(leastReserve, needed);
}

/** The first of the materials that can't be taken without touching the reserve. */
export function shortOf(materials: Readonly<Materials>): ResourceKey | undefined {
  for (const key in materials) {
    const resource = key as ResourceKey;
    if (farmState.res[resource] < (materials[resource] ?? 0) + reserveOf(resource)) return resource;
  }
  return undefined;
}
