// The cards before and after a match of checkers.

import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { isTeam, levelChoice, startHtml, teamOf, tellSides, versusHtml, waysHtml, waysOut } from '../../boardkit/parts';
import { longestName } from '../../boardkit/prefs';
import { formatDuration } from '../../boardkit/times';
import { seg } from '../../gamekit/cards';
import type { CheckersMatch } from './checkersMatch';
import { changeSides, saveCheckersSetup } from './checkersSetup';

export function openSetupCard(match: CheckersMatch): void {
  const { set } = match;
  const card = match.openOverlay('board-setup', setupHtml(match), () => openSetupCard(match));
  // The markup holds both the ai-only and the p2-only block whatever the mode, so the class is-ai
  // on the card is what tells the two modes apart. It reads the mode from the same set object that
  // bindSegs gets below; a copy there would leave the class behind the choice.
  const showMode = (): void => {
    card.classList.toggle('is-ai', set.mode === 'ai');
  };
  // Run once by hand, so that a card opened with the mode already at 'ai' carries the class before
  // anything is pressed.
  showMode();
  match.bindSegs(card, set, showMode);
  match.bind(card, {
    ...waysOut(match),
    start: () => {
      // Stored before the wait for the ad, so that the choices are kept even if the match does not
      // come to start.
      saveCheckersSetup(set);
      match.afterAd(() => match.startMatch());
    },
  });
}

function setupHtml(match: CheckersMatch): string {
  const { forced, level, mode, nameDark, nameLight, team } = match.set;
  // The name is a key of the set, nameLight or nameDark. Value and placeholder stand inside
  // attributes, so both are escaped. An empty field shows the name of the team, which is also what
  // nameOf falls back to.
  const field = (name: string, value: string, label: string, side: number): string =>
    `<label>${htmlText(label)}<input data-in="${name}" maxlength="${longestName}" autocomplete="off"
      value="${escapeHtml(value)}" placeholder="${escapeHtml(teamOf(side))}"></label>`;
  const teamLabel = (side: number): string => `${match.icon(match.sheetOf(side), 32)} ${escapeHtml(teamOf(side))}`;
  return `<div class="kit-card wide"><h2>⛀ ${htmlText('Damas')}</h2>
    <p>${htmlText('Regra brasileira: captura obrigatória pela maioria, dama voadora, a pedra captura para trás.')}</p>
    <h3>${htmlText('Modo')}</h3>
    ${seg('mode', mode, [
      ['2p', `👥 ${htmlText('2 jogadores')}`],
      ['ai', `🤖 ${htmlText('Contra a máquina')}`],
    ])}
    <div class="ai-only"><h3>${htmlText('Dificuldade')}</h3>
    ${levelChoice(level)}
    <h3>${htmlText('Seu time')}</h3>
    ${seg('team', team, [
      [1, teamLabel(1)],
      [-1, teamLabel(-1)],
      [0, `🎲 ${htmlText('Sorteio')}`],
    ])}</div>
    <div class="p2-only"><div class="board-names">${field('nameLight', nameLight, 'Nome (brancos)', 1)}
    ${field('nameDark', nameDark, 'Nome (pretos)', -1)}</div></div>
    <h3>${htmlText('Captura obrigatória')}</h3>
    ${seg('forced', forced, [
      [true, htmlText('Sim (oficial)')],
      [false, htmlText('Não (livre)')],
    ])}
    ${startHtml()}<div class="kit-row">${waysHtml()}</div></div>`;
}

/** The reason is a source text. */
export function openResultCard(match: CheckersMatch, winner: number, reason: string): void {
  const again = (): void => openResultCard(match, winner, reason);
  const card = match.openOverlay('board-result', resultHtml(match, winner, reason), again);
  match.bind(card, {
    ...waysOut(match),
    again: () =>
      match.afterAd(() => {
        // The sides change before the start, because the new match takes its players from the set.
        // Who played -1 against the computer plays 1 in the rematch, and two players swap their
        // names.
        match.set = changeSides(match.set);
        match.startMatch();
        tellSides(match);
      }),
    setup: () => match.afterAd(() => match.showSetup()),
  });
}

function resultHtml(match: CheckersMatch, winner: number, reason: string): string {
  const { board, matchTime, moveList } = match;
  // A draw shows the kings of both sides, a win that of the winner. Doubling the side gives the
  // king: winner -1 becomes piece -2 and thus the sheet 'dama_escuro'.
  const sides = winner === 0 ? [1, -1] : [winner];
  const nome = match.nameOf(winner);
  const heading =
    winner === 0
      ? `<h2>${htmlText('Empate!')}</h2>`
      : `<h2 class="win">${htmlText(isTeam(nome) ? '{nome} venceram!' : '{nome} venceu!', { nome })}</h2>`;
  // The move list has an entry for each turn of either side, and two of them count as one move
  // here: 15 entries give 8.
  const stats = [
    ['Tempo de partida', formatDuration(matchTime)],
    ['Lances', Math.ceil(moveList.length / 2)],
    ['Peças restantes', versusHtml(board.count(1), board.count(-1))],
  ] as const;
  return `<div class="kit-card"><div class="board-kings">
    ${sides.map(side => match.icon(match.sheetOf(2 * side), 72)).join('')}</div>
    ${heading}<p>${htmlText(reason)}</p>
    <div class="board-stats">
    ${stats.map(([label, value]) => `<div><b>${value}</b><small>${htmlText(label)}</small></div>`).join('')}</div>
    <div class="kit-row"><button type="button" class="primary big" data-a="again">🔁 ${htmlText('Revanche')}</button>
    <button type="button" data-a="setup">${htmlText('Nova partida')}</button>${waysHtml()}</div></div>`;
}
