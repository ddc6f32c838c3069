// When a newcomer meets what the farm has besides its fields: one thing after the other, and nothing but dirt in his first ten
// minutes.
import { ownsBeach } from '../world/terrain/zones';
import type { BuildingEntry, CategoryId } from './catalog/buildingEntry';
import { builtEntries } from './catalog/prices';
import { farmState } from './save/state';

export type Feature =
  'litter' | 'safes' | 'barn' | 'eggs' | 'map' | 'orders' | 'house' | 'raiders' | 'city' | 'hordes' | 'neighbours';

/** How many tasks are done when the first harvest is sold, when the cows are known, and when only the open goal is left. */
const firstSale = 3;
const firstMilk = 6;
const lastTask = 12;

/** What each waits for only ever grows, so nothing closes again. */
const openings: Readonly<Record<Feature, () => boolean>> = {
  // He knows coins by then, and needs no words for dirt that brings some when he steps on it.
  litter: () => farmState.task >= firstSale,
  // Coins that come by themselves would only draw him away from his corn.
  safes: () => farmState.task >= firstSale,
  // He has filled his bag a few times by then.
  barn: () => farmState.task >= firstMilk,
  eggs: () => farmState.task >= firstMilk,
  map: () => farmState.zones.length >= 1,
  orders: () => farmState.task >= lastTask,
  house: () => farmState.task >= lastTask && farmState.stats.builds >= 7,
  neighbours: () => farmState.task >= lastTask && farmState.stats.builds >= 8,
  raiders: () => farmState.task >= lastTask && farmState.stats.builds >= 9,
  city: () => firstSight() !== undefined,
  hordes: () => farmState.task >= lastTask && farmState.zones.length >= 3,
};

/** The tabs of the build menu that wait until he knows what they are good for. */
const tabs: Readonly<Partial<Record<CategoryId, () => boolean>>> = {
  maq: () => farmState.task >= lastTask,
  zoo: () => farmState.task >= lastTask && farmState.stats.builds >= 9,
  cidade: () => isOpen('city'),
  def: () => isOpen('hordes'),
  praia: ownsBeach,
};

export function isTabOpen(category: CategoryId): boolean {
  return tabs[category]?.() ?? true;
}

/** A newcomer who stands on a free spot is asked what to build; later he is left alone until he taps. */
export function asksByItself(): boolean {
  return farmState.task < lastTask;
}

export function isOpen(feature: Feature): boolean {
  return openings[feature]();
}

/** What visitors come for, if anything on the farm: shops alone draw nobody. */
export function firstSight(): BuildingEntry | undefined {
  return builtEntries().find(({ exotic, attraction }) => exotic || attraction);
}
