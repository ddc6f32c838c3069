// One of the game's 3D models, standing in a level.
import { MathUtils } from 'three';
import { AnimatedModel } from '../base/models';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { Entity } from './entity';

export class ModelEntity extends Entity {
  readonly anim: AnimatedModel;

  constructor(def: EntityDef) {
    super(def);
    this.anim = new AnimatedModel(textOf(def, 'key'));
    this.anim.root.scale.multiplyScalar(numberOf(def, 'scale', 1));
    if (def.anim !== false) this.anim.play(textOf(def, 'anim', '*'));
    this.obj.rotation.y = MathUtils.degToRad(numberOf(def, 'rot', 0));
    this.obj.add(this.anim.root);
    // Where the bones have moved a skin, its own bounds don't tell; all else is left out where nobody sees it.
    this.anim.root.traverse(part => {
      part.frustumCulled = !('isSkinnedMesh' in part);
    });
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.anim.update(dt);
  }
}
