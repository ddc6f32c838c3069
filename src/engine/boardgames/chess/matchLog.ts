// The finished matches that this device remembers, from which the ranking is made.
import { isRecord, readNumber, readText } from '../../base/records';
import { loadStored, removeStored, saveStored } from '../../base/stored';
import { isAiLevel } from '../../boardkit/prefs';
import { chessText } from './texts';

export interface ChessMatchRecord {
  /** Milliseconds since 1970, at the end of the match. */
  readonly date: number;
  /** `2p` for two players at one device, else `ai-` and the level of the computer. */
  readonly mode: string;
  readonly light: string;
  readonly dark: string;
  /** The side that has won; 0 for a draw. */
  readonly winner: number;
  readonly reason: string;
  /** Whole seconds. */
  readonly time: number;
  /** Full moves. */
  readonly moves: number;
  /** Minutes for each side; 0 without a clock. */
  readonly clock: number;
}

const logKey = 'chess.matches';
const longestLog = 300;
const rankedPlaces = 10;

// The table has room for this much, and a date can't be later.
const longestText = 80;
const longestTime = 99 * 3600 + 3599;
const mostMoves = 9999;
const latestDate = 8.64e15;

/** Oldest first. */
export function loadChessMatches(): ChessMatchRecord[] {
  const stored: unknown = loadStored(logKey, []);
  return Array.isArray(stored) ? stored.flatMap(readMatch) : [];
}

/** Keeps the match, and tells its place from 1 to 10 among the fastest wins; 0 if it has none. */
export function appendChessMatch(record: ChessMatchRecord): number {
  const log = [...loadChessMatches(), record];
  saveStored(logKey, log.slice(-longestLog));
  const place = fastestWins(log).indexOf(record);
  return place < rankedPlaces ? place + 1 : 0;
}

export function clearChessMatches(): void {
  removeStored(logKey);
}

export function fastestWins(log: readonly ChessMatchRecord[]): ChessMatchRecord[] {
  return log.filter(({ winner }) => winner !== 0).sort((a, b) => a.time - b.time || a.moves - b.moves);
}

export function chessModeLabel(mode: string): string {
  if (mode === '2p') return chessText('mode2p');
  const level = mode.split('-')[1];
  return `${chessText('modeAi')} · ${chessText(isAiLevel(level) ? level : 'medium')}`;
}

export function matchWinnerName({ dark, light, winner }: ChessMatchRecord): string {
  return winner > 0 ? light : dark;
}

export function matchLoserName({ dark, light, winner }: ChessMatchRecord): string {
  return winner > 0 ? dark : light;
}

/** What is stored may be broken. A match that doesn't say who has won, or in what time, is left out. */
function readMatch(stored: unknown): ChessMatchRecord[] {
  if (!isRecord(stored)) return [];
  const text = (key: string): string => (readText(stored[key]) ?? '').slice(0, longestText);
  const amount = (key: string, most: number): number | undefined => {
    const value = readNumber(stored[key]);
    return value === undefined || value < 0 ? undefined : Math.round(Math.min(most, value));
  };
  const [light, dark, winner] = [text('light'), text('dark'), readNumber(stored.winner)];
  const time = amount('time', longestTime);
  if (!light || !dark || winner === undefined || time === undefined) return [];
  return [
    {
      date: amount('date', latestDate) ?? 0,
      mode: text('mode'),
      light,
      dark,
      winner: Math.sign(winner),
      reason: text('reason'),
      time,
      moves: amount('moves', mostMoves) ?? 0,
      clock: amount('clock', longestTime) ?? 0,
    },
  ];
}
