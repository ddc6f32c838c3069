// Whom a visitor meets on a farm: its farmer, who greets him and tells what he wishes for.

export function tickVisit(_dt: number): void {}
