// What covers the page: the choice of a hero, stories, and the end of a life.
import { focusCard } from '../../../gamekit/cards';
import type { RpgHero } from '../../data/heroes';
import { startHero } from '../../play/life';
import { bind, snd, type UiActions, type UiShell } from '../shell';
import { hideTip } from '../windows/tipBox';

/** `again` writes it anew. */
export function showScreen(
  shell: UiShell,
  look: 'select' | 'story' | 'death',
  html: string,
  actions: UiActions,
  again: () => void,
): HTMLElement {
  const { game, screen } = shell;
  if (shell.left || shell.invOpen) closeWindows(shell);
  screen.className = `rpg-screen g-veil ${look}`;
  screen.innerHTML = html;
  bind(shell, screen, actions);
  shell.writeScreen = again;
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
