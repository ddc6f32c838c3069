/*
 * Feeds readSave broken records and checks that usable fields survive while the others get
 * defaults.
 */
import { expect, test } from 'vitest';
import { readSave } from './save';

test('a damaged field falls back alone', () => {
  const stored = {
    stars: { 'add:1': 3, 'add:2': 9, 'sub:1': 'many', 'merge:mix': 0 },
    rounds: -4,
    mascot: 7,
    sound: 'yes',
    skills: { add: { tier: 99, run: 2, miss: null, max: 1 }, sub: null, toString: { tier: 1 } },
    manual: { add: 40, mul: 0, div: Number.NaN },
    mergeOp: 'count',
    best: 12,
  };
  // Tier 99 is clamped to 6, and max is raised from 1 to match it. Zero stars and names that are
  // no operation, such as toString, vanish.
  expect(readSave(stored, 'owl')).toEqual({
    stars: { 'add:1': 3, 'add:2': 3 },
    rounds: 0,
    mascot: 'owl',
    sound: true,
    skills: { add: { tier: 6, run: 2, miss: 0, max: 6 } },
    manual: { add: 6 },
    mergeOp: 'mix',
    best: 12,
  });
});

test.each([null, 'text', 5, []])('%o is a new child', stored => {
  expect(readSave(stored, 'owl')).toMatchObject({ stars: {}, rounds: 0, mascot: 'owl', sound: true, skills: {} });
});
