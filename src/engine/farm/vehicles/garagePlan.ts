// What the garage offers, and where it puts what was bought.
import { frontZ } from '../core/ground/places';
import { distance, type Point } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { type VehicleKind, vehicleKinds } from './vehicleKinds';

const exitDistance = 1.8;
/** From the exit toward the road, side by side, and more rows behind the first. */
const parking = { ahead: 1.2, aside: 2.4, rowDepth: 2.6, rows: 3 };
/** So near to another one there is no room. */
const roomNeeded = 1.5;

/** Land vehicles only: the boat comes with the marina. */
export const garageKinds: readonly (readonly [key: string, kind: VehicleKind])[] = Object.entries(vehicleKinds).filter(
  ([, { isBoat }]) => !isBoat,
);

/** In front of the garage. */
export function exitOf({ x, z }: Readonly<Point>): Point {
  return { x, z: frontZ(z, exitDistance) };
}

/** The place for the next vehicle: each time another of three, and a row farther on where one still stands. */
export function parkingPlace(
  exit: Readonly<Point>,
  parked: readonly Readonly<Point>[],
  isFree: (x: number, z: number) => boolean,
): Point {
  const x = exit.x + ((parked.length % 3) - 1) * parking.aside;
  const placeIn = (row: number): Point => ({ x, z: frontZ(exit.z, parking.ahead + row * parking.rowDepth) });
  const hasRoom = (place: Readonly<Point>): boolean =>
    isFree(place.x, place.z) && parked.every(other => distance(other, place) >= roomNeeded);
  for (let row = 0; row < parking.rows; row++) {
    const place = placeIn(row);
    if (hasRoom(place)) return place;
  }
  return freePointAround(placeIn(0), (atX, atZ) => hasRoom({ x: atX, z: atZ })) ?? placeIn(0);
}
