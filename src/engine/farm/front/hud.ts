// The small tools through which every feature talks to the player: messages, labels over the world, panels.
import { Vector3 } from 'three';
import { session } from '../core/save/session';
import { farmCamera } from '../core/stage';

const toastSeconds = 2.8;
const popSeconds = 1.1;
const popRise = 1.5;
const bumpMs = 120;
/** Labels stay shown while their point is this little beyond the edge; 1 is the edge. */
const labelReach = 1.1;

/** What a visitor is still told. */
const visitorToasts = ['🎁', '🔑', '🙋'];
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

/** Seconds that the toast still shows. Who warns again and again waits until it is 0. */
export let toastTimer = 0;

/** The last point projected: x and y from −1 to 1 across the screen, z below 1 in front of the camera. */
export const screenPoint: Vector3 = new Vector3();

const floatingTexts: FloatingText[] = [];
const written = new WeakMap<Element, string>();
/** Where each label was last put. */
const pins = new WeakMap<HTMLElement, { left: number; top: number }>();
let whenConfirmed: (() => void) | null = null;

/** The window's size, kept because asking the window makes the page compute its layout. */
export const view = { width: 1, height: 1, ratio: 1 };

export function measureView(): void {
  view.width = innerWidth;
  view.height = innerHeight;
  view.ratio = devicePixelRatio;
}

export function byId(id: string): HTMLElement | null {
  return document.getElementById(id);
}

/** An element that the farm's page always has. */
export function element(id: string): HTMLElement {
  const found = byId(id);
  if (!found) throw new Error(`The farm's page has no "${id}".`);
  return found;
}

/** Everything over the world but the panels. */
export function uiLayer(): HTMLElement {
  return element('ui');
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

/** Writes an element's markup if it is not what was last written here. */
export function setHtmlIfChanged(target: Element, html: string): void {
  if (written.get(target) === html) return;
  written.set(target, html);
  target.innerHTML = html;
}

export function setClassIfChanged(target: Element, className: string): void {
  if (target.className !== className) target.className = className;
}

/** One message at a time: the next takes its place. */
export function showToast(text: string): void {
  if (session.visitId && !visitorToasts.some(start => text.startsWith(start))) return;
  const toast = element('toast');
  toast.textContent = text;
  toast.style.display = 'block';
  toastTimer = toastSeconds;
}

export function tickToast(dt: number): void {
  if (toastTimer <= 0) return;
  toastTimer -= dt;
  if (toastTimer > 0) return;
  toastTimer = 0;
  element('toast').style.display = 'none';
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

/** A counter jumps when something has reached it. */
export function bumpHud(id: string): void {
  const counter = byId(id);
  if (!counter) return;
  counter.style.transform = 'scale(1.15)';
  setTimeout(() => {
    counter.style.transform = '';
  }, bumpMs);
}

/** Opens or closes a panel; without `on` it changes from one to the other. */
export function togglePanel(id: string, on?: boolean): void {
  byId(id)?.classList.toggle('on', on);
}

/** Closes all panels, and the sheets that only tell of something; false when there was none. */
export function closePanels(): boolean {
  const panels = document.querySelectorAll('#farm-root .wpanel.on');
  for (const panel of panels) panel.classList.remove('on');
  const sheets = ['team', 'zoo'].map(element).filter(({ style }) => style.display === 'block');
  for (const { style } of sheets) style.display = 'none';
  return panels.length + sheets.length > 0;
}

/** Asks before something that can't be taken back. Play goes on meanwhile; a second question replaces the first. */
export function askConfirm(text: string, onYes: () => void): void {
  whenConfirmed = onYes;
  element('askT').textContent = text;
  togglePanel('askP', true);
}

export function answerConfirm(yes: boolean): void {
  const action = whenConfirmed;
  whenConfirmed = null;
  togglePanel('askP', false);
  if (yes) action?.();
}
