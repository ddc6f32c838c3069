// The platform bridge of the phone app: ads through the app shell's ad plugin. In a browser it plays on without ads.
import type { AdPauseControl, PlatformBridge } from './bridge';
import type { AdUnits } from './config';
import { inPhoneApp, phoneShell } from './shells';
import type { BridgeStorage } from './storage';

interface AdRequest {
  adId: string;
  isTesting: boolean;
}

interface BannerRequest extends AdRequest {
  adSize: 'ADAPTIVE_BANNER';
  position: 'BOTTOM_CENTER';
  margin: number;
}

interface ListenerHandle {
  remove(): unknown;
}

type AdListener = (info: { height?: number }) => void;

/** The calls of the shell's ad plugin that the game makes. */
export interface AdPlugin {
  initialize(options: { initializeForTesting: boolean }): Promise<unknown>;
  requestConsentInfo(): Promise<{ status: string; isConsentFormAvailable?: boolean }>;
  /** Completes when the form has closed. */
  showConsentForm(): Promise<unknown>;
  prepareInterstitial(request: AdRequest): Promise<unknown>;
  showInterstitial(): Promise<unknown>;
  prepareRewardVideoAd(request: AdRequest): Promise<unknown>;
  /** Completes when the reward was earned. */
  showRewardVideoAd(): Promise<unknown>;
  showBanner(request: BannerRequest): Promise<unknown>;
  removeBanner(): Promise<unknown>;
  addListener(event: AdEvent, listener: AdListener): ListenerHandle | Promise<ListenerHandle>;
}

const adEvents = {
  interstitialDismissed: 'interstitialAdDismissed',
  interstitialFailed: 'interstitialAdFailedToShow',
  rewardGranted: 'onRewardedVideoAdReward',
  rewardedDismissed: 'onRewardedVideoAdDismissed',
  rewardedFailed: 'onRewardedVideoAdFailedToShow',
  bannerSize: 'bannerAdSizeChanged',
  bannerFailed: 'bannerAdFailedToLoad',
} as const;

type AdEvent = (typeof adEvents)[keyof typeof adEvents];

/** The units that the ad network publishes for testing. */
const testUnits = {
  interstitial: 'ca-app-pub-3940256099942544/1033173712',
  rewarded: 'ca-app-pub-3940256099942544/5224354917',
  banner: 'ca-app-pub-3940256099942544/9214589741',
} as const;

const notStarted = '[admob] não iniciou — jogo segue sem anúncios';

const interstitialGapSeconds = 90;
const rewardedRetryMs = 30_000;
const bannerHideMs = 600;

/** Keeps the page's bottom controls above a banner of this height in pixels. */
export function setAdBottom(height: number): void {
  document.documentElement.style.setProperty('--ad-bottom', `${Math.max(0, Math.round(height))}px`);
  window.dispatchEvent(new Event('resize'));
}

/** `loadPlugin` gives the ad plugin, or nothing where there are no ads to be had. */
export function createAdMobBridge(
  storage: BridgeStorage,
  units: AdUnits | undefined,
  testing: boolean,
  loadPlugin: () => AdPlugin | undefined = shellAdPlugin,
): PlatformBridge {
  const request = (format: keyof typeof testUnits): AdRequest | undefined => {
    const unit = units?.[format];
    return unit ? { adId: testing ? testUnits[format] : unit, isTesting: testing } : undefined;
  };
  const requests = { interstitial: request('interstitial'), rewarded: request('rewarded'), banner: request('banner') };

  // There from the moment when the plugin has started and the player was asked for consent.
  let interstitial: ReturnType<typeof interstitialAds> | undefined;
  let rewarded: ReturnType<typeof rewardedAds> | undefined;
  let banner: ReturnType<typeof bannerAd> | undefined;
  let bannerWanted = false;

  async function init(): Promise<void> {
    if (!requests.interstitial && !requests.rewarded && !requests.banner) {
      return console.warn('[admob] sem blocos em android.admob no game.json: sem anúncios');
    }
    // Not to be awaited itself: the shell's plugin may take any name for one of its calls, `then` too.
    let plugin: AdPlugin | undefined;
    try {
      plugin = loadPlugin();
      if (!plugin) return giveUp();
      await plugin.initialize({ initializeForTesting: testing });
    } catch (error) {
      return giveUp(error);
    }
    await askConsent(plugin);
    if (requests.interstitial) interstitial = interstitialAds(plugin, requests.interstitial);
    if (requests.rewarded) rewarded = rewardedAds(plugin, requests.rewarded);
    if (requests.banner) banner = bannerAd(plugin, requests.banner);
    if (bannerWanted) banner?.want(true);
  }

  function giveUp(...cause: unknown[]): void {
    console.warn(notStarted, ...cause);
    bridge.rewarded = undefined;
  }

  const bridge: PlatformBridge = {
    name: 'admob',
    allowFullscreen: false,
    init,
    storage,
    // No portal stands around the app that would want to know these, or that could mute it.
    loading() {},
    gameplay() {},
    happytime() {},
    midgameAd: async control => interstitial?.play(control),
    onMute() {},
    rewarded: requests.rewarded && {
      ready: () => rewarded?.ready() ?? false,
      show: async control => rewarded?.play(control) ?? false,
    },
    banner:
      requests.banner &&
      (show => {
        bannerWanted = show;
        banner?.want(show);
      }),
  };
  return bridge;
}

/**
 * Only the phone app has the real plugin. A stand-in in a browser could open an ad that never reports its end, and the
 * game would wait for it for ever.
 */
function shellAdPlugin(): AdPlugin | undefined {
  if (!inPhoneApp()) return undefined;
  const plugin = phoneShell()?.Plugins?.AdMob;
  if (!plugin) throw new Error('the phone app has no ad plugin');
  return plugin as AdPlugin;
}

async function askConsent(plugin: AdPlugin): Promise<void> {
  try {
    const { status, isConsentFormAvailable } = await plugin.requestConsentInfo();
    if (isConsentFormAvailable && status === 'REQUIRED') await plugin.showConsentForm();
  } catch (error) {
    console.warn('[admob] consentimento', error);
  }
}

/** The ads between rounds. After a load that failed there are none for the rest of the run. */
function interstitialAds(plugin: AdPlugin, request: AdRequest) {
  let loaded = false;
  let lastEnd: number | undefined;

  async function load(): Promise<void> {
    try {
      await plugin.prepareInterstitial(request);
      loaded = true;
    } catch (error) {
      console.warn('[admob] sem anúncio agora', error);
    }
  }

  async function play(control: AdPauseControl): Promise<void> {
    const soon = lastEnd !== undefined && pageSeconds() - lastEnd < interstitialGapSeconds;
    if (!loaded || soon) return;
    loaded = false;
    await playAd(plugin, control, {
      show: () => plugin.showInterstitial(),
      endings: [adEvents.interstitialDismissed, adEvents.interstitialFailed],
    });
    lastEnd = pageSeconds();
    load();
  }

  load();
  return { play };
}

/** The ads that the player chooses to watch for a reward. */
function rewardedAds(plugin: AdPlugin, request: AdRequest) {
  let loaded = false;

  async function load(): Promise<void> {
    try {
      await plugin.prepareRewardVideoAd(request);
      loaded = true;
    } catch (error) {
      console.warn('[admob] sem premiado agora', error);
      setTimeout(load, rewardedRetryMs);
    }
  }

  /** Tells whether the reward was earned. */
  async function play(control: AdPauseControl): Promise<boolean> {
    if (!loaded) return false;
    loaded = false;
    let earned = false;
    const earn = (): void => {
      earned = true;
    };
    await playAd(plugin, control, {
      show: () => plugin.showRewardVideoAd().then(earn),
      endings: [adEvents.rewardedDismissed, adEvents.rewardedFailed],
      reward: { event: adEvents.rewardGranted, earn },
    });
    load();
    return earned;
  }

  load();
  return { play, ready: () => loaded };
}

interface FullScreenAd {
  show(): Promise<unknown>;
  /** Whichever comes first ends the ad. */
  endings: readonly AdEvent[];
  reward?: { event: AdEvent; earn(): void };
}

/** Shows an ad over the paused game, and completes once it has ended or failed. */
function playAd(plugin: AdPlugin, control: AdPauseControl, { show, endings, reward }: FullScreenAd): Promise<void> {
  return new Promise(resolve => {
    const handles: Promise<ListenerHandle>[] = [];
    let over = false;
    const finish = (): void => {
      if (over) return;
      over = true;
      for (const handle of handles) handle.then(listener => listener.remove()).catch(ignore);
      control.resume();
      resolve();
    };
    const follow = (event: AdEvent, listener: AdListener, failed: () => void): void => {
      const handle = listen(plugin, event, listener);
      handle.catch(failed);
      handles.push(handle);
    };
    // An ad whose end nobody would hear of counts as ended.
    for (const event of endings) follow(event, finish, finish);
    if (reward) follow(reward.event, reward.earn, ignore);
    control.pause();
    attempt(show).catch(finish);
  });
}

/** The banner at the bottom of the screen. */
function bannerAd(plugin: AdPlugin, request: AdRequest) {
  let wanted = false;
  let shown = false;
  let asking = false;
  let hideTimer: ReturnType<typeof setTimeout> | undefined;

  async function show(): Promise<void> {
    if (shown || asking) return;
    asking = true;
    try {
      await plugin.showBanner({ ...request, adSize: 'ADAPTIVE_BANNER', position: 'BOTTOM_CENTER', margin: 0 });
      shown = true;
    } catch (error) {
      warn(error);
    }
    asking = false;
    // The wish may have ended, and its delay too, while the plugin was still busy.
    if (!wanted && hideTimer === undefined) hide();
  }

  function hide(): void {
    hideTimer = undefined;
    if (wanted || !shown) return;
    attempt(() => plugin.removeBanner()).catch(warn);
    shown = false;
    setAdBottom(0);
  }

  /** A banner that is hidden and soon wanted again stays, so that it never flickers. */
  function want(on: boolean): void {
    wanted = on;
    clearTimeout(hideTimer);
    hideTimer = undefined;
    if (on) show();
    else hideTimer = setTimeout(hide, bannerHideMs);
  }

  const warn = (error: unknown): void => console.warn('[admob] banner', error);
  listen(plugin, adEvents.bannerSize, ({ height = 0 }) => setAdBottom(shown ? height : 0)).catch(warn);
  listen(plugin, adEvents.bannerFailed, () => setAdBottom(0)).catch(warn);
  return { want };
}

/** Makes a call of the plugin whose failure always comes as a rejection. */
async function attempt<T>(call: () => T | Promise<T>): Promise<T> {
  return call();
}

function listen(plugin: AdPlugin, event: AdEvent, listener: AdListener): Promise<ListenerHandle> {
  return attempt(() => plugin.addListener(event, listener));
}

function ignore(): void {}

function pageSeconds(): number {
  return performance.now() / 1000;
}
