// Which match plays which sport.
import type { SportId } from '../data/sportsTable';
import { BadmintonMatch } from './badmintonMatch';
import { BasketMatch } from './basketMatch';
import { BowlingMatch } from './bowlingMatch';
import { DodgeballMatch } from './dodgeballMatch';
import { HockeyMatch } from './hockeyMatch';
import type { MatchHost } from './matchHost';
import { PingPongMatch } from './pingPongMatch';
import { SoccerMatch } from './soccerMatch';
import type { SportMatch, Teams } from './sportMatch';
import { TennisMatch } from './tennisMatch';
import { VolleyMatch } from './volleyMatch';

/**
 * The Record makes the compiler demand an entry for each SportId, so a new sport can't be
 * forgotten here. Each class must be buildable from the host and the teams alone.
 */
const matches: Readonly<Record<SportId, new (host: MatchHost, teams: Teams) => SportMatch>> = {
  volley: VolleyMatch,
  soccer: SoccerMatch,
  basket: BasketMatch,
  tennis: TennisMatch,
  pingpong: PingPongMatch,
  badminton: BadmintonMatch,
  hockey: HockeyMatch,
  dodgeball: DodgeballMatch,
  bowling: BowlingMatch,
};

/** `points` is what is played for. */
export function buildMatch(sport: SportId, host: MatchHost, teams: Teams, points: number): SportMatch {
  const match = new matches[sport](host, teams);
  // The constructor leaves frames at its default of 5, so the number can only be set afterwards,
  // and it has to be there before play starts. Other matches are not told points here.
  if (match instanceof BowlingMatch) match.frames = points;
  return match;
}
