// What a visitor comes for, and how often visitors come.
import { distance, type Point } from '../core/math';
import { freePointAround } from '../core/movementRules';
import type { HauntedPlace } from '../finds/hauntList';
import type { FoodShop, TownPlace } from './townMeasures';

export type Stop =
  | { readonly kind: 'animals' | 'ride' | 'purchase'; readonly sight: TownPlace }
  | { readonly kind: 'meal'; readonly sight: FoodShop }
  | { readonly kind: 'haunt'; readonly haunt: HauntedPlace };

export interface Sights {
  /** Of these and the rides there is at least one. */
  readonly animals: readonly TownPlace[];
  readonly rides: readonly TownPlace[];
  /** Only shown at night. */
  readonly haunts: readonly HauntedPlace[];
}

const mostAnimals = 3;
/** Of ten visitors six like a ride, and as many a fright. */
const taste = 0.6;
const mostVisitors = 18;

/** Where people stand before what they look at: how far from its middle, and how far aside; the latter when it is full. */
const frontRow = { away: 1.9, depth: 0, width: 1.2 };
const crowd = { away: 1.9, depth: 1.4, width: 3.4 };
const triesInFront = 3;
const tries = 12;
const elbowRoom = 0.75;

/** Some animals, maybe a ride, and maybe a haunted place; he eats and shops when he comes by. */
export function planVisit({ animals, rides, haunts }: Sights, chance = Math.random): Stop[] {
  const open = [...animals];
  const count = 1 + Math.floor(chance() * Math.min(mostAnimals, open.length));
  const plan: Stop[] = [];
  while (plan.length < count && open.length > 0) {
    for (const sight of open.splice(Math.floor(chance() * open.length), 1)) plan.push({ kind: 'animals', sight });
  }
  const ride = chance() < taste || plan.length === 0 ? pick(rides, chance) : undefined;
  if (ride) plan.push({ kind: 'ride', sight: ride });
  const haunt = chance() < taste ? pick(haunts, chance) : undefined;
  if (haunt) plan.push({ kind: 'haunt', haunt });
  return plan;
}

/** Seconds from one visitor to the next. */
export function arrivalPause(kinds: number, shops: number, factor: number): number {
  return Math.max(5, 28 / kinds) / (1 + 0.12 * shops) / factor;
}

export function mostAtOnce(kinds: number, shops: number, factor: number): number {
  return Math.min(mostVisitors, Math.round((2 + 2 * kinds + shops) * factor));
}

export function pick<T>(things: readonly T[], chance = Math.random): T | undefined {
  return things[Math.floor(chance() * things.length)];
}

/** A place in front of a sight, where nothing is in the way and the others leave room. */
export function placeBefore(
  { x, z }: Readonly<Point>,
  others: readonly Readonly<Point>[],
  isFree: (x: number, z: number) => boolean,
  chance = Math.random,
): Point {
  const side = z > 0 ? -1 : 1;
  const front = { x, z: z + side * frontRow.away };
  let best: Point | null = null;
  let most = -1;
  for (let i = 0; i < tries && most < elbowRoom; i++) {
    const { away, depth, width } = i < triesInFront ? frontRow : crowd;
    const place = { x: x + (chance() - 0.5) * width, z: z + side * (away + chance() * depth) };
    if (!isFree(place.x, place.z)) continue;
    const room = others.reduce((least, other) => Math.min(least, distance(other, place)), Number.POSITIVE_INFINITY);
    if (room <= most) continue;
    best = place;
    most = room;
  }
  return best ?? freePointAround(front, isFree) ?? front;
}
