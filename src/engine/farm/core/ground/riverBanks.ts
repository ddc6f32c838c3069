// How walkers keep their feet dry: what counts as open ground, and where they stand in place of a goal in a river.
import { isInRiver, isNorthOfRiver } from '../../world/terrain/rivers';
import { distance, type Point } from '../math';
import { freePointAround, type Rings } from '../movementRules';
import type { Walkable } from './findPath';
import { groundVersion, hitsFootprint } from './footprints';
import { isOutsideFarm } from './groundTests';

const bodyRadius = 0.25;
/** No river is so narrow that it lies between two looks. */
const lookStep = 0.4;
/** Farther than anybody walks until he looks again. */
const sight = 12;
/** Fine enough for the gaps between pens, which often reach down to the water. */
const bankRings: Rings = { first: 0.15, step: 0.15, count: 27, points: 40 };
/** Nobody is sent into a corner that he can hardly get into. */
const elbowRoom = { body: 0.37, water: 0.15 };

/** By the tenth of a unit, since the ground last changed. */
const banks = new Map<number, Readonly<Point> | null>();
let banksVersion = -1;

export function isOpenGround(x: number, z: number): boolean {
  return !isOutsideFarm(x, z) && !hitsFootprint(x, z, bodyRadius);
}

export function isDryGround(x: number, z: number): boolean {
  return !isInRiver(x, z) && isOpenGround(x, z);
}

/** Where the straight way comes out of the first river on it, onto open ground; null when none is near. */
export function beyondRiver(from: Readonly<Point>, to: Readonly<Point>): Point | null {
  const river = firstOnWay(from, to, isInRiver, 0, sight);
  if (!river) return null;
  return firstOnWay(from, to, isDryGround, distance(from, river)) ?? { x: to.x, z: to.z };
}

/** Where to go for now when the straight way meets a river farther off: so near to it that one sees it. */
export function beforeRiver(from: Readonly<Point>, to: Readonly<Point>): Point | null {
  const river = firstOnWay(from, to, isInRiver, 0);
  return river && firstOnWay(from, river, isDryGround, distance(from, river) - sight);
}

function firstOnWay(
  from: Readonly<Point>,
  to: Readonly<Point>,
  test: Walkable,
  start: number,
  reach = Number.POSITIVE_INFINITY,
): Point | null {
  const way = distance(from, to);
  for (let at = start + lookStep; at < way && at < reach; at += lookStep) {
    const x = from.x + ((to.x - from.x) * at) / way;
    const z = from.z + ((to.z - from.z) * at) / way;
    if (test(x, z)) return { x, z };
  }
  return null;
}

/** The nearest place on dry land for who is in a river, or sent into one: on the same side, if there is room. */
export function bankNear(x: number, z: number): Readonly<Point> | null {
  if (banksVersion !== groundVersion) {
    banksVersion = groundVersion;
    banks.clear();
  }
  const key = Math.round(10 * x) * 65_536 + Math.round(10 * z);
  let bank = banks.get(key);
  if (bank === undefined) {
    const isNorth = isNorthOfRiver(x, z);
    const isSameSide = (atX: number, atZ: number): boolean => isNorthOfRiver(atX, atZ) === isNorth;
    const place = { x, z };
    bank =
      freePointAround(place, (atX, atZ) => isSameSide(atX, atZ) && isRoomy(atX, atZ), bankRings) ??
      freePointAround(place, isRoomy, bankRings);
    banks.set(key, bank);
  }
  return bank;
}

function isRoomy(x: number, z: number): boolean {
  const { body, water } = elbowRoom;
  return isDryGround(x, z) && !hitsFootprint(x, z, body) && !isInRiver(x, z - water) && !isInRiver(x, z + water);
}
