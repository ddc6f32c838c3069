// Rewards for watching an ad, whatever ads the platform has.
import { showHouseAd } from '../front/houseAd';
import { showToast } from '../front/messages';
import { playing } from './clock';
import { farmHooks } from './farmHooks';
import { holdSound } from './sound';

/** While an ad shows, the farm stands still. */
export let pausedForAd = false;

function pauseForAd(on: boolean): void {
  pausedForAd = on;
  holdSound('ad', on);
  if (playing) farmHooks.gameplay(!on);
}

/** Where there are none, rewards come at once. */
export function hasAds(): boolean {
  return farmHooks.adsReal || !farmHooks.adsNone;
}

/**
 * Shows an ad and grants the reward. Only where real ads exist can one be refused; elsewhere the reward comes at once, or
 * after the studio's own ad.
 */
export async function withRewardedAd(grant: () => void, refused?: () => void): Promise<void> {
  if (pausedForAd) return refused?.();
  if (!hasAds()) return grant();
  const { adsReal, adsTry } = farmHooks;
  if ((adsReal || adsTry) && (await watchAd())) return grant();
  if (!adsReal) return showHouseAd(grant);
  showToast('📺 Anúncio indisponível agora');
  refused?.();
}

/** Whether the player earned the reward. */
async function watchAd(): Promise<boolean> {
  pauseForAd(true);
  try {
    return await farmHooks.rewarded();
  } catch {
    return false;
  } finally {
    pauseForAd(false);
  }
}
