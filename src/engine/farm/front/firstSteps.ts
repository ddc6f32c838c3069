// Shows a newcomer how to walk, without a word: a hand taps on the first corn, and before who has a keyboard the keys move
// that lead there. It goes as soon as he walks, and comes back when he stands about.
import { inputBindings, keyLabel } from '../../base/bindings';
import { coarsePointer } from '../../base/frameLoop';
import { frameClock } from '../core/clock';
import { input } from '../core/input';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { edgeArrow } from './edgeArrow';
import { uiLayer } from './hud';
import { project, screenX, screenY } from './screen';
import { seesFarm } from './sheets';

/** So many seconds he stands still before he is shown how to go on: at first, and once he has walked. */
const patience = { new: 0.5, walked: 6 };
const fadeSeconds = 0.2;
/** Whoever is so near has only to wait. */
const atHand = 1.4;
/** Over the ground, where the corn is thickest. */
const tipHeight = 0.7;
/** One round of the gesture: the hand comes down, rests on the ground, and is lifted again. */
const round = { seconds: 1.7, down: 0.32, up: 0.52, lifted: 0.78 };
/** How far the lifted hand is from where it taps, in pixels. */
const lift = { x: 13, y: 19 };
const keys = ['forward', 'left', 'back', 'right'] as const;
type Key = (typeof keys)[number];

const handMarkup = `
<i></i>
<svg viewBox="0 0 80 100">
  <path class="ink cuff" d="M32 84h30v11H32z"/>
  <path class="ink" d="M25 15v44M39 46v14M51 49v12M62 54v12M11 55l13 16M30 64h28v9H34z"/>
  <path class="skin" d="M25 15v44M39 46v14M51 49v12M62 54v12M11 55l13 16M30 64h28v9H34z"/>
  <path class="sleeve" d="M33 85h28v9H33z"/>
  <path class="stripe" d="M41 85v9M53 85v9"/>
  <path class="fold" d="M32 49v10M45 52v9M57 55v8M67 66q-2 10-11 12"/>
</svg>`;

interface Gesture {
  /** Its corner is where the hand taps. */
  readonly place: HTMLElement;
  readonly hand: SVGElement;
  /** Widens where it has tapped. */
  readonly ring: HTMLElement;
  readonly keyboard: HTMLElement | undefined;
}

let gesture: Gesture | undefined;
let stillSeconds = 0;
let hasWalked = false;
/** How far it is there, from 0 to 1. */
let shown = 0;

/** Once a frame; `goal` is where the task's arrow leads. */
export function tickFirstSteps(dt: number, goal: Readonly<Point> | null): void {
  if (farmState.task > 0 && !gesture) return;
  const { moving, o } = farmPlayer;
  hasWalked ||= moving;
  stillSeconds = moving || input.dragState ? 0 : stillSeconds + dt;
  const isLost = stillSeconds > (hasWalked ? patience.walked : patience.new) && farmState.task === 0;
  const isWanted = goal !== null && isLost && !session.visitId && seesFarm() && distance(goal, o.position) > atHand;
  shown = Math.max(0, Math.min(1, shown + (isWanted ? dt : -dt) / fadeSeconds));
  if (shown === 0) {
    remove();
    return;
  }
  gesture ??= make();
  if (gesture && goal) show(gesture, goal);
}

function show({ place, hand, ring, keyboard }: Gesture, goal: Readonly<Point>): void {
  const part = (frameClock.time / round.seconds) % 1;
  const isDown = part > round.down && part < round.up;
  const { position } = farmPlayer.o;
  project(position.x, 0, position.z);
  const feet = { x: screenX(), y: screenY() };
  project(goal.x, tipHeight, goal.z);
  // Out of sight, the arrow at the edge leads there as well.
  const { x, y } = edgeArrow.isShown ? edgeArrow : { x: screenX(), y: screenY() };
  // It doesn't cover the farmer.
  const side = feet.x > x ? -1 : 1;
  const away = heightAt(part);
  const size = isDown ? 0.9 : 1;
  place.style.opacity = String(shown);
  place.style.transform = `translate(${x}px, ${y}px) scaleX(${side})`;
  hand.style.transform = `translate(${lift.x * away}px, ${lift.y * away}px) scale(${size}) rotate(-24deg)`;
  const widened = Math.max(0, (part - round.down) / (1 - round.down));
  ring.style.transform = `scale(${widened})`;
  ring.style.opacity = String(1 - widened);
  if (!keyboard) return;
  keyboard.style.opacity = String(shown);
  keyboard.style.transform = `translate(${feet.x}px, ${feet.y}px)`;
  const pressed = keyToward(goal);
  for (const key of keyboard.children) {
    key.classList.toggle('down', key.className.startsWith(pressed) && part > round.down && part < round.lifted);
  }
}

/** How far the hand is lifted, from 0 to 1. */
function heightAt(part: number): number {
  const { down, up, lifted } = round;
  const way = part < down ? 1 - part / down : part < up ? 0 : Math.min(1, (part - up) / (lifted - up));
  return way * way * (3 - 2 * way);
}

function keyToward({ x, z }: Readonly<Point>): Key {
  const { position } = farmPlayer.o;
  const right = x - position.x;
  const down = z - position.z;
  if (Math.abs(right) > Math.abs(down)) return right > 0 ? 'right' : 'left';
  return down > 0 ? 'back' : 'forward';
}

function make(): Gesture | undefined {
  const place = document.createElement('div');
  place.className = 'gesture';
  place.innerHTML = handMarkup;
  const hand = place.querySelector('svg');
  const ring = place.querySelector('i');
  if (!hand || !ring) return undefined;
  uiLayer().prepend(place);
  return { place, hand, ring, keyboard: coarsePointer ? undefined : makeKeyboard() };
}

function makeKeyboard(): HTMLElement {
  const keyboard = document.createElement('div');
  keyboard.className = 'gesture-keys';
  for (const key of keys) {
    const cap = document.createElement('kbd');
    cap.className = key;
    cap.textContent = keyLabel(inputBindings.keys[key]?.[0] ?? '');
    keyboard.append(cap);
  }
  uiLayer().prepend(keyboard);
  return keyboard;
}

function remove(): void {
  gesture?.place.remove();
  gesture?.keyboard?.remove();
  gesture = undefined;
}
