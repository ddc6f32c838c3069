// Where the picture lies on the page. What follows something on the map asks in each frame, so it is measured only when
// it may have changed.

type Box = Readonly<Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>>;

const boxes = new WeakMap<HTMLCanvasElement, Box>();

export function canvasBox(canvas: HTMLCanvasElement): Box {
  const known = boxes.get(canvas);
  if (known) return known;
  const box = canvas.getBoundingClientRect();
  boxes.set(canvas, box);
  return box;
}

/** Until the signal ends it. */
export function watchCanvas(canvas: HTMLCanvasElement, signal: AbortSignal): void {
  const forget = (): void => void boxes.delete(canvas);
  const observer = new ResizeObserver(forget);
  observer.observe(canvas);
  window.addEventListener('resize', forget, { signal });
  signal.addEventListener('abort', () => observer.disconnect(), { once: true });
  forget();
}
