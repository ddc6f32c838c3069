// Three equal buildings or cows become one of the next level.
import { showToast } from '../../front/hud';
import { penCows, refreshCows } from '../../world/life/livestock';
import { buildingCatalog } from '../catalog/buildings';
import { cowBreeds, levelFactor, levelNames } from '../catalog/goods';
import { hasMaterials, levelOf, takeMaterials } from '../catalog/prices';
import { lightBeam, particleBurst } from '../effects';
import { checkLayout } from '../ground/footprints';
import { allSpots } from '../ground/spots';
import { reportAchievement } from '../report';
import { saveFarm } from '../saveFarm';
import { session } from '../session';
import { playSound } from '../sound';
import { farmState } from '../state';
import { placeBuilding, removeBuilding } from './buildings';
import {
  type BuiltSpot,
  coversItsSpots,
  cowTierToMerge,
  findTriples,
  type MergeCandidate,
  mergeCost,
  mergedCows,
  topLevel,
} from './mergeRules';
import { refreshPads } from './pads';
import { pushOutOfFootprints } from './pushOut';
import { joinSpotRecords, putSpotRecords, takeSpotRecords } from './spotRecords';

/**
 * The last list of candidates and the triples found in it, kept so that the search is not repeated
 * while nothing has changed.
 */
let known: { buildings: readonly BuiltSpot[]; triples: MergeCandidate[] } = { buildings: [], triples: [] };

/** Every three buildings of the farm that can be merged now: looked for anew when the buildings are others. */
export function findMergeTriples(): readonly MergeCandidate[] {
  const buildings: BuiltSpot[] = [];
  for (const spot of allSpots()) {
    const type = farmState.built[spot.id];
    const entry = type === undefined ? undefined : buildingCatalog[type];
    const level = levelOf(spot.id);
    // Crops never merge, and a building at its top level has nowhere to rise, so neither may fill
    // a place in a triple.
    if (type === undefined || !entry || entry.crop || level >= topLevel(type)) continue;
    buildings.push({ spot, type, level });
  }
  if (!isSame(buildings, known.buildings)) known = { buildings, triples: findTriples(buildings) };
  return known.triples;
}

/**
 * Compares place by place, with spots by identity: another order or a spot object made anew also
 * counts as a change.
 */
function isSame(a: readonly BuiltSpot[], b: readonly BuiltSpot[]): boolean {
  return (
    a.length === b.length &&
    a.every(({ spot, type, level }, i) => spot === b[i]?.spot && type === b[i]?.type && level === b[i]?.level)
  );
}

/**
 * Puts one building of level L + 1 on the spot res and frees the other two: three of level 1 leave
 * a single one of level 2. Everything that can refuse the merge is checked before materials are
 * taken or a building is removed, so a refusal changes nothing.
 */
export function mergeBuildings({ mid, ends, res, type, L }: MergeCandidate): void {
  const freed = [mid, ...ends].filter(spot => spot !== res);
  const spots = [res, ...freed];
  // A second tap may come before the offer is gone.
  const isStillTrue = spots.every(({ id }) => farmState.built[id] === type && levelOf(id) === L);
  if (session.visitId || !isStillTrue) return;
  const cost = mergeCost(L);
  if (!hasMaterials(cost)) {
    showToast('🪵🪨 Faltam recursos: tire pedras e troncos do mapa');
    return;
  }
  takeMaterials(cost);
  // The records of all three spots are lifted off before the buildings go, and put back joined on
  // the one that stays.
  const records = joinSpotRecords(spots.map(({ id }) => takeSpotRecords(id)));
  for (const { id } of spots) removeBuilding(id);
  // The spot of the result is among those just cleared, so its type and level can be written only
  // after the removals.
  farmState.built[res.id] = type;
  farmState.lvl[res.id] = L + 1;
  putSpotRecords(res.id, records);
  farmState.stats.bmerge++;
  reportAchievement('pmr_merge');
  if (coversItsSpots(type)) {
    // The link is kept both ways: the middle spot lists its two ends, and each end names the
    // middle.
    farmState.pastoSpan[mid.id] = ends.map(({ id }) => id);
    for (const { id } of ends) farmState.pastoParts[id] = mid.id;
  }
  placeBuilding(res.id, res.x, res.z, type, true);
  pushOutOfFootprints();
  lightBeam(res.x, res.z);
  playSound('magic');
  // The light beam marks the result, so the particles show only on the two spots that became free.
  for (const { x, z } of freed) particleBurst(x, z, '#c8a8ff', 14);
  showToast(mergeNews(type, L + 1));
  if (type === 'pasto') refreshCows();
  refreshPads();
  checkLayout();
  saveFarm();
}

function mergeNews(type: string, level: number): string {
  if (type === 'pasto') return '✨ Pasto grande! Agora cabem 12 vacas ali';
  if (type === 'minigolfe') return '✨ Minigolfe grande! Ocupa as 3 marcações e rende mais';
  // Levels count from 1 and the names from 0: level 2 takes levelNames[1].
  return `✨ ${buildingCatalog[type]?.name ?? ''} Nv${level} (${levelNames[level - 1] ?? ''})! Rende ${levelFactor(level)}× mais`;
}

/** The lowest breed of which there are three cows, if one can still rise. */
export function cowMergeTier(): number | undefined {
  return cowTierToMerge(farmState.cows);
}

/**
 * The tier is an index into cowBreeds, so three cows of tier 0 give one of tier 1. Without a
 * merged herd, or without a breed above, nothing changes.
 */
export function mergeCows(tier: number): void {
  const cows = mergedCows(farmState.cows, tier);
  const breed = cowBreeds[tier + 1];
  if (session.visitId || !cows || !breed) return;
  farmState.cows = cows;
  farmState.stats.merged++;
  reportAchievement('pmr_merge');
  refreshCows();
  // Read after refreshCows, so that the beam falls on the last cow of the refreshed pen; an empty
  // pen gets none.
  const newest = penCows.at(-1)?.obj.position;
  if (newest) lightBeam(newest.x, newest.z);
  playSound('magic');
  showToast(`✨ Nasceu uma Vaca ${breed.name}! Leite vale ${breed.milk} 🪙`);
}
