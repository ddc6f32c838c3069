// How a helper gets to his work.
import { dayState } from '../../world/sky/day';
import { walkTo } from '../ground/walking';
import type { FarmHelper } from './helpers';

const walkSpeed = 3.6;

/** Walks on; true when he is there and still has the task that he came for. */
export function reaches(
  helper: FarmHelper,
  x: number,
  z: number,
  dt: number,
  speed = walkSpeed * nightSpeedFactor(),
): boolean {
  const { task } = helper;
  return walkTo(helper, x, z, speed, dt) && helper.task === task;
}

/** At night everybody works a little slower. */
function nightSpeedFactor(): number {
  return 1 - 0.3 * dayState.night;
}

/** He is seen working at that place. */
export function workAt(helper: FarmHelper, x: number, z: number): void {
  helper.workplace.x = x;
  helper.workplace.z = z;
  helper.working = helper.workplace;
}
