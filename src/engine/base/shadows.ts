// What shadows are drawn with. The renderer has one material for all of them, and sets it up anew whenever a mesh of
// another kind comes next: hundreds of times in each frame of a big level. So each kind brings its own.
import { InstancedMesh, type Material, type Mesh, MeshDepthMaterial } from 'three';

const batched = new MeshDepthMaterial();
const skinned = new MeshDepthMaterial();
const instanced = new MeshDepthMaterial();
const colored = new MeshDepthMaterial();

/** An instanced mesh has its colours by then, if any. One whose pictures have holes needs a material for itself. */
export function shadowMaterial(mesh: Mesh): Material | undefined {
  if (mesh instanceof InstancedMesh) return mesh.instanceColor ? colored : instanced;
  if ('isBatchedMesh' in mesh) return batched;
  return 'isSkinnedMesh' in mesh ? skinned : undefined;
}
