// Settings, statistics and small saves of the game modules: one JSON value under each key of this game.
import { platformBridge } from './bridge';
import { storageKey } from './config';
import { isRecord } from './records';

/**
 * What is stored under the key; the caller owns it. Fields that a stored record lacks are the fallback's, and so is all
 * where nothing readable is stored. What the fields hold is not checked.
 */
export function loadStored<T>(key: string, fallback: T): T {
  const usual = structuredClone(fallback);
  const text = platformBridge.storage.getItem(storageKey(key));
  if (!text) return usual;
  try {
    const stored: unknown = JSON.parse(text);
    if (Array.isArray(fallback)) return stored as T;
    return isRecord(stored) ? { ...usual, ...(stored as T) } : usual;
  } catch {
    return usual;
  }
}

export function saveStored(key: string, value: unknown): void {
  platformBridge.storage.setItem(storageKey(key), JSON.stringify(value));
}

export function removeStored(key: string): void {
  platformBridge.storage.removeItem(storageKey(key));
}

/** Tells, until the signal ends it, when another tab has changed what is stored under the key. */
export function onStoredElsewhere(key: string, listener: () => void, signal: AbortSignal): void {
  const onStorage = (event: StorageEvent): void => {
    if (event.key === storageKey(key)) listener();
  };
  window.addEventListener('storage', onStorage, { signal });
}
