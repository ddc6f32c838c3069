// Which of two copies of one farm goes on. A copy remembers on which devices the farm was played, and until when: so one that
// was made out of another is known as the newer one, whatever clocks, revisions and scores say.
import { pageStorage } from '../../../base/storage';
import { farmScore } from './adoptState';
import { farmKey } from './session';
import { type FarmState, hasProgress } from './state';

const mostDevices = 8;

/** Notes that the farm is played here, now. */
export function markPlayed(state: FarmState, device = thisDevice(), now = Date.now()): void {
  const before = Object.entries(state.playedOn ?? {}).filter(([other]) => other !== device);
  const latest = before.sort(([, a], [, b]) => b - a).slice(0, mostDevices - 1);
  // A clock that was set back doesn't make the copy older.
  const until = Math.max(now, (state.playedOn?.[device] ?? 0) + 1);
  state.playedOn = Object.fromEntries([...latest, [device, until]]);
}

/** Counts from now on as made out of the other farm too, which gives way to it wherever it is still kept. */
export function putAfter(farm: FarmState, other: FarmState): void {
  const { playedOn = {} } = farm;
  for (const [device, until] of Object.entries(other.playedOn ?? {})) {
    playedOn[device] = Math.max(until, playedOn[device] ?? 0);
  }
  farm.playedOn = playedOn;
  markPlayed(farm);
}

/** Whether the copy kept elsewhere is to be played in the place of this device's own. */
export function isNewerCopy(stored: FarmState, own: FarmState): boolean {
  // Where nothing was done the farm may still have earned.
  if (contains(own, stored)) return contains(stored, own) && farmScore(stored) > farmScore(own);
  return contains(stored, own) || farmScore(stored) >= farmScore(own);
}

/** Both were played, and neither was made out of the other. */
export function areApart(one: FarmState, other: FarmState): boolean {
  return hasProgress(one) && hasProgress(other) && !contains(one, other) && !contains(other, one);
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
