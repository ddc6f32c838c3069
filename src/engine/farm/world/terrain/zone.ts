// A cell of the farm's endless map.
import type { Group, Mesh, Object3D } from 'three';
import type { Point } from '../../core/math';

/** A rectangle by its centre. */
export interface Rect extends Point {
  w: number;
  d: number;
}

export interface Spot extends Point {
  readonly id: string;
  /** The key of its zone; the spots of the start zone have none. */
  readonly zone?: string;
}

export interface Zone extends Rect {
  readonly i: number;
  readonly j: number;
  readonly key: string;
  name: string;
  rocky?: boolean;
  /** A river crosses it from east to west. */
  river?: boolean;
  big?: boolean;
  /** The colours of its flowers. */
  flowerColours: readonly string[];
  price: number;
  /** What is shown and hidden with the zone. */
  objs: Object3D[];
  /** Its plants have been built. */
  planted: boolean;
  spots: Spot[];
  cold?: boolean;
  /** Land that pushes the coast out. */
  landExt?: boolean;
  /** A cell of a column whose coast is pushed out. */
  coastExt?: boolean;
  beach?: boolean;
  farBeach?: boolean;
  shoal?: boolean;
  island?: boolean;
  /** Land in a rectangle, not round. */
  rect?: boolean;
  /** Open sea that nobody can buy. */
  sea?: boolean;
  ruin: { spot: string; x: number; z: number; type: string } | null;
  /** West, east, north and south: the neighbour's direction and where the buy pad stands. */
  edges: [di: number, dj: number, x: number, z: number][];
  road?: Rect;
  road2?: Rect;
  riverObj?: Group;
  /** In the camera's sight when last looked. */
  inSight?: boolean;
  /** Its tufts and small flowers, once it is owned. */
  grass?: Mesh | null;
  signDone?: boolean;
}
