// Turns the camera goal into the camera of the frame, and draws the scene: into a small pixel image, through the post
// pass and up to the screen.
import { type Camera, Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { numberOf } from '../../level/values';
import { alongAxis, depthAxis, viewToWorld } from '../../level/views';
import { renderTheme } from '../../scene/renderTheme';
import type { Engine } from '../engine';
import { updateMapLabels } from '../menu/levelMap';

const cameraDistance = 60;
const sunDistance = 50;
const shakeDecay = 1.5;
/** Lightning seen through the pixel look. */
const flashShare = 0.6;

const vertical = new Vector3(0, 1, 0);
const sunlight = new Vector3(-0.55, 1, 0.75).normalize();

// Reused in every frame.
const target = new Vector3();
const toCamera = new Vector3();
const right = new Vector3();
const up = new Vector3();
const jitter = new Vector3();

/** Fits the drawing to the container: the pixel scale follows from its height, the small images from the scale. */
export function resize(engine: Engine): void {
  const { canvas, container } = engine;
  const width = container.clientWidth || window.innerWidth;
  const height = container.clientHeight || window.innerHeight;
  engine.gpu?.setPixelRatio(1);
  engine.gpu?.setSize(width, height);
  // Enlarged pixels keep their edges.
  canvas.style.imageRendering = 'pixelated';
  engine.sizeStale = false;

  const chosen = numberOf(engine.comp(engine.camKind), 'pixelSize', 0);
  const automatic = Math.max(1, Math.round(height / (pixelsPerUnit * renderTheme.pixel.blocksVisible)));
  engine.pixelScale = chosen > 0 ? chosen : automatic;
  for (const image of [engine.rt, engine.rtFx, engine.rtMask]) {
    image.setSize(Math.ceil(width / engine.pixelScale), Math.ceil(height / engine.pixelScale));
  }
  engine.gameViewH = engine.rt.height / pixelsPerUnit;
}

export function render(engine: Engine, dt: number): void {
  if (engine.sizeStale) resize(engine);
  const { cam, camera, chess, rt } = engine;
  const aspect = rt.width / rt.height;
  const viewW = cam.viewH * aspect;
  camera.left = -viewW / 2;
  camera.right = viewW / 2;
  camera.top = cam.viewH / 2;
  camera.bottom = -cam.viewH / 2;
  camera.updateProjectionMatrix();

  aim(engine, dt);
  if (chess?.cam3d) {
    chess.cam3d.aspect = aspect;
    chess.cam3d.updateProjectionMatrix();
  }
  engine.activeCam = chess?.cam3d ?? camera;

  placeSun(engine);
  updateSky(engine, viewW, aspect);
  updateWeather(engine, dt, viewW);
  engine.fx.setScale(rt.height / cam.viewH);
  engine.fxAdd.setScale(rt.height / cam.viewH);
  camera.updateMatrixWorld();
  if (engine.state === 'map') updateMapLabels(engine);
  if (chess?.directRender) drawDirect(engine, engine.activeCam);
  else drawPixels(engine, engine.activeCam);
}

/** Places the orthographic camera. Its target keeps to whole pixels, so that the picture does not shimmer. */
function aim(engine: Engine, dt: number): void {
  const { cam, camera, rt } = engine;
  const { yaw, pitch } = cam;
  target.copy(cam.target);
  toCamera.set(Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch));
  right.set(Math.cos(yaw), 0, -Math.sin(yaw));

  if (engine.state !== 'rotating') {
    if (engine.camKind === 'cameraSide' && pitch === 0) snapToView(engine);
    if (engine.camKind === 'cameraIso' && rt.height > 0) {
      up.crossVectors(toCamera, right).normalize();
      snapAlong(right, cam.viewH / rt.height);
      snapAlong(up, cam.viewH / rt.height);
    }
  }

  engine.shake = Math.max(0, engine.shake - shakeDecay * dt);
  jitter.copy(right).multiplyScalar(jolt(engine.shake));
  jitter.y += jolt(engine.shake);
  target.add(jitter);
  camera.position.copy(target).addScaledVector(toCamera, cameraDistance);
  camera.lookAt(target);
  target.sub(jitter);
}

function snapToView({ view }: Engine): void {
  const along = Math.round(alongAxis(target.x, target.z, view) * pixelsPerUnit) / pixelsPerUnit;
  const { x, z } = viewToWorld(along, depthAxis(target.x, target.z, view), view);
  target.set(x, Math.round(target.y * pixelsPerUnit) / pixelsPerUnit, z);
}

function snapAlong(axis: Vector3, step: number): void {
  const along = target.dot(axis);
  target.addScaledVector(axis, Math.round(along / step) * step - along);
}

/** A random push of whole pixels. */
function jolt(shake: number): number {
  return Math.round(shake * shake * 2 * pixelsPerUnit * (Math.random() - 0.5)) / pixelsPerUnit;
}

function placeSun({ cam, sun }: Engine): void {
  sun.position.copy(sunlight).applyAxisAngle(vertical, cam.yaw).multiplyScalar(sunDistance).add(target);
  sun.target.position.copy(target);
}

/** The sky hangs from the camera that draws the frame. */
function updateSky({ bg, cam, camera, chess }: Engine, viewW: number, aspect: number): void {
  if (!bg) return;
  bg.update(target, viewW, cam.viewH);
  const carrier = chess?.cam3d ?? camera;
  if (bg.sky.parent !== carrier) carrier.add(bg.sky);
  if (chess?.cam3d) bg.fitPerspective(chess.cam3d.fov, aspect);
}

function updateWeather({ cam, postUniforms, state, weather }: Engine, dt: number, viewW: number): void {
  const shown = state !== 'title' && state !== 'map';
  weather.root.visible = shown;
  if (shown) weather.update(dt, target, viewW, cam.viewH, cam.yaw);
  const tint = weather.tint();
  postUniforms.tint.value.copy(tint.color);
  postUniforms.tintAmt.value = shown ? tint.amount : 0;
  postUniforms.flash.value = shown ? flashShare * weather.lightning * weather.strength : 0;
}

/** Straight to the screen at the device's own resolution, until the next `resize`. */
function drawDirect({ canvas, renderer, scene }: Engine, camera: Camera): void {
  const ratio = Math.min(window.devicePixelRatio, 2);
  if (renderer.getPixelRatio() !== ratio) {
    renderer.setPixelRatio(ratio);
    canvas.style.imageRendering = 'auto';
  }
  renderer.render(scene, camera);
}

function drawPixels(engine: Engine, camera: Camera): void {
  const { postCam, renderer } = engine;
  renderer.setRenderTarget(engine.rt);
  renderer.render(engine.scene, camera);
  renderer.setRenderTarget(engine.rtFx);
  renderer.render(engine.postScene, postCam);
  renderer.setRenderTarget(null);
  renderer.render(engine.blitScene, postCam);
}
