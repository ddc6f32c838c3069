// The farm's messages to the player: one line at the top at a time, the others wait for their turn.
import { session } from '../core/save/session';
import { element } from './hud';

const shortestSeconds = 2.8;
/** A long text stays until it can have been read. */
const secondsToLook = 1;
const lettersPerSecond = 16;

/** What is still told to a visitor. */
const visitorToasts = ['🎁', '🔑', '🙋'];

/** News of the moment: told late they would be wrong. All others tell what the player got, and wait as long as it takes. */
const passingToasts = ['🌧', '🌡', '💧', '👷 Ajudante com', '🐄 A vaca está', '🐄 Sem lugar', '🔨 Obra', '👷 Contratado'];
const passingSeconds = 5;
/** What the player gets by a press of his own; he may press on before he has read it. */
const gainToasts = ['🥚', '✨', '🐄 Vaca', '🌿', '🏚', '🌉', '💰'];

interface Message {
  readonly text: string;
  /** It answers what the player has just done. */
  readonly isAnswer: boolean;
  /** Seconds that it has waited so far. */
  waited: number;
}

/** Seconds that the toast still shows, and 0 when all is told. Who warns again and again waits for that. */
export let toastTimer = 0;

let shown: Message | undefined;
const waiting: Message[] = [];

/** News wait until the one before was read. What answers the player's own press is shown at once, in place of it. */
export function showToast(text: string): void {
  if (session.visitId && !startsWith(text, visitorToasts)) return;
  if (toastTimer > 0 && shown?.text === text) {
    toastTimer = secondsFor(text);
    return;
  }
  // While a press is being handled, the page knows of its event; what the farm tells by itself comes from its frames.
  const message = { text, isAnswer: globalThis.event instanceof UIEvent, waited: 0 };
  const place = waiting.findIndex(other => other.text === text);
  if (toastTimer > 0 && !message.isAnswer) {
    if (place < 0) waiting.push(message);
    return;
  }
  if (place >= 0) waiting.splice(place, 1);
  if (shown && toastTimer > secondsFor(shown.text) / 2 && comesAgain(shown)) waiting.unshift(shown);
  show(message);
}

/** The text is no news any more: the next may come. */
export function withdrawToast(text: string): void {
  if (toastTimer > 0 && shown?.text === text) toastTimer = Number.MIN_VALUE;
}

export function tickToast(dt: number): void {
  if (toastTimer <= 0) return;
  for (const message of waiting) message.waited += dt;
  toastTimer -= dt;
  if (toastTimer > 0) return;
  const next = nextMessage();
  if (next) {
    show(next);
    return;
  }
  toastTimer = 0;
  element('toast').style.display = 'none';
}

function show(message: Message): void {
  const toast = element('toast');
  toast.textContent = message.text;
  toast.style.display = 'block';
  shown = message;
  toastTimer = secondsFor(message.text);
}

/** Whether it is told once more, because an answer took its place before it could be read. */
function comesAgain({ text, isAnswer }: Message): boolean {
  return !isAnswer || startsWith(text, gainToasts);
}

function nextMessage(): Message | undefined {
  for (;;) {
    const message = waiting.shift();
    if (!message || message.waited < passingSeconds || !startsWith(message.text, passingToasts)) return message;
  }
}

function secondsFor(text: string): number {
  return Math.max(shortestSeconds, secondsToLook + text.length / lettersPerSecond);
}

function startsWith(text: string, starts: readonly string[]): boolean {
  return starts.some(start => text.startsWith(start));
}
