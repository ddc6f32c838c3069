// A signpost. What it says shows while the player stands at it.
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

export class Sign extends Entity {
  readonly text: string;

  constructor(def: EntityDef) {
    super(def);
    this.text = textOf(def, 'text');
    this.billboard = true;
    this.obj.add(voxelFromArt('sign', { maxDepth: 2 }));
  }
}
