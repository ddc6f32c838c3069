// What the cards and bars of several games have in common: the ways out, the levels, the players, the moves, the tools.

import { escapeHtml } from '../base/html';
import { htmlText } from '../base/htmlText';
import { translate } from '../base/language';
import { seg } from '../gamekit/cards';
import type { BoardGameMatch } from './boardMatch';
import { type AiLevel, boardPrefs } from './prefs';

/** Source texts. */
export const levelNames: Readonly<Record<AiLevel, string>> = { easy: 'Fácil', medium: 'Médio', hard: 'Difícil' };

const shownLines = 8;

/** By the names of the buttons that run them. */
type Actions = Readonly<Record<string, () => void>>;

/** The choice of the computer's level, which the card writes into the record's `level`. */
export function levelChoice(level: AiLevel): string {
  const options = Object.entries(levelNames).map(([value, name]) => [value, htmlText(name)] as const);
  return seg('level', level, options);
}

/** The button that starts a match. In a low window it stays in sight. */
export function startHtml(): string {
  return `<div class="kit-row board-start"><button type="button" class="primary big" data-a="start">▶ ${htmlText('Começar')}</button></div>`;
}

const timesSign = '<i class="bg-versus">×</i>';

/** Two names or numbers against each other; both are markup. In the games' font the sign would look like another. */
export function versusHtml(one: string | number, other: string | number): string {
  return `${one} ${timesSign} ${other}`;
}

/** How many of a thing there are, as markup. */
export function timesHtml(count: number): string {
  return `<span class="bg-times">${timesSign}${count}</span>`;
}

/** The buttons of a card that lead to the other games and out of them; `waysOut` are their actions. */
export function waysHtml(): string {
  return `<button type="button" data-a="games">🎲 ${htmlText('Jogos')}</button>
    <button type="button" data-a="menu">🏠 ${htmlText('Menu inicial')}</button>`;
}

export function waysOut({ host }: BoardGameMatch): Actions {
  return { games: () => host.goto('jogos'), menu: () => host.toMenu() };
}

interface Sides {
  readonly mode: string;
  readonly team: number;
}

export interface PlayerPanel {
  /** 1 light, −1 dark. */
  readonly side: number;
  readonly name: string;
  /** The side's team, where a game has names of its own. */
  readonly team?: string;
  /** It is this side's turn. */
  readonly on: boolean;
  /** Markup: a picture of the side, and what the game tells of it. */
  readonly icon: string;
  readonly more: string;
}

/** Whoever plays again plays the other side, unless chance has chosen. */
export function tellSides({ host, set }: BoardGameMatch & { readonly set: Sides }): void {
  if (set.mode === '2p' || set.team !== 0) host.toast(translate('Lados trocados!'), '#ffe27a');
}

/** The name of a side's team. */
export function teamOf(side: number): string {
  return translate(side > 0 ? 'Ratos Brancos' : 'Ratos Pretos');
}

/** A side without a name of its own is called by its team, and that is many. */
export function isTeam(name: string): boolean {
  return name === teamOf(1) || name === teamOf(-1);
}

export function playerHtml({ icon, more, name, on, side, team = teamOf(side) }: PlayerPanel): string {
  return `<div class="board-player ${side > 0 ? 'light' : 'dark'}${on ? ' on' : ''}">${icon}
    <div><b>${escapeHtml(name)}</b>${name === team ? '' : `<small>${escapeHtml(team)}</small>`}</div>${more}</div>`;
}

/** The last moves in writing: each line has those of both sides. */
export function movesHtml(moves: readonly string[]): string {
  const lines: string[] = [];
  for (let i = 0; i < moves.length; i += 2) lines.push(`${i / 2 + 1}. ${moves.slice(i, i + 2).join(' ')}`);
  return escapeHtml(lines.slice(-shownLines).join('\n'));
}

/** A button of the HUD. Its face is markup, its title a text as it is shown. */
export function toolHtml(action: string, face: string, title = '', enabled = true): string {
  const hint = title ? ` title="${escapeHtml(title)}"` : '';
  return `<button type="button" data-a="${action}"${hint}${enabled ? '' : ' disabled'}>${face}</button>`;
}

/** The tools that every board has: its lock, and a turn to either side. */
export function boardToolsHtml(): string {
  return lockToolHtml() + turnToolsHtml();
}

export function lockToolHtml(): string {
  const { lockCamera } = boardPrefs();
  const title = lockCamera ? 'Tabuleiro travado (toque para destravar)' : 'Travar o tabuleiro (não gira)';
  // The two padlocks look much alike: a closed one stays pressed.
  return `<button type="button" data-a="lock" title="${htmlText(title)}" aria-pressed="${lockCamera}">${lockCamera ? '🔒' : '🔓'}</button>`;
}

export function turnToolsHtml(): string {
  return toolHtml('left', '⟲', 'Q') + toolHtml('right', '⟳', 'E');
}

export function pauseToolHtml(): string {
  return toolHtml('pause', '⏸', translate('Pausa'));
}

/** Runs the actions of the tools below the element: the game's own, and those that every board has. */
export function bindTools(match: BoardGameMatch, element: HTMLElement, actions: Actions): void {
  match.bind(element, {
    left: () => match.turn(-1),
    right: () => match.turn(1),
    pause: () => match.host.pause(),
    ...actions,
  });
  // It has a sound of its own.
  element.querySelector('[data-a=lock]')?.addEventListener('click', () => match.toggleLock());
}

/** Draws the whole HUD anew. */
export function fillHud(match: BoardGameMatch, html: string, actions: Actions): void {
  const { hud } = match;
  // The focused button is replaced like all others; its successor takes the focus.
  const { activeElement } = document;
  const focused = activeElement instanceof HTMLElement && hud.contains(activeElement) && activeElement.dataset.a;
  hud.innerHTML = html;
  bindTools(match, hud, actions);
  if (focused) hud.querySelector<HTMLElement>(`[data-a=${focused}]`)?.focus({ preventScroll: true });
}
