// A match of checkers as plain data, and back.
import { isRecord } from '../../base/records';
import { type KeptRecord, readSeconds } from '../../boardkit/keptMatch';
import type { CheckersMatch } from './checkersMatch';
import { readCheckersSetup } from './checkersSetup';

export function checkersRecord({ board, humanSide, matchTime, set }: CheckersMatch): object {
  const moves = board.history.map(({ move: { from, path } }) => ({ from, path }));
  return { set, humanSide, time: matchTime, moves };
}

/** Whether there is a match in it that can go on. */
export function restoreCheckers(match: CheckersMatch, { humanSide, moves, set, time }: KeptRecord): boolean {
  if (!isRecord(set)) return false;
  match.set = readCheckersSetup(set);
  match.setUp(match.set.mode === 'ai' && humanSide === -1 ? -1 : 1);
  match.matchTime = readSeconds(time);
  return match.replay(moves);
}
