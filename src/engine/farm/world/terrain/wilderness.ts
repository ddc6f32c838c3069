// The land around the farm is dressed before anybody sees it, but not all at once.
import { isInView } from '../../core/culling';
import { distance, nearest } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { dressZone } from './scenery';
import type { Zone } from './zone';
import { ownedZones, zoneAt } from './zones';

/** How far beyond the farm's own land the zones are dressed. */
const reach = 2;
/** Beyond a zone's corners, for the tops of its trees. */
const margin = 4;
/** Milliseconds of a frame. */
const slice = 3;

/** Those that are still to be dressed. */
export const bareZones = new Set<Zone>();

/** All that can be seen from the farm's own land is to be dressed. */
export function refreshSceneryAround(): void {
  for (const { i, j } of ownedZones()) {
    for (let di = -reach; di <= reach; di++) {
      for (let dj = -reach; dj <= reach; dj++) bareZones.add(zoneAt(i + di, j + dj));
    }
  }
}

/** Dresses what the camera sees, and then the nearest of the rest for as long as the slice of time lasts. */
export function tickWilderness(): void {
  if (bareZones.size === 0) return;
  dressSeen();
  const end = performance.now() + slice;
  while (performance.now() < end) {
    const next = nearest(bareZones, zone => distance(zone, farmPlayer.o.position));
    if (!next) return;
    dress(next);
  }
}

function dressSeen(): void {
  for (const zone of bareZones) {
    if (isInView(zone.x, 0, zone.z, Math.hypot(zone.w, zone.d) / 2 + margin)) dress(zone);
  }
}

function dress(zone: Zone): void {
  bareZones.delete(zone);
  dressZone(zone);
}
