// How a game module adds to the engine's settings, or puts a page of its own in their place.
import type { ProgressSummary } from '../base/progress';
import type { VolumeSettings } from '../base/sound';
import type { ScreensConfig } from './screensConfig';

/** What a module's settings page is given to work with. */
export interface SettingsPageHost {
  /** Where the settings were opened. */
  readonly from: 'title' | 'pause';
  /** Leaves the settings to there. */
  back(): void;
  resetProgress(): void;
  summary(): ProgressSummary & { readonly achievementsTotal: number };
  sound(id: string): void;
  /** A translated notice. */
  toast(text: string, color?: string): void;
  readonly texts: ScreensConfig['controls'];
  readonly volume: { get(): VolumeSettings; set(volume: Partial<VolumeSettings>): void };
  muted(): boolean;
  setMuted(on: boolean): void;
}

/** The menu directions pressed in a frame. */
export interface SettingsPageKeys {
  readonly up: boolean;
  readonly down: boolean;
  readonly left: boolean;
  readonly right: boolean;
  readonly ok: boolean;
  readonly back: boolean;
}

interface SettingsPageHook {
  /** Fills an element of the settings screen with the module's own controls. */
  render?: (element: HTMLElement) => void;
  /** Opens the module's page in place of the settings screen. */
  page?: (host: SettingsPageHost) => void;
  /** The module's page is open. */
  isOpen: () => boolean;
  /** Moves in the open page by pad; `button` is the pad's button. */
  nav?: (keys: SettingsPageKeys, button: string) => void;
}

/** A module that sets a member keeps it set until another module replaces it. */
export const settingsPageHook: SettingsPageHook = { isOpen: () => false };
