// A match of chess as plain data, and back: the moves are played anew, so that no stored one can break the rules.
import { isRecord } from '../../base/records';
import { type KeptRecord, readSeconds } from '../../boardkit/keptMatch';
import type { ChessMatch } from './chessMatch';
import { readSettings } from './settings';

/** More than any match can have, so that nobody waits for what only looks like one. */
const mostMoves = 9999;

export function chessRecord({ board, clocks, humanSide, matchTime, set }: ChessMatch): object {
  const moves = board.history.map(({ from, promo, to }) => ({ from, to, promo }));
  return { set, humanSide, clocks, time: matchTime, moves };
}

/** Whether there is a match in it that can go on. */
export function restoreChess(match: ChessMatch, { clocks, humanSide, moves, set, time }: KeptRecord): boolean {
  if (!Array.isArray(moves) || moves.length === 0 || moves.length > mostMoves || !isRecord(set)) return false;
  match.set = readSettings(set, match.cfg);
  match.setUp(match.set.mode === 'ai' && humanSide === -1 ? -1 : 1);
  for (const stored of moves) {
    const move = match.board.legal().find(({ from, promo, to }) => {
      return from === stored?.from && to === stored.to && promo === stored.promo;
    });
    if (!move) return false;
    match.book(move);
  }
  match.matchTime = readSeconds(time);
  const left: readonly unknown[] = Array.isArray(clocks) ? clocks : [];
  const [light, dark] = match.clocks;
  match.clocks = [readSeconds(left[0], light), readSeconds(left[1], dark)];
  return true;
}
