// Tufts of grass and small flowers on the farm's own land.
import { Mesh } from 'three';
import { coarsePointer } from '../../../base/frameLoop';
import { touchesFootprint } from '../../core/ground/footprints';
import { touchesRoad } from '../../core/ground/roads';
import { isNear, type Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { paintedMaterial } from '../models/boxes';
import { growDrift, heartOf } from './flowerDrifts';
import { Painting } from './painting';
import { riverLineZ } from './rivers';
import type { Zone } from './zone';
import { cellDraws, cellHash } from './zoneRules';
import { isOwned } from './zones';

const bladeColour = '#6cb23e';
const areaPerDrift = 10;

interface Tuft extends Point {
  /** Its own chance, for its size. */
  readonly chance: number;
}

/** Once a zone is bought, grass and flowers grow on it wherever nothing stands. */
export function scatterFlowers(zone: Zone): void {
  // An island gets ground cover only if it has landExt.
  const isRoundIsland = zone.island && !zone.landExt;
  if (zone.beach || zone.farBeach || zone.sea || zone.shoal || zone.cold || isRoundIsland) return;
  // A zone that already has its grass is left alone, so repeated calls add nothing; one that is
  // not yet owned can still get it later.
  if (zone.grass || !isOwned(zone)) return;
  const tufts = placeTufts(zone, coarsePointer ? 70 : 140);
  const cover = new Painting();
  for (const { x, z, chance } of tufts) {
    const size = 0.7 + 0.6 * chance;
    for (let k = 0; k < 3; k++) {
      // The three blades stand on a diagonal: for k = 0, 1, 2 the z offsets are −0.06, 0 and 0.06,
      // and the outer two lean away from the middle.
      const foot = { x: x + (k - 1) * 0.08, y: 0, z: z + (((7 * k) % 3) - 1) * 0.06 };
      cover.blade(0.09 * size, 0.32 * size, bladeColour, foot, (k - 1) * 0.25);
    }
  }
  for (let n = 0; n < Math.floor(0.3 * tufts.length); n++) {
    // Every third tuft gets a blossom: 140 tufts give 42, on tufts 0, 3, 6 up to 123.
    const tuft = tufts[(3 * n) % tufts.length];
    const colour = zone.flowerColours[n % zone.flowerColours.length];
    if (tuft && colour) cover.blossom(0.11, colour, heartOf(colour), { x: tuft.x + 0.12, y: 0.34, z: tuft.z }, n);
  }
  // Has to come before geometry(), which takes only what has been painted so far.
  addDrifts(zone, cover);
  zone.grass = new Mesh(cover.geometry(), paintedMaterial());
  zone.grass.receiveShadow = true;
  farmScene.add(zone.grass);
  zone.objs.push(zone.grass);
}

/** Drifts of flowers somewhere on the zone, a few of them. */
function addDrifts(zone: Zone, cover: Painting): void {
  const { i, j, x, z, w, d, flowerColours } = zone;
  const draw = cellDraws(i, j, 61);
  // A fraction counts as one more drift: an area of 25 starts at 2.5 and gives three.
  for (let left = (w * d) / areaPerDrift; left > 0; left--) {
    const middle = { x: x + (draw() - 0.5) * (w - 2), z: z + (draw() - 0.5) * (d - 2) };
    const size = { w: 0.8 + 1.4 * draw(), d: 0.6 + 0.8 * draw() };
    // Each plant is tested by itself, so a drift can grow around a road or a building.
    growDrift(cover, { ...middle, ...size }, flowerColours, draw, place => isFree(zone, place));
  }
}

/** Up to that many free places, the same for every visit as long as nothing else is built there. */
function placeTufts(zone: Zone, wanted: number): Tuft[] {
  const { i, j, x, z, w, d } = zone;
  const tufts: Tuft[] = [];
  // Gives up after three tries for each tuft wanted, so a crowded zone ends up with fewer instead
  // of looping on.
  for (let n = 0; n < 3 * wanted && tufts.length < wanted; n++) {
    const tuft = {
      x: x + (cellHash(i, j, 9000 + n) - 0.5) * (w - 0.6),
      z: z + (cellHash(i, j, 9500 + n) - 0.5) * (d - 0.6),
      chance: cellHash(i, j, 9900 + n),
    };
    if (isFree(zone, tuft)) tufts.push(tuft);
  }
  return tufts;
}

/**
 * Tufts and drifts share this test, so a new obstacle needs adding only here.
 */
function isFree(zone: Zone, { x, z }: Point): boolean {
  if (zone.spots.some(spot => isNear(spot, { x, z }, 1.6))) return false;
  // The distance to the river is measured along z only, and a big zone keeps a wider strip free.
  if (zone.river && Math.abs(z - riverLineZ(zone, x)) < (zone.big ? 1.6 : 0.9)) return false;
  return !touchesRoad({ x, z, w: 0.4, d: 0.4 }) && !touchesFootprint({ x, z, w: 0, d: 0 }, 0.2);
}
