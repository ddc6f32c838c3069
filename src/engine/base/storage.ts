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
    return kept === undefined ? browserText(key) : kept;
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

/** What the browser itself keeps, and other tabs see; null when that is nothing, or can't be read. */
export function browserText(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** The browser refused the last change of this key: it ends with the page. */
export function isRefused(key: string): boolean {
  return unsaved.has(key);
}

export function localBridgeStorage(): BridgeStorage {
  return pageStorage;
}
