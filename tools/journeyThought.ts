// How the journey's players think: as the game's own search does, but without a clock, and so that it takes little time.
import { kinds } from '../src/engine/boardgames/variant/pieces';
import type { VariantChessBoard, VariantMove } from '../src/engine/boardgames/variant/variantBoard';
import {
  evaluateVariant,
  orderVariantMoves,
  type Personality,
  VariantSearch,
} from '../src/engine/boardgames/variant/variantSearch';
import type { AiLevel } from '../src/engine/boardkit/prefs';

/** Half-moves, how much worse than the best a move may look, and how often any move is played. */
const strengths: Readonly<Record<AiLevel | 'child', readonly [depth: number, noise: number, blunders: number]>> = {
  child: [1, 150, 0.15],
  easy: [2, 140, 0.2],
  medium: [3, 35, 0],
  // In a page its time ends before the fifth.
  hard: [4, 0, 0],
};

const surelyWon = 50_000;
/** About two pieces. */
const clearLead = 700;

export function think(
  board: VariantChessBoard,
  level: AiLevel | 'child',
  pers: Personality = 'normal',
): VariantMove | null {
  const [depth, noise, blunders] = strengths[level];
  return pickAny(Math.random() < blunders ? board.legal() : bestMoves(board, depth, noise, pers));
}

/** All moves that look no worse than the best one by more than the noise. */
function bestMoves(board: VariantChessBoard, deepest: number, noise: number, pers: Personality): VariantMove[] {
  let moves = orderVariantMoves(board.legal(), pers === 'greedy');
  // The first pass only brings the promising moves to the front.
  for (const depth of deepest > 1 ? [1, deepest] : [1]) {
    const search = new VariantSearch(Number.POSITIVE_INFINITY, pers);
    const scores = new Map<VariantMove, number>();
    let best = Number.NEGATIVE_INFINITY;
    for (const move of moves) {
      board.make(move);
      const score = -search.nm(board, depth - 1, Number.NEGATIVE_INFINITY, noise + 1 - best, 1);
      board.unmake();
      scores.set(move, score);
      best = Math.max(best, score);
    }
    const scoreOf = (move: VariantMove): number => scores.get(move) ?? best;
    moves = moves.toSorted((a, b) => scoreOf(b) - scoreOf(a));
    if (depth === deepest || best > surelyWon) moves = moves.filter(move => scoreOf(move) >= best - noise);
    if (best > surelyWon) break;
  }
  return moves;
}

/** The move of a player who has seen a few games: once he is ahead, he goes for the king. */
export function thinkAhead(board: VariantChessBoard): VariantMove | null {
  if (evaluateVariant(board) < clearLead) return think(board, 'medium');
  const isAlone = board.b.filter(piece => piece < 0).length <= 2;
  return hunt(board, isAlone ? board.legal() : bestMoves(board, 3, 70, 'normal'));
}

/** Drives the dark king into an ever smaller corner, as people learn it, and takes care not to leave it without a move. */
function hunt(board: VariantChessBoard, moves: readonly VariantMove[]): VariantMove | null {
  let best: VariantMove | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (const move of moves) {
    board.make(move);
    const cost = huntCost(board, move);
    board.unmake();
    if (cost >= least && best) continue;
    least = cost;
    best = move;
  }
  return best;
}

function huntCost(board: VariantChessBoard, { from, promo, to }: VariantMove): number {
  const replies = board.legal();
  if (replies.length === 0) return board.inCheck() ? Number.NEGATIVE_INFINITY : 1e6;
  const loss = replies.some(({ captured }) => captured !== 0) ? 1000 : 0;
  const [light, dark] = [board.king(1), board.king(-1)];
  const pawnSteps = board.b[to] === kinds.pawn ? (to >> 3) - (from >> 3) : 0;
  return loss + 8 * roomOf(board, dark) + distance(light, dark) - (promo ? 200 : 6 * pawnSteps) + Math.random();
}

/** On how many squares the dark king could walk about; those that he reaches at once count more where he leaps or slides. */
function roomOf(board: VariantChessBoard, king: number): number {
  const { b, opts } = board;
  const room = new Set([king]);
  const isWild = opts.kingStyle[1] !== 'normal';
  b[king] = 0;
  let steps = 0;
  for (const square of room) {
    b[square] = -kinds.king;
    const ways = board.pseudo(-1).filter(({ from }) => from === square);
    b[square] = 0;
    for (const { to } of ways) {
      const standing = b[to] ?? 0;
      b[to] = -kinds.king;
      if (!room.has(to) && !board.attacked(to, 1)) room.add(to);
      b[to] = standing;
    }
    if (isWild && ++steps === 1) break;
  }
  b[king] = -kinds.king;
  return isWild ? 3 * room.size : room.size;
}

function distance(a: number, b: number): number {
  return Math.max(Math.abs((a & 7) - (b & 7)), Math.abs((a >> 3) - (b >> 3)));
}

function pickAny<T>(list: readonly T[]): T | null {
  return list[Math.floor(Math.random() * list.length)] ?? null;
}
