// A heart that gives back a life, beating while it waits.
import type { Object3D } from 'three';
import { pixelsPerUnit } from '../base/common';
import type { EntityDef } from '../level/definition';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

/**
 * Spins, bobs and pulses a voxel heart, all worked out from the entity's clock `t` and applied to
 * the mesh inside `obj`, so the entity's own place stays untouched.
 */
export class Heart extends Entity {
  private readonly mesh: Object3D = voxelFromArt('heart', { voxel: 1 / 20, anchor: 'center' });

  constructor(def: EntityDef) {
    super(def);
    this.obj.add(this.mesh);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.mesh.rotation.y = 2.2 * this.t;
    // Rounding leaves only the steps -2 to 2, so it bobs by whole pixels.
    this.mesh.position.y = 0.45 + Math.round(2 * Math.sin(2 * this.t)) / pixelsPerUnit;
    this.mesh.scale.setScalar(Math.sin(6 * this.t) > 0.6 ? 1.12 : 1);
  }
}
