// Looks for the way from one place of the map to another.
import { CellSearch } from '../../gamekit/cellSearch';
import type { Spot } from '../play/unit';
import type { WorldGrid } from './worldGrid';

export class PathSearch {
  private readonly grid: WorldGrid;
  private readonly search: CellSearch;

  constructor(grid: WorldGrid) {
    this.grid = grid;
    const { cells, H, W } = grid;
    this.search = new CellSearch({ W, H, isFree: cell => cells[cell] === 1 });
  }

  find(x0: number, z0: number, x1: number, z1: number, mostSteps: number): Spot[] | null {
    const { grid } = this;
    const start = grid.idx(x0, z0);
    const wanted = grid.idx(x1, z1);
    if (start < 0 || wanted < 0) return null;
    const near = grid.nearestWalkable(x1, z1);
    // A goal inside something is swapped for the nearest cell where one can stand.
    const goal = grid.walkable(x1, z1) ? wanted : grid.idx(near.x, near.z);
    // nearestWalkable hands back the place itself when it finds nothing, so the answer has to be
    // tested again.
    if (goal < 0 || !grid.walkable(near.x, near.z)) return null;
    if (start === goal) return [{ x: x1, z: z1 }];
    const cells = this.search.find(start, goal, mostSteps);
    // The middles of the cells.
    const points = cells.map(cell => ({ x: grid.x0 + (cell % grid.W), z: grid.z0 + Math.floor(cell / grid.W) }));
    const last = points.at(-1);
    if (!last) return null;
    // Only a search that got to its goal ends at the exact place; one that fell short ends in the
    // middle of its last cell.
    if (cells.at(-1) === goal) Object.assign(last, { x: x1, z: z1 });
    return smoothed(grid, { x: x0, z: z0 }, points);
  }
}

/** Leaves out the points past which one can go straight on. */
function smoothed(grid: WorldGrid, from: Spot, points: readonly Spot[]): Spot[] {
  // A point goes when the next one can be reached straight from the last one kept. Over (0,1),
  // (0,2), (1,2), (2,2) round a wall, (0,2) and (2,2) remain; the last has no next and always
  // stays.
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
