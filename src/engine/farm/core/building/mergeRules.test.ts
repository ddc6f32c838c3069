/*
 * Checks findTriples on buildings placed by hand, and the two cow rules on plain lists of breeds.
 * Places become buildings with ids made of kind and index. Found threes are printed with those
 * ids, so a case shows the middle, the ends and the one that stays.
 */
import { expect, test } from 'vitest';
import { type BuiltSpot, cowTierToMerge, findTriples, mergedCows } from './mergeRules';

/**
 * The index starts at 0 in each call, so two calls in one case need different kinds to keep the
 * ids apart.
 */
function built(type: string, ...places: [x: number, z: number, level?: number][]): BuiltSpot[] {
  return places.map(([x, z, level = 1], index) => ({ spot: { id: `${type}${index}`, x, z }, type, level }));
}

/** Each candidate as "middle ends -> where it stays". */
function triples(...buildings: BuiltSpot[]): string[] {
  return findTriples(buildings).map(
    ({ middle, ends: [a, b], result }) => `${middle.id} ${a.id} ${b.id} -> ${result.id}`,
  );
}

// Neighbours may be 4.3 apart, so steps of 3.6 pass and 4.4 fails; a third may be 13 from the
// first, so 10 passes and 14 fails. Lines may share buildings: of four in a row both inner ones
// are a middle.
test.each<[name: string, buildings: BuiltSpot[], found: string[]]>([
  [
    'a row stays at the end nearer the origin',
    built('casa', [-3.4, 3.4], [-7, 3.4], [-10.6, 3.4]),
    ['casa1 casa0 casa2 -> casa0'],
  ],
  [
    'a column too, whatever the order of the spots',
    built('casa', [7, 11], [7, 7.4], [7, 3.8]),
    ['casa1 casa0 casa2 -> casa2'],
  ],
  [
    'a pasture stays in the middle',
    built('pasto', [-3.4, 3.4], [-7, 3.4], [-10.6, 3.4]),
    ['pasto1 pasto0 pasto2 -> pasto1'],
  ],
  [
    'four in a row give two lines',
    built('casa', [3.4, 0], [7, 0], [10.6, 0], [14.2, 0]),
    ['casa1 casa0 casa2 -> casa0', 'casa2 casa1 casa3 -> casa1'],
  ],
  [
    'a corner is no line but two with a third',
    built('casa', [0, 0], [3.6, 0], [0, 3.6]),
    ['casa0 casa1 casa2 -> casa0'],
  ],
  [
    'two neighbours take a third from 10 away',
    built('casa', [7, 3.4], [7, 7.4], [-3, 3.4]),
    ['casa0 casa1 casa2 -> casa0'],
  ],
  ['but not from 14 away', built('casa', [7, 3.4], [7, 7.4], [-7, 3.4]), []],
  ['pastures merge only in a line', built('pasto', [0, 0], [3.6, 0], [0, 3.6]), []],
  ['a gap in the row is too far', built('casa', [0, 0], [4.4, 0], [8.8, 0]), []],
  ['levels do not mix', built('casa', [0, 0], [3.6, 0, 2], [7.2, 0]), []],
  ['kinds do not mix', [...built('casa', [0, 0], [3.6, 0]), ...built('moinho', [7.2, 0])], []],
])('%s', (_name, buildings, found) => {
  expect(triples(...buildings)).toEqual(found);
});

test('three cows of the lowest breed that has them become one of the next; the highest stays', () => {
  // Two of breed 0 are too few, three of breed 1 are enough.
  expect(cowTierToMerge([0, 1, 0, 1, 1, 2])).toBe(1);
  expect(cowTierToMerge([3, 3, 3, 0])).toBeUndefined();
  // The first three 0s go, the 2 and the fourth 0 stay, and the new 1 comes last.
  expect(mergedCows([0, 0, 2, 0, 0], 0)).toEqual([2, 0, 1]);
  expect(mergedCows([0, 0], 0)).toBeUndefined();
  expect(mergedCows([3, 3, 3], 3)).toBeUndefined();
});
