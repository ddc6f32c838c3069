/*
 * Sets up farms at several stages and checks which features and shop tabs are open in each.
 */
import { expect, test } from 'vitest';
import { shopCategories } from './catalog/buildings';
import { isOpen, isTabOpen } from './openings';
import { newFarmState, setFarmState } from './save/state';

/**
 * The order matters, since the open ones are joined and compared as one string.
 */
const features = ['litter', 'map', 'orders', 'house', 'raiders', 'city', 'hordes'] as const;

// Each row passes further limits: the third has nine buildings for the raiders and the zoo tab,
// but a café draws nobody, so the city stays shut until the giraffes of the fourth.
test.each<[task: number, builds: number, zones: string[], built: string, met: string, tabs: string]>([
  [3, 1, [], 'galinheiro', 'litter', 'plant animal fab outro mar'],
  [12, 5, ['1,0'], 'casa', 'litter map orders', 'plant animal fab outro mar maq'],
  [12, 9, ['1,0'], 'cafe', 'litter map orders house raiders', 'plant animal fab outro zoo mar maq'],
  [12, 12, ['1,0', '2,0', '0,3'], 'girafas', features.join(' '), shopCategories.map(([id]) => id).join(' ')],
])('at task %i with %i buildings and the land %o', (task, builds, zones, key, met, tabs) => {
  const farm = newFarmState();
  // The count of buildings is set apart from what is built, so one entry is enough.
  setFarmState({ ...farm, coastJ: 3, task, zones, built: { sw1: key }, stats: { ...farm.stats, builds } });
  expect(features.filter(isOpen).join(' ')).toBe(met);
  expect(shopCategories.filter(([id]) => isTabOpen(id)).map(([id]) => id)).toEqual(tabs.split(' '));
});

test.each([
  ['many buildings', 'casa', false],
  ['a shop without anything to see', 'restaurante', false],
  ['an exotic animal', 'burros', true],
  ['a ride', 'trenzinho', true],
])('the city opens with what draws visitors: %s', (_, key, opens) => {
  const farm = newFarmState();
  // Fifty buildings rule out that a low count keeps the city shut; only the kind of building
  // decides.
  setFarmState({ ...farm, task: 12, built: { sw1: key }, stats: { ...farm.stats, builds: 50 } });
  expect(isOpen('city')).toBe(opens);
});
