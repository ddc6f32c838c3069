// Games that the computer plays against itself, quickly and not too well, so that their positions hold surprises.
import { VariantChessBoard, type VariantMove } from '../../src/engine/boardgames/variant/variantBoard';
import { type Personality, VariantSearch } from '../../src/engine/boardgames/variant/variantSearch';

type Chance = () => number;

/** Positions in which the kings are safe already: this chess has no castling. */
const starts = [
  'r1bq1rk1/pppp1ppp/2n2n2/2b1p3/2B1P3/2N2N2/PPPP1PPP/R1BQ1RK1 w',
  'r1bq1rk1/ppp1bppp/2np1n2/4p3/4P3/2NPBN2/PPPQ1PPP/2KR1B1R w',
  'rn1q1rk1/pbppbppp/1p2pn2/8/2PP4/2N2NP1/PP2PPBP/R1BQ1RK1 w',
  '2kr1bnr/pppq1ppp/2npb3/4p3/4P3/2NP1N2/PPP1BPPP/R1BQ1RK1 w',
  'rnbq1rk1/ppp1ppbp/3p1np1/8/3PP3/2N1BN2/PPP1BPPP/R2Q1RK1 w',
];

/** Light always attacks; dark may be anything. */
const darkWays: readonly Personality[] = ['normal', 'greedy', 'aggressive'];

const longestGame = 90;
/** By how much a move may look worse than another and still be played before it. */
const sloppiness = 60;

/** The position before each move of one game; the board is the same one all the time. */
export function* playOut(random: Chance): Generator<VariantChessBoard> {
  const board = VariantChessBoard.fromText(pickOf(starts, random));
  const dark = pickOf(darkWays, random);
  while (board.plies < longestGame) {
    yield board;
    const move = quickMove(board, board.turn > 0 ? 'aggressive' : dark, random);
    if (!move) return;
    board.make(move);
  }
}

function quickMove(board: VariantChessBoard, pers: Personality, random: Chance): VariantMove | undefined {
  let best: VariantMove | undefined;
  let most = Number.NEGATIVE_INFINITY;
  const search = new VariantSearch(Number.POSITIVE_INFINITY, pers);
  for (const move of board.legal()) {
    board.make(move);
    const score = sloppiness * random() - search.q(board, Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY, 0);
    board.unmake();
    if (score <= most) continue;
    best = move;
    most = score;
  }
  return best;
}

export function pickOf<T>(list: readonly T[], random: Chance): T {
  return list[Math.floor(random() * list.length)] as T;
}
