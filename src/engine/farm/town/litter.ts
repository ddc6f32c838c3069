// Litter on the ground, and who sweeps it.

export function tickLitter(_dt: number): void {}

export function dropLitter(_x: number, _z: number, _kind: number): void {}
