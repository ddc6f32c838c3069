// The lever that shows and hides a group of blocks.
import type { Object3D } from 'three';
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

export class Lever extends Entity {
  on = false;
  /** The block group that it switches. */
  readonly group: string;
  private readonly offM: Object3D = voxelFromArt('lever_off');
  private readonly onM: Object3D = voxelFromArt('lever_on');

  constructor(def: EntityDef) {
    super(def);
    this.group = textOf(def, 'group');
    this.billboard = true;
    this.onM.visible = false;
    this.obj.add(this.offM, this.onM);
  }

  toggle(): void {
    this.on = !this.on;
    this.onM.visible = this.on;
    this.offM.visible = !this.on;
  }
}
