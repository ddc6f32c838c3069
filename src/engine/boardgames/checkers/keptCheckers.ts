// A match of checkers as plain data, and back: the moves are played anew, so that no stored one can break the rules.
import { isRecord } from '../../base/records';
import { type KeptRecord, readSeconds } from '../../boardkit/keptMatch';
import type { CheckersMatch } from './checkersMatch';
import { readCheckersSetup } from './checkersSetup';

/** More than any match can have, so that nobody waits for what only looks like one. */
const mostMoves = 9999;

export function checkersRecord({ board, humanSide, matchTime, set }: CheckersMatch): object {
  const moves = board.history.map(({ move: { from, path } }) => ({ from, path }));
  return { set, humanSide, time: matchTime, moves };
}

/** Whether there is a match in it that can go on. */
export function restoreCheckers(match: CheckersMatch, { humanSide, moves, set, time }: KeptRecord): boolean {
  if (!Array.isArray(moves) || moves.length === 0 || moves.length > mostMoves || !isRecord(set)) return false;
  match.set = readCheckersSetup(set);
  match.setUp(match.set.mode === 'ai' && humanSide === -1 ? -1 : 1);
  for (const stored of moves) {
    const move = match.board.legal().find(({ from, path }) => {
      return from === stored?.from && String(path) === String(stored.path);
    });
    if (!move) return false;
    match.book(move);
  }
  match.matchTime = readSeconds(time);
  return true;
}
