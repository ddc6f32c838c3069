import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { showToast } from '../../front/messages';
import { setFarmHooks } from '../farmHooks';
import { farmPlayer } from '../player';
import { fakeServer, fakeStorage, openFakePage, visited } from './fakePage';
import { type FarmCloud, type FarmServer, type ServerWrite, setFarmSources } from './farmSources';
import { leavePage, removeFarm, saveFarm, startSaving } from './saveFarm';
import { pushServerFarm } from './serverSave';
import { session } from './session';
import { farmState, newFarmState, setFarmState } from './state';

vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

const page = new EventTarget() as EventTarget & { hidden: boolean };
const storeKey = 'lunavis-farm-save';

let now = Date.now();
let store: Storage;
let write: ReturnType<typeof vi.fn<FarmServer['write']>>;

beforeEach(() => {
  // Far from the last test, whose writes hold back the next ones.
  now += 1e6;
  vi.useFakeTimers({ now });
  openFakePage();
  vi.stubGlobal('document', page);
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  store = fakeStorage({});
  setFarmHooks({ store } as never);
  write = vi.fn(async (): Promise<ServerWrite> => ({ kind: 'stored', rev: 8 }));
  setFarmSources({ server: fakeServer({ write }) });
  setFarmState({ ...newFarmState(), coins: 1 });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.mocked(showToast).mockClear();
});

function savedCoins(storage: Storage, key: string): number | undefined {
  return JSON.parse(storage.getItem(key) ?? '{}').coins;
}

/** Saves with that many coins, so many seconds later. */
function saveLater(seconds: number, coins: number): void {
  vi.advanceTimersByTime(seconds * 1000);
  farmState.coins = coins;
  saveFarm();
}

test('nothing is written before the world stands', () => {
  farmPlayer.bag = [{ g: 'milho', v: 12 }];
  farmPlayer.o.position.set(1.26, 0, -2.25);
  saveFarm();
  expect(localStorage).toEqual(fakeStorage({}));
  startSaving();
  saveFarm();
  expect(farmState).toMatchObject({ t: now, bag: [{ g: 'milho', v: 12 }], mePos: [1.3, -2.2] });
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(1);
});

test("each copy has its pace, and a page that hides doesn't wait for it", () => {
  saveFarm();
  saveLater(10, 2);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(2);
  expect(savedCoins(store, storeKey)).toBe(1);
  saveLater(11, 3);
  expect(savedCoins(store, storeKey)).toBe(3);

  farmState.coins = 4;
  page.hidden = true;
  page.dispatchEvent(new Event('visibilitychange'));
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(4);
  expect(savedCoins(store, storeKey)).toBe(4);
});

test('the farm server is told every 8 seconds, and at once when the page hides', () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio', farmOwnerEmail: 'a@b.c' });
  for (const seconds of [0, 3, 3, 3]) saveLater(seconds, 5);
  expect(write).toHaveBeenCalledTimes(2);
  expect(write).toHaveBeenCalledWith('sitio', expect.objectContaining({ owner: 'a@b.c', force: false }));
  saveFarm(true);
  expect(write).toHaveBeenCalledTimes(3);
  // The host's one place is for the browser's own farm.
  expect(store).toEqual(fakeStorage({}));
});

test.each([
  { visitId: 'bia', localSaveKey: 'pomarel-visit' },
  { demoId: 'horde', localSaveKey: 'pomarel-demo-horde' },
])('a farm that is not his own touches nothing of the player: %o', mode => {
  Object.assign(session, mode);
  saveFarm(true);
  expect(Object.keys(localStorage)).toEqual([mode.localSaveKey]);
  expect(store).toEqual(fakeStorage({}));
  expect(write).not.toHaveBeenCalled();
});

test('a farm that was given up is not written back, not even by the page that hides', () => {
  saveFarm();
  removeFarm();
  leavePage();
  saveFarm(true);
  expect(localStorage).toEqual(fakeStorage({}));
  expect(store).toEqual(fakeStorage({}));
  expect(visited).toEqual(['reload']);
  page.dispatchEvent(new Event('pageshow'));
  expect(visited).toEqual(['reload', 'reload']);
});

test.each([
  ['behind', 0, 2, true],
  ['as far', 1, 1, false],
  ['further', 2, 1, false],
])('a copy on the server that is %s', async (_, there, here, replaced) => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio', serverRev: 3 });
  farmState.stats.sold = here;
  const stored = { coins: 77, stats: { sold: there } };
  write.mockResolvedValueOnce({ kind: 'conflict', rev: 6, state: stored });
  expect(await pushServerFarm(true)).toBe(replaced);

  if (replaced) {
    expect(write).toHaveBeenLastCalledWith('sitio', expect.objectContaining({ base: 6, force: true }));
    expect(session.serverRev).toBe(8);
    return;
  }
  saveFarm(true);
  expect(write).toHaveBeenCalledOnce();
  expect(savedCoins(localStorage, 'pomarel-farm-sitio')).toBe(77);
  expect(showToast).toHaveBeenCalledWith(expect.stringContaining('avançou em outro aparelho'));
  expect(visited).toEqual([]);
  vi.advanceTimersByTime(1500);
  expect(visited).toEqual(['reload']);
});

test("the account's copies have their pace, and a refused one stops the page", async () => {
  const saveCloudFarm = vi.fn<FarmCloud['saveCloudFarm']>(async () => {});
  const savePublic = vi.fn<FarmCloud['savePublic']>(async () => {});
  Object.assign(session, {
    cloudModule: { saveCloudFarm, savePublic },
    cloudUser: { uid: 'ana', name: 'Ana', email: '' },
    accountSaveKey: 'pomarel-cloud-ana',
    cloudSaveOn: true,
    cloudCopyLoaded: false,
  });
  saveFarm(true);
  expect(saveCloudFarm).not.toHaveBeenCalled();

  session.cloudCopyLoaded = true;
  for (const seconds of [0, 9, 2, 50]) saveLater(seconds, 5);
  expect([saveCloudFarm.mock.calls.length, savePublic.mock.calls.length]).toEqual([3, 2]);

  saveCloudFarm.mockRejectedValueOnce({ code: 'permission-denied' });
  saveFarm(true);
  await vi.advanceTimersByTimeAsync(0);
  expect(session.saveBlocked).toBe(true);
  expect(localStorage.getItem('pomarel-cloud-ana')).toBeNull();
  vi.advanceTimersByTime(1500);
  expect(localStorage.getItem('pomarel-cloud-ana')).toBeNull();
  expect(visited).toEqual(['reload']);
});
