// What a goal pays when it is reached.
import { secondsToTakeBack } from '../core/building/takeBack';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { flyCoins } from './gains';
import { showToast } from './messages';
import type { Goal } from './nextGoal';

/** A part of what the goal costs, in whole steps. */
const prizes = { part: 0.1, step: 10, least: 50, most: 1000 };

/** Coins. */
export function goalPrize({ price, paysItself }: Pick<Goal, 'price' | 'paysItself'>): number {
  const { part, step, least, most } = prizes;
  return paysItself ? 0 : Math.min(most, Math.max(least, step * Math.round((price * part) / step)));
}

/** The goal is reached. For a building that can still be taken back it pays later. */
export function rewardGoal(goal: Goal): void {
  payPromised();
  const { title, id } = goal;
  const coins = goalPrize(goal);
  const spot = farmState.dearStart?.spot ?? '';
  if (farmState.building[spot]?.type !== id || secondsToTakeBack(spot) === 0) {
    pay(title, coins);
    return;
  }
  farmState.goalPrize = { spot, coins, title };
  saveFarm();
}

/** As soon as the building stays, and never for one that was taken back. */
export function payPromised(): void {
  const { goalPrize: promised, building, built } = farmState;
  if (!promised || secondsToTakeBack(promised.spot) > 0) return;
  delete farmState.goalPrize;
  if (building[promised.spot] || built[promised.spot]) pay(promised.title, promised.coins);
}

function pay(title: string, coins: number): void {
  const { x, z } = farmPlayer.o.position;
  if (coins > 0) flyCoins(x, 2, z, coins);
  showToast(`⭐ Meta cumprida: ${title}${coins > 0 ? ` · +${coins} 🪙` : ''}`, 'gain');
  saveFarm();
}
