// Bears that fish at big rivers.

export function tickBears(_dt: number): void {}
