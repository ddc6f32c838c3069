// Wild animals in the land around the farm.

export function tickWildlife(_dt: number): void {}
