// A plain ball, box, crystal or picture, for levels and game modules to give a meaning to.
import {
  BoxGeometry,
  type BufferGeometry,
  Float32BufferAttribute,
  LatheGeometry,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  SphereGeometry,
  Vector2,
} from 'three';
import { hasArt, toonMaterial } from '../base/art';
import { markShared } from '../base/shared';
import type { EntityDef } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { cutawayTree } from '../scene/cutaway';
import { voxelFromArt } from '../scene/voxels';
import { Entity } from './entity';

const ball = markShared(new SphereGeometry(0.4, 16, 12));
const box = markShared(new BoxGeometry(0.8, 0.8, 0.8));
const crystal = markShared(cutCrystal());

export class Thing extends Entity {
  constructor(def: EntityDef) {
    super(def);
    this.obj.add(buildThing(def));
    cutawayTree(this.obj);
    // Scales from the object's origin, so the lift of 0.5 grows too: at scale 2 a box has its
    // middle at 1 and its underside at 0.2.
    this.obj.scale.setScalar(numberOf(def, 'scale', 1));
  }
}

function buildThing(def: EntityDef): Object3D {
  const key = textOf(def, 'key');
  // A sprite whose key has no art falls through and becomes a box, as does a shape that is not
  // named below.
  if (def.shape === 'sprite' && hasArt(key)) return voxelFromArt(key);
  const color = textOf(def, 'color', '#ffd21f');
  const body =
    def.shape === 'crystal'
      ? new Mesh(crystal, new MeshBasicMaterial({ color, vertexColors: true }))
      : new Mesh(def.shape === 'sphere' ? ball : box, toonMaterial({ color }));
  body.position.y = 0.5;
  body.castShadow = true;
  return body;
}

/** Six sides and two tips. Its light is its own: each face has a tone, the brightest up and to the left. */
function cutCrystal(): BufferGeometry {
  const outline = [new Vector2(0, -0.5), new Vector2(0.27, -0.2), new Vector2(0.27, 0.15), new Vector2(0, 0.55)];
  // Without shared corners computeVertexNormals gives flat normals, so a face gets one tone; with
  // the index kept, neighbouring faces would blend into each other.
  const geometry = new LatheGeometry(outline, 6).toNonIndexed();
  geometry.computeVertexNormals();
  const normal = geometry.getAttribute('normal');
  const tones: number[] = [];
  for (let corner = 0; corner < normal.count; corner++) {
    const light = 0.6 * normal.getY(corner) - 0.4 * normal.getX(corner) + 0.2 * normal.getZ(corner);
    // A face pointing straight up gets 0.7 + 0.45 * 0.6 = 0.97, one pointing straight down 0.43.
    // The basic material ignores lamps and multiplies its colour by this.
    const tone = 0.7 + 0.45 * light;
    tones.push(tone, tone, tone);
  }
  return geometry.setAttribute('color', new Float32BufferAttribute(tones, 3));
}
