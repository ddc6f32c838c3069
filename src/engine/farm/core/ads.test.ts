/*
 * Runs rewarded ads against made-up platforms and checks what the player gets and in which order
 * things happen. The mocks, the platform hooks and the two outcomes all write to one shared log,
 * so each test can compare a whole sequence. A test first sets the platform with usePlatform and
 * then calls watch, which reads those hooks.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { pausedForAd, withRewardedAd } from './ads';
import { startPlaying } from './clock';
import { setFarmHooks } from './farmHooks';

/**
 * Vitest lifts the mocks above this line. They may still name the log, because it is read only
 * when a mocked function is called.
 */
const log: string[] = [];

vi.mock('../front/messages', () => ({ showToast: (text: string) => log.push(text) }));
vi.mock('../front/houseAd', () => ({
  showHouseAd: (done: () => void) => {
    log.push('house ad');
    done();
  },
}));
vi.mock('./sound', () => ({ holdSound: (reason: string, on: boolean) => log.push(`${reason} ${on}`) }));

beforeEach(() => {
  startPlaying();
  // Emptied last, so that nothing logged by an earlier test or by startPlaying counts.
  log.length = 0;
});

function usePlatform(flags: Partial<FarmHooks>, rewarded: () => Promise<boolean>): void {
  const gameplay = (on: boolean): void => void log.push(`gameplay ${on}`);
  setFarmHooks({ adsReal: false, adsNone: false, adsTry: false, gameplay, rewarded, ...flags } as FarmHooks);
}

async function watch(): Promise<void> {
  await withRewardedAd(
    () => log.push('granted'),
    () => log.push('refused'),
  );
}

/**
 * The same four steps frame a watched and a failed ad, because the pause ends either way before
 * the outcome is told.
 */
const ad = ['ad true', 'gameplay false', 'ad false', 'gameplay true'];
const sorry = '📺 Anúncio indisponível agora';

test.each<[string, Partial<FarmHooks>, boolean, string[]]>([
  ['no ads', { adsNone: true }, false, ['granted']],
  ['real ads, watched', { adsReal: true }, true, [...ad, 'granted']],
  ['real ads, none to be had', { adsReal: true }, false, [...ad, sorry, 'refused']],
  ['ads that may come, watched', { adsTry: true }, true, [...ad, 'granted']],
  ['ads that may come, and did not', { adsTry: true }, false, [...ad, 'house ad', 'granted']],
  ['nothing known', {}, true, ['house ad', 'granted']],
])('a platform with %s', async (_, flags, earned, steps) => {
  usePlatform(flags, async () => earned);
  await watch();
  expect(log).toEqual(steps);
  expect(pausedForAd).toBe(false);
});

test('a second wish during an ad neither ends the pause nor earns anything', async () => {
  let end: (earned: boolean) => void = () => {};
  // The ad stays open until the test calls end, so the second watch comes during the pause.
  usePlatform({ adsReal: true }, () => new Promise(resolve => (end = resolve)));
  const first = watch();
  await watch();
  expect(log).toEqual(['ad true', 'gameplay false', 'refused']);
  expect(pausedForAd).toBe(true);
  end(true);
  await first;
  expect(log.at(-1)).toBe('granted');
});
