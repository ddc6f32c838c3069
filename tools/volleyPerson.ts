// A person at beach volleyball, for `sportsLadder.ts`: he runs to the mark, lets his mate play, and jumps for a high ball.
import type { RandomSource } from '../src/engine/base/chance';
import { stepTime } from '../src/engine/gamekit/steps';
import type { Athlete } from '../src/engine/sports/play/athlete';
import type { Spot } from '../src/engine/sports/play/numbers';
import { idlePad, type SportPad } from '../src/engine/sports/play/pads';
import type { VolleyMatch } from '../src/engine/sports/play/volleyMatch';
import { type Habits, type Mood, newMood, runTo, wrongTime } from './sportsPersons';

/** He holds a direction only while the ball is this near. */
const near = 1.1;

export function volleyPerson(habits: Habits): (match: VolleyMatch, random: RandomSource) => SportPad {
  let seen = 0;
  let since = 0;
  let goal: Spot = { x: 0, z: 0 };
  /** The ball is his. */
  let goes = false;
  let mood: Mood | undefined;
  return (match, random) => {
    const pad = { ...idlePad };
    const [self, mate] = match.team(0);
    if (!self) return pad;
    since += stepTime;
    if (!mood || match.rally !== seen) {
      seen = match.rally;
      since = 0;
      goes = isNearest(match, self, mate);
      mood = newMood(habits, random);
    }
    if (match.state === 'serve') {
      pad.hit = match.server === self && match.serveT > 1;
      return pad;
    }
    // Until he has seen the touch he goes on as before.
    const isAwake = since >= habits.reacts;
    if (isAwake) goal = placeFor(match, self, mate, goes ? mood : undefined);
    runTo(goal, self, pad, mood.errs && isAwake && since < habits.reacts + wrongTime);
    if (match.last === self || match.lastTeam !== self.team) return pad;
    spike(match, self, pad, mood);
    return pad;
  };
}

/** `mood` is there for a ball that is his. */
function placeFor(match: VolleyMatch, self: Athlete, mate: Athlete | undefined, mood: Mood | undefined): Spot {
  const mark = match.landing();
  const home = { x: -3.4, z: mate ? -1.4 : 0 };
  if (!mark || mark.x > 0) return home;
  // After his own touch he comes to the net for the next ball.
  if (match.last === self) return { x: -1.6, z: self.z };
  return mood ? { x: Math.min(-0.4, mark.x + 0.5 * mood.x), z: mark.z + 0.5 * mood.z } : home;
}

/** The mark shows whose ball it is. */
function isNearest(match: VolleyMatch, self: Athlete, mate: Athlete | undefined): boolean {
  const mark = match.landing();
  if (!mark || match.last === self) return false;
  return !mate || match.last === mate || self.distanceTo(mark) <= mate.distanceTo(mark);
}

/** The mate's ball is high over him. */
function spike(match: VolleyMatch, self: Athlete, pad: SportPad, { aims, presses }: Mood): void {
  const { p, v } = match.ball;
  if (!presses || self.x < -3 || self.distanceTo(p) > near) return;
  pad.jump = v.y < 0 && p.y < 3 && p.y > 2.2 && !self.airborne;
  pad.hit = self.airborne && self.vy < 5.5 && self.hitBuf > 0.6;
  if (aims && self.airborne) aimFree(match, pad);
}

/** Holds the direction that sends the ball farthest from both rivals. */
function aimFree(match: VolleyMatch, pad: SportPad): void {
  let most = 0;
  for (const x of [-1, 0, 1]) {
    for (const z of [-1, 0, 1]) {
      const spot = { x: 3.3 + 1.9 * x, z: 2.4 * z };
      const room = Math.min(...match.team(1).map(rival => rival.distanceTo(spot)));
      if (room <= most) continue;
      most = room;
      pad.x = x;
      pad.z = z;
    }
  }
}
