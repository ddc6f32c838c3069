// What the sports keep between visits: the player's choices, his results, his cups, and who plays with him. What a later
// version has added to a record stays there.
import { isRecord, readNumber, readText } from '../../base/records';
import { loadStored, saveStored } from '../../base/stored';
import { type CourtView, isSportId, type SportId, sportIds, sportsTable } from './sportsTable';

export const rivalLevels = ['easy', 'medium', 'hard'] as const;
export const ballSpeeds = ['slow', 'normal', 'fast'] as const;

export interface SportsPrefs {
  /** Both at most 16 letters; empty for players without a name. */
  name: string;
  name2: string;
  /** Of the computer's teams. */
  level: (typeof rivalLevels)[number];
  /** Rackets hit by themselves. */
  autoHit: boolean;
  /** Shows where the ball will land. */
  marker: boolean;
  ball: (typeof ballSpeeds)[number];
  shake: boolean;
}

export const longestName = 16;

export const sportsPrefDefaults: Readonly<SportsPrefs> = {
  name: '',
  name2: '',
  level: 'medium',
  autoHit: true,
  marker: true,
  ball: 'normal',
  shake: true,
};

const prefsKey = 'sports.prefs';
const statsKey = 'sports.stats';
const unlockedKey = 'sports.unlocked';

let prefs: SportsPrefs | undefined;

/** Read from storage once. */
export function sportsPrefs(): Readonly<SportsPrefs> {
  prefs ??= checkedPrefs(loadStored(prefsKey, sportsPrefDefaults));
  return prefs;
}

export function setSportsPref<Key extends keyof SportsPrefs>(key: Key, value: SportsPrefs[Key]): void {
  prefs = checkedPrefs({ ...sportsPrefs(), [key]: value });
  saveStored(prefsKey, prefs);
}

function checkedPrefs(stored: SportsPrefs): SportsPrefs {
  const checked: SportsPrefs = { ...stored, ...sportsPrefDefaults };
  const take = <Key extends keyof SportsPrefs>(key: Key): void => {
    if (typeof stored[key] === typeof checked[key]) checked[key] = stored[key];
  };
  for (const key of Object.keys(sportsPrefDefaults) as (keyof SportsPrefs)[]) take(key);
  checked.name = checked.name.trim().slice(0, longestName);
  checked.name2 = checked.name2.trim().slice(0, longestName);
  if (!rivalLevels.includes(checked.level)) checked.level = sportsPrefDefaults.level;
  if (!ballSpeeds.includes(checked.ball)) checked.ball = sportsPrefDefaults.ball;
  return checked;
}

const speedFactors = { slow: 0.8, normal: 1, fast: 1.2 } as const;

/** How much faster than usual balls fly. */
export function ballSpeedFactor(): number {
  return speedFactors[sportsPrefs().ball];
}

export interface SportStats {
  played: number;
  wins: number;
  losses: number;
  /** The longest rally. */
  best: number;
}

export type SportOutcome = 'played' | 'win' | 'loss';

export function sportsStats(): Record<SportId, SportStats> {
  const stored: Readonly<Record<string, unknown>> = loadStored(statsKey, {});
  const read = (sport: SportId): SportStats => {
    const entry = Object.hasOwn(stored, sport) && isRecord(stored[sport]) ? stored[sport] : {};
    const { best, losses, played, wins } = entry;
    return { ...entry, played: count(played), wins: count(wins), losses: count(losses), best: count(best) };
  };
  const known = Object.fromEntries(sportIds.map(sport => [sport, read(sport)])) as Record<SportId, SportStats>;
  return { ...stored, ...known };
}

export function recordSportResult(sport: SportId, outcome: SportOutcome, best = 0): void {
  const all = sportsStats();
  const entry = all[sport];
  entry.played += 1;
  entry.wins += Number(outcome === 'win');
  entry.losses += Number(outcome === 'loss');
  entry.best = Math.max(entry.best, best);
  saveStored(statsKey, all);
}

export interface CupRecord {
  /** Rivals beaten on the way to the next title. */
  beaten: number;
  titles: number;
  /** Empty. */
  char: string;
  partner: string;
}

const cupKey = (sport: SportId): string => `sports.cup.${sport}`;

/** `rivals` is how many the cup has: a game may have had more of them once. */
export function cupRecord(sport: SportId, rivals: number): CupRecord {
  const { beaten, char, partner, titles, ...more } = loadStored<CupRecord>(cupKey(sport), {
    beaten: 0,
    titles: 0,
    char: '',
    partner: '',
  });
  return {
    ...more,
    beaten: Math.min(count(beaten), Math.max(0, rivals - 1)),
    titles: count(titles),
    char: readText(char) ?? '',
    partner: readText(partner) ?? '',
  };
}

export function saveCupRecord(sport: SportId, record: CupRecord): void {
  saveStored(cupKey(sport), record);
}

/** Ids of the athletes who were beaten in a cup, and so play for the player. */
export function unlockedAthletes(): readonly string[] {
  const stored: unknown = loadStored<readonly string[]>(unlockedKey, []);
  return Array.isArray(stored) ? stored.filter(id => typeof id === 'string') : [];
}

export function unlockAthletes(ids: readonly string[]): void {
  saveStored(unlockedKey, [...new Set([...unlockedAthletes(), ...ids])]);
}

export const matchModes = ['quick', 'cup', '2p', 'coop'] as const;
export type MatchMode = (typeof matchModes)[number];

/** Two persons play at this device. */
export function isForTwo(mode: MatchMode): boolean {
  return mode === '2p' || mode === 'coop';
}

/** How the player has set a sport up. */
export interface SportsSetup {
  mode: MatchMode;
  /** Athletes a side. */
  size: number;
  /** What is played for: points or games of a set, goals, rounds, frames. */
  points: number;
  sets: number;
  view: CourtView;
  /** Ids of three athletes each. */
  team1: string[];
  team2: string[];
}

const setupKey = (sport: SportId): string => `sports.setup2.${sport}`;

/** `free` are the ids of the athletes whom the player may choose, `all` those of everybody. */
export function loadSetup(sport: SportId, free: readonly string[], all: readonly string[]): SportsSetup {
  const { points, pointsDef, sets, sizes, view } = sportsTable[sport];
  const known = (id: string): string => (all.includes(id) ? id : (all[0] ?? id));
  const usual: SportsSetup = {
    mode: 'quick',
    size: sizes[0] ?? 1,
    points: pointsDef,
    sets: sets[0] ?? 1,
    view,
    team1: ['rato', 'esquilo', 'castor'].map((id, slot) => free[slot] ?? id),
    team2: ['gato_vira_lata', 'gato_preto', known('gato_capataz')],
  };
  const stored = loadStored(setupKey(sport), usual);
  const team = (ids: unknown, instead: readonly string[]): string[] =>
    instead.map((id, slot) => (Array.isArray(ids) ? (readText(ids[slot]) ?? id) : id));
  return {
    ...stored,
    mode: matchModes.includes(stored.mode) ? stored.mode : usual.mode,
    size: sizes.includes(stored.size) ? stored.size : usual.size,
    points: points.includes(stored.points) ? stored.points : usual.points,
    sets: sets.includes(stored.sets) ? stored.sets : usual.sets,
    view: stored.view === 'side' || stored.view === 'back' ? stored.view : usual.view,
    team1: team(stored.team1, usual.team1),
    team2: team(stored.team2, usual.team2),
  };
}

export function saveSetup(sport: SportId, setup: SportsSetup): void {
  saveStored(setupKey(sport), setup);
}

/** A level may name any sport; what isn't known is volleyball. */
export function sportOf(id: string): SportId {
  return isSportId(id) ? id : 'volley';
}

function count(value: unknown): number {
  return Math.max(0, Math.floor(readNumber(value) ?? 0));
}
