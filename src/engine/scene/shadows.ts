// What the shadows of instanced meshes are drawn with. All others share a material that the renderer has. It would set
// that one up anew whenever a mesh of another kind comes next, hundreds of times in each frame of a big level.
import { type BatchedMesh, type InstancedMesh, type Material, MeshDepthMaterial } from 'three';

const batched = new MeshDepthMaterial();
const colored = new MeshDepthMaterial();
const plain = new MeshDepthMaterial();

/** For a mesh whose pictures have no holes; an instanced one has its colours by then, if any. */
export function shadowMaterial(mesh: InstancedMesh | BatchedMesh): Material {
  if ('isBatchedMesh' in mesh) return batched;
  return mesh.instanceColor ? colored : plain;
}
