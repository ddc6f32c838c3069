// A ground that keeps to no blocks: hills, rocks, pillars and corals of a few flat faces, against which things collide.
import { Group, type Vector3 } from 'three';
import type { CarriedRecord } from '../../level/definition';

export class TerrainWorld {
  readonly group = new Group();

  /** `lambert` chooses the light material. */
  constructor(
    readonly def: CarriedRecord,
    readonly lambert: boolean,
  ) {}

  /** Pushes a sphere out of the ground and into the bounds, and tells whether it had to. */
  collideSphere(_position: Vector3, _radius: number): boolean {
    return false;
  }

  /** Height of the first surface straight below; minus infinity when there is none. */
  groundBelow(_x: number, _y: number, _z: number): number {
    return Number.NEGATIVE_INFINITY;
  }

  /** How far it is to the first surface in this direction, `most` at the farthest. */
  raycastDistance(_origin: Vector3, _direction: Vector3, most: number): number {
    return most;
  }
}
