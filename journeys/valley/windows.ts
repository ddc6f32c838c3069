// The player in the game's windows: he presses what shows, and closes them again. Runs in the page.
import type { RpgGame } from '../../src/engine/rpg/play/game';
import type { Fingers } from './fingers';
import { attributeToRaise, goodToBuy, isForSale, skillToLearn } from './habits';

/**
 * Plays the game's windows by looking at the page, pressing one thing and looking again, so each
 * step depends on what the last one left showing. A conversation runs through the answers, goes
 * into trade at most once and ends in tidying, which wears better things, spends points and closes
 * the panels. The game's own hero object is read between presses to see whether they worked. The
 * loops that press until something is gone stop after a fixed number of rounds, so a button that
 * does nothing can't hold him for ever.
 */
const answers = '.rpg-panel.left .rpg-answers button';
const mostPresses = 40;

export class Windows {
  constructor(private readonly fingers: Fingers) {}

  /** A screen over the page leads on: the choice of a hero, a story, a fall. Tells whether there was one. */
  async leadOn(cls: string): Promise<boolean> {
    const { fingers } = this;
    if (!fingers.find('.rpg-screen')) return false;
    // Screens without a choice of hero match nothing here, and neither does a class that is
    // already on; then only the primary button is pressed.
    const isNew = fingers.find(`.rpg-create [data-class="${cls}"]:not(.on)`) !== undefined;
    if (isNew) await fingers.press(`.rpg-create [data-class="${cls}"]`);
    await this.choose('.rpg-screen .primary');
    return true;
  }

  /** By keys, where one of them means it. */
  private async choose(selector: string): Promise<boolean> {
    const { fingers } = this;
    const button = fingers.find(selector);
    // A button whose kbd reads 2 is chosen with the key Digit2. Without a kbd, or by touch, it is
    // pressed itself.
    const digit = button?.querySelector('kbd')?.textContent;
    if (fingers.way === 'touch' || !button) return fingers.press(selector);
    if (digit) await fingers.type(`Digit${digit}`);
    else return fingers.press(selector);
    return true;
  }

  async travel(to: string): Promise<void> {
    const { fingers } = this;
    // The first point whose text contains `to` wins, so `to` must be written as the panel shows
    // it. If there is none, the windows are closed.
    const point = [...document.querySelectorAll<HTMLElement>('.rpg-panel.left [data-point]')].find(({ textContent }) =>
      textContent?.includes(to),
    );
    if (!point) return this.close();
    await fingers.press(`.rpg-panel.left [data-point="${point.dataset.point}"]`);
    await fingers.pass(0.5);
  }

  /** Takes all that somebody offers, trades with him, and says goodbye. */
  async talk(game: RpgGame): Promise<void> {
    const { fingers } = this;
    let hasTraded = false;
    for (let n = 0; n < mostPresses && fingers.find(answers); n++) {
      const main = fingers.find(`${answers}.primary`);
      // Trading closes the panels, but should answers still show afterwards, the flag sends him on
      // to the last one instead of back into the shop.
      const service = hasTraded ? undefined : this.service();
      if (main) await this.choose(`${answers}.primary`);
      else if (service) {
        await fingers.press(`${answers}[data-answer="${service.dataset.answer}"]`);
        await this.trade(game);
        hasTraded = true;
      } else await this.choose(`${answers}:last-child`);
    }
    await this.tidy(game);
  }

  /** What a shopkeeper sells. */
  private service(): HTMLElement | undefined {
    return [...document.querySelectorAll<HTMLElement>(answers)].find(one => /🛒|⚒/.test(one.textContent ?? ''));
  }

  private async trade(game: RpgGame): Promise<void> {
    const { fingers } = this;
    const { hero } = game;
    if (!hero) return;
    // Left open on purpose: cell 3 completes it to [data-cell="bag 3"], and .better can follow the
    // bracket.
    const bag = '.rpg-panel.right [data-cell="bag';
    // Selling comes before buying, so that its gold can be spent below. What the page marks as
    // better is kept for tidying.
    for (const [cell, item] of hero.inv.entries()) {
      if (!item || !isForSale(item) || fingers.find(`${bag} ${cell}"].better`)) continue;
      // The second try happens only if the very same item still lies in the cell.
      for (let n = 0; n < 2 && hero.inv[cell] === item; n++) {
        await this.pressThing(`${bag} ${cell}"]`, 'Vender');
      }
    }
    for (let n = 0; n < mostPresses; n++) {
      const better = [...document.querySelectorAll<HTMLElement>('[data-cell^="stock"].better')].find(
        cell => !cell.querySelector('.price.bad'),
      );
      // Remembered before the press: if 120 gold are still 120 afterwards, nothing was bought and
      // the loop ends; at 90 he looks again.
      const { gold } = hero;
      if (better) await this.pressThing(`[data-cell="${better.dataset.cell}"]`);
      else {
        const good = goodToBuy(game, hero);
        if (!good || !fingers.find(`[data-good="${good}"]`)) break;
        await this.pressThing(`[data-good="${good}"]`);
      }
      if (hero.gold === gold) break;
    }
    await this.close();
  }

  /** A finger is first told what can be done with it. */
  private async pressThing(selector: string, deed?: string): Promise<void> {
    const { fingers } = this;
    if (!(await fingers.press(selector)) || fingers.way !== 'touch') return;
    const deeds = [...document.querySelectorAll<HTMLElement>('.rpg-tip.list .rpg-deeds button:not(.square)')];
    const place = deed ? deeds.findIndex(({ textContent }) => textContent === deed) : 0;
    // nth-child counts from 1, so a deed found at index 1 is nth-child(2). It also counts the
    // square buttons left out above, so those must stand behind the others.
    if (place >= 0) await fingers.press(`.rpg-tip.list .rpg-deeds button:nth-child(${place + 1})`);
    // What is bought by the handful asks again.
    await fingers.press('.rpg-tip.list .rpg-deeds .square');
  }

  /** Wears what is better, and spends his points. */
  async tidy(game: RpgGame): Promise<void> {
    const { hero } = game;
    if (!hero) return;
    if (this.hasBetter()) {
      await this.open('inv', 'KeyI', '.rpg-panel.right');
      const better = '.rpg-panel.right [data-cell^="bag"].better';
      for (let n = 0; n < mostPresses && this.fingers.find(better); n++) await this.pressThing(better);
    }
    if (hero.statPts > 0) {
      await this.open('char', 'KeyC', '.rpg-attributes');
      for (let n = 0; n < mostPresses && hero.statPts > 0; n++) {
        // Asked anew for each point, as the last one may have changed the answer.
        await this.fingers.press(`[data-up="${attributeToRaise(game, hero)}"]`);
      }
    }
    if (hero.skillPts > 0) {
      await this.open('skills', 'KeyH', '.rpg-skill');
      for (let n = 0; n < mostPresses && hero.skillPts > 0; n++) {
        await this.fingers.press(`[data-learn="${skillToLearn(game, hero)}"]`);
      }
    }
    await this.close();
  }

  /** The button of the bag says so. */
  hasBetter(): boolean {
    return (this.fingers.find('[data-opens="inv"] i')?.textContent ?? '') !== '';
  }

  private async open(name: string, key: string, sign: string): Promise<void> {
    const { fingers } = this;
    // A window whose sign already shows is left as it is, without another key or press.
    if (fingers.find(sign)) return;
    if (fingers.way === 'keys') await fingers.type(key);
    else await fingers.press(`[data-opens="${name}"]`);
  }

  async close(): Promise<void> {
    const { fingers } = this;
    // Several panels may need several rounds. He gives up after four, even if one still stands.
    for (let n = 0; n < 4 && fingers.find('.rpg-panel'); n++) {
      if (fingers.way === 'keys') await fingers.type('Escape');
      else await fingers.press('.rpg-panel :is([data-a="close"], [data-a="leave"])');
    }
  }
}
