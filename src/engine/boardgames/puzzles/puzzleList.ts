// The game's chess problems, today's among them, and which of them the player has solved.
import { loadStored, saveStored } from '../../base/stored';

export interface Puzzle {
  readonly id: string;
  /** In how many moves the player, who has the light pieces and begins, gives mate. */
  readonly mate: 1 | 2;
  /** The position's usual text. */
  readonly fen: string;
  /** For a mate in two, the first move: from where to where. */
  readonly key: string;
}

interface PuzzleFile {
  readonly puzzles: readonly Puzzle[];
}

/** The last daily puzzle that was solved, and how many days on end there were. */
export interface DailyRecord {
  readonly last: string;
  readonly streak: number;
  readonly best: number;
}

const dayTime = 86_400_000;
const solvedKey = 'puzzles.solved';
const dailyKey = 'puzzles.daily';

const files = import.meta.glob<PuzzleFile>('@game/puzzles.json', { eager: true, import: 'default' });

/** A game may have none. */
export const puzzles: readonly Puzzle[] = Object.values(files)[0]?.puzzles ?? [];

/** Everybody has the same day: the one in Greenwich, as in 2027-01-02. */
export function dayOf(time: number): string {
  return new Date(time).toISOString().slice(0, 10);
}

/** The puzzle that everybody gets on this day. */
export function dailyPuzzle(time: number, list = puzzles): Puzzle | undefined {
  const inTwo = list.filter(({ mate }) => mate === 2);
  const pool = inTwo.length > 0 ? inTwo : list;
  return pool[Math.floor(time / dayTime) % pool.length];
}

export function solvedPuzzles(): string[] {
  const stored: unknown = loadStored<string[]>(solvedKey, []);
  return Array.isArray(stored) ? stored.filter(id => typeof id === 'string') : [];
}

/** Books a solved puzzle, and tells whether it was not solved before. */
export function bookSolved(id: string): boolean {
  const solved = solvedPuzzles();
  if (solved.includes(id)) return false;
  saveStored(solvedKey, [...solved, id]);
  return true;
}

export function dailyRecord(): DailyRecord {
  return loadStored<DailyRecord>(dailyKey, { last: '', streak: 0, best: 0 });
}

/** The days on end that still count: today's puzzle may be open yet. */
export function currentStreak({ last, streak }: DailyRecord, now: number): number {
  return last === dayOf(now) || last === dayOf(now - dayTime) ? streak : 0;
}

/** Books today's puzzle as solved. A second time on one day changes nothing. */
export function bookDaily(now: number): DailyRecord {
  const record = dailyRecord();
  const last = dayOf(now);
  if (record.last === last) return record;
  const streak = currentStreak(record, now) + 1;
  const booked = { last, streak, best: Math.max(record.best, streak) };
  saveStored(dailyKey, booked);
  return booked;
}
