// Machines that turn the farm's materials into others by themselves. They rest when a tap stops them, and rather than take
// the farmer's last.
import type { Object3D } from 'three';
import { formatTenths } from '../../front/format';
import { flyResource } from '../../front/gains';
import { agree } from '../../front/grammar';
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, pinLabel } from '../../front/labels';
import { showToast } from '../../front/messages';
import { movingParts } from '../../world/models/baking';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons } from '../catalog/goods';
import { levelFactorOf, takeMaterials } from '../catalog/prices';
import { frontZ } from '../ground/places';
import { saveFarm } from '../save/saveFarm';
import { farmState, type Materials, type ResourceKey } from '../save/state';
import { converterWork } from './halfMade';
import { runConverter } from './producerRules';
import { reserveOf, shortOf } from './reserve';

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
  const worked = converterWork.get(building) ?? 0;
  const short = shortOf(from);
  if (farmState.resting?.[spotId] || (worked >= every && short)) {
    const sign = restSigns.get(spotId) ?? addSign(spotId);
    setHtmlIfChanged(sign, `💤<small>${whyItRests(spotId, short)}</small>`);
    // Away from the door, where the farmer stands.
    pinLabel(x, signHeight, z - (frontZ(z) - z) / 2, sign);
    return;
  }
  dropSign(spotId);
  movingParts(building).saw?.rotateY(sawSpeed * dt);
  const work = dt * levelFactorOf(spotId);
  const state = runConverter(worked, work, every, !short);
  converterWork.set(building, state.worked);
  if (!state.made) return;
  takeMaterials(from);
  farmState.res[to]++;
  flyResource(x, 1.4, z, resourceIcons[to], 'res', 1, true);
}

function addSign(spotId: string): HTMLElement {
  const sign = addLabel('bub');
  restSigns.set(spotId, sign);
  return sign;
}

function whyItRests(spotId: string, short: ResourceKey | undefined): string {
  if (short && !farmState.resting?.[spotId]) return `só com mais de ${reserveOf(short)} ${resourceIcons[short]}`;
  return agree('parado', buildingCatalog[farmState.built[spotId] ?? '']?.name ?? '');
}

function dropSign(spotId: string): void {
  restSigns.get(spotId)?.remove();
  restSigns.delete(spotId);
}

function iconsOf(materials: Readonly<Materials>): string {
  return (Object.keys(materials) as ResourceKey[]).map(resource => resourceIcons[resource]).join(' e ');
}

/** Takes the signs away from where no converter stands any more, or only a damaged one. */
export function clearRestSigns(): void {
  for (const spotId of restSigns.keys()) {
    if (!buildingCatalog[farmState.built[spotId] ?? '']?.convert || farmState.damaged[spotId]) dropSign(spotId);
  }
}

/** Stops a converter, so that it leaves the farm's materials alone, or sets it going again. One that waits for more says so. */
export function switchConverter(spotId: string): void {
  const { name, icon, convert } = buildingCatalog[farmState.built[spotId] ?? ''] ?? {};
  if (!name || !convert || farmState.damaged[spotId]) return;
  const { [spotId]: rests, ...others } = farmState.resting ?? {};
  const short = shortOf(convert.from);
  if (short && !rests) {
    showToast(`${icon} ${name} guarda ${reserveOf(short)} ${resourceIcons[short]} para você e usa o resto`);
    return;
  }
  farmState.resting = rests ? others : { ...others, [spotId]: 1 };
  const used = iconsOf(convert.from);
  showToast(
    rests
      ? `▶️ ${name} ${agree('ligado', name)}: ${used} → ${resourceIcons[convert.to]}`
      : `💤 ${name} ${agree('parado', name)}: não usa mais ${used}. Toque de novo para ligar`,
  );
  saveFarm();
}

/** Who uses up a material: "Serraria usa 🪵2 a cada 8s". */
export function usersOf(material: ResourceKey): string {
  const speeds = new Map<string, number>();
  for (const [spotId, key] of Object.entries(farmState.built)) {
    if (!buildingCatalog[key]?.convert?.from[material] || farmState.resting?.[spotId]) continue;
    speeds.set(key, (speeds.get(key) ?? 0) + levelFactorOf(spotId));
  }
  return [...speeds]
    .map(([key, speed]) => {
      const { name = '', convert } = buildingCatalog[key] ?? {};
      const seconds = formatTenths((convert?.every ?? 0) / speed);
      return `${name} usa ${resourceIcons[material]}${convert?.from[material]} a cada ${seconds}s`;
    })
    .join(' · ');
}
