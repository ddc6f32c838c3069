/*
 * Tables of worked sums for the time away: which greeting it earns, what helpers and visitors
 * bring in, and what the letter says.
 */
import { expect, test } from 'vitest';
import { helperEarnings, visitorEarnings, welcomeAfter, welcomeLines } from './offlineRules';

const hour = 3600;

// Both limits belong to the lesser greeting: exactly 20 s is still none, exactly 300 s still a
// line. NaN fails every comparison and so ends as none.
test.each([
  [-5, 'none'],
  [10, 'none'],
  [20, 'none'],
  [60, 'line'],
  [300, 'line'],
  [301, 'letter'],
  [Number.NaN, 'none'],
])('who was away %d s gets the greeting "%s"', (away, greeting) => {
  expect(welcomeAfter(away)).toBe(greeting);
});

// Halves are rounded down, 30.5 to 30, and ten hours pay no more than eight: 28,800 s * 3 * 0.5.
test.each([
  [60, 2, 60],
  [61, 1, 30],
  [60, 0, 0],
  [8 * hour, 3, 43_200],
  [10 * hour, 3, 43_200],
])('in %d s %d helpers earn %d coins', (away, helpers, coins) => {
  expect(helperEarnings(away, helpers)).toBe(coins);
});

// Half the roads paved adds half: 1 h * 1 star * 600 * 1.5 = 900.
test.each([
  [10 * hour, 2, 0, 9600],
  [hour, 1, 0.5, 900],
  [5 * hour, 0, 1, 0],
])('in %d s visitors pay to a park with %d stars and %d of its roads paved %d coins', (away, stars, paved, coins) => {
  expect(visitorEarnings(away, stars, paved)).toBe(coins);
});

test('the letter tells the time, the coins, and from eight hours on where the count ends', () => {
  const short = welcomeLines(25 * 60, '');
  // With no earnings only the opening line and the one about the harvest remain.
  expect(short).toHaveLength(2);
  expect(short[0]).toContain('fora 25min');
  const long = welcomeLines(9 * hour + 120, '14.400', '9.600');
  expect(long[0]).toContain('fora 9h 2min');
  expect(long[1]).toContain('+14.400 🪙');
  expect(long[2]).toContain('Visitantes pagaram <b>+9.600 🪙');
  expect(long.at(-1)).toContain('8 horas');
});
