// How the computer chooses its move in chess: it looks some moves ahead, and then as far as pieces are taken.
import type { AiLevel } from '../../boardkit/prefs';
import type { ChessBoard, ChessMove } from './chessBoard';
import { inPassing, mostMoves, withRook } from './chessPosition';
import { king, pawn, rook } from './chessSquares';
import { pieceValues } from './chessTables';
import { balance, forceOf, type Weight, weighPieces, worthOf } from './chessWorth';

/** Less one for each move until then. */
const mateScore = 100_000;
const mateInSight = 50_000;
/** Captures after the last full move; one more is only looked at. */
const deepestCapture = 6;
const movesBetweenLooks = 1024;

interface Scored {
  readonly move: ChessMove;
  readonly score: number;
}

interface Thoughts {
  /** The best moves first. */
  readonly best: readonly Scored[];
  /** How many moves ahead everything was looked at. */
  readonly depth: number;
  readonly nodes: number;
}

interface Thinker {
  readonly deepest: number;
  /** Milliseconds. */
  readonly budget: number;
  /** He doesn't tell moves apart whose scores differ by no more. */
  readonly noise: number;
}

const easy = { random: 0.3, budget: 400, noise: 220 };
const medium: Thinker = { deepest: 3, budget: 1200, noise: 30 };
export const hard: Thinker = { deepest: 6, budget: 2600, noise: 0 };

/** The strongest piece taken by the weakest first, then quiet moves as they came. */
export function orderChessMoves(moves: ChessMove[]): ChessMove[] {
  return moves.sort((one, other) => orderKey(other) - orderKey(one));
}

function orderKey({ piece, captured, promo }: ChessMove): number {
  return (captured ? captureKey(piece, captured) : 0) + valueOfKind(promo ?? 0);
}

function captureKey(piece: number, captured: number): number {
  return 10 * valueOfKind(Math.abs(captured)) - valueOfKind(Math.abs(piece));
}

function valueOfKind(kind: number): number {
  return pieceValues[kind] as number;
}

export class ChessSearch {
  /** Moves tried. */
  nodes = 0;
  /** Time is up, and what was being looked at is worth nothing. */
  stop = false;
  private readonly deadline: number;
  private readonly quiesce: boolean;

  /** The moves of each position on the way, in the room of `mostMoves` each; those that only take come last. */
  private moves = new Int32Array(0);
  private captures = 0;

  /** Of the position that is being looked at. */
  private readonly weight: Weight = { worth: 0, force: 0 };

  constructor(deadline: number, quiesce: boolean) {
    this.deadline = deadline;
    this.quiesce = quiesce;
  }

  /**
   * Looks at each of the moves, and gives them with the best first. Without the full window only the best one's score
   * is exact: the others are known to be worse.
   */
  root(board: ChessBoard, depth: number, moves: readonly ChessMove[], fullWindow: boolean): Scored[] {
    this.captures = depth * mostMoves;
    this.moves = new Int32Array(this.captures + (deepestCapture + 1) * mostMoves);
    const scored: Scored[] = [];
    let best = -Infinity;
    for (const move of moves) {
      board.make(move);
      const beta = fullWindow ? Infinity : 1 - best;
      Object.assign(this.weight, weighPieces(board));
      const score = board.repetitions() >= 2 ? 0 : -this.negamax(board, depth - 1, -Infinity, beta, 1);
      board.unmake();
      board.keys.pop();
      if (this.stop) break;
      scored.push({ move, score });
      best = Math.max(best, score);
    }
    return scored.sort((one, other) => other.score - one.score);
  }

  private negamax(board: ChessBoard, depth: number, alpha: number, beta: number, ply: number): number {
    if (depth <= 0) return this.q(board, alpha, beta, 0);
    const { moves, weight } = this;
    const { worth, force } = weight;
    const start = (ply - 1) * mostMoves;
    const end = board.generate(moves, start, false, true);
    if (end === start) return board.inCheck() ? ply - mateScore : 0;
    this.order(board, start, end);
    let best = -Infinity;
    let floor = alpha;
    for (let place = start; place < end; place++) {
      if (this.timeUp()) break;
      const move = moves[place] as number;
      this.weigh(board, move);
      board.play(move);
      const score = -this.negamax(board, depth - 1, -beta, -floor, ply + 1);
      board.unplay(move);
      weight.worth = worth;
      weight.force = force;
      if (score > best) best = score;
      if (score > floor) floor = score;
      if (floor >= beta) break;
    }
    return best;
  }

  /** Goes on until nothing more is taken: a position in the middle of an exchange tells nothing. */
  private q(board: ChessBoard, alpha: number, beta: number, depth: number): number {
    const { moves, weight } = this;
    const { worth, force } = weight;
    const standing = balance(board, weight);
    if (!this.quiesce || depth > deepestCapture) return standing;
    if (standing >= beta) return beta;
    let floor = Math.max(standing, alpha);
    const start = this.captures + depth * mostMoves;
    const end = board.generate(moves, start, true, true);
    this.order(board, start, end);
    for (let place = start; place < end; place++) {
      if (this.timeUp()) break;
      const move = moves[place] as number;
      this.weigh(board, move);
      board.play(move);
      const score = -this.q(board, -beta, -floor, depth + 1);
      board.unplay(move);
      weight.worth = worth;
      weight.force = force;
      if (score >= beta) return beta;
      if (score > floor) floor = score;
    }
    return floor;
  }

  private timeUp(): boolean {
    this.nodes++;
    if (this.nodes % movesBetweenLooks === 0 && performance.now() > this.deadline) this.stop = true;
    return this.stop;
  }

  /** Sorts as `orderChessMoves` does, with the keys in the upper bits of the moves. */
  private order({ b }: ChessBoard, start: number, end: number): void {
    const { moves } = this;
    for (let place = start; place < end; place++) {
      const move = moves[place] as number;
      const extra = move >> 12;
      const captured = b[(move >> 6) & 63] as number;
      let key = 0;
      if (captured !== 0) key = captureKey(b[move & 63] as number, captured);
      if (extra === inPassing) key = captureKey(pawn, pawn);
      else if (extra !== 0 && extra !== withRook) key += valueOfKind(extra);
      let to = place;
      for (; to > start && (moves[to - 1] as number) >> 15 < key; to--) moves[to] = moves[to - 1] as number;
      moves[to] = (key << 15) | move;
    }
  }

  /** What the move, still to be played, does to the worth of the position. */
  private weigh({ b, turn }: ChessBoard, move: number): void {
    const { weight } = this;
    const from = move & 63;
    const to = (move >> 6) & 63;
    const extra = (move >> 12) & 7;
    const piece = b[from] as number;
    const captured = b[to] as number;
    weight.worth += worthOf(piece, to) - worthOf(piece, from);
    if (captured !== 0) {
      weight.worth -= worthOf(captured, to);
      weight.force -= forceOf(captured);
    }
    if (extra === 0) return;
    if (extra === inPassing) weight.worth -= worthOf(-turn, to - 8 * turn);
    else if (extra === king) {
      const [home, place] = to > from ? [from + 3, from + 1] : [from - 4, from - 1];
      weight.worth += worthOf(turn * rook, place) - worthOf(turn * rook, home);
    } else {
      weight.worth += worthOf(turn * extra, to) - worthOf(piece, to);
      weight.force += forceOf(extra);
    }
  }
}

/** Looks one move farther each time, at the most promising ones first, until the level's time is up. */
export function thinkAhead(
  board: ChessBoard,
  moves: readonly ChessMove[],
  { deepest, budget, noise }: Thinker,
): Thoughts {
  const deadline = performance.now() + budget;
  let thoughts: Thoughts = { best: [], depth: 0, nodes: 0 };
  let order = moves;
  for (let depth = 1; depth <= deepest; depth++) {
    const search = new ChessSearch(deadline, true);
    const scored = search.root(board, depth, order, noise > 0);
    const nodes = thoughts.nodes + search.nodes;
    if (scored.length < order.length) return { best: withBetter(thoughts.best, scored[0]), depth: depth - 1, nodes };
    thoughts = { best: scored, depth, nodes };
    order = scored.map(({ move }) => move);
    if (Math.abs(scored[0]?.score ?? 0) > mateInSight) break;
  }
  return thoughts;
}

/** What a search that time has cut short adds to the one before. */
function withBetter(best: readonly Scored[], found: Scored | undefined): readonly Scored[] {
  const [first] = best;
  if (!first || !found || found.score <= first.score) return best;
  return [found, ...best.filter(({ move }) => move !== found.move)];
}

/** Nothing when the side that plays has no move. The board is left as it was. */
export function chooseChessMove(board: ChessBoard, level: AiLevel): ChessMove | undefined {
  const moves = orderChessMoves(board.legal());
  if (level === 'easy') return chooseEasily(board, moves);
  const thinker = level === 'medium' ? medium : hard;
  const { best } = thinkAhead(board, moves, thinker);
  const [first] = best;
  if (!first) return moves[0];
  if (thinker.noise === 0) return first.move;
  return anyOf(best.filter(({ score }) => score >= first.score - thinker.noise))?.move;
}

function chooseEasily(board: ChessBoard, moves: readonly ChessMove[]): ChessMove | undefined {
  if (Math.random() < easy.random) return anyOf(moves);
  const scored = new ChessSearch(performance.now() + easy.budget, false)
    .root(board, 1, moves, true)
    .map(({ move, score }) => ({ move, score: score + (Math.random() - 0.5) * easy.noise }));
  return scored.sort((one, other) => other.score - one.score)[0]?.move ?? moves[0];
}

function anyOf<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(Math.random() * list.length)];
}
