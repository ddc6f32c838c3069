// What grows on a zone, by its kind, and the grass of the start zone.
import { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import { rectsOverlap, touchesFootprint } from '../../core/ground/footprints';
import { cowMergePadPos, cowPadPos, hirePadPos, salesPoint } from '../../core/ground/places';
import { touchesRoad } from '../../core/ground/roads';
import { buildSpots } from '../../core/ground/spots';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { dressColdLand } from './coldLand';
import { plant } from './planting';
import { buildRiver } from './rivers';
import { dressBeach, dressIsland } from './shores';
import { dressWildLand } from './wildLand';
import type { Zone } from './zone';
import { ownedZones, sceneryRandom, zoneAt } from './zones';

/** How far beyond the farm's own land the zones are dressed. */
const reach = 2;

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

/** Dresses all that can be seen from the farm's own land. */
export function refreshSceneryAround(): void {
  for (const { i, j } of ownedZones()) {
    for (let di = -reach; di <= reach; di++) {
      for (let dj = -reach; dj <= reach; dj++) dressZone(zoneAt(i + di, j + dj));
    }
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

/** Grass here and there on the start zone. */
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
  bakeStatic(grass);
  farmScene.add(grass);
}
