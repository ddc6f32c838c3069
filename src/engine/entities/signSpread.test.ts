/*
 * Runs spreadSigns on small groups of signs and checks where they end up. The helper builds equal
 * boxes, lets spreadSigns sort and shift them in place, and reads back position plus shift.
 */
import { expect, test } from 'vitest';
import { type SignBox, spreadSigns } from './signSpread';

type Place = readonly [x: number, y: number];

/** Signs 60 wide and 30 high, from the nearest to the farthest, where they stand in the end. */
function spread(...places: readonly Place[]): Place[] {
  const boxes: SignBox[] = places.map(([x, y]) => ({ x, y, w: 60, h: 30, aside: 0, up: 0 }));
  spreadSigns(boxes);
  return boxes.map(({ aside, up, x, y }) => [x + aside, y + up]);
}

// With a gap of 3, a sign at 50 goes to 0 + 60 + 3 = 63; one at 10 would shift 53, over half its
// width, so it rises to 33.
test.each<[name: string, places: readonly Place[], spread: readonly Place[]]>([
  [
    'apart',
    [
      [0, 0],
      [61, 5],
    ],
    [
      [0, 0],
      [61, 5],
    ],
  ],
  [
    'one a little over the other',
    [
      [0, 0],
      [50, 5],
    ],
    [
      [0, 0],
      [63, 5],
    ],
  ],
  [
    'one nearly above the other',
    [
      [0, 0],
      [10, 25],
    ],
    [
      [0, 0],
      [10, 33],
    ],
  ],
  [
    'one between two',
    [
      [0, 0],
      [70, 1],
      [35, 2],
    ],
    [
      [0, 0],
      [70, 1],
      [35, 34],
    ],
  ],
])('of signs %s, the nearer ones stay', (_name, places, result) => {
  expect(spread(...places)).toEqual(result);
  expect(spread(...[...places].reverse())).toEqual(result);
});
