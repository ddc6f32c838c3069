// What residents ask for and pay, and how an order gets from the wish to the next one.
import { Group } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { addHelper, type FarmHelper, helpers } from '../core/crew/helpers';
import { tickHelper } from '../core/crew/moods';
import { removeFootprints } from '../core/ground/footprints';
import { farmPlayer } from '../core/player';
import { type Producer, producers } from '../core/production/producers';
import { adoptState } from '../core/save/adoptState';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { dayState } from '../world/sky/day';
import { farmGoods } from './farmGoods';
import { canBeFilled, lastSpare, makeOrder } from './orderRules';
import { tickOrders } from './orders';
import { assignOrder } from './orderTask';
import { residents } from './residentList';

/**
 * Vitest moves vi.mock above the imports, so what the factories use must be hoisted too.
 */
const shown = vi.hoisted(() => ({ toasts: [] as string[] }));
const nothing = vi.hoisted(() => () => {});
vi.mock('../front/hud', () => ({ setHtmlIfChanged: nothing, bumpHud: nothing }));
vi.mock('../front/messages', () => ({ showToast: (text: string) => shown.toasts.push(text), toastTimer: 0 }));
vi.mock('../front/labels', () => ({ addLabel: () => ({}), hideLabel: nothing, pinLabel: nothing }));
vi.mock('../front/pops', () => ({ popText: nothing }));
vi.mock('../core/report', () => ({ reportAchievement: nothing }));
vi.mock('../core/save/saveFarm', () => ({ saveFarm: nothing }));
// Pays at once instead of after a flight, so farmState.coins can be checked right after a
// delivery.
vi.mock('../front/gains', () => ({
  flyCoins: (_x: number, _y: number, _z: number, coins: number) => {
    farmState.coins += coins;
  },
  earnCoins: nothing,
  showCoins: nothing,
  flyResource: nothing,
}));

beforeEach(() => {
  // Residents ask from task 12 on; the newcomer's test goes back to 11.
  setFarmState({ ...newFarmState(), task: 12, coins: 0 });
  // Emptied in place, because the modules under test hold the same arrays.
  for (const list of [residents, helpers, producers]) list.length = 0;
  removeFootprints(() => true);
  farmPlayer.bag.length = 0;
  farmPlayer.o.position.set(0, 0, 0);
  dayState.night = 0;
  shown.toasts.length = 0;
});

function orderOf(i: number) {
  const order = farmState.orders?.[i];
  if (!order) throw new Error('no order');
  return order;
}

/**
 * Plays in small steps, as frames would: first the orders, then each helper.
 */
function pass(seconds: number): void {
  for (let t = 0; t < seconds; t += 0.05) {
    tickOrders(0.05);
    for (const helper of helpers) tickHelper(helper, 0.05);
  }
}

const corn = (count: number) => Array.from({ length: count }, () => ({ g: 'milho', v: 12 }));

test('a larger farm is asked for more, and pays more; without buildings it is corn', () => {
  // Corn is worth 12 here: 12 * 3 * 2.5 + 100 = 190. An empty wish list falls back to corn.
  expect(makeOrder([], 0, () => 0)).toEqual({ g: 'milho', n: 3, got: 0, reward: 190, wait: 0 });
  // Eight zones: 5 to 9.
  expect(makeOrder(['ovo'], 8, () => 0)).toMatchObject({ g: 'ovo', n: 5, reward: 20 * 5 * 2.5 + 260 });
  // The highest draw gives 3 + 4, and 8 zones add 2, hence 9. The fixed part is 100 + 20 * 8 =
  // 260.
  expect(makeOrder(['ovo', 'pao'], 8, () => 0.99)).toMatchObject({ g: 'pao', n: 9, reward: 120 * 9 * 2.5 + 260 });
  // Zones add at most 6, so 3 + 4 + 6 is the most that is ever asked for.
  expect(makeOrder([], 200, () => 0.99).n).toBe(13);
});

test('only what the farm makes is asked for, and a wish that nobody can fill any more is dropped', () => {
  // Bakery and mill are there but no wheat, so neither recipe can start. Two hen houses still give
  // one wish.
  farmState.built = { a: 'padaria', b: 'galinheiro', c: 'galinheiro', d: 'praca', e: 'unknown', f: 'moinho' };
  // Bread takes flour, and flour takes wheat.
  expect(farmGoods()).toEqual(['ovo']);
  farmState.built.g = 'trigo';
  const wishes = farmGoods();
  // What is grown comes first, then each round of recipes: flour has to be there before bread
  // follows.
  expect(wishes).toEqual(['ovo', 'trigo', 'farinha', 'pao']);
  const order = { ...makeOrder(['bolo'], 0, () => 0) };
  expect(canBeFilled(order, wishes)).toBe(false);
  // An order that has been begun stays valid, even if the good can't be made any more.
  expect(canBeFilled({ ...order, got: 1 }, wishes)).toBe(true);
  expect(canBeFilled({ ...order, g: 'milho' }, wishes)).toBe(true);
});

test('nobody asks a newcomer', () => {
  farmState.task = 11;
  pass(1);
  expect([residents.length, farmState.orders]).toEqual([0, undefined]);
});

test('the farmer brings it in two goes, is paid once, and the next order comes after the wait', () => {
  pass(0.1);
  const order = orderOf(0);
  // Good, amount and pay are drawn by chance, so they are fixed here.
  Object.assign(order, { g: 'milho', n: 5, reward: 250 });
  farmPlayer.bag.push({ g: 'ovo', v: 20 }, ...corn(2));
  pass(0.1);
  expect(residents[0]?.label.innerHTML).toContain('0/5 🎒2');
  farmPlayer.o.position.copy(residents[0]?.o.position ?? farmPlayer.o.position);
  pass(0.1);
  // Both cobs are handed over and the egg stays; nothing is paid before all 5 are there.
  expect([order.got, farmState.coins, farmPlayer.bag.map(({ g }) => g)]).toEqual([2, 0, ['ovo']]);
  farmPlayer.bag.push(...corn(4));
  pass(0.1);
  // Only 3 of the 4 cobs were lacking, so one stays in the bag beside the egg.
  expect([order.got, farmState.coins, farmPlayer.bag.length]).toEqual([5, 250, 2]);
  // The wait is drawn from 60 up to 150 seconds, and a frame or two may have passed already.
  expect(order.wait).toBeGreaterThan(59);
  expect(shown.toasts).toContain('📦 Pedido entregue: +250 🪙');

  // A reload now keeps the rest of the wait, and nobody is paid again.
  const saved = adoptState(JSON.parse(JSON.stringify(farmState)));
  if (saved) setFarmState(saved);
  // Longer than the 3 seconds of thanks after which he is away.
  pass(4);
  expect([farmState.coins, residents[0]?.away]).toEqual([250, true]);
  // The order held here belongs to the state before the reload and stands still, while the adopted
  // one counts down.
  expect(orderOf(0).wait).toBeLessThan(order.wait);
  // The farmer still stands beside him, and a spare cob could go straight into a new corn order.
  farmPlayer.bag.length = 0;
  // As long as the longest wait, so the next order is there whatever was drawn.
  pass(150);
  expect(orderOf(0)).toMatchObject({ got: 0, wait: 0 });
  expect(residents[0]?.away).toBe(false);
});

test('a helper who is sent sells what fills his bag, fetches all that is ripe, and comes back for the rest', () => {
  farmState.built.a = 'galinheiro';
  pass(0.1);
  const [, resident] = residents;
  const helper = hire({ g: 'flor', v: 35 }, { g: 'flor', v: 35 }, { g: 'flor', v: 35 }, { g: 'flor', v: 35 });
  const rival = hire();
  const order = Object.assign(orderOf(1), { g: 'ovo', n: 2, reward: 150 });
  // The rival's claim doesn't hold: he is on a get task that the player didn't give him, so the
  // helper who was sent may take the nest over.
  const nest = henHouse(3, rival);
  rival.task = { type: 'get', producer: nest };
  if (!resident || !assignOrder(helper, resident)) throw new Error('refused');
  expect([order.hi, shown.toasts.at(-1)]).toEqual([0, '👷 Funcionário aceitou: 🥚 2 para o morador']);
  pass(25);
  // One egg was all the nest had, so the order stays open and his, and the flowers are gone from
  // the bag.
  expect([order.got, helper.bag.length]).toEqual([1, 0]);
  expect(nest.claim).toBeUndefined();
  // Ripe again: order.hi still names the helper, which lets him return to it without being sent
  // anew.
  nest.t = nest.cycle;
  pass(25);
  // Completion frees the order and pays 150.
  expect([order.got, order.hi, farmState.coins]).toEqual([2, null, 150]);
  expect(shown.toasts).toContain('📦 Pedido entregue pelo funcionário: +150 🪙');
  // During the wait there is nothing to accept.
  expect(assignOrder(helper, resident)).toBe(false);
});

function hire(...bag: { g: string; v: number }[]): FarmHelper {
  addHelper();
  const helper = helpers.at(-1);
  if (!helper) throw new Error('no helper');
  helper.bag = bag;
  helper.o.position.set(0, 0, 2);
  return helper;
}

function henHouse(x: number, claim: FarmHelper): Producer {
  const place = { obj: new Group(), x, z: 0, ax: x, az: 0 };
  // Ripe from the start, as t has reached cycle. The id is that of the hen house in
  // farmState.built.
  const record = { kind: 'build', id: 'a', ...place, t: 9, cycle: 9, good: 'ovo', value: 20, claim };
  producers.push(record as unknown as Producer);
  return record as unknown as Producer;
}

// Each row gives the bag, the good ordered, how many he has, and the place of the last spare
// thing. In the second row one is still lacking and the first pipoca covers it, so place 2 is
// spare.
test.each([
  ['milho pipoca', 'pipoca', 0, 0],
  ['milho pipoca pipoca', 'pipoca', 1, 2],
  ['pipoca pipoca pipoca', 'pipoca', 0, 2],
  ['pipoca pipoca', 'pipoca', 0, -1],
  ['pipoca pipoca', 'milho', 0, 1],
  ['', 'milho', 0, -1],
])('of the bag "%s" the market leaves what was ordered: two of %s, %i of them there', (goods, g, got, next) => {
  // Splitting an empty text would give one nameless good instead of an empty bag.
  const bag = goods ? goods.split(' ').map(good => ({ g: good, v: 1 })) : [];
  expect(lastSpare(bag, [{ g, n: 2, got, wait: 0 }])).toBe(next);
  // While he waits his order reserves nothing, so the last thing is spare; for an empty bag that
  // makes -1.
  expect(lastSpare(bag, [{ g, n: 2, got, wait: 9 }])).toBe(bag.length - 1);
});
