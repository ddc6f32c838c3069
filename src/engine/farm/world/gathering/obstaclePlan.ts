// Where the rocks, logs and trees of a zone stand. The plan depends on the zone alone, never on what has been cleared
// or built there, so that everything keeps its number for ever.
import { rectsOverlap } from '../../core/ground/footprints';
import { penGate, startPen } from '../../core/ground/places';
import { distance, type Point } from '../../core/math';
import type { Rect, Spot, Zone } from '../terrain/zone';
import { cellHash } from '../terrain/zoneRules';

export interface PlannedObstacle extends Point {
  id: string;
  type: string;
  spot: string | null;
  yaw: number;
  /** Coins that lie under it. */
  coins: number;
}

export interface PlannedTree extends Point {
  id: string;
  /** Its variant. */
  k: number;
}

export interface PlannedFruitTree extends Point {
  fruit: string;
  /** How far its first fruit has grown, 0 to 1. */
  grown: number;
}

export interface ZonePlan {
  obstacles: PlannedObstacle[];
  trees: PlannedTree[];
  fruitTrees: PlannedFruitTree[];
}

const rockyTypes = ['rocha', 'minerio', 'pedregulho', 'minerio', 'tronco'];
const usualTypes = ['tronco', 'toco', 'rocha', 'tronco', 'pedregulho'];
const fruits = ['maca', 'laranja', 'cereja', 'limao', 'pessego'];
const woodedNames = /Bosque|Pomar|Clareira/;

const riverHalf = 2;
/** How far apart things stand. */
const apart = { obstacle: 2, scenery: 2.2, fruitTree: 2.4 };

/** What the draws of a zone are salted with; each adds the number of the thing or of the try. */
const salt = {
  type: 51,
  yaw: 81,
  hasCoins: 121,
  coins: 141,
  spot: 200,
  count: 7,
  x: 300,
  z: 400,
  treeCount: 600,
  treeX: 800,
  treeZ: 900,
  treeKind: 950,
  hasFruitTrees: 700,
  fruitTreeCount: 701,
  fruitTreeX: 1000,
  fruitTreeZ: 1100,
  fruit: 1200,
  fruitGrown: 1300,
};

/** Beaches and water have none, nor have islands but those that belong to the mainland. */
export function hasObstacles({ beach, sea, shoal, farBeach, island, landExt }: Readonly<Zone>): boolean {
  return !beach && !sea && !shoal && !farBeach && (!island || !!landExt);
}

/** `taken`: the ground that nothing may stand on, the spots and pads included. */
export function planZone(zone: Readonly<Zone>, spots: readonly Spot[], taken: readonly Rect[]): ZonePlan {
  const obstacles = planObstacles(zone, spots, taken);
  const trees = planTrees(zone, taken, obstacles);
  const fruitTrees = planFruitTrees(zone, taken, [...obstacles, ...trees]);
  return { obstacles, trees: trees.map(clearGate), fruitTrees };
}

/** Nothing stands before the gate of the starting pen: a tree that was drawn there keeps its number beside the pen. */
function clearGate(tree: PlannedTree): PlannedTree {
  return distance(tree, penGate) < apart.obstacle
    ? { ...tree, x: startPen.x0 - 1.4, z: startPen.z0 + startPen.d / 2 }
    : tree;
}

function planObstacles(zone: Readonly<Zone>, spots: readonly Spot[], taken: readonly Rect[]): PlannedObstacle[] {
  const { i, j } = zone;
  const planned: PlannedObstacle[] = [];
  const types = zone.rocky ? rockyTypes : usualTypes;
  const plan = (x: number, z: number, spot: string | null): void => {
    const k = planned.length;
    planned.push({
      id: `${zone.key}#${k}`,
      type: types[Math.floor(cellHash(i, j, salt.type + k) * types.length)] ?? 'rocha',
      x,
      z,
      spot,
      yaw: cellHash(i, j, salt.yaw + k) * 6,
      coins: cellHash(i, j, salt.hasCoins + k) < 0.4 ? 15 + Math.floor(cellHash(i, j, salt.coins + k) * 80) : 0,
    });
  };

  spots.forEach(({ id, x, z }, index) => {
    if (id !== zone.ruin?.spot && cellHash(i, j, salt.spot + index) < 0.3) plan(x, z, id);
  });
  let missing = isCentre(zone) ? 6 : 4 + Math.floor(cellHash(i, j, salt.count) * 4);
  for (let attempt = 0; attempt < 60 && missing > 0; attempt++) {
    const place = drawPlace(zone, salt.x + attempt, salt.z + attempt);
    if (!isGroundFree(zone, place, 2.6, taken) || isAnyNear(planned, place, apart.obstacle)) continue;
    plan(place.x, place.z, null);
    missing--;
  }
  return planned;
}

function planTrees(zone: Readonly<Zone>, taken: readonly Rect[], obstacles: readonly Point[]): PlannedTree[] {
  const { i, j, name, key } = zone;
  const usual = isCentre(zone) ? 4 : 4 + Math.floor(cellHash(i, j, salt.treeCount) * 4);
  const count = usual + (woodedNames.test(name) ? 5 : 0);
  const trees: PlannedTree[] = [];
  for (let attempt = 0; attempt < 90 && trees.length < count; attempt++) {
    const place = drawPlace(zone, salt.treeX + attempt, salt.treeZ + attempt);
    if (!isGroundFree(zone, place, 2.4, taken)) continue;
    if (isAnyNear(obstacles, place, apart.scenery) || isAnyNear(trees, place, apart.scenery)) continue;
    const k = trees.length + Math.floor(cellHash(i, j, salt.treeKind + attempt) * 5);
    trees.push({ ...place, id: `${key}#t${trees.length}`, k });
  }
  return trees;
}

function planFruitTrees(zone: Readonly<Zone>, taken: readonly Rect[], obstacles: readonly Point[]): PlannedFruitTree[] {
  const { i, j } = zone;
  const usual = cellHash(i, j, salt.hasFruitTrees) < 0.6 ? 1 + Math.floor(cellHash(i, j, salt.fruitTreeCount) * 2) : 0;
  const count = isCentre(zone) ? 1 : usual;
  const trees: PlannedFruitTree[] = [];
  for (let attempt = 0; attempt < 90 && trees.length < count; attempt++) {
    const place = drawPlace(zone, salt.fruitTreeX + attempt, salt.fruitTreeZ + attempt);
    if (!isGroundFree(zone, place, 2.6, taken)) continue;
    if (isAnyNear(obstacles, place, apart.scenery) || isAnyNear(trees, place, apart.fruitTree)) continue;
    const fruit = fruits[Math.floor(cellHash(i, j, salt.fruit + trees.length) * fruits.length)] ?? 'maca';
    trees.push({ ...place, fruit, grown: cellHash(i, j, salt.fruitGrown + trees.length) });
  }
  return trees;
}

function isCentre({ i, j }: Readonly<Zone>): boolean {
  return i === 0 && j === 0;
}

function drawPlace({ i, j, x, z, w, d }: Readonly<Zone>, saltX: number, saltZ: number): Point {
  return {
    x: x + (cellHash(i, j, saltX) - 0.5) * (w - 2),
    z: z + (cellHash(i, j, saltZ) - 0.5) * (d - 2),
  };
}

/** Whether a square of that size lies beside the river and off all that is taken. */
export function isGroundFree(
  zone: Readonly<Zone>,
  { x, z }: Readonly<Point>,
  size: number,
  taken: readonly Rect[],
): boolean {
  if (zone.river && Math.abs(z - zone.z) < riverHalf) return false;
  const square = { x, z, w: size, d: size };
  return !taken.some(rect => rectsOverlap(square, rect));
}

export function isAnyNear(things: readonly Readonly<Point>[], { x, z }: Readonly<Point>, distance: number): boolean {
  return things.some(thing => Math.hypot(thing.x - x, thing.z - z) < distance);
}
