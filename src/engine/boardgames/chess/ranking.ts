// The ranking: the fastest wins, the players, and the last matches on this device.

import { escapeHtml } from '../../base/html';
import { versusHtml } from '../../boardkit/parts';
import { formatDuration } from '../../boardkit/times';
import { focusCard, moveFocus } from '../../gamekit/cards';
import type { SoundOptions } from '../../module';
import {
  type ChessMatchRecord,
  chessModeLabel,
  clearChessMatches,
  fastestWins,
  loadChessMatches,
  matchLoserName,
  matchWinnerName,
} from './matchLog';
import { playerStandings } from './standings';
import { type ChessText, chessHtml } from './texts';

interface Tab {
  readonly id: string;
  readonly name: ChessText;
  /**
   * A `#` is printed as it stands, anything else is the key of a text. There must be as many as
   * `rows` gives cells, in the same order.
   */
  readonly columns: readonly ('#' | ChessText)[];
  /** The cells of each row, as markup. */
  readonly rows: (log: readonly ChessMatchRecord[]) => string[][];
  /** The first three have medals. */
  readonly ranked: boolean;
}

const winsShown = 15;
const playersShown = 20;
const matchesShown = 15;

/** Pixels for each press of an arrow key. */
const keyScroll = 120;

const arrows: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/**
 * Opens the ranking in the parent; `back` runs when the player leaves it. Whoever takes it away by himself aborts
 * `ended`.
 */
export function openChessRanking(
  parent: HTMLElement,
  back: () => void,
  sound: (id: string, options?: SoundOptions) => void,
  ended = new AbortController(),
): HTMLElement {
  const card = Object.assign(document.createElement('div'), { className: 'kit-overlay chess-ranking' });
  let tab = 'fastest';
  // Whether the next press on the clear button really clears. The first press only arms it and
  // changes its text; the second empties the log and disarms it.
  let armed = false;

  const leave = (): void => {
    // Takes the key listener off the window; without this, arrows and Escape would still be caught
    // after the card has gone.
    ended.abort();
    card.remove();
    sound('ui_select');
    back();
  };
  const clear = (): void => {
    if (armed) clearChessMatches();
    else sound('deny');
    armed = !armed;
    draw();
  };
  // Builds the card's whole content again from `tab` and `armed`. The old buttons vanish with
  // their listeners, so each draw has to add new ones.
  const draw = (): void => {
    // Stays undefined if the focus is outside the card, as on the first draw, so that a redraw
    // doesn't pull it in.
    const focused = card.contains(document.activeElement) ? document.activeElement?.id : undefined;
    card.innerHTML = rankingHtml(tab, armed);
    for (const button of card.querySelectorAll<HTMLElement>('[data-tab]')) {
      button.addEventListener('click', () => {
        tab = button.dataset.tab ?? tab;
        sound('ui_move');
        draw();
      });
    }
    card.querySelector('[data-a=clear]')?.addEventListener('click', clear);
    card.querySelector('[data-a=back]')?.addEventListener('click', leave);
    // The pressed button has gone with the others; keys go on from the new one.
    const again = focused ? card.querySelector<HTMLElement>(`#${focused}`) : undefined;
    // The button may not be there any more: clearing the log takes the clear button away, and then
    // the card chooses where the focus goes.
    if (again) again.focus({ preventScroll: true });
    else if (focused !== undefined) focusCard(card);
  };
  /** To the next button, or through the list where there is none. */
  const go = (x: number, y: number): void => {
    const before = document.activeElement;
    moveFocus(card, x, y);
    // The focus hasn't moved, so the list scrolls by 120 pixels up or down; for left and right `y`
    // is 0 and nothing happens.
    if (document.activeElement === before) card.scrollBy(0, keyScroll * y);
  };
  const useKey = (event: KeyboardEvent): void => {
    // One of the engine's menus may cover the game.
    if (getComputedStyle(card).visibility === 'hidden') return;
    const way = arrows[event.key];
    if (!way && event.key !== 'Escape') return;
    event.preventDefault();
    // The listener sits on the window in the capture phase, so it comes before handlers further
    // down; stopping the event here keeps arrows and Escape from moving the game below as well.
    // Other keys pass through.
    event.stopImmediatePropagation();
    if (way) go(...way);
    else leave();
  };

  draw();
  // Enter would still press what lies below.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  parent.append(card);
  window.addEventListener('keydown', useKey, { capture: true, signal: ended.signal });
  return card;
}

/**
 * Cells go into the table as markup, so each name or other stored text has to be escaped in
 * `rows`; numbers and formatted times need no escaping.
 */
const tabs: readonly Tab[] = [
  {
    id: 'fastest',
    name: 'tabFastest',
    columns: ['#', 'colPlayer', 'colOpponent', 'colTime', 'colMoves'],
    ranked: true,
    // The order comes from `fastestWins`, by time and then by moves, with draws left out; the
    // place is simply the row's index plus one.
    rows: log =>
      fastestWins(log)
        .slice(0, winsShown)
        .map((match, i) => [
          `${i + 1}`,
          `<b>${escapeHtml(matchWinnerName(match))}</b>`,
          `${escapeHtml(matchLoserName(match))}<small>${escapeHtml(chessModeLabel(match.mode))}</small>`,
          formatDuration(match.time),
          `${match.moves}`,
        ]),
  },
  {
    id: 'players',
    name: 'tabPlayers',
    columns: ['#', 'colPlayer', 'colWins', 'colLosses', 'colDraws', 'colTime'],
    ranked: true,
    // A player without a win has no best time and gets a dash.
    rows: log =>
      playerStandings(log)
        .slice(0, playersShown)
        .map(({ best, draws, losses, name, wins }, i) => [
          `${i + 1}`,
          `<b>${escapeHtml(name)}</b>`,
          `${wins}`,
          `${losses}`,
          `${draws}`,
          best === undefined ? '—' : formatDuration(best),
        ]),
  },
  {
    id: 'recent',
    name: 'tabRecent',
    columns: ['vsLabel', 'colResult', 'colTime', 'colMoves'],
    ranked: false,
    // The log is oldest first, so its end is cut off and turned round to put the newest on top.
    // `slice` has made a copy, which lets `reverse` work without disturbing the log.
    rows: log =>
      log
        .slice(-matchesShown)
        .reverse()
        .map(match => {
          const { dark, date, light, mode, moves, reason, time, winner } = match;
          const when = new Date(date).toLocaleDateString();
          const result = winner === 0 ? '½ – ½' : `🏆 <b>${escapeHtml(matchWinnerName(match))}</b>`;
          return [
            `${versusHtml(escapeHtml(light), escapeHtml(dark))}<small>${escapeHtml(`${when} · ${chessModeLabel(mode)}`)}</small>`,
            `${result}<small>${escapeHtml(reason)}</small>`,
            formatDuration(time),
            `${moves}`,
          ];
        }),
  },
];

function rankingHtml(current: string, armed: boolean): string {
  // Read anew for each draw, so the table is empty right after the log has been cleared.
  const log = loadChessMatches();
  const buttons = tabs.map(({ id, name }) => {
    const on = id === current ? ' class="on"' : '';
    // The ids must stay the same from draw to draw, as `draw` finds the focused button again by
    // its id.
    return `<button type="button" id="chess-tab-${id}" data-tab="${id}"${on}>${chessHtml(name)}</button>`;
  });
  const shown = tabs.find(({ id }) => id === current);
  // An empty log gives a line of text in place of the table, whichever tab is chosen, and further
  // down the clear button is left out too.
  const table = shown && log.length > 0 ? tableHtml(shown, log) : `<p class="chess-empty">${chessHtml('empty')}</p>`;
  const clear = `<button type="button" id="chess-clear" class="small${armed ? ' danger' : ''}" data-a="clear">
    ${chessHtml(armed ? 'clearConfirm' : 'clearRanking')}</button>`;
  return `<div class="kit-card wide"><h2>🏆 ${chessHtml('rankingTitle')}</h2>
    <div class="chess-tabs">${buttons.join('')}</div>${table}
    <div class="kit-row">${log.length > 0 ? clear : ''}
    <button type="button" id="chess-back" class="primary" data-a="back">${chessHtml('back')}</button></div></div>`;
}

function tableHtml({ columns, ranked, rows }: Tab, log: readonly ChessMatchRecord[]): string {
  const head = columns.map(column => `<th>${column === '#' ? column : chessHtml(column)}</th>`);
  const body = rows(log).map((cells, i) => {
    // Rows 0, 1 and 2 get the classes `top0` to `top2`; the recent matches aren't ranked and get
    // none.
    const medal = ranked && i < 3 ? ` class="top${i}"` : '';
    return `<tr${medal}>${cells.map(cell => `<td>${cell}</td>`).join('')}</tr>`;
  });
  return `<table class="chess-table"><thead><tr>${head.join('')}</tr></thead><tbody>${body.join('')}</tbody></table>`;
}
