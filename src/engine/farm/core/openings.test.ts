import { expect, test } from 'vitest';
import { isOpen } from './openings';
import { newFarmState, setFarmState } from './save/state';

test.each([
  ['many buildings', 'casa', false],
  ['a shop without anything to see', 'restaurante', false],
  ['an exotic animal', 'burros', true],
  ['a ride', 'trenzinho', true],
])('the city opens with what draws visitors: %s', (_, key, opens) => {
  const farm = newFarmState();
  setFarmState({ ...farm, task: 12, built: { sw1: key }, stats: { ...farm.stats, builds: 50 } });
  expect(isOpen('city')).toBe(opens);
});
