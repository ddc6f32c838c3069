// The haunted places that stand on the farm's spots.
import type { Group } from 'three';
import type { Point } from '../core/math';
import type { Zone } from '../world/terrain/zone';

export interface ClearingJob {
  /** Seconds of work that are left. */
  left: number;
  readonly cost: number;
}

export interface HauntedPlace extends Readonly<Point> {
  readonly spot: string;
  readonly zone: Zone;
  readonly kind: 'cemiterio' | 'assombrada';
  readonly o: Group;
  job: ClearingJob | null;
}

/** By spot. */
export const hauntedPlaces = new Map<string, HauntedPlace>();
