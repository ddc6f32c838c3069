// Labels over the world: they are pinned to its points, frame by frame, and some rise and fade.
import { Vector3 } from 'three';
import { session } from '../core/save/session';
import { farmCamera } from '../core/stage';
import { element } from './hud';

const popSeconds = 1.1;
const popRise = 1.5;
/** Labels stay shown while their point is this little beyond the edge; 1 is the edge. */
const labelReach = 1.1;

/** Gains and costs of the farm's owner, which are no news for a visitor. */
const ownersPops = ['+', '-', '🪙', '⚡', '🛤', '🌡'];

interface FloatingText {
  readonly text: string;
  readonly colour: string;
  readonly place: Vector3;
  /** Made when it comes into sight: most rise where nobody looks. */
  element?: HTMLElement;
  t: number;
}

/** The last point projected: x and y from −1 to 1 across the screen, z below 1 in front of the camera. */
export const screenPoint: Vector3 = new Vector3();

const floatingTexts: FloatingText[] = [];
/** Where each label was last put. */
const pins = new WeakMap<HTMLElement, { left: number; top: number }>();

/** The window's size, kept because asking the window makes the page compute its layout. */
export const view = { width: 1, height: 1, ratio: 1 };

export function measureView(): void {
  view.width = innerWidth;
  view.height = innerHeight;
  view.ratio = devicePixelRatio;
}

/** A new label over the world, hidden until it is pinned. */
export function addLabel(className: string): HTMLElement {
  const label = document.createElement('div');
  label.className = className;
  label.style.display = 'none';
  element('labels').append(label);
  return label;
}

/** Projects the point, and says whether a label shows there. */
function isInSight(x: number, y: number, z: number): boolean {
  const point = screenPoint.set(x, y, z).project(farmCamera);
  return point.z < 1 && Math.abs(point.x) < labelReach && Math.abs(point.y) < labelReach;
}

/** Puts a label on a point of the world; false where the point is out of sight, and the label hidden. */
export function pinLabel(x: number, y: number, z: number, label: HTMLElement): boolean {
  if (!isInSight(x, y, z)) {
    hideLabel(label);
    return false;
  }
  // On whole pixels of the screen the letters stay sharp.
  const left = snap(((screenPoint.x + 1) / 2) * view.width);
  const top = snap(((1 - screenPoint.y) / 2) * view.height);
  const pin = pins.get(label) ?? { left: Number.NaN, top: Number.NaN };
  if (pin.left !== left || pin.top !== top) {
    pin.left = left;
    pin.top = top;
    pins.set(label, pin);
    label.style.translate = `${left}px ${top}px`;
  }
  if (label.style.display !== 'block') label.style.display = 'block';
  return true;
}

/** Hides a label until it is pinned again. */
export function hideLabel(label: HTMLElement): void {
  if (label.style.display !== 'none') label.style.display = 'none';
}

function snap(length: number): number {
  return Math.round(length * view.ratio) / view.ratio;
}

/** A text that rises from a point of the world and fades. */
export function popText(x: number, y: number, z: number, text: string, colour = ''): void {
  if (session.visitId && ownersPops.some(start => text.startsWith(start))) return;
  floatingTexts.push({ text, colour, place: new Vector3(x, y, z), t: 0 });
}

export function tickPops(dt: number): void {
  for (let i = floatingTexts.length - 1; i >= 0; i--) {
    const pop = floatingTexts[i];
    if (!pop) continue;
    pop.t += dt;
    pop.place.y += popRise * dt;
    if (pop.t <= popSeconds) {
      showPop(pop);
      continue;
    }
    pop.element?.remove();
    floatingTexts.splice(i, 1);
  }
}

function showPop(pop: FloatingText): void {
  const { place, text, colour, t } = pop;
  if (!pop.element) {
    if (!isInSight(place.x, place.y, place.z)) return;
    pop.element = addLabel('pop');
    pop.element.textContent = text;
    pop.element.style.color = colour;
  }
  if (pinLabel(place.x, place.y, place.z, pop.element)) pop.element.style.opacity = String(1 - t / popSeconds);
}
