// The haunted places that stand on the farm's spots.
import type { Group, Object3D } from 'three';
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
