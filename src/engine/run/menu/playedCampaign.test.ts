/*
 * Asks regionOfDoor for four level ids in one small hub and compares the region's name, or
 * undefined where no door or no region fits.
 */
import { expect, test } from 'vitest';
import type { LevelDef } from '../../level/definition';
import { regionOfDoor } from './playedCampaign';

const hub: LevelDef = {
  id: 'mundo',
  name: 'Mundo',
  start: { pos: [0, 1, 0], view: 0 },
  requiredCrystals: [],
  blocks: [],
  entities: [
    { type: 'sign', pos: [50, 1, 0], level: 'gruta' },
    { type: 'door', pos: [5, 4, 5], level: 'gruta' },
    { type: 'door', pos: [5, 5, 5], level: 'torre' },
    { type: 'door', pos: [12, 1, 5], level: 'praia' },
  ],
  regions: [
    { name: 'quebrada' },
    { name: 'Floresta', from: [10, 3, 0], to: [0, 0, 10] },
    { name: 'Mundo todo', from: [-9, -9, -9], to: [10, 9, 10] },
  ],
};

test.each([
  ['a block above its region', 'gruta', 'Floresta'],
  ['two blocks above it, in the next one', 'torre', 'Mundo todo'],
  ['outside of all', 'praia', undefined],
  ['nowhere', 'vale', undefined],
])('a door %s', (_where, level, region) => {
  expect(regionOfDoor(hub, level)).toBe(region);
});
