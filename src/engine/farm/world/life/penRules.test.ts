import { expect, test } from 'vitest';
import { pastureArea, pensOfCows, startPenArea } from './penRules';

const start = startPenArea();
const small = pastureArea({ x: 7, z: 3.4 }, 1);
const large = pastureArea({ x: 7, z: -7.4 }, 2, [
  { x: 3.4, z: -7.4 },
  { x: 10.6, z: -7.4 },
]);

test('a pasture covers its spots, with its gate toward the road', () => {
  expect(start).toEqual({ x0: 4, z0: -8, w: 5.8, d: 3.8, gate: { x: 6.9, z: -2.9 }, cap: 6 });
  expect(small).toMatchObject({
    x0: 5.8,
    w: expect.closeTo(2.4),
    d: expect.closeTo(2.4),
    gate: { x: 7, z: 1.5 },
    cap: 3,
  });
  expect(large).toMatchObject({ x0: expect.closeTo(2.2), w: expect.closeTo(9.6), gate: { x: 7, z: -5.5 }, cap: 12 });
});

test.each([
  [7, [start], [7]],
  [5, [start, small], [5, 0]],
  [8, [start, small], [6, 2]],
  [30, [start, small, large], [6, 3, 21]],
])('%i cows fill the pens in their order, and the last takes the rest', (cows, pens, expected) => {
  const places = pensOfCows(cows, pens);
  expect(pens.map(pen => places.filter(place => place === pen).length)).toEqual(expected);
  expect(places.map(place => pens.indexOf(place))).toEqual(places.map(place => pens.indexOf(place)).sort());
});
