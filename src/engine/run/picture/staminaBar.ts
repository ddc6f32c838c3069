// The bar that shows while the player's breath for running is not full.
import { layer } from '../../ui/markup';
import type { Engine } from '../engine';
import { isoFree } from '../play/controllers';
import './staminaBar.css';

/**
 * From here on the percentage rounds to 100, so a bar that shows reads 99 at most: 0.994 gives 99.
 */
const full = 0.995;
const low = 0.3;

export class StaminaBar {
  private el: HTMLElement | undefined;
  /**
   * The percentage last written to `--left`; it starts at -1 so that even a first 0 is written.
   */
  private percent = -1;

  update(engine: Engine): void {
    const free = engine.state === 'playing' ? isoFree(engine) : undefined;
    const shown = free !== undefined && free.stamina < full;
    this.el?.classList.toggle('hidden', !shown);
    if (!free || !shown) return;
    // Built at the first shortage of breath, so a game without the free controller adds no bar to
    // the page.
    this.el ??= addBar(engine.ui.el);
    this.el.classList.toggle('tired', free.tired);
    this.el.classList.toggle('low', free.stamina < low);
    const percent = Math.round(100 * free.stamina);
    if (percent === this.percent) return;
    this.percent = percent;
    this.el.style.setProperty('--left', String(percent));
  }
}

function addBar(parent: HTMLElement): HTMLElement {
  const bar = layer('stamina');
  bar.innerHTML = '<i></i>';
  parent.append(bar);
  return bar;
}
