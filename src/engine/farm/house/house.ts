// Inside the farmhouse.

export function enterHouse(): void {}

export function leaveHouse(): void {}

export function goHome(): void {}

export function tickGoHome(_dt: number): void {}

export function updateHouse(_dt: number): void {}

export function renderHouse(): void {}

export function onCatalogClick(_button: HTMLElement): void {}

export function onFurnitureClick(_button: HTMLElement): void {}
