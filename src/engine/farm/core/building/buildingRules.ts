// Fees, extents and paths of buildings: plain rules.
import type { Rect } from '../../world/terrain/zone';
import { type Point, round } from '../math';

/** What it costs to move a building of that catalog price. */
export function feeToMove(price: number, level: number): number {
  return Math.max(50, round((price * 0.15 * level) / 10) * 10);
}

const spotSize = 2.8;

/** The ground that a building takes which covers several spots. */
export function areaOver(spots: readonly Readonly<Point>[]): Rect {
  const xs = spots.map(({ x }) => x);
  const zs = spots.map(({ z }) => z);
  const [west, east, north, south] = [Math.min(...xs), Math.max(...xs), Math.min(...zs), Math.max(...zs)];
  return { x: (west + east) / 2, z: (north + south) / 2, w: east - west + spotSize, d: south - north + spotSize };
}

export interface GolfCourse {
  cells: [i: number, j: number][];
  cellSize: number;
  /** The cells with a windmill, by their place in the path. */
  windmills: number[];
}

/** Out along the first row of the longer side and back along the second. */
export function golfCourseOn({ w, d }: Readonly<Rect>): GolfCourse {
  const long = Math.max(w, d);
  const count = Math.max(4, Math.floor(long / 1.3));
  const there = Array.from({ length: count }, (_, index) => index);
  const path = [...there.map(index => [index, 0]), ...[...there].reverse().map(index => [index, 1])];
  const half = Math.floor(count / 2);
  return {
    cells: path.map(([along = 0, across = 0]) => (w >= d ? [along, across] : [across, along])),
    cellSize: long / count,
    windmills: [half - 1, count + half - 1],
  };
}

const plotSize = 2.7;

/** The gap between two neighbouring plots, or nothing when they aren't neighbours. */
export function gapBetween(a: Readonly<Point>, b: Readonly<Point>): Rect | undefined {
  const dx = Math.abs(a.x - b.x);
  const dz = Math.abs(a.z - b.z);
  const x = (a.x + b.x) / 2;
  const z = (a.z + b.z) / 2;
  if (dz < 0.1 && dx > 3 && dx < 4.2) return { x, z, w: dx - plotSize, d: spotSize };
  if (dx < 0.1 && dz > 3 && dz < 4.2) return { x, z, w: spotSize, d: dz - plotSize };
  return undefined;
}
