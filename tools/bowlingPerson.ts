// A person at bowling, for `sportsLadder.ts`: he aims at what is left, and stops the arrow a little too early or too late.
import type { RandomSource } from '../src/engine/base/chance';
import { stepTime } from '../src/engine/gamekit/steps';
import type { BowlingMatch } from '../src/engine/sports/play/bowlingMatch';
import { idlePad, type SportPad } from '../src/engine/sports/play/pads';
import type { Habits } from './sportsPersons';

export function bowlingPerson({ late }: Habits): (match: BowlingMatch, random: RandomSource) => SportPad {
  // Lives from step to step, so each person needs his own, and `since` is right only with one call
  // per step.
  const mind = { phase: '', angle: 0, since: 0, late: 0, power: 0 };
  return (match, random) => {
    const pad = { ...idlePad };
    const { angle, deck, phase, power, server, state } = match;
    if (state !== 'serve' || !server?.isHuman) {
      // Forgetting the phase makes his next turn draw a new error and power.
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
    // Aims no further aside than 0.07: with the middle 1 away, atan2(1, 11.85) is about 0.084 and
    // gets cut.
    const wanted = Math.max(-0.07, Math.min(0.07, Math.atan2(deck.middle - server.z, 11.85)));
    // Judges the arrow by where it stood `mind.late` seconds ago; a negative value looks ahead, so
    // he stops it early.
    const meets = Math.abs(angle - turns * mind.late - wanted) < 0.0013;
    pad.hit = phase === 'power' ? power > mind.power : meets && mind.since > 0.6;
    return pad;
  };
}
