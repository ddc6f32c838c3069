// Rocks, logs, stumps and trees: they stand in the way until somebody has worked them away.
import type { Mesh } from 'three';
import { refreshPads } from '../../core/build/pads';
import { resourceIcons } from '../../core/catalog/goods';
import { particleBurst } from '../../core/effects';
import type { Point } from '../../core/math';
import { saveFarm } from '../../core/saveFarm';
import { playSoundNear } from '../../core/sound';
import { farmScene } from '../../core/stage';
import { farmState, type ResourceKey } from '../../core/state';
import { dropTapTarget, setTapTarget } from '../../core/tapTargets';
import { flyCoins, flyResource } from '../../front/gains';
import { bumpHud, popText } from '../../front/hud';
import { obstacleKinds } from './obstacleKinds';
import { makeObstacleMesh } from './obstacleLooks';
import { setFree, standStill } from './stillThings';
import { fellTree } from './trees';

export { obstacleKinds } from './obstacleKinds';
export { placeObstacles, restoreExtraRocks, spawnRock } from './placing';

export interface Obstacle extends Point {
  id: string;
  /** A key of `obstacleKinds`. */
  type: string;
  obj: Mesh;
  /** Its label, made when it is first shown. */
  el?: HTMLElement;
  /** The spot that it stands on. */
  spot: string | null;
  /** Seconds of work done. */
  prog: number;
  /** Coins that lie under it. */
  coins: number;
  /** The variant of a tree. */
  k: number;
  chipT: number;
  /** How many helpers work on it in this frame. */
  hands: number;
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
    prog: 0,
    coins: 0,
    k,
    chipT: 0,
    hands: 0,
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
  obstacle.el?.remove();
  dropTapTarget(obstacle.obj);
  setFree(zoneKeyOf(obstacle.id), obstacle.obj);
}

/** The work on it is done: it breaks, and its materials fly to the farm's stock. */
export function clearObstacle(obstacle: Obstacle): void {
  const { id, x, z, type, spot, coins } = obstacle;
  if (id.includes('#r')) farmState.extraObs = farmState.extraObs.filter(extra => extra.id !== id);
  if (type === 'arvore') {
    fellTree(obstacle);
    return;
  }
  dropObstacle(obstacle);
  farmScene.remove(obstacle.obj);
  playSoundNear('crack', x, z);
  farmState.obsDone.push(id);
  farmState.stats.obs++;
  gainMaterials(obstacle, 1.6);
  if (coins > 0) {
    flyCoins(x, 0.8, z, coins);
    popText(x, 2.3, z, `🪙 achou ${coins}!`, '#ffe14a');
  }
  particleBurst(x, z, isWoodObstacle(obstacle) ? '#c8a070' : '#bbbbbb', 14);
  if (spot) refreshPads();
  saveFarm();
}

/** Adds what an obstacle breaks into, and shows it at that height. */
export function gainMaterials({ type, x, z }: Obstacle, height: number): void {
  const gains = Object.entries(obstacleKinds[type]?.res ?? {}) as [ResourceKey, number][];
  for (const [resource, amount] of gains) {
    farmState.res[resource] += amount;
    flyResource(x, 0.8, z, resourceIcons[resource], 'res', amount);
  }
  const text = gains.map(([resource, amount]) => `+${amount} ${resourceIcons[resource]}`).join(' ');
  popText(x, height, z, text, '#ffffff');
  bumpHud('res');
}
