// How far the campaign is open: level i may be played when i is at most the level reached.
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';

/** The number of campaign levels unlocked beyond the first. */
export function levelReached(): number {
  const stored = Math.floor(Number(platformBridge.storage.getItem(storageKey('progress'))));
  return Number.isFinite(stored) ? Math.max(0, stored) : 0;
}

/** Opens the campaign up to level n; what was open already stays open. */
export function raiseLevelReached(n: number): void {
  platformBridge.storage.setItem(storageKey('progress'), String(Math.max(levelReached(), n)));
}
