// One of the game's 3D models, standing in a level.
import { Box3, MathUtils, type Ray, Vector3 } from 'three';
import { AnimatedModel } from '../base/models';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { cutawayTree } from '../scene/cutaway';
import { Entity } from './entity';

/** Who is behind a narrower model is still seen. */
const leastCover = 2;

const size = new Vector3();

export class ModelEntity extends Entity {
  readonly anim: AnimatedModel;
  /** The room that it takes in the level, once somebody has asked for it. */
  private room: Box3 | undefined;

  constructor(def: EntityDef) {
    super(def);
    this.anim = new AnimatedModel(textOf(def, 'key'));
    this.anim.root.scale.multiplyScalar(numberOf(def, 'scale', 1));
    if (def.anim !== false) this.anim.play(textOf(def, 'anim', '*'));
    this.obj.rotation.y = MathUtils.degToRad(numberOf(def, 'rot', 0));
    this.obj.add(this.anim.root);
    cutawayTree(this.anim.root);
    // Where the bones have moved a skin, its own bounds don't tell; all else is left out where nobody sees it.
    this.anim.root.traverse(part => {
      part.frustumCulled = !('isSkinnedMesh' in part);
    });
  }

  /** Whether it is large enough to hide somebody, and stands on the line on which he is seen. */
  hides(sight: Ray): boolean {
    if (!this.obj.visible) return false;
    this.room ??= new Box3().setFromObject(this.obj);
    const { x, y, z } = this.room.getSize(size);
    return Math.min(x, y, z) >= leastCover && sight.intersectsBox(this.room);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.anim.update(dt);
  }
}
