// Where lanterns stand.
import { expect, test } from 'vitest';
import { startRoads } from '../../core/ground/places';
import { planLanterns } from './lanternPlan';

const everywhere = (): boolean => true;
/**
 * The light before a door is left out, and rounding to hundredths keeps sums such as 0.8 + 0.25
 * comparable.
 */
const posts = (...plan: Parameters<typeof planLanterns>): [number, number][] =>
  planLanterns(...plan).flatMap(({ x, z, doorZ }) => (doorZ === undefined ? [[round(x), round(z)]] : []));
const round = (value: number): number => Math.round(value * 100) / 100;

test('a house has a lantern and a light before its door, on the side of the main road', () => {
  expect(planLanterns([{ x: 10, z: 4 }], [], everywhere)).toEqual([
    { x: 8.7, z: 2.25 },
    { x: 10, z: 4, doorZ: 2.85 },
  ]);
  // The post comes first in the list, so index 1 is the light at the door: -4 + 1.15 = -2.85.
  expect(planLanterns([{ x: 10, z: -4 }], [], everywhere)[1]).toEqual({ x: 10, z: -4, doorZ: -2.85 });
});

test('lanterns follow the roads, not too near to others nor where something stands', () => {
  // Ten on from -8.8 would be (1.05, 1.2), only 2.85 from the post at (-1.8, 1.05), so that place
  // counts as lit.
  expect(posts([], startRoads, everywhere)).toEqual([
    [-11.8, 1.05],
    [-1.8, 1.05],
    [8.2, 1.05],
    [1.05, -8.8],
  ]);
  // The house's own post at (-11.3, 1.25) lights the road's first place, and all detours around
  // 8.2 stay beyond 5, where nothing is free.
  expect(posts([{ x: -10, z: 3 }], startRoads, x => x < 5)).toEqual([
    [-11.3, 1.25],
    [-1.8, 1.05],
    [1.05, -8.8],
  ]);
});

test('a lantern whose place is taken stands a few steps farther on', () => {
  const road = { x: 0, z: 0, w: 14, d: 1.6 };
  // From -5 the first detour of 1.2 leads to -3.8, just outside the taken strip.
  expect(posts([], [road], x => Math.abs(x + 5) > 1)).toEqual([
    [-3.8, 1.05],
    [5, 1.05],
  ]);
});

test('a zone keeps the beginning of its road for its sign', () => {
  // Only the first post moves, from 25 to 26.5; the next is still counted from 25.
  expect(posts([], [{ x: 30, z: 0, w: 14, d: 1.6 }], everywhere)).toEqual([
    [26.5, 1.05],
    [35, 1.05],
  ]);
});

test('with many houses the roads stay dark, but every house has its light', () => {
  const houses = Array.from({ length: 60 }, (_, n) => ({ x: 10 * n, z: 50 }));
  expect(planLanterns(houses, startRoads, everywhere)).toHaveLength(120);
});
