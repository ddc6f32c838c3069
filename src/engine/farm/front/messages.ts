// The farm's messages to the player: each shows at once under the task, the newest on top, and stays until it can have
// been read.
import { session } from '../core/save/session';
import { keepWhole } from './format';
import { byId, element } from './hud';
import { view } from './screen';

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

const lowWindow = 500;

/** What is still told to a visitor. */
const visitorToasts = ['🎁', '🔑', '🙋'];

/** When the last frame was longer ago, in seconds, nobody looked at the page. */
const longestFrame = 1;

/** Seconds until the last message is gone, and 0 when none shows. Who warns again and again waits for that. */
export let toastTimer = 0;

/** Those that show, the newest first. */
const shown: Message[] = [];
let lastTick = 0;

/** Tells the player something; told again while it still shows, it only stays longer. */
export function showToast(text: string, kind: Kind = 'news'): void {
  if (session.visitId && !visitorToasts.some(start => text.startsWith(start))) return;
  const left = Math.max(shortestSeconds, secondsToLook + text.length / lettersPerSecond);
  const known = shown.find(message => message.text === text);
  if (known) {
    known.left = left;
  } else {
    const line = document.createElement('p');
    line.textContent = keepWhole(text);
    element('toast').prepend(line);
    shown.unshift({ text, kind, line, left });
    makeRoom();
  }
  showRest();
}

/** The text is no news any more. */
export function withdrawToast(text: string): void {
  const message = shown.find(other => other.text === text);
  if (message) drop(message);
  showRest();
}

/** Takes away what there is no room for: the oldest news first, and gains only when nothing else is left. */
export function makeRoom(): void {
  while (shown.length > linesThatFit()) {
    const [, ...older] = shown;
    const least = older.findLast(({ kind }) => kind === 'news') ?? older.at(-1);
    if (!least) return;
    drop(least);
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

/** Never so many that they cover the farmer. */
function linesThatFit(): number {
  // An achievement stands above them.
  return view.height < lowWindow && byId('won') ? 1 : 2;
}

function drop(message: Message): void {
  message.line.remove();
  shown.splice(shown.indexOf(message), 1);
}

function showRest(): void {
  toastTimer = 0;
  for (const { left } of shown) toastTimer = Math.max(toastTimer, left);
  const { style } = element('toast');
  const display = toastTimer > 0 ? 'flex' : 'none';
  if (style.display !== display) style.display = display;
}
