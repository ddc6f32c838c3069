// The ways out of the page: with the farm that was played, and without the one that is given up.
import { browserText, isRefused, pageStorage } from '../../../base/storage';
import { playing } from '../clock';
import { isUnsaved, saveOnDevice, saveOnline, sendFarm } from './saveFarm';
import { farmKey, hostStore, openPage, saveKey, session, storeSaveKey } from './session';
import { newFarmState } from './state';
import { tellUnsaved } from './unsaved';
import { within } from './within';

const onlineLimitMs = 8000;

/** Saves the farm and goes on to the next page. A farm that nobody has taken would end with this one, so it stays. */
export async function leavePage(query?: string): Promise<void> {
  if (saveOnDevice(true)) sendFarm(false);
  const wouldBeLost = playing && !session.leaving && isUnsaved();
  if (wouldBeLost && !(await within(onlineLimitMs, saveOnline()))) tellUnsaved();
  else openPage(query);
}

/**
 * Puts a new farm in the place of the one that is played; other tabs take it up. Nothing of this page is saved any more: it
 * has to be left. False when the browser holds on to the old farm, which then goes on.
 */
export function removeFarm(): boolean {
  pageStorage.setItem(saveKey(), JSON.stringify(newFarmState()));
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
