// Puts buildings on their spots and takes them away, with their looks, production records, animals and footprints.
import { Box3, Group, type Object3D, Vector3 } from 'three';
import { placeCritters, removeCritters } from '../../world/life/yardAnimals';
import { makePaddock } from '../../world/looks/enclosures';
import { buildLook } from '../../world/looks/looks';
import { makeMinigolf } from '../../world/looks/minigolf';
import { bakeStatic, mergeMeshes } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import { coastAt } from '../../world/terrain/coast';
import type { Spot } from '../../world/terrain/zone';
import { zoneOfSpot } from '../../world/terrain/zones';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { goodValue, levelTimeFactor } from '../catalog/goods';
import { levelFactorOf, levelOf } from '../catalog/prices';
import { dismiss } from '../dismiss';
import { particleBurst } from '../effects';
import { addFootprint, removeFootprints } from '../ground/footprints';
import { frontZ, houseFront, startWell } from '../ground/places';
import { spotById, spotYaw } from '../ground/spots';
import { round } from '../math';
import { farmPlayer } from '../player';
import { addBedGroup, dropBeds } from '../production/beds';
import { growIn } from '../production/buildingAnimations';
import { collectFrom } from '../production/harvest';
import { addProducer, producers, removeProducer } from '../production/producers';
import { farmState } from '../save/state';
import { farmScene } from '../stage';
import { dropTapTarget, setTapTarget } from '../tapTargets';
import { buildingObjects } from './buildingObjects';
import { areaOver, golfCourseOn } from './buildingRules';
import { coversItsSpots } from './mergeRules';

/**
 * Caps each side of the measured box on its own: a look 4 wide and 2 deep blocks 2.8 by 2. Merged
 * areas don't go through this cap.
 */
const widestFootprint = 2.8;
/** What has a plank walk into the sea: how far east of its middle, and how far beyond the coast. */
const plankWalks: Readonly<Record<string, { aside: number; out: number } | undefined>> = {
  marina: { aside: 0.3, out: 3.2 },
  pier: { aside: 0, out: 1.8 },
};

/** `grow`: it pops up before the player's eyes. */
export function placeBuilding(spotId: string, x: number, z: number, key: string, grow: boolean): void {
  // A key that the catalog doesn't know places nothing. Otherwise one of three ways is taken: beds
  // for a crop, one large ground for a merged building, or a single look with its work. The first
  // two return early and so never reach addWork.
  const entry = buildingCatalog[key];
  if (!entry) return;
  const tag = `${entry.name} ${spotId}`;
  if (entry.crop) {
    plant(entry, entry.crop, { id: spotId, x, z }, tag);
    if (grow) particleBurst(x, z, '#ffe680', 20);
    return;
  }
  const span = farmState.pastoSpan[spotId];
  // The level and the span are read here, so both must be in place before the call. At level 1, or
  // without a span, even a building of this sort gets the ordinary look on its one spot.
  if (coversItsSpots(key) && levelOf(spotId) > 1 && span) {
    placeOverSpots({ id: spotId, x, z }, span, key, tag);
    if (grow) particleBurst(x, z, '#a8d878', 24);
    return;
  }
  const root = new Group();
  buildLook(key, root, levelOf(spotId), spotId);
  stand(spotId, root, x, z);
  // The box is measured after the root has been set and turned, so its sides follow the axes of
  // the world, and before the jetty is added, or the planks would count towards the footprint.
  const size = new Box3().setFromObject(root).getSize(new Vector3());
  addFootprint(x, z, Math.min(widestFootprint, size.x), Math.min(widestFootprint, size.z), tag, true, { spot: spotId });
  const walk = plankWalks[key];
  if (walk) root.add(jetty(x, z, walk));
  if (grow) {
    growIn(root);
    particleBurst(x, z, '#ffe680', 30);
  }
  addWork(entry, { id: spotId, x, z }, root);
}

/**
 * The entry in buildingObjects is what removeBuilding finds the object by. A second call for the
 * same spot replaces that entry but leaves the former object in the scene, so a spot has to be
 * cleared first.
 */
function stand(spotId: string, root: Object3D, x: number, z: number): void {
  root.position.set(x, 0, z);
  root.rotation.y = spotYaw(z);
  farmScene.add(root);
  buildingObjects.set(spotId, root);
}

function plant(entry: BuildingEntry, crop: string, { id, x, z }: Spot, tag: string): void {
  const beds = addBedGroup(x - 0.7, z - 0.7, 2, 2, 1.4, tag, crop, id);
  if (!zoneOfSpot(id)?.beach || entry.beachCrop) return;
  // On a beach a crop not marked for it brings half, but at least 1: a value of 8 becomes 4, and 1
  // stays 1. A spot without a zone keeps the full value.
  for (const bed of beds) bed.value = Math.max(1, round(bed.value / 2));
}

/** A merged pasture or golf course takes the ground of all its spots. */
function placeOverSpots(spot: Spot, span: readonly string[], key: string, tag: string): void {
  // The span holds ids, and those that no longer lead to a spot are dropped. The building's own
  // spot is put in front, so the list is never empty.
  const area = areaOver([spot, ...span.map(spotById).filter(other => other !== undefined)]);
  const root = new Group();
  if (key === 'pasto') {
    makePaddock(root, area.w, area.d);
  } else {
    const { cells, cellSize, windmills } = golfCourseOn(area);
    addBox(area.w, 0.04, area.d, '#5a9a4a', 0, 0.02, 0, root);
    makeMinigolf(root, cells, cellSize, windmills);
  }
  bakeStatic(root);
  // It stands in the middle of the whole area but is kept under the id of its own spot, as is the
  // footprint, so removing that one spot clears all of it.
  stand(spot.id, root, area.x, area.z);
  addFootprint(area.x, area.z, area.w, area.d, tag, true, { spot: spot.id });
}

/** A plank walk from the marina or the pier into the sea, in the space of the building, which may look the other way. */
function jetty(x: number, z: number, { aside, out }: { aside: number; out: number }): Object3D {
  const planks = new Group();
  // The coast is a z of the world, while the planks are laid out from the building's middle,
  // beginning 1 in front of it. With z 10, the coast at 20 and out 3.2, the end is 23.2 and the
  // length 12.2, so the box is centred at 7.1 and runs from 1 to 13.2. Where the end lies no
  // farther than z + 1, the group stays empty.
  const end = coastAt(x) + out;
  const length = end - (z + 1);
  if (length > 0) {
    addBox(0.9, 0.08, length, '#a8743a', aside, 0.32, 1 + length / 2, planks);
    for (let along = 1.4; along < 1 + length; along += 1.3) {
      for (const side of [-0.4, 0.4]) addBox(0.09, 0.5, 0.09, '#7a4a22', aside + side, 0.25, along, planks);
    }
  }
  // The walk becomes a child of the building's root, which is turned by spotYaw. The opposite turn
  // cancels that, so the planks run towards greater z whichever way the building looks.
  planks.rotation.y = -spotYaw(z);
  const walk = new Group();
  mergeMeshes([planks], walk);
  return walk;
}

/** What the building makes, keeps or feeds. */
function addWork(entry: BuildingEntry, { id, x, z }: Spot, obj: Object3D): void {
  // Value and cycle are worked out once, from the level at the moment of placing, and stored in
  // the records.
  const factor = levelFactorOf(id);
  const hurry = levelTimeFactor(levelOf(id));
  const base = { id, lvl: levelOf(id), obj, x, z, ax: x, az: frontZ(z), t: 0 };
  const { good, cycle = 1, recipe, critters, cofre } = entry;
  // These checks don't exclude each other: an entry with several of the fields gets a record for
  // each, all under the same spot id.
  if (good) {
    addProducer({
      ...base,
      kind: 'build',
      good,
      value: round(goodValue(good) * factor),
      cycle: cycle * hurry,
      labelHeight: 2.4,
    });
  }
  if (recipe) {
    const value = round(goodValue(recipe.out) * factor);
    const work = { recipe, good: recipe.out, value, cycle: recipe.cycle * hurry };
    addProducer({ ...base, ...work, kind: 'proc', have: {}, running: false, labelHeight: 2.6 });
  }
  if (entry.convert) setTapTarget(obj, { kind: 'converter', spot: id, place: houseFront({ x, z }) });
  if (entry.water) setTapTarget(obj, { kind: 'place', place: houseFront({ x, z }) });
  if (critters) placeCritters(id, x, z, critters);
  if (cofre) {
    // The safe starts with no coins, and its size grows with the level factor.
    addProducer({
      ...base,
      kind: 'cofre',
      good: '',
      value: 0,
      cycle: 0,
      cofre: cofre * factor,
      coins: 0,
      labelHeight: 2.4,
    });
  }
}

/** Takes a building and all that belongs to it away, also from the save. */
export function removeBuilding(spotId: string): void {
  dropBeds(spotId);
  removeCritters(spotId);
  // The filter makes a new list, so taking records out of the producers can't upset the loop. One
  // spot may have several.
  for (const record of producers.filter(({ id }) => id === spotId)) {
    // The coins of its safe are the farmer's.
    if (record.kind === 'cofre') collectFrom(farmPlayer, record);
    removeProducer(record);
  }
  const root = buildingObjects.get(spotId);
  // Planted crops never went through stand, so for them there is no object to find here.
  if (root) {
    dropTapTarget(root);
    dismiss(root);
    buildingObjects.delete(spotId);
  }
  removeFootprints(({ spot }) => spot === spotId);
  delete farmState.built[spotId];
  delete farmState.lvl[spotId];
}

/** The well that every farm begins with. */
export function buildStartWell(): void {
  // The well is neither entered in buildingObjects nor given a spot on its footprint, so
  // removeBuilding has nothing to find it by.
  const { x, z } = startWell;
  const well = new Group();
  buildLook('poco', well, 1, '');
  well.position.set(x, 0, z);
  well.rotation.y = spotYaw(z);
  farmScene.add(well);
  setTapTarget(well, { kind: 'place', place: houseFront(startWell) });
  addFootprint(x, z, 1.6, 1.6, 'poço inicial', true);
}
