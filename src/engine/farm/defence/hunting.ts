// How soldiers, helpers and towers find whom to fight.
import { isOutsideFarm } from '../core/ground/groundTests';
import { type Walker, walkTo } from '../core/ground/walking';
import { distance, nearest, type Point } from '../core/math';
import { type Foe, hordeEnemies } from './foes';

/** Whom somebody is after. */
export interface Hunt {
  foe: Foe | null;
  /** Where the enemy was at the last look: who walks there doesn't plan a new way at each of its steps. */
  readonly goal: Point;
  untilLook: number;
  untilBlow: number;
}

const secondsBetweenLooks = 0.5;
/** From here on he goes straight for the enemy. */
const closeBy = 2;

const hunts = new WeakMap<Walker, Hunt>();

/** The enemy that is the least away, and nearer than the range. */
export function nearestEnemy(place: Readonly<Point>, range: number, insideOnly = false): Foe | null {
  const isWanted = ({ hp, x, z }: Foe): boolean => hp > 0 && !(insideOnly && isOutsideFarm(x, z));
  return nearest(hordeEnemies(), foe => distance(foe, place), isWanted, range) ?? null;
}

/** Whom he is after now: he looks around a few times a second, and nobody leaves the farm for it. */
export function huntOf(hunter: Walker, range: number, dt: number): Hunt {
  let hunt = hunts.get(hunter);
  if (!hunt) {
    hunt = { foe: null, goal: { x: 0, z: 0 }, untilLook: 0, untilBlow: 0 };
    hunts.set(hunter, hunt);
  }
  hunt.untilBlow -= dt;
  hunt.untilLook -= dt;
  if (hunt.untilLook > 0 && (!hunt.foe || hunt.foe.hp > 0)) return hunt;
  hunt.untilLook = secondsBetweenLooks * (0.8 + 0.4 * Math.random());
  hunt.foe = nearestEnemy(hunter.o.position, range, true);
  if (hunt.foe) {
    hunt.goal.x = hunt.foe.x;
    hunt.goal.z = hunt.foe.z;
  }
  return hunt;
}

/** Walks on towards the enemy; true when he is within reach of it. */
export function closesIn(hunter: Walker, { goal }: Hunt, foe: Foe, reach: number, speed: number, dt: number): boolean {
  const away = distance(hunter.o.position, foe);
  if (away <= reach) return true;
  const { x, z } = away < closeBy ? foe : goal;
  return walkTo(hunter, x, z, speed, dt) && away < closeBy;
}
