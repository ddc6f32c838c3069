// The sheet with the farm's animals, and the tag over the starting pen.

export function renderAnimals(): void {}

/** A press on a merge button of the sheet. */
export function mergeFromPanel(_tier: number): void {}
