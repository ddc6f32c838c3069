// What stands in the engine's scene in every level: the light, the player and the root of the level.
import { BasicShadowMap, WebGLRenderer } from 'three';
import type { Engine } from './engine';
import { blitQuad, postQuad } from './picture/postShader';
import { bloodCollide } from './play/effects';

export function createCanvas(container: HTMLElement): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.addEventListener('contextmenu', event => event.preventDefault());
  container.append(canvas);
  return canvas;
}

export function createRenderer(canvas: HTMLCanvasElement): WebGLRenderer {
  const renderer = new WebGLRenderer({ canvas, antialias: false });
  // Asking for a shader's errors waits until it is compiled.
  renderer.debug.checkShaderErrors = import.meta.env.DEV;
  renderer.shadowMap.enabled = true;
  renderer.shadowMap.type = BasicShadowMap;
  return renderer;
}

export function setStage(engine: Engine): void {
  const { avatar, scene, sun } = engine;
  engine.postScene.add(postQuad(engine.postUniforms));
  engine.blitScene.add(blitQuad(engine.rtFx.texture, engine.postUniforms));

  scene.add(engine.camera, engine.persp, engine.levelRoot, engine.fx.points, engine.fxAdd.points, avatar.root);
  scene.add(engine.picture.debugGrid.root);
  // The lights shine in the characters' mask too: without them every character would need a second shader.
  for (const character of [avatar.root, engine.hemi, engine.amb, sun]) engine.markCharacter(character);
  engine.fx.collider = point => bloodCollide(engine, point);

  sun.castShadow = true;
  sun.shadow.mapSize.set(2048, 2048);
  sun.shadow.camera.left = sun.shadow.camera.bottom = -24;
  sun.shadow.camera.right = sun.shadow.camera.top = 24;
  sun.shadow.camera.near = 1;
  sun.shadow.camera.far = 120;
  sun.shadow.bias = -0.0008;
  sun.shadow.normalBias = 0.02;
  scene.add(engine.hemi, engine.amb, sun, sun.target);
}
