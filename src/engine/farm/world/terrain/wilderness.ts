// The land around the farm is dressed before anybody sees it, but not all at once.
import { isInView } from '../../core/culling';
import { farmPlayer } from '../../core/player';
import { bareZones, dressZone } from './scenery';
import type { Zone } from './zone';

/** Beyond a zone's corners, for the tops of its trees. */
const margin = 4;
/** Milliseconds of a frame. */
const slice = 3;

/** Dresses what the camera sees, and then the nearest of the rest for as long as the slice of time lasts. */
export function tickWilderness(): void {
  if (bareZones.size === 0) return;
  dressSeen();
  const end = performance.now() + slice;
  while (bareZones.size > 0 && performance.now() < end) dress(nearest());
}

export function dressSeen(): void {
  for (const zone of bareZones) {
    if (isInView(zone.x, 0, zone.z, Math.hypot(zone.w, zone.d) / 2 + margin)) dress(zone);
  }
}

function dress(zone: Zone): void {
  bareZones.delete(zone);
  dressZone(zone);
}

function nearest(): Zone {
  const { x, z } = farmPlayer.o.position;
  const away = (zone: Zone): number => Math.hypot(zone.x - x, zone.z - z);
  return [...bareZones].reduce((near, zone) => (away(zone) < away(near) ? zone : near));
}
