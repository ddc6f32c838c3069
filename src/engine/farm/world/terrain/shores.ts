// Palms on the beaches, and what grows on islands and on land that lies in the sea.
import { CylinderGeometry, Group, Mesh } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { flatMaterial, paintedMaterial } from '../models/boxes';
import { landOrder } from './farShore';
import { lawnColour, paintFarGrass } from './grass';
import { heights } from './heights';
import { Painting } from './painting';
import { plant } from './planting';
import { isFreeForPlants, treeModel } from './wildPlants';
import type { Zone } from './zone';
import { cellDraws, cellHash } from './zoneRules';
import { isOwned } from './zones';

const longPalm = 'palm_detailed_long';
const shortPalm = 'palm_detailed_short';
const discThickness = 0.2;

/** Palms along the water, but not on the road. */
export function dressBeach(zone: Zone): void {
  // The mark is set before anything is built, so a second call adds no palms.
  if (zone.planted) return;
  zone.planted = true;
  const draw = cellDraws(zone.i, zone.j, 9);
  const palms = new Group();
  for (let n = 0; n < 5; n++) {
    const model = draw() < 0.5 ? longPalm : shortPalm;
    const size = 1.5 + draw() * 0.9;
    const x = zone.x + (draw() - 0.5) * (zone.w - 1);
    const z = zone.z + zone.d / 2 - 0.45 - draw() * 0.25;
    const yaw = draw() * 6.28;
    // All the draws for a palm come before this test, so one that falls on the road's strip, 3.6
    // wide, leaves the others where they were.
    if (Math.abs(x - zone.x) >= 1.8) plant(palms, model, { x, z, size, yaw }, 'pk');
  }
  finish(palms);
}

export function dressIsland(zone: Zone): void {
  // This case comes before `planted` is looked at, because dressBeach tests and sets it itself and
  // would return at once if it were already set here.
  if (zone.coastExt && zone.farBeach) {
    dressBeach(zone);
    return;
  }
  if (zone.planted) return;
  zone.planted = true;
  const plants = new Group();
  if (!zone.rect) plantRoundIsland(zone, plants);
  else if (zone.farBeach) plantFarBeach(zone, plants);
  else {
    plantWood(zone, plants);
    if (zone.shoal && !isOwned(zone)) coverUnbought(zone);
  }
  finish(plants);
}

/** The trees stay when the land is bought, but the rank grass goes. */
function coverUnbought(zone: Zone): void {
  const painting = new Painting();
  paintFarGrass(painting, zone, false, heights.farLand + 2 * heights.grassStep);
  const cover = new Mesh(painting.geometry(), paintedMaterial());
  cover.receiveShadow = true;
  cover.renderOrder = landOrder;
  farmScene.add(cover);
  // Only this cover is listed in `zone.objs`; the trees go straight into the scene through finish.
  zone.objs.push(cover);
}

function finish(plants: Group): void {
  bakeStatic(plants);
  farmScene.add(plants);
}

function palmFor(turn: number): string {
  return turn % 2 === 1 ? longPalm : shortPalm;
}

function plantFarBeach({ i, j, x, z, w, d }: Zone, plants: Group): void {
  for (let n = 0; n < 4; n++) {
    // These palms stand 0.6 inside the northern edge, while those of dressBeach line the southern
    // one.
    const place = { x: x + (cellHash(i, j, 830 + n) - 0.5) * (w - 1), z: z - d / 2 + 0.6, y: 0.1 };
    plant(plants, palmFor(n), { ...place, size: 1.8 + cellHash(i, j, 820 + n) }, 'pk');
  }
}

function plantWood(zone: Zone, plants: Group): void {
  const { i, j, x, z, w, d } = zone;
  for (let n = 0; n < 7; n++) {
    // Place and size come from separate hash numbers, not a running draw, so a rejected place
    // shifts none after it. With more than ten trees the ranges from 840, 850 and 860 would
    // overlap.
    const place: Point = {
      x: x + (cellHash(i, j, 840 + n) - 0.5) * w,
      z: z + (cellHash(i, j, 850 + n) - 0.5) * d,
    };
    // Spots are kept clear because these trees remain after the purchase. A skipped turn is not
    // made up for, so seven trees are the most.
    if (!isFreeForPlants(zone, place, true)) continue;
    plant(plants, treeModel(n), { ...place, size: 2 + cellHash(i, j, 860 + n) });
  }
}

function plantRoundIsland({ i, j, x, z }: Zone, plants: Group): void {
  for (const [top, bottom, level, colour] of [
    [5, 5.3, heights.islandSand, '#ecd9a4'],
    [3.7, 3.9, heights.islandGrass, lawnColour],
  ] as const) {
    const disc = new Mesh(new CylinderGeometry(top, bottom, discThickness, 32), flatMaterial(colour));
    // A cylinder is placed by its centre, so half the thickness comes off to bring its top face to
    // `level`.
    disc.position.set(x, level - discThickness / 2, z);
    plants.add(disc);
  }
  roundIslandPalms({ i, j, x, z }).forEach((place, n) => {
    plant(plants, palmFor(n), { ...place, y: 0.1, size: 2 + cellHash(i, j, 810 + n) }, 'pk');
  });
}

/** Where the palms of a round island stand. */
export function roundIslandPalms({ i, j, x, z }: Pick<Zone, 'i' | 'j' | 'x' | 'z'>): Point[] {
  return [0, 1, 2, 3].map(n => {
    const angle = cellHash(i, j, 800 + n) * 6.28;
    // Radius 4.3 lies between the edge of the grass (3.7) and that of the sand (5), so the palms
    // stand on the sand.
    return { x: x + Math.cos(angle) * 4.3, z: z + Math.sin(angle) * 4.3 };
  });
}
