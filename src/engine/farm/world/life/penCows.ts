// The cows in their pens, and who can milk them.
import { lengthOf } from '../../core/math';
import type { PenCow } from '../../core/production/producers';

/** How near the pen, the cow or the gate somebody has to be for milking. */
const penReach = 1.6;
const gateReach = 1.4;

export const penCows: PenCow[] = [];

/** Whether somebody there can milk the cow. */
export function isInReachOfCow({ area, obj, ax, az }: PenCow, x: number, z: number): boolean {
  const { x0, z0, w, d } = area;
  const outsideX = Math.max(x0 - x, 0, x - x0 - w);
  const outsideZ = Math.max(z0 - z, 0, z - z0 - d);
  return (
    lengthOf(outsideX, outsideZ) < penReach ||
    lengthOf(obj.position.x - x, obj.position.z - z) < penReach ||
    lengthOf(ax - x, az - z) < gateReach
  );
}
