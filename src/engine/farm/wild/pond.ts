// Who lives at the rivers, and what grows there.

export function tickPond(_dt: number): void {}
