// The flag at which the player comes back: down until it was reached.
import type { Object3D } from 'three';
import type { EntityDef } from '../level/definition';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

export class Checkpoint extends Entity {
  activated = false;
  /**
   * Both flags are built at once, so reaching the checkpoint only swaps which one is visible.
   */
  private readonly off: Object3D = voxelFromArt('flag_off', { maxDepth: 2 });
  private readonly on: Object3D = voxelFromArt('flag_on', { maxDepth: 2 });

  constructor(def: EntityDef) {
    super(def);
    this.billboard = true;
    this.on.visible = false;
    this.obj.add(this.off, this.on);
  }

  activate(): void {
    this.activated = true;
    this.off.visible = false;
    this.on.visible = true;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    // The sway turns the flag inside `obj`, by at most 0.12 radians either way, so it adds to the
    // billboard's turn towards the camera instead of overwriting it.
    if (this.activated) this.on.rotation.y = 0.12 * Math.sin(4 * this.t);
  }
}
