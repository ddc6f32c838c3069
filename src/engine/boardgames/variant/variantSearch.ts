// How the computer plays the chess adventure: it looks ahead as far as its time allows, and judges what it sees there.
import type { AiLevel } from '../../boardkit/prefs';
import { kinds } from './pieces';
import type { VariantChessBoard, VariantMove } from './variantBoard';

/** What an opponent is like: each sees other things in a position. */
export type Personality = 'normal' | 'greedy' | 'aggressive' | 'coward';

interface Strength {
  /** Half-moves that it looks ahead at most. */
  readonly depth: number;
  readonly milliseconds: number;
  /** How much worse than the best a move may look and still be played. */
  readonly noise: number;
  /** How often it plays any move at all. */
  readonly blunders: number;
}

const strengths: Readonly<Record<AiLevel, Strength>> = {
  easy: { depth: 2, milliseconds: 500, noise: 140, blunders: 0.2 },
  medium: { depth: 3, milliseconds: 1200, noise: 35, blunders: 0 },
  hard: { depth: 5, milliseconds: 2400, noise: 0, blunders: 0 },
};

/** By kind. */
const values = [0, 100, 320, 330, 500, 900, 0, 420, 380, 360, 300, 260, 340];

const win = 100_000;
/** From here on a line is won. */
const surelyWon = 50_000;
/** Every move loses the king: mate, or stalemate where there is no check. */
const kingLost = -99_900;

/** Captures that are followed beyond the last half-move. */
const longestExchange = 4;
/** The clock is read once in so many positions. */
const clockEvery = 256;

/** By square: 3 on the four in the middle, 0 on the rim. */
const centrality = Int8Array.from({ length: 64 }, (_, square) => 3.5 - stepsBetween(3.5, 3.5, square));

/** The move of the side to move, or null where it has none. The board stays as it is. */
export function chooseVariantMove(
  board: VariantChessBoard,
  level: AiLevel,
  pers: Personality = 'normal',
  random: () => number = Math.random,
): VariantMove | null {
  const own = board.clone();
  const moves = orderVariantMoves(own.legal(), pers === 'greedy');
  if (moves.length < 2) return moves[0] ?? null;
  // Levels come from storage, too.
  const { blunders, depth: deepest, milliseconds, noise } = strengths[level] ?? strengths.hard;
  if (random() < blunders) return pickOne(moves, random);
  const deadline = performance.now() + milliseconds;
  let scored: ScoredMove[] = moves.map(move => ({ move, score: 0 }));
  for (let depth = 1; depth <= deepest; depth++) {
    const pass = scoreMoves(own, scored, depth, noise, new VariantSearch(deadline, pers));
    if (!pass) break;
    scored = pass.sort((a, b) => b.score - a.score);
    if ((scored[0]?.score ?? 0) > surelyWon) break;
  }
  const best = scored[0]?.score ?? 0;
  return pickOne(
    scored.filter(({ score }) => score >= best - noise).map(({ move }) => move),
    random,
  );
}

interface ScoredMove {
  readonly move: VariantMove;
  readonly score: number;
}

/**
 * The moves with their scores, or nothing when the time was up before every one had its own. A score is exact if it comes
 * within `noise` of the best; of the others it is enough to know that they don't.
 */
function scoreMoves(
  board: VariantChessBoard,
  moves: readonly ScoredMove[],
  depth: number,
  noise: number,
  search: VariantSearch,
): ScoredMove[] | undefined {
  const scored: ScoredMove[] = [];
  let best = Number.NEGATIVE_INFINITY;
  for (const { move } of moves) {
    board.make(move);
    const score = -search.nm(board, depth - 1, Number.NEGATIVE_INFINITY, noise + 1 - best, 1);
    board.unmake();
    if (search.stop) return undefined;
    scored.push({ move, score });
    best = Math.max(best, score);
  }
  return scored;
}

function pickOne(moves: readonly VariantMove[], random: () => number): VariantMove | null {
  return moves[Math.floor(random() * moves.length)] ?? null;
}

/** One pass over the moves to one depth. */
export class VariantSearch {
  readonly deadline: number;
  readonly pers: Personality;
  /** Positions seen. */
  n = 0;
  /** The time is up: what the pass has found doesn't count. */
  stop = false;

  constructor(deadline: number, pers: Personality = 'normal') {
    this.deadline = deadline;
    this.pers = pers;
  }

  time(): boolean {
    if (++this.n % clockEvery === 0 && performance.now() > this.deadline) this.stop = true;
    return this.stop;
  }

  /** The score when only captures are followed, until the position is quiet. */
  q(board: VariantChessBoard, alpha: number, beta: number, qdepth: number): number {
    const standing = evaluateVariant(board, this.pers);
    if (qdepth > longestExchange) return standing;
    if (standing >= beta) return beta;
    let least = Math.max(alpha, standing);
    for (const move of this.ordered(board, true)) {
      if (this.time()) break;
      if (takesKing(move)) return win;
      board.make(move);
      const score = -this.q(board, -beta, -least, qdepth + 1);
      board.unmake();
      if (score >= beta) return beta;
      if (score > least) least = score;
    }
    return least;
  }

  /** The score so many half-moves ahead; `ply` is how many have gone before. */
  nm(board: VariantChessBoard, depth: number, alpha: number, beta: number, ply: number): number {
    if (depth <= 0) return this.q(board, alpha, beta, 0);
    const moves = this.ordered(board, false);
    if (moves.length === 0) return 0;
    let best = Number.NEGATIVE_INFINITY;
    let least = alpha;
    for (const move of moves) {
      if (this.time()) break;
      if (takesKing(move)) return win - ply;
      board.make(move);
      const score = -this.nm(board, depth - 1, -beta, -least, ply + 1);
      board.unmake();
      if (score > best) best = score;
      if (best > least) least = best;
      if (least >= beta) break;
    }
    return best <= kingLost && !board.inCheck() ? 0 : best;
  }

  private ordered(board: VariantChessBoard, capturesOnly: boolean): VariantMove[] {
    return orderVariantMoves(board.pseudo(board.turn, capturesOnly), this.pers === 'greedy');
  }
}

function takesKing({ captured }: VariantMove): boolean {
  return Math.abs(captured) === kinds.king;
}

/** Sorts the list so that what promises most comes first. Those who promise the same keep their order. */
export function orderVariantMoves(moves: VariantMove[], greedy: boolean): VariantMove[] {
  const promises = moves.map(move => promiseOf(move, greedy));
  // Nearly all promise nothing, so that few have to go past others.
  for (let i = 1; i < moves.length; i++) {
    const move = moves[i];
    const promise = promises[i] ?? 0;
    let place = i;
    for (; place > 0 && (promises[place - 1] ?? 0) < promise; place--) {
      promises[place] = promises[place - 1] ?? 0;
      moves[place] = moves[place - 1] as VariantMove;
    }
    if (place === i || !move) continue;
    promises[place] = promise;
    moves[place] = move;
  }
  return moves;
}

function promiseOf({ captured, piece, promo }: VariantMove, greedy: boolean): number {
  let promise = promo ? 800 : 0;
  if (captured !== 0) {
    const kind = Math.abs(captured);
    promise += 10 * (values[kind] ?? 0) - (greedy ? 0 : (values[Math.abs(piece)] ?? 0));
    if (kind === kinds.king) promise += 100_000;
  }
  return promise;
}

/** How the position looks to the side to move; a pawn is worth about 100. */
export function evaluateVariant(board: VariantChessBoard, pers: Personality = 'normal'): number {
  const { b } = board;
  const lightKing = b.indexOf(kinds.king);
  const darkKing = b.indexOf(-kinds.king);
  const pull = pers === 'aggressive' ? 9 : 3;
  let sum = 0;
  for (let square = 0; square < 64; square++) {
    const piece = b[square] ?? 0;
    if (piece === 0) continue;
    const isLight = piece > 0;
    const kind = isLight ? piece : -piece;
    let score = values[kind] ?? 0;
    if (kind !== kinds.king) {
      score += 6 * (centrality[square] ?? 0);
      const enemyKing = isLight ? darkKing : lightKing;
      if (kind === kinds.pawn) score += 8 * (isLight ? (square >> 3) - 1 : 6 - (square >> 3));
      else if (enemyKing >= 0) score += pull * (7 - stepsBetween(enemyKing & 7, enemyKing >> 3, square));
      const ownKing = isLight ? lightKing : darkKing;
      if (pers === 'coward' && ownKing >= 0) score += 6 * (7 - stepsBetween(ownKing & 7, ownKing >> 3, square));
    }
    sum += isLight ? score : -score;
  }
  return sum * board.turn;
}

/** A king's steps from a place to a square. */
function stepsBetween(file: number, rank: number, square: number): number {
  return Math.max(Math.abs((square & 7) - file), Math.abs((square >> 3) - rank));
}
