// What shows during a match of checkers: the players with their pieces, whose turn it is, the last moves, and the tools.
import { escapeHtml } from '../../base/html';
import { translate } from '../../base/language';
import { lockTitle } from '../../boardkit/boardMatch';
import { htmlText } from '../../boardkit/cards';
import { boardPrefs } from '../../boardkit/prefs';
import { formatDuration } from '../../boardkit/times';
import type { CheckersMatch } from './checkersMatch';

/** Pieces of a side at the start. */
const fullSide = 12;

const shownLines = 8;

/** Draws the whole HUD anew. */
export function renderHud(match: CheckersMatch): void {
  const { hud, matchTime, phase } = match;
  const { lockCamera } = boardPrefs();
  match.lockShown = lockCamera;
  if (phase === 'idle' || phase === 'setup') return;
  // The focused button is replaced like all others; its successor takes the focus.
  const { activeElement } = document;
  const focused = activeElement instanceof HTMLElement && hud.contains(activeElement) && activeElement.dataset.a;
  match.timeShown = formatDuration(matchTime);
  hud.innerHTML = `<div class="chess-top">${playerHtml(match, 1)}
    <div class="chess-status"><b>${statusHtml(match)}</b><div class="chess-time">${match.timeShown}</div></div>
    ${playerHtml(match, -1)}</div>
    <div class="chess-moves">${movesText(match.moveList)}</div>
    <div class="chess-tools">${toolsHtml(match)}</div>`;
  match.bind(hud, {
    left: () => match.turn(-1),
    right: () => match.turn(1),
    pause: () => match.host.pause(),
    undo: () => match.undo(),
    draw: () => offerDraw(match),
    resign: () => resign(match),
  });
  // It has a sound of its own.
  hud.querySelector('[data-a=lock]')?.addEventListener('click', () => match.toggleLock());
  if (focused) hud.querySelector<HTMLElement>(`[data-a=${focused}]`)?.focus({ preventScroll: true });
}

/** Writes the match time, where it reads differently. */
export function renderTime(match: CheckersMatch): void {
  const time = formatDuration(match.matchTime);
  if (time === match.timeShown) return;
  match.timeShown = time;
  const element = match.hud.querySelector('.chess-time');
  if (element) element.textContent = time;
}

function playerHtml(match: CheckersMatch, side: number): string {
  const { board, phase } = match;
  const colour = side > 0 ? 'light' : 'dark';
  const name = match.nameOf(side);
  const team = match.teamOf(side);
  const left = board.count(side);
  const on = phase === 'play' && board.turn === side ? ' on' : '';
  return `<div class="chess-player checkers ${colour}${on}">${match.icon(match.sheetOf(side), 40)}
    <div><b>${escapeHtml(name)}</b>${name === team ? '' : `<small>${escapeHtml(team)}</small>`}</div>
    <span class="checkers-left">${left}</span>
    <div class="checkers-lost">${'<i class="bg-dot"></i>'.repeat(fullSide - left)}</div></div>`;
}

function statusHtml(match: CheckersMatch): string {
  const { aiPending, board, phase } = match;
  if (phase !== 'play') return '';
  return htmlText(aiPending ? '{nome} está pensando…' : 'Vez de {nome}', { nome: match.nameOf(board.turn) });
}

function toolsHtml({ aiPending, busy, moveList, phase, set }: CheckersMatch): string {
  const plays = phase === 'play';
  const canUndo = plays && !busy && moveList.length > 0 && !aiPending;
  const { lockCamera } = boardPrefs();
  const tool = (name: string, face: string, title = '', enabled = true): string =>
    `<button type="button" data-a="${name}" title="${escapeHtml(title)}"${enabled ? '' : ' disabled'}>${face}</button>`;
  return [
    tool('lock', lockCamera ? '🔒' : '🔓', lockTitle(lockCamera)),
    tool('left', '⟲', 'Q'),
    tool('right', '⟳', 'E'),
    tool('pause', '⏸', translate('Pausa')),
    tool('undo', `↶ ${htmlText('Desfazer')}`, '', canUndo),
    set.mode === '2p' ? tool('draw', `½ ${htmlText('Empate?')}`, '', plays) : '',
    tool('resign', `🏳 ${htmlText('Desistir')}`, '', plays),
  ].join('');
}

/** The last lines of the list, each with both sides' moves. */
function movesText(moveList: readonly string[]): string {
  const lines: string[] = [];
  for (let i = 0; i < moveList.length; i += 2) lines.push(`${i / 2 + 1}. ${moveList.slice(i, i + 2).join(' ')}`);
  return lines.slice(-shownLines).join('\n');
}

function offerDraw(match: CheckersMatch): void {
  if (match.phase !== 'play') return;
  const question = translate('{nome}, aceita o empate?', { nome: match.nameOf(-match.board.turn) });
  match.confirm(question, () => match.finish(0, 'acordo entre os jogadores'));
}

function resign(match: CheckersMatch): void {
  if (match.phase !== 'play') return;
  const loser = match.set.mode === '2p' ? match.board.turn : match.humanSide;
  const end = (): void => match.finish(-loser, 'o adversário desistiu');
  if (boardPrefs().confirmResign) match.confirm('Desistir mesmo?', end);
  else end();
}
