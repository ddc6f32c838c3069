/*
 * Checks the computer player from the outside in: whole choices by `chooseVariantMove`, then the
 * evaluation, the move order and the bare search beneath them. Positions are written as text, and
 * moves are compared by their keys. Clock and chance are passed in wherever a result hangs on
 * them.
 */
import { expect, test } from 'vitest';
import type { AiLevel } from '../../boardkit/prefs';
import { moveKey, VariantChessBoard } from './variantBoard';
import {
  chooseVariantMove,
  evaluateVariant,
  orderVariantMoves,
  type Personality,
  VariantSearch,
} from './variantSearch';

const position = VariantChessBoard.fromText;

test.each<[what: string, text: string, level: AiLevel, keys: string]>([
  ['mates in one', '6k1/5ppp/8/8/8/8/5PPP/3R2K1 w', 'medium', 'd1d8'],
  ['mates beside its king', 'k7/8/2K5/8/8/8/8/1Q6 w', 'hard', 'b1b7'],
  ['takes what hangs', '4k3/8/8/3q4/8/8/8/3RK3 w', 'medium', 'd1d5'],
  ['plays for dark, too', '3rk3/8/8/8/3Q4/8/8/4K3 b', 'hard', 'd8d4'],
  ['has no move', 'k7/8/8/8/8/8/5q2/7K w', 'easy', ''],
])('The computer %s', (_, text, level, key) => {
  const board = position(text);
  const before = board.serialize();
  const move = chooseVariantMove(board, level);
  expect(move ? moveKey(move) : '').toBe(key);
  expect(board.serialize()).toEqual(before);
});

// Knight c3 is 2 for centrality times 6, and five steps from h8: 3 × (7 − 5), or 9 × 2 when
// aggressive. A coward adds 6 × (7 − 2) for a1.
test.each<[pers: Personality, score: number]>([
  ['normal', 320 + 12 + 6],
  ['greedy', 320 + 12 + 6],
  ['aggressive', 320 + 12 + 18],
  ['coward', 320 + 12 + 6 + 30],
])('A %s player gives the knight %i points', (pers, score) => {
  const board = position('7k/8/8/8/8/2N5/8/K7 w');
  expect(evaluateVariant(board, pers)).toBe(score);
  board.turn = -1;
  expect(evaluateVariant(board, pers)).toBe(-score);
});

test('Pawns gain by going on', () => {
  const advance = (text: string) => evaluateVariant(position(text));
  expect(advance('7k/8/8/8/4P3/8/8/K7 w')).toBe(100 + 18 + 16);
  expect(advance('7k/8/4p3/8/8/8/8/K7 b')).toBe(100 + 12 + 8);
});

test('Good captures come first, and only the greedy forget what they risk', () => {
  const board = position('7k/1P6/8/3r4/2P5/8/3Q4/K7 w');
  // Rook for pawn promises 5000 − 100, for queen 5000 − 900. Greedy makes both 5000, so they keep
  // the generator's order.
  const order = (greedy: boolean) => orderVariantMoves(board.pseudo(), greedy).slice(0, 3).map(moveKey);
  expect(order(false)).toEqual(['c4d5', 'd2d5', 'b7b8']);
  expect(order(true)).toEqual(['d2d5', 'c4d5', 'b7b8']);
});

test('Stalemate is a draw in the search, and mate is not', () => {
  // The window is wider than any win, so mate scores aren't cut off.
  const score = (text: string) => new VariantSearch(Number.POSITIVE_INFINITY).nm(position(text), 2, -1e6, 1e6, 0);
  expect(score('k7/8/1Q6/8/8/8/8/K7 b')).toBe(0);
  expect(score('k7/1Q6/1K6/8/8/8/8/8 b')).toBeLessThan(-99_900);
});

test('A search that is out of time stops', () => {
  const search = new VariantSearch(0);
  search.nm(position('rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w'), 5, -1e6, 1e6, 0);
  // The clock is first read at position 256; unwinding counts a few more.
  expect([search.stop, search.n < 300]).toEqual([true, true]);
});

test.each<[level: AiLevel, chance: number, takes: boolean]>([
  ['easy', 0.1, false],
  ['easy', 0.3, true],
  ['medium', 0, true],
  ['hard', 0, true],
])('On %s, a chance of %f for any move: takes what hangs is %s', (level, chance, takes) => {
  const board = position('4k3/8/8/3q4/8/8/8/3RK3 w');
  const chances = [chance];
  // The first chance decides on a blunder (below 0.2 on easy); then 0.999 picks the last
  // candidate.
  const move = chooseVariantMove(board, level, 'normal', () => chances.shift() ?? 0.999);
  expect(move?.captured !== 0).toBe(takes);
});
