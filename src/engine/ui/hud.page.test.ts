/*
 * Drives one HUD, mounted in the page, through its setters and reads the classes, texts and styles
 * they leave behind. Some tests send pointer events and note what the callbacks are told, and some
 * measure the layout, for which the styles have to be loaded. The HUD keeps its state from one
 * test to the next, so leftover notices, hints or device settings would show up in later checks. A
 * test that needs a line empty or a control hidden sets it so itself.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { setLanguage } from '../base/language';
import { Hud } from './hud';
import type { MapInfo } from './mapCard';
import './overlay.css';
import { setGlyphDevice } from './uiText';

const container = document.createElement('div');
document.body.append(container);
const hud = new Hud(container);

// The HUD starts hidden, and the expected key names, such as `Espaço`, are those of this language.
beforeAll(() => {
  setLanguage('pt');
  hud.showHud(true);
});

afterAll(() => container.remove());

function find(place: string): HTMLElement {
  const element = container.querySelector<HTMLElement>(place);
  if (!element) throw new Error(`nothing at ${place}`);
  return element;
}

/**
 * Looks only at the element's own class: a part inside a hidden layer still counts as shown. A
 * missing element throws instead of counting as hidden.
 */
const shows = (place: string): boolean => !find(place).classList.contains('hidden');

test('long notices wrap and stay longer, and all go by themselves', () => {
  // The clock has to be faked before the notices are made, so that their timers run on it.
  vi.useFakeTimers();
  for (const length of [46, 47, 200]) hud.toast('a'.repeat(length));
  const lines = [...container.querySelectorAll<HTMLElement>('.toast-item')];
  expect(lines.map(line => [line.classList.contains('long'), line.style.animationDuration])).toEqual([
    [false, '2200ms'],
    [true, '4785ms'],
    [true, '9000ms'],
  ]);
  // At 4785 ms the notices of 2200 and 4785 ms are both gone. The last one has 9000 - 4785 = 4215
  // ms left, which is the next step.
  vi.advanceTimersByTime(4785);
  expect(lines.map(line => line.isConnected)).toEqual([false, false, true]);
  vi.advanceTimersByTime(4215);
  expect(lines[2]?.isConnected).toBe(false);
  vi.useRealTimers();
});

test('what the hint says is told in no other place', () => {
  const notices = (): string[] => [...container.querySelectorAll('.toast-item')].map(line => line.textContent ?? '');
  hud.toast('Acerte: [@attack]');
  hud.toast('Olá!');
  // The comparison is between the texts as shown, both `Acerte: J`. Setting the hint takes the
  // earlier notice down, and the same notice told afterwards is removed as soon as it is added.
  hud.setHint('Acerte: [@attack]');
  hud.toast('Acerte: [@attack]');
  expect(notices()).toEqual(['Olá!']);
  // An empty hint line is hidden and no longer holds a notice back.
  hud.setHint();
  hud.toast('Acerte: [@attack]');
  expect(notices()).toEqual(['Olá!', 'Acerte: J']);
});

// Without a needed number all stars are needed, so 3 of 5 is not golden. A need of 0 is not golden
// either, although 0 >= 0 holds, because the need must be above 0. A total of 0 hides the counter.
test.each([
  // got, total, need, shown, golden
  [3, 5, undefined, true, false],
  [2, 5, 2, true, true],
  [0, 5, 0, true, false],
  [0, 0, undefined, false, false],
])('%i of %i stars with %s needed', (got, total, need, shown, golden) => {
  hud.setStars(got, total, need);
  expect([shows('.stars-hud'), find('.stars-hud').classList.contains('done')]).toEqual([shown, golden]);
  expect(find('.stars-hud').textContent).toBe(`${got}/${total}`);
});

test('hearts are written only when they change', () => {
  hud.setHearts(1, 3);
  const hearts = [...find('.hearts').children];
  expect(hearts.map(heart => heart.classList.contains('off'))).toEqual([false, true, true]);
  hud.setHearts(1, 3);
  expect([...find('.hearts').children]).toEqual(hearts);
  // With no hearts at all the row is emptied, not filled with lost ones.
  hud.setHearts(1, 0);
  expect(find('.hearts').childElementCount).toBe(0);
});

test('stats: bars stay within their frame, and texts and colours within theirs', () => {
  // Serves as icon and as value: it has to come out as the text it is, with no image element made
  // from it.
  const value = '<img src=x>';
  hud.setStats([
    { id: 'a', icon: value, value, bar: 1.7, color: 'red;"><img>' },
    { id: 'b', icon: '⏱', value: '2', bar: -0.2, color: '#ff0000', warn: true },
  ]);
  const cells = [...container.querySelectorAll<HTMLElement>('.stat')];
  const bars = cells.map(cell => cell.querySelector<HTMLElement>('.bar i')?.style.width);
  // The shares are held between 0 and 1: 1.7 fills the bar, and -0.2 leaves it empty.
  expect(bars).toEqual(['100%', '0%']);
  // A text that is no plain colour gives way to white, while `#ff0000` is kept.
  expect(cells.map(cell => cell.style.getPropertyValue('--c'))).toEqual(['#fff', '#ff0000']);
  expect(find('.stats-hud').querySelector('img')).toBeNull();
  expect(cells[0]?.querySelector('b')?.textContent).toBe(value);
});

test('a hidden dash ring lets go', () => {
  const held: boolean[] = [];
  const onHold = (pressed: boolean): number => held.push(pressed);
  // The ring shows the part that is over, not the rest: 1 - 0.25 = 0.75. At a rest of 0 it is full
  // and ready.
  hud.setDash(0.25, onHold);
  const ring = find('.dash-ind');
  expect([ring.style.getPropertyValue('--p'), ring.classList.contains('ready')]).toEqual(['0.75', false]);
  hud.setDash(0, onHold);
  expect([ring.style.getPropertyValue('--p'), ring.classList.contains('ready')]).toEqual(['1', true]);
  ring.dispatchEvent(new PointerEvent('pointerdown'));
  // No finger was lifted here. Hiding the ring has to report the release itself, or the dash would
  // stay held.
  hud.setDash();
  expect([held, shows('.dash-ind')]).toEqual([[true, false], false]);
});

test("the level's buttons stand in their corners and act on the press", () => {
  const pressed: string[] = [];
  // Without a corner a button goes to the lower right, and places are counted for each corner
  // apart: `a` gets 0 and `c` gets 1, although `b` stands between them in the list. Without a
  // label the name of the key shows.
  const buttons = [
    { id: 'a', key: 'KeyM' },
    { id: 'b', corner: 'tl', label: 'B' } as const,
    { id: 'c', key: 'Digit1' },
  ];
  hud.setButtons(buttons, id => pressed.push(id));
  const made = [...container.querySelectorAll<HTMLElement>('.hud-btn')];
  expect(made.map(button => [button.className, button.style.getPropertyValue('--place'), button.textContent])).toEqual([
    ['hud-btn br', '0', 'M'],
    ['hud-btn tl', '0', 'B'],
    ['hud-btn br', '1', '1'],
  ]);
  made[2]?.dispatchEvent(new PointerEvent('pointerdown'));
  expect(pressed).toEqual(['c']);
  hud.setButtons([], () => {});
  expect(container.querySelector('.hud-btn')).toBeNull();
});

test('everything that names a key follows the device, and a hint lights its touch button', () => {
  hud.setGems(new Set(['green']), 'green');
  hud.setHint('[@jump]');
  hud.setPrompt('[@interact] Falar');
  hud.showDialog({ name: 'Vovó', text: 'Oi!\n[@jump]', more: false });
  hud.setStats([{ id: 'mana', icon: '✨', value: '', actions: ['attack', 'special'] }]);
  const named = (): (string | undefined)[] =>
    [...container.querySelectorAll<HTMLElement>('.t-btn.named')].map(button => button.dataset.a);
  // Drops the line breaks and indents of the markup, so that only the told text is compared.
  const keys = (): (string | undefined)[] =>
    ['.gem', '.hint', '.prompt', '.dialog small', '.stat'].map(place => find(place).textContent?.replace(/\n\s*/g, ''));
  expect(keys()).toEqual(['1', 'Espaço', 'F Falar', '✔ F', '✨JK']);
  // This alone changes no text on the screen; `refreshTexts` writes the lines again. On touch the
  // gem and the stat name no key at all.
  setGlyphDevice('touch');
  hud.refreshTexts();
  expect(keys()).toEqual(['', '⤒', '✋ Falar', '✔ ✋', '✨']);
  setGlyphDevice('pad');
  // A notice reads the device when it is made, so the pad's name shows without a refresh. The tags
  // come out as text.
  hud.toast('<b>Vassoura</b> ([@tool] troca)');
  expect(find('.toast-item:last-child').textContent).toBe('<b>Vassoura</b> (LB troca)');
  setGlyphDevice('keys');
  hud.refreshTexts();
  expect(named()).toEqual(['jump']);
  hud.setHint();
  expect(named()).toEqual([]);
  expect(shows('.t-use')).toBe(true);
  // An empty prompt hides its line and takes the use button away with it.
  hud.setPrompt();
  expect([shows('.prompt'), shows('.t-use')]).toEqual([false, false]);
});

test('a finger leads through a talk by the use button, or by a tap on what is said', () => {
  const { classList } = document.documentElement;
  const taps: string[] = [];
  hud.onTouch = (action, on) => taps.push(`${action} ${on}`);
  // With the prompt emptied first, the use button can only come from the talk.
  hud.setPrompt();
  classList.add('touch-device');
  hud.touch.setVisible(true);
  hud.el.style.setProperty('--z', '0.5');
  hud.showDialog({ text: 'Oi!', more: true, at: { x: 300, y: 300 } });
  expect(shows('.t-use')).toBe(true);
  // At this zoom the balloon ends 13 pixels above its speaker, at 287. So 270 hits it and 310
  // misses it, and just one tap is told, as a press and a release.
  for (const y of [270, 310]) {
    const event = new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch', clientX: 300, clientY: y });
    document.elementFromPoint(300, y)?.dispatchEvent(event);
  }
  expect(taps).toEqual(['interact true', 'interact false']);
  hud.showDialog();
  expect(shows('.t-use')).toBe(false);
  // The HUD and the root element are shared, so the touch state has to be undone for the tests
  // that follow.
  hud.touch.setVisible(false);
  classList.remove('touch-device');
});

test('a balloon stands where its speaker is in the window, however the overlay is zoomed', () => {
  hud.el.style.setProperty('--z', '0.5');
  hud.showDialog({ text: 'Oi!', more: true, at: { x: 400, y: 300 } });
  hud.moveDialog({ x: 200, y: 200 });
  const { left, right, bottom } = find('.dialog').getBoundingClientRect();
  // Measured in window pixels, as the point was given: the middle is at the speaker's 200, and the
  // lower edge at 200 - 13 = 187.
  expect([(left + right) / 2, bottom]).toEqual([200, 187]);
  hud.showDialog();
  expect(shows('.dialog')).toBe(false);
});

test('the map tells of the chosen level, and leaves nothing behind', () => {
  const chosen: string[] = [];
  hud.onMapAction = action => chosen.push(action);
  const info: MapInfo = {
    n: 2,
    name: 'Praia',
    locked: false,
    done: true,
    percent: 80,
    stars: 1,
    starsTotal: 3,
    crystals: [],
  };
  const label = { x: 10, y: 20, n: 2, locked: false, selected: true, stars: 0, starsTotal: 0, isNew: false };
  hud.showMap(true);
  hud.setMapInfo(info);
  expect(find('.map-card').textContent).toContain('80% ★☆☆');
  find('[data-map=play]').click();
  hud.setMapInfo({ ...info, locked: true });
  expect(find('.map-card').textContent).not.toContain('Praia');
  // Presses whatever the card of a locked level still offers. Only `back` is added, so there is no
  // way to play it.
  for (const button of container.querySelectorAll<HTMLElement>('.map-card [data-map]')) button.click();
  expect(chosen).toEqual(['play', 'back']);

  hud.setMapLabels([label, { ...label, n: 3, locked: true }]);
  const number = find('.map-label b');
  // Level 3 is not in this list, so its label goes, and the one of level 2 remains.
  hud.setMapLabels([{ ...label, x: 30 }]);
  expect([...container.querySelectorAll('.map-label b')]).toEqual([number]);
  hud.showMap(false);
  // The labels stand beside the HUD's root layer, not in it, so closing the map has to remove them
  // apart from the card. The search covers the container, which holds both.
  expect(container.querySelector('.map-card, .map-label')).toBeNull();
});
