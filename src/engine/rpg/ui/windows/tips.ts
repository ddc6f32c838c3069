// Tips follow the pointer, and what is pressed in the windows acts. Without a pointer over it, a thing first tells what can be
// done with it.
import type { UiShell } from '../shell';
import { buyGood, clickCell, drop } from './deeds';
import { placeOf } from './places';
import { openList } from './thingList';
import { hideTip, isList, showTip } from './tipBox';
import { subjects, tipHtml } from './tipText';
import { listenInWindows } from './windowKeys';

const pressed = '[data-cell], [data-good]';

/** Binds what all windows share: their tips, their cells, and the keys that answer in a talk. */
export function bindTips(shell: UiShell): void {
  const { el, signal } = shell.page;
  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    act: (event: HTMLElementEventMap[Type], subject: HTMLElement | null) => void,
    of: string,
    capture = false,
  ): void => el.addEventListener(type, event => act(event, closest(event.target, of)), { signal, capture });

  listen('pointermove', (event, subject) => follow(shell, event, subject), subjects);
  el.addEventListener('pointerleave', () => isList(shell) || hideTip(shell), { signal });
  listen('focusin', (_event, subject) => subject && tellFocused(shell, subject), subjects);
  listen('click', dropEcho, '[data-again]', true);
  listen('click', (event, subject) => subject && press(shell, event, subject), pressed);
  listen('click', (event, subject) => subject && tellTouched(shell, event, subject), '[data-skill]');
  listen('contextmenu', (event, subject) => subject && pressAside(shell, event, subject), '[data-cell]');
  window.addEventListener('pointerdown', event => leave(shell, event), { signal, capture: true });
  window.addEventListener('keydown', event => listenInWindows(shell, event), { signal, capture: true });
}

function closest(target: EventTarget | null, of: string): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>(of) : null;
}

function follow(shell: UiShell, { clientX, clientY, pointerType }: PointerEvent, subject: HTMLElement | null): void {
  if (pointerType === 'touch' || isList(shell)) return;
  const html = subject ? tipHtml(shell, subject) : '';
  if (html) showTip(shell, html, clientX, clientY);
  else hideTip(shell);
}

/** Whoever goes by keys or pad reads it beside the thing. */
function tellFocused(shell: UiShell, subject: HTMLElement): void {
  if (isList(shell) || !subject.matches(':focus-visible')) return;
  const html = tipHtml(shell, subject);
  const { bottom, right } = subject.getBoundingClientRect();
  if (html) showTip(shell, html, right, bottom);
  else hideTip(shell);
}

/** What only tells about itself is read where the finger is, until the next press. */
function tellTouched(shell: UiShell, event: MouseEvent, subject: HTMLElement): void {
  if (isPointedAt(shell, event, subject)) return;
  showTip(shell, tipHtml(shell, subject), event.clientX, event.clientY);
}

function leave(shell: UiShell, { pointerType, target }: PointerEvent): void {
  if (isList(shell) ? !(target instanceof Node && shell.tip.contains(target)) : pointerType === 'touch') hideTip(shell);
}

/** The second half of a double click would hit what the first one has put there. */
function dropEcho(event: MouseEvent, isMeant: HTMLElement | null): void {
  if (event.detail === 2 && !isMeant && closest(event.target, '.rpg-panel, .rpg-screen, .rpg-tip'))
    event.stopPropagation();
}

function press(shell: UiShell, event: MouseEvent, subject: HTMLElement): void {
  const { good } = subject.dataset;
  if (!isPointedAt(shell, event, subject)) openList(shell, subject);
  else if (good !== undefined) buyGood(shell, good);
  else clickCell(shell, placeOf(subject));
}

/** A finger hides what it presses, and keys have only one button. */
function isPointedAt({ game }: UiShell, event: MouseEvent, subject: HTMLElement): boolean {
  if (event.detail === 0) return document.activeElement !== subject;
  return (event instanceof PointerEvent ? event.pointerType : game.host.device()) !== 'touch';
}

/** The right button drops what the bag holds; a finger that rests only asks. */
function pressAside(shell: UiShell, event: MouseEvent, subject: HTMLElement): void {
  event.preventDefault();
  const { key, place } = placeOf(subject);
  if (isPointedAt(shell, event, subject) && place === 'bag') drop(shell, Number(key));
}
