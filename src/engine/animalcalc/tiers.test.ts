/*
 * Checks the rules that move a child between tiers, with answers written as strings of + and -
 * that are fed to updateSkill one sign at a time, so that an expected skill is the state after the
 * last sign.
 */
import { expect, test } from 'vitest';
import { type CalcSkill, clampTier, newSkill, starsForMistakes, stepLevel, updateSkill } from './tiers';

test('anything becomes a tier from 1 to 6', () => {
  // 0.4 rounds to 0, and 0 and NaN are falsy, so `|| 1` catches all three; infinity is cut to 6.
  const wild = [0.4, 0, Number.NaN, -3, 2.6, 9, Number.POSITIVE_INFINITY];
  expect(wild.map(clampTier)).toEqual([1, 1, 1, 1, 3, 6, 6]);
});

/** Answers, each right at the first try (+) or not (-). */
function after(answers: string, skill: CalcSkill): CalcSkill {
  return [...answers].reduce((before, answer) => updateSkill(before, answer === '+').skill, skill);
}

// A miss empties the run, so six right answers around one miss don't raise the tier. At tier 1
// nothing can fall, and miss counts on to 4.
test.each([
  ['+++', 1, { tier: 1, run: 3, miss: 0, max: 1 }],
  ['++++', 1, { tier: 2, run: 0, miss: 0, max: 2 }],
  ['+++-+++', 1, { tier: 1, run: 3, miss: 0, max: 1 }],
  ['--+--', 3, { tier: 3, run: 0, miss: 2, max: 3 }],
  ['---', 3, { tier: 2, run: 0, miss: 0, max: 3 }],
  ['----', 1, { tier: 1, run: 0, miss: 4, max: 1 }],
  ['+++++', 6, { tier: 6, run: 5, miss: 0, max: 6 }],
])('answers %s from tier %i lead to %o', (answers, tier, skill) => {
  expect(after(answers, newSkill(tier))).toEqual(skill);
});

test.each([
  // automatic tier, highest, chosen → one down, one up
  [3, 5, 0, 2, 4],
  [1, 1, 0, 1, 0],
  [5, 5, 0, 4, 0],
  [3, 5, 1, 1, 2],
  [3, 5, 5, 4, 0],
])('at tier %i of %i with %i chosen, the arrows choose %i and %i', (tier, max, manual, down, up) => {
  const skill = { tier, max, run: 0, miss: 0 };
  expect([stepLevel(skill, manual, 'down'), stepLevel(skill, manual, 'up')]).toEqual([down, up]);
});

test('a finished round earns one to three stars', () => {
  expect([0, 1, 2, 3, 4, 40].map(starsForMistakes)).toEqual([3, 3, 2, 2, 1, 1]);
});
