// What covers the page: the choice of a hero, stories, and the end of a life.
import { focusCard } from '../../../gamekit/cards';
import type { RpgHero } from '../../data/heroes';
import { startHero } from '../../play/life';
import { bind, snd, type UiActions, type UiShell } from '../shell';
import { hideTip } from '../windows/tipBox';

export function showScreen(
  shell: UiShell,
  look: 'select' | 'story' | 'death',
  html: string,
  actions: UiActions,
): HTMLElement {
  const { game, screen } = shell;
  if (shell.left || shell.invOpen) closeWindows(shell);
  screen.className = `rpg-screen g-veil ${look}`;
  screen.innerHTML = html;
  bind(shell, screen, actions);
  screen.onkeydown = dropHeld;
  screen.ondblclick = null;
  if (game.host.device() !== 'touch') focusCard(screen);
  return screen;
}

/** What was open before a story or a death is over. */
function closeWindows(shell: UiShell): void {
  shell.left = shell.dialogNpc = undefined;
  shell.invOpen = false;
  hideTip(shell);
  shell.refresh();
}

/** The key that has led here may still be held, and would press what has the focus now. */
function dropHeld(event: KeyboardEvent): void {
  if (event.repeat && event.key === 'Enter') event.preventDefault();
}

export function hideScreen({ screen }: UiShell): void {
  screen.classList.add('hidden');
  screen.replaceChildren();
}

/** The hero begins. The page is black while his world is built. */
export function enter(shell: UiShell, hero: RpgHero): void {
  const { game } = shell;
  snd(shell, 'rpg_start', 'portal');
  hideScreen(shell);
  game.ui.fade(() => startHero(game, hero));
}
