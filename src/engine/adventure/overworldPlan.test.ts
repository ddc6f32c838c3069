import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { defaultMapLevel } from '../level/campaign';
import type { EntityDef, LevelDef } from '../level/definition';
import { bridgePoints, fitMapLevel, placeIslands, wayBetween } from './overworldPlan';

const node = (level: number, x: number): EntityDef => ({ type: 'node', level, pos: [x, 3, 0] });

test('islands follow each other in a zigzag, and start from the stone of a level that has one', () => {
  const centers = (map: LevelDef): number[][] => placeIslands(3, map).map(({ center }) => center.toArray());
  expect(centers(defaultMapLevel)).toEqual([
    [0, 0.5, 3],
    [9, 0.5, -4],
    [18, 0.5, 3],
  ]);
  expect(centers({ ...defaultMapLevel, entities: [node(2, 40)] })).toEqual([
    [0, 0.5, 3],
    [40, 2.5, 0],
    [49, 0.5, 3],
  ]);
});

test('the ground and the things of levels beyond the campaign are left out', () => {
  const tree = (x: number): EntityDef => ({ type: 'deco', kind: 'tree', pos: [x, 3, 1] });
  const map: LevelDef = {
    ...defaultMapLevel,
    blocks: [{ type: 'grass', from: [0, 2, 0], to: [20, 2, 0] }],
    entities: [node(1, 0), tree(1), node(2, 16), tree(17)],
  };
  expect(fitMapLevel(map, 2)).toBe(map);
  const fitted = fitMapLevel(map, 1);
  expect(fitted.entities).toEqual([node(1, 0), tree(1), node(2, 16)]);
  expect(fitted.blocks.map(({ at }) => at?.[0])).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8]);
});

test('a walk leads over the sagging planks and through every island between, in both directions', () => {
  const centers = placeIslands(3, defaultMapLevel).map(({ center }) => center);
  const tops = centers.map(({ x, y, z }) => new Vector3(x, y + 0.45, z));
  const there = wayBetween(centers, tops, 0, 2);
  const back = wayBetween(centers, tops, 2, 0);
  expect(there.filter(point => tops.includes(point))).toEqual([tops[1], tops[2]]);
  expect(back.filter(point => tops.includes(point))).toEqual([tops[1], tops[0]]);
  expect(back[0]?.toArray()).toEqual(there.at(-2)?.toArray());
  const planks = bridgePoints(new Vector3(0, 0.5, 0), new Vector3(12, 0.5, 0));
  expect(Math.min(...planks.map(({ y }) => y))).toBeCloseTo(0.5 - 0.55);
  expect(planks[0]).toMatchObject({ x: 1.2, y: 0.45 });
});
