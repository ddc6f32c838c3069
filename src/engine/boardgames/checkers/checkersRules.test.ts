/*
 * Checks the rules of checkers and the computer's play, on small positions written as ranks and on
 * whole games from the start. Cases compare the legal moves, the status or the score of a board,
 * and name moves by the numbers of their squares. Helpers that try moves on a board take each one
 * back before the next, so the caller finds it unchanged. The chance behind the thousand games and
 * the easy level is seeded or scripted, which keeps those results the same in every run.
 */
import { describe, expect, test } from 'vitest';
import { seededRandom } from '../../base/chance';
import { CheckersBoard, type CheckersMove, type CheckersRules } from './checkersBoard';
import { chooseCheckersMove, evaluateCheckers, searchCheckers } from './checkersSearch';

const codes: Readonly<Record<string, number>> = { o: 1, O: 2, x: -1, X: -2 };

/** A position from its eight ranks, the last one first: `o` a light man, `O` a light king, `x` and `X` dark ones. */
function position(ranks: string, rules?: Partial<CheckersRules>): CheckersBoard {
  const board = CheckersBoard.initial(rules);
  // Square 0 is the first file of the lowest rank, so the ranks are turned round, but not the
  // files within them. In the first capture below, the light man stands on file 4 of rank 4,
  // counted from 0: square 36, written 19.
  const pieces = ranks.split('/').reverse().join('');
  expect(pieces).toHaveLength(64);
  // Only the pieces are replaced. The side to move stays that of the start, light, and a sign
  // without a code leaves its square empty.
  board.b = Int8Array.from(pieces, piece => codes[piece] ?? 0);
  return board;
}

function moves(board: CheckersBoard): string[] {
  return board.legal().map(move => board.notation(move));
}

/**
 * Counts the lines of exactly this many moves. At depth 1 the number of legal moves is the answer,
 * so the last move is not played. The depth must begin at 1 or more, because 0 would step past
 * that end.
 */
function countLines(board: CheckersBoard, depth: number): number {
  const legal = board.legal();
  if (depth === 1) return legal.length;
  return legal.reduce((sum, move) => {
    board.make(move);
    const lines = countLines(board, depth - 1);
    board.unmake();
    return sum + lines;
  }, 0);
}

/**
 * Throws on a name that is not legal, so a wrong line of play fails here and does not go on from
 * another position.
 */
function play(board: CheckersBoard, name = ''): void {
  const move = board.legal().find(legal => board.notation(legal) === name);
  if (!move) throw new Error(`${name} is no move here`);
  board.make(move);
}

function search(board: CheckersBoard, depth: number): { score: number; searches: number } {
  const control = { stop: false, n: 0 };
  // The window is fully open and the deadline endless, so the clock cannot cut the search short,
  // and n counts each position visited.
  const score = searchCheckers(board, depth, -Infinity, Infinity, 0, Infinity, control);
  return { score, searches: control.n };
}

/** The move that looks best right after it, or one of those. */
function quickMove(board: CheckersBoard, random: () => number): CheckersMove | undefined {
  const scored = board.legal().map(move => {
    board.make(move);
    // After the move the other side is to move, hence the minus. Up to 20 points of chance, a
    // fifth of a man, vary the games without often giving pieces away.
    const score = 20 * random() - search(board, 0).score;
    board.unmake();
    return { move, score };
  });
  return scored.sort((a, b) => b.score - a.score)[0]?.move;
}

describe('the rules', () => {
  test('lines of play from the start', () => {
    const board = CheckersBoard.initial();
    expect([1, 2, 3, 4, 5, 6].map(depth => countLines(board, depth))).toEqual([7, 49, 302, 1469, 7473, 37_628]);
  });

  // In the last row the man on 3 takes three pieces by way of 12 and 19, so the man on 1, who
  // could take only one, may not move.
  test.each([
    [
      'a man captures backwards, and has to',
      '......../......../......../....o.../...x..../......../......../........',
      ['19x10'],
    ],
    [
      'a king lands on each free square beyond',
      '......../......../.....x../......../......../......../......../O.......',
      ['1x28', '1x32'],
    ],
    [
      'nobody is jumped twice, and a way may end where it began',
      '......../......../......../..x.x.../......../..x.x.../...o..../........',
      ['6x15x22x13x6', '6x13x22x15x6'],
    ],
    [
      'a king does not fly past a piece that it has taken',
      '......../......../......../..x...x./...x..../......x./.O....../........',
      ['5x23x16x7', '5x23x16x3'],
    ],
    [
      'the most pieces must be taken',
      '......../......../...x..../......../.....x../......../.x...x../o...o...',
      ['3x12x19x26'],
    ],
  ])('%s', (_what, ranks, expected) => {
    expect(moves(position(ranks))).toEqual(expected);
  });

  test('where captures are free, all moves are', () => {
    const ranks = '......../......../...x..../......../.....x../......../.x...x../o...o...';
    // Now the capture of one and the plain step are legal too, but the long capture is still
    // listed whole, not cut short at 12 or 19.
    expect(moves(position(ranks, { forced: false }))).toEqual(['1x10', '3x12x19x26', '3-6']);
  });

  // In the first row the man jumps from rank 5 to rank 7, counted from 0, and on to rank 5 again.
  // In the second nothing is left to take on rank 7, so he stays there and is crowned.
  test.each([
    [
      'stays one when it jumps on from the last rank',
      '......../..x.x.../.o....../......../......../......../......../........',
      1,
    ],
    ['becomes a king when it ends there', '......../..x...../.o....../......../......../......../......../........', 2],
  ])('a man %s', (_what, ranks, piece) => {
    const board = position(ranks);
    const [move] = board.legal();
    if (move) board.make(move);
    // Without a move this reads square 0, which is empty, and the test fails as it should.
    expect(board.b[move?.path.at(-1) ?? 0]).toBe(piece);
  });

  test('forty moves of kings without a capture are a draw; a man’s move begins the count anew', () => {
    const board = position('.X....../......../.......x/......../......../......../......../O.......');
    const kings = ['1-5', '29-25', '5-1', '25-29'];
    // Four moves bring both kings back to where they began. The 39th is 5-1, which leaves dark to
    // move, one short of the limit: the clone breaks the count with a man, the board itself
    // completes it.
    for (let i = 0; i < 39; i++) play(board, kings[i % 4]);
    expect(board.status()).toEqual({ over: false });
    const other = board.clone();
    play(other, '24-20');
    expect(other.quiet).toBe(0);
    play(board, '25-29');
    expect(board.status()).toEqual({ over: true, winner: 0, reason: 'quiet' });
    // The search looks at the limit before it tries a move, so the score is 0 whatever the pieces
    // are worth.
    expect(search(board, 3).score).toBe(0);
  });

  test('whoever cannot move has lost', () => {
    const board = position('......../......../......../......../......../..x...../.x....../o.......');
    expect(board.status()).toEqual({ over: true, winner: -1, reason: 'nomoves' });
  });

  test('a thousand games that the computer plays alone end, and can be taken back to their start', () => {
    const random = seededRandom(7);
    const start = CheckersBoard.initial().serialize();
    const winners = new Set<number>();
    for (let game = 0; game < 1000; game++) {
      const board = CheckersBoard.initial();
      let status = board.status();
      while (!status.over) {
        const move = quickMove(board, random);
        if (!move) throw new Error('the computer has no move');
        board.make(move);
        status = board.status();
      }
      winners.add(status.winner);
      // The loop ends when unmake has no move left to take back.
      while (board.unmake());
      expect(board.serialize()).toEqual(start);
    }
    expect(winners).toEqual(new Set([1, -1, 0]));
  });
});

describe('the computer', () => {
  test('a position is worth to one side what it costs the other', () => {
    const board = position('.X...x../x...x.x./.....x../o......./...x..../..o...o./.o...o../O.o.....');
    const turned = board.clone();
    // Turns the board by half and swaps the colours: a light man on square 1 becomes a dark one on
    // 62. The side to move stays, so the score must change its sign and nothing else.
    turned.b = board.b.map((_, square, b) => -(b[63 - square] ?? 0));
    expect(evaluateCheckers(board)).toBeLessThan(0);
    expect(evaluateCheckers(turned)).toBe(-evaluateCheckers(board));
  });

  test('gives a man away to take four, and does not use all its time once it has won', () => {
    const board = position('......../......../...x.x../......../...x.x../......../.....o../..o...o.');
    const start = performance.now();
    const move = chooseCheckersMove(board, 'hard');
    // Dark has to take the man on 11, and whichever piece does so, a light man from the first rank
    // then takes all four.
    expect(move && board.notation(move)).toBe('7-11');
    // The hard level may think for 1800 ms, so a shorter time shows that the won score ended the
    // deepening, not the clock.
    expect(performance.now() - start).toBeLessThan(1500);
  });

  test('on the easy level it moves without a thought now and then', () => {
    const board = position('......../......../...x..../......../.....x../......../.x...x../o...o...', {
      forced: false,
    });
    // The first draw is held against the 0.25 of the easy level: 0.2 picks any move, 0.3 searches.
    // The second picks from the list: 0.99 of three moves gives place 2, the last, and captures
    // are sorted to the front.
    const chosen = [0.2, 0.3].map(first => {
      const draws = [first, 0.99];
      return chooseCheckersMove(board, 'easy', () => draws.shift() ?? 0);
    });
    expect(chosen.map(move => move && board.notation(move))).toEqual(['3-6', '3x12x19x26']);
  });

  test('where captures are free, it looks no further than they go, and leaves those that cost more', () => {
    const crowded = '.x.x.x.x/..x...x./.x.....x/..x.x.../...o.o../o.....o./.o.o...o/o.o.o.o.';
    // Past its depth the search follows captures only; with plain moves as well, so full a board
    // would go far beyond 100.
    expect(search(position(crowded, { forced: false }), 1).searches).toBeLessThan(100);
    const trap = '......../......../.......x/....o.../...o..../x.x...../......../....o...';
    // Light can play 14x5, but 9x2 takes the man back and makes a king, worth 330. Only the forced
    // side must go into that; the free one plays something else.
    const [free = 0, due = 0] = [false, true].map(forced => search(position(trap, { forced }), 1).score);
    expect(free).toBeGreaterThan(due + 200);
  });
});
