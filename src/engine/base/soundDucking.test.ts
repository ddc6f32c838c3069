/*
 * Drives one Ducker through overlapping ducks on fake timers, logging `left` at each callback and
 * checking the latest entry.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Ducker } from './soundDucking';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('the music goes down at once, stays for the deepest that lasts, and comes back slowly', () => {
  const heard: number[] = [];
  const ducker = new Ducker(() => heard.push(ducker.left));
  const after = (ms: number): number => {
    vi.advanceTimersByTime(ms);
    // NaN fails the comparisons below, so a callback that never came cannot pass.
    return heard.at(-1) ?? Number.NaN;
  };

  ducker.duck('film');
  expect(after(40)).toBeGreaterThan(0.7);
  expect(after(60)).toBe(0.6);
  ducker.duck('death', 1);
  expect(after(100)).toBe(0.4);
  // The film goes on below it.
  expect(after(1600)).toBe(0.6);
  ducker.duck('film', 0);
  // Halfway from 0.6 back to 1.
  expect(after(300)).toBeCloseTo(0.8, 1);
  expect(after(330)).toBe(1);

  // Once back at 1, a further minute must bring no callbacks.
  const changes = heard.length;
  after(60_000);
  expect(heard).toHaveLength(changes);
});
