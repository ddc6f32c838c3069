// The page's local storage behind a door that never fails.

/** A key-value store of texts. */
export interface BridgeStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/** What the browser refused to write or to remove (null), kept for the run. */
const unsaved = new Map<string, string | null>();

/** The one store over the page's local storage that everybody shares. */
export const pageStorage: BridgeStorage = {
  getItem(key) {
    const kept = unsaved.get(key);
    if (kept !== undefined) return kept;
    try {
      return localStorage.getItem(key);
    } catch {
      return null;
    }
  },

  setItem(key, value) {
    try {
      localStorage.setItem(key, value);
      unsaved.delete(key);
    } catch {
      unsaved.set(key, value);
    }
  },

  removeItem(key) {
    try {
      localStorage.removeItem(key);
      unsaved.delete(key);
    } catch {
      unsaved.set(key, null);
    }
  },
};

export function localBridgeStorage(): BridgeStorage {
  return pageStorage;
}
