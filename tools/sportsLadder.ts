// Plays the cups of all sports with persons of several kinds, as `playSports.ts` tells.
import { athleteChar, type CupRival, sportsCatalog } from '../src/engine/sports/data/catalog';
import { aiLevelFactors, type SportId, sportIds, sportsTable } from '../src/engine/sports/data/sportsTable';
import { BowlingMatch } from '../src/engine/sports/play/bowlingMatch';
import { idlePad } from '../src/engine/sports/play/pads';
import { RacketMatch } from '../src/engine/sports/play/racketMatch';
import { type LeagueMatch, type LeagueResult, playOut } from '../src/engine/sports/play/testLeague';
import { VolleyMatch } from '../src/engine/sports/play/volleyMatch';
import { bowlingPerson } from './bowlingPerson';
import { racketPerson } from './racketPerson';
import { type Habits, persons } from './sportsPersons';
import { volleyPerson } from './volleyPerson';

/** Sports that a person plays himself. In the others the computer plays for him. */
const playsHimself: readonly SportId[] = ['volley', 'tennis', 'pingpong', 'badminton', 'bowling'];
/**
 * A side takes the first `cupSize` of these, so they have to be at least as many as the largest
 * cup team.
 */
const own = ['rato', 'esquilo', 'castor'];
/**
 * Also stands for the whole side where the person plays himself: his own skill then lies in his
 * habits and not in this number.
 */
const mateSkill = 0.78;

/**
 * One rival of one cup, met by each of the `persons`, whose names are the keys of `won`.
 */
export interface LadderRow {
  readonly sport: SportId;
  readonly rival: string;
  readonly level: number;
  /** Matches won of a hundred, by person. */
  readonly won: Readonly<Record<string, number>>;
  /** Of a newcomer's match. */
  readonly minutes: number;
  /** Matches that never ended. */
  readonly endless: number;
}

/**
 * An empty `only` lets every sport through; a name in it that is no sport's is passed over
 * silently. `count` is the number of matches for each person and rival.
 */
export function playLadders(count: number, only: readonly string[]): LadderRow[] {
  return sportIds
    .filter(sport => only.length === 0 || only.includes(sport))
    .flatMap(sport => sportsCatalog.cups[sport].rivals.map(rival => playRival(sport, rival, count)));
}

function playRival(sport: SportId, rival: CupRival, count: number): LadderRow {
  const { cupSize } = sportsTable[sport];
  // A rival of level 1 gets 0.45 more than one of level 0, until the bounds of 0.15 and 0.98 cut
  // it off.
  const theirs = Math.min(0.98, Math.max(0.15, aiLevelFactors.medium * 0.75 + 0.45 * rival.level));
  const teams = [own.slice(0, cupSize).map(athleteChar), rival.chars.slice(0, cupSize).map(athleteChar)] as const;
  const results = Object.entries(persons).map(([name, habits]): [string, LeagueResult[]] => {
    // In a team of two, a newcomer whom the computer plays for brings (0.25 + 0.78) / 2 = 0.515,
    // and an expert 0.84; alone they bring their bare 0.25 and 0.9.
    const isHimself = playsHimself.includes(sport);
    // The others of his team are the computer's: what he can counts by his share.
    const ours = isHimself ? mateSkill : (habits.skill + mateSkill * (cupSize - 1)) / cupSize;
    // The seeds run from 1 to `count` for each person and rival alike, so the rows compare the
    // same set of matches.
    const play = (_: unknown, i: number): LeagueResult => {
      const person = isHimself ? { person: personFor(habits) } : {};
      return playOut({ sport, seed: i + 1, skills: [ours, theirs], teams, ...person });
    };
    return [name, Array.from({ length: count }, play)];
  });
  // Relies on the newcomer standing first in `persons`: another order there would change whose
  // minutes are told.
  const [, newcomer = []] = results[0] ?? [];
  // A match without a winner still counts in the divisor, so 12 won of 40 is 30 even if some never
  // ended. `endless` adds up all persons and can thus exceed `count`, which must not be 0, or the
  // shares become NaN.
  return {
    sport,
    rival: rival.name,
    level: rival.level,
    won: Object.fromEntries(
      results.map(([name, list]) => [
        name,
        Math.round((100 * list.filter(({ winner }) => winner === 0).length) / count),
      ]),
    ),
    minutes: newcomer.reduce((sum, { seconds }) => sum + seconds, 0) / count / 60,
    endless: results.flatMap(([, list]) => list).filter(({ winner }) => winner === undefined).length,
  };
}

/**
 * The class of the match decides who holds the pad, not the sport's name. A sport added to
 * `playsHimself` whose match is of none of these classes would get the idle pad.
 */
function personFor(habits: Habits): LeagueMatch['person'] {
  const [bowls, withRacket, atTheBeach] = [bowlingPerson(habits), racketPerson(habits), volleyPerson(habits)];
  return (match, random) => {
    if (match instanceof BowlingMatch) return bowls(match, random);
    if (match instanceof RacketMatch) return withRacket(match, random);
    return match instanceof VolleyMatch ? atTheBeach(match, random) : idlePad;
  };
}

export interface DuelRow {
  readonly sport: SportId;
  /** Of a hundred matches between the computer's levels "hard" and "easy", and between equals, those that the first side won. */
  readonly hardWon: number;
  readonly evenWon: number;
  /**
   * Taken from the matches between equals alone, while `endless` counts those of both pairings.
   */
  readonly minutes: number;
  readonly endless: number;
  /** A match between equals: how points came, and what was counted, on average. */
  readonly told: string;
}

/** The computer against itself. */
export function playDuels(count: number, only: readonly string[]): DuelRow[] {
  return sportIds.filter(sport => only.length === 0 || only.includes(sport)).map(sport => playDuel(sport, count));
}

function playDuel(sport: SportId, count: number): DuelRow {
  // A factor of 1 becomes a skill of 0.9, and one of 0 becomes 0.15.
  const [easy, hard] = [aiLevelFactors.easy, aiLevelFactors.hard].map(level => level * 0.75 + 0.15) as [number, number];
  const list = (skills: readonly [number, number]): LeagueResult[] =>
    Array.from({ length: count }, (_, i) => playOut({ sport, seed: i + 1, skills }));
  const [unequal, even] = [list([hard, easy]), list([0.6, 0.6])];
  const share = (results: readonly LeagueResult[]): number =>
    Math.round((100 * results.filter(({ winner }) => winner === 0).length) / count);
  // Dividing each addend by `count` makes a match that lacks an entry count as zero. Of ten
  // matches, a text told 4 times in one and 2 times in another comes to 0.6; a stat of 3 and 5
  // adds 0.8, as both sides are summed.
  const means = new Map<string, number>();
  for (const { counts, texts } of even) {
    for (const [text, n] of texts) means.set(text, (means.get(text) ?? 0) + n / count);
    for (const [stat, [ours, theirs]] of counts) means.set(stat, (means.get(stat) ?? 0) + (ours + theirs) / count);
  }
  return {
    sport,
    hardWon: share(unequal),
    evenWon: share(even),
    minutes: even.reduce((sum, { seconds }) => sum + seconds, 0) / count / 60,
    endless: [...unequal, ...even].filter(({ winner }) => winner === undefined).length,
    told: [...means].map(([name, n]) => `${name} ${n.toFixed(1)}`).join(', '),
  };
}
