// Puts the pieces of which blocks are made, each as an instance of a mesh.
import { type InstancedMesh, Matrix4 } from 'three';
import type { BlockCell } from '../level/blockWorld';
import type { Vec3 } from '../level/definition';

/** A piece of a block's look, seen from the middle of its cell. */
export interface BlockPart {
  readonly offset: Vec3;
  readonly size: Vec3;
}

export const wholeCell: BlockPart = { offset: [0, 0, 0], size: [1, 1, 1] };

/** A block that is gone keeps its instance; a scale of nothing would break the light on it. */
const leastScale = 0.0001;
const matrix = new Matrix4();

/** Puts one instance where the part is, while the block is scaled about its middle. */
export function placePart(mesh: InstancedMesh, index: number, block: BlockCell, part = wholeCell, scale = 1): void {
  const { offset, size } = part;
  const shown = Math.max(leastScale, scale);
  matrix.makeScale(size[0] * shown, size[1] * shown, size[2] * shown);
  matrix.setPosition(block.x + offset[0] * shown, block.y + offset[1] * shown, block.z + offset[2] * shown);
  mesh.setMatrixAt(index, matrix);
  mesh.instanceMatrix.needsUpdate = true;
}
