/*
 * Pins down the rules for hordes: their size, the time they wait for, their turn and who invites
 * himself. The functions read the shared farm state and the list of producers, so both are emptied
 * before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Producer, producers } from '../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import type { HordeKey } from './activeHorde';
import { comesNow, countFoes, invitedKind, kindInTurn } from './hordeKinds';

beforeEach(() => {
  setFarmState(newFarmState());
  producers.length = 0;
});

// The count is first + more × won + the whole part of wanted / things. For zombies with 1 won and
// 6 buildings that is 6 + 3 + 2 = 11; the sea has no `things`, so its 99 add nothing: 5 + 2 × 4 =
// 13.
test.each<[HordeKey, won: number, things: number, count: number]>([
  ['zumbi', 0, 5, 7],
  ['zumbi', 1, 6, 11],
  ['praga', 2, 7, 17],
  ['bichos', 0, 12, 8],
  ['bichos', 3, 5, 15],
  ['mar', 4, 99, 13],
])('%s: after %i that were won, with %i things to go for, %i come', (type, won, things, count) => {
  Object.assign(farmState, { hordes: won, pestsDone: won, seaHordes: won, beastsDone: won });
  for (let i = 0; i < things; i++) {
    farmState.built[`s${i}`] = 'torre';
    if (type !== 'zumbi') producers.push({ kind: 'bed' } as Producer);
  }
  expect(countFoes(type)).toBe(count);
});

// Between 0.4 and 0.5 neither side comes: night needs more than 0.5, day at most 0.4.
test('each kind waits for its time of the day, and the sea for none', () => {
  const nights = [0, 0.4, 0.5, 0.6, 1];
  const coming = (type: HordeKey): number[] => nights.filter(night => comesNow(type, night));
  expect(coming('zumbi')).toEqual([0.6, 1]);
  expect(coming('praga')).toEqual([0.6, 1]);
  expect(coming('bichos')).toEqual([0, 0.4]);
  expect(coming('mar')).toEqual(nights);
});

test('the kinds come in turn, those of the sea only where the farm has some', () => {
  const turns = (hasSea: boolean): string[] => [0, 1, 2, 3, 4].map(turn => kindInTurn(turn, hasSea));
  expect(turns(true)).toEqual(['zumbi', 'praga', 'mar', 'bichos', 'zumbi']);
  expect(turns(false)).toEqual(['zumbi', 'praga', 'bichos', 'zumbi', 'praga']);
});

// The sea is tried first, with a chance below 0.3; at 0.9 it falls through to the hour's own kind.
test.each([
  [0, false, 0.1, 'bichos'],
  [0, true, 0.1, 'mar'],
  [0, true, 0.9, 'bichos'],
  [1, false, 0.5, 'zumbi'],
  [1, false, 0.7, 'praga'],
])('at night %d, with sea %s, chance %d invites %s', (night, hasSea, chance, type) => {
  expect(invitedKind(night, hasSea, () => chance)).toBe(type);
});
