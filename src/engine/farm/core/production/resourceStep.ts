// Water, stone, and what converters make of the farm's materials.
import type { Object3D } from 'three';
import { flyResource } from '../../front/gains';
import { buildingObjects } from '../building/buildingObjects';
import { buildingCatalog } from '../catalog/buildings';
import { levelFactorOf } from '../catalog/prices';
import { startWell } from '../ground/places';
import { distance, type Point } from '../math';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { clearRestSigns, tickConverter } from './converters';
import { nextPiece } from './halfMade';
import { nearRiver, riverWater, waterCap, waterRate } from './water';
import { tickWaterWatch } from './waterWatch';

/** Water a second that he draws from a well, so near to its middle. */
const wellWater = 1.5;
const wellReach = 2.2;
/**
 * Seconds between two drops while he scoops, in a river or at a well; it paces the picture, not
 * the flow.
 */
const riverDropPause = 0.35;
const wellDropPause = 4;

/**
 * Begins at 0, so drops fall in the very first frame and every wellDropPause seconds after it.
 */
let waterDropTimer = 0;
let riverT = 0;

export function tickResources(dt: number): void {
  const { res } = farmState;
  const cap = waterCap();
  // The cap also cuts a stock that lies above it, as when the room for water has shrunk.
  res.agua = Math.min(cap, res.agua + waterRate() * dt);
  if (!session.visitId) {
    scoopWater(dt, cap);
    tickWaterWatch(dt);
  }
  // Measured after the scooping, with half a unit of slack: with room for 15, drops stop from 14.5
  // on.
  const full = res.agua >= cap - 0.5;
  waterDropTimer -= dt;
  const dropsFall = waterDropTimer <= 0;
  if (dropsFall) {
    waterDropTimer = wellDropPause;
    if (!full) flyResource(startWell.x, 1, startWell.z, '💧', 'res');
  }

  clearRestSigns();
  let firstQuarry: Object3D | undefined;
  for (const spotId in farmState.built) {
    const key = farmState.built[spotId] ?? '';
    const building = buildingObjects.get(spotId);
    if (!building) continue;
    if (key === 'poco' && dropsFall && !full) {
      flyResource(building.position.x, 1, building.position.z, '💧', 'res');
    }
    if (farmState.damaged[spotId]) continue;
    const entry = buildingCatalog[key];
    if (key === 'pedreira') {
      // All quarries fill one common piece, so a finished stone has no quarry of its own and flies
      // from the first one that isn't damaged.
      firstQuarry ??= building;
      nextPiece.pedra += (entry?.stone ?? 0) * levelFactorOf(spotId) * dt;
    }
    if (entry?.convert) tickConverter(spotId, building, entry.convert, dt);
  }
  // A long frame may finish several: 2.3 gives two stones and leaves 0.3 for the next frame. A
  // stone counts even when no quarry stands to throw it.
  for (; nextPiece.pedra >= 1; nextPiece.pedra--) {
    res.pedra++;
    if (firstQuarry) flyResource(firstQuarry.position.x, 1.2, firstQuarry.position.z, '🪨', 'res', 1, true);
  }
}

/** A farmer in a river or beside a well fills his buckets. */
function scoopWater(dt: number, cap: number): void {
  if (farmState.res.agua >= cap) return;
  const { position } = farmPlayer.o;
  const { x, y, z } = position;
  // The river is asked first, so a well beside it adds nothing; the two flows never sum.
  const flow = nearRiver(x, z) ? riverWater : isByWell(position) ? wellWater : 0;
  if (!flow) return;
  farmState.res.agua = Math.min(cap, farmState.res.agua + flow * dt);
  riverT -= dt;
  if (riverT > 0) return;
  riverT = riverDropPause;
  flyResource(x, y + 1, z, '💧', 'res');
}

function isByWell(place: Readonly<Point>): boolean {
  // The first well isn't looked up in built, so it is measured by itself before the wells that
  // were.
  if (distance(place, startWell) < wellReach) return true;
  const { built } = farmState;
  for (const spotId in built) {
    const well = built[spotId] === 'poco' && buildingObjects.get(spotId);
    if (well && distance(place, well.position) < wellReach) return true;
  }
  return false;
}
