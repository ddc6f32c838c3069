// What a pointer in the house points at: the floor, the top of a table, or a piece of furniture.
import { type Intersection, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { type Point, toHundredth } from '../core/math';
import type { FurniturePiece } from './furniture';
import { extentOf, type HomeObject, homeItems, isHolder, tableTopY } from './homeItems';
import { flat, onTop, snapToFloor } from './homeRules';
import { houseCamera } from './room';

/** A finger may miss a small thing by so much. */
const fingerPixels = 26;

const ray = new Raycaster();
const aim = new Vector2();
const floor = new Plane(new Vector3(0, 1, 0));
const floorHit = new Vector3();

/** The point of the grid under the pointer. */
export function floorPoint(event: PointerEvent): Point | null {
  aimRay(event.clientX, event.clientY);
  const hit = ray.ray.intersectPlane(floor, floorHit);
  return hit && snapToFloor(hit);
}

/** The place on the table, shelf or bed that is under the pointer. */
export function topUnder(event: PointerEvent, piece: FurniturePiece): (Point & { y: number }) | null {
  aimRay(event.clientX, event.clientY);
  const holders = homeItems.filter(object => isHolder(object) && object.standing.h > flat);
  const hit = nearestHit(holders);
  const holder = hit && ownerOf(hit, holders);
  if (!hit || !holder) return null;
  const { x, z } = onTop(hit.point, holder.standing, extentOf(piece));
  const [tidy, exact] = [
    { x: toHundredth(x), z: toHundredth(z) },
    { x: hit.point.x, z: hit.point.z },
  ];
  // A round table has no corners.
  for (const place of [tidy, exact]) {
    const y = tableTopY(place.x, place.z);
    if (y > 0) return { ...place, y };
  }
  return null;
}

function aimRay(x: number, y: number): void {
  aim.set((x / innerWidth) * 2 - 1, 1 - (y / innerHeight) * 2);
  ray.setFromCamera(aim, houseCamera);
}

function nearestHit(objects: readonly HomeObject[]): Intersection | undefined {
  return ray.intersectObjects(objects.map(({ o }) => o))[0];
}

function ownerOf({ object }: Intersection, objects: readonly HomeObject[]): HomeObject | undefined {
  return objects.find(({ o }) => o === object || o === object.parent);
}

/** The piece under the pointer, or so near to it that a finger means it. */
export function objectUnder({ clientX: x, clientY: y, pointerType }: PointerEvent): HomeObject | null {
  aimRay(x, y);
  const hit = nearestHit(homeItems);
  const object = hit && ownerOf(hit, homeItems);
  if (object || pointerType === 'mouse') return object ?? null;
  return homeItems.find(({ standing }) => isNearOnScreen(standing, x, y)) ?? null;
}

function isNearOnScreen({ x, y, z, h }: HomeObject['standing'], pointerX: number, pointerY: number): boolean {
  const at = floorHit.set(x, y + h / 2, z).project(houseCamera);
  const [screenX, screenY] = [((at.x + 1) / 2) * innerWidth, ((1 - at.y) / 2) * innerHeight];
  return Math.hypot(screenX - pointerX, screenY - pointerY) < fingerPixels;
}
