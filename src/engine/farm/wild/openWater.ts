// Where the sea is open: no land, no island, and none of the farm's buildings.
import { isInBay } from '../vehicles/bay';
import { baseShore, coastAt, seaReach } from '../world/terrain/coast';
import { zoneColumnAt, zoneRowAt } from '../world/terrain/zoneRules';
import { isFarShoreCell, isOwnedAt, zoneUnder } from '../world/terrain/zones';

const shallows = 0.8;
/** Nothing large swims nearer to the beach. */
const nearest = 5;
/** Sail boats leave so much water between them and the farmer's own boat. */
const berth = 2.5;

export function isOpenWater(x: number, z: number): boolean {
  if (z < coastAt(x) + shallows || isOwnedAt(x, z) || zoneUnder(x, z)?.island) return false;
  return !isFarShoreCell(zoneColumnAt(x), zoneRowAt(z));
}

/** Whether strange boats sail there: never where the farmer's own may come. */
export function isShippingLane(x: number, z: number): boolean {
  return isOpenWater(x, z) && !isInBay(x, z - berth) && !isOwnedAt(x, z - berth);
}

/** From here on the animals of the sea have the water to themselves: beyond the farm's own sea, where it has some. */
export function wildSeaZ(x: number): number {
  const z = coastAt(x) + nearest;
  return isOwnedAt(x, z) ? Math.max(z, baseShore() + seaReach()) : z;
}
