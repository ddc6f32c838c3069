// From a level's definitions to the things that stand in it.
import { hasArt } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import type { EntityDef } from '../level/definition';
import { seededRandom } from '../level/random';
import { Enemy } from './enemy';
import { Entity } from './entity';
import { Picture, type PictureOptions } from './picture';
import { Portal } from './portal';

export { Portal } from './portal';

/** Something that is one upright picture. */
export class PictureEntity extends Entity {
  protected readonly picture: Picture;

  constructor(def: EntityDef, key: string, options?: PictureOptions) {
    super(def);
    this.billboard = true;
    this.picture = new Picture(key, options);
    this.obj.add(this.picture);
  }
}

/** A picture that floats up and down in steps of whole pixels, waiting to be taken. */
abstract class PickUp extends PictureEntity {
  protected float(height: number, pixels: number, speed: number): void {
    this.picture.position.y = height + Math.round(pixels * Math.sin(speed * this.t)) / pixelsPerUnit;
  }
}

export class Crystal extends PickUp {
  constructor(def: EntityDef) {
    super(def, `crystal_${def.color}`);
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.float(0.12 + this.picture.scale.y / 2, 3, 2.5);
  }
}

export class Heart extends PickUp {
  constructor(def: EntityDef) {
    super(def, 'heart', { pixel: 1 / 20, anchor: 'center' });
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.float(0.45, 2, 2);
    this.obj.scale.setScalar(Math.sin(6 * this.t) > 0.6 ? 1.12 : 1);
  }
}

export class Star extends PickUp {
  /** Its number among the level's stars. */
  index = 0;

  constructor(def: EntityDef) {
    super(def, 'star', { pixel: 1 / 22, anchor: 'center' });
  }

  /** A star taken in an earlier run is there, but faint. */
  setGhost(taken: boolean): void {
    this.picture.material.transparent = taken;
    this.picture.material.opacity = taken ? 0.35 : 1;
    this.picture.material.alphaTest = taken ? 0 : 0.5;
    this.picture.material.needsUpdate = true;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    this.float(0.5, 3, 3);
  }
}

type Factory = (def: EntityDef, weatherType: string) => Entity;

const factories: ReadonlyMap<string, Factory> = new Map<string, Factory>([
  ['enemy', (def, weatherType) => new Enemy(def, weatherType)],
  ['crystal', def => new Crystal(def)],
  ['heart', def => new Heart(def)],
  ['star', def => new Star(def)],
  ['checkpoint', def => new PictureEntity(def, 'flag_off')],
  ['lever', def => new PictureEntity(def, 'lever_off')],
  ['sign', def => new PictureEntity(def, 'sign')],
  ['portal', def => new Portal(def)],
  ['deco', def => new PictureEntity(def, decoPicture(def))],
]);

/** Builds the entity of a definition. Throws for a type that nothing here can show. */
export function createEntity(def: EntityDef, weatherType: string): Entity {
  const factory = factories.get(def.type);
  if (!factory) throw new Error(`[level] objeto desconhecido: ${def.type}`);
  return factory(def, weatherType);
}

const decoPictures: ReadonlyMap<unknown, readonly string[]> = new Map([
  ['tree', ['deco_tree_1', 'deco_tree_2']],
  ['flower', ['deco_flower_1', 'deco_flower_2', 'deco_flower_3']],
  ['rock', ['deco_rock_1', 'deco_rock_2']],
]);
const tufts = ['deco_bush_2', 'deco_veg_1'];

function decoPicture({ kind, key, seed, pos: [x, y, z] }: EntityDef): string {
  if (kind === 'sprite') return typeof key === 'string' && hasArt(key) ? key : 'deco_stump';
  const random = seededRandom(typeof seed === 'number' ? seed : 73856093 * x + 19349663 * y + 83492791 * z);
  const pictures = decoPictures.get(kind) ?? tufts;
  return pictures[Math.floor(random() * pictures.length)] ?? 'deco_stump';
}
