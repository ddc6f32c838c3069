// What the keyboard does, beside pressing the button that has its focus.
import { closeSheet } from './adultsSheet';
import { closest, goBack, press } from './controls';
import type { AnimalCalcGame } from './game';
import { typeAnswer } from './quiz';

/** Keys of the calculator that are named otherwise. */
const calculatorKeys: ReadonlyMap<string, string> = new Map([
  ['+', 'op:add'],
  ['-', 'op:sub'],
  ['*', 'op:mul'],
  ['x', 'op:mul'],
  ['/', 'op:div'],
  [':', 'op:div'],
  ['=', 'eq'],
  ['Enter', 'eq'],
  ['Backspace', 'bs'],
  ['Delete', 'c'],
]);

/** Leads back by Escape, works the calculator, and lets the child type an answer. */
export function onKey(game: AnimalCalcGame, event: KeyboardEvent): void {
  const { key } = event;
  const { el, page, scr } = game;
  if (el.hidden || event.ctrlKey || event.metaKey || event.altKey) return;
  if (key === 'Escape') {
    if (!closeSheet(game)) goBack(game);
  } else if (scr === 'free') {
    // On a button that has the focus, Enter presses that button.
    const taken = key === 'Enter' && closest(event, 'button') !== undefined;
    const pressed = /^\d$/.test(key) ? key : calculatorKeys.get(key);
    if (!pressed || taken) return;
    event.preventDefault();
    press(game, page.querySelector<HTMLElement>(`[data-k="${pressed}"]`));
  } else if (scr === 'play' && !event.repeat && /^\d$/.test(key)) {
    press(game, page.querySelector<HTMLElement>(`[data-v="${typeAnswer(game, key)}"]`));
  }
}
