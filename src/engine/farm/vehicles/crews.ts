// Helpers who sail or drive.
import type { FarmHelper } from '../core/crew/helpers';

export function isAway(_helper: FarmHelper): boolean {
  return false;
}
