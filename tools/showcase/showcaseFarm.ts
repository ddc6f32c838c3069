// The farm in which everything stands that one can build: the quarters brought to their spots, and who lives there.
import { kindsFor } from '@farm/core/building/miniPanel';
import { findMiniSpots } from '@farm/core/building/miniSpots';
import { buildingCatalog, miniKinds } from '@farm/core/catalog/buildings';
import { startRoads } from '@farm/core/ground/places';
import { allSpots, buildSpots } from '@farm/core/ground/spots';
import { cropKinds } from '@farm/core/production/crops';
import { type FarmState, newFarmState, setFarmState } from '@farm/core/save/state';
import { offeredKinds } from '@farm/defence/wallKinds';
import { computeWallSlots, type WallSlot } from '@farm/defence/wallSlots';
import { tutorialTasks } from '@farm/front/tutorial';
import type { Rect, Spot, Zone } from '@farm/world/terrain/zone';
import { ownedZones, zoneOfSpot } from '@farm/world/terrain/zones';
import { suitsSpot } from '../farmSpots';
import { homeItems } from './home';
import { homeQuarter, type Quarter, quarters } from './quarters';

/** The first row of the coast, and the last of the cold lands. */
const rows = { coastJ: 3, coldJ: -3 };
/** Columns whose strait has a bridge. */
const bridges = { 0: 1 };
/** So many rocks at most lie on a zone beside those on its spots. */
const rocksBetweenSpots = 7;
const startBeds = 8;
const bedsOfPlot = 4;
/** Every so manieth gap between the spots of a quarter has a machine. */
const gapsPerMachine = 3;
/** A gate is so much wider than its road on each side. */
const gateRoom = 0.6;

/** Only what differs from a new farm: the page that shows it brings the rest. */
export function showcaseFarm(): Partial<FarmState> {
  const farm: FarmState = { ...newFarmState(), ...rows, bridges, zones: quarters.map(({ zone }) => zone) };
  setFarmState(farm);
  const land = ownedZones();
  for (const [spot, plot] of Object.entries(homeQuarter)) build(farm, spot, plot);
  for (const quarter of quarters) settle(farm, quarter);
  placeForgotten(farm);
  return {
    ...rows,
    bridges,
    zones: farm.zones,
    built: farm.built,
    lvl: farm.lvl,
    pastoSpan: farm.pastoSpan,
    pastoParts: farm.pastoParts,
    mini: placeMachines(farm),
    walls: buildWalls(land),
    signs: Object.fromEntries(quarters.map(({ zone, sign }) => [zone, sign])),
    paved: pave(land),
    ...cleared(land, farm.built),
    grown: ripen(farm.built),
    ...company,
    coins: 1_000_000,
    res: { madeira: 500, pedra: 500, agua: 500, tabua: 200, tijolo: 200, ferro: 200 },
    pantry: 24,
    task: tutorialTasks.length - 1,
    wildOn: false,
    hordeMute: true,
  };
}

/** Who lives there, and what they drive. */
const company: Partial<FarmState> = {
  cows: [3, 2, 1, 0, 3, 2, 1, 3, 2, 1, 0, 3, 2, 3, 1, 3],
  helpers: 14,
  pets: ['cao', 'gato', 'cavalo'],
  activePet: -1,
  horsePos: { 2: { x: 9.6, z: -2, ry: -1.9 } },
  vehicles: [
    { type: 'picape', x: -5.4, z: -1.5, ry: Math.PI / 2 },
    { type: 'trator', x: -14.2, z: 1.5, ry: Math.PI / 2 },
    { type: 'carregadeira', x: -26.5, z: -13.6, ry: 0 },
    { type: 'caminhao', x: 26.2, z: -13.6, ry: 0 },
    { type: 'barco', x: 5, z: 45, ry: 0 },
  ],
  home: { items: [...homeItems] },
};

/** "moinho3" is a mill of level 3. */
function build({ built, lvl }: FarmState, spot: string, plot: string): void {
  const [, key = '', level = ''] = /^([a-z]+)([23]?)$/.exec(plot) ?? [];
  if (!suitsSpot(key, spot)) throw new Error(`${plot} can't stand on ${spot}`);
  built[spot] = key;
  if (level) lvl[spot] = Number(level);
}

function settle(farm: FarmState, { zone, plan }: Quarter): void {
  const lines = plan.map(line => line.trim().split(/\s+/));
  for (const [row, line] of spotsFromAbove(zone, lines).entries()) {
    for (const [column, plot] of lines[row]?.entries() ?? []) {
      const [spot, middle, last] = line.slice(column);
      if (!spot || plot === '.' || plot === '<') continue;
      if (lines[row]?.[column + 1] === '<' && middle && last) merge(farm, [spot, middle, last], plot);
      else build(farm, spot.id, plot);
    }
  }
}

/** Of three that were merged the middle one keeps the building. */
function merge(farm: FarmState, [first, middle, last]: readonly [Spot, Spot, Spot], plot: string): void {
  build(farm, middle.id, plot);
  farm.pastoSpan[middle.id] = [first.id, last.id];
  for (const { id } of [first, last]) farm.pastoParts[id] = middle.id;
}

/** The zone's spots in the shape of its plan. */
function spotsFromAbove(zone: string, lines: readonly (readonly string[])[]): Spot[][] {
  const spots = (zoneOfSpot(`${zone}:`)?.spots ?? []).toSorted((a, b) => a.z - b.z || a.x - b.x);
  const columns = spots.length / lines.length;
  if (!lines.every(({ length }) => length === columns)) throw new Error(`the plan of ${zone} has another shape`);
  return lines.map((_, row) => spots.slice(row * columns, (row + 1) * columns).toSorted((a, b) => a.x - b.x));
}

/** What the plans don't know yet gets the first free spot that suits it. */
function placeForgotten(farm: FarmState): void {
  const stands = new Set(Object.values(farm.built));
  for (const key of Object.keys(buildingCatalog)) {
    if (stands.has(key) || miniKinds.has(key)) continue;
    const spot = allSpots().find(({ id }) => !farm.built[id] && !farm.pastoParts[id] && suitsSpot(key, id));
    if (!spot) throw new Error(`no spot is left for ${key}: give it one in a quarter's plan`);
    farm.built[spot.id] = key;
  }
}

/** All fields are ripe when somebody comes. */
function ripen(built: FarmState['built']): Record<string, number> {
  const beds = (plot: string, key: string, count: number): [string, number][] => {
    const cycle = cropKinds[buildingCatalog[key]?.crop ?? '']?.cycle;
    return cycle ? Array.from({ length: count }, (_, n) => [`${plot} ${n}`, cycle]) : [];
  };
  const plots = Object.entries(built).flatMap(([spot, key]) => beds(spot, key, bedsOfPlot));
  return Object.fromEntries([...beds('canteiros', 'milho', startBeds), ...plots]);
}

function placeMachines({ built, pastoParts }: FarmState): Record<string, string> {
  const machines: Record<string, string> = {};
  const isFull = (id: string): boolean => built[id] !== undefined && pastoParts[id] === undefined;
  for (const { zone, gaps = [] } of quarters) {
    const land = zoneOfSpot(`${zone}:`);
    if (!land || gaps.length === 0) continue;
    const allowed = kindsFor(land);
    if (!gaps.every(kind => allowed.includes(kind))) throw new Error(`not every machine is for the ground of ${zone}`);
    const free = [...findMiniSpots(land.spots, () => true).values()].filter(
      ({ near }) => near.length === 2 && (land.shoal || near.every(isFull)),
    );
    free
      .filter((_, index) => index % gapsPerMachine === 0)
      .forEach(({ id }, index) => {
        machines[id] = gaps[index % gaps.length] ?? '';
      });
  }
  return machines;
}

/** Stronger toward the wild north, and open wherever a road leads out. */
function buildWalls(land: readonly Zone[]): Record<string, string> {
  const roads: Rect[] = [...startRoads, ...land.flatMap(({ road, road2 }) => [road, road2].filter(way => !!way))];
  const isGate = ({ x, z, hor, len }: WallSlot): boolean =>
    roads.some(road => {
      const [halfX, halfZ] = hor ? [len / 2, 0] : [0, len / 2];
      const isBesideX = Math.abs(road.x - x) < road.w / 2 + halfX + gateRoom;
      return isBesideX && Math.abs(road.z - z) < road.d / 2 + halfZ + gateRoom;
    });
  const slots = [...computeWallSlots().values()].filter(slot => !isGate(slot));
  return Object.fromEntries(slots.flatMap(slot => wallFor(slot).map(kind => [slot.id, kind])));
}

function wallFor({ z, isWater, isSea }: WallSlot): string[] {
  const [wood, stone, castle] = offeredKinds(undefined, isWater);
  const kind = isWater ? wood : z < -33 ? castle : z < -11 ? stone : wood;
  return kind && !isSea && !isWater ? [kind] : [];
}

/** The roads of the town, and those that lead to it. */
function pave(land: readonly Zone[]): Record<string, number> {
  const roads = [...startRoads, ...land.flatMap(({ road, road2 }) => [road, road2].filter(way => !!way))];
  const keyOf = ({ x, z, w, d }: Rect): string => `${Math.round(x * 10)}_${Math.round(z * 10)}_${w > d ? 'h' : 'v'}`;
  return Object.fromEntries(roads.filter(({ z }) => z > -30 && z < 0.1).map(road => [keyOf(road), 1]));
}

/** No rocks, no ruins, nobody lost, no chests: somebody has looked after this land for long. */
function cleared(land: readonly Zone[], built: FarmState['built']): Partial<FarmState> {
  return {
    obsDone: land.flatMap(({ key, spots }) => {
      const most = (spots.length || buildSpots.length) + rocksBetweenSpots;
      return Array.from({ length: most }, (_, n) => `${key}#${n}`);
    }),
    ruinsDone: land.flatMap(({ ruin }) => (ruin && !built[ruin.spot] ? [ruin.spot] : [])),
    strays: land.map(({ key }) => key),
    petsFound: land.map(({ key }) => key),
    loot: Object.fromEntries(land.flatMap(({ key }) => [`${key}#chest`, `${key}#boat`].map(id => [id, 1]))),
    isles: Object.fromEntries(
      land.flatMap(({ key, island, rect }) => (island && !rect ? [[key, { g: 'milho', n: 4, got: 4, done: 1 }]] : [])),
    ),
  };
}
