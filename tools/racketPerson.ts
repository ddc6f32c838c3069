// A person with a racket, for `sportsLadder.ts`: he runs where the mark tells him to, and aims in the moment of the hit.
import type { RandomSource } from '../src/engine/base/chance';
import { stepTime } from '../src/engine/gamekit/steps';
import type { Athlete } from '../src/engine/sports/play/athlete';
import { BadmintonMatch } from '../src/engine/sports/play/badmintonMatch';
import type { Spot } from '../src/engine/sports/play/numbers';
import { idlePad, type SportPad } from '../src/engine/sports/play/pads';
import { PingPongMatch } from '../src/engine/sports/play/pingPongMatch';
import type { RacketMatch } from '../src/engine/sports/play/racketMatch';
import { type Habits, type Mood, newMood, runTo, wrongTime } from './sportsPersons';

/** Seconds before the hit in which he presses, and holds the direction. */
const aimTime = 0.12;
/** The part of a ball's slant that people see. */
const slantSeen = 0.55;
/** How high a ball is hit. */
const highest = 2.1;
/** How far behind its bounce a tennis ball is hit. */
const bounceWay = 1.4;

export function racketPerson(habits: Habits): (match: RacketMatch, random: RandomSource) => SportPad {
  let seen = 0;
  let since = 0;
  let goal: Spot = { x: 0, z: 0 };
  /** Where he wants to meet this ball. */
  let place: Spot | undefined;
  let reacts = 0;
  let mood: Mood | undefined;
  return (match, random) => {
    const pad = { ...idlePad };
    const [self] = match.team(0);
    const [rival] = match.team(1);
    if (!self || !rival) return pad;
    since += stepTime;
    if (!mood || match.rally !== seen) {
      seen = match.rally;
      since = 0;
      place = undefined;
      reacts = habits.reacts * (0.7 + 0.6 * random());
      mood = newMood(habits, random);
    }
    if (match.state === 'serve') {
      pad.hit = match.server === self && match.serveT > 1;
      return pad;
    }
    // Until he has seen the hit he goes on as before.
    const isAwake = since >= reacts;
    const isComing = match.last === rival && match.state === 'rally';
    if (isAwake && isComing) place ??= placeFor(match, mood);
    if (isAwake) goal = place ?? homeOf(match);
    if (isComing && isAwake && meetsSoon(match, self)) {
      pad.hit = mood.presses && self.hitBuf > 0.6;
      // Who still runs has no hand free for it.
      if (mood.aims && self.distanceTo(goal) < 0.5) {
        pad.z = rival.z > 0 ? -1 : 1;
        return pad;
      }
    }
    runTo(goal, self, pad, mood.errs && isAwake && since < reacts + wrongTime);
    return pad;
  };
}

function meetsSoon(match: RacketMatch, self: Athlete): boolean {
  const { p, v } = match.ball;
  const isNear = self.distanceTo({ x: p.x + v.x * aimTime, z: p.z + v.z * aimTime }) < match.reach;
  return isNear && p.y + v.y * aimTime < highest && match.mayReturn(self.team);
}

/** Between two balls. */
function homeOf(match: RacketMatch): Spot {
  if (match instanceof PingPongMatch) return { x: -4, z: 0 };
  return { x: match instanceof BadmintonMatch ? -2.5 : -7.1, z: 0 };
}

/** Where the mark tells him to stand: behind the table, or behind the bounce, on the line that the ball takes. */
function placeFor(match: RacketMatch, mood: Mood): Spot | undefined {
  const mark = match.landing();
  if (!mark || mark.x > 0) return undefined;
  const { v } = match.ball;
  const behind = match instanceof PingPongMatch ? mark.x + 3.9 : match instanceof BadmintonMatch ? 0 : bounceWay;
  const slope = v.x < -0.5 ? (slantSeen * v.z) / v.x : 0;
  return { x: mark.x - behind + 0.6 * mood.x, z: mark.z - behind * slope + 0.7 * mood.z };
}
