// For a clock on the wall that was set back: what was to be ready in a minute would else be waited for all day.
import { buildingCatalog } from '../catalog/buildings';
import { waits } from '../waits';
import type { FarmState } from './state';

/** Sees to it that nothing on the farm is waited for longer than it takes. */
export function shortenWaits(farm: FarmState, now = Date.now()): void {
  const { building, crocGone = {}, hireQ = [], nextChest, nextHorde, regrow } = farm;
  const shorten = (time: number, wait: number): number => Math.min(time, now + wait);

  farm.nextRock = shorten(farm.nextRock, waits.rock);
  farm.nextInvite = shorten(farm.nextInvite, waits.invite);
  if (nextHorde !== undefined) farm.nextHorde = shorten(nextHorde, waits.nextHorde);
  if (nextChest !== undefined) farm.nextChest = shorten(nextChest, waits.chest);
  for (const [place, arrival] of hireQ.entries()) hireQ[place] = shorten(arrival, waits.hire);
  for (const tree of Object.values(regrow)) tree.at = shorten(tree.at, waits.tree);
  for (const zone of Object.keys(crocGone)) crocGone[zone] = shorten(crocGone[zone] ?? 0, waits.crocodile);
  for (const site of Object.values(building)) {
    const seconds = buildingCatalog[site.type]?.time;
    if (seconds) site.end = shorten(site.end, seconds * 1000);
  }
}
