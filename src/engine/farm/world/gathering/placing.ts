// Puts rocks, trees and wild fruit trees on the farm's land: by the zone's plan, from the save, or where there is room.
import { goods, goodValue } from '../../core/catalog/goods';
import { particleBurst } from '../../core/effects';
import { addFootprint, type Footprint, footprints } from '../../core/ground/footprints';
import { cowMergePadPos, cowPadPos, hirePadPos, penGate, salesPoint } from '../../core/ground/places';
import { roads } from '../../core/ground/roads';
import { buildSpots, spotById } from '../../core/ground/spots';
import { farmPlayer } from '../../core/player';
import { addProducer, producers } from '../../core/production/producers';
import { farmState } from '../../core/save/state';
import { farmScene } from '../../core/stage';
import type { Rect, Spot, Zone } from '../terrain/zone';
import { isZoneOwned, ownedZones } from '../terrain/zones';
import { obstacleKinds } from './obstacleKinds';
import { makeWildFruitTree } from './obstacleLooks';
import { hasObstacles, isAnyNear, isGroundFree, type PlannedFruitTree, planZone } from './obstaclePlan';
import { addObstacle, obstacles, zoneKeyOf } from './obstacles';
import { drawStillThings, standStill } from './stillThings';
import { showStump } from './trees';

const fruitCycle = 40;
const extraRockLimit = 4;
/** Around every spot and pad, so that one can reach and see it. */
const keptFree = 3;

/** Puts a zone's rocks, logs, trees and fruit trees where they belong, less what has been cleared away. */
export function placeObstacles(zone: Zone): void {
  if (!hasObstacles(zone)) return;
  const plan = planZone(zone, spotsOf(zone), takenGround(zone, isFixed));
  const done = new Set(farmState.obsDone);
  for (const { id, x, z, type, spot, yaw, coins } of plan.obstacles) {
    // A rock never lies in a haunted place, nor where one was cleared away.
    if (spot && spot === farmState.haunts?.[zone.key] && !done.has(id)) {
      done.add(id);
      farmState.obsDone.push(id);
    }
    if (done.has(id) || (spot && (farmState.built[spot] || farmState.building[spot]))) continue;
    const obstacle = addObstacle(id, x, z, type);
    obstacle.obj.rotation.y = yaw;
    obstacle.spot = spot;
    obstacle.coins = coins;
  }
  for (const { id, x, z, k } of plan.trees) {
    if (farmState.regrow[id]) showStump(id);
    else addObstacle(id, x, z, 'arvore', k);
  }
  plan.fruitTrees.forEach((tree, index) => {
    placeFruitTree(tree, zone.key, index);
  });
  drawStillThings();
}

function placeFruitTree({ x, z, fruit, grown }: PlannedFruitTree, zoneKey: string, index: number): void {
  const obj = makeWildFruitTree(goods[fruit]?.color ?? '#d8302a');
  obj.position.set(x, 0, z);
  farmScene.add(obj);
  standStill(zoneKey, obj);
  addFootprint(x, z, 1, 1, `frutífera ${zoneKey}${index}`, true, { role: 'wild' });
  addProducer({
    kind: 'wild',
    lvl: 1,
    obj,
    x,
    z,
    ax: x,
    az: z + 1.3,
    labelHeight: 2.6,
    good: fruit,
    value: goodValue(fruit),
    cycle: fruitCycle,
    t: fruitCycle * grown,
  });
}

/** Whether something of that size can still be put there. */
export function isFreeForScenery(zone: Zone, x: number, z: number, size: number): boolean {
  const place = { x, z };
  const fruitTrees = producers.filter(({ kind }) => kind === 'wild');
  return (
    isGroundFree(zone, place, size, takenGround(zone, isThing)) &&
    !isAnyNear(obstacles, place, 2.2) &&
    !isAnyNear(fruitTrees, place, 2.4) &&
    !isAnyNear([penGate, ...Object.values(farmState.regrow)], place, 2)
  );
}

/** The roads, the footprints that count, and the ground around spots and pads. */
function takenGround(zone: Zone, counts: (footprint: Footprint) => boolean): Rect[] {
  const edges = zone.edges.map(([, , x, z]) => ({ x, z }));
  const pads = [...spotsOf(zone), ...edges, hirePadPos, cowPadPos, cowMergePadPos, salesPoint];
  return [...roads, ...footprints.filter(counts), ...pads.map(({ x, z }) => ({ x, z, w: keptFree, d: keptFree }))];
}

function spotsOf({ i, j, spots }: Zone): readonly Spot[] {
  return i === 0 && j === 0 ? buildSpots : spots;
}

function isThing({ role }: Footprint): boolean {
  return role !== 'marker';
}

/** What every farm begins with, and no player can build or remove. */
function isFixed({ role, spot }: Footprint): boolean {
  return !role && (spot === undefined || !spotById(spot));
}

/** The rocks of the save that came up by themselves. */
export function restoreExtraRocks(): void {
  const present = new Set(obstacles.map(({ id }) => id));
  for (const { id, x, z, type } of farmState.extraObs) {
    if (obstacleKinds[type] && isZoneOwned(zoneKeyOf(id)) && !present.has(id)) addObstacle(id, x, z, type);
  }
  drawStillThings();
}

/** A new rock comes up somewhere, unless there are enough. */
export function spawnRock(): void {
  if (farmState.extraObs.length >= extraRockLimit) return;
  // The farm may own water too, where no rock comes up.
  const land = ownedZones().filter(hasObstacles);
  for (let attempt = 0; attempt < 30; attempt++) {
    const zone = land[Math.floor(Math.random() * land.length)];
    if (!zone) return;
    const x = zone.x + (Math.random() - 0.5) * (zone.w - 2);
    const z = zone.z + (Math.random() - 0.5) * (zone.d - 2);
    const { position } = farmPlayer.o;
    if (Math.hypot(position.x - x, position.z - z) < 3 || !isFreeForScenery(zone, x, z, 2.4)) continue;
    const type = Math.random() < 0.2 ? 'minerio' : Math.random() < 0.3 ? 'pedregulho' : 'rocha';
    const id = `${zone.key}#r${Date.now() % 10_000_000}`;
    farmState.extraObs.push({ id, x, z, type });
    addObstacle(id, x, z, type);
    particleBurst(x, z, '#bbbbbb', 8);
    return;
  }
}
