// The preview's edit mode: an editor page that embeds or opened this one moves the parts of a screen and edits its texts.
import { currentLanguage } from '../base/language';
import { isRecord, readText } from '../base/records';
import { screenConfigFor } from './screensConfig';
import { applyLayout, layoutParts, screenLayout } from './screensLayout';
import type { LayoutOffset } from './screensRecord';

/** Pixels of travel up to which a press is a click. */
const clickTravel = 3;

const onlyPortuguese =
  'Para editar o texto, use a prévia em Português (os outros idiomas são editados na aba Tradução).';

/** Tells the page that embeds this one, or else the one that opened it, if it belongs to the same site. */
export function tellEditorPage(message: Readonly<Record<string, unknown>>): void {
  const page: Window | null = window.parent === window ? window.opener : window.parent;
  page?.postMessage(message, '/');
}

/** What that page tells this one; nothing when the message is from anybody else. */
export function toldByEditorPage({
  data,
  origin,
  source,
}: MessageEvent): Readonly<Record<string, unknown>> | undefined {
  const fromEditor = source !== null && source !== window && (source === window.parent || source === window.opener);
  return fromEditor && origin === location.origin && isRecord(data) ? data : undefined;
}

export class EditMode {
  /** Layout name of the selected part. */
  private selected = '';

  /** `screen` gives the name of the open screen. */
  constructor(
    private readonly screenEl: HTMLElement,
    private readonly screen: () => string | undefined,
  ) {
    screenEl.addEventListener('pointerdown', event => this.press(event));
    screenEl.addEventListener('dblclick', event => this.editText(event));
    screenEl.addEventListener('dragstart', event => event.preventDefault());
  }

  /** Selects the part with this layout name. */
  select(name: string): void {
    this.selected = name;
    this.mark();
  }

  /** Outlines the selected part. */
  mark(): void {
    for (const part of layoutParts(this.screenEl)) {
      part.classList.toggle('edit-sel', part.dataset.layout === this.selected);
    }
  }

  private press(event: PointerEvent): void {
    const part = closest(event, '[data-layout]');
    const name = part?.dataset.layout;
    if (!part || !name || closest(event, '[contenteditable]')) return;
    event.stopPropagation();
    this.select(name);
    const inside = [...part.querySelectorAll<HTMLElement>('[data-field]'), part];
    this.tell('scr-select', { el: name, fields: inside.flatMap(({ dataset }) => dataset.field ?? []) });
    this.drag(event, name);
  }

  /** Moves the part with the pointer until it is let go. */
  private drag(from: PointerEvent, name: string): void {
    const screen = this.screen() ?? '';
    const layout = screenLayout(screen);
    if (!layout) return;
    const start = { ...layout[name] };
    let moved: LayoutOffset | undefined;
    const end = new AbortController();
    const { signal } = end;
    window.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => {
        const dx = clientX - from.clientX;
        const dy = clientY - from.clientY;
        if (!moved && Math.abs(dx) + Math.abs(dy) <= clickTravel) return;
        const x = toTenth((start.x ?? 0) + (dx / window.innerWidth) * 100);
        const y = toTenth((start.y ?? 0) + (dy / window.innerHeight) * 100);
        moved = layout[name] = { ...start, x, y };
        applyLayout(this.screenEl, screen);
      },
      { signal },
    );
    const release = (): void => {
      end.abort();
      if (moved) this.tell('scr-layout', { el: name, value: moved });
    };
    window.addEventListener('pointerup', release, { signal });
    window.addEventListener('pointercancel', release, { signal });
  }

  /** The configuration holds the Portuguese texts; those of other languages are edited elsewhere. */
  private editText(event: MouseEvent): void {
    const element = closest(event, '[data-field]');
    if (!element || element.isContentEditable) return;
    if (currentLanguage() !== 'pt') {
      this.tell('scr-msg', { text: onlyPortuguese });
      return;
    }
    // What is edited is the text as the configuration has it, with its key references and `{version}`.
    element.textContent = this.source(element.dataset.field) ?? element.textContent;
    element.contentEditable = 'true';
    element.focus();
    window.getSelection()?.selectAllChildren(element);
    element.addEventListener('keydown', endByEnter);
    element.addEventListener('blur', () => this.takeText(element), { once: true });
  }

  private takeText(element: HTMLElement): void {
    element.removeEventListener('keydown', endByEnter);
    element.removeAttribute('contenteditable');
    // biome-ignore lint/performance/useDomNodeTextContent: a pasted line break is one only here
    const value = element.innerText.replace(/[\r\n]+/g, ' ').trim();
    this.tell('scr-text', { field: element.dataset.field, value });
  }

  private source(field = ''): string | undefined {
    let value: unknown = screenConfigFor(this.screen() ?? '');
    for (const key of field.split('.')) {
      value = typeof value === 'object' && value !== null ? Reflect.get(value, key) : undefined;
    }
    return readText(value);
  }

  private tell(type: string, fields: Readonly<Record<string, unknown>>): void {
    tellEditorPage({ type, screen: this.screen(), ...fields });
  }
}

/** What is typed into a text neither moves in the menu nor presses the button around it. */
function endByEnter(this: HTMLElement, event: KeyboardEvent): void {
  event.stopPropagation();
  if (event.key !== 'Enter') return;
  event.preventDefault();
  this.blur();
}

function closest({ target }: Event, selector: string): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>(selector) : null;
}

export function toTenth(value: number): number {
  return Math.round(value * 10) / 10;
}
