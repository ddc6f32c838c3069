// What the game tells in passing: large words over the picture, and the page that goes black between two places.
import { escapeHtml } from '../../base/html';
import { translate } from '../../base/language';
import type { Quest, Zone } from '../data/design';
import { popup } from '../play/effects';
import { difficultyOf, type RpgGame } from '../play/game';
import type { RpgUnit } from '../play/unit';

/** In milliseconds: until the page is black, until a banner begins to fade, and until it is gone. */
const blackAfter = 350;
const bannerFades = 2200;
const bannerGone = 3000;

/** So long it stands at least when others wait. */
const bannerLeast = 1300;

const shouts = ['Levantem-se, meus gatinhos!', 'Miau-ha-ha-ha!', 'A fazenda nunca cai!'] as const;

export interface Banner {
  /** Both come translated. */
  readonly title: string;
  readonly sub?: string | undefined;
  readonly color?: string | undefined;
  /** Nobody misses it when something else is told: where the hero is, he sees. */
  readonly isPassing?: boolean;
}

export class Messages {
  private readonly black = document.createElement('div');
  /** The first one shows, or will as soon as nothing lies over its place. */
  private readonly banners: Banner[] = [];
  private el: HTMLElement | undefined;
  private shownAt = 0;
  private timer = 0;

  /** `covers` tells whether a window lies over an element. */
  constructor(
    private readonly page: HTMLElement,
    private readonly signal: AbortSignal,
    private readonly covers: (el: HTMLElement) => boolean,
  ) {
    this.black.className = 'rpg-fade';
    page.append(this.black);
    signal.addEventListener('abort', () => this.clear(), { once: true });
  }

  /** Large words, after those that must be read before them. */
  banner(banner: Banner): void {
    const { banners } = this;
    const isFirst = !banners[0] || banners[0].isPassing;
    if (banner.isPassing && !isFirst) return;
    if (isFirst) this.clear();
    banners.push(banner);
    this.look();
  }

  /** Windows have come or gone, or it is time for something else. */
  look(): void {
    clearTimeout(this.timer);
    const [banner] = this.banners;
    if (!banner) return;
    const isLast = this.banners.length === 1;
    const age = this.el ? performance.now() - this.shownAt : 0;
    const end = isLast ? bannerGone : bannerLeast;
    this.el ??= this.show(banner);
    const isCovered = this.covers(this.el);
    if (age >= end || (isCovered && age >= bannerLeast)) {
      this.hide();
      this.banners.shift();
      this.look();
    } else if (isCovered) this.hide();
    else {
      this.el.classList.toggle('out', isLast && age >= bannerFades);
      this.timer = window.setTimeout(() => this.look(), (isLast && age < bannerFades ? bannerFades : end) - age);
    }
  }

  clear(): void {
    clearTimeout(this.timer);
    this.banners.length = 0;
    this.hide();
  }

  fade(act: () => void): void {
    const { black, signal } = this;
    black.classList.add('on');
    setTimeout(() => {
      if (signal.aborted) return;
      black.classList.remove('on');
      act();
    }, blackAfter);
  }

  private show({ color = '', sub, title }: Banner): HTMLElement {
    const el = document.createElement('div');
    el.className = 'rpg-banner g-banner';
    el.innerHTML = `<b>${escapeHtml(title)}</b>${sub ? `<small>${escapeHtml(sub)}</small>` : ''}`;
    el.style.setProperty('--title', color);
    this.page.append(el);
    this.shownAt = performance.now();
    return el;
  }

  private hide(): void {
    this.el?.remove();
    this.el = undefined;
  }
}

/** How dangerous a region is to this hero. */
export function zoneDanger(game: RpgGame, { level, safe }: Zone): string {
  return safe ? translate('Lugar seguro') : translate('Nível {n}', { n: level + difficultyOf(game).lvl });
}

/** Every second kill is told, and the last but one. */
export function tellProgress({ host }: RpgGame, { goal: { n: count = 1 }, name }: Quest, n: number): void {
  if (n % 2 === 0 || n === count - 1) host.toast(`${translate(name)}: ${n}/${count}`, '#e8e2d4');
}

export function shout(game: RpgGame, { actor, x, z }: RpgUnit): void {
  const words = shouts[Math.floor(Math.random() * shouts.length)] ?? shouts[0];
  popup(game, x, 0.5 + actor.h + 0.6, z, translate(words), '#ff8a6a', true);
}
