// Ways through the arena, for who can't see where to go.
import { MinHeap } from '../../gamekit/minHeap';
import type { StrikeArena } from './arena';
import type { Point } from './space';
import { strikeFloorY } from './tables';

/** A search that has looked at so many cells finds nothing. */
const mostCells = 20_000;

const diagonal = Math.SQRT2;

/** What it costs to go along a wall: one keeps away from it where one can. */
const wallCost = 0.4;

/** The nearest cell on which one can stand, at most seven away. */
export function nearestWalkable(arena: StrikeArena, x: number, z: number): readonly [x: number, z: number] | undefined {
  for (let ring = 1; ring <= 7; ring++) {
    for (let dz = -ring; dz <= ring; dz++) {
      for (let dx = -ring; dx <= ring; dx++) {
        const isOnRing = Math.max(Math.abs(dx), Math.abs(dz)) === ring;
        if (isOnRing && arena.walkable(x + dx, z + dz)) return [x + dx, z + dz];
      }
    }
  }
  return undefined;
}

const open = new MinHeap();

/** The corners of the way, without its start; none where no way leads there. */
export function findPath(arena: StrikeArena, from: Readonly<Point>, to: Readonly<Point>): Point[] {
  const { H, W, minX, minZ } = arena;
  const [startX, startZ] = [Math.round(from.x), Math.round(from.z)];
  let [goalX, goalZ] = [Math.round(to.x), Math.round(to.z)];
  if (!arena.walkable(goalX, goalZ)) {
    const near = nearestWalkable(arena, goalX, goalZ);
    if (!near) return [];
    [goalX, goalZ] = near;
  }
  if (!arena.inGrid(startX, startZ)) return [];
  const start = arena.idx(startX, startZ);
  const goal = arena.idx(goalX, goalZ);
  const cost = new Float64Array(W * H).fill(Number.POSITIVE_INFINITY);
  const before = new Int32Array(W * H).fill(-1);
  const closed = new Uint8Array(W * H);
  cost[start] = 0;
  open.clear();
  open.push(start, 0);
  for (let taken = 0; taken < mostCells; taken++) {
    const cell = open.pop();
    if (cell === undefined || cell === goal) break;
    if (closed[cell] === 1) continue;
    closed[cell] = 1;
    const x = minX + (cell % W);
    const z = minZ + Math.floor(cell / W);
    for (let dz = -1; dz <= 1; dz++) {
      for (let dx = -1; dx <= 1; dx++) {
        const isStep = dx !== 0 || dz !== 0;
        if (!isStep || !arena.walkable(x + dx, z + dz)) continue;
        const isDiagonal = dx !== 0 && dz !== 0;
        // Nobody fits between two corners.
        if (isDiagonal && !(arena.walkable(x + dx, z) && arena.walkable(x, z + dz))) continue;
        const next = arena.idx(x + dx, z + dz);
        const step = (isDiagonal ? diagonal : 1) + (arena.nearWall(x + dx, z + dz) ? wallCost : 0);
        const total = (cost[cell] ?? 0) + step;
        if (closed[next] === 1 || total >= (cost[next] ?? 0)) continue;
        cost[next] = total;
        before[next] = cell;
        open.push(next, total + guess(x + dx - goalX, z + dz - goalZ));
      }
    }
  }
  if (before[goal] === -1) return [];
  const points: Point[] = [];
  for (let cell = goal; cell !== start; cell = before[cell] ?? start) {
    points.push({ x: minX + (cell % W), y: strikeFloorY, z: minZ + Math.floor(cell / W) });
  }
  return smooth(arena, from, points.reverse());
}

/** At least so far is it still. */
function guess(dx: number, dz: number): number {
  const [long, short] = [Math.max(Math.abs(dx), Math.abs(dz)), Math.min(Math.abs(dx), Math.abs(dz))];
  return long + (diagonal - 1) * short;
}

/** Leaves out what lies on a straight line anyway. */
function smooth(arena: StrikeArena, from: Readonly<Point>, points: readonly Point[]): Point[] {
  if (points.length < 3) return [...points];
  const kept: Point[] = [];
  let anchor = from;
  let next = 0;
  while (next < points.length) {
    let farthest = next;
    for (let i = points.length - 1; i > next; i--) {
      const point = points[i];
      if (!point || !clearLine(arena, anchor, point)) continue;
      farthest = i;
      break;
    }
    const point = points[farthest];
    if (!point) break;
    kept.push(point);
    anchor = point;
    next = farthest + 1;
  }
  return kept;
}

/** Whether a body can go straight there. */
export function clearLine(arena: StrikeArena, a: Readonly<Point>, b: Readonly<Point>): boolean {
  const steps = Math.max(1, Math.ceil(Math.hypot(b.x - a.x, b.z - a.z) / 0.25));
  for (let i = 0; i <= steps; i++) {
    const x = a.x + ((b.x - a.x) * i) / steps;
    const z = a.z + ((b.z - a.z) * i) / steps;
    for (const dx of [-0.35, 0.35]) {
      for (const dz of [-0.35, 0.35]) {
        if (!arena.walkable(Math.round(x + dx), Math.round(z + dz))) return false;
      }
    }
  }
  return true;
}
