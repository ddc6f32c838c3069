// Three equal buildings or cows become one of the next level.
import { showToast } from '../../front/messages';
import { closeSheets } from '../../front/sheets';
import { refreshCows } from '../../world/life/livestock';
import { presentCow } from '../../world/life/newCow';
import { penCows } from '../../world/life/pens';
import { buildingCatalog } from '../catalog/buildings';
import { cowBreeds } from '../catalog/goods';
import { hasMaterials, levelOf, takeMaterials } from '../catalog/prices';
import { lightBeam, particleBurst } from '../effects';
import { checkLayout } from '../ground/checkLayout';
import { bedsOfHouse } from '../ground/houses';
import { producers } from '../production/producers';
import { handOnWork } from '../production/underway';
import { reportAchievement } from '../report';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { coversItsSpots, type MergeCandidate, mergeCost, mergedCows } from './mergeRules';
import { refreshPads } from './pads';
import { placeBuilding, removeBuilding } from './placeBuilding';
import { pushOutOfFootprints } from './pushOut';
import { joinSpotRecords, putSpotRecords, takeSpotRecords } from './spotRecords';

/**
 * Checks first, then pays, clears all three spots and puts one building of the next level on
 * `result`. Records and running work are gathered before the buildings go and handed to the kept
 * spot afterwards. The three have to be below their top level, which findMergeTriples sees to.
 */
export function mergeBuildings({ middle, ends, result, type, level }: MergeCandidate): void {
  // `result` has to be the same object as one of the three, for only then does this leave two.
  const freed = [middle, ...ends].filter(spot => spot !== result);
  const spots = [result, ...freed];
  // A second tap may come before the offer is gone.
  const isStillTrue = spots.every(({ id }) => farmState.built[id] === type && levelOf(id) === level);
  if (session.visitId || !isStillTrue) return;
  const cost = mergeCost(level);
  // A bubble can be tapped while materials are short; the tap then ends here and nothing is taken.
  if (!hasMaterials(cost)) {
    showToast('🪵🪨 Faltam recursos: tire pedras e troncos do mapa');
    return;
  }
  takeMaterials(cost);
  const records = joinSpotRecords(spots.map(({ id }) => takeSpotRecords(id)));
  // A list of its own, picked while the three still stand and handed on once the new building is
  // placed.
  const work = producers.filter(record => spots.some(({ id }) => id === record.id));
  // `result` is cleared too, so its type and level are written only after this loop.
  for (const { id } of spots) removeBuilding(id);
  farmState.built[result.id] = type;
  farmState.lvl[result.id] = level + 1;
  putSpotRecords(result.id, records);
  farmState.stats.bmerge++;
  reportAchievement('pmr_merge');
  // For these kinds `result` is the middle. It lists its two ends, and each end points back to it;
  // minigolfe uses the same two records as pasto.
  if (coversItsSpots(type)) {
    farmState.pastoSpan[middle.id] = ends.map(({ id }) => id);
    for (const { id } of ends) farmState.pastoParts[id] = middle.id;
  }
  placeBuilding(result.id, result.x, result.z, type, true);
  handOnWork(work, result.id);
  pushOutOfFootprints();
  lightBeam(result.x, result.z);
  playSound('magic');
  for (const { x, z } of freed) particleBurst(x, z, '#c8a8ff', 14);
  showToast(mergeNews(type, level + 1), 'gain');
  if (type === 'pasto') refreshCows();
  refreshPads();
  checkLayout();
  // Comes last, so that the changes above are made before the farm is saved.
  saveFarm();
}

/**
 * Takes the level after the merge, so three casa of level 1 name the beds of level 2.
 */
function mergeNews(type: string, level: number): string {
  if (type === 'pasto') return '✨ Pasto grande! Agora cabem 12 vacas ali';
  if (type === 'minigolfe') return '✨ Minigolfe grande! Ocupa as 3 marcações e rende mais';
  const beds = type === 'casa' ? ` e abriga ${bedsOfHouse(level)} ajudantes` : '';
  return `✨ ${buildingCatalog[type]?.name ?? ''} Nv${level}! Rende mais que 3 comuns${beds}, e 2 marcações ficaram livres`;
}

/**
 * Does nothing on a visit, with fewer than three cows of the breed, or when no breed comes next;
 * the state is written only after these checks. Pads and saving are left to the caller.
 */
export function mergeCows(tier: number): void {
  const cows = mergedCows(farmState.cows, tier);
  const breed = cowBreeds[tier + 1];
  if (session.visitId || !cows || !breed) return;
  farmState.cows = cows;
  farmState.stats.merged++;
  reportAchievement('pmr_merge');
  refreshCows();
  // mergedCows puts the new cow at the end of the list, so after refreshCows the last in the pens
  // is taken for her.
  const newest = penCows.at(-1);
  if (newest) presentCow(newest);
  playSound('magic');
  showToast(`✨ Nasceu uma Vaca ${breed.name}! Leite vale ${breed.milk} 🪙`, 'gain');
}

/** A press on a merge button in the sheet of the animals. */
export function mergeFromPanel(tier: number): void {
  if (session.visitId || !cowBreeds[tier + 1]) return;
  mergeCows(tier);
  refreshPads();
  saveFarm();
  closeSheets();
}
