// The map as rules: what it shows, where each thing is on it, and what a tap on it means.
import { buildingCatalog } from '../core/catalog/buildings';
import { levelOf } from '../core/catalog/prices';
import { startBedsPos, startPen } from '../core/ground/places';
import { spotById } from '../core/ground/spots';
import { distance, nearest, type Point } from '../core/math';
import { farmState } from '../core/save/state';
import type { Spot, Zone } from '../world/terrain/zone';
import {
  zoneCentreX,
  zoneCentreZ,
  zoneColumnAt,
  zoneDepth,
  zoneRowAt,
  zoneTitle,
  zoneWidth,
} from '../world/terrain/zoneRules';
import { isOwned, ownedZones, zoneAt } from '../world/terrain/zones';
import { tellForeignLand } from './landForSale';

/** Every zone is one square of the map, so many of its pixels wide, however large it is. */
export const cellSize = 44;

/** The part of the world that the map shows: its first column and row, and its size in pixels of the map. */
export interface MapView {
  readonly i0: number;
  readonly j0: number;
  readonly width: number;
  readonly height: number;
}

export interface MapPoint {
  readonly x: number;
  readonly y: number;
}

export interface MarkedSpot extends Spot {
  /** What stands there, or is being built. */
  readonly kind: string;
  readonly isSite: boolean;
}

/** What the player has tapped on. */
export interface Pick {
  readonly zone: Zone;
  readonly place: Readonly<Point>;
  readonly building?: MarkedSpot;
}

/** What every farm begins with: no save holds it. */
const firstPlaces: readonly MarkedSpot[] = [
  { id: 'canteiros', kind: 'milho', isSite: false, x: startBedsPos.x + 2.25, z: startBedsPos.z + 0.75 },
  { id: 'cercado', kind: 'pasto', isSite: false, x: startPen.x0 + startPen.w / 2, z: startPen.z0 + startPen.d / 2 },
];

/** A tap this near to a building means it. */
const buildingReach = 3.2;

/** The farm's land with one square around it. */
export function viewOfLand(): MapView {
  const columns = ownedZones().map(({ i }) => i);
  const rows = ownedZones().map(({ j }) => j);
  const i0 = Math.min(...columns) - 1;
  const j0 = Math.min(...rows) - 1;
  return {
    i0,
    j0,
    width: (Math.max(...columns) + 2 - i0) * cellSize,
    height: (Math.max(...rows) + 2 - j0) * cellSize,
  };
}

export function onMap({ x, z }: Readonly<Point>, { i0, j0 }: MapView): MapPoint {
  const i = zoneColumnAt(x);
  const j = zoneRowAt(z);
  return {
    x: (i - i0 + 0.5 + (x - zoneCentreX(i)) / zoneWidth(i)) * cellSize,
    y: (j - j0 + 0.5 + (z - zoneCentreZ(j)) / zoneDepth(j)) * cellSize,
  };
}

/** What lies under a point of the map. */
export function pickOnMap({ x, y }: MapPoint, { i0, j0 }: MapView): Pick {
  const column = Math.floor(x / cellSize);
  const row = Math.floor(y / cellSize);
  const zone = zoneAt(i0 + column, j0 + row);
  const place = {
    x: zone.x + (x / cellSize - column - 0.5) * zone.w,
    z: zone.z + (y / cellSize - row - 0.5) * zone.d,
  };
  const built = builtSpots().filter(({ isSite }) => !isSite);
  const building = nearest(built, spot => distance(spot, place), undefined, buildingReach);
  return building ? { zone, place: { x: building.x, z: building.z }, building } : { zone, place };
}

/** Every building, and behind them those that are under construction. */
export function builtSpots(): MarkedSpot[] {
  const { built, building } = farmState;
  const marked = (kind: string, id: string, isSite: boolean): MarkedSpot[] => {
    const spot = spotById(id);
    return spot && buildingCatalog[kind] ? [{ ...spot, kind, isSite }] : [];
  };
  return [
    ...firstPlaces,
    ...Object.entries(built).flatMap(([id, kind]) => marked(kind, id, false)),
    ...Object.entries(building).flatMap(([id, { type }]) => marked(type, id, true)),
  ];
}

/** Open water, and the shallows that a farm can buy. */
export function isWater({ sea, shoal, island }: Zone): boolean {
  return !!sea || (!!shoal && !island);
}

export function isRoundIsland({ island, rect }: Zone): boolean {
  return !!island && !rect;
}

/** The title and the small line that tell what was tapped on, to somebody who stands there. */
export function tellPick({ zone, building }: Pick, from: Readonly<Point>): [title: string, line: string] {
  const land = landName(zone);
  const entry = building && buildingCatalog[building.kind];
  if (!entry) return [land, isOwned(zone) ? 'terreno comprado' : tellForeignLand(zone, from)];
  const level = levelOf(building.id);
  return [`${entry.icon} ${entry.name}${level > 1 ? ` Nv${level}` : ''}`, land];
}

function landName(zone: Zone): string {
  if (zone.cold) return '❄️ Terras geladas';
  if (zone.beach || zone.farBeach) return '🏖️ Praia';
  if (isRoundIsland(zone)) return '🏝️ Ilha';
  return isWater(zone) ? '🌊 Mar' : zoneTitle(zone);
}

/** How one gets there: at once, by boat only, or not at all. */
export function wayTo({ zone }: Pick, goesOverWater: boolean): 'go' | 'boat' | null {
  if (!isOwned(zone)) return null;
  return isWater(zone) && !goesOverWater ? 'boat' : 'go';
}
