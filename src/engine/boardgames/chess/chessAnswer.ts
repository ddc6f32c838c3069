// What the computer answers in chess: the same in its worker as on the page's own thread.
import type { AiLevel } from '../../boardkit/prefs';
import { ChessBoard, type ChessBoardState } from './chessBoard';
import { chooseChessMove } from './chessSearch';

export interface ChessQuestion {
  readonly board: ChessBoardState;
  readonly level: AiLevel;
}

export interface ChessAnswer {
  readonly from: number;
  readonly to: number;
  readonly promo?: number;
}

/** Null when the position has no legal move. */
export function answerChess({ board, level }: ChessQuestion): ChessAnswer | null {
  const move = chooseChessMove(ChessBoard.from(board), level);
  return move ? { from: move.from, to: move.to, promo: move.promo } : null;
}
