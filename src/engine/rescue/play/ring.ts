// The place where the rescue happens: a picture of cells, whose sides may meet, so that one can run round it.
import type { BlockCell } from '../../level/blockWorld';
import { roundCell } from '../../level/views';

/** `shelf` carries from above only; `hazard` kills. */
export type Tile = 'solid' | 'shelf' | 'hazard';

/** Of blocks one behind the other, the first in this order counts. */
const strength: readonly Tile[] = ['solid', 'hazard', 'shelf'];

function tileOf(type: string): Tile | undefined {
  if (type === 'water') return undefined;
  if (type === 'wood') return 'shelf';
  return type === 'spikes' || type === 'fire' ? 'hazard' : 'solid';
}

/** More than any level is high. */
const rows = 4096;

export class Ring {
  /** The first column, and how many there are. */
  readonly x0: number;
  readonly width: number;
  /** The height of the floor, and of the sky. */
  readonly lo: number;
  readonly hi: number;
  private readonly tiles = new Map<number, Tile>();

  constructor(
    blocks: readonly BlockCell[],
    { viewH, width, wrap }: { readonly viewH: number; readonly width: number; readonly wrap: boolean },
  ) {
    const seen = blocks.filter(({ hidden, z }) => !hidden && Math.abs(z) <= 1);
    this.wraps = wrap;
    const [firstX, lastX] = rangeOf(
      seen.map(({ x }) => x),
      20,
    );
    const [firstY, lastY] = rangeOf(
      seen.map(({ y }) => y),
      0,
    );
    this.x0 = firstX;
    this.width = width > 0 ? width : lastX - firstX + 1;
    this.lo = firstY - 0.5;
    this.hi = Math.max(lastY + 3.5, this.lo + viewH);
    for (const { type, x, y } of seen) {
      const tile = tileOf(type);
      const key = keyOf(x, y);
      const known = this.tiles.get(key);
      if (tile && (!known || strength.indexOf(tile) < strength.indexOf(known))) this.tiles.set(key, tile);
    }
  }

  /** One side leads to the other. */
  readonly wraps: boolean;

  /** The same place within the first round. */
  wx(x: number): number {
    return this.wraps ? this.x0 + mod(x - this.x0, this.width) : x;
  }

  cell(x: number, y: number): Tile | undefined {
    return this.tiles.get(keyOf(this.wx(x), y));
  }

  /** How far it is from b to a, the shorter way round. */
  dx(a: number, b: number): number {
    const way = a - b;
    return this.wraps ? way - this.width * Math.round(way / this.width) : way;
  }

  /** The same place in that round which is nearest to `to`. */
  near(x: number, to: number): number {
    return this.wraps ? x + this.width * Math.round((to - x) / this.width) : x;
  }
}

function keyOf(x: number, y: number): number {
  return x * rows + y;
}

function mod(value: number, by: number): number {
  return ((value % by) + by) % by;
}

function rangeOf(values: readonly number[], usualLast: number): readonly [first: number, last: number] {
  if (values.length === 0) return [0, usualLast];
  return [values.reduce((a, b) => Math.min(a, b)), values.reduce((a, b) => Math.max(a, b))];
}

/** A body that runs, jumps and falls in the picture. `x` is its middle, `y` its feet. */
export interface RescueBody {
  x: number;
  y: number;
  vx: number;
  vy: number;
  readonly hw: number;
  readonly h: number;
  grounded: boolean;
  /** Seconds for which shelves let it through. */
  drop: number;
}

/** Bodies never touch exactly. */
const gap = 0.0001;

export function newBody(x: number, y: number, hw: number, h: number): RescueBody {
  return { x, y, vx: 0, vy: 0, hw, h, grounded: false, drop: 0 };
}

export function placeBody(body: RescueBody, x: number, y: number): void {
  body.x = x;
  body.y = y;
  body.vx = body.vy = body.drop = 0;
}

/** Whether something stopped it sideways. */
export function moveBody(ring: Ring, body: RescueBody, dt: number, onShelves = true): boolean {
  const isBlocked = moveAside(ring, body, dt);
  body.drop = Math.max(0, body.drop - dt);
  body.grounded = false;
  const before = body.y;
  body.y += body.vy * dt;
  if (body.vy <= 0) fall(ring, body, before, onShelves);
  else rise(ring, body, before);
  return isBlocked;
}

function moveAside(ring: Ring, body: RescueBody, dt: number): boolean {
  if (body.vx === 0) return false;
  const side = Math.sign(body.vx);
  body.x += body.vx * dt;
  let isBlocked = false;
  const column = roundCell(body.x + side * body.hw);
  for (let row = roundCell(body.y + gap); row <= roundCell(body.y + body.h - gap); row++) {
    if (ring.cell(column, row) !== 'solid') continue;
    body.x = column - side * (0.5 + body.hw + gap);
    isBlocked = true;
    break;
  }
  if (ring.wraps) return isBlocked;
  const inside = Math.min(ring.x0 + ring.width - 0.5 - body.hw, Math.max(ring.x0 - 0.5 + body.hw, body.x));
  if (inside === body.x) return isBlocked;
  body.x = inside;
  return true;
}

function fall(ring: Ring, body: RescueBody, before: number, onShelves: boolean): void {
  for (let row = Math.floor(before - 0.5 + gap); row >= Math.ceil(body.y - 0.5 - gap); row--) {
    for (let column = firstColumn(body); column <= lastColumn(body); column++) {
      const tile = ring.cell(column, row);
      if (tile !== 'solid' && !(tile === 'shelf' && onShelves && body.drop === 0)) continue;
      body.y = row + 0.5;
      body.vy = 0;
      body.grounded = true;
      return;
    }
  }
}

function rise(ring: Ring, body: RescueBody, before: number): void {
  const last = Math.floor(body.y + body.h + 0.5 + gap);
  for (let row = Math.ceil(before + body.h + 0.5 - gap); row <= last; row++) {
    for (let column = firstColumn(body); column <= lastColumn(body); column++) {
      if (ring.cell(column, row) !== 'solid') continue;
      body.y = row - 0.5 - body.h;
      body.vy = 0;
      return;
    }
  }
}

function firstColumn({ hw, x }: RescueBody): number {
  return roundCell(x - hw + gap);
}

function lastColumn({ hw, x }: RescueBody): number {
  return roundCell(x + hw - gap);
}

/** Nothing but shelves carries it. */
export function isOnShelf(ring: Ring, body: RescueBody): boolean {
  if (!body.grounded) return false;
  const row = Math.round(body.y - 0.5);
  for (let column = firstColumn(body); column <= lastColumn(body); column++) {
    if (ring.cell(column, row) === 'solid') return false;
  }
  return true;
}

/** Lets it fall through the shelf below. */
export function dropThrough(body: RescueBody): void {
  body.drop = 0.22;
  body.y -= 0.02;
  body.grounded = false;
}

type Box = Pick<RescueBody, 'x' | 'y' | 'hw' | 'h'>;

/** Whether they overlap by more than the margin; with a negative one it is enough to be near. */
export function isTouching(ring: Ring, a: Box, b: Box, margin = 0): boolean {
  return Math.abs(ring.dx(a.x, b.x)) < a.hw + b.hw - margin && a.y < b.y + b.h - margin && b.y < a.y + a.h - margin;
}
