/*
 * Checks who gets a reward and who is shown the way on when an ad ends, fails or is asked for
 * twice. One mock stands behind both kinds of ad and hands out its promise callbacks, so a test
 * can move the player first and settle the ad afterwards.
 */
import { expect, test, vi } from 'vitest';
import { AdBreaks } from './ads';

/** A player on a card, and ads that end when they are told to. */
function open() {
  const player = { at: 'offer' as string | undefined };
  const ends: ((isEarned: boolean) => void)[] = [];
  const fails: (() => void)[] = [];
  const ad = vi.fn(
    () =>
      new Promise<boolean>((end, fail) => {
        ends.push(end);
        fails.push(fail);
      }),
  );
  const ads = new AdBreaks({ interstitial: async () => void (await ad()), rewarded: ad }, () => player.at);
  return { ad, ads, ends, fails, player };
}

/**
 * A timer fires only after the waiting promise callbacks have run, so the whole chain behind an ad
 * is done by then.
 */
const soon = (): Promise<void> => new Promise(done => setTimeout(done));

test.each([
  // how it went, where the player is by then, what he was given, what he is told
  ['watched', 'offer', 1, [[true]]],
  ['refused', 'offer', 0, [[false]]],
  ['failed', 'offer', 0, [[false]]],
  ['watched', 'title', 1, []],
  ['refused', 'title', 0, []],
])('an ad for a reward is %s, and its player is at the %s', async (way, place, given, told) => {
  const { ad, ads, ends, fails, player } = open();
  const [book, next] = [vi.fn(), vi.fn()];
  ads.offerReward(book, next);
  // Neither this nor afterAd starts an ad, because the card is still marked as left. Both are
  // dropped, not queued.
  ads.offerReward(book, next);
  ads.afterAd(next);
  expect(ad).toHaveBeenCalledOnce();
  player.at = place;
  if (way === 'failed') fails[0]?.();
  else ends[0]?.(way === 'watched');
  await soon();
  // The reward is booked even at the title, but next runs only if the player is still on the card.
  expect([book.mock.calls.length, next.mock.calls]).toEqual([given, told]);
});

test('who was refused a reward may ask again', async () => {
  const { ad, ads, ends } = open();
  const next = vi.fn();
  ads.offerReward(() => {}, next);
  ends[0]?.(false);
  await soon();
  ads.offerReward(() => {}, next);
  ends[1]?.(true);
  await soon();
  expect([ad.mock.calls.length, next.mock.calls]).toEqual([2, [[false], [true]]]);
});
