// Writes the farm back to every place that keeps a copy of it.
import { pageStorage } from '../../../base/storage';
import { round } from '../math';
import { farmPlayer } from '../player';
import { reportCounted } from '../report';
import { publishShowcase } from './cloudSave';
import { pushServerFarm } from './serverSave';
import { farmKey, hostStore, openPage, saveKey, session, storeSaveKey } from './session';
import { farmState } from './state';

const storeGapMs = 20_000;

let saving = false;
let lastStoreSave = 0;

/**
 * From here on the farm is saved: its world stands, and the farmer carries the saved bag. Anything written before would
 * lose the bag and the time since which the farm has earned.
 */
export function startSaving(): void {
  if (saving) return;
  saving = true;
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) return;
    reportCounted();
    saveFarm(true);
  });
  // The browser's back button may bring a page back as it was left, when it no longer saves.
  addEventListener('pageshow', () => {
    if (session.leaving) location.reload();
  });
}

/** Saves now. What may be written only now and then waits for its turn, unless it must be `immediate`. */
export function saveFarm(immediate = false): void {
  if (!saveOnDevice(immediate)) return;
  pushServerFarm(immediate);
  publishShowcase(immediate);
}

/** Writes the copies that need no server; false when nothing may be saved any more. */
export function saveOnDevice(immediate: boolean): boolean {
  if (!saving || session.saveBlocked || session.leaving) return false;
  stampFarm();
  const text = JSON.stringify(farmState);
  pageStorage.setItem(saveKey(), text);
  if (immediate || Date.now() - lastStoreSave > storeGapMs) saveInStore(text);
  return true;
}

/** Writes into the record what only the farmer knows. */
export function stampFarm(): void {
  const { x, z } = farmPlayer.o.position;
  farmState.t = Date.now();
  farmState.bag = farmPlayer.bag;
  farmState.mePos = [round(x * 10) / 10, round(z * 10) / 10];
}

/**
 * Forgets the farm that is played, so that the next page begins a new one. Nothing of this page writes it back: the page
 * has to be left.
 */
export function removeFarm(): void {
  session.leaving = true;
  pageStorage.removeItem(saveKey());
  pageStorage.removeItem(farmKey(`pos-${saveKey()}`));
  try {
    hostStore()?.removeItem(storeSaveKey);
  } catch {
    // The host keeps its copy.
  }
}

/** Saves the farm and goes on to the next page. */
export function leavePage(query?: string): void {
  saveFarm();
  openPage(query);
}

function saveInStore(text: string): void {
  const store = hostStore();
  if (!store) return;
  lastStoreSave = Date.now();
  try {
    store.setItem(storeSaveKey, text);
  } catch {
    // The browser's own copy stands.
  }
}
