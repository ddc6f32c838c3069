// What lies on the squares: the last move, a king in check, and where the selected piece can go.

import { squareMark, targetMark } from '../../boardkit/marks';
import { boardPrefs } from '../../boardkit/prefs';
import { squarePlace } from '../squares';
import type { ChessMatch } from './chessMatch';

const lastMoveColor = '#ffe27a';
const checkColor = '#ff3b3b';
const captureColor = '#ff6b4a';

export function refreshMarks(match: ChessMatch): void {
  const { board, cfg, lastMove, legal, selected } = match;
  const paint = (square: number, color: string, opacity: number, lift: number): void => {
    match.mark(squareMark(color, opacity, 1), squarePlace(cfg, square), lift);
  };
  match.clearMarks();
  if (lastMove) {
    paint(lastMove.from, lastMoveColor, 0.32, 0.006);
    paint(lastMove.to, lastMoveColor, 0.42, 0.006);
  }
  if (board.inCheck()) paint(board.kings[board.turn > 0 ? 0 : 1], checkColor, 0.55, 0.008);
  if (selected < 0) return;
  paint(selected, cfg.hintColor, 0.55, 0.009);
  if (!boardPrefs().hints) return;
  // A promotion is four moves to one square.
  for (const { captured, from, promo, to } of legal) {
    if (from !== selected || (promo && promo !== 5)) continue;
    const shape = captured ? targetMark(captureColor, 0, true) : targetMark(cfg.hintColor);
    match.mark(shape, squarePlace(cfg, to), 0.01);
  }
}
