// The ways out of the page: with the farm that was played, and without the one that is given up.
import { browserText, isRefused, pageStorage } from '../../../base/storage';
import { showToast } from '../../front/messages';
import { playing } from '../clock';
import { isUnsaved, saveOnDevice, saveOnline, sendFarm } from './saveFarm';
import { farmKey, hostStore, openPage, saveKey, session, storeSaveKey } from './session';
import { newFarmState } from './state';
import { tellUnsaved } from './unsaved';
import { within } from './within';

const onlineLimitMs = 8000;

/**
 * Saves the farm and goes on to the next page. A farm that nobody has taken would end with this one, so it stays; and so does
 * one that can't be opened again just now.
 */
export async function leavePage(query?: string): Promise<void> {
  if (saveOnDevice(true)) sendFarm(false);
  const wouldBeLost = playing && !session.leaving && isUnsaved();
  if (wouldBeLost && !(await within(onlineLimitMs, saveOnline()))) tellUnsaved();
  else if (playing && !session.leaving && (await isCutOff()))
    showToast('📡 Sem internet agora: continue jogando por aqui');
  else openPage(query);
}

/** The next page couldn't come. Only asking for it tells: some devices are offline and yet have the game on them. */
export async function isCutOff(): Promise<boolean> {
  return !(await within(onlineLimitMs, fetch(location.pathname, { method: 'HEAD' })));
}

/**
 * Puts a new farm in the place of the one that is played; other tabs take it up. Nothing of this page is saved any more: it
 * has to be left. False when the browser holds on to the old farm, which then goes on.
 */
export function removeFarm(next = newFarmState()): boolean {
  pageStorage.setItem(saveKey(), JSON.stringify(next));
  if (isRefused(saveKey())) pageStorage.removeItem(saveKey());
  if (isRefused(saveKey()) && browserText(saveKey()) !== null) return false;
  session.leaving = true;
  pageStorage.removeItem(farmKey(`pos-${saveKey()}`));
  try {
    hostStore()?.removeItem(storeSaveKey);
  } catch {
    // The host keeps its copy.
  }
  return true;
}
