/*
 * Checks shared helpers by exact results, the key's prefix against the game's own record.
 */
import { expect, test } from 'vitest';
import { cameraEase, formatTime } from './common';
import { storageKey } from './config';

// Seconds are cut, not rounded, and minutes run past 60 without hours.
test.each([
  [0, '0:00'],
  [59.99, '0:59'],
  [83.7, '1:23'],
  [7265, '121:05'],
])('formatTime writes %d seconds as %s', (seconds, written) => {
  expect(formatTime(seconds)).toBe(written);
});

test('cameraEase is slow at both ends and meets in the middle', () => {
  expect([0, 0.25, 0.5, 0.75, 1].map(cameraEase)).toEqual([0, 0.125, 0.5, 0.875, 1]);
});

test('storage keys carry the id of the game', () => {
  expect(storageKey('controls')).toBe('pomarel.controls');
});
