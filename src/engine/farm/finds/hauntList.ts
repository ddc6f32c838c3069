// The haunted places that stand on the farm's spots.
import type { Group, Object3D } from 'three';
import type { TaskOf } from '../core/crew/tasks';
import { frontZ } from '../core/ground/places';
import type { Point } from '../core/math';
import type { Zone } from '../world/terrain/zone';
import type { HauntKind } from './hauntRules';

export interface ClearingJob {
  /** Seconds of work that are left. */
  left: number;
  readonly cost: number;
  /** Seconds until the next sign of how it goes on. */
  untilSign: number;
}

export interface HauntedPlace extends Readonly<Point> {
  readonly spot: string;
  readonly zone: Zone;
  readonly kind: HauntKind;
  readonly o: Group;
  readonly ghost: Object3D;
  /** Says what it is to who comes near. */
  readonly tag: HTMLElement;
  job: ClearingJob | null;
}

/** By spot. */
export const hauntedPlaces = new Map<string, HauntedPlace>();

/** What a helper does there. `side`, from -1 to 1: where in the row he stands, between the place and the road. */
export function clearingTask({ spot, x, z }: HauntedPlace, side: number): TaskOf<'clearPlace'> {
  return { type: 'clearPlace', id: spot, x: x + 1.2 * side, z: frontZ(z, 2), there: false };
}
