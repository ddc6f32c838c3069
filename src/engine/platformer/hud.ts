// What stands over a running course: hearts, lives, coins, cheeses and the time, and what a sign says.
import { formatTime } from '../base/common';
import { translate } from '../base/language';
import { farmUiIcons } from '../base/uiIcons';
import type { Land } from './play/land';

const coinIcon = farmUiIcons.get('i_coin') ?? '';

/**
 * The panel of counters and the sign's bubble are kept apart: `update` rebuilds the panel's markup
 * only when its key changes, while `tell` compares the sign's text by itself.
 */
export class LandHud {
  private readonly bubble = document.createElement('div');
  private readonly panel = document.createElement('div');
  /** What shows, by which it is seen whether that has changed. */
  private key = '';
  private shown: string | undefined;

  constructor(
    private readonly land: Land,
    hud: HTMLElement,
    /** An image of the hero's face, if there is one. */
    private readonly face: string | undefined,
  ) {
    this.bubble.className = 'p3-bubble g-plate';
    this.panel.className = 'kit-counters';
    hud.append(this.panel, this.bubble);
  }

  update(): void {
    const { config, course, hero, run, time } = this.land;
    // With a limit the rest is rounded up, so 0 shows only once the time is up: 100 less 40.2
    // gives 60. Without one, the elapsed time is rounded down to 40.
    const seconds = config.timeLimit > 0 ? Math.max(0, Math.ceil(config.timeLimit - time)) : Math.floor(time);
    const cheeses = course.cheeses.map(({ old, taken }) => (taken ? 'on' : old ? 'old' : '')).join();
    // Whatever changes in `html` has to be in this key, or the panel keeps showing the old value.
    const key = [hero.hearts, run.lives, run.coins, cheeses, seconds].join();
    if (key !== this.key) {
      this.key = key;
      this.panel.innerHTML = this.html(seconds);
    }
    this.tell();
  }

  private html(seconds: number): string {
    const { config, course, hero, run } = this.land;
    // One heart for each that the course allows; with 3 allowed and 2 left, the third is `off`.
    const hearts = Array.from({ length: config.hearts }, (_, i) => {
      return `<i class="p3-heart${i < hero.hearts ? '' : ' off'}">❤️</i>`;
    });
    const cheeses = course.cheeses.map(({ old, taken }) => {
      return `<i class="p3-ch${taken ? ' on' : old ? ' old' : ''}">🧀</i>`;
    });
    // Without a limit `seconds` counts up from 0, so the limit is asked first, or each course
    // would open with a warning.
    const isLate = config.timeLimit > 0 && seconds < 30;
    const rat = this.face ? `<img class="p3-rat" src="${this.face}" alt="">` : '<i class="p3-rat">🐭</i>';
    return `<div class="p3-left"><span class="p3-hearts">${hearts.join('')}</span>
      <span class="g-count">${rat}× ${Math.max(0, run.lives)}</span>
      <span class="g-count"><img class="p3-coin" src="${coinIcon}" alt="">× ${run.coins}</span></div>
      <div class="p3-right"><span class="p3-cheeses">${cheeses.join('')}</span>
      <span class="p3-time g-count${isLate ? ' warn low' : ''}">⏱ ${formatTime(seconds)}</span></div>`;
  }

  /** The sign that the hero stands before. */
  private tell(): void {
    const { course, hero } = this.land;
    const { at } = hero.body;
    // Where two signs are in reach, the first in the course's order speaks.
    const sign = course.signs.find(({ pos }) => {
      return Math.abs(pos.x - at.x) < 1.3 && Math.abs(pos.z - at.z) < 1.3 && Math.abs(pos.y - at.y) < 1.5;
    });
    // Texts are compared, not signs, so the page is touched only when the words change; with no
    // sign near, both are undefined.
    if (sign?.text === this.shown) return;
    this.shown = sign?.text;
    this.bubble.textContent = sign ? translate(sign.text) : '';
    this.bubble.classList.toggle('on', sign !== undefined);
  }
}
