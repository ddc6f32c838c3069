// Which buildings and cows can become one, and what it costs: plain rules.
import type { Spot } from '../../world/terrain/zone';
import { distance, type Point } from '../math';

export interface BuiltSpot {
  readonly spot: Spot;
  readonly type: string;
  readonly level: number;
}

export interface MergeCandidate {
  readonly middle: Spot;
  readonly ends: readonly [Spot, Spot];
  /** The spot that keeps the merged building. */
  readonly result: Spot;
  readonly type: string;
  /** The level of the three. */
  readonly level: number;
}

/** Merged, these cover all three spots. */
const spreadingTypes: ReadonlySet<string> = new Set(['pasto', 'minigolfe']);

const neighbourReach = 4.3;
export const thirdReach = 13;
const lineTolerance = 0.15;
const middleTolerance = 0.4;

export function coversItsSpots(type: string): boolean {
  return spreadingTypes.has(type);
}

/** The level that merging can reach. */
export function topLevel(type: string): number {
  return coversItsSpots(type) ? 2 : 3;
}

export function mergeCost(level: number): { madeira: number; pedra: number } {
  return { madeira: 6 * level, pedra: 4 * level };
}

/** Finds every three that can merge among buildings that may still rise: lines of three, then two neighbours with a third. */
export function findTriples(buildings: readonly BuiltSpot[]): MergeCandidate[] {
  const lines = alikeGroups(buildings).flatMap(([middle, alike]) => linesThrough(middle, alike));
  const taken = new Set(lines.flatMap(({ middle, ends }) => [middle, ...ends]));
  const left = buildings.filter(({ spot, type }) => !taken.has(spot) && !coversItsSpots(type));
  return [...lines, ...pairsWithThird(left)];
}

/** Whether the three stand side by side, and not two with a third elsewhere. */
export function isInLine({ middle, ends: [a, b] }: Pick<MergeCandidate, 'middle' | 'ends'>): boolean {
  return isBetween(middle, a, b);
}

/** Whether the three stand in one row or column, if only with a gap. */
export function looksInLine({ middle, ends }: Pick<MergeCandidate, 'middle' | 'ends'>): boolean {
  return (['x', 'z'] as const).some(axis => ends.every(end => Math.abs(end[axis] - middle[axis]) < lineTolerance));
}

/** Each building with all of its kind and level, itself among them. */
function alikeGroups(buildings: readonly BuiltSpot[]): [building: BuiltSpot, alike: readonly BuiltSpot[]][] {
  const groups = new Map<string, BuiltSpot[]>();
  return buildings.map(building => {
    const key = `${building.type} ${building.level}`;
    const group = groups.get(key) ?? [];
    groups.set(key, group);
    group.push(building);
    return [building, group];
  });
}

function linesThrough({ spot: middle, type, level }: BuiltSpot, alike: readonly BuiltSpot[]): MergeCandidate[] {
  const near = alike.filter(({ spot }) => spot !== middle && distance(spot, middle) <= neighbourReach);
  const found: MergeCandidate[] = [];
  for (const [index, { spot: a }] of near.entries()) {
    for (const { spot: b } of near.slice(index + 1)) {
      if (!isBetween(middle, a, b)) continue;
      const nearerEnd = Math.hypot(b.x, b.z) < Math.hypot(a.x, a.z) ? b : a;
      found.push({ middle, ends: [a, b], result: coversItsSpots(type) ? middle : nearerEnd, type, level });
    }
  }
  return found;
}

function pairsWithThird(buildings: readonly BuiltSpot[]): MergeCandidate[] {
  const taken = new Set<BuiltSpot>();
  const found: MergeCandidate[] = [];
  for (const [first, alike] of alikeGroups(buildings)) {
    if (taken.has(first)) continue;
    const { spot, type, level } = first;
    const others = alike.filter(other => other !== first && !taken.has(other));
    const neighbour = others.find(other => areNeighbours(other.spot, spot));
    if (!neighbour) continue;
    const third = nearestTo(
      spot,
      others.filter(other => other !== neighbour),
    );
    if (!third) continue;
    for (const building of [first, neighbour, third]) taken.add(building);
    found.push({ middle: spot, ends: [neighbour.spot, third.spot], result: spot, type, level });
  }
  return found;
}

export function areNeighbours(a: Readonly<Point>, b: Readonly<Point>): boolean {
  const sharesLine = Math.abs(a.x - b.x) < lineTolerance || Math.abs(a.z - b.z) < lineTolerance;
  return sharesLine && distance(a, b) <= neighbourReach;
}

function isBetween(middle: Readonly<Point>, a: Readonly<Point>, b: Readonly<Point>): boolean {
  const inRow = Math.abs(a.z - middle.z) < lineTolerance && Math.abs(b.z - middle.z) < lineTolerance;
  const inColumn = Math.abs(a.x - middle.x) < lineTolerance && Math.abs(b.x - middle.x) < lineTolerance;
  if (!inRow && !inColumn) return false;
  return Math.abs(a.x + b.x - 2 * middle.x) <= middleTolerance && Math.abs(a.z + b.z - 2 * middle.z) <= middleTolerance;
}

function nearestTo(from: Readonly<Point>, buildings: readonly BuiltSpot[]): BuiltSpot | undefined {
  let nearest: BuiltSpot | undefined;
  let least = thirdReach;
  for (const building of buildings) {
    const away = distance(building.spot, from);
    if (nearest ? away >= least : away > least) continue;
    nearest = building;
    least = away;
  }
  return nearest;
}

/** The lowest breed of which there are three cows; the highest breed can't rise. */
export function cowTierToMerge(cows: readonly number[]): number | undefined {
  return [0, 1, 2].find(tier => cows.filter(cow => cow === tier).length >= 3);
}

/** The cows after three of a breed became one of the next, or nothing when there aren't three. */
export function mergedCows(cows: readonly number[], tier: number): number[] | undefined {
  if (tier < 0 || tier > 2 || cows.filter(cow => cow === tier).length < 3) return undefined;
  let merged = 0;
  const left = cows.filter(cow => cow !== tier || ++merged > 3);
  return [...left, tier + 1];
}
