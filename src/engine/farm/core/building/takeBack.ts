// Taking back what lies on a pad: coins put there by mistake, and a building chosen by mistake, even when it has just begun.
import { formatNumber } from '../../front/format';
import { popText } from '../../front/pops';
import { buildingCatalog } from '../catalog/buildings';
import { addMaterials } from '../catalog/prices';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { dropMoneyPile } from './money';
import { padPrice, paidOn } from './padList';
import type { PadSpec } from './padRules';
import { pads, refreshPads } from './pads';

const secondsToRegret = 10;

/** What the button says that takes back; nothing where nothing was begun. */
export function takeBackText({ id }: PadSpec): string {
  if (paidOn(id) > 0) return '↩ pegar de volta';
  return farmState.choice[id] ? '↩ desistir' : '';
}

/** Leaves the pad as if nobody had been there; it sells nothing until the farmer has stepped off. */
export function takeBack(spec: PadSpec): void {
  const { id, x, z } = spec;
  const pad = pads.get(id);
  if (session.visitId || !pad) return;
  const coins = returnCoins(id);
  delete farmState.choice[id];
  pad.lock = spec.kind !== 'spot';
  pad.stand = 0;
  refreshPads();
  saveFarm();
  playSound('click');
  if (coins > 0) popText(x, 2.6, z, `+${formatNumber(coins)} de volta`, '#ffe14a');
}

/** Gives back all coins on a pad, and says how many they were. */
export function returnCoins(padId: string): number {
  const coins = paidOn(padId);
  farmState.coins += coins;
  forgetPayment(padId);
  return coins;
}

/** The coins are the farm's again, or were spent. */
export function forgetPayment(padId: string): void {
  dropMoneyPile(padId);
  delete farmState.paid[padId];
  delete farmState.choiceP[padId];
}

/** A building site begins, which is paid: the farm remembers what it has cost if that was more than half of all coins. */
export function noteStart(spec: PadSpec): void {
  const coins = padPrice(spec);
  if (coins > farmState.coins) farmState.dearStart = { spot: spec.id, coins, at: Date.now() };
  else delete farmState.dearStart;
}

/** So many seconds are left in which the building site can be taken back. */
export function secondsToTakeBack(spotId: string): number {
  const { dearStart } = farmState;
  if (dearStart?.spot !== spotId || session.visitId) return 0;
  const age = (Date.now() - dearStart.at) / 1000;
  return age < 0 ? 0 : Math.max(0, secondsToRegret - age);
}

/** Gives back all that the building site has cost; false when it is too late. */
export function takeBackSite(spotId: string): boolean {
  const entry = buildingCatalog[farmState.building[spotId]?.type ?? ''];
  const coins = farmState.dearStart?.coins ?? 0;
  if (!entry || secondsToTakeBack(spotId) === 0) return false;
  farmState.coins += coins;
  addMaterials(entry.cost);
  delete farmState.building[spotId];
  delete farmState.lixoOwn?.[spotId];
  delete farmState.dearStart;
  return true;
}
