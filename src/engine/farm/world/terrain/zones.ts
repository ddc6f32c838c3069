// The zones of this farm: those that somebody has looked at so far, and which of them are owned.
import { farmState } from '../../core/save/state';
import type { Zone } from './zone';
import {
  cellOfKey,
  coastOffset,
  isFarShore,
  makeZone,
  seededDraws,
  zoneColumnAt,
  zoneKey,
  zoneRowAt,
} from './zoneRules';

/** By key, in the order in which they were first looked at. */
export const zones = new Map<string, Zone>();

/** The same by a number: one search for a way looks places up ten thousand times. */
const zonesByCell = new Map<number, Zone>();

const ownedCells = new Set<number>();
let owned: readonly Zone[] = [];
/** The part of the save that the list of owned zones was made from. */
let ownedKeys: readonly string[] | undefined;
let ownedCount = 0;

let sceneryDraws: (() => number) | undefined;

/** The zone of a cell, made when somebody first asks for it. */
export function zoneAt(i: number, j: number): Zone {
  const cell = cellNumber(i, j);
  let zone = zonesByCell.get(cell);
  if (!zone) {
    zone = makeZone(i, j, coastRow(), coldRow());
    zonesByCell.set(cell, zone);
    zones.set(zone.key, zone);
  }
  return zone;
}

/** The zone under a point, if somebody has asked for it before. */
export function zoneUnder(x: number, z: number): Zone | undefined {
  return zonesByCell.get(cellNumber(zoneColumnAt(x), zoneRowAt(z)));
}

export function zoneOfSpot(spotId: string): Zone | undefined {
  const [key = '', ...rest] = spotId.split(':');
  return zones.get(rest.length > 0 ? key : zoneKey(0, 0));
}

export function isZoneOwned(key: string): boolean {
  const zone = zones.get(key);
  return zone ? isOwned(zone) : key === zoneKey(0, 0) || farmState.zones.includes(key);
}

export function isOwned({ i, j }: Readonly<Zone>): boolean {
  return isOwnedCell(i, j);
}

export function isOwnedAt(x: number, z: number): boolean {
  return isOwnedCell(zoneColumnAt(x), zoneRowAt(z));
}

export function isOwnedCell(i: number, j: number): boolean {
  readOwnership();
  return ownedCells.has(cellNumber(i, j));
}

/** The farm's own land. The list is another one whenever the land has grown. */
export function ownedZones(): readonly Zone[] {
  readOwnership();
  return owned;
}

export function ownsBeach(): boolean {
  return ownedZones().some(({ beach }) => beach);
}

/** The save only ever gains zones, so its length tells whether there are new ones. */
function readOwnership(): void {
  const keys = farmState.zones;
  if (keys === ownedKeys && keys.length === ownedCount) return;
  ownedKeys = keys;
  ownedCount = keys.length;
  ownedCells.clear();
  for (const key of [zoneKey(0, 0), ...keys]) {
    const cell = cellOfKey(key);
    if (!cell) continue;
    ownedCells.add(cellNumber(...cell));
    zoneAt(...cell);
  }
  owned = [...zones.values()].filter(({ i, j }) => ownedCells.has(cellNumber(i, j)));
}

function cellNumber(i: number, j: number): number {
  return i * 4096 + j;
}

/** The first row of the coast. Once the save has it, no land that is bought moves it. */
export function coastRow(): number {
  farmState.coastJ ??= 1 + Math.max(2, ...ownedRows());
  return farmState.coastJ;
}

/** The last row of the cold lands, toward the middle. */
export function coldRow(): number {
  farmState.coldJ ??= Math.min(-2, ...ownedRows()) - 1;
  return farmState.coldJ;
}

/** Fixes for ever where the coast and the cold lands begin. */
export function fixRows(): void {
  coastRow();
  coldRow();
}

function ownedRows(): number[] {
  return farmState.zones.map(key => cellOfKey(key)?.[1] ?? 0);
}

/** The row of a column's beach. */
export function coastRowAt(i: number): number {
  return coastRow() + coastOffset(i);
}

export function isFarShoreCell(i: number, j: number): boolean {
  return isFarShore(i, j, coastRow());
}

/** Chance for what stands on the start zone: always the same numbers in the same order. */
export function sceneryRandom(): number {
  sceneryDraws ??= seededDraws(5);
  return sceneryDraws();
}
