// Taking back what lies on a pad: coins put there by mistake, and a building chosen by mistake.
import { formatNumber } from '../../front/format';
import { popText } from '../../front/pops';
import { saveFarm } from '../save/saveFarm';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { playSound } from '../sound';
import { dropMoneyPile } from './money';
import { paidOn } from './padList';
import type { PadSpec } from './padRules';
import { pads, refreshPads } from './pads';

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
