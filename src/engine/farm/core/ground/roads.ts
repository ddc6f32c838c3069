// The roads: where they lie and how they are drawn.
import { type BufferGeometry, Color, InstancedMesh, Matrix4, PlaneGeometry } from 'three';
import { flatMaterial } from '../../world/models/boxes';
import type { Rect } from '../../world/terrain/zone';
import { zoneUnder } from '../../world/terrain/zones';
import { round } from '../math';
import { farmState } from '../save/state';
import { farmScene } from '../stage';
import { rectsOverlap } from './footprints';
import { startRoads } from './places';

export interface RoadTile extends Rect {
  /** Where its parts begin among those of all roads. */
  readonly firstPart: number;
}

/** By the ground under the tile. */
const unpaved = {
  land: { surface: '#e2c58e', kerb: '#cfae74' },
  sand: { surface: '#c9a56a', kerb: '#a8834e' },
  snow: { surface: '#a9c3dc', kerb: '#93b0cc' },
};
const paved = {
  land: { surface: '#8d8b88', kerb: '#c9c5bd' },
  sand: { surface: '#b08a58', kerb: '#8a6a3e' },
  snow: { surface: '#a8b4bc', kerb: '#c9c5bd' },
};
const lineColour = '#eeeadf';

const surfaceHeight = 0.04;
const kerbHeight = 0.03;
const kerbWidth = 0.14;
const lineWidth = 0.05;
/** Tiles overlap where they meet, so those that look different lie so far above each other. */
const layerStep = 0.003;

/** The kerbs, the surface between them, and a line along the middle that shows once the tile is paved. */
const partsPerTile = 3;
const firstCapacity = 32 * partsPerTile;

export const roadTiles: RoadTile[] = [];
export const roads: readonly Rect[] = roadTiles;

/** All parts of all roads, drawn at once. */
let parts: InstancedMesh | undefined;
const matrix = new Matrix4();
const colour = new Color();

export function buildStartRoads(): void {
  for (const road of startRoads) addRoadTile(road);
}

export function addRoadTile({ x, z, w, d }: Readonly<Rect>): void {
  const tile = { x, z, w, d, firstPart: roadTiles.length * partsPerTile };
  roadTiles.push(tile);
  paintRoad(tile);
}

/** Colours a tile by the ground under it and by whether it is paved. */
export function paintRoad(tile: Readonly<RoadTile>): void {
  const { x, z, w, d, firstPart } = tile;
  const mesh = roomFor(firstPart + partsPerTile);
  const isPaved = !!farmState.paved?.[roadTileKey(tile)];
  const ground = groundAt(x, z);
  const { surface, kerb } = (isPaved ? paved : unpaved)[ground];
  const rise = ((isPaved ? 2 : 0) + (ground === 'land' ? 0 : 1)) * layerStep;
  const set = (part: number, paint: string, rect: Rect, height: number): void => {
    matrix.makeScale(rect.w, 1, rect.d).setPosition(rect.x, height, rect.z);
    mesh.setMatrixAt(firstPart + part, matrix);
    mesh.setColorAt(firstPart + part, colour.set(paint));
  };
  const isAlongX = w > d;
  // The kerbs are one piece that shows on both sides of the surface.
  set(0, kerb, isAlongX ? { x, z, w, d: d + kerbWidth } : { x, z, w: w + kerbWidth, d }, kerbHeight + rise);
  set(1, surface, tile, surfaceHeight + rise);
  const line = isAlongX ? { x, z, w: w - 0.4, d: lineWidth } : { x, z, w: lineWidth, d: d - 0.4 };
  set(2, lineColour, line, isPaved ? surfaceHeight + rise + layerStep : -1);
  mesh.instanceMatrix.needsUpdate = true;
  if (mesh.instanceColor) mesh.instanceColor.needsUpdate = true;
}

function groundAt(x: number, z: number): 'land' | 'sand' | 'snow' {
  const zone = zoneUnder(x, z);
  if (zone?.beach || zone?.farBeach) return 'sand';
  return zone?.cold ? 'snow' : 'land';
}

/** The mesh of all roads, large enough for that many parts. */
function roomFor(count: number): InstancedMesh {
  if (!parts || count > parts.instanceMatrix.count) {
    const larger = new InstancedMesh(
      flatSquare(),
      flatMaterial('#ffffff'),
      parts ? 2 * parts.instanceMatrix.count : firstCapacity,
    );
    larger.setColorAt(0, colour);
    larger.receiveShadow = true;
    larger.frustumCulled = false;
    if (parts) {
      larger.instanceMatrix.array.set(parts.instanceMatrix.array);
      larger.instanceColor?.array.set(parts.instanceColor?.array ?? []);
      parts.removeFromParent();
      parts.dispose();
    }
    farmScene.add(larger);
    parts = larger;
  }
  parts.count = roadTiles.length * partsPerTile;
  return parts;
}

/** Without sides: where tiles meet, these would glitter through the surface. */
function flatSquare(): BufferGeometry {
  return new PlaneGeometry().rotateX(-Math.PI / 2);
}

/** What a paved tile is saved by. */
export function roadTileKey({ x, z, w, d }: Readonly<Rect>): string {
  return `${round(x * 10)}_${round(z * 10)}_${w > d ? 'h' : 'v'}`;
}

export function roadTileLength({ w, d }: Readonly<Rect>): number {
  return Math.max(w, d);
}

/** Whether a rectangle overlaps a road. */
export function touchesRoad(rect: Readonly<Rect>): boolean {
  return roads.some(road => rectsOverlap(rect, road));
}
