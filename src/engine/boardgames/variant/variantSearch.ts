// How the computer plays the chess adventure.
import type { AiLevel } from '../../boardkit/prefs';
import type { VariantChessBoard, VariantMove } from './variantBoard';

/** What an opponent is like: each sees other things in a position. */
export type Personality = 'normal' | 'greedy' | 'aggressive' | 'coward';

/** The move of the side to move, or null where it has none. The board stays as it is. */
export function chooseVariantMove(
  board: VariantChessBoard,
  _level: AiLevel,
  _pers: Personality = 'normal',
): VariantMove | null {
  return board.legal()[0] ?? null;
}
