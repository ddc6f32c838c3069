// The buildings that stand on the farm, as things of its world.
import type { Object3D } from 'three';

/** By spot id. Crops have none: their beds are their objects. */
export const buildingObjects = new Map<string, Object3D>();
