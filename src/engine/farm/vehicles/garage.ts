// The garage sells vehicles.

export function closeGarage(): void {}

export function buyFromGarage(_option: HTMLElement): void {}
