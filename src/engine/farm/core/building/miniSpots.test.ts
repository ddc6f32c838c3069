/*
 * Checks the search for gaps and the making of their ids, on made-up spots and on those of the
 * start zone. A test of the ground that lets everything pass leaves only distance and line to
 * decide.
 */
import { expect, test } from 'vitest';
import { buildSpots } from '../ground/spots';
import { findMiniSpots, miniKey } from './miniSpots';

const square = [
  { id: 'a', x: 0, z: 0 },
  { id: 'b', x: 3.6, z: 0 },
  { id: 'c', x: 0, z: 4 },
  { id: 'd', x: 3.6, z: 4 },
];

test('machines fit between neighbours of a row and of a column, and in the middle of four', () => {
  const gaps = [...findMiniSpots(square, () => true).values()];
  expect(gaps.map(({ id, ax, near }) => [id, ax, near.toSorted().join('')]).sort()).toEqual([
    ['0_20', 'z', 'ac'],
    ['18_0', 'x', 'ab'],
    ['18_20', 'x', 'abcd'],
    ['18_40', 'x', 'cd'],
    ['36_20', 'z', 'bd'],
  ]);
  // Without d, a has no neighbour across, so the middle gap goes and only those beside a remain.
  const three = findMiniSpots(square.slice(0, 3), () => true);
  expect([...three.keys()]).toEqual(['18_0', '0_20']);
  const notInTheMiddle = findMiniSpots(square, ({ x, z }) => x !== 1.8 || z !== 2);
  expect(notInTheMiddle.size).toBe(4);
});

test('spots too far apart or out of line are no neighbours', () => {
  // b is 4.9 away (the limit is 4), d 5.2 (limit 4.4), and c is 0.4 out of line (limit 0.3).
  const apart = [
    { id: 'a', x: 0, z: 0 },
    { id: 'b', x: 4.9, z: 0 },
    { id: 'c', x: -3.6, z: 0.4 },
    { id: 'd', x: 0, z: 5.2 },
  ];
  expect(findMiniSpots(apart, () => true).size).toBe(0);
});

test('the start zone has the gaps by which farms have saved their machines', () => {
  const ids = [...findMiniSpots(buildSpots, () => true).keys()].sort();
  expect(ids).toEqual(
    ['-52_34', '-70_54', '-88_34', '-88_54', '-88_74', '-106_54', '106_54', '70_54', '88_34', '88_54', '88_74'].sort(),
  );
});

test('halves of a tenth go up on both sides of the middle', () => {
  // -46.5 becomes -46, and 46.5 becomes 47.
  expect(miniKey({ x: 18.2, z: (-6.4 - 2.9) / 2 })).toBe('182_-46');
  expect(miniKey({ x: -18.2, z: (2.9 + 6.4) / 2 })).toBe('-182_47');
});
