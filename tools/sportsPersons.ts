// Persons who play the sports by rules of thumb, for `playSports.ts`: how they differ matters more than how well they play.
import type { RandomSource } from '../src/engine/base/chance';
import { stepTime } from '../src/engine/gamekit/steps';
import { BadmintonMatch } from '../src/engine/sports/play/badmintonMatch';
import { BowlingMatch } from '../src/engine/sports/play/bowlingMatch';
import { idlePad, type SportPad } from '../src/engine/sports/play/pads';
import { PingPongMatch } from '../src/engine/sports/play/pingPongMatch';
import type { SportMatch } from '../src/engine/sports/play/sportMatch';
import { TennisMatch } from '../src/engine/sports/play/tennisMatch';
import { VolleyMatch } from '../src/engine/sports/play/volleyMatch';
import { volleyPerson } from './volleyPerson';

export interface Habits {
  /** Seconds until he sees where the ball goes. */
  readonly reacts: number;
  /** How often he first runs the wrong way. */
  readonly errs: number;
  /** How far he may stand off the right place. */
  readonly off: number;
  /** How often he aims at the free side, and presses hit in time. */
  readonly aims: number;
  readonly presses: number;
  /** Seconds by which he usually stops an arrow too early or too late. */
  readonly late: number;
  /** What the computer can who plays for him in team sports, where nobody runs by a mark. */
  readonly skill: number;
}

export const persons: Readonly<Record<string, Habits>> = {
  newcomer: { reacts: 0.42, errs: 0.07, off: 1, aims: 0.1, presses: 0.25, late: 0.1, skill: 0.25 },
  practised: { reacts: 0.3, errs: 0.04, off: 0.7, aims: 0.5, presses: 0.6, late: 0.06, skill: 0.6 },
  expert: { reacts: 0.2, errs: 0.01, off: 0.35, aims: 0.9, presses: 0.9, late: 0.03, skill: 0.9 },
};

const wrongTime = 0.35;

/** Steers the first athlete of team 0 by the mark on the ground, in eight directions. */
export function steer(habits: Habits): (match: SportMatch, random: RandomSource) => SportPad {
  const bowls = bowler(habits);
  let seen = -1;
  let since = 0;
  const mind = { errs: false, aims: false, presses: false, x: 0, z: 0 };
  const atTheBeach = volleyPerson(habits);
  return (match, random) => {
    if (match instanceof VolleyMatch) return atTheBeach(match, random);
    const pad = { ...idlePad };
    const [self] = match.team(0);
    if (!self) return pad;
    if (match instanceof BowlingMatch) return bowls(match, random);
    since += stepTime;
    if (match.rally !== seen) {
      seen = match.rally;
      since = 0;
      mind.errs = random() < habits.errs;
      mind.aims = random() < habits.aims;
      mind.presses = random() < habits.presses;
      mind.x = (2 * random() - 1) * habits.off * 0.6;
      mind.z = (2 * random() - 1) * habits.off * 0.6;
    }
    if (match.state === 'serve') {
      pad.hit = match.server === self && match.serveT > 1 && match.serveT < 1 + 1.5 * stepTime;
      return pad;
    }
    const isOurs = match.ball.p.x < 0 || match.ball.v.x < 0;
    const spot = isOurs && match.last !== self ? meetingSpot(match) : undefined;
    const mate = match.team(0)[1];
    const isMates = spot && mate && match.last !== mate && mate.distanceTo(spot) + 0.3 < self.distanceTo(spot);
    const goal = spot && !isMates ? { x: spot.x + mind.x * 0.5, z: spot.z + mind.z } : homeOf(match);
    const isLate = since < habits.reacts;
    const sign = mind.errs && since < habits.reacts + wrongTime ? -1 : 1;
    const [dx, dz] = [goal.x - self.x, goal.z - self.z];
    if (!isLate && Math.hypot(dx, dz) > 0.15) {
      const angle = (Math.round(Math.atan2(dz, dx) / (Math.PI / 4)) * Math.PI) / 4;
      pad.x = sign * Math.cos(angle);
      pad.z = sign * Math.sin(angle);
    }
    if (self.distanceTo(match.ball.p) < 1.3 && match.last !== self) {
      pad.hit = mind.presses && self.hitBuf > 0.6;
      const rival = match.team(1)[0];
      if (mind.aims && rival) pad.z = rival.z > 0 ? -1 : 1;
    }
    return pad;
  };
}

function homeOf(match: SportMatch): { x: number; z: number } {
  if (match instanceof PingPongMatch) return { x: -4, z: 0 };
  if (match instanceof TennisMatch) return { x: -7.3, z: 0 };
  if (match instanceof BadmintonMatch) return { x: -2.5, z: 0 };
  return { x: -3.4, z: match.team(0).length > 1 ? -1.4 : 0 };
}

/** Where one has to stand for a ball that comes down on the mark. */
function meetingSpot(match: SportMatch): { x: number; z: number } | undefined {
  const mark = match.landing();
  const { p, v } = match.ball;
  if (!mark || mark.x > 0.2) return undefined;
  const slope = Math.abs(v.x) > 0.5 ? v.z / v.x : 0;
  if (match instanceof PingPongMatch) return { x: -3.9, z: mark.z + slope * (-3.9 - mark.x) };
  if (match instanceof TennisMatch) {
    const x = Math.max(-9, Math.min(-3, mark.x - 1.6));
    return { x, z: p.x < mark.x ? p.z : mark.z + slope * (x - mark.x) };
  }
  return { x: mark.x, z: mark.z };
}

/** Bowls from where he stands, straight at what is left; how far off he stops the arrow decides. */
function bowler({ late }: Habits): (match: BowlingMatch, random: RandomSource) => SportPad {
  const mind = { phase: '', angle: 0, since: 0, late: 0, power: 0 };
  return (match, random) => {
    const pad = { ...idlePad };
    const { angle, deck, phase, power, server, state } = match;
    if (state !== 'serve' || !server?.isHuman) {
      mind.phase = '';
      return pad;
    }
    if (mind.phase !== phase) {
      const error = 2 * (random() + random() + random()) - 3;
      Object.assign(mind, { phase, angle, since: 0, late: late * error, power: 0.3 + 0.7 * random() });
    }
    mind.since += stepTime;
    const turns = (angle - mind.angle) / stepTime;
    mind.angle = angle;
    const wanted = Math.max(-0.07, Math.min(0.07, Math.atan2(deck.middle - server.z, 11.85)));
    const meets = Math.abs(angle - turns * mind.late - wanted) < 0.0013;
    pad.hit = phase === 'power' ? power > mind.power : meets && mind.since > 0.6;
    return pad;
  };
}
