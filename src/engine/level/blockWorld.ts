// The blocks of the loaded level, and every question that bodies, hazards and floors ask of them.
import type { BlockDef, ColorPower, LevelDef, Vec3, View } from './definition';
import { alongAxis, cellKey, columnKey, depthAxis, roundCell, wrapView } from './views';

/** One occupied cell. All indexes share the record, so a cell hidden in one is hidden in all. */
export interface BlockCell {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly type: string;
  readonly color?: ColorPower;
  readonly group?: string;
  hidden: boolean;
  skin?: string;
}

export interface ColorState {
  activeColor: ColorPower | undefined;
}

export interface WorldBounds {
  readonly minX: number;
  readonly maxX: number;
  readonly minY: number;
  readonly maxY: number;
  readonly minZ: number;
  readonly maxZ: number;
}

const terrainTypes: ReadonlySet<string> = new Set(['grass', 'stone', 'snow', 'ash']);
const leavesGroundOpen: ReadonlySet<string> = new Set(['spikes', 'fire', 'color', 'gate', 'water']);
const noCells: readonly BlockCell[] = [];

/** A box whose edge lies on a cell's border does not touch that cell. */
const edge = 0.0001;

/** How far a box must reach into a hazard: sideways, from below and from above. */
const hazardEdge = { side: 0.12, bottom: 0.05, top: 0.45 };

export class BlockWorld {
  readonly def: LevelDef;
  readonly byCell: ReadonlyMap<string, BlockCell>;
  readonly blocks: readonly BlockCell[];
  readonly state: ColorState = { activeColor: undefined };
  readonly bounds: WorldBounds;

  // The same cells and columns by number: bodies ask many times in each step, and a text key made for each question
  // would be garbage. A number outside the bounds may meet a foreign cell, so what is found is compared with what
  // was asked for.
  private readonly cellsByNumber = new Map<number, BlockCell>();
  private readonly columnsByNumber: readonly Map<number, BlockCell[]>[];
  private readonly sizeY: number;
  private readonly sizeZ: number;

  constructor(def: LevelDef) {
    this.def = def;
    this.byCell = fillCells(def.blocks);
    this.blocks = [...this.byCell.values()];
    this.bounds = computeBounds(this.blocks);
    this.sizeY = this.bounds.maxY - this.bounds.minY + 1;
    this.sizeZ = this.bounds.maxZ - this.bounds.minZ + 1;
    for (const cell of this.blocks) this.cellsByNumber.set(this.cellNumber(cell.x, cell.y, cell.z), cell);
    this.columnsByNumber = [0, 1, 2, 3].map(turns => this.buildColumns(wrapView(turns)));
  }

  /** For each view, the cells that share a place on its screen, the nearest to the viewer first. Made at each call. */
  get columns(): readonly ReadonlyMap<string, readonly BlockCell[]>[] {
    return this.columnsByNumber.map((table, turns) => columnsByKey(table, wrapView(turns)));
  }

  get(x: number, y: number, z: number): BlockCell | undefined {
    const cell = this.cellsByNumber.get(this.cellNumber(x, y, z));
    return cell && cell.x === x && cell.y === y && cell.z === z ? cell : undefined;
  }

  isSolid(cell: BlockCell, state: Readonly<ColorState> = this.state): boolean {
    if (cell.hidden) return false;
    switch (cell.type) {
      case 'color':
        return cell.color !== undefined && cell.color === state.activeColor;
      case 'gate':
        return cell.color === undefined || cell.color !== state.activeColor;
      case 'spikes':
      case 'fire':
      case 'water':
        return false;
      default:
        return true;
    }
  }

  /** The cells of a view column, the nearest to the viewer first. */
  column(along: number, y: number, view: View): readonly BlockCell[] {
    const cells = this.columnsByNumber[view]?.get(this.columnNumber(along, y));
    const first = cells?.[0];
    return cells && first && first.y === y && alongAxis(first.x, first.z, view) === along ? cells : noCells;
  }

  solidAt(along: number, y: number, view: View, state: Readonly<ColorState> = this.state): boolean {
    for (const cell of this.column(along, y, view)) if (this.isSolid(cell, state)) return true;
    return false;
  }

  /** The nearest solid cell of a view column. */
  frontSolid(along: number, y: number, view: View): BlockCell | undefined {
    for (const cell of this.column(along, y, view)) if (this.isSolid(cell)) return cell;
    return undefined;
  }

  hasSolid(along: number, y: number, view: View, test: (cell: BlockCell) => boolean): boolean {
    for (const cell of this.column(along, y, view)) if (this.isSolid(cell) && test(cell)) return true;
    return false;
  }

  /** Whether a view column hurts: it holds a hazard and nothing solid. */
  hazardAt(along: number, y: number, view: View): boolean {
    if (this.solidAt(along, y, view)) return false;
    for (const cell of this.column(along, y, view)) if (isHazard(cell)) return true;
    return false;
  }

  /** Whether a box in the view's plane meets a solid column; another colour state asks "would it fit after a change". */
  boxSolid(
    along: number,
    y: number,
    halfW: number,
    halfH: number,
    view: View,
    state: Readonly<ColorState> = this.state,
  ): boolean {
    const right = roundCell(along + halfW - edge);
    const top = roundCell(y + halfH - edge);
    for (let column = roundCell(along - halfW + edge); column <= right; column++) {
      for (let row = roundCell(y - halfH + edge); row <= top; row++) {
        if (this.solidAt(column, row, view, state)) return true;
      }
    }
    return false;
  }

  /** Whether the lower part of a box in the view's plane meets a column that hurts. */
  boxHazard(along: number, y: number, halfW: number, halfH: number, view: View): boolean {
    const right = roundCell(along + halfW - hazardEdge.side);
    const top = roundCell(y + halfH - hazardEdge.top);
    for (let column = roundCell(along - halfW + hazardEdge.side); column <= right; column++) {
      for (let row = roundCell(y - halfH + hazardEdge.bottom); row <= top; row++) {
        if (this.hazardAt(column, row, view)) return true;
      }
    }
    return false;
  }

  solid3(x: number, y: number, z: number, state: Readonly<ColorState> = this.state): boolean {
    const cell = this.get(x, y, z);
    return cell !== undefined && this.isSolid(cell, state);
  }

  solidPoint(x: number, y: number, z: number): boolean {
    return this.solid3(roundCell(x), roundCell(y), roundCell(z));
  }

  hazard3(x: number, y: number, z: number): boolean {
    const cell = this.get(x, y, z);
    return cell !== undefined && isHazard(cell);
  }

  sphereSolid(x: number, y: number, z: number, r: number): boolean {
    const lastX = roundCell(x + r);
    const lastY = roundCell(y + r);
    const lastZ = roundCell(z + r);
    for (let cellX = roundCell(x - r); cellX <= lastX; cellX++) {
      for (let cellY = roundCell(y - r); cellY <= lastY; cellY++) {
        for (let cellZ = roundCell(z - r); cellZ <= lastZ; cellZ++) {
          if (!this.solid3(cellX, cellY, cellZ)) continue;
          const dx = distanceToCell(x, cellX);
          const dy = distanceToCell(y, cellY);
          const dz = distanceToCell(z, cellZ);
          if (dx * dx + dy * dy + dz * dz < r * r) return true;
        }
      }
    }
    return false;
  }

  /** The top of the first solid cell at or below a height. Mind the order: x, z, y. */
  floorBelow(x: number, z: number, y: number): number | undefined {
    for (let row = Math.floor(y); row >= this.bounds.minY - 1; row--) {
      if (this.solid3(x, row, z)) return row + 0.5;
    }
    return undefined;
  }

  /** How far a ray goes before it is inside a solid cell, at most `maxDist`. */
  raycast(
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
    maxDist: number,
    step: number = 0.1,
  ): number {
    for (let i = 0; i * step < maxDist; i++) {
      const t = i * step;
      if (this.solidPoint(x + dx * t, y + dy * t, z + dz * t)) return t;
    }
    return maxDist;
  }

  isTerrain(cell: BlockCell | undefined): boolean {
    return cell !== undefined && terrainTypes.has(cell.type);
  }

  /** Whether the cell above covers this one, hidden or not. */
  hasNeighborAbove(cell: BlockCell): boolean {
    const above = this.get(cell.x, cell.y + 1, cell.z);
    return above !== undefined && !leavesGroundOpen.has(above.type);
  }

  /** Puts a burning cell out; false when nothing burned there. */
  extinguish(x: number, y: number, z: number): boolean {
    const cell = this.get(x, y, z);
    if (cell?.type !== 'fire' || cell.hidden) return false;
    cell.hidden = true;
    return true;
  }

  /** Hides or shows a group's cells and gives those that changed. */
  setGroupHidden(group: string, hidden: boolean): BlockCell[] {
    const changed = this.blocks.filter(cell => cell.group === group && cell.hidden !== hidden);
    for (const cell of changed) cell.hidden = hidden;
    return changed;
  }

  private buildColumns(view: View): Map<number, BlockCell[]> {
    const table = new Map<number, BlockCell[]>();
    for (const cell of this.blocks) {
      const place = this.columnNumber(alongAxis(cell.x, cell.z, view), cell.y);
      const cells = table.get(place);
      if (cells) cells.push(cell);
      else table.set(place, [cell]);
    }
    for (const cells of table.values()) {
      cells.sort((a, b) => depthAxis(b.x, b.z, view) - depthAxis(a.x, a.z, view));
    }
    return table;
  }

  private cellNumber(x: number, y: number, z: number): number {
    const { minX, minY, minZ } = this.bounds;
    return ((x - minX) * this.sizeY + (y - minY)) * this.sizeZ + (z - minZ);
  }

  private columnNumber(along: number, y: number): number {
    return along * this.sizeY + (y - this.bounds.minY);
  }
}

/** So many cells take a box as large as no level needs, and a page still has the memory for them. */
const mostCells = 250_000;
const farthestCell = 10_000;

/** Applies a level's entries in their order; one that fails is left out. */
function fillCells(entries: readonly BlockDef[]): Map<string, BlockCell> {
  const cells = new Map<string, BlockCell>();
  for (const entry of entries) {
    try {
      applyDef(cells, entry);
    } catch (error) {
      console.warn('[level] bloco inválido', entry, error);
    }
  }
  return cells;
}

function applyDef(cells: Map<string, BlockCell>, entry: BlockDef): void {
  const first = entry.at ?? entry.from;
  const second = entry.at ?? entry.to ?? entry.from;
  if (!first || !second) {
    console.warn('[level] bloco sem posição', entry);
    return;
  }
  const [fromX, toX] = span(first, second, 0);
  const [fromY, toY] = span(first, second, 1);
  const [fromZ, toZ] = span(first, second, 2);
  const cellCount = (toX - fromX + 1) * (toY - fromY + 1) * (toZ - fromZ + 1);
  const isFar = [...first, ...second].some(place => Math.abs(place) > farthestCell);
  if (cellCount > mostCells || isFar) {
    console.warn('[level] bloco grande ou longe demais', entry);
    return;
  }
  for (let x = fromX; x <= toX; x++) {
    for (let y = fromY; y <= toY; y++) {
      for (let z = fromZ; z <= toZ; z++) applyCell(cells, entry, x, y, z);
    }
  }
}

function applyCell(cells: Map<string, BlockCell>, entry: BlockDef, x: number, y: number, z: number): void {
  const { type, color, group, hidden, skin } = entry;
  if (type === 'air') {
    cells.delete(cellKey(x, y, z));
    return;
  }
  if ((type === 'color' || type === 'gate') && !color) console.warn('[level] bloco colorido sem cor', entry);
  cells.set(cellKey(x, y, z), { x, y, z, type, color, group, hidden: hidden === true, skin });
}

function span(first: Vec3, second: Vec3, axis: 0 | 1 | 2): [low: number, high: number] {
  return [Math.min(first[axis], second[axis]), Math.max(first[axis], second[axis])];
}

function isHazard(cell: BlockCell): boolean {
  return !cell.hidden && (cell.type === 'spikes' || cell.type === 'fire');
}

function distanceToCell(coordinate: number, cell: number): number {
  return Math.max(Math.abs(coordinate - cell) - 0.5, 0);
}

function columnsByKey(table: ReadonlyMap<number, BlockCell[]>, view: View): Map<string, readonly BlockCell[]> {
  const columns = new Map<string, readonly BlockCell[]>();
  for (const cells of table.values()) {
    const [first] = cells;
    if (first) columns.set(columnKey(alongAxis(first.x, first.z, view), first.y), cells);
  }
  return columns;
}

function computeBounds(cells: readonly BlockCell[]): WorldBounds {
  const [first] = cells;
  if (!first) return { minX: 0, maxX: 0, minY: 0, maxY: 0, minZ: 0, maxZ: 0 };
  const bounds = { minX: first.x, maxX: first.x, minY: first.y, maxY: first.y, minZ: first.z, maxZ: first.z };
  for (const { x, y, z } of cells) {
    bounds.minX = Math.min(bounds.minX, x);
    bounds.maxX = Math.max(bounds.maxX, x);
    bounds.minY = Math.min(bounds.minY, y);
    bounds.maxY = Math.max(bounds.maxY, y);
    bounds.minZ = Math.min(bounds.minZ, z);
    bounds.maxZ = Math.max(bounds.maxZ, z);
  }
  return bounds;
}
