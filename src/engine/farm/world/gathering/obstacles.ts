// Rocks, logs, stumps and trees: they stand in the way until somebody has worked them away.
import type { Object3D } from 'three';
import type { Point } from '../../core/math';

export interface Obstacle extends Point {
  id: string;
  /** A key of `obstacleKinds`. */
  type: string;
  obj: Object3D;
  el: HTMLElement;
  /** The spot that it stands on. */
  spot: string | null;
  /** Seconds of work done. */
  prog: number;
  /** Coins that lie under it. */
  coins: number;
  /** The variant of a tree. */
  k: number;
  chipT: number;
}

export const obstacles: Obstacle[] = [];
