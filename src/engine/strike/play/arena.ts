// The map of a match: where who begins, what breaks, where one can walk, and what stands in the way of bodies and looks.
import type { RandomSource } from '../../base/chance';
import { CellSearch } from '../../gamekit/cellSearch';
import type { BlockWorld } from '../../level/blockWorld';
import type { EntityDef } from '../../level/definition';
import { roundCell } from '../../level/views';
import { type Box, distanceOf, type Point, rayBoxEntry, wayTo } from './space';
import { type Side, strikeFloorY } from './tables';

export interface CellRect {
  readonly x0: number;
  readonly z0: number;
  readonly x1: number;
  readonly z1: number;
}

export interface StrikeSite extends CellRect {
  readonly name: string;
  readonly center: Readonly<Point>;
}

export interface StrikeBreakable extends Box {
  readonly kind: 'caixa' | 'vidro' | 'porta';
  readonly cell: readonly [x: number, z: number];
  readonly h: number;
  readonly maxHp: number;
  hp: number;
  broken: boolean;
}

/** For each block of height. */
const breakableHp = { caixa: 70, vidro: 1, porta: 140 } as const;

/** What it costs to go along a wall: one keeps away from it where one can. */
const wallToll = 0.4;

/** Bodies that only touch don't overlap. */
const edge = 0.0001;

/** Four numbers between commas, as corners in any order. */
export function parseCellRect(text: string | undefined): CellRect | undefined {
  const numbers = text?.split(',').map(Number) ?? [];
  const [xa, za, xb, zb] = numbers;
  if (!text || xa === undefined || za === undefined || xb === undefined || zb === undefined) return undefined;
  if (![xa, za, xb, zb].every(Number.isFinite)) return undefined;
  return { x0: Math.min(xa, xb), z0: Math.min(za, zb), x1: Math.max(xa, xb), z1: Math.max(za, zb) };
}

/** Whether the point lies in the cells, or nearer to them than `more`. */
export function isIn(rect: CellRect | undefined, { x, z }: Readonly<Point>, more = 0.5): boolean {
  return rect !== undefined && x >= rect.x0 - more && x <= rect.x1 + more && z >= rect.z0 - more && z <= rect.z1 + more;
}

export class StrikeArena {
  readonly spawns: Readonly<Record<Side, Point[]>> = { atk: [], def: [] };
  readonly zones: Partial<Record<Side, CellRect>> = {};
  readonly sites: readonly StrikeSite[];
  readonly breakables: StrikeBreakable[] = [];
  /** Grows when something breaks or is whole again: ways may lead elsewhere now. */
  version = 0;

  readonly minX: number;
  readonly minZ: number;
  readonly W: number;
  readonly H: number;
  /** Where the ground is free, one byte a cell. */
  private readonly walkBase: Uint8Array;
  private readonly breakAt = new Map<number, StrikeBreakable>();
  readonly search: CellSearch;
  /** The things of the level that only mark something, by their order in it. */
  readonly own = new Set<number>();

  constructor(
    readonly world: Pick<BlockWorld, 'solid3' | 'floorBelow' | 'bounds'>,
    things: readonly EntityDef[],
  ) {
    const { maxX, maxZ, minX, minZ } = world.bounds;
    this.minX = minX;
    this.minZ = minZ;
    this.W = maxX - minX + 1;
    this.H = maxZ - minZ + 1;
    this.walkBase = new Uint8Array(this.W * this.H);
    for (let z = minZ; z <= maxZ; z++) {
      for (let x = minX; x <= maxX; x++) {
        const isFree = world.solid3(x, 0, z) && !world.solid3(x, 1, z) && !world.solid3(x, 2, z);
        this.walkBase[this.idx(x, z)] = isFree ? 1 : 0;
      }
    }
    const sites: StrikeSite[] = [];
    for (const [i, thing] of things.entries()) if (this.read(thing, sites)) this.own.add(i);
    this.sites = sites.sort((a, b) => a.name.localeCompare(b.name));
    this.search = new CellSearch({
      W: this.W,
      H: this.H,
      isFree: cell => this.isFree(cell),
      toll: cell => (this.nearWall(minX + (cell % this.W), minZ + Math.floor(cell / this.W)) ? wallToll : 0),
    });
  }

  /** Whether the thing marks something of the arena. */
  private read({ pos: [x, , z], tag = '', type }: EntityDef, sites: StrikeSite[]): boolean {
    if (type !== 'thing') return false;
    const [word, name = '', argument] = tag.split(':');
    const side: Side = name === 'def' ? 'def' : 'atk';
    if (word === 'spawn') this.spawns[side].push({ x, y: strikeFloorY, z });
    else if (word === 'zona') this.zones[side] = parseCellRect(argument);
    else if (word === 'site') {
      const rect = parseCellRect(argument) ?? { x0: x - 4, z0: z - 4, x1: x + 4, z1: z + 4 };
      const center = { x: (rect.x0 + rect.x1) / 2, y: strikeFloorY, z: (rect.z0 + rect.z1) / 2 };
      sites.push({ ...rect, name: name || 'A', center });
    } else if (word === 'quebra') this.addBreakable(name, roundCell(x), roundCell(z), Number(argument));
    else return false;
    return true;
  }

  /** A kind that nobody knows is a crate. */
  addBreakable(kind: string, x: number, z: number, height: number): void {
    const known = kind === 'vidro' || kind === 'porta' ? kind : 'caixa';
    const h = Number.isFinite(height) ? Math.max(1, Math.floor(height)) : 1;
    const maxHp = breakableHp[known] * h;
    const breakable: StrikeBreakable = {
      kind: known,
      cell: [x, z],
      h,
      min: { x: x - 0.5, y: strikeFloorY, z: z - 0.5 },
      max: { x: x + 0.5, y: strikeFloorY + h, z: z + 0.5 },
      hp: maxHp,
      maxHp,
      broken: false,
    };
    this.breakables.push(breakable);
    this.breakAt.set(this.idx(x, z), breakable);
  }

  /** Whether that broke it. */
  damage(breakable: StrikeBreakable, amount: number): boolean {
    if (breakable.broken) return false;
    breakable.hp -= amount;
    if (breakable.hp > 0) return false;
    breakable.broken = true;
    this.version += 1;
    return true;
  }

  resetBreakables(): void {
    if (this.breakables.some(({ broken }) => broken)) this.version += 1;
    for (const breakable of this.breakables) {
      breakable.broken = false;
      breakable.hp = breakable.maxHp;
    }
  }

  // Cells.

  idx(x: number, z: number): number {
    return (z - this.minZ) * this.W + (x - this.minX);
  }

  inGrid(x: number, z: number): boolean {
    return x >= this.minX && z >= this.minZ && x < this.minX + this.W && z < this.minZ + this.H;
  }

  walkable(x: number, z: number): boolean {
    return this.inGrid(x, z) && this.isFree(this.idx(x, z));
  }

  private isFree(cell: number): boolean {
    return this.walkBase[cell] === 1 && this.breakAt.get(cell)?.broken !== false;
  }

  nearWall(x: number, z: number): boolean {
    return !(this.walkable(x + 1, z) && this.walkable(x - 1, z) && this.walkable(x, z + 1) && this.walkable(x, z - 1));
  }

  /** A place in the cells where one can stand, away from walls; else their middle. */
  randomIn({ x0, x1, z0, z1 }: CellRect, random: RandomSource): Point {
    for (let i = 0; i < 60; i++) {
      const x = Math.round(x0 + random() * (x1 - x0));
      const z = Math.round(z0 + random() * (z1 - z0));
      if (this.walkable(x, z) && !this.nearWall(x, z)) return { x, y: strikeFloorY, z };
    }
    return { x: (x0 + x1) / 2, y: strikeFloorY, z: (z0 + z1) / 2 };
  }

  siteAt(point: Readonly<Point>): StrikeSite | undefined {
    return this.sites.find(site => isIn(site, point));
  }

  inZone(side: Side, point: Readonly<Point>): boolean {
    return isIn(this.zones[side], point);
  }

  // Bodies.

  /** Whether a body with its feet there touches anything. */
  boxHits(x: number, y: number, z: number, hw: number, h: number): boolean {
    const lastX = roundCell(x + hw - edge);
    const lastY = roundCell(y + h - edge);
    const lastZ = roundCell(z + hw - edge);
    for (let cellX = roundCell(x - hw + edge); cellX <= lastX; cellX++) {
      for (let cellY = roundCell(y + edge); cellY <= lastY; cellY++) {
        for (let cellZ = roundCell(z - hw + edge); cellZ <= lastZ; cellZ++) {
          if (this.world.solid3(cellX, cellY, cellZ)) return true;
        }
      }
    }
    for (const { broken, max, min } of this.breakables) {
      if (broken || x + hw <= min.x || x - hw >= max.x || z + hw <= min.z || z - hw >= max.z) continue;
      if (y + h > min.y && y < max.y) return true;
    }
    return false;
  }

  /** The highest floor below a body's corners and middle. */
  groundUnder(x: number, y: number, z: number, hw: number): number | undefined {
    let ground: number | undefined;
    const take = (height: number | undefined): void => {
      if (height !== undefined && height <= y + 0.01) ground = Math.max(height, ground ?? height);
    };
    // The middle of the highest cell that may carry it lies half a block lower than its top.
    const from = y + 0.01 - 0.5 + edge;
    for (const [dx, dz] of corners) {
      take(this.world.floorBelow(roundCell(x + dx * hw), roundCell(z + dz * hw), from));
    }
    for (const { broken, max, min } of this.breakables) {
      if (broken || x + hw <= min.x || x - hw >= max.x || z + hw <= min.z || z - hw >= max.z) continue;
      take(max.y);
    }
    return ground;
  }

  /** Whether a flying thing is stopped there. */
  solidAt({ x, y, z }: Readonly<Point>): boolean {
    if (this.world.solid3(roundCell(x), roundCell(y), roundCell(z))) return true;
    return this.breakables.some(({ broken, max, min }) => {
      return !broken && x > min.x && x < max.x && y > min.y && y < max.y && z > min.z && z < max.z;
    });
  }

  // Rays.

  /** How far the ray goes before it meets a block, at most `maxDist`. */
  rayWorld(origin: Readonly<Point>, dir: Readonly<Point>, maxDist: number): number {
    let x = roundCell(origin.x);
    let y = roundCell(origin.y);
    let z = roundCell(origin.z);
    if (this.world.solid3(x, y, z)) return 0;
    const [stepX, stepY, stepZ] = [Math.sign(dir.x), Math.sign(dir.y), Math.sign(dir.z)];
    let nextX = firstBorder(origin.x, x, dir.x);
    let nextY = firstBorder(origin.y, y, dir.y);
    let nextZ = firstBorder(origin.z, z, dir.z);
    const [acrossX, acrossY, acrossZ] = [1 / Math.abs(dir.x), 1 / Math.abs(dir.y), 1 / Math.abs(dir.z)];
    for (let i = 0; i < 400; i++) {
      const distance = Math.min(nextX, nextY, nextZ);
      if (distance > maxDist) return maxDist;
      if (distance === nextX) {
        x += stepX;
        nextX += acrossX;
      } else if (distance === nextY) {
        y += stepY;
        nextY += acrossY;
      } else {
        z += stepZ;
        nextZ += acrossZ;
      }
      if (this.world.solid3(x, y, z)) return distance;
    }
    return maxDist;
  }

  /** The nearest thing that stands in the ray's way and could break. */
  rayBreak(
    origin: Readonly<Point>,
    dir: Readonly<Point>,
    maxDist: number,
    skipGlass = false,
  ): { readonly t: number; readonly b: StrikeBreakable } | undefined {
    let nearest: { t: number; b: StrikeBreakable } | undefined;
    for (const b of this.breakables) {
      if (b.broken || (skipGlass && b.kind === 'vidro')) continue;
      const t = rayBoxEntry(origin, dir, b);
      if (t !== undefined && t <= maxDist && t < (nearest?.t ?? Number.POSITIVE_INFINITY)) nearest = { t, b };
    }
    return nearest;
  }

  /** Whether one point can be seen from the other. Glass hides nothing. */
  see(a: Readonly<Point>, b: Readonly<Point>): boolean {
    const distance = distanceOf(a, b);
    if (distance < 0.001) return true;
    const dir = wayTo(a, b);
    const free = distance - 0.05;
    return this.rayWorld(a, dir, distance) >= free && !this.rayBreak(a, dir, free, true);
  }
}

const corners = [
  [0, 0],
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
] as const;

/** How far it is to the border of the first cell. */
function firstBorder(at: number, cell: number, dir: number): number {
  return dir === 0 ? Number.POSITIVE_INFINITY : (cell + 0.5 * Math.sign(dir) - at) / dir;
}
