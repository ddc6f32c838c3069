// Haunted places.

export function tickHaunts(_dt: number): void {}

export function clearHaunt(): void {}
