// The level space: the axes of the four sides from which it is seen, its cells with their keys, and what is nearest.
import type { Vec3, View } from './definition';

type Row = readonly [x: number, z: number];
type Rows = readonly [Row, Row, Row, Row];

/** To the right on the screen, for views 0 to 3. */
const alongRows: Rows = [
  [1, 0],
  [0, -1],
  [-1, 0],
  [0, 1],
];

/** Towards the viewer. */
const depthRows: Rows = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
];

export function alongAxis(x: number, z: number, view: View): number {
  const row = alongRows[view];
  return x * row[0] + z * row[1];
}

export function depthAxis(x: number, z: number, view: View): number {
  const row = depthRows[view];
  return x * row[0] + z * row[1];
}

export function viewToWorld(along: number, depth: number, view: View): { x: number; z: number } {
  const right = alongRows[view];
  const near = depthRows[view];
  return { x: along * right[0] + depth * near[0], z: along * right[1] + depth * near[1] };
}

/** The view's angle about the vertical, in radians. */
export function viewYaw(view: View): number {
  return (view * Math.PI) / 2;
}

const way = { x: 0, z: 0 };

/** Where a way leads that is asked for as the camera sees it, from any angle. The record is reused by the next call. */
export function groundWay(right: number, ahead: number, yaw: number): Readonly<typeof way> {
  way.x = right * Math.cos(yaw) - ahead * Math.sin(yaw);
  way.z = -right * Math.sin(yaw) - ahead * Math.cos(yaw);
  return way;
}

/** How far a way leads to the right of the screen, seen from any angle. */
export function screenSide(x: number, z: number, yaw: number): number {
  return x * Math.cos(yaw) - z * Math.sin(yaw);
}

/** The view after any number of quarter turns. */
export function wrapView(quarterTurns: number): View {
  return (((quarterTurns % 4) + 4) % 4) as View;
}

export function isView(value: unknown): value is View {
  return value === 0 || value === 1 || value === 2 || value === 3;
}

/** The cell that holds a coordinate; halves go up. */
export function roundCell(value: number): number {
  return Math.floor(value + 0.5);
}

export function cellKey(x: number, y: number, z: number): string {
  return `${x},${y},${z}`;
}

export function columnKey(along: number, y: number): string {
  return `${along},${y}`;
}

/** The entry nearest to a point, if one is closer than 8 blocks; height counts half. */
export function nearestEntity<T extends { readonly pos: Vec3 }>(
  list: readonly T[],
  x: number,
  y: number,
  z: number,
): T | undefined {
  let nearest: T | undefined;
  let least = 64;
  for (const entry of list) {
    const [entryX, entryY, entryZ] = entry.pos;
    const distance = (entryX - x) ** 2 + (entryZ - z) ** 2 + (0.5 * (entryY - y)) ** 2;
    if (distance >= least) continue;
    least = distance;
    nearest = entry;
  }
  return nearest;
}
