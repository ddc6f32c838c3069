// Whether a position is a chess problem with a single solution, and what makes it a pretty one.
import { kinds } from '../../src/engine/boardgames/variant/pieces';
import { moveKey, type VariantChessBoard, type VariantMove } from '../../src/engine/boardgames/variant/variantBoard';

export interface Problem {
  readonly mate: 1 | 2;
  readonly key: VariantMove;
  /** What the player sees after the key: how many replies dark has, and how many ways of giving mate there are. */
  readonly replies: number;
  readonly mates: number;
  /** The key gives check, takes something, or may itself be taken. */
  readonly checks: boolean;
  readonly takes: boolean;
  readonly offers: boolean;
  /** Other first moves that give check, and so look right. */
  readonly temptations: number;
}

/** Nothing where light has no mate in one or two, or more than one way to it. */
export function findProblem(board: VariantChessBoard): Problem | undefined {
  if (board.turn < 0 || board.inCheck()) return undefined;
  const mates = matingMoves(board);
  const [only] = mates;
  if (only) return mates.length === 1 && !isDoubleStep(only) ? describe(board, 1, only) : undefined;
  const key = onlyKey(board);
  return key && !isDoubleStep(key) ? describe(board, 2, key) : undefined;
}

/** In the usual rules, a pawn beside it might take it on its way. */
function isDoubleStep({ from, piece, to }: VariantMove): boolean {
  return Math.abs(piece) === kinds.pawn && Math.abs(to - from) === 16;
}

export function matingMoves(board: VariantChessBoard): VariantMove[] {
  return board.pseudo().filter(move => {
    board.make(move);
    const mates = board.inCheck() && !board.inCheck(-board.turn) && board.legal().length === 0;
    board.unmake();
    return mates;
  });
}

/** The only first move after which light mates whatever dark does. */
function onlyKey(board: VariantChessBoard): VariantMove | undefined {
  // What dark has found against one move is mostly good against the next.
  let defence = '';
  let found: VariantMove | undefined;
  for (const move of board.legal()) {
    board.make(move);
    const replies = board.legal();
    replies.sort((a, b) => Number(moveKey(b) === defence) - Number(moveKey(a) === defence));
    const best = replies.find(reply => !after(board, reply, () => matingMoves(board).length > 0));
    board.unmake();
    if (best) defence = moveKey(best);
    if (best || replies.length === 0) continue;
    if (found) return undefined;
    found = move;
  }
  return found;
}

function after<T>(board: VariantChessBoard, move: VariantMove, look: () => T): T {
  board.make(move);
  const seen = look();
  board.unmake();
  return seen;
}

function describe(board: VariantChessBoard, mate: 1 | 2, key: VariantMove): Problem {
  const temptations = board.legal().filter(move => move !== key && after(board, move, () => board.inCheck())).length;
  return after(board, key, () => {
    const replies = board.legal();
    const answers = replies.map(reply => after(board, reply, () => matingMoves(board).map(moveKey)));
    return {
      mate,
      key,
      replies: replies.length,
      mates: new Set(answers.flatMap(keys => keys.slice(0, 1))).size,
      checks: board.inCheck(),
      takes: key.captured !== 0,
      offers: replies.some(({ to }) => to === key.to),
      temptations,
    };
  });
}
