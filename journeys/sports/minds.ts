// What a person wants who plays one of the sports: where to go, and when to press. He sees what is on the court, and no more.
import type { SportId } from '../../src/engine/sports/data/sportsTable';
import type { Athlete } from '../../src/engine/sports/play/athlete';
import type { BowlingMatch } from '../../src/engine/sports/play/bowlingMatch';
import type { DodgeballMatch } from '../../src/engine/sports/play/dodgeballMatch';
import type { Spot } from '../../src/engine/sports/play/numbers';
import type { Point, SportMatch } from '../../src/engine/sports/play/sportMatch';
import type { TeamMatch } from '../../src/engine/sports/play/teamMatch';

export type Press = 'hit' | 'jump';

/** The way is the court's own, of any length; without one he stands still. */
export interface Wish {
  x: number;
  z: number;
  press?: Press;
}

export type Mind = (match: SportMatch, self: Athlete) => Wish;

/** `isSlow` stays where he is when a ball comes, and takes it from nobody: or two who can play would never end. */
type NewMind = (isSlow: boolean) => Mind;

/** Where one waits for the next ball, by the distance from the net. */
const homes = { volley: 3.4, pingpong: 4, tennis: 7.2, badminton: 2.6 } as const;

/** Sports with a net: he walks to where the ball can be met, and hits away from the rival. */
function overNet(sport: keyof typeof homes): NewMind {
  return isSlow => {
    const seen = { rally: -1, hasPressed: false, hasBounced: false, falls: false, mark: none };
    return (match, self) => {
      const { ball, last, rally, server, serveT, state } = match;
      const { p, v } = ball;
      const side = match.side(self.team);
      if (state === 'serve') return { x: 0, z: 0, ...(server === self && serveT > 0.8 ? press('hit') : {}) };
      if (rally !== seen.rally) Object.assign(seen, { rally, hasPressed: false, hasBounced: false, falls: false });
      if (seen.falls && v.y > 0 && p.x * side > 0) seen.hasBounced = true;
      seen.falls = v.y < 0;
      if (!seen.hasBounced) seen.mark = match.landing() ?? none;
      const { mark } = seen;
      const isMine = state === 'rally' && last !== self && mark !== none && mark.x * side > -0.2;
      const mate = match.team(self.team).find(one => one !== self);
      const isMates = mate && last !== mate && mate.distanceTo(mark) + 0.2 < self.distanceTo(mark);
      const home = { x: side * homes[sport], z: mate ? (self.slot === 0 ? -1.4 : 1.4) : 0 };
      if (!isMine || isMates || isSlow) return towards(self, home);

      const isNear = self.distanceTo(p) < 1.5;
      const wish = towards(self, meeting(sport, side, mark, v));
      const rival = match.team(1 - self.team)[0];
      if (isNear && self.distanceTo(p) < 1.2 && rival) wish.z = rival.z > 0 ? -3 : 3;
      if (sport === 'volley') {
        // Under a ball that a mate has set, he leaps and strikes.
        const soon = p.y + 0.3 * v.y - 0.045 * match.G;
        const isSet = mate !== undefined && last === mate && Math.abs(mark.x) < 3.2 && soon > 1.9 && soon < 2.6;
        if (isSet && v.y < 0 && !self.airborne && self.distanceTo(p) < 0.8) return { ...wish, press: 'jump' };
        return self.airborne && !seen.hasPressed && isNear ? strike(wish) : wish;
      }
      return isNear && !seen.hasPressed ? strike(wish) : wish;
    };

    function strike(wish: Wish): Wish {
      seen.hasPressed = true;
      return { ...wish, press: 'hit' };
    }
  };
}

const none: Point = { x: Number.NaN, y: 0, z: 0 };

function press(name: Press): { press: Press } {
  return { press: name };
}

/** Where a ball with that mark can be hit: tables are played from behind, and tennis after the bounce. */
function meeting(sport: keyof typeof homes, side: number, mark: Readonly<Point>, v: Readonly<Point>): Spot {
  const slope = Math.abs(v.x) > 0.5 ? v.z / v.x : 0;
  const behind = { pingpong: 3.9, tennis: Math.max(3, Math.min(9, Math.abs(mark.x) + 1.6)) };
  if (sport !== 'pingpong' && sport !== 'tennis') return mark;
  const x = side * behind[sport];
  return { x, z: mark.z + slope * (x - mark.x) };
}

function towards({ x, z }: Athlete, to: Readonly<Spot>, near = 0.2): Wish {
  const [dx, dz] = [to.x - x, to.z - z];
  return Math.hypot(dx, dz) < near ? { x: 0, z: 0 } : { x: dx, z: dz };
}

/** Sports with goals or hoops: to the ball, with it to the goal, and from near enough at it; from farther off when free. */
function toGoal(goal: number, reach: number, freeReach: number, tackleReach: number): NewMind {
  return isSlow => (match, self) => {
    const { carrier } = match as TeamMatch;
    const { p, v } = match.ball;
    const goalX = -match.side(self.team) * goal;
    if (carrier === self) {
      const far = self.distanceTo({ x: goalX, z: 0 });
      const wish = towards(self, { x: goalX, z: 0 });
      const isFree = match.team(1 - self.team).every(rival => rival.distanceTo(self) > 1.4);
      // Round whoever is in the way.
      for (const rival of match.team(1 - self.team)) {
        const near = self.distanceTo(rival);
        const isAhead = (rival.x - self.x) * goalX > 0;
        if (isAhead && near < 2) wish.z += (rival.z > self.z ? -1 : 1) * (2 - near) * 0.6 * far;
      }
      return far < (isFree ? freeReach : reach) ? { ...wish, ...press('hit') } : wish;
    }
    const isRivals = carrier !== undefined && carrier.team !== self.team;
    const wish = towards(self, isRivals ? carrier : { x: p.x + 0.2 * v.x, z: p.z + 0.2 * v.z }, 0.1);
    return isRivals && !isSlow && self.distanceTo(carrier) < tackleReach ? { ...wish, ...press('hit') } : wish;
  };
}

const dodgeball: NewMind = isSlow => {
  let held = 0;
  return (match, self) => {
    const { ball, last } = match;
    const { carrier } = match as DodgeballMatch;
    const { p, v } = ball;
    held = carrier === self ? held + 1 : 0;
    if (carrier === self) return { x: 0, z: 0, ...(held > 30 ? press('hit') : {}) };
    const flies = carrier === undefined && Math.hypot(v.x, v.z) > 5;
    const isThrown = flies && last?.team !== self.team && self.distanceTo(p) < 3;
    if (isThrown) return { x: 0, z: 0, ...(isSlow ? {} : press('hit')) };
    if (!carrier && !flies) return towards(self, p);
    return towards(self, { x: match.side(self.team) * 5, z: 0 }, 1);
  };
};

/** From the middle straight into the pins, with much power. */
const bowling: NewMind = isSlow => (match, self) => {
  const { angle, deck, phase, power } = match as BowlingMatch;
  if (match.state !== 'serve' || match.server !== self) return { x: 0, z: 0 };
  if (phase === 'power') return { x: 0, z: 0, ...(power > 0.85 ? press('hit') : {}) };
  if (Math.abs(self.z) > 0.04) return { x: 0, z: -self.z };
  const wanted = Math.max(-0.07, Math.min(0.07, Math.atan2(deck.middle - self.z, 11)));
  const isRight = Math.abs(angle - wanted) < (isSlow ? 0.03 : 0.004);
  return { x: 0, z: 0, ...(isRight && match.serveT > 0.5 ? press('hit') : {}) };
};

export const minds: Readonly<Record<SportId, NewMind>> = {
  volley: overNet('volley'),
  soccer: toGoal(9, 5.5, 5.5, 1.2),
  basket: toGoal(7.3, 1.7, 4, 1),
  tennis: overNet('tennis'),
  pingpong: overNet('pingpong'),
  badminton: overNet('badminton'),
  hockey: toGoal(7, 3.6, 3.6, 1.2),
  dodgeball,
  bowling,
};
