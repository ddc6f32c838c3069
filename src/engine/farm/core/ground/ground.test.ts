import { beforeEach, expect, test } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { checkLayout } from './checkLayout';
import { addFootprint, footprints, groundVersion, hitsFootprint, markSpot, removeFootprints } from './footprints';
import { crewCount, farmHouses, houseCapacity, houseOf, teamSize } from './houses';
import { buildStartRoads, roads, roadTileKey } from './roads';

beforeEach(() => setFarmState(newFarmState()));

test('two roads cross the start zone', () => {
  buildStartRoads();
  expect(roads.map(roadTileKey)).toEqual(['0_0_h', '0_0_v']);
  expect(roadTileKey({ x: -3.35, z: 20.04, w: 1.6, d: 12 })).toBe('-33_200_v');
});

test('solid things block the way until they are gone', () => {
  addFootprint(-4, 8, 2, 3, 'Casa sw1', true, { spot: 'sw1' });
  addFootprint(6, 6, 2, 2, 'canteiros');
  const version = groundVersion;
  const ahead = [1.17, 1.19].map(away => hitsFootprint(-4 + away, 8));
  expect(ahead).toEqual([true, false]);
  expect([hitsFootprint(-4, 8 - 2.1, 0.75), hitsFootprint(-4, 8 - 2.1), hitsFootprint(6, 6)]).toEqual([
    true,
    false,
    false,
  ]);
  removeFootprints(({ spot }) => spot === 'sw1');
  expect(hitsFootprint(-4, 8)).toBe(false);
  expect(footprints.map(footprint => footprint.tag)).toEqual(['canteiros']);
  expect(groundVersion).toBeGreaterThan(version);
});

test('the layout check tells what stands on a road or in each other, but lets spots be built on', () => {
  addFootprint(6, 6, 1, 1, 'poço', true);
  markSpot({ id: 'se2', x: 6, z: 6 });
  markSpot({ id: 'x', x: 9, z: 0.5 });
  expect(checkLayout()).toEqual(['marcação x encosta na rua', 'canteiros × poço']);
});

test('finished houses give beds by their level, and helpers move in by turns', () => {
  expect(houseCapacity()).toBe(3);
  farmState.built = { sw1: 'casa', sw2: 'casa', sw3: 'poco' };
  farmState.lvl = { sw2: 2 };
  farmState.building = { sw4: { type: 'casa', end: 0 } };
  expect(farmHouses().map(({ id, cap }) => [id, cap])).toEqual([
    ['casa0', 3],
    ['sw1', 3],
    ['sw2', 5],
  ]);
  const homes = Array.from({ length: 13 }, (_, number) => houseOf(number).id);
  expect(homes.slice(0, 4)).toEqual(['casa0', 'sw1', 'sw2', 'casa0']);
  expect(homes.slice(9)).toEqual(['sw2', 'sw2', 'casa0', 'sw1']);
});

test('everybody who comes with a building needs a bed too', () => {
  farmState.helpers = 2;
  farmState.hireQ = [1];
  farmState.choice = { sw1: 'limpeza', sw2: 'casa' };
  farmState.built = { sw1: 'limpeza', sw3: 'caminhaolixo', sw4: 'caminhaolixo' };
  farmState.lixoOwn = { sw3: 1, sw5: 1 };
  expect([crewCount(), teamSize()]).toEqual([2, 5]);
});
