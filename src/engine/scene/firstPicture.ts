// A shader is made when it is first needed, and that halts the game for a moment. What a level will need later is
// therefore in its first picture, too small to be seen.
import type { Mesh, Object3D } from 'three';

/** Draws the mesh in the next picture, and never again. */
export function drawOnce(root: Object3D, mesh: Mesh): void {
  mesh.scale.setScalar(0.0001);
  mesh.frustumCulled = false;
  mesh.onAfterRender = () => {
    mesh.visible = false;
  };
  root.add(mesh);
}
