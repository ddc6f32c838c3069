/*
 * Runs the plain pad rules on made-up offers and sums, with no scene or saved state behind them.
 * One set of offers feeds the tests of the list, while the tables check how long a pad waits and
 * how a price splits into steps. The last test plays the paying loop itself, since each step
 * depends on what the earlier ones took.
 */
import { expect, test } from 'vitest';
import type { Zone } from '../../world/terrain/zone';
import { listPads, type PadOffers, paymentStep, secondsToPay, sellsZone } from './padRules';

const zone = { key: '1,0', price: 900 } as Zone;

const offers: PadOffers = {
  freeSpots: [{ id: 'sw1', x: -3.4, z: 3.4 }],
  ruins: [{ spot: '1,0:00', x: 17, z: 3, type: 'casa', price: 425 }],
  bridges: [{ col: 2, x: 54, z: 44.8 }],
  zones: [
    {
      zone,
      edges: [
        { x: 13, z: 0 },
        { x: 27, z: 10 },
      ],
    },
  ],
  hire: { x: -3.4, z: 7.4, price: 250, full: false },
  cow: { x: 12.4, z: -4.4, price: 600 },
  merge: { x: 12.4, z: -7.6, tier: 1 },
};

test('the pads stand in their order, each with its id and price', () => {
  // The ruin's 425 gives 425 * 0.6 / 10 = 25.5, rounded to 26 and so 260. A zone's first edge goes
  // without a number, the second gets #1.
  expect(listPads(offers).map(pad => [pad.id, 'price' in pad ? pad.price : null])).toEqual([
    ['sw1', null],
    ['r_1,0:00', 260],
    ['br2', 20_000],
    ['z_1,0', 900],
    ['z_1,0#1', 900],
    ['hire', 250],
    ['cow', 600],
    ['merge1', 0],
  ]);
  expect(
    listPads({ ...offers, hire: { ...offers.hire, full: true }, cow: undefined, merge: undefined }).at(-1),
  ).toEqual({ id: 'hire', kind: 'hire', x: -3.4, z: 7.4, price: 0, full: true });
});

test('a zone is sold on each of its sides, and by no pad of its namesakes', () => {
  // 'z_1,01' also begins with 'z_1,0', so after the key there may only be nothing or a '#'.
  expect(['z_1,0', 'z_1,0#1', 'z_1,01', 'z_11,0', 'hire'].filter(id => sellsZone(id, '1,0'))).toEqual([
    'z_1,0',
    'z_1,0#1',
  ]);
});

test.each([
  ['what the player means is paid', 550, 550, true, 0.5],
  ['what he has only come upon takes nothing', 550, 5000, false, Number.POSITIVE_INFINITY],
  ['what he can only pay in part takes nothing', 550, 549, true, Number.POSITIVE_INFINITY],
  ['what lies there too much comes back', -30, 0, false, 0.5],
])('%s by standing there', (_, rest, coins, isMeant, seconds) => {
  expect(secondsToPay(rest, coins, isMeant)).toBe(seconds);
});

test.each([
  { price: 100, coins: 500, steps: 34, last: 1, paid: 100 },
  { price: 30, coins: 500, steps: 30, last: 1, paid: 30 },
  { price: 100, coins: 10, steps: 4, last: 1, paid: 10 },
  { price: 14_400, coins: 20_000, steps: 40, last: 360, paid: 14_400 },
  { price: 100, coins: 0, steps: 0, last: 0, paid: 0 },
])('$coins coins pay $paid of $price in $steps steps', ({ price, coins, steps, last, paid }) => {
  const taken: number[] = [];
  let sum = 0;
  while (sum < price && coins > sum) {
    // For 100 a step is ceil(100 / 40) = 3: 33 steps make 99, and the last takes 1. With 10 coins
    // the steps are 3, 3, 3 and 1.
    taken.push(paymentStep(price, sum, coins - sum));
    sum += taken.at(-1) ?? 0;
  }
  expect([taken.length, taken.at(-1) ?? 0, sum]).toEqual([steps, last, paid]);
});
