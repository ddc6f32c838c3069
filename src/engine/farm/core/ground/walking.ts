// How everybody walks: straight, around what stands in the way, or along a planned route.
import type { Object3D } from 'three';
import { clearHelperTask, type TaskHolder } from '../crew/tasks';
import { distance, lengthOf, type Point, round } from '../math';
import { follow, freePointAround, type Rings } from '../movementRules';
import { findPath } from './findPath';
import { groundVersion, hitsFootprint } from './footprints';
import { isOutsideFarm } from './groundTests';

/** Somebody who walks by himself; the routes that he follows are kept in his own record. */
export interface Walker extends TaskHolder {
  o: Object3D;
  setMoving(on: boolean): void;
  /** The way to the target with that key, and when it was planned, in milliseconds of the page. */
  nav?: { key: number; at: number; route: Point[] } | null;
  /** Seconds since somebody last looked whether he gets on, and where he was then. */
  sinceLook?: number;
  lastPlace?: Point;
  /** How many looks in a row found him stuck. */
  stuckLooks?: number;
  /** The side to which he last made way, in radians. */
  turn?: number;
}

const arrivalReach = 0.15;
/** From here on he leaves the route and walks straight. */
const routeEnd = 0.3;
/** So near to the target he may step into what stands there: many work at a building's edge. */
const edgeReach = 0.6;
const bodyRadius = 0.25;
const headings = [0, 0.7, -0.7, 1.4, -1.4];
const bias = 0.2;
const msBetweenPlans = 1500;

const secondsBetweenLooks = 2.2;
const leastProgress = 0.3;
/** Who is this near to his target isn't stuck. */
const nearTarget = 0.5;
const escapes: Rings = { first: 0.6, step: 0.4, count: 7, points: 8 };

/** Ways that were searched for in vain, by their start and target, since the ground last changed. */
const hopeless = new Set<string>();
let hopelessVersion = -1;

/** One frame of the way to a point; true on arrival, and when he has just given up his task. */
export function walkTo(walker: Walker, x: number, z: number, speed: number, dt: number): boolean {
  if (isStuck(walker, x, z, dt) && givesUp(walker)) {
    walker.setMoving(false);
    return true;
  }
  const { position, rotation } = walker.o;
  const away = lengthOf(x - position.x, z - position.z);
  const step = speed * dt;
  if (followRoute(walker, targetKey(x, z), away, step)) return false;
  if (away < arrivalReach) {
    walker.setMoving(false);
    return true;
  }
  const isMoving = stepToward(walker, x, z, Math.min(away, step));
  walker.setMoving(isMoving);
  if (isMoving) rotation.y = Math.atan2(x - position.x, z - position.z);
  else planRoute(walker, x, z);
  return false;
}

/** Targets in the same half unit share a route. */
function targetKey(x: number, z: number): number {
  return round(2 * x) * 65_536 + round(2 * z);
}

/** One step along the way that was planned to this target, if there is one. */
function followRoute(walker: Walker, key: number, away: number, step: number): boolean {
  const { nav, o } = walker;
  if (nav?.key !== key || nav.route.length === 0 || away <= routeEnd) return false;
  const { position, rotation } = o;
  const { x, z } = position;
  if (isInside(position) || !follow(position, nav.route, step, isBlocked)) {
    walker.nav = null;
    return false;
  }
  rotation.y = Math.atan2(position.x - x, position.z - z);
  walker.setMoving(true);
  return true;
}

/** He was built upon, or is off the farm's land: he may always leave that. */
function isInside({ x, z }: Readonly<Point>): boolean {
  return isOutsideFarm(x, z) || hitsFootprint(x, z, 0.2);
}

/** Steps straight ahead or as little aside as it takes; false when all is blocked. */
function stepToward(walker: Walker, x: number, z: number, step: number): boolean {
  const { position } = walker.o;
  const ahead = Math.atan2(x - position.x, z - position.z);
  const isFree = isInside(position);
  for (const heading of headings) {
    const angle = ahead + heading + (heading ? (walker.turn ?? 0) : 0);
    const nextX = position.x + Math.sin(angle) * step;
    const nextZ = position.z + Math.cos(angle) * step;
    if (!isFree && !mayStep(nextX, nextZ, x, z)) continue;
    position.x = nextX;
    position.z = nextZ;
    if (heading) walker.turn = Math.sign(heading) * bias;
    return true;
  }
  return false;
}

function mayStep(x: number, z: number, targetX: number, targetZ: number): boolean {
  if (isOutsideFarm(x, z)) return false;
  return !hitsFootprint(x, z, bodyRadius) || lengthOf(targetX - x, targetZ - z) < edgeReach;
}

function isBlocked(x: number, z: number): boolean {
  return isOutsideFarm(x, z) || hitsFootprint(x, z, bodyRadius);
}

function isOpenGround(x: number, z: number): boolean {
  return !isBlocked(x, z);
}

function planRoute(walker: Walker, x: number, z: number): void {
  const key = targetKey(x, z);
  const at = performance.now();
  if (walker.nav?.key === key && at - walker.nav.at <= msBetweenPlans) return;
  walker.nav = { key, at, route: searchRoute(walker.o.position, x, z, key) };
}

/** Empty when there is no way. */
function searchRoute(from: Readonly<Point>, x: number, z: number, key: number): Point[] {
  if (hopelessVersion !== groundVersion) {
    hopelessVersion = groundVersion;
    hopeless.clear();
  }
  const search = `${targetKey(from.x, from.z)}>${key}`;
  if (hopeless.has(search)) return [];
  const route = findPath(from.x, from.z, x, z, isOpenGround);
  if (!route) hopeless.add(search);
  return route ?? [];
}

/** Looks every few seconds whether he gets on; true when he doesn't. */
function isStuck(walker: Walker, x: number, z: number, dt: number): boolean {
  walker.sinceLook = (walker.sinceLook ?? 0) + dt;
  if (walker.sinceLook <= secondsBetweenLooks) return false;
  walker.sinceLook = 0;
  const { position } = walker.o;
  const before = walker.lastPlace;
  const stuck =
    before !== undefined &&
    distance(before, position) < leastProgress &&
    lengthOf(x - position.x, z - position.z) > nearTarget;
  walker.stuckLooks = stuck ? (walker.stuckLooks ?? 0) + 1 : 0;
  walker.lastPlace ??= { x: 0, z: 0 };
  walker.lastPlace.x = position.x;
  walker.lastPlace.z = position.z;
  return stuck;
}

/** First he looks for another way, then he jumps to free ground, and at last he gives up his task: true then. */
function givesUp(walker: Walker): boolean {
  walker.nav = null;
  if (walker.stuckLooks === 2) jumpFree(walker.o.position);
  if ((walker.stuckLooks ?? 0) < 3 || !walker.task || walker.task.manual) return false;
  walker.stuckLooks = 0;
  clearHelperTask(walker);
  return true;
}

function jumpFree(position: Point): void {
  const exit = freePointAround(position, (x, z) => !hitsFootprint(x, z) && !isOutsideFarm(x, z), escapes);
  if (!exit) return;
  position.x = exit.x;
  position.z = exit.z;
}
