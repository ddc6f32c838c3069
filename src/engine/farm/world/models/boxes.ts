// Boxes in flat colours, and the one material that everything at rest is drawn with.
import { BoxGeometry, type BufferGeometry, Mesh, MeshStandardMaterial, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import { farmScene } from '../../core/stage';

const boxGeometries = new Map<string, BoxGeometry>();
const flatMaterials = new Map<string, MeshStandardMaterial>();

const painted = markShared(new MeshStandardMaterial({ vertexColors: true, flatShading: true }));

/** A box in a flat colour, its middle at the place given. */
export function addBox(
  w: number,
  h: number,
  d: number,
  colour: string,
  x: number,
  y: number,
  z: number,
  parent: Object3D = farmScene,
): Mesh {
  const key = `${w}|${h}|${d}`;
  let geometry = boxGeometries.get(key);
  if (!geometry) {
    geometry = markShared(new BoxGeometry(w, h, d));
    boxGeometries.set(key, geometry);
  }
  return addShape(geometry, colour, x, y, z, parent);
}

/** Any other shape in a flat colour. */
export function addShape(
  geometry: BufferGeometry,
  colour: string,
  x: number,
  y: number,
  z: number,
  parent: Object3D = farmScene,
): Mesh {
  const shape = new Mesh(geometry, flatMaterial(colour));
  shape.position.set(x, y, z);
  shape.castShadow = true;
  shape.receiveShadow = true;
  parent.add(shape);
  return shape;
}

/** The material of a colour: everything in that colour shares it, so nobody may change it. */
export function flatMaterial(colour: string): MeshStandardMaterial {
  let material = flatMaterials.get(colour);
  if (!material) {
    material = markShared(new MeshStandardMaterial({ color: colour, flatShading: true }));
    flatMaterials.set(colour, material);
  }
  return material;
}

/** Takes its colours from the corners of what it draws: all baked things share it. */
export function paintedMaterial(): MeshStandardMaterial {
  return painted;
}
