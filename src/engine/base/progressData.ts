// What the progress store keeps from one visit to the next, and how a stored record is read back.
import { storageKey } from './config';
import { emptyTable, isRecord, parseJson, readNumber, readRecord } from './records';
import type { BridgeStorage } from './storage';

export interface LevelResult {
  done: boolean;
  /** Best percent reached. */
  best: number;
  /** Numbers of the stars collected in the level, each once. */
  stars: number[];
  finishes?: number;
  /** Least finishing time in seconds. */
  bestTime?: number;
  /** The level was once finished without a hit. */
  noDamage?: boolean;
}

/** Lifetime statistics, all whole numbers. One that was never raised counts as 0. */
export interface ProgressStats {
  crystals: number;
  /** Distinct stars. */
  stars: number;
  /** Turns of the world. */
  rotations: number;
  deaths: number;
  runs?: number;
  lights?: number;
  /** Colour switches. */
  switches?: number;
  /** Stars taken, repeats included. */
  starPickups?: number;
  shieldSaves?: number;
  finishes?: number;
  /** Finishes at 100 percent or more. */
  perfectRuns?: number;
  /** Finishes of the campaign's last level. */
  games?: number;
  bestLights?: number;
  bestTime?: number;
  bestAlerts?: number;
  bestTimer?: number;
  bestCombo?: number;
  deepestZone?: number;
  bestGold?: number;
  bestScore?: number;
  /** Counters that game modules raise, by key. */
  counters?: Record<string, number>;
}

export type StatName = Exclude<keyof ProgressStats, 'counters'>;

export interface ProgressData {
  /** By level id. */
  levels: Record<string, LevelResult>;
  stats: ProgressStats;
  /** Achievement id → unlock time in milliseconds since 1970. */
  unlocked: Record<string, number>;
  /** Time of the last save, in milliseconds since 1970. */
  savedAt?: number;
}

export function emptyProgressData(): ProgressData {
  return { levels: emptyTable(), stats: { crystals: 0, stars: 0, rotations: 0, deaths: 0 }, unlocked: emptyTable() };
}

export function emptyLevelResult(): LevelResult {
  return { done: false, best: 0, stars: [] };
}

/** The stored progress; the empty record when it is missing, no JSON or lacks one of its three parts. */
export function loadProgressData(storage: BridgeStorage): ProgressData {
  const data = emptyProgressData();
  const stored = parseJson(storage.getItem(storageKey('save')));
  if (!isRecord(stored) || !isRecord(stored.levels) || !isRecord(stored.stats) || !isRecord(stored.unlocked)) {
    return data;
  }
  data.levels = readRecord(stored.levels, readLevelResult);
  Object.assign(data.stats, readRecord(stored.stats, readNumber));
  const { counters } = stored.stats;
  data.stats.counters = isRecord(counters) ? readRecord(counters, readNumber) : undefined;
  data.unlocked = readRecord(stored.unlocked, readNumber);
  data.savedAt = readNumber(stored.savedAt);
  return data;
}

function readLevelResult(stored: unknown): LevelResult | undefined {
  if (!isRecord(stored)) return undefined;
  const stars = Array.isArray(stored.stars) ? stored.stars.filter(star => readNumber(star) !== undefined) : [];
  return {
    done: stored.done === true,
    best: readNumber(stored.best) ?? 0,
    stars: [...new Set<number>(stars)],
    finishes: readNumber(stored.finishes),
    bestTime: readNumber(stored.bestTime),
    noDamage: stored.noDamage === true || undefined,
  };
}
