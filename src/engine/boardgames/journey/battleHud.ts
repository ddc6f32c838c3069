// What shows over the board in battles and puzzles of the journey: whose turn it is, the tricks, and the tools.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { boardToolsHtml, fillHud, pauseToolHtml, timesHtml, toolHtml } from '../../boardkit/parts';
import { useTrick } from './battleTricks';
import type { JourneyBattles } from './journeyBattles';
import { stopKinds, type Trick, tricks } from './journeyCatalogs';
import { pieceLineHtml } from './pieceLine';
import { mostTries, puzzleDone } from './puzzleStop';

const retreat = 'Desistir desta batalha? Você perde 1 coração.';
const lastRetreat = 'Desistir desta batalha? É o seu último coração: a jornada termina aqui.';

/** Draws the whole HUD anew. */
export function renderBattleHud(match: JourneyBattles): void {
  const { busy, mode, phase, stop } = match;
  if (!stop || (mode !== 'battle' && mode !== 'puzzle')) return;
  const isPuzzle = mode === 'puzzle';
  const html = `<div class="board-top journey-top">${match.topBar()}${isPuzzle ? taskHtml(match) : turnHtml(match)}</div>
    <div class="journey-foot"><div class="journey-piece">${pieceLineHtml(match)}</div>${isPuzzle ? '<span></span>' : tricksHtml(match)}<div class="board-tools">
    ${isPuzzle ? '' : toolHtml('army', '🎒', translate('Exército'))}${boardToolsHtml()}
    ${toolHtml('resign', `🏳 ${htmlText('Desistir')}`, '', phase === 'play' && !busy)}${pauseToolHtml()}</div></div>`;
  fillHud(match, html, {
    ...Object.fromEntries(tricks.map(({ id }) => [id, () => useTrick(match, id)])),
    army: () => showArmy(match),
    resign: () => resign(match),
  });
}

function turnHtml(match: JourneyBattles): string {
  const { aiPending, board, extraMove, phase, stop, trick } = match;
  if (!stop) return '';
  const isInCheck = phase === 'play' && board.turn > 0 && board.inCheck();
  let text = htmlText('Sua vez');
  if (phase !== 'play') text = '';
  else if (aiPending) text = htmlText('{nome} está pensando…', { nome: translate(stop.npc) });
  else if (trick) text = htmlText('Usando truque…');
  else if (isInCheck) text = htmlText('Xeque! Proteja o rei');
  else if (extraMove) text = `📣 ${text}`;
  return `<div class="board-status${isInCheck ? ' check' : ''}">
    <small>${stopKinds[stop.kind].icon} ${htmlText(stop.npc)}</small><b>${text}</b></div>`;
}

function tricksHtml(match: JourneyBattles): string {
  const { busy, extraMove, run, trick } = match;
  const canUse = match.isFighting && match.humanTurn() && !busy;
  const button = ({ icon, id, name, text }: Trick): string => {
    const isOn = trick.startsWith(id) || (id === 'shout' && extraMove);
    return `<button type="button" data-a="${id}"${isOn ? ' class="on"' : ''}${canUse ? '' : ' disabled'}
      title="${htmlText(name)}: ${htmlText(text)}">${icon} ${timesHtml(run?.tricks[id] ?? 0)}</button>`;
  };
  const held = tricks.filter(({ id }) => run?.tricks[id]);
  if (held.length === 0) return '<span></span>';
  return `<div class="journey-tricks"><small>${htmlText('Truques')}</small>${held.map(button).join('')}</div>`;
}

function taskHtml({ aiPending, phase, puzzle, puzzleStep, puzzleTries, stop }: JourneyBattles): string {
  let text = htmlText('Brancas jogam e dão mate em {n}', { n: puzzle?.mate ?? 1 });
  if (phase !== 'play') text = '';
  else if (aiPending) text = htmlText('As pretas respondem…');
  else if (puzzleStep === 1) text = htmlText('Dê o xeque-mate!');
  return `<div class="board-status"><small>🧩 ${htmlText(stop?.npc ?? '')} ·
    ${htmlText('Tentativas: {n}/3', { n: Math.min(puzzleTries, mostTries) })}</small><b>${text}</b></div>`;
}

/** Not over the card of a battle that has ended, which keys could reach below it. */
function showArmy(match: JourneyBattles): void {
  if (!match.overlay) match.showArmy(() => match.closeOverlay());
}

function resign(match: JourneyBattles): void {
  if (match.phase !== 'play' || match.busy) return;
  if (match.mode === 'puzzle') puzzleDone(match, false)();
  else match.confirm(match.run?.hearts === 1 ? lastRetreat : retreat, () => match.giveUp());
}
