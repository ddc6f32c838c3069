/*
 * Checks the log of finished matches, the standings made from it and the labels of its modes. The
 * tests go through the real store: they append or save records, then compare what is loaded or
 * returned. Since that store outlasts a single test, it is emptied before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { saveStored } from '../../base/stored';
import { applyScreensConfig } from '../../ui/screensConfig';
import {
  appendChessMatch,
  type ChessMatchRecord,
  chessModeLabel,
  clearChessMatches,
  loadChessMatches,
} from './matchLog';
import { playerStandings } from './standings';

beforeEach(clearChessMatches);

function won(time: number, moves = 30, changes: Partial<ChessMatchRecord> = {}): ChessMatchRecord {
  const names = { light: 'Ana', dark: 'Beto', reason: 'por xeque-mate' };
  return { date: 0, mode: '2p', ...names, winner: 1, time, moves, clock: 0, ...changes };
}

test('a match learns its place among the ten fastest wins, after those that were as fast', () => {
  // The draw gets 0 because it isn't among the wins: `indexOf` gives -1, and one is added. The
  // third win takes first place from equal times by its fewer moves.
  const places = [won(95), won(95), won(95, 20), won(50), won(95, 20, { winner: 0 })].map(appendChessMatch);
  expect(places).toEqual([1, 2, 1, 1, 0]);
  for (let i = 0; i < 6; i++) appendChessMatch(won(10));
  // Ten wins stand already, so 40 moves come eleventh and get 0. With 25 moves the match follows
  // six wins of 10, one of 50 and the 95 with 20 moves: place 9.
  expect([won(95, 40), won(95, 25)].map(appendChessMatch)).toEqual([0, 9]);
});

test('the log keeps the last 300 matches, and leaves out what is broken', () => {
  saveStored(
    'chess.matches',
    Array.from({ length: 300 }, (_, i) => won(i + 1)),
  );
  appendChessMatch(won(999));
  const times = loadChessMatches().map(({ time }) => time);
  // Of 301 matches the oldest, with time 1, has dropped out.
  expect([times.length, times[0], times.at(-1)]).toEqual([300, 2, 999]);

  const broken = [null, { winner: 'me' }, { winner: 1 }, { ...won(7), light: 5 }, { ...won(7), time: '1' }, won(-1)];
  const odd = { ...won(1e300), date: 1e300, moves: 2.4, mode: 7, reason: null };
  saveStored('chess.matches', [...broken, odd, won(8)]);
  // Too large numbers are cut to their limits, 99 * 3600 + 3599 = 359999 seconds here; moves are
  // rounded, and texts of a wrong type become empty.
  const mended = won(359_999, 2, { date: 8.64e15, mode: '', reason: '' });
  expect(loadChessMatches()).toEqual([mended, won(8)]);
  saveStored('chess.matches', { length: 3 });
  expect(loadChessMatches()).toEqual([]);
});

test('players stand by their wins, then by their losses', () => {
  const log = [won(60), won(40, 30, { winner: -1 }), won(50), won(9, 9, { winner: 0, dark: 'Caio' })];
  // Dora comes last in the log yet stands before Ana: both have two wins, but she has no loss.
  // `best` is the fastest win, so Caio has none.
  expect(playerStandings([...log, won(30, 9, { light: 'Dora' }), won(70, 9, { light: 'Dora', dark: 'Caio' })])).toEqual(
    [
      { name: 'Dora', wins: 2, losses: 0, draws: 0, best: 30 },
      { name: 'Ana', wins: 2, losses: 1, draws: 1, best: 50 },
      { name: 'Beto', wins: 1, losses: 3, draws: 0, best: 40 },
      { name: 'Caio', wins: 0, losses: 1, draws: 1, best: undefined },
    ],
  );
});

test.each([
  ['2p', '2 jogadores'],
  ['ai-hard', 'Contra a máquina · Difícil'],
  ['ai', 'Contra a máquina · Médio'],
])('the mode %s reads "%s"', (mode, label) => {
  expect(chessModeLabel(mode)).toBe(label);
});

test('a configuration of the screens may have other texts', () => {
  applyScreensConfig({ chess: { modeAi: 'Computador' } });
  expect(chessModeLabel('ai-easy')).toBe('Computador · Fácil');
  // Without an entry of its own the built-in text is back.
  applyScreensConfig({ chess: {} });
  expect(chessModeLabel('ai-easy')).toBe('Contra a máquina · Fácil');
});
