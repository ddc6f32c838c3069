/*
 * Checks, through one storage key, that missing or unreadable text reads as 0 and that raising to
 * 1 after 2 keeps 2; the steps build on each other.
 */
import { expect, test } from 'vitest';
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { levelReached, raiseLevelReached } from './levelReached';

const { storage } = platformBridge;
const key = storageKey('progress');

test('the level reached only grows, and unreadable text counts as none', () => {
  expect(levelReached()).toBe(0);
  storage.setItem(key, 'abc');
  expect(levelReached()).toBe(0);
  raiseLevelReached(2);
  raiseLevelReached(1);
  expect(storage.getItem(key)).toBe('2');
  expect(levelReached()).toBe(2);
});
