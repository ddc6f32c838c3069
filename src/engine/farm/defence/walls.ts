// The walls along the borders.

export function tickWalls(_dt: number): void {}
