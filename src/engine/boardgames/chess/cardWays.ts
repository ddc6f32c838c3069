// Where the cards before and after a match lead, besides a match.
import { htmlText } from '../../base/htmlText';
import { waysOut } from '../../boardkit/parts';
import type { ChessMatch } from './chessMatch';
import { openChessRanking } from './ranking';
import { chessHtml } from './texts';

/**
 * The value ranking in data-a is also the key in cardWays, so the two names have to change
 * together.
 */
export function waysHtml(): string {
  return `<button type="button" data-a="ranking">🏆 ${chessHtml('ranking')}</button>
    <button type="button" data-a="games">🎲 ${htmlText('Jogos')}</button>
    <button type="button" data-a="menu">🏠 ${chessHtml('menu')}</button>`;
}

/** `back` opens the card again. */
export function cardWays(match: ChessMatch, back: () => void): Readonly<Record<string, () => void>> {
  return {
    ranking: () => showRanking(match, back),
    ...waysOut(match),
  };
}

/**
 * Puts the ranking in the place of the card. Leaving it closes the ranking first and only then
 * calls back, so that closing cannot hit the card just opened again.
 */
function showRanking(match: ChessMatch, back: () => void): void {
  match.closeOverlay();
  const ended = new AbortController();
  const leave = (): void => {
    match.closeOverlay();
    back();
  };
  const sound = match.host.sfx;
  const card = openChessRanking(match.host.uiEl, leave, sound, ended);
  // Each opening has its own controller: the ranking receives it, and the overlay receives the
  // call that aborts it.
  match.adoptOverlay(card, () => ended.abort());
}
