// The marina's boat and the income of the sea.

export function tickBoats(_dt: number): void {}
