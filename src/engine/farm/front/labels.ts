// Labels over the world. Features pin them to its points, frame by frame; which of them speak, and how, is decided here, by
// the rules of `labelRules.ts`.
import { Vector3 } from 'three';
import { distance, type Point } from '../core/math';
import { session } from '../core/save/session';
import { isCrewFighting } from '../defence/activeHorde';
import { element } from './hud';
import { hudColumns, hudHead } from './hudPlaces';
import { arrange, type Box, iconOf, type Scene, type Speaker, voiceOf } from './labelRules';
import { isInSight, type Pin, put, screenX, screenY, view } from './screen';
import { type Plate, showIcon } from './worldPictures';

/** Seconds from one decision who speaks to the next, and until a label has faded, as its style says. */
const decisionPause = 0.12;
const fadeSeconds = 0.2;
/** Who could speak only while the farmer runs past stays silent. */
const settleSeconds = 0.25;
/** How fast a label makes way, in parts a second. */
const stepAside = 12;
/** What the farmer is close to, and what the task means, is this near to the label's point. */
const calledReach = { farmer: 1.3, goal: 2.2 };
/** In an attack everything seems so much farther: it shows its picture, and the enemies are seen. */
const hush = 6;
const farmerSize = { halfWidth: 0.5, height: 1.75 };
const arrowSize = { halfWidth: 0.6, bottom: 1.9, top: 3.3 };

interface Picture {
  readonly plate: Plate;
  /** Pixels. */
  readonly size: number;
}

const usualPicture: Picture = { plate: 'cream', size: 26 };
/** By the label's class. */
const pictures: Readonly<Record<string, Picture | undefined>> = {
  'bub ready': { plate: 'gold', size: 32 },
  'bub dry': { plate: 'blue', size: 26 },
  'bub hurt': { plate: 'rose', size: 30 },
  'pad mini free': { plate: 'violet', size: 28 },
  'pad mini open': { plate: 'none', size: 24 },
  'pad open': { plate: 'none', size: 24 },
  'pad free market': { plate: 'violet', size: 28 },
  htag: { plate: 'none', size: 34 },
  'vsay order': { plate: 'cream', size: 32 },
};

interface Label extends Speaker, Pin {
  readonly place: Vector3;
  className: string;
  /** Its owner wants it to be seen. */
  isPinned: boolean;
  /** How far its picture is there, from 0 to 1. */
  shown: number;
  /** Its text is in the page, and how many seconds it still takes to fade. */
  isOut: boolean;
  fadesFor: number;
  /** Seconds for which it has had its place. */
  settled: number;
  /** How far it has made way so far. */
  asideNow: number;
  liftNow: number;
}

const labels = new Map<HTMLElement, Label>();
const speakers: Label[] = [];
let untilDecision = 0;
let sizes: ResizeObserver | undefined;

/** A new label over the world, hidden until it is pinned. Its class says how it speaks: see `labelRules.ts`. */
export function addLabel(className: string): HTMLElement {
  const label = document.createElement('div');
  label.className = className;
  label.style.display = 'none';
  element('labels').append(label);
  return label;
}

/**
 * Pins a label to a point of the world, until it is hidden or removed; false where the point is out of sight. Whether it
 * speaks there, and how, depends on all the others; what the farmer stands on comes first.
 */
export function pinLabel(x: number, y: number, z: number, element: HTMLElement, isUnderfoot = false): boolean {
  const label = labels.get(element) ?? register(element);
  label.place.set(x, y, z);
  label.isPinned = true;
  label.isUnderfoot = isUnderfoot;
  return isInSight(x, y, z);
}

/** Hides a label until it is pinned again. */
export function hideLabel(element: HTMLElement): void {
  const label = labels.get(element);
  if (label) label.isPinned = false;
}

/** Whether the label is written out just now: what it says needn't be kept up to date before. */
export function isRead(element: HTMLElement): boolean {
  return labels.get(element)?.form === 'full';
}

/** Whether a point of the window lies on what is seen of the label, be it its text or its picture. */
export function isOnLabel(element: HTMLElement, x: number, y: number): boolean {
  const label = labels.get(element);
  if (!label?.isPinned || label.form === 'none') return false;
  if (label.form === 'full') {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return x >= left && x <= right && y >= top && y <= bottom;
  }
  isInSight(label.place.x, label.place.y, label.place.z);
  const { size } = pictureOf(label);
  return Math.abs(screenX() - x) <= size / 2 && y <= screenY() && y >= screenY() - size;
}

/** Once a frame, when the camera stands: lets speak who may. `goal` is where the task's arrow floats. */
export function tickLabels(dt: number, from: Readonly<Vector3>, goal: Readonly<Point> | null): void {
  untilDecision -= dt;
  if (untilDecision <= 0) {
    untilDecision = decisionPause;
    decide(from, goal);
  }
  for (const label of labels.values()) {
    if (label.form !== 'none' || label.isOut || label.shown > 0) show(label, dt);
  }
}

function register(element: HTMLElement): Label {
  const { className, id } = element;
  const label: Label = {
    element,
    place: new Vector3(),
    className,
    voice: voiceOf(className, id),
    isPinned: false,
    form: 'none',
    shown: 0,
    isOut: false,
    fadesFor: 0,
    settled: 0,
    ...{ x: 0, y: 0, away: 0, called: false, isUnderfoot: false, width: 0, height: 0, text: '', icon: '' },
    ...{ aside: 0, lift: 0, asideNow: 0, liftNow: 0, left: Number.NaN, top: Number.NaN },
  };
  labels.set(element, label);
  untilDecision = 0;
  return label;
}

function decide(from: Readonly<Vector3>, goal: Readonly<Point> | null): void {
  speakers.length = 0;
  for (const [element, label] of labels) {
    if (!element.parentNode) {
      sizes?.unobserve(element);
      labels.delete(element);
      continue;
    }
    const { place } = label;
    if (!label.isPinned || !isInSight(place.x, place.y, place.z)) {
      label.form = 'none';
      continue;
    }
    label.x = screenX();
    label.y = screenY();
    label.away = distance(place, from) + (isCrewFighting() ? hush : 0);
    const isGoal = goal !== null && distance(place, goal) < calledReach.goal;
    label.called = label.isUnderfoot || isGoal || label.away < calledReach.farmer;
    readLabel(label);
    speakers.push(label);
  }
  arrange(speakers, look(from, goal));
}

function readLabel(label: Label): void {
  const { className, id, textContent } = label.element;
  if (label.className !== className) {
    label.className = className;
    label.voice = voiceOf(className, id);
  }
  if (label.text === textContent) return;
  label.text = textContent ?? '';
  label.icon = iconOf(label.text);
}

/** What else is on the screen. */
function look({ x, y, z }: Readonly<Vector3>, goal: Readonly<Point> | null): Scene {
  isInSight(x + 1, y, z);
  const beside = screenX();
  isInSight(x, y, z);
  const middle = screenX();
  const feet = screenY();
  const unit = beside - middle;
  isInSight(x, y + farmerSize.height, z);
  const half = farmerSize.halfWidth * unit;
  const others: Box[] = [{ left: hudHead.left, top: 0, right: hudHead.right, bottom: hudHead.bottom }, ...hudColumns];
  const figure = { left: middle - half, top: screenY(), right: middle + half, bottom: feet + half / 3 };
  let arrow: Box | null = null;
  if (goal && isInSight(goal.x, arrowSize.top, goal.z)) {
    const top = screenY();
    isInSight(goal.x, arrowSize.bottom, goal.z);
    const half = arrowSize.halfWidth * unit;
    arrow = { left: screenX() - half, top, right: screenX() + half, bottom: screenY() };
  }
  return { farmer: figure, arrow, others, width: view.width, height: view.height, unit };
}

/** One frame of a label that speaks, or has just stopped. */
function show(label: Label, dt: number): void {
  if (label.form === 'full' || label.isOut) showText(label, dt);
  const step = dt / fadeSeconds;
  const isPicture = label.form === 'icon' || (label.form === 'full' && label.shown > 0 && !speaks(label));
  const missing = (isPicture ? 1 : 0) - label.shown;
  label.shown += Math.max(-step, Math.min(step, missing));
  if (label.shown <= 0 || session.visitId) return;
  const { x, y, z } = label.place;
  const { plate, size } = pictureOf(label);
  showIcon(x, y, z, label.icon, plate, size * (0.6 + 0.4 * label.shown), label.shown);
}

function showText(label: Label, dt: number): void {
  const { element, place, form } = label;
  if (form === 'full') {
    if (!label.isOut) speak(label);
    label.fadesFor = fadeSeconds;
    label.settled += dt;
  } else {
    label.fadesFor -= dt;
    label.settled = 0;
    if (label.fadesFor <= 0) {
      fallSilent(label);
      return;
    }
  }
  const opacity = speaks(label) ? '' : '0';
  if (element.style.opacity !== opacity) element.style.opacity = opacity;
  const part = Math.min(1, stepAside * dt);
  label.asideNow = approach(label.asideNow, label.aside, part);
  label.liftNow = approach(label.liftNow, label.lift, part);
  if (isInSight(place.x, place.y, place.z)) put(label, screenX() + label.asideNow, screenY() + label.liftNow);
}

/** Unmeasured it could stand in somebody's way. */
function speaks({ form, width, settled }: Readonly<Label>): boolean {
  return form === 'full' && width > 0 && settled >= settleSeconds;
}

function speak(label: Label): void {
  label.isOut = true;
  label.asideNow = label.aside;
  label.liftNow = label.lift;
  label.element.style.display = 'block';
  sizes ??= new ResizeObserver(measure);
  sizes.observe(label.element);
}

function fallSilent(label: Label): void {
  label.isOut = false;
  label.element.style.display = 'none';
  sizes?.unobserve(label.element);
}

function measure(entries: readonly ResizeObserverEntry[]): void {
  for (const { target, borderBoxSize } of entries) {
    const label = labels.get(target as HTMLElement);
    const [size] = borderBoxSize;
    if (!label?.isOut || !size) continue;
    label.width = size.inlineSize;
    label.height = size.blockSize;
    untilDecision = 0;
  }
}

function approach(now: number, goal: number, part: number): number {
  return Math.abs(goal - now) < 0.5 ? goal : now + (goal - now) * part;
}

function pictureOf({ className }: Readonly<Label>): Picture {
  return pictures[className] ?? usualPicture;
}
