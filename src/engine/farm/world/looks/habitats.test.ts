/*
 * Checks habitatOk for a cold, a wet and an unrestricted animal against three zones of the map and
 * an unknown spot, and the hint of those with a need.
 */
import { expect, test } from 'vitest';
import { buildingCatalog } from '../../core/catalog/buildings';
import { zoneAt } from '../terrain/zones';
import { habitatHint, habitatOk } from './habitats';

const [snow, river, meadow] = [zoneAt(0, -3), zoneAt(0, 1), zoneAt(1, 0)].map(({ key }) => `${key}:a`);

test.each([
  ['pinguins', [true, false, false, false], 'só rende bem nas Terras geladas ❄️'],
  ['hipopotamos', [false, true, false, false], 'só rende bem perto de água (rio ou praia) 💧'],
  ['zebras', [true, true, true, true], undefined],
])('%s feel well in their own land only', (key, fits, hint) => {
  const entry = buildingCatalog[key];
  if (!entry) throw new Error(key);
  // The unknown spot is neither cold nor wet, so it suits only the zebras.
  expect([snow, river, meadow, 'nowhere'].map(spot => habitatOk(entry, spot ?? ''))).toEqual(fits);
  if (hint) expect(habitatHint(entry)).toBe(hint);
});
