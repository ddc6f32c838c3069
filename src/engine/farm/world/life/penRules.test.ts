/*
 * Checks the pen rules on plain numbers, without a scene: first the areas made from spots, then
 * how pensOfCows shares out the cows. The pens hold 6, 3 and 12 cows, and the last column of the
 * table counts the cows in each pen.
 */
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

const [home, pasture] = [start.gate, small.gate];
const anywhere = undefined;

// Six cows without a gate go one by one to the least full pen, which ends at 4 of 6 and 2 of 3.
// Thirty are 9 more than the 21 that fit, so the last pen gets 12 + 9 = 21.
test.each([
  ['in the only pen, however many', new Array(7).fill(anywhere), [start], [7]],
  ['in every pen, by the room it has', new Array(6).fill(anywhere), [start, small], [4, 2]],
  ['in a new pen too', [home, home], [start, small], [1, 1]],
  ['where they were led, and all others stay', [home, home, home, home, pasture], [start, small], [4, 1]],
  ['where they were led, though one has to move out', new Array(7).fill(home), [start, small], [6, 1]],
  ['where most room is when they have lost their pen', [home, home, { x: 1, z: 1 }], [start, small], [2, 1]],
  ['in the last pen when there is no room', new Array(30).fill(anywhere), [start, small, large], [6, 3, 21]],
])('cows live %s', (_, gates, pens, expected) => {
  const places = pensOfCows(gates, pens);
  expect(pens.map(pen => places.filter(place => place === pen).length)).toEqual(expected);
  // She that came last stands where she was led.
  const led = pens.find(({ gate }) => gate === gates.at(-1));
  // Rows whose last cow has no gate, or one that belongs to no pen, have nothing to check here.
  if (led) expect(places.at(-1)).toBe(led);
});
