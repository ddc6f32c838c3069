// How furniture stands in the house: on its grid, within the walls, and on what stands below it.
import type { Point } from '../core/math';

/** From the middle of the room to its walls, and to the points farthest from it where something is put. */
export const roomHalf = 3.5;
const farthest = 3.1;
const gridStep = 0.5;
/** What is put down so near to the wall behind it stands at the wall, but for the skirting. */
const wallReach = 0.4;
const skirting = 0.03;
/** Nothing covers more than this part of something else, or it would stand inside of it. */
const mostCovered = 0.4;
/** Rugs lie under everything. */
export const flat = 0.06;

/** How much room something takes when it isn't turned. */
export interface Extent {
  readonly w: number;
  readonly h: number;
  readonly d: number;
}

/** Something as it stands: its middle, its foot, and its sides along x and z. */
export interface Standing extends Extent, Point {
  readonly y: number;
}

/** The point of the grid that is nearest to a point of the floor. */
export function snapToFloor({ x, z }: Readonly<Point>): Point {
  return { x: snap(x), z: snap(z) };
}

function snap(value: number): number {
  // A middle of −0 would be another in the save.
  return within(Math.round(value / gridStep) * gridStep, -farthest, farthest) || 0;
}

function within(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(most, value));
}

/** What the farm gives back for a piece. */
export function resalePrice(price: number): number {
  return Math.round(price / 2);
}

/** How a piece stands that was put down at a point: wholly in the room, and with its back to a wall that is near. */
export function standAt({ x, z }: Readonly<Point>, y: number, quarters: number, extent: Extent): Standing {
  const isAcross = quarters % 2 !== 0;
  const { h } = extent;
  const [w, d] = isAcross ? [extent.d, extent.w] : [extent.w, extent.d];
  return { x: along(x, w / 2, quarters === 1), y, z: along(z, d / 2, quarters === 0), w, h, d };
}

function along(place: number, half: number, hasItsBackThere: boolean): number {
  const atWall = skirting + half - roomHalf;
  if (hasItsBackThere && place - half < wallReach - roomHalf) return atWall;
  return within(place, atWall, Math.max(atWall, roomHalf - half));
}

/** The point of a table top nearest to another, from where a thing of that size doesn't reach over the edge. */
export function onTop({ x, z }: Readonly<Point>, top: Standing, { w, d }: Extent): Point {
  const [roomX, roomZ] = [Math.max(0, (top.w - w) / 2), Math.max(0, (top.d - d) / 2)];
  return { x: within(x, top.x - roomX, top.x + roomX), z: within(z, top.z - roomZ, top.z + roomZ) };
}

/** Whether one would stand inside of the other. */
export function collide(one: Standing, other: Standing): boolean {
  if (one.h < flat || other.h < flat) return false;
  const up = Math.min(one.y + one.h, other.y + other.h) - Math.max(one.y, other.y);
  if (up < flat) return false;
  const area = overlap(one.x - other.x, one.w, other.w) * overlap(one.z - other.z, one.d, other.d);
  return area > mostCovered * Math.min(one.w * one.d, other.w * other.d);
}

function overlap(apart: number, one: number, other: number): number {
  return within((one + other) / 2 - Math.abs(apart), 0, Math.min(one, other));
}

/** The two arms of a piece that goes round a corner, each so thick: within them is room for others. */
export function armsOf({ x, z, w, d, ...upright }: Standing, quarters: number, thickness: number): Standing[] {
  const alongX = (side: number): Standing => ({ ...upright, x, z: z + (side * (d - thickness)) / 2, w, d: thickness });
  const alongZ = (side: number): Standing => ({ ...upright, x: x + (side * (w - thickness)) / 2, z, w: thickness, d });
  // Unturned its back is to both walls of the room.
  const [sideX, sideZ] = [
    [-1, -1],
    [-1, 1],
    [1, 1],
    [1, -1],
  ][quarters] ?? [-1, -1];
  return [alongX(sideZ ?? -1), alongZ(sideX ?? -1)];
}

export function covers({ x, z, w, d }: Standing, point: Readonly<Point>, margin = 0): boolean {
  return Math.abs(point.x - x) < w / 2 + margin && Math.abs(point.z - z) < d / 2 + margin;
}

/** Where something is after the piece that it stands on was turned by a quarter. */
export function turnedAround(middle: Readonly<Point>, { x, z }: Readonly<Point>): Point {
  return { x: middle.x + z - middle.z, z: middle.z - x + middle.x };
}
