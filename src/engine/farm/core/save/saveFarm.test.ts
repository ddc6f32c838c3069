/*
 * Drives the saving modules on a faked page, clock and farm server, and checks which copies are
 * written, when the player is told and when the page loads anew. The modules are loaded once for
 * all tests, so their own variables live on: startSaving in the first test and startPlaying in the
 * second hold for those after them, and the order of the tests matters. Storages, hooks, the
 * server's answer and a farm with 1 coin are set up before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import { startPlaying } from '../clock';
import { setFarmHooks } from '../farmHooks';
import { farmPlayer } from '../player';
import { askForFarm } from './deviceCopy';
import { fakeServer, fakeStorage, openFakePage, visited } from './fakePage';
import { type FarmServer, type ServerWrite, setFarmSources } from './farmSources';
import { leavePage, removeFarm } from './leavePage';
import { saveFarm, startSaving } from './saveFarm';
import { registerServerFarm } from './serverFarms';
import { pushServerFarm } from './serverSave';
import { session } from './session';
import { farmState, newFarmState, setFarmState } from './state';

vi.mock('../../front/hud', () => ({ togglePanel: vi.fn() }));
vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

/**
 * One object serves as document and as window for all tests. startSaving hangs its listeners on it
 * a single time, so a new object for each test would hear no event.
 */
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
  Object.assign(page, { hidden: false, hasFocus: () => true });
  vi.stubGlobal('document', page);
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  vi.stubGlobal('removeEventListener', page.removeEventListener.bind(page));
  store = fakeStorage({});
  setFarmHooks({ store } as never);
  write = vi.fn(async (): Promise<ServerWrite> => ({ kind: 'stored', rev: 8 }));
  setFarmSources({ server: fakeServer({ write }) });
  setFarmState({ ...newFarmState(), coins: 1 });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.clearAllMocks();
});

/** In place of what a full storage would do. */
function refuse(): never {
  throw new DOMException('full', 'QuotaExceededError');
}

function savedCoins(storage: Storage, key: string): number | undefined {
  return JSON.parse(storage.getItem(key) ?? '{}').coins;
}

/** Saves with that many coins, so many seconds later. */
function saveLater(seconds: number, coins: number): void {
  vi.advanceTimersByTime(seconds * 1000);
  farmState.coins = coins;
  saveFarm();
}

// This has to be the first test, since saving stays true once startSaving has run.
test('nothing is written before the world stands', () => {
  farmPlayer.bag = [{ g: 'milho', v: 12 }];
  farmPlayer.o.position.set(1.26, 0, -2.25);
  saveFarm();
  expect(localStorage).toEqual(fakeStorage({}));
  startSaving();
  saveFarm();
  // The place is kept to a tenth: 1.26 becomes 12.6, then 13, then 1.3, and -2.25 becomes -22.5,
  // which rounds up to -22 and gives -2.2.
  expect(farmState).toMatchObject({ t: now, bag: [{ g: 'milho', v: 12 }], mePos: [1.3, -2.2] });
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(1);
});

test("each copy has its pace, and a page that hides doesn't wait for it", () => {
  startPlaying();
  saveFarm();
  saveLater(10, 2);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(2);
  // The store took the copy with 1 coin at second 0 and then waits 20 seconds. At second 10 it is
  // too early, at second 21 it takes the third.
  expect(savedCoins(store, storeKey)).toBe(1);
  saveLater(11, 3);
  expect(savedCoins(store, storeKey)).toBe(3);

  farmState.coins = 4;
  page.hidden = true;
  page.dispatchEvent(new Event('visibilitychange'));
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(4);
  expect(savedCoins(store, storeKey)).toBe(4);
});

test('the farm server is told every 8 seconds, and at once when the page hides', async () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio', farmOwnerEmail: 'a@b.c' });
  // The saves fall at seconds 0, 3, 6 and 9. The first is sent, those at 3 and 6 are within the 8
  // seconds, and the one at 9 is sent again: two calls.
  for (const seconds of [0, 3, 3, 3]) {
    saveLater(seconds, 5);
    await vi.advanceTimersByTimeAsync(0);
  }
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
  expect(Object.keys(localStorage).filter(key => key !== 'pomarel-device')).toEqual([mode.localSaveKey]);
  expect(store).toEqual(fakeStorage({}));
  expect(write).not.toHaveBeenCalled();
});

test('a farm that was given up is not written back, not even by the page that hides', () => {
  saveFarm();
  removeFarm();
  leavePage();
  saveFarm(true);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(200);
  expect(store).toEqual(fakeStorage({}));
  expect(visited).toEqual(['reload']);
  // A page that the back button brings back still has leaving set and would save nothing, so it is
  // loaded once more.
  page.dispatchEvent(new Event('pageshow'));
  expect(visited).toEqual(['reload', 'reload']);
});

// The two numbers are stats.sold in the server's copy and in the farm of this page. With 0 against
// 2 the page's farm replaces the copy; a tie of 1 and 1 goes to the server's copy, like 2 against
// 1.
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
  // saveBlocked is set by now, so this save must neither reach the server nor write over the 77
  // coins that were put in the browser's copy.
  saveFarm(true);
  expect(write).toHaveBeenCalledOnce();
  expect(savedCoins(localStorage, 'pomarel-farm-sitio')).toBe(77);
  expect(showToast).toHaveBeenCalledWith(expect.stringContaining('avançou em outro aparelho'));
  expect(visited).toEqual([]);
  vi.advanceTimersByTime(1500);
  expect(visited).toEqual(['reload']);
});

test.each([
  ['in their order', 'shift'],
  ['the later one first', 'pop'],
] as const)(
  'two saves at once that arrive %s drive nobody out, and the next one brings the newest farm',
  async (_, take) => {
    Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio' });
    saveFarm(true);
    await vi.advanceTimersByTimeAsync(0);
    // The first save has brought the revision to 8. From here this object plays the server, and
    // its revision goes up by one for each write that it takes.
    const server = { rev: session.serverRev, state: JSON.stringify(farmState) };
    const arrivals: (() => void)[] = [];
    write.mockImplementation(async (_id, { base, force, state }) => {
      // The farm is one object that goes on changing, so its text is taken when the write is sent,
      // not when it arrives.
      const text = JSON.stringify(state);
      await new Promise<void>(resolve => arrivals.push(resolve));
      // The first write goes out with base 8, the second with 9, since one is under way. When the
      // second arrives first, 9 isn't 8 and it meets a conflict, but with an older state of this
      // very farm, so settleConflict lets it rest while the other is under way.
      const isStored = base === server.rev && !force;
      if (isStored) Object.assign(server, { rev: server.rev + 1, state: text });
      const { rev } = server;
      return isStored ? { kind: 'stored', rev } : { kind: 'conflict', rev, state: JSON.parse(server.state) };
    });
    saveLater(0, 2);
    saveFarm(true);
    saveLater(0, 3);
    saveFarm(true);
    for (const coins of [undefined, undefined, 4]) {
      // In the third round both writes are through. 9 seconds are past the pause of 8, so this
      // save is sent, with the revision that the server has now: 10, or 9 where the later one came
      // first.
      if (coins) saveLater(9, coins);
      arrivals[take]()?.();
      await vi.advanceTimersByTimeAsync(0);
    }
    expect(JSON.parse(server.state).coins).toBe(4);
    expect([session.saveBlocked, vi.mocked(showToast).mock.calls]).toEqual([false, []]);
  },
);

test('a server that is away is asked less and less often, and gets the farm when it is back', async () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio' });
  const playOn = async (seconds: number): Promise<void> => {
    for (let second = 0; second < seconds; second += 3) {
      saveLater(3, second);
      await vi.advanceTimersByTimeAsync(0);
    }
  };
  write.mockResolvedValue({ kind: 'silent' });
  await playOn(3600);
  // At the usual pause a save every 3 seconds would be sent each 9 seconds, 400 times in the hour.
  // The pause grows with the failures to 16, 32 and then 60 seconds, which leaves little more than
  // 60 writes.
  expect(write.mock.calls.length).toBeLessThan(70);
  write.mockResolvedValue({ kind: 'stored', rev: 1 });
  write.mockClear();
  await playOn(60);
  expect(write).toHaveBeenCalled();
  expect([visited, vi.mocked(showToast).mock.calls]).toEqual([[], []]);
});

test('a server that takes the browser for another one gets the farm once more, under a new id', async () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio' });
  write.mockResolvedValue({ kind: 'foreign' });
  localStorage.setItem('pomarel-farm-sitio', JSON.stringify(farmState));
  // The farm gets a new id and is sent again within this one call. The second such answer finds
  // hasNewId set and turns serverSaveOff on, so the next call sends nothing. hasNewId is never set
  // back, so no later test can go this way again.
  expect(await pushServerFarm(true)).toBe(false);
  await pushServerFarm(true);
  expect(write.mock.calls.map(([id]) => id)).toEqual(['sitio', session.serverFarmId]);
  expect(savedCoins(localStorage, `pomarel-farm-${session.serverFarmId}`)).toBe(1);
  expect(localStorage.getItem('pomarel-farm-sitio')).toBeNull();
});

test.each([
  ['seen side by side', false, ['other-tab']],
  ['one behind the other', true, ['autoplay', 'newer-farm']],
])('of two tabs that are %s, the one played last keeps its farm', (_, comesBack, notes) => {
  saveFarm();
  // Whatever the clock of the other tab says.
  localStorage.setItem('pomarel-proto-v6', JSON.stringify({ ...farmState, coins: 99, t: 5 }));
  // Hidden and shown again, the tab has its player back: stepBack runs within the 5 seconds and
  // with the focus, and leaves the notes for playing on. Without these events the next save takes
  // the page to its start screen.
  for (const hidden of comesBack ? [true, false] : []) {
    page.hidden = hidden;
    page.dispatchEvent(new Event('visibilitychange'));
  }
  saveLater(3, 2);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(99);
  expect(visited).toEqual(['reload']);
  expect(Object.keys(sessionStorage)).toEqual(notes.map(note => `pomarel-${note}`));
});

test('a farm to which another tab has given an id is not sent a second time', async () => {
  saveFarm();
  const { coins } = farmState;
  const moved = { 'pomarel-farm-x': JSON.stringify(farmState), 'pomarel-current': 'x', 'pomarel-migrated': 'x' };
  Object.assign(localStorage, moved);
  expect(await registerServerFarm('Sítio')).toBe(false);
  saveLater(3, 2);
  expect([write.mock.calls, visited, savedCoins(localStorage, 'pomarel-farm-x')]).toEqual([[], ['reload'], coins]);
});

test('a copy that has vanished is no newer farm', () => {
  saveFarm();
  localStorage.removeItem('pomarel-proto-v6');
  saveLater(3, 2);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(2);
  expect(visited).toEqual([]);
});

test('while no place takes the farm its page stays, and the player is told once', async () => {
  setFarmHooks({} as never);
  const { setItem } = localStorage;
  // The method is changed on a new prototype, since the entries are the storage's own properties:
  // a setItem put on the object itself would look like a saved key.
  Object.setPrototypeOf(localStorage, { ...Object.getPrototypeOf(localStorage), setItem: refuse });
  for (const seconds of [0, 3, 3]) saveLater(seconds, 5);
  expect(vi.mocked(togglePanel).mock.calls).toEqual([['saveP', true]]);
  await leavePage('nosplash=1');
  expect(visited).toEqual([]);
  expect(page.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false);

  Object.setPrototypeOf(localStorage, { ...Object.getPrototypeOf(localStorage), setItem });
  saveLater(3, 6);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(6);
  expect(showToast).toHaveBeenCalledOnce();
  expect(page.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(true);
  await leavePage('nosplash=1');
  expect(visited).toEqual(['/?nosplash=1']);
});

test('a farm server that refuses the farm is no place that has it', async () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio', serverFarmLoaded: true });
  vi.stubGlobal('localStorage', undefined);
  write.mockResolvedValue({ kind: 'refused' });
  // The saves fall at seconds 3 to 21. The first refusal doubles the pause to 16 seconds, so the
  // farm is sent at 3 and at 21, and refused twice.
  for (let save = 0; save < 7; save++) {
    saveLater(3, 5);
    await vi.advanceTimersByTimeAsync(0);
  }
  expect(vi.mocked(togglePanel).mock.calls).toEqual([['saveP', true]]);
});

test('a browser that refuses now and then is told of again only when it goes on', () => {
  setFarmHooks({} as never);
  const { setItem } = localStorage;
  const door = Object.getPrototypeOf(localStorage);
  const saveWith = (...refused: boolean[]): void => {
    for (const refuses of refused) {
      Object.setPrototypeOf(localStorage, { ...door, setItem: refuses ? refuse : setItem });
      saveLater(3, 5);
    }
  };
  saveWith(true, false);
  vi.clearAllMocks();
  // No more than two refusals come in a row here before a save succeeds, too few to tell the
  // player again. The six in a row below are told once.
  saveWith(true, true, false, true, false);
  expect([togglePanel, showToast].map(told => vi.mocked(told).mock.calls)).toEqual([[], []]);
  saveWith(true, true, true, true, true, true);
  expect(vi.mocked(togglePanel).mock.calls).toEqual([['saveP', true]]);
  saveWith(false);
  expect(showToast).toHaveBeenCalledOnce();
});

test('without the net the page stays, unless the device has the game on it', async () => {
  vi.stubGlobal('fetch', vi.fn().mockRejectedValueOnce(new TypeError()).mockResolvedValue(new Response()));
  await leavePage('nosplash=1');
  expect([visited, savedCoins(localStorage, 'pomarel-proto-v6')]).toEqual([[], 1]);
  await leavePage('nosplash=1');
  expect(visited).toEqual(['/?nosplash=1']);
});

test('a farm that lives only in its page is not given up for another tab', () => {
  setFarmHooks({} as never);
  saveFarm();
  const { setItem } = localStorage;
  Object.setPrototypeOf(localStorage, { ...Object.getPrototypeOf(localStorage), setItem: refuse });
  saveLater(3, 5);
  const asked = `${localStorage.getItem('pomarel-proto-v6')} `;
  // The first text is the saved copy with a space after it, the second a farm with 99 coins. Both
  // are put in without setItem, which refuses. While isUnsaved is true the listener must not let
  // go, else what was played would end with the page.
  for (const text of [asked, JSON.stringify({ ...farmState, coins: 99 })]) {
    Object.assign(localStorage, { 'pomarel-proto-v6': text });
    page.dispatchEvent(Object.assign(new Event('storage'), { key: 'pomarel-proto-v6' }));
    saveLater(3, 5);
  }
  Object.setPrototypeOf(localStorage, { ...Object.getPrototypeOf(localStorage), setItem });
  saveLater(3, 6);
  expect([visited, savedCoins(localStorage, 'pomarel-proto-v6')]).toEqual([[], 6]);
});

test('a farm that only the server takes may be left once it has it', async () => {
  Object.assign(session, { serverFarmId: 'sitio', localSaveKey: 'pomarel-farm-sitio', serverFarmLoaded: true });
  vi.stubGlobal('localStorage', undefined);
  write.mockResolvedValue({ kind: 'silent' });
  await leavePage();
  expect([visited, vi.mocked(togglePanel).mock.calls]).toEqual([[], [['saveP', true]]]);
  write.mockResolvedValue({ kind: 'stored', rev: 9 });
  await leavePage();
  expect(visited).toEqual(['reload']);
});

test('a new game never brings the old farm back unasked', () => {
  const old = { 'pomarel-proto-v6': { ...farmState, coins: 77 } };
  openFakePage('', old);
  const door = Object.getPrototypeOf(localStorage);
  Object.setPrototypeOf(localStorage, { ...door, setItem: refuse, removeItem: refuse });
  expect([removeFarm(), session.leaving]).toEqual([false, false]);
  Object.setPrototypeOf(localStorage, { ...door, setItem: refuse });
  expect([removeFarm(), session.leaving]).toEqual([true, true]);
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBeUndefined();
});

test('a tab that is asked for the farm saves it once more, and lets go of it', () => {
  saveFarm();
  farmState.coins = 2;
  askForFarm();
  // Browsers send this event only to the other tabs, so the test sends it by hand. The listener
  // looks for the request before it saves, because the save writes to the same key.
  page.dispatchEvent(Object.assign(new Event('storage'), { key: 'pomarel-proto-v6' }));
  expect(savedCoins(localStorage, 'pomarel-proto-v6')).toBe(2);
  expect(visited).toEqual(['reload']);
});
