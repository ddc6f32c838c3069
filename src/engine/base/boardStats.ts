// How many matches of each board game the player has finished, and how they ended.
import { platformBridge } from './bridge';
import { storageKey } from './config';
import { isRecord, parseJson, readNumber, readRecord } from './records';

export type MatchOutcome = 'played' | 'win' | 'loss' | 'draw';

export interface BoardStats {
  readonly played: number;
  readonly wins: number;
  readonly losses: number;
  readonly draws: number;
}

/** The numbers of one game; zeros where it was never played. */
export function boardStatsOf(game: string): BoardStats {
  return storedStats()[game] ?? readStats({});
}

/** Counts a finished match; one that was only `played` has neither winner nor loser. */
export function recordBoardStat(game: string, outcome: MatchOutcome): void {
  const all = storedStats();
  const { played, wins, losses, draws } = boardStatsOf(game);
  all[game] = {
    played: played + 1,
    wins: wins + Number(outcome === 'win'),
    losses: losses + Number(outcome === 'loss'),
    draws: draws + Number(outcome === 'draw'),
  };
  platformBridge.storage.setItem(statsKey(), JSON.stringify(all));
}

function storedStats(): Record<string, BoardStats> {
  const stored = parseJson(platformBridge.storage.getItem(statsKey()));
  return readRecord(stored, entry => (isRecord(entry) ? readStats(entry) : undefined));
}

function readStats({ played, wins, losses, draws }: Readonly<Record<string, unknown>>): BoardStats {
  return { played: count(played), wins: count(wins), losses: count(losses), draws: count(draws) };
}

function count(value: unknown): number {
  return Math.max(0, Math.floor(readNumber(value) ?? 0));
}

function statsKey(): string {
  return storageKey('boardgames.stats');
}
