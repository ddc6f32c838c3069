// Looks for the way from one place of the map to another. All searches of a map use the same memory.
import { MinHeap } from '../../gamekit/minHeap';
import type { Spot } from '../play/unit';
import type { WorldGrid } from './worldGrid';

/** What a step to a neighbour costs. */
const straight = 1;
const diagonal = Math.SQRT2;

export class PathSearch {
  private readonly grid: WorldGrid;
  private readonly costs: Float64Array;
  private readonly cameFrom: Int32Array;
  /** The search in which a cell was last reached: no list has to be wiped for the next one. */
  private readonly stamps: Uint32Array;
  private stamp = 0;
  private readonly open = new MinHeap();

  constructor(grid: WorldGrid) {
    this.grid = grid;
    this.costs = new Float64Array(grid.cells.length);
    this.cameFrom = new Int32Array(grid.cells.length);
    this.stamps = new Uint32Array(grid.cells.length);
  }

  find(x0: number, z0: number, x1: number, z1: number, mostSteps: number): Spot[] | null {
    const { grid } = this;
    const start = grid.idx(x0, z0);
    const wanted = grid.idx(x1, z1);
    if (start < 0 || wanted < 0) return null;
    const near = grid.nearestWalkable(x1, z1);
    const goal = grid.walkable(x1, z1) ? wanted : grid.idx(near.x, near.z);
    if (goal < 0 || !grid.walkable(near.x, near.z)) return null;
    if (start === goal) return [{ x: x1, z: z1 }];
    const end = this.run(start, goal, mostSteps);
    const points = this.pointsTo(end, start);
    const last = points.at(-1);
    if (!last) return null;
    if (end === goal) Object.assign(last, { x: x1, z: z1 });
    return smoothed(grid, { x: x0, z: z0 }, points);
  }

  /** Gives the goal, or the cell nearest to it that was reached. */
  private run(start: number, goal: number, mostSteps: number): number {
    const { cameFrom, costs, open, stamps } = this;
    const stamp = ++this.stamp;
    open.clear();
    costs[start] = 0;
    cameFrom[start] = -1;
    stamps[start] = stamp;
    let nearest = start;
    let least = this.estimate(start, goal);
    open.push(start, least);
    for (let step = 0; step < mostSteps && open.size > 0; step++) {
      const cell = open.pop() as number;
      if (cell === goal) return goal;
      const left = this.estimate(cell, goal);
      if (left < least) {
        least = left;
        nearest = cell;
      }
      this.expand(cell, goal);
    }
    return nearest;
  }

  private expand(cell: number, goal: number): void {
    const { cameFrom, costs, grid, open, stamp, stamps } = this;
    const [column, row] = [cell % grid.W, Math.floor(cell / grid.W)];
    for (let dz = -1; dz <= 1; dz++) {
      for (let dx = -1; dx <= 1; dx++) {
        if ((dx === 0 && dz === 0) || !this.isFree(column + dx, row + dz)) continue;
        const isDiagonal = dx !== 0 && dz !== 0;
        // Nobody cuts a corner.
        if (isDiagonal && !(this.isFree(column + dx, row) && this.isFree(column, row + dz))) continue;
        const next = cell + dx + dz * grid.W;
        const cost = (costs[cell] as number) + (isDiagonal ? diagonal : straight);
        if (stamps[next] === stamp && cost >= (costs[next] as number)) continue;
        stamps[next] = stamp;
        costs[next] = cost;
        cameFrom[next] = cell;
        open.push(next, cost + this.estimate(next, goal));
      }
    }
  }

  private isFree(column: number, row: number): boolean {
    const { cells, H, W } = this.grid;
    return column >= 0 && row >= 0 && column < W && row < H && cells[column + row * W] === 1;
  }

  private estimate(cell: number, goal: number): number {
    const { W } = this.grid;
    const dx = Math.abs((cell % W) - (goal % W));
    const dz = Math.abs(Math.floor(cell / W) - Math.floor(goal / W));
    return Math.max(dx, dz) + 0.41 * Math.min(dx, dz);
  }

  /** The middles of the cells, without the start. */
  private pointsTo(end: number, start: number): Spot[] {
    const { W, x0, z0 } = this.grid;
    const points: Spot[] = [];
    for (let cell = end; cell !== start && cell >= 0; cell = this.cameFrom[cell] as number) {
      points.push({ x: x0 + (cell % W), z: z0 + Math.floor(cell / W) });
    }
    return points.reverse();
  }
}

/** Leaves out the points past which one can go straight on. */
function smoothed(grid: WorldGrid, from: Spot, points: readonly Spot[]): Spot[] {
  const kept: Spot[] = [];
  let origin = from;
  points.forEach((point, i) => {
    const next = points[i + 1];
    if (next && grid.los(origin.x, origin.z, next.x, next.z)) return;
    kept.push(point);
    origin = point;
  });
  return kept;
}
