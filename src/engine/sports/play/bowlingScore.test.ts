/*
 * Feeds lists of frames to the scoring functions and compares the running totals, the written
 * marks and the last total that can be told, one table row at a time.
 */
import { expect, test } from 'vitest';
import { bowlingCard, bowlingMarks, bowlingTotal } from './bowlingScore';

const strikes = (count: number): number[][] => Array.from({ length: count }, () => [10]);

// The fifth row, step by step: 6 + 4 + 0 gives 10, then 0 + 10 + 10 brings it to 30, and the last
// frame adds just its own 10.
test.each([
  // frames to play, what was bowled, the running totals, the marks
  [10, [...strikes(9), [10, 10, 10]], [30, 60, 90, 120, 150, 180, 210, 240, 270, 300], 'X|X|X|X|X|X|X|X|X|X X X'],
  [3, [...strikes(2), [10, 10, 10]], [30, 60, 90], 'X|X|X X X'],
  [3, [[10], [3]], [undefined, undefined], 'X|3'],
  [3, [[10], [3, 4]], [17, 24], 'X|3 4'],
  [3, [[6, 4], [0, 10], [10]], [10, 30, 40], '6 /|− /|X'],
  [
    3,
    [
      [9, 0],
      [6, 4],
      [10, 5, 5],
    ],
    [9, 29, 49],
    '9 −|6 /|X 5 /',
  ],
  [
    3,
    [
      [0, 0],
      [1, 2],
      [3, 7, 10],
    ],
    [0, 3, 23],
    '− −|1 2|3 / X',
  ],
  [3, [[5, 5]], [undefined], '5 /'],
])('in %i frames, %j counts %j', (count, frames, card, marks) => {
  expect(bowlingCard(frames, count)).toEqual(card);
  expect(bowlingMarks(frames).join('|')).toBe(marks);
  expect(bowlingTotal(frames, count)).toBe(card.findLast(total => total !== undefined) ?? 0);
});
