// The element screens' edit mode: an editor page that embeds or opened this one selects elements and drags them about. It
// keeps the configuration, and sends the whole of it after a change.
import { readNumber } from '../base/records';
import { tellEditorPage, toldByEditorPage, toTenth } from './editMode';
import { placeElement } from './elementScreensBuild';
import { screensConfig } from './screensConfig';

export class ElementEditor {
  /** Place of the selected element in its screen's list. */
  private selected = -1;

  constructor(
    private readonly root: HTMLElement,
    private readonly screen: string,
  ) {
    root.classList.add('editing');
    root.addEventListener('pointerdown', event => this.press(event));
    window.addEventListener('message', event => {
      const message = toldByEditorPage(event);
      if (message?.type === 'el:highlight') this.select(readNumber(message.index) ?? -1);
    });
  }

  /** Outlines the selected element. */
  mark(): void {
    for (const element of this.root.querySelectorAll<HTMLElement>('.on > .el')) {
      element.classList.toggle('sel', element.dataset.index === String(this.selected));
    }
  }

  private select(index: number): void {
    this.selected = index;
    this.mark();
  }

  private press(event: PointerEvent): void {
    const element = event.target instanceof Element ? event.target.closest<HTMLElement>('.el') : null;
    if (!element) return;
    const index = Number(element.dataset.index);
    this.select(index);
    this.tell('el:select', { index });
    this.drag(event, element, index);
  }

  /** Moves the element with the pointer until it is let go. */
  private drag(from: PointerEvent, element: HTMLElement, index: number): void {
    const { root } = this;
    const { x = 50, y = 50 } = screensConfig.elements?.screens[this.screen]?.elements[index] ?? {};
    const place = { x, y };
    const end = new AbortController();
    const { signal } = end;
    root.setPointerCapture(from.pointerId);
    root.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => {
        place.x = toTenth(x + ((clientX - from.clientX) / window.innerWidth) * 100);
        place.y = toTenth(y + ((clientY - from.clientY) / window.innerHeight) * 100);
        placeElement(element, place);
      },
      { signal },
    );
    const release = (): void => {
      end.abort();
      if (place.x !== x || place.y !== y) this.tell('el:move', { index, ...place });
    };
    root.addEventListener('pointerup', release, { signal });
    root.addEventListener('pointercancel', release, { signal });
  }

  private tell(type: string, fields: Readonly<Record<string, number>>): void {
    tellEditorPage({ type, screen: this.screen, ...fields });
  }
}
