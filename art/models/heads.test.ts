/*
 * Measures every head that `headFor` can build and gathers the names of misfits, so that one run
 * shows them all.
 */
import { expect, test } from 'vitest';
import { headFor, headSpecies } from './heads';

test('every head has its neck at the origin and is about as large as the others', () => {
  const faults = headSpecies.filter(species => {
    const { low, high } = headFor(species).bounds();
    // The sum of both x bounds is near 0 only when the head sits evenly about the middle.
    const isOverNeck = low[1] < 0.1 && low[2] < -0.2 && high[2] > 0.4 && Math.abs(low[0] + high[0]) < 0.1;
    return !isOverNeck || high[1] < 0.8 || high[1] > 2.4;
  });
  expect(faults).toEqual([]);
  expect(headSpecies).toEqual(expect.arrayContaining(['bear', 'chick', 'frog', 'monkey', 'panda', 'pig', 'owl']));
});
