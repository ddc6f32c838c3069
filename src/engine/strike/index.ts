// A team shooter of animals with cheese: rounds with a bomb, or ten against ten, with bots.
import { addTexts } from '../base/language';
import { optionsOf } from '../level/values';
import type { GameRoom, ModuleFiles } from '../module';
import { type StrikeConfig, StrikeGame } from './game';
import { strikeMatchDefaults } from './play/match';
import { strikeTexts } from './texts';
import styles from './ui/styles.css?inline';

/**
 * Gives the engine its entry to the shooter: the styles, the addresses of pictures and sounds, and
 * a factory. The factory registers the texts, lays the component's options over the defaults and
 * hands the result with the host to a new game.
 */
export { styles };

export const files: ModuleFiles = {
  pictures: import.meta.glob('@game/assets/strike/*.png', { query: '?url', eager: true, import: 'default' }),
  sounds: import.meta.glob('@game/assets/strike/*.ogg', { query: '?url', eager: true, import: 'default' }),
};

/**
 * The match's own defaults are spread last, so they win wherever a name occurs twice.
 */
const defaults: StrikeConfig = {
  view: 'third',
  charHeight: 1.5,
  camDistance: 3,
  camFov: 70,
  isoDistance: 22,
  isoElevation: 58,
  isoFov: 40,
  ...strikeMatchDefaults,
};

export const createModule: GameRoom['createModule'] = (component, host) => {
  addTexts(strikeTexts);
  // A camFov of 0 becomes 70 in the next step, while 55 stays 55.
  const options = optionsOf(component, defaults);
  // 0 stands for the usual.
  const config = Object.fromEntries(
    Object.entries(defaults).map(([name, usual]) => [name, options[name as keyof StrikeConfig] || usual]),
  );
  return new StrikeGame({ ...defaults, ...config }, host);
};
