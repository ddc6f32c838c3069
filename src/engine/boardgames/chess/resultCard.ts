// The card after a match.

import { escapeHtml } from '../../base/html';
import { isTeam, tellSides, versusHtml } from '../../boardkit/parts';
import { formatDuration } from '../../boardkit/times';
import { cardWays, waysHtml } from './cardWays';
import type { ChessMatch } from './chessMatch';
import { sideFace } from './figures';
import { type ChessMatchRecord, chessModeLabel, matchWinnerName } from './matchLog';
import { showSetup } from './setupCard';
import { type ChessText, chessHtml } from './texts';

/** `place` is the one among the fastest wins, from 1 to 10, or 0. */
export function showResult(match: ChessMatch, winner: number, reason: ChessText, place: number): void {
  // The record is made before the card opens, and `resultHtml` takes winner, names, time and moves
  // from it alone. `place` is no part of it, so it travels beside it.
  const html = resultHtml(match, match.recordOf(winner, reason), place);
  // Opening the card anew goes through the whole function with the same `place`, so the texts are
  // looked up again and the line about the rank stays.
  const card = match.openOverlay('board-result', html, () => showResult(match, winner, reason, place));
  // The names `rematch` and `new` answer to the `data-a` values in `resultHtml`; change both
  // together. Coming back by way of `cardWays` passes 0, which leaves out the line about the rank.
  match.bind(card, {
    ...cardWays(match, () => showResult(match, winner, reason, 0)),
    rematch: () =>
      match.afterAd(() => {
        // The swap comes before `startMatch`, so that the new match begins with the sides already
        // changed.
        swapSides(match);
        match.startMatch();
        tellSides(match);
      }),
    new: () => match.afterAd(() => showSetup(match)),
  });
}

/** For the next match only. */
function swapSides({ set }: ChessMatch): void {
  // Against the computer 1 becomes −1 and the reverse, while 0 stays zero and the side is drawn
  // again. Between two people the names change places.
  if (set.mode === 'ai') set.team = -set.team;
  else [set.nameLight, set.nameDark] = [set.nameDark, set.nameLight];
}

function resultHtml(match: ChessMatch, record: ChessMatchRecord, place: number): string {
  const { dark, light, mode, moves, reason, time, winner } = record;
  // A draw keeps both sides, light first; a winner of −1 leaves only the dark king.
  const kings = [1, -1].filter(side => winner === 0 || winner === side);
  const nome = matchWinnerName(record);
  // `nome` goes in unescaped, because `chessHtml` escapes the finished sentence. A team takes the
  // plural "venceram", anybody else "venceu".
  const title = winner === 0 ? chessHtml('drawTitle') : chessHtml(isTeam(nome) ? 'teamWins' : 'wins', { nome });
  const rank = place === 1 ? `🏆 ${chessHtml('newRecord')}` : chessHtml('rankPos', { n: place });
  return `<div class="kit-card">
    <div class="board-kings">${kings.map(side => sideFace(match, side, 96)).join('')}</div>
    <h2${winner === 0 ? '' : ' class="win"'}>${title}</h2>
    <p class="chess-reason">${escapeHtml(reason)}</p>
    ${place > 0 ? `<p class="board-record">${rank}</p>` : ''}
    <div class="board-stats">
      <div><b>${formatDuration(time)}</b><span>${chessHtml('matchTime')}</span></div>
      <div><b>${moves}</b><span>${chessHtml('moves')}</span></div>
      <div class="chess-pair"><b>${versusHtml(escapeHtml(light), escapeHtml(dark))}</b><small>${escapeHtml(chessModeLabel(mode))}</small>
        <span>${chessHtml('vsLabel')}</span></div>
    </div>
    <div class="kit-row">
      <button type="button" class="primary" data-a="rematch">🔁 ${chessHtml('rematch')}</button>
      <button type="button" data-a="new">${chessHtml('newGame')}</button>
      ${waysHtml()}
    </div></div>`;
}
