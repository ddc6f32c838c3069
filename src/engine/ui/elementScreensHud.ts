// What the element screens tell of a run while it is played: counters, combo, effects, depth zone, tutorial, danger, and
// the notices that come and go. The run tells all of it in every frame; the page is written when something changed.
import { escapeHtml } from '../base/html';
import { translate } from '../base/language';
import './elementScreensHud.css';
import { layer } from './markup';
import type { AchievementCard } from './toasts';
import { iconHtml, uiText } from './uiText';

/** Something that is switched on for the player for a while. */
export interface ElementEffect {
  readonly icon: string;
  /** Source text. */
  readonly name: string;
  /** Seconds; 0 for one that lasts until it is used up. */
  readonly left: number;
}

/** Milliseconds. */
const toastTime = 3800;
const popTime = 950;

const gain: Keyframe[] = [
  { scale: 1.25, filter: 'drop-shadow(0 0 0.3em #7fff9a) brightness(1.2)' },
  { scale: 1, filter: 'drop-shadow(0 0 0 #7fff9a00) brightness(1)' },
];
const flash: Keyframe[] = [{ opacity: 0, scale: 1.3 }, { opacity: 1, offset: 0.4 }, { scale: 1 }];

export class ElementHud {
  /** The layer of all element screens. */
  readonly root = layer('');
  /** Drawn by the engine. It stands in the shown screen's `minimap` element, and nowhere when there is none. */
  readonly minimapCanvas = document.createElement('canvas');

  protected readonly toastEl = layer('toast');
  protected readonly dangerEl = layer('danger');
  private toastTimer: number | undefined;

  private readonly counters = { seconds: 99, score: 0, warn: false };
  private readonly combo = { count: 0, percent: 0 };
  private effects: readonly ElementEffect[] = [];
  private readonly zone = { name: '', multiplier: 1 };
  private tutorial = '';
  private danger = 0;

  constructor() {
    this.root.id = 'el-ui';
    this.minimapCanvas.width = this.minimapCanvas.height = 256;
  }

  /** Seconds left, rounded up, and points; a timer that warns pulses. */
  setHud(time: number, score: number, warn: boolean): void {
    const { counters } = this;
    const seconds = Math.ceil(time);
    if (seconds === counters.seconds && score === counters.score && warn === counters.warn) return;
    Object.assign(counters, { seconds, score, warn });
    this.drawCounters();
  }

  /** Lights in one chain, and the part of the time that is left to go on with it. */
  setCombo(count: number, fraction: number): void {
    const { combo } = this;
    const percent = Math.round(Math.min(1, Math.max(0, fraction)) * 100);
    if (percent !== combo.percent) {
      combo.percent = percent;
      this.root.style.setProperty('--combo', `${percent}%`);
    }
    if (count === combo.count) return;
    combo.count = count;
    this.drawCombo();
  }

  setEffects(list: readonly ElementEffect[]): void {
    const { effects } = this;
    const same = (effect: ElementEffect, place: number): boolean =>
      effect.name === effects[place]?.name && Math.ceil(effect.left) === effects[place].left;
    if (list.length === effects.length && list.every(same)) return;
    this.effects = list.map(({ icon, name, left }) => ({ icon, name, left: Math.ceil(left) }));
    this.drawEffects();
  }

  /** The depth zone, and how much a light counts in it; without a name there is none. */
  setZone(name: string, multiplier: number): void {
    const { zone } = this;
    if (name === zone.name && multiplier === zone.multiplier) return;
    Object.assign(zone, { name, multiplier });
    this.drawZone();
    for (const part of this.parts('zone')) part.animate(flash, 600);
  }

  /** A translated text; nothing hides the box. */
  setTutorial(text = ''): void {
    if (text === this.tutorial) return;
    this.tutorial = text;
    this.drawTutorial();
  }

  hasTutorialBox(): boolean {
    return this.tells('tutorialBox');
  }

  /** Whether some element tells of this, so that nobody else need say it. */
  tells(type: 'combo' | 'effects' | 'tutorialBox'): boolean {
    return this.parts(type).length > 0;
  }

  /** A gain that rises from a place, given in percent of the window, while the timers light up. */
  pop(text: string, x: number, y: number): void {
    const line = layer('pop');
    line.textContent = text;
    line.style.left = `${x}%`;
    line.style.top = `${y}%`;
    this.root.append(line);
    setTimeout(() => line.remove(), popTime);
    for (const part of this.parts('timer')) part.animate(gain, 450);
  }

  /** Reddens the edges of the window; from 1 on as much as can be. */
  setDanger(level: number): void {
    if (level === this.danger) return;
    this.danger = level;
    this.dangerEl.classList.toggle('on', level > 0);
    this.dangerEl.style.opacity = String(Math.min(1, level) * 0.95);
  }

  /** A newly unlocked achievement takes the place of the last one. */
  achievement({ name, description, icon }: AchievementCard & { readonly description?: string }): void {
    this.toastEl.innerHTML = `${iconHtml(icon)}<div><small>${uiText('Achievement unlocked')}</small>
      <b>${uiText(name)}</b>${description ? `<p>${uiText(description)}</p>` : ''}</div>`;
    this.toastEl.classList.add('on');
    clearTimeout(this.toastTimer);
    this.toastTimer = window.setTimeout(() => this.toastEl.classList.remove('on'), toastTime);
  }

  /** Writes everything again: the elements or the language are others. */
  protected drawHud(): void {
    this.drawCounters();
    this.drawCombo();
    this.drawEffects();
    this.drawZone();
    this.drawTutorial();
  }

  /** What the elements of one type hold for the game to fill. */
  protected parts(type: string): NodeListOf<HTMLElement> {
    return this.root.querySelectorAll(`[data-part="${type}"]`);
  }

  private drawCounters(): void {
    const { score, seconds, warn } = this.counters;
    for (const part of this.parts('timer')) {
      part.textContent = String(seconds);
      part.classList.toggle('warn', warn);
    }
    for (const part of this.parts('score')) part.textContent = String(score);
  }

  private drawCombo(): void {
    const { count } = this.combo;
    const text = escapeHtml(translate('COMBO ×{n}', { n: count }));
    for (const part of this.parts('combo')) {
      part.classList.toggle('on', count > 1);
      // What fades out keeps its last number.
      if (count > 1) part.innerHTML = `<b>${text}</b><i></i>`;
    }
  }

  private drawEffects(): void {
    const lines = this.effects.map(({ icon, name, left }) => {
      const rest = left > 0 ? ` <small>${left}s</small>` : '';
      return `<div>${escapeHtml(icon)} ${uiText(name)}${rest}</div>`;
    });
    for (const part of this.parts('effects')) part.innerHTML = lines.join('');
  }

  private drawZone(): void {
    const { name, multiplier } = this.zone;
    const text = escapeHtml(translate('Lights ×{n}', { n: multiplier }));
    for (const part of this.parts('zone')) part.innerHTML = name && `<b>${uiText(name)}</b><small>${text}</small>`;
  }

  private drawTutorial(): void {
    for (const part of this.parts('tutorialBox')) part.textContent = this.tutorial;
  }
}
