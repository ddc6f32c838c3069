// The foes of a level at work: they stroll, hunt the player, charge, and meet him.
import { Vector3, type Vector3Like } from 'three';
import type { Foe } from '../entities/createEntity';
import { alongAxis, roundCell, screenSide, viewToWorld } from '../level/views';
import type { Engine } from '../run/engine';
import { damage } from '../run/play/mishaps';
import { bounceOff, fallsFromAbove } from '../run/play/stomps';
import { foeShots, sideOf } from './foeShots';
import { onDefeat } from './ruleHost';

/** Beyond this difference in height a foe doesn't care for the player. */
const chaseHeight = 6;
/** A hunter this near to the player's place has arrived. */
const arrived = 0.1;
const strollSpeed = 0.5;
const strollPause = 0.35;

/** How far up or down a walker steps, and how fast its feet follow the ground. */
const stepHeight = 1.01;
const stepEase = 14;
const fallSpeed = 8;

const charging = { reach: 6, speed: 3.4, time: 0.5, warning: 0.5, pause: 2.8 };

const stompDamage = { foe: 10, boss: 5 };
/** More than any foe has. */
const deadly = 9999;

const heading = new Vector3();
const next = new Vector3();
const center = new Vector3();

/** One frame of a living foe. `player` is where the player is. */
export function updateFoe(engine: Engine, foe: Foe, player: Readonly<Vector3Like>, dt: number): void {
  if (foe.dying > 0) return;
  const distance = distanceOf(engine, player.x - foe.at.x, player.z - foe.at.z);
  const chasing = distance < foe.cfg.chase && Math.abs(player.y - foe.at.y) < chaseHeight;
  if (charge(engine, foe, player, chasing && distance < charging.reach, dt)) {
    foeContact(engine, foe);
    return;
  }
  if (chasing) headFor(engine, foe, player);
  else stroll(engine, foe, dt);
  foe.moving = heading.lengthSq() > 0;
  // Reeling from a blow it gets nowhere: it would run over who struck it.
  const reels = foe.hurtT > 0 && !foe.boss;
  const step = foe.cfg.speed * foe.speedMul * (reels ? 0 : chasing ? 1 : strollSpeed) * dt;
  if (foe.cfg.fly) fly(engine, foe, step, chasing ? (player.y - foe.at.y) * dt : 0);
  else {
    if (foe.moving && !walk(engine, foe, heading, step, dt)) foe.wanderT = 0;
    fall(engine, foe, dt);
  }
  lookAlong(engine, foe, heading);
  foeContact(engine, foe);
  foeShots(engine, foe, player, dt);
}

/** Points `heading` at the player, or nowhere once the foe is there. */
function headFor(engine: Engine, { at }: Foe, player: Readonly<Vector3Like>): void {
  heading.set(player.x - at.x, 0, player.z - at.z);
  keepToView(engine, heading);
  if (heading.length() < arrived) heading.set(0, 0, 0);
  heading.normalize();
}

function stroll(engine: Engine, foe: Foe, dt: number): void {
  foe.wanderT -= dt;
  if (foe.wanderT <= 0) {
    foe.wanderT = 0.8 + 1.6 * Math.random();
    const angle = 2 * Math.PI * Math.random();
    if (Math.random() < strollPause) foe.wander.set(0, 0, 0);
    else foe.wander.set(Math.cos(angle), 0, Math.sin(angle));
  }
  keepToView(engine, heading.copy(foe.wander));
  heading.normalize();
}

/** In the side view a foe moves to the left or to the right, never in depth. */
function keepToView({ ctrl, view }: Engine, way: Vector3): void {
  if (ctrl !== 'platformer') return;
  const { x, z } = viewToWorld(alongAxis(way.x, way.z, view), 0, view);
  way.set(x, 0, z);
}

/** A zombie's charge: it stops, flashes, and dashes straight on. True while it does nothing else. */
function charge(engine: Engine, foe: Foe, player: Readonly<Vector3Like>, near: boolean, dt: number): boolean {
  if (foe.kind !== 'zombie' || foe.shot || foe.boss) return false;
  foe.chargeCd -= dt;
  if (foe.charge > 0) {
    foe.charge -= dt;
    foe.moving = true;
    if (!walk(engine, foe, foe.chargeDir, foe.cfg.speed * charging.speed * dt, dt)) foe.charge = 0;
    return true;
  }
  foe.moving = false;
  if (foe.windup > 0) {
    foe.windup -= dt;
    if (foe.windup <= 0) foe.charge = charging.time;
    return true;
  }
  if (!near || foe.chargeCd > 0) return false;
  headFor(engine, foe, player);
  foe.chargeDir.copy(heading);
  foe.windup = foe.windupMax = charging.warning;
  foe.chargeCd = charging.pause;
  lookAlong(engine, foe, heading);
  return true;
}

/** One step over the ground, up or down a block at most; false where there is none to take. */
function walk({ world }: Engine, { at }: Foe, way: Vector3, step: number, dt: number): boolean {
  next.copy(at).addScaledVector(way, step);
  const column = roundCell(next.x);
  const row = roundCell(next.z);
  const floor = world.floorBelow(column, row, at.y + 1.2);
  if (floor === undefined || Math.abs(floor - at.y) > stepHeight || world.solid3(column, floor + 0.5, row))
    return false;
  at.set(next.x, at.y + (floor - at.y) * Math.min(1, stepEase * dt), next.z);
  return true;
}

function fall({ def, world }: Engine, foe: Foe, dt: number): void {
  const { at } = foe;
  const floor = world.floorBelow(roundCell(at.x), roundCell(at.z), at.y + 0.2);
  if (floor !== undefined && floor >= at.y - 0.05) return;
  at.y = Math.max(at.y - fallSpeed * dt, floor ?? Number.NEGATIVE_INFINITY);
  if (def.killY !== undefined && at.y < def.killY) foe.hit(deadly);
}

function fly(engine: Engine, foe: Foe, step: number, rise: number): void {
  const { at } = foe;
  next.copy(at).addScaledVector(heading, step);
  next.y += rise;
  if (!hasRoom(engine, foe)) {
    foe.wanderT = 0;
    // Before a wall it still comes to the player's height.
    next.set(at.x, at.y + rise, at.z);
    if (!hasRoom(engine, foe)) return;
  }
  at.copy(next);
}

function hasRoom({ world }: Engine, { cfg }: Foe): boolean {
  return !world.sphereSolid(next.x, next.y + cfg.height / 2, next.z, 0.3);
}

function lookAlong({ cam }: Engine, foe: Foe, way: Vector3): void {
  const side = screenSide(way.x, way.z, cam.yaw);
  if (Math.abs(side) > 0.05) foe.facing = side > 0 ? 1 : -1;
}

/** The player stomps the foe, or is hurt by it. */
function foeContact(engine: Engine, foe: Foe): void {
  const { player } = engine;
  foe.center(center);
  // From one frame to the next a fall can pass the foe's middle, and even end on the ground.
  const wasUnder = foe.under;
  foe.under = fallsFromAbove(engine, center.y);
  const x = player.x - center.x;
  const z = player.z - center.z;
  if (distanceOf(engine, x, z) >= foe.radius + 0.35) return;
  if (Math.abs(center.y - player.y) >= foe.cfg.height / 2 + 0.45) return;
  if (foe.under || wasUnder) stomp(engine, foe);
  // Reeling from a blow it doesn't hurt: the player is still on the way off it.
  else if (foe.hurtT <= 0) damage(engine, 1, sideOf(engine, x, z));
}

function stomp(engine: Engine, foe: Foe): void {
  const killed = foe.hit(foe.boss ? stompDamage.boss : stompDamage.foe);
  foe.under = false;
  bounceOff(engine);
  engine.burst(center, '#a4f08a', killed ? 30 : 12, 4);
  if (killed) onDefeat(engine, foe);
}

/** How long a horizontal way is; in the side view depth doesn't count. */
function distanceOf({ ctrl, view }: Engine, x: number, z: number): number {
  return ctrl === 'platformer' ? Math.abs(alongAxis(x, z, view)) : Math.hypot(x, z);
}
