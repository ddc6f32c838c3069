// What stands where: rectangles that block the way and keep new things off others.
import type { Rect, Spot } from '../../world/terrain/zone';

export interface Footprint extends Rect, Owner {
  /** What the layout check calls it. */
  readonly tag: string;
  /** Blocks walking. */
  readonly solid: boolean;
}

/** Whose a footprint is. What has no owner was there before the player came, and stays. */
interface Owner {
  /** The spot that it was built on. */
  readonly spot?: string;
  /** It marks a free spot, or it grows wild. */
  readonly role?: 'marker' | 'wild';
}

/** Only to be read: `addFootprint` and `removeFootprints` change it. */
export const footprints: Footprint[] = [];

/** Grows with every change of what blocks the way. */
export let groundVersion = 0;

/** Somebody may step this far into what stands there. */
const softEdge = 0.12;

/** One search for a way asks ten thousand times what stands in a place, so each square of the map has its own list. */
const squareSize = 4;
const squares = new Map<number, Footprint[]>();

export function groundChanged(): void {
  groundVersion++;
}

export function addFootprint(
  x: number,
  z: number,
  w: number,
  d: number,
  tag: string,
  solid = false,
  owner: Owner = {},
): void {
  const footprint = { x, z, w, d, tag, solid, ...owner };
  footprints.push(footprint);
  enterSquares(footprint);
  if (solid) groundChanged();
}

/** Marks a spot: nobody collides with the mark, but nothing grows on it. */
export function markSpot({ id, x, z }: Spot): void {
  addFootprint(x, z, 0.01, 0.01, `marcação ${id}`, false, { role: 'marker' });
}

/** Takes away every footprint that the test accepts. */
export function removeFootprints(test: (footprint: Footprint) => boolean): void {
  const kept = footprints.filter(footprint => !test(footprint));
  if (kept.length === footprints.length) return;
  footprints.splice(0, footprints.length, ...kept);
  squares.clear();
  for (const footprint of footprints) enterSquares(footprint);
  groundChanged();
}

/** Whether somebody of that radius stands in something solid. */
export function hitsFootprint(x: number, z: number, radius = 0.3): boolean {
  const reach = radius - softEdge;
  return someNear(
    x,
    z,
    Math.max(reach, 0),
    Math.max(reach, 0),
    ({ solid, x: middleX, z: middleZ, w, d }) =>
      solid && Math.abs(x - middleX) < w / 2 + reach && Math.abs(z - middleZ) < d / 2 + reach,
  );
}

/** Whether a rectangle touches a footprint, solid or not, that is grown by the margin. */
export function touchesFootprint(rect: Readonly<Rect>, margin = 0): boolean {
  return someNear(rect.x, rect.z, rect.w / 2 + margin, rect.d / 2 + margin, footprint =>
    rectsOverlap(rect, footprint, -margin),
  );
}

/** Whether two rectangles overlap by more than the margin; a negative margin lets them grow. */
export function rectsOverlap(a: Readonly<Rect>, b: Readonly<Rect>, margin = 0): boolean {
  return Math.abs(a.x - b.x) < (a.w + b.w) / 2 - margin && Math.abs(a.z - b.z) < (a.d + b.d) / 2 - margin;
}

function squareNumber(column: number, row: number): number {
  return column * 4096 + row;
}

function enterSquares(footprint: Footprint): void {
  const { x, z, w, d } = footprint;
  for (let column = squareAt(x - w / 2); column <= squareAt(x + w / 2); column++) {
    for (let row = squareAt(z - d / 2); row <= squareAt(z + d / 2); row++) {
      const number = squareNumber(column, row);
      const square = squares.get(number);
      if (square) square.push(footprint);
      else squares.set(number, [footprint]);
    }
  }
}

/** Whether the test accepts any footprint of the squares around a point. */
function someNear(
  x: number,
  z: number,
  reachX: number,
  reachZ: number,
  test: (footprint: Footprint) => boolean,
): boolean {
  for (let column = squareAt(x - reachX); column <= squareAt(x + reachX); column++) {
    for (let row = squareAt(z - reachZ); row <= squareAt(z + reachZ); row++) {
      const square = squares.get(squareNumber(column, row));
      if (!square) continue;
      for (const footprint of square) if (test(footprint)) return true;
    }
  }
  return false;
}

function squareAt(place: number): number {
  return Math.floor(place / squareSize);
}
