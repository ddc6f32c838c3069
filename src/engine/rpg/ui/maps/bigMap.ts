// The whole level as the hero has seen it, over the page until it is pressed.

import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { outlinedText } from '../../../gamekit/canvas';
import type { RpgGame } from '../../play/game';
import { questState } from '../../play/quests/quests';
import { dungeonDone } from '../../play/zones';
import type { Fog } from './fog';
import { drawMarkers, type MapFrame } from './markers';

const outline = '#000000';

/** Draws it once: it stays as it was when it was opened. */
export function openBigMap(game: RpgGame, fog: Fog): HTMLElement {
  const { dungeon, grid, host } = game;
  const el = document.createElement('div');
  const side = Math.round(Math.min(0.9 * innerWidth, 0.82 * innerHeight));
  const hint = host.device() === 'touch' ? 'Toque para fechar' : 'Tab ou Esc fecha';
  el.className = 'rpg-bigmap';
  el.innerHTML = `<h2>${htmlText(dungeon?.name ?? 'Vale de Quimbal')}</h2><canvas></canvas><p>${htmlText(hint)}</p>`;
  const canvas = el.querySelector('canvas');
  const context = canvas?.getContext('2d');
  if (!canvas || !context) return el;
  const ratio = Math.min(2, devicePixelRatio || 1);
  canvas.width = canvas.height = Math.round(side * ratio);
  canvas.style.width = canvas.style.height = `${side}px`;
  context.scale(ratio, ratio);
  fog.update();
  const scale = side / Math.max(grid.W, grid.H);
  const frame = { context, scale, x: grid.x0 - 0.5, z: grid.z0 - 0.5 };
  context.imageSmoothingEnabled = false;
  context.fillStyle = '#0a0608';
  context.fillRect(0, 0, side, side);
  context.drawImage(fog.canvas, 0, 0, grid.W * scale, grid.H * scale);
  drawMarkers(game, frame, Math.max(3, 0.8 * scale));
  drawNames(game, frame);
  drawBosses(game, frame);
  return el;
}

function drawNames(game: RpgGame, { context, scale, ...corner }: MapFrame): void {
  const { design, explored, grid, hero, props, waypoints } = game;
  context.font = `${Math.max(11, 2.2 * scale)}px "Pixelify Sans", monospace`;
  context.textAlign = 'center';
  const side = scale * Math.max(grid.W, grid.H);
  const write = (text: string, x: number, z: number, below: number, color: string): void => {
    // Whole, also at the edge.
    const half = context.measureText(text).width / 2 + 3;
    const across = Math.max(half, Math.min(side - half, (x - corner.x) * scale));
    outlinedText(context, text, across, (z - corner.z + below) * scale, color, outline, 3);
  };
  for (const { name, x, z } of waypoints) {
    if (hero?.wps.includes(name)) write(translate(name), x, z, -2.5, '#9ac4ff');
  }
  for (const { id, kind, x, z } of props) {
    const dungeon = kind === 'door' && design.dungeons?.find(one => one.id === id);
    if (!dungeon || !explored[grid.idx(x, z)]) continue;
    const name = translate(dungeon.name);
    if (dungeonDone(game, id)) write(`${name} ✔`, x, z, 4, '#ffd84a');
    else write(name, x, z, 4, '#ff8a6a');
  }
}

/** Those whom the hero is after. */
function drawBosses(game: RpgGame, { context, scale, ...corner }: MapFrame): void {
  const { bosses, quests } = game.design;
  context.font = `${Math.max(16, 4 * scale)}px Symbols, Signs, serif`;
  for (const { goal, id } of quests) {
    if (goal.type !== 'boss' || questState(game, id) !== 'active') continue;
    const boss = bosses.find(({ mob }) => mob === goal.target);
    if (!boss) continue;
    const [x, z] = boss.pos;
    outlinedText(context, '☠', (x - corner.x) * scale, (z - corner.z) * scale, '#ffffff', '#b52c40', 4);
  }
}
