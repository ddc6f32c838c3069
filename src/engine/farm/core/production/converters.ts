// Machines that turn the farm's materials into others by themselves, until a tap makes them rest.
import type { Object3D } from 'three';
import { flyResource } from '../../front/gains';
import { agree } from '../../front/grammar';
import { addLabel, pinLabel } from '../../front/labels';
import { showToast } from '../../front/messages';
import { movingParts } from '../../world/models/baking';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons } from '../catalog/goods';
import { hasMaterials, levelFactorOf, takeMaterials } from '../catalog/prices';
import { frontZ } from '../ground/places';
import { saveFarm } from '../save/saveFarm';
import { farmState, type ResourceKey } from '../save/state';
import { converterWork } from './halfMade';
import { runConverter } from './producerRules';

const sawSpeed = 6;
const signHeight = 1.2;

/** Over those that rest, by their spots. */
export const restSigns = new Map<string, HTMLElement>();

/** One frame of a converter's work, or of its rest. */
export function tickConverter(
  spotId: string,
  building: Object3D,
  { from, to, every }: NonNullable<BuildingEntry['convert']>,
  dt: number,
): void {
  const { x, z } = building.position;
  if (farmState.resting?.[spotId]) {
    // Away from the door, where the farmer stands.
    pinLabel(x, signHeight, z - (frontZ(z) - z) / 2, restSigns.get(spotId) ?? addSign(spotId));
    return;
  }
  movingParts(building).saw?.rotateY(sawSpeed * dt);
  const work = dt * levelFactorOf(spotId);
  const state = runConverter(converterWork.get(building) ?? 0, work, every, hasMaterials(from));
  converterWork.set(building, state.worked);
  if (!state.made) return;
  takeMaterials(from);
  farmState.res[to]++;
  flyResource(x, 1.4, z, resourceIcons[to], 'res', 1, true);
}

function addSign(spotId: string): HTMLElement {
  const { name = '' } = buildingCatalog[farmState.built[spotId] ?? ''] ?? {};
  const sign = addLabel('bub');
  sign.innerHTML = `💤<small>${agree('parado', name)}</small>`;
  restSigns.set(spotId, sign);
  return sign;
}

/** Takes the signs away from where nothing rests any more. */
export function clearRestSigns(): void {
  for (const [spotId, sign] of restSigns) {
    if (farmState.resting?.[spotId] && !farmState.damaged[spotId]) continue;
    sign.remove();
    restSigns.delete(spotId);
  }
}

/** Stops a converter, so that it leaves the farm's materials alone, or sets it going again. */
export function switchConverter(spotId: string): void {
  const { name, convert } = buildingCatalog[farmState.built[spotId] ?? ''] ?? {};
  if (!name || !convert || farmState.damaged[spotId]) return;
  const { [spotId]: rests, ...others } = farmState.resting ?? {};
  farmState.resting = rests ? others : { ...others, [spotId]: 1 };
  const used = (Object.keys(convert.from) as ResourceKey[]).map(resource => resourceIcons[resource]).join(' e ');
  showToast(
    rests
      ? `▶️ ${name} ${agree('ligado', name)}: ${used} → ${resourceIcons[convert.to]}`
      : `💤 ${name} ${agree('parado', name)}: não usa mais ${used}. Toque de novo para ligar`,
  );
  saveFarm();
}
