// Pads go through whatever lies before the player; over the screens that cover the page keys do, too.
import { focusCard, moveFocus, pressFocused, steerCard } from '../../../gamekit/cards';
import type { UiWindow } from '../../play/game';
import type { UiShell } from '../shell';
import { isList } from './tipBox';

/** The button that opens the hero's own windows, and closes them; two others turn from one to the next. */
const openCode = 'Pad8';
const turnCodes = ['Pad4', 'Pad5'] as const;
const ownWindows: readonly UiWindow[] = ['inv', 'char', 'skills', 'quests', 'map'];

/** Once a frame. Tells whether a pad's buttons are taken, and so aren't the hero's. */
export function steerWindows(shell: UiShell): boolean {
  const { game, invOpen, left, mapOpen, screen, tip } = shell;
  const { host, ui } = game;
  if (!screen.classList.contains('hidden')) {
    steerCard(host, screen);
    return true;
  }
  if (host.device() !== 'pad') return false;
  const isOpen = left !== undefined || invOpen || mapOpen;
  if (host.hit(openCode) || (isOpen && host.hit('Pad1'))) {
    if (!ui.closeTop()) ui.toggle('inv');
    return true;
  }
  if (!isOpen) return false;
  const turn = Number(host.hit(turnCodes[1])) - Number(host.hit(turnCodes[0]));
  if (isList(shell)) steerCard(host, tip);
  else if (turn !== 0) turnWindows(shell, turn);
  else if (!mapOpen) steerBoth(shell);
  return true;
}

/** Who trades or talks stays there. */
function turnWindows({ game: { ui }, left, mapOpen }: UiShell, turn: number): void {
  const at = ownWindows.findIndex(what => what === (mapOpen ? 'map' : (left ?? 'inv')));
  const next = ownWindows.at((at + turn) % ownWindows.length);
  if (at < 0 || !next) return;
  ui.closeTop();
  ui.toggle(next);
}

function steerBoth(shell: UiShell): void {
  const { host } = shell.game;
  const x = Number(host.hit('right')) - Number(host.hit('left'));
  const y = x === 0 ? Number(host.hit('back')) - Number(host.hit('forward')) : 0;
  const here = focusedWindow(shell);
  if (host.hit('confirm')) pressFocused(here);
  else if (x !== 0 || y !== 0) moveThrough(shell, x, y);
}

/** So far a window scrolls in which there is nothing more to press, in pixels. */
const scrollStep = 80;

/** From the edge of one window the way leads into the other. */
export function moveThrough(shell: UiShell, x: number, y: number): void {
  const { invOpen, left, leftEl, rightEl, tip } = shell;
  const here = isList(shell) ? tip : focusedWindow(shell);
  const body = here.querySelector<HTMLElement>('.rpg-body');
  // One begins with what a window holds, not with what closes it.
  if (body && !here.contains(document.activeElement)) {
    focusCard(body);
    if (body.contains(document.activeElement)) return;
  }
  if (moveFocus(here, x, y) || !body) return;
  if (left && invOpen) focusCard(here === leftEl ? rightEl : leftEl);
  else body.scrollBy(0, scrollStep * y);
}

function focusedWindow({ left, leftEl, rightEl }: UiShell): HTMLElement {
  return !left || rightEl.contains(document.activeElement) ? rightEl : leftEl;
}
