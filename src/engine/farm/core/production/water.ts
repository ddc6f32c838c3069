// The farm's water: how much there is room for, and where it comes from.

export function waterCap(): number {
  return 15;
}

/** Water a second. */
export function waterRate(): number {
  return 0.25;
}

/** Whether somebody there stands in an owned river. */
export function nearRiver(_x: number, _z: number): boolean {
  return false;
}
