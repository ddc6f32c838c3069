// Turns the camera goal into the camera of the frame: seen from the side, from above, over the player's shoulder, or
// as a game module wants it.
import { type Camera, MathUtils, type PerspectiveCamera, Vector3 } from 'three';
import { numberOf } from '../../level/values';
import type { Engine } from '../engine';
import type { EngineState } from '../states';

/** How far the orthographic camera stands from its target. */
const cameraDistance = 60;
const shakeDecay = 1.5;

/** Where a place is worked on, the camera keeps this far from a wall behind it, and from the place. */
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
  const { cam, camera, rt } = engine;
  const aspect = rt.width / rt.height;
  view.width = cam.viewH * aspect;
  aimOrthographic(engine, dt, view);
  view.camera = camera;
  view.skyCamera = undefined;
  view.distance = cameraDistance;

  const module = engine.state === 'map' ? undefined : engine.module;
  const fov = softPerspective(engine);
  if (module?.cam3d) {
    view.camera = view.skyCamera = module.cam3d;
    view.distance = 0;
    setLens(module.cam3d, module.cam3d.fov, aspect);
    // The sky hangs from it, and only shows where the camera stands in the scene.
    if (!module.cam3d.parent) engine.levelRoot.add(engine.picture.stand.clear().add(module.cam3d));
    engine.picture.stand.position.copy(jitter);
  } else if (engine.camKind === 'cameraFollow' && !beforePlay.has(engine.state)) {
    view.camera = engine.persp;
    view.distance = 0;
    setLens(engine.persp, numberOf(engine.comp('cameraFollow'), 'fov', 55), aspect);
    if (engine.ctrl === 'pointer') lookOn(engine, view.target);
    else engine.picture.follow.place(engine, engine.persp, view.target, dt);
    engine.persp.position.add(jitter);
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
  if (engine.camKind !== 'cameraIso' || engine.module || engine.state === 'title' || engine.state === 'map') return 0;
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
  const { cam, camera, camKind, rt } = engine;
  const { pitch, viewH, yaw } = cam;
  camera.left = -width / 2;
  camera.right = width / 2;
  camera.top = viewH / 2;
  camera.bottom = -viewH / 2;
  camera.updateProjectionMatrix();

  target.copy(cam.target);
  toCamera.set(Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch));
  right.set(Math.cos(yaw), 0, -Math.sin(yaw));
  up.crossVectors(toCamera, right);
  const pixel = viewH / rt.height;
  const level = camKind === 'cameraSide' && pitch === 0;
  const tilted = camKind === 'cameraIso' && softPerspective(engine) === 0;
  if (engine.state !== 'rotating' && (level || tilted)) {
    snapAlong(target, right, pixel);
    snapAlong(target, up, pixel);
  }

  engine.shake = Math.max(0, engine.shake - shakeDecay * dt);
  jitter.copy(right).multiplyScalar(jolt(engine.shake, pixel));
  jitter.y += jolt(engine.shake, pixel);
  stand(camera, target, cameraDistance);
}

/** Moves a point along an axis of length 1 to the nearest whole step. */
export function snapAlong(point: Vector3, axis: Vector3, step: number): void {
  const along = point.dot(axis);
  point.addScaledVector(axis, Math.round(along / step) * step - along);
}

/** A random push of whole pixels. */
function jolt(shake: number, pixel: number): number {
  return Math.round((shake * shake * 2 * (Math.random() - 0.5)) / pixel) * pixel;
}

/** Stands before the place that is worked on, nearer where a wall is in the way. */
function lookOn(engine: Engine, target: Vector3): void {
  const { persp, world } = engine;
  const component = engine.comp('cameraFollow');
  const back = numberOf(component, 'distance', 7);
  const height = numberOf(component, 'height', 3);
  const length = Math.hypot(back, height);
  const elevation = Math.atan2(height, back) + engine.orbitPitch;
  const { yaw } = engine.cam;
  toCamera.set(Math.sin(yaw) * Math.cos(elevation), Math.sin(elevation), Math.cos(yaw) * Math.cos(elevation));
  const free = world.raycast(target.x, target.y, target.z, toCamera.x, toCamera.y, toCamera.z, length);
  persp.position.copy(target).addScaledVector(toCamera, Math.max(closest, free - wallGap));
  persp.lookAt(target);
}
