/*
 * Drives the sports' settings page through real key events on the document and checks what ends up
 * in the stored preferences and in the markup. Before each test a name is stored and the content
 * installed; `open` then shows the page through the hook, and `press` sends keys to whatever has
 * the focus. Rows are reached by counting arrow presses, so the tests depend on the order of the
 * rows. Closing the page afterwards keeps one test's page from being found by the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { closeSettingsPage } from '../../boardkit/settings/settingsPage';
import { screensConfig } from '../../ui/screensConfig';
import { type SettingsPageHost, settingsPageHook } from '../../ui/settingsPageHook';
import { recordSportResult, saveCupRecord, setSportsPref, sportsPrefs } from '../data/records';
import { installSettings } from './sportsSettings';

const host: SettingsPageHost = {
  from: 'title',
  back: vi.fn(),
  resetProgress: vi.fn(),
  // The last score that the page shows, `2/9`, comes from these two achievement numbers.
  summary: () => ({ savedAt: 0, levelsDone: 0, stars: 0, achievements: 2, achievementsTotal: 9, empty: false }),
  sound: vi.fn(),
  toast: vi.fn(),
  texts: screensConfig.controls,
  volume: { get: () => ({ music: 1, fx: 1 }), set: vi.fn() },
  muted: () => false,
  setMuted: vi.fn(),
};

beforeEach(() => {
  // Markup in the name shows whether the page escapes it: unescaped, the field would not hold the
  // same characters.
  setSportsPref('name2', '<b>Téo</b>');
  installSettings();
});

afterEach(() => {
  closeSettingsPage();
  vi.restoreAllMocks();
});

function open(): HTMLElement {
  settingsPageHook.page?.(host);
  const page = document.querySelector<HTMLElement>('.bg-settings.sp-settings');
  if (!page) throw new Error('no page');
  return page;
}

function press(...codes: readonly string[]): void {
  for (const code of codes) {
    // The focus is looked up anew for each key, since the key before may have moved it.
    (document.activeElement ?? document.body).dispatchEvent(new KeyboardEvent('keydown', { code, bubbles: true }));
  }
}

test('a name is stored trimmed with each letter, and the field stays as it is typed', () => {
  const page = open();
  press('ArrowDown', 'Enter');
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement)) throw new Error('no field');
  expect(field.value).toBe('<b>Téo</b>');
  field.value = ' Ana ';
  field.dispatchEvent(new Event('input', { bubbles: true }));
  // Trimming touches the stored value alone; writing it back into the field would eat a space
  // while somebody types two words.
  expect([sportsPrefs().name2, field.value, page.contains(field)]).toEqual(['Ana', ' Ana ', true]);
  // Letters that are keys of the page elsewhere.
  press('KeyS', 'KeyD', 'Space');
  expect(document.activeElement).toBe(field);
  press('ArrowDown', 'ArrowRight');
  expect(sportsPrefs()).toMatchObject({ name2: 'Ana', level: 'hard' });
});

test('each choice goes round its values, and yes and no are no texts', () => {
  open();
  // Three steps down lead from the first name to the ball; two to the left go from normal to slow,
  // then round to fast.
  press('ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowLeft', 'ArrowLeft');
  expect(sportsPrefs().ball).toBe('fast');
  press('ArrowDown', 'Enter', 'ArrowDown', 'Space', 'ArrowDown', 'ArrowLeft');
  expect(sportsPrefs()).toMatchObject({ autoHit: false, marker: false, shake: false });
  press('ArrowRight');
  expect(sportsPrefs().shake).toBe(true);
});

test('results, cups and the pad are told of; names from outside are only text', () => {
  recordSportResult('tennis', 'win');
  recordSportResult('tennis', 'loss');
  saveCupRecord('tennis', { beaten: 0, titles: 2, char: '', partner: '' });
  saveCupRecord('soccer', { beaten: 0, titles: 1, char: '', partner: '' });
  const id = '<i>Pad</i> One (STANDARD (GAMEPAD) Vendor: 1)';
  vi.spyOn(navigator, 'getGamepads').mockReturnValue([null, { id, connected: true } as Gamepad]);
  const page = open();
  const scores = [...page.querySelectorAll('.bg-set-score b')].map(({ textContent }) => textContent);
  // One entry for each sport, a dash where nothing was played; then the cups, 2 + 1 = 3, and the
  // achievements.
  expect(scores).toEqual(['—', '—', '—', '1·1', '—', '—', '—', '—', '—', '3', '2/9']);
  expect(page.querySelector('.bg-set-cols p b')?.textContent).toBe('<i>Pad</i> One');
});
