// Looks for the way from one cell of a ground to another. All searches on a ground use the same memory.
import { MinHeap } from './minHeap';

/** Cells are counted row by row. */
export interface CellGround {
  readonly W: number;
  readonly H: number;
  /** Whether one can walk there; never asked for what lies outside. */
  isFree(cell: number): boolean;
  /** What it costs to step there, beside the way itself. */
  toll?(cell: number): number;
}

/** What a step to a neighbour costs. */
const straight = 1;
const diagonal = Math.SQRT2;

export class CellSearch {
  private readonly costs: Float64Array;
  private readonly cameFrom: Int32Array;
  /** The search in which a cell was last reached: no list has to be wiped for the next one. */
  private readonly stamps: Uint32Array;
  private stamp = 0;
  private readonly open = new MinHeap();

  constructor(private readonly ground: CellGround) {
    const size = ground.W * ground.H;
    this.costs = new Float64Array(size);
    this.cameFrom = new Int32Array(size);
    this.stamps = new Uint32Array(size);
  }

  /** The cells after the start, up to the goal, or to the nearest one to it that was reached in so many steps. */
  find(start: number, goal: number, mostSteps: number): number[] {
    const cells: number[] = [];
    for (let cell = this.run(start, goal, mostSteps); cell !== start; cell = this.cameFrom[cell] as number) {
      cells.push(cell);
    }
    return cells.reverse();
  }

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
    const { cameFrom, costs, ground, open, stamp, stamps } = this;
    const [column, row] = [cell % ground.W, Math.floor(cell / ground.W)];
    for (let dz = -1; dz <= 1; dz++) {
      for (let dx = -1; dx <= 1; dx++) {
        if ((dx === 0 && dz === 0) || !this.isFree(column + dx, row + dz)) continue;
        const isDiagonal = dx !== 0 && dz !== 0;
        // Nobody cuts a corner.
        if (isDiagonal && !(this.isFree(column + dx, row) && this.isFree(column, row + dz))) continue;
        const next = cell + dx + dz * ground.W;
        const cost = (costs[cell] as number) + (isDiagonal ? diagonal : straight) + (ground.toll?.(next) ?? 0);
        if (stamps[next] === stamp && cost >= (costs[next] as number)) continue;
        stamps[next] = stamp;
        costs[next] = cost;
        cameFrom[next] = cell;
        open.push(next, cost + this.estimate(next, goal));
      }
    }
  }

  private isFree(column: number, row: number): boolean {
    const { H, W } = this.ground;
    return column >= 0 && row >= 0 && column < W && row < H && this.ground.isFree(column + row * W);
  }

  private estimate(cell: number, goal: number): number {
    const { W } = this.ground;
    const dx = Math.abs((cell % W) - (goal % W));
    const dz = Math.abs(Math.floor(cell / W) - Math.floor(goal / W));
    return Math.max(dx, dz) + 0.41 * Math.min(dx, dz);
  }
}
