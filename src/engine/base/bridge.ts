// The seam between the game and whatever hosts it: storage, the platform's signals and its ads.
import { createAdMobBridge } from './admob';
import { gameConfig } from './config';
import { type BridgeStorage, localBridgeStorage } from './storage';

/** Handed in with an ad request: the caller stands still between `pause` and `resume`, which come once each. */
export interface AdPauseControl {
  pause(): void;
  resume(): void;
}

export type PlatformKind = 'admob' | 'crazygames' | 'y8' | 'gamepix' | 'adsense';

export interface PlatformBridge {
  readonly name: PlatformKind;
  /** The start-up may ask for full screen on the first touch. */
  readonly allowFullscreen: boolean;
  /** Starts the host's side; completes when the game may go on, and never fails. */
  init(): Promise<void>;
  readonly storage: BridgeStorage;
  loading(on: boolean): void;
  gameplay(on: boolean): void;
  /** A happy moment: a level or a match was won. */
  happytime(): void;
  /** A break for an interstitial ad; completes when play may go on. */
  midgameAd(control: AdPauseControl): Promise<void>;
  /** Registers the listener for a mute of the whole platform. */
  onMute(listener: (muted: boolean) => void): void;
  /** Present where there can be rewarded ads; settled once `init` is done. `show` tells whether the reward was earned. */
  rewarded?: {
    ready(): boolean;
    show(control: AdPauseControl): Promise<boolean>;
  };
  /** Present where a bottom banner is set up. */
  banner?(show: boolean): void;
  /** The platform's locale. */
  lang?(): string;
  /** The language to use when nothing else decides. */
  readonly fallbackLang?: string;
}

export const platformBridge: PlatformBridge = createAdMobBridge(localBridgeStorage(), gameConfig.android?.admob, false);
