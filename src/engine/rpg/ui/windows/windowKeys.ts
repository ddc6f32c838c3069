// Keys in the windows: the arrows go through all that is open. In a talk, 1 to 9 give the answers, and Enter gives the one
// that is marked; elsewhere the page itself presses what has the focus.
import { moveFocus, pressFocused } from '../../../gamekit/cards';
import type { UiShell } from '../shell';
import { moveThrough } from './steer';

const ways: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/** The hero doesn't hear of these keys meanwhile: he would cast his skills at whoever talks with him. */
export function listenInWindows(shell: UiShell, event: KeyboardEvent): void {
  const { invOpen, left, leftEl, mapOpen, page, screen } = shell;
  if (!(left || invOpen) || mapOpen || !screen.classList.contains('hidden')) return;
  if (!page.el.checkVisibility({ visibilityProperty: true }) || event.target instanceof HTMLSelectElement) return;
  const answers = left === 'dialog' ? leftEl.querySelector<HTMLElement>('.rpg-answers') : undefined;
  const way = ways[event.code];
  if (answers) answer(answers, event, way?.[1]);
  else if (way) {
    take(event);
    moveThrough(shell, ...way);
  }
}

function take(event: KeyboardEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

function answer(answers: HTMLElement, event: KeyboardEvent, way: number | undefined): void {
  const { code, repeat } = event;
  const digit = Number(/^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1] ?? 0);
  if (digit === 0 && way === undefined && code !== 'Enter') return;
  take(event);
  if (way !== undefined) moveFocus(answers, 0, way);
  // A key that is held would answer what comes next, too.
  else if (repeat) return;
  else if (digit > 0) answers.querySelectorAll('button')[digit - 1]?.click();
  else pressFocused(answers);
}
