// Where points of the world are in the window, and how elements of the page get there.
import { Vector3 } from 'three';
import { farmCamera } from '../core/stage';

/** An element that goes with a point of the world, and where it was last put. */
export interface Pin {
  readonly element: HTMLElement;
  left: number;
  top: number;
}

/** Elements stay shown while their point is this little beyond the edge; 1 is the edge. */
const reach = 1.1;

/** The window's size, kept because asking the window makes the page compute its layout. */
export const view = { width: 1, height: 1, ratio: 1 };

/** The last point projected: x and y from −1 to 1 across the screen, z below 1 in front of the camera. */
export const screenPoint: Vector3 = new Vector3();

export function measureView(): void {
  view.width = innerWidth;
  view.height = innerHeight;
  view.ratio = devicePixelRatio;
}

/** Projects the point, for whoever asks next where it is. */
export function project(x: number, y: number, z: number): Vector3 {
  return screenPoint.set(x, y, z).project(farmCamera);
}

/** Projects the point, and says whether an element shows there. */
export function isInSight(x: number, y: number, z: number): boolean {
  const point = project(x, y, z);
  return point.z < 1 && Math.abs(point.x) < reach && Math.abs(point.y) < reach;
}

/** Where the point last projected is, in pixels of the window. */
export function screenX(): number {
  return ((screenPoint.x + 1) / 2) * view.width;
}

export function screenY(): number {
  return ((1 - screenPoint.y) / 2) * view.height;
}

/**
 * Moves an element of the page, if that can be seen. On whole pixels of the screen the letters stay sharp. One that is centred
 * on its point may be kept `whole`: it then stays between the window's sides.
 */
export function put(pin: Pin, x: number, y: number, whole = false): void {
  const left = Math.round(x * view.ratio) / view.ratio;
  const top = Math.round(y * view.ratio) / view.ratio;
  if (pin.left === left && pin.top === top) return;
  pin.left = left;
  pin.top = top;
  // Percentages are of the element's own width, which nobody has to measure.
  const across = whole ? `clamp(50%, ${left}px, 100vw - 50%)` : `${left}px`;
  pin.element.style.translate = `${across} ${top}px`;
}
