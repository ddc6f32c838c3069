// How windows are written and pressed.
import { htmlText } from '../../../base/htmlText';
import type { UiShell } from '../shell';

const controls = 'button, select';

/** Whoever goes by keys stays on the control where he was. */
export function writeWindow(shell: UiShell, el: HTMLElement, title: string, body: string): void {
  const focused = document.activeElement;
  const byKeys = focused?.matches(':focus-visible') || shell.game.host.device() === 'pad';
  const place = focused && byKeys ? [...el.querySelectorAll(controls)].indexOf(focused) : -1;
  shell.panel(el, title, body);
  el.querySelectorAll<HTMLElement>(controls)[place]?.focus({ preventScroll: true });
}

/** Closes the left window. */
export function closeLeft(shell: UiShell): void {
  shell.left = shell.dialogNpc = undefined;
  shell.refresh();
}

/** Answers clicks on what was just written below `el` and has this name in its data, by the value that stands there. */
export function onEach(el: HTMLElement, name: string, act: (value: string, event: MouseEvent) => void): void {
  for (const one of el.querySelectorAll<HTMLElement>(`[data-${name}]`)) {
    one.addEventListener('click', event => act(one.dataset[name] ?? '', event));
  }
}

/** A source text for one, and another for more. */
export function countText(n: number, one: string, more: string): string {
  return htmlText(n === 1 ? one : more, { n });
}

/** What comes in addition, or is lost. */
export function signed(n: number): string {
  return n < 0 ? `−${-n}` : `+${n}`;
}
