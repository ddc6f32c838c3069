// The way from the hub into a level: a portal with a sign over it that tells how far the player got there.
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import { DoorSign } from './doorSign';
import { Entity } from './entity';
import { Portal } from './portal';

const signHeight = 3.25;

export class Door extends Entity {
  /** The id of the level behind it. */
  readonly level: string;
  readonly label: string;
  open = false;
  private readonly portal: Portal;
  private readonly sign: DoorSign;

  constructor(def: EntityDef) {
    super(def);
    this.level = textOf(def, 'level');
    this.label = textOf(def, 'label', this.level);
    this.portal = new Portal(def);
    this.portal.obj.position.set(0, 0, 0);
    this.sign = new DoorSign(textOf(def, 'picture'));
    this.sign.position.y = signHeight;
    this.obj.add(this.portal.obj, this.sign);
    this.setStatus(false, false, 0, 0);
  }

  setStatus(open: boolean, done: boolean, stars: number, starsTotal: number, label = this.label): void {
    this.open = open;
    this.portal.setOpen(open);
    this.sign.show({ open, done, stars, starsTotal, label });
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.portal.update(dt, camYaw);
  }
}
