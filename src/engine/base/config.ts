// Which game this build is: its configuration record, and the storage keys that belong to it.
import gameRecord from '@game/game.json';

/** The ad network's ids. A unit that is not named never shows. */
export interface AdUnits {
  appId?: string;
  interstitial?: string;
  rewarded?: string;
  banner?: string;
}

/** The game's `game.json`. */
export interface GameConfig {
  /** Prefix of every storage key of the game. */
  id: string;
  name: string;
  description: string;
  version?: string;
  /** One emoji. */
  icon: string;
  /** The game is played upright. */
  portrait: boolean;
  portals?: { y8?: { appId: string; gameId: string; rewarded: boolean } };
  desktop?: { mini: boolean; loginUrl: string };
  site?: { adsenseClient: string };
  /** The studio's own site, without a slash at the end. Its other titles are shown there, and the game can be installed. */
  studioUrl?: string;
  privacyUrl?: string;
  termsUrl?: string;
  android?: { color: string; package: string; admob?: AdUnits };
  /** The backend's web settings. */
  firebase?: {
    apiKey: string;
    authDomain: string;
    projectId: string;
    storageBucket: string;
    messagingSenderId: string;
    appId: string;
    measurementId: string;
  };
  /** False: the language choice skips the platform's and the browser's language. */
  autoLang?: boolean;
  /** False: no studio splash at start. */
  studioSplash?: boolean;
  /** The player may change the graphics mode. */
  graphicsToggle?: boolean;
  graphics?: 'real' | 'cartoon' | 'pixel';
}

export const gameConfig = {} as GameConfig;

/** Fills `gameConfig` the first time; later calls change nothing. */
export function initGameConfig(): void {
  if (!gameConfig.id) Object.assign(gameConfig, gameRecord);
}

initGameConfig();

/** The key under which this game stores a value, so that games on one origin never meet. */
export function storageKey(key: string): string {
  return `${gameConfig.id}.${key}`;
}
