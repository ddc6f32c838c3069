// Pads go through whatever lies before the player; over the screens that cover the page keys do, too.
import { focusCard, moveFocus, pressFocused, steerCard } from '../../../gamekit/cards';
import type { UiShell } from '../shell';
import { hideTip, isList } from './tipBox';

/** Once a frame. Tells whether a pad's buttons are taken, and so aren't the hero's. */
export function steerWindows(shell: UiShell): boolean {
  const { game, invOpen, left, leftEl, rightEl, screen, tip } = shell;
  const { host } = game;
  if (!screen.classList.contains('hidden')) {
    steerCard(host, screen);
    return true;
  }
  if (host.device() !== 'pad' || !(left || invOpen)) return false;
  const windows = [...(left ? [leftEl] : []), ...(invOpen ? [rightEl] : [])];
  if (host.hit('Pad1')) {
    if (isList(shell)) hideTip(shell);
    else game.ui.closeTop();
  } else if (isList(shell)) steerCard(host, tip);
  else steerBoth(shell, windows);
  return true;
}

/** From the edge of one window the way leads into the other. */
function steerBoth({ game: { host } }: UiShell, windows: readonly HTMLElement[]): void {
  const here = windows.find(el => el.contains(document.activeElement)) ?? windows[0];
  if (!here) return;
  const x = Number(host.hit('right')) - Number(host.hit('left'));
  const y = x === 0 ? Number(host.hit('back')) - Number(host.hit('forward')) : 0;
  if (host.hit('confirm')) pressFocused(here);
  else if ((x !== 0 || y !== 0) && !moveFocus(here, x, y)) {
    const other = windows.find(el => el !== here);
    if (other) focusCard(other);
  }
}
