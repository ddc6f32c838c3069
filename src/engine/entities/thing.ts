// A plain ball, box or picture, for levels and game modules to give a meaning to.
import { BoxGeometry, Mesh, type Object3D, SphereGeometry } from 'three';
import { hasArt, toonMaterial } from '../base/art';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

const ball = markShared(new SphereGeometry(0.4, 16, 12));
const box = markShared(new BoxGeometry(0.8, 0.8, 0.8));

export class Thing extends Entity {
  constructor(def: EntityDef) {
    super(def);
    this.obj.add(buildThing(def));
    this.obj.scale.setScalar(numberOf(def, 'scale', 1));
  }
}

function buildThing(def: EntityDef): Object3D {
  const key = textOf(def, 'key');
  if (def.shape === 'sprite' && hasArt(key)) return voxelFromArt(key);
  const body = new Mesh(def.shape === 'sphere' ? ball : box, toonMaterial({ color: textOf(def, 'color', '#ffd21f') }));
  body.position.y = 0.5;
  body.castShadow = true;
  return body;
}
