// The map as seen from above: what each cell of the level is, and what can be seen and reached from where.
import type { BlockWorld } from '../../level/blockWorld';
import type { EntityDef, LevelDef } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { rpgGroundColors, rpgPropSprites } from '../data/tables';
import type { Spot } from '../play/unit';
import { PathSearch } from './pathSearch';

/** What a cell is. */
export const cellKind = { void: 0, floor: 1, water: 2, prop: 3, wall: 4 } as const;

const colors = { wall: '#2a2228', water: '#2a4a7a', prop: '#1e3a20', floor: '#3e6a30', void: '#000000' } as const;

/** Blocks at these heights are walls. */
const wallHeights = [1, 2, 3] as const;

/** A rock of this size stands in the way. */
const largeRock = 1.2;

/** How far apart the points are at which a line is tested. */
const sightStep = 0.35;

/** Half of what a figure needs to get by. */
export const bodyWidth = 0.3;

/** How far around a place another one is looked for. */
const nearReach = 11;

export class WorldGrid {
  readonly world: BlockWorld;
  /** Its width along x, its depth along z, and the world's place of its first cell. */
  readonly W: number;
  readonly H: number;
  readonly x0: number;
  readonly z0: number;
  /** Row by row. */
  readonly cells: Uint8Array;
  /** As #rrggbb, for the small map. */
  readonly colors: string[];
  /** The cells on which something large stands. */
  readonly props = new Set<number>();
  /** Grows whenever the ground changes. */
  version = 0;

  private readonly search: PathSearch;

  constructor(world: BlockWorld, { entities }: Pick<LevelDef, 'entities'>) {
    this.world = world;
    const { maxX, maxZ, minX, minZ } = world.bounds;
    this.x0 = minX;
    this.z0 = minZ;
    this.W = maxX - minX + 1;
    this.H = maxZ - minZ + 1;
    this.cells = new Uint8Array(this.W * this.H);
    this.colors = Array.from(this.cells, () => colors.void);
    for (const entity of entities) {
      const cell = isLarge(entity) ? this.idx(entity.pos[0], entity.pos[2]) : -1;
      if (cell >= 0) this.props.add(cell);
    }
    this.search = new PathSearch(this);
    this.rebuild();
  }

  /** After blocks have come or gone. */
  rebuild(): void {
    this.version++;
    for (let cell = 0; cell < this.cells.length; cell++) this.readCell(cell);
  }

  /** The cell of a place; −1 outside the map. */
  idx(x: number, z: number): number {
    const column = Math.round(x) - this.x0;
    const row = Math.round(z) - this.z0;
    return column < 0 || row < 0 || column >= this.W || row >= this.H ? -1 : column + row * this.W;
  }

  cell(x: number, z: number): number {
    return this.cells[this.idx(x, z)] ?? cellKind.void;
  }

  walkable(x: number, z: number): boolean {
    return this.cell(x, z) === cellKind.floor;
  }

  /** Whether a figure of this half width can stand there. */
  fits(x: number, z: number, half = bodyWidth): boolean {
    return (
      this.walkable(x - half, z - half) &&
      this.walkable(x + half, z - half) &&
      this.walkable(x - half, z + half) &&
      this.walkable(x + half, z + half)
    );
  }

  /** Water and things on the ground let shots pass. */
  blocksShot(x: number, z: number): boolean {
    const kind = this.cell(x, z);
    return kind === cellKind.wall || kind === cellKind.void;
  }

  /** Whether the straight line is free, for a shot, or for a figure who walks along it. */
  los(x0: number, z0: number, x1: number, z1: number, shot = false): boolean {
    if (shot) return this.isOpen(x0, z0, x1, z1);
    const steps = Math.ceil(Math.hypot(x1 - x0, z1 - z0) / sightStep);
    for (let step = 1; step < steps; step++) {
      const x = x0 + ((x1 - x0) * step) / steps;
      const z = z0 + ((z1 - z0) * step) / steps;
      if (!this.fits(x, z)) return false;
    }
    return true;
  }

  /** By each cell between the two: whoever aims past a corner that his arrow hits would shoot at it for good. */
  private isOpen(x0: number, z0: number, x1: number, z1: number): boolean {
    let [column, row] = [Math.round(x0), Math.round(z0)];
    const [lastColumn, lastRow] = [Math.round(x1), Math.round(z1)];
    const [dx, dz] = [x1 - x0, z1 - z0];
    const [right, down] = [Math.sign(dx), Math.sign(dz)];
    for (let left = Math.abs(lastColumn - column) + Math.abs(lastRow - row); left > 1; left--) {
      // Which of the cell's edges the line reaches first.
      const toSide = column === lastColumn ? Infinity : (column + right / 2 - x0) / dx;
      const toEnd = row === lastRow ? Infinity : (row + down / 2 - z0) / dz;
      if (toSide < toEnd) column += right;
      else row += down;
      if (this.blocksShot(column, row)) return false;
    }
    return true;
  }

  /**
   * The place itself where one can stand on it, else the middle of the nearest cell where one can: a figure that is set
   * down with one side in a wall never gets away from there.
   */
  nearestWalkable(x: number, z: number): Spot {
    if (this.fits(x, z)) return { x, z };
    const [column, row] = [Math.round(x), Math.round(z)];
    if (this.walkable(column, row)) return { x: column, z: row };
    for (let ring = 1; ring <= nearReach; ring++) {
      for (let dz = -ring; dz <= ring; dz++) {
        for (let dx = -ring; dx <= ring; dx++) {
          if (Math.max(Math.abs(dx), Math.abs(dz)) !== ring) continue;
          if (this.walkable(column + dx, row + dz)) return { x: column + dx, z: row + dz };
        }
      }
    }
    return { x, z };
  }

  /**
   * The points to walk to, one after the other. The last is the goal, also where that lies inside something; where no way
   * leads there, it is the nearest place that can be reached. Null when there is nowhere to go.
   */
  path(x0: number, z0: number, x1: number, z1: number, mostSteps = 2000): Spot[] | null {
    return this.search.find(x0, z0, x1, z1, mostSteps);
  }

  private readCell(cell: number): void {
    const x = this.x0 + (cell % this.W);
    const z = this.z0 + Math.floor(cell / this.W);
    const { world } = this;
    const floor = world.get(x, 0, z);
    let kind: keyof typeof cellKind = 'void';
    if (wallHeights.some(y => world.solid3(x, y, z))) kind = 'wall';
    else if (floor?.type === 'water') kind = 'water';
    else if (floor && world.isSolid(floor)) kind = this.props.has(cell) ? 'prop' : 'floor';
    this.cells[cell] = cellKind[kind];
    this.colors[cell] = (kind === 'floor' && rpgGroundColors[floor?.skin ?? '']) || colors[kind];
  }
}

/** Nobody walks through a tree, a large rock, or a picture of something solid. Tags with a colon mean something else. */
function isLarge(entity: EntityDef): boolean {
  if (entity.type !== 'deco' || entity.tag?.includes(':')) return false;
  const kind = textOf(entity, 'kind');
  if (kind === 'rock') return numberOf(entity, 'scale', 1) >= largeRock;
  return kind === 'tree' || (kind === 'sprite' && rpgPropSprites.has(textOf(entity, 'key')));
}
