// Where the sea is open: no land, no island, and none of the farm's buildings.
import { baseShore, coastAt, seaReach } from '../world/terrain/coast';
import { zoneColumnAt, zoneRowAt } from '../world/terrain/zoneRules';
import { isFarShoreCell, isOwnedAt, zoneUnder } from '../world/terrain/zones';

const shallows = 0.8;
/** Nothing large swims nearer to the beach. */
const nearest = 5;

export function isOpenWater(x: number, z: number): boolean {
  if (z < coastAt(x) + shallows || isOwnedAt(x, z) || zoneUnder(x, z)?.island) return false;
  return !isFarShoreCell(zoneColumnAt(x), zoneRowAt(z));
}

/** From here on the animals of the sea have the water to themselves: beyond the farm's own sea, where it has some. */
export function wildSeaZ(x: number): number {
  const z = coastAt(x) + nearest;
  return isOwnedAt(x, z) ? Math.max(z, baseShore() + seaReach()) : z;
}
