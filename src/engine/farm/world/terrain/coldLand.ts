// The cold lands north of the farm: snow, and pines under it.
import { type BufferGeometry, ConeGeometry, CylinderGeometry, Group, Mesh, SphereGeometry } from 'three';
import { farmScene } from '../../core/stage';
import { bakeStatic } from '../models/baking';
import { flatMaterial } from '../models/boxes';
import { layGround } from './ground';
import { blot } from './painting';
import { type ColdPlant, coldPlants } from './wildPlants';
import type { Zone } from './zone';
import { seededDraws, zoneCentreZ, zoneDepth } from './zoneRules';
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
  // The snow reaches 0.3 beyond the southern side of the cold row; the field, the drifts and the
  // border all take their place from this line.
  const south = zoneCentreZ(coldRow()) + zoneDepth(coldRow()) / 2 + 0.3;
  layGround(ground => {
    // Seeded inside the callback, so that painting the layer anew would give the same drifts.
    const draw = seededDraws(31);
    ground.rectangle(-halfWidth, south - fieldDepth, halfWidth, south, fieldColour);
    for (let n = 0; n < driftCount; n++) {
      const place = { x: (2 * draw() - 1) * driftWidth, z: south - 2 - draw() * driftDepth };
      ground.polygon(blot(place, 0.5 + 1.5 * draw(), draw), driftColours[n % 2] ?? fieldColour);
    }
    // Even the smallest blot reaches 0.55 × 0.88 × 1.3, about 0.63, to either side, so steps of
    // 1.1 leave no gap in the border.
    for (let x = -halfWidth; x < halfWidth; x += 1.1) {
      ground.polygon(blot({ x, z: south }, 0.55 + 0.35 * draw(), draw), borderColour);
    }
  });
}

/**
 * Plants a zone at most once: the flag is set before anything is built, and a second call returns
 * at once.
 */
export function dressColdLand(zone: Zone): void {
  if (zone.planted) return;
  zone.planted = true;
  const owned = isOwned(zone);
  const plants = new Group();
  const { pines, mounds } = coldPlants(zone, owned);
  for (const pine of pines) addPine(plants, pine);
  for (const { x, z, size } of mounds) {
    const mound = new Mesh(new SphereGeometry(size, 10, 6), flatMaterial(snowColour));
    // Flattened and partly sunk: a mound of size 1 rises to 0.08 + 0.4 = 0.48.
    mound.scale.y = 0.4;
    mound.position.set(x, 0.08, z);
    plants.add(mound);
  }
  bakeStatic(plants);
  farmScene.add(plants);
  // Only the plants of a zone that is not owned are listed with the zone; the others are just in
  // the scene.
  if (!owned) zone.objs.push(plants);
}

function addPine(parent: Group, { x, z, size }: ColdPlant): void {
  const pine = new Group();
  const add = (geometry: BufferGeometry, colour: string, y: number): void => {
    const part = new Mesh(geometry, flatMaterial(colour));
    part.position.y = y;
    part.castShadow = true;
    pine.add(part);
  };
  // Made for the first pine and shared by all later ones, so size must come from the group's scale
  // and not from the geometry.
  pineShapes ??= makePineShapes();
  add(pineShapes.trunk, trunkColour, 0.25);
  pineShapes.tiers.forEach(({ needles, cap }, tier) => {
    // Cones are placed by their middle: the lowest tier spans 0.25 to 0.85 and the next starts at
    // 0.67, so they overlap. The cap's tip ends 0.02 above that of its needles.
    const y = 0.55 + 0.42 * tier;
    add(needles, pineColour, y);
    add(cap, snowColour, y + 0.17);
  });
  pine.position.set(x, 0, z);
  pine.scale.setScalar(size);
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
