// Plays whole matches without a page, in a moment: for tests, and for who wants to know how hard a rival is.
import { mulberry32, type RandomSource } from '../../base/chance';
import { stepTime } from '../../gamekit/steps';
import { plainCatalog, type RosterChar } from '../data/catalog';
import { type SportId, sportsTable } from '../data/sportsTable';
import { BowlingMatch } from './bowlingMatch';
import { buildMatch } from './buildMatch';
import type { MatchHost } from './matchHost';
import { MatchScore } from './matchScore';
import { idlePad, type SportPad } from './pads';
import { RacketMatch } from './racketMatch';
import type { SportMatch, Teams } from './sportMatch';

export interface LeagueMatch {
  readonly sport: SportId;
  readonly seed: number;
  /** What both sides can, from 0 to 1. */
  readonly skills: readonly [number, number];
  readonly teams?: Teams;
  readonly points?: number;
  readonly sets?: number;
  readonly speed?: number;
  /** Steers the first athlete of team 0, once a step. */
  readonly person?: (match: SportMatch, random: RandomSource) => Readonly<SportPad>;
}

export interface LeagueResult {
  /** Nobody, if the match didn't end in time. */
  readonly winner: number | undefined;
  /** Of play, with its pauses. */
  readonly seconds: number;
  readonly score: readonly [number, number];
  /** How often what was counted, by both sides. */
  readonly counts: ReadonlyMap<string, readonly [number, number]>;
  /** How each point was made. */
  readonly texts: ReadonlyMap<string, number>;
}

/** Longer than any match should take. */
const longest = 900;

/** Seconds from a point to the next serve. */
const pause = 1.5;

const [usualChar] = plainCatalog.chars;

function usualTeams(size: number): Teams {
  const team = (): RosterChar[] => Array.from({ length: size }, () => usualChar as RosterChar);
  return [team(), team()];
}

/** What a match tells is counted here. */
export class LeagueTable {
  readonly counts = new Map<string, [number, number]>();
  readonly texts = new Map<string, number>();
  /** The last point: its side, or −1, and its value. */
  told: { readonly side: number; readonly value: number } | undefined;

  host(random: RandomSource, speed = 1): MatchHost {
    const nothing = (): void => {};
    return {
      athleteH: 1.6,
      speed,
      random,
      sfx: nothing,
      burst: nothing,
      shake: nothing,
      say: nothing,
      count: (stat, side) => {
        const counts = this.counts.get(stat) ?? [0, 0];
        counts[side === 0 ? 0 : 1] += 1;
        this.counts.set(stat, counts);
      },
      point: (side, text, value = 1) => {
        this.texts.set(text, (this.texts.get(text) ?? 0) + 1);
        this.told = { side, value };
      },
    };
  }
}

export function playOut(league: LeagueMatch): LeagueResult {
  const { person, seed, skills, speed = 1, sport } = league;
  const { cupSize, pointsDef, scoring } = sportsTable[sport];
  const { points = pointsDef, sets = 1, teams = usualTeams(cupSize) } = league;
  const random = mulberry32(seed);
  const table = new LeagueTable();
  const match = buildMatch(sport, table.host(random, speed), teams, points);
  for (const athlete of match.athletes) athlete.skill = skills[athlete.team === 0 ? 0 : 1];
  const [first] = match.team(0);
  if (person && first) first.human = 0;
  const score = new MatchScore({ scoring, target: points, sets });
  const serve = (isSecond: boolean): void => {
    if (match instanceof RacketMatch) match.serveSide = score.serveSide;
    match.resetServe(score.serveTeam, score.serverIndex, isSecond);
  };
  let seconds = 0;
  const end = (winner: number | undefined): LeagueResult => {
    return { winner, seconds, score: score.score, counts: table.counts, texts: table.texts };
  };
  serve(false);
  while (seconds < longest) {
    match.step(stepTime, [person?.(match, random) ?? idlePad]);
    seconds += stepTime;
    const { told } = table;
    if (!told) continue;
    table.told = undefined;
    if (match instanceof BowlingMatch) {
      score.finish(told.side, match.totals());
      return end(told.side);
    }
    const result = told.side < 0 ? undefined : score.add(told.side, told.value);
    if (result?.kind === 'match') return end(told.side);
    if (result?.kind === 'set') score.nextSet();
    for (let t = 0; t < pause; t += 1 / 60) match.step(1 / 60, [idlePad]);
    seconds += pause;
    serve(told.side < 0);
  }
  return end(undefined);
}
