// How the computer plays checkers.
import type { AiLevel } from '../../boardkit/prefs';
import type { CheckersBoard, CheckersMove } from './checkersBoard';

/** The move of the side to move, or null where it has none. The board stays as it is. */
export function chooseCheckersMove(_board: CheckersBoard, _level: AiLevel): CheckersMove | null {
  return null;
}
