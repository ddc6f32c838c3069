/*
 * Drives one menu layer, mounted in the page, through its methods and through DOM events, and
 * reads the outcome from the marked buttons, the texts, the key bindings and the list of chosen
 * actions. The tests share that one object. Before each test the configuration and the bindings go
 * back to their start, but the open screen, the focus and the language stay as the last test left
 * them. So a test first opens the screen it needs, and a hook or a language it changes has to be
 * put back by the test itself.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { inputBindings, resetBindings } from '../base/bindings';
import { setLanguage } from '../base/language';
import { GameUi } from './gameUi';
import { applyScreensConfig, screensConfig } from './screensConfig';
import { settingsPageHook } from './settingsPageHook';

const container = document.createElement('div');
document.body.append(container);
setLanguage('pt');
/**
 * A deep copy, taken before the first test applies a configuration of its own, so that it stays
 * the starting point for `beforeEach`.
 */
const shipped = structuredClone(screensConfig);
const ui = new GameUi(container);
let chosen: string[] = [];
ui.onAction = (screen, action) => chosen.push(`${screen} ${action}`);

beforeEach(() => {
  chosen = [];
  applyScreensConfig({ ...shipped, custom: {} });
  resetBindings();
});

afterAll(() => container.remove());

function find(place: string): HTMLElement {
  const element = container.querySelector<HTMLElement>(place);
  if (!element) throw new Error(`nothing at ${place}`);
  return element;
}

function focused(): (string | undefined)[] {
  return [...container.querySelectorAll<HTMLElement>('.sel')].map(button => button.dataset.action);
}

/**
 * Sent from the body, the event passes the window on its way down and again on its way up. The
 * wait for a new key listens on the way down, the spy of a later test on the way up.
 */
function press(code: string, repeat = false): void {
  document.body.dispatchEvent(new KeyboardEvent('keydown', { code, repeat, bubbles: true, cancelable: true }));
}

const level = { region: undefined, done: false, percent: 0, stars: 0, starsTotal: 0 };
const saved = { levelsDone: 1, levelsTotal: 9, stars: 2, hasStars: false, achievements: 3, achievementsTotal: 5 };

test('the focus goes round the buttons, past locked levels, and chooses', () => {
  ui.showLevels([
    { ...level, index: 0, name: 'Um', locked: false },
    { ...level, index: 1, name: 'Dois', locked: true },
  ]);
  // The locked level is not in `buttons()`, which leaves `0` and `back`. From place 0 a step of 1
  // gives 1, the next gives 2 % 2 = 0, and -1 gives (-1 + 2) % 2 = 1.
  const path = [focused()];
  for (const step of [1, 1, -1]) {
    ui.menuMove(step);
    path.push(focused());
  }
  expect(path).toEqual([['0'], ['back'], ['0'], ['back']]);
  ui.select(0);
  ui.menuConfirm();
  ui.menuBack();
  find('.locked').click();
  expect(chosen).toEqual(['levels 0', 'levels back']);
});

test('a screen without a back button stays on back, and a closed one takes nothing', () => {
  ui.show('pause');
  ui.menuBack();
  // Closing empties the screen, so confirming finds no button and tells of no action.
  ui.show();
  ui.menuConfirm();
  expect(chosen).toEqual([]);
  expect(ui.current).toBeUndefined();
});

test('the mouse moves the focus and chooses with a click, a key on a button with the page focus only once', () => {
  ui.show('pause');
  const menu = find('[data-action=menu]');
  // The move stores 9, 0 as the resting place, so the `pointerover` at the same place counts as a
  // list that scrolled under the mouse. The one at 10 differs and takes the focus.
  menu.dispatchEvent(new PointerEvent('pointermove', { clientX: 9, bubbles: true }));
  menu.dispatchEvent(new PointerEvent('pointerover', { clientX: 9, bubbles: true }));
  expect(focused()).toEqual(['resume']);
  menu.dispatchEvent(new PointerEvent('pointerover', { clientX: 10, bubbles: true }));
  expect(focused()).toEqual(['menu']);
  menu.click();
  expect(chosen).toEqual(['pause menu']);
  // On a focused button the browser turns Enter into a click unless the key's default is
  // prevented.
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  menu.dispatchEvent(enter);
  expect(enter.defaultPrevented).toBe(true);
});

test('a player who has to press again finds the focus on the same button', () => {
  ui.showControls({ ...saved, empty: false });
  ui.select(ui.buttons().findIndex(button => button.dataset.action === 'reset'));
  // With the settings already open this goes through `rerender`, which puts the focus back after
  // `show` has set it to the first button.
  ui.showControls({ ...saved, empty: false }, true);
  expect(focused()).toEqual(['reset']);
  expect(find('.danger').textContent).toContain('Tem certeza?');
});

test('a module puts its own settings first', () => {
  settingsPageHook.render = element => element.append('Cinema');
  ui.showControls(undefined);
  // Taken off before the check, so that later tests are rid of it even when the check fails.
  settingsPageHook.render = undefined;
  expect(find('.settings').firstElementChild?.outerHTML).toBe('<div class="game-settings">Cinema</div>');
});

test('a captured key is bound, told, and heard by nobody else', () => {
  applyScreensConfig({ controls: { ...shipped.controls, a_jump: 'Pular', a_interact: 'Usar' } });
  const heard = vi.fn();
  window.addEventListener('keydown', heard);
  ui.showControls(undefined);
  ui.select(2);
  // The settings have to be open by now: starting the wait builds the open screen anew, and `show`
  // ends the wait for any screen but `controls`.
  ui.startCapture('keys', 'jump');
  expect(find('.capturing').textContent).toBe('aperte uma tecla…');
  // A repeated key is swallowed but not taken, as it may be the one still held from starting the
  // wait.
  press('Enter', true);
  expect(ui.capturing).toBeDefined();
  // F belonged to `interact`, so the two actions swap: `jump` gets F, and `interact` gets the
  // space key that `jump` had.
  press('KeyF');
  expect(inputBindings.keys).toMatchObject({ jump: ['KeyF'], interact: ['Space'] });
  expect([...container.querySelectorAll('.toast-item')].at(-1)?.textContent).toBe('Pular: F · Usar: Espaço');
  expect([ui.capturing, ui.justCaptured, ui.menuIndex]).toEqual([undefined, true, 2]);
  expect(heard).not.toHaveBeenCalled();
  // The wait took its listener off when it ended, so this key reaches the spy and binds nothing.
  press('KeyG');
  expect(heard).toHaveBeenCalledOnce();
  window.removeEventListener('keydown', heard);
  expect(inputBindings.keys.jump).toEqual(['KeyF']);
});

// The last column tells whether the wait goes on. While it is for the pad, keys other than Escape
// are swallowed without effect, and showing `controls` again does not end it.
test.each<[string, 'keys' | 'pad', () => void, boolean]>([
  ['Escape', 'keys', () => press('Escape'), false],
  ['going back', 'keys', () => ui.menuBack(), false],
  ['leaving the screen', 'pad', () => ui.show('title'), false],
  ['a key while it waits for the pad', 'pad', () => press('KeyG'), true],
  ['a new language', 'pad', () => setLanguage('pt'), true],
])('%s leaves the bindings as they are', (_, device, act, waits) => {
  ui.showControls(undefined);
  ui.startCapture(device, 'pause');
  const before = structuredClone(inputBindings[device].pause);
  act();
  expect(ui.capturing !== undefined).toBe(waits);
  ui.cancelCapture();
  press('KeyG');
  expect(inputBindings[device].pause).toEqual(before);
});

test('a language button changes the texts of the open screen', () => {
  applyScreensConfig({ title: { ...shipped.title, buttons: undefined } });
  ui.setHasProgress(true);
  ui.show('title');
  // Looked up at each call, because a redraw replaces the buttons and an old one would keep its
  // old text.
  const play = (): string | undefined => find('[data-action=play]').textContent?.trim();
  expect(play()).toBe('Continuar');
  find('[data-lang=en]').click();
  expect(play()).toBe('Continue');
  setLanguage('pt');
});

test('a new configuration shows at once, and its colours are only colours', () => {
  const color = 'red, url(https://example.com/a.png)';
  ui.show('gameover');
  // The screen is open before the change, so the new title can only come from the redraw that the
  // change sets off.
  applyScreensConfig({ gameover: { title: 'Fim', titleColor: color, overlay: color }, style: { ink: '#123456' } });
  expect(find('h2').textContent).toBe('Fim');
  expect(getComputedStyle(find('.screen')).backgroundImage).toBe('none');
  const page = document.documentElement.style;
  expect([page.getPropertyValue('--ink'), page.getPropertyValue('--paper')]).toEqual(['#123456', '']);
});

test('another layer may show a screen; its name stays open', () => {
  ui.redirect = screen => screen === 'pause';
  ui.show('pause');
  // `show` notes the name before it empties its own layer for the other one, so the name is there
  // without any buttons.
  expect([ui.current, ui.buttons().length]).toEqual(['pause', 0]);
  ui.show('gameover');
  expect(ui.buttons().length).toBe(2);
  ui.redirect = () => false;
});

test.each([
  // width, height, zoom, low and wide
  [1280, 720, 0.837, false],
  [900, 500, 0.818, true],
  [600, 900, 0.938, false],
  [3840, 2160, 2.4, false],
])('in a window of %i × %i the overlay is zoomed by %f', (width, height, zoom, compact) => {
  // The resize listener runs within `dispatchEvent`, so the window's true size can come back
  // before the results are read.
  vi.stubGlobal('innerWidth', width);
  vi.stubGlobal('innerHeight', height);
  window.dispatchEvent(new Event('resize'));
  vi.unstubAllGlobals();
  // Three digits allow a difference below 0.0005, enough for the rounded zooms in the table.
  expect(Number(ui.el.style.getPropertyValue('--z'))).toBeCloseTo(zoom, 3);
  expect(ui.el.classList.contains('compact')).toBe(compact);
});
