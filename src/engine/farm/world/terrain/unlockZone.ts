// New land comes to life: its river, roads, rocks, and whoever is lost there.
import { placeRuin } from '../../core/building/ruins';
import { particleBurst } from '../../core/effects';
import { groundChanged, markSpot } from '../../core/ground/footprints';
import { addRoadTile } from '../../core/ground/roads';
import { whenBuilt } from '../../core/pauses';
import { placeZoneLoot } from '../../finds/chests';
import { placeHaunt } from '../../finds/haunts';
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
import type { Zone } from './zone';
import { zoneTitle } from './zoneRules';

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
  refreshSceneryAround();
}
