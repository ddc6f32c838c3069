// Hordes: invitations, the attack, and its end.

export function tickHorde(_dt: number): void {}

export function openHordes(): void {}

export function spawnSoldiers(): void {}
