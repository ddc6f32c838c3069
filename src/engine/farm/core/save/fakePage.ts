// For tests in Node: the little of a page that loading and saving a farm needs.
import { vi } from 'vitest';
import type { FarmHooks } from '../../../module';
import { setFarmHooks } from '../farmHooks';
import { type FarmCloud, type FarmServer, setFarmSources } from './farmSources';
import { session } from './session';

const freshSession = { ...session };

/** The addresses that the farm has sent the page to. */
export const visited: string[] = [];

/** Those that it has given itself without loading anything. */
export const addresses: string[] = [];

/** A page at this address, with these stored texts and nobody online. */
export function openFakePage(search = '', stored: Readonly<Record<string, unknown>> = {}): void {
  Object.assign(session, freshSession);
  visited.length = 0;
  addresses.length = 0;
  vi.stubGlobal('localStorage', fakeStorage(stored));
  vi.stubGlobal('sessionStorage', fakeStorage({}));
  vi.stubGlobal('location', {
    search,
    pathname: '/',
    assign: (address: string) => visited.push(address),
    reload: () => visited.push('reload'),
  });
  vi.stubGlobal('history', {
    replaceState: (_state: unknown, _title: string, address: string) => addresses.push(address),
  });
  vi.stubGlobal('document', { hidden: false });
  vi.stubGlobal('navigator', { cookieEnabled: true });
  vi.stubGlobal('fetch', async () => new Response());
  setFarmHooks({} as FarmHooks);
  setFarmSources({ server: fakeServer() });
}

/** A farm server that is not there, but for what the test gives it. */
export function fakeServer(answers: Partial<FarmServer> = {}): FarmServer {
  return {
    list: async () => undefined,
    read: async () => ({ kind: 'silent' }),
    write: async () => ({ kind: 'silent' }),
    sendGift: async () => 'silent',
    takeGifts: async () => [],
    ...answers,
  };
}

/** The players' accounts, of which only what the test gives is there. */
export function fakeCloud(answers: Partial<FarmCloud>): FarmCloud {
  return { cloudOn: () => true, needsSignIn: () => false, authMsg: String, ...answers } as FarmCloud;
}

/** Texts stay as they are; anything else is stored as JSON. */
export function fakeStorage(stored: Readonly<Record<string, unknown>>): Storage {
  const storage: Record<string, string> & Storage = Object.create({
    getItem: (key: string) => storage[key] ?? null,
    setItem: (key: string, value: string) => {
      storage[key] = value;
    },
    removeItem: (key: string) => delete storage[key],
  });
  for (const [key, value] of Object.entries(stored)) {
    storage[key] = typeof value === 'string' ? value : JSON.stringify(value);
  }
  return storage;
}
