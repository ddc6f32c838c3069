// A pawn has come to the last rank: the player chooses what it becomes.
import type { ChessMove } from './chessBoard';
import type { ChessMatch } from './chessMatch';
import { bishop, knight, queen, rook } from './chessSquares';
import { pieceSheet } from './figures';
import { chessHtml } from './texts';

/** With the signs that tell them apart. */
const choices = [
  [queen, '♛'],
  [rook, '♜'],
  [bishop, '♝'],
  [knight, '♞'],
] as const;

/** `moves` are the same move, once for each piece. */
export function askPromotion(match: ChessMatch, moves: readonly ChessMove[]): void {
  const { turn } = match.board;
  const buttons = choices.map(([piece, sign]) => {
    const main = piece === queen ? ' primary' : '';
    const icon = match.icon(pieceSheet(turn * piece), 64);
    return `<button type="button" class="chess-promo${main}" data-p="${piece}">${icon}<b>${sign}</b></button>`;
  });
  const card = match.openOverlay(
    'kit-confirm',
    `<div class="kit-card"><h2>${chessHtml('promote')}</h2><div class="kit-row">${buttons.join('')}</div></div>`,
    () => askPromotion(match, moves),
  );
  for (const button of card.querySelectorAll<HTMLElement>('[data-p]')) {
    button.addEventListener('click', () => {
      match.closeOverlay();
      const move = moves.find(({ promo }) => promo === Number(button.dataset.p));
      if (move) match.play(move);
    });
  }
}
