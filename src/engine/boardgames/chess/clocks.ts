// The chess clocks: one runs down while its side plays.
import type { ChessBoard } from './chessBoard';
import type { ChessMatch } from './chessMatch';
import { pawn, queen, rook } from './chessSquares';
import { chessText } from './texts';

/** Seconds at which a player is warned. */
const littleTime = 10;

/** Where a side stands in a pair. */
export function clockOf(side: number): 0 | 1 {
  return side > 0 ? 0 : 1;
}

/** Runs the clock of the side that plays; at its end the match is over. */
export function runClock(match: ChessMatch, dt: number): void {
  const { board, clocks, warned } = match;
  const own = clockOf(board.turn);
  clocks[own] = Math.max(0, clocks[own] - dt);
  if (clocks[own] === 0) {
    if (hasMatingMaterial(board, -board.turn)) match.finish(-board.turn, 'byTime');
    else match.finish(0, 'byMaterial');
  } else if (clocks[own] < littleTime && !warned[own]) {
    warned[own] = true;
    match.host.toast(chessText('timeLeft'), '#ffb02e');
    match.snd('chess_tick', 'toggle');
  }
}

/** Whether the side could still mate: with a pawn, a rook or a queen, or with two others beside its king. */
function hasMatingMaterial({ b }: ChessBoard, side: number): boolean {
  const kinds = [...b].map(piece => piece * side).filter(piece => piece > 0);
  return kinds.some(kind => [pawn, rook, queen].includes(kind)) || kinds.length > 2;
}
