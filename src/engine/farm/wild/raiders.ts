// Animals that come for what is ripe.

export function tickRaiders(_dt: number): void {}
