// Conveyor belts and the goods that travel on them.

export function tickBeltItems(_dt: number): void {}
