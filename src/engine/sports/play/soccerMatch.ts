// Soccer on a walled field, which the ball never leaves. There is no keeper: whoever hasn't the ball slides for it.
import type { Athlete } from './athlete';
import { GoalMatch, type GoalRules, thinkTime } from './goalMatch';
import { clampTo, type Spot, towards } from './numbers';
import { idlePad, type SportPad } from './pads';
import type { Floor } from './teamMatch';

export const soccerField = { length: 9, width: 5.5, post: 1.8, bar: 1.5, wall: 5.95 } as const;
const { bar, length, post, wall } = soccerField;

/** The ball turns round this far before the line. */
const lineEdge = 0.01;
/**
 * Bounds the ball's centre in the goal. It is a little narrower than post, which opens the line
 * for the athletes.
 */
const mouth = 1.75;
const grass: Floor = { hop: 0.45, leastHop: 0.6, drag: 1.1, loudFrom: 1.5, sound: 'sp_land' };

const rules: GoalRules = {
  goalX: length,
  carry: 0.48,
  follow: 18,
  stealReach: 0.42,
  humanSteals: 2.2,
  botSteals: [0.6, 1.6],
  pickReach: 0.62,
  touchSound: 'sp_bump',
  protection: 2.5,
  circle: 1.85,
  pressReach: 1.6,
  laneWidth: 0.7,
  evade: 1.6,
  shootFrom: [4.2, 0.5],
  surelyFrom: 3,
  firstPass: 0.75,
  lungeFrom: 1.4,
  lunges: [0.06, 0.12],
  carrierLunges: true,
};

export class SoccerMatch extends GoalMatch {
  readonly R = 0.24;
  readonly ballSize = 0.5;
  readonly ballSheet = 'bola_futebol';
  readonly viewH = 12;
  protected readonly rules = rules;

  /**
   * Places are mirrored along x by side, while z is the same for both teams. In a team of three
   * that doesn't begin, the slots stand 2.5, 3.8 and 6.5 from the middle.
   */
  protected formation(team: number, slot: number, begins: boolean): readonly [x: number, z: number] {
    const side = this.side(team);
    const size = this.team(team).length;
    if (slot === 0) {
      if (begins) return [side * 0.6, 0];
      return [side * 2.5, size === 1 ? 0 : size === 2 ? 1.2 : 1.5];
    }
    if (size === 2) return [side * 5.5, -1.2];
    return slot === 1 ? [side * 3.8, -2.6] : [side * 6.5, 0.6];
  }

  // The athletes.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    if (this.state === 'dead') {
      this.move(athlete, 0, 0, dt);
      return;
    }
    // The sign of dive tells the phase: above 0 he slides, below 0 he is getting up and can
    // neither walk nor act, and at 0 he plays normally.
    if (athlete.dive > 0) this.stepSlide(athlete, dt);
    else if (athlete.dive < 0) athlete.dive = Math.min(0, athlete.dive + dt);
    else {
      const { x, z } = this.wishOf(athlete, pad);
      this.move(athlete, x, z, dt, athlete === this.carrier ? 0.86 : 1);
      this.act(athlete, pad);
    }
    // Only the goals are open.
    this.clampField(athlete, Math.abs(athlete.z) < post ? 9.5 : length, 5.8);
  }

  protected lunge(athlete: Athlete, pad: Readonly<SportPad>): void {
    // Who slides with the ball gives it up first. It is then loose, and his own slide may knock it
    // on.
    if (athlete === this.carrier) this.carrier = undefined;
    this.dash(athlete, pad, 0.42, 8);
    athlete.play('death');
    this.sound('sp_dive', 'dash', 0.7);
    this.burst({ x: athlete.x, y: 0.2, z: athlete.z }, '#6ab84a', 6);
  }

  private stepSlide(athlete: Athlete, dt: number): void {
    this.stepDash(athlete, dt);
    // Held at 0, as a step longer than 0.4 seconds would otherwise turn the slide round.
    const slower = Math.max(0, 1 - 2.5 * dt);
    athlete.dvx *= slower;
    athlete.dvz *= slower;
    this.tryTackle(athlete);
    if (athlete.dive > 0) return;
    // The slide has run out; now 0.35 seconds of getting up are counted back to 0.
    athlete.dive = -0.35;
    athlete.play('idle');
  }

  private tryTackle(athlete: Athlete): void {
    const { carrier } = this;
    const { p, v } = this.ball;
    if (athlete.distanceTo(p) >= 0.75 || p.y > 0.7) return;
    // A mate's ball is spared, and so is any carrier while kickoffT runs. A loose ball can be
    // knocked away even then.
    if (carrier && (carrier.team === athlete.team || this.kickoffT > 0)) return;
    if (carrier) {
      carrier.cd = 0.6;
      this.host.count('tackle', athlete.team);
      this.sound('sp_block', 'hurt', 0.7);
    }
    this.leave(athlete, 0.25);
    // The ball takes 70% of the slide's speed: at 6 along x it leaves with 4.2, give or take 1.
    this.set(v, 0.7 * athlete.dvx + this.between(-1, 1), 1.2, 0.7 * athlete.dvz + this.between(-1, 1));
    this.kickT = 0.15;
  }

  protected shoot(athlete: Athlete, pad: Readonly<SportPad>): void {
    const { p, v } = this.ball;
    const { control, isHuman, power, skill } = athlete;
    const goalX = this.attackX(athlete.team, length);
    // A clear push aims 1.35 to that side of the goal's middle. Without one the shot leans
    // slightly to where he stands: from z = 3 it is aimed at 0.6.
    const human = Math.abs(pad.z) > 0.25 ? Math.sign(pad.z) * 0.75 * post : 0.2 * athlete.z;
    let z = isHuman ? human : this.freeCorner(athlete, goalX) * post * this.between(0.45, 0.85);
    const strain = (isHuman ? 0 : 0.6 * (1 - skill)) + 0.03 * Math.abs(goalX - athlete.x);
    // Control 3 gives 0.18 + 0.24 = 0.42, and a person 5 from the goal line adds 0.15. The same
    // error spreads the shot sideways and in height.
    const error = 0.18 + 0.12 * (5 - control) + strain;
    z += this.bellNoise() * error;
    const distance = Math.hypot(goalX - p.x, z - p.z) || 1;
    // Already divided by the distance, so that multiplying by the way to the goal gives the wanted
    // speed: with power 3, 14.9 * s over the ground.
    const speed = ((11 + 1.3 * power) * this.s) / distance;
    const up = this.between(0.8, 3.2) + 2 * this.bellNoise() * error;
    this.set(v, (goalX - p.x) * speed, up, (z - p.z) * speed);
    this.release(athlete, 0.35);
    this.host.count('shot', athlete.team);
    athlete.play('fight');
    this.sound('sp_kick', 'dash');
    this.host.shake(0.06);
  }

  protected passTo(athlete: Athlete, mate: Athlete): void {
    const { p, v } = this.ball;
    const spot = this.heldSpot(mate, 0.6);
    const distance = Math.hypot(spot.x - p.x, spot.z - p.z) || 1;
    // A pass over 4 goes at 8.4 * s. Below about 3.1 the lower limit holds, above about 5.7 the
    // upper one.
    const speed = clampTo(2.1 * distance, 6.5, 12) * this.s;
    const error = (0.04 * (5 - athlete.control) + (athlete.isHuman ? 0 : 0.15 * (1 - athlete.skill))) * speed;
    const part = speed / distance;
    const [x, z] = [(spot.x - p.x) * part, (spot.z - p.z) * part];
    // The error grows with the speed, so long passes stray more. Beyond 6 the ball is also lifted.
    this.set(v, x + this.bellNoise() * error, distance > 6 ? 2.5 : 0.4, z + this.bellNoise() * error);
    this.release(athlete, 0.3);
    this.host.count('pass', athlete.team);
    this.sound('sp_bump', 'land', 0.7, 1.2);
  }

  // The ball.

  protected stepBall(dt: number): void {
    const { carrier } = this;
    this.tickKick(dt);
    if (carrier && this.state === 'rally') {
      const before = this.ball.p.x;
      this.carryBall(carrier, dt, spot => {
        // In front of the goal x is left free, so a carrier can walk the ball over the line and
        // score. Elsewhere it stops just short of it.
        const open = Math.abs(spot.z) < mouth;
        if (!open) spot.x = clampTo(spot.x, lineEdge - length, length - lineEdge);
        spot.z = clampTo(spot.z, -wall, wall);
      });
      this.meetGoalLines(before);
      return;
    }
    const before = this.moveBall(dt);
    this.meetFloor(dt, grass);
    // Goes before keepInside, which would otherwise pull back a ball that missed the goal before
    // its crossing had been judged.
    this.meetGoalLines(before.x);
    this.keepInside();
    this.pickUp();
  }

  /** Into a goal, also at somebody's feet, or back from its frame or from the wall. */
  private meetGoalLines(before: number): void {
    const { p, v } = this.ball;
    const end = Math.sign(p.x);
    // Only the step that crosses the line counts, so a ball already lying in the goal isn't scored
    // again.
    if (before * end >= length || p.x * end < length) return;
    const across = Math.abs(p.z);
    if (across < mouth && p.y < bar) {
      if (this.state === 'rally') this.score(end, 0.8, '#ffffff');
      return;
    }
    if (this.carrier) return;
    // Has to end up short of the line: exactly on it, the next crossing would be taken for an old
    // one and be ignored.
    p.x = end * (length - lineEdge);
    // Reaches 0.15 beside the posts and 0.2 above the bar. At z = 1.8 and a height of 1 the ball
    // hits the frame; at z = 1.2 and a height of 2 it hits the wall above.
    const isFrame = across < post + 0.15 && p.y < bar + 0.2;
    v.x *= isFrame ? -0.6 : -0.55;
    if (isFrame) this.sound('sp_block', 'hurt', 0.6, 1.4);
    else this.sound('sp_land', 'land', 0.3, 1.3);
  }

  private keepInside(): void {
    const { p, v } = this.ball;
    const end = Math.sign(p.x);
    if (Math.abs(p.x) > length) {
      if (Math.abs(p.z) < post) {
        if (Math.abs(p.x) > 9.7) {
          // The net holds it.
          p.x = end * 9.7;
          this.set(v, 0, v.y, 0);
        }
        p.z = clampTo(p.z, -1.6, 1.6);
        p.y = Math.min(p.y, 1.25);
      } else {
        p.x = end * (length - lineEdge);
        // Taking the absolute value sends the ball inwards whichever way it was moving.
        v.x = -end * Math.abs(v.x) * 0.55;
      }
    }
    // No limit along x, since the ends have been dealt with above.
    if (this.meetWalls(Number.POSITIVE_INFINITY, wall, 0.6) > 0) this.sound('sp_land', 'land', 0.3, 1.3);
  }

  protected canPick(athlete: Athlete): boolean {
    return this.ball.p.y < 1 + athlete.y;
  }

  protected bouncesOff(athlete: Athlete): boolean {
    const { v } = this.ball;
    // Divided by s because kicks are multiplied by it, so the limit of 11 means the same at any s.
    const isHard = this.ballSpeed / this.s > 11 && athlete.team !== this.lastTeam;
    // With control 3 he tames a hard ball in 65% of cases; otherwise it springs back at 0.35 of
    // its speed.
    if (!isHard || this.chance() <= 0.35 + 0.1 * athlete.control) return false;
    this.set(v, v.x * -0.35, 2, v.z * -0.35);
    athlete.cd = 0.3;
    this.sound('sp_bump', 'land', 0.6);
    return true;
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    const pad = { ...idlePad };
    if (this.state !== 'rally') return pad;
    const replans = this.replans(athlete, dt, thinkTime(athlete));
    if (athlete === this.carrier) {
      this.thinkCarrier(athlete, pad, replans, this.attackX(athlete.team, length), true);
      return pad;
    }
    // An attack is only considered when it is time to plan. In between he keeps walking to the
    // target he has.
    const attack = replans ? this.plan(athlete) : undefined;
    if (attack) return attack;
    this.goTo(athlete, pad, athlete.ai.tx, athlete.ai.tz);
    return pad;
  }

  protected spotFor(athlete: Athlete): Spot {
    const { carrier } = this;
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    const own = side * length;
    const role = this.roleOf(athlete);
    const isNearest = this.isNearestBot(athlete);
    if (carrier && carrier.team !== athlete.team) {
      if (this.kickoffT > 0) return { x: athlete.x, z: athlete.z };
      if (isNearest) return towards(carrier, { x: own, z: 0 }, 0.75);
      // The share of the way from the ball back to the own line. With that line at 9 and the ball
      // at x = -3, z = 4, the defender goes to 6 and 1, the others to 2.4 and 2.2.
      const part = role === 'def' ? 0.75 : 0.45;
      return { x: p.x + (own - p.x) * part, z: p.z * (1 - part) };
    }
    if (carrier) {
      if (role === 'def') return { x: 0.55 * own + 0.2 * p.x, z: 0.3 * p.z };
      // Minus side points at the rival's goal, so mates run ahead of the carrier, and the lane
      // puts them on the other half of the field from him.
      const ahead = carrier.x - side * (role === 'att' ? 3.5 : 1.5);
      const lane = 2.4 - 0.4 * athlete.slot;
      return { x: clampTo(ahead, -7.5, 7.5), z: carrier.z > 0 ? -lane : lane };
    }
    // Runs to where the ball will be in a quarter of a second at its present speed. Besides the
    // chasers, one in five of the other plans does so too, though not the defender's.
    if (this.chases(athlete) || (role !== 'def' && this.chance() < 0.2))
      return { x: p.x + 0.25 * v.x, z: p.z + 0.25 * v.z };
    if (role === 'def') return { x: 0.6 * own + 0.3 * p.x, z: 0.4 * p.z };
    // Waits 2 ahead of the ball on the opposite side, so as not to crowd whoever fetches it.
    return { x: p.x - 2 * side, z: p.z > 0 ? -2 : 2 };
  }
}
