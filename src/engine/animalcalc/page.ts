// Writes the page. What is written anew keeps the keyboard's focus.
import type { AnimalCalcGame } from './game';

/** Writes the screen, in a colour. */
export function writePage({ page }: AnimalCalcGame, html: string, color: string): void {
  page.style.setProperty('--op', color);
  rewrite(page, html);
}

/** Writes a part of the page anew. A control in it that had the keyboard's focus has it again afterwards. */
export function rewrite(part: Element | null, html: string): void {
  if (!part) return;
  const focused = part.contains(document.activeElement) ? selectorOf(document.activeElement) : undefined;
  part.innerHTML = html;
  if (focused) part.querySelector<HTMLElement>(focused)?.focus({ preventScroll: true });
}

function selectorOf(element: Element | null): string | undefined {
  if (!(element instanceof HTMLElement) || !element.dataset.act) return undefined;
  return Object.entries(element.dataset)
    .map(([name, value]) => `[data-${name}="${CSS.escape(value ?? '')}"]`)
    .join('');
}
