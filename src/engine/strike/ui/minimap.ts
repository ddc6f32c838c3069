// The round map: what the player's team knows, turned as he looks.
import type { StrikeAgent } from '../play/agent';
import { isIn, type StrikeArena } from '../play/arena';
import type { StrikeMatch } from '../play/match';
import { strikeTeamColors } from '../play/tables';

/**
 * Draws a round map centred on the player. The ground is painted once, on a canvas of its own,
 * when the map is constructed; each draw then lays that picture down shifted and turned, and puts
 * the bomb and the agents over it. One helper converts world positions to pixels around the
 * player, so ground, bomb and agents stay aligned. The canvas is 180 pixels wide, and a radius of
 * 88 leaves room for the rim.
 */
const size = 180;
const cell = 3;
const radius = 88;

export class MiniMap {
  readonly canvas = Object.assign(document.createElement('canvas'), {
    className: 'zq-mini',
    width: size,
    height: size,
  });
  /**
   * May be null, in which case draw does nothing and the canvas stays blank.
   */
  private readonly context = this.canvas.getContext('2d');
  private readonly base: HTMLCanvasElement;

  constructor(private readonly arena: StrikeArena) {
    this.base = bakeMini(arena);
  }

  /**
   * Teammates are drawn whenever they live; reveal is asked only about living opponents.
   */
  draw(match: StrikeMatch, me: StrikeAgent, yaw: number, reveal: (agent: StrikeAgent) => boolean): void {
    const { arena, base, context } = this;
    if (!context) return;
    // Offsets from the player at 3 pixels a unit: something 10 units further along x lands 30
    // pixels from the centre, before the turn.
    const place = (x: number, z: number): [number, number] => [(x - me.pos.x) * cell, (z - me.pos.z) * cell];
    context.save();
    // The disc below is translucent, so without clearing, earlier frames would shine through.
    context.clearRect(0, 0, size, size);
    context.translate(size / 2, size / 2);
    context.beginPath();
    context.arc(0, 0, radius, 0, 2 * Math.PI);
    context.clip();
    context.fillStyle = 'rgba(16, 20, 30, 0.75)';
    context.fillRect(-size / 2, -size / 2, size, size);
    // Everything after this turns with the view. An agent's line runs along minus sine and minus
    // cosine of his yaw, so one whose yaw equals this angle points straight up.
    context.rotate(yaw);
    // Cells are centred on whole coordinates, hence the picture's corner lies half a cell before
    // the minimum.
    context.drawImage(base, ...place(arena.minX - 0.5, arena.minZ - 0.5));
    this.drawBomb(context, match, me, place);
    for (const agent of match.agents) {
      if (!agent.alive || (agent.team !== me.team && !reveal(agent))) continue;
      const color = agent === me ? '#ffffff' : strikeTeamColors[agent.team];
      const [x, y] = place(agent.pos.x, agent.pos.z);
      context.fillStyle = context.strokeStyle = color;
      context.lineWidth = 2;
      context.beginPath();
      context.arc(x, y, agent === me ? 4.5 : 3.5, 0, 2 * Math.PI);
      context.fill();
      context.beginPath();
      context.moveTo(x, y);
      context.lineTo(x - 8 * Math.sin(agent.yaw), y - 8 * Math.cos(agent.yaw));
      context.stroke();
    }
    // Drops the clip, the shift and the turn, so the rim is drawn in plain canvas coordinates and
    // is not cut.
    context.restore();
    context.strokeStyle = 'rgba(255, 255, 255, 0.35)';
    context.lineWidth = 2;
    context.beginPath();
    context.arc(size / 2, size / 2, radius, 0, 2 * Math.PI);
    context.stroke();
  }

  private drawBomb(
    context: CanvasRenderingContext2D,
    { bomb, bombMode, time }: StrikeMatch,
    me: StrikeAgent,
    place: (x: number, z: number) => [number, number],
  ): void {
    // A planted or dropped bomb is shown to both teams, a carried one only to the carrier's.
    const isKnown = bomb.state === 'planted' || bomb.state === 'dropped' || bomb.carrier?.team === me.team;
    if (!bombMode || !isKnown) return;
    const [x, y] = place(bomb.pos.x, bomb.pos.z);
    // A planted bomb changes colour with every quarter of time: at 1.0 the count is 4 and it is
    // red, at 1.3 it is 5 and yellow.
    const isRed = bomb.state === 'planted' && Math.floor(4 * time) % 2 === 0;
    context.fillStyle = isRed ? '#ff3b3b' : '#ffcc33';
    context.fillRect(x - 4, y - 4, 8, 8);
  }
}

/** What doesn't change. */
function bakeMini(arena: StrikeArena): HTMLCanvasElement {
  const { H, minX, minZ, sites, W, world, zones } = arena;
  const canvas = Object.assign(document.createElement('canvas'), { width: W * cell, height: H * cell });
  const context = canvas.getContext('2d');
  if (!context) return canvas;
  for (let z = 0; z < H; z++) {
    for (let x = 0; x < W; x++) {
      const at = { x: minX + x, y: 0, z: minZ + z };
      const isWall = world.solid3(at.x, 1, at.z);
      // A column with neither wall nor floor is left transparent, and the disc shows through.
      if (!isWall && !world.solid3(at.x, 0, at.z)) continue;
      if (isWall) context.fillStyle = '#8a8f9e';
      else if (sites.some(site => isIn(site, at, 0))) context.fillStyle = '#6a5a2a';
      else if (isIn(zones.atk, at, 0)) context.fillStyle = '#5a3a2a';
      else context.fillStyle = isIn(zones.def, at, 0) ? '#2a3a5a' : '#3a404c';
      context.fillRect(x * cell, z * cell, cell, cell);
    }
  }
  context.font = 'bold 14px Silkscreen';
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillStyle = '#ffcc33';
  for (const { center, name } of sites) {
    // The half moves the name from the cell's corner to its middle, matching the half cell taken
    // off in draw.
    context.fillText(name, (center.x - minX + 0.5) * cell, (center.z - minZ + 0.5) * cell);
  }
  return canvas;
}
