// Dodgeball as the computer plays it: it walks to the line, lifts the ball, and throws; without the ball it keeps moving.
import type { Athlete } from './athlete';
import { DodgeballRules, windTime } from './dodgeballRules';
import { clampTo } from './numbers';
import { idlePad, type SportPad } from './pads';

/** Seconds that the computer takes to see a throw, for each unit of skill that it lacks. */
const slowness = 0.6;
/** Seconds after which it throws from wherever it is. */
const longestWalk = 2;

export class DodgeballMatch extends DodgeballRules {
  protected think(athlete: Athlete, dt: number): SportPad {
    const pad = { ...idlePad };
    if (this.state !== 'rally' || !this.canPlay(athlete)) return pad;
    const { ai, skill } = athlete;
    if (athlete === this.carrier) {
      this.thinkCarrier(athlete, pad, dt);
      return pad;
    }
    if (this.wantsDodge(athlete)) {
      return { ...pad, dive: true, x: 0.3 * this.bellNoise(), z: athlete.z > this.ball.p.z ? 1 : -1 };
    }
    if (this.replans(athlete, dt, 0.08 + 0.25 * (1 - skill))) this.plan(athlete);
    this.goTo(athlete, pad, ai.tx, ai.tz);
    return pad;
  }

  /** Walks to the line, lifts the ball, and throws. */
  private thinkCarrier(athlete: Athlete, pad: SportPad, dt: number): void {
    const { ai, skill, team } = athlete;
    const side = this.side(team);
    const far = this.goTo(athlete, pad, this.isOut(athlete) ? -side * 7.25 : side * 0.9, 0.7 * athlete.z);
    const isDue = this.holdT > 0.5 + 0.6 * (1 - skill) + Math.max(0, ai.wait);
    if (this.wind === 0 && (!isDue || (far > 0.4 && this.holdT < longestWalk))) return;
    const others = this.matesOf(athlete).filter(mate => this.isOut(mate) !== this.isOut(athlete) && this.canPlay(mate));
    if (this.wind === 0 && others.length > 0 && this.chance() < 0.22) pad.jump = true;
    this.wind += dt;
    if (this.wind < windTime && !pad.jump) return;
    ai.wait = this.between(0, 0.8);
    pad.hit = !pad.jump;
  }

  /** Decided once for each throw. */
  private wantsDodge(athlete: Athlete): boolean {
    const { ai, skill, team } = athlete;
    const isAimedAt = this.live && this.liveTeam !== team && this.target === athlete && !this.isOut(athlete);
    if (!isAimedAt || athlete.dive !== 0 || ai.seen === this.rally || athlete.distanceTo(this.ball.p) >= 2.4)
      return false;
    ai.seen = this.rally;
    return this.chance() < 0.08 + 0.3 * skill;
  }

  private plan(athlete: Athlete): void {
    const { ai, skill, slot, team } = athlete;
    const { carrier } = this;
    const { p } = this.ball;
    const middle = this.middleOf(athlete);
    // A throw has to be seen first: until then he goes on as before.
    if (this.live && this.liveTeam !== team && this.flyT < slowness * (0.8 - skill)) return;
    if (!carrier && !this.live && this.inZone(athlete, p.x)) {
      const bots = this.team(team).filter(one => !one.isHuman && this.canPlay(one) && this.inZone(one, p.x));
      if (this.nearestOf(bots, p) === athlete) {
        ai.tx = clampTo(p.x, ...this.zone(athlete));
        ai.tz = p.z;
        return;
      }
    }
    if (this.isOut(athlete)) {
      ai.tx = middle;
      ai.tz = clampTo(p.z + 1.2 * this.bellNoise(), -3.5, 3.5);
    } else if (carrier && carrier.team !== team) {
      const away = athlete.z > carrier.z ? 1 : -1;
      ai.tx = this.side(team) * (3.85 + this.between(-1, 1));
      ai.tz = clampTo(athlete.z + 1.5 * away + this.bellNoise(), -3.4, 3.4);
    } else {
      ai.tx = middle + 0.8 * this.bellNoise();
      ai.tz = (slot - 1) * 2.2 + 0.6 * this.bellNoise();
    }
  }
}
