// Writes the farm back to every place that keeps a copy of it.
import { playing } from '../clock';
import { round } from '../math';
import { farmPlayer } from '../player';
import { stampWork } from '../production/underway';
import { reportCounted } from '../report';
import { publishShowcase, saveAccountFarm } from './cloudSave';
import { isAskedFor, isDeviceCopyRefused, writeDeviceCopy } from './deviceCopy';
import { markPlayed } from './newerCopy';
import { letGo, stepBack, watchOtherTabs } from './otherTabs';
import { pace } from './pace';
import { notePresence, wasPlayed, watchPresence } from './presence';
import { pushServerFarm } from './serverSave';
import { hostStore, isOwnFarm, isSafeOnline, saveKey, session, storeSaveKey } from './session';
import { shortenWaits } from './shortenWaits';
import { farmState } from './state';
import { watchSaving } from './unsaved';

const isStoreDue = pace(20_000);

let saving = false;
/** The host's store has taken the last copy that it was given. */
let isInStore = false;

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
    // A start screen that nobody plays behind has nothing to save, and may be one of many.
    if (playing) saveFarm(true);
  });
  // Who goes on in another window finds there what was done in this one.
  addEventListener('blur', () => {
    if (playing) saveFarm(true);
  });
  addEventListener('storage', ({ key }) => {
    if (key !== saveKey() || !playing || document.hidden) return;
    const asked = isAskedFor();
    saveFarm(true);
    if (asked && !isUnsaved()) letGo();
  });
  // The browser's back button may bring a page back as it was left, when it no longer saves.
  addEventListener('pageshow', () => {
    if (session.leaving) location.reload();
  });
  watchPresence();
  watchOtherTabs();
}

/** Saves now. What may be written only now and then waits for its turn, unless it must be `immediate`. */
export function saveFarm(immediate = false): void {
  if (saveOnDevice(immediate)) sendFarm(immediate);
}

/** Writes the copies that are kept online. */
export function sendFarm(immediate: boolean): void {
  pushServerFarm(immediate);
  publishShowcase(immediate);
}

/** Writes the copies that need no server; false when nothing may be saved any more. */
export function saveOnDevice(immediate: boolean): boolean {
  if (!saving || session.saveBlocked || session.leaving || stepBack()) return false;
  stampFarm();
  const text = JSON.stringify(farmState);
  writeDeviceCopy(text);
  if (isStoreDue(immediate)) saveInStore(text);
  watchSaving(isUnsaved() && !isSafeOnline());
  return true;
}

/** Sends the farm to where it is kept online; true when one of these places has taken it. */
export async function saveOnline(): Promise<boolean> {
  const taken = await Promise.all([pushServerFarm(true), saveAccountFarm().catch(() => false)]);
  return taken.includes(true);
}

/** No place on this device has taken what was played, so that it ends with the page. */
export function isUnsaved(): boolean {
  return isOwnFarm() && isDeviceCopyRefused() && !isInStore;
}

/** Writes into the record what only the farmer and the things on his farm know. */
export function stampFarm(): void {
  const { x, z } = farmPlayer.o.position;
  const place: [x: number, z: number] = [round(x * 10) / 10, round(z * 10) / 10];
  // Gamepads are heard by nobody but the farmer.
  if (String(place) !== String(farmState.mePos)) notePresence();
  // Who only presses on the start screen plays nothing: the farm may be further elsewhere.
  if (wasPlayed() && playing) markPlayed(farmState);
  farmState.t = Date.now();
  farmState.bag = farmPlayer.bag;
  stampWork();
  farmState.mePos = place;
  shortenWaits(farmState);
}

function saveInStore(text: string): void {
  const host = hostStore();
  isInStore = host !== undefined;
  try {
    host?.setItem(storeSaveKey, text);
  } catch {
    // The browser's own copy stands.
    isInStore = false;
  }
}
