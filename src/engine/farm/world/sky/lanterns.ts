// The lanterns of houses and roads, and their light at night.
import { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import { buildingObjects } from '../../core/building/buildingObjects';
import { type BuiltThing, builtThings } from '../../core/building/builtThings';
import { farmPads } from '../../core/building/padList';
import { hitsFootprint } from '../../core/ground/footprints';
import { isOutsideFarm, onRoad } from '../../core/ground/groundTests';
import {
  cowMergePadPos,
  cowPadPos,
  farmhousePos,
  hirePadPos,
  houseFront,
  salesPoint,
  startBedsPos,
} from '../../core/ground/places';
import { roads } from '../../core/ground/roads';
import { allSpots, spotById } from '../../core/ground/spots';
import { isNear, type Point } from '../../core/math';
import { farmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import { carriedLight } from '../../vehicles/vehicleObjects';
import { placeTownModel } from '../looks/kit';
import { mergeMeshes } from '../models/baking';
import { addBox } from '../models/boxes';
import { inRiverBand } from '../terrain/rivers';
import { carryFirstLamp, type Lamp, setLamps } from './lampLight';
import { type Lantern, planLanterns } from './lanternPlan';
import { setLampStrength } from './lightLayers';
import { refreshWindows } from './litWindows';
import { nightBlend } from './skyBlend';

const layoutPause = 1;
const litHouses: ReadonlySet<string> = new Set(['casa', 'pousada', 'pousadavila', 'hotel']);
/** What else shines at night, by its key in the catalog: where, in its own space, how large, and how far. */
const lights: ReadonlyMap<string, Readonly<Point> & { y: number; size: number; reach: number }> = new Map([
  ['acampamento', { x: 0.1, y: 0.4, z: 0.45, size: 1.8, reach: 2.8 }],
  ['fogueirap', { x: 0, y: 0.25, z: 0, size: 1.3, reach: 2.4 }],
  ['lanterna', { x: 0, y: 0.25, z: 0, size: 1.1, reach: 2 }],
  ['boia', { x: 0, y: 0.8, z: 0, size: 0.7, reach: 1 }],
  ['farol', { x: 0, y: 3.4, z: 0, size: 2.4, reach: 4 }],
]);

/** Goes with the farmer, so that nobody loses him in the dark. */
const ownLight: Lamp = { x: 0, y: 1, z: 0, w: 0, h: 0, reach: 2.6 };

/** On the first field, so that whoever arrives at night finds the corn. */
const fieldLight: Lamp = { x: startBedsPos.x + 2.6, y: 1, z: startBedsPos.z + 1.5, w: 0, h: 0, reach: 4.6 };

/** From the middle of a square on the ground, and of a doorstep, to the next lantern. */
const squareRoom = 1.7;
const doorRoom = 0.8;

/** All lanterns, drawn at once. */
const posts = new Group();
/** What the lanterns were last placed for. */
let lanternLayoutKey = '';
let lanternTimer = 0;

export function tickNightLights(dt: number): void {
  lanternTimer -= dt;
  if (lanternTimer <= 0) {
    lanternTimer = layoutPause;
    refreshLanterns();
    refreshWindows();
  }
  setLampStrength(Math.min(Math.max((nightBlend - 0.15) / 0.6, 0), 1));
  const { x, z } = carriedLight();
  carryFirstLamp(x, z);
}

/** Places the lanterns anew if houses or land have changed. */
function refreshLanterns(): void {
  const houses: string[] = [];
  for (const id in farmState.built) {
    const key = farmState.built[id] ?? '';
    if (litHouses.has(key) && buildingObjects.has(id)) houses.push(id);
  }
  const shining = builtThings().filter(({ t }) => lights.has(t));
  const layoutKey = `${houses}|${shining.map(({ id, t }) => id + t)}|${farmState.zones.length}`;
  if (layoutKey === lanternLayoutKey) return;
  lanternLayoutKey = layoutKey;
  const isInTheWay = findWays();
  const lanterns = planLanterns([...houses.flatMap(id => spotById(id) ?? []), farmhousePos], roads, (x, z) => {
    return isFree(x, z) && !isInTheWay({ x, z });
  });
  drawPosts(lanterns);
  setLamps([ownLight, fieldLight, ...lanterns.map(lampOf), ...shining.flatMap(lightOf)]);
}

function isFree(x: number, z: number): boolean {
  return !hitsFootprint(x, z) && !isOutsideFarm(x, z) && !onRoad(x, z) && !inRiverBand(x, z);
}

/** Gives a test for where somebody buys, builds, sells or goes in at a door. */
function findWays(): (post: Readonly<Point>) => boolean {
  const spots = allSpots();
  const squares = [hirePadPos, cowPadPos, cowMergePadPos, salesPoint, ...farmPads(), ...spots];
  const doors = spots.map(houseFront);
  return post =>
    squares.some(square => isNear(square, post, squareRoom)) || doors.some(door => isNear(door, post, doorRoom));
}

function drawPosts(lanterns: readonly Lantern[]): void {
  releaseTree(posts);
  const parts = new Group();
  for (const { x, z, doorZ } of lanterns) {
    if (doorZ === undefined && !placeTownModel('lantern', x, 0, z, 0, 1.3, parts)) {
      addBox(0.08, 1.8, 0.08, '#3a3a3a', x, 0.9, z, parts);
    }
  }
  mergeMeshes([parts], posts);
  for (const mesh of posts.children) mesh.castShadow = true;
  farmScene.add(posts);
}

function lampOf({ x, z, doorZ }: Lantern): Lamp {
  if (doorZ === undefined) return { x, y: 1.9, z, w: 1.2, h: 1.2, reach: 3.4 };
  return { x, y: 0.6, z: doorZ, w: 0.6, h: 0.5, reach: 1.6 };
}

function lightOf({ t, o: { position, rotation } }: BuiltThing): Lamp | [] {
  const light = lights.get(t);
  if (!light) return [];
  const [sin, cos] = [Math.sin(rotation.y), Math.cos(rotation.y)];
  const x = position.x + light.x * cos + light.z * sin;
  const z = position.z - light.x * sin + light.z * cos;
  return { x, y: light.y, z, w: light.size, h: light.size, reach: light.reach };
}
