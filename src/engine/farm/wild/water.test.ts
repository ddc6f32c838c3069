/*
 * Checks the river fish and the border of the open sea against a new farm state. The fish test
 * fills the shared list from real zones, then moves the farmer and measures how far one tick
 * carries a fish. The sea test asks about points at set distances from the shore, before and after
 * the farm owns the sea there. The fish list outlives a test, so it is emptied before each.
 */
import { beforeEach, expect, test } from 'vitest';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { baseShore, coastAt } from '../world/terrain/coast';
import { coastOffset, zoneCentreX } from '../world/terrain/zoneRules';
import { zoneAt } from '../world/terrain/zones';
import { isOpenWater, wildSeaZ } from './openWater';
import { addRiverFish, riverFish, tickFish } from './riverFish';

const columns = Array.from({ length: 21 }, (_, n) => n - 10);

beforeEach(() => {
  setFarmState(newFarmState());
  riverFish.length = 0;
});

test('four fish live in a small river that is owned, once, and flee from the farmer four times as fast', () => {
  const rivers = columns.map(i => zoneAt(i, 1)).filter(({ river }) => river);
  // Each river goes in twice; the count of four per zone holds only if the second call adds
  // nothing.
  for (const zone of [...rivers, ...rivers]) addRiverFish(zone);
  const homes = new Set(riverFish.map(({ Z }) => Z));
  expect(riverFish).toHaveLength(4 * homes.size);
  expect([...homes].some(({ big }) => big)).toBe(false);

  const [fish] = riverFish;
  if (!fish) throw new Error('no fish anywhere');
  // How much the phase `ph` grows in one tick of 0.01 seconds with the farmer `x` to the side of
  // the fish.
  const wayFrom = (x: number): number => {
    farmPlayer.o.position.set(fish.x + x, 0, fish.z);
    const { ph } = fish;
    tickFish(0.01);
    return fish.ph - ph;
  };
  // Until the zone's key is among the owned ones, the phase stands still.
  expect(wayFrom(5)).toBe(0);
  farmState.zones.push(fish.Z.key);
  expect(wayFrom(1)).toBeCloseTo(4 * wayFrom(5));
});

test("large animals swim beyond the beach and the farm's own sea, never over land", () => {
  const i = columns.find(column => coastOffset(column) === 0) ?? 0;
  const x = zoneCentreX(i);
  const isOpen = (away: number): boolean => isOpenWater(x, baseShore() + away);
  expect([-3, 3, 6].map(isOpen)).toEqual([false, true, true]);
  expect(wildSeaZ(x)).toBe(coastAt(x) + 5);
  // Where the coast lies farther out, 3 beyond the base shore, open in the other column, is not
  // open.
  const pushedOut = zoneCentreX(columns.find(column => coastOffset(column) > 0) ?? 0);
  expect(isOpenWater(pushedOut, baseShore() + 3)).toBe(false);

  const sea = zoneAt(i, 4);
  farmState.zones.push(sea.key);
  expect(isOpen(6)).toBe(false);
  // Owning the sea zone moves the limit to 2 beyond its far edge.
  expect(wildSeaZ(x)).toBe(sea.z + sea.d / 2 + 2);
});
