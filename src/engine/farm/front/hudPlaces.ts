// Where the counters and buttons stand on the screen, for what flies to them or keeps clear of them. Measured when they
// change, so that no frame has to ask the page for its layout.
import { byId } from './hud';

interface Place {
  /** The middle of its icon. */
  x: number;
  y: number;
}

const counters = ['money', 'res', 'pWaterP', 'bag'];
const head = ['topbar', 'task'];
/** Below the task, or in low windows at the left edge. */
const message = 'toast';
const columns = ['edge', 'dclock', 'side'];
/** The coin counter changes its width with nearly every coin. */
const measurePauseMs = 250;
const nowhere: Place = { x: 0, y: 0 };

/** The room that the counters, the task and the message take at the top. */
export const hudHead = { left: 0, right: 0, bottom: 0 };
/** What stands at the left and at the right edge. */
export const hudColumns: DOMRectReadOnly[] = [];

const places = new Map<string, Place>();
let isWaiting = false;

export function counterPlace(id: string): Readonly<Place> {
  return places.get(id) ?? nowhere;
}

/** Measures the counters now, and whenever one of them or the window changes its size. */
export function watchHudPlaces(): void {
  const watcher = new ResizeObserver(() => {
    if (isWaiting) return;
    isWaiting = true;
    setTimeout(
      () => {
        isWaiting = false;
        measure();
      },
      places.size > 0 ? measurePauseMs : 0,
    );
  });
  for (const id of ['ui', ...head, message, ...columns, ...counters]) {
    const part = byId(id);
    if (part) watcher.observe(part);
  }
}

function measure(): void {
  for (const id of counters) {
    const icon = byId(id)?.firstElementChild?.getBoundingClientRect();
    if (icon) places.set(id, { x: icon.left + icon.width / 2, y: icon.top + icon.height / 2 });
  }
  const told = boxOf(message);
  const isAside = told.right < innerWidth / 2;
  const lines = [...head.map(boxOf), ...(isAside ? [] : [told])].filter(({ width }) => width > 0);
  hudHead.left = Math.min(...lines.map(({ left }) => left));
  hudHead.right = Math.max(...lines.map(({ right }) => right));
  hudHead.bottom = Math.max(...lines.map(({ bottom }) => bottom));
  const sides = [...columns.map(boxOf), ...(isAside ? [told] : [])].filter(({ width }) => width > 0);
  hudColumns.splice(0, hudColumns.length, ...sides);
}

function boxOf(id: string): DOMRectReadOnly {
  return byId(id)?.getBoundingClientRect() ?? new DOMRectReadOnly();
}
