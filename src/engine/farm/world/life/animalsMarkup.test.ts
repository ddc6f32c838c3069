/*
 * Runs the builders with small arrays and compares the strings they return, so no page is needed.
 * A cow is given as the number of its tier, and which tier can merge comes from the real rule,
 * `cowTierToMerge`.
 */
import { expect, test } from 'vitest';
import { cowTierToMerge } from '../../core/building/mergeRules';
import { familiesMarkup, penTagMarkup, petsMarkup } from './animalsMarkup';

/**
 * Pips turn into dots before the other tags go; the other way round they would vanish with the
 * rest.
 */
const textOf = (markup: string): string =>
  markup.replace(/<i class="pip( on)?"><\/i>/g, (_, on) => (on ? '●' : '○')).replace(/<.*?>/g, '');

test.each([
  [[], '🐄 0 vacas · 🐾'],
  [[3], '🐄 1 vaca · 🐾'],
  [[0, 1, 1], '🐄 Comum ●○○ → Malhada'],
  [[3, 2, 2], '🐄 Dourada ●●○ → Arco-íris'],
  [[0, 1, 1, 1], '✨ Juntar 3 Malhada ●●● → Dourada'],
])('the pen of the cows %j says "%s"', (cows, text) => {
  expect(textOf(penTagMarkup(cows, cowTierToMerge(cows)))).toBe(text);
});

test('the sheet offers to merge only cows, and counts only them', () => {
  // Three cows of tier 1 and one of tier 0 give the counts 1 and 3.
  const markup = familiesMarkup([1, 1, 1, 0], 1);
  expect(markup.match(/<button.*?<\/button>/g)).toEqual([
    '<button class="mg" data-m="1">✨ Juntar 3 Malhada → Dourada</button>',
  ]);
  expect(markup.match(/<b>\d+<\/b>/g)).toEqual(['<b>1</b>', '<b>3</b>']);
  expect(markup.match(/class="an lock"/g)).toHaveLength(3);
  expect(markup).toContain('construa um chiqueiro');
  expect(familiesMarkup([], undefined, ['chiqueiro'])).not.toContain('construa um chiqueiro');
});

test('of the pets one can go with the farmer, and a horse never does', () => {
  // The unknown kind gets no row, and the cat and the dog keep their places 1 and 2.
  const markup = petsMarkup(['cavalo', 'gato', 'cao', 'unknown'], 2, 0);
  expect(markup.match(/<button.*?<\/button>/g)?.map(textOf)).toEqual(['Acompanhar', '✅ Junto']);
  expect(markup.match(/data-i="\d"/g)).toEqual(['data-i="1"', 'data-i="2"']);
  expect(textOf(markup)).toContain('Cavalo · montariavocê está montado');
  expect(textOf(petsMarkup([], -1, null))).toContain('🐕 🥚/🍞 · 🐈 🥛/🧀 · 🐴 🍎/🍊');
});
