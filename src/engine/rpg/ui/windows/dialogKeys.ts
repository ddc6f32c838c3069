// Keys in a talk: 1 to 9 give the answers, the arrows go through them, and Enter gives the one that is marked.
import { moveFocus, pressFocused } from '../../../gamekit/cards';
import type { UiShell } from '../shell';

const ways: Readonly<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 };

/** The hero doesn't hear of these keys meanwhile: he would cast his skills at whoever talks with him. */
export function answerByKeys({ left, leftEl, screen }: UiShell, event: KeyboardEvent): void {
  const answers = leftEl.querySelector<HTMLElement>('.rpg-answers');
  if (
    left !== 'dialog' ||
    !screen.classList.contains('hidden') ||
    !answers?.checkVisibility({ visibilityProperty: true })
  )
    return;
  const { code, repeat } = event;
  const digit = Number(/^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1] ?? 0);
  const way = ways[code];
  if (digit === 0 && way === undefined && code !== 'Enter') return;
  event.preventDefault();
  event.stopImmediatePropagation();
  if (way !== undefined) moveFocus(answers, 0, way);
  // A key that is held would answer what comes next, too.
  else if (repeat) return;
  else if (digit > 0) answers.querySelectorAll('button')[digit - 1]?.click();
  else pressFocused(answers);
}
