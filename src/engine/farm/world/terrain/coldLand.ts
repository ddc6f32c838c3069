// The cold lands north of the farm: snow, and pines under it.
import { type BufferGeometry, ConeGeometry, CylinderGeometry, Group, Mesh, SphereGeometry } from 'three';
import type { Point } from '../../core/math';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { flatMaterial } from '../models/boxes';
import { layGround } from './ground';
import { blot } from './painting';
import { isFreeForPlants } from './planting';
import type { Zone } from './zone';
import { cellDraws, seededDraws, zoneCentreZ, zoneDepth } from './zoneRules';
import { coldRow, isOwned } from './zones';

const snowColour = '#f2f8ff';
const pineColour = '#2f6a5a';
const trunkColour = '#6a4a2e';

const halfWidth = 210;
const fieldDepth = 180;
const fieldColour = '#e3edfc';
const borderColour = '#c3d5f2';
const driftColours = ['#d5e3f8', '#f2f8ff'];
const driftCount = 450;
const driftWidth = 150;
const driftDepth = 40;

/** The snow field, thinner along its edge, with drifts on it. */
export function buildColdBand(): void {
  const south = zoneCentreZ(coldRow()) + zoneDepth(coldRow()) / 2 + 0.3;
  layGround(ground => {
    const draw = seededDraws(31);
    ground.rectangle(-halfWidth, south - fieldDepth, halfWidth, south, fieldColour);
    for (let n = 0; n < driftCount; n++) {
      const place = { x: (2 * draw() - 1) * driftWidth, z: south - 2 - draw() * driftDepth };
      ground.polygon(blot(place, 0.5 + 1.5 * draw(), draw), driftColours[n % 2] ?? fieldColour);
    }
    for (let x = -halfWidth; x < halfWidth; x += 1.1) {
      ground.polygon(blot({ x, z: south }, 0.55 + 0.35 * draw(), draw), borderColour);
    }
  });
}

/** Pines and mounds of snow; on the farm's own land along the edges only. */
export function dressColdLand(zone: Zone): void {
  if (zone.planted) return;
  zone.planted = true;
  const { i, j, x, z, w, d } = zone;
  const owned = isOwned(zone);
  const draw = cellDraws(i, j, 19);
  const plants = new Group();
  for (let n = 0; n < (owned ? 8 : 20); n++) {
    const isAlongEdge = owned || draw() < 0.3;
    const side = draw();
    const place = isAlongEdge ? placeOnSide(zone, side, draw) : placeInside(zone, draw);
    if (isFreeForPlants(zone, place, owned)) addPine(plants, place, 1.3 + draw() * 1.2);
  }
  for (let n = 0; n < 6; n++) {
    const radius = 0.4 + draw() * 0.5;
    const place = { x: x + (draw() - 0.5) * w, z: z + (draw() - 0.5) * d };
    if (!isFreeForPlants(zone, place, owned)) continue;
    const mound = new Mesh(new SphereGeometry(radius, 10, 6), flatMaterial(snowColour));
    mound.scale.y = 0.4;
    mound.position.set(place.x, 0.08, place.z);
    plants.add(mound);
  }
  bakeStatic(plants);
  farmScene.add(plants);
  if (!owned) zone.objs.push(plants);
}

function placeOnSide({ x, z, w, d }: Zone, side: number, draw: () => number): Point {
  const along = draw() - 0.5;
  if (side < 0.5) return { x: x + (side < 0.25 ? -1 : 1) * (w / 2 - 0.5), z: z + along * d };
  return { x: x + along * w, z: z + (side < 0.75 ? -1 : 1) * (d / 2 - 0.5) };
}

function placeInside({ x, z, w, d }: Zone, draw: () => number): Point {
  return { x: x + (draw() - 0.5) * (w - 1), z: z + (draw() - 0.5) * (d - 1) };
}

function addPine(parent: Group, { x, z }: Point, scale: number): void {
  const pine = new Group();
  const add = (geometry: BufferGeometry, colour: string, y: number): void => {
    const part = new Mesh(geometry, flatMaterial(colour));
    part.position.y = y;
    part.castShadow = true;
    pine.add(part);
  };
  pineShapes ??= makePineShapes();
  add(pineShapes.trunk, trunkColour, 0.25);
  pineShapes.tiers.forEach(({ needles, cap }, tier) => {
    const y = 0.55 + 0.42 * tier;
    add(needles, pineColour, y);
    add(cap, snowColour, y + 0.17);
  });
  pine.position.set(x, 0, z);
  pine.scale.setScalar(scale);
  parent.add(pine);
}

interface PineShapes {
  readonly trunk: BufferGeometry;
  readonly tiers: readonly { needles: BufferGeometry; cap: BufferGeometry }[];
}

let pineShapes: PineShapes | undefined;

/** A pine of scale 1: three tiers of needles, each under its own snow. */
function makePineShapes(): PineShapes {
  const tiers = [0, 1, 2].map(tier => {
    const radius = 0.62 - 0.14 * tier;
    return { needles: new ConeGeometry(radius, 0.6, 7), cap: new ConeGeometry(0.72 * radius, 0.3, 7) };
  });
  return { trunk: new CylinderGeometry(0.1, 0.14, 0.5, 6), tiers };
}
