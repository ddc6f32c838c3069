// Where the land ends: the coast line, the beach along it and the islands before it.
import { columnEdgeX, zoneCentreZ, zoneColumnAt, zoneDepth } from './zoneRules';
import { coastRow, coastRowAt, isOwned, ownedZones, zoneUnder } from './zones';

/** The line is looked up in a table: so many animals, walkers and waves ask for it. */
const firstX = -210;
const samplesPerUnit = 2;
const sampleCount = 841;

/** The z of the coast line at every half unit. */
let coastProfile: Float64Array | undefined;

/** The seaward edge of a column's beach. */
export function coastLineZ(i: number): number {
  const row = coastRowAt(i);
  return zoneCentreZ(row) + zoneDepth(row) / 2 - 0.2;
}

/** The landward edge of a column's beach. */
function beachInnerEdge(i: number): number {
  const row = coastRowAt(i);
  return zoneCentreZ(row) - zoneDepth(row) / 2 - 0.6;
}

/** The z at which the sea begins. */
export function coastAt(x: number): number {
  coastProfile ??= Float64Array.from({ length: sampleCount }, (_, k) => coastLine(firstX + k / samplesPerUnit));
  const place = Math.min(Math.max((x - firstX) * samplesPerUnit, 0), sampleCount - 1.001);
  const k = Math.floor(place);
  const before = coastProfile[k] ?? 0;
  return before + ((coastProfile[k + 1] ?? before) - before) * (place - k);
}

/** The coast swings out toward a neighbour column whose coast lies farther south. */
export function coastLine(x: number): number {
  return blendColumns(x, coastLineZ, 3.5, Math.max);
}

/** Where the sand begins; it swings toward a neighbour whose sand begins farther north. */
export function beachInnerZ(x: number): number {
  return blendColumns(x, beachInnerEdge, 1.2, Math.min);
}

/** The column's own edge, led smoothly to a neighbour's where the choice prefers that one. */
function blendColumns(
  x: number,
  edgeOf: (i: number) => number,
  reach: number,
  choose: (a: number, b: number) => number,
): number {
  const i = zoneColumnAt(x);
  const own = edgeOf(i);
  const toward = (neighbour: number, distance: number): number =>
    distance < reach ? own + (choose(own, edgeOf(neighbour)) - own) * (1 - smoothstep(distance / reach)) : own;
  return choose(toward(i - 1, x - columnEdgeX(i - 1)), toward(i + 1, columnEdgeX(i) - x));
}

function smoothstep(part: number): number {
  const t = Math.min(Math.max(part, 0), 1);
  return t * t * (3 - 2 * t);
}

/** How far from the base shore the owned sea reaches. */
export function seaReach(): number {
  const edges = ownedZones()
    .filter(zone => zone.shoal)
    .map(({ z, d }) => z + d / 2 + 2);
  return edges.length > 0 ? Math.max(...edges) - baseShore() : 5;
}

/** Whether the point is on land of the farm that lies in the sea, or that pushes the coast out. */
export function onOwnedIsland(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  if (!zone?.island || !isOwned(zone)) return false;
  if (zone.coastExt) return z < coastAt(x) + 0.6;
  if (!zone.rect) return Math.hypot(x - zone.x, z - zone.z) < 4.7;
  return Math.abs(x - zone.x) < zone.w / 2 + 0.4 && Math.abs(z - zone.z) < zone.d / 2 + 0.4;
}

/** The coast line where it isn't pushed out. */
export function baseShore(): number {
  return zoneCentreZ(coastRow()) + zoneDepth(coastRow()) / 2 - 0.2;
}
