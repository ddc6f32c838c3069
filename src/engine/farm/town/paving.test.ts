/*
 * Checks what paving costs, which roads are chosen when coins are short, and what is said when
 * nothing can be paid. Toasts and saving are mocked, while the roads and the farm's state are
 * real. The state is new for each test, but the roads stay from the first one on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { addRoadTile, buildStartRoads, roads, roadTileKey } from '../core/ground/roads';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { paveRoads, pavingCost } from './paving';
import { pavedShare } from './townMeasures';

/**
 * Hoisted, because vi.mock runs before the imports and its factory needs this function.
 */
const showToast = vi.hoisted(() => vi.fn());
vi.mock('../front/messages', () => ({ showToast }));
vi.mock('../core/save/saveFarm', () => ({ saveFarm: () => {} }));

beforeEach(() => {
  setFarmState(newFarmState());
  showToast.mockClear();
  farmPlayer.o.position.set(0, 0, 0);
  // The list of roads belongs to its module and outlives a test; adding them again would spoil the
  // share of paved roads.
  if (roads.length > 0) return;
  buildStartRoads();
  for (const x of [20, 32, 44]) addRoadTile({ x, z: 0, w: 13.1, d: 1.6 });
});

test('a road costs by its length', () => {
  // Lengths of 27.6 and 21.6: 27.6 * 60 = 1656 coins, and 41.4 stones round to 41.
  expect(roads.slice(0, 2).map(pavingCost)).toEqual([
    { coins: 1656, need: { pedra: 41 } },
    { coins: 1296, need: { pedra: 32 } },
  ]);
});

test('with coins for two of five roads the two nearest are paved', () => {
  farmPlayer.o.position.x = 44;
  Object.assign(farmState, { coins: 2000 });
  farmState.res.pedra = 100;
  paveRoads(true);
  expect(Object.keys(farmState.paved ?? {})).toEqual([44, 32].map(x => roadTileKey({ x, z: 0, w: 13.1, d: 1.6 })));
  // Each road of 13.1 costs 786 coins and 20 stones. Two leave 428 coins, too few for a third, and
  // 2 of 5 roads are 0.4.
  expect([farmState.coins, farmState.res.pedra, pavedShare()]).toEqual([428, 60, 0.4]);
  expect(showToast).toHaveBeenCalledWith('🛣️ 2 ruas pavimentadas! Mais visitantes vão chegar');
});

test('who lacks stone pays nothing and hears what the nearest road costs', () => {
  farmPlayer.o.position.x = 20;
  farmState.coins = 9000;
  paveRoads(false);
  expect([farmState.coins, farmState.paved]).toEqual([9000, undefined]);
  expect(showToast).toHaveBeenCalledWith('Faltam moedas ou pedra: 🪙786 🪨20');
});
