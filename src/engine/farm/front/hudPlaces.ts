// Where the counters stand on the screen, for what hangs below them and what flies to them. Measured when they change,
// so that no frame has to ask the page for its layout.
import { byId } from './hud';

interface Place {
  left: number;
  right: number;
  top: number;
  /** Half way down. */
  middle: number;
}

const counters = ['money', 'res', 'pWaterP', 'bag'];
const gapBelowBar = 6;
const nowhere: Place = { left: 0, right: 0, top: 0, middle: 0 };

const places = new Map<string, Place>();
const bar = { left: 0, bottom: 0, changed: false };

export function counterPlace(id: string): Readonly<Place> {
  return places.get(id) ?? nowhere;
}

/** Measures the counters now and whenever one of them changes its size. */
export function watchHudPlaces(): void {
  const topbar = byId('topbar');
  if (!topbar) return;
  const watcher = new ResizeObserver(() => measure(topbar));
  watcher.observe(topbar);
  for (const id of counters) {
    const counter = byId(id);
    if (counter) watcher.observe(counter);
  }
}

function measure(topbar: HTMLElement): void {
  for (const id of counters) {
    const box = byId(id)?.getBoundingClientRect();
    if (box) places.set(id, { left: box.left, right: box.right, top: box.top, middle: box.top + box.height / 2 });
  }
  const { left, bottom } = topbar.getBoundingClientRect();
  if (left === bar.left && bottom === bar.bottom) return;
  Object.assign(bar, { left, bottom, changed: true });
}

/** Keeps the task and the materials panel under the top bar. Free of cost in a frame in which the bar kept its size. */
export function placeHudPanels(): void {
  if (!bar.changed) return;
  bar.changed = false;
  const top = `${bar.bottom + gapBelowBar}px`;
  byId('ui')?.style.setProperty('--below-bar', top);
}
