/*
 * Holds the farm that fullFarm builds against the catalogue, the loading of saves and the
 * capacities that the game computes.
 */
import { findMergeTriples } from '@farm/core/building/mergeable';
import { buildingCatalog, miniKinds } from '@farm/core/catalog/buildings';
import { houseCapacity, teamSize } from '@farm/core/ground/houses';
import { adoptState } from '@farm/core/save/adoptState';
import { penCapacity } from '@farm/world/life/pens';
import { expect, test } from 'vitest';
import { fullFarm } from './fullFarm';

test('the full farm has everything once, room for all who live there, and is a save that can be played', () => {
  const farm = fullFarm();
  const built = new Set([...Object.values(farm.built), ...Object.values(farm.mini ?? {})]);
  expect([...built].sort()).toEqual(Object.keys(buildingCatalog).sort());
  // Small machines belong in farm.mini, so none may take a building's spot.
  expect([...miniKinds].filter(kind => Object.values(farm.built).includes(kind))).toEqual([]);
  // Goes through JSON and back, and must come out of adoptState unchanged.
  expect(adoptState(JSON.parse(JSON.stringify(farm)))).toEqual(farm);
  // These calls take no farm: fullFarm has made its own the current one with setFarmState.
  expect(houseCapacity()).toBeGreaterThanOrEqual(teamSize());
  expect(penCapacity()).toBeGreaterThanOrEqual(farm.cows.length);
  expect(findMergeTriples().map(({ type }) => type)).toEqual(
    expect.arrayContaining(['galinheiro', 'moinho', 'serraria']),
  );
});
