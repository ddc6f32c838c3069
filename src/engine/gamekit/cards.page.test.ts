/*
 * Lays six bare buttons out in three rows on a real page and checks which one has the focus after
 * `moveFocus`, so the browser's own positions decide.
 */
import { afterEach, expect, test } from 'vitest';
import { moveFocus } from './cards';

const card = document.createElement('div');

afterEach(() => card.remove());

test.each([
  ['sim', 0, 1, 'wide'],
  ['nao', 1, 0, 'nao'],
  ['wide', 0, -1, 'sim'],
  ['wide', 0, 1, 'games'],
  ['new', 1, 0, 'games'],
  ['menu', -1, 0, 'games'],
  ['new', -1, 0, 'new'],
])('from %s by (%i, %i) the focus goes to %s', (from, x, y, to) => {
  const button = (name: string, left: number, top: number, width: number): string =>
    `<button id="${name}" style="position: absolute; left: ${left}px; top: ${top}px; width: ${width}px; height: 40px"></button>`;
  // From the middle of `wide`, (200, 70), `games` lies 30 straight below; `new` lies 30 below and
  // 20 aside, and loses with 30 + 2.5 × 20 = 80.
  card.innerHTML = [
    button('sim', 0, 0, 300),
    button('nao', 310, 0, 90),
    button('wide', 0, 50, 400),
    button('new', 20, 100, 160),
    button('games', 190, 100, 90),
    button('menu', 290, 100, 90),
  ].join('');
  document.body.append(card);
  card.querySelector<HTMLElement>(`#${from}`)?.focus();
  moveFocus(card, x, y);
  expect(document.activeElement?.id).toBe(to);
});
