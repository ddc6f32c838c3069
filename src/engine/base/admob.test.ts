/*
 * Drives the ad bridge with a fake plugin and a fake clock, and checks what the game, the page and
 * the plugin get to see. A test builds the plugin, mostly puts a bridge over it with bridgeOver,
 * awaits init and then plays the ad's part by reporting events under the plugin's names. The
 * promises of the bridge advance only when a test awaits, so settle stands between an action and
 * the check of its later effects. The spies for warnings, style and resizing are shared by the
 * tests and emptied before each one, since their calls are compared exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AdPlugin, createAdMobBridge } from './admob';
import type { PlatformBridge } from './bridge';
import type { AdUnits } from './config';
import { pageStorage } from './storage';

const units = { interstitial: 'our-interstitial', rewarded: 'our-rewarded', banner: 'our-banner' };
/**
 * Clearing the mocks empties the recorded calls but keeps this silent implementation, so one spy
 * serves the whole run.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
const setProperty = vi.fn();
const onResize = vi.fn();

beforeEach(() => {
  // Must come before a test creates its bridge, so that the timers set by the bridge run on the
  // fake clock.
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Only what the tests observe is stubbed: writes of --ad-bottom land in setProperty, and events
  // sent to the window in onResize.
  vi.stubGlobal('document', { documentElement: { style: { setProperty } } });
  vi.stubGlobal('window', { dispatchEvent: onResize });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** An ad plugin that does what it is asked and reports events when told to. */
function fakePlugin(overrides: Partial<AdPlugin> = {}) {
  const listeners = new Map<string, Set<(info: { height?: number }) => void>>();
  const done = () => vi.fn(async () => {});
  // Requests succeed at once, except showRewardVideoAd, whose promise never settles: the outcome
  // of a rewarded ad then has to come from reported events. Overrides are spread last and so
  // replace these defaults.
  const plugin = {
    initialize: vi.fn(async () => {}),
    requestConsentInfo: vi.fn(async () => ({ status: 'NOT_REQUIRED', isConsentFormAvailable: true })),
    showConsentForm: done(),
    prepareInterstitial: done(),
    showInterstitial: done(),
    prepareRewardVideoAd: done(),
    showRewardVideoAd: vi.fn(() => new Promise<void>(() => {})),
    showBanner: done(),
    removeBanner: done(),
    // The returned handle takes away just this listener, which lets listening() show whether the
    // bridge has cleaned up after an ad.
    addListener: (event, listener) => {
      const heard = listeners.get(event) ?? new Set();
      listeners.set(event, heard.add(listener));
      return { remove: () => heard.delete(listener) };
    },
    ...overrides,
  } satisfies AdPlugin;
  const report = async (event: string, info = {}): Promise<void> => {
    // Goes through a copy, because a listener may remove itself or its neighbours while it handles
    // the event; those registered at the start still hear it.
    for (const listener of [...(listeners.get(event) ?? [])]) listener(info);
    await settle();
  };
  const listening = (prefix: string): number =>
    [...listeners].reduce((sum, [event, heard]) => sum + (event.startsWith(prefix) ? heard.size : 0), 0);
  return { plugin, report, listening };
}

/**
 * Hands the plugin over directly. The two tests that leave out the fourth argument go through the
 * Capacitor global instead.
 */
function bridgeOver(plugin: AdPlugin, adUnits: AdUnits = units, testing = false): PlatformBridge {
  return createAdMobBridge(pageStorage, adUnits, testing, () => plugin);
}

/** Lets the answers that are under way arrive. */
async function settle(): Promise<void> {
  // Zero milliseconds let pending promise callbacks run without using up any of the 30-second or
  // 90-second waits.
  await vi.advanceTimersByTimeAsync(0);
}

function pauseControl() {
  return { pause: vi.fn(), resume: vi.fn() };
}

/**
 * Keeps only the text of each warning; tests that care about the error behind it read
 * warn.mock.calls.
 */
function warnings(): unknown[] {
  return warn.mock.calls.map(([text]) => text);
}

test('without units there are no ads, and nothing to ask for them', async () => {
  const loadPlugin = vi.fn();
  const bridge = createAdMobBridge(pageStorage, {}, false, loadPlugin);
  const control = pauseControl();
  await bridge.init();
  await bridge.midgameAd(control);
  expect(warnings()).toEqual(['[admob] sem blocos em android.admob no game.json: sem anúncios']);
  expect([bridge.rewarded, bridge.banner]).toEqual([undefined, undefined]);
  expect(loadPlugin).not.toHaveBeenCalled();
  expect(control.pause).not.toHaveBeenCalled();
});

test('in a browser the game goes on without ads, whatever calls itself an ad plugin there', async () => {
  const { plugin } = fakePlugin();
  vi.stubGlobal('Capacitor', { isNativePlatform: () => false, Plugins: { AdMob: plugin } });
  const bridge = createAdMobBridge(pageStorage, units, false);
  await bridge.init();
  expect(warn.mock.calls).toEqual([['[admob] não iniciou — jogo segue sem anúncios']]);
  expect(plugin.initialize).not.toHaveBeenCalled();
  expect(bridge.rewarded).toBeUndefined();
});

test('the phone app starts its own plugin, and names the cause when that fails', async () => {
  const cause = new Error('no play services');
  const { plugin } = fakePlugin({ initialize: async () => Promise.reject(cause) });
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: { AdMob: plugin } });
  await createAdMobBridge(pageStorage, units, false).init();
  expect(warn.mock.calls).toEqual([['[admob] não iniciou — jogo segue sem anúncios', cause]]);
});

test('testing takes the published units, and only for what is configured', async () => {
  const { plugin } = fakePlugin();
  // Only the interstitial has a unit here, so testing swaps its id but prepares no rewarded ad.
  await bridgeOver(plugin, { interstitial: 'ours' }, true).init();
  expect(plugin.initialize).toHaveBeenCalledWith({ initializeForTesting: true });
  expect(plugin.prepareInterstitial).toHaveBeenCalledWith({
    adId: 'ca-app-pub-3940256099942544/1033173712',
    isTesting: true,
  });
  expect(plugin.prepareRewardVideoAd).not.toHaveBeenCalled();
});

test('the player is asked for consent where it is required, before any ad loads', async () => {
  // Does nothing until the form is shown; then it becomes the resolver that closes the form.
  let closeForm = (): void => {};
  const { plugin } = fakePlugin({
    requestConsentInfo: async () => ({ status: 'REQUIRED', isConsentFormAvailable: true }),
    showConsentForm: () =>
      new Promise<void>(resolve => {
        closeForm = resolve;
      }),
  });
  const bridge = bridgeOver(plugin);
  // Wished for before init: the bridge has to remember it, as nothing asks again after the form
  // closes.
  bridge.banner?.(true);
  // Not awaited yet, since init can't end while the form is open.
  const started = bridge.init();
  await settle();
  expect(plugin.prepareInterstitial).not.toHaveBeenCalled();
  expect(plugin.showBanner).not.toHaveBeenCalled();
  closeForm();
  await started;
  expect(plugin.prepareInterstitial).toHaveBeenCalledWith({ adId: 'our-interstitial', isTesting: false });
  expect(plugin.showBanner).toHaveBeenCalledOnce();
});

test('a consent request that fails does not keep the ads away', async () => {
  const { plugin } = fakePlugin({ requestConsentInfo: async () => Promise.reject(new Error('offline')) });
  await bridgeOver(plugin).init();
  expect(warnings()).toEqual(['[admob] consentimento']);
  expect(plugin.prepareInterstitial).toHaveBeenCalledOnce();
});

test('an interstitial holds the game until it ends, and the next one comes 90 seconds later at the soonest', async () => {
  const { plugin, report, listening } = fakePlugin();
  const bridge = bridgeOver(plugin);
  await bridge.init();
  await settle();

  const control = pauseControl();
  const over = vi.fn();
  // Not awaited, because this promise ends only with the dismissal reported below. The second
  // request, made while the ad is up, returns at once and doesn't pause again.
  bridge.midgameAd(control).then(over);
  await bridge.midgameAd(control);
  expect(control.pause).toHaveBeenCalledOnce();
  expect(over).not.toHaveBeenCalled();
  await report('interstitialAdDismissed');
  expect(over).toHaveBeenCalledOnce();
  expect(control.resume).toHaveBeenCalledOnce();
  expect(listening('interstitial')).toBe(0);

  await vi.advanceTimersByTimeAsync(30_000);
  await bridge.midgameAd(control);
  expect(plugin.showInterstitial).toHaveBeenCalledOnce();
  // 30 + 65 makes 95 seconds since the first ad, past the gap of 90.
  await vi.advanceTimersByTimeAsync(65_000);
  // Nothing is awaited before the check, so showInterstitial must be called before midgameAd first
  // yields.
  bridge.midgameAd(control);
  expect(plugin.showInterstitial).toHaveBeenCalledTimes(2);
});

test('an interstitial that cannot show ends its break, once, and starts the gap', async () => {
  const { plugin, report } = fakePlugin({ showInterstitial: async () => Promise.reject(new Error('no activity')) });
  const bridge = bridgeOver(plugin);
  await bridge.init();
  await settle();
  const control = pauseControl();
  await bridge.midgameAd(control);
  // The rejected request has already ended the break; the late event must not resume the game a
  // second time. The next request comes with no time passed, so it falls into the gap.
  await report('interstitialAdFailedToShow');
  await bridge.midgameAd(control);
  expect(control.pause).toHaveBeenCalledOnce();
  expect(control.resume).toHaveBeenCalledOnce();
});

test('an interstitial that does not load is not asked for again; a rewarded ad is, every 30 seconds', async () => {
  const noAd = async () => Promise.reject(new Error('no fill'));
  const prepareInterstitial = vi.fn(noAd);
  const prepareRewardVideoAd = vi.fn<AdPlugin['prepareRewardVideoAd']>(noAd);
  const bridge = bridgeOver(fakePlugin({ prepareInterstitial, prepareRewardVideoAd }).plugin);
  await bridge.init();
  // Rewarded requests go out at 0 and 30 seconds, so two are counted at 59. The third, at 60, is
  // the one that finds an ad.
  await vi.advanceTimersByTimeAsync(59_000);
  expect(prepareInterstitial).toHaveBeenCalledTimes(1);
  expect(prepareRewardVideoAd).toHaveBeenCalledTimes(2);
  expect(warnings()).toEqual(['[admob] sem anúncio agora', '[admob] sem premiado agora', '[admob] sem premiado agora']);
  expect(bridge.rewarded?.ready()).toBe(false);
  prepareRewardVideoAd.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(1_000);
  expect(bridge.rewarded?.ready()).toBe(true);
});

test.each([
  ['watched to the end', ['onRewardedVideoAdReward', 'onRewardedVideoAdDismissed'], true],
  ['closed early', ['onRewardedVideoAdDismissed'], false],
  ['that fails to show', ['onRewardedVideoAdFailedToShow'], false],
])('a rewarded ad %s', async (_name, events, earned) => {
  const { plugin, report, listening } = fakePlugin();
  const { rewarded, init } = bridgeOver(plugin);
  await init();
  await settle();
  const control = pauseControl();
  const result = rewarded?.show(control);
  expect(rewarded?.ready()).toBe(false);
  // This second request gets a control of its own, so the counts below belong to the first one
  // alone.
  expect(await rewarded?.show(pauseControl())).toBe(false);
  for (const event of events) await report(event);
  expect(await result).toBe(earned);
  expect([control.pause.mock.calls.length, control.resume.mock.calls.length]).toEqual([1, 1]);
  expect(listening('onRewarded')).toBe(0);
  await settle();
  expect(rewarded?.ready()).toBe(true);
});

test('a rewarded ad whose request completes was earned', async () => {
  // No reward event is reported here: the completed request alone has to count as earned.
  const { plugin, report } = fakePlugin({ showRewardVideoAd: async () => ({ amount: 1 }) });
  const { rewarded, init } = bridgeOver(plugin);
  await init();
  await settle();
  const result = rewarded?.show(pauseControl());
  await report('onRewardedVideoAdDismissed');
  expect(await result).toBe(true);
});

test('the banner stays through a short absence, and the page makes room for it', async () => {
  const { plugin, report } = fakePlugin();
  const { banner, init } = bridgeOver(plugin);
  await init();
  // No banner is wanted yet, so the reported height must not make room on the page.
  await report('bannerAdSizeChanged', { height: 49.6 });
  expect(setProperty).toHaveBeenLastCalledWith('--ad-bottom', '0px');

  banner?.(true);
  await settle();
  expect(plugin.showBanner).toHaveBeenCalledWith({
    adId: 'our-banner',
    adSize: 'ADAPTIVE_BANNER',
    position: 'BOTTOM_CENTER',
    margin: 0,
    isTesting: false,
  });
  await report('bannerAdSizeChanged', { height: 49.6 });
  expect(setProperty).toHaveBeenLastCalledWith('--ad-bottom', '50px');
  expect(onResize).toHaveBeenCalledTimes(2);

  banner?.(false);
  // Coming back after 500 ms cancels the pending removal; the further second shows that it doesn't
  // happen late.
  await vi.advanceTimersByTimeAsync(500);
  banner?.(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(plugin.removeBanner).not.toHaveBeenCalled();

  banner?.(false);
  // 600 ms are enough for the removal, so the delay lies between these two waits.
  await vi.advanceTimersByTimeAsync(600);
  expect(plugin.removeBanner).toHaveBeenCalledOnce();
  expect(plugin.showBanner).toHaveBeenCalledOnce();
  expect(setProperty).toHaveBeenLastCalledWith('--ad-bottom', '0px');
});

test('a banner that comes up after it was sent away goes again', async () => {
  const slow = () => new Promise<void>(resolve => setTimeout(resolve, 2000));
  const { plugin } = fakePlugin({ showBanner: slow });
  const { banner, init } = bridgeOver(plugin);
  await init();
  banner?.(true);
  // Sent away while showBanner still has two seconds to go, so the removal has to reach a banner
  // that comes up late.
  banner?.(false);
  await vi.advanceTimersByTimeAsync(2000);
  expect(plugin.removeBanner).toHaveBeenCalledOnce();
});

test('a banner that fails to show is tried again with the next wish', async () => {
  const showBanner = vi.fn(async () => Promise.reject(new Error('no fill')));
  const { banner, init } = bridgeOver(fakePlugin({ showBanner }).plugin);
  await init();
  banner?.(true);
  await settle();
  banner?.(true);
  // Without a settle after the second wish, its rejection hasn't been heard yet: one warning
  // stands against two requests.
  expect(warnings()).toEqual(['[admob] banner']);
  expect(showBanner).toHaveBeenCalledTimes(2);
});
