/*
 * Runs the litter rules against a real farm state: the limit of pieces, their worth, dirt that
 * comes by itself, and the sharing out among seekers. A new state at home precedes each test, and
 * pieces are dropped and picked through the same functions that the game uses. The frame clock and
 * the counters inside the modules run on from test to test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { frameClock } from '../core/clock';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { dropLitter, litter, pickLitter, seekLitter } from './litter';
import { tickLitter } from './litterStep';

vi.mock('../front/pops', () => ({ popText: () => {} }));

beforeEach(() => {
  setFarmState(newFarmState());
  session.visitId = null;
});

function pickFirst(): void {
  const [item] = litter();
  if (item) pickLitter(item);
}

test('the 41st piece pushes out the oldest', () => {
  for (let n = 0; n <= 40; n++) dropLitter(n + 0.123, 0, 1);
  // Place 0.12 went when the 41st came, so 1.12 is now the oldest.
  expect([litter().length, litter()[0]?.[0], litter().at(-1)?.[0]]).toEqual([40, 1.12, 40.12]);
});

test('every piece brings coins, every fifth wood and every tenth a stone instead', () => {
  const { coins, res } = structuredClone(farmState);
  for (let n = 0; n < 15; n++) dropLitter(n, 0, 0);
  for (let n = 0; n < 15; n++) pickFirst();
  // Fifteen times 3 coins; pieces 5 and 15 give wood, piece 10 the stone.
  expect([farmState.coins - coins, farmState.res.madeira - res.madeira, farmState.res.pedra - res.pedra]).toEqual([
    45, 2, 1,
  ]);
});

test('what is gone pays nobody twice, and a visitor gets nothing', () => {
  const { coins } = farmState;
  dropLitter(0, 0, 0);
  dropLitter(1, 0, 0);
  const [item] = litter();
  if (!item) throw new Error('nothing lies there');
  expect([pickLitter(item), pickLitter(item)]).toEqual([true, false]);
  session.visitId = 'neighbour';
  pickFirst();
  expect([litter().length, farmState.coins - coins, farmState.recycled]).toEqual([0, 3, 1]);
});

test('the farm gets dirty by itself, also where nobody comes to see it', () => {
  const playFor = (seconds: number): number => {
    for (let time = 0; time < seconds; time++) tickLitter(1);
    return litter().length;
  };
  // Far off, so that he doesn't pick up the dirt himself.
  farmPlayer.o.position.set(90, 0, 0);
  expect(playFor(600)).toBe(0);
  // He has sold something, and knows coins.
  farmState.task = 3;
  expect(playFor(600)).toBeGreaterThan(3);
});

test('two who sweep never go for the same piece, until the first has taken too long', () => {
  for (const x of [1, 5]) dropLitter(x, 0, 0);
  const seek = () => seekLitter({ x: 0, z: 0 }, 20)?.[0];
  expect([seek(), seek(), seek()]).toEqual([1, 5, undefined]);
  // The claim lasted 20 seconds and ends exactly now, so the nearest piece is free again.
  frameClock.time += 20;
  expect(seek()).toBe(1);
});
