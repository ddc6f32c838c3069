// The cows' pens: where they are, how many cows they hold, and who stands in them.
import { levelOf } from '../../core/catalog/prices';
import { groundVersion } from '../../core/ground/footprints';
import { spotById } from '../../core/ground/spots';
import { lengthOf } from '../../core/math';
import type { PenCow } from '../../core/production/producers';
import { farmState } from '../../core/save/state';
import { type PenArea, pastureArea, startPenArea } from './penRules';

/** How near the pen, the cow or the gate somebody has to be for milking. */
const penReach = 1.6;
const gateReach = 1.4;

export const penCows: PenCow[] = [];

let pens: readonly PenArea[] = [];
/** What stood on the ground when the pens were last looked for. */
let pensVersion = -1;

/** The starting pen, then the pastures in the order of their building. */
export function penAreas(): readonly PenArea[] {
  if (pensVersion !== groundVersion) {
    pensVersion = groundVersion;
    pens = findPens();
  }
  return pens;
}

function findPens(): PenArea[] {
  const areas = [startPenArea()];
  for (const [id, key] of Object.entries(farmState.built)) {
    const spot = key === 'pasto' ? spotById(id) : undefined;
    if (!spot) continue;
    const span = farmState.pastoSpan[id]?.map(spotById).filter(other => other !== undefined);
    areas.push(pastureArea(spot, levelOf(id), span));
  }
  return areas;
}

export function penCapacity(): number {
  return penAreas().reduce((sum, { cap }) => sum + cap, 0);
}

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
