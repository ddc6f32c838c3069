// What stands in a level: every crystal, flag, portal and creature is an entity.
import { Group, type Vector3 } from 'three';
import type { EntityDef, Vec3 } from '../level/definition';

export abstract class Entity {
  readonly def: EntityDef;
  /** Stands on the bottom of the cell that the definition names. */
  readonly obj = new Group();
  /** False once taken or removed: it is then neither updated nor touched. */
  alive = true;
  /** Turns to the camera about the vertical. */
  protected billboard = false;
  /** Seconds of its own, from a chance start, so that like entities do not move in step. */
  protected t = Math.random() * 10;

  constructor(def: EntityDef) {
    this.def = def;
    const [x, y, z] = def.pos;
    this.obj.position.set(x, y - 0.5, z);
  }

  get pos(): Vec3 {
    return this.def.pos;
  }

  /** The middle of its cell; what moves gives the middle of its body. */
  center(out: Vector3): Vector3 {
    return out.set(this.pos[0], this.pos[1], this.pos[2]);
  }

  update(dt: number, camYaw: number): void {
    this.t += dt;
    if (this.billboard) this.obj.rotation.y = camYaw;
  }

  /** Takes it out of play. It stays in the level's list and may come back. */
  remove(): void {
    this.alive = false;
    this.obj.visible = false;
  }

  /** Brings it back into play. */
  revive(): void {
    this.alive = true;
    this.obj.visible = true;
  }
}
