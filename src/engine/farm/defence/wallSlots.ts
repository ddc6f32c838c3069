// Where walls can stand: short pieces along every side of the farm that faces land or water of nobody.
import type { Point } from '../core/math';
import { coastAt } from '../world/terrain/coast';
import { builtBridgeColumns, seaBridgeAt } from '../world/terrain/seaBridges';
import type { Zone } from '../world/terrain/zone';
import { zoneColumnAt, zoneRowAt } from '../world/terrain/zoneRules';
import { coastRowAt, isFarShoreCell, isOwnedCell, ownedZones } from '../world/terrain/zones';

export interface WallSlot extends Point {
  readonly id: string;
  /** The zone's key and the side. */
  readonly edge: string;
  /** The piece lies along x. */
  readonly hor: boolean;
  readonly len: number;
  /** Its ends. */
  readonly x1: number;
  readonly z1: number;
  readonly x2: number;
  readonly z2: number;
  /** It stands in the water: only nets do. */
  readonly isWater: boolean;
  /** Its zone lies in the sea, also where that is land. */
  readonly isSea: boolean;
}

type Line = Pick<WallSlot, 'x1' | 'z1' | 'x2' | 'z2'>;

/** The letters of east, west, south and north are part of the save. */
const sides = [
  ['L', 1, 0],
  ['O', -1, 0],
  ['S', 0, 1],
  ['N', 0, -1],
] as const;

const pieceLength = 2.6;
/** So far beyond the zone. */
const outside = 0.15;
/** Half of a sea bridge, and how far it reaches over both shores. */
const bridge = { reach: 1.5, ends: 0.6 };
/** Nets hang so far from the sand. */
const fromCoast = 0.4;
const fromFarShore = 1.8;
/** Who comes nearer than that to the middle of a piece may run into it. */
const near = 3;
/** Half as thick as what a wall stops. */
const thickness = 0.35;

/** All slots of the farm as it is now, by their ids. */
export function computeWallSlots(): Map<string, WallSlot> {
  const slots = new Map<string, WallSlot>();
  for (const zone of ownedZones()) {
    for (const [side, di, dj] of sides) {
      if (!isBorder(zone, di, dj)) continue;
      for (const slot of slotsAlong(zone, side, di, dj)) slots.set(slot.id, slot);
    }
  }
  return slots;
}

/** Walls of the land end where the sea begins. */
function isBorder({ i, j, shoal }: Zone, di: number, dj: number): boolean {
  if (isOwnedCell(i + di, j + dj)) return false;
  return !!shoal || j + dj <= coastRowAt(i + di);
}

function slotsAlong(zone: Zone, side: string, di: number, dj: number): WallSlot[] {
  const { x, z, w, d, key, shoal, rect } = zone;
  const hor = di === 0;
  const length = hor ? w : d;
  const count = Math.max(1, Math.round(length / pieceLength));
  const len = length / count;
  const edge = `${key}:${side}`;
  const isWater = !!shoal && !rect;
  const slots = Array.from({ length: count }, (_, k): WallSlot => {
    const along = -length / 2 + len * (k + 0.5);
    const middleX = hor ? x + along : x + di * (w / 2 + outside);
    const middleZ = hor ? z + dj * (d / 2 + outside) : z + along;
    const [halfX, halfZ] = hor ? [len / 2, 0] : [0, len / 2];
    return {
      id: `${edge}:${k}`,
      edge,
      x: middleX,
      z: middleZ,
      hor,
      len,
      x1: middleX - halfX,
      z1: middleZ - halfZ,
      x2: middleX + halfX,
      z2: middleZ + halfZ,
      isWater,
      isSea: !!shoal,
    };
  });
  return slots.filter(slot => !meetsBridge(slot) && (!isWater || isInOpenWater(slot)));
}

function meetsBridge({ x, hor, len, z1, z2 }: WallSlot): boolean {
  return builtBridgeColumns().some(column => {
    const { x: middle, z0, z1: end } = seaBridgeAt(column);
    const reach = bridge.reach + (hor ? len / 2 : 0);
    return Math.abs(x - middle) < reach && z2 > z0 - bridge.ends && z1 < end + bridge.ends;
  });
}

function isInOpenWater({ x, z, x1, z1, x2, z2 }: WallSlot): boolean {
  const points = [
    { x, z },
    { x: x1, z: z1 },
    { x: x2, z: z2 },
  ];
  return points.every(point => point.z >= coastAt(point.x) + fromCoast && !isNearFarShore(point));
}

function isNearFarShore({ x, z }: Point): boolean {
  const offsets = [-fromFarShore, 0, fromFarShore];
  return offsets.some(dx => offsets.some(dz => isFarShoreCell(zoneColumnAt(x + dx), zoneRowAt(z + dz))));
}

/** Whether a step leads through a piece, which is thicker than its line. */
export function crossesWall(slot: WallSlot, x0: number, z0: number, x1: number, z1: number): boolean {
  if (Math.abs(slot.x - x0) > near || Math.abs(slot.z - z0) > near) return false;
  const asideX = slot.hor ? 0 : thickness;
  const asideZ = slot.hor ? thickness : 0;
  for (let side = -1; side <= 1; side++) {
    const dx = side * asideX;
    const dz = side * asideZ;
    if (segmentsCross(slot, x0 + dx, z0 + dz, x1 + dx, z1 + dz)) return true;
  }
  return false;
}

/** Whether the way from one point to another meets a line. */
function segmentsCross(line: Line, x0: number, z0: number, x1: number, z1: number): boolean {
  const stepX = x1 - x0;
  const stepZ = z1 - z0;
  const lineX = line.x2 - line.x1;
  const lineZ = line.z2 - line.z1;
  const determinant = stepX * lineZ - stepZ * lineX;
  if (Math.abs(determinant) < 1e-9) return false;
  const awayX = line.x1 - x0;
  const awayZ = line.z1 - z0;
  const onStep = (awayX * lineZ - awayZ * lineX) / determinant;
  const onLine = (awayX * stepZ - awayZ * stepX) / determinant;
  return onStep >= 0 && onStep <= 1 && onLine >= 0 && onLine <= 1;
}
