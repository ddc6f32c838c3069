// Dirt to be swept away: it shrinks with every sweep.
import { Mesh, type Object3D, PlaneGeometry } from 'three';
import { artImage, artTexture, hasArt, pictureMaterial } from '../base/art';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { Entity } from './entity';
import { sharedLook } from './looks';

/** A brown heap for a game that brings no pictures of dirt. */
const heap = { key: 'deco_rock_1', color: '#c8965f' };

export class Dirt extends Entity {
  /** Sweeps still needed. */
  hp: number;
  readonly maxHp: number;
  private readonly mesh: Object3D;
  private readonly width: number;
  private readonly height: number;

  constructor(def: EntityDef) {
    super(def);
    this.hp = this.maxHp = numberOf(def, 'hp', 2);
    this.billboard = true;
    const key = textOf(def, 'skin', defaultSkin(def));
    this.mesh = sharedLook(`dirt:${key}`, () => buildPicture(key));
    this.width = this.mesh.scale.x;
    this.height = this.mesh.scale.y;
    this.obj.add(this.mesh);
  }

  /** One stroke of the broom. True when it was the one that cleared the dirt away. */
  sweep(): boolean {
    if (!this.alive) return false;
    this.hp--;
    const size = 0.6 + 0.4 * Math.max(0.35, this.hp / this.maxHp);
    this.resize(this.mesh.scale.x * size, this.mesh.scale.y * size);
    if (this.hp > 0) return false;
    this.remove();
    return true;
  }

  /** Dirt that comes back is whole again. */
  override revive(): void {
    super.revive();
    this.hp = this.maxHp;
    this.resize(this.width, this.height);
  }

  private resize(width: number, height: number): void {
    this.mesh.scale.set(width, height, 1);
    this.mesh.position.y = height / 2;
  }
}

function defaultSkin({ pos: [x, , z] }: EntityDef): string {
  return `sujeira_${1 + (Math.abs(Math.round(7 * x + 3 * z)) % 3)}`;
}

function buildPicture(skin: string): Mesh {
  const { key, color } = hasArt(skin) ? { key: skin, color: '#ffffff' } : heap;
  const picture = new Mesh(new PlaneGeometry(1, 1), pictureMaterial({ map: artTexture(key), color }));
  picture.castShadow = true;
  const art = artImage(key);
  const width = Math.min(1.6, art.width / 20);
  picture.scale.set(width, (width * art.height) / art.width, 1);
  picture.position.y = picture.scale.y / 2;
  return picture;
}
