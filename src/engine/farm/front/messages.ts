// The farm's messages to the player: each shows at once under the task, the newest on top, and stays until it can have
// been read. There are never more than two, and a gain that had to make room for others comes back after them.
import { session } from '../core/save/session';
import { inHouse } from '../house/inside';
import { keepWhole } from './format';
import { byId, element, isPanelOpen } from './hud';

/** News of something that the player has gained makes room last. */
type Kind = 'news' | 'gain';

interface Message {
  readonly text: string;
  readonly kind: Kind;
  readonly line: HTMLElement;
  /** Seconds that it still shows. */
  left: number;
}

const shortestSeconds = 2.8;
/** A long text stays until it can have been read. */
const secondsToLook = 1;
const lettersPerSecond = 16;

/** Together with an achievement, which stands above them. */
const mostAtOnce = 2;
/** What waits longer than so many others is no news any more. */
const mostWaiting = 2;

/** What is still told to a visitor. */
const visitorToasts = ['🎁', '🔑', '🙋', '🏠', '📡'];
/** What is told in the house: the farm's news would hang before the furniture. */
const houseToasts = ['🎁', '🏠', '🪙', '📡'];

/** When the last frame was longer ago, in seconds, nobody looked at the page. */
const longestFrame = 1;

/** Seconds until the last message is gone, and 0 when none shows. Who warns again and again waits for that. */
export let toastTimer = 0;

/** Those that show, the newest first. */
const shown: Message[] = [];
/** Gains that nobody can have read yet, the oldest first. */
const waiting: Message[] = [];
let lastTick = 0;

/** Tells the player something; told again while it still shows, it only stays longer. */
export function showToast(text: string, kind: Kind = 'news'): void {
  if (session.visitId && !visitorToasts.some(start => text.startsWith(start))) return;
  if (inHouse && kind === 'news' && !houseToasts.some(start => text.startsWith(start))) return;
  const left = Math.max(shortestSeconds, secondsToLook + text.length / lettersPerSecond);
  const known = shown.find(message => message.text === text);
  if (known) {
    known.left = left;
  } else {
    stopWaiting(text);
    const line = document.createElement('p');
    line.textContent = keepWhole(text);
    placeMessages();
    element('toast').prepend(line);
    shown.unshift({ text, kind, line, left });
    makeRoom();
  }
  showRest();
}

/** Below the task, or over the panel that is open. */
function placeMessages(): void {
  const place = element(isPanelOpen() ? 'farm-root' : 'head');
  const messages = element('toast');
  if (messages.parentElement !== place) place.append(messages);
}

/** The text is no news any more. */
export function withdrawToast(text: string): void {
  const message = shown.find(other => other.text === text);
  if (message) drop(message);
  stopWaiting(text);
  showRest();
}

/** Takes away what there is no room for: the oldest news first, then gains, which wait. */
export function makeRoom(): void {
  while (shown.length > linesThatFit()) {
    const [, ...older] = shown;
    const least = older.findLast(({ kind }) => kind === 'news') ?? older.at(-1);
    if (!least) return;
    drop(least);
    if (least.kind === 'gain' && least.left > secondsToLook) waiting.push(least);
    if (waiting.length > mostWaiting) waiting.shift();
  }
}

/** Reading takes its time, however few frames a slow device draws meanwhile. */
export function tickToast(dt: number): void {
  const now = performance.now();
  const sinceLast = (now - lastTick) / 1000;
  const passed = sinceLast < longestFrame ? Math.max(dt, sinceLast) : dt;
  lastTick = now;
  if (shown.length === 0) return;
  for (let i = shown.length - 1; i >= 0; i--) {
    const message = shown[i];
    if (!message) continue;
    message.left -= passed;
    if (message.left <= 0) drop(message);
  }
  showRest();
}

/** Never so many that they cover the farm. */
function linesThatFit(): number {
  return byId('won') ? mostAtOnce - 1 : mostAtOnce;
}

function stopWaiting(text: string): void {
  const at = waiting.findIndex(message => message.text === text);
  if (at >= 0) waiting.splice(at, 1);
}

function drop(message: Message): void {
  message.line.remove();
  shown.splice(shown.indexOf(message), 1);
}

function showRest(): void {
  while (waiting.length > 0 && shown.length < linesThatFit()) {
    const next = waiting.shift();
    if (!next) break;
    shown.push(next);
    element('toast').append(next.line);
  }
  toastTimer = 0;
  for (const { left } of shown) toastTimer = Math.max(toastTimer, left);
  const { style } = element('toast');
  const display = toastTimer > 0 ? 'flex' : 'none';
  if (style.display !== display) style.display = display;
}
