// The page of all sports.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { sportsCatalog } from '../data/catalog';
import { cupRecord, sportsStats } from '../data/records';
import { type SportId, sportHubIcons, sportIds, sportsTable } from '../data/sportsTable';
import type { SportsHubGame } from '../hub/sportsHub';
import { sportsPictureUrls } from '../looks/pictures';
import { buttonHtml, headHtml, sportTitle } from './parts';

const welcome = 'Escolha um esporte. Cada um tem a sua Copa do Queijo, partida rápida e 2 jogadores.';

/**
 * Draws one card for each sport and binds each to the level of that sport. It hands itself over as
 * the way to draw the page again, so progress is read afresh each time.
 */
export function showHub(game: SportsHubGame): void {
  const { host } = game;
  game.phase = 'setup';
  game.hud.classList.add('hidden');
  const card = game.openOverlay(
    'sp-hub',
    `<div class="kit-card">${headHtml(htmlText('Esportes'), htmlText(welcome))}
    <div class="sp-hubcards">${sportIds.map(cardHtml).join('')}</div>
    <div class="kit-row">${buttonHtml('menu', `🏠 ${htmlText('Menu inicial')}`)}</div></div>`,
    () => showHub(game),
  );
  // The same `go-` names as in `cardHtml`; both run over `sportIds`, so no card is left without a
  // way.
  const ways = sportIds.map(sport => [`go-${sport}`, () => host.goto(sportsTable[sport].level)] as const);
  game.bind(card, { ...Object.fromEntries(ways), menu: () => host.toMenu() });
}

function cardHtml(sport: SportId): string {
  // Pictures are found by the sport's hub icon. Where there is none, the sport's own sign stands
  // in, so the card is never without a face.
  const url = sportsPictureUrls[sportHubIcons[sport]];
  const picture = url
    ? `<img src="${escapeHtml(url)}" alt="">`
    : `<span class="sp-hubicon">${sportsTable[sport].icon}</span>`;
  const face = `${picture}<b>${sportTitle(sport)}</b><small>${progressHtml(sport)}</small>`;
  return buttonHtml(`go-${sport}`, face, 'sp-hubcard');
}

/** How far the player is in its cup, and how his matches ended. */
function progressHtml(sport: SportId): string {
  // The ladder's length is both the total shown and what `cupRecord` needs to read the record.
  const rivals = sportsCatalog.cups[sport].rivals.length;
  const { beaten, titles } = cupRecord(sport, rivals);
  const { losses, played, wins } = sportsStats()[sport];
  // Parts that would say nothing are left out: 2 of 8 beaten, 1 title, 3 wins and 1 loss give `🏆
  // 2/8 · ×1 · 3✓ 1✗`, while a sport never played shows just `🏆 0/8`.
  const parts = [`🏆 ${beaten}/${rivals}`];
  if (titles > 0) parts.push(`×${titles}`);
  if (played > 0) parts.push(`${wins}✓ ${losses}✗`);
  return parts.join(' · ');
}
