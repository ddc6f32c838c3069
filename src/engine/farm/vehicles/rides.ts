// Getting in, driving and getting out.

export function tickRides(_dt: number): void {}

export function buildVehicles(): void {}

export function useRideButton(): void {}
