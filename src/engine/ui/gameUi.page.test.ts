import { afterAll, beforeEach, expect, test } from 'vitest';
import { setLanguage } from '../base/language';
import { GameUi } from './gameUi';

const container = document.createElement('div');
document.body.append(container);
setLanguage('pt');
const ui = new GameUi(container);
let chosen: string[] = [];
ui.onAction = (screen, action) => chosen.push(`${screen} ${action}`);

beforeEach(() => {
  chosen = [];
});

afterAll(() => container.remove());

function focused(): (string | undefined)[] {
  return [...container.querySelectorAll<HTMLElement>('.sel')].map(button => button.dataset.action);
}

const level = { region: undefined, done: false, percent: 0, stars: 0, starsTotal: 0 };

test('the focus goes round the buttons, past locked levels, and chooses', () => {
  ui.showLevels([
    { ...level, index: 0, name: 'Um', locked: false },
    { ...level, index: 1, name: 'Dois', locked: true },
  ]);
  const path = [focused()];
  for (const step of [1, 1, -1]) {
    ui.menuMove(step);
    path.push(focused());
  }
  expect(path).toEqual([['0'], ['back'], ['0'], ['back']]);
  ui.select(0);
  ui.menuConfirm();
  ui.menuBack();
  container.querySelector<HTMLElement>('.locked')?.click();
  expect(chosen).toEqual(['levels 0', 'levels back']);
});

test('a screen without a back button stays on back, and a closed one takes nothing', () => {
  ui.show('pause');
  ui.menuBack();
  ui.show();
  ui.menuConfirm();
  expect(chosen).toEqual([]);
  expect(ui.current).toBeUndefined();
});

test('the mouse moves the focus and chooses with a click, a key on a button with the page focus only once', () => {
  ui.show('pause');
  const menu = container.querySelector<HTMLElement>('[data-action=menu]');
  menu?.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
  expect(focused()).toEqual(['menu']);
  menu?.click();
  expect(chosen).toEqual(['pause menu']);
  const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
  menu?.dispatchEvent(enter);
  expect(enter.defaultPrevented).toBe(true);
});

test('a language button changes the texts of the open screen', () => {
  ui.setHasProgress(true);
  ui.show('title');
  const play = (): string | null | undefined => container.querySelector('[data-action=play]')?.textContent;
  expect(play()).toBe('Continuar');
  container.querySelector<HTMLElement>('[data-lang=en]')?.click();
  expect(play()).toBe('Continue');
  setLanguage('pt');
});

test('names reach the page as text, hints with the keys of the device', () => {
  const name = '<img src=x onerror=alert(1)>';
  ui.showLevels([{ ...level, index: 0, name, region: name, locked: false }]);
  ui.showAchievements([{ name, description: name, icon: name, unlocked: true }]);
  ui.achievementPopup({ name, icon: name });
  ui.toast(name);
  ui.setHint(`${name} [@jump] [Shift] [@nothing]`);
  expect(container.querySelector('img')).toBeNull();
  const keys = (): (string | null)[] => [...container.querySelectorAll('kbd')].map(key => key.textContent);
  expect(keys()).toEqual(['Espaço', 'Shift']);
  ui.setDevice('pad');
  expect(keys()).toEqual(['A', 'Shift']);
  ui.setDevice('keys');
});

test('the stick gives left and right, and hiding the controls lets go of it', () => {
  const sent: string[] = [];
  ui.onTouch = (action, on) => sent.push(`${action} ${on ? 'on' : 'off'}`);
  ui.touch.setVisible(true);
  const zone = container.querySelector('.t-zone-move');
  const finger = (type: string, clientX: number, clientY = 100, pointerId = 7): void => {
    zone?.dispatchEvent(new PointerEvent(type, { clientX, clientY, pointerId, bubbles: true }));
  };
  finger('pointerdown', 100);
  finger('pointermove', 120, 300);
  finger('pointermove', 120, 110);
  finger('pointerdown', 10, 10, 8);
  finger('pointermove', 80);
  ui.touch.setVisible(false);
  expect(sent).toEqual(['right on', 'right off', 'left on', 'left off']);
});
