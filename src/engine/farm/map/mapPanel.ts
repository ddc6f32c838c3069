// The map of the farm.

export function openMap(): void {}

export function tickMap(): void {}

export function zoomMap(_factor: number): void {}
