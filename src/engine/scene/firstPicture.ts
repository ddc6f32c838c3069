// A shader is made when it is first needed, and that halts the game for a moment. What a level will need later is
// therefore in its first picture, too small or too far away to be seen.
import { type Material, Mesh, type Object3D } from 'three';

/** Draws the mesh in the next picture, and never again. */
export function drawOnce(root: Object3D, mesh: Mesh): void {
  mesh.scale.setScalar(0.0001);
  mesh.frustumCulled = false;
  mesh.onAfterRender = () => {
    mesh.visible = false;
  };
  root.add(mesh);
}

/** Draws one thing of each material in the next picture, also if it lies beyond the picture's edge. */
export function drawEachMaterial(root: Object3D): void {
  const drawn = new Set<Material | Material[]>();
  root.traverse(object => {
    if (!(object instanceof Mesh) || !object.frustumCulled || drawn.has(object.material)) return;
    drawn.add(object.material);
    object.frustumCulled = false;
    object.onAfterRender = () => {
      object.frustumCulled = true;
    };
  });
}
