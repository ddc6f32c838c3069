// Turns the camera goal into the camera of the frame: seen from the side, from above, over the player's shoulder, or
// as a game module wants it.
import { type Camera, MathUtils, type PerspectiveCamera, Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { numberOf } from '../../level/values';
import { alongAxis, depthAxis, viewToWorld } from '../../level/views';
import type { Engine } from '../engine';
import type { EngineState } from '../states';

/** How far the orthographic camera stands from its target. */
const cameraDistance = 60;
const shakeDecay = 1.5;

/** The follow camera keeps this far from a wall behind it, and from the player. */
const wallGap = 0.3;
const closest = 0.8;

const beforePlay: ReadonlySet<EngineState> = new Set<EngineState>(['title', 'intro', 'map']);

export interface FrameView {
  camera: Camera;
  /** What the camera looks at. */
  readonly target: Vector3;
  /** Visible width at the target. */
  width: number;
  /** The perspective camera that the sky has to fill; without one the view is orthographic. */
  skyCamera: PerspectiveCamera | undefined;
  /** Distance from the camera at which the level begins; fog counts from there. */
  distance: number;
}

// Reused in every frame.
const toCamera = new Vector3();
const right = new Vector3();
const up = new Vector3();
const jitter = new Vector3();
const lookPoint = new Vector3();

/** Places the camera that draws this frame, and writes down how it looks at the level. */
export function aimCamera(engine: Engine, dt: number, view: FrameView): void {
  const { cam, camera, chess, rt } = engine;
  const aspect = rt.width / rt.height;
  view.width = cam.viewH * aspect;
  aimOrthographic(engine, dt, view);
  view.camera = camera;
  view.skyCamera = undefined;
  view.distance = cameraDistance;

  const module = engine.state === 'map' ? undefined : chess;
  const fov = softPerspective(engine);
  if (module?.cam3d) {
    view.camera = view.skyCamera = module.cam3d;
    view.distance = 0;
    setLens(module.cam3d, module.cam3d.fov, aspect);
  } else if (engine.camKind === 'cameraFollow' && !beforePlay.has(engine.state)) {
    view.camera = engine.persp;
    view.distance = 0;
    followPlayer(engine, view.target, aspect);
  } else if (fov > 0) {
    // The height seen at the target stays the same.
    view.distance = cam.viewH / 2 / Math.tan(MathUtils.degToRad(fov / 2));
    view.camera = view.skyCamera = engine.persp;
    setLens(engine.persp, fov, aspect);
    stand(engine.persp, view.target, view.distance);
  }
}

/** A light perspective in place of the isometric camera's parallel view, in degrees. */
function softPerspective(engine: Engine): number {
  if (engine.camKind !== 'cameraIso' || engine.chess || engine.state === 'title' || engine.state === 'map') return 0;
  return numberOf(engine.comp('cameraIso'), 'fov', 0);
}

function setLens(camera: PerspectiveCamera, fov: number, aspect: number): void {
  camera.fov = fov;
  camera.aspect = aspect;
  camera.updateProjectionMatrix();
}

/** Puts a camera at a distance from the target, in the direction of this frame, with this frame's shake. */
function stand(camera: Camera, target: Vector3, distance: number): void {
  lookPoint.copy(target).add(jitter);
  camera.position.copy(lookPoint).addScaledVector(toCamera, distance);
  camera.lookAt(lookPoint);
}

/** Its target keeps to whole pixels, so that the picture does not shimmer as it moves. */
function aimOrthographic(engine: Engine, dt: number, { target, width }: FrameView): void {
  const { cam, camera, rt } = engine;
  const { pitch, viewH, yaw } = cam;
  camera.left = -width / 2;
  camera.right = width / 2;
  camera.top = viewH / 2;
  camera.bottom = -viewH / 2;
  camera.updateProjectionMatrix();

  target.copy(cam.target);
  toCamera.set(Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch));
  right.set(Math.cos(yaw), 0, -Math.sin(yaw));
  if (engine.state !== 'rotating') {
    if (engine.camKind === 'cameraSide' && pitch === 0) snapToView(engine, target);
    if (engine.camKind === 'cameraIso' && softPerspective(engine) === 0) {
      up.crossVectors(toCamera, right).normalize();
      snapAlong(target, right, viewH / rt.height);
      snapAlong(target, up, viewH / rt.height);
    }
  }

  engine.shake = Math.max(0, engine.shake - shakeDecay * dt);
  jitter.copy(right).multiplyScalar(jolt(engine.shake));
  jitter.y += jolt(engine.shake);
  stand(camera, target, cameraDistance);
}

function snapToView({ view }: Engine, target: Vector3): void {
  const along = Math.round(alongAxis(target.x, target.z, view) * pixelsPerUnit) / pixelsPerUnit;
  const { x, z } = viewToWorld(along, depthAxis(target.x, target.z, view), view);
  target.set(x, Math.round(target.y * pixelsPerUnit) / pixelsPerUnit, z);
}

/** Moves a point along an axis of length 1 to the nearest whole step. */
export function snapAlong(point: Vector3, axis: Vector3, step: number): void {
  const along = point.dot(axis);
  point.addScaledVector(axis, Math.round(along / step) * step - along);
}

/** A random push of whole pixels. */
function jolt(shake: number): number {
  return Math.round(shake * shake * 2 * pixelsPerUnit * (Math.random() - 0.5)) / pixelsPerUnit;
}

/** Stands behind the player, nearer where a wall is in the way. */
function followPlayer(engine: Engine, target: Vector3, aspect: number): void {
  const { persp, world } = engine;
  const component = engine.comp('cameraFollow');
  const back = numberOf(component, 'distance', 7);
  const height = numberOf(component, 'height', 3);
  const length = Math.hypot(back, height);
  const elevation = Math.atan2(height, back) + engine.orbitPitch;
  const { yaw } = engine.cam;
  toCamera.set(Math.sin(yaw) * Math.cos(elevation), Math.sin(elevation), Math.cos(yaw) * Math.cos(elevation));
  const free = world.raycast(target.x, target.y, target.z, toCamera.x, toCamera.y, toCamera.z, length);
  setLens(persp, numberOf(component, 'fov', 55), aspect);
  persp.position
    .copy(target)
    .addScaledVector(toCamera, Math.max(closest, free - wallGap))
    .add(jitter);
  persp.lookAt(target);
}
