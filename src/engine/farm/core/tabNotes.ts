// Notes that a page leaves for the next page of the same browser tab.
import { farmKey } from './save/session';

export type TabNote =
  /** Play starts without the start screen. */
  | 'autoplay'
  /** The tab has loaded anew because the account's answer came late. */
  | 'late-account'
  /** The tab has gone to the farm that the server knows as this browser's. */
  | 'found-farm'
  /** Another tab plays this farm. */
  | 'other-tab'
  /** The farm was played in another tab, and goes on here. */
  | 'newer-farm'
  /** Who has signed in, where the browser's own storage is full. */
  | 'signed-in'
  /** Whom the player wants to give something, once his farm is ready for it. */
  | 'gift';

export function leaveTabNote(note: TabNote, text = '1'): void {
  try {
    sessionStorage.setItem(farmKey(note), text);
  } catch {
    // The next page then starts as usual.
  }
}

/** What the note says; null when there is none. */
export function readTabNote(note: TabNote): string | null {
  try {
    return sessionStorage.getItem(farmKey(note));
  } catch {
    return null;
  }
}

export function hasTabNote(note: TabNote): boolean {
  return Boolean(readTabNote(note));
}

/** Reads the note and throws it away. */
export function takeTabNote(note: TabNote): boolean {
  const left = hasTabNote(note);
  if (left) sessionStorage.removeItem(farmKey(note));
  return left;
}
