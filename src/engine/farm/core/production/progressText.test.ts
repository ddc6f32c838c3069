/*
 * Holds the words a tapped producer gives against a table, one row a case: time left is cycle
 * minus t, rounded up, a halted factory names what it lacks, and undefined means that it says
 * nothing.
 */
import { expect, test } from 'vitest';
import type { Producer } from './producers';
import { progressText } from './progressText';

/**
 * With 1 leite and 1 ovo in hand, only 1 leite is missing, and the egg goes unnamed.
 */
const recipe = { in: { leite: 2, ovo: 1 }, out: 'queijo', cycle: 18 };

test.each<[string, Partial<Producer>, string | undefined]>([
  ['a hen house at work', { kind: 'build', good: 'ovo', cycle: 10, t: 2.5 }, '⏳ 🥚 pronto em 8s'],
  [
    'a factory at work',
    { kind: 'proc', good: 'queijo', cycle: 18, t: 1, running: true, recipe },
    '⏳ 🧀 pronto em 17s',
  ],
  [
    'a factory that waits for goods',
    { kind: 'proc', good: 'queijo', cycle: 18, t: 0, running: false, recipe, have: { leite: 1, ovo: 1 } },
    '🧀 falta 🥛 1',
  ],
  ['a watered bed', { kind: 'bed', good: 'milho', cycle: 24, t: 4, wet: true }, '⏳ 🌽 pronto em 20s'],
  ['a dry bed', { kind: 'bed', good: 'milho', cycle: 24, t: 4, wet: false }, undefined],
  ['an egg that is there', { kind: 'build', good: 'ovo', cycle: 10, t: 10 }, undefined],
])('%s', (_, producer, text) => {
  expect(progressText(producer as Producer)).toBe(text);
});
