// When a newcomer meets what the farm has besides its fields: one thing after the other, never in his first ten minutes.
import { buildingCatalog } from './catalog/buildings';
import { farmState } from './save/state';

export type Feature = 'map' | 'orders' | 'house' | 'raiders' | 'city' | 'hordes';

/** The last task of the tutorial that ends. */
const lastTask = 12;

/** What each waits for only ever grows, so nothing closes again. */
const openings: Readonly<Record<Feature, () => boolean>> = {
  map: () => farmState.zones.length >= 1,
  orders: () => farmState.task >= lastTask,
  house: () => farmState.task >= lastTask && farmState.stats.builds >= 7,
  raiders: () => farmState.task >= lastTask && farmState.stats.builds >= 9,
  city: () => hasSights() || (farmState.task >= lastTask && farmState.stats.builds >= 12),
  hordes: () => farmState.task >= lastTask && farmState.zones.length >= 3,
};

export function isOpen(feature: Feature): boolean {
  return openings[feature]();
}

/** Something for visitors stands on the farm. */
function hasSights(): boolean {
  return Object.values(farmState.built).some(key => {
    const { exotic, attraction, shop } = buildingCatalog[key] ?? {};
    return exotic || attraction || shop;
  });
}
