// The builders of construction yards: they work on sites, fetch what a paid building lacks, or wait at home.
import { type FarmCharacter, makeNpc, tickCharacter } from '../../world/life/characters';
import { buildingCatalog } from '../catalog/buildings';
import { countBuilt, countWorking } from '../catalog/prices';
import { frontZ } from '../ground/places';
import { spotById } from '../ground/spots';
import { type Walker, walkTo } from '../ground/walking';
import { type Point, yawTo } from '../math';
import { session } from '../save/session';
import { farmState, type Materials } from '../save/state';
import { isPaidButWaiting } from './siteWorkers';
import { nearestSource } from './supplies';

/**
 * Walker lets walkTo steer him; home is the fixed point that goHome sends him back to.
 */
type YardBuilder = FarmCharacter & Walker & { readonly home: Point };

const yardKey = 'canteiro';
const buildersPerYard = 2;
const secondsBetween = 2;

/**
 * This list only grows: when fewer yards are working, the surplus builders stay in it and are sent
 * home by their index.
 */
const yardBuilders: YardBuilder[] = [];
/** The others wait at home until their yard is repaired. */
let atWork = 0;
/**
 * It starts at zero, so the first tick calls the builders at once instead of after two seconds.
 */
let yardTimer = 0;

export function tickYardBuilders(dt: number): void {
  if (session.visitId) return;
  yardTimer -= dt;
  if (yardTimer <= 0) {
    yardTimer = secondsBetween;
    callBuilders();
  }
  if (yardBuilders.length === 0) return;
  const site = firstSite();
  // Materials are looked up only when there is no site, since building goes before fetching.
  const awaited = site ? undefined : awaitedMaterials();
  for (const [index, builder] of yardBuilders.entries()) {
    tickCharacter(builder, dt);
    // Builders at a site stand left and right in turn, one step further out for each pair: indexes
    // 0 to 3 get -0.7, 0.7, -1.4 and 1.4.
    if (index >= atWork) goHome(builder, dt);
    else if (site) buildAt(builder, site, (index % 2 ? 0.7 : -0.7) * (1 + Math.floor(index / 2)), dt);
    else if (!awaited || !gather(builder, awaited, dt)) goHome(builder, dt);
  }
}

function callBuilders(): void {
  const wanted = countBuilt(yardKey) * buildersPerYard;
  atWork = countWorking(yardKey) * buildersPerYard;
  const yardId = Object.keys(farmState.built).find(id => farmState.built[id] === yardKey);
  const yard = yardId === undefined ? undefined : spotById(yardId);
  // All builders line up at the first yard found, 0.7 apart, so the third has his home at yard.x +
  // 1.4. With no yard standing, none are made.
  while (yard && yardBuilders.length < wanted) {
    const home = { x: yard.x + 0.7 * yardBuilders.length, z: frontZ(yard.z) };
    const builder = Object.assign(makeNpc('bi_farmer', '#f0c040'), { home });
    builder.o.position.set(home.x, 0, home.z);
    yardBuilders.push(builder);
  }
}

interface Site extends Point {
  /**
   * The same object as in farmState.building, not a copy, so buildAt shortens the real work.
   */
  work: { end: number };
}

/** All work together, on the site that began first. */
function firstSite(): Site | undefined {
  // Records whose spot or building type is unknown are passed over, so they can't hold up the
  // sites after them.
  for (const [id, work] of Object.entries(farmState.building)) {
    const spot = spotById(id);
    if (spot && buildingCatalog[work.type]) return { x: spot.x, z: spot.z, work };
  }
  return undefined;
}

function buildAt(builder: YardBuilder, site: Site, aside: number, dt: number): void {
  if (!walkTo(builder, site.x + aside, frontZ(site.z), 4.4, dt)) return;
  builder.setMoving(false);
  builder.o.rotation.y = yawTo(builder.o.position, site);
  // The end is in milliseconds. Each builder who has arrived takes another second off it per
  // second, so two bring it forward by 2000 a second.
  site.work.end -= dt * 1000;
}

/** What the first paid building is made of whose materials aren't all there. */
function awaitedMaterials(): Readonly<Materials> | undefined {
  const spotId = Object.keys(farmState.choice).find(isPaidButWaiting);
  return spotId === undefined ? undefined : buildingCatalog[farmState.choice[spotId] ?? '']?.cost;
}

function gather(builder: YardBuilder, cost: Readonly<Materials>, dt: number): boolean {
  // Searched anew in each tick from where this builder stands, so two builders may work on
  // different sources.
  const obstacle = nearestSource(builder.o.position, cost);
  if (!obstacle) return false;
  if (walkTo(builder, obstacle.x + 0.9, obstacle.z + 0.6, 4.4, dt)) {
    builder.setMoving(false);
    builder.o.rotation.y = yawTo(builder.o.position, obstacle);
    obstacle.isWorked = true;
    // Progress adds up: two builders at one source bring it 3 a second.
    obstacle.progress += 1.5 * dt;
  }
  // Also true while he is still walking; otherwise tickYardBuilders would send him home in the
  // same tick.
  return true;
}

function goHome(builder: YardBuilder, dt: number): void {
  if (walkTo(builder, builder.home.x, builder.home.z, 3, dt)) builder.setMoving(false);
}
