// The camera behind the player: it keeps out of walls, rises where they leave no room, and looks where a swimmer goes.
import { MathUtils, type PerspectiveCamera, Vector3, type Vector3Like } from 'three';
import { numberOf } from '../../level/values';
import type { TerrainWorld } from '../../scene/undersea/terrainWorld';
import type { Engine } from '../engine';

/** Nothing solid comes nearer to the camera than this; a player's body is wider. */
const bodyRadius = 0.3;
const searchStep = 0.15;
/** A slope that the way meets at a flat angle is nearer than the way is long. */
const groundGap = 0.6;

/** With less room than this behind the player it looks from higher or lower, by one of these angles. */
const leastRoom = 3.5;
/** It begins to move while a wall is still this much to the side, for each block of its way. */
const foresight = 0.15;
/** With less room than this it does not take its time. */
const tightRoom = 1.5;
const lifts = [0, 0.3, -0.3, 0.6, -0.6, 0.9, 1.15] as const;

/** Straight from above there would be no ahead and behind. */
const steepest = 1.35;

/** How a swimmer's way up and down tilts the view. */
const lean = { up: -0.5, down: 0.35 };

/** Parts of the rest that lift and lean make up for in a second, and the blocks that it draws back from a wall. */
const easing = { lift: 5, lean: 2 };
const drawBack = 7;

/** Against the direction in which it looks; and from the player to where it would like to be. */
const back = new Vector3();
const way = new Vector3();
const ahead = new Vector3();
const from = new Vector3();
const along = new Vector3();
const shoulder = new Vector3();

export class FollowCamera {
  private lift = 0;
  private lean = 0;
  private distance = Number.POSITIVE_INFINITY;

  /** Another level is there. */
  reset(): void {
    this.lift = this.lean = 0;
    this.distance = Number.POSITIVE_INFINITY;
  }

  /** Puts the camera behind the player. It looks at the target, which follows him a little later. */
  place(engine: Engine, camera: PerspectiveCamera, target: Vector3, dt: number): void {
    const component = engine.comp('cameraFollow');
    const distance = numberOf(component, 'distance', 7);
    const height = numberOf(component, 'height', 3);
    const length = Math.hypot(distance, height);
    this.lean += (leanOf(engine) - this.lean) * (1 - Math.exp(-easing.lean * dt));
    const elevation = Math.atan2(height, distance) + engine.orbitPitch + this.lean;
    const lift = findLift(engine, target, elevation, length);
    this.lift += (lift - this.lift) * (1 - Math.exp(-easing.lift * dt));
    let room = roomAt(engine, target, elevation + this.lift, length);
    if (room < tightRoom) {
      this.lift = lift;
      room = roomAt(engine, target, elevation + lift, length);
    }
    this.distance = Math.min(room, this.distance + drawBack * dt);
    camera.position.copy(engine.player).addScaledVector(way, this.distance / way.length());
    camera.lookAt(ahead.copy(camera.position).sub(back));
  }
}

function leanOf({ ctrl, input, state }: Engine): number {
  if (ctrl !== 'swim' || state !== 'playing') return 0;
  return (input.held('ascend') ? lean.up : 0) + (input.held('descend') ? lean.down : 0);
}

/** The first angle that leaves enough room, or the one that leaves the most. */
function findLift(engine: Engine, target: Vector3, elevation: number, length: number): number {
  let best = 0;
  let most = 0;
  for (const lift of lifts) {
    const room = roomAt(engine, target, elevation + lift, length, foresight);
    if (room >= Math.min(length, leastRoom)) return lift;
    if (room <= most) continue;
    most = room;
    best = lift;
  }
  return best;
}

/** How far the camera can go from the player, towards its place at this elevation. Sets the way there. */
function roomAt(
  { cam, player, sea, world }: Engine,
  target: Vector3,
  elevation: number,
  length: number,
  widening = 0,
): number {
  const angle = MathUtils.clamp(elevation, -steepest, steepest);
  back.set(Math.sin(cam.yaw) * Math.cos(angle), Math.sin(angle), Math.cos(cam.yaw) * Math.cos(angle));
  way.copy(back).multiplyScalar(length).add(target).sub(player);
  const whole = way.length();
  const clear = sea ? clearOfGround(sea, player, whole, widening) : whole;
  for (let far = searchStep; far < clear; far += searchStep) {
    const part = far / whole;
    const blocked = world.sphereSolid(
      player.x + way.x * part,
      player.y + way.y * part,
      player.z + way.z * part,
      bodyRadius + widening * far,
    );
    if (blocked) return far - searchStep;
  }
  return clear;
}

/** The part of the way that an undersea ground leaves free. A twig stands before one shoulder only, and is no wall. */
function clearOfGround(sea: TerrainWorld, player: Vector3Like, whole: number, widening: number): number {
  along.copy(way).divideScalar(whole || 1);
  shoulder.set(along.z, 0, -along.x).setLength(bodyRadius);
  const most = whole + groundGap;
  const free = Math.max(
    sea.raycastDistance(from.copy(player).add(shoulder), along, most),
    sea.raycastDistance(from.copy(player).sub(shoulder), along, most),
  );
  return MathUtils.clamp(free * (1 - widening) - groundGap, 0, whole);
}
