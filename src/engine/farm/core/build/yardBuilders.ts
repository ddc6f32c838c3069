// The builders of construction yards: they work on sites, fetch what a paid building lacks, or wait at home.

import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { type FarmCharacter, makeCharacter, tickCharacter } from '../../world/life/characters';
import { isOwnedAt } from '../../world/terrain/zones';
import { buildingCatalog } from '../catalog/buildings';
import { countBuilt } from '../catalog/prices';
import { frontZ } from '../ground/places';
import { spotById } from '../ground/spots';
import { type Walker, walkTo } from '../ground/walking';
import { distance, type Point, yawTo } from '../math';
import { session } from '../session';
import { farmState, type ResourceKey } from '../state';
import { isPaidButWaiting } from './siteWorkers';

/**
 * Home is fixed when the builder is made, and he goes back there whenever there is nothing to do.
 */
type YardBuilder = FarmCharacter & Walker & { readonly home: Point };

const yardKey = 'canteiro';
const buildersPerYard = 2;
const secondsBetween = 2;

const yardBuilders: YardBuilder[] = [];
let yardTimer = 0;

/**
 * Chooses one task for everybody in each frame: a site comes before missing materials, and whoever
 * finds neither goes home. Nobody works while another farm is visited.
 */
export function tickYardBuilders(dt: number): void {
  if (session.visitId) return;
  yardTimer -= dt;
  if (yardTimer <= 0) {
    yardTimer = secondsBetween;
    callBuilders();
  }
  if (yardBuilders.length === 0) return;
  const site = firstSite();
  // Looked for only when there is no site, since a site takes all the builders anyway.
  const lacking = site ? undefined : lackingResources();
  for (const [index, builder] of yardBuilders.entries()) {
    tickCharacter(builder, dt);
    // Builders with an even index stand 0.7 to one side of the site, the odd ones 0.7 to the
    // other, so that a pair doesn't stand in one place.
    if (site) buildAt(builder, site, index % 2 ? 0.7 : -0.7, dt);
    else if (!lacking || !gather(builder, lacking, dt)) goHome(builder, dt);
  }
}

/**
 * Adds only the builders still missing: with two yards four are wanted, so two present ones get
 * two more. All of them live at the first yard found, side by side at steps of 0.5.
 */
function callBuilders(): void {
  const wanted = countBuilt(yardKey) * buildersPerYard;
  const yardId = Object.keys(farmState.built).find(id => farmState.built[id] === yardKey);
  const yard = yardId === undefined ? undefined : spotById(yardId);
  while (yard && yardBuilders.length < wanted) {
    const home = { x: yard.x + 0.5 * yardBuilders.length, z: frontZ(yard.z) };
    const builder = Object.assign(makeCharacter('farmer', '#f0c040'), { home });
    builder.o.position.set(home.x, 0, home.z);
    yardBuilders.push(builder);
  }
}

interface Site extends Point {
  /**
   * This is the very object in farmState.building, not a copy, so work done on it shortens the
   * real building time.
   */
  work: { end: number };
}

/** All work together, on the site that began first. */
function firstSite(): Site | undefined {
  for (const [id, work] of Object.entries(farmState.building)) {
    const spot = spotById(id);
    // An entry whose spot or building type is not known is passed over, so it can't hold up the
    // sites after it.
    if (spot && buildingCatalog[work.type]) return { x: spot.x, z: spot.z, work };
  }
  return undefined;
}

function buildAt(builder: YardBuilder, site: Site, aside: number, dt: number): void {
  if (!walkTo(builder, site.x + aside, frontZ(site.z), 4.4, dt)) return;
  builder.setMoving(false);
  builder.o.rotation.y = yawTo(builder.o.position, site);
  // The frame time is in seconds and the end in milliseconds. Each builder who has arrived takes
  // off his own share: two of them take off 2000 in one second, and one still walking takes
  // nothing.
  site.work.end -= dt * 1000;
}

/** What the first paid building still waits for. */
function lackingResources(): Set<string> | undefined {
  const spotId = Object.keys(farmState.choice).find(isPaidButWaiting);
  const cost = spotId === undefined ? undefined : buildingCatalog[farmState.choice[spotId] ?? '']?.cost;
  if (!cost) return undefined;
  const resources = Object.keys(cost) as ResourceKey[];
  // A resource missing from the store counts as 0. With 12 in store and a cost of 20 it is
  // lacking; with 20 it is not. If nothing is lacking the set is empty, no source matches, and the
  // builders go home.
  return new Set(resources.filter(resource => (farmState.res[resource] ?? 0) < (cost[resource] ?? 0)));
}

/**
 * True means that there is a source to go for, even while he is still on his way; false sends him
 * home.
 */
function gather(builder: YardBuilder, lacking: ReadonlySet<string>, dt: number): boolean {
  const obstacle = nearestSource(builder.o.position, lacking);
  if (!obstacle) return false;
  if (walkTo(builder, obstacle.x + 0.9, obstacle.z + 0.6, 4.4, dt)) {
    builder.setMoving(false);
    builder.o.rotation.y = yawTo(builder.o.position, obstacle);
    obstacle.prog += 1.5 * dt;
  }
  return true;
}

function nearestSource(from: Readonly<Point>, lacking: ReadonlySet<string>): Obstacle | undefined {
  let nearest: Obstacle | undefined;
  for (const obstacle of obstacles) {
    // The cheap test comes first: what is no nearer than the best so far is skipped before its
    // yield and its land are looked up. At equal distance the earlier one stays.
    if (nearest && distance(obstacle, from) >= distance(nearest, from)) continue;
    const yields = Object.keys(obstacleKinds[obstacle.type]?.res ?? {});
    if (yields.some(resource => lacking.has(resource)) && isOwnedAt(obstacle.x, obstacle.z)) nearest = obstacle;
  }
  return nearest;
}

function goHome(builder: YardBuilder, dt: number): void {
  // Called in each frame, also once he is there, so the walking pose ends as soon as he arrives.
  if (walkTo(builder, builder.home.x, builder.home.z, 3, dt)) builder.setMoving(false);
}
