import { Vector3 } from 'three';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { session } from '../core/save/session';
import { farmCamera } from '../core/stage';
import { wireButtons } from './buttons';
import { askConfirm, element, togglePanel } from './hud';
import { addLabel, isOnLabel, pinLabel, popText, tickLabels, tickPops, view } from './labels';
import { showToast, tickToast, toastTimer } from './messages';
import { injectPage } from './page';
import { anySheetOpen } from './sheets';

beforeAll(() => {
  const root = document.body.appendChild(document.createElement('div'));
  root.id = 'farm-root';
  injectPage(root);
  wireButtons();
  farmCamera.position.set(0, 0, 10);
  farmCamera.lookAt(0, 0, 0);
  farmCamera.updateMatrixWorld();
});

afterEach(() => {
  session.visitId = null;
});

/** The texts that show one after the other, each until the next comes. */
function readToasts(): string[] {
  const toast = element('toast');
  const texts: string[] = [];
  for (let time = 0; time < 60 && toast.style.display === 'block'; time += 0.1) {
    const text = toast.textContent ?? '';
    if (texts.at(-1) !== text) texts.push(text);
    tickToast(0.1);
  }
  return texts;
}

test('a message shows as text, for its time, and the longer the more there is to read', () => {
  const toast = element('toast');
  showToast('<b>one</b>');
  expect(toast.textContent).toBe('<b>one</b>');
  tickToast(2.7);
  expect(toast.style.display).toBe('block');
  tickToast(0.2);
  expect([toast.style.display, toastTimer]).toEqual(['none', 0]);
  showToast('word '.repeat(20));
  tickToast(6);
  expect(toast.style.display).toBe('block');
  tickToast(3);
});

test('news wait for one another, each once, and what has passed meanwhile is left out', () => {
  for (const text of ['🥚 cow', '✅ task', '✅ task', '🥚 cow', '🌿 land', '🌧️ rain']) showToast(text);
  expect(toastTimer).toBeGreaterThan(0);
  expect(readToasts()).toEqual(['🥚 cow', '✅ task', '🌿 land']);
  showToast('🥚 cow');
  showToast('🌧️ rain');
  expect(readToasts()).toEqual(['🥚 cow', '🌧️ rain']);
});

test('what answers a press comes at once, and the news that it hides come again', () => {
  const press = (text: string): void => {
    const button = document.createElement('button');
    button.addEventListener('click', () => showToast(text));
    button.click();
  };
  showToast('🥚 cow');
  showToast('✅ task');
  press('one');
  press('two');
  expect(readToasts()).toEqual(['two', '🥚 cow', '✅ task']);
  press('✨ mill');
  press('three');
  expect(readToasts()).toEqual(['three', '✨ mill']);
});

test.each([
  ['🎁 Pedido enviado', true],
  ['🔑 Entre', true],
  ['💡 Uma dica', false],
  ['✅ Feito', false],
])('a visitor who is told "%s": %s', (text, shown) => {
  tickToast(10);
  session.visitId = 'somebody';
  showToast(text);
  expect(element('toast').style.display).toBe(shown ? 'block' : 'none');
});

test('a text rises from its point, fades and goes; gains stay unseen by visitors', () => {
  const pops = document.getElementsByClassName('pop');
  popText(0, 0, 0, '+5');
  tickPops(0.5);
  const [pop] = pops;
  if (!(pop instanceof HTMLElement)) throw new Error('no text');
  const [, height = 0] = pop.style.translate.split(' ').map(Number.parseFloat);
  expect(height).toBeLessThan(view.height / 2);
  expect(Number(pop.style.opacity)).toBeCloseTo(1 - 0.5 / 1.1);
  tickPops(0.7);
  expect(pops).toHaveLength(0);

  session.visitId = 'somebody';
  for (const text of ['+5', '-5', '🪙 5', '⚡ sem energia']) popText(0, 0, 0, text);
  popText(0, 0, 20, '🙋');
  popText(0, 0, 0, '♻️');
  tickPops(0.1);
  expect(Array.from(pops, shown => shown.textContent)).toEqual(['♻️']);
  tickPops(2);
});

test('a label is written out at its point, and fades when that is out of sight', async () => {
  const label = addLabel('bub');
  label.textContent = 'Feira';
  const edge = 10 * Math.tan((farmCamera.fov / 2) * (Math.PI / 180));
  const run = async (y: number): Promise<boolean> => {
    const isInSight = pinLabel(0, y, 0, label);
    for (let i = 0; i < 5; i++) {
      tickLabels(0.1, new Vector3(0, -3, 0), null);
      await new Promise(requestAnimationFrame);
    }
    return isInSight;
  };
  expect(await run(0)).toBe(true);
  const { left, right, bottom } = label.getBoundingClientRect();
  expect((left + right) / 2).toBeCloseTo(view.width / 2, -0.5);
  expect(bottom).toBeCloseTo(view.height / 2 - 8, -0.5);
  expect([label.style.opacity, isOnLabel(label, left + 2, bottom - 2)]).toEqual(['', true]);

  expect(await run(edge * 1.12)).toBe(false);
  expect([label.style.display, isOnLabel(label, left + 2, bottom - 2)]).toEqual(['none', false]);
  label.remove();
});

test('one sheet or panel at a time', () => {
  element('bTeam').click();
  element('bZoo').click();
  expect(element('team').style.display).toBe('none');
  expect(element('zoo').style.display).toBe('block');
  expect(anySheetOpen()).toBe(true);
  element('zooX').click();
  expect(anySheetOpen()).toBe(false);

  const panels = (): string[] => [...document.querySelectorAll('.wpanel.on')].map(({ id }) => id);
  element('bTeam').click();
  element('bSet').click();
  expect([anySheetOpen(), panels()]).toEqual([false, ['setp']]);
  element('res').click();
  expect(panels()).toEqual(['mats']);
  element('res').click();
  expect(panels()).toEqual([]);
});

test('the cross of a panel closes that panel alone', () => {
  togglePanel('setp', true);
  togglePanel('mats', true);
  document.querySelector<HTMLElement>('#setp .x')?.click();
  expect(element('setp').classList.contains('on')).toBe(false);
  expect(element('mats').classList.contains('on')).toBe(true);
  togglePanel('mats', false);
});

test('only the last question is answered', () => {
  const answers: string[] = [];
  askConfirm('one?', () => answers.push('one'));
  askConfirm('two?', () => answers.push('two'));
  element('askYes').click();
  element('askYes').click();
  expect(answers).toEqual(['two']);

  askConfirm('three?', () => answers.push('three'));
  element('askNo').click();
  element('askYes').click();
  expect(answers).toEqual(['two']);
});
