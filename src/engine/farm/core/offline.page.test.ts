/*
 * Runs the crediting of absences and the greeting on a test page with real buttons. An absence is
 * made by moving the farm's time stamp back, not by changing the clock. Crediting sets that stamp
 * to now, which is why a second call in a row pays nothing.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { wireButtons } from '../front/buttons';
import { element } from '../front/hud';
import { openTestPage } from '../front/testPage';
import { creditAway, creditSleep, showWelcomeBack } from './offline';
import { producers, type Safe } from './production/producers';
import { session } from './save/session';
import { farmState, newFarmState, setFarmState } from './save/state';

// The greeting waits until somebody plays, so without this no letter or line would ever show.
vi.mock('./clock', async importOriginal => ({ ...(await importOriginal<object>()), playing: true }));

beforeAll(() => {
  openTestPage();
  wireButtons();
});

// Only the farm is new for each test; the absence that is still to be told lives in the module and
// carries over until a greeting clears it.
beforeEach(() => setFarmState(newFarmState()));

/** Comes back after so many seconds. */
function comeBack(away: number): void {
  farmState.t = Date.now() - away * 1000;
  creditAway();
  showWelcomeBack();
}

const isOpen = (): boolean => element('howp').classList.contains('on');

test('who comes back gets the coins that the letter names, and the letter once', () => {
  Object.assign(farmState, { helpers: 2, stats: { ...farmState.stats, builds: 1 } });
  comeBack(600);
  // A new farm's 200 coins and 600 s * 2 helpers * 0.5. Rounding down swallows the milliseconds
  // that the test itself takes.
  expect([farmState.coins, isOpen()]).toEqual([800, true]);
  expect(element('howB').textContent).toContain('+600');
  element('howp').querySelector<HTMLElement>('[data-close]')?.click();
  // The first greeting emptied the record of the absence, so there is nothing left to tell.
  showWelcomeBack();
  expect(isOpen()).toBe(false);
});

test('a short absence gets a line and no letter, and a farm without buildings neither', () => {
  farmState.helpers = 2;
  comeBack(600);
  // Without a building nothing is credited at all, so the helpers bring no coins either.
  expect([farmState.coins, isOpen()]).toEqual([200, false]);
  farmState.stats.builds = 1;
  comeBack(60);
  expect([farmState.coins, isOpen()]).toEqual([260, false]);
  expect(element('toast').textContent).toContain('+60');
});

test('a copy that is sent before anybody plays tells up to when the farm was paid', () => {
  Object.assign(farmState, { helpers: 2, stats: { ...farmState.stats, builds: 1 }, t: Date.now() - 600_000 });
  creditAway();
  creditAway();
  expect(farmState.coins).toBe(800);
});

test('a visited farm has gone on by the time since its save, once', () => {
  const safe = { kind: 'cofre', cofre: 120, coins: 0 } as Safe;
  producers.push(safe);
  Object.assign(farmState, { stats: { ...farmState.stats, builds: 1 }, t: Date.now() - 60_000 });
  session.visitId = 'somebody';
  creditAway();
  creditAway();
  session.visitId = null;
  producers.length = 0;
  // The few milliseconds between setting the stamp and reading it count too, hence the loose
  // comparison.
  expect(safe.coins).toBeCloseTo(120, 0);
  // On a visit the producers catch up, but helpers and visitors pay nothing.
  expect(farmState.coins).toBe(200);
});

test('a page that slept for ten minutes is paid for them once, and one that looked away for four is not', () => {
  Object.assign(farmState, { helpers: 2, stats: { ...farmState.stats, builds: 1 }, t: Date.now() - 600_000 });
  creditSleep();
  creditSleep();
  expect(farmState.coins).toBe(800);
  // Four minutes would be enough for a line after a real return, but sleep is paid only from the
  // letter's length on, above 300 s.
  farmState.t = Date.now() - 240_000;
  creditSleep();
  expect(farmState.coins).toBe(800);
});
