// The game's chess problems, today's among them, and which of them the player has solved.
import { readNumber } from '../../base/records';
import { loadStored, saveStored } from '../../base/stored';
import { type Puzzle, puzzles } from './puzzleFile';

export { type Puzzle, puzzles };

/** The last daily puzzle that was solved, and how many days on end there were. */
export interface DailyRecord {
  readonly last: string;
  readonly streak: number;
  readonly best: number;
}

const dayTime = 86_400_000;
const solvedKey = 'puzzles.solved';
const dailyKey = 'puzzles.daily';

/** The tab of the list that shows the mates in so many moves. */
export function puzzlesOf(mate: number, all = puzzles): readonly Puzzle[] {
  return all.filter(puzzle => puzzle.mate === mate);
}

/** By this number players know a puzzle: its place in its tab. */
export function puzzleNumber({ id, mate }: Puzzle): number {
  return puzzlesOf(mate).findIndex(puzzle => puzzle.id === id) + 1;
}

/** After a solved one, of the same kind: the next that isn't solved, or just the next once all are. */
export function nextPuzzle({ id, mate }: Puzzle, all = puzzles, solved = solvedPuzzles()): Puzzle | undefined {
  const kind = puzzlesOf(mate, all);
  const place = kind.findIndex(puzzle => puzzle.id === id);
  const others = [...kind.slice(place + 1), ...kind.slice(0, place + 1)];
  return others.find(puzzle => !solved.includes(puzzle.id)) ?? others[0];
}

/** Everybody has the same day: the one in Greenwich, as in 2027-01-02. */
export function dayOf(time: number): string {
  return new Date(time).toISOString().slice(0, 10);
}

/** Those from which chance or the day chooses: the mates in two, or all where there are none. */
export function puzzlePool(list = puzzles): readonly Puzzle[] {
  const inTwo = puzzlesOf(2, list);
  return inTwo.length > 0 ? inTwo : list;
}

/** The puzzle that everybody gets on this day. */
export function dailyPuzzle(time: number, list = puzzles): Puzzle | undefined {
  const pool = puzzlePool(list);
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
  const { best, last, streak } = loadStored<Record<keyof DailyRecord, unknown>>(dailyKey, {
    last: '',
    streak: 0,
    best: 0,
  });
  return { last: typeof last === 'string' ? last : '', streak: readCount(streak), best: readCount(best) };
}

function readCount(value: unknown): number {
  return Math.max(0, Math.floor(readNumber(value) ?? 0));
}

/** The days on end that still count: today's puzzle may be open yet. */
export function currentStreak({ last, streak }: DailyRecord, now: number): number {
  return last === dayOf(now) || last === dayOf(now - dayTime) ? streak : 0;
}

/**
 * Books the day's puzzle as solved. A second time changes nothing, and neither does yesterday's after today's, as when two
 * tabs are open at midnight.
 */
export function bookDaily(now: number): DailyRecord {
  const record = dailyRecord();
  const last = dayOf(now);
  if (record.last === last || record.last === dayOf(now + dayTime)) return record;
  const streak = currentStreak(record, now) + 1;
  const booked = { last, streak, best: Math.max(record.best, streak) };
  saveStored(dailyKey, booked);
  return booked;
}
