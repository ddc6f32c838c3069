/*
 * Plays the giving and receiving of gifts on a test page, from the press of a button to the farm
 * as it is saved, with mocks in place of the server and the cloud. Before each test the storage,
 * the sources and the farm are set up anew, and afterwards the mocks and the session are put back.
 * Sending runs on after a press, so the tests wait until the saved farm or the calls show the
 * outcome. Many of them follow wood and coins: a gift of 10 wood leaves 15 of 25, and its arrival
 * turns 100 coins into 150.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { setFarmHooks } from '../core/farmHooks';
import { fakeCloud, fakeServer } from '../core/save/fakePage';
import { type BoxedGift, type FarmCloud, type FarmServer, setFarmSources } from '../core/save/farmSources';
import { startSaving } from '../core/save/saveFarm';
import { saveKey, session } from '../core/save/session';
import { type FarmState, farmState, newFarmState, setFarmState } from '../core/save/state';
import { closePanels, element } from '../front/hud';
import { openTestPage } from '../front/testPage';
import { furnitureObstacle, giftSentKey, isGiftSent, openGiftDialog, resumeGift } from './gifts';
import { finishGiftOnWay, onGiftClick } from './giving';
import { pollGifts } from './receiving';
import { onVisitorSignIn } from './visitorSignIn';

const ana = { uid: 'ANA', name: 'Ana', email: 'ana@example.org' };
/**
 * Taken before a test changes the session, so that afterEach can write these values back over it.
 */
const freshSession = { ...session };

const sendGift = vi.fn<FarmServer['sendGift']>();
const sendCloudGift = vi.fn<FarmCloud['sendCloudGift']>();
const loadCloudFarm = vi.fn<FarmCloud['loadCloudFarm']>();
const saveCloudFarm = vi.fn<FarmCloud['saveCloudFarm']>();
const takeGifts = vi.fn<FarmCloud['takeGifts']>();
const cloud = fakeCloud({
  sendCloudGift,
  loadCloudFarm,
  saveCloudFarm,
  takeGifts,
  listFriendReqs: async () => [],
  idToken: async () => 'proof',
});

beforeAll(() => {
  setFarmHooks({} as FarmHooks);
  openTestPage();
  startSaving();
  // Bound once, since the page is shared by all tests: a listener added before each test would
  // handle the same press several times.
  element('gsB').addEventListener('click', ({ target }) => {
    const button = target instanceof Element && target.closest('button');
    if (button) onGiftClick(button);
  });
});

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  closePanels();
  setFarmSources({
    server: fakeServer({ sendGift, write: async () => ({ kind: 'stored', rev: 2 }) }),
    loadCloud: async () => cloud,
  });
  // These answers are given again before each test, because resetting the mocks afterwards takes
  // them away. sendGift and takeGifts get none here, so a test that needs an answer from them sets
  // it.
  loadCloudFarm.mockResolvedValue(null);
  saveCloudFarm.mockResolvedValue(undefined);
  sendCloudGift.mockResolvedValue(undefined);
  Object.assign(session, { serverFarmId: 'sitio', serverFarmLoaded: true, cloudModule: cloud });
  setFarmState({ ...farmWith(25), farmName: 'Sítio' });
});

afterEach(() => {
  vi.resetAllMocks();
  Object.assign(session, freshSession);
});

function farmWith(wood: number, builds = 1): FarmState {
  const farm = newFarmState(100);
  farm.stats.builds = builds;
  farm.res.madeira = wood;
  return farm;
}

function openPanels(): string[] {
  return Array.from(document.querySelectorAll('.wpanel.on'), ({ id }) => id);
}

/**
 * Does nothing while the dialog has no such button, so a press can be repeated inside waitFor
 * until the button is there.
 */
function press(resource: string): void {
  element('gsB').querySelector<HTMLElement>(`[data-r="${resource}"]`)?.click();
}

/**
 * Reads the stored copy rather than farmState, so a change that was made in memory but not saved
 * doesn't count.
 */
function saved(): FarmState {
  return JSON.parse(localStorage.getItem(saveKey()) ?? '{}');
}

test('a gift is out of the saved farm before it leaves, and goes once however often it is pressed', async () => {
  // Runs at the moment of sending: the 10 wood must already be gone from the saved farm, while the
  // 50 coins are still to come.
  sendGift.mockImplementation(async () => {
    expect([saved().res.madeira, saved().coins]).toEqual([15, 100]);
    return 'sent';
  });
  // The wish asks for 30, yet only 10 leave, the most for one gift.
  openGiftDialog('bosque', 'Bosque', { r: 'madeira', n: 30, got: 2 });
  expect(element('gsB').textContent).toContain('🙋 precisa de 🪵 2/30');
  press('madeira');
  press('madeira');
  await vi.waitFor(() => expect(saved().coins).toBe(150));
  const sent = { from: 'sitio', fromName: 'Sítio', res: 'madeira', n: 10 };
  expect(sendGift.mock.calls).toEqual([['bosque', sent, undefined]]);
  expect(saved().res.madeira).toBe(15);
  openGiftDialog('bosque', 'Bosque');
  expect(element('gsB').textContent).toBe('✅ Você já mandou um presente hoje. Volte amanhã!');
});

// The same answer means different things: "already today" to the first try speaks of another gift,
// so the wood comes back, but after a silent try it shows that this one got through. Two silent
// tries count as not arrived.
test.each([
  ['is refused', ['refused'], [25, 100]],
  ['is the second of the day', ['already today'], [25, 100]],
  ['finds nobody', ['silent', 'silent'], [25, 100]],
  ['arrives, but the answer gets lost', ['silent', 'already today'], [15, 150]],
] as const)('a gift that %s is settled', async (_, answers, after) => {
  for (const answer of answers) sendGift.mockResolvedValueOnce(answer);
  openGiftDialog('bosque', 'Bosque');
  press('madeira');
  await vi.waitFor(() => {
    expect(sendGift).toHaveBeenCalledTimes(answers.length);
    expect([saved().res.madeira, saved().coins, saved().giftOnWay]).toEqual([...after, undefined]);
  });
  // Only what has arrived was today's gift.
  expect(isGiftSent('bosque')).toBe(after[1] > 100);
});

// The farm is kept by the server at home and by the cloud on a visit. Both refuse the first
// attempt to save, and a gift must not leave on the strength of a payment that wasn't kept.
test.each([
  ['at home', {}, 'sitio', undefined],
  ['on a visit', { visitId: 'bosque', visitorUser: ana, serverFarmId: null }, 'u-ana', 'proof'],
])('%s a gift leaves only after it was paid for wherever the farm is kept', async (_, where, from, proof) => {
  Object.assign(session, where, { visitorFarmState: farmWith(25) });
  let kept = farmWith(25);
  const keep = (state: FarmState): void => {
    // A snapshot, so that later changes to the farm in memory can't show up in what counts as
    // stored.
    kept = structuredClone(state);
  };
  const write = vi.fn<FarmServer['write']>(async (_id, { state }) => {
    keep(state);
    return { kind: 'stored', rev: 2 };
  });
  write.mockResolvedValueOnce({ kind: 'refused' });
  loadCloudFarm.mockImplementation(async () => ({ name: 'Sítio', state: kept }));
  saveCloudFarm.mockRejectedValueOnce(new Error('offline'));
  saveCloudFarm.mockImplementation(async (_user, _name, state) => keep(state));
  setFarmSources({ server: fakeServer({ sendGift, write }), loadCloud: async () => cloud });
  const woodLeft: number[] = [];
  sendGift.mockImplementation(async () => {
    woodLeft.push(kept.res.madeira);
    return 'sent';
  });
  // The whole round is repeated, as the first press meets the failed save. Exactly one entry of 15
  // shows that a single gift left, and that the stored farm had paid by then.
  await vi.waitFor(() => {
    openGiftDialog('bosque', 'Bosque');
    press('madeira');
    expect(woodLeft).toEqual([15]);
  });
  expect(sendGift.mock.lastCall).toEqual(['bosque', expect.objectContaining({ from }), proof]);
  await vi.waitFor(() => expect([kept.res.madeira, kept.coins, kept.giftOnWay]).toEqual([15, 150, undefined]));
});

test('the next gift waits until it is known what has become of the last', async () => {
  const day = new Date().toISOString().slice(0, 10);
  // Noted down without taking its wood, so the farm still has 25. When the old gift is settled it
  // brings 50 coins, then the new one takes 10 wood and brings 50 more: 15 wood and 200 coins.
  farmState.giftOnWay = { to: 'poço', name: 'Poço', from: 'sitio', r: 'madeira', n: 10, day };
  const asked: string[] = [];
  sendGift.mockImplementation(async to => {
    asked.push(to);
    return asked.length === 1 ? 'silent' : 'sent';
  });
  await vi.waitFor(() => {
    openGiftDialog('bosque', 'Bosque');
    press('madeira');
    expect(asked).toEqual(['poço', 'poço', 'bosque']);
  });
  await vi.waitFor(() => expect([saved().res.madeira, saved().coins]).toEqual([15, 200]));
});

// The farm starts with 15 wood, as if the gift was already paid for. A silent answer leaves it on
// its way; one from another day isn't sent again, and its 10 wood comes back.
test.each([
  ['had not arrived, and now does', 'sent', 0, [15, 150]],
  ['had arrived', 'already today', 0, [15, 150]],
  ['can not be asked for', 'silent', 0, [15, 100]],
  ['is from another day', 'sent', 1, [25, 100]],
] as const)('a gift %s after its page was left in the middle', async (_, answer, daysAgo, after) => {
  sendGift.mockResolvedValue(answer);
  const day = new Date(Date.now() - daysAgo * 86_400_000).toISOString().slice(0, 10);
  farmState.res.madeira = 15;
  farmState.giftOnWay = { to: 'bosque', name: 'Bosque', from: 'sitio', r: 'madeira', n: 10, day };
  await finishGiftOnWay();
  expect([farmState.res.madeira, farmState.coins]).toEqual(after);
  expect(farmState.giftOnWay === undefined).toBe(answer !== 'silent');
  // One call for a gift of today, 1 - 0, and none for yesterday's, 1 - 1.
  expect(sendGift).toHaveBeenCalledTimes(1 - daysAgo);
});

// The farm read at sign-in has 12 wood, but the one stored by the time of the press has 40 and 7
// builds. Ending with 30 wood and 7 builds proves that the gift was taken from the later one,
// which would otherwise be overwritten.
test('a visitor gives out of the farm that he has by then, wherever it was played on', async () => {
  Object.assign(session, { visitId: 'c:BIA', serverFarmId: null });
  let kept = farmWith(12);
  loadCloudFarm.mockImplementation(async () => ({ name: 'Roça', state: kept }));
  saveCloudFarm.mockImplementation(async (_user, _name, state) => {
    kept = structuredClone(state);
  });
  openGiftDialog('c:BIA', 'Bia');
  expect(openPanels()).toEqual(['accP']);
  await onVisitorSignIn(ana);
  expect(openPanels()).toEqual(['gsP']);
  // On his other device.
  kept = farmWith(40, 7);
  press('madeira');
  await vi.waitFor(() => expect(kept.coins).toBe(150));
  expect([kept.stats.builds, kept.res.madeira, kept.giftOnWay]).toEqual([7, 30, undefined]);
  expect(sendCloudGift.mock.calls).toEqual([['BIA', ana, 'Roça', 'madeira', 10]]);
});

// The cloud has no farm for this account, since loadCloudFarm answers null by default, so signing
// in leads to the question of where the farm belongs.
test('who is signed in is asked where his farm belongs, never to sign in, and then finds the gift again', async () => {
  Object.assign(session, { visitId: 'c:BIA', serverFarmId: null });
  openGiftDialog('c:BIA', 'Bia');
  await onVisitorSignIn(ana);
  expect(openPanels()).toEqual(['keepP']);
  closePanels();

  // At home.
  Object.assign(session, { visitId: null, visitorUser: null, cloudUser: ana });
  // Opens nothing as long as cloudSaveOn isn't set; once it is, the same call brings back the
  // dialog for Bia.
  resumeGift();
  expect(openPanels()).toEqual([]);
  openGiftDialog('c:BIA', 'Bia');
  expect(openPanels()).toEqual(['keepP']);
  closePanels();

  session.cloudSaveOn = true;
  resumeGift();
  resumeGift();
  expect([openPanels(), element('gsT').textContent]).toEqual([['gsP'], '🎁 Presente para Bia']);
});

// Each step removes the obstacle just reported and so uncovers the next, which also fixes their
// order. The mark of a gift sent today then blocks a farm that was free to give.
test('furniture is only offered while it can be given', () => {
  expect(furnitureObstacle('sitio')).toBe('no account');
  session.visitId = 'c:BIA';
  expect(furnitureObstacle('c:BIA')).toBe('signed out');
  session.visitorUser = ana;
  expect(furnitureObstacle('c:BIA')).toBe('own farm missing');
  session.visitorFarmState = farmWith(0);
  expect(furnitureObstacle('c:BIA')).toBeUndefined();
  localStorage.setItem(giftSentKey('c:BIA'), '1');
  expect(furnitureObstacle('c:BIA')).toBe('sent today');
});

test('what is found in the box twice is booked once, and leaves it when the farm is kept', async () => {
  Object.assign(session, { serverFarmId: null, cloudUser: ana, cloudSaveOn: true, cloudCopyLoaded: true });
  const box: BoxedGift[] = [{ id: 'bia_1', fromName: '<b>Bia', res: 'madeira', n: 10 }];
  const answers: boolean[] = [];
  // Hands over the same box at every look and takes nothing out of it, so bia_1 turns up again.
  // The list records whether the farm said that it was kept.
  takeGifts.mockImplementation(async (_, keep) => answers.push(await keep(box)));
  saveCloudFarm.mockRejectedValue(new Error('offline'));
  pollGifts(60);
  // While the first look is under way there is no second.
  pollGifts(60);
  await vi.waitFor(() => expect(answers).toEqual([false]));
  // The wood is booked, 25 + 10, though the cloud save failed. The answer was false, so the gift
  // stays in the box, and the next look must not add it again.
  expect(saved().res.madeira).toBe(35);
  saveCloudFarm.mockResolvedValue(undefined);
  box.push({ id: 'caio_1', res: 'ferro', n: 2 });
  // Polls anew on each try, because a look that is still under way lets no other begin. In the end
  // wood is still 35, and only the 2 iron of the new gift are added.
  await vi.waitFor(() => {
    pollGifts(60);
    expect(answers).toEqual([false, true]);
  });
  expect([saved().res.madeira, saved().res.ferro]).toEqual([35, 2]);
  expect(element('toast').textContent).toContain('Bia mandou');
});
