/*
 * Checks the choice of the daily puzzle, the booking of streaks, the reading of damaged storage
 * and the order of puzzles. Days and lists are passed in, so no result depends on the real clock
 * or on the game's own puzzles.
 */
import { beforeEach, expect, test } from 'vitest';
import { removeStored, saveStored } from '../../base/stored';
import {
  bookDaily,
  currentStreak,
  dailyPuzzle,
  dailyRecord,
  nextPuzzle,
  type Puzzle,
  solvedPuzzles,
} from './puzzleList';

const dailyKey = 'puzzles.daily';

const puzzleOf = (id: string, mate: 1 | 2): Puzzle => ({ id, mate, fen: '', key: '' });
const [a, b, c] = ['a', 'b', 'c'].map(id => puzzleOf(id, 2)) as [Puzzle, Puzzle, Puzzle];
const list = [puzzleOf('x', 1), a, b, c];

// Streaks are kept in storage and would otherwise carry over from one test to the next.
beforeEach(() => {
  removeStored(dailyKey);
});

test('Everybody has the same puzzle from midnight to midnight in Greenwich', () => {
  // The mate in one is passed over while there are longer ones, which leaves three: day 0 gives a,
  // day 1 gives b, and day 3 is back at a.
  const at = (time: string) => dailyPuzzle(Date.parse(time), list)?.id;
  expect(['1970-01-01T00:00Z', '1970-01-02T00:00Z', '1970-01-02T23:59Z', '1970-01-04T00:00Z'].map(at)).toEqual([
    'a',
    'b',
    'b',
    'a',
  ]);
  // With nothing but a mate in one, that one is taken.
  expect(dailyPuzzle(0, list.slice(0, 1))?.id).toBe('x');
  expect(dailyPuzzle(0, [])).toBe(undefined);
});

test('A streak grows day by day, and ends with a day without', () => {
  const solve = (day: string) => bookDaily(Date.parse(day)).streak;
  const shown = (day: string) => currentStreak(dailyRecord(), Date.parse(day));
  // Booking the same day twice leaves the streak at 3.
  expect(['2027-01-30', '2027-01-31', '2027-02-01', '2027-02-01'].map(solve)).toEqual([1, 2, 3, 3]);
  // The day after the last solution still shows 3, as it can yet be continued; a day later it is
  // 0.
  expect(['2027-02-01', '2027-02-02', '2027-02-03'].map(shown)).toEqual([3, 3, 0]);
  expect(solve('2027-02-03')).toBe(1);
  expect(dailyRecord().best).toBe(3);
  // Yesterday's puzzle was still open in another tab.
  expect(['2027-02-04', '2027-02-03', '2027-02-05'].map(solve)).toEqual([2, 2, 3]);
});

test('A clock that was ahead stops nobody once it is right', () => {
  bookDaily(Date.parse('2035-05-05'));
  expect(currentStreak(dailyRecord(), Date.parse('2027-01-02'))).toBe(0);
  // A last day far ahead must not be taken for a late booking like yesterday's: the streak starts
  // anew at 1.
  expect(['2027-01-02', '2027-01-03'].map(day => bookDaily(Date.parse(day)).streak)).toEqual([1, 2]);
});

test('What is stored may be broken', () => {
  saveStored(dailyKey, { last: 7, streak: '<b>', best: -2 });
  expect(dailyRecord()).toEqual({ last: '', streak: 0, best: 0 });
  saveStored('puzzles.solved', ['a', 3, null]);
  expect(solvedPuzzles()).toEqual(['a']);
});

test.each([
  ['a', 'ab', 'c'],
  ['c', 'bc', 'a'],
  ['a', 'abc', 'b'],
  ['c', 'abc', 'a'],
])('After %s, with %s solved, comes %s', (id, solved, next) => {
  // Solved puzzles are skipped, and the search wraps round at the end. If all are solved, the next
  // in order comes.
  expect(nextPuzzle(puzzleOf(id, 2), list, [...solved])?.id).toBe(next);
});
