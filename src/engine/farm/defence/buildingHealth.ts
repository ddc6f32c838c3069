// How much the buildings bear in an attack. Whoever bears no more stands still until somebody repairs him.
import { buildingObjects } from '../core/building/buildingObjects';
import { buildingCatalog } from '../core/catalog/buildings';
import { levelOf } from '../core/catalog/prices';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { agree, forName } from '../front/grammar';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';

const usualHealth = 100;
const farmhouse = 'Casa';

const buildingHp = new Map<string, number>();

export function healBuildings(): void {
  buildingHp.clear();
  for (const id of buildingObjects.keys()) healBuilding(id);
}

/** Whole again, it bears as much as before. */
export function healBuilding(id: string): void {
  buildingHp.set(id, (buildingCatalog[farmState.built[id] ?? '']?.hpMax ?? usualHealth) * levelOf(id));
}

export function strikeBuilding(id: string, damage: number): void {
  const place = buildingObjects.get(id)?.position;
  if (!place || farmState.damaged[id]) return;
  const left = (buildingHp.get(id) ?? usualHealth) - damage;
  buildingHp.set(id, left);
  popText(place.x, 2.2, place.z, '💥');
  if (left <= 0) breakBuilding(id, '🔥');
}

/** From now on it waits for a repair. */
export function breakBuilding(id: string, icon: string): void {
  farmState.damaged[id] = true;
  const name = buildingCatalog[farmState.built[id] ?? '']?.name ?? farmhouse;
  showToast(`${icon} ${name} ${forName(name, 'foi', 'foram')} ${agree('danificado', name)}!`);
  saveFarm();
}
