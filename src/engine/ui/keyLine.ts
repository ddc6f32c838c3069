// One line of text in which `[@jump]` shows as the key for jumping.
import { layer } from './markup';
import { richPlainText } from './uiText';

export class KeyLine {
  readonly el: HTMLElement;
  private text = '';

  constructor(name: string) {
    this.el = layer(`${name} hidden`);
  }

  /** A translated text; the empty one hides the line. */
  set(text: string): void {
    if (text === this.text) return;
    this.text = text;
    this.el.classList.toggle('hidden', !text);
    if (text) this.redraw();
  }

  /** The player has other keys than before. */
  redraw(): void {
    this.el.innerHTML = richPlainText(this.text);
  }
}
