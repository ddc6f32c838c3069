import { afterEach, beforeAll, expect, test } from 'vitest';
import { session } from '../core/save/session';
import { farmCamera } from '../core/stage';
import { wireButtons } from './buttons';
import { askConfirm, element, togglePanel } from './hud';
import { addLabel, pinLabel, popText, tickPops, view } from './labels';
import { showToast, tickToast } from './messages';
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

test('the last message shows, as text, for its time', () => {
  const toast = element('toast');
  showToast('first');
  showToast('<b>second</b>');
  expect(toast.textContent).toBe('<b>second</b>');
  tickToast(2.7);
  expect(toast.style.display).toBe('block');
  tickToast(0.2);
  expect(toast.style.display).toBe('none');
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

test('a label stands on its point, also a little beyond the edge, and nowhere else', () => {
  const label = addLabel('bub');
  const edge = 10 * Math.tan((farmCamera.fov / 2) * (Math.PI / 180));
  expect(pinLabel(0, 0, 0, label)).toBe(true);
  const [left = 0, top = 0] = label.style.translate.split(' ').map(Number.parseFloat);
  expect(left).toBeCloseTo(view.width / 2, 0);
  expect(top).toBeCloseTo(view.height / 2, 0);

  expect(pinLabel(0, edge * 1.08, 0, label)).toBe(true);
  expect(pinLabel(0, edge * 1.12, 0, label)).toBe(false);
  expect(label.style.display).toBe('none');
  expect(pinLabel(0, edge * 1.08, 0, label)).toBe(true);
  expect(label.style.display).toBe('block');
  expect(pinLabel(0, 0, 20, label)).toBe(false);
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
