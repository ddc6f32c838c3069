// Water, stone, and what converters make of the farm's materials.
import type { Object3D } from 'three';
import { flyResource } from '../../front/gains';
import { movingParts } from '../../world/models/baking';
import { buildingObjects } from '../building/buildingObjects';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons } from '../catalog/goods';
import { hasMaterials, levelFactorOf, takeMaterials } from '../catalog/prices';
import { startWell } from '../ground/places';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { converterWork, nextPiece } from './halfMade';
import { runConverter } from './producerRules';
import { nearRiver, waterCap, waterRate } from './water';

/** Water a second for a farmer who stands in a river. */
const riverWater = 4;
const riverDropPause = 0.35;
const wellDropPause = 4;
const sawSpeed = 6;

let waterDropTimer = 0;
let riverT = 0;

export function tickResources(dt: number): void {
  const { res } = farmState;
  const cap = waterCap();
  res.agua = Math.min(cap, res.agua + waterRate() * dt);
  if (!session.visitId) scoopWater(dt, cap);
  const full = res.agua >= cap - 0.5;
  waterDropTimer -= dt;
  const dropsFall = waterDropTimer <= 0;
  if (dropsFall) {
    waterDropTimer = wellDropPause;
    if (!full) flyResource(startWell.x, 1, startWell.z, '💧', 'res');
  }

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
      firstQuarry ??= building;
      nextPiece.pedra += (entry?.stone ?? 0) * levelFactorOf(spotId) * dt;
    }
    if (entry?.convert) convert(building, entry.convert, dt * levelFactorOf(spotId), dt);
  }
  for (; nextPiece.pedra >= 1; nextPiece.pedra--) {
    res.pedra++;
    if (firstQuarry) flyResource(firstQuarry.position.x, 1.2, firstQuarry.position.z, '🪨', 'res', 1, true);
  }
}

/** A farmer in a river fills his buckets. */
function scoopWater(dt: number, cap: number): void {
  const { x, y, z } = farmPlayer.o.position;
  if (farmState.res.agua >= cap || !nearRiver(x, z)) return;
  farmState.res.agua = Math.min(cap, farmState.res.agua + riverWater * dt);
  riverT -= dt;
  if (riverT > 0) return;
  riverT = riverDropPause;
  flyResource(x, y + 1, z, '💧', 'res');
}

function convert(
  building: Object3D,
  { from, to, every }: NonNullable<BuildingEntry['convert']>,
  work: number,
  dt: number,
): void {
  movingParts(building).saw?.rotateY(sawSpeed * dt);
  const state = runConverter(converterWork.get(building) ?? 0, work, every, hasMaterials(from));
  converterWork.set(building, state.worked);
  if (!state.made) return;
  takeMaterials(from);
  farmState.res[to]++;
  flyResource(building.position.x, 1.4, building.position.z, resourceIcons[to], 'res', 1, true);
}
