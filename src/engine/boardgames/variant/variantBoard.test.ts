/*
 * Tests the rules of the variant board on small positions written as text. A setup becomes a board
 * through boardOf, and targetsFrom and piecesOn turn moves and positions back into text, so that
 * whole tables of cases compare as strings. The cases go from the moves of single pieces through
 * making and unmaking them to the end of a battle, legal moves and copies of a position. Since the
 * strings keep the order in which the board lists moves and squares, a change of that order fails
 * here too.
 */
import { expect, test } from 'vitest';
import { kindOfLetter, pieceKind } from './pieces';
import { moveKey, squareName, squareOfName, VariantChessBoard, type VariantOptions } from './variantBoard';

interface Setup {
  /** Squares with the letters of their pieces, as in `Ka1 kh8`; light ones in upper case. */
  readonly pieces: string;
  readonly rocks?: string;
  /** Traps of light, then of dark. */
  readonly traps?: readonly [string, string];
  /**
   * 1 for light, which is also the default, and −1 for dark.
   */
  readonly turn?: number;
  /**
   * Laid over the usual options one whole entry at a time, so a pair such as promoRank must be
   * given for both sides.
   */
  readonly opts?: Partial<VariantOptions>;
}

/**
 * Writes straight into the board's arrays. Nothing is recorded for unmake and plies stays 0, which
 * the tests of make rely on.
 */
function boardOf({ opts, pieces, rocks = '', traps = ['', ''], turn = 1 }: Setup): VariantChessBoard {
  const board = new VariantChessBoard(opts);
  board.turn = turn;
  // Taking a string apart yields characters: 'Ka1' gives 'K' and ['a', '1'], which join to a1,
  // square 0.
  for (const [letter = '', ...place] of pieces.split(' ')) {
    const kind = kindOfLetter(letter.toLowerCase());
    board.b[squareOfName(place.join(''))] = letter === letter.toLowerCase() ? -kind : kind;
  }
  for (const place of squaresIn(rocks)) board.rocks[place] = 1;
  // The sign names the owner, and a trap springs only for the other side: 1 catches dark pieces,
  // −1 light ones.
  for (const place of squaresIn(traps[0])) board.traps[place] = 1;
  for (const place of squaresIn(traps[1])) board.traps[place] = -1;
  return board;
}

function squaresIn(text: string): number[] {
  // An empty text splits into one empty word, for which squareOfName would give NaN, so it is
  // dropped.
  return text.split(' ').filter(Boolean).map(squareOfName);
}

function piecesOn(board: VariantChessBoard): string {
  const found = [...board.b].flatMap((code, square) => {
    const letter = pieceKind(code)?.letter ?? '';
    return code === 0 ? [] : [(code > 0 ? letter.toUpperCase() : letter) + squareName(square)];
  });
  return found.join(' ');
}

/** The targets of a piece in the order in which they are found, with a sign for what is special about them. */
function targetsFrom(board: VariantChessBoard, from: string, capturesOnly = false): string {
  // These moves ignore danger to the king, so a setup needs no kings at all.
  const own = board.pseudo(board.turn, capturesOnly).filter(move => squareName(move.from) === from);
  return own
    .map(({ captured, promo, shoot, swap, to }) => {
      // 'x' is a capture, '>' a shot, '~' a change of places and a final '=' a promotion. Thus
      // 'x>a3' takes on a3 from afar, and 'xa8=' takes and becomes a queen.
      const sign = `${captured ? 'x' : ''}${shoot ? '>' : ''}${swap ? '~' : ''}`;
      return `${sign}${squareName(to)}${promo ? '=' : ''}`;
    })
    .join(' ');
}

const both = (value: boolean): [boolean, boolean] => [value, value];

// In the first case the pawn on e2 is on square 12: it steps to 20 (e3) and 28 (e4) and takes on
// 19 (d3) and 21 (f3), while e5 is out of reach. With promoRank 5, the step from b5 (33) to b6
// (41) lands on rank 41 >> 3 = 5 and already promotes.
test.each<[what: string, from: string, targets: string, setup: Setup]>([
  ['a pawn at its start', 'e2', 'e3 e4 xd3 xf3', { pieces: 'Pe2 pd3 nf3 pe5' }],
  ['a pawn whose second step is blocked', 'e2', 'e3', { pieces: 'Pe2', rocks: 'e4 d3' }],
  ['a dark pawn', 'a7', 'a6 a5 xb6', { pieces: 'pa7 Pb6', turn: -1 }],
  ['a pawn before the last rank', 'b7', 'b8= xa8=', { pieces: 'Pb7 ra8 hc8' }],
  ['a pawn that becomes a queen earlier', 'b5', 'b6= xc6=', { pieces: 'Pb5 nc6', opts: { promoRank: [5, 0] } }],
  ['a pawn that may step aside', 'a3', 'a4 b3', { pieces: 'Pa3', opts: { swiss: both(true) } }],
  ['a pawn on the last rank', 'd8', '', { pieces: 'Pd8', opts: { swiss: both(true) } }],
  ['a knight over rocks', 'a1', 'b3 xc2', { pieces: 'Na1 pc2', rocks: 'a2 b2 b1' }],
  ['a knight, its target a rock', 'a1', 'c2', { pieces: 'Na1', rocks: 'b3' }],
  ['a bishop', 'c1', 'd2 xe3 b2', { pieces: 'Bc1 pe3 Pa3' }],
  ['a rook before a rock', 'a1', 'b1 c1 a2', { pieces: 'Ra1 Pa3', rocks: 'd1' }],
  ['a king', 'a1', 'b2 xb1 a2', { pieces: 'Ka1 rb1' }],
  ['a king that slides', 'a1', 'b2 xc3 b1', { pieces: 'Ka1 pc3 Pc1 Pa2', opts: { kingStyle: ['cat', 'normal'] } }],
  ['a king that jumps', 'a1', 'b2 b1 a2 b3 xc2', { pieces: 'Ka1 pc2', opts: { kingStyle: ['frog', 'normal'] } }],
  ['a ninja', 'a1', 'b3 c2 xb2', { pieces: 'Na8 Ja1 pb2' }],
  ['an archer, who shoots over a free square only', 'a1', 'b1 a2 x>a3', { pieces: 'Aa1 pa3 pd1' }],
  ['an archer behind a rock', 'a1', 'b1', { pieces: 'Aa1 pa3', rocks: 'a2' }],
  ['an archer beside a foe', 'a1', 'a2', { pieces: 'Aa1 pb1 pc1' }],
  ['a mage with friends', 'a1', 'b2 c3 ~b1', { pieces: 'Ma1 Pb1 Ka2' }],
  ['a mage beside a mage', 'a1', 'xb2', { pieces: 'Ma1 Mb1 Ka2 pb2' }],
  ['a shield', 'a1', 'b2 xb1 a2', { pieces: 'Ha1 qb1' }],
  ['a bomber, who takes but never walks aslant', 'a1', 'xb1 a2 xb2', { pieces: 'Xa1 pb1 pb2' }],
  ['a mole below its friends', 'a1', 'b1 c1 d1 xa4', { pieces: 'Ta1 Pa2 Pa3 pa4' }],
  ['a mole below rocks and foes', 'a1', 'xb1 xd1 a2 a4', { pieces: 'Ta1 pb1 pd1', rocks: 'c1 a3' }],
])('%s goes from %s to %s', (_, from, targets, setup) => {
  const board = boardOf(setup);
  expect(targetsFrom(board, from)).toBe(targets);
  // The search for captures alone must find the same captures in the same order, because attacked,
  // and with it check and mate, is built on it.
  const captures = targets.split(' ').filter(target => target.startsWith('x'));
  expect(targetsFrom(board, from, true)).toBe(captures.join(' '));
});

// In the explosion on d4 the rook that took the bomber goes too, with c3, d5 and e5. The king on
// e4 is spared, and b4 lies two files away.
test.each<[what: string, key: string, after: string, setup: Setup]>([
  ['A shot leaves the archer where she is', 'a1a3', 'Aa1', { pieces: 'Aa1 pa3' }],
  ['Mage and friend change places', 'a1b1', 'Pa1 Mb1', { pieces: 'Ma1 Pb1' }],
  ['A pawn becomes a queen', 'b7a8', 'Qa8', { pieces: 'Pb7 na8' }],
  ['A trap takes who steps on it', 'e5e4', 'Ke1', { pieces: 'Ke1 pe5', traps: ['e4', ''], turn: -1 }],
  ['A trap spares its own side', 'e5e4', 'Ke1 pe4', { pieces: 'Ke1 pe5', traps: ['', 'e4'], turn: -1 }],
  ['A trap spares kings', 'e5e4', 'ke4', { pieces: 'ke5', traps: ['e4', ''], turn: -1 }],
  ['A bomber takes all round it along', 'd1d4', 'Pb4 Ke4', { pieces: 'Rd1 xd4 pc3 Pe5 Ke4 Pb4 nd5' }],
  ['Shot from afar, it leaves the archer', 'd2d4', 'Ad2', { pieces: 'Ad2 xd4 pc5' }],
])('%s', (_, key, after, setup) => {
  const board = boardOf(setup);
  const before = board.serialize();
  // Taken from pseudo, not legal: several setups have no king for the side to move, and legal
  // would then return nothing.
  const move = board.pseudo().find(candidate => moveKey(candidate) === key);
  if (!move) throw new Error(`no move ${key}`);
  board.make(move);
  expect(piecesOn(board)).toBe(after);
  expect(board.serialize()).toMatchObject({ turn: -before.turn, plies: 1 });
  board.unmake();
  // Compares the traps as well, since make empties a trap that has sprung and unmake has to lay it
  // again.
  expect(board.serialize()).toEqual(before);
  // With no move left to take back, unmake must change nothing.
  board.unmake();
  expect(board.serialize()).toEqual(before);
});

test('A move tells what it has set off', () => {
  const board = boardOf({ pieces: 'Rd1 xd4 pc3 Ke4 nd5', traps: ['', 'd2'] });
  // Both moves are found before either is made, because make writes trapped and boom into the move
  // object itself.
  const [step, capture] = ['d1d2', 'd1d4'].map(key => board.pseudo().find(move => moveKey(move) === key));
  if (!step || !capture) throw new Error('no such moves');
  board.make(step);
  expect(step.trapped).toBe(true);
  expect(board.traps.every(trap => trap === 0)).toBe(true);
  // Brings back the rook that fell on d2, so that the capture starts from the same position.
  board.unmake();
  board.make(capture);
  // The centre comes first; it counts because the rook has just arrived there. The king on e4 is
  // not in the list.
  expect(capture.boom?.map(squareName)).toEqual(['d4', 'c3', 'd5']);
});

// In the last case the archer on a6 gives check over the free a7. The king on b6 guards a7 and b7,
// and the bishop on f4 covers b8, so it is mate.
test.each<[what: string, status: object, setup: Setup]>([
  ['goes on', { over: false, check: false }, { pieces: 'Ka1 kh8' }],
  ['goes on in check', { over: false, check: true }, { pieces: 'Ka1 kh8 rh1' }],
  ['ends without a king', { over: true, result: 'king', winner: -1 }, { pieces: 'Pa1 kh8' }],
  ['ends by mate', { over: true, result: 'mate', winner: 1 }, { pieces: 'ka8 Kb6 Rh8', turn: -1 }],
  ['is drawn by stalemate', { over: true, result: 'stalemate', winner: 0 }, { pieces: 'ka8 Qb6 Kh1', turn: -1 }],
  ['knows what an arrow reaches', { over: true, result: 'mate' }, { pieces: 'ka8 Aa6 Kb6 Bf4', turn: -1 }],
])('A battle %s', (_, status, setup) => {
  expect(boardOf(setup).status()).toMatchObject(status);
});

test('A battle is a draw after 160 half-moves', () => {
  const board = boardOf({ pieces: 'Ka1 kh8' });
  board.plies = 159;
  expect(board.status().over).toBe(false);
  board.plies = 160;
  expect(board.status()).toMatchObject({ over: true, result: 'limit', winner: 0 });
});

// The rook on a2 shields its king from a8, so it may only move up the file, as far as taking the
// attacker. The king cannot go to b2, which the rook on h2 covers along the second rank; b1 is
// left.
test('A pinned piece stays, and a king flees only to where he is safe', () => {
  const board = boardOf({ pieces: 'Ka1 Ra2 ra8 kh8 rh2' });
  const keys = board.legal().map(moveKey);
  expect(keys.filter(key => key.startsWith('a2')).toSorted()).toEqual(['a2a3', 'a2a4', 'a2a5', 'a2a6', 'a2a7', 'a2a8']);
  expect(keys.filter(key => key.startsWith('a1'))).toEqual(['a1b1']);
});

test('A position is read from its text, and goes to the worker and back', () => {
  // The x is no usual piece, so it is skipped but still fills one file: 3 + 1 + 1 + 3 makes the
  // row's eight.
  const board = VariantChessBoard.fromText('8/8/8/8/8/8/3Px3/K6k b - - 0 1');
  expect([piecesOn(board), board.turn]).toEqual(['Ka1 kh1 Pd2', -1]);
  board.rocks[30] = board.traps[31] = 1;
  board.opts.kingStyle[1] = 'cat';
  const copy = VariantChessBoard.from(JSON.parse(JSON.stringify(board.serialize())));
  expect(copy.serialize()).toEqual(board.serialize());
  // serialize hands over the options object itself; the constructor's deep copy is what keeps the
  // clone's changes away from this board.
  const clone = board.clone();
  clone.opts.kingStyle[1] = 'frog';
  clone.b[0] = 0;
  expect([board.opts.kingStyle[1], board.b[0]]).toEqual(['cat', 6]);
});
