// The travel points that the hero knows.
import { htmlText } from '../../../base/htmlText';
import type { Waypoint } from '../../play/game';
import { travel } from '../../play/world/dungeons';
import { snd, type UiShell } from '../shell';
import { closeLeft, onEach, writeWindow } from './window';

export function openWaypoints(shell: UiShell, here: Waypoint): void {
  const { game, leftEl } = shell;
  // The buttons carry an index into this filtered list, not into all waypoints; the handler below
  // must use the same one.
  const known = game.waypoints.filter(({ name }) => game.hero?.wps.includes(name));
  shell.left = 'wp';
  shell.dialogNpc = undefined;
  // Kept so that the window can be written again for the same point.
  shell.writeLeft = () => openWaypoints(shell, here);
  const buttons = known.map((point, i) => {
    // Compared as objects, so here must come from the game's own list, or no point is marked.
    const isHere = point === here;
    return `<button type="button" class="g-button ${isHere ? 'primary' : ''}" data-point="${i}">${isHere ? '◉' : '○'} ${htmlText(point.name)}</button>`;
  });
  const body = `<div class="rpg-answers">${buttons.join('')}</div>
    <p class="rpg-hint">${htmlText('Ache novos pontos explorando o vale')}</p>`;
  writeWindow(shell, leftEl, `🌀 ${htmlText('Pontos de viagem')}`, body);
  onEach(leftEl, 'point', i => {
    const point = known[Number(i)];
    snd(shell, 'ui_select');
    // Closed before the journey begins. The point where he stands does nothing more than close.
    closeLeft(shell);
    if (point && point !== here) travel(game, point);
  });
}
