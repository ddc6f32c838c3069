// How the player wants to play a role-playing game.
import { wantsStillness } from '../../base/common';
import { isRecord } from '../../base/records';
import { loadRpgStored, saveRpgStored } from './storage';

export interface RpgPrefs {
  /** Show the damage of each hit. */
  numbers: boolean;
  /** Bars of life over monsters. */
  bars: 'always' | 'hurt' | 'never';
  /** Gold is picked up by walking over it. */
  autoGold: boolean;
  shake: boolean;
  minimap: boolean;
  /** Names of what lies on the ground. */
  labels: 'all' | 'magic';
  /** What skills are aimed at: the pointer, or the nearest monster. */
  aim: 'mouse' | 'auto';
  tips: boolean;
  /** Whether an attack goes on by itself: never, until its target falls, or on to the next one. */
  auto: 'off' | 'target' | 'chain';
}

const prefsKey = 'rpg.prefs';

const usual: RpgPrefs = {
  numbers: true,
  bars: 'hurt',
  autoGold: true,
  /** Unless the device is asked for less motion. */
  shake: true,
  minimap: true,
  labels: 'all',
  aim: 'mouse',
  tips: true,
  auto: 'target',
};

let prefs: RpgPrefs | undefined;

/** Asked for in every frame, so read from storage only once. */
export function rpgPrefs(): Readonly<RpgPrefs> {
  return current();
}

export function setRpgPref<Key extends keyof RpgPrefs>(key: Key, value: RpgPrefs[Key]): void {
  current()[key] = value;
  saveRpgStored(prefsKey, current());
}

function current(): RpgPrefs {
  if (!prefs) {
    const stored = loadRpgStored<unknown>(prefsKey, null);
    const shake = typeof matchMedia === 'undefined' || !wantsStillness();
    prefs = { ...usual, shake, ...(isRecord(stored) ? stored : {}) };
  }
  return prefs;
}
