// The keys that open the game's windows, and others that no action of the engine has. Those of actions are read once a
// frame, in `input.ts`.
import { isControlsKey } from '../../../base/controlKeys';
import type { RpgGame, UiWindow } from '../game';
import { useScroll } from '../loot/portals';
import { interactNear } from './interact';

const windowKeys: Readonly<Record<string, UiWindow>> = {
  KeyI: 'inv',
  KeyB: 'inv',
  KeyC: 'char',
  KeyH: 'skills',
  KeyL: 'quests',
  Tab: 'map',
};

const labelKeys = ['AltLeft', 'AltRight'];

export function listenToKeys(game: RpgGame): void {
  const { control, signal } = game;

  const press = (event: KeyboardEvent): void => {
    const { altKey, code, ctrlKey, metaKey, repeat } = event;
    const isPlaying = (game.phase === 'play' || game.phase === 'dead') && !control.isCovered;
    const isLabelKey = labelKeys.includes(code);
    // Some keyboards send the right Alt together with Ctrl.
    const isBrowsers = (ctrlKey || metaKey) && !isLabelKey;
    if (!isPlaying || isBrowsers || isControlsKey(event)) return;
    // With Alt, every letter is a way into the browser's menus.
    if (altKey || isLabelKey || code === 'Tab') event.preventDefault();
    if (repeat) return;
    const opened = Object.hasOwn(windowKeys, code) ? windowKeys[code] : undefined;
    if (opened) game.ui.toggle(opened);
    else if (isLabelKey) game.ui.showLabels = true;
    else if (code === 'KeyT') useScroll(game);
    else if (code === 'KeyF') interactNear(game);
    else if (code === 'Escape' && game.ui.closeTop()) {
      // The engine would open its pause screen by it.
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  };

  const hideLabels = (): void => {
    if (game.ui.showLabels) game.ui.showLabels = false;
  };

  window.addEventListener('keydown', press, { signal, capture: true });
  window.addEventListener('keyup', ({ code }) => labelKeys.includes(code) && hideLabels(), { signal });
  // What is let go in another window is never heard of here.
  window.addEventListener('blur', hideLabels, { signal });
  window.addEventListener('pointermove', ({ altKey }) => altKey || hideLabels(), { signal });
}
