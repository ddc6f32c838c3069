// What a conveyor belt connects: a house that makes a good, and a factory that takes it or the market.
import type { Object3D } from 'three';
import { findPath, hasLineOfSight } from '../ground/findPath';
import { groundVersion, hitsFootprint } from '../ground/footprints';
import { isOutsideFarm } from '../ground/groundTests';
import { frontZ, salesPoint } from '../ground/places';
import { distance, type Point } from '../math';
import { accessOf, type Factory, type GoodsBuilding, isDamaged, type Producer, producers } from './producers';

export interface BeltLink {
  readonly source: GoodsBuilding;
  readonly target: Factory | 'sell';
  /** The way of the goods over the ground. */
  readonly points: readonly Readonly<Point>[];
  /** The step of the way that leads over the belt. */
  readonly beltStep: number;
  readonly belt: BeltTop;
}

/** Where a belt's surface is: so far around its middle goods ride that high. */
interface BeltTop extends Readonly<Point> {
  readonly reach: number;
  readonly height: number;
}

/** A small belt stands in a gap; farms of old have belts that fill a spot. */
export type BeltKind = 'mini' | 'building';

/** Below that level nobody hands over to a belt or takes from one. */
export const routeMinLevel = 2;
/** A machine works with what stands so near to it. */
export const machineReach = 3.4;
/** So near the market takes what no factory wants. */
export const marketReach = 14;

const buildingBelt = { halfLength: 1.75, sourceReach: 7, factoryReach: 10 };
const beltTops = { mini: { reach: 0.2, height: 0.22 }, building: { reach: 1.3, height: 0.5 } };

/** Where goods come onto a belt and where they leave it. */
interface BeltEnds {
  readonly intake: Readonly<Point>;
  readonly outlet: Readonly<Point>;
  /** Where they turn round in between. */
  readonly over: readonly Readonly<Point>[];
  readonly belt: BeltTop;
}

export function findBeltLink(belt: Object3D, kind: BeltKind): BeltLink | null {
  return kind === 'mini' ? findMiniLink(belt) : findBuildingLink(belt);
}

function findMiniLink({ position: { x, z } }: Object3D): BeltLink | null {
  const middle = { x, z };
  const front = { x, z: frontZ(z) };
  // Between a building and the one behind it, the place in front of the gap is taken by the nearer one.
  const entrance = hitsFootprint(front.x, front.z) ? middle : front;
  const ends = { intake: entrance, outlet: entrance, over: [middle], belt: { ...middle, ...beltTops.mini } };
  const factories = producers.filter(isWorkingFactory).filter(factory => distance(factory, middle) < machineReach);
  for (const src of producers) {
    if (!isSource(src) || distance(src, middle) >= machineReach) continue;
    const link = connect(src, ends, [...factories.filter(takes(src.good)), ...marketNear(middle)]);
    if (link) return link;
  }
  return null;
}

function findBuildingLink({ position: { x, z }, rotation }: Object3D): BeltLink | null {
  const along = { x: Math.cos(rotation.y), z: -Math.sin(rotation.y) };
  const [a, b] = [1, -1].map(side => {
    const away = side * buildingBelt.halfLength;
    return { x: x + along.x * away, z: z + along.z * away };
  });
  if (!a || !b) return null;
  const belt = { x, z, ...beltTops.building };
  const factories = accessWithin(producers.filter(isWorkingFactory), { x, z }, buildingBelt.factoryReach);
  for (const src of byAccess(accessWithin(producers.filter(isSource), { x, z }, buildingBelt.sourceReach), { x, z })) {
    const from = accessOf(src);
    const [intake, outlet] = distance(a, from) <= distance(b, from) ? [a, b] : [b, a];
    const takers = byAccess(factories.filter(takes(src.good)), outlet);
    const link = connect(src, { intake, outlet, over: [], belt }, [...takers, ...marketNear({ x, z })]);
    if (link) return link;
  }
  return null;
}

/** To the first of the destinations that the goods can reach. */
function connect(source: GoodsBuilding, ends: BeltEnds, targets: readonly BeltLink['target'][]): BeltLink | null {
  const there = targets.length > 0 && routePath(accessOf(source), ends.intake);
  if (!there) return null;
  for (const target of targets) {
    const onward = routePath(ends.outlet, target === 'sell' ? salesPoint : accessOf(target));
    if (!onward) continue;
    const points = [...there, ...ends.over, ...onward];
    return { source, target, points, beltStep: there.length - 1, belt: ends.belt };
  }
  return null;
}

function isSource(record: Producer): record is GoodsBuilding {
  return record.kind === 'build' && record.good !== '' && isFitForBelts(record);
}

function isWorkingFactory(record: Producer): record is Factory {
  return record.kind === 'proc' && isFitForBelts(record);
}

export function isFitForBelts(record: Producer): boolean {
  return record.lvl >= routeMinLevel && !isDamaged(record);
}

/** Whether the factory's recipe has the good, for lists to be filtered by. */
export function takes(good: string): (factory: Factory) => boolean {
  return ({ recipe }) => Object.hasOwn(recipe.in, good);
}

export function marketNear(belt: Readonly<Point>): 'sell'[] {
  return distance(belt, salesPoint) < marketReach ? ['sell'] : [];
}

function accessWithin<P extends Producer>(records: readonly P[], point: Readonly<Point>, reach: number): P[] {
  return records.filter(record => distance(accessOf(record), point) < reach);
}

/** The nearest first. */
function byAccess<P extends Producer>(records: readonly P[], point: Readonly<Point>): P[] {
  return records.toSorted((one, other) => distance(accessOf(one), point) - distance(accessOf(other), point));
}

const farthestEnd = 0.7;

/** Ways that were searched for in vain since the ground last changed: belts without a link go on asking. */
const hopeless = new Set<string>();
let hopelessVersion = -1;

/** The way over free ground from one point to another, both included, or null when there is none. */
function routePath(from: Readonly<Point>, to: Readonly<Point>): Readonly<Point>[] | null {
  if (hopelessVersion !== groundVersion) {
    hopelessVersion = groundVersion;
    hopeless.clear();
  }
  const search = `${from.x},${from.z}>${to.x},${to.z}`;
  if (hopeless.has(search)) return null;
  const found = findPath(from.x, from.z, to.x, to.z, isOpenGround);
  const route = found && [from, ...found];
  const end = route?.at(-1);
  if (!route || !end || distance(end, to) > farthestEnd) {
    hopeless.add(search);
    return null;
  }
  // The way ends in the middle of a cell: straight to the point, unless that cuts a corner.
  const before = route.at(-2);
  if (before && hasLineOfSight(before, to, isOpenGround)) route.pop();
  if (route.at(-1) !== to) route.push(to);
  return route;
}

function isOpenGround(x: number, z: number): boolean {
  return !isOutsideFarm(x, z) && !hitsFootprint(x, z);
}

/** Whether both ends still stand and work, and nothing was put in the way. */
export function routeOk(link: BeltLink | null): link is BeltLink {
  if (!link) return false;
  const { source, target, points } = link;
  const ends = target === 'sell' ? [source] : [source, target];
  if (!ends.every(end => producers.includes(end) && !isDamaged(end))) return false;
  return !points.some(({ x, z }) => hitsFootprint(x, z, 0.15));
}
