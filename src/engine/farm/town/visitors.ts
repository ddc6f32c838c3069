// Visitors, from the end of the road to the last snack.

export function tickVisitors(_dt: number): void {}
