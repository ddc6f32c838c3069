// The way from one point to another over a grid: plain rules, no farm of their own.
import { distance, type Point } from '../math';

export type Walkable = (x: number, z: number) => boolean;

export interface PathOptions {
  /** The size of a cell. */
  cellSize?: number;
  /** The largest number of cells. */
  mostCells?: number;
  /** The largest number of cells that are looked at. */
  mostSteps?: number;
  /** The land around both ends that a way may use. */
  margin?: number;
  /** How dear it is to enter the cell at a point, from 1 on; 1 when absent. */
  cost?: (x: number, z: number) => number;
  /** Where no way leads to the goal, one that leads near it will do, however far that still is. */
  orNear?: boolean;
  /** Whether one may stop at a point in place of the goal; everywhere when absent. */
  mayStop?: Walkable;
}

/** So far around a goal that nobody can stand on is looked for another in its place. */
const goalReach = 3.5;
/** Less than half of what the thinnest thing blocks, so that nobody is sent through its corners. */
const sightStep = 0.1;
/** Who can't get there goes so many steps at the most to be one step nearer. */
const worthOfNearness = 6;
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

/**
 * The points to walk to, one after the other, each in sight of the one before; the last is the goal itself where one
 * can stand on it. Null when there is no way.
 */
export function findPath(
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  walkable: Walkable,
  {
    cellSize = 0.5,
    mostCells = 200_000,
    mostSteps = 40_000,
    margin = 6,
    cost,
    orNear = false,
    mayStop,
  }: PathOptions = {},
): Point[] | null {
  const from = { x: x0, z: z0 };
  const to = { x: x1, z: z1 };
  if (!layGrid(from, to, cellSize, mostCells, margin)) return null;
  const isFree = walkable(x1, z1);
  if (!cost && isFree && hasLineOfSight(from, to, walkable)) return [to];
  const start = cellAt(x0, z0);
  const seen = isFree ? cellInSight(to, walkable) : null;
  const goal = seen ?? standableNear(cellAt(x1, z1), start, orNear ? farAway : goalReach, walkable, mayStop);
  if (goal === null) return null;
  const end = search(start, goal, walkable, mostSteps, cost);
  if (end !== goal && !orNear) return null;
  const path = pathTo(end, start);
  if (cost) return dropStraightCells(path).map(pointOf);
  const points = path.map(pointOf);
  if (end === seen) points.push(to);
  return smoothBySight(from, points, walkable);
}

/** Whether all points between two others are walkable; the two themselves aren't asked. */
export function hasLineOfSight(
  a: Readonly<Point>,
  b: Readonly<Point>,
  walkable: Walkable,
  length = sightStep,
): boolean {
  const steps = Math.ceil(distance(a, b) / length);
  for (let step = 1; step < steps; step++) {
    const part = step / steps;
    if (!walkable(a.x + (b.x - a.x) * part, a.z + (b.z - a.z) * part)) return false;
  }
  return true;
}

/** Lays the grid so that the start is one of its points; false when it would have too many. */
function layGrid(
  from: Readonly<Point>,
  to: Readonly<Point>,
  cellSize: number,
  mostCells: number,
  margin: number,
): boolean {
  const before = (a: number, b: number): number => Math.ceil((Math.max(0, a - b) + margin) / cellSize);
  const columnsBefore = before(from.x, to.x);
  const rowsBefore = before(from.z, to.z);
  grid.x = from.x - columnsBefore * cellSize;
  grid.z = from.z - rowsBefore * cellSize;
  grid.cellSize = cellSize;
  grid.columns = columnsBefore + before(to.x, from.x) + 1;
  grid.rows = rowsBefore + before(to.z, from.z) + 1;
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

/** The nearest of the four cells around a point from which one sees it. */
function cellInSight(point: Readonly<Point>, walkable: Walkable): number | null {
  const column = Math.floor((point.x - grid.x) / grid.cellSize);
  const row = Math.floor((point.z - grid.z) / grid.cellSize);
  let nearest: number | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (const i of [column, column + 1]) {
    for (const j of [row, row + 1]) {
      if (!isWalkable(i, j, walkable)) continue;
      const cell = j * grid.columns + i;
      const away = distance(pointOf(cell), point);
      if (away >= least || !hasLineOfSight(pointOf(cell), point, walkable)) continue;
      least = away;
      nearest = cell;
    }
  }
  return nearest;
}

/** The goal itself, or of the nearest cells around it that one can stand on the best, which lies toward the start. */
function standableNear(
  goal: number,
  start: number,
  reach: number,
  walkable: Walkable,
  mayStop?: Walkable,
): number | null {
  const column = goal % grid.columns;
  const row = Math.floor(goal / grid.columns);
  if (isWalkable(column, row, walkable)) return goal;
  let nearest: number | null = null;
  let least = Number.POSITIVE_INFINITY;
  const consider = (i: number, j: number): void => {
    if (!isWalkable(i, j, walkable)) return;
    const cell = j * grid.columns + i;
    if (mayStop && !mayStop(cellX(cell), cellZ(cell))) return;
    const away = cellsBetween(cell, goal) + cellsBetween(cell, start) / 2;
    if (away >= least) return;
    least = away;
    nearest = cell;
  };
  const rings = Math.min(reach / grid.cellSize, Math.max(grid.columns, grid.rows));
  for (let ring = 1; ring <= rings && nearest === null; ring++) {
    for (let along = -ring; along <= ring; along++) {
      consider(column + along, row - ring);
      consider(column + along, row + ring);
      consider(column - ring, row + along);
      consider(column + ring, row + along);
    }
  }
  return nearest;
}

/** The shortest way over the grid, with nothing in it. */
function cellsBetween(a: number, b: number): number {
  const { columns } = grid;
  const aside = Math.abs((a % columns) - (b % columns));
  const along = Math.abs(Math.floor(a / columns) - Math.floor(b / columns));
  return Math.max(aside, along) + (Math.SQRT2 - 1) * Math.min(aside, along);
}

/** Fills `cameFrom` from the start on. Gives the goal, or without a way to it the best place on this side. */
function search(start: number, goal: number, walkable: Walkable, mostSteps: number, cost: PathOptions['cost']): number {
  const { columns } = grid;
  let best = start;
  let least = cellsBetween(start, goal);
  heapSize = 0;
  costs[start] = 0;
  put(start, 0);
  for (let taken = 0; taken < mostSteps && heapSize > 0; taken++) {
    const cell = take();
    if (cell === goal) return goal;
    if (!fresh[cell]) continue;
    fresh[cell] = 0;
    const worth = cellsBetween(cell, goal) + (costs[cell] ?? 0) / worthOfNearness;
    if (worth < least) {
      least = worth;
      best = cell;
    }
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
  return best;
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
  const kept: Point[] = [];
  let last = start;
  for (let next = 0; next < path.length; next++) {
    next = farthestInSight(last, path, next, walkable);
    last = path[next] ?? last;
    kept.push(last);
  }
  return kept;
}

/** The place in the path of the farthest point that one sees: longer and longer leaps, then ever shorter ones. */
function farthestInSight(from: Readonly<Point>, path: readonly Point[], first: number, walkable: Walkable): number {
  let farthest = first;
  const sees = (place: number): boolean => {
    const point = path[place];
    return point !== undefined && hasLineOfSight(from, point, walkable);
  };
  let leap = 1;
  for (; sees(farthest + leap); leap *= 2) farthest += leap;
  for (; leap >= 1; leap /= 2) if (sees(farthest + leap)) farthest += leap;
  return farthest;
}
