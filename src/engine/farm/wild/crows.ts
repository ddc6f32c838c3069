// Crows over beds that nobody guards.

export function tickCrows(_dt: number): void {}
