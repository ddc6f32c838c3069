/*
 * Checks the layout of the level map as plain data, without a scene. Each test first places the
 * islands, then feeds those places to the step under test: trimming the map level, or joining
 * bridges into a walk.
 */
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
  // A generated island continues from the x of the one before, so the stone at 40 moves the third
  // to 49.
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
  const fitted = (levels: number, level: LevelDef): LevelDef => fitMapLevel(level, placeIslands(levels, level));
  // With a stone for both levels nothing is extra, and the very same object comes back.
  expect(fitted(2, map)).toBe(map);
  const one = fitted(1, map);
  expect(one.entities).toEqual([node(1, 0), tree(1), node(2, 16)]);
  // The block at 8 is equally far from the stones at 0 and 16; the tie goes to the first stop.
  expect(one.blocks.map(({ at }) => at?.[0])).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8]);
  // The built-in map has no stones: its ground would stick out of the first generated island.
  expect(fitted(1, defaultMapLevel).blocks).toEqual([]);
});

test('a walk leads over the sagging planks and through every island between, in both directions', () => {
  const places = placeIslands(3, defaultMapLevel);
  const tops = places.map(({ center: { x, y, z } }) => new Vector3(x, y + 0.45, z));
  const there = wayBetween(places, tops, 0, 2);
  const back = wayBetween(places, tops, 2, 0);
  // Found by identity: the way must hold the vectors of `tops` themselves, since the walking
  // heroine looks them up with `indexOf`.
  expect(there.filter(point => tops.includes(point))).toEqual([tops[1], tops[2]]);
  expect(back.filter(point => tops.includes(point))).toEqual([tops[1], tops[0]]);
  expect(back[0]?.toArray()).toEqual(there.at(-2)?.toArray());
  const [first, second] = placeIslands(2, { ...defaultMapLevel, entities: [node(1, 0), node(2, 12)] });
  const planks = first && second ? bridgePoints(first, second) : [];
  expect(planks[0]).toMatchObject({ x: 1.2, y: 2.45 });
  // The 9.6 units between the shores give 20 steps, so plank 10 hangs exactly at the deepest
  // point.
  expect(Math.min(...planks.map(({ y }) => y))).toBeCloseTo(2.5 - 0.55);
});
