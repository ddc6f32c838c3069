import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { inputBindings, resetBindings } from '../../base/bindings';
import { boardPrefs, saveBoardPrefs } from '../../boardkit/prefs';
import { closeSettingsPage } from '../../boardkit/settings/settingsPage';
import { screensConfig } from '../../ui/screensConfig';
import { type SettingsPageHost, settingsPageHook } from '../../ui/settingsPageHook';
import { installBoardSettingsPage } from './boardSettings';

/**
 * `set` writes into this same object, so the test can read the result here.
 */
const volume = { music: 1, fx: 0.25 };
const host = {
  from: 'pause',
  back: vi.fn(),
  resetProgress: vi.fn(),
  summary: () => ({ savedAt: 0, levelsDone: 0, stars: 0, achievements: 1, achievementsTotal: 6, empty: false }),
  sound: vi.fn(),
  toast: vi.fn(),
  texts: { ...screensConfig.controls, a_mute: 'Som', a_jump: '' },
  volume: { get: () => volume, set: (part: Partial<typeof volume>) => void Object.assign(volume, part) },
  muted: () => false,
  setMuted: () => {},
} satisfies SettingsPageHost;

/** What the engine would hear of the keys behind the page. */
const behind = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  saveBoardPrefs({ level: 'medium', name: '' });
  // Key presses bubble up to the window, so this spy hears each one that the page doesn't stop.
  window.addEventListener('keydown', behind);
  installBoardSettingsPage();
  settingsPageHook.page?.(host);
});

afterEach(() => {
  // A test may have closed the page itself, as with Escape.
  if (settingsPageHook.isOpen()) closeSettingsPage();
  window.removeEventListener('keydown', behind);
  // The last binding test expects `KeyN` for mute, which the `KeyP` bound before it would spoil.
  resetBindings();
});

function press(...codes: readonly string[]): void {
  for (const code of codes) {
    // Sent from the focused element, as the browser does, so the press passes through the row or
    // field on its way up.
    (document.activeElement ?? document.body).dispatchEvent(new KeyboardEvent('keydown', { code, bubbles: true }));
  }
}

function rowOf(label: string): HTMLElement {
  // Takes the first row whose text contains the label, so a label within another one could find
  // the wrong row.
  const row = [...document.querySelectorAll<HTMLElement>('.bg-settings [data-row]')].find(element =>
    element.textContent?.includes(label),
  );
  if (!row) throw new Error(`no row: ${label}`);
  return row;
}

test('keys choose and close, and reach nobody behind the page', () => {
  press('ArrowDown', 'ArrowLeft');
  expect(boardPrefs().level).toBe('easy');
  // Letters step through the options as well: two presses lead from easy back to medium.
  press('KeyA', 'KeyA');
  expect(boardPrefs().level).toBe('medium');
  press('Escape');
  expect([settingsPageHook.isOpen(), host.back.mock.calls.length, behind.mock.calls.length]).toEqual([false, 1, 0]);
});

test('volumes go by tenths and stay in their range', () => {
  // Music is at its upper end and stays at 1. The effects go from 0.25 to 0.2, a full tenth, and
  // not to 0.15.
  rowOf('Música').querySelector<HTMLElement>('[data-step="1"]')?.click();
  rowOf('Efeitos').querySelector<HTMLElement>('[data-step="-1"]')?.click();
  expect(volume).toEqual({ music: 1, fx: 0.2 });
});

test('the name is kept as it is typed', () => {
  const input = document.querySelector<HTMLInputElement>('.bg-settings input');
  if (!input) throw new Error('no field');
  input.value = ' Bia ';
  // Setting `value` from a script fires no event, so the page has to be told. The blanks around
  // the name are not stored.
  input.dispatchEvent(new Event('input', { bubbles: true }));
  expect(boardPrefs().name).toBe('Bia');
});

test('a binding waits for a key, and who loses his is named', () => {
  rowOf('Som').querySelector<HTMLElement>('[data-device=keys]')?.click();
  press('KeyP');
  expect(inputBindings.keys.mute?.[0]).toBe('KeyP');
  // `KeyP` belonged to the pause, whose label the message has to name.
  expect(host.toast.mock.lastCall?.[0]).toMatch(/P · Pausa: /);
  // The pad's own press begins a wait for a button of the pad.
  const ok = { up: false, down: false, left: false, right: false, ok: true, back: false };
  settingsPageHook.nav?.(ok, 'Pad0');
  // `ok` is still set in this second call, yet the waiting page takes `Pad8` as the new button
  // instead of pressing the row again.
  settingsPageHook.nav?.(ok, 'Pad8');
  expect(inputBindings.pad.mute?.[0]).toBe('Pad8');
  // `rowOf` throws when no row has the label, so jumping isn't offered here.
  expect(() => rowOf('Pular')).toThrow();
});

test('a press elsewhere ends the wait for a key', () => {
  rowOf('Som').querySelector<HTMLElement>('[data-device=keys]')?.click();
  document.querySelector<HTMLElement>('.bg-settings input')?.click();
  expect([document.querySelector('.cap'), document.activeElement?.localName]).toEqual([null, 'input']);
  press('Escape', 'KeyP');
  // Had the wait gone on, one of the two keys would have been bound to mute.
  expect(inputBindings.keys.mute).toEqual(['KeyN']);
});

test('only the second press erases', () => {
  const reset = (): void => document.querySelector<HTMLElement>('.bg-set-foot .reset')?.click();
  reset();
  expect([host.resetProgress.mock.calls.length, !!document.querySelector('.armed')]).toEqual([0, true]);
  reset();
  // The second press also takes the mark away.
  expect([host.resetProgress.mock.calls.length, !!document.querySelector('.armed')]).toEqual([1, false]);
});
