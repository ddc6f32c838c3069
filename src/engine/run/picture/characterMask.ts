// The silhouettes of the player and the people and foes of a level, from which the post pass draws their outline.
import type { Camera, Object3D } from 'three';
import type { Engine } from '../engine';

const characterLayer = 2;

/** Puts the object and all below it among what the mask shows. Lights belong there too. */
export function markCharacter(object: Object3D): void {
  object.traverse(part => part.layers.enable(characterLayer));
}

/** Draws the characters alone on nothing. The caller sets the render target. */
export function renderMask({ renderer, scene }: Engine, camera: Camera): void {
  const { background } = scene;
  const { mask } = camera.layers;
  const alpha = renderer.getClearAlpha();
  scene.background = null;
  camera.layers.set(characterLayer);
  renderer.setClearAlpha(0);
  // The shadows of the picture are still there, and are drawn no second time.
  renderer.shadowMap.autoUpdate = false;
  renderer.render(scene, camera);
  renderer.shadowMap.autoUpdate = true;
  renderer.setClearAlpha(alpha);
  camera.layers.mask = mask;
  scene.background = background;
}
