// How everybody walks: straight, around what stands in the way, or along a planned route.
import type { Object3D } from 'three';
import type { HelperTask } from '../crew/tasks';
import type { Point } from '../math';

/** Somebody who walks by himself; the routes that he follows are kept in his own record. */
export interface Walker {
  o: Object3D;
  setMoving(on: boolean): void;
  task?: HelperTask | null;
  nav?: { key: string; at: number; route: Point[] } | null;
  wdT?: number;
  wdP?: Point;
  wdN?: number;
  turn?: number;
}

/** One frame of the way to a point; true on arrival. */
export function walkTo(_walker: Walker, _x: number, _z: number, _speed: number, _dt: number): boolean {
  return true;
}
