// A foe that hunts the player.
import type { EntityDef } from '../level/definition';
import { Entity } from './entity';
import { Picture } from './picture';

export class Foe extends Entity {
  constructor(def: EntityDef) {
    super(def);
    this.billboard = true;
    this.obj.add(new Picture('enemy_blob_0', { pixel: 1 / 52 }));
  }
}
