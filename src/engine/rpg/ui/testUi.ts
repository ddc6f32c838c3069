// For page tests of the screens: a hero on an empty field, and all that is shown of his game. The test's file mocks
// `data/design` as `data/testDesign.ts` tells.
import { TestHost } from '../../gamekit/testHost';
import type { RpgGame, RpgUi } from '../play/game';
import { addHero, type TestWorld, testGame } from '../play/testGame';
import type { RpgUnit } from '../play/unit';
import { openUi } from './openUi';

export interface TestUi {
  readonly host: TestHost;
  readonly game: RpgGame;
  readonly hero: RpgUnit;
  readonly ui: RpgUi;
  /** What the part of the page says; nothing for one that isn't there, or is hidden. */
  text(selector: string): string;
  find(selector: string): HTMLElement;
  close(): void;
}

/** The hero stands in the middle, and his HUD is open. */
export function openTestUi({ hooks = {}, ...world }: TestWorld = {}): TestUi {
  const host = new TestHost(hooks);
  const game = testGame({ ...world, hooks: host.hooks });
  const hero = addHero(game, 15, 15);
  const ui = openUi(game);
  ui.openHud();
  const find = (selector: string): HTMLElement => {
    const el = document.querySelector<HTMLElement>(selector);
    if (!el) throw new Error(`no ${selector}`);
    return el;
  };
  return {
    host,
    game,
    hero,
    ui,
    text: selector => {
      const el = document.querySelector<HTMLElement>(selector);
      return el?.checkVisibility() ? el.textContent.trim() : '';
    },
    find,
    close: () => {
      ui.dispose();
      host.remove();
    },
  };
}
