// How the computer plays checkers: it looks ahead ever deeper until its time is over.
import type { AiLevel } from '../../boardkit/prefs';
import { type CheckersBoard, type CheckersMove, isKing, quietLimit } from './checkersBoard';

interface LevelSkill {
  /** Moves that it looks ahead. */
  readonly depth: number;
  /** Milliseconds. */
  readonly time: number;
  /** By how much a move may be worse than the best and still be played. */
  readonly noise: number;
  /** How often it plays any move at all. */
  readonly blunders: number;
}

const skills: Readonly<Record<AiLevel, LevelSkill>> = {
  easy: { depth: 2, time: 300, noise: 90, blunders: 0.25 },
  medium: { depth: 5, time: 900, noise: 15, blunders: 0 },
  // So little noise loses nothing, and no two matches are the same.
  hard: { depth: 12, time: 1800, noise: 8, blunders: 0 },
};

/** The score of a lost position, but for the moves until then. */
const lost = -100_000;

/** Searches between two looks at the clock. */
const clockStep = 512;

/** One for each depth. */
export interface SearchControl {
  /** The time is over. */
  stop: boolean;
  /** Positions searched. */
  n: number;
}

/** What the position is worth to the side to move. A man counts about 100. */
export function evaluateCheckers({ b, turn }: CheckersBoard): number {
  let sum = 0;
  let pieces = 0;
  for (let square = 0; square < 64; square++) {
    const piece = b[square] ?? 0;
    if (piece === 0) continue;
    pieces++;
    const file = square & 7;
    const rank = square >> 3;
    let value = isKing(piece) ? 330 : 100;
    if (!isKing(piece)) {
      const advanced = piece > 0 ? rank : 7 - rank;
      value += 6 * advanced + (advanced === 0 ? 12 : 0);
    }
    if (file > 1 && file < 6 && rank > 1 && rank < 6) value += 8;
    if (file === 0 || file === 7) value -= 4;
    sum += piece > 0 ? value : -value;
  }
  // Whoever is ahead wants to exchange.
  return turn * (sum + Math.sign(sum) * 2 * (24 - pieces));
}

/** The most promising first, in place. */
export function orderCheckersMoves(moves: CheckersMove[]): CheckersMove[] {
  return moves.sort((a, b) => b.caps.length - a.caps.length || Number(b.promote) - Number(a.promote));
}

/** The position's score for the side to move, which has come here by `ply` moves. */
export function searchCheckers(
  board: CheckersBoard,
  depth: number,
  alpha: number,
  beta: number,
  ply: number,
  deadline: number,
  control: SearchControl,
): number {
  control.n++;
  if (control.n % clockStep === 0 && performance.now() > deadline) control.stop = true;
  if (control.stop) return 0;
  let moves = board.legal();
  if (moves.length === 0) return lost + ply;
  if (board.quiet >= quietLimit) return 0;
  let best = Number.NEGATIVE_INFINITY;
  if (depth <= 0) {
    const captures = moves[0]?.caps.length !== 0;
    if (!captures || !board.rules.forced) best = evaluateCheckers(board);
    if (!captures || best >= beta) return best;
    // Nobody has to capture: the side to move may also leave it at that.
    if (!board.rules.forced) moves = moves.filter(({ caps }) => caps.length > 0);
  }
  let least = Math.max(alpha, best);
  for (const move of orderCheckersMoves(moves)) {
    board.make(move);
    const score = -searchCheckers(board, depth - 1, -beta, -least, ply + 1, deadline, control);
    board.unmake();
    if (control.stop) return Number.isFinite(best) ? best : 0;
    best = Math.max(best, score);
    least = Math.max(least, score);
    if (least >= beta) break;
  }
  return best;
}

/** The move of the side to move, or null where it has none. The board stays as it is. */
export function chooseCheckersMove(
  board: CheckersBoard,
  level: AiLevel,
  random: () => number = Math.random,
): CheckersMove | null {
  const { blunders, depth, noise, time } = skills[level] ?? skills.hard;
  const trial = board.clone();
  const moves = orderCheckersMoves(trial.legal());
  const any = (of: readonly CheckersMove[]): CheckersMove | null => of[Math.floor(random() * of.length)] ?? null;
  if (moves.length < 2) return moves[0] ?? null;
  if (random() < blunders) return any(moves);
  const deadline = performance.now() + time;
  let scored: readonly ScoredMove[] = moves.map(move => ({ move, score: 0 }));
  for (let ahead = 1; ahead <= depth && bestOf(scored) <= -lost / 2; ahead++) {
    const next = scoreMoves(trial, scored, ahead, deadline);
    if (!next) break;
    scored = next;
  }
  const best = bestOf(scored);
  // No win is put off.
  const enough = Math.abs(best) > -lost / 2 ? best : best - noise;
  return any(scored.filter(({ score }) => score >= enough).map(({ move }) => move));
}

interface ScoredMove {
  readonly move: CheckersMove;
  readonly score: number;
}

function bestOf(scored: readonly ScoredMove[]): number {
  return Math.max(...scored.map(({ score }) => score));
}

/** Looks this many moves ahead after each move, the best first; nothing if the time is over before. */
function scoreMoves(
  board: CheckersBoard,
  moves: readonly ScoredMove[],
  ahead: number,
  deadline: number,
): ScoredMove[] | undefined {
  const control: SearchControl = { stop: false, n: 0 };
  const scored: ScoredMove[] = [];
  for (const { move } of moves) {
    board.make(move);
    const score = -searchCheckers(board, ahead - 1, -Infinity, Infinity, 1, deadline, control);
    board.unmake();
    if (control.stop) return undefined;
    scored.push({ move, score });
  }
  return scored.sort((a, b) => b.score - a.score);
}
