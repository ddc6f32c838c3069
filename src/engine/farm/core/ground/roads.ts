// The roads: where they lie and how they are drawn.
import { drawRoads, type Road } from '../../world/terrain/roadLook';
import type { Rect } from '../../world/terrain/zone';
import { zoneUnder } from '../../world/terrain/zones';
import { round } from '../math';
import { farmState } from '../save/state';
import { rectsOverlap } from './footprints';
import { startRoads } from './places';

/** From the roads to the door of the house and into the pen. Only to be seen: what is built there covers them. */
const footpaths: readonly Readonly<Road>[] = [
  { x: -3.05, z: -1.5, w: 0.55, d: 1.4, ground: 'land', isPaved: false, isPath: true },
  { x: 6.9, z: -2.3, w: 0.8, d: 3, ground: 'land', isPaved: false, isPath: true },
];

const roadTiles: Rect[] = [];
export const roads: readonly Rect[] = roadTiles;

let isDrawing = false;

export function buildStartRoads(): void {
  for (const road of startRoads) addRoadTile(road);
}

export function addRoadTile({ x, z, w, d }: Readonly<Rect>): void {
  roadTiles.push({ x, z, w, d });
  paintRoads();
}

/** Shows the roads anew, after one was added or paved. */
export function paintRoads(): void {
  if (isDrawing) return;
  isDrawing = true;
  // All that come in one go are drawn once.
  queueMicrotask(() => {
    isDrawing = false;
    const tiles = roadTiles.map(tile => {
      return { ...tile, ground: groundAt(tile), isPaved: !!farmState.paved?.[roadTileKey(tile)] };
    });
    drawRoads([...footpaths, ...tiles]);
  });
}

function groundAt({ x, z }: Readonly<Rect>): Road['ground'] {
  const zone = zoneUnder(x, z);
  if (zone?.beach || zone?.farBeach) return 'sand';
  return zone?.cold ? 'snow' : 'land';
}

/** What a paved tile is saved by. */
export function roadTileKey({ x, z, w, d }: Readonly<Rect>): string {
  return `${round(x * 10)}_${round(z * 10)}_${w > d ? 'h' : 'v'}`;
}

/** Whether a rectangle overlaps a road. */
export function touchesRoad(rect: Readonly<Rect>): boolean {
  return roads.some(road => rectsOverlap(rect, road));
}
