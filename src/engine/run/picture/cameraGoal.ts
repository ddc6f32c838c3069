// Where the camera wants to be: the goal of the level's camera kind, and the point that it follows.
import { MathUtils, Vector3, type Vector3Like } from 'three';
import { cameraEase, lerp } from '../../base/common';
import { numberOf } from '../../level/values';
import { viewYaw } from '../../level/views';
import type { Engine } from '../engine';
import { type EngineState, gameConstants } from '../states';

const followPitch = 0.35;
const followViewH = 9;

/** Units that an upright window shows from side to side: with fewer one would jump without seeing where to. */
export const leastViewWidth = 9;

const followingStates: ReadonlySet<EngineState> = new Set<EngineState>(['playing', 'rotating', 'dying', 'respawning']);

/** Seconds of a glance, and how far the player may move without ending it. */
const glanceTime = 1.6;
const glanceRest = 0.3;

const focus = new Vector3();

/** Radians of elevation. A module steers the pitch itself. */
export function camPitch(engine: Engine): number {
  if (engine.module) return engine.cam.pitch;
  switch (engine.camKind) {
    case 'cameraIso':
      return MathUtils.degToRad(numberOf(engine.comp('cameraIso'), 'elevation', 32));
    case 'cameraFollow':
      return followPitch;
    case 'cameraSide':
      return 0;
  }
}

/** Visible height in world units. */
export function camViewH(engine: Engine): number {
  if (engine.module) return engine.module.viewH;
  switch (engine.camKind) {
    case 'cameraIso':
      return wideEnough(engine, numberOf(engine.comp('cameraIso'), 'height', 15));
    case 'cameraFollow':
      return followViewH;
    case 'cameraSide': {
      const height = numberOf(engine.comp('cameraSide'), 'height', gameConstants.viewHeight);
      return height === gameConstants.viewHeight ? engine.gameViewH : wideEnough(engine, height);
    }
  }
}

/** The visible height, or the one with which an upright window shows enough from side to side. */
function wideEnough({ rt }: Engine, height: number): number {
  return Math.max(height, (leastViewWidth * rt.height) / rt.width);
}

/** Radians about the vertical at which the current view is seen. */
export function camBaseYaw(engine: Engine): number {
  if (engine.module) return engine.cam.yaw;
  const yaw = viewYaw(engine.view);
  if (engine.camKind !== 'cameraIso') return yaw;
  return yaw + MathUtils.degToRad(numberOf(engine.comp('cameraIso'), 'yaw', 45));
}

/** The same direction as `yaw`, with the whole turns that bring it nearest to where the camera looks now. */
export function nearestTurn(engine: Engine, yaw: number): number {
  const turn = 2 * Math.PI;
  return yaw + Math.round((engine.cam.yaw - yaw) / turn) * turn;
}

/** The point that the camera follows; the vector is reused by the next call. */
export function playerFocus(engine: Engine): Vector3 {
  if (engine.module) return engine.module.focus;
  if (engine.ctrl === 'pointer') return focus.set(...engine.def.start.pos);
  const { x, y, z } = engine.player;
  return focus.set(x, y + (engine.camKind === 'cameraSide' ? 1.2 : 0.3), z);
}

export function updateCameraFollow(engine: Engine, dt: number): void {
  if (engine.cut || !followingStates.has(engine.state)) return;
  engine.cam.target.lerp(glance(engine, dt) ?? playerFocus(engine), 1 - Math.exp(-6 * dt));
}

/** Shows a place for a moment. The camera behind the player stays there. */
export function glanceAt({ camKind, play, player }: Engine, place: Readonly<Vector3Like>): void {
  if (camKind === 'cameraFollow') return;
  play.glance.at.copy(place);
  play.glance.from.copy(player);
  play.glance.left = glanceTime;
}

function glance({ play, player }: Engine, dt: number): Vector3 | undefined {
  const { at, from, left } = play.glance;
  if (left <= 0) return undefined;
  play.glance.left = from.distanceTo(player) > glanceRest ? 0 : left - dt;
  return at;
}

/** Puts the camera `t` (0..1) of the way from where the intro found it to the level's goal. */
export function easeIntro(engine: Engine, t: number): void {
  const { cam, camFrom, rot } = engine;
  const k = cameraEase(t);
  cam.yaw = lerp(camFrom.yaw, rot.to, k);
  cam.pitch = lerp(camFrom.pitch, camPitch(engine), k);
  cam.viewH = lerp(camFrom.viewH, camViewH(engine), k);
  cam.target.lerpVectors(camFrom.target, playerFocus(engine), k);
}
