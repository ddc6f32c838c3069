/*
 * Checks that strayKindOf gives fixed pets to zones on land, and that companionOf falls back to a
 * pet that may come along.
 */
import { expect, test } from 'vitest';
import { makeZone } from '../world/terrain/zoneRules';
import { companionOf, strayKindOf } from './petKinds';

const around = [-4, -3, -2, -1, 0, 1, 2, 3, 4];

test('the same pets wait in the same zones, none of them at home or in open water', () => {
  const found = around.flatMap(j =>
    around.flatMap(i => {
      const zone = makeZone(i, j, 3, -3);
      const kind = strayKindOf(zone);
      return kind ? [{ kind, key: zone.key, isLand: !zone.sea && (!zone.shoal || zone.island) }] : [];
    }),
  );
  // The order counts: rows are walked first, so 1,0 comes before 0,1.
  expect(found.filter(({ key }) => ['1,0', '0,1', '0,0'].includes(key))).toEqual([
    { kind: 'cao', key: '1,0', isLand: true },
    { kind: 'gato', key: '0,1', isLand: true },
  ]);
  expect(found.every(({ isLand }) => isLand)).toBe(true);
  expect(new Set(found.map(({ kind }) => kind))).toEqual(new Set(['cao', 'gato', 'cavalo']));
});

// A horse, an unknown kind or a place past the end (7) gives way to the first fit pet; -1 stays
// -1.
test.each([
  [['cao', 'gato'], 1, 1],
  [['cavalo', 'gato'], 0, 1],
  [['cavalo'], 0, -1],
  [['constructor', 'gato'], 0, 1],
  [['cao'], 7, 0],
  [['cao'], -1, -1],
])('of the pets %j, with %i chosen, %i goes with the farmer', (pets, active, companion) => {
  expect(companionOf(pets, active)).toBe(companion);
});
