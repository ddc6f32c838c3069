// Which of two copies of one farm goes on. A copy remembers on which devices the farm was played, and until when: so one that
// was made out of another is known as the newer one, whatever clocks, revisions and scores say.
import { pageStorage } from '../../../base/storage';
import { farmScore } from './adoptState';
import { farmKey } from './session';
import type { FarmState } from './state';

const mostDevices = 8;

/** Notes that the farm is played here, now. */
export function markPlayed(state: FarmState, device = thisDevice(), now = Date.now()): void {
  const before = Object.entries(state.playedOn ?? {}).filter(([other]) => other !== device);
  const latest = before.sort(([, a], [, b]) => b - a).slice(0, mostDevices - 1);
  // A clock that was set back doesn't make the copy older.
  const until = Math.max(now, (state.playedOn?.[device] ?? 0) + 1);
  state.playedOn = Object.fromEntries([...latest, [device, until]]);
}

/** Whether the copy kept elsewhere is to be played in the place of this device's own. */
export function isNewerCopy(stored: FarmState, own: FarmState): boolean {
  // Where nothing was done the farm may still have earned.
  if (contains(own, stored)) return contains(stored, own) && farmScore(stored) > farmScore(own);
  return contains(stored, own) || farmScore(stored) >= farmScore(own);
}

/** All that was played in `other` is in `copy` too. Copies that say nothing of it are no part of any. */
export function contains(copy: FarmState, other: FarmState): boolean {
  const played = Object.entries(other.playedOn ?? {});
  return played.length > 0 && played.every(([device, until]) => (copy.playedOn?.[device] ?? 0) >= until);
}

function thisDevice(): string {
  const key = farmKey('device');
  const known = pageStorage.getItem(key);
  if (known) return known;
  const device = Math.random().toString(36).slice(2, 12);
  pageStorage.setItem(key, device);
  return device;
}
