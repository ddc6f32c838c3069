/*
 * Checks how energy is shared out, through the results that `powerGridPass` leaves in `powered`
 * and `powerGrid`. Each test fills the shared farm state, runs a pass and reads both. The state
 * lives in modules, so it is emptied before each test.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { buildingObjects } from '../building/buildingObjects';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { powered, powerGrid, powerGridPass } from './power';
import { type Producer, producers } from './producers';

beforeEach(() => {
  setFarmState(newFarmState());
  buildingObjects.clear();
  producers.length = 0;
});

/** Buildings by spot, such as `solar` or `gerador 3`. */
function build(buildings: Record<string, string>): void {
  for (const [id, building] of Object.entries(buildings)) {
    const [key = '', level] = building.split(' ');
    farmState.built[id] = key;
    if (level) farmState.lvl[id] = Number(level);
    // An empty group is enough, but without one the building counts as unfinished and the grid
    // skips it.
    buildingObjects.set(id, new Group());
  }
}

function addFactories(count: number): void {
  for (let i = 0; i < count; i++) producers.push({ kind: 'proc' } as Producer);
}

test('who was built first gets the energy, and small machines come last', () => {
  build({ s: 'solar', a: 'bomba', b: 'bomba', c: 'bomba' });
  farmState.mini = { '10_10': 'aspersor', '20_20': 'boia' };
  // The grid's timer outlives a test; a step of 1 exceeds its pause of 0.5, so each call shares
  // out anew.
  powerGridPass(1);
  expect([...powered]).toEqual(['a', 'b']);
  expect(powerGrid).toMatchObject({ powerSupply: 2, powerUsed: 4 });

  farmState.damaged.a = true;
  powerGridPass(1);
  expect([...powered]).toEqual(['b', 'c']);
  // A damaged pump gets nothing, yet its demand still counts.
  expect(powerGrid.powerUsed).toBe(4);

  farmState.building.c = { type: 'bomba', end: 0 };
  powerGridPass(1);
  expect([...powered]).toEqual(['b', 'mini:10_10']);
});

// Three factories share 72, which caps the bonus at a half; four share 2, so 1 + 0.5 × 2/4 = 1.25.
test.each([
  ['gerador 3', 3, 72, 1.5],
  ['solar', 4, 2, 1.25],
  ['solar', 0, 2, 1],
  ['poco', 3, 0, 1],
])('%s and %i factories: supply %i, speed %f', (building, factories, supply, speed) => {
  build({ a: building });
  addFactories(factories);
  powerGridPass(1);
  expect(powerGrid).toMatchObject({ powerSupply: supply, factorySpeed: speed });
});

test('three plazas give all that plazas can give', () => {
  build({ a: 'praca', b: 'praca' });
  powerGridPass(1);
  expect(powerGrid.plazaBonus).toBeCloseTo(0.2);
  // Adds to the two already standing: four would give 0.4, capped at 0.3.
  build({ c: 'praca', d: 'praca' });
  powerGridPass(1);
  expect(powerGrid.plazaBonus).toBeCloseTo(0.3);
});
