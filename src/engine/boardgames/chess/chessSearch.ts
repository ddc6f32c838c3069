// How the computer chooses its move in chess: it looks some moves ahead, and then as far as pieces are taken.
import type { AiLevel } from '../../boardkit/prefs';
import type { ChessBoard, ChessMove } from './chessBoard';
import { inPassing, mostMoves, withRook } from './chessPosition';
import { fileOf, king, pawn, rankOf, rook } from './chessSquares';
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

export interface Thinker {
  readonly deepest: number;
  /** Milliseconds. */
  readonly budget: number;
  /** He doesn't tell moves apart whose scores differ by no more. */
  readonly noise: number;
  /** The other side has only its king left: he drives it to a corner, and follows it with his own. */
  readonly hunts?: boolean;
}

const easy = { random: 0.3, budget: 400, noise: 220 };
const medium: Thinker = { deepest: 3, budget: 1200, noise: 30 };
/** So little noise loses nothing, and no two matches are the same. */
export const hard: Thinker = { deepest: 6, budget: 2600, noise: 5 };
/** Whoever has only his king left is mated on every level. */
const mating: Thinker = { ...hard, noise: 0, hunts: true };

/** For each square that the hunted king is nearer to a corner, or to the hunter's. */
const huntStep = 20;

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
  /** The side that hunts a king who stands alone; 0 for none. */
  private readonly hunter: number;

  /** The moves of each position on the way, in the room of `mostMoves` each; those that only take come last. */
  private moves = new Int32Array(0);
  private captures = 0;

  /** Of the position that is being looked at. */
  private readonly weight: Weight = { worth: 0, force: 0 };

  constructor(deadline: number, quiesce: boolean, hunter = 0) {
    this.deadline = deadline;
    this.quiesce = quiesce;
    this.hunter = hunter;
  }

  /**
   * Looks at each of the moves, and gives them with the best first. Scores are exact that come within `noise` of the
   * best one: the others are known to be worse.
   */
  root(board: ChessBoard, depth: number, moves: readonly ChessMove[], noise: number): Scored[] {
    this.captures = depth * mostMoves;
    this.moves = new Int32Array(this.captures + (deepestCapture + 1) * mostMoves);
    const scored: Scored[] = [];
    let best = -Infinity;
    for (const move of moves) {
      board.make(move);
      const beta = noise + 1 - best;
      Object.assign(this.weight, weighPieces(board));
      let score = board.repetitions() >= 2 ? 0 : -this.negamax(board, depth - 1, -Infinity, beta, 1);
      if (score > 0 && canRepeat(board)) score = 0;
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
    const standing = balance(board, weight) + (this.hunter === 0 ? 0 : huntWorth(board, this.hunter));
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

/** How far the hunt has come, for the side that plays. */
function huntWorth(board: ChessBoard, hunter: number): number {
  const own = board.kingOf(hunter);
  const prey = board.kingOf(-hunter);
  const [file, rank] = [fileOf(prey), rankOf(prey)];
  const fromMiddle = Math.max(3 - file, file - 4) + Math.max(3 - rank, rank - 4);
  const apart = Math.max(Math.abs(file - fileOf(own)), Math.abs(rank - rankOf(own)));
  return huntStep * (fromMiddle - apart) * hunter * board.turn;
}

/** Whether the side that plays can bring about a position for the third time, which is a draw. */
function canRepeat(board: ChessBoard): boolean {
  return board.legal().some(move => {
    board.make(move);
    const isDraw = board.repetitions() >= 3;
    board.takeBack();
    return isDraw;
  });
}

/** Looks one move farther each time, at the most promising ones first, until the level's time is up. */
export function thinkAhead(
  board: ChessBoard,
  moves: readonly ChessMove[],
  { deepest, budget, hunts, noise }: Thinker,
): Thoughts {
  const deadline = performance.now() + budget;
  let thoughts: Thoughts = { best: [], depth: 0, nodes: 0 };
  let order = moves;
  for (let depth = 1; depth <= deepest; depth++) {
    const search = new ChessSearch(deadline, true, hunts ? board.turn : 0);
    const scored = search.root(board, depth, order, noise);
    const nodes = thoughts.nodes + search.nodes;
    if (scored.length < order.length) return { best: withDeeper(thoughts.best, scored), depth: depth - 1, nodes };
    thoughts = { best: scored, depth, nodes };
    order = scored.map(({ move }) => move);
    if (Math.abs(scored[0]?.score ?? 0) > mateInSight) break;
  }
  return thoughts;
}

/**
 * What a search that time has cut short adds to the one before. Scores of two depths can't be compared: as soon as the
 * deeper one has two moves to choose between, it counts alone.
 */
function withDeeper(best: readonly Scored[], deeper: readonly Scored[]): readonly Scored[] {
  if (deeper.length < 2) return best;
  const unseen = best.filter(({ move }) => !deeper.some(seen => seen.move === move));
  return [...deeper, ...unseen.map(({ move }) => ({ move, score: -Infinity }))];
}

/** Nothing when the side that plays has no move. The board is left as it was. */
export function chooseChessMove(board: ChessBoard, level: AiLevel, random = Math.random): ChessMove | undefined {
  const moves = orderChessMoves(board.legal());
  if (hasOnlyKing(board, -board.turn)) return chooseAhead(board, moves, mating, random);
  if (level === 'easy') return chooseEasily(board, moves, random);
  return chooseAhead(board, moves, level === 'medium' ? medium : hard, random);
}

function hasOnlyKing({ b }: ChessBoard, side: number): boolean {
  return b.every(piece => piece * side <= 0 || piece === side * king);
}

/** Any of the moves that look as good as the best. */
export function chooseAhead(
  board: ChessBoard,
  moves: readonly ChessMove[],
  thinker: Thinker,
  random = Math.random,
): ChessMove | undefined {
  const { best } = thinkAhead(board, moves, thinker);
  const highest = best[0]?.score ?? 0;
  // No mate is put off.
  const enough = Math.abs(highest) > mateInSight ? highest : highest - thinker.noise;
  return (
    anyOf(
      best.filter(({ score }) => score >= enough),
      random,
    )?.move ?? moves[0]
  );
}

function chooseEasily(board: ChessBoard, moves: readonly ChessMove[], random: () => number): ChessMove | undefined {
  if (random() < easy.random) return anyOf(moves, random);
  const scored = new ChessSearch(performance.now() + easy.budget, false)
    .root(board, 1, moves, Infinity)
    .map(({ move, score }) => ({ move, score: score + (random() - 0.5) * easy.noise }));
  return scored.sort((one, other) => other.score - one.score)[0]?.move ?? moves[0];
}

function anyOf<T>(list: readonly T[], random: () => number): T | undefined {
  return list[Math.floor(random() * list.length)];
}
