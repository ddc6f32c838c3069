// The elements in which all screens are shown, from the lowest to the highest.
import type { GamePage } from '../../gamekit/layer';
import type { RpgGame } from '../play/game';
import { snd, type UiShell } from './shell';
import type { WindowFrames } from './windowFrames';

/**
 * Creates the layers, gives both side panels their frames and wires their closing. Everything
 * starts hidden, with no window open.
 */
export function buildShell(game: RpgGame, page: GamePage, frames: WindowFrames, refresh: () => void): UiShell {
  // Each element is appended as it is made, so the order of the calls in `shell` is the order on
  // the page, with the tip last.
  const add = (className: string): HTMLElement => {
    const el = document.createElement('div');
    el.className = `${className} hidden`;
    page.el.append(el);
    return el;
  };
  const shell: UiShell = {
    game,
    page,
    hud: add('rpg-hud'),
    leftEl: add('rpg-panel left g-card'),
    rightEl: add('rpg-panel right g-card'),
    screen: add('rpg-screen'),
    tip: add('rpg-tip'),
    left: undefined,
    invOpen: false,
    mapOpen: false,
    dialogNpc: undefined,
    shop: { stock: [], kind: 'shop', stockFor: '', sellArmed: '' },
    testEl: undefined,
    testOpen: true,
    writeScreen: undefined,
    writeLeft: undefined,
    refresh,
    panel: (el, title, body) => frames.fill(el, title, body),
    makeWindow: (el, id) => frames.make(el, id),
    placeWindow: el => frames.place(el),
  };
  frames.make(shell.leftEl, 'left');
  frames.make(shell.rightEl, 'right');
  // The person spoken to is forgotten together with the left window, so no dialogue outlives it.
  onClose(shell, shell.leftEl, () => {
    shell.left = shell.dialogNpc = undefined;
  });
  onClose(shell, shell.rightEl, () => {
    shell.invOpen = false;
  });
  return shell;
}

/** The button in the header closes the window; the one at its foot, under a thumb, all that are open. */
function onClose(shell: UiShell, el: HTMLElement, close: () => void): void {
  // Listening on the panel itself catches buttons that are put into it later.
  el.addEventListener('click', ({ target }) => {
    const button = target instanceof Element && target.closest<HTMLElement>('[data-a=close], [data-a=leave]');
    if (!button) return;
    snd(shell, 'ui_select');
    close();
    // `close` has cleared only this panel's own state. Leaving clears both sides, whichever panel
    // the button stood in.
    if (button.dataset.a === 'leave') {
      shell.left = shell.dialogNpc = undefined;
      shell.invOpen = false;
    }
    // Comes last, since the state must be settled before the screens are brought up to date.
    shell.refresh();
  });
}
