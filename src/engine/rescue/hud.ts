// What stands over a running rescue: lives, babies, the row behind the hero, points and time.
import { formatTime } from '../base/common';
import { htmlText } from '../base/htmlText';
import type { Rescue } from './play/rescue';

export class RescueHud {
  private readonly panel = document.createElement('div');
  /** What shows, by which it is seen whether that has changed. */
  private key = '';

  constructor(
    private readonly rescue: Rescue,
    hud: HTMLElement,
    /** Addresses of pictures by their names. */
    private readonly urls: Readonly<Record<string, string>>,
  ) {
    this.panel.className = 'kit-counters';
    hud.append(this.panel);
  }

  /** `best` are the seconds of the fastest rescue here; 0 before there is one. */
  update(best: number): void {
    const { chain, holding, run, saved, time } = this.rescue;
    const key = [run.lives, saved, chain.length, run.score, Math.floor(time), holding?.kind].join();
    if (key === this.key) return;
    this.key = key;
    this.panel.innerHTML = this.html(best);
  }

  private html(best: number): string {
    const { babies, chain, holding, run, saved, time } = this.rescue;
    const row = chain.length > 0 ? `<span class="rc-chain g-count">${htmlText('fila')} ×${chain.length}</span>` : '';
    const held = holding
      ? `<span class="rc-held g-count">${this.icon(holding.kind === 'vaso' ? 'rc_vaso' : 'rc_xicara', '☕')}</span>`
      : '';
    const record = best > 0 ? `<small>${htmlText('Melhor')} ${formatTime(best)}</small>` : '';
    return `<div class="rc-left">
      <span class="rc-lives g-count">${this.icon('icone_rato', '🐭')}× ${Math.max(0, run.lives)}</span>
      <span class="rc-babies g-count">${this.icon('icone_filhote', '🐁')}${saved}/${babies.length}</span>${row}${held}</div>
      <div class="rc-right"><span class="rc-score g-count">${String(run.score).padStart(6, '0')}</span>
      <span class="rc-time g-count">⏱ ${formatTime(time)} ${record}</span></div>`;
  }

  private icon(key: string, emoji: string): string {
    const url = this.urls[key];
    return url ? `<img src="${url}" alt="">` : `<i>${emoji}</i>`;
  }
}
