// What is marked on the board of checkers: the last move, what can move, and where it can go.
import { PlaneGeometry, RingGeometry } from 'three';
import type { BoardStage } from '../../boardkit/boardStage';
import { dotMark, lyingMark, squareMark, targetMark } from '../../boardkit/marks';
import { boardPrefs } from '../../boardkit/prefs';
import { squarePlace } from '../squares';
import type { CheckersMove } from './checkersBoard';

const lastMoveColor = '#ffe27a';
const captureColor = '#ff6b4a';
/** As the warning that a capture is due. */
const dueColor = '#ffb02e';

export function markLastMove(stage: BoardStage, { from, path }: CheckersMove): void {
  const mark = (square: number, opacity: number): void => {
    stage.mark(squareMark(lastMoveColor, opacity, 1), squarePlace(stage.cfg, square));
  };
  mark(from, 0.3);
  mark(path.at(-1) ?? from, 0.42);
}

/** The pieces that can move; those that have to capture stand out. */
export function markMovable(stage: BoardStage, legal: readonly CheckersMove[], mustCapture: boolean): void {
  if (!boardPrefs().hints) return;
  const { cfg } = stage;
  for (const from of new Set(legal.map(move => move.from))) {
    const place = squarePlace(cfg, from);
    stage.mark(squareMark(cfg.hintColor, 0.28, 1), place);
    // A ring of four sides.
    const frame = new RingGeometry(mustCapture ? 0.53 : 0.61, 0.7, 4, 1, Math.PI / 4);
    stage.mark(lyingMark(frame, mustCapture ? dueColor : cfg.hintColor, 0.85), place, 0.008);
  }
}

/** The selected piece, and where its moves lead. */
export function markMoves(stage: BoardStage, selected: number, moves: readonly CheckersMove[]): void {
  const { cfg } = stage;
  const { hints } = boardPrefs();
  const drawn = new Set<string>();
  stage.mark(squareMark(cfg.hintColor, 0.55), squarePlace(cfg, selected));
  for (const { caps, path } of moves) {
    const isCapture = caps.length > 0;
    const mark = isCapture ? targetMark(captureColor, 0, true) : targetMark(cfg.hintColor, 0.16);
    stage.mark(mark, squarePlace(cfg, path.at(-1) ?? selected), 0.01);
    if (!hints || !isCapture) continue;
    for (const square of caps) stage.mark(dotMark(captureColor, 0.2), squarePlace(cfg, square));
    for (const [jump, to] of path.entries()) {
      const from = path[jump - 1] ?? selected;
      // Several ways may begin alike.
      const leg = `${from} ${to}`;
      if (!drawn.has(leg)) markLeg(stage, from, to);
      drawn.add(leg);
    }
  }
}

/** A line from landing to landing. */
function markLeg(stage: BoardStage, from: number, to: number): void {
  const start = squarePlace(stage.cfg, from);
  const end = squarePlace(stage.cfg, to);
  const line = lyingMark(new PlaneGeometry(start.distanceTo(end), 0.1), captureColor, 0.85);
  line.rotation.z = Math.atan2(start.z - end.z, end.x - start.x);
  stage.mark(line, start.lerp(end, 0.5), 0.009);
}
