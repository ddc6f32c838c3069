// For page tests of windows and screens: a hero on an empty field, and the page's parts without their frames and HUD.
// The test's file mocks `data/design` as `data/testDesign.ts` tells.
import { openPage } from '../../../gamekit/layer';
import { TestHost } from '../../../gamekit/testHost';
import type { RpgHero } from '../../data/heroes';
import { addHero, testGame } from '../../play/testGame';
import type { LeftWindow, UiShell } from '../shell';
import { renderChar } from './character';
import { renderInventory } from './inventory';
import { renderShop } from './shop';
import { renderSkills } from './skills';
import { renderStash } from './stash';
import { bindTips } from './tips';

/**
 * Builds a small shell in the page for tests, with a real game and hero but plain elements as
 * panels. `openTestShell` makes the host, the game, the page and the shell in this order, as each
 * needs the one before. A test changes the shell or presses what `find` gives, and `refresh` then
 * draws the left window from this table and the inventory after it. `close` takes the page and the
 * host away again.
 */
const drawn: Partial<Record<LeftWindow, (shell: UiShell) => void>> = {
  char: renderChar,
  skills: renderSkills,
  shop: renderShop,
  stash: renderStash,
};

export interface TestShell {
  readonly shell: UiShell;
  readonly host: TestHost;
  /**
   * The same object as the game's hero, so a test can change it and refresh to see the effect.
   */
  readonly hero: RpgHero;
  /** What can be pressed with these words on it, or by this selector. */
  find(what: string | RegExp): HTMLElement;
  close(): void;
}

export function openTestShell(fields: Partial<RpgHero> = {}): TestShell {
  const host = new TestHost();
  const game = testGame({ hooks: host.hooks });
  addHero(game, 15, 15, 'cavaleiro', fields);
  const page = openPage(host.hooks, 'rpg-ui', 'rpg-game');
  const add = (className: string): HTMLElement => {
    const el = document.createElement('div');
    // Each part starts hidden, as nothing is open yet; `panel` shows it when a window is written
    // into it.
    el.className = `${className} hidden`;
    page.el.append(el);
    return el;
  };
  const shell: UiShell = {
    game,
    page,
    hud: add('rpg-hud'),
    leftEl: add('rpg-panel left'),
    rightEl: add('rpg-panel right'),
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
    // The arrow function names `shell` before it is assigned, which works because it runs only
    // later. A left window that isn't in the table is left as it stands, and only no window at all
    // hides the panel.
    refresh: () => {
      if (shell.left) drawn[shell.left]?.(shell);
      else shell.leftEl.classList.add('hidden');
      renderInventory(shell);
    },
    panel: (el, title, body) => {
      el.classList.remove('hidden');
      // The body's class matters: `moveThrough` looks for `.rpg-body` to find where the focus
      // begins and what scrolls.
      el.innerHTML = `<header><h2>${title}</h2></header><div class="rpg-body">${body}</div>`;
    },
    makeWindow: () => {},
    placeWindow: () => {},
  };
  bindTips(shell);
  const { hero } = game;
  // This also tells the compiler that there is a hero, so that tests needn't ask.
  if (!hero) throw new Error('nobody plays');
  return {
    shell,
    host,
    hero,
    find: what => {
      // A string is taken as a selector for any element, while a pattern is tried on the text of
      // buttons only. The first match in the page's order wins, even in a hidden part, and none
      // throws, so a test fails at the search itself.
      const all = page.el.querySelectorAll<HTMLElement>(typeof what === 'string' ? what : 'button');
      const found = [...all].find(el => typeof what === 'string' || what.test(el.textContent));
      if (!found) throw new Error(`no ${what}`);
      return found;
    },
    close: () => {
      page.close();
      host.remove();
    },
  };
}
