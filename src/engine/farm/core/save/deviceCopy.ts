// The browser's own copy of the farm. All tabs share it, so a tab looks at what is there before it writes.
import { parseJson } from '../../../base/records';
import { browserText, isRefused, pageStorage } from '../../../base/storage';
import { isOwnFarm, saveKey } from './session';

/** What stood there when this page last read or wrote it, by key. */
const lastSeen = new Map<string, string | null>();

export function readDeviceCopy(key: string): unknown {
  look(key);
  return parseJson(pageStorage.getItem(key));
}

export function writeDeviceCopy(text: string): void {
  pageStorage.setItem(saveKey(), text);
  look(saveKey());
}

/** The browser refused the last one. */
export function isDeviceCopyRefused(): boolean {
  return isRefused(saveKey());
}

/** What this page has read goes before whatever was written since. */
export function acceptDeviceCopy(): void {
  look(saveKey());
}

/**
 * Another tab has written since: its farm is the newer one, whatever the clocks say. A copy that is gone altogether is no
 * farm to give way to, and what lives only in this page is never given up.
 */
export function isPlayedElsewhere(): boolean {
  const text = browserText(saveKey());
  return (
    isOwnFarm() && !isDeviceCopyRefused() && text !== null && text.trimEnd() !== lastSeen.get(saveKey())?.trimEnd()
  );
}

/** Asks the tab that plays the farm to save it once more and to let go of it. The blank at the end changes nothing. */
export function askForFarm(): void {
  const text = browserText(saveKey());
  if (text !== null) pageStorage.setItem(saveKey(), `${text} `);
}

/** Another tab waits for what has been played here. */
export function isAskedFor(): boolean {
  return browserText(saveKey()) === `${lastSeen.get(saveKey())} `;
}

function look(key: string): void {
  lastSeen.set(key, browserText(key));
}
