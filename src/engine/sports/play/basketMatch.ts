// Basketball as the computer plays it: with the ball it drives to the hoop, without it everybody guards his own rival.
import type { Athlete } from './athlete';
import { BasketRules, basketCourt } from './basketRules';
import { idlePad, type SportPad } from './pads';

const { hoop } = basketCourt;

/** Whoever passes wants this much room beside the way of the ball. */
const laneWidth = 0.5;

/**
 * Plays the athletes without a person by filling in a pad, so that they act through the same rules
 * as persons do. Carriers steer and decide in thinkCarrier; the others get a target in ai.tx and
 * ai.tz from plan and walk to it in the steps between two plans.
 */
export class BasketMatch extends BasketRules {
  protected think(athlete: Athlete, dt: number): SportPad {
    // A copy, because the helpers write into it and idlePad is shared.
    const pad = { ...idlePad };
    if (this.state !== 'rally') return pad;
    const { ai, skill } = athlete;
    // Skill shortens the wait between decisions: 0.07 at skill 1, 0.17 at skill 0.6.
    const replans = this.replans(athlete, dt, 0.07 + 0.25 * (1 - skill));
    if (athlete === this.carrier) {
      this.thinkCarrier(athlete, pad, replans);
      return pad;
    }
    // A true result means that the pad holds the direction of a lunge, which walking to the target
    // would overwrite.
    if (replans && this.plan(athlete, pad)) return pad;
    if (!athlete.airborne && this.wantsBlock(athlete)) pad.jump = true;
    this.goTo(athlete, pad, ai.tx, ai.tz);
    return pad;
  }

  /**
   * Decisions fall when he replans, but the steering below runs in each step. The choices form one
   * chain: whoever is in range and then draws against shooting neither passes nor shoots late
   * until the next plan.
   */
  private thinkCarrier(athlete: Athlete, pad: SportPad, replans: boolean): void {
    const { control, skill, team } = athlete;
    const { holdT } = this;
    const target = this.hoopOf(team);
    const distance = athlete.distanceTo(target);
    const defenders = this.rivalsOf(athlete).filter(rival => rival.distanceTo(athlete) < 1.3);
    if (replans && holdT > 0.35 && !athlete.airborne) {
      // With control 3 and skill 0.6 this is 3 + 1.35 + 0.6 = 4.95.
      const range = 3 + 0.45 * control + skill;
      const mayPass = defenders.length > 0 && holdT > 0.9 && this.hasFreeMate(athlete);
      const isLate = (holdT > 3.5 && distance < range + 2) || holdT > 6;
      // This is inside the reach of a dunk, 1.8, so the hit becomes one.
      if (distance < 1.7) pad.hit = true;
      else if (distance < range && (defenders.length === 0 || this.chance() < 0.3)) {
        pad.hit = this.chance() < 0.35 + 0.4 * skill;
      } else if (mayPass && this.chance() < 0.1 + 0.12 * skill) pad.jump = true;
      else if (isLate) pad.hit = true;
    }
    const x = target.x - athlete.x;
    let z = -0.8 * athlete.z;
    // Each close defender pushes him sideways, away from himself: one who is 0.5 to the side at a
    // distance of 1 adds 0.7 the other way. One straight ahead adds nothing.
    for (const defender of defenders) z -= (1.4 * (defender.z - athlete.z)) / (athlete.distanceTo(defender) || 1);
    const isSet = distance < 3.2 + skill && defenders.length === 0;
    // Scales the direction to a length of 0.7 to 1 by skill, and to a fifth of that when he is
    // unguarded near the hoop and may wait for his shot.
    const push = ((0.7 + 0.3 * skill) * (isSet ? 0.2 : 1)) / (Math.hypot(x, z) || 1);
    pad.x = x * push;
    pad.z = z * push;
  }

  /** Nobody stands in the way to a mate. */
  private hasFreeMate(athlete: Athlete): boolean {
    const mate = this.bestMate(athlete, this.attackX(athlete.team, hoop));
    if (!mate) return false;
    const distance = athlete.distanceTo(mate) || 1;
    const [x, z] = [(mate.x - athlete.x) / distance, (mate.z - athlete.z) / distance];
    // Along is how far a rival stands down the line to the mate, and the cross product is his
    // distance from that line. With the mate 4 ahead, a rival 2 ahead and 0.4 aside closes the
    // lane; one behind the passer or beyond the mate does not.
    return this.rivalsOf(athlete).every(rival => {
      const [dx, dz] = [rival.x - athlete.x, rival.z - athlete.z];
      const along = dx * x + dz * z;
      return along < 0 || along > distance || Math.abs(dx * z - dz * x) > laneWidth;
    });
  }

  /** Chooses where to stand; true when the pad already says what to do. */
  private plan(athlete: Athlete, pad: SportPad): boolean {
    const { ai, slot, team } = athlete;
    const { carrier } = this;
    const side = this.side(team);
    if (!carrier) this.planFree(athlete, pad);
    else if (carrier.team === team) {
      const x = this.attackX(team, hoop);
      // Skips the carrier's slot so that mates don't share a spot: with carrier 0, slots 1 and 2
      // get spots 2 and 3. Spots 0 and 1 are 4 before the hoop, the others 1.2 before it and
      // wider.
      const spot = (slot + (carrier.slot > slot ? 0 : 1)) % 4;
      ai.tx = x + side * (spot < 2 ? 4 : 1.2);
      ai.tz = (spot < 2 ? 3 : 4.2) * (spot % 2 === 0 ? 1 : -1);
    } else return this.guard(athlete, carrier, pad);
    return false;
  }

  /** Man against man. */
  private guard(athlete: Athlete, carrier: Athlete, pad: SportPad): boolean {
    const { ai, skill, slot, team } = athlete;
    const rivals = this.rivalsOf(athlete);
    const own = rivals[slot % rivals.length];
    const mark = own && this.team(team).length > 1 ? own : carrier;
    const guarded = { x: this.side(team) * hoop, z: 0 };
    const distance = Math.hypot(guarded.x - mark.x, mark.z) || 1;
    // The share of the way from the marked rival to the hoop, which puts the guard a fixed length
    // before him. A carrier at (4.3, 4) with the hoop at (7.3, 0) is 5 away, so the gap is 0.18
    // and the guard stands at (4.84, 3.28), 0.9 from him.
    const gap = (mark === carrier ? 0.9 : 1.4) / distance;
    ai.tx = mark.x + (guarded.x - mark.x) * gap;
    ai.tz = mark.z - mark.z * gap;
    const near = athlete.distanceTo(carrier);
    const lunges = mark === carrier && near < 1.1 && athlete.dive === 0 && this.chance() < 0.02 + 0.05 * skill;
    if (!lunges) return false;
    pad.dive = true;
    pad.x = (carrier.x - athlete.x) / (near || 1);
    pad.z = (carrier.z - athlete.z) / (near || 1);
    return true;
  }

  private planFree(athlete: Athlete, pad: SportPad): void {
    const { ai, skill, team } = athlete;
    const { p, v } = this.ball;
    const own = this.side(team) * hoop;
    const isNearest = this.isNearestBot(athlete);
    // The nearest bot runs to where the ball will be in 0.2 seconds. The others fall back between
    // hoop and ball: with the hoop at 7.3 and the ball at 0 they stand at 4.38.
    ai.tx = isNearest ? p.x + 0.2 * v.x : 0.6 * own + 0.4 * p.x;
    ai.tz = isNearest ? p.z + 0.2 * v.z : 0.5 * p.z;
    const isRebound = athlete.distanceTo(p) < 1 && p.y > 2 && p.y < 3.6 && v.y < 0;
    if (isRebound && !athlete.airborne && this.chance() < 0.3 + 0.5 * skill) pad.jump = true;
  }

  private wantsBlock(athlete: Athlete): boolean {
    const { carrier, flight } = this;
    const near = (rival: Athlete): boolean => rival.airborne && rival.distanceTo(athlete) < 1.3;
    // Asked in each step and not per plan, so the odds are small: 4% a step at skill 0.5.
    if (flight && !flight.done && flight.team !== athlete.team && near(flight.shooter)) {
      return this.chance() < 0.08 * athlete.skill;
    }
    return carrier?.team === 1 - athlete.team && near(carrier) && this.chance() < 0.25 * athlete.skill;
  }
}
