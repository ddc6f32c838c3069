import { expect, test } from 'vitest';
import { adoptState } from '../src/engine/farm/core/adoptState';
import { findMergeTriples } from '../src/engine/farm/core/build/merging';
import { buildingCatalog, miniKinds } from '../src/engine/farm/core/catalog/buildings';
import { houseCapacity, teamSize } from '../src/engine/farm/core/ground/houses';
import { penCapacity } from '../src/engine/farm/world/life/livestock';
import { fullFarm } from './fullFarm';

test('the full farm has everything once, room for all who live there, and is a save that can be played', () => {
  const farm = fullFarm();
  const built = new Set([...Object.values(farm.built), ...Object.values(farm.mini ?? {})]);
  expect([...built].sort()).toEqual(Object.keys(buildingCatalog).sort());
  expect([...miniKinds].filter(kind => Object.values(farm.built).includes(kind))).toEqual([]);
  expect(adoptState(JSON.parse(JSON.stringify(farm)))).toEqual(farm);
  expect(houseCapacity()).toBeGreaterThanOrEqual(teamSize());
  expect(penCapacity()).toBeGreaterThanOrEqual(farm.cows.length);
  expect(findMergeTriples().map(({ type }) => type)).toEqual(
    expect.arrayContaining(['galinheiro', 'moinho', 'serraria']),
  );
});
