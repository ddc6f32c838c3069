// The overlay's colours and fonts, as the configuration sets them, and its size in the window.
import { screensConfig } from './screensConfig';
import { glyphDevice } from './uiText';

const colors = [
  // variable, key
  ['--ink', 'ink'],
  ['--paper', 'paper'],
  ['--accent', 'accent'],
  ['--text', 'text'],
  ['--hud-bg', 'hudBg'],
  ['--box-bg', 'boxBg'],
  ['--card-off', 'cardOff'],
  ['--card-off-text', 'cardOffText'],
  ['--toast-bg', 'toastBg'],
  ['--toast-accent', 'toastAccent'],
] as const;

/** Writes the style variables of the page. A colour that the configuration leaves open is the style sheet's. */
export function applyStyle(): void {
  const { style } = screensConfig;
  const page = document.documentElement.style;
  for (const [variable, key] of colors) page.setProperty(variable, style[key]);
  page.setProperty('--font-title', fontList(style.fontTitle));
  page.setProperty('--font-body', fontList(style.fontBody));
}

/** Sizes the whole overlay to the window. A phone on its side gets the low, wide layout. */
export function fitZoom(el: HTMLElement): void {
  const { innerWidth: w, innerHeight: h } = window;
  const compact = h < 560 && w >= h;
  const zoom = overlayZoom(w, h, compact);
  el.style.setProperty('--z', String(zoom));
  // A pixel of a picture that shows large: whole pixels of the page, so that all are of one size.
  el.style.setProperty('--dot', `${Math.max(2, Math.floor(3.6 * zoom)) / zoom}px`);
  // A hundredth of the window. Browsers disagree on whether their own units are zoomed.
  el.style.setProperty('--vw', `${w / 100 / zoom}px`);
  el.style.setProperty('--vh', `${h / 100 / zoom}px`);
  el.classList.toggle('compact', compact);
}

function overlayZoom(w: number, h: number, compact: boolean): number {
  if (compact) return Math.max(0.5, Math.min(h / 600, w / 1100));
  if (w < 700) return Math.max(0.5, Math.min(1, w / 640));
  const zoom = Math.min(2.4, Math.max(0.6, Math.min(h / 860, w / 1280)));
  return glyphDevice === 'touch' ? Math.max(zoom, Math.min(1.15, h / 700, w / 900)) : zoom;
}

/** Our own symbols go before the device's emoji. */
function fontList(name: string): string {
  return `${JSON.stringify(name)}, Symbols, Signs, ui-monospace, monospace`;
}
