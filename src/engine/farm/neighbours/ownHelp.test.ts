/*
 * Checks how a gift noted in this browser is added to a farm's wish, and when the farm's own copy
 * counts instead.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openFakePage } from '../core/save/fakePage';
import { noteHelp, withHelp } from './ownHelp';

const minute = 60_000;
const given = 1_000_000_000;

beforeEach(() => {
  openFakePage();
  // The clock stands still while the gift is noted, so its time is exactly `given`; the total kept
  // is 12 + 6 = 18.
  vi.useFakeTimers({ now: given });
  noteHelp('c:ze', { r: 'madeira', n: 30, got: 12 }, 6);
  vi.useRealTimers();
});

test.each([
  ['was written down before', 'madeira', 12, given - minute, 18],
  ['has just been written by its player, who has not booked it', 'madeira', 12, given + minute, 18],
  ['has booked it, and another one', 'madeira', 20, given + minute, 20],
  ['wishes for the same anew', 'madeira', 0, given + 60 * minute, 0],
  ['wishes for something else', 'pedra', 1, given - minute, 1],
])('a gift is added to the wish of a farm that %s', (_, r, got, copiedAt, shown) => {
  expect(withHelp('c:ze', { r, n: 30, got }, copiedAt).got).toBe(shown);
});

test('two gifts count together, and only for their farm', () => {
  const wish = { r: 'madeira', n: 30, got: 12 };
  // The second gift builds on the 18 already shown: 18 + 10 = 28.
  noteHelp('c:ze', withHelp('c:ze', wish, given), 10);
  expect([withHelp('c:ze', wish, given).got, withHelp('c:bia', wish, given).got]).toEqual([28, 12]);
});
