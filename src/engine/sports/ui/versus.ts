// How a match opens: both sides face to face, and then it is counted down.
import { escapeHtml } from '../../base/html';
import { translate } from '../../base/language';
import type { SportSide, SportsHubGame } from '../hub/sportsHub';
import { facesHtml } from './parts';

/** Seconds that the sides show, and from one digit to the next. */
const cardTime = 1.6;
const beat = 0.5;

export function showVersus(game: SportsHubGame): void {
  const { host, sides } = game;
  const card = document.createElement('div');
  const side = ({ chars, name }: SportSide): string => {
    return `<div class="sp-vs-side">${facesHtml(game, chars, 64)}<b>${escapeHtml(name)}</b></div>`;
  };
  card.className = 'sp-vs';
  card.innerHTML = `${side(sides[0])}<i>VS</i>${side(sides[1])}`;
  host.uiEl.append(card);
  game.snd('sp_whistle', 'checkpoint');
  game.afterPlay(cardTime, () => {
    card.remove();
    countDown(game, 3);
  });
}

function countDown(game: SportsHubGame, n: number): void {
  game.banner(n === 0 ? translate('Já!') : String(n)).classList.add('sp-digit');
  if (n === 0) {
    game.snd('sp_vgo', 'checkpoint');
    return;
  }
  game.snd(`sp_v${n}`, 'ui_move');
  game.afterPlay(beat, () => countDown(game, n - 1));
}
