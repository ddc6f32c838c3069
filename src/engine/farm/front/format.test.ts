/*
 * Compares written numbers, durations, clock times and line breaks with tables of expected texts.
 * The language set by writeNumbersIn holds for the whole module, so the number cases, which expect
 * the Brazilian dots, have to run before the clock cases.
 */
import { expect, test } from 'vitest';
import { formatClock, formatNumber, formatSecs, keepWhole, writeNumbersIn } from './format';

test.each([
  [999.9, '999'],
  [1000.5, '1.000'],
  [1_200_000, '1.200.000'],
])('%d is written %s', (value, text) => {
  expect(formatNumber(value)).toBe(text);
});

// 59.2 is rounded up to 60 before the form is chosen, so it reads 1:00 and not 60s. Minutes are
// never split into hours.
test.each([
  [-3, '0s'],
  [0.2, '1s'],
  [45, '45s'],
  [59.2, '1:00'],
  [125, '2:05'],
  [3600, '60:00'],
])('%d seconds are written %s', (seconds, text) => {
  expect(formatSecs(seconds)).toBe(text);
});

test.each([
  ['Serraria pronta! 🪵×2 → 🪚 tábua', ['Serraria', 'pronta!', '🪵×2→🪚', 'tábua']],
  ['🥣 + 🥚 → 🍞', ['🥣+🥚→🍞']],
  ['vale 30 🪙 · faltam 🪵 4 🪨 12', ['vale', '30🪙', '·', 'faltam', '🪵4', '🪨12']],
])('the lines of "%s" may only end between its words and amounts', (text, parts) => {
  const whole = keepWhole(text);
  expect(whole.split(' ').map(part => part.replace(/[\u00a0\u2060]/g, ''))).toEqual(parts);
  // Without a joiner a line may end behind any icon.
  expect(whole).not.toMatch(/\p{Extended_Pictographic}[×\d]/u);
});

test.each([
  ['en', ['12:05 AM', '7:05 PM']],
  ['pt-BR', ['00:05', '19:05']],
])('the clock in %s', (language, times) => {
  writeNumbersIn(language);
  // The space before AM or PM may be a special one, so it is made plain before comparing.
  expect([5, 19 * 60 + 5].map(minutes => formatClock(minutes).replace(/\s/, ' '))).toEqual(times);
});
