// The page on which one chooses a game: a picture for each, the same that hangs over its door in the hub.
import { escapeHtml } from '../base/html';
import { gameHouses } from '../level/gameHouses';
import { nearest } from './panelFocus';
import type { ScreenButton } from './screensMarkup';
import { artUrl, uiText } from './uiText';

/** The hub's games, and after them those of the screen's buttons that have a picture. */
export function gameTilesHtml(buttons: readonly ScreenButton[]): string {
  const games = gameHouses().map(({ color, level, name, picture }) => tileHtml(`level:${level}`, name, picture, color));
  const others = buttons.map(({ action, icon, label }) => (icon ? tileHtml(action, label, icon) : ''));
  return `<div class="tiles">${[...games, ...others].join('')}</div>`;
}

function tileHtml(action: string, name: string, picture: string, color = ''): string {
  const rim = /^#\w+$/.test(color) ? ` style="--rim: ${color}"` : '';
  return `<button type="button" class="tile" data-action="${escapeHtml(action)}"${rim}>
    <img src="${escapeHtml(artUrl(picture))}" alt=""><span>${uiText(name)}</span></button>`;
}

/** The place to which a step up or down leads: among tiles to the next row, and from the last one to what follows them. */
export function tileAcross(buttons: readonly HTMLElement[], place: number, step: number): number {
  const tiles = buttons.filter(button => button.classList.contains('tile'));
  if (!tiles[place]) return place + step;
  return nearest(tiles, place, 0, step) ?? (step > 0 ? tiles.length : -1);
}
