// Sets single plants and stones into a piece of scenery.
import type { Group, Object3D } from 'three';
import { isNear, type Point } from '../../core/math';
import { modelInstance } from '../models/packs';
import type { Zone } from './zone';
import { isAtZonePad } from './zoneRules';

export interface Planted extends Point {
  readonly size: number;
  readonly yaw?: number;
  readonly y?: number;
}

/** Trees of the land, in the order in which they take turns. */
const treeModels = [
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

/** Whether something may grow there: off the roads and the buy pads, and off the spots where these are in use. */
export function isFreeForPlants(zone: Zone, place: Point, keepsSpots: boolean): boolean {
  if (isAtZonePad(zone, place)) return false;
  if (zone.road2 && Math.abs(place.z - zone.z) < 1.2) return false;
  if (zone.road && Math.abs(place.x - zone.x) < 1.2) return false;
  return !(keepsSpots && zone.spots.some(spot => isNear(spot, place, 1.7)));
}

export function treeModel(turn: number): string {
  return treeModels[turn % treeModels.length] ?? 'tree_default';
}
