/*
 * Checks the chess board: which moves it finds, how it writes them, when a game is over, and that
 * moves can be taken back. Move counts are compared with those of chessops, an independent
 * library, and the other cases with results written out here. Positions come from boardOf, and
 * moves are mostly found by their Portuguese names, as san gives them by default.
 */
import { Chess } from 'chessops/chess';
import { perft } from 'chessops/debug';
import { parseFen } from 'chessops/fen';
import { describe, expect, it } from 'vitest';
import { ChessBoard, type ChessMove } from './chessBoard';
import { boardOf } from './testPositions';

/** Castling, pawns taken in passing, promotions, pins and double checks. */
const lively = [
  'r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R w KQkq -',
  'r3k2r/Pppp1ppp/1b3nbN/nP6/BBP1P3/q4N2/Pp1P2PP/R2Q1RK1 w kq -',
  '8/2p5/3p4/KP5r/1R3p1k/8/4P1P1/8 w - -',
  'n1n5/PPPk4/8/8/8/8/4Kppp/5N1N b - -',
  '4r1k1/5pp1/8/3Pn3/2p5/8/PP1P1PPP/R3K2R b KQ -',
];

function countLines(board: ChessBoard, depth: number): number {
  const moves = board.legal();
  if (depth === 1) return moves.length;
  return moves.reduce((sum, move) => {
    // A trial move without a key, because unmake leaves the keys alone: a recorded one would stay
    // behind and count as a repetition.
    board.make(move, false);
    const count = countLines(board, depth - 1);
    board.unmake();
    return sum + count;
  }, 0);
}

/**
 * Plays names parted by single spaces. These moves are recorded, so repetitions can be counted
 * afterwards.
 */
function play(board: ChessBoard, names: string): void {
  for (const name of names.split(' ')) board.make(moveOf(board, name));
}

function moveOf(board: ChessBoard, name: string): ChessMove {
  const move = board.legal().find(move => board.san(move) === name);
  if (!move) throw new Error(`${name} is no move here.`);
  return move;
}

describe('a chess board', () => {
  it.each(lively)('knows all moves: %s', position => {
    // The positions above leave out the two move counters, which are added here for the other
    // library.
    const other = Chess.fromSetup(parseFen(`${position} 0 1`).unwrap()).unwrap();
    expect(countLines(boardOf(position), 4)).toBe(perft(other, 4));
  });

  it('lists moves by squares, and each piece’s in the order of its steps', () => {
    const board = boardOf('r3k3/1P6/8/2pP4/8/8/8/R3K2N w Q c6');
    const names = board.legal().map(move => board.san(move));
    // The order is compared as well. A promotion gives four moves: queen, knight, rook, bishop.
    expect(names.join(' ')).toBe(
      'Tb1 Tc1 Td1 Ta2 Ta3 Ta4 Ta5 Ta6 Ta7 Txa8+ Rf2 Rd2 Rf1 Rd1 Re2 O-O-O Cg3 Cf2 d6 dxc6 b8=D+ b8=C b8=T+ b8=B bxa8=D+ bxa8=C bxa8=T+ bxa8=B',
    );
    // Captures only, yet b8 is listed too: a promotion counts here even when it takes nothing.
    expect(board.pseudo(true).map(move => board.san(move, 'en'))).toEqual([
      'Rxa8+',
      'dxc6',
      'b8=Q+',
      'b8=N',
      'b8=R+',
      'b8=B',
      'bxa8=Q+',
      'bxa8=N',
      'bxa8=R+',
      'bxa8=B',
    ]);
  });

  // Each row finds the move by its Portuguese name and writes it in English. For Dh4e1, the queen
  // on h1 shares the file and the one on e4 the rank, so the whole square is needed; for C1f3 the
  // rank is enough.
  it.each([
    ['4k3/8/8/8/8/8/8/4K1N1 w - -', 'Cf3', 'Nf3'],
    ['4k3/8/8/3pP3/8/8/8/4K3 w - d6', 'exd6', 'exd6'],
    ['4k3/8/8/8/8/8/4K3/R4R2 w - -', 'Tad1', 'Rad1'],
    ['8/4P1pk/7p/8/8/8/8/K5Q1 w - -', 'e8=D', 'e8=Q'],
    ['k7/4P3/1K6/8/8/8/8/8 w - -', 'e8=D#', 'e8=Q#'],
    ['4k3/8/8/8/8/5N2/8/1N2K3 w - -', 'Cbd2', 'Nbd2'],
    ['4k3/8/8/6N1/8/8/8/4K1N1 w - -', 'C1f3', 'N1f3'],
    ['8/k7/8/8/4Q2Q/8/8/K6Q w - -', 'Dh4e1', 'Qh4e1'],
    ['5k2/8/8/8/8/8/8/4K2R w K -', 'O-O+', 'O-O+'],
    ['2rkr3/2p1p3/8/8/8/8/8/R3K3 w Q -', 'O-O-O#', 'O-O-O#'],
    // The other rook is pinned, so nobody can mean it.
    ['4r2k/8/8/8/8/8/4R3/R3K3 w - -', 'Ta2', 'Ra2'],
  ])('writes moves down: %s %s', (position, name, english) => {
    const board = boardOf(position);
    expect(board.san(moveOf(board, name), 'en')).toBe(english);
  });

  // A fourth field of 100 sets the count of quiet half-moves. The two bishops play on, since only
  // one knight or bishop beside the kings makes a draw by material.
  it.each([
    ['7k/5Q2/6K1/8/8/8/8/8 b - -', { over: true, result: 'stalemate', winner: 0 }],
    // A mate comes before the fiftieth quiet move.
    ['7k/6Q1/6K1/8/8/8/8/8 b - - 100', { over: true, result: 'mate', winner: 1 }],
    ['7k/8/6K1/8/8/8/8/Q7 b - - 100', { over: true, result: 'fifty', winner: 0 }],
    ['7k/8/6K1/8/8/8/8/N7 b - -', { over: true, result: 'material', winner: 0 }],
    ['7k/b7/6K1/8/8/8/8/B7 w - -', { over: false, check: false }],
    ['7k/8/5K2/8/8/8/8/7R b - -', { over: false, check: true }],
  ])('knows when the game is over: %s', (position, status) => {
    expect(boardOf(position).status()).toEqual(status);
  });

  it('is drawn by fifty quiet moves of each side, and no earlier', () => {
    const board = boardOf('k7/8/8/8/8/8/8/K6R w - -');
    // Tries a move and tells whether the game can go on after it without a capture, a mate, a
    // stalemate or a third repetition, so that no other ending comes before the fiftieth move.
    const isQuiet = (move: ChessMove): boolean => {
      board.make(move);
      const goesOn = !move.captured && board.legal().length > 0 && board.repetitions() < 3;
      // The trial was recorded so that repetitions could see it; takeBack removes its key too,
      // which unmake would not.
      board.takeBack();
      return goesOn;
    };
    for (let played = 1; played <= 100; played++) {
      expect(board.status().over).toBe(false);
      const move = board.legal().find(isQuiet);
      if (move) board.make(move);
    }
    expect(board.status()).toEqual({ over: true, result: 'fifty', winner: 0 });
  });

  it('is drawn when a position comes a third time with the same rights', () => {
    const board = ChessBoard.initial();
    play(board, 'e4 e5');
    const dance = 'Cf3 Cf6 Cg1 Cg8';
    // The first time a pawn could have been taken in passing.
    play(board, `${dance} ${dance}`);
    // The pieces have stood like this three times, but the key includes the square for taking in
    // passing, so the position right after e5 is a different one.
    expect(board.repetitions()).toBe(2);
    expect(board.status().over).toBe(false);
    play(board, dance);
    expect(board.status()).toEqual({ over: true, result: 'repetition', winner: 0 });
  });

  it.each(lively)('takes every move back, and can be sent: %s', position => {
    const board = boardOf(position);
    const before: [state: string, move: ChessMove][] = [];
    for (let turn = 0; turn < 80; turn++) {
      const moves = board.legal();
      // Steps of 7 through the list vary the moves without chance, so a failure can be repeated.
      // With no legal move the index is not a number, and the walk ends.
      const move = moves[(turn * 7) % moves.length];
      if (!move) break;
      const state = JSON.stringify(board.serialize());
      const copy = ChessBoard.from(JSON.parse(state));
      // The copy has been through JSON, as plain data, and must still give the same moves, key and
      // status, repetitions included.
      expect([copy.legal(), copy.key(), copy.status()]).toEqual([moves, board.key(), board.status()]);
      before.push([state, move]);
      board.make(move);
    }
    for (const [state, move] of before.reverse()) {
      // The very same record has to come back, not merely an equal one, and the state must match
      // the one from before that move.
      expect(board.takeBack()).toBe(move);
      expect(JSON.stringify(board.serialize())).toBe(state);
    }
    // With nothing left to take back, the board has to stay untouched, its keys included.
    expect(board.takeBack()).toBeUndefined();
    expect(JSON.stringify(board.serialize())).toBe(JSON.stringify(boardOf(position).serialize()));
  });
});
