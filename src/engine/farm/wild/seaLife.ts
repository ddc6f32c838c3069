// Life in the sea and on the beach.

export function tickSeaLife(_dt: number): void {}
