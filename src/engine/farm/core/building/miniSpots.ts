// The gaps between neighbouring build spots, where small machines fit.
import type { Spot } from '../../world/terrain/zone';
import { isOwnedAt } from '../../world/terrain/zones';
import { frameClock } from '../clock';
import { groundVersion, hitsFootprint } from '../ground/footprints';
import { touchesRoad } from '../ground/roads';
import { allSpots } from '../ground/spots';
import { isNear, type Point, round } from '../math';
import { isByRiver } from '../production/water';

export interface MiniSpot extends Point {
  readonly id: string;
  /** The axis along which the two neighbours lie; in the middle of four spots it is x. */
  readonly ax: 'x' | 'z';
  /** The spots around it. */
  readonly near: readonly string[];
}

/** How far apart neighbours stand. */
const nearest = 3.2;
const farthest = { x: 4, z: 4.4 };
/** How far spots of one row may be out of line. */
const slack = 0.3;

const size = 0.7;
const riverReach = { small: 0.8, big: 1.5, beside: 0.3 };
/** The tests of the ground let everybody step 0.12 into what stands there; here it keeps 0.1 of distance. */
const clearance = 0.22;
const searchPause = 3;

let found: ReadonlyMap<string, MiniSpot> = new Map();
let foundAt = Number.NEGATIVE_INFINITY;
let foundVersion = -1;

/** All gaps of the farm's land that are free of roads, rivers and buildings. Changes of the land show within 3 s. */
export function miniSpots(): ReadonlyMap<string, MiniSpot> {
  if (foundVersion !== groundVersion && frameClock.time - foundAt >= searchPause) {
    foundVersion = groundVersion;
    foundAt = frameClock.time;
    found = findMiniSpots(allSpots(), isFreeGap);
  }
  return found;
}

/** The gap with that id. One that something has covered since is read from the id. */
export function miniSpotById(id: string): MiniSpot {
  const known = miniSpots().get(id);
  if (known) return known;
  const [x = 0, z = 0] = id.split('_').map(part => Number(part) / 10 || 0);
  return { id, x, z, ax: 'x', near: [] };
}

/** Machines are saved by it. */
export function miniKey({ x, z }: Readonly<Point>): string {
  return `${round(10 * x)}_${round(10 * z)}`;
}

function isFreeGap(point: Readonly<Point>): boolean {
  const { x, z } = point;
  if (!isOwnedAt(x, z) || hitsFootprint(x, z, clearance)) return false;
  return !isByRiver(x, z, riverReach) && !touchesRoad({ x, z, w: size, d: size });
}

/** A gap between two neighbours of a row or a column, and one in the middle of four. */
export function findMiniSpots(
  spots: readonly Spot[],
  isFree: (point: Readonly<Point>) => boolean,
): Map<string, MiniSpot> {
  const gaps = new Map<string, MiniSpot>();
  const neighbours = neighbourhoods(spots);
  for (const spot of spots) {
    const around = neighbours(spot);
    for (const other of around) {
      const gap = gapBetween(spot, other, around);
      if (!gap) continue;
      const point = { x: (spot.x + other.x) / 2, z: (spot.z + other.z) / 2 };
      if (!isFree(point)) continue;
      const id = miniKey(point);
      gaps.set(id, { id, ...point, ...gap });
    }
  }
  return gaps;
}

/** Looks only toward +x and +z, so that each gap is found once. */
function gapBetween(spot: Spot, other: Spot, around: readonly Spot[]): Pick<MiniSpot, 'ax' | 'near'> | undefined {
  const dx = other.x - spot.x;
  const dz = other.z - spot.z;
  const besideX = dx > nearest && dx < farthest.x;
  const besideZ = dz > nearest && dz < farthest.z;
  if (besideX && Math.abs(dz) < slack) return { ax: 'x', near: [spot.id, other.id] };
  if (besideZ && Math.abs(dx) < slack) return { ax: 'z', near: [spot.id, other.id] };
  if (!besideX || !besideZ) return undefined;
  const below = around.find(third => isNear(third, { x: spot.x, z: other.z }, slack));
  const beside = around.find(third => isNear(third, { x: other.x, z: spot.z }, slack));
  return below && beside && { ax: 'x', near: [spot.id, other.id, below.id, beside.id] };
}

/** Sorts the spots into squares of the map; gives a look-up of all that may be a spot's neighbours. */
function neighbourhoods(spots: readonly Spot[]): (spot: Spot) => Spot[] {
  const side = farthest.z + slack;
  const squares = new Map<number, Spot[]>();
  const squareOf = ({ x, z }: Spot, i = 0, j = 0): number =>
    (Math.floor(x / side) + i) * 4096 + Math.floor(z / side) + j;
  for (const spot of spots) {
    const square = squares.get(squareOf(spot));
    if (square) square.push(spot);
    else squares.set(squareOf(spot), [spot]);
  }
  return spot => {
    const around: Spot[] = [];
    for (let i = -1; i <= 1; i++) {
      for (let j = -1; j <= 1; j++) around.push(...(squares.get(squareOf(spot, i, j)) ?? []));
    }
    return around;
  };
}
