// What grows on land that nobody has bought yet, and which of its trees are felled when somebody does.
import { isNear, type Point } from '../../core/math';
import { hauntedSpot } from '../../finds/hauntRules';
import type { Zone } from './zone';
import { cellDraws, isAtZonePad } from './zoneRules';

export interface WildPlant extends Readonly<Point> {
  readonly model: string;
  readonly size: number;
  readonly yaw: number;
}

export interface WildFlower extends Readonly<Point> {
  readonly height: number;
  readonly colour: string;
}

/** A pine or a mound of snow. */
export interface ColdPlant extends Readonly<Point> {
  readonly size: number;
}

const areaPerPlant = 3.2;
const hauntRoom = 2;
const flowersInTuft = 4;
const pines = { wild: 20, owned: 8 };
const mounds = 6;

/** Trees of the land, in the order in which they take turns. */
const treeModels = [
  'tree_pineRoundA',
  'tree_pineRoundC',
  'tree_default',
  'tree_oak_fall',
  'tree_fat',
  'tree_default_fall',
];

export function treeModel(turn: number): string {
  return treeModels[turn % treeModels.length] ?? 'tree_default';
}

/** Whether something may grow there: off the roads and the buy pads, and off the spots where these are in use. */
export function isFreeForPlants(zone: Zone, place: Point, keepsSpots: boolean): boolean {
  if (isAtZonePad(zone, place)) return false;
  if (zone.road2 && Math.abs(place.z - zone.z) < 1.2) return false;
  if (zone.road && Math.abs(place.x - zone.x) < 1.2) return false;
  return !(keepsSpots && zone.spots.some(spot => isNear(spot, place, 1.7)));
}

/** The trees that make room when the zone is bought. Those on islands and beaches stay, and some in the cold. */
export function felledTrees(zone: Zone): readonly Readonly<Point>[] {
  if (zone.island || zone.sea || zone.shoal || zone.beach) return [];
  if (zone.cold) return coldPlants(zone, false).pines.slice(coldPlants(zone, true).pines.length);
  return wildPlants(zone).plants.filter(({ model }) => treeModels.includes(model));
}

export function wildPlants(zone: Zone): { plants: WildPlant[]; flowers: WildFlower[] } {
  const plants: WildPlant[] = [];
  const flowers: WildFlower[] = [];
  const draw = cellDraws(zone.i, zone.j, 9);
  const haunt = hauntedGround(zone);
  for (let turn = 0; turn < (zone.w * zone.d) / areaPerPlant; turn++) {
    const kind = draw();
    const place = {
      x: zone.x + (draw() - 0.5) * (zone.w - 0.6),
      z: zone.z + (draw() - 0.5) * (zone.d - 0.6),
    };
    if (!isFree(zone, place) || (haunt && isNear(haunt, place, hauntRoom))) continue;
    if (kind < 0.5) flowers.push(...tuft(zone, place, turn, draw));
    else {
      const [model, size] = choosePlant(zone, turn, kind, draw);
      plants.push({ ...place, model, size, yaw: draw() * 6 });
    }
  }
  return { plants, flowers };
}

/** Nothing grows where it is haunted. */
function hauntedGround(zone: Zone): Point | undefined {
  const spot = hauntedSpot(zone, () => true);
  return zone.spots.find(({ id }) => id === spot);
}

function isFree(zone: Zone, place: Point): boolean {
  return !isAtZonePad(zone, place) && !(zone.river && Math.abs(place.z - zone.z) < 1.2);
}

function tuft({ flowerColours }: Zone, place: Point, turn: number, draw: () => number): WildFlower[] {
  return Array.from({ length: flowersInTuft }, (_, n) => ({
    x: place.x + (draw() - 0.5) * 0.9,
    z: place.z + (draw() - 0.5) * 0.9,
    height: 0.25 + draw() * 0.25,
    colour: flowerColours[(turn + n) % flowerColours.length] ?? '#ffffff',
  }));
}

function choosePlant({ rocky }: Zone, turn: number, kind: number, draw: () => number): [model: string, size: number] {
  if (kind < 0.62) return [draw() < 0.5 ? 'plant_bushDetailed' : 'plant_bushLarge', 1 + draw() * 0.6];
  if (kind < 0.75) return ['grass_large', 0.7 + draw() * 0.4];
  if (rocky && kind < 0.88) return [draw() < 0.5 ? 'rock_largeA' : 'rock_tallA', 1.2 + draw()];
  if (kind < 0.8) return ['mushroom_redGroup', 0.6];
  return [treeModel(turn), 1.8 + draw() * 1.4];
}

/** Pines and mounds of snow; on the farm's own land along the edges only. */
export function coldPlants(zone: Zone, owned: boolean): { pines: ColdPlant[]; mounds: ColdPlant[] } {
  const draw = cellDraws(zone.i, zone.j, 19);
  const found: ReturnType<typeof coldPlants> = { pines: [], mounds: [] };
  for (let n = 0; n < (owned ? pines.owned : pines.wild); n++) {
    const isAlongEdge = owned || draw() < 0.3;
    const side = draw();
    const place = isAlongEdge ? placeOnSide(zone, side, draw) : placeInside(zone, 1, draw);
    if (isFreeForPlants(zone, place, owned)) found.pines.push({ ...place, size: 1.3 + draw() * 1.2 });
  }
  for (let n = 0; n < mounds; n++) {
    const size = 0.4 + draw() * 0.5;
    const place = placeInside(zone, 0, draw);
    if (isFreeForPlants(zone, place, owned)) found.mounds.push({ ...place, size });
  }
  return found;
}

function placeOnSide({ x, z, w, d }: Zone, side: number, draw: () => number): Point {
  const along = draw() - 0.5;
  if (side < 0.5) return { x: x + (side < 0.25 ? -1 : 1) * (w / 2 - 0.5), z: z + along * d };
  return { x: x + along * w, z: z + (side < 0.75 ? -1 : 1) * (d / 2 - 0.5) };
}

function placeInside({ x, z, w, d }: Zone, border: number, draw: () => number): Point {
  return { x: x + (draw() - 0.5) * (w - border), z: z + (draw() - 0.5) * (d - border) };
}
