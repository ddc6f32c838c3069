// Who lives at a river: it depends on the river alone, so everybody is where he was the last time.
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

export interface RiverFolk {
  readonly ducks: number;
  readonly frogs: number;
  readonly turtle: boolean;
  readonly croc: boolean;
}

/** Small rivers have frogs and now and then a duck; big ones a pair of ducks, turtles and crocodiles. */
export function folkOf({ i, j, big }: Pick<Zone, 'i' | 'j' | 'big'>): RiverFolk {
  if (big) return { ducks: 2, frogs: 0, turtle: cellHash(i, j, 7500) < 0.7, croc: cellHash(i, j, 7600) < 0.6 };
  const ducks = cellHash(i, j, 7510) < 0.3 ? 1 : 0;
  return { ducks, frogs: 1 + Math.floor(cellHash(i, j, 7520) * 3), turtle: false, croc: false };
}

/** When a frog's leap begins, by the seconds that are left until it decides on the next one, and how long it takes. */
const leap = { begins: 2.4, seconds: 0.5 };
const leapHeight = 0.25;

/** Long enough for a whole leap, and a rest after it. */
export function untilNextLeap(random: () => number = Math.random): number {
  return leap.begins + random() * 2.6;
}

/** How far a frog is on its leap, from 0 to 1. */
export function leapPart(left: number): number {
  return Math.min(1, Math.max(0, (leap.begins - left) / leap.seconds));
}

export function heightOfLeap(part: number): number {
  return leapHeight * Math.sin(Math.PI * part);
}
