// What stands where: rectangles that block the way and keep new things off others.
import type { Rect } from '../../world/terrain/zone';
import { roads } from './roads';

export interface Footprint extends Rect {
  readonly tag: string;
  /** Blocks walking. */
  readonly solid: boolean;
}

/** Only to be read: `addFootprint` and `removeFootprints` change it. */
export const footprints: Footprint[] = [];

/** Grows with every change of what blocks the way. */
export let groundVersion = 0;

/** Spots are marked by footprints that nothing collides with. */
const markerTag = 'marcação';
/** Somebody may step this far into what stands there. */
const softEdge = 0.12;
/** The least overlap that the layout check speaks of. */
const touch = 0.01;

/** One search for a way asks ten thousand times what stands in a place, so each square of the map has its own list. */
const squareSize = 4;
const squares = new Map<number, Footprint[]>();

export function groundChanged(): void {
  groundVersion++;
}

export function addFootprint(x: number, z: number, w: number, d: number, tag: string, solid = false): void {
  const footprint = { x, z, w, d, tag, solid };
  footprints.push(footprint);
  enterSquares(footprint);
  if (solid) groundChanged();
}

/** Takes away every footprint whose tag the test accepts. */
export function removeFootprints(test: (tag: string) => boolean): void {
  const kept = footprints.filter(({ tag }) => !test(tag));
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

/** Looks for things that stand on a road or in each other, for developers. */
export function checkLayout(): string[] {
  const issues: string[] = [];
  for (const footprint of footprints) {
    if (roads.some(road => rectsOverlap(footprint, road, touch))) issues.push(`${footprint.tag} encosta na rua`);
  }
  const things = footprints.filter(({ tag }) => !tag.startsWith(markerTag));
  things.forEach((thing, n) => {
    for (const other of things.slice(n + 1)) {
      if (rectsOverlap(thing, other, touch)) issues.push(`${thing.tag} × ${other.tag}`);
    }
  });
  Object.assign(globalThis, { __layoutIssues: issues });
  if (issues.length > 0) console.warn('LAYOUT:', issues);
  else console.info('layout ok:', footprints.length, 'peças');
  return issues;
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
