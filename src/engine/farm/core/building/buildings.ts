// The buildings that stand on the farm, as things of its world.
import type { Object3D } from 'three';
import type { Producer } from '../production/producers';
import { farmState } from '../save/state';

/** By spot id. Crops have none: their beds are their objects. */
export const buildingObjects = new Map<string, Object3D>();

/** The spot of a production record, if it has one. */
export function recordSpot(record: Producer): string | undefined {
  const spot = record.kind === 'bed' ? record.spot : record.id;
  return spot !== undefined && farmState.built[spot] ? spot : undefined;
}
