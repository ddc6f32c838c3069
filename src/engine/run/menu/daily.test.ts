/*
 * Checks how the daily challenge is derived from a campaign level, without an engine: the record
 * goes through dailyLevel, and the result is compared field by field or given to a real
 * TerrainWorld to probe its ground. The days are fixed texts, so each test gets the same sea floor
 * in every run.
 */
import { expect, test } from 'vitest';
import type { LevelDef } from '../../level/definition';
import { TerrainWorld } from '../../scene/undersea/terrainWorld';
import { dailyLevel } from './daily';

/**
 * Holds something of each kind that the challenge changes: scattered creatures beside a star,
 * props, bubbles, and three flocks for only two places.
 */
const level: LevelDef = {
  id: 'mar',
  name: 'Mar',
  start: { pos: [1, 2, 3], view: 2 },
  requiredCrystals: [],
  blocks: [],
  entities: [
    { type: 'light', pos: [0, 0, 0] },
    { type: 'star', pos: [0, 0, 0] },
    { type: 'lanternfish', pos: [0, 0, 0] },
  ],
  scene3d: {
    palette: 'palette02',
    props: [{ type: 'rock' }],
    bubbles: [[0, 0, 0]],
    flocks: [{ size: 5 }, { size: 6 }, { size: 7 }],
  },
};

test('the sea floor follows the day, and the level itself stays as it is', () => {
  const before = structuredClone(level);
  const daily = dailyLevel(level, '20270102');
  expect(daily).toMatchObject({
    id: '__daily',
    name: 'Mar',
    start: { pos: [0, 6, 0], view: 0 },
    entities: [{ type: 'star' }],
    scene3d: {
      palette: 'palette02',
      terrain: { type: 'procedural', seed: 20270102, size: 60, walls: true },
      bounds: { min: [-30, -9, -30], max: [30, 20, 30] },
      bubbles: [],
      spawnPoints: [],
      flocks: [
        { size: 5, center: [-12, 6, 8] },
        { size: 6, center: [12, 6, -8] },
      ],
    },
  });
  expect(daily.entities.length).toBe(1);
  // toMatchObject overlooks surplus fields, so the dropped props need a check of their own.
  expect(daily.scene3d?.props).toBeUndefined();
  expect(level).toEqual(before);
});

test('nobody begins in a rock', () => {
  // A pillar stands in its middle.
  const { scene3d, start } = dailyLevel(level, '20270212');
  const sea = new TerrainWorld({ ...scene3d }, { lambert: true });
  const [x, y, z] = start.pos;
  // Shows that this day does have a pillar in the middle, rising above the start height of 6;
  // otherwise the next check would prove nothing about moving aside.
  expect(sea.groundBelow(0, 40, 0)).toBeGreaterThan(y);
  expect(sea.groundBelow(x, 40, z)).toBeLessThan(y - 1);
});

test('a level without a sea is played as it is', () => {
  // Without scene3d only the id changes: start, light and lanternfish all stay.
  const { scene3d: _, ...dry } = level;
  expect(dailyLevel(dry, '20270102')).toEqual({ ...dry, id: '__daily' });
});
