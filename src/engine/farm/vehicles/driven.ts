// What the farmer sits in or on just now, one thing at most, and whether he is offered a ride.
import { farmState } from '../core/save/state';
import { type VehicleKind, vehicleKinds } from './vehicleKinds';

/** His vehicle: its place in the farm's list of them. */
export let drivenVehicle: number | null = null;
/** His horse: its place in the farm's list of pets. */
export let riddenHorse: number | null = null;
/** The machine in which he sits while it works: its spot. */
export let drivenMachine: string | null = null;
/** The vehicle button shows. Then the pad's button means it, and not the pad under the farmer's feet. */
export let isRideOffered = false;

export function setDrivenVehicle(index: number | null): void {
  drivenVehicle = index;
}

export function setRiddenHorse(pet: number | null): void {
  riddenHorse = pet;
}

export function setDrivenMachine(spotId: string | null): void {
  drivenMachine = spotId;
}

export function setRideOffered(on: boolean): void {
  isRideOffered = on;
}

/** The kind of a vehicle by its place in the farm's list. A save may hold some that this version doesn't know. */
export function vehicleKindAt(index: number | null): VehicleKind | null {
  return index === null ? null : (vehicleKinds[farmState.vehicles[index]?.type ?? ''] ?? null);
}

export function isBoat(index: number | null): boolean {
  return vehicleKindAt(index)?.isBoat ?? false;
}

export function drivenVehicleKind(): VehicleKind | null {
  return vehicleKindAt(drivenVehicle);
}

/** Asks as if he had got out already: where he may stand depends on what he sits in. */
export function askOnFoot<Answer>(ask: () => Answer): Answer {
  const driven = drivenVehicle;
  drivenVehicle = null;
  const answer = ask();
  drivenVehicle = driven;
  return answer;
}

export function isSailing(): boolean {
  return isBoat(drivenVehicle);
}

/** How near the farmer comes to what he works at. */
export function vehicleReach(): number {
  return drivenVehicleKind()?.reach ?? 1;
}
