// What shows during a match: the players with their clocks, whose turn it is, the last moves, and the tools.
import { boardToolsHtml, fillHud, movesHtml, playerHtml, toolHtml } from '../../boardkit/parts';
import { formatClock, formatDuration } from '../../boardkit/times';
import type { ChessMatch } from './chessMatch';
import { pieceSheet, sideFace } from './figures';
import { chessHtml, chessText } from './texts';

/** Seconds on a clock from which it is shown as running out. */
const lowClock = 30;

/** Draws the whole HUD anew. */
export function renderHud(match: ChessMatch): void {
  const { hud, phase, sanList } = match;
  // Leaves the HUD as it is in these phases, so a match has to be set up and begun before anything
  // is drawn.
  if (phase === 'idle' || phase === 'setup') return;
  hud.classList.toggle('big', match.isBig);
  const html = `<div class="board-top">${panelHtml(match, 1)}${statusHtml(match)}${panelHtml(match, -1)}</div>
    <div class="board-moves">${movesHtml(sanList)}</div>
    <div class="board-tools">${toolsHtml(match)}</div>`;
  fillHud(match, html, {
    undo: () => match.undo(),
    draw: () => match.offerDraw(),
    resign: () => match.resign(),
  });
  // The clock spans have just been made anew and are empty. With the old text still kept,
  // `renderClocks` would find nothing changed and leave them blank.
  match.clockText = '';
  renderClocks(match);
}

/** Writes the match's time and the clocks, if there are any, where they have changed. */
export function renderClocks(match: ChessMatch): void {
  const { clocks, hud, matchTime } = match;
  const faces = clocks.map(formatClock);
  // This text is the key for change: while the faces and the rounded time stay the same, the page
  // isn't touched, so calling this on each frame stays cheap.
  const text = `${faces.join(' ')} ${Math.round(matchTime)}`;
  if (text === match.clockText) return;
  match.clockText = text;
  for (const face of hud.querySelectorAll<HTMLElement>('[data-clock]')) {
    // The number written by `panelHtml`, 0 for light and 1 for dark, is the place in `clocks`.
    const side = Number(face.dataset.clock);
    face.textContent = faces[side] ?? '';
    face.classList.toggle('low', (clocks[side] ?? 0) < lowClock);
  }
  const time = hud.querySelector('.board-time');
  if (time) time.textContent = formatDuration(matchTime);
}

function panelHtml(match: ChessMatch, side: number): string {
  const { captured, phase, set } = match;
  // Captured pieces keep their sign, so light (1) shows a dark queen, as -5 * 1 < 0. Queens come
  // first and pawns last; `filter` has made a copy, so the match's own list keeps its order.
  const taken = captured.filter(piece => piece * side < 0).sort((a, b) => Math.abs(b) - Math.abs(a));
  return playerHtml({
    side,
    name: match.nameOf(side),
    team: chessText(side > 0 ? 'lightTeam' : 'darkTeam'),
    on: phase === 'play' && shownTurn(match) === side,
    icon: sideFace(match, side, 48),
    more: `${set.clock > 0 ? `<span class="clock" data-clock="${side > 0 ? 0 : 1}"></span>` : ''}
      <div class="caps">${taken.map(piece => match.icon(pieceSheet(piece), 20)).join('')}</div>`,
  });
}

/** A move that is still being shown belongs to its player. */
function shownTurn({ board, busy }: ChessMatch): number {
  // The board changes sides as soon as it makes a move, before the figures have arrived; the sign
  // turns that back meanwhile.
  return busy ? -board.turn : board.turn;
}

function statusHtml(match: ChessMatch): string {
  const { aiPending, board, busy, matchTime, phase } = match;
  const nome = match.nameOf(shownTurn(match));
  // Check is told only once the figures stand still, since until then the name shown is that of
  // the player who gave it.
  const inCheck = phase === 'play' && !busy && board.inCheck();
  const turn = `${chessHtml('turnOf', { nome })}${inCheck ? ` · ${chessHtml('check')}` : ''}`;
  const text = aiPending ? chessHtml('thinking', { nome }) : turn;
  return `<div class="board-status${inCheck ? ' check' : ''}"><b>${phase === 'play' ? text : ''}</b>
    <div class="board-time">${formatDuration(matchTime)}</div></div>`;
}

function toolsHtml({ aiPending, busy, phase, sanList, set }: ChessMatch): string {
  const plays = phase === 'play';
  // Undo needs a move to take back, and waits for the figures and for the computer's answer.
  const canUndo = plays && !busy && sanList.length > 0 && !aiPending;
  return [
    boardToolsHtml(),
    toolHtml('undo', `↶ ${chessHtml('undo')}`, '', canUndo),
    set.mode === '2p' ? toolHtml('draw', `½ ${chessHtml('draw')}`, '', plays) : '',
    toolHtml('resign', `🏳 ${chessHtml('resign')}`, '', plays),
    toolHtml('pause', '⏸', chessText('pause')),
  ].join('');
}
