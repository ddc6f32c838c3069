// Nine sports on one ground: what the engine asks of them.
import type { FileTable } from '../base/assetTable';
import { addTexts } from '../base/language';
import { loadModels } from '../base/models';
import { optionsOf } from '../level/values';
import type { GameRoom, ModuleFiles } from '../module';
import { designTexts } from './data/designTexts';
import { restartKind, type SportsConfig, SportsHubGame } from './hub/sportsHub';
import { sportsPictureFiles } from './looks/pictures';
import { sportsTexts } from './texts';
import styles from './ui/styles.css?inline';

export { queueRestart } from '../gamekit/restart';
export { installSettings } from './settings/sportsSettings';
export { styles };

/**
 * Vite resolves the glob at build time into a table from path to URL, so an ogg added to the
 * folder is included without a change here.
 */
export const files: ModuleFiles = {
  pictures: sportsPictureFiles,
  sounds: import.meta.glob('@game/assets/sports/*.ogg', { query: '?url', eager: true, import: 'default' }),
};

/**
 * With `inline`, a model's URL holds its data itself, so loading it fetches no separate file.
 */
const sceneryFiles: FileTable = import.meta.glob('@game/assets/sports/models/*.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

/** The levels name these models themselves, so they go to those of the build. */
export function loadScenery(): Promise<void> {
  return loadModels(sceneryFiles);
}

/**
 * Typed as the whole config: an option that becomes required there won't compile until it has a
 * value here.
 */
const defaults: SportsConfig = {
  sport: 'volley',
  courtX: 0,
  courtZ: 0,
  groundY: 0.5,
  athleteHeight: 1.6,
  elevation: 30,
  idleSpin: 0.06,
  ambience: 'amb_praia',
  ambienceVolume: 0.35,
};

export const moduleKind = (): string => restartKind;

export const createModule: GameRoom['createModule'] = (component, host) => {
  // Texts go in before the game is built, so its constructor can already look them up. This runs
  // again for each game created.
  for (const texts of [sportsTexts, designTexts]) addTexts(texts);
  return new SportsHubGame(optionsOf(component, defaults), host);
};
