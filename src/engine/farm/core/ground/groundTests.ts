// Who may stand where.
import { isInBay } from '../../vehicles/bay';
import { drivenVehicle, isSailing } from '../../vehicles/driven';
import { coastAt, onOwnedIsland } from '../../world/terrain/coast';
import { isOpenSide } from '../../world/terrain/frontier';
import { inRiverBand } from '../../world/terrain/rivers';
import { onSeaBridge } from '../../world/terrain/seaBridges';
import { zoneColumnAt, zoneRowAt } from '../../world/terrain/zoneRules';
import { isFarShoreCell, isOwnedAt, zoneUnder } from '../../world/terrain/zones';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { hitsFootprint } from './footprints';
import { startPen } from './places';
import { roads } from './roads';

/** So far one may leave the farm's land where more of it is sold. */
const zonePadReach = 1.25;
/** So far the farmer wades into the sea. */
const surf = 1.1;
/** So far a boat comes up onto the sand. */
export const hullDepth = 0.2;
const fenceWidth = 0.3;

/** Whether the farmer may not stand there. */
export function isBlocked(x: number, z: number): boolean {
  if (isSailing()) {
    if (z < coastAt(x) - hullDepth || onOwnedIsland(x, z) || isFarShoreCell(zoneColumnAt(x), zoneRowAt(z))) return true;
  } else {
    if (onSeaBridge(x, z)) return false;
    if (drivenVehicle !== null && inRiverBand(x, z) && !isFarmerInRiver()) return true;
    // A visitor may go out on the water.
    if (!session.visitId && z > coastAt(x) + surf && !onOwnedIsland(x, z)) return true;
  }
  if (hitsFootprint(x, z) || isInStartPen(x, z)) return true;
  return !isOwnedAt(x, z) && !isAtZonePad(x, z) && !(isSailing() && isInBay(x, z));
}

/** Whoever got into the water with his wheels may drive out of it. */
function isFarmerInRiver(): boolean {
  const { x, z } = farmPlayer.o.position;
  return inRiverBand(x, z);
}

/** Whether the point is off the farm's own ground, for everybody but the farmer. */
export function isOutsideFarm(x: number, z: number): boolean {
  return !isOwnedAt(x, z) && !onSeaBridge(x, z) && !isAtZonePad(x, z);
}

/** Whether the farmer gets no farther there until he has bought more land, or more sea. */
export function isBeyondLand(x: number, z: number): boolean {
  return isOutsideFarm(x, z) && !(isSailing() && isInBay(x, z));
}

export function onRoad(x: number, z: number): boolean {
  for (const road of roads) {
    if (Math.abs(x - road.x) < road.w / 2 && Math.abs(z - road.z) < road.d / 2) return true;
  }
  return false;
}

function isInStartPen(x: number, z: number): boolean {
  const { x0, z0, w, d } = startPen;
  return x > x0 - fenceWidth && x < x0 + w + fenceWidth && z > z0 - fenceWidth && z < z0 + d + fenceWidth;
}

/** A zone is sold in the middle of each side that touches the farm's land, or where a bridge lands. */
function isAtZonePad(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  if (!zone || zone.sea || session.visitId) return false;
  for (const edge of zone.edges) {
    const [, , padX, padZ] = edge;
    if (Math.abs(x - padX) >= zonePadReach || Math.abs(z - padZ) >= zonePadReach) continue;
    if (isOpenSide(zone, edge)) return true;
  }
  return false;
}
