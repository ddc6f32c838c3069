// New land comes to life: its river, roads, rocks, and whoever is lost there.
import { placeRuin } from '../../core/building/ruins';
import { addMaterials } from '../../core/catalog/prices';
import { particleBurst } from '../../core/effects';
import { groundChanged, markSpot } from '../../core/ground/footprints';
import { addRoadTile } from '../../core/ground/roads';
import { distance, nearest } from '../../core/math';
import { whenBuilt } from '../../core/pauses';
import { farmPlayer } from '../../core/player';
import { placeZoneLoot } from '../../finds/chests';
import { placeHaunt } from '../../finds/haunts';
import { flyResource } from '../../front/gains';
import { agree } from '../../front/grammar';
import { showToast } from '../../front/messages';
import { addRiverFish } from '../../wild/riverFish';
import { spawnStrayPet } from '../../wild/strayPets';
import { placeObstacles } from '../gathering/placing';
import { spawnStrayCow } from '../life/strays';
import { repaintMeadow } from './ground';
import { scatterFlowers } from './groundCover';
import { buildRiver } from './rivers';
import { clearWildLook } from './scenery';
import { zoneSignpost } from './signposts';
import { refreshSceneryAround } from './wilderness';
import { felledTrees } from './wildPlants';
import type { Zone } from './zone';
import { zoneTitle } from './zoneRules';

const fewestLogs = 3;
const leafColour = '#5fae45';
const leavesOfTree = 6;

/** Makes an owned zone live; `fresh` when it was bought just now. */
export function unlockZone(zone: Zone, fresh: boolean): void {
  clearWildLook(zone);
  // What grows between the buildings waits until they stand.
  whenBuilt(() => {
    placeZoneLoot(zone);
    scatterFlowers(zone);
    zoneSignpost(zone);
  });
  buildRiver(zone);
  addRiverFish(zone);
  if (zone.road) addRoadTile(zone.road);
  if (zone.road2) addRoadTile(zone.road2);
  placeRuin(zone);
  placeHaunt(zone);
  placeObstacles(zone);
  spawnStrayCow(zone, fresh);
  spawnStrayPet(zone, fresh);
  for (const spot of zone.spots) markSpot(spot);
  groundChanged();
  if (!fresh) return;
  repaintMeadow();
  particleBurst(zone.x, zone.z, '#9aff7a', 40);
  showToast(`${zoneTitle(zone)} ${agree('liberado', zone.name)}! Novas marcações (e umas pedras pra tirar)`);
  takeWood(zone);
  refreshSceneryAround();
}

/** The trees that made room are the farm's wood now: a log for each, and never just one or two. */
function takeWood(zone: Zone): void {
  const trees = felledTrees(zone);
  const next = nearest(trees, tree => distance(tree, farmPlayer.o.position));
  if (!next) return;
  const wood = Math.max(fewestLogs, trees.length);
  addMaterials({ madeira: wood });
  for (const { x, z } of trees) particleBurst(x, z, leafColour, leavesOfTree);
  flyResource(next.x, 1, next.z, '🪵', 'res', wood);
  showToast(`🪵 As árvores que saíram viraram ${wood} de madeira`, 'gain');
}
