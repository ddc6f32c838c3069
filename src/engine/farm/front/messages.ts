// The farm's messages to the player: one line at the top at a time.
import { session } from '../core/save/session';
import { element } from './hud';

const toastSeconds = 2.8;

/** What a visitor is still told. */
const visitorToasts = ['🎁', '🔑', '🙋'];

/** Seconds that the toast still shows. Who warns again and again waits until it is 0. */
export let toastTimer = 0;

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
