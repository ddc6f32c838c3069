/*
 * Tests the start screen on a real page: the way into play, sound settings, the house ad, and the
 * ways of leaving. The page is opened and the farm loaded once for all tests, so they share the
 * session, the farm's state and the storage. Their order counts: the first needs the untouched
 * start screen of a newcomer, and later ones set the session fields they depend on. Time is faked
 * where a test has to count seconds.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { playing } from '../core/clock';
import { setFarmHooks } from '../core/farmHooks';
import { fakeServer } from '../core/save/fakePage';
import { type FarmServer, setFarmSources } from '../core/save/farmSources';
import { loadFarm } from '../core/save/loadFarm';
import { saveFarm } from '../core/save/saveFarm';
import { openPage, session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { audioPrefs, cycleSound } from '../core/sound';
import { showHouseAd } from './houseAd';
import { answerConfirm, byId, element } from './hud';
import { returnToMenu, setUpStartScreen } from './startScreen';
import { openTestPage } from './testPage';

// Only `openPage` is replaced, so that a test sees with which query the page would be opened and
// yet stays on it.
vi.mock(import('../core/save/session'), async original => ({ ...(await original()), openPage: vi.fn() }));

const key = 'pomarel-proto-v6';

beforeAll(async () => {
  localStorage.clear();
  setFarmHooks({ adsTry: true } as FarmHooks);
  openTestPage();
  await loadFarm();
  setUpStartScreen();
});

// Here rather than at the end of a test, so that one that fails halfway doesn't leave the next
// with a clock that stands still.
afterEach(() => {
  vi.useRealTimers();
});

test('a newcomer without a farm server is told so, and plays', async () => {
  expect(element('start').style.display).toBe('flex');
  expect(element('sPlayT').textContent).toBe('Jogar');
  expect(element('sNew').style.display).toBe('none');
  await vi.waitFor(() => expect(element('start').textContent).toContain('salvando só neste navegador'));

  // On the start screen he is as good as away.
  Object.assign(farmState, { t: Date.now() - 60_000, helpers: 2, stats: { ...farmState.stats, builds: 1 } });
  // With nobody playing elsewhere, `play` reaches its end without waiting, so the very next line
  // may look at the result. The minute away with two helpers is credited on the way in, which
  // lifts the coins to 260.
  element('sPlay').click();
  expect([playing, farmState.coins]).toEqual([true, 260]);
  await vi.waitFor(() => expect(element('start').style.display).toBe('none'));

  farmState.coins = 321;
  saveFarm();
  expect(localStorage.getItem(key)).toContain('"coins":321');
});

test('the settings and the sound button show the same', () => {
  const music = byId('sMus') as HTMLInputElement;
  music.click();
  expect(audioPrefs).toEqual({ sfx: true, music: false });
  expect(element('bSnd').textContent).toBe('🔉');
  // Music was off and effects on. Two steps of the button bring the music back, and the box has to
  // follow though nobody clicked it.
  cycleSound();
  cycleSound();
  expect(music.checked).toBe(true);
});

test("the studio's own ad pays after five seconds, and the next one shows the next title", () => {
  vi.useFakeTimers();
  const titles: string[] = [];
  const paid = vi.fn();
  // There are ten titles, so the eleventh round has to show the first again.
  for (let i = 0; i < 11; i++) {
    showHouseAd(paid);
    titles.push(element('adName').textContent);
    // Four of the five seconds leave "1s" on the counter, and the count of payments still stands
    // at `i`. The fifth raises it to `i + 1` and hides the ad.
    vi.advanceTimersByTime(4000);
    expect(element('adcount').textContent).toBe('Seu prêmio em 1s');
    expect(paid).toHaveBeenCalledTimes(i);
    vi.advanceTimersByTime(1000);
    expect(paid).toHaveBeenCalledTimes(i + 1);
    expect(element('adov').style.display).toBe('none');
  }
  expect(new Set(titles).size).toBe(10);
  expect(titles[10]).toBe(titles[0]);
});

// Each row gives the way of leaving, the milliseconds after which it stops waiting, and the query
// for the next page.
test.each([
  ['the menu', returnToMenu, 2500, 'farm=sitio&nosplash=1'],
  ['a new game', beginAnew, 8300, undefined],
])('%s waits for a slow server, but not for ever', async (_, leave, limit, query) => {
  vi.useFakeTimers();
  vi.spyOn(window, 'fetch').mockResolvedValue(new Response());
  let answer: (answer: Awaited<ReturnType<FarmServer['write']>>) => void = () => {};
  const write = vi.fn<FarmServer['write']>(
    () =>
      new Promise(resolve => {
        // Each write puts its own resolver here, so `answer` settles the latest one.
        answer = resolve;
      }),
  );
  setFarmSources({ server: fakeServer({ write }) });
  // In the first round the server answers after a second, and the page opens within 300 ms more.
  // In the second it stays silent: one millisecond before the limit nothing has opened, at the
  // limit it has.
  for (const answers of [true, false]) {
    // The round before has left the page, as far as the session knows; this one starts from a farm
    // that is still open.
    Object.assign(session, { serverFarmId: 'sitio', leaving: false });
    vi.mocked(openPage).mockClear();
    leave();
    await vi.advanceTimersByTimeAsync(answers ? 1000 : limit - 1);
    expect([write.mock.calls.length > 0, vi.mocked(openPage).mock.calls]).toEqual([true, []]);
    if (answers) answer({ kind: 'stored', rev: 2 });
    await vi.advanceTimersByTimeAsync(answers ? 300 : 1);
    expect(vi.mocked(openPage).mock.calls).toEqual([[query]]);
  }
  vi.restoreAllMocks();
});

// The failing `fetch` stands for a lost connection. The player is told by an alert, the stored
// farm keeps its 77 coins, and `leaving` is false again, so he can play on.
test('without the net nobody gives up his farm for one that he could not open', async () => {
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('offline'));
  const told = vi.spyOn(window, 'alert').mockReturnValue();
  Object.assign(session, { serverFarmId: null, leaving: false });
  localStorage.setItem(key, '{"coins":77}');
  beginAnew();
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce());
  expect([localStorage.getItem(key), session.leaving]).toEqual(['{"coins":77}', false]);
  vi.restoreAllMocks();
});

/**
 * Takes the player's way: the button asks first, and the answer is yes.
 */
function beginAnew(): void {
  element('sNew').click();
  answerConfirm(true);
}
