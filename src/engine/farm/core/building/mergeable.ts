// Which buildings and cows of the farm can be merged now.
import { buildingCatalog } from '../catalog/buildings';
import { levelOf } from '../catalog/prices';
import { allSpots } from '../ground/spots';
import { farmState } from '../save/state';
import { type BuiltSpot, cowTierToMerge, findTriples, type MergeCandidate, topLevel } from './mergeRules';

let known: { buildings: readonly BuiltSpot[]; triples: MergeCandidate[] } = { buildings: [], triples: [] };

/** Every three buildings of the farm that can be merged now: looked for anew when the buildings are others. */
export function findMergeTriples(): readonly MergeCandidate[] {
  const buildings: BuiltSpot[] = [];
  for (const spot of allSpots()) {
    const type = farmState.built[spot.id];
    const entry = type === undefined ? undefined : buildingCatalog[type];
    const level = levelOf(spot.id);
    if (type === undefined || !entry || entry.crop || level >= topLevel(type)) continue;
    buildings.push({ spot, type, level });
  }
  if (!isSame(buildings, known.buildings)) known = { buildings, triples: findTriples(buildings) };
  return known.triples;
}

function isSame(a: readonly BuiltSpot[], b: readonly BuiltSpot[]): boolean {
  return (
    a.length === b.length &&
    a.every(({ spot, type, level }, i) => spot === b[i]?.spot && type === b[i]?.type && level === b[i]?.level)
  );
}

/** The lowest breed of which there are three cows, if one can still rise. */
export function cowMergeTier(): number | undefined {
  return cowTierToMerge(farmState.cows);
}
