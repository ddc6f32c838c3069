/*
 * Runs the neighbours' panel on a test page, with a fake server and a cloud made of mocks, and
 * presses its buttons as a player would. Presses start work that nobody awaits, so the tests poll
 * for the outcome. Session, farm and storage are set anew before each test, but the lists in
 * neighbours.ts and the open or closed panel outlive it. Hence some tests move the clock past the
 * thirty seconds for which a list is fresh, and their order matters.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { setFarmHooks } from '../core/farmHooks';
import { noteCloudCopy } from '../core/save/cloudSave';
import { fakeCloud, fakeServer } from '../core/save/fakePage';
import { type FarmCloud, type FriendRequest, type ServerFarmEntry, setFarmSources } from '../core/save/farmSources';
import { startSaving } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { element } from '../front/hud';
import { openTestPage } from '../front/testPage';
import { checkFriendRequests } from './friends';
import { onNeighbourClick } from './neighbourButtons';
import { openNeighbours, renderNeighbours } from './neighbours';

const ana = { uid: 'ana', name: 'Ana', email: 'ana@example.org' };
const freshSession = { ...session };
/**
 * The id tries to break out of an attribute through its quote, the name to become a tag; the
 * name's length also checks that names are cut.
 */
const farm: ServerFarmEntry = {
  id: 'roca"><img>',
  name: `<img src=x onerror=alert(1)>${'W'.repeat(10_000)}`,
  coins: 0,
  zones: 1,
  helpers: 0,
  updated: 0,
  partial: false,
  owned: false,
  foreign: true,
};

const listPublic = vi.fn<FarmCloud['listPublic']>();
const findPublic = vi.fn<FarmCloud['findPublic']>();
const sendFriendReq = vi.fn<FarmCloud['sendFriendReq']>();
const saveCloudFarm = vi.fn<FarmCloud['saveCloudFarm']>();
const savePublic = vi.fn<FarmCloud['savePublic']>();
const delFriendReq = vi.fn<FarmCloud['delFriendReq']>();
/** The box of the player, as the cloud keeps it. */
let box: FriendRequest[] = [];
const cloud = fakeCloud({
  listPublic,
  findPublic,
  sendFriendReq,
  delFriendReq,
  // Reads the box at each call, so a test may replace it at any time, and gives a copy, so the
  // code under test can't change the array itself.
  listFriendReqs: async () => [...box],
  saveCloudFarm,
  savePublic,
});

beforeAll(() => {
  setFarmHooks({} as FarmHooks);
  openTestPage();
  startSaving();
  element('giftList').addEventListener('click', ({ target }) => {
    const button = target instanceof Element && target.closest('button');
    if (button) onNeighbourClick(button);
  });
});

beforeEach(() => {
  localStorage.clear();
  const server = fakeServer({ list: async () => [farm], write: async () => ({ kind: 'stored', rev: 2 }) });
  setFarmSources({ server });
  listPublic.mockResolvedValue([]);
  for (const send of [sendFriendReq, saveCloudFarm, savePublic]) send.mockResolvedValue(undefined);
  delFriendReq.mockImplementation(async (_, from) => {
    box = box.filter(request => request.from !== from);
  });
  // Together these make a signed-in player whose account keeps the farm. With `ana` as the save
  // key, tests find the saved farm in localStorage.ana.
  const account = { cloudModule: cloud, cloudReady: true, cloudUser: ana, cloudSaveOn: true, cloudCopyLoaded: true };
  Object.assign(session, account, { accountSaveKey: 'ana' });
  setFarmState({ ...newFarmState(100), task: 12, farmName: 'Sítio' });
  box = [];
});

afterEach(() => {
  vi.resetAllMocks();
  Object.assign(session, freshSession);
});

function press(button: string): void {
  // A selector that finds nothing is passed over, so a missing button shows only in the
  // expectation that follows.
  element('giftList').querySelector<HTMLElement>(button)?.click();
}

test('the farms that are known are listed as text, though the cloud never answers', async () => {
  listPublic.mockReturnValue(new Promise(() => {}));
  vi.useFakeTimers();
  const drawn = renderNeighbours();
  await vi.advanceTimersByTimeAsync(100);
  const list = element('giftList');
  expect(list.textContent).toContain('Carregando…');
  expect(list.querySelector('.sfarm b')?.textContent).toMatch(/^img src=x onerror=alert\(1\)>W+…$/);
  expect(list.querySelector('img')).toBeNull();
  // With 9100 ms gone in all, the read has run into its limit of 8000 ms, and the list no longer
  // waits for the cloud.
  await vi.advanceTimersByTimeAsync(9000);
  await drawn;
  expect(list.textContent).not.toContain('Carregando…');

  // As long as the list is open it asks again: soon, until it has an answer.
  const asked = listPublic.mock.calls.length;
  element('giftp').classList.add('on');
  listPublic.mockResolvedValue([]);
  // The read was given up at about 8 s, so the next try comes 10 s later, at about 18 s; this
  // reaches 19.1 s.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(listPublic).toHaveBeenCalledTimes(asked + 1);
  // That try got an answer, though an empty one, so the next waits 30 s, until about 48 s.
  await vi.advanceTimersByTimeAsync(31_000);
  expect(listPublic).toHaveBeenCalledTimes(asked + 2);
  element('giftp').classList.remove('on');
  // The timer still fires once, but askAgain finds the panel closed and starts no other.
  await vi.advanceTimersByTimeAsync(100_000);
  expect(listPublic).toHaveBeenCalledTimes(asked + 2);
  vi.useRealTimers();
});

test('who accepts a friend tells him before the request goes, and keeps it while nobody can be told', async () => {
  box = [{ from: 'bia', fromName: 'Bia', ok: false }];
  await renderNeighbours();
  sendFriendReq.mockRejectedValueOnce(new Error('offline'));
  press('[data-fa]');
  await expect.poll(() => element('toast').textContent).toContain('Não deu');
  expect([farmState.friends, box.length]).toEqual([undefined, 1]);

  press('[data-fa]');
  // The second press comes while the first is still at work. Leaving out the failed call, exactly
  // one message may have gone.
  press('[data-fa]');
  await expect.poll(() => box).toEqual([]);
  expect(farmState.friends).toEqual({ 'c:bia': 1 });
  expect(sendFriendReq.mock.calls.slice(1)).toEqual([['bia', ana, 'Sítio', true]]);
  expect(element('giftList').textContent).not.toContain('Pedidos');
});

test('friends are listed however long ago they played, and who has asked to be one is answered by asking him', async () => {
  const facts = { coins: 0, zones: 1, helpers: 0, at: 0, wish: null };
  // Lists read by earlier tests may still be fresh by the real clock; this far ahead they are read
  // again.
  vi.spyOn(performance, 'now').mockReturnValue(1e9);
  farmState.friends = { 'c:leo': 1 };
  box = [{ from: 'rui', fromName: 'Rui', ok: false }];
  listPublic.mockResolvedValue([{ ...facts, uid: 'rui', name: 'Poço', owner: 'Rui' }]);
  // Leo isn't in the public list, so listAccounts has to look him up by his uid.
  findPublic.mockImplementation(async uids => uids.map(uid => ({ ...facts, uid, name: 'Roça', owner: 'Leo' })));
  await renderNeighbours();
  expect(element('giftList').textContent).toMatch(/⭐ Amigos\s*Roça · Leo/);

  press('[data-star="c:rui"]');
  await expect.poll(() => box).toEqual([]);
  expect(farmState.friends).toEqual({ 'c:leo': 1, 'c:rui': 1 });
  expect(sendFriendReq.mock.calls).toEqual([['rui', ana, 'Sítio', true]]);
});

test('an answer makes a friend, and its notice stays until the farm has him', async () => {
  farmState.friendSent = { 'c:bia': 1 };
  farmState.friends = { 'c:leo': 1 };
  // Three cases: the answer to a request that was sent, a request from one who is a friend
  // already, and a new request. Only the last may stay in the box.
  box = [
    { from: 'bia', fromName: '<b>Bia</b>', ok: true },
    { from: 'leo', fromName: 'Leo', ok: false },
    { from: 'tom', fromName: 'Tom', ok: false },
  ];
  delFriendReq.mockImplementation(async (_, from) => {
    // By the time a notice is deleted, the farm saved on the device must have Bia. A failure here
    // also leaves the box unfiltered, so it shows below even if the rejection is caught.
    expect(JSON.parse(localStorage.ana).friends).toMatchObject({ 'c:bia': 1 });
    box = box.filter(request => request.from !== from);
  });
  await checkFriendRequests();
  // The second round finds Tom's request again and mustn't announce it twice.
  await checkFriendRequests();
  expect(farmState).toMatchObject({ friends: { 'c:bia': 1, 'c:leo': 1 }, friendSent: {} });
  expect(box.map(({ from }) => from)).toEqual(['tom']);
  const told = Array.from(element('toast').children, ({ textContent }) => textContent);
  expect(told).toEqual(['🎁 Tom quer ser sua amiga: veja em Vizinhos 🤝', '🎁 b>Bia/b> aceitou sua amizade! ⭐']);
});

test('who was asked to be a friend is noted as asked until he answers, and never when nobody could ask him', async () => {
  // Has to lie beyond the 1e9 at which an earlier test read the lists, or they would count as
  // fresh and Bia would never be listed.
  vi.spyOn(performance, 'now').mockReturnValue(2e9);
  const bia = { uid: 'bia', name: 'Roça', owner: 'Bia', coins: 0, zones: 1, helpers: 0, at: 0, wish: null };
  listPublic.mockResolvedValue([bia]);
  await renderNeighbours();
  const bonds = () => [Object.keys(farmState.friendSent ?? {}), Object.keys(farmState.friends ?? {})];
  sendFriendReq.mockRejectedValueOnce(new Error('offline'));
  press('[data-star="c:bia"]');
  await expect.poll(() => element('toast').textContent).toContain('Pedido recusado');
  expect(bonds()).toEqual([[], []]);
  press('[data-star="c:bia"]');
  await expect.poll(bonds).toEqual([['c:bia'], []]);

  box = [{ from: 'bia', fromName: 'Bia', ok: true }];
  await checkFriendRequests();
  expect(bonds()).toEqual([[], ['c:bia']]);
});

// Each row holds the way to end, what is typed and the name then kept; undefined means that the
// farm stays unnamed.
test.each([
  ['Enter', 'Sítio <do> Poço', 'Sítio do> Poço'],
  ['Escape', 'Sítio', undefined],
  ['a press elsewhere', 'Roça', 'Roça'],
  ['nothing typed', ' ', undefined],
])('who has never named his farm is asked once, and %s ends that', (way, typed, name) => {
  delete farmState.farmName;
  noteCloudCopy();
  openNeighbours();
  const box = element('nameBox');
  const field = box.querySelector('input');
  field?.focus();
  if (field) field.value = typed;
  if (way === 'Enter' || way === 'Escape') field?.dispatchEvent(new KeyboardEvent('keydown', { key: way }));
  else field?.blur();
  const shown = name ?? 'Ana · fazenda';
  expect([farmState.farmName, box.querySelector('b')?.textContent]).toEqual([name, `🏡 ${shown}`]);
  expect(JSON.parse(localStorage.ana ?? '{}').farmName).toBe(name);
  // The name is the second argument of both calls; without a call this is undefined too.
  expect([saveCloudFarm, savePublic].map(({ mock }) => mock.lastCall?.[1])).toEqual([name, name]);

  // openNeighbours toggles: the first call closes the panel, the second draws it anew, now without
  // the field even if no name was given.
  openNeighbours();
  openNeighbours();
  expect([box.children.length, box.querySelector('input')]).toEqual([4, null]);
  // Closes the panel, as the next test counts on its first call to open it.
  openNeighbours();
});

test('friends are invited by a link to the farm, where others can visit it', async () => {
  const share = vi.fn(async () => {});
  vi.stubGlobal('navigator', { share });
  openNeighbours();
  element('nameBox').querySelector('button')?.click();
  vi.unstubAllGlobals();
  // The farm's id is `c:` and the uid, with the colon encoded as %3A.
  const url = `${location.origin}${location.pathname}?visit=c%3Aana`;
  expect(share.mock.calls).toEqual([[{ title: 'Sítio', url }]]);
  session.cloudSaveOn = false;
  // Closed and opened again, so that the box is drawn anew for a farm that the account doesn't
  // keep.
  openNeighbours();
  openNeighbours();
  expect(element('nameBox').textContent).not.toContain('Convidar');
});
