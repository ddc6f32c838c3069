/*
 * Checks how two copies of one farm are ranked by the devices they were played on, and by score
 * where that doesn't settle it, and how markPlayed keeps that record.
 */
import { expect, test } from 'vitest';
import { isNewerCopy, markPlayed } from './newerCopy';
import { type FarmState, newFarmState } from './state';

/** A copy that was played on these devices, each until then, and has sold so much. */
function copy(playedOn: Record<string, number> | undefined, sold = 0): FarmState {
  const farm = newFarmState();
  return { ...farm, playedOn, stats: { ...farm.stats, sold } };
}

// In the first case { a: 5, b: 1 } covers { a: 4 } and wins in spite of 9 sales against none. With
// { a: 4, b: 2 } and { a: 5, b: 1 } neither covers the other, so the score decides, and a tie goes
// to the stored copy.
test.each([
  ['was made out of it', copy({ a: 5, b: 1 }), copy({ a: 4 }, 9), true],
  ['is what it was made out of', copy({ a: 4 }, 9), copy({ a: 5, b: 1 }), false],
  ['is the same', copy({ a: 4 }), copy({ a: 4 }), false],
  ['was played apart from it, and further', copy({ a: 4, b: 2 }, 1), copy({ a: 5, b: 1 }), true],
  ['was played apart from it, and less far', copy({ a: 4, b: 2 }), copy({ a: 5, b: 1 }, 1), false],
  ['comes from before copies told it, and is as far', copy(undefined), copy({ a: 5 }), true],
])('a copy that %s', (_, stored, own, newer) => {
  expect(isNewerCopy(stored, own)).toBe(newer);
});

test('a clock that is set back makes no copy older, and the list of devices stays short', () => {
  const farm = copy(undefined);
  markPlayed(farm, 'a', 900);
  const before = structuredClone(farm);
  // The clock says 100, but the entry becomes 901, one more than before, so the earlier copy stays
  // the older one.
  markPlayed(farm, 'a', 100);
  expect(isNewerCopy(before, farm)).toBe(false);
  for (let device = 0; device < 20; device++) markPlayed(farm, `d${device}`, 1000 + device);
  // Seven of the latest other devices are kept, newest first, and the one playing now is put last.
  expect(Object.keys(farm.playedOn ?? {})).toEqual(['d18', 'd17', 'd16', 'd15', 'd14', 'd13', 'd12', 'd19']);
});
