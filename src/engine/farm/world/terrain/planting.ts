// Sets single plants and stones into a piece of scenery.
import type { Group, Object3D } from 'three';
import type { Point } from '../../core/math';
import { modelInstance } from '../models/packs';

export interface Planted extends Point {
  readonly size: number;
  readonly yaw?: number;
  readonly y?: number;
}

/** Trees of the land, in the order in which they take turns. */
export const treeModels = [
  'tree_pineRoundA',
  'tree_pineRoundC',
  'tree_default',
  'tree_oak_fall',
  'tree_fat',
  'tree_default_fall',
];

export function plant(parent: Object3D, name: string, { x, z, size, yaw = 0, y = 0 }: Planted, pack = 'nat'): Group {
  const model = modelInstance(pack, name, size);
  model.position.set(x, y, z);
  model.rotation.y = yaw;
  parent.add(model);
  return model;
}

export function treeModel(turn: number): string {
  return treeModels[turn % treeModels.length] ?? 'tree_default';
}
