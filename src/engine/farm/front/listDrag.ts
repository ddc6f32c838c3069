// A mouse drags lists as a finger does, and chooses nothing by it.

const lists = '.list, .wpanel, #cats';
/** A hand that only clicks may tremble. */
const clickPixels = 8;

interface Drag {
  readonly list: HTMLElement;
  /** Where the mouse was last, in pixels of the window. */
  x: number;
  y: number;
  /** It is no click any more. */
  scrolls: boolean;
}

export function dragLists(root: HTMLElement): void {
  let drag: Drag | null = null;
  root.addEventListener('pointerdown', ({ target, pointerType, clientX: x, clientY: y }) => {
    const list = pointerType === 'mouse' && target instanceof Element && target.closest<HTMLElement>(lists);
    drag = list ? { list, x, y, scrolls: false } : null;
  });
  root.addEventListener('pointermove', ({ buttons, clientX: x, clientY: y }) => {
    if (buttons === 0) drag = null;
    if (!drag) return;
    drag.scrolls ||= Math.hypot(x - drag.x, y - drag.y) > clickPixels;
    if (!drag.scrolls) return;
    drag.list.scrollBy(drag.x - x, drag.y - y);
    Object.assign(drag, { x, y });
  });
  root.addEventListener(
    'click',
    event => {
      if (drag?.scrolls) event.stopPropagation();
      drag = null;
    },
    { capture: true },
  );
}
