// What shows during a match of checkers: the players with their pieces, whose turn it is, the last moves, and the tools.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { boardToolsHtml, fillHud, isTeam, movesHtml, pauseToolHtml, playerHtml, toolHtml } from '../../boardkit/parts';
import { boardPrefs } from '../../boardkit/prefs';
import { formatDuration } from '../../boardkit/times';
import type { CheckersMatch } from './checkersMatch';

/** Pieces of a side at the start. */
const fullSide = 12;

/** Draws the whole HUD anew. */
export function renderHud(match: CheckersMatch): void {
  // Once a match is over the HUD is still drawn, but with an empty status and with undo, draw and
  // resign switched off.
  const { matchTime, moveList, phase } = match;
  if (phase === 'idle' || phase === 'setup') return;
  // Noted before the markup is built, since renderTime compares with this text to decide whether
  // the page needs a change.
  match.timeShown = formatDuration(matchTime);
  const html = `<div class="board-top">${panelHtml(match, 1)}
    <div class="board-status"><b>${statusHtml(match)}</b><div class="board-time">${match.timeShown}</div></div>
    ${panelHtml(match, -1)}</div>
    <div class="board-moves">${movesHtml(moveList)}</div>
    <div class="board-tools">${toolsHtml(match)}</div>`;
  fillHud(match, html, {
    undo: () => match.undo(),
    draw: () => offerDraw(match),
    resign: () => resign(match),
  });
}

/** Writes the match time, where it reads differently. */
export function renderTime(match: CheckersMatch): void {
  // This runs on every tick of a running match, so the element is looked up and written just when
  // the formatted text has changed.
  const time = formatDuration(match.matchTime);
  if (time === match.timeShown) return;
  match.timeShown = time;
  const element = match.hud.querySelector('.board-time');
  if (element) element.textContent = time;
}

function panelHtml(match: CheckersMatch, side: number): string {
  const { board, phase } = match;
  // With 9 pieces left the panel shows 3 dots for the lost ones. A side must not have more than
  // 12, as repeat throws on a negative count.
  const left = board.count(side);
  return playerHtml({
    side,
    name: match.nameOf(side),
    on: phase === 'play' && shownTurn(match) === side,
    icon: match.icon(match.sheetOf(side), 40),
    more: `<span class="checkers-left">${left}</span>
    <div class="checkers-lost">${'<i class="bg-dot"></i>'.repeat(fullSide - left)}</div>`,
  });
}

/** A move that is still being shown belongs to its player. */
function shownTurn({ board, busy }: CheckersMatch): number {
  // The match books a move on the board before its figure sets off, so board.turn has already
  // passed on while busy is set. After a move of side 1 the turn reads -1, and the sign is flipped
  // back to 1.
  return busy ? -board.turn : board.turn;
}

function statusHtml(match: CheckersMatch): string {
  const { aiPending, phase } = match;
  if (phase !== 'play') return '';
  return htmlText(aiPending ? '{nome} está pensando…' : 'Vez de {nome}', { nome: match.nameOf(shownTurn(match)) });
}

function toolsHtml({ aiPending, busy, moveList, phase, set }: CheckersMatch): string {
  const plays = phase === 'play';
  // Undo waits until the figure has arrived and the computer has answered, so that no move is
  // taken back halfway.
  const canUndo = plays && !busy && moveList.length > 0 && !aiPending;
  return [
    boardToolsHtml(),
    pauseToolHtml(),
    toolHtml('undo', `↶ ${htmlText('Desfazer')}`, '', canUndo),
    set.mode === '2p' ? toolHtml('draw', `½ ${htmlText('Empate?')}`, '', plays) : '',
    toolHtml('resign', `🏳 ${htmlText('Desistir')}`, '', plays),
  ].join('');
}

function offerDraw(match: CheckersMatch): void {
  if (match.phase !== 'play') return;
  // The side to move offers the draw, so the question goes to the other one.
  const nome = match.nameOf(-match.board.turn);
  const question = isTeam(nome) ? '{nome}, aceitam o empate?' : '{nome}, aceita o empate?';
  match.confirm(translate(question, { nome }), () => match.finish(0, 'acordo entre os jogadores'));
}

function resign(match: CheckersMatch): void {
  if (match.phase !== 'play') return;
  // Against the computer it is the human who gives up, even while the computer is thinking.
  // Between two players it is the side to move.
  const loser = match.set.mode === '2p' ? match.board.turn : match.humanSide;
  const end = (): void => match.finish(-loser, 'o adversário desistiu');
  if (boardPrefs().confirmResign) match.confirm('Desistir mesmo?', end);
  else end();
}
