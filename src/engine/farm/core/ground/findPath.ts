// The way from one point to another over a grid: plain rules, no farm of their own.
import { distance, lengthOf, type Point } from '../math';

export type Walkable = (x: number, z: number) => boolean;

export interface PathOptions {
  /** The size of a cell. */
  cellSize?: number;
  /** The largest number of cells. */
  mostCells?: number;
  /** The largest number of cells that are looked at. */
  mostSteps?: number;
  /** How dear it is to enter the cell at a point; 1 when absent. */
  cost?: (x: number, z: number) => number;
}

/** The land around both ends that a way may use. */
const margin = 6;
/** How many cells around a goal that nobody can stand on are tried in its place. */
const goalRings = 7;
const sightStep = 0.25;
const farAway = 1e9;

const neighbours: readonly (readonly [di: number, dj: number])[] = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
];

/** What is known of a cell's ground. */
const ground = { unknown: 0, blocked: 1, walkable: 2 } as const;

/** The grid of the search that is going on. Searches never overlap, so all use the same memory. */
const grid = { x: 0, z: 0, cellSize: 0, columns: 0, rows: 0 };
let known = new Uint8Array(0);
let costs = new Float64Array(0);
let cameFrom = new Int32Array(0);
/** Cells that became cheaper since they were last looked at. */
let fresh = new Uint8Array(0);

/** The cells to look at next: a heap by their estimates. */
const heapCells: number[] = [];
const heapEstimates: number[] = [];
let heapSize = 0;

/** The points to walk to, one after the other, or null when there is no way. */
export function findPath(
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  walkable: Walkable,
  { cellSize = 0.5, mostCells = 30_000, mostSteps = 15_000, cost }: PathOptions = {},
): Point[] | null {
  if (!layGrid(x0, z0, x1, z1, cellSize, mostCells)) return null;
  const start = cellAt(x0, z0);
  const goal = standableNear(cellAt(x1, z1), start, walkable);
  if (goal === null || !search(start, goal, walkable, mostSteps, cost)) return null;
  const path = pathTo(goal, start);
  return cost ? dropStraightCells(path).map(pointOf) : smoothBySight({ x: x0, z: z0 }, path.map(pointOf), walkable);
}

/** Whether all points between two others are walkable; the two themselves aren't asked. */
export function hasLineOfSight(a: Readonly<Point>, b: Readonly<Point>, walkable: Walkable): boolean {
  const steps = Math.ceil(distance(a, b) / sightStep);
  for (let step = 1; step < steps; step++) {
    const part = step / steps;
    if (!walkable(a.x + (b.x - a.x) * part, a.z + (b.z - a.z) * part)) return false;
  }
  return true;
}

/** False when the grid would have too many cells. */
function layGrid(x0: number, z0: number, x1: number, z1: number, cellSize: number, mostCells: number): boolean {
  grid.x = Math.min(x0, x1) - margin;
  grid.z = Math.min(z0, z1) - margin;
  grid.cellSize = cellSize;
  grid.columns = Math.ceil((Math.abs(x1 - x0) + 2 * margin) / cellSize) + 1;
  grid.rows = Math.ceil((Math.abs(z1 - z0) + 2 * margin) / cellSize) + 1;
  const size = grid.columns * grid.rows;
  // Turned around, so that a point that is no number finds no way either.
  if (!(size <= mostCells)) return false;
  if (known.length < size) {
    known = new Uint8Array(size);
    fresh = new Uint8Array(size);
    costs = new Float64Array(size);
    cameFrom = new Int32Array(size);
  }
  known.fill(ground.unknown, 0, size);
  fresh.fill(0, 0, size);
  costs.fill(farAway, 0, size);
  return true;
}

function cellAt(x: number, z: number): number {
  return Math.round((z - grid.z) / grid.cellSize) * grid.columns + Math.round((x - grid.x) / grid.cellSize);
}

function cellX(cell: number): number {
  return grid.x + (cell % grid.columns) * grid.cellSize;
}

function cellZ(cell: number): number {
  return grid.z + Math.floor(cell / grid.columns) * grid.cellSize;
}

function isWalkable(column: number, row: number, walkable: Walkable): boolean {
  if (column < 0 || row < 0 || column >= grid.columns || row >= grid.rows) return false;
  const cell = row * grid.columns + column;
  if (known[cell] === ground.unknown) {
    const isFree = walkable(grid.x + column * grid.cellSize, grid.z + row * grid.cellSize);
    known[cell] = isFree ? ground.walkable : ground.blocked;
  }
  return known[cell] === ground.walkable;
}

/** The goal itself, or the cell around it that one can stand on and that lies nearest to the start. */
function standableNear(goal: number, start: number, walkable: Walkable): number | null {
  const column = goal % grid.columns;
  const row = Math.floor(goal / grid.columns);
  if (isWalkable(column, row, walkable)) return goal;
  let nearest: number | null = null;
  let least = Number.POSITIVE_INFINITY;
  const consider = (i: number, j: number): void => {
    if (!isWalkable(i, j, walkable)) return;
    const away = cellsBetween(j * grid.columns + i, start);
    if (away >= least) return;
    least = away;
    nearest = j * grid.columns + i;
  };
  for (let ring = 1; ring <= goalRings && nearest === null; ring++) {
    for (let along = -ring; along <= ring; along++) {
      consider(column + along, row - ring);
      consider(column + along, row + ring);
      consider(column - ring, row + along);
      consider(column + ring, row + along);
    }
  }
  return nearest;
}

function cellsBetween(a: number, b: number): number {
  const { columns } = grid;
  return lengthOf((a % columns) - (b % columns), Math.floor(a / columns) - Math.floor(b / columns));
}

/** Fills `cameFrom` from the start on; true when the goal was reached. */
function search(
  start: number,
  goal: number,
  walkable: Walkable,
  mostSteps: number,
  cost: PathOptions['cost'],
): boolean {
  const { columns } = grid;
  heapSize = 0;
  costs[start] = 0;
  put(start, 0);
  for (let taken = 0; taken < mostSteps && heapSize > 0; taken++) {
    const cell = take();
    if (cell === goal) return true;
    if (!fresh[cell]) continue;
    fresh[cell] = 0;
    const column = cell % columns;
    const row = (cell - column) / columns;
    for (const [di, dj] of neighbours) {
      if (!isWalkable(column + di, row + dj, walkable)) continue;
      const isDiagonal = di !== 0 && dj !== 0;
      // Nobody cuts corners.
      if (isDiagonal && !(isWalkable(column + di, row, walkable) && isWalkable(column, row + dj, walkable))) continue;
      const next = cell + dj * columns + di;
      const factor = cost ? cost(cellX(next), cellZ(next)) : 1;
      const total = (costs[cell] ?? 0) + (isDiagonal ? Math.SQRT2 : 1) * factor;
      if (total >= (costs[next] ?? 0)) continue;
      costs[next] = total;
      cameFrom[next] = cell;
      put(next, total + cellsBetween(next, goal));
    }
  }
  return false;
}

function put(cell: number, estimate: number): void {
  fresh[cell] = 1;
  let place = heapSize++;
  while (place > 0) {
    const parent = (place - 1) >> 1;
    const above = heapEstimates[parent] ?? 0;
    if (above <= estimate) break;
    heapEstimates[place] = above;
    heapCells[place] = heapCells[parent] ?? 0;
    place = parent;
  }
  heapEstimates[place] = estimate;
  heapCells[place] = cell;
}

/** Takes the cell with the smallest estimate. */
function take(): number {
  const first = heapCells[0] ?? 0;
  heapSize--;
  const estimate = heapEstimates[heapSize] ?? 0;
  const cell = heapCells[heapSize] ?? 0;
  let place = 0;
  for (;;) {
    let child = 2 * place + 1;
    if (child >= heapSize) break;
    if (child + 1 < heapSize && (heapEstimates[child + 1] ?? 0) < (heapEstimates[child] ?? 0)) child++;
    const below = heapEstimates[child] ?? 0;
    if (below >= estimate) break;
    heapEstimates[place] = below;
    heapCells[place] = heapCells[child] ?? 0;
    place = child;
  }
  heapEstimates[place] = estimate;
  heapCells[place] = cell;
  return first;
}

function pathTo(goal: number, start: number): number[] {
  const path: number[] = [];
  for (let cell = goal; cell !== start; cell = cameFrom[cell] ?? start) path.push(cell);
  return path.reverse();
}

function pointOf(cell: number): Point {
  return { x: cellX(cell), z: cellZ(cell) };
}

/** Leaves only the ends and the cells at which the way turns. */
function dropStraightCells(path: readonly number[]): number[] {
  return path.filter((cell, index) => {
    const before = path[index - 1];
    const after = path[index + 1];
    return before === undefined || after === undefined || cell - before !== after - cell;
  });
}

/** Leaves only the points that one has to walk to, each in sight of the one before it. */
function smoothBySight(start: Readonly<Point>, path: readonly Point[], walkable: Walkable): Point[] {
  let last = start;
  return path.filter((point, index) => {
    const after = path[index + 1];
    if (after && hasLineOfSight(last, after, walkable)) return false;
    last = point;
    return true;
  });
}
