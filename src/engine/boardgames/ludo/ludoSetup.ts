// Who plays a match and by which rules, as the player has set it up, and what is kept of it between matches.
import { loadStored, saveStored } from '../../base/stored';
import { type AiLevel, boardPrefs, isAiLevel } from '../../boardkit/prefs';
import { type LudoRules, usualRules } from './ludoState';

export const seatKinds = ['human', 'ai', 'off'] as const;
export type SeatKind = (typeof seatKinds)[number];

export interface LudoSetup extends LudoRules {
  /** Of each of the four seats. */
  readonly seats: readonly SeatKind[];
  readonly names: readonly string[];
  readonly level: AiLevel;
}

export const longestSeatName = 14;
export const leastPlayers = 2;

const usualSeats: readonly SeatKind[] = ['human', 'ai', 'ai', 'ai'];
const settingsKey = 'ludo.settings';

export function loadSettings(): LudoSetup {
  const usual = { seats: usualSeats, names: ['', '', '', ''], level: boardPrefs().level, ...usualRules };
  return checkedSetup(loadStored<Readonly<Record<keyof LudoSetup, unknown>>>(settingsKey, usual));
}

export function saveSettings(setup: LudoSetup): void {
  saveStored(settingsKey, setup);
}

export function playersOf({ seats }: Pick<LudoSetup, 'seats'>): number {
  return seats.filter(kind => kind !== 'off').length;
}

/** What a stored record or a card says, where it can be played. */
export function checkedSetup(stored: Readonly<Partial<Record<keyof LudoSetup, unknown>>>): LudoSetup {
  const [kinds, names] = [stored.seats, stored.names].map(list => (Array.isArray(list) ? (list as unknown[]) : []));
  const seats = usualSeats.map((usual, seat) => seatKinds.find(kind => kind === kinds?.[seat]) ?? usual);
  return {
    seats: playersOf({ seats }) < leastPlayers ? usualSeats : seats,
    names: usualSeats.map((_, seat) => nameFrom(names?.[seat])),
    level: isAiLevel(stored.level) ? stored.level : boardPrefs().level,
    needSix: stored.needSix !== false,
    threeSixes: stored.threeSixes !== false,
    bonus: stored.bonus !== false,
  };
}

function nameFrom(value: unknown): string {
  return typeof value === 'string' ? value.trim().slice(0, longestSeatName) : '';
}
