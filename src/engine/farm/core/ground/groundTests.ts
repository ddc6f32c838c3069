// Who may stand where.

/** Whether the farmer may not stand there. */
export function isBlocked(_x: number, _z: number): boolean {
  return false;
}

/** Whether the point is off the farm's own ground, for everybody but the farmer. */
export function isOutsideFarm(_x: number, _z: number): boolean {
  return false;
}

export function onRoad(_x: number, _z: number): boolean {
  return false;
}
