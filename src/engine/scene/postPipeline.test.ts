/*
 * Holds the three factors to three decimals, with tint at 0, for a neutral light and both ends of
 * the temperature range.
 */
import { expect, test } from 'vitest';
import { whiteBalanceCoefficients } from './postPipeline';

test.each([
  [0, [1, 1, 1]],
  [100, [1.188, 1.03, 0.487]],
  [-100, [0.782, 1.15, 3.504]],
])('the white balance for temperature %i', (temperature, expected) => {
  const found = whiteBalanceCoefficients(temperature, 0).toArray();
  for (const [i, value] of expected.entries()) expect(found[i]).toBeCloseTo(value, 3);
});
