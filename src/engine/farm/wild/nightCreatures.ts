// Owls and bats.

export function tickNightCreatures(_dt: number): void {}
