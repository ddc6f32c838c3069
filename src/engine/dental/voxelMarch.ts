// Which block a ray meets first: it goes from cell to cell, so it never slips through a corner.
import { Vector3 } from 'three';
import type { BlockWorld, WorldBounds } from '../level/blockWorld';
import { roundCell } from '../level/views';

export interface VoxelHit {
  readonly cell: Vector3;
  /** Of the side on which the ray enters the cell. */
  readonly normal: Vector3;
  readonly point: Vector3;
}

const mostCells = 4000;

/** How the ray moves along one axis. */
class MarchAxis {
  cell = 0;
  step = 0;
  /** Length of the ray to the next border of a cell, and between two of them. */
  next = 0;
  private between = 0;

  aim(from: number, direction: number): void {
    this.cell = roundCell(from);
    this.step = Math.sign(direction);
    this.between = 1 / Math.abs(direction);
    this.next = this.step === 0 ? Number.POSITIVE_INFINITY : (this.cell + this.step / 2 - from) / direction;
  }

  advance(): void {
    this.cell += this.step;
    this.next += this.between;
  }
}

const [x, y, z] = [new MarchAxis(), new MarchAxis(), new MarchAxis()];
const found: VoxelHit = { cell: new Vector3(), normal: new Vector3(), point: new Vector3() };

/** The first solid cell within `limit` of the origin. The record is reused by the next call. */
export function marchVoxels(
  world: BlockWorld,
  origin: Vector3,
  direction: Vector3,
  limit: number = 200,
): VoxelHit | undefined {
  x.aim(origin.x, direction.x);
  y.aim(origin.y, direction.y);
  z.aim(origin.z, direction.z);
  let last: MarchAxis | undefined;
  let travelled = 0;
  for (let i = 0; i < mostCells && travelled <= limit; i++) {
    if (isNear(world.bounds) && world.solid3(x.cell, y.cell, z.cell)) {
      found.cell.set(x.cell, y.cell, z.cell);
      if (last) found.normal.set(facing(x, last), facing(y, last), facing(z, last));
      else found.normal.set(0, 1, 0);
      found.point.copy(origin).addScaledVector(direction, travelled);
      return found;
    }
    last = nearestBorder();
    travelled = last.next;
    last.advance();
  }
  return undefined;
}

function nearestBorder(): MarchAxis {
  if (x.next < y.next) return x.next < z.next ? x : z;
  return y.next < z.next ? y : z;
}

function facing(axis: MarchAxis, entered: MarchAxis): number {
  return axis === entered ? -axis.step : 0;
}

/** Far from the blocks there is nothing to look up. */
function isNear({ minX, maxX, minY, maxY, minZ, maxZ }: WorldBounds): boolean {
  return x.cell >= minX && x.cell <= maxX && y.cell >= minY && y.cell <= maxY && z.cell >= minZ && z.cell <= maxZ;
}
