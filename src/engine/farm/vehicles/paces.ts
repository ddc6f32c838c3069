// How fast the farmer gets on: on foot, on a horse, and in each vehicle.
import { turnBetween } from '../core/math';
import type { VehicleKind } from './vehicleKinds';

const running = 1.65;
const riding = 1.6;
/** How fast vehicles gain and lose speed, in parts a second; below the slowest they stand. */
const gain = 6;
const loss = 9;
const slowest = 0.5;
/** The speed at which a driver arrives, and how much faster he is for each unit before that. */
const arrival = { speed: 2.5, gain: 4.5 };

/** Slow vehicles turn on the spot; others by no more than so many radians a second. */
const sharpTurns = { below: 4, radians: 11 };

/** How many times faster than a walk. Nobody runs in a vehicle. */
export function paceFactor(
  kind: Pick<VehicleKind, 'road' | 'off'> | null,
  isOnRoad: boolean,
  isRiding: boolean,
  isRunning: boolean,
): number {
  if (kind) return isOnRoad ? kind.road : kind.off;
  return (isRiding ? riding : 1) * (isRunning ? running : 1);
}

/** The speed of the next frame, on the way to the one that is wanted. */
export function rollOn(speed: number, wanted: number, dt: number): number {
  const next = speed + (wanted - speed) * Math.min(1, (wanted > speed ? gain : loss) * dt);
  return wanted === 0 && next < slowest ? 0 : next;
}

/** Who comes to the end of his way slows down. */
export function brakingSpeed(left: number): number {
  return arrival.speed + arrival.gain * left;
}

/** Where a vehicle rolls that is steered another way: the faster it is, the wider it turns. */
export function steerToward(yaw: number, wanted: number, speed: number, dt: number): number {
  const most = speed < sharpTurns.below ? Math.PI : sharpTurns.radians * dt;
  return yaw + Math.max(-most, Math.min(most, turnBetween(yaw, wanted)));
}
