// The placed furniture as it stands in the room.
import { Box3, Group, type Object3D, Raycaster, Vector3 } from 'three';
import type { HomeItem } from '../core/save/state';
import { mergeMeshes } from '../world/models/baking';
import { addBox } from '../world/models/boxes';
import { modelInstance } from '../world/models/packs';
import { type FurniturePiece, furnitureOf, standsOnTables } from './furniture';
import { armsOf, type Extent, type Standing, standAt } from './homeRules';
import { houseScene } from './room';

/** A piece in the room: its saved item, and what is seen of it. */
export interface HomeObject {
  readonly item: HomeItem;
  readonly piece: FurniturePiece;
  readonly o: Group;
  standing: Standing;
  /** What of it is in the way of others. */
  solids: readonly Standing[];
  /** Seconds since it was put down. */
  age: number;
}

const popSeconds = 0.32;
/** What hangs higher hangs from the ceiling, which nobody sees, by a cord. In parts of the piece. */
export const ceiling = 1.5;
const [cordFoot, cordLength] = [1.9, 2.4];
/** What is so near to a top stands on it. */
const touch = 0.04;
/** Nobody can have put something higher. */
const highest = 2.6;
/** A farm from elsewhere may hold any number of them. */
const mostShown = 400;

export const homeItems: HomeObject[] = [];

const extents = new Map<string, Extent>();
const downRay = new Raycaster();
const above = new Vector3();
const down = new Vector3(0, -1, 0);

/** How large a piece is shown. */
export function extentOf({ model, pack, size }: FurniturePiece): Extent {
  let extent = extents.get(model);
  if (!extent) {
    const { x: w, y: h, z: d } = new Box3().setFromObject(modelInstance(pack, model, size)).getSize(new Vector3());
    extent = { w, h, d };
    extents.set(model, extent);
  }
  return extent;
}

/** How the item stands when it is where its record says. */
export function standingOf({ x, z, r, y }: HomeItem, piece: FurniturePiece): Standing {
  const foot = Math.max(0, Math.min(highest, y || piece.height));
  const quarters = quartersOf(r);
  const extent = extentOf(piece);
  if (y === 0) return standAt({ x, z }, foot, quarters, extent);
  const { w, h, d } = standAt({ x: 0, z: 0 }, foot, quarters, extent);
  return { x, y: foot, z, w, h, d };
}

/** What goes round a corner, and how thick its arms are. */
const corners: Readonly<Record<string, number | undefined>> = {
  loungeSofaCorner: 0.64,
  loungeDesignSofaCorner: 0.64,
  wallCorner: 0.2,
};

/** The boxes of a standing piece that nothing else fits into. */
export function solidsOf(standing: Standing, { n, r }: HomeItem): readonly Standing[] {
  const thickness = corners[n];
  return thickness ? armsOf(standing, quartersOf(r), thickness) : [standing];
}

function quartersOf(r: number): number {
  return (((Math.round(r) || 0) % 4) + 4) % 4;
}

/** Puts an object where its item is. */
export function setDown(o: Object3D, item: HomeItem, piece: FurniturePiece): Standing {
  const standing = standingOf(item, piece);
  o.position.set(standing.x, standing.y, standing.z);
  o.rotation.y = (item.r * Math.PI) / 2;
  o.updateMatrixWorld();
  return standing;
}

/** In the paint that all models share, or it would need a shader of its own. */
function cord(): Group {
  const painted = new Group();
  mergeMeshes([addBox(0.02, cordLength, 0.02, '#4a3222', 0, cordFoot, 0, new Group())], painted);
  return painted;
}

/** Shows a saved piece; nothing when the catalog lacks it. */
export function addFurnitureObject(item: HomeItem): HomeObject | null {
  const piece = furnitureOf(item.n);
  if (!piece || homeItems.length >= mostShown) return null;
  const o = modelInstance(piece.pack, piece.model, piece.size);
  if (piece.height > ceiling) o.add(...cord().children);
  const standing = setDown(o, item, piece);
  const object: HomeObject = { item, piece, o, standing, solids: solidsOf(standing, item), age: popSeconds };
  houseScene.add(o);
  homeItems.push(object);
  return object;
}

export function removeFurnitureObject(object: HomeObject): void {
  const at = homeItems.indexOf(object);
  if (at >= 0) homeItems.splice(at, 1);
  object.o.removeFromParent();
}

/** After its item has changed. */
export function refreshObject(object: HomeObject): void {
  object.standing = setDown(object.o, object.item, object.piece);
  object.solids = solidsOf(object.standing, object.item);
}

/** Whether other things may be put down on it. */
export function isHolder({ piece, o }: HomeObject): boolean {
  return piece.height === 0 && piece.tab !== 'wl' && o.visible;
}

/** Whoever measures a piece that still pops up means its full size. */
function standStill({ o, piece }: HomeObject): Group {
  o.scale.setScalar(piece.size);
  o.updateMatrixWorld();
  return o;
}

/** How high the top of what stands there is; 0 on the floor. */
export function tableTopY(x: number, z: number): number {
  downRay.set(above.set(x, 5, z), down);
  const holders = homeItems.filter(isHolder).map(standStill);
  const [hit] = downRay.intersectObjects(holders);
  return hit ? Math.max(0, Math.round(hit.point.y * 1000) / 1000) : 0;
}

/** What stands on the piece, and on that. */
export function ridersOf(object: HomeObject): HomeObject[] {
  const riders = homeItems.filter(other => other !== object && restsOn(other, object));
  return riders.flatMap(rider => [rider, ...ridersOf(rider)]);
}

function restsOn({ item: { n, x, y, z } }: HomeObject, below: HomeObject): boolean {
  if (y <= below.standing.y || !standsOnTables(n) || !isHolder(below)) return false;
  downRay.set(above.set(x, y + touch, z), down);
  const [hit] = downRay.intersectObject(below.o);
  return hit !== undefined && hit.distance < 2 * touch;
}

/** Whatever stood on something that is gone comes down, the lowest first. */
export function settle(objects: readonly HomeObject[]): void {
  for (const object of objects) object.o.visible = false;
  for (const object of [...objects].sort((a, b) => a.item.y - b.item.y)) {
    object.item.y = tableTopY(object.item.x, object.item.z);
    object.o.visible = true;
    refreshObject(object);
  }
}

/** What was just put down pops up. */
export function tickPopping(dt: number): void {
  for (const object of homeItems) {
    if (object.age >= popSeconds) continue;
    object.age += dt;
    const part = Math.min(1, object.age / popSeconds);
    const swing = 1 + Math.sin(part * Math.PI) * 0.22 * (1 - part) - (1 - part) ** 2 * 0.4;
    object.o.scale.setScalar(object.piece.size * swing);
  }
}
