// Rocks, logs, stumps and trees: they stand in the way until somebody has worked them away.
import type { Mesh } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { dropTapTarget, setTapTarget } from '../../core/tapTargets';
import { obstacleKinds } from './obstacleKinds';
import { makeObstacleMesh } from './obstacleLooks';
import { setFree, standStill } from './stillThings';

export interface Obstacle extends Point {
  id: string;
  /** A key of `obstacleKinds`. */
  type: string;
  obj: Mesh;
  /** Its label, made when it is first shown. */
  label?: HTMLElement;
  /** The spot that it stands on. */
  spot: string | null;
  /** Seconds of work done. */
  progress: number;
  /** Coins that lie under it. */
  coins: number;
  /** The variant of a tree. */
  k: number;
  chipTimer: number;
  /** A helper or a builder works on it in this frame. */
  isWorked: boolean;
  /** Somebody worked on it in the last frame, and it shook. */
  shaking: boolean;
}

export const obstacles: Obstacle[] = [];

export function addObstacle(id: string, x: number, z: number, type: string, k = 0): Obstacle {
  const obj = makeObstacleMesh(type, k);
  obj.position.set(x, 0, z);
  obj.rotation.y = (1.7 * k) % 6;
  farmScene.add(obj);
  const obstacle: Obstacle = {
    id,
    type,
    x,
    z,
    obj,
    spot: null,
    progress: 0,
    coins: 0,
    k,
    chipTimer: 0,
    isWorked: false,
    shaking: false,
  };
  setTapTarget(obj, { kind: 'obstacle', obstacle });
  standStill(zoneKeyOf(id), obj);
  obstacles.push(obstacle);
  return obstacle;
}

/** The key of the zone that an obstacle's id begins with. */
export function zoneKeyOf(id: string): string {
  return id.slice(0, id.indexOf('#'));
}

/** Whether it gives wood. */
export function isWoodObstacle({ type }: Pick<Obstacle, 'type'>): boolean {
  return !!obstacleKinds[type]?.res.madeira;
}

/** Whether something has to be cleared away before the spot can be built on. */
export function spotHasObstacle(spotId: string): boolean {
  return obstacles.some(({ spot }) => spot === spotId);
}

/** Takes an obstacle off the list, with its label; its model still stands and is now drawn by itself. */
export function dropObstacle(obstacle: Obstacle): void {
  const at = obstacles.indexOf(obstacle);
  if (at >= 0) obstacles.splice(at, 1);
  obstacle.label?.remove();
  dropTapTarget(obstacle.obj);
  setFree(zoneKeyOf(obstacle.id), obstacle.obj);
}
