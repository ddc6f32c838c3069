/*
 * Feeds boundFarm oversized and unusable records and checks that they come back cut to their
 * limits, or as undefined.
 */
import { expect, test } from 'vitest';
import { boundFarm } from './foreignFarm';

function table(count: number, value: unknown): Record<string, unknown> {
  return Object.fromEntries(Array.from({ length: count }, (_, i) => [`${i},1:00`, value]));
}

test('a greedy farm is built only so far as a device can bear', () => {
  // The counts are far too high, but the JSON stays near 260,000 letters: above 400,000 the record
  // would be refused whole and nothing would be cut.
  const farm = boundFarm({
    coins: 1e300,
    helpers: 1e9,
    zones: Array.from({ length: 190 }, (_, i) => `${i - 95},2`),
    built: table(9000, 'milho'),
    mini: table(2000, 'esteira'),
    vehicles: Array.from({ length: 90 }, () => ({ type: 'trator', x: 0, z: 0, ry: 0 })),
    home: { items: Array.from({ length: 900 }, () => ({ n: 'a', x: 0, z: 0, r: 0, y: 0 })) },
  });
  expect(farm).toMatchObject({ helpers: 40, zones: { length: 100 }, vehicles: { length: 24 } });
  // `mini` has no limit of its own and gets the 300 of other fields; the items inside `home` are
  // cut in a separate step, since `cut` goes only one level deep.
  const counts = [farm?.built, farm?.mini, farm?.home?.items].map(all => Object.keys(all ?? {}).length);
  expect(counts).toEqual([1500, 300, 300]);
});

test.each([
  ['no farm', { hello: 1 }],
  ['one that would fill the storage', { coins: 1, rubbish: 'x'.repeat(1e6) }],
  ['one too deep to be saved', { coins: 1, rubbish: JSON.parse('['.repeat(1e5) + ']'.repeat(1e5)) }],
])('%s is refused', (_, record) => {
  expect(boundFarm(record)).toBeUndefined();
});
