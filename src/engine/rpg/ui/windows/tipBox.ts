// The box that tells what a thing is: beside the pointer, or before who has none, with all that he can do.
import type { UiShell } from '../shell';

/** From the pointer, and from the page's edges. */
const beside = { x: 16, y: 12 } as const;
const edge = { near: 4, far: 8 } as const;

/** Whether it lists what can be done, and so stays until something is chosen. */
export function isList({ tip }: UiShell): boolean {
  return tip.classList.contains('list') && !tip.classList.contains('hidden');
}

export function hideTip({ tip }: UiShell): void {
  tip.classList.add('hidden');
}

/** `html` is written only when it is new. */
export function showTip({ tip }: UiShell, html: string, x: number, y: number): void {
  const isNew = tip.dataset.html !== html;
  if (isNew) {
    tip.innerHTML = html;
    tip.dataset.html = html;
  }
  tip.classList.remove('hidden', 'list');
  const { offsetHeight, offsetWidth } = tip;
  const { innerHeight, innerWidth } = window;
  const fits = x + beside.x + offsetWidth <= innerWidth - edge.far;
  const left = fits ? x + beside.x : x - beside.x - offsetWidth;
  const top = Math.min(y + beside.y, innerHeight - edge.far - offsetHeight);
  tip.style.left = `${Math.max(edge.near, left)}px`;
  tip.style.top = `${Math.max(edge.near, top)}px`;
}

export function showList({ tip }: UiShell, html: string): void {
  delete tip.dataset.html;
  tip.innerHTML = html;
  tip.classList.remove('hidden');
  tip.classList.add('list');
  tip.removeAttribute('style');
}
