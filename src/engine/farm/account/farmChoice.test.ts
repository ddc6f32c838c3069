/*
 * Checks how claimFarm, takeOtherFarm and beginAccountFarm move a farm between the page, the
 * device's storage, the account and the farm server. The setup signs a player in to a fake cloud
 * that holds one farm in kept and logs deletes and saves in calls, while write records what
 * reaches the server. The tests arrange session and farmState, run an action through press, and
 * compare these records with the storage and with visited. Coins tell the farms apart: 1 is the
 * played one, 5 the account's, 200 a new one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { writeDeviceCopy } from '../core/save/deviceCopy';
import { fakeCloud, fakeServer, openFakePage, visited } from '../core/save/fakePage';
import { type FarmServer, type FarmWrite, type StoredFarm, setFarmSources } from '../core/save/farmSources';
import { contains } from '../core/save/newerCopy';
import { isInAccount, session } from '../core/save/session';
import { type FarmState, farmState, newFarmState, setFarmState } from '../core/save/state';
import { showToast } from '../front/messages';
import { beginAccountFarm, claimFarm, takeOtherFarm } from './farmChoice';

// Vitest lifts these mocks above the imports, so farmChoice already loads with them.
vi.mock('../front/hud', () => ({ togglePanel: vi.fn(), askConfirm: vi.fn() }));
vi.mock('../front/messages', () => ({ showToast: vi.fn() }));

const ana = { uid: 'ana', name: 'Ana', email: 'ana@example.com' };
const key = 'pomarel-cloud-ana';

/** What the account keeps. */
let kept: StoredFarm | null;
/** The cloud's calls, in order. */
let calls: string[];
let write: ReturnType<typeof vi.fn<FarmServer['write']>>;

beforeEach(() => {
  vi.useFakeTimers();
  openFakePage();
  kept = null;
  calls = [];
  write = vi.fn(async () => ({ kind: 'stored', rev: 9 }) as const);
  setFarmSources({ server: fakeServer({ write }) });
  const cloud = fakeCloud({
    loadCloudFarm: async () => kept,
    deleteCloudFarm: async () => {
      calls.push('delete');
      kept = null;
    },
    saveCloudFarm: async (_user, name, state) => {
      calls.push('save');
      // A copy, so that kept shows the farm as it was at the save and not what is changed in it
      // afterwards.
      kept = { name, state: structuredClone(state) };
    },
    idToken: async () => 'a token',
  });
  Object.assign(session, { cloudModule: cloud, cloudUser: ana, loadDone: true });
  setFarmState({ ...newFarmState(), coins: 1, stats: { ...newFarmState().stats, sold: 9 } });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  vi.clearAllMocks();
});

/** Presses twice, and waits until all that follows is done. */
async function press(action: () => Promise<void>): Promise<void> {
  // Both calls start before any fake time passes, so the second one meets the first still at work
  // and must not repeat its effects.
  const done = [action(), action()];
  // Long enough for the time limits to run out, which a cloud that never answers needs for the
  // action to end at all.
  await vi.advanceTimersByTimeAsync(30_000);
  await Promise.all(done);
}

function deviceFarm(): FarmState {
  // Without a stored copy this gives an empty object, so coins read as undefined in the refused
  // claim below.
  return JSON.parse(localStorage.getItem(key) ?? '{}');
}

test('a farm is taken into the account once, with all that is played until the page loads anew', async () => {
  const localSaveKey = 'pomarel-farm-sitio';
  Object.assign(session, { localSaveKey, serverFarmId: 'sitio', serverFarmLoaded: true, serverRev: 8 });
  farmState.farmName = 'Sítio';
  await press(claimFarm);
  expect([calls, kept]).toEqual([['save'], expect.objectContaining({ name: 'Sítio' })]);
  // The base is the serverRev set above, and the owner is the player's e-mail.
  const claim = expect.objectContaining<Partial<FarmWrite>>({ owner: ana.email, base: 8, force: true });
  expect(write.mock.calls).toEqual([['sitio', claim, 'a token']]);
  expect(session).toMatchObject({ accountSaveKey: key, cloudSaveOn: true, serverFarmId: 'sitio' });
  expect([deviceFarm().coins, sessionStorage.getItem('pomarel-autoplay'), visited]).toEqual([1, '1', ['reload']]);
  // Whoever plays here next without the account doesn't get it too.
  expect(JSON.parse(localStorage.getItem(localSaveKey) ?? '').coins).toBe(200);
});

test.each([
  ['unknown', true],
  ['permission-denied', false],
])('a claim that ends with "%s"', async (code, isTaken) => {
  // Only the save is replaced; the other calls of the fake cloud go on working.
  session.cloudModule = fakeCloud({ ...session.cloudModule, saveCloudFarm: () => Promise.reject({ code }) });
  await press(claimFarm);
  // Without an answer the farm may have arrived: an older copy would come back with the next page.
  expect([session.cloudSaveOn, deviceFarm().coins, visited]).toEqual(
    isTaken ? [true, 1, ['reload']] : [false, undefined, []],
  );
  // Nor does he read that it has.
  expect(isInAccount()).toBe(false);
  expect(showToast).not.toHaveBeenCalledWith('☁️ Fazenda guardada na sua conta!');
});

test.each([
  ['claimFarm', claimFarm, 'Não deu para salvar na conta: unavailable'],
  ['beginAccountFarm', beginAccountFarm, 'Não deu: unavailable'],
])('%s writes nothing over a farm that the account has, or may have', async (_, action, failure) => {
  // The session has no otherFarm here, so the action finds this one only by asking the cloud. It
  // must then load the page anew instead of saving.
  kept = { name: '', state: { coins: 5 } };
  await press(action);
  expect([calls, visited]).toEqual([[], ['reload']]);

  visited.length = 0;
  // The first half ended in a reload, so this mark is cleared to let the second half start like a
  // fresh page.
  Object.assign(session, { leaving: false });
  // This promise never settles: the action has to give up by itself, and without an answer it may
  // neither write nor reload.
  const silent = fakeCloud({ ...session.cloudModule, loadCloudFarm: () => new Promise(() => {}) });
  session.cloudModule = silent;
  await press(action);
  expect([calls, visited]).toEqual([[], []]);
  expect(showToast).toHaveBeenLastCalledWith(failure);
});

test("another account's farm can't be claimed", async () => {
  Object.assign(session, { serverFarmId: 'sitio', serverFarmLoaded: true, farmOwnerEmail: 'bia@example.com' });
  await press(claimFarm);
  expect([calls, write.mock.calls, visited]).toEqual([[], [], []]);
  expect(showToast).toHaveBeenCalledWith('Esta fazenda já é de outra conta');
});

// Keeping this farm deletes the account's before saving; keeping the other one needs no change in
// the cloud, where it already is.
test.each([
  ['this one', claimFarm, 1, ['delete', 'save']],
  ['the other one', takeOtherFarm, 5, []],
])('of two farms the player keeps %s, and no device brings back the other', async (_, action, coins, changes) => {
  // The two farms were played on different devices, there: 9 against here: 4, so neither contains
  // the other. The kept one must contain both, or the dropped one could pass for newer.
  const begun = { ...newFarmState(), coins: 5, playedOn: { there: 9 } };
  kept = { name: '', state: begun };
  farmState.playedOn = { here: 4 };
  Object.assign(session, { accountSaveKey: key, otherFarm: structuredClone(begun) });
  writeDeviceCopy(JSON.stringify(farmState));
  await press(action);
  expect([calls, visited, deviceFarm()]).toMatchObject([changes, ['reload'], { coins }]);
  expect(contains(deviceFarm(), begun) && contains(deviceFarm(), farmState)).toBe(true);
});

test('a new farm takes the place of the old one wherever that is kept, and comes after it', async () => {
  farmState.playedOn = { there: 4 };
  Object.assign(session, {
    accountSaveKey: key,
    cloudSaveOn: true,
    serverFarmId: 'sitio',
    farmOwnerEmail: ana.email,
  });
  localStorage.setItem('pomarel-farm-sitio', '{"coins":1}');
  await press(beginAccountFarm);
  // The new farm has fresh coins but takes over the old playedOn, so that an old copy with there:
  // 4 isn't ahead of it.
  const begun = { coins: 200, playedOn: { there: 4 } };
  expect([calls, kept?.state, deviceFarm()]).toMatchObject([['delete', 'save'], begun, begun]);
  // Once, although press calls the action twice.
  expect(write).toHaveBeenCalledExactlyOnceWith('sitio', expect.objectContaining({ reset: true }));
  expect([localStorage.getItem('pomarel-farm-sitio'), visited]).toEqual([null, ['reload']]);
});

test('the farm goes on when the account does not take a new one', async () => {
  Object.assign(session, { accountSaveKey: key, cloudSaveOn: true });
  // The delete is refused, so the action must stop there, and leaving must be false again for play
  // to go on.
  session.cloudModule = fakeCloud({ deleteCloudFarm: () => Promise.reject({ code: 'permission-denied' }) });
  await press(beginAccountFarm);
  expect([session.leaving, visited]).toEqual([false, []]);
  expect(showToast).toHaveBeenLastCalledWith('Não deu: permission-denied');
});
