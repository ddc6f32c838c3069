// What lies about on the farm's land, who haunts it, and what they are worth.
import { expect, test } from 'vitest';
import type { Point } from '../core/math';
import { handOver } from '../town/orderRules';
import type { Zone } from '../world/terrain/zone';
import { makeZone } from '../world/terrain/zoneRules';
import { boatCoins, chestReward } from './chestRewards';
import { clearingPrice, hauntedSpot, treasureCoins } from './hauntRules';
import { isleRequest } from './isleRules';
import { boatPlace, chestPlace } from './lootPlan';

/** All land around the middle, between the cold and the coast. */
const land: readonly Zone[] = Array.from({ length: 289 }, (_, n) =>
  makeZone((n % 17) - 8, Math.floor(n / 17) - 8, 10, -10),
);

const draws =
  (...numbers: number[]) =>
  () =>
    numbers.shift() ?? 0;

// The first number picks the kind of reward, with edges at 0.6 and 0.88; for a material the second
// number picks which one. The boat's 420 coins depend on the zones alone and are the same in each
// row.
test.each([
  [[0.59], { kind: 'coins', coins: 650 }],
  [[0.6, 0], { kind: 'material', material: 'tabua', amount: 8 }],
  [[0.87, 0.99], { kind: 'material', material: 'ferro', amount: 4 }],
  [[0.88], { kind: 'egg' }],
])('with 5 zones and the luck %j a chest holds %j', (numbers, reward) => {
  expect([chestReward(5, draws(...numbers)), boatCoins(5)]).toEqual([reward, 420]);
});

test('a zone lays its chest into the first room, and needs less of it toward the end', () => {
  // Notes for each place asked whether little room would have been enough.
  const asked: boolean[] = [];
  const places = land.flatMap(zone => chestPlace(zone, () => true) ?? []);
  // One digit of precision means within 0.05 of the chance of 0.6.
  expect(places.length / land.length).toBeCloseTo(0.6, 1);
  const full = land.find(zone => chestPlace(zone, () => true));
  // push returns the new length, so this would say yes only at the 41st question. The search gives
  // up after 40, so no place is found and every try gets noted.
  const fits = (_: Point, isModest: boolean): boolean => asked.push(isModest) > 40;
  expect(full && chestPlace(full, fits)).toBeUndefined();
  // Tries count from 0, so the first modest one has index 21, after 21 that wanted full room.
  expect([asked.length, asked.indexOf(true)]).toEqual([40, 21]);
});

test('boats strand on the banks of rivers only', () => {
  const stranded = land.filter(zone => boatPlace(zone, () => true));
  expect(stranded.length).toBeGreaterThan(5);
  expect(stranded.every(({ river }) => river)).toBe(true);
});

test('some land is haunted, on a free spot that is no ruin, and never beside a river', () => {
  const haunted = land.filter(zone => hauntedSpot(zone, () => true));
  expect(haunted.length).toBeGreaterThan(10);
  // The share aimed at is 0.16; the bound leaves room for the scatter of the hashes.
  expect(haunted.length).toBeLessThan(0.2 * land.length);
  for (const zone of haunted) {
    const spot = hauntedSpot(zone, () => true);
    expect([zone.river, spot === zone.ruin?.spot]).toEqual([false, false]);
    // With the chosen spot taken, the choice falls on another one or on none. With no spot free at
    // all the list is empty, and the result is undefined.
    expect(hauntedSpot(zone, ({ id }) => id !== spot)).not.toBe(spot);
    expect(hauntedSpot(zone, () => false)).toBeUndefined();
  }
});

test('who clears a haunted place never loses by it', () => {
  // 1500 + 200 * 3 makes 2100. The highest draw adds floor(0.9999 * 2100) = 2099, which gives
  // 4199, just short of double.
  const price = clearingPrice(3);
  expect([price, treasureCoins(price, () => 0), treasureCoins(price, () => 0.9999)]).toEqual([2100, 2100, 4199]);
});

test('the skeleton takes what he asked for, no more, and remembers what he got', () => {
  // With a single good on offer the request must be for it; the amount, which hangs on the zone's
  // hash, is replaced by a fixed 5.
  const isle = { ...isleRequest(makeZone(0, 13, 10, -10), ['ovo']), n: 5 };
  const bag = (...goods: string[]) => goods.map(g => ({ g, v: 1 }));
  const first = bag('ovo', 'milho', 'ovo', 'ovo');
  // handOver changes both the bag and the request. It stands first in the array because the
  // entries are evaluated from left to right, so the other two show the state after it.
  expect([handOver(first, isle), isle.got, first]).toEqual([3, 3, bag('milho')]);
  const second = bag('ovo', 'ovo', 'ovo');
  // Only 2 of the 5 are still open, so one of the three eggs stays in the bag.
  expect([handOver(second, isle), isle.got, second]).toEqual([2, 5, bag('ovo')]);
});
