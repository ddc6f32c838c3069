// What entities look like, built once for the run and then copied: sixty crystals share one geometry.
import {
  AdditiveBlending,
  BufferAttribute,
  type BufferGeometry,
  Color,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  SphereGeometry,
} from 'three';
import { markTreeShared } from '../base/shared';
import { paintedToonMaterial, type VoxelBatch } from '../scene/voxels';

const looks = new Map<string, Object3D>();

/** A copy of the look of this name. The first caller builds it; all copies draw with its geometry and materials. */
export function sharedLook(name: string, build: () => Object3D): Object3D {
  let look = looks.get(name);
  if (!look) {
    look = build();
    markTreeShared(look);
    looks.set(name, look);
  }
  return look.clone();
}

/** The geometry with one colour at all its corners. */
export function painted(geometry: BufferGeometry, color: string): BufferGeometry {
  const { r, g, b } = new Color(color);
  const colors = new Float32Array(geometry.getAttribute('position').count * 3);
  for (let i = 0; i < colors.length; i += 3) colors.set([r, g, b], i);
  return geometry.setAttribute('color', new BufferAttribute(colors, 3));
}

/** The boxes as one mesh that stands still in itself. */
export function solidMesh(batch: VoxelBatch): Mesh {
  const mesh = new Mesh(batch.culledGeometry(), paintedToonMaterial());
  mesh.castShadow = mesh.receiveShadow = true;
  return mesh;
}

/** A ball of light round something, which fog does not turn into a disc. */
export function glow(radius: number, color: string, opacity: number): Mesh {
  const material = new MeshBasicMaterial({
    color,
    opacity,
    transparent: true,
    blending: AdditiveBlending,
    depthWrite: false,
    fog: false,
  });
  return new Mesh(new SphereGeometry(radius, 16, 12), material);
}
