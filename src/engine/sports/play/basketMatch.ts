// Basketball. A shot is decided when it leaves the hand; then it flies there, and rim and board do the rest.
import type { Athlete } from './athlete';
import type { MatchHost } from './matchHost';
import { clampTo } from './numbers';
import { idlePad, type SportPad } from './pads';
import type { Point, Teams } from './sportMatch';
import { TeamMatch } from './teamMatch';

export const basketCourt = {
  length: 8.5,
  width: 5,
  /** The hoops, their height and their radius. */
  hoop: 7.3,
  rim: 2.6,
  rimRadius: 0.36,
  /** From farther away a basket counts 3. */
  arc: 4.4,
} as const;
const { arc, hoop, rim } = basketCourt;

const gravity = 12;
const bodyGravity = 26;

/** Where athletes and ball turn round. */
const bodyX = 8.3;
const bodyZ = 4.8;
const wallX = 8.9;
const wallZ = 5.4;
const pickReach = 0.65;

/** Seconds that a ball rests where nobody reaches it, until somebody gets it. */
const stuckTime = 0.8;

interface Shot {
  readonly team: number;
  readonly shooter: Athlete;
  readonly value: number;
  readonly dunk: boolean;
  /** It can't score any more. */
  done: boolean;
}

export class BasketMatch extends TeamMatch {
  readonly G: number;
  readonly R = 0.22;
  readonly ballSize = 0.46;
  readonly ballSheet = 'bola_basquete';
  readonly viewH = 11.5;

  private flight: Shot | undefined;
  private grabT = 0;
  private dribbleT = 0;
  private stuckT = 0;
  /** Seconds left of a sprint. */
  private readonly boost = new Map<Athlete, number>();

  constructor(host: MatchHost, teams: Teams) {
    super(host);
    this.G = gravity * this.s ** 2;
    this.addTeams(teams);
  }

  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      const { slot } = athlete;
      const side = this.side(athlete.team);
      const begins = athlete.team === team;
      const across = begins ? 2.2 : 1.8;
      athlete.settle();
      athlete.put(side * (begins ? hoop - 2 * slot : 2.5 + 1.2 * slot), slot === 0 ? 0 : slot === 1 ? -across : across);
      athlete.face(-side, 0);
    }
    const first = this.team(team)[0];
    if (!first) throw new Error('nobody to begin');
    this.flight = undefined;
    this.grabT = 0;
    this.stuckT = 0;
    this.boost.clear();
    this.server = undefined;
    this.state = 'rally';
    this.rally = 0;
    this.take(first);
    const { x, z } = this.heldSpot(first, 0.35);
    this.set(this.ball.p, x, 0.9, z);
    this.stopBall();
  }

  private jumpV({ char }: Athlete): number {
    return 6.8 + 0.3 * char.jump;
  }

  private hoopOf(team: number): Readonly<Point> {
    return { x: this.attackX(team, hoop), y: rim, z: 0 };
  }

  // The athletes.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    this.fall(athlete, dt);
    if (this.state === 'dead') {
      this.move(athlete, 0, 0, dt);
      return;
    }
    if (athlete.dive > 0) this.stepLunge(athlete, dt);
    else {
      const carries = athlete === this.carrier;
      const boost = Math.max(0, (this.boost.get(athlete) ?? 0) - dt);
      athlete.dive = Math.min(0, athlete.dive + dt);
      this.boost.set(athlete, boost);
      this.move(athlete, pad.x, pad.z, dt, (carries ? 0.88 : 1) * (boost > 0 ? 1.35 : 1));
      if (carries) this.useBall(athlete, pad);
      else this.defend(athlete, pad);
    }
    this.clampField(athlete, bodyX, bodyZ);
  }

  private fall(athlete: Athlete, dt: number): void {
    if (athlete.y <= 0 && athlete.vy <= 0) return;
    athlete.y += athlete.vy * dt;
    athlete.vy -= bodyGravity * dt;
    if (athlete.y > 0) return;
    athlete.y = 0;
    athlete.vy = 0;
  }

  private useBall(athlete: Athlete, pad: Readonly<SportPad>): void {
    if (this.holdT <= 0.15 || athlete.airborne) return;
    if (pad.hit) this.shoot(athlete);
    else if (pad.jump) this.pass(athlete);
    else if (pad.dive) this.boost.set(athlete, 0.5);
  }

  private defend(athlete: Athlete, pad: Readonly<SportPad>): void {
    if (pad.jump && !athlete.airborne) {
      athlete.vy = this.jumpV(athlete);
      this.sound('sp_jump', 'jump', 0.4);
    }
    if ((pad.dive || (pad.hit && athlete.isHuman)) && athlete.dive === 0) this.lunge(athlete, pad);
  }

  private lunge(athlete: Athlete, { x, z }: Readonly<SportPad>): void {
    if (Math.hypot(x, z) > 0.2) athlete.face(x, z);
    athlete.dive = 0.25;
    athlete.dvx = athlete.facing.x * 6.5;
    athlete.dvz = athlete.facing.z * 6.5;
    athlete.play('fight');
  }

  private stepLunge(athlete: Athlete, dt: number): void {
    athlete.dive -= dt;
    athlete.put(athlete.x + athlete.dvx * dt, athlete.z + athlete.dvz * dt);
    this.trySteal(athlete);
    if (athlete.dive <= 0 && athlete.dive > -0.3) athlete.dive = -0.3;
  }

  private trySteal(athlete: Athlete): void {
    const { carrier } = this;
    if (!carrier || carrier.team === athlete.team || carrier.airborne) return;
    if (athlete.distanceTo(this.ball.p) >= 0.8) return;
    const who = athlete.isHuman ? 0.08 : 0.2 * (athlete.skill - 0.5);
    athlete.dive = -0.3;
    if (this.chance() >= 0.3 + 0.05 * athlete.char.speed - 0.04 * carrier.control + who) {
      athlete.cd = 0.4;
      return;
    }
    const { x, z } = this.ball.p;
    carrier.cd = 0.6;
    this.take(athlete);
    this.host.count('steal', athlete.team);
    this.sound('sp_block', 'hurt', 0.7);
    this.burst({ x, y: 0.9, z }, '#ffe27a', 8);
  }

  // The shot.

  private shoot(athlete: Athlete): void {
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    const target = this.hoopOf(athlete.team);
    const distance = athlete.distanceTo(target);
    const dunk = distance < 1.8;
    const defenders = this.rivalsOf(athlete).filter(rival => rival.distanceTo(athlete) < 1.25);
    const blocker = defenders.find(({ y }) => y > 0.3);
    athlete.vy = this.jumpV(athlete) * (dunk ? 1.05 : 0.85);
    athlete.y = 0.01;
    athlete.face(target.x - athlete.x, target.z - athlete.z);
    this.set(p, athlete.x, 1.5, athlete.z);
    this.leave(athlete, 0.5);
    this.rally += 1;
    athlete.play('fight');
    if (blocker && this.chance() < 0.15 + 0.05 * blocker.char.jump) {
      this.set(v, side * this.between(3, 5), this.between(-1, 1.5), this.between(-3, 3));
      this.blocked(blocker, 1.6);
      return;
    }
    const shot = this.aimShot(athlete, distance, dunk, defenders.length);
    this.set(v, shot.x, shot.y, shot.z);
    this.flight = { team: athlete.team, shooter: athlete, value: distance > arc ? 3 : 2, dunk, done: false };
    this.host.count('shot', athlete.team);
    this.sound(dunk ? 'sp_spike' : 'sp_shoot', 'dash', 0.8);
  }

  private aimShot(athlete: Athlete, distance: number, dunk: boolean, defenders: number): Point {
    const { x, z } = this.hoopOf(athlete.team);
    const calm = athlete.isHuman ? 0.85 : athlete.skill;
    const usual = 0.96 - 0.075 * distance + 0.05 * (athlete.control - 3) + 0.25 * (calm - 0.6) - 0.18 * defenders;
    const chance = dunk ? 0.9 - (defenders > 0 ? 0.25 : 0) : clampTo(usual, 0.06, 0.9);
    const time = (dunk ? 0.32 : 0.55 + 0.065 * distance) / this.s;
    const y = rim + (dunk ? 0.1 : 0.02);
    if (this.chance() < chance) return this.aim(this.ball.p, x, y, z, time);
    const off = this.between(0.42, 0.75);
    const angle = this.between(0, 2 * Math.PI);
    const past = Math.cos(angle) * off * 0.7 - this.side(athlete.team) * 0.1;
    return this.aim(this.ball.p, x + past, y, z + Math.sin(angle) * off, time);
  }

  private blocked(blocker: Athlete, height: number): void {
    const { x, z } = this.ball.p;
    this.touchedBy(blocker);
    this.host.count('block', blocker.team);
    this.sound('sp_block', 'hurt', 0.9);
    this.burst({ x, y: height, z }, '#ffffff', 12);
  }

  private pass(athlete: Athlete): void {
    const { p, v } = this.ball;
    const pad = this.padOf(athlete);
    const steers = athlete.isHuman && Math.hypot(pad.x, pad.z) > 0.25;
    const mate = steers
      ? this.alongPad(athlete, this.matesOf(athlete), pad)
      : this.bestMate(athlete, this.attackX(athlete.team, hoop));
    if (!mate) {
      this.shoot(athlete);
      return;
    }
    const spot = this.heldSpot(mate, 0.4);
    const error = 0.08 * (5 - athlete.control) + (athlete.isHuman ? 0 : 0.3 * (1 - athlete.skill));
    const time = clampTo(athlete.distanceTo(mate) / 9, 0.25, 0.7) / this.s;
    this.set(p, athlete.x, 1.2, athlete.z);
    const shot = this.aim(p, spot.x + this.bellNoise() * error, 1.1, spot.z + this.bellNoise() * error, time);
    this.set(v, shot.x, shot.y, shot.z);
    this.leave(athlete, 0.3);
    this.grabT = 0.08;
    athlete.face(mate.x - athlete.x, mate.z - athlete.z);
    this.host.count('pass', athlete.team);
    this.sound('sp_bump', 'land', 0.6, 1.3);
  }

  // The ball.

  protected stepBall(dt: number): void {
    const { carrier } = this;
    this.grabT = Math.max(0, this.grabT - dt);
    if (carrier && this.state === 'rally') {
      this.dribble(carrier, dt);
      return;
    }
    const before = this.moveBall(dt);
    this.meetBoard(before.x);
    this.tryBlocks();
    for (const end of [-1, 1]) this.meetHoop(end, before.y);
    this.meetGround(dt);
    this.meetWalls();
    if (this.state !== 'rally') return;
    this.pickUp();
    this.freeStuckBall(dt);
  }

  private dribble(carrier: Athlete, dt: number): void {
    const before = Math.sin(this.dribbleT);
    this.dribbleT += 8.5 * dt;
    const phase = Math.sin(this.dribbleT);
    const { x, z } = this.heldSpot(carrier, 0.38);
    this.set(this.ball.p, x, carrier.y + Math.abs(phase) * 0.85 + this.R, z);
    this.stopBall();
    if (before * phase < 0) this.sound('sp_dribble', 'land', 0.25);
    for (const thief of this.rivalsOf(carrier)) {
      if (thief.cd > 0 || thief.distanceTo(this.ball.p) >= 0.4) continue;
      if (this.chance() >= dt * (0.12 + 0.2 * thief.skill) * (1.3 - 0.12 * carrier.control)) continue;
      carrier.cd = 0.5;
      this.take(thief);
      this.host.count('steal', thief.team);
      return;
    }
  }

  private meetBoard(before: number): void {
    const { p, v } = this.ball;
    const end = Math.sign(p.x);
    const crosses = before * end < 7.69 && p.x * end >= 7.69;
    if (!crosses || Math.abs(p.z) >= 0.95 || p.y < 2.45 || p.y > 3.55) return;
    p.x = end * 7.68;
    v.x *= -0.55;
    this.sound('sp_board', 'land', 0.7);
  }

  private tryBlocks(): void {
    const { flight } = this;
    const { p, v } = this.ball;
    if (!flight || flight.done || flight.dunk || v.y <= 0) return;
    const blocker = this.team(1 - flight.team).find(rival => {
      const above = p.y - rival.y;
      if (!rival.airborne || rival.distanceTo(p) >= 0.6 || above < 1.2 || above > 2.3) return false;
      return this.chance() < 0.22 + 0.05 * rival.char.jump;
    });
    if (!blocker) return;
    flight.done = true;
    this.set(v, -0.4 * v.x + this.between(-2, 2), -1, this.between(-3, 3));
    this.blocked(blocker, p.y);
  }

  private meetHoop(end: number, before: number): void {
    const { p, v } = this.ball;
    const { flight } = this;
    if (before < rim || p.y >= rim || v.y >= 0) return;
    const [dx, dz] = [p.x - end * hoop, p.z];
    const distance = Math.hypot(dx, dz);
    if (distance < 0.3) {
      if (flight && !flight.done && this.state === 'rally') this.score(flight, end);
    } else if (distance < 0.66) {
      p.y = 2.62;
      const [nx, nz] = [dx / distance, dz / distance];
      this.set(
        v,
        nx * this.between(1.5, 3) + 0.2 * v.x,
        0.45 * Math.abs(v.y) + 1,
        nz * this.between(1.5, 3) + 0.2 * v.z,
      );
      this.sound('sp_rim', 'hurt', 0.7);
      if (flight) flight.done = true;
    }
  }

  private score(flight: Shot, end: number): void {
    const { p, v } = this.ball;
    const { dunk, team, value } = flight;
    const isOwn = Math.sign(this.attackX(team, hoop)) !== end;
    const winner = isOwn ? 1 - team : team;
    flight.done = true;
    this.state = 'dead';
    v.x *= 0.2;
    v.z *= 0.2;
    this.burst({ x: p.x, y: 2.3, z: p.z }, '#ffffff', 16);
    this.sound('sp_swish', 'checkpoint', 0.9);
    if (isOwn) {
      this.host.count('goal', winner);
      this.host.point(winner, 'Cesta!', 2);
      return;
    }
    if (dunk) {
      this.host.count('dunk', team);
      this.host.shake(0.2);
    } else if (value === 3) this.host.count('three', team);
    this.host.count('goal', team);
    this.host.point(team, dunk ? 'Enterrada!' : value === 3 ? '3 pontos!' : 'Cesta!', value);
  }

  private meetGround(dt: number): void {
    const { p, v } = this.ball;
    if (p.y > this.R) return;
    p.y = this.R;
    if (v.y < -1) this.sound('sp_dribble', 'land', 0.35);
    v.y = Math.abs(v.y) * 0.62;
    if (v.y < 0.8) v.y = 0;
    v.x *= 1 - 1.4 * dt;
    v.z *= 1 - 1.4 * dt;
    if (this.flight) this.flight.done = true;
  }

  private meetWalls(): void {
    const { p, v } = this.ball;
    for (const [axis, edge] of [
      ['x', wallX],
      ['z', wallZ],
    ] as const) {
      if (Math.abs(p[axis]) <= edge) continue;
      p[axis] = Math.sign(p[axis]) * edge;
      v[axis] *= -0.5;
    }
  }

  private pickUp(): void {
    const { p, v } = this.ball;
    const { flight } = this;
    const inAir = flight && !flight.done && (v.y > -1 || p.y > 2.2);
    if (this.grabT > 0 || inAir) return;
    const near = this.athletes.filter(one => one.cd <= 0 && one.distanceTo(p) < pickReach && p.y < one.y + 1.9);
    const taker = this.nearestOf(near, p);
    if (!taker) return;
    this.take(taker);
    this.flight = undefined;
    this.sound('sp_bump', 'land', 0.35, 1.5);
  }

  /** A ball that rests in a corner, where nobody may go, goes to the nearest defender. */
  private freeStuckBall(dt: number): void {
    const { p } = this.ball;
    const corner = Math.hypot(Math.max(0, Math.abs(p.x) - bodyX), Math.max(0, Math.abs(p.z) - bodyZ));
    const isStuck = !this.carrier && this.ballSpeed < 0.8 && corner > pickReach - 0.05;
    this.stuckT = isStuck ? this.stuckT + dt : 0;
    if (this.stuckT < stuckTime) return;
    const taker = this.nearestOf(this.team(p.x < 0 ? 0 : 1), p);
    this.stuckT = 0;
    this.flight = undefined;
    if (taker) this.take(taker);
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    const pad = { ...idlePad };
    if (this.state !== 'rally') return pad;
    const { ai, skill } = athlete;
    ai.think -= dt;
    const replans = ai.think <= 0;
    if (replans) ai.think = 0.07 + 0.25 * (1 - skill);
    if (athlete === this.carrier) {
      this.thinkCarrier(athlete, pad, replans);
      return pad;
    }
    if (replans && this.plan(athlete, pad)) return pad;
    if (!athlete.airborne && this.wantsBlock(athlete)) pad.jump = true;
    this.goTo(athlete, pad, ai.tx, ai.tz);
    return pad;
  }

  private thinkCarrier(athlete: Athlete, pad: SportPad, replans: boolean): void {
    const { control, skill, team } = athlete;
    const { holdT } = this;
    const target = this.hoopOf(team);
    const distance = athlete.distanceTo(target);
    const defenders = this.rivalsOf(athlete).filter(rival => rival.distanceTo(athlete) < 1.3);
    if (replans && holdT > 0.35 && !athlete.airborne) {
      const range = 3 + 0.45 * control + skill;
      const mayPass = defenders.length > 0 && this.team(team).length > 1 && holdT > 0.9;
      const isLate = (holdT > 3.5 && distance < range + 2) || holdT > 6;
      if (distance < 1.7) pad.hit = true;
      else if (distance < range && (defenders.length === 0 || this.chance() < 0.3)) {
        pad.hit = this.chance() < 0.35 + 0.4 * skill;
      } else if (mayPass && this.chance() < 0.1 + 0.12 * skill) pad.jump = true;
      else if (isLate) pad.hit = true;
    }
    const x = target.x - athlete.x;
    let z = -0.8 * athlete.z;
    for (const defender of defenders) z -= (1.4 * (defender.z - athlete.z)) / (athlete.distanceTo(defender) || 1);
    const isSet = distance < 3.2 + skill && defenders.length === 0;
    const push = ((0.7 + 0.3 * skill) * (isSet ? 0.2 : 1)) / (Math.hypot(x, z) || 1);
    pad.x = x * push;
    pad.z = z * push;
  }

  /** Chooses where to stand; true when the pad already says what to do. */
  private plan(athlete: Athlete, pad: SportPad): boolean {
    const { ai, slot, team } = athlete;
    const { carrier } = this;
    const side = this.side(team);
    if (!carrier) this.planFree(athlete, pad);
    else if (carrier.team === team) {
      const x = this.attackX(team, hoop);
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
    ai.tx = isNearest ? p.x + 0.2 * v.x : 0.6 * own + 0.4 * p.x;
    ai.tz = isNearest ? p.z + 0.2 * v.z : 0.5 * p.z;
    const isRebound = athlete.distanceTo(p) < 1 && p.y > 2 && p.y < 3.6 && v.y < 0;
    if (isRebound && !athlete.airborne && this.chance() < 0.3 + 0.5 * skill) pad.jump = true;
  }

  private wantsBlock(athlete: Athlete): boolean {
    const { carrier, flight } = this;
    const near = (rival: Athlete): boolean => rival.airborne && rival.distanceTo(athlete) < 1.3;
    if (flight && !flight.done && flight.team !== athlete.team && near(flight.shooter)) {
      return this.chance() < 0.08 * athlete.skill;
    }
    return carrier?.team === 1 - athlete.team && near(carrier) && this.chance() < 0.25 * athlete.skill;
  }
}
