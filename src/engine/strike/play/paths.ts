// Ways through the arena, for who can't see where to go.
import type { StrikeArena } from './arena';
import type { Point } from './space';
import { strikeFloorY } from './tables';

/** A search that has looked at so many cells finds nothing. */
const mostCells = 20_000;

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

/** The corners of the way, without its start; none where no way leads there. */
export function findPath(arena: StrikeArena, from: Readonly<Point>, to: Readonly<Point>): Point[] {
  const { W, minX, minZ } = arena;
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
  const cells = arena.search.find(start, goal, mostCells);
  if (cells.at(-1) !== goal) return [];
  const points = cells.map(cell => ({ x: minX + (cell % W), y: strikeFloorY, z: minZ + Math.floor(cell / W) }));
  return smooth(arena, from, points);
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
