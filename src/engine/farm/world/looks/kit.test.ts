/*
 * Builds houses from the kit's own models and checks that the height kitHouse returns agrees with
 * the box round what it built, with the foot at 0.
 */
import { Box3, Group } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { loadModels } from '../../../base/models';
import { type HouseOptions, kitHouse } from './kit';

const files = import.meta.glob<string>('@game/assets/models/{wall*,roof*,chimney}.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

// Must come before a house is built, as its pieces are made from these models.
beforeAll(() => loadModels(files));

test.each<[HouseOptions, number]>([
  [{}, 0.9 + 0.63 * 0.9],
  [{ floors: 2, cellSize: 0.8 }, 2.104],
  [{ d: 1, cellSize: 0.8, stone: true }, 0.8 + 0.57 * 0.8],
  [{ w: 3, floors: 5, cellSize: 0.8 }, 4 + 0.63 * 0.8],
])('a house %o has its roof’s top at %d', (options, top) => {
  const group = new Group();
  expect(kitHouse(group, { ...options, chimney: false })).toBeCloseTo(top);
  const { min, max } = new Box3().setFromObject(group);
  expect(min.y).toBeCloseTo(0);
  expect(Math.abs(max.y - top)).toBeLessThan(0.06);
});
