/*
 * Runs the element screens in a real page against a host of mock functions, and judges them mostly
 * by the text that is displayed. The tests share one `ElementScreens`: each describes its screens
 * in the configuration, builds them and shows one, then drives it by clicks, events or direct
 * calls. Hidden screens and cleared calls are all that a test starts with, so the board's day, the
 * counters and the mocks' lasting answers carry over to the next. Only the edit mode needs a
 * second instance, because that mode is settled at construction.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { setLanguage } from '../base/language';
import type { ScoreRow } from '../base/leaderboard';
import { ElementScreens, type ElementScreensHost } from './elementScreens';
import { applyScreensConfig } from './screensConfig';

const achievement = { description: 'Texto', icon: '★', need: 1, unlocked: false };

/**
 * A bare mock returns nothing, while the board calls `catch` on what `top` returns; a test that
 * opens the board has to give `top` a promise first.
 */
const host = {
  onAction: vi.fn<ElementScreensHost['onAction']>(),
  sound: vi.fn<ElementScreensHost['sound']>(),
  muted: () => false,
  setMuted: vi.fn<ElementScreensHost['setMuted']>(),
  // One entry for each way to be listed: unlocked, counted with progress, a single step without a
  // count, and hidden. The hidden one still counts in the total, hence `1/4`.
  achievements: () => [
    { ...achievement, name: 'Feita', unlocked: true },
    { ...achievement, name: 'Contada', have: 3, need: 10 },
    { ...achievement, name: 'Simples', have: 0 },
    { ...achievement, name: 'Secreta', hidden: true },
  ],
  records: () => ({ bestLights: 30, bestTime: 99, totalLights: 400, deaths: 7 }),
  levelName: () => 'Lagoa',
  multiLevel: () => false,
  levels: () => [
    { name: 'Lagoa', state: 'done' as const },
    { name: 'Mar', state: 'locked' as const },
  ],
  leaderboard: {
    enabled: true,
    top: vi.fn<ElementScreensHost['leaderboard']['top']>(),
    submit: vi.fn<ElementScreensHost['leaderboard']['submit']>(),
    todayKey: () => '20270102',
    playerName: () => 'Ana',
  },
  desktopApp: false,
} satisfies ElementScreensHost;

/**
 * The key doubles as the action, so a call of `onAction` tells which button was pressed.
 */
const button = (key: string): object => ({ type: 'button', key, action: key });

function describeScreens(screens: Record<string, readonly object[]>): void {
  const entries = Object.entries(screens).map(([name, elements]) => [name, { elements }]);
  // The panel colour comes without an opacity, which then counts as 1: `#102030` becomes `rgba(16,
  // 32, 48, 1)`.
  applyScreensConfig({ elements: { style: { panel: '#102030' }, screens: Object.fromEntries(entries) } });
}

setLanguage('pt');
// The constructor builds at once, and without an `elements` configuration `build` would stop after
// emptying the root.
describeScreens({});
const eui = new ElementScreens(host);
// Button choice and displayed text depend on layout, which an element outside the document doesn't
// have.
document.body.append(eui.root);

beforeEach(() => {
  vi.clearAllMocks();
  // This also drops the focus mark, but keeps the score entry: only `hud` clears that.
  eui.show('none');
});

afterAll(() => eui.root.remove());

/** Builds one screen of these elements and shows it. */
function showElements(screen: string, ...elements: readonly object[]): void {
  describeScreens({ [screen]: elements });
  // `show` merely switches among the screens already built, so the new description has to be built
  // first.
  eui.build();
  eui.show(screen);
}

function find<T extends HTMLElement>(place: string): T {
  const element = eui.root.querySelector<T>(place);
  if (!element) throw new Error(`nothing at ${place}`);
  return element;
}

/**
 * Tabs and the combo use the class `on` too, but the shown screen comes before its own contents in
 * page order and is matched first.
 */
function text(place = '.on'): string {
  // biome-ignore lint/performance/useDomNodeTextContent: what is not displayed does not count
  return find(place).innerText.replace(/\s+/g, ' ').trim();
}

// An empty expected text means that no element is built at all. `constructor` is a name every
// plain object inherits, and must count neither as an icon nor as a type.
test.each([
  ['text', { key: 'Desafio do dia\n<b>' }, 'Desafio do dia <b>'],
  ['button', { key: 'Luz', portalKey: { admob: 'Luz no celular', y8: 'Luz no portal' } }, 'Luz no celular'],
  ['options', {}, '🌐 Português 🔊'],
  ['pauseButton', {}, 'II'],
  ['levelSelect', {}, '◀ Lagoa ▶'],
  ['teethMap', {}, '🦷 1 ✔ Lagoa 🦷 2 🔒 Mar'],
  ['achStats', {}, '1/4 DESBLOQUEADAS 30 RECORDE DE LUZES 99s MELHOR TEMPO 400 TOTAL DE LUZES 7 MORTES'],
  ['achList', {}, '★ Feita Texto 🔒 Contada Texto 3 / 10 🔒 Simples Texto 🔒 ???'],
  ['image', { icon: 'constructor' }, ''],
  ['constructor', {}, ''],
])('an element of the type %s', (type, fields, shown) => {
  showElements('credits', { type, ...fields });
  expect(text()).toBe(shown);
  expect(eui.root.querySelectorAll('.el').length).toBe(shown ? 1 : 0);
});

test('an element stands by its anchor, is aligned by it, and sized to the window', () => {
  showElements('credits', { type: 'text', key: 'Oi', x: 97, y: 3, ax: 1, ay: 0, size: 5, cls: ' vq-logo  big ' });
  const element = find('.el');
  const { right, top } = element.getBoundingClientRect();
  // With `ax` 1 the right edge, not the left, stands at 97% of the width.
  expect(right).toBeCloseTo(window.innerWidth * 0.97, 0);
  expect(top).toBeCloseTo(window.innerHeight * 0.03, 0);
  const { fontSize, textAlign } = getComputedStyle(element);
  expect(textAlign).toBe('right');
  // The smaller of two limits wins: in a window of 1000 by 800, 5% of the height is 40 pixels and
  // 5.75% of the width 57.5, so the text gets 40.
  expect(Number.parseFloat(fontSize)).toBeCloseTo(Math.min(window.innerHeight * 0.05, window.innerWidth * 0.0575), 1);
  expect([...element.classList]).toEqual(expect.arrayContaining(['vq-logo', 'big', 'passive']));
});

test('what has no place here is left out, and a turned phone gets its own layout', () => {
  const only = ['desktopApp', 'multiLevel', 'leaderboard'].map(place => ({ ...button(place), only: place }));
  const turned = { ...button('deitado'), portrait: { key: 'em pé' } };
  showElements('menu', ...only, { ...button('oculto'), visible: false }, turned);
  // Of the five, the leaderboard's button and the turning one remain. The index is the place in
  // the configuration, so the last is still 4 although only two were built.
  expect(find('[data-index="4"]').parentElement?.querySelectorAll('.el').length).toBe(2);

  const turn = (width: number, height: number): string => {
    vi.stubGlobal('innerWidth', width);
    vi.stubGlobal('innerHeight', height);
    window.dispatchEvent(new Event('resize'));
    return text('[data-index="4"]');
  };
  expect([turn(400, 800), turn(800, 400)]).toEqual(['em pé', 'deitado']);
  // The second resize lets the screens take up the real window's orientation again for the tests
  // that follow.
  vi.unstubAllGlobals();
  window.dispatchEvent(new Event('resize'));
});

test('the focus goes round the buttons, and a press without one only sets it', () => {
  const focused = (): string => text('.padfocus');
  const reopen = (): void => {
    eui.show('none');
    eui.show('menu');
  };
  showElements('menu', button('um'), button('dois'), button('três'));
  // Nothing has the focus, so its place is -1 and a step of 1 leads to (-1 + 1 + 3) % 3 = 0, the
  // first button, without an action.
  eui.clickFocused();
  expect([focused(), host.onAction.mock.calls]).toEqual(['um', []]);
  // Back from the first: (0 - 1 + 3) % 3 = 2, the last button.
  eui.moveFocus(-1);
  eui.clickFocused();
  expect(host.onAction.mock.calls).toEqual([['três', 'menu']]);
  reopen();
  // Leads to place 1 whether `três` still has the browser's focus, (2 - 1 + 3) % 3, or nothing
  // has, (-1 - 1 + 3) % 3.
  eui.moveFocus(-1);
  expect(focused()).toBe('dois');

  // The key that the engine hears does not press the button a second time.
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  find('.padfocus').dispatchEvent(enter);
  expect(enter.defaultPrevented).toBe(true);
  // Focus given by the browser takes the mark off `dois`, and the choice then falls back to the
  // document's active element.
  find('[data-index="0"] button').focus();
  eui.clickFocused();
  expect(host.onAction.mock.lastCall).toEqual(['um', 'menu']);
});

test('the counters tell of the run, also after the screens were built anew and in another language', () => {
  const types = ['timer', 'score', 'combo', 'effects', 'zone', 'tutorialBox'];
  showElements('hud', ...types.map(type => ({ type })));
  expect([eui.isMenu, eui.hasTutorialBox()]).toEqual([false, true]);
  const flash = vi.spyOn(HTMLElement.prototype, 'animate');
  const tell = (): void => {
    eui.setHud(4.2, 10, true);
    eui.setCombo(2, 1.4);
    eui.setEffects([
      { icon: '🧲', name: 'Magnet', left: 5.1 },
      { icon: '🛡️', name: 'Shield', left: 0 },
    ]);
    eui.setZone('Penumbra', 1.5);
    eui.setTutorial('Nade!');
  };
  tell();
  // Telling the same values again must not start the animation again.
  tell();
  expect(flash).toHaveBeenCalledOnce();
  flash.mockRestore();
  // Seconds are rounded up, 4.2 to 5 and 5.1 to 6, and an effect with none left shows just its
  // name.
  const shown = '5 10 COMBO ×2 🧲 Ímã 6s 🛡️ Escudo Penumbra Luzes ×1.5 Nade!';
  expect(text()).toBe(shown);
  eui.build();
  expect(text()).toBe(shown);
  // A combo share of 1.4 fills the bar to its full width and no further.
  expect(find('.combo i').offsetWidth).toBe(find('.combo').offsetWidth);
  expect(find('.hud-num').classList.contains('warn')).toBe(true);
  setLanguage('es');
  expect(text('.zone')).toBe('Penumbra Luces ×1.5');
  setLanguage('pt');
  eui.setCombo(1, 0.5);
  expect(find('.combo').classList.contains('on')).toBe(false);
});

test('a locked achievement shows the way to it, where there is one', () => {
  showElements('achievements', { type: 'achList' });
  const bars = [...eui.root.querySelectorAll<HTMLElement>('.bar i')].map(bar => bar.style.width);
  // 3 of 10 gives 30%; the unlocked, the single-step and the hidden achievement have no bar.
  expect(bars).toEqual(['30%']);
});

test('a score is sent once for each run, under the name that the player gives', async () => {
  let answer = (_taken: boolean): void => {};
  // The first answer is held back, so that the form can be drawn anew while the score is on its
  // way; the second fails.
  host.leaderboard.submit.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  host.leaderboard.submit.mockRejectedValueOnce(new Error('offline'));
  const send = (): HTMLButtonElement => find('form button');
  const name = (): HTMLInputElement => find('form input');

  showElements('gameover', { type: 'stats' });
  eui.gameOver(12, 34, true, '<i>Recorde do dia</i>');
  expect(text()).toBe('LUZES: 12 RECORDE 30 SOBREVIVEU: 34s RECORDE 99s <i>Recorde do dia</i> NOVO RECORDE! ENVIAR');
  expect(name().value).toBe('Ana');
  name().value = ' Bia ';
  name().dispatchEvent(new Event('input'));
  // Each change of language fills the form anew, and the typed name has to outlive that.
  setLanguage('en');
  setLanguage('pt');
  send().click();
  // The same run shown again keeps its entry, so the second click sends nothing.
  eui.gameOver(12, 34, true);
  send().click();
  expect(host.leaderboard.submit.mock.calls).toEqual([['Bia']]);
  answer(true);
  await vi.waitFor(() => expect(send()).toMatchObject({ textContent: '✓', disabled: true }));

  // Going back to play clears the entry, which lets the next run send its own score.
  eui.show('hud');
  eui.gameOver(1, 2, false);
  name().value = ' ';
  send().click();
  expect(host.leaderboard.submit.mock.lastCall).toEqual(['Fish']);
  await vi.waitFor(() => expect(send()).toMatchObject({ textContent: '✗', disabled: true }));
  // A run without lights offers no form.
  eui.gameOver(0, 2, false);
  expect(eui.root.querySelector('form')).toBeNull();
});

test('the board shows the answer to the last question only', async () => {
  const answers: ((rows: ScoreRow[]) => void)[] = [];
  host.leaderboard.top.mockImplementation(() => new Promise(resolve => answers.push(resolve)));
  const row = { lights: 9, time: 8, platform: 'web' };
  showElements('leaderboard', { type: 'board' });
  eui.act('leaderboard', 'menu');
  expect(text()).toBe('SEMPRE HOJE …');
  find('.tab:not(.on)').click();
  expect(host.leaderboard.top.mock.calls).toEqual([[undefined], ['20270102']]);
  answers[1]?.([{ ...row, name: '<b>Hoje</b>' }]);
  await vi.waitFor(() => expect(text('.rows')).toBe('1. <b>Hoje</b> ✦ 9 · 8s'));
  // The older question's answer arrives last and is dropped, since its number is no longer the
  // latest.
  answers[0]?.([{ ...row, name: 'Sempre' }]);
  await Promise.resolve();
  // Building fills the board from the rows and day it keeps, without asking again.
  eui.build();
  expect([text('.rows'), text('.tab.on')]).toEqual(['1. <b>Hoje</b> ✦ 9 · 8s', 'HOJE']);

  host.leaderboard.top.mockRejectedValueOnce(new Error('offline'));
  // The empty text asks for all time, though today was shown last; leaving the day out would stay
  // on today. A failed request counts as an empty list.
  eui.openBoard('');
  await vi.waitFor(() => expect(text('.rows')).toBe('Nenhuma pontuação ainda'));
});

test('an editor page selects and moves elements; buttons do nothing, and strangers are not heard', async () => {
  const address = location.href;
  describeScreens({ pause: [button('um'), { ...button('dois'), x: 20, y: 30, visible: false }], menu: [] });
  history.replaceState(null, '', '?elEdit=pause');
  const edited = new ElementScreens(host);
  // The edited screen's name was read during construction, so the address can be put back at once.
  history.replaceState(null, '', address);
  document.body.append(edited.root);
  // The edited screen stays whatever is asked for, and its second button is there despite
  // `visible: false`.
  edited.show('menu');
  const element = edited.root.querySelector<HTMLElement>('.on [data-index="1"]');
  element?.querySelector('button')?.click();
  expect([edited.isMenu, host.onAction.mock.calls]).toEqual([false, []]);

  const told: unknown[] = [];
  const listen = ({ data }: MessageEvent): void => {
    if (String(data?.type).startsWith('el:')) told.push(data);
  };
  window.parent.addEventListener('message', listen);
  // The browser refuses to capture a pointer that exists only in a made-up event.
  edited.root.setPointerCapture = vi.fn();
  // A tenth of the width is 10 units of `x`, so the drag takes the element from 20 to 30 and
  // leaves `y` at 30.
  const tenth = window.innerWidth / 10;
  for (const [type, clientX] of Object.entries({ pointerdown: 50, pointermove: 50 + tenth, pointerup: 50 + tenth })) {
    element?.dispatchEvent(new PointerEvent(type, { clientX, bubbles: true }));
  }
  const about = { screen: 'pause', index: 1 };
  // Posted messages arrive later, not during the drag.
  await vi.waitFor(() =>
    expect(told).toEqual([
      { type: 'el:select', ...about },
      { type: 'el:move', ...about, x: 30, y: 30 },
    ]),
  );
  window.parent.removeEventListener('message', listen);

  const selected = (origin: string, index: number): string | undefined => {
    const data = { type: 'el:highlight', index };
    window.dispatchEvent(new MessageEvent('message', { data, origin, source: window.parent }));
    return edited.root.querySelector<HTMLElement>('.sel')?.dataset.index;
  };
  // The foreign origin leaves the dragged element selected; the page's own moves the selection to
  // the first.
  expect([selected('https://example.com', 0), selected(location.origin, 0)]).toEqual(['1', '0']);
  edited.root.remove();
});
