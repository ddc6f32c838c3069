// Sets single plants and stones into a piece of scenery.
import type { Group, Object3D } from 'three';
import type { Point } from '../../core/math';
import { modelInstance } from '../models/packs';

export interface Planted extends Point {
  readonly size: number;
  /**
   * In radians, about the vertical axis; 0 if left out.
   */
  readonly yaw?: number;
  readonly y?: number;
}

/**
 * The position is relative to the parent, and the returned model is already added to it.
 */
export function plant(parent: Object3D, name: string, { x, z, size, yaw = 0, y = 0 }: Planted, pack = 'nat'): Group {
  const model = modelInstance(pack, name, size);
  model.position.set(x, y, z);
  model.rotation.y = yaw;
  parent.add(model);
  return model;
}
