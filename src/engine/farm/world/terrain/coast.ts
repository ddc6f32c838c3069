// Where the land ends: the coast line, the beach along it and the land across the strait.
import { DataTexture, DataUtils, HalfFloatType, LinearFilter, RedFormat, type Texture } from 'three';
import { buildFarShore } from './farShore';
import { paintGround } from './ground';
import { blot, type Painting } from './painting';
import { buildSea, seaUniforms } from './sea';
import { buildBridge, builtBridgeColumns } from './seaBridges';
import { offshoreField } from './waterShaders';
import { columnEdgeX, seededDraws, zoneCentreZ, zoneColumnAt, zoneDepth } from './zoneRules';
import { coastRow, coastRowAt, isOwned, ownedZones, zoneUnder } from './zones';

/** The line is looked up in a table: so many animals, walkers and waves ask for it. */
const firstX = -210;
const samplesPerUnit = 2;
const sampleCount = 841;
/** So far offshore the sea is as deep as it gets. */
const deepWater = 26;

const sandColour = '#ecd9a4';
const wetSandColour = '#cdb883';
const sandPatchColours = ['#e5d097', '#f1e0b0'];

/** The z of the coast line at every half unit. */
let coastProfile: Float64Array | undefined;

/** Lays out the coast and all that lies beyond it. */
export function buildCoast(): void {
  const shore = baseShore();
  seaUniforms.uShore.value = shore;
  seaUniforms.uCoast.value = offshorePicture(shore);
  paintGround(paintBeach);
  buildFarShore();
  for (const column of builtBridgeColumns()) buildBridge(column);
  buildSea(shore);
}

/** The coast line where it isn't pushed out. */
function baseShore(): number {
  return zoneCentreZ(coastRow()) + zoneDepth(coastRow()) / 2 - 0.2;
}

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
function beachInnerZ(x: number): number {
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

/** How far offshore every place is, a texel a unit: so shallows and waves follow the coast round all its corners. */
function offshorePicture(shore: number): Texture {
  const { width, depth, north } = offshoreField;
  const texels = new Uint16Array(width * depth);
  for (let k = 0; k < texels.length; k++) {
    const x = firstX + 0.5 + (k % width);
    const z = shore - north + 0.5 + Math.floor(k / width);
    texels[k] = DataUtils.toHalfFloat(offshoreAt(x, z));
  }
  const picture = new DataTexture(texels, width, depth, RedFormat, HalfFloatType);
  picture.minFilter = LinearFilter;
  picture.magFilter = LinearFilter;
  picture.needsUpdate = true;
  return picture;
}

/** The distance from the nearest land; below 0 on land, from the nearest water. */
export function offshoreAt(x: number, z: number): number {
  const side = z < coastAt(x) ? -1 : 1;
  const squareTo = (otherX: number): number => (otherX - x) ** 2 + Math.max(0, side * (z - coastAt(otherX))) ** 2;
  let nearest = deepWater ** 2;
  for (let away = 0; away ** 2 < nearest; away += 0.5) {
    nearest = Math.min(nearest, squareTo(x - away), squareTo(x + away));
  }
  return side * Math.sqrt(nearest);
}

function paintBeach(ground: Painting): void {
  // The grass frays where the sand begins.
  paintBand(ground, sandColour, x => beachInnerZ(x) + 0.2 + 0.12 * Math.sin(1.1 * x) + 0.08 * Math.sin(2.7 * x), 1.4);
  const draw = seededDraws(23);
  for (let x = firstX; x < -firstX; x += 0.9) {
    const radius = 0.3 + 0.9 * draw();
    const [from, to] = [beachInnerZ(x) + 0.8 + radius, coastAt(x) - 0.8 - radius];
    const patch = blot({ x, z: from + (to - from) * draw() }, radius, draw);
    ground.polygon(patch, sandPatchColours[draw() < 0.5 ? 0 : 1] ?? sandColour);
  }
  paintBand(ground, wetSandColour, x => coastAt(x) - 0.7, 0.4);
}

/** Sand along the whole coast, from a line on land to a distance beyond the coast line. */
function paintBand(ground: Painting, colour: string, innerZ: (x: number) => number, beyond: number): void {
  for (let k = 0; k < sampleCount - 1; k++) {
    const west = firstX + k / samplesPerUnit;
    const east = west + 1 / samplesPerUnit;
    const corners = [
      { x: west, z: innerZ(west) },
      { x: east, z: innerZ(east) },
      { x: east, z: coastAt(east) + beyond },
      { x: west, z: coastAt(west) + beyond },
    ];
    ground.polygon(corners, colour);
  }
}

/** How far from the base shore the owned sea reaches. */
export function seaReach(): number {
  const edges = ownedZones()
    .filter(zone => zone.shoal)
    .map(({ z, d }) => z + d / 2 + 2);
  return edges.length > 0 ? Math.max(...edges) - seaUniforms.uShore.value : 5;
}

/** Whether the point is on land of the farm that lies in the sea, or that pushes the coast out. */
export function onOwnedIsland(x: number, z: number): boolean {
  const zone = zoneUnder(x, z);
  if (!zone?.island || !isOwned(zone)) return false;
  if (zone.coastExt) return z < coastAt(x) + 0.6;
  if (!zone.rect) return Math.hypot(x - zone.x, z - zone.z) < 4.7;
  return Math.abs(x - zone.x) < zone.w / 2 + 0.4 && Math.abs(z - zone.z) < zone.d / 2 + 0.4;
}
