// How three equal buildings can become one with the fewest steps: plain rules.
import type { Spot } from '../../world/terrain/zone';
import { distance } from '../math';
import { areNeighbours, coversItsSpots, isInLine, looksInLine, type MergeCandidate, thirdReach } from './mergeRules';

/** A spot on which the next building may stand. */
export interface OpenSpot {
  readonly spot: Spot;
  /** What was chosen for it; nothing else can come there. */
  readonly choice: string | undefined;
}

export interface MergePlan {
  readonly type: string;
  /** Where the three are to stand. */
  readonly three: readonly Spot[];
  /** The one of them that is next. */
  readonly spot: Spot;
  /** How many are still to be built. */
  readonly builds: number;
  /** What stands too far from the others, and is to be moved to them when enough are built. */
  readonly lonely: Spot | undefined;
}

/** What the plan has to know of the kinds. */
export interface KindRules {
  suits(type: string, spot: Spot): boolean;
  /** Whether the player can move what stands. */
  isMovable(type: string): boolean;
}

type Three = Pick<MergeCandidate, 'middle' | 'ends'>;
type Ranked = MergePlan & { readonly rank: readonly number[] };

/**
 * The three spots of which the most are taken already, and the next step there: nothing is built when moving will do. `owned`
 * are the spots of the first level by kind, the kind first that is to win a tie. Of plans that are as good the `last` one
 * stays. With `on` it is about what can be built on that very spot.
 */
export function planMerge(
  owned: ReadonlyMap<string, readonly Spot[]>,
  open: readonly OpenSpot[],
  { suits, isMovable }: KindRules,
  { last, on }: { last?: MergePlan | undefined; on?: string } = {},
): MergePlan | undefined {
  let best: Ranked | undefined;
  for (const [type, alike] of owned) {
    const room = open.filter(({ spot, choice }) => (choice ?? type) === type && suits(type, spot));
    const spots = room.map(({ spot }) => spot);
    for (const three of threesAmong(alike, spots)) {
      if (coversItsSpots(type) && !isInLine(three)) continue;
      const left = room.filter(({ spot }) => isPart(three, spot));
      if (left.length === 0 || (on && !left.some(({ spot }) => spot.id === on))) continue;
      const plan = planFor(type, three, alike, left, isMovable(type), last);
      if (!best || isBefore(plan.rank, best.rank)) best = plan;
    }
  }
  return best;
}

function planFor(
  type: string,
  three: Three,
  alike: readonly Spot[],
  left: readonly OpenSpot[],
  canMove: boolean,
  last: MergePlan | undefined,
): Ranked {
  const spots = [three.middle, ...three.ends];
  const standing = alike.filter(spot => isPart(three, spot));
  const begun = left.filter(({ choice }) => choice);
  // Nothing can be moved to where something else was begun.
  const builds = canMove ? Math.max(3 - alike.length, begun.length) : left.length;
  const next = begun[0] ?? left.find(({ spot }) => standing.some(other => areNeighbours(spot, other))) ?? left[0];
  const lonely = left.length > builds ? alike.find(spot => !standing.includes(spot)) : undefined;
  const isLast = last?.type === type && spots.every(({ id }) => last.three.some(spot => spot.id === id));
  const [a, b] = three.ends;
  const extent = distance(three.middle, a) + distance(three.middle, b) + distance(a, b);
  return {
    type,
    three: spots,
    spot: next?.spot ?? three.middle,
    builds,
    lonely,
    rank: [
      -standing.length,
      builds,
      -begun.length,
      -Number(isLast),
      -Number(isInLine(three)) - Number(looksInLine(three)),
      -alike.length,
      extent,
      lonely ? distance(lonely, three.middle) : 0,
    ],
  };
}

/**
 * Every three that could merge: side by side, around a corner, or two neighbours with a third elsewhere, if two stand or the
 * player sees a line.
 */
function* threesAmong(alike: readonly Spot[], room: readonly Spot[]): Generator<Three> {
  const all = [...alike, ...room];
  for (const middle of all) {
    const near = all.filter(spot => spot !== middle && areNeighbours(spot, middle));
    for (const [index, a] of near.entries()) {
      for (const b of near.slice(index + 1)) yield { middle, ends: [a, b] };
      const standing = [middle, a].filter(spot => alike.includes(spot)).length;
      if (standing === 0) continue;
      for (const third of all) {
        if (third === middle || third === a) continue;
        if (Math.max(distance(third, middle), distance(third, a)) >= thirdReach) continue;
        const three: Three = { middle, ends: [a, third] };
        const stand = standing + Number(alike.includes(third));
        if (stand === 2 || (stand === 1 && looksInLine(three))) yield three;
      }
    }
  }
}

function isPart({ middle, ends }: Three, spot: Spot): boolean {
  return spot === middle || ends.includes(spot);
}

function isBefore(a: readonly number[], b: readonly number[]): boolean {
  const index = a.findIndex((value, at) => Math.abs(value - (b[at] ?? 0)) > 0.01);
  return index >= 0 && (a[index] ?? 0) < (b[index] ?? 0);
}
