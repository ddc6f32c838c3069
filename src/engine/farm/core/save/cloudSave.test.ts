/*
 * Drives the account save through a fake page, fake timers and a fake cloud, and checks which copy
 * of a farm wins. The three mocks stand between the saving code and `stored`: a load returns it, a
 * save replaces it, and a test changes it directly to act as another device. `beforeEach` gives
 * each test a farm with 1 coin, played on `here` up to 5, so other coin counts such as 9 or 77
 * reveal a copy from the cloud. Results are read from `stored`, the device's storage, the call
 * counts and the recorded reloads.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { showToast } from '../../front/messages';
import { noteCloudCopy, publishShowcase, saveAccountFarm } from './cloudSave';
import { fakeCloud, openFakePage, visited } from './fakePage';
import type { FarmCloud, StoredFarm } from './farmSources';
import { notePresence } from './presence';
import { session } from './session';
import { farmState, newFarmState, setFarmState } from './state';

// Vitest hoists this above the imports, so the saving code gets the mocked toast as well.
vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

const key = 'pomarel-cloud-ana';

let now = Date.now();
/** What the cloud keeps; undefined while it doesn't answer. */
let stored: StoredFarm | null | undefined;
const loadCloudFarm = vi.fn<FarmCloud['loadCloudFarm']>();
const saveCloudFarm = vi.fn<FarmCloud['saveCloudFarm']>();
const savePublic = vi.fn<FarmCloud['savePublic']>();

beforeEach(() => {
  // Far from the last test, whose writes hold back the next ones.
  now += 1e6;
  // The paces and the time the cloud was last heard of live in module variables, which
  // `openFakePage` doesn't reset. A step of 1000 seconds exceeds the longest pace of 60.
  vi.useFakeTimers({ now });
  // This puts the session back to its fresh state, so it has to come before the account is
  // assigned below. The device's copy starts as `{}`, whose `coins` is undefined until something
  // is written there.
  openFakePage('', { [key]: {} });
  stored = null;
  loadCloudFarm.mockImplementation(async () => {
    if (stored === undefined) throw new Error('offline');
    return stored;
  });
  saveCloudFarm.mockImplementation(async (_user, name, state) => {
    // The farm's state is a live object: without a clone, later play would change what the cloud
    // seems to keep.
    stored = { name, state: structuredClone(state) };
  });
  // `publishShowcase` calls `catch` on the result, so the mock has to return a promise.
  savePublic.mockResolvedValue(undefined);
  Object.assign(session, {
    cloudModule: fakeCloud({ loadCloudFarm, saveCloudFarm, savePublic }),
    cloudUser: { uid: 'ana', name: 'Ana', email: '' },
    accountSaveKey: key,
    cloudSaveOn: true,
  });
  setFarmState({ ...newFarmState(), coins: 1, farmName: 'Sítio', playedOn: { here: 5 } });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.clearAllMocks();
});

/** Plays on, with a save every second; or leaves the page alone as long. */
async function play(seconds: number, isHere = true): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    if (isHere) notePresence();
    publishShowcase(false);
    // The async variant also lets pending promises run, so a look and the write after it can
    // finish before the next second.
    await vi.advanceTimersByTimeAsync(1000);
  }
}

test('the copies have their pace, and what the cloud keeps is looked at before the first and after each pause', async () => {
  await play(61);
  // Saves fall due at seconds 0, 10, … 60, which makes 7. Each write renews the 30 seconds of
  // trust, so one look is enough. The public copy waits for that look, goes out a second later,
  // and isn't due again within the 61 seconds.
  expect([loadCloudFarm, saveCloudFarm, savePublic].map(({ mock }) => mock.calls.length)).toEqual([1, 7, 1]);
  publishShowcase(true);
  await vi.advanceTimersByTimeAsync(0);
  expect([saveCloudFarm, savePublic].map(({ mock }) => mock.calls.length)).toEqual([8, 2]);

  // Nothing is saved meanwhile, so the 30 seconds of trust run out and the next save has to look
  // first.
  vi.advanceTimersByTime(120_000);
  await play(1);
  expect([loadCloudFarm, saveCloudFarm].map(({ mock }) => mock.calls.length)).toEqual([2, 9]);
});

test('an open page that nobody plays at gives way to what is done elsewhere, however much it has earned', async () => {
  await play(1);
  farmState.stats.sold = 50;
  await play(100, false);
  stored = { name: '', state: { coins: 9, playedOn: { here: 5, there: 1 } } };
  // An unattended page saves only once a minute, so 62 seconds are sure to contain a look.
  await play(62, false);
  expect([visited, JSON.parse(localStorage.getItem(key) ?? '').coins]).toEqual([['reload'], 9]);
  expect(sessionStorage.getItem('pomarel-autoplay')).toBeNull();
});

test('however far the clock is set back, what is done elsewhere is soon looked at', async () => {
  await play(1);
  // The last answer now lies an hour in the future. Only its absolute distance from now ends the
  // trust; a signed difference would stay below 30 seconds for an hour.
  vi.setSystemTime(Date.now() - 3_600_000);
  stored = { name: '', state: { coins: 9, playedOn: { here: 5, there: 1 } } };
  await play(12);
  expect([visited, JSON.parse(localStorage.getItem(key) ?? '').coins]).toEqual([['reload'], 9]);
});

test('a farm that was played on goes before one that only earned more', async () => {
  // With the cloud just heard of, the save skips its first look and goes straight to the write
  // that is refused.
  noteCloudCopy();
  stored = { name: '', state: { playedOn: { here: 4 }, coins: 9, stats: { sold: 50 } } };
  const deleteCloudFarm = vi.fn(async () => {});
  saveCloudFarm.mockRejectedValueOnce({ code: 'permission-denied' });
  session.cloudModule = fakeCloud({ ...session.cloudModule, deleteCloudFarm });
  expect(await saveAccountFarm()).toBe(true);
  // The refused copy is looked at, found older but with the higher score, deleted, and the write
  // is repeated. The fake deletion only counts, so `coins: 1` comes from that second write.
  expect([deleteCloudFarm.mock.calls.length, stored?.state]).toMatchObject([1, { coins: 1 }]);
});

test.each([
  ['has gone on elsewhere without getting further', { playedOn: { here: 5, there: 1 } }, true],
  ['has come further, in a copy that does not say where', { stats: { sold: 3 } }, true],
  ['is an older one', { playedOn: { here: 4 }, stats: { sold: 3 } }, false],
])('a farm that %s', async (_, more, isNewer) => {
  stored = { name: 'Sítio', state: { coins: 77, ...more } };
  notePresence();
  expect(await saveAccountFarm()).toBe(!isNewer);
  expect(saveCloudFarm).toHaveBeenCalledTimes(isNewer ? 0 : 1);
  if (!isNewer) return;

  // The next page finds it on this device, however slow the line is.
  expect(JSON.parse(localStorage.getItem(key) ?? '').coins).toBe(77);
  expect(showToast).toHaveBeenCalledWith(expect.stringContaining('avançou em outro aparelho'));
  await play(2);
  // The two further saves reach neither copy, because the page is already giving way.
  expect([saveCloudFarm.mock.calls, savePublic.mock.calls, visited]).toEqual([[], [], ['reload']]);
  expect(sessionStorage.getItem('pomarel-autoplay')).toBe('1');
});

test.each([
  ['for a newer farm', { coins: 77, playedOn: { here: 5, there: 9 } }, 77, ['reload']],
  ['for a reason that nobody knows', undefined, undefined, []],
])("a refusal %s never costs the device's copy", async (_, state, coins, pages) => {
  noteCloudCopy();
  saveCloudFarm.mockRejectedValueOnce({ code: 'permission-denied' });
  // An undefined `state` makes the load fail too, so the reason for the refusal can't be found out
  // and the device keeps its `{}`.
  stored = state && { name: '', state };
  publishShowcase(true);
  await vi.advanceTimersByTimeAsync(1500);
  expect([JSON.parse(localStorage.getItem(key) ?? '').coins, visited]).toEqual([coins, pages]);
});

test('while the cloud is away nothing is written over, and later all is', async () => {
  stored = undefined;
  await play(60);
  expect([saveCloudFarm.mock.calls, visited]).toEqual([[], []]);
  // The cloud's farm has the same `playedOn` as this one, so it isn't newer and may be replaced: 5
  // coins become 1.
  stored = { name: '', state: { ...farmState, coins: 5 } };
  await play(12);
  expect(stored).toMatchObject({ name: 'Sítio', state: { coins: 1 } });
});
