// A sport's cup: the ladder of rivals, and who plays against the next one.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import type { CupRival } from '../data/catalog';
import { cupRecord } from '../data/records';
import type { SportsHubGame } from '../hub/sportsHub';
import { buttonHtml, facesHtml, headHtml, saidHtml, starsHtml } from './parts';

/**
 * Looked up by team size less one: 1 gives the athlete, 2 the pair, 3 the team. Larger sizes fall
 * back to the team's name in `showCup`.
 */
const teamNames = ['Seu atleta', 'Sua dupla', 'Seu time'] as const;

export function showCup(game: SportsHubGame): void {
  const { cup, info, set, sport } = game;
  const size = info.cupSize;
  game.hud.classList.add('hidden');
  set.mode = 'cup';
  // Has to come before the teams are shown and the faces drawn, since both should see the mended
  // team.
  repairTeam(game, size);
  const { beaten } = cupRecord(sport, cup.rivals.length);
  // The count of beaten rivals is also the index of the next one. Past the end of the ladder this
  // is undefined, which the button's text allows for with `?.`.
  const next = cup.rivals[beaten];
  game.rival = next;
  game.rivalIdx = beaten;
  game.showTeams();
  const card = game.openOverlay(
    'sp-cup',
    `<div class="kit-card">${headHtml(`🏆 ${htmlText(cup.name)}`, cup.desc && htmlText(cup.desc))}
    <ol class="sp-ladder">${cup.rivals.map((rival, i) => rivalHtml(game, rival, i, beaten)).join('')}</ol>
    <div class="sp-own">${facesHtml(game, set.team1.slice(0, size), 40)}
      <span>${htmlText(teamNames[size - 1] ?? 'Seu time')}</span>${buttonHtml('pick', htmlText('Trocar'))}</div>
    <div class="kit-row sp-go">
      ${buttonHtml('play', `▶ ${htmlText('Jogar contra {nome}', { nome: translate(next?.name ?? '') })}`, 'primary big')}
      ${buttonHtml('back', `← ${htmlText('Voltar')}`)}</div></div>`,
    () => game.showCup(),
  );
  // A long ladder may hide the next rival; `nearest` scrolls no further than needed.
  card.querySelector('.next')?.scrollIntoView({ block: 'nearest' });
  game.bind(card, {
    pick: () => game.showPick('cup'),
    play: () => game.startCup(),
    back: () => game.showHome(),
  });
}

/** Everybody in the team has to be free, and to be there once. */
function repairTeam(game: SportsHubGame, size: number): void {
  // Changes `team1` in place, slot by slot, and leaves slots from `size` on alone. With a and b
  // free, a team of a, a becomes a, b: the second a is already in `before`. If too few are free,
  // the first free one is used twice; if nobody is, the old id stays.
  const free = game.freeChars();
  const { team1 } = game.set;
  for (let slot = 0; slot < size; slot++) {
    const before = team1.slice(0, slot);
    const id = team1[slot] ?? '';
    if (free.includes(id) && !before.includes(id)) continue;
    team1[slot] = free.find(other => !before.includes(other)) ?? free[0] ?? id;
  }
}

function rivalHtml(game: SportsHubGame, rival: CupRival, i: number, beaten: number): string {
  // With 2 beaten, indexes 0 and 1 are done, 2 is next and the rest are locked. `showCup` finds
  // the row to scroll to by the class `next`.
  const state = i < beaten ? 'done' : i === beaten ? 'next' : 'lock';
  const faces = facesHtml(game, rival.chars.slice(0, game.info.cupSize), 40);
  const line = { done: `✓ ${htmlText('Vencido')}`, next: saidHtml(rival.intro), lock: '🔒' }[state];
  return `<li class="sp-rival ${state}"><i>${i + 1}</i>${faces}<b>${htmlText(rival.name)}</b>
    <small>${line}</small>${starsHtml(rival)}</li>`;
}
