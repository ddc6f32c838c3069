// Dodgeball. Who is hit goes behind the other team, and comes back when he hits somebody from there.
import type { Athlete } from './athlete';
import { clampTo } from './numbers';
import type { SportPad } from './pads';
import { type Floor, TeamMatch } from './teamMatch';
import { Walk } from './walk';

export const dodgeballCourt = { length: 7, end: 9, width: 4, wallX: 9.3, wallZ: 4.3 } as const;
const { wallX, wallZ } = dodgeballCourt;

const yard: Floor = { hop: 0.5, leastHop: 0.6, drag: 1.4, loudFrom: 1.5, sound: 'sp_land' };

/** Where team 0 plays, and where it stands when burned, behind the others. Team 1's places are the mirror of these. */
const fieldZone = [-6.8, -0.3] as const;
const outZone = [7.25, 8.8] as const;
const zoneZ = 3.75;
const pickReach = 0.6;

/** Seconds that somebody lies who was burned; how fast he then trots round the court, and how far out. */
const burnTime = 0.6;
const trotSpeed = 7.5;
const trotZ = 4.15;
/** Seconds from one puff of his smoke to the next. */
const smokeTime = 0.3;

/** Seconds for which the computer lifts the ball before it throws, so that one can get ready. */
export const windTime = 0.35;

interface Movement {
  /** Velocity. */
  x: number;
  z: number;
  /** The last place. */
  px: number;
  pz: number;
}

/** What is left of a reach for the ball when the press came just in time. */
const surelyLeft = 0.12;

export abstract class DodgeballRules extends TeamMatch {
  readonly R = 0.22;
  readonly ballSize = 0.46;
  readonly ballSheet = 'bola_queimada';
  readonly viewH = 11;

  /** Those who are behind the other team. */
  private readonly out = new Set<Athlete>();
  /** A thrown ball, which burns, and who threw it at whom. */
  protected live = false;
  protected liveTeam = -1;
  private thrower: Athlete | undefined;
  protected target: Athlete | undefined;
  /** Seconds for which the computer has lifted the ball for a throw. */
  protected wind = 0;
  /** Those who are on their way behind the others, or back: nobody can hit them, and they can't play. */
  private readonly walks = new Map<Athlete, Walk>();
  private smokeT = 0;
  private kickT = 0;
  /** Seconds since the ball was let go. */
  protected flyT = 0;
  /** Seconds for which nobody can be hit, or may catch. */
  private readonly dodgeT = new Map<Athlete, number>();
  private readonly catchT = new Map<Athlete, number>();
  private readonly moved = new Map<Athlete, Movement>();

  isOut(athlete: Athlete): boolean {
    return this.out.has(athlete);
  }

  /** At whom the ball flies, or is about to: the computer shows it only when it lifts the ball. */
  get aimedAt(): Athlete | undefined {
    const { target } = this;
    const isMeant = this.live ? this.comesTo(target) : this.wind > 0 || this.carrier?.isHuman === true;
    return isMeant && target && !this.isOut(target) && this.state === 'rally' ? target : undefined;
  }

  private comesTo(target: Athlete | undefined): boolean {
    const { p, v } = this.ball;
    return target !== undefined && (target.x - p.x) * v.x + (target.z - p.z) * v.z > 0;
  }

  /** A person plays whom the ball is meant for; who is out only if it lies where he may get it. */
  protected override concerned(candidates: readonly Athlete[]): readonly Athlete[] {
    const { aimedAt, carrier } = this;
    if (aimedAt && candidates.includes(aimedAt)) return [aimedAt];
    const useful = candidates.filter(one => !this.isOut(one) || (!carrier && this.reachesBall(one)));
    return useful.length > 0 ? useful : candidates;
  }

  /** The ball in the air burns. */
  get isLive(): boolean {
    return this.live;
  }

  protected override canPlay(athlete: Athlete): boolean {
    return !this.walks.has(athlete);
  }

  protected override take(athlete: Athlete): void {
    super.take(athlete);
    this.target = undefined;
  }

  private alive(team: number): readonly Athlete[] {
    return this.team(team).filter(athlete => !this.isOut(athlete));
  }

  protected zone(athlete: Athlete): readonly [from: number, to: number] {
    const [from, to] = this.isOut(athlete) ? outZone : fieldZone;
    return athlete.team === 0 ? [from, to] : [-to, -from];
  }

  protected middleOf(athlete: Athlete): number {
    const [from, to] = this.zone(athlete);
    return (from + to) / 2;
  }

  protected inZone(athlete: Athlete, x: number): boolean {
    const [from, to] = this.zone(athlete);
    return x >= from - 0.45 && x <= to + 0.45;
  }

  /** From some place of his zone he can pick up the ball. */
  private reachesBall(athlete: Athlete): boolean {
    const { p } = this.ball;
    const [dx, dz] = [p.x - clampTo(p.x, ...this.zone(athlete)), Math.max(0, Math.abs(p.z) - zoneZ)];
    return this.inZone(athlete, p.x) && Math.hypot(dx, dz) < pickReach - 0.02;
  }

  private clampZone(athlete: Athlete): void {
    athlete.put(clampTo(athlete.x, ...this.zone(athlete)), clampTo(athlete.z, -zoneZ, zoneZ));
  }

  resetServe(team: number): void {
    this.out.clear();
    this.walks.clear();
    for (const athlete of this.athletes) {
      const size = this.team(athlete.team).length;
      athlete.settle();
      athlete.cd = 0;
      athlete.put(this.side(athlete.team) * (2.2 + 2.4 * (athlete.slot % 2)), (athlete.slot - (size - 1) / 2) * 2.4);
      athlete.face(-this.side(athlete.team), 0);
      this.moved.set(athlete, { x: 0, z: 0, px: athlete.x, pz: athlete.z });
    }
    this.live = false;
    this.thrower = undefined;
    this.kickT = 0;
    const first = this.begin(team);
    this.set(this.ball.p, first.x, 1, first.z);
    this.stopBall();
  }

  // The athletes.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    this.measure(athlete, dt);
    countDown(this.dodgeT, athlete, dt);
    countDown(this.catchT, athlete, dt);
    const walk = this.walks.get(athlete);
    if (walk) {
      if (!walk.step(athlete, dt)) this.arrive(athlete);
      return;
    }
    if (this.state === 'dead') {
      this.move(athlete, 0, 0, dt);
      return;
    }
    if (athlete.dive > 0) this.stepDodge(athlete, dt);
    else {
      athlete.dive = Math.min(0, athlete.dive + dt);
      const carries = athlete === this.carrier;
      this.move(athlete, pad.x, pad.z, dt, carries ? 0.8 : 1);
      // From behind the others, the court lies the other way.
      if (this.isOut(athlete) && Math.hypot(pad.x, pad.z) <= 0.15) athlete.face(this.side(athlete.team), 0);
      if (carries) this.useBall(athlete, pad);
      else this.defend(athlete, pad);
    }
    this.clampZone(athlete);
  }

  /** Sends him round the court to the middle of the place that is his from now on. */
  private sendOff(athlete: Athlete, rest: number): void {
    const x = this.middleOf(athlete);
    const line = athlete.z < 0 ? -trotZ : trotZ;
    const places = [
      { x: athlete.x, z: line },
      { x, z: line },
      { x, z: clampTo(athlete.z, -3.5, 3.5) },
    ];
    this.walks.set(athlete, new Walk(places, trotSpeed, rest));
  }

  private arrive(athlete: Athlete): void {
    this.walks.delete(athlete);
    athlete.play('idle');
    athlete.ai.think = 0;
  }

  /** Those who were burned smoke on their way. */
  private smoke(dt: number): void {
    this.smokeT -= dt;
    if (this.smokeT > 0) return;
    this.smokeT = smokeTime;
    for (const athlete of this.walks.keys()) {
      if (this.isOut(athlete)) this.burst({ x: athlete.x, y: 0.9 * this.host.athleteH, z: athlete.z }, '#8a8a9a', 2);
    }
  }

  /** How fast he goes, so that others throw to where he will be. */
  private measure(athlete: Athlete, dt: number): void {
    const movement = this.moved.get(athlete);
    if (!movement) return;
    movement.x += ((athlete.x - movement.px) / dt - movement.x) * 0.2;
    movement.z += ((athlete.z - movement.pz) / dt - movement.z) * 0.2;
    movement.px = athlete.x;
    movement.pz = athlete.z;
  }

  private useBall(athlete: Athlete, pad: Readonly<SportPad>): void {
    this.target = this.pickTarget(athlete, pad);
    if (this.holdT <= 0.15) return;
    if (this.isPressed(athlete, pad)) this.throwAt(athlete);
    else if (pad.jump) this.pass(athlete);
  }

  private defend(athlete: Athlete, pad: Readonly<SportPad>): void {
    if (pad.hit || pad.jump) {
      this.catchT.set(athlete, 0.25);
      if (athlete.dive <= 0) athlete.play('fight');
    }
    if (pad.dive && athlete.dive === 0) this.dodge(athlete, pad);
  }

  private dodge(athlete: Athlete, pad: Readonly<SportPad>): void {
    // Without a way to go, aside from the ball.
    athlete.face(0, athlete.z > this.ball.p.z ? 1 : -1);
    this.dash(athlete, pad, 0.22, 9);
    this.dodgeT.set(athlete, 0.3);
    athlete.play('death');
    this.sound('sp_dive', 'dash', 0.5, 1.4);
    this.host.count('dodge', athlete.team);
  }

  private stepDodge(athlete: Athlete, dt: number): void {
    this.stepDash(athlete, dt);
    if (athlete.dive > 0) return;
    athlete.dive = -0.35;
    athlete.play('idle');
  }

  private pickTarget(athlete: Athlete, pad: Readonly<SportPad>): Athlete | undefined {
    const rivals = this.alive(1 - athlete.team).filter(rival => this.canPlay(rival));
    if (athlete.isHuman && Math.hypot(pad.x, pad.z) > 0.25) return this.alongPad(athlete, rivals, pad);
    // Whoever is meant stays it, so that he may know.
    if (this.target && rivals.includes(this.target)) return this.target;
    let best: Athlete | undefined;
    let least = Number.POSITIVE_INFINITY;
    for (const rival of rivals) {
      const trouble = athlete.distanceTo(rival) + (rival.dive > 0 ? 3 : 0) + this.between(0, 1.5);
      if (trouble >= least) continue;
      least = trouble;
      best = rival;
    }
    return best;
  }

  private throwAt(athlete: Athlete): void {
    const { target } = this;
    if (!target) return;
    const { control, isHuman, power, skill } = athlete;
    const distance = athlete.distanceTo(target);
    const time = distance / ((11 + 1.3 * power) * this.s);
    const error = 0.08 + 0.04 * (5 - control) + (isHuman ? 0 : 0.25 * (1 - skill)) + 0.015 * distance;
    const movement = this.moved.get(target);
    const x = target.x + (movement?.x ?? 0) * time + 0.5 * this.bellNoise() * error;
    const z = target.z + (movement?.z ?? 0) * time + this.bellNoise() * error;
    this.release(athlete, 0.4, x, 0.8, z, Math.max(0.12, time));
    this.live = true;
    this.liveTeam = athlete.team;
    this.thrower = athlete;
    athlete.face(x - athlete.x, z - athlete.z);
    athlete.play('fight');
    this.host.count('shot', athlete.team);
    this.sound('sp_throw', 'dash', 0.9);
  }

  private pass(athlete: Athlete): void {
    const mates = this.matesOf(athlete).filter(mate => this.canPlay(mate));
    const pad = athlete.lastPad;
    const others = mates.filter(mate => this.isOut(mate) !== this.isOut(athlete));
    const choices = others.length > 0 ? others : mates;
    const steers = athlete.isHuman && Math.hypot(pad.x, pad.z) > 0.25;
    const mate = steers ? this.alongPad(athlete, mates, pad) : choices[Math.floor(this.chance() * choices.length)];
    if (!mate) {
      this.throwAt(athlete);
      return;
    }
    this.release(athlete, 0.3, mate.x, 1.1, mate.z, clampTo(athlete.distanceTo(mate) / 9, 0.45, 1.3));
    this.live = false;
    this.host.count('pass', athlete.team);
    this.sound('sp_bump', 'land', 0.6, 1.2);
  }

  private release(athlete: Athlete, cooldown: number, x: number, y: number, z: number, time: number): void {
    const shot = this.aim(this.ball.p, x, y, z, time);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
    this.leave(athlete, cooldown);
    this.wind = 0;
    this.kickT = 0.12;
    this.flyT = 0;
    this.rally += 1;
  }

  private burn(athlete: Athlete): void {
    const { v } = this.ball;
    const { thrower } = this;
    this.burst({ x: athlete.x, y: 0.9, z: athlete.z }, '#ff7a3a', 14);
    this.out.add(athlete);
    athlete.cd = 0.6;
    athlete.dive = 0;
    athlete.play('death');
    this.host.count('burn', this.liveTeam);
    this.host.shake(0.12);
    this.sound('sp_burn', 'hurt');
    this.set(v, -0.25 * v.x + this.between(-1, 1), 2.5, -0.25 * v.z + this.between(-1.5, 1.5));
    this.live = false;
    this.touchedBy(athlete);
    this.sendOff(athlete, burnTime);
    if (thrower && this.isOut(thrower)) {
      this.out.delete(thrower);
      this.sendOff(thrower, 0);
      this.host.count('back', thrower.team);
    }
    if (this.state !== 'rally' || this.alive(athlete.team).length > 0) return;
    this.state = 'dead';
    this.host.point(1 - athlete.team, 'Queimou todo mundo!');
  }

  // The ball.

  protected stepBall(dt: number): void {
    const { carrier } = this;
    const { p } = this.ball;
    this.kickT = Math.max(0, this.kickT - dt);
    this.flyT += dt;
    this.smoke(dt);
    if (carrier && this.state === 'rally') {
      const lift = Math.min(1, this.wind / windTime);
      const { x, z } = this.heldSpot(carrier, 0.3 - 0.35 * lift);
      this.set(p, x, carrier.y + (0.57 + 0.6 * lift) * this.host.athleteH, z);
      this.stopBall();
      return;
    }
    this.moveBall(dt);
    // Whatever it touches, it burns nobody any more.
    if (this.meetFloor(dt, yard)) this.live = false;
    if (this.meetWalls(wallX, wallZ, 0.5) > 0) this.live = false;
    if (this.state !== 'rally') return;
    if (this.live) {
      const reached = this.athletes.find(athlete => this.isReached(athlete));
      if (reached) {
        if (this.catches(reached)) this.catchBall(reached);
        else this.burn(reached);
      }
      return;
    }
    this.pickUp();
    this.freeStuckBall(dt);
  }

  private isReached(athlete: Athlete): boolean {
    const { p } = this.ball;
    if (athlete.team === this.liveTeam || this.isOut(athlete) || !this.canPlay(athlete)) return false;
    if ((this.dodgeT.get(athlete) ?? 0) > 0) return false;
    return athlete.distanceTo(p) < 0.5 && p.y <= athlete.y + 1.0875 * this.host.athleteH;
  }

  private catches(athlete: Athlete): boolean {
    const { control, isHuman, skill } = athlete;
    if (isHuman) {
      const left = this.catchT.get(athlete) ?? 0;
      // Who presses right before the ball is there always has it; who is early needs luck.
      return left > surelyLeft || (left > 0 && this.chance() < 0.55 + 0.06 * control);
    }
    const isHard = this.ballSpeed / this.s > 13;
    return this.chance() < (0.3 * skill + 0.06 * control) * (isHard ? 0.6 : 1);
  }

  private catchBall(athlete: Athlete): void {
    this.live = false;
    this.take(athlete);
    athlete.play('fight');
    this.host.count('catch', athlete.team);
    this.sound('sp_catch', 'land', 0.9);
  }

  private pickUp(): void {
    const { p } = this.ball;
    if (this.kickT > 0) return;
    const near = this.athletes.filter(one => {
      const isFree = one.cd <= 0 && one.dive <= 0 && this.canPlay(one) && this.inZone(one, p.x);
      return isFree && one.distanceTo(p) < pickReach && p.y < one.y + 1.3;
    });
    const taker = this.nearestOf(near, p);
    if (!taker) return;
    this.take(taker);
    this.sound('sp_bump', 'land', 0.35, 1.3);
  }

  protected override isOutOfReach(): boolean {
    return this.ball.p.y <= this.R + 0.01 && !this.athletes.some(athlete => this.reachesBall(athlete));
  }

  protected override finder(team: number): Athlete | undefined {
    return this.alive(team).find(one => this.canPlay(one));
  }
}

function countDown(times: Map<Athlete, number>, athlete: Athlete, dt: number): void {
  const left = times.get(athlete);
  if (left !== undefined) times.set(athlete, Math.max(0, left - dt));
}
