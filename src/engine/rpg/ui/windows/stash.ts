// The chest in which things are kept at home.
import { htmlText } from '../../../base/htmlText';
import { isTouched, type UiShell } from '../shell';
import { cellHtml } from './places';
import { writeWindow } from './window';

/**
 * Opens the chest beside the hero's bag and draws what lies in it. `openStash` only sets the
 * shell's state and refreshes; `renderStash` builds the window from the hero's stash.
 */
export function openStash(shell: UiShell): void {
  shell.left = 'stash';
  shell.dialogNpc = undefined;
  shell.invOpen = true;
  shell.refresh();
}

export function renderStash(shell: UiShell): void {
  const { game, leftEl } = shell;
  const { hero } = game;
  if (!hero) return;
  // Empty places keep their cells, so that each number matches the index in `hero.stash`.
  const cells = hero.stash.map((item, i) => cellHtml(hero, 'stash', i, item));
  const body = `<div class="rpg-cells" style="--columns:${game.design.rules.stashCols}">${cells.join('')}</div>
    <p class="rpg-hint">${htmlText(isTouched(shell) ? 'Toque para pegar de volta' : 'Clique para pegar de volta')}</p>`;
  writeWindow(shell, leftEl, `🧰 ${htmlText('Baú real')}`, body);
}
