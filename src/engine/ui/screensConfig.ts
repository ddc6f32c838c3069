// The texts, colours and options of the engine's screens, as the game's `screens.json` sets them. Each text is a
// Portuguese source text that the screens translate when they draw it.
import gameScreens from '@game/screens.json';
import { isRecord } from '../base/records';
import { type CustomScreenDef, readScreensConfig, type ScreensConfig } from './screensRecord';

export type { ScreensConfig } from './screensRecord';

/** The live record: read at every use, never copied. */
export const screensConfig: ScreensConfig = readScreensConfig(gameScreens);

const listeners = new Set<() => void>();

/** The listener runs after every replacement, for as long as the page lives. */
export function onScreensConfigChange(listener: () => void): void {
  listeners.add(listener);
}

/** Takes an outside editor's configuration: each section that it holds replaces that section whole. */
export function applyScreensConfig(record: unknown): void {
  if (!isRecord(record)) return;
  const sections = Object.entries(readScreensConfig(record)).filter(([name]) => isRecord(record[name]));
  Object.assign(screensConfig, Object.fromEntries(sections));
  for (const listener of listeners) listener();
}

type ScreenSection = ScreensConfig[(typeof screenSections)[number]];
const screenSections = ['title', 'levels', 'controls', 'achievements', 'pause', 'gameover', 'complete'] as const;

const customPrefix = 'custom:';

/** The section that describes the screen of this name; a custom one is named `custom:<name>`. */
export function screenConfigFor(screen: string): ScreenSection | CustomScreenDef | undefined {
  if (screen.startsWith(customPrefix)) return screensConfig.custom[screen.slice(customPrefix.length)];
  const section = screenSections.find(name => name === screen);
  return section && screensConfig[section];
}
