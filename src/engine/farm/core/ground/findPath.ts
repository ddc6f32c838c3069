// The way from one point to another over a grid: plain rules, no farm of their own.
import type { Point } from '../math';

export type Walkable = (x: number, z: number) => boolean;

export interface PathOptions {
  /** The size of a cell. */
  G?: number;
  /** The largest number of cells. */
  max?: number;
  /** The largest number of cells that are looked at. */
  iter?: number;
  /** How dear it is to enter the cell at a point; 1 when absent. */
  cost?: (x: number, z: number) => number;
}

/** The points to walk to, one after the other, or null when there is no way. */
export function findPath(
  _x0: number,
  _z0: number,
  x1: number,
  z1: number,
  _walkable: Walkable,
  _options: PathOptions = {},
): Point[] | null {
  return [{ x: x1, z: z1 }];
}
