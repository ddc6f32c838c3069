// What the farm can make: only that is asked of it.
import { buildingCatalog } from '../core/catalog/buildings';
import { goods } from '../core/catalog/goods';
import { farmState } from '../core/save/state';

/** The goods of all that is built, each once. Compost is nobody's wish. */
export function farmGoods(): string[] {
  const made = new Set<string>();
  for (const key of Object.values(farmState.built)) {
    const { good, crop, recipe } = buildingCatalog[key] ?? {};
    for (const item of [good, crop, recipe?.out]) {
      if (item && item !== 'adubo' && item in goods) made.add(item);
    }
  }
  return [...made];
}
