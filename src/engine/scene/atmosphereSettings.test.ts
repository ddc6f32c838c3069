/*
 * Checks how a component's record turns into full atmosphere settings, and that the catalogue
 * offers the same styles as the preset list. The expected settings name only the keys that matter
 * to a case, since `toMatchObject` ignores the others.
 */
import { expect, test } from 'vitest';
import { catalogByType } from '../level/catalog';
import { atmosphereDefaults, atmospherePresets, resolveAtmosphere } from './atmosphereSettings';

// A named style wins over the record's own numbers: `noite` keeps its mist of 0.45 despite the
// 0.9. `constructor` is a property of every plain object, yet must not count as a style.
test.each([
  [{ preset: 'nenhum' }, { mist: 0, outline: 0, vignette: 0.25, vignetteColor: '#000000' }],
  [
    { preset: 'noite', mist: 0.9 },
    { mist: 0.45, brightness: 0.72, hazeColor: '#141c38' },
  ],
  [{ preset: 'lagoa' }, { water: 1, waterY: -6, letterbox: 0 }],
  [
    { preset: 'custom', mist: 0.9 },
    { ...atmosphereDefaults, mist: 0.9 },
  ],
  [
    { preset: 'constructor', haze: 1 },
    { ...atmosphereDefaults, haze: 1 },
  ],
  [{ mist: 'thick', hazeColor: 'url(x)', motes: Number.NaN }, atmosphereDefaults],
])('%o gives the full settings', (record, settings) => {
  expect(resolveAtmosphere(record)).toMatchObject(settings);
});

test('the tuning key and the editor each have the styles in an order of their own', () => {
  const options = catalogByType.get('atmosphere')?.fields.find(({ key }) => key === 'preset')?.options ?? [];
  const offered = options.map(([name]) => name).filter(name => name !== 'custom');
  const names = atmospherePresets.map(({ name }) => name);
  expect(names.slice(2, 4)).toEqual(['misterio', 'sonho']);
  expect(offered.slice(2, 4)).toEqual(['misterio', 'lagoa']);
  // Sorting both leaves order aside, so a style missing from either list fails here.
  expect(offered.toSorted()).toEqual(names.toSorted());
});
