import { afterEach, expect, test, vi } from 'vitest';
import { pageStorage } from './storage';

afterEach(() => vi.unstubAllGlobals());

/** The browser's storage, which can start to refuse changes. */
function stubLocalStorage(values: Record<string, string>) {
  const stored = new Map(Object.entries(values));
  const door = { refuses: false, stored };
  const change = (write: () => void): void => {
    if (door.refuses) throw new DOMException('refused', 'QuotaExceededError');
    write();
  };
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => change(() => stored.set(key, value)),
    removeItem: (key: string) => change(() => stored.delete(key)),
  });
  return door;
}

test('what the browser refuses to write or remove still counts for the run', () => {
  const browser = stubLocalStorage({ coins: '1', tool: 'hoe' });
  browser.refuses = true;
  pageStorage.setItem('coins', '2');
  pageStorage.removeItem('tool');
  expect(pageStorage.getItem('coins')).toBe('2');
  expect(pageStorage.getItem('tool')).toBeNull();

  browser.refuses = false;
  pageStorage.setItem('coins', '3');
  pageStorage.removeItem('tool');
  expect([...browser.stored]).toEqual([['coins', '3']]);
  browser.stored.set('coins', '4');
  expect(pageStorage.getItem('coins')).toBe('4');
});

test('without any storage the game reads nothing, and remembers for the run', () => {
  vi.stubGlobal('localStorage', undefined);
  expect(pageStorage.getItem('save')).toBeNull();
  pageStorage.setItem('save', 'kept');
  expect(pageStorage.getItem('save')).toBe('kept');
});
