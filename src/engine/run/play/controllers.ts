// The ways of moving the player that are not the platformer's: where they are, and the shared body that follows them.
import { MathUtils, Vector3 } from 'three';
import type { ComponentRecord, Vec3 } from '../../level/definition';
import { numberOf } from '../../level/values';
import { screenSide, viewToWorld, viewYaw } from '../../level/views';
import { IsoFreeController } from '../../player/isoFreeController';
import type { Engine } from '../engine';
import { camBaseYaw, nearestTurn } from '../picture/cameraGoal';

/** A walker in the open world fills two balls, one above the other. */
const walker = { radius: 0.3, reach: 0.25 };

/** How much the player must look to a side before the body turns to it. */
const sideLook = 0.1;

const ahead = new Vector3();

/** Puts the level's controller at a place of the level. The platformer's body is placed by its own `spawnAt`. */
export function spawnController(engine: Engine, pos: Vec3): void {
  const { def, gridder, play, player, swimmer, world } = engine;
  if (engine.ctrl === 'swim') swimmer.spawnAt(pos[0], pos[1], pos[2], viewYaw(def.start.view) + Math.PI);
  if (engine.ctrl === 'grid') gridder.spawnAt(pos, world);
  engine.tool?.pos.set(...pos);
  syncBody(engine);
  play.before.copy(player);
}

/** Copies the level's controller into the body that camera, contacts and effects read. */
export function syncBody({ cam, ctrl, gridder, player, swimmer, tool }: Engine): void {
  const place = ctrl === 'swim' ? swimmer : ctrl === 'grid' ? gridder : tool?.pos;
  if (!place) return;
  const { x, y, z } = place;
  player.x = x;
  player.y = y;
  player.z = z;
  player.vx = player.vy = 0;
  if (ctrl === 'grid') look(player, screenSide(gridder.dir.x, gridder.dir.z, cam.yaw));
  if (ctrl === 'swim' && swimmer.moving) {
    look(player, screenSide(Math.sin(swimmer.heading), Math.cos(swimmer.heading), cam.yaw));
  }
}

function look(player: Engine['player'], side: number): void {
  if (Math.abs(side) > sideLook) player.facing = side > 0 ? 1 : -1;
}

/** Whether the player's body is clear of everything solid, as the level's controller moves it. */
export function hasRoom({ ctrl, gridder, player, swimmer, view, world }: Engine): boolean {
  if (ctrl === 'swim') return !world.sphereSolid(swimmer.x, swimmer.y, swimmer.z, swimmer.r);
  if (ctrl !== 'grid') return player.fitsIn(world, view);
  const { x, y, z } = gridder;
  return (
    !world.sphereSolid(x, y - walker.reach, z, walker.radius) &&
    !world.sphereSolid(x, y + walker.reach, z, walker.radius)
  );
}

/** Keeps the follow camera within what its component allows. */
export function clampOrbit(engine: Engine): void {
  const { cam } = engine;
  const orbit = engine.comp('cameraFollow');
  if (!orbit) return;
  const limit = angleOf(orbit, 'yawLimit');
  if (limit > 0) {
    const offset = cam.yaw - nearestTurn(engine, camBaseYaw(engine));
    cam.yaw += MathUtils.clamp(offset, -limit, limit) - offset;
  }
  engine.orbitPitch = MathUtils.clamp(engine.orbitPitch, -angleOf(orbit, 'pitchDown'), angleOf(orbit, 'pitchUp'));
}

function angleOf(component: ComponentRecord, key: string): number {
  return MathUtils.degToRad(numberOf(component, key, 0));
}

/** Where the player looks, level with the ground; the vector is reused by the next call. */
export function facingDir({ ctrl, gridder, player, swimmer, view }: Engine): Vector3 {
  if (ctrl === 'swim') return ahead.set(Math.sin(swimmer.heading), 0, Math.cos(swimmer.heading));
  const { x, z } = ctrl === 'grid' ? gridder.dir : viewToWorld(player.facing, 0, view);
  // On the grid there is no direction before the first step.
  return x === 0 && z === 0 ? ahead.set(1, 0, 0) : ahead.set(x, 0, z).normalize();
}

/** The free isometric controller, where the level has it. */
export function isoFree({ ctrl, gridder }: Engine): IsoFreeController | undefined {
  return ctrl === 'grid' && gridder instanceof IsoFreeController ? gridder : undefined;
}
