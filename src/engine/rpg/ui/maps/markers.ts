// What both maps show of the game: a small mark for each thing and person.
import type { RpgGame, RpgProp } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import { dungeonDone } from '../../play/zones';
import { markColors, markOf } from '../questPeople';
import type { MapFrame } from './mapFrame';

/** The hero knows of whoever is this near. */
const sight = 30;

export const placeColors = {
  travel: '#5aa0ff',
  done: '#ffd84a',
  open: '#ff4a3a',
  exit: '#9ac4ff',
  chest: '#ffd84a',
} as const;

export function drawMarkers(game: RpgGame, frame: MapFrame, size: number): void {
  const { hero, heroUnit, npcs, props, units, waypoints } = game;
  if (!heroUnit) return;
  for (const point of waypoints) {
    if (hero?.wps.includes(point.name)) drawSquare(frame, point.x, point.z, 3 * size, placeColors.travel);
  }
  for (const unit of units) {
    if (unit.dead || unit === heroUnit || unit.dist(heroUnit) > sight) continue;
    drawSquare(frame, unit.x, unit.z, size, unitColor(unit));
  }
  for (const npc of npcs) {
    if (!npc.actor.isHidden) drawSquare(frame, npc.x, npc.z, 1.6 * size, markColors[markOf(game, npc.npc)]);
  }
  for (const prop of props) if (!prop.isHidden) drawProp(game, frame, prop, size);
  drawHero(frame, heroUnit, 1.3 * size);
}

function unitColor({ boss, champion, faction }: RpgUnit): string {
  if (faction === 0) return '#5fd07a';
  if (boss) return '#ffb040';
  return champion ? '#5a8cff' : '#e04040';
}

function drawSquare(frame: MapFrame, x: number, z: number, side: number, color: string): void {
  const { context } = frame;
  frame.goTo(x, z);
  context.fillStyle = color;
  // Whole pixels: these are small.
  const width = Math.round(side);
  context.fillRect(Math.round(frame.x - side / 2), Math.round(frame.y - side / 2), width, width);
}

/** The ways into dungeons, and the way out of one, which is larger: whoever looks for it is in need. No map is too small. */
function drawProp(game: RpgGame, frame: MapFrame, { id, kind, x, z }: RpgProp, size: number): void {
  if (kind === 'chest') {
    drawSquare(frame, x, z, 2 * size, placeColors.chest);
    return;
  }
  const { context } = frame;
  const isExit = kind === 'exit';
  const half = isExit ? 2.4 * size : 1.6 * size;
  frame.goTo(x, z);
  frame.keepIn(half);
  context.fillStyle = placeColors[isExit ? 'exit' : dungeonDone(game, id) ? 'done' : 'open'];
  context.beginPath();
  context.moveTo(frame.x, frame.y - 1.2 * half);
  context.lineTo(frame.x + half, frame.y + 0.8 * half);
  context.lineTo(frame.x - half, frame.y + 0.8 * half);
  context.fill();
}

function drawHero(frame: MapFrame, { x, z }: RpgUnit, radius: number): void {
  const { context } = frame;
  frame.goTo(x, z);
  context.fillStyle = '#ffffff';
  context.beginPath();
  context.arc(frame.x, frame.y, radius, 0, 2 * Math.PI);
  context.fill();
}
