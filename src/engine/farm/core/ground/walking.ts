// How everybody walks: straight, around what stands in the way, or along a planned route.
import type { Object3D } from 'three';
import { isInRiver } from '../../world/terrain/rivers';
import { clearHelperTask, type TaskHolder } from '../crew/tasks';
import { distance, lengthOf, type Point, round } from '../math';
import { follow, freePointAround, type Rings } from '../movementRules';
import { findPath, type Walkable } from './findPath';
import { groundVersion, hitsFootprint } from './footprints';
import { isOutsideFarm } from './groundTests';
import { bankNear, beforeRiver, beyondRiver, isDryGround, isOpenGround } from './riverBanks';

/** Somebody who walks by himself; the routes that he follows are kept in his own record. */
export interface Walker extends TaskHolder {
  o: Object3D;
  setMoving(on: boolean): void;
  /** The way to the target with that key. */
  nav?: Route | null;
  /** Seconds since somebody last looked whether he gets on, and where he was then. */
  sinceLook?: number;
  lastPlace?: Point;
  /** How many looks in a row found him stuck. */
  stuckLooks?: number;
  /** The side to which he last made way, in radians. */
  turn?: number;
}

interface Route {
  key: number;
  /** Where the target was then. */
  readonly goal: Readonly<Point>;
  /** When it was planned, in milliseconds of the page. */
  readonly at: number;
  /** Empty for who walks straight; over a river it ends where that is behind him. */
  readonly route: Point[];
  /** No way leads there but through a river. */
  readonly wades: boolean;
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
/** A target that moves is so far from where it was by then. */
const moved = 2.5;
/** The land around both ends of a way that leads over a river: so far somebody goes for a bridge, or around the source. */
const bridgeMargin = 20;

const secondsBetweenLooks = 2.2;
const leastProgress = 0.3;
/** Who is this near to his target isn't stuck. */
const nearTarget = 0.5;
const escapes: Rings = { first: 0.6, step: 0.4, count: 7, points: 8 };

/** Ways that were searched for in vain, by their start and target, since the ground last changed. */
const hopeless = new Set<string>();
let hopelessVersion = -1;

/**
 * One frame of the way to a point, or to the bank of the river that it lies in; true on arrival, and when he has just given up
 * his task.
 */
export function walkTo(walker: Walker, x: number, z: number, speed: number, dt: number): boolean {
  const bank = isInRiver(x, z) ? bankNear(x, z) : null;
  return bank ? walkOn(walker, bank.x, bank.z, speed, dt) : walkOn(walker, x, z, speed, dt);
}

function walkOn(walker: Walker, x: number, z: number, speed: number, dt: number): boolean {
  if (isStuck(walker, x, z, dt) && givesUp(walker)) {
    walker.setMoving(false);
    return true;
  }
  const { position, rotation } = walker.o;
  const away = lengthOf(x - position.x, z - position.z);
  const step = speed * dt;
  const key = targetKey(x, z);
  if (walker.nav?.key !== key && !isInside(position)) setOut(walker, x, z, key);
  if (followRoute(walker, key, away, step)) return false;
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

/** Others walk straight until something stops them; who has a river before him looks for a bridge at once. */
function setOut(walker: Walker, x: number, z: number, key: number): void {
  const { nav, o } = walker;
  const goal = { x, z };
  if (nav && nav.route.length > 0 && distance(nav.goal, goal) < moved && performance.now() - nav.at <= msBetweenPlans) {
    // The way to where the target was will do for now.
    nav.key = key;
  } else if (isInRiver(o.position.x, o.position.z) || beyondRiver(o.position, goal)) {
    planRoute(walker, x, z);
  } else {
    walker.nav = { key, goal, at: Number.NEGATIVE_INFINITY, route: [], wades: false };
  }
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
  const mayWade = walker.nav?.wades || isInRiver(position.x, position.z);
  for (const heading of headings) {
    const angle = ahead + heading + (heading ? (walker.turn ?? 0) : 0);
    const nextX = position.x + Math.sin(angle) * step;
    const nextZ = position.z + Math.cos(angle) * step;
    if (!isFree && !mayStep(nextX, nextZ, x, z)) continue;
    if (!mayWade && isInRiver(nextX, nextZ)) {
      // Nobody feels his way along a bank: he looks for a bridge.
      if (heading === 0) return false;
      continue;
    }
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
  return !isOpenGround(x, z);
}

function planRoute(walker: Walker, x: number, z: number): void {
  const key = targetKey(x, z);
  const at = performance.now();
  if (walker.nav?.key === key && at - walker.nav.at <= msBetweenPlans) return;
  const { position } = walker.o;
  const goal = { x, z };
  const dry = searchDryRoute(position, goal);
  walker.nav = { key, goal, at, route: dry ?? searchRoute(position, goal, isOpenGround) ?? [], wades: !dry };
}

/** Who is in a river gets out of it first. Only as far as over the next river: long searches are dear. */
function searchDryRoute(position: Readonly<Point>, goal: Readonly<Point>): Point[] | null {
  const bank = isInRiver(position.x, position.z) ? bankNear(position.x, position.z) : null;
  const from = bank ?? position;
  const beyond = beyondRiver(from, goal);
  // Beyond it may be a corner that only the river leads to.
  const route = beyond
    ? (searchRoute(from, beyond, isDryGround, bridgeMargin) ?? searchRoute(from, goal, isDryGround, bridgeMargin))
    : searchRoute(from, beforeRiver(from, goal) ?? goal, isDryGround);
  if (!route) return null;
  const across = beyond ? route.findIndex(point => !beyondRiver(point, goal)) : -1;
  if (across >= 0) route.length = across + 1;
  return bank ? [{ x: bank.x, z: bank.z }, ...route] : route;
}

/** Null when there is no way. */
function searchRoute(from: Readonly<Point>, to: Readonly<Point>, walkable: Walkable, margin?: number): Point[] | null {
  if (hopelessVersion !== groundVersion) {
    hopelessVersion = groundVersion;
    hopeless.clear();
  }
  const search = `${targetKey(from.x, from.z)}>${targetKey(to.x, to.z)}${walkable === isDryGround ? '' : '~'}`;
  if (hopeless.has(search)) return null;
  const route = findPath(from.x, from.z, to.x, to.z, walkable, margin ? { margin } : {});
  if (!route) hopeless.add(search);
  return route;
}

/** Looks every few seconds whether he gets on; true when he doesn't. */
function isStuck(walker: Walker, x: number, z: number, dt: number): boolean {
  walker.sinceLook = (walker.sinceLook ?? 0) + dt;
  if (walker.sinceLook <= secondsBetweenLooks) return false;
  walker.sinceLook = 0;
  // Who walks straight may have come near a river.
  if (walker.nav?.route.length === 0 && !walker.nav.wades) walker.nav = null;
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
  const exit = freePointAround(
    position,
    (x, z) => !hitsFootprint(x, z) && !isOutsideFarm(x, z) && !isInRiver(x, z),
    escapes,
  );
  if (!exit) return;
  position.x = exit.x;
  position.z = exit.z;
}
