// A person at beach volleyball, for `sportsPersons.ts`: he runs to the mark, lets his mate play, and jumps for a high ball.
import type { RandomSource } from '../src/engine/base/chance';
import { stepTime } from '../src/engine/gamekit/steps';
import type { Athlete } from '../src/engine/sports/play/athlete';
import type { Spot } from '../src/engine/sports/play/numbers';
import { idlePad, type SportPad } from '../src/engine/sports/play/pads';
import type { VolleyMatch } from '../src/engine/sports/play/volleyMatch';
import type { Habits } from './sportsPersons';

/** Seconds for which somebody runs the wrong way before he sees it. */
const wrongTime = 0.35;
/** He holds a direction only while the ball is this near. */
const near = 1.1;

export function volleyPerson(habits: Habits): (match: VolleyMatch, random: RandomSource) => SportPad {
  let seen = -1;
  let since = 0;
  let goal: Spot = { x: 0, z: 0 };
  const mind = { errs: false, aims: false, jumps: false, goes: false, x: 0, z: 0 };
  return (match, random) => {
    const pad = { ...idlePad };
    const [self, mate] = match.team(0);
    if (!self) return pad;
    since += stepTime;
    if (match.rally !== seen) {
      seen = match.rally;
      since = 0;
      mind.goes = isNearest(match, self, mate);
      mind.errs = random() < habits.errs;
      mind.aims = random() < habits.aims;
      mind.jumps = random() < habits.presses;
      mind.x = (2 * random() - 1) * habits.off * 0.5;
      mind.z = (2 * random() - 1) * habits.off * 0.5;
    }
    if (match.state === 'serve') {
      pad.hit = match.server === self && match.serveT > 1;
      return pad;
    }
    // Until he has seen the touch he goes on as before.
    const isAwake = since >= habits.reacts;
    if (isAwake) goal = placeFor(match, self, mate, mind);
    const sign = mind.errs && isAwake && since < habits.reacts + wrongTime ? -1 : 1;
    const [dx, dz] = [goal.x - self.x, goal.z - self.z];
    if (Math.hypot(dx, dz) > 0.2) {
      const angle = (Math.round(Math.atan2(dz, dx) / (Math.PI / 4)) * Math.PI) / 4;
      pad.x = sign * Math.cos(angle);
      pad.z = sign * Math.sin(angle);
    }
    if (match.last === self || match.lastTeam !== self.team) return pad;
    spike(match, self, pad, mind);
    return pad;
  };
}

function placeFor(
  match: VolleyMatch,
  self: Athlete,
  mate: Athlete | undefined,
  mind: Readonly<Spot> & { readonly goes: boolean },
): Spot {
  const mark = match.landing();
  const home = { x: -3.4, z: mate ? -1.4 : 0 };
  if (!mark || mark.x > 0) return home;
  // After his own touch he comes to the net for the next ball.
  if (match.last === self) return { x: -1.6, z: self.z };
  return !mind.goes ? home : { x: Math.min(-0.4, mark.x + mind.x), z: mark.z + mind.z };
}

/** The mark shows whose ball it is. */
function isNearest(match: VolleyMatch, self: Athlete, mate: Athlete | undefined): boolean {
  const mark = match.landing();
  if (!mark || match.last === self) return false;
  return !mate || match.last === mate || self.distanceTo(mark) <= mate.distanceTo(mark);
}

/** The mate's ball is high over him. */
function spike(match: VolleyMatch, self: Athlete, pad: SportPad, mind: { aims: boolean; jumps: boolean }): void {
  const { p, v } = match.ball;
  if (!mind.jumps || self.x < -3 || self.distanceTo(p) > near) return;
  pad.jump = v.y < 0 && p.y < 3 && p.y > 2.2 && !self.airborne;
  pad.hit = self.airborne && self.vy < 5.5 && self.hitBuf > 0.6;
  if (mind.aims && self.airborne) aimFree(match, pad);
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
