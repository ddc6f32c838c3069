// A villager to talk to, with a mark over the head until the talk begins.
import { Mesh, MeshBasicMaterial, type Object3D, OctahedronGeometry, type Vector3 } from 'three';
import { hasArt, toonMaterial } from '../base/art';
import { pixelsPerUnit } from '../base/common';
import { hasSheet, SpriteStrip, sheetFrame } from '../base/sheets';
import type { EntityDef } from '../level/definition';
import { textOf } from '../level/values';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';
import { sharedLook } from './looks';

const sheetPrefix = 'sheet:';
const sheetHeight = 1.5;
const markHeight = 1.85;

export class Npc extends Entity {
  readonly name: string;
  /** There for a look from a sprite sheet. */
  readonly sprite: SpriteStrip | undefined;
  /** −1 while nobody talks to them. */
  line = -1;
  /** The trade is done. */
  traded = false;
  private readonly mark: Object3D = sharedLook('npcMark', buildMark);

  constructor(def: EntityDef) {
    super(def);
    this.name = textOf(def, 'name');
    const look = textOf(def, 'look', `${sheetPrefix}farmer`);
    const sheet = look.startsWith(sheetPrefix) ? look.slice(sheetPrefix.length) : '';
    if (hasSheet(sheet)) this.sprite = litStrip(sheet);
    this.billboard = !this.sprite;
    this.mark.position.y = markHeight;
    this.obj.add(this.sprite?.root ?? buildFigure(look), this.mark);
  }

  /** Where what they say is anchored. */
  head(out: Vector3): Vector3 {
    this.obj.getWorldPosition(out).y += 1.9;
    return out;
  }

  override update(dt: number, camYaw: number): void {
    super.update(dt, camYaw);
    const { mark, sprite, t } = this;
    mark.visible = this.line < 0;
    mark.position.y = markHeight + 0.06 * Math.sin(4 * t);
    mark.rotation.y = 2 * t;
    if (!sprite) return;
    sprite.face(camYaw, 1);
    sprite.setFrame(sheetFrame(sprite.key, false, t, 6) ?? Math.floor(1.5 * t) % 2);
  }
}

/** The level's light falls on them as on those of voxels; a little of their own keeps their faces readable in the dark. */
function litStrip(sheet: string): SpriteStrip {
  const strip = new SpriteStrip(sheet, sheetHeight);
  const { tex: map } = strip;
  const ownLight = { emissive: '#ffffff', emissiveMap: map, emissiveIntensity: 0.2 };
  strip.mesh.material = toonMaterial({ map, alphaTest: 0.5, ...ownLight });
  return strip;
}

/** Whose look is missing is as tall as those from a sheet. */
function buildFigure(look: string): Object3D {
  return hasArt(look) ? voxelFromArt(look) : voxelFromArt('icon_player', { voxel: sheetHeight / pixelsPerUnit });
}

function buildMark(): Mesh {
  return new Mesh(new OctahedronGeometry(0.12), new MeshBasicMaterial({ color: '#ffd21f' }));
}
