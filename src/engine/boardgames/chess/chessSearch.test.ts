/*
 * Checks the computer's chess play against results that can be worked out independently. Positions
 * are read from text by `boardOf`, and a plain minimax gives the scores that `ChessSearch` must
 * match when its window is wide open. Other tests narrow the window, cut the time short, or play
 * whole games through `chooseChessMove` until the board reports an end. Chance is passed in as a
 * function or mocked, so that picks among near-equal moves can be foreseen.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { ChessBoard, type ChessMove } from './chessBoard';
import { ChessSearch, chooseAhead, chooseChessMove, hard, orderChessMoves, thinkAhead } from './chessSearch';
import { evaluateChess } from './chessWorth';
import { boardOf } from './testPositions';

afterEach(() => vi.restoreAllMocks());

/** What a search has to find, without any of its short cuts. */
function plainScore(board: ChessBoard, depth: number, ply = 1): number {
  if (depth === 0) return evaluateChess(board);
  const moves = board.legal();
  // The caller has already made one move, so `ply` starts at 1: a mate there gives −99999, a later
  // one is less bad. Without check it is stalemate, worth 0.
  if (moves.length === 0) return board.inCheck() ? ply - 100_000 : 0;
  return Math.max(...moves.map(move => -after(board, move, () => plainScore(board, depth - 1, ply + 1))));
}

function after<T>(board: ChessBoard, move: ChessMove, ask: () => T): T {
  board.make(move, false);
  const answer = ask();
  board.unmake();
  return answer;
}

/**
 * An infinite deadline keeps the clock out of the result. Infinite noise keeps beta infinite in
 * `root`, so all root scores are exact, and without captures the leaves are plain evaluations.
 */
function search(board: ChessBoard, depth: number, { captures = false, noise = Infinity } = {}) {
  return new ChessSearch(Infinity, captures).root(board, depth, orderChessMoves(board.legal()), noise);
}

describe('the computer at chess', () => {
  // Scores count for the side that plays: the dark queen on a5 mirrors the light one on a4, so 900
  // with dark to play.
  it.each([
    ['8/8/8/8/8/8/8/K6k w - -', 0],
    // Rank 4 of the queen's table differs from wing to wing, and the kings have come out.
    ['4k3/8/8/8/Q7/8/8/4K3 w - -', 900],
    ['4k3/8/8/8/7Q/8/8/4K3 w - -', 895],
    ['4k3/8/8/Q7/8/8/8/4K3 w - -', 895],
    ['4k3/8/8/q7/8/8/8/4K3 b - -', 900],
    ['4k3/8/8/8/q7/8/8/4K3 w - -', -895],
    // Two queens: the kings are better off at home.
    ['q5k1/8/8/8/8/8/8/Q3K3 w - -', -30],
  ])('values %s at %i', (position, score) => {
    expect(evaluateChess(boardOf(position))).toBe(score);
  });

  // The first position offers castling, promotion and taking in passing. In the second, b5xc6 in
  // passing after c7-c5 would clear the rank between the rook on h5 and the king on a5. In the
  // third, Kg6 is stalemate.
  it.each([
    ['r3k2r/pPpp1ppp/8/3Pp3/8/q7/P1P2PPP/R3K2R w KQkq e6', 3],
    ['8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8 w - -', 4],
    ['7k/5Q2/8/6K1/8/8/8/8 w - -', 4],
  ])('sees all that comes: %s, %i moves ahead', (position, depth) => {
    const board = boardOf(position);
    for (const { move, score } of search(board, depth)) {
      expect(score, board.san(move)).toBe(-after(board, move, () => plainScore(board, depth - 1)));
    }
  });

  it.each([0, 30])('finds the same moves that are within %i of the best, with the narrow window', noise => {
    const board = boardOf('r1bqk2r/pppp1ppp/2n2n2/2b1p3/2B1P3/2N2N2/PPPP1PPP/R1BQK2R w KQkq -');
    // Worse moves may carry only a bound, so they are left out. With noise 30 and a best score of
    // 50, beta is −19: a reply reaching it proves the move is worth at most 19, below the limit of
    // 20.
    const near = (scored: ReturnType<typeof search>) =>
      scored.filter(({ score }) => score >= (scored[0]?.score ?? 0) - noise);
    expect(near(search(board, 3, { captures: true, noise }))).toEqual(near(search(board, 3, { captures: true })));
  });

  it('opens matches in several ways that are nearly as good, also on the highest level', () => {
    const board = ChessBoard.initial();
    const thinker = { ...hard, deepest: 5, budget: Infinity };
    // With four moves near the best, these chances pick the places 0, 1, 2 and 3, since 4 × 0.9
    // rounds down to 3.
    const openings = [0, 0.3, 0.6, 0.9].map(chance => {
      const move = chooseAhead(board, board.legal(), thinker, () => chance);
      return move && board.san(move);
    });
    // `san` uses French letters: C knight, D queen, R king, T rook.
    expect(openings.sort()).toEqual(['Cc3', 'Cf3', 'd4', 'e4']);
  });

  it.each([
    ['easy', '8/8/8/4k3/8/8/8/K6R w - -'],
    ['medium', '8/8/8/4k3/8/8/8/K6Q w - -'],
    ['medium', '8/8/8/8/3k4/8/8/R3K3 w - -'],
    ['hard', '8/8/3k4/8/8/8/4P3/4K3 w - -'],
  ] as const)('mates a king that stands alone, on level %s from %s', (level, position) => {
    const board = boardOf(position);
    let status = board.status();
    // A draw ends this loop too, and then fails the comparison with mate below.
    while (!status.over) {
      const flees = () => chooseAhead(board, board.legal(), { ...hard, deepest: 2 }, () => 0);
      const move = board.turn > 0 ? chooseChessMove(board, level) : flees();
      if (!move) throw new Error('no move');
      board.make(move);
      status = board.status();
    }
    expect(status).toEqual({ over: true, result: 'mate', winner: 1 });
  });

  // Easy is absent because it plays a random move with a chance of 0.3.
  it.each(['medium', 'hard'] as const)('mates in one on level %s', level => {
    const board = boardOf('6k1/5ppp/8/8/8/8/5PPP/R2R2K1 w - -');
    const move = chooseChessMove(board, level);
    expect(move && board.san(move)).toMatch(/^T[ad]8\+?#?$/);
  });

  it('holds a position that comes again for a draw', () => {
    const board = boardOf('7k/8/8/8/8/8/Q7/K7 w - -');
    for (const name of ['Db2+', 'Rg8', 'Da2+', 'Rh8']) {
      const move = board.legal().find(move => board.san(move) === name);
      if (move) board.make(move);
    }
    // Also catches a misspelt name above, which the loop would skip silently.
    expect(board.repetitions()).toBe(2);
    const again = search(board, 2).find(({ move }) => board.san(move) === 'Db2+');
    expect(again?.score).toBe(0);
  });

  it('gives up when time is up, with the best so far, and leaves the board as it was', () => {
    const board = ChessBoard.initial();
    board.make(board.legal()[3] as ChessMove);
    const before = [JSON.stringify(board.serialize()), board.history.length];
    const began = performance.now();
    const { best, depth } = thinkAhead(board, board.legal(), { ...hard, deepest: 99, budget: 100 });
    // The clock is read only once in 1024 nodes, so the search overruns its 100 ms a little.
    expect(performance.now() - began).toBeLessThan(1000);
    expect(depth).toBeGreaterThan(1);
    // All 20 replies remain even if the last depth was cut short, because `withDeeper` appends the
    // unseen ones.
    expect(best.length).toBe(20);
    expect([JSON.stringify(board.serialize()), board.history.length]).toEqual(before);
  });

  it('has no move where there is none', () => {
    for (const level of ['easy', 'hard'] as const) {
      expect(chooseChessMove(boardOf('7k/5Q2/6K1/8/8/8/8/8 b - -'), level)).toBeUndefined();
    }
  });

  it('wins on a higher level against a lower one', () => {
    let seed = 1;
    vi.spyOn(Math, 'random').mockImplementation(() => {
      // The products stay below 2^53, so they are exact, and the seed never becomes 0.
      seed = (seed * 48_271) % 2_147_483_647;
      return seed / 2_147_483_647;
    });
    for (const strong of [1, -1]) {
      const board = ChessBoard.initial();
      let status = board.status();
      while (!status.over) {
        const strongMove = () =>
          thinkAhead(board, board.legal(), { deepest: 3, budget: Infinity, noise: 0 }).best[0]?.move;
        const move = board.turn === strong ? strongMove() : chooseChessMove(board, 'easy');
        if (!move) throw new Error('no move');
        board.make(move);
        status = board.status();
      }
      expect(status).toEqual({ over: true, result: 'mate', winner: strong });
    }
  });
});
