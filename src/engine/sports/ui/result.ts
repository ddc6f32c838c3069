// How a match ended, and the ways on.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { countsGoals } from '../data/sportsTable';
import type { SportsHubGame } from '../hub/sportsHub';
import { type Pair, place } from '../play/matchScore';
import { buttonHtml, facesHtml, saidHtml, sportTitle } from './parts';

/** `message` is what the player is told of his cup. */
export function showResult(game: SportsHubGame, side: number, message: string): void {
  const { host, info, rival, set, sides, sport, stats } = game;
  const winner = sides[place(side)];
  // Seen from the people who play: the match counts as won when the winning side has a human in
  // it.
  const hasWon = winner.humans.length > 0;
  const isDuel = set.mode === '2p';
  const isCup = set.mode === 'cup';
  // In a duel the winner is named, as somebody at the screen has won either way. Otherwise the
  // dots of "Derrota…" get a span of their own; `$&` puts back what was matched.
  const title = isDuel
    ? htmlText('{nome} venceu!', { nome: winner.name })
    : htmlText(hasWon ? 'Vitória!' : 'Derrota…').replace(/…+/, '<span>$&</span>');
  // The rival speaks of his own result, so after the player's victory he says his `lose` line, and
  // after a defeat his `win` line.
  const said = isCup && rival ? rivalHtml(game, hasWon ? rival.lose : rival.win) : '';
  const rally = info.rally
    ? `<div class="sp-best"><span>${htmlText('Maior troca de bola')}</span><b>${stats.best}</b></div>`
    : '';
  const go = isCup
    ? buttonHtml('next', `🏆 ${htmlText(hasWon ? 'Próximo rival' : 'Tentar de novo')}`, 'primary big')
    : `${buttonHtml('again', `🔁 ${htmlText('Revanche')}`, 'primary big')}${buttonHtml('pick', htmlText('Trocar atletas'))}`;
  // An empty `message` leaves its paragraph out. The callback opens the same result again from the
  // same side and message.
  const card = game.openOverlay(
    'sp-result',
    `<div class="kit-card"><header>${facesHtml(game, winner.chars, 72)}<h2${hasWon || isDuel ? ' class="win"' : ''}>${title}</h2></header>
    ${message && `<p class="sp-news">${escapeHtml(message)}</p>`}${said}${tableHtml(game)}${rally}
    <div class="kit-row sp-go">${go}</div>
    <div class="kit-row">${buttonHtml('home', sportTitle(sport))}${buttonHtml('menu', `🏠 ${htmlText('Menu inicial')}`)}</div></div>`,
    () => showResult(game, side, message),
  );
  game.bind(card, {
    // A next match or the way back to the cup goes through `afterAd`; the other buttons lead on
    // directly.
    next: () => game.afterAd(() => game.showCup()),
    again: () => game.afterAd(() => game.startMatch()),
    pick: () => game.showPick(set.mode),
    home: () => game.showHome(),
    menu: () => host.toMenu(),
  });
}

function rivalHtml(game: SportsHubGame, text: string): string {
  // The rival's team is the second side, so the faces beside his words come from `sides[1]`.
  return `<div class="sp-said">${facesHtml(game, game.sides[1].chars, 28)}${saidHtml(text)}</div>`;
}

function tableHtml({ info, score, sides, stats }: SportsHubGame): string {
  const [ours, theirs] = sides;
  const row = (label: string, [mine, other]: Readonly<Pair>, marks: boolean): string => {
    // Only the greater number of a pair is marked: 11 to 7 marks the 11, and equal numbers mark
    // neither.
    const cell = (value: number, isMore: boolean): string => `<td${marks && isMore ? ' class="w"' : ''}>${value}</td>`;
    return `<tr><th>${label}</th>${cell(mine, mine > other)}${cell(other, other > mine)}</tr>`;
  };
  // Where goals are counted, the row is called the score and not "Set 1".
  const isOne = countsGoals(info.scoring);
  const sets = score.setLog.map((pair, i) =>
    row(isOne ? htmlText('Placar') : htmlText('Set {n}', { n: i + 1 }), pair, true),
  );
  // A deed that nobody has done has no entry, and is shown as 0 to 0.
  const deeds = info.stats.map(([label, stat]) => row(htmlText(label), stats.c.get(stat) ?? [0, 0], false));
  return `<table class="sp-table"><tr><th></th><th>${escapeHtml(ours.name)}</th><th>${escapeHtml(theirs.name)}</th></tr>
    ${sets.join('')}${deeds.join('')}</table>`;
}
