// What the farmer sits in or on just now. One thing at most.
import { farmState } from '../core/save/state';
import { type VehicleKind, vehicleKinds } from './vehicleKinds';

/** His vehicle: its place in the farm's list of them. */
export let drivenVehicle: number | null = null;
/** His horse: its place in the farm's list of pets. */
export let riddenHorse: number | null = null;
/** The machine in which he sits while it works: its spot. */
export let drivenMachine: string | null = null;

export function setDrivenVehicle(index: number | null): void {
  drivenVehicle = index;
}

export function setRiddenHorse(pet: number | null): void {
  riddenHorse = pet;
}

export function setDrivenMachine(spotId: string | null): void {
  drivenMachine = spotId;
}

export function drivenVehicleKind(): VehicleKind | null {
  if (drivenVehicle === null) return null;
  return vehicleKinds[farmState.vehicles[drivenVehicle]?.type ?? ''] ?? null;
}

export function isSailing(): boolean {
  return drivenVehicleKind()?.isBoat ?? false;
}

/** How near the farmer comes to what he works at. */
export function vehicleReach(): number {
  return drivenVehicleKind()?.reach ?? 1;
}
