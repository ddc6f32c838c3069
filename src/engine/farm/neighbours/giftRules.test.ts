/*
 * Checks the rules for giving on plain farm objects, with no page, server or cloud. Gifts from
 * others are sorted by kind, a wish is counted down, and what a farm gives is set aside and then
 * settled as arrived or lost.
 */
import { expect, test } from 'vitest';
import { type FarmState, newFarmState } from '../core/save/state';
import { countTowardsWish, readGift, setAside, settleGift, wishText } from './giftRules';

function farmWith(fields: Partial<FarmState>): FarmState {
  return { ...newFarmState(1000), ...fields };
}

// Ten is the most that one gift may hold, so 11 falls back to affection. Names such as
// "constructor" and "toString", which objects inherit, must not pass for goods.
test.each([
  [{ res: 'ferro', n: 10 }, 'material'],
  [{ res: 'ferro', n: 11 }, 'affection'],
  [{ res: 'ferro', n: 1e300 }, 'affection'],
  [{ res: 'ferro', n: 2.5 }, 'affection'],
  [{ res: 'ferro', n: -3 }, 'affection'],
  [{ res: 'ferro', n: '3' }, 'affection'],
  [{ res: 'agua', n: 3 }, 'affection'],
  [{ res: 'constructor', n: 3 }, 'affection'],
  [{ res: ['ferro'], n: 3 }, 'affection'],
  [{ res: 'f:bear', n: 1 }, 'furniture'],
  [{ res: 'f:toString', n: 1 }, 'affection'],
  [{}, 'affection'],
])('%j counts as %s', (gift, kind) => {
  expect(readGift(gift).kind).toBe(kind);
});

// After 4 of 10, a gift of 6 meets the wish exactly and one of 10 overshoots to 14; both remove
// it.
test.each([
  ['is just enough', 6],
  ['is more than enough', 10],
])('a wish counts only what it asks for, and ends with the gift that %s', (_, last) => {
  const farm = farmWith({ wish: { r: 'ferro', n: 10, got: 0 } });
  expect([countTowardsWish(farm, 'pedra', 10), countTowardsWish(farm, 'ferro', 4)]).toEqual([false, false]);
  expect(wishText(farm.wish)).toBe('🙋 precisa de 🔩 4/10');
  expect(countTowardsWish(farm, 'ferro', last)).toBe(true);
  expect(farm.wish).toBeUndefined();
});

// Wood goes from 12 to 2 and earns 50 coins; the bear costs 60 coins and earns none.
test.each([
  ['madeira', 10, { madeira: 2, coins: 1050 }],
  ['', 0, { madeira: 12, coins: 1050 }],
  ['f:bear', 1, { madeira: 12, coins: 940 }],
])('a gift of "%s" costs the giver what it is worth, and nothing when it does not arrive', (r, n, after) => {
  const gift = { to: 'c:ana', name: 'Ana', from: '', r, n, day: '2027-01-01' };
  for (const hasArrived of [false, true]) {
    const farm = farmWith({});
    farm.res.madeira = 12;
    expect(setAside(farm, gift)).toBe(true);
    // Nothing else goes while nobody knows of the first.
    expect(setAside(farm, gift)).toBe(false);
    expect([settleGift(farm, hasArrived), settleGift(farm, hasArrived)]).toEqual([true, false]);
    expect({ madeira: farm.res.madeira, coins: farm.coins }).toEqual(hasArrived ? after : { madeira: 12, coins: 1000 });
  }
});

test('nobody gives what he has not got', () => {
  // One coin less than the bear's price of 60.
  const farm = farmWith({ coins: 59 });
  for (const [r, n] of [
    ['ferro', 1],
    ['f:bear', 1],
  ] as const) {
    expect(setAside(farm, { to: 'c:ana', name: 'Ana', from: '', r, n, day: '' })).toBe(false);
  }
  expect([farm.coins, farm.res.ferro]).toEqual([59, 0]);
});
