/*
 * Runs loadFarm against a fake page, server and cloud, and checks which copy of a farm ends up
 * being played. A test usually sets the address and the storage with openFakePage, puts in its
 * sources with setFarmSources, runs the load in fake time and then reads farmState, session,
 * visited and localStorage. These are shared by the whole module, so a second load in one test
 * needs a new page or session fields that are reset by hand. Where 200 coins are expected, a newly
 * begun farm is meant.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setFarmHooks } from '../farmHooks';
import { publishShowcase } from './cloudSave';
import { addresses, fakeCloud, fakeServer, fakeStorage, openFakePage, visited } from './fakePage';
import { farmName } from './farmName';
import { type CloudUser, type FarmCloud, type ServerFarm, type ServerRead, setFarmSources } from './farmSources';
import { loadFarm } from './loadFarm';
import { session } from './session';
import { farmState, newFarmState } from './state';

vi.mock('../../front/hud', () => ({ togglePanel: vi.fn() }));
vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

const ana: CloudUser = { uid: 'ana', name: 'Ana', email: 'ana@example.com' };
const signInLimits = 11_000;

beforeEach(() => {
  vi.useFakeTimers();
  openFakePage();
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/** A farm that is told from others by its coins; its sales are its score in tens. */
function farm(coins: number, sold = 0): object {
  // With today's date renewEggs leaves the eggs as they are.
  return { coins, stats: { sold }, adDay: new Date().toDateString() };
}

/**
 * The empty owner lets loadServerFarm take the farm, while an owner of 'conta' passed in `more`
 * makes it somebody else's. Revision 4 comes back as the `base` of a later write.
 */
function found(state: unknown, more: Partial<ServerFarm> = {}): ServerRead {
  return { kind: 'farm', farm: { name: 'Sítio', owner: '', rev: 4, state, ...more } };
}

function listed(id: string, updated: number) {
  return { id, name: id, coins: 0, zones: 0, helpers: 0, updated, partial: false, owned: false, foreign: false };
}

/**
 * `stored` decides how the cloud answers: a farm is found, null means that it has none, and an
 * Error makes the read fail. The listener gets the user before startCloud resolves, so the account
 * is known early in the load.
 */
function cloudOf(user: CloudUser | null, stored: object | null | Error): FarmCloud {
  return fakeCloud({
    startCloud: async listener => {
      listener(user);
      return true;
    },
    loadCloudFarm: async () => {
      if (stored instanceof Error) throw stored;
      return stored && { name: 'Na nuvem', state: stored, at: 0 };
    },
    saveCloudFarm: vi.fn(async () => {}),
    loadPublic: async uid => ({ name: uid, state: farm(9) }),
    savePublic: vi.fn(async () => {}),
  });
}

/**
 * The load is started first and awaited last: it may wait for timers that move only when the fake
 * clock does. The 11 seconds also outlast the 1500 ms after which a browser copy that is ahead is
 * pushed to the server.
 */
async function load(): Promise<boolean> {
  const loading = loadFarm();
  await vi.advanceTimersByTimeAsync(signInLimits);
  return loading;
}

// Without `playedOn` neither copy contains the other, so the host's is taken even with fewer
// sales. In the last case the browser's { a: 5, b: 9 } contains the host's { a: 5, b: 8 } but not
// the other way round, so the browser's copy stays.
test.each([
  ['nothing stored', {}, undefined, 200],
  ["the browser's copy", { 'pomarel-proto-v6': farm(1, 50) }, undefined, 1],
  ['a copy without coins', { 'pomarel-proto-v6': { stats: { sold: 9 } } }, undefined, 200],
  ['no JSON at all', { 'pomarel-proto-v6': '{"coins":' }, undefined, 200],
  ["the host's copy, even one that is behind", { 'pomarel-proto-v6': farm(1, 50) }, farm(2), 2],
  [
    "what was played here since the host's copy",
    { 'pomarel-proto-v6': { ...farm(1), playedOn: { a: 5, b: 9 } } },
    { ...farm(2), playedOn: { a: 5, b: 8 } },
    1,
  ],
])('without a server, %s', async (_, stored, inStore, coins) => {
  openFakePage('', stored);
  const store = fakeStorage(inStore ? { 'lunavis-farm-save': inStore } : {});
  setFarmHooks({ store } as never);
  expect(await load()).toBe(true);
  expect(farmState.coins).toBe(coins);
});

// The first three cases have no `playedOn` and are settled by score, where a tie counts for the
// server. In the last two the devices decide before the score does: { a: 5, b: 9 } contains { b: 8
// }, so that copy wins, in the last case even with 3 sales against 4.
test.each([
  ['a tie goes to the server', 3, 3, 2],
  ['the server is ahead', 3, 4, 2],
  ['the browser is ahead, and the server is told', 4, 3, 1],
  ['the browser has played on from what the server has', 3, 3, 1, { a: 5, b: 9 }, { b: 8 }],
  ['another device has played on from what the browser has', 4, 3, 2, { b: 8 }, { a: 5, b: 9 }],
])('%s', async (_, here, there, coins, playedHere?: object, playedThere?: object) => {
  openFakePage('?farm=s%C3%ADtio', { 'pomarel-farm-sítio': { ...farm(1, here), playedOn: playedHere } });
  const write = vi.fn(async () => ({ kind: 'stored', rev: 5 }) as const);
  setFarmSources({
    server: fakeServer({ read: async () => found({ ...farm(2, there), playedOn: playedThere }), write }),
  });
  await load();
  expect(farmState.coins).toBe(coins);
  // A write is expected only where the browser's copy was kept; when the server's is taken there
  // is nothing to tell it.
  expect(write.mock.calls).toEqual(
    coins === 1 ? [['sítio', expect.objectContaining({ base: 4, force: false, state: farmState })]] : [],
  );
});

/**
 * 'nova' has the latest `updated`, so it is the one picked when the main farm is not in the list.
 */
const mine = (id: string) => listed(id, id === 'nova' ? 2 : 1);
const theirs = (id: string) => ({ ...mine(id), foreign: true });

// A remembered farm other than 'x' is opened without asking for the list, and its id is encoded
// for the address. When it is 'x' itself or missing, pickOwnFarm chooses from the list, the main
// farm before the latest. If that gives nothing, the page stays and plays the 7 coins kept under
// the key without a farm id.
test.each<[string, ServerRead, ReturnType<typeof listed>[], string | undefined, string[]]>([
  ['to the main farm', { kind: 'unknown' }, ['velha', 'lunavis-farm', 'nova'].map(mine), 'x', ['/?farm=lunavis-farm']],
  ['to the farm played last', { kind: 'unknown' }, ['velha', 'nova'].map(mine), undefined, ['/?farm=nova']],
  ['to the farm that this browser plays', found(farm(9), { owner: 'conta' }), [], 'a&b', ['/?farm=a%26b']],
  ["never to a stranger's", { kind: 'unknown' }, ['lunavis-farm', 'nova'].map(theirs), 'x', []],
  ["never into a stranger's", found(farm(9), { owner: 'conta' }), [], undefined, []],
])("a farm that is gone or another's leads %s", async (_, answer, farms, current, addresses) => {
  openFakePage('?farm=x', { 'pomarel-proto-v6': farm(7), ...(current && { 'pomarel-current': current }) });
  setFarmSources({ server: fakeServer({ read: async () => answer, list: async () => farms }) });
  expect(await load()).toBe(addresses.length === 0);
  expect(visited).toEqual(addresses);
  if (addresses.length > 0) return;
  expect([farmState.coins, session.serverFarmId, localStorage.getItem('pomarel-current')]).toEqual([7, null, null]);
});

// The device's copy keeps its 7 coins in all three cases, even against 99 sales on the server,
// because a farm owned by 'conta' is never compared with it. Only then does the farm get a new id
// made from its name, and its storage key and address move along.
test.each<[string, ServerRead, string | RegExp, boolean]>([
  ['has lost it', { kind: 'unknown' }, 'sitio', false],
  ['is away', { kind: 'silent' }, 'sitio', false],
  ['takes the browser for another one', found(farm(1, 99), { owner: 'conta' }), /^meu-sitio-...$/, true],
])('a farm of this device goes on while the server %s', async (_, answer, id, moves) => {
  const kept = { ...farm(7, 5), farmName: 'Meu sítio' };
  openFakePage('?farm=sitio', { 'pomarel-current': 'sitio', 'pomarel-farm-sitio': kept });
  setFarmSources({ server: fakeServer({ read: async () => answer }) });
  await load();
  expect(farmState.coins).toBe(7);
  expect(session).toMatchObject({ serverFarmId: expect.stringMatching(id), serverRev: 0 });
  expect(farmName()).toBe('Meu sítio');
  expect(session.serverSaveOff).toBe(false);
  expect(localStorage.getItem('pomarel-current')).toBe(session.serverFarmId);
  expect(localStorage.getItem('pomarel-farm-sitio') === null).toBe(moves);
  expect(addresses).toEqual(moves ? [`/?farm=${session.serverFarmId}`] : []);
});

// Saving to the server has to stay off here: the empty farm on the screen could otherwise replace
// one that the server still has but didn't give.
test('a farm that neither device nor server gives is not written over', async () => {
  openFakePage('?farm=sitio');
  await load();
  expect(session).toMatchObject({ serverFarmId: 'sitio', serverSaveOff: true });
});

// `visit` goes before `farm` in the address, and a visit reads no device copy, so neither the 1
// nor the 2 coins may show up. The server knows only 'bia'.
test('a visit shows the farm without its pet and bag, and never what this browser keeps', async () => {
  const own = { 'pomarel-visit': farm(1), 'pomarel-proto-v6': farm(2) };
  const theirs = { ...farm(3), activePet: 1, bag: [{ g: 'milho', v: 12 }] };
  openFakePage('?visit=bia&farm=x&demo=horde', own);
  setFarmSources({ server: fakeServer({ read: async id => (id === 'bia' ? found(theirs) : { kind: 'unknown' }) }) });
  await load();
  expect(farmState).toMatchObject({ coins: 3, activePet: -1, bag: [], farmName: 'Sítio' });
  expect(session).toMatchObject({ serverFarmId: null, localSaveKey: 'pomarel-visit' });

  openFakePage('?visit=ninguem', own);
  await load();
  expect(farmState.coins).toBe(200);

  // The 9 coins can come only from the cloud's loadPublic, which needs no signed-in user.
  openFakePage('?visit=c:bia', own);
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf(null, null) });
  await load();
  expect(farmState.coins).toBe(9);
});

// The copy without an account has by far the most sales, 99, yet must not be played while the
// account has a farm of its own.
test.each([
  ['a tie goes to the cloud', farm(1, 2), farm(2, 2), 2, 'Na nuvem'],
  ["this browser's copy is ahead", farm(1, 3), farm(2, 2), 1, 'Na nuvem'],
  ['the cloud has none', farm(1, 3), null, 1, 'Ana · fazenda'],
  ['the cloud fails', farm(1, 3), new Error('offline'), 1, 'Ana · fazenda'],
])("the account's farm: %s", async (_, here, there, coins, name) => {
  openFakePage('', { 'pomarel-cloud-ana': here, 'pomarel-proto-v6': farm(5, 99) });
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf(ana, there) });
  await load();
  expect([farmState.coins, farmName()]).toEqual([coins, name]);
  expect(session).toMatchObject({ cloudSaveOn: true, accountSaveKey: 'pomarel-cloud-ana' });
  // A cloud without a farm counts as loaded; only a failed read doesn't.
  expect(session.cloudCopyLoaded).toBe(!(there instanceof Error));
});

// The server's farm must be strictly ahead of the cloud's: 3 sales against 2 play its 5 coins, 2
// against 2 play the cloud's 2. Either way it keeps its server id and goes on being saved there.
test.each([
  ['strictly ahead is played', 3, 5, 'sitio'],
  ['no further than the cloud is saved with the cloud copy', 2, 2, 'sitio'],
])("a server farm of one's own account, %s", async (_, score, coins, id) => {
  openFakePage('?farm=sitio');
  const read = async () => found(farm(5, score), { owner: ana.email });
  setFarmSources({ server: fakeServer({ read }), loadCloud: async () => cloudOf(ana, farm(2, 2)) });
  await load();
  expect(farmState.coins).toBe(coins);
  expect(session).toMatchObject({ serverFarmId: id, serverSaveOff: false, cloudSaveOn: true });
});

test("another account's farm is not shown: a guest plays his own, an account begins one", async () => {
  const stored = { 'pomarel-current': 'sitio', 'pomarel-guest': farm(8), 'pomarel-farm-sitio': farm(5, 9) };
  const read = async () => found(farm(5, 9), { owner: 'bia@example.com' });
  openFakePage('', stored);
  setFarmSources({ server: fakeServer({ read }) });
  await load();
  expect(farmState.coins).toBe(8);
  expect(session).toMatchObject({ serverFarmId: null, accountSaveKey: 'pomarel-guest' });
  expect(localStorage.getItem('pomarel-current')).toBeNull();
  // From now on that is the farm of whoever plays here without an account.
  Object.assign(session, { accountSaveKey: '', farmOwnerEmail: '' });
  // The page is not opened anew, so this load finds the storage as the first one left it, with
  // 'pomarel-current' gone.
  await load();
  expect([farmState.coins, session.localSaveKey]).toEqual([8, 'pomarel-guest']);

  // The same storage again, now with an account: its new farm must take over neither the guest's 8
  // coins nor the other account's 5, and is saved to the cloud once.
  openFakePage('', stored);
  const cloud = cloudOf(ana, null);
  setFarmSources({ server: fakeServer({ read }), loadCloud: async () => cloud });
  await load();
  expect(farmState.coins).toBe(newFarmState().coins);
  expect(session).toMatchObject({ accountSaveKey: 'pomarel-cloud-ana', cloudSaveOn: true, serverFarmId: null });
  expect(cloud.saveCloudFarm).toHaveBeenCalledOnce();
});

// The farm is played but not yet tied to the account: no account key is set and cloud saving stays
// off.
test('who signs in keeps a farm with progress that nobody owns', async () => {
  openFakePage('', { 'pomarel-proto-v6': farm(5, 9) });
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf(ana, null) });
  await load();
  expect(farmState.coins).toBe(5);
  expect(session).toMatchObject({ accountSaveKey: '', cloudSaveOn: false });
});

test('whoever signs up anew with his address finds the farm of his old account, and nobody else does', async () => {
  openFakePage('', { 'pomarel-cloud-ana': { ...farm(7, 5), stats: { sold: 5, builds: 1 } } });
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf(ana, null) });
  await load();
  expect(Object.keys(localStorage).join()).not.toContain('@');

  // Taken after the first load, because that load leaves behind what later links the address to
  // the farm. Each round starts from this same storage with an unknown uid, so only the address
  // can lead to the old farm; capitals and a trailing space don't matter, and an empty address
  // matches nothing.
  const stored = { ...localStorage };
  for (const [email, coins] of [
    ['Ana@example.com ', 7],
    ['bia@example.com', 200],
    ['', 200],
  ] as const) {
    openFakePage('', stored);
    setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf({ ...ana, uid: 'new', email }, null) });
    await load();
    expect([email, farmState.coins, session.cloudSaveOn]).toEqual([email, coins, true]);
  }
});

test.each([
  ['in time', 0],
  ['late', 4000],
])('two farms of one player wait for his choice, though the cloud answers %s', async (_, delay) => {
  // Each copy names a device that the other lacks, so neither was made out of the other and no
  // rule may pick one.
  const kept = { ...farm(7), stats: { builds: 3 }, playedOn: { here: 5 } };
  const begun = { ...farm(9), stats: { builds: 1 }, playedOn: { there: 9 } };
  openFakePage('', { 'pomarel-cloud-ana': kept });
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloudOf(ana, null) });
  await load();

  openFakePage('', { ...localStorage });
  const cloud = cloudOf({ ...ana, uid: 'new' }, begun);
  // The first function is taken out before it is replaced; otherwise the delayed one would call
  // itself without end.
  const { loadCloudFarm } = cloud;
  cloud.loadCloudFarm = async uid => {
    await new Promise(resolve => setTimeout(resolve, delay));
    return loadCloudFarm(uid);
  };
  setFarmSources({ server: fakeServer(), loadCloud: async () => cloud });
  await load();
  // Publishing is asked for while the choice is still open, and even then nothing may be written
  // over the cloud's farm.
  publishShowcase(true);
  await vi.advanceTimersByTimeAsync(delay);
  expect([farmState.coins, session.otherFarm?.coins, session.cloudSaveOn]).toEqual([7, 9, false]);
  expect(cloud.saveCloudFarm).not.toHaveBeenCalled();
});

test('an account that answers after the load makes the tab load anew once only', async () => {
  let signIn: (user: CloudUser | null) => void = () => {};
  const late: FarmCloud = {
    ...cloudOf(ana, farm(2, 2)),
    // The promise never settles, so the load has to finish without the account; `signIn` lets the
    // test deliver it afterwards.
    startCloud: listener => {
      signIn = listener;
      return new Promise(() => {});
    },
  };
  setFarmSources({ server: fakeServer(), loadCloud: async () => late });
  // The numbers are totals, not reloads per round: the second round resets the session like a
  // reloaded tab but keeps the page and its storage, and must add no further visit.
  for (const reloads of [1, 1]) {
    Object.assign(session, { cloudUser: null, loadDone: false, leaving: false });
    await load();
    signIn(ana);
    await vi.advanceTimersByTimeAsync(0);
    expect(visited).toHaveLength(reloads);
  }
});

// One egg left and one given back make 2, below the limit of 3. The flag is deleted with it, or
// each later load would give another egg.
test('an egg whose ad was cut off comes back, once', async () => {
  const today = new Date().toDateString();
  openFakePage('', { 'pomarel-proto-v6': { coins: 1, ads: 1, eggInAd: true, adDay: today } });
  await loadFarm();
  expect([farmState.ads, farmState.eggInAd]).toEqual([2, undefined]);
});

test('the eggs of another day are three again', async () => {
  openFakePage('', { 'pomarel-proto-v6': { coins: 1, ads: 0, adDay: 'Mon Dec 21 2020' } });
  await load();
  expect(farmState).toMatchObject({ ads: 3, adDay: new Date().toDateString() });
});
