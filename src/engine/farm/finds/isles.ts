// The skeleton's island.

export function tickIsles(_dt: number): void {}
