// The list of puzzles, and the card after a solved one.
import { htmlText } from '../../base/htmlText';
import { waysHtml, waysOut } from '../../boardkit/parts';
import * as list from './puzzleList';
import type { PuzzleMatch } from './puzzleMatch';

type Puzzle = list.Puzzle;

/**
 * Opens the card from the match's present tab and the stored results. It keeps no state of its
 * own, so opening it again is how it is brought up to date.
 */
export function openListCard(match: PuzzleMatch): void {
  const daily = list.dailyPuzzle(Date.now());
  const solved = new Set(list.solvedPuzzles());
  const shown = list.puzzlesOf(match.tab);
  const card = match.openOverlay(
    'puzzle-list',
    `<div class="kit-card wide"><h2>🧩 ${htmlText('Desafios')}</h2>
    <p>${htmlText('Ache o xeque-mate! Você joga com as brancas.')}</p>
    ${daily ? dailyHtml(daily) : ''}
    <div class="kit-seg">${tabHtml(1, match.tab, solved)}${tabHtml(2, match.tab, solved)}</div>
    ${gridHtml(shown, solved)}
    <div class="kit-row">${waysHtml()}</div></div>`,
    () => openListCard(match),
  );
  // Without a daily puzzle the card has no such button, and the handler would do nothing.
  match.bind(card, { ...waysOut(match), daily: () => daily && match.choose(daily, true) });
  for (const button of card.querySelectorAll<HTMLElement>('[data-puzzle]')) {
    // The button carries an index into this very list, not an id. Grid and lookup must therefore
    // use the same array in the same order.
    const puzzle = shown[Number(button.dataset.puzzle)];
    button.addEventListener('click', () => {
      match.snd('ui_select');
      if (puzzle) match.choose(puzzle, false);
    });
  }
  // The new tab has to be stored before the card is opened again, because both the grid and the
  // highlighted tab are read from the match. The focus then goes to the button in the new overlay,
  // not to the one that was clicked.
  for (const mate of [1, 2] as const) {
    card.querySelector(tabSelector(mate))?.addEventListener('click', () => {
      match.snd('ui_move');
      match.tab = mate;
      openListCard(match);
      // Keys go on from where they were.
      match.overlay?.querySelector<HTMLElement>(tabSelector(mate))?.focus({ preventScroll: true });
    });
  }
}

/**
 * The puzzle counts as solved when the last booked day is today. Its button stays usable then, and
 * only loses its emphasis. The streak comes from currentStreak and not straight from the record,
 * since a stored streak may have ended through a missed day.
 */
function dailyHtml({ mate }: Puzzle): string {
  const now = Date.now();
  const record = list.dailyRecord();
  const isSolved = record.last === list.dayOf(now);
  return `<div class="puzzle-daily"><h3>📅 ${htmlText('Enigma do dia')}</h3>
    <span>${htmlText('Mate em {n}', { n: mate })} · ${htmlText('igual para todo mundo')}</span>
    <b>🔥 ${streakHtml(list.currentStreak(record, now), ' ')}</b>
    <button type="button" data-a="daily"${isSolved ? '' : ' class="primary"'}>
    ${isSolved ? `✓ ${htmlText('Resolvido')}` : `▶ ${htmlText('Jogar')}`}</button></div>`;
}

/**
 * Has to match the attribute that tabHtml writes, or a tab gets neither its click nor its focus.
 */
function tabSelector(mate: number): string {
  return `[data-tab="${mate}"]`;
}

/**
 * Counts only solved ids that occur among this tab's puzzles, so the first number can't exceed the
 * second: with 3 of 10 solved it shows (3/10).
 */
function tabHtml(mate: Puzzle['mate'], open: number, solved: ReadonlySet<string>): string {
  const all = list.puzzlesOf(mate);
  const done = all.filter(({ id }) => solved.has(id)).length;
  return `<button type="button" data-tab="${mate}"${mate === open ? ' class="on"' : ''}>
    ${htmlText('Mate em {n}', { n: mate })} (${done}/${all.length})</button>`;
}

/**
 * Indices start at 0 and the visible numbers at 1: the third puzzle has index 2 and shows 3. Once
 * it is solved a tick takes the number's place, and the title still tells it.
 */
function gridHtml(shown: readonly Puzzle[], solved: ReadonlySet<string>): string {
  if (shown.length === 0) return `<p>${htmlText('Nenhum enigma neste jogo.')}</p>`;
  const buttons = shown.map(({ id }, i) => {
    const isSolved = solved.has(id);
    const look = isSolved ? ' class="solved"' : '';
    return `<button type="button" data-puzzle="${i}" title="${i + 1}"${look}>${isSolved ? '✓' : i + 1}</button>`;
  });
  return `<div class="puzzle-grid">${buttons.join('')}</div>`;
}

/**
 * The failed tries come before the one that succeeded, so 2 of them read as solved in 3, and 0
 * gets the praise for a first attempt.
 */
export function openResultCard(match: PuzzleMatch, puzzle: Puzzle): void {
  const { isDaily, tries } = match;
  const praise = tries > 0 ? htmlText('Resolvido em {n} tentativas', { n: tries + 1 }) : htmlText('De primeira!');
  // Shows the streak as it is stored, so today's solution must be booked before this card opens.
  const streak = isDaily ? `<p class="board-record">🔥 ${streakHtml(list.dailyRecord().streak, ' · ')}</p>` : '';
  const listButton = (look = ''): string =>
    `<button type="button"${look} data-a="list">🧩 ${htmlText('Desafios')}</button>`;
  const main = ' class="primary big"';
  // A daily puzzle offers no next one, so the list becomes the main button; otherwise it stands
  // second, without emphasis.
  const ways = isDaily
    ? listButton(main)
    : `<button type="button"${main} data-a="next">➜ ${htmlText('Próximo')}</button>${listButton()}`;
  const card = match.openOverlay(
    'board-result',
    `<div class="kit-card"><div class="board-kings">${match.icon('rei_claro', 72)}</div>
    <h2 class="win">${htmlText('Xeque-mate!')}</h2><p>${praise}</p>${streak}
    <div class="kit-row">${ways}${waysHtml()}</div></div>`,
    () => openResultCard(match, puzzle),
  );
  match.bind(card, {
    ...waysOut(match),
    list: () => match.showList(),
    next: () => match.choose(list.nextPuzzle(puzzle), false),
  });
}

/**
 * Only 1 takes the singular; 0 reads as a plural. The separator goes into the markup unescaped, so
 * callers pass fixed text.
 */
function streakHtml(days: number, between: string): string {
  return `${days}${between}${htmlText(days === 1 ? 'dia seguido' : 'dias seguidos')}`;
}
