// The endless map as rules: the grid, the chance of each cell, and what kind of land lies where.
import { roadWidth } from '../../core/ground/places';
import { isNear, type Point, round } from '../../core/math';
import type { Rect, Spot, Zone } from './zone';

/** The middle column and row are larger than the others; between two zones lies a gap. */
const middleWidth = 27;
const middleDepth = 21;
const width = 12;
const depth = 11;
export const gap = 0.5;
const columnStep = width + gap;
const rowStep = depth + gap;
/** Where the first column and row beside the middle begin, each with half a gap. */
const firstColumnEdge = 13.75;
const firstRowEdge = 10.75;

const zoneNames = [
  'Mato',
  'Clareira',
  'Pedreira',
  'Campo florido',
  'Bosque',
  'Rochedo',
  'Lavanda',
  'Girassóis',
  'Colina',
  'Vale',
  'Pomar velho',
  'Prado',
  'Trilha',
  'Brejo',
  'Morro',
];

const flowerPalettes = [
  ['#ffd84a', '#ff6a8a', '#ffffff', '#b07aff'],
  ['#a070e0', '#c69aff', '#8a5ad0'],
  ['#ffcc22', '#ffb000', '#ffe066'],
  ['#ffd84a', '#ff5a6a', '#ffffff', '#ff9ad0'],
  ['#ffffff', '#9ad6ff', '#ffd84a'],
];

const ruinTypes = ['celeiro', 'moinho', 'queijaria', 'casa', 'galinheiro', 'padaria', 'quartel', 'torre'];

/** What the choices of a cell are drawn with. */
const salt = {
  rocky: 3,
  flowers: 4,
  river: 11,
  bigRiver: 12,
  ruin: 15,
  ruinSpot: 16,
  ruinType: 17,
  coast: 55,
  farShore: 77,
  marina: 78,
  island: 88,
};

/**
 * The chance of a cell, from 0 up to 1: the same for ever, so that a save needs to keep nothing of a zone but its key.
 * The products have to wrap at 32 bits.
 */
export function cellHash(i: number, j: number, salt = 0): number {
  let bits = Math.imul(i + 1000, 73856093) ^ Math.imul(j + 1000, 19349663) ^ Math.imul(salt + 7, 83492791);
  bits = Math.imul(bits ^ (bits >>> 13), 1274126177);
  return ((bits ^ (bits >>> 16)) >>> 0) / 2 ** 32;
}

/** A row of numbers from 0 up to 1 that always begins the same for a seed. */
export function seededDraws(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 9301 + 49297) % 233280;
    return state / 233280;
  };
}

/** A cell's own row of numbers. */
export function cellDraws(i: number, j: number, salt: number): () => number {
  return seededDraws(Math.floor(cellHash(i, j, salt) * 233280));
}

export function zoneKey(i: number, j: number): string {
  return `${i},${j}`;
}

/** The cell that a saved key names, if it is one. */
export function cellOfKey(key: string): [i: number, j: number] | undefined {
  const [, i, j] = /^(-?\d{1,3}),(-?\d{1,3})$/.exec(key) ?? [];
  return i === undefined || j === undefined ? undefined : [Number(i), Number(j)];
}

export function zoneWidth(i: number): number {
  return i === 0 ? middleWidth : width;
}

export function zoneDepth(j: number): number {
  return j === 0 ? middleDepth : depth;
}

export function zoneCentreX(i: number): number {
  return i === 0 ? 0 : Math.sign(i) * (firstColumnEdge + gap / 2 + (Math.abs(i) - 1) * columnStep + width / 2);
}

export function zoneCentreZ(j: number): number {
  return j === 0 ? 0 : Math.sign(j) * (firstRowEdge + gap / 2 + (Math.abs(j) - 1) * rowStep + depth / 2);
}

export function zoneColumnAt(x: number): number {
  const away = Math.abs(x) - firstColumnEdge;
  return away <= 0 ? 0 : Math.sign(x) * (1 + Math.floor(away / columnStep));
}

export function zoneRowAt(z: number): number {
  const away = Math.abs(z) - firstRowEdge;
  return away <= 0 ? 0 : Math.sign(z) * (1 + Math.floor(away / rowStep));
}

/** The boundary east of a column. */
export function columnEdgeX(i: number): number {
  return i >= 0 ? firstColumnEdge + columnStep * i : -(firstColumnEdge + columnStep * (-i - 1));
}

/** How many rows a column's coast is pushed out. */
export function coastOffset(i: number): number {
  const chance = cellHash(i, 0, salt.coast);
  if (chance < 0.3) return 1;
  return chance < 0.42 ? 2 : 0;
}

/** The land across the strait, in whole columns. */
export function isFarShore(i: number, j: number, coastRow: number): boolean {
  const beyond = j - coastRow - coastOffset(i);
  return beyond >= 4 && beyond <= 6 && cellHash(i, 0, salt.farShore) < 0.35;
}

/** A round island: alone in the open water, never beside another. */
export function isIsland(i: number, j: number, coastRow: number): boolean {
  const beyond = j - coastRow - coastOffset(i);
  if (beyond < 2 || beyond > 4 || isFarShore(i, j, coastRow) || !mayBeIsland(i, j)) return false;
  for (let di = -1; di <= 1; di++) {
    for (let dj = -1; dj <= 1; dj++) {
      const isOpenWater = j + dj > coastRow + coastOffset(i + di) && !isFarShore(i + di, j + dj, coastRow);
      if (!isOpenWater) return false;
    }
  }
  return !(mayBeIsland(i - 1, j) || mayBeIsland(i, j - 1) || mayBeIsland(i - 1, j - 1) || mayBeIsland(i + 1, j - 1));
}

function mayBeIsland(i: number, j: number): boolean {
  return cellHash(i, j, salt.island) < 0.28;
}

export function hasRiver(i: number, j: number, coastRow: number, coldRow: number): boolean {
  return j !== 0 && j < coastRow && j > coldRow && cellHash(i, j, salt.river) < 0.3;
}

/** The zone of a cell as it always is on a farm with this coast and this cold land. */
export function makeZone(i: number, j: number, coastRow: number, coldRow: number): Zone {
  const chance = cellHash(i, j);
  const steps = Math.abs(i) + Math.abs(j);
  const x = zoneCentreX(i);
  const z = zoneCentreZ(j);
  const w = zoneWidth(i);
  const d = zoneDepth(j);
  const zone: Zone = {
    i,
    j,
    key: zoneKey(i, j),
    x,
    z,
    w,
    d,
    name: pick(zoneNames, chance),
    rocky: j > coldRow && j < coastRow && cellHash(i, j, salt.rocky) < 0.35,
    river: hasRiver(i, j, coastRow, coldRow),
    big: cellHash(i, j, salt.bigRiver) < 0.4,
    flowerColours: pick(flowerPalettes, cellHash(i, j, salt.flowers)),
    price: round((800 * 1.85 ** (steps - 1) * (0.9 + 0.3 * chance)) / 50) * 50,
    objs: [],
    planted: false,
    spots: [],
    ruin: null,
    edges: [],
  };
  if (j <= coldRow) Object.assign(zone, { cold: true, name: '❄️ Terras geladas' });
  if (j >= coastRow) Object.assign(zone, coastKind(zone, coastRow));
  zone.edges = edgesOf(zone);
  if (steps > 0 && !zone.sea) {
    const isCrossed = zone.shoal && !zone.island && hasStraitBridge(i, coastRow);
    zone.spots = isCrossed ? spotsBesideBridge(zone) : spotsOf(zone);
    zone.ruin = ruinOf(zone);
  }
  return Object.assign(zone, roadsOf(zone));
}

/** The name behind a sign: that of a coast or of cold land brings its own. */
export function zoneTitle({ name }: Pick<Zone, 'name'>): string {
  return /^\p{L}/u.test(name) ? `🌿 ${name}` : name;
}

/** What lies from the beach on: land that is pushed out, beaches, the far shore, islands and water. */
function coastKind({ i, j, price }: Zone, coastRow: number): Partial<Zone> {
  const offset = coastOffset(i);
  const beyond = j - coastRow - offset;
  if (beyond < 0) return { island: true, rect: true, landExt: true, coastExt: true };
  if (beyond === 0) {
    const name = '🏖️ Praia';
    return offset > 0 ? { name, island: true, rect: true, farBeach: true, coastExt: true } : { name, beach: true };
  }
  if (isFarShore(i, j, coastRow)) {
    const land = { shoal: true, island: true, rect: true };
    return beyond === 4 ? { ...land, farBeach: true, name: '🏖️ Outra praia' } : { ...land, name: '🌿 Outras terras' };
  }
  if (beyond > 4) return { sea: true };
  const water = { shoal: true, price: price * 2 };
  return isIsland(i, j, coastRow) ? { ...water, island: true, name: '🏝️ Ilha' } : { ...water, name: '🌊 Mar' };
}

/** Between two columns of spots, where no jetty runs out from the beach; and beside the bridge in the middle. */
const seaPadShift = { middle: 5.5, others: 2.45 };
/** The bridge ends before the pad that sells the land behind it. */
const landingShift = 0.7;

/** Buy pads stand in the middle of each side, but not where a bridge or a jetty lies over them. */
function edgesOf({ i, x, z, w, d, shoal, island, farBeach }: Zone): Zone['edges'] {
  const side = shoal && !island ? seaPadShift[i === 0 ? 'middle' : 'others'] : 0;
  const north = z - d / 2 - gap / 2;
  return [
    [-1, 0, x - w / 2 - gap / 2, z],
    [1, 0, x + w / 2 + gap / 2, z],
    [0, -1, x + side, shoal && farBeach ? north + landingShift : north],
    [0, 1, x + side, z + d / 2 + gap / 2],
  ];
}

/** Whether the column has land across the strait and open water before it: there a bridge can be bought. */
export function hasStraitBridge(i: number, coastRow: number): boolean {
  const beach = coastRow + coastOffset(i);
  return isFarShore(i, beach + 4, coastRow) && ![1, 2, 3].some(rows => isIsland(i, beach + rows, coastRow));
}

/** Those that would lie under the bridge stand between the others; the middle column is wide enough. */
function spotsBesideBridge(zone: Zone): Spot[] {
  const spots = spotsOf(zone);
  if (zone.i === 0) return spots;
  const { x, z } = zone;
  return spots.map(spot => {
    const isNorth = spot.z < z;
    if (spot.x === x) return { ...spot, x: isNorth ? x - 3.6 : x + 3.6, z: z + 0.3 };
    return { ...spot, z: isNorth ? z - 2.8 : z + 3.35 };
  });
}

/** Spots stand in columns and rows that leave the roads free; their numbers are part of the save. */
function spotsOf({ i, j, key, x, z, island, rect }: Zone): Spot[] {
  const columns = i === 0 ? [-10.6, -7, -3.4, 3.4, 7, 10.6] : [x - 3.6, x, x + 3.6];
  const rows = j === 0 ? [-6.4, -2.9, 2.9, 6.4] : [z - 2.6, z + 2.6];
  const spots = columns.flatMap((spotX, column) =>
    rows.map((spotZ, row) => ({ id: `${key}:${column}${row}`, x: spotX, z: spotZ, zone: key })),
  );
  const isRound = island && !rect;
  return isRound ? spots.filter(spot => Math.hypot(spot.x - x, spot.z - z) <= 4.5) : spots;
}

function ruinOf({ i, j, z, spots, beach, farBeach, shoal, rect }: Zone): Zone['ruin'] {
  if (beach) {
    const seaward = spots.filter(spot => spot.z > z);
    return ruinOn(seaward[Math.floor(cellHash(i, j, salt.marina) * 3)] ?? spots[0], 'marina');
  }
  if (farBeach || (shoal && !rect) || cellHash(i, j, salt.ruin) >= 0.35) return null;
  return ruinOn(
    spots[Math.floor(cellHash(i, j, salt.ruinSpot) * spots.length)],
    pick(ruinTypes, cellHash(i, j, salt.ruinType)),
  );
}

function ruinOn(spot: Spot | undefined, type: string): Zone['ruin'] {
  return spot ? { spot: spot.id, x: spot.x, z: spot.z, type } : null;
}

/** The roads of the middle column and row go on for ever; every other land has one across, unless a river is there. */
function roadsOf(zone: Zone): { road?: Rect; road2?: Rect } {
  const { i, j, x, z, w, river, sea, shoal, rect, beach, farBeach } = zone;
  if (j === 0) return i === 0 ? {} : { road: { x, z: 0, w: 13.1, d: roadWidth } };
  if (sea || (shoal && !rect)) return {};
  const across = river ? {} : { road2: { x, z, w: w + 1.1, d: roadWidth } };
  if (i !== 0) return across;
  // The far shore has its beach in the north, where the bridge lands.
  const endsAtSea = beach || (farBeach && !shoal);
  const road = endsAtSea ? { x: 0, z: z - 1.6, w: roadWidth, d: 8.6 } : { x: 0, z, w: roadWidth, d: 12.1 };
  return { road, ...across };
}

/** The distance that buy pads need to themselves. */
const padReach = 1.7;

/** Whether a point lies where the zone's buy pads stand. */
export function isAtZonePad(zone: Readonly<Zone>, point: Readonly<Point>): boolean {
  return zone.edges.some(([, , x, z]) => isNear({ x, z }, point, padReach));
}

function pick<T>(list: readonly T[], chance: number): T {
  const found = list[Math.floor(chance * list.length)];
  if (found === undefined) throw new Error('chance out of range');
  return found;
}
