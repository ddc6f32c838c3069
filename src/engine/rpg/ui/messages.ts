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

const shouts = ['Levantem-se, meus gatinhos!', 'Miau-ha-ha-ha!', 'A fazenda nunca cai!'] as const;

export class Messages {
  private readonly black = document.createElement('div');

  constructor(
    private readonly page: HTMLElement,
    private readonly signal: AbortSignal,
  ) {
    this.black.className = 'rpg-fade';
    page.append(this.black);
  }

  /** Large words, in the place of those before. They come translated. */
  banner(title: string, sub = '', color = ''): void {
    this.clear();
    const el = document.createElement('div');
    el.className = 'rpg-banner g-banner';
    el.innerHTML = `<b>${escapeHtml(title)}</b>${sub && `<small>${escapeHtml(sub)}</small>`}`;
    el.style.setProperty('--title', color);
    this.page.append(el);
    setTimeout(() => el.classList.add('out'), bannerFades);
    setTimeout(() => el.remove(), bannerGone);
  }

  clear(): void {
    for (const old of this.page.querySelectorAll('.rpg-banner')) old.remove();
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
