// A match of chess as plain data, and back.
import { isRecord } from '../../base/records';
import { type KeptRecord, readSeconds } from '../../boardkit/keptMatch';
import type { ChessMatch } from './chessMatch';
import { readSettings } from './settings';

export function chessRecord({ board, clocks, humanSide, matchTime, set }: ChessMatch): object {
  const moves = board.history.map(({ from, promo, to }) => ({ from, to, promo }));
  return { set, humanSide, clocks, time: matchTime, moves };
}

/** Whether there is a match in it that can go on. */
export function restoreChess(match: ChessMatch, { clocks, humanSide, moves, set, time }: KeptRecord): boolean {
  if (!isRecord(set)) return false;
  match.set = readSettings(set, match.cfg);
  match.setUp(match.set.mode === 'ai' && humanSide === -1 ? -1 : 1);
  match.matchTime = readSeconds(time);
  const left: readonly unknown[] = Array.isArray(clocks) ? clocks : [];
  const [light, dark] = match.clocks;
  match.clocks = [readSeconds(left[0], light), readSeconds(left[1], dark)];
  return match.replay(moves);
}
