// The fixed places of the start zone.
import type { Rect } from '../../world/terrain/zone';
import type { Point } from '../math';

export const roadWidth = 1.6;

/** Where a new farmer stands: on the road between his house and the ripe corn, with an open way to it. */
export const firstPlace: Readonly<Point> = { x: -4.55, z: -0.35 };
export const farmhousePos: Readonly<Point> = { x: -3.4, z: -3.6 };
/** Where a carrier stands to sell what is in the bag. */
export const salesPoint: Readonly<Point> = { x: 3.4, z: 2.6 };
export const marketStallPos: Readonly<Point> = { x: 3.4, z: 5.4 };
export const hirePadPos: Readonly<Point> = { x: -3.4, z: 7.4 };
export const cowPadPos: Readonly<Point> = { x: 12.4, z: -4.4 };
export const cowMergePadPos: Readonly<Point> = { x: 12.4, z: -7.6 };
/** The first of the starting crop beds. */
export const startBedsPos: Readonly<Point> = { x: -11.4, z: -3.6 };
export const startWell: Readonly<Point> = { x: -6.8, z: -7.2 };
/** The corner toward −x and −z, and the size. */
export const startPen = { x0: 3.4, z0: -8.6, w: 7, d: 5 } as const;
/** In front of the pen's gate: lost cows are led there. */
export const penGate: Readonly<Point> = { x: 6.9, z: -2.9 };

/** The two roads that cross in the middle of the farm. */
export const startRoads: readonly Readonly<Rect>[] = [
  { x: 0, z: 0, w: 27.6, d: roadWidth },
  { x: 0, z: 0, w: roadWidth, d: 21.6 },
];

const frontDistance = 1.7;

/** In front of a building whose middle is at z: on its side toward the road at z = 0. */
export function frontZ(z: number, distance = frontDistance): number {
  return z > 0 ? z - distance : z + distance;
}

/** Where somebody stands who comes to a building. */
export function houseFront({ x, z }: Readonly<Point>): Point {
  return { x, z: frontZ(z) };
}
