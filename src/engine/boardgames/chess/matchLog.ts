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

/** What is stored may be broken; such a match is left out. */
function readMatch(stored: unknown): ChessMatchRecord[] {
  if (!isRecord(stored)) return [];
  const text = (key: string): string => readText(stored[key]) ?? '';
  const number = (key: string): number => Math.max(0, readNumber(stored[key]) ?? 0);
  const winner = readNumber(stored.winner);
  if (winner === undefined) return [];
  return [
    {
      date: number('date'),
      mode: text('mode'),
      light: text('light'),
      dark: text('dark'),
      winner: Math.sign(winner),
      reason: text('reason'),
      time: number('time'),
      moves: number('moves'),
      clock: number('clock'),
    },
  ];
}
