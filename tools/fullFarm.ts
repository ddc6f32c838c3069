// A farm with everything built, as a save. `npx tsx tools/writeFullFarm.ts .cache/farm.json` writes it into a file.
import { kindsFor } from '@farm/core/building/miniPanel';
import { findMiniSpots } from '@farm/core/building/miniSpots';
import { buildingCatalog, miniKinds } from '@farm/core/catalog/buildings';
import { cowBreeds } from '@farm/core/catalog/goods';
import { allSpots } from '@farm/core/ground/spots';
import { type FarmState, type LitterItem, newFarmState, setFarmState } from '@farm/core/save/state';
import { offeredKinds } from '@farm/defence/wallKinds';
import { computeWallSlots } from '@farm/defence/wallSlots';
import { tutorialTasks } from '@farm/front/tutorial';
import { vehicleKinds } from '@farm/vehicles/vehicleKinds';
import { petKinds } from '@farm/wild/petKinds';
import { baseShore } from '@farm/world/terrain/coast';
import { frontierZones } from '@farm/world/terrain/frontier';
import type { Zone } from '@farm/world/terrain/zone';
import { fixRows, zoneOfSpot } from '@farm/world/terrain/zones';
import { suitsSpot } from './farmSpots';

interface Wish {
  readonly key: string;
  readonly level: number;
}

/** What stands more than once. */
const extras: readonly Wish[] = [
  // Three that can be merged, beside each other.
  ...['galinheiro', 'moinho', 'serraria'].flatMap(key => [key, key].map(key => ({ key, level: 1 }))),
  // Beds for all helpers, energy for all machines, and room for all cows.
  ...['casa', 'casa', 'gerador'].map(key => ({ key, level: 3 })),
  ...['pasto', 'pasto'].map(key => ({ key, level: 1 })),
  // Enough against a horde.
  ...new Array<Wish>(18).fill({ key: 'torre', level: 1 }),
];
const helpers = 30;
const cowsOfEachBreed = 3;
const gapsPerMachine = 3;

/** The farm grows around the start, zone by zone, until every kind of building has a spot that suits it. */
export function fullFarm(): FarmState {
  const farm = newFarmState();
  setFarmState(farm);
  fixRows();
  let left = settle(farm, wishes());
  while (left.length > 0) {
    farm.zones.push(nextZone(left).key);
    left = settle(farm, left);
  }
  farm.mini = placeMachines(farm);
  Object.assign(farm, company());
  farm.cows = cowBreeds.flatMap((_, breed) => new Array<number>(cowsOfEachBreed).fill(breed));
  farm.helpers = helpers;
  farm.coins = 1_000_000;
  farm.res = { madeira: 500, pedra: 500, agua: 500, tabua: 200, tijolo: 200, ferro: 200 };
  farm.pantry = 24;
  farm.task = tutorialTasks.length - 1;
  farm.stats.builds = Object.keys(farm.built).length;
  return farm;
}

/** Pets, vehicles and dirt around the house, and walls along half of the land's borders. */
function company(): Partial<FarmState> {
  const pets = Object.keys(petKinds);
  const vehicles = Object.keys(vehicleKinds).map((type, i) => ({ type, x: 2.4 * i - 5, z: 1.2, ry: 0 }));
  const boat = vehicles.find(({ type }) => vehicleKinds[type]?.isBoat);
  if (boat) boat.z = baseShore() + 1.2;
  const litter = Array.from({ length: 20 }, (_, i): LitterItem => [i - 10, i % 2 ? 1.5 : -1.5, i % 3, 50 * i]);
  const slots = [...computeWallSlots().values()].filter((_, i) => i % 2 === 0);
  const kindOf = (isWater: boolean, i: number): string => {
    const kinds = offeredKinds(undefined, isWater);
    return kinds[i % kinds.length] ?? '';
  };
  const walls = Object.fromEntries(slots.map(({ id, isWater }, i) => [id, kindOf(isWater, i)]));
  return { pets, activePet: 0, vehicles, litter, walls };
}

/** One of each kind, at all three levels, and the extras each beside its like. */
function wishes(): Wish[] {
  return Object.entries(buildingCatalog).flatMap(([key, { crop }], index) => {
    if (miniKinds.has(key)) return [];
    const more = extras.filter(extra => extra.key === key);
    const level = more[0]?.level ?? (crop ? 1 : 1 + (index % 3));
    return [{ key, level }, ...more];
  });
}

/** Builds on each free spot the first thing that suits it; gives what found no place. */
function settle({ built, lvl }: FarmState, wanted: readonly Wish[]): Wish[] {
  const left = [...wanted];
  for (const { id } of allSpots()) {
    if (built[id]) continue;
    const place = left.findIndex(({ key }) => suitsSpot(key, id));
    const [wish] = place < 0 ? [] : left.splice(place, 1);
    if (!wish) continue;
    built[id] = wish.key;
    if (wish.level > 1) lvl[id] = wish.level;
  }
  return left;
}

/** The nearest of those for sale that has a spot for something wanted, or else the nearest. */
function nextZone(wanted: readonly Wish[]): Zone {
  const forSale = frontierZones().sort((a, b) => Math.hypot(a.x, a.z) - Math.hypot(b.x, b.z));
  const fitting = forSale.find(({ spots }) => spots.some(({ id }) => wanted.some(({ key }) => suitsSpot(key, id))));
  const zone = fitting ?? forSale[0];
  if (!zone) throw new Error('no land is for sale');
  return zone;
}

/** Small machines that their ground allows. Neither roads nor rivers run through the gaps between near neighbours. */
function placeMachines({ built, lvl }: FarmState): Record<string, string> {
  const machines: Record<string, string> = {};
  // Belts only take from houses that have grown.
  const hasGoods = (id: string): boolean => (lvl[id] ?? 1) > 1 && !!buildingCatalog[built[id] ?? '']?.good;
  [...findMiniSpots(allSpots(), () => true).values()].forEach(({ id, near }, gap) => {
    const isByGoods = near.some(hasGoods);
    const kinds = isByGoods ? ['esteira'] : kindsFor(zoneOfSpot(near[0] ?? ''));
    const kind = kinds[Math.floor(gap / gapsPerMachine) % kinds.length];
    if (kind && (isByGoods || gap % gapsPerMachine === 0)) machines[id] = kind;
  });
  return machines;
}
