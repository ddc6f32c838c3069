// What grows on a zone, by its kind, and the grass of the start zone.
import { Group, Mesh } from 'three';
import { releaseTree } from '../../../base/shared';
import { rectsOverlap, touchesFootprint } from '../../core/ground/footprints';
import { cowMergePadPos, cowPadPos, hirePadPos, salesPoint } from '../../core/ground/places';
import { touchesRoad } from '../../core/ground/roads';
import { buildSpots } from '../../core/ground/spots';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { paintedMaterial } from '../models/boxes';
import { dressColdLand } from './coldLand';
import { growDrift } from './flowerDrifts';
import { Painting } from './painting';
import { plant } from './planting';
import { buildRiver } from './rivers';
import { dressBeach, dressIsland } from './shores';
import { dressWildLand } from './wildLand';
import type { Zone } from './zone';
import { cellDraws } from './zoneRules';
import { sceneryRandom, zoneAt } from './zones';

/** Builds what grows on a zone, once for each of its looks. */
export function dressZone(zone: Zone): void {
  if (zone.island) dressIsland(zone);
  else if (zone.sea || zone.shoal) return;
  else if (zone.beach) dressBeach(zone);
  else if (zone.cold) dressColdLand(zone);
  else {
    buildRiver(zone);
    dressWildLand(zone);
  }
}

/** Takes away what grew on a zone before it was bought. */
export function clearWildLook(zone: Zone): void {
  if (zone.objs.length > 0) releaseTree(new Group().add(...zone.objs));
  zone.objs = [];
  zone.grass = null;
  zone.signDone = false;
  // Cold land keeps its pines, but along the edges only.
  if (zone.cold) zone.planted = false;
}

/** Where flowers grow on the start zone: along the roads and fences, and off all that can be built there. */
const startDrifts: readonly (readonly [x: number, z: number, w: number, d: number])[] = [
  [-5.5, -1.35, 1.2, 0.8],
  [-9.2, -1.1, 2.6, 0.4],
  [-5.4, -5.6, 1.4, 1],
  [-1.5, -5.4, 0.9, 1.6],
  [1.5, -1.5, 1.1, 0.9],
  [2.9, -5.6, 0.6, 2.6],
  [4.6, -3.1, 2, 0.6],
  [9.2, -3.1, 2.2, 0.6],
  [1.6, -8.3, 1, 1.6],
  [-1.4, -8.6, 0.9, 1.4],
  [-8.8, -6, 1, 0.9],
  [1.5, 1.6, 1, 1],
  [-1.5, 2.2, 0.8, 1.5],
  [-5.2, 1.4, 1.6, 0.7],
  [-8.8, 1.4, 1.4, 0.7],
  [6.4, 1.3, 1.8, 0.6],
  [10, 1.3, 1.6, 0.6],
  [-1.5, 5.6, 0.8, 1.8],
  [1.4, 7.6, 0.7, 2],
  [-1.4, 9.2, 0.8, 1],
  [5.2, 9.4, 1.4, 0.9],
  [-8.8, 9.6, 1.8, 0.7],
  [-13, 5.4, 0.6, 2.4],
  [13, 1.9, 0.6, 1.4],
];

const startFlowerColours = ['#ffffff', '#ff6a8a', '#ffd84a', '#b07aff'];

/** Grass here and there on the start zone, and flowers. */
export function scatterGrass(): void {
  const grass = new Group();
  const kept = [
    ...buildSpots,
    hirePadPos,
    cowPadPos,
    cowMergePadPos,
    salesPoint,
    ...zoneAt(0, 0).edges.map(([, , x, z]) => ({ x, z })),
  ];
  for (let n = 0; n < 35; n++) {
    const x = (sceneryRandom() - 0.5) * 26;
    const z = (sceneryRandom() - 0.5) * 20;
    const tuft = { x, z, w: 0.5, d: 0.5 };
    if (touchesRoad(tuft) || touchesFootprint(tuft, 0.3)) continue;
    if (kept.some(place => rectsOverlap(tuft, { ...place, w: 3, d: 3 }))) continue;
    plant(grass, 'grass_leafsLarge', { x, z, size: 0.5 + sceneryRandom() * 0.3, yaw: sceneryRandom() * 6 });
  }
  grass.add(startFlowers());
  bakeStatic(grass);
  farmScene.add(grass);
}

function startFlowers(): Mesh {
  const flowers = new Painting();
  const draw = cellDraws(0, 0, 61);
  const isFree = (place: Point): boolean =>
    !touchesRoad({ ...place, w: 0.3, d: 0.3 }) && !touchesFootprint({ ...place, w: 0, d: 0 }, 0.1);
  for (const [x, z, w, d] of startDrifts) growDrift(flowers, { x, z, w, d }, startFlowerColours, draw, isFree);
  return new Mesh(flowers.geometry(), paintedMaterial());
}
