// Draws a frame: usually into a small pixel image, through the post pass and up to the screen.
import type { Camera, Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { numberOf } from '../../level/values';
import { renderTheme } from '../../scene/renderTheme';
import type { Engine } from '../engine';
import { largestWhole } from '../load/streaming';
import { updateMapLabels } from '../menu/levelMap';
import { showsLevel, updateAir } from './air';
import { leastViewWidth } from './cameraGoal';
import { renderMask } from './characterMask';
import { aimCamera } from './frameCamera';
import type { DrawingWay } from './pictureState';

/** Big levels are built around the camera's target, for this many milliseconds a frame. */
const buildTime = 4;
/** What is built lies this much farther than what is seen. */
const buildMargin = 16;
const leastSight = 44;

/** Screen pixels for each of the picture: the level's height fills the window, unless too little of the way would show. */
function automaticScale(width: number, height: number): number {
  const byHeight = Math.round(height / (pixelsPerUnit * renderTheme.pixel.blocksVisible));
  return Math.max(1, Math.min(byHeight, Math.floor(width / (pixelsPerUnit * leastViewWidth))));
}

/** Fits the drawing to the container: the pixel scale follows from its size, the small images from the scale. */
export function resize(engine: Engine): void {
  const { canvas, container, picture } = engine;
  const width = container.clientWidth || window.innerWidth;
  const height = container.clientHeight || window.innerHeight;
  engine.gpu?.setPixelRatio(1);
  engine.gpu?.setSize(width, height);
  engine.post?.invalidate();
  // Enlarged pixels keep their edges.
  canvas.style.imageRendering = 'pixelated';
  engine.sizeStale = false;
  // A canvas of another size is empty.
  engine.redraw = true;
  Object.assign(picture, { width, height, sizedFor: 'pixels' });

  const chosen = numberOf(engine.comp(engine.camKind), 'pixelSize', 0);
  engine.pixelScale = chosen > 0 ? chosen : automaticScale(width, height);
  for (const image of [engine.rt, engine.rtFx, engine.rtMask]) {
    image.setSize(Math.ceil(width / engine.pixelScale), Math.ceil(height / engine.pixelScale));
  }
  engine.postUniforms.texel.value.set(1 / engine.rt.width, 1 / engine.rt.height);
  engine.gameViewH = engine.rt.height / pixelsPerUnit;
}

export function render(engine: Engine, dt: number): void {
  const { picture } = engine;
  if (picture.titleArt.on) return;
  const way = drawingWay(engine);
  if (engine.sizeStale || (way === 'pixels' && picture.sizedFor !== way)) resize(engine);
  const { view } = picture;
  aimCamera(engine, dt, view);
  engine.activeCam = view.camera;
  updateAir(engine, dt, view);
  engine.camera.updateMatrixWorld();
  if (engine.state === 'map') updateMapLabels(engine);
  else buildAround(engine, view.target);

  if (!picture.last.isOutdated(engine, dt)) return;
  switch (way) {
    case 'post':
      drawPost(engine, view.camera, dt);
      break;
    case 'direct':
      drawDirect(engine, view.camera);
      break;
    case 'pixels':
      if (view.camera === engine.persp && engine.comp('cameraFollow')?.pixel === false) drawPlain(engine, view.camera);
      else drawPixels(engine, view.camera);
  }
  engine.redraw = false;
}

function drawingWay(engine: Engine): DrawingWay {
  if (engine.post && showsLevel(engine)) return 'post';
  return engine.module?.directRender && engine.state !== 'map' ? 'direct' : 'pixels';
}

/** A big level is built as the camera comes near, and only what is near is drawn. */
function buildAround({ cam, world, worldR }: Engine, { x, z }: Vector3): void {
  if (world.blocks.length <= largestWhole) return;
  const sight = Math.max(leastSight, 2.6 * cam.viewH);
  worldR.stream(x, z, sight + buildMargin, buildTime);
  worldR.setFocus(x, z, sight);
}

/** Points have their size in pixels of what they are drawn into. */
function sizePoints({ atmo, cam, fx, fxAdd }: Engine, height: number): void {
  const pixelsPerBlock = height / cam.viewH;
  for (const points of [fx, fxAdd, atmo]) points?.setScale(pixelsPerBlock);
}

function drawPost(engine: Engine, camera: Camera, dt: number): void {
  const { canvas, picture, post, renderer } = engine;
  if (!post) return;
  post.resize(renderer, picture.width, picture.height);
  picture.sizedFor = 'post';
  sizePoints(engine, canvas.height);
  post.camera = camera;
  post.render(dt);
}

/** Straight to the screen at the device's own resolution, until the next `resize`. */
function drawDirect(engine: Engine, camera: Camera): void {
  const { canvas, picture, renderer } = engine;
  if (picture.sizedFor !== 'direct') {
    renderer.setPixelRatio(Math.min(window.devicePixelRatio, 2));
    canvas.style.imageRendering = 'auto';
    picture.sizedFor = 'direct';
  }
  drawPlain(engine, camera);
}

function drawPlain(engine: Engine, camera: Camera): void {
  sizePoints(engine, engine.canvas.height);
  engine.renderer.render(engine.scene, camera);
}

function drawPixels(engine: Engine, camera: Camera): void {
  const { postCam, postUniforms, renderer } = engine;
  sizePoints(engine, engine.rt.height);
  renderer.setRenderTarget(engine.rt);
  renderer.render(engine.scene, camera);
  if (postUniforms.outline.value > 0.001) {
    renderer.setRenderTarget(engine.rtMask);
    renderMask(engine, camera);
  }
  renderer.setRenderTarget(engine.rtFx);
  renderer.render(engine.postScene, postCam);
  renderer.setRenderTarget(null);
  renderer.render(engine.blitScene, postCam);
}
