// How the map is moved: one finger or the mouse pulls it, two fingers and the wheel zoom.
import { element } from '../front/hud';

interface MapActions {
  /** Zooms about a point of the window. */
  zoomMapAt(factor: number, x: number, y: number): void;
  showMapInfo(click: MouseEvent): void;
}

interface Pointer {
  x: number;
  y: number;
}

/** Who moves less than that has tapped. */
const tapPixels = 6;
const wheel = { pinch: -0.012, up: 1.15, down: 0.87, smallTurn: 40 };

const pointers = new Map<number, Pointer>();
/** How far the first pointer has come since it went down. */
const way = { x: 0, y: 0 };
let moved = false;

export function wireMapGestures({ zoomMapAt, showMapInfo }: MapActions): void {
  const frame = element('mapWrap');
  frame.addEventListener('pointerdown', event => {
    event.stopPropagation();
    if (pointers.size === 0) {
      moved = false;
      way.x = way.y = 0;
    } else moved = true;
    pointers.set(event.pointerId, { x: event.clientX, y: event.clientY });
  });
  frame.addEventListener('pointermove', event => {
    const pointer = pointers.get(event.pointerId);
    if (!pointer) return;
    const before = reachOf(pointers);
    const dx = event.clientX - pointer.x;
    const dy = event.clientY - pointer.y;
    pointer.x = event.clientX;
    pointer.y = event.clientY;
    way.x += dx;
    way.y += dy;
    moved ||= Math.abs(way.x) + Math.abs(way.y) > tapPixels;
    const size = frame.getBoundingClientRect().width / frame.offsetWidth;
    frame.scrollBy(-dx / size / pointers.size, -dy / size / pointers.size);
    const now = reachOf(pointers);
    if (before.length > 0 && now.length > 0) zoomMapAt(now.length / before.length, now.x, now.y);
  });
  const lift = ({ pointerId }: PointerEvent): void => {
    pointers.delete(pointerId);
  };
  for (const end of ['pointerup', 'pointercancel', 'pointerleave'] as const) frame.addEventListener(end, lift);
  frame.addEventListener('wheel', event => turnWheel(event, frame, zoomMapAt), { passive: false });
  element('mapC').addEventListener('click', event => {
    if (!moved) showMapInfo(event);
    moved = false;
  });
}

/** How far two fingers are apart, and the middle between them; 0 when there aren't two. */
function reachOf(fingers: ReadonlyMap<number, Pointer>): Pointer & { length: number } {
  const [a, b] = [...fingers.values()];
  if (!a || !b || fingers.size > 2) return { x: 0, y: 0, length: 0 };
  return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2, length: Math.hypot(a.x - b.x, a.y - b.y) };
}

/** A trackpad scrolls and pinches by small turns; a mouse's wheel zooms. */
function turnWheel(event: WheelEvent, frame: HTMLElement, zoomMapAt: MapActions['zoomMapAt']): void {
  event.preventDefault();
  const { deltaX, deltaY, deltaMode, ctrlKey, clientX, clientY } = event;
  if (ctrlKey) zoomMapAt(Math.exp(wheel.pinch * deltaY), clientX, clientY);
  else if (deltaX !== 0 || (deltaMode === WheelEvent.DOM_DELTA_PIXEL && Math.abs(deltaY) < wheel.smallTurn)) {
    frame.scrollBy(deltaX, deltaY);
  } else zoomMapAt(deltaY < 0 ? wheel.up : wheel.down, clientX, clientY);
}
