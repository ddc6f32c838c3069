// The row of tools at the bottom of the screen.
import { escapeHtml } from '../base/html';
import { translate } from '../base/language';
import { layer, writeHtml } from '../ui/markup';
import { onFingerDown } from '../ui/pointers';
import './toolBar.css';
import type { ToolSpec } from './toolList';

const toolIcons: ReadonlyMap<string, string> = new Map([
  ['brush', '🪥'],
  ['scraper', '🪝'],
  ['drill', '⚙'],
  ['sponge', '🧽'],
  ['spray', '💦'],
  ['filler', '💉'],
  ['polisher', '✨'],
  ['tweezers', '🔗'],
  ['pliers', '🗜'],
  ['mirror', '🪞'],
  ['forceps', '🦷'],
  ['gauze', '🩹'],
  ['implant', '🔩'],
  ['suction', '🌀'],
]);

/**
 * The row keeps a single listener on `el`, while `draw` rewrites the buttons inside it, so fresh
 * buttons need no listeners of their own.
 */
export class ToolBar {
  readonly el = layer('tool-bar hidden');
  private tools: readonly ToolSpec[] = [];
  private current = 0;

  constructor(parent: HTMLElement, onSelect: (index: number) => void) {
    onFingerDown(this.el, ({ target }) => {
      const button = target instanceof Element ? target.closest('.tool-btn') : null;
      // A finger may land on the icon or the label, so `closest` climbs to the button. Its place
      // among the children is the tool's index, which holds only while the row contains nothing
      // but buttons in the order of `tools`.
      if (button) onSelect([...this.el.children].indexOf(button));
    });
    parent.append(this.el);
  }

  setTools(tools: readonly ToolSpec[], current: number): void {
    this.tools = tools;
    this.current = current;
    this.draw();
  }

  setVisible(on: boolean): void {
    // Equal values mean that a change is due: `on` true with `hidden` set must show, false without
    // it must hide. Otherwise the call ends before any redraw.
    if (on !== this.el.classList.contains('hidden')) return;
    // The player may have changed the language meanwhile.
    if (on) this.draw();
    this.el.classList.toggle('hidden', !on);
  }

  private draw(): void {
    writeHtml(this.el, this.tools.map((tool, i) => buttonHtml(tool, i, i === this.current)).join(''));
  }
}

function buttonHtml({ model, name }: ToolSpec, place: number, on: boolean): string {
  const label = escapeHtml(translate(name));
  return `<button type="button" class="tool-btn${on ? ' on' : ''}" aria-label="${label}">
    <i>${toolIcons.get(model) ?? '🛠'}</i><b>${label}</b><small>${place + 1}</small></button>`;
}
