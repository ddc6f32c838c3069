/*
 * Checks the rules and the computer's choice on bare game states, without a page. A piece's place
 * is its progress: -1 in the base, 0 on its seat's start, up to 50 on the shared track, 51 to 55
 * in the home column and 56 at home. Seats start 13 squares apart, so a seat's square is (13 ×
 * seat + progress) % 52. Most cases set up places, ask for the moves of a die and compare them as
 * short texts.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../base/chance';
import { chooseLudoMove } from './ludoChoice';
import { type LudoMove, type LudoRules, LudoState, usualRules } from './ludoState';
import { atHome, ludoCell, ludoTrack, trackSquare } from './ludoTrack';

/**
 * Seats to the progress of their pieces, beginning with piece 0; a shorter list leaves the rest in
 * the base.
 */
type Places = Readonly<Record<number, readonly number[]>>;

/** A game in which the pieces of some seats have come so far; all others are in their bases. */
function gameWith(places: Places, rules: Partial<LudoRules> = {}): LudoState {
  const game = new LudoState(undefined, { ...usualRules, ...rules });
  for (const [seat, pieces] of Object.entries(places)) game.pos[Number(seat)]?.splice(0, pieces.length, ...pieces);
  return game;
}

/** Piece, target and the captured piece. */
function told({ hit, piece, to }: LudoMove): string {
  // For example 0→9 x1.1: piece 0 goes to 9 and captures piece 1 of seat 1.
  return `${piece}→${to}${hit ? ` x${hit.seat}.${hit.piece}` : ''}`;
}

test('the track is one closed way, which each seat leaves two squares before its start', () => {
  // As many different cells as squares: the track never crosses itself.
  expect(new Set(ludoTrack.map(({ x, y }) => `${x},${y}`)).size).toBe(52);
  for (const seat of [0, 1, 2, 3]) {
    const way = Array.from({ length: 56 }, (_, progress) => ludoCell(seat, 0, progress));
    // The slice drops the first cell, so index i in the full way is the cell before. The far
    // fallback makes a missing cell fail the distance check.
    for (const [i, { x, y }] of way.slice(1).entries()) {
      const before = way[i] ?? { x: 99, y: 99 };
      // At four corners the way goes on slantwise.
      expect(Math.max(Math.abs(x - before.x), Math.abs(y - before.y))).toBe(1);
    }
    expect(ludoCell(seat, 0, 0)).toEqual(ludoTrack[13 * seat]);
  }
  expect([ludoCell(0, 0, 50), ludoCell(0, 0, 51), trackSquare(0, 51)]).toEqual([{ x: 0, y: 7 }, { x: 1, y: 7 }, -1]);
  expect([ludoCell(2, 3, -1), ludoCell(3, 0, atHome)]).toEqual([
    { x: 12.25, y: 12.25 },
    { x: 6.52, y: 7.75 },
  ]);
});

// Captures compare squares, not progress. With a 3, seat 0's piece goes from 6 to square 9, where
// seat 1 stands at 48 (13 + 48 - 52) and seat 3 at 22 (39 + 22 - 52). In the last case seat 1's
// piece is on square 51, while 51 for seat 0 is already its home column, so they do not meet.
test.each<[name: string, places: Places, die: number, rules: Partial<LudoRules>, moves: string[]]>([
  ['a 1 leads nobody out', {}, 1, {}, []],
  ['a 1 leads one out where the rules say so', {}, 1, { needSix: false }, ['0→0']],
  ['a 6 leads the first out, or a piece on', { 0: [-1, 7, -1, -1] }, 6, {}, ['0→0', '1→13']],
  ['home needs the exact number', { 0: [53, 53, atHome, 54] }, 3, {}, ['0→56', '1→56']],
  ['and has no place beyond', { 0: [53, 54, 55, atHome] }, 4, {}, []],
  ['nobody is captured on a star', { 0: [4], 2: [34] }, 4, {}, ['0→8']],
  ['one of two who share a square is captured', { 0: [6], 1: [-1, 48, 48] }, 3, {}, ['0→9 x1.1']],
  ['of two seats on a square the later is captured', { 0: [6], 1: [48], 3: [22] }, 3, {}, ['0→9 x3.0']],
  ['own pieces share a square', { 0: [6, 9] }, 3, {}, ['0→9', '1→12']],
  ['nobody is captured in a home column', { 0: [48], 1: [38] }, 3, {}, ['0→51']],
])('%s', (_name, places, die, rules, moves) => {
  const game = gameWith(places, rules);
  expect(game.moves(0, die).map(told)).toEqual(moves);
});

test('a capture sends one piece back', () => {
  const game = gameWith({ 0: [6], 1: [-1, 48, 48] });
  // There is just one move here, as a 3 leads nobody out. Of the two pieces on the square, piece 1
  // goes back and piece 2 stays.
  for (const move of game.moves(0, 3)) game.apply(move);
  expect([game.pos[0]?.[0], game.pos[1]]).toEqual([9, [-1, -1, 48, -1]]);
});

test('who rolls again, and when sixes lose the turn', () => {
  const capture: LudoMove = { seat: 0, piece: 0, from: 6, to: 9, hit: { seat: 1, piece: 1 } };
  const arrival: LudoMove = { seat: 0, piece: 0, from: 53, to: atHome };
  const [usual, strict] = [gameWith({}), gameWith({}, { bonus: false, threeSixes: false })];
  expect([capture, arrival].map(move => usual.rollsAgain(3, move))).toEqual([true, true]);
  expect([capture, arrival].map(move => strict.rollsAgain(3, move))).toEqual([false, false]);
  expect([usual.rollsAgain(6), usual.rollsAgain(5)]).toEqual([true, false]);

  // The 3 breaks the first run, so the turn is lost at the third six after it. Without that rule
  // four in a row cost nothing.
  expect([6, 3, 6, 6, 6].map(die => usual.countRoll(die))).toEqual([false, false, false, false, true]);
  expect([6, 6, 6, 6].map(die => strict.countRoll(die))).toEqual([false, false, false, false]);
  usual.pass();
  expect([usual.turn, usual.sixes]).toEqual([1, 0]);
  // The first active seat begins, and after seat 3 the search wraps round to seat 1.
  const two = new LudoState([false, true, false, true]);
  expect([two.turn, two.nextSeat(), two.nextSeat(3)]).toEqual([1, 3, 1]);
});

// The hard level has no chance in it, so the scores decide. Before danger is weighed, capturing a
// piece at 36 brings 23 / 4 + 90 + 1.5 × 36 = 149.75, and coming home 56 / 4 + 120 = 134. If the
// victim is at 10, the capture is worth 110.75 and home wins.
test.each<[name: string, places: Places, die: number, choice: string]>([
  ['captures a piece that has come far before it brings one home', { 0: [20, 53], 3: [36] }, 3, '0→23 x3.0'],
  ['brings one home before it captures one that has just left', { 0: [20, 53], 1: [10] }, 3, '1→56'],
  ['comes out before it walks on', { 0: [-1, 20] }, 6, '0→0'],
  ['flees from who is close behind', { 0: [20, 30], 1: [4] }, 5, '0→25'],
  ['stays out of reach', { 0: [16, 30], 1: [4] }, 4, '1→34'],
])('a hard opponent %s', (_name, places, die, choice) => {
  const game = gameWith(places);
  const move = chooseLudoMove(game, game.moves(0, die), 'hard');
  expect(move && told(move)).toBe(choice);
});

test('a thousand games of the computer end by the rules, and better players win more', () => {
  // A fixed seed gives the same thousand games on every run. The seats take turns at beginning, so
  // that neither level gains from it.
  const random = seededRandom(7);
  const levels = ['easy', 'hard', 'easy', 'hard'];
  const wins = [0, 0, 0, 0];
  for (let match = 0; match < 1000; match++) {
    const game = new LudoState();
    game.turn = match % 4;
    let rolls = 0;
    // A game that does not end stops at the limit, and then fails the check for one finished seat.
    while (!game.done(game.turn) && ++rolls < 3000) {
      const die = 1 + Math.floor(random() * 6);
      if (game.countRoll(die)) {
        game.pass();
        continue;
      }
      const move = chooseLudoMove(game, game.moves(game.turn, die), levels[game.turn] ?? '', random);
      if (move) game.apply(move);
      // The turn does not pass after the last move, so game.turn still names the winner when the
      // wins are counted.
      if (!game.done(game.turn) && !game.rollsAgain(die, move ?? undefined)) game.pass();
    }
    wins[game.turn] = (wins[game.turn] ?? 0) + 1;
    expect(game.pos.flat().every(progress => progress >= -1 && progress <= atHome)).toBe(true);
    expect(game.pos.filter((_, seat) => game.done(seat))).toHaveLength(1);
  }
  const [a = 0, b = 0, c = 0, d = 0] = wins;
  expect(b + d).toBeGreaterThan(a + c);
});
