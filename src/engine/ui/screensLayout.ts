// Where the configuration moves the parts of a screen.
import { screenConfigFor } from './screensConfig';
import type { LayoutOffset } from './screensRecord';

/** The screen's offsets by layout name. A custom screen has none. */
export function screenLayout(screen: string): Record<string, LayoutOffset> | undefined {
  const section = screenConfigFor(screen);
  return section && 'layout' in section ? section.layout : undefined;
}

/** Moves and sizes every part of the open screen that has a layout name. */
export function applyLayout(screenEl: HTMLElement, screen: string): void {
  const layout = screenLayout(screen);
  for (const part of layoutParts(screenEl)) {
    const { x = 0, y = 0, s = 1 } = layout?.[part.dataset.layout ?? ''] ?? {};
    part.style.translate = x || y ? `calc(${x} * var(--vw)) calc(${y} * var(--vh))` : '';
    part.style.scale = s === 1 ? '' : String(s);
  }
}

export function layoutParts(screenEl: HTMLElement): NodeListOf<HTMLElement> {
  return screenEl.querySelectorAll<HTMLElement>('[data-layout]');
}
