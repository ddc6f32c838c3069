/*
 * Sends menu choices to a real engine, mostly as a screen and an action through onMenu and
 * otherwise as key or pad presses, and checks which screen, level or setting results. Before each
 * test the first level is loaded and the title shown, so the tests start from the same place.
 * Bindings, the settings hook and the language are shared by the whole run and outlive a test, so
 * bindings and hook are put back by the tests that change them. What would leave the page or take
 * its own time, such as a new window or an ad, is replaced by a spy.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { inputBindings, resetBindings } from '../../base/bindings';
import { platformBridge } from '../../base/bridge';
import { setLanguage } from '../../base/language';
import { settingsPageHook } from '../../ui/settingsPageHook';
import { closeEngine, engine, openEngine, press, soon } from '../testEngine';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());

// Three levels suffice to tell one step forward from two.
vi.mock(import('../../level/campaign'), async original =>
  (await import('../testEngine')).ownCampaign(await original(), { um: {}, dois: {}, três: {} }),
);

beforeAll(async () => {
  localStorage.clear();
  await openEngine();
});

beforeEach(() => {
  // Spies of the last test go first, since the two calls below need the engine's real methods.
  vi.restoreAllMocks();
  engine.loadCampaignLevel(0);
  engine.toTitle();
});

afterAll(closeEngine);

test('custom screens lead back the way they were opened, and stand for the title or the pause screen', () => {
  engine.onMenu('title', 'screen:ajuda');
  engine.onMenu('custom:ajuda', 'screen:mais');
  expect(engine.ui.current).toBe('custom:mais');
  engine.onMenu('custom:mais', 'back');
  expect(engine.ui.current).toBe('custom:ajuda');
  engine.onMenu('custom:ajuda', 'levels');
  expect(engine.ui.current).toBe('levels');

  engine.startGame(true);
  press('KeyP');
  engine.onMenu('pause', 'screen:ajuda');
  engine.onMenu('custom:ajuda', 'levels');
  // Opened from the pause screen, the custom screen offers what pause does, so 'levels' leads
  // nowhere here, though it worked from the title.
  expect(engine.ui.current).toBe('custom:ajuda');
  engine.onMenu('custom:ajuda', 'controls');
  engine.onMenu('controls', 'back');
  // The settings go back to the pause screen itself, not to the custom screen from which they were
  // chosen.
  expect(engine.ui.current).toBe('pause');
});

// The first address has a colon in its query, which must survive the splitting of the action. The
// last one has no host and cannot be parsed, so nothing opens.
test.each([
  ['https://example.com/a?b=c:d', 'https://example.com/a?b=c:d'],
  ['mailto:oi@example.com', 'mailto:oi@example.com'],
  ['javascript:alert(1)', undefined],
  ['data:text/html,oi', undefined],
  ['http://', undefined],
])('the address %s opens %s', (address, opened) => {
  // Keeps a window from opening; null is also what the browser returns under 'noopener'.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  engine.onMenu('title', `url:${address}`);
  expect(open.mock.calls.map(([url, , features]) => [String(url), features])).toEqual(
    opened ? [[opened, 'noopener']] : [],
  );
});

test('the open achievements follow the language', () => {
  engine.openAchievements();
  // The card is looked up anew for each language, as the list may have been drawn again.
  const names = ['en', 'fr', 'pt'].map(language => {
    setLanguage(language);
    return engine.ui.el.querySelector('.ach-card b')?.textContent;
  });
  expect(names).toEqual(['First harvest', 'Première récolte', 'Primeira colheita']);
});

test('the progress is erased by the second press on reset, unless the player went back in between', () => {
  // Something has to be stored, or the summary would be empty from the start.
  engine.progress.bump('prova');
  const choose = (...actions: string[]): boolean => {
    for (const action of actions) engine.onMenu('controls', action);
    return engine.progress.summary().empty;
  };
  engine.onMenu('title', 'controls');
  expect(choose('reset', 'back')).toBe(false);
  engine.onMenu('title', 'controls');
  // The first reset would erase here if going back had not withdrawn the earlier one. Another
  // choice in between withdraws it as well, so the last reset counts as a first press again.
  expect(choose('reset', 'restore', 'reset')).toBe(false);
  expect(choose('reset')).toBe(true);
});

test('music and effects are set by steps, from the same button, and a muted player who wants more hears', () => {
  const { sfx, ui } = engine;
  sfx.setVolume({ music: 0.2, fx: 1 });
  if (!sfx.muted) sfx.toggleMute();
  engine.onMenu('title', 'controls');
  ui.select(ui.buttons().findIndex(({ dataset }) => dataset.action === 'volume:music:-1'));
  // Three steps down from 0.2 give 0.1, 0 and 0 again. The presses reach the same button only if
  // it stays selected when the screen is redrawn.
  for (let i = 0; i < 3; i++) press('Enter');
  expect([sfx.vol, sfx.muted]).toEqual([{ music: 0, fx: 1 }, true]);
  // Music rises to 0.1 and effects stay at their limit of 1. The last two, one without a step and
  // one that names no volume, must change nothing.
  for (const change of ['music:1', 'fx:1', 'fx', '__proto__:1']) engine.onMenu('controls', `volume:${change}`);
  expect([sfx.vol, sfx.muted]).toEqual([{ music: 0.1, fx: 1 }, false]);
});

test('the pad button that was bound does not also choose, and a key press is left to the capture', () => {
  const onMenu = vi.spyOn(engine, 'onMenu');
  engine.onMenu('title', 'controls');
  engine.onMenu('controls', 'bind:pad:mute');
  press('Pad0');
  expect(inputBindings.pad.mute).toEqual(['Pad0']);
  press('Pad0');
  // The two calls are those made directly above: neither the captured press nor the one after it
  // chose anything. The third press chooses again.
  expect(onMenu).toHaveBeenCalledTimes(2);
  press('Pad0');
  expect(onMenu).toHaveBeenCalledTimes(3);
  resetBindings();
});

test("a module's settings page stands in for the engine's, hears the pad, and leads back", () => {
  const nav = vi.fn();
  const page = vi.fn<NonNullable<typeof settingsPageHook.page>>();
  // The page counts as open from its first call on, and the engine asks isOpen to learn that.
  Object.assign(settingsPageHook, { page, nav, isOpen: () => page.mock.calls.length > 0 });
  engine.startGame(true);
  press('KeyP');
  engine.onMenu('pause', 'controls');
  expect(engine.ui.current).toBeUndefined();
  press('Pad13');
  expect(nav).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ down: true, up: false }), 'Pad13');
  // The engine hands the page an object through which it acts; the test plays the page's part with
  // it.
  const host = page.mock.lastCall?.[0];
  host?.setMuted(true);
  expect([host?.from, engine.sfx.muted]).toEqual(['pause', true]);
  host?.back();
  expect(engine.ui.current).toBe('pause');
  // The hook is one shared object that restoreAllMocks does not reset, so later tests would still
  // meet this page.
  Object.assign(settingsPageHook, { page: undefined, nav: undefined, isOpen: () => false });
});

test.each(['gameover', 'complete'])('the back key leads out of the screen "%s"', screen => {
  // The choice is recorded but not carried out, so no level or title is loaded.
  const onMenu = vi.spyOn(engine, 'onMenu').mockImplementation(() => {});
  engine.ui.show(screen);
  press('Escape');
  expect(onMenu.mock.calls).toEqual([[screen, 'menu']]);
});

test('one choice at a time leads out of a level, and one that fails leaves the menus alive', async () => {
  let endAd = (): void => {};
  // The ad lasts until the test calls endAd. The promise runs its function at once, so endAd is
  // set before anybody waits.
  vi.spyOn(platformBridge, 'midgameAd').mockReturnValue(new Promise(resolve => (endAd = resolve)));
  const settled = (): Promise<void> => soon(() => expect(engine.leaving).toBe(false));
  engine.onMenu('complete', 'next');
  engine.onMenu('complete', 'next');
  engine.onMenu('complete', 'level:um');
  // Real time passes, enough to show that the level stays while the ad runs.
  await new Promise(resolve => setTimeout(resolve, 400));
  expect(engine.def.id).toBe('um');
  endAd();
  await settled();
  // Had the second 'next' counted, this would be 'três'; had 'level:um' counted, it would be 'um'.
  expect(engine).toMatchObject({ state: 'playing', def: { id: 'dois' } });

  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Fails a single time; the next call reaches the real loadDef, which shows that the same choice
  // works on a second try.
  vi.spyOn(engine, 'loadDef').mockImplementationOnce(() => {
    throw new Error('broken');
  });
  engine.onMenu('title', 'level:três');
  await settled();
  expect(error).toHaveBeenCalledOnce();
  engine.onMenu('title', 'level:três');
  await settled();
  expect(engine.def.id).toBe('três');
});
