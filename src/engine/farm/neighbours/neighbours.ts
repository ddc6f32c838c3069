// The list of farms to visit and to help.

export function openNeighbours(): void {}

export async function renderNeighbours(): Promise<void> {}

export function onNeighbourClick(_button: HTMLElement): void {}
