// Many blocks as one instanced mesh.
import { type BufferGeometry, InstancedMesh, type Material, Matrix4 } from 'three';
import type { BlockCell } from '../level/blockWorld';

type Size = readonly [x: number, y: number, z: number];

const wholeCell: Size = [1, 1, 1];
const place = new Matrix4();

/** One instance in each block's cell, moved up by `lift`. */
export function blockInstances<M extends Material | Material[]>(
  geometry: BufferGeometry,
  material: M,
  blocks: readonly BlockCell[],
  size: Size = wholeCell,
  lift = 0,
): InstancedMesh<BufferGeometry, M> {
  const mesh = new InstancedMesh(geometry, material, blocks.length);
  placeInstances(mesh, blocks, size, lift);
  return mesh;
}

export function placeInstances(mesh: InstancedMesh, blocks: readonly BlockCell[], size: Size, lift = 0): void {
  for (const [i, { x, y, z }] of blocks.entries()) {
    mesh.setMatrixAt(i, place.makeScale(...size).setPosition(x, y + lift, z));
  }
  mesh.instanceMatrix.needsUpdate = true;
  mesh.computeBoundingSphere();
}
