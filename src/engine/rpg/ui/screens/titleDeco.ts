// What stands around the engine's title while the game waits behind it.
import { escapeHtml } from '../../../base/html';
import { rpgUiArtUrls } from '../../data/pictures';
import type { UiShell } from '../shell';

/** Once a frame. */
export function titleDeco(shell: UiShell, on: boolean): void {
  const root = document.getElementsByClassName('rpg-deco-root')[0] ?? (on ? build(shell) : undefined);
  if (root instanceof HTMLElement && root.hidden === on) root.hidden = !on;
}

/** It lies over the level, and under the title's words. */
function build({ game, page }: UiShell): HTMLElement {
  const root = document.createElement('div');
  root.className = 'rpg-ui rpg-deco-root';
  const { sign } = rpgUiArtUrls;
  root.innerHTML = `<div class="rpg-titledeco"><div class="rpg-slab"></div><i class="rpg-torch"></i><i class="rpg-torch"></i>
    ${sign ? `<img src="${escapeHtml(sign)}" alt="">` : ''}</div>`;
  const { uiEl } = game.host;
  if (uiEl.parentElement) uiEl.before(root);
  else document.body.append(root);
  page.signal.addEventListener('abort', () => root.remove());
  return root;
}
