// What covers land that nobody has bought yet: rank grass, flowers, bushes, stones and trees.
import { Group, Mesh } from 'three';
import { isNear, type Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { hauntedSpot } from '../../finds/hauntRules';
import { bakeStatic } from '../models/baking';
import { paintedMaterial } from '../models/boxes';
import { heartOf } from './flowerDrifts';
import { Painting } from './painting';
import { plant, treeModel } from './planting';
import type { Zone } from './zone';
import { cellDraws, isAtZonePad } from './zoneRules';
import { isOwned } from './zones';

const areaPerPlant = 3.2;
const hauntRoom = 2;

const stemColour = '#4a9a3a';

export function dressWildLand(zone: Zone): void {
  if (zone.planted || isOwned(zone)) return;
  zone.planted = true;
  const growth = new Group();
  const painting = new Painting();
  const draw = cellDraws(zone.i, zone.j, 9);
  const haunt = hauntedGround(zone);
  for (let turn = 0; turn < (zone.w * zone.d) / areaPerPlant; turn++) {
    const kind = draw();
    const place = {
      x: zone.x + (draw() - 0.5) * (zone.w - 0.6),
      z: zone.z + (draw() - 0.5) * (zone.d - 0.6),
    };
    if (!isFree(zone, place) || (haunt && isNear(haunt, place, hauntRoom))) continue;
    if (kind < 0.5) addFlowers(zone, painting, place, turn, draw);
    else addPlant(zone, growth, place, turn, kind, draw);
  }
  growth.add(new Mesh(painting.geometry(), paintedMaterial()));
  bakeStatic(growth);
  farmScene.add(growth);
  zone.objs.push(growth);
}

/** Nothing grows where it is haunted. */
function hauntedGround(zone: Zone): Point | undefined {
  const spot = hauntedSpot(zone, () => true);
  return zone.spots.find(({ id }) => id === spot);
}

function isFree(zone: Zone, place: Point): boolean {
  return !isAtZonePad(zone, place) && !(zone.river && Math.abs(place.z - zone.z) < 1.2);
}

/** A tuft of four flowers. */
function addFlowers({ flowerColours }: Zone, painting: Painting, place: Point, turn: number, draw: () => number): void {
  for (let n = 0; n < 4; n++) {
    const x = place.x + (draw() - 0.5) * 0.9;
    const z = place.z + (draw() - 0.5) * 0.9;
    const height = 0.25 + draw() * 0.25;
    painting.box(0.05, height, stemColour, { x, y: 0, z });
    const colour = flowerColours[(turn + n) % flowerColours.length] ?? '#ffffff';
    painting.blossom(0.2, colour, heartOf(colour), { x, y: height + 0.08, z }, x * 7);
  }
}

function addPlant(zone: Zone, parent: Group, place: Point, turn: number, kind: number, draw: () => number): void {
  const [name, size] = choosePlant(zone, turn, kind, draw);
  plant(parent, name, { ...place, size, yaw: draw() * 6 });
}

function choosePlant({ rocky }: Zone, turn: number, kind: number, draw: () => number): [name: string, size: number] {
  if (kind < 0.62) return [draw() < 0.5 ? 'plant_bushDetailed' : 'plant_bushLarge', 1 + draw() * 0.6];
  if (kind < 0.75) return ['grass_large', 0.7 + draw() * 0.4];
  if (rocky && kind < 0.88) return [draw() < 0.5 ? 'rock_largeA' : 'rock_tallA', 1.2 + draw()];
  if (kind < 0.8) return ['mushroom_redGroup', 0.6];
  return [treeModel(turn), 1.8 + draw() * 1.4];
}
