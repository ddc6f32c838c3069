/*
 * Plays through signing in and out in farmCloud.ts with a fake library, and checks what listeners
 * are told and what the browser remembers. A test sets the stored account and the library's user,
 * then opens a page, which loads the modules anew because farmCloud.ts reads the remembered
 * account as it loads. `change` stands for the library noticing another user.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage, openFakePage } from '../save/fakePage';
import type { CloudUser, FarmCloud } from '../save/farmSources';

const ana: CloudUser = { uid: 'ana', name: 'Ana', email: 'ana@example.com' };
const key = 'pomarel-signed-in';

/** Whom the library knows, and whom it tells of changes. */
const library = { user: null as CloudUser | null, listener: async () => {} };

vi.mock('./cloudLibrary', () => ({
  openLibrary: () => ({
    currentUser: () => library.user,
    watchUser(listener: () => Promise<void>) {
      library.listener = listener;
      // Reports at once, as the real one does when it knows who is signed in.
      listener();
    },
    signEmail: () => change(ana),
    signOutFarm: () => change(null),
    // Renewing the token fails and signs the player out, so the second try of `loadCloudFarm`
    // meets the other error.
    idToken: () => change(null),
    async loadCloudFarm() {
      if (library.user) throw { code: 'unauthenticated' };
      throw { code: 'permission-denied' };
    },
  }),
}));

beforeEach(() => {
  vi.resetModules();
  openFakePage();
});

afterEach(() => {
  vi.unstubAllGlobals();
});

async function change(user: CloudUser | null): Promise<void> {
  library.user = user;
  await library.listener();
}

/** A page of its own, and whom it has been told of. */
async function openPage(): Promise<{ cloud: FarmCloud; told: (CloudUser | null)[] }> {
  const { gameConfig } = await import('../../../base/config');
  Object.assign(gameConfig, { firebase: { apiKey: 'any', projectId: 'any', authDomain: '' } });
  const { farmCloud: cloud } = await import('./farmCloud');
  const told: (CloudUser | null)[] = [];
  await cloud.startCloud(user => told.push(user));
  // `startCloud` doesn't wait for the library, so its import has to settle before the test goes
  // on.
  await vi.dynamicImportSettled();
  return { cloud, told };
}

test('who is no longer known goes on as who he was, until he signs in again or out', async () => {
  localStorage.setItem(key, JSON.stringify(ana));
  library.user = ana;
  const { cloud, told } = await openPage();
  expect(cloud.needsSignIn()).toBe(false);
  // The store refuses his token, and nobody gives him another one.
  await expect(cloud.loadCloudFarm('ana')).rejects.toMatchObject({ code: 'permission-denied' });
  await vi.waitFor(() => expect(cloud.needsSignIn()).toBe(true));
  // Once from `startCloud` and once on being disowned; the library's first report changed nothing
  // and was passed over.
  expect(told).toEqual([ana, ana]);

  await cloud.signEmail('', '');
  expect([cloud.needsSignIn(), told.length]).toEqual([false, 3]);
  await cloud.signOutFarm();
  expect([told.at(-1), localStorage.getItem(key)]).toEqual([null, null]);
});

test('who signs out in another tab is signed out here', async () => {
  localStorage.setItem(key, JSON.stringify(ana));
  library.user = ana;
  const { cloud, told } = await openPage();
  // Another tab forgets the account before it signs out. With nothing remembered, the null that
  // follows counts as leaving, not as being disowned.
  localStorage.removeItem(key);
  await change(null);
  expect([cloud.needsSignIn(), told.at(-1)]).toEqual([false, null]);
});

test('who signs in while the storage is full still is on the next page', async () => {
  const full = fakeStorage({});
  vi.stubGlobal('localStorage', {
    getItem: full.getItem,
    removeItem: full.removeItem,
    setItem() {
      throw new DOMException('full', 'QuotaExceededError');
    },
  });
  library.user = null;
  const { cloud } = await openPage();
  await cloud.signEmail('', '');
  vi.resetModules();
  // The first one told comes from memory, before the library answers; as storage refused the
  // account, it can only come from the tab's note.
  expect((await openPage()).told[0]).toEqual(ana);
});
