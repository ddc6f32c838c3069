// What solves a chess problem. The player has the light pieces; the position is read by `VariantChessBoard.fromText`.
import { moveKey, type VariantChessBoard, type VariantMove } from '../variant/variantBoard';
import type { Puzzle } from './puzzleList';

/** `goes on`: the first of two moves, after which dark replies. */
export type Verdict = 'mate' | 'goes on' | 'wrong';

/** Whether the legal move gives mate. The board stays as it is. */
export function isMate(board: VariantChessBoard, move: VariantMove): boolean {
  board.make(move);
  const mates = board.inCheck() && board.legal().length === 0;
  board.unmake();
  return mates;
}

/** What a legal move is worth. `step` is 0 before the first move, and 1 after dark's reply. */
export function judgeMove(
  board: VariantChessBoard,
  move: VariantMove,
  { key, mate }: Pick<Puzzle, 'key' | 'mate'>,
  step: number,
): Verdict {
  if (isMate(board, move)) return 'mate';
  return mate === 2 && step === 0 && moveKey(move) === key ? 'goes on' : 'wrong';
}

/** The move that is asked for. */
export function rightMove(
  board: VariantChessBoard,
  { key, mate }: Pick<Puzzle, 'key' | 'mate'>,
  step: number,
): VariantMove | undefined {
  const isFirst = mate === 2 && step === 0;
  return board.legal().find(move => (isFirst ? moveKey(move) === key : isMate(board, move)));
}

/** Dark's reply as the computer has told it; its first legal move if that is none. */
export function replyMove(
  board: VariantChessBoard,
  answer: Pick<VariantMove, 'from' | 'to'> | null,
): VariantMove | undefined {
  const moves = board.legal();
  return moves.find(({ from, to }) => from === answer?.from && to === answer.to) ?? moves[0];
}
