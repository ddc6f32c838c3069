// Bees, butterflies and fireflies.

export function tickInsects(_dt: number): void {}
