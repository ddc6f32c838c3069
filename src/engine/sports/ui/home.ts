// A sport's first screen: how one can play it, and the ways to the others.
import { htmlText } from '../../base/htmlText';
import { cupRecord, type MatchMode } from '../data/records';
import { type SportId, sportIds, sportsTable } from '../data/sportsTable';
import type { SportsHubGame } from '../hub/sportsHub';
import { buttonHtml, headHtml, sportTitle } from './parts';

/**
 * Ends a running match before it sets up the screen, and puts the mode back to quick, which also
 * undoes the `cup` that `showCup` sets. The teams are shown after that, so they go by the new
 * mode.
 */
export function showHome(game: SportsHubGame): void {
  const { cup, host, info, isSolo, sport } = game;
  game.leaveMatch();
  game.phase = 'setup';
  game.hud.classList.add('hidden');
  game.set.mode = 'quick';
  game.showTeams();
  const { beaten, titles } = cupRecord(sport, cup.rivals.length);
  // Already markup, as `modeHtml` puts its text in unescaped; the titles go through `htmlText`
  // there and are passed plain.
  const won = htmlText('{n} de {total} rivais vencidos', { n: beaten, total: cup.rivals.length });
  const others = sportIds.filter(id => id !== sport);
  const card = game.openOverlay(
    'sp-home',
    `<div class="kit-card">${headHtml(sportTitle(sport), htmlText(info.rules))}
    <div class="sp-modes">
      ${modeHtml('cup', '🏆', cup.name, `${won}${titles > 0 ? ` · 🏆×${titles}` : ''}`, 'primary')}
      ${modeHtml('quick', '⚡', 'Partida rápida', htmlText('Contra a máquina, do seu jeito'))}
      ${modeHtml('2p', '👥', '2 jogadores', htmlText('Um contra o outro (mesmo teclado ou 2 controles)'))}
      ${isSolo ? '' : modeHtml('coop', '🤝', 'Dupla com amigo', htmlText('2 jogadores no mesmo time contra a máquina'))}
    </div>
    <div class="sp-others">${others.map(otherHtml).join('')}</div>
    <div class="kit-row">${buttonHtml('hub', `🏅 ${htmlText('Esportes')}`)}
    ${buttonHtml('menu', `🏠 ${htmlText('Menu inicial')}`)}</div></div>`,
    () => game.showHome(),
  );
  // Gives back a handler, so `pick('quick')` in the table below opens nothing until its button is
  // pressed.
  const pick = (mode: MatchMode) => () => game.showPick(mode);
  // These names have to match the `data-a` that `otherHtml` writes, or the buttons would do
  // nothing.
  const ways = others.map(id => [`go-${id}`, () => host.goto(sportsTable[id].level)] as const);
  // Holds a way for `coop` even in a solo sport, where that button isn't drawn.
  game.bind(card, {
    ...Object.fromEntries(ways),
    cup: () => game.showCup(),
    quick: pick('quick'),
    '2p': pick('2p'),
    coop: pick('coop'),
    hub: () => host.goto('esportes'),
    menu: () => host.toMenu(),
  });
}

/** Where there is little room, only the sign shows. */
function otherHtml(id: SportId): string {
  const { icon, name } = sportsTable[id];
  return `<button type="button" class="small" data-a="go-${id}" title="${htmlText(name)}">${icon}
    <span>${htmlText(name)}</span></button>`;
}

/** The text is markup. */
function modeHtml(mode: string, icon: string, title: string, text: string, classes = ''): string {
  // The mode is the button's action name, so it must be a key of the table bound in `showHome`.
  // Without further classes the trim takes off the space left after `sp-mode`.
  return buttonHtml(
    mode,
    `<i>${icon}</i> <b>${htmlText(title)}</b><small>${text}</small>`,
    `sp-mode ${classes}`.trim(),
  );
}
