// What the skeleton of a round island asks for, and what is in his chest.
import { lengthOf, nearest, type Point } from '../core/math';
import type { FarmState, Materials } from '../core/save/state';
import { firstCrop } from '../town/orderRules';
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

export type IsleRequest = NonNullable<FarmState['isles']>[string];

const salt = { good: 901, amount: 902 };
const leastGoods = 4;
const moreGoods = 5;

export const isleMaterials: Materials = { madeira: 40, pedra: 40, tabua: 15, tijolo: 15, ferro: 8 };

export function isRoundIsle({ island, rect }: Readonly<Zone>): boolean {
  return !!island && !rect;
}

/** One of the goods that the farm makes by then. */
export function isleRequest({ i, j }: Readonly<Zone>, goods: readonly string[]): IsleRequest {
  return {
    g: goods[Math.floor(cellHash(i, j, salt.good) * goods.length)] ?? firstCrop,
    n: leastGoods + Math.floor(cellHash(i, j, salt.amount) * moreGoods),
    got: 0,
    done: false,
  };
}

/** Where the skeleton may stand, from the middle of his island. */
const posts: readonly (readonly [x: number, z: number])[] = [
  [1.1, 3.3],
  [-1.1, 3.3],
  [0, 2.4],
  [2.6, 1.2],
  [-2.6, 1.2],
];
/** A palm hides what stands so far behind it. */
const palmShadow = 0.9;

/** The post that is seen best between the palms. */
export function sailorPlace({ x, z }: Readonly<Point>, palms: readonly Readonly<Point>[]): Point {
  const places = posts.map(([aside, ahead]) => ({ x: x + aside, z: z + ahead }));
  const hidden = (place: Point): number =>
    -Math.min(...palms.map(palm => lengthOf(place.x - palm.x, place.z - palm.z + palmShadow)));
  return nearest(places, hidden) ?? { x, z };
}

export function isleCoins(zones: number): number {
  return 3000 + 800 * zones;
}
