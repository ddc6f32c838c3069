// What both maps show of the game: a small mark for each thing and person.
import type { RpgGame } from '../../play/game';
import { npcMark } from '../../play/quests/people';
import type { RpgUnit } from '../../play/unit';
import { dungeonDone } from '../../play/zones';

/** Where the map's corner lies in the world, and how large a block is on it. */
export interface MapFrame {
  readonly context: CanvasRenderingContext2D;
  readonly x: number;
  readonly z: number;
  readonly scale: number;
}

/** The hero knows of whoever is this near. */
const sight = 30;

export const doorColors = { done: '#ffd84a', open: '#ff4a3a' } as const;
const markColors = { '?': '#7aff9a', '!': '#ffd84a', '': '#e8d8a8' } as const;

export function drawMarkers(game: RpgGame, frame: MapFrame, size: number): void {
  const { hero, heroUnit, npcs, props, units, waypoints } = game;
  if (!heroUnit) return;
  for (const point of waypoints) {
    if (hero?.wps.includes(point.name)) drawSquare(frame, point.x, point.z, 3 * size, '#5aa0ff');
  }
  for (const unit of units) {
    if (unit.dead || unit === heroUnit || unit.dist(heroUnit) > sight) continue;
    drawSquare(frame, unit.x, unit.z, size, unitColor(unit));
  }
  for (const npc of npcs) {
    if (!npc.actor.isHidden) drawSquare(frame, npc.x, npc.z, 1.6 * size, markColors[npcMark(game, npc.npc)]);
  }
  for (const { id, kind, x, z } of props) {
    if (kind === 'door') drawDoor(frame, x, z, size, dungeonDone(game, id) ? doorColors.done : doorColors.open);
  }
  drawHero(frame, heroUnit, 1.3 * size);
}

function unitColor({ boss, champion, faction }: RpgUnit): string {
  if (faction === 0) return '#5fd07a';
  if (boss) return '#ffb040';
  return champion ? '#5a8cff' : '#e04040';
}

function drawSquare({ context, scale, ...corner }: MapFrame, x: number, z: number, side: number, color: string): void {
  const [left, top] = [(x - corner.x) * scale - side / 2, (z - corner.z) * scale - side / 2];
  context.fillStyle = color;
  // Whole pixels: these are small.
  context.fillRect(Math.round(left), Math.round(top), Math.round(side), Math.round(side));
}

function drawDoor({ context, scale, ...corner }: MapFrame, x: number, z: number, size: number, color: string): void {
  const [across, down] = [(x - corner.x) * scale, (z - corner.z) * scale];
  context.fillStyle = color;
  context.beginPath();
  context.moveTo(across, down - 2 * size);
  context.lineTo(across + 1.6 * size, down + 1.2 * size);
  context.lineTo(across - 1.6 * size, down + 1.2 * size);
  context.fill();
}

function drawHero({ context, scale, ...corner }: MapFrame, { x, z }: RpgUnit, radius: number): void {
  context.fillStyle = '#ffffff';
  context.beginPath();
  context.arc((x - corner.x) * scale, (z - corner.z) * scale, radius, 0, 2 * Math.PI);
  context.fill();
}
