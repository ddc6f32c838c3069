// What soccer and pond hockey share: a ball that is carried at the feet, stolen and passed, and goals without a keeper.
import type { Athlete } from './athlete';
import { floorDistance, type Spot } from './numbers';
import { idlePad, type SportPad } from './pads';
import { TeamMatch } from './teamMatch';

/** Where the two sports differ in what they share. */
export interface GoalRules {
  readonly goalX: number;
  /** How far before his feet an athlete carries the ball, and how fast it follows him there. */
  readonly carry: number;
  readonly follow: number;
  /** How near a thief has to come, and how often he then succeeds, by person and computer. */
  readonly stealReach: number;
  readonly humanSteals: number;
  readonly botSteals: readonly [least: number, more: number];
  readonly pickReach: number;
  /** The sound of the ball at somebody's feet. */
  readonly touchSound: string;
  /** Seconds for which nobody may take the ball from who begins. */
  readonly protection: number;
  /** How near who presses comes, how near the way to the goal others close it, and how hard he turns away. */
  readonly pressReach: number;
  readonly laneWidth: number;
  readonly evade: number;
  /** From how far the computer shoots: at the least, and more for each power. */
  readonly shootFrom: readonly [least: number, more: number];
  readonly surelyFrom: number;
  readonly firstPass: number;
}

export abstract class GoalMatch extends TeamMatch {
  protected abstract readonly rules: GoalRules;
  /** Seconds until a ball that was let go can be taken. */
  protected kickT = 0;
  /** Seconds left of the protection of who begins. */
  protected kickoffT = 0;

  /** Where an athlete stands when his team begins, or the other one does. */
  protected abstract formation(team: number, slot: number, begins: boolean): readonly [x: number, z: number];
  protected abstract shoot(athlete: Athlete, pad: Readonly<SportPad>): void;
  protected abstract passTo(athlete: Athlete, mate: Athlete): void;
  /** Whether the free ball bounces off who would take it. */
  protected abstract bouncesOff(athlete: Athlete): boolean;
  /** Whether a free ball at this height is in his reach. */
  protected abstract canPick(athlete: Athlete): boolean;

  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      athlete.settle();
      athlete.put(...this.formation(athlete.team, athlete.slot, athlete.team === team));
      athlete.face(-this.side(athlete.team), 0);
    }
    const first = this.team(team)[0];
    if (!first) throw new Error('nobody to begin');
    this.set(this.ball.p, 0, this.R, 0);
    this.stopBall();
    this.server = undefined;
    this.state = 'rally';
    this.rally = 0;
    this.kickT = 0;
    this.kickoffT = this.rules.protection;
    this.take(first);
  }

  protected release(athlete: Athlete, cooldown: number): void {
    this.kickoffT = 0;
    this.leave(athlete, cooldown);
    this.kickT = 0.1;
    this.rally += 1;
  }

  protected pass(athlete: Athlete): void {
    const goalX = this.attackX(athlete.team, this.rules.goalX);
    const pad = this.padOf(athlete);
    const steers = athlete.isHuman && Math.hypot(pad.x, pad.z) >= 0.25;
    const mate = steers ? this.alongPad(athlete, this.matesOf(athlete), pad) : this.bestMate(athlete, goalX);
    if (mate) this.passTo(athlete, mate);
    else this.shoot(athlete, pad);
  }

  // The ball at somebody's feet, and free.

  protected tickKick(dt: number): void {
    this.kickT = Math.max(0, this.kickT - dt);
    if (this.state === 'rally') this.kickoffT = Math.max(0, this.kickoffT - dt);
  }

  /** The ball follows its carrier, unless somebody steals it. */
  protected carryBall(carrier: Athlete, dt: number, keep?: (spot: Spot) => void): void {
    const { p, v } = this.ball;
    const { carry, follow } = this.rules;
    const part = 1 - Math.exp(-follow * dt);
    const spot = this.heldSpot(carrier, carry);
    const next = { x: p.x + (spot.x - p.x) * part, z: p.z + (spot.z - p.z) * part };
    keep?.(next);
    this.set(v, (next.x - p.x) / dt, 0, (next.z - p.z) / dt);
    this.set(p, next.x, this.R, next.z);
    this.trySteals(carrier, dt);
  }

  private trySteals(carrier: Athlete, dt: number): void {
    if (this.kickoffT > 0) return;
    const { botSteals, humanSteals, stealReach, touchSound } = this.rules;
    const hold = 1.2 - 0.1 * carrier.control;
    for (const thief of this.rivalsOf(carrier)) {
      if (thief.cd > 0 || thief.dive !== 0 || thief.distanceTo(this.ball.p) >= stealReach) continue;
      const rate = thief.isHuman ? humanSteals : botSteals[0] + botSteals[1] * thief.skill;
      if (this.chance() >= dt * rate * hold) continue;
      carrier.cd = 0.5;
      this.take(thief);
      this.host.count('steal', thief.team);
      this.sound(touchSound, 'land', 0.5, 0.8);
      return;
    }
  }

  protected pickUp(): void {
    if (this.state !== 'rally' || this.kickT > 0) return;
    const { p } = this.ball;
    const { pickReach, touchSound } = this.rules;
    const near = this.athletes.filter(one => {
      return one.cd <= 0 && one.dive <= 0 && one.distanceTo(p) < pickReach && this.canPick(one);
    });
    const taker = this.nearestOf(near, p);
    if (!taker || this.bouncesOff(taker)) return;
    this.take(taker);
    this.sound(touchSound, 'land', 0.35, 1.4);
  }

  /** A goal at this end: who attacks there has scored. */
  protected score(end: number, height: number, color: string): void {
    const team = end > 0 ? 0 : 1;
    const { x, z } = this.ball.p;
    this.state = 'dead';
    this.carrier = undefined;
    this.host.count('goal', team);
    this.burst({ x, y: height, z }, color, 20);
    this.host.shake(0.2);
    this.sound('sp_net', 'land');
    this.host.point(team, 'Gol!');
  }

  /** Where the computer aims between the posts: past the rival who is nearest to the line; `lean` sees him from the side. */
  protected freeCorner(athlete: Athlete, goalX: number, lean = 0): number {
    let keeper: Athlete | undefined;
    for (const one of this.rivalsOf(athlete)) {
      if (!keeper || Math.abs(goalX - one.x) < Math.abs(goalX - keeper.x)) keeper = one;
    }
    if (!keeper) return this.anySide();
    return keeper.z - lean * athlete.z >= 0 ? -1 : 1;
  }

  // The computer.

  /** With the ball: shoots, passes, or runs on. */
  protected thinkCarrier(athlete: Athlete, pad: SportPad, replans: boolean, toX: number, isInFront: boolean): void {
    const { evade, firstPass, goalX, laneWidth, pressReach, shootFrom, surelyFrom } = this.rules;
    const goal = this.attackX(athlete.team, goalX);
    const distance = athlete.distanceTo({ x: goal, z: 0 });
    const pressers = this.pressers(athlete, pressReach);
    const hasMates = this.team(athlete.team).length > 1;
    const { holdT } = this;
    if (replans) {
      const isClear = this.isLaneClear(athlete, goal, laneWidth);
      const reach = shootFrom[0] + shootFrom[1] * athlete.power;
      if (this.rally === 0 && hasMates && holdT > 0.25 && this.chance() < firstPass) pad.jump = true;
      else if (isInFront && distance < reach && (isClear || this.chance() < 0.25) && holdT > 0.2) pad.hit = true;
      else if (pressers.length > 0 && hasMates && this.chance() < 0.35 + 0.4 * athlete.skill) pad.jump = true;
      else if (isInFront && distance < surelyFrom) pad.hit = true;
    }
    this.runPast(athlete, pad, toX, pressers, evade);
  }

  protected replans(athlete: Athlete, dt: number): boolean {
    const { ai, skill } = athlete;
    ai.think -= dt;
    if (ai.think > 0) return false;
    ai.think = 0.06 + (1 - skill) * 0.22;
    return true;
  }

  /** Asks for a slide or a check straight at the carrier. */
  protected attackCarrier(athlete: Athlete, carrier: Athlete): SportPad {
    const distance = floorDistance(athlete, carrier) || 1;
    return {
      ...idlePad,
      x: (carrier.x - athlete.x) / distance,
      z: (carrier.z - athlete.z) / distance,
      dive: true,
    };
  }
}
