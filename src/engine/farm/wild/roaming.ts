// How a wild animal goes about its land.
import type { Object3D } from 'three';
import { isInView } from '../core/culling';
import { hasLineOfSight } from '../core/ground/findPath';
import { hitsFootprint } from '../core/ground/footprints';
import { distance, lengthOf, type Point, turnBetween } from '../core/math';
import { inRiverBand, riverLineZ } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';

const margin = 1.5;
const arrived = 0.1;
const tries = 8;
const wayStep = 0.8;

/** A random dry place in the zone, on the same side of its river as `from`. */
export function placeIn(zone: Zone, from?: Readonly<Point>): Point {
  const place = { x: zone.x, z: zone.z };
  for (let n = 0; n < tries; n++) {
    place.x = zone.x + (Math.random() - 0.5) * (zone.w - 2 * margin);
    place.z = zone.z + (Math.random() - 0.5) * (zone.d - 2 * margin);
    if (isDry(zone, place, from) && !hitsFootprint(place.x, place.z)) return place;
  }
  return from ? { x: from.x, z: from.z } : place;
}

function isDry(zone: Zone, place: Readonly<Point>, from?: Readonly<Point>): boolean {
  if (!zone.river) return true;
  const isNorth = ({ x, z }: Readonly<Point>): boolean => z < riverLineZ(zone, x);
  return !inRiverBand(place.x, place.z) && (!from || isNorth(from) === isNorth(place));
}

/** Whether no river lies between the two. */
export function isDryWay(from: Readonly<Point>, to: Readonly<Point>): boolean {
  return !inRiverBand(to.x, to.z) && hasLineOfSight(from, to, (x, z) => !inRiverBand(x, z), wayStep);
}

/** Walks on, its head ahead; true when it is there. */
export function walkOn({ position, rotation }: Object3D, target: Readonly<Point>, speed: number, dt: number): boolean {
  const way = distance(position, target);
  if (way <= arrived) return true;
  const part = Math.min(1, (speed * dt) / way);
  const [dx, dz] = [target.x - position.x, target.z - position.z];
  position.x += dx * part;
  position.z += dz * part;
  turnTo(rotation, Math.atan2(dx, dz), dt);
  return false;
}

/** Turns the shorter way round, not all at once. */
export function turnTo(rotation: { y: number }, yaw: number, dt: number): void {
  rotation.y += turnBetween(rotation.y, yaw) * Math.min(1, 6 * dt);
}

/** Shows it while it is so near to the farmer, and in sight. */
export function showNear(animal: Object3D, from: Readonly<Point>, reach: number, radius: number): void {
  const { x, y, z } = animal.position;
  animal.visible = lengthOf(x - from.x, z - from.z) < reach && isInView(x, y, z, radius);
}
