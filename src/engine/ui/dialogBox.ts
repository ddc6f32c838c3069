// What somebody says: in a box at the edge of the screen, or in a balloon above his head.
import { escapeHtml } from '../base/html';
import './dialogBox.css';
import { layer, writeHtml } from './markup';
import { actionGlyph, richPlainText, uiText } from './uiText';

/** Characters; a longer text has a wider balloon. */
const longText = 70;

export interface ScreenPoint {
  readonly x: number;
  readonly y: number;
}

export interface DialogSpec {
  /** Who speaks. */
  readonly name?: string;
  /** Translated, with key references. */
  readonly text: string;
  /** Another page follows. */
  readonly more: boolean;
  /** Where the balloon points to, in pixels of the window; absent: no balloon. */
  readonly at?: ScreenPoint;
}

export class DialogBox {
  readonly el = layer('dialog hidden');
  private spec: DialogSpec | undefined;

  show(spec?: DialogSpec): void {
    this.spec = spec;
    this.el.classList.toggle('hidden', !spec);
    if (!spec) return;
    this.el.classList.toggle('balloon', spec.at !== undefined);
    this.redraw();
    if (spec.at) this.move(spec.at);
  }

  /** Keeps a balloon above its speaker. */
  move({ x, y }: ScreenPoint): void {
    if (!this.spec?.at) return;
    // The overlay is zoomed, the point is not.
    this.el.style.setProperty('--x', `calc(${x}px / var(--z, 1))`);
    this.el.style.setProperty('--y', `calc(${y}px / var(--z, 1))`);
  }

  /** The player has other keys than before. */
  redraw(): void {
    if (!this.spec) return;
    const { name, text, more } = this.spec;
    const speaker = name ? `<b>${escapeHtml(name)}</b>` : '';
    const key = uiText(actionGlyph('interact') ?? '');
    this.el.classList.toggle('long', text.length > longText);
    writeHtml(this.el, `${speaker}<p>${richPlainText(text)}</p><small>${more ? '▼' : '✔'} ${key}</small>`);
  }
}
