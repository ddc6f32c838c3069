// The rules of beach volleyball. Whoever the ball reaches plays it; what he presses decides how.
import { type Athlete, bodyGravity } from './athlete';
import type { MatchHost } from './matchHost';
import { clampTo, floorDistance, type Spot } from './numbers';
import type { SportPad } from './pads';
import { type Point, SportMatch, type Teams } from './sportMatch';

type TouchKind = 'serve' | 'pass' | 'set' | 'spike' | 'tip' | 'dive' | 'hit' | 'block';

/**
 * The net reaches 0.75 past each side line. Between tape and netTop lies the strip where a ball
 * hops on instead of dropping.
 */
export const volleyCourt = { length: 6, width: 3, netTop: 1.75, tape: 1.63, netReach: 3.75 } as const;
const { length: courtLength, netReach, netTop, tape, width: courtWidth } = volleyCourt;

/** How far above his feet an athlete reaches the ball's lower edge. */
export const reach = 1.5;
const gravity = 11;

/** Seconds for which a press of hit counts on the ground, and how long before a jump it still belongs to that. */
const pressTime = 0.28;
const earlyPress = 0.15;

/** Above this height and nearer to the net than that, a blow in the air is a spike. */
export const spikeHeight = 1.85;
const spikeReach = 3.6;

/** Seconds before a touch in which the arms go up: they are highest at the ball. */
const windUp = 0.08;

const sand = '#f0d49a';
const white = '#ffffff';

interface Predicted extends Point {
  /** Seconds from now. */
  t: number;
}

/** So near to the ball, from 0 to 1, that nothing goes wrong. */
const surelyNear = 0.5;

/**
 * Leads a point from 'serve' through 'rally' to 'dead'; whoever runs the match calls resetServe
 * for the next one. Athletes serve, run, jump and dive in stepAthlete, while stepBall moves the
 * ball, lets one athlete play it and judges where it falls. Both persons and computer's players
 * come in as pads; a subclass only chooses the computer's targets.
 */
export abstract class VolleyRules extends SportMatch {
  /**
   * Flight times below are divided by s, so gravity grows with its square and the curves keep
   * their shape. With s at 1.2, a flight of 1.2 seconds takes 1 and rises just as high.
   */
  readonly G = gravity * this.s ** 2;
  readonly R = 0.2;
  readonly ballSize = 0.5;
  readonly ballSheet = 'bola_volei';
  readonly viewH = 10.5;

  /** Of the side that touched last. */
  touches = 0;
  lastKind: TouchKind = 'serve';
  /** The touch for which it was decided whether the ball goes out by itself, and what came of it. */
  protected judged = -1;
  protected letGo = false;

  /** Where the computer plays the ball to, and how far across it serves. */
  protected abstract openSpot(athlete: Athlete, isSpike: boolean): Spot;
  /**
   * From −1 to 1; serve multiplies it by 0.75 of the court's half width.
   */
  protected abstract serveAcross(athlete: Athlete): number;

  constructor(host: MatchHost, teams: Teams) {
    super(host);
    this.addTeams(teams);
  }

  /**
   * Needed before the first step and after each point. It clears what the last rally left behind,
   * also the computer's notes on jumps and dives, which would otherwise match a rally number that
   * comes again.
   */
  resetServe(team: number, serverIndex = 0): void {
    for (const athlete of this.athletes) {
      athlete.settle();
      athlete.put(this.homeX(athlete), this.homeZ(athlete));
      athlete.ai.jumpAt = -1;
      athlete.ai.dive = -1;
    }
    const side = this.team(team);
    // The index may run on past the side's size: 3 in a pair gives slot 1. An empty side ends in
    // the error below.
    const server = side[serverIndex % side.length];
    if (!server) throw new Error('nobody to serve');
    const z = side.length === 1 ? this.between(-1, 1) : server.slot === 0 ? -1 : 1;
    server.put(this.side(team) * 6.8, z);
    this.server = server;
    this.state = 'serve';
    this.serveT = 0;
    this.touches = 0;
    // Nobody has touched the ball yet, so it belongs to neither side.
    this.lastTeam = -1;
    this.last = undefined;
    this.rally = 0;
    this.lastKind = 'serve';
    this.judged = -1;
    // After the server is put in place, since the ball goes where he stands.
    this.holdBall(server);
  }

  protected homeX({ team }: Athlete): number {
    return this.side(team) * (this.team(team).length === 1 ? 3.2 : 3.4);
  }

  protected homeZ({ slot, team }: Athlete): number {
    if (this.team(team).length === 1) return 0;
    return slot === 0 ? -1.4 : 1.4;
  }

  private holdBall({ team, x, y, z }: Athlete): void {
    this.set(this.ball.p, x - this.side(team) * 0.3, y + 1.25, z);
    this.stopBall();
  }

  /** How far he may miss what he aims at. */
  private errorOf({ control, isHuman, skill }: Athlete): number {
    // With full control of 5 a person's error is 0.12. A computer's player with control 1 and
    // skill 0.5 has 0.12 + 0.28 + 0.275 = 0.675. The shots multiply it by noise.
    return 0.12 + (5 - control) * 0.07 + (isHuman ? 0 : (1 - skill) * 0.55);
  }

  protected mateOf(athlete: Athlete): Athlete | undefined {
    return this.team(athlete.team).find(other => other !== athlete);
  }

  // The athletes.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    if (athlete === this.server && this.state === 'serve') {
      this.stepServer(athlete, pad, dt);
      return;
    }
    // Above 0 he slides, below 0 he gets up, and at 0 he is free. In a dive the pad is ignored.
    if (athlete.dive !== 0) this.stepDive(athlete, dt);
    else if (pad.dive && !athlete.airborne) this.beginDive(athlete, pad);
    else {
      if (pad.jump && !athlete.airborne) this.jump(athlete);
      // Who swings in the air aims with the stick, and would fly past the ball by it.
      this.move(athlete, pad.x, pad.z, dt, this.swings(athlete) ? 0.25 : 1);
    }
    this.fall(athlete, dt);
    this.keepToHalf(athlete, 0.35, 9, 5.4);
  }

  private stepServer(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    this.serveT += dt;
    if (pad.jump && !athlete.airborne) this.jump(athlete);
    this.fall(athlete, dt);
    this.move(athlete, 0, pad.z * 0.6, dt);
    athlete.z = clampTo(athlete.z, -courtWidth, courtWidth);
    // After he has moved, so that a serve in this step starts from his hands.
    this.holdBall(athlete);
    if (pad.hit) this.serve(athlete, pad);
  }

  private stepDive(athlete: Athlete, dt: number): void {
    // Counts up from −0.3 to 0, and he can't run or jump until then.
    if (athlete.dive < 0) {
      athlete.dive = Math.min(0, athlete.dive + dt);
      return;
    }
    athlete.dive -= dt;
    athlete.put(athlete.x + athlete.dvx * dt, athlete.z + athlete.dvz * dt);
    // Never below 0, or a long step would send him sliding backwards.
    const slower = Math.max(0, 1 - 3 * dt);
    athlete.dvx *= slower;
    athlete.dvz *= slower;
    if (athlete.dive > 0) return;
    athlete.dive = -0.3;
    athlete.play('idle');
  }

  private beginDive(athlete: Athlete, { x, z }: Readonly<SportPad>): void {
    // With the stick nearly at rest he dives the way he already faces.
    if (Math.hypot(x, z) > 0.2) athlete.face(x, z);
    athlete.dive = 0.55;
    athlete.dvx = athlete.facing.x * 7.5;
    athlete.dvz = athlete.facing.z * 7.5;
    athlete.play('death');
    this.sound('sp_dive', 'dash', 0.7);
    this.burst({ x: athlete.x, y: 0.2, z: athlete.z }, sand, 8);
  }

  protected jumpSpeed({ char }: Athlete): number {
    // A jump value of 5 gives 8.3. The computer's players use the same number to foresee the top
    // of their jump.
    return 6.8 + 0.3 * char.jump;
  }

  private jump(athlete: Athlete): void {
    athlete.vy = this.jumpSpeed(athlete);
    this.sound('sp_jump', 'jump', 0.5);
  }

  /** A person has pressed hit in this jump. */
  private swings(athlete: Athlete): boolean {
    if (!athlete.isHuman || !athlete.airborne) return false;
    // The speed lost since take-off tells how long he has been up. After 0.2 seconds a press up to
    // 0.35 old belongs to this jump.
    const flown = (this.jumpSpeed(athlete) - athlete.vy) / bodyGravity;
    return athlete.hitBuf < flown + earlyPress;
  }

  private fall(athlete: Athlete, dt: number): void {
    if (athlete.fall(dt)) this.burst({ x: athlete.x, y: 0.05, z: athlete.z }, sand, 4);
  }

  // The ball.

  protected stepBall(dt: number): void {
    // Until the serve the ball is carried by stepServer.
    if (this.state === 'serve') return;
    const { p, v } = this.ball;
    // Kept from before the flight, as a fast ball may be on the other side of the net after one
    // step.
    const before = p.x;
    this.fly(p, v, dt);
    this.meetNet(before);
    if (this.state === 'rally') {
      // Ends at the first who blocks, and below the first in reach gets the ball, so two athletes
      // never play it in one step.
      const blocked = this.athletes.some(athlete => this.tryBlock(athlete));
      // Who blocks has played the ball in this step.
      const toucher = blocked
        ? undefined
        : this.athletes.find(one => this.canTouch(one) && this.inReach(one) && !this.waits(one));
      if (toucher) this.touch(toucher);
      else for (const athlete of this.athletes) this.raiseArms(athlete);
    }
    if (p.y <= this.R) this.meetGround();
    if (this.state === 'dead') {
      const slower = Math.max(0, 1 - 2 * dt);
      v.x *= slower;
      v.z *= slower;
    }
  }

  private meetNet(before: number): void {
    const { p, v } = this.ball;
    // The ball's lower edge clears the net at 1.75, so its middle has to be at 1.95 or above.
    if (!this.crossesNet(before) || Math.abs(p.z) > netReach || p.y - this.R >= netTop || p.y <= 0) return;
    if (p.y > tape) {
      // Brushes the top and hops on: 10 across and −4 down become 3.5 across and 2.6 up.
      v.x *= 0.35;
      v.y = Math.abs(v.y) * 0.3 + 1.4;
      this.sound('sp_net', 'land', 0.6);
      return;
    }
    dropAtNet(p, v, before);
    this.sound('sp_net', 'land', 0.8);
    this.burst(p, white, 6);
  }

  private meetGround(): void {
    const { p, v } = this.ball;
    p.y = this.R;
    // judge leaves the rally at once, so the bounces that follow make no further points.
    if (this.state === 'rally') this.judge();
    if (Math.abs(v.y) > 1.5) this.burst(p, sand, 12);
    v.y = Math.abs(v.y) * 0.3;
    v.x *= 0.45;
    v.z *= 0.45;
    // Small bounces end here, and the ball lies still.
    if (v.y < 0.4) v.y = 0;
  }

  private canTouch(athlete: Athlete): boolean {
    const { last, lastKind, lastTeam, touches } = this;
    if (athlete.cd > 0) return false;
    if (lastTeam === athlete.team) {
      // Nobody plays twice in a row, except after his own block.
      if (athlete === last && lastKind !== 'block') return false;
      if (touches >= 3) return false;
    }
    // Reaches 0.15 over the net, and no further into the rivals' half.
    return this.ball.p.x * this.side(athlete.team) > -0.15;
  }

  private raiseArms(athlete: Athlete): void {
    const { clip, dive } = athlete;
    if (clip === 'fight' || dive !== 0 || !this.canTouch(athlete)) return;
    if (this.inReach(athlete, this.future(windUp))) athlete.play('fight');
  }

  private inReach(athlete: Athlete, p: Readonly<Point> = this.ball.p): boolean {
    const distance = athlete.distanceTo(p);
    // A dive reaches farther than the arms, but only to a ball lower than 1.
    if (athlete.dive > 0) return distance < 1.05 && p.y < 1;
    const arm = athlete.airborne ? 0.85 : 0.72;
    // On the ground the middle of the ball may be up to 1.7 high. Being in the air adds the height
    // of the feet and 0.13 to the sides.
    return distance < arm && p.y - this.R <= athlete.y + reach && p.y + this.R >= athlete.y + 0.15;
  }

  /** A person up at the net may still press hit: the ball is his until it leaves his reach. */
  private waits(athlete: Athlete): boolean {
    const { airborne, isHuman, vy, x, y, z } = athlete;
    if (!isHuman || !airborne || this.swings(athlete) || Math.abs(x) > spikeReach) return false;
    const soon = 0.04;
    const ball = this.future(soon);
    // Looks 0.04 seconds ahead. Without this wait the ball would be played softly at first
    // contact, before he could press for a spike.
    const isHigh = ball.y > spikeHeight && ball.y - this.R <= y + vy * soon + reach;
    return isHigh && floorDistance({ x, z }, ball) < 0.8 && ball.x * this.side(athlete.team) > -0.1;
  }

  private tryBlock(athlete: Athlete): boolean {
    const { p, v } = this.ball;
    const side = this.side(athlete.team);
    const { lastTeam } = this;
    const isRivals = lastTeam >= 0 && lastTeam !== athlete.team;
    // Only a rival's ball can be blocked, by somebody in the air close to the net.
    if (!athlete.airborne || athlete.cd > 0 || !isRivals || Math.abs(athlete.x) > 1.1) return false;
    if (Math.sign(v.x) !== side || Math.abs(p.x) > 0.5 || Math.abs(p.z - athlete.z) > 0.75) return false;
    if (p.y < athlete.y + 1.05 || p.y > athlete.y + 2) return false;
    // For the right half, 9 across becomes −4.05 − 1.2 = −5.25. The added 1.2 sends back even a
    // slow ball, and it goes up by at least 1.2.
    this.set(v, -0.45 * v.x - side * 1.2, Math.max(1.2, -0.25 * v.y), v.z * 0.4);
    p.x = -side * 0.12;
    this.touchedBy(athlete);
    // A block isn't one of the three touches, so his side still has them all.
    this.touches = 0;
    this.lastKind = 'block';
    athlete.cd = 0.3;
    athlete.play('fight');
    this.host.count('block', athlete.team);
    this.sound('sp_block', 'hurt', 0.9);
    this.burst(p, '#ffe27a', 14);
    this.host.shake(0.15);
    return true;
  }

  private touch(athlete: Athlete): void {
    const isRivals = this.lastTeam !== athlete.team;
    // Asked before touchedBy, which makes this side the last to touch and would hide that the ball
    // came from the rivals. A mate's ball is never missed.
    const misses = isRivals && this.chance() < this.shankChance(athlete);
    if (isRivals) this.touches = 0;
    this.touches += 1;
    this.touchedBy(athlete);
    // A new number for the new flight: the computer's players react to it and may again decide to
    // jump or dive.
    this.rally += 1;
    this.judged = -1;
    if (misses) {
      this.shank(athlete);
      return;
    }
    athlete.cd = 0.35;
    this.host.count('rally', athlete.team);
    // Without a mate, as on the third touch, the kinds below all send the ball over the net.
    const mate = this.touches < 3 ? this.mateOf(athlete) : undefined;
    const kind = this.kindOf(athlete, mate);
    this.lastKind = kind;
    if (kind === 'dive') this.host.count('dive', athlete.team);
    const target = this.targetOf(athlete, kind);
    if (kind === 'spike') this.spike(athlete, target);
    else if (kind === 'tip') this.tip(athlete, target);
    else if (mate && kind !== 'hit') this.playTo(athlete, mate, kind);
    else this.sendOver(athlete, target, kind);
    const { v } = this.ball;
    athlete.face(v.x, v.z);
    if (athlete.clip !== 'death') athlete.play('fight');
    athlete.swing = 0.25;
  }

  /** A hard ball that is met far from the body may fly off anywhere. */
  private shankChance(athlete: Athlete): number {
    // Taken back to normal speed, so that a faster game isn't harder to receive.
    const speed = this.ballSpeed / this.s;
    if (speed <= 7) return 0;
    const dives = athlete.dive > 0;
    // 1 at the body and 0 at the end of the reach. A dive gets at most 0.75.
    const near = clampTo(1 - athlete.distanceTo(this.ball.p) / (dives ? 1.05 : 0.8), 0, 1) * (dives ? 0.75 : 1);
    // A person who has got to the mark in time isn't punished by chance.
    if (athlete.isHuman && near > surelyNear) return 0;
    const who = athlete.isHuman ? 0.8 : 1.15 - 0.4 * athlete.skill;
    // A computer's player of skill 0.5 and control 3, halfway out, facing a speed of 12: 0.5 ×
    // 0.65 × 0.95 × 0.95, or about 0.29.
    return clampTo((speed - 7) / 10, 0, 1) * (1 - 0.7 * near) * (1.25 - 0.1 * athlete.control) * who;
  }

  private shank(athlete: Athlete): void {
    const angle = this.between(0, 2 * Math.PI);
    const speed = this.between(2.5, 5.5);
    const side = this.side(athlete.team);
    this.lastKind = 'hit';
    athlete.cd = 0.4;
    // Flies off in any direction, with a drift of 1.2 towards the net.
    this.set(this.ball.v, Math.cos(angle) * speed - side * 1.2, this.between(2.5, 5), Math.sin(angle) * speed);
    if (athlete.clip !== 'death') athlete.play('fight');
    this.sound('sp_bump', 'land', 0.7, 0.8);
  }

  private kindOf(athlete: Athlete, mate: Athlete | undefined): TouchKind {
    const { airborne, ai, dive, hitBuf, isHuman, x } = athlete;
    // On the ground the press must be fresher than 0.28 seconds; in the air it counts for the
    // whole jump.
    const pressed = isHuman && (hitBuf < pressTime || this.swings(athlete));
    const timed = pressed || (!isHuman && ai.chase && airborne);
    if (dive > 0) return 'dive';
    // Too low or too far from the net, a blow in the air becomes a soft tip.
    if (airborne && timed) return this.ball.p.y > spikeHeight && Math.abs(x) < spikeReach ? 'spike' : 'tip';
    // A person who presses on the ground sends the ball over even when his mate could play it.
    if (!mate || pressed) return 'hit';
    return this.touches === 1 ? 'pass' : 'set';
  }

  /** A place on the rivals' half. */
  private targetOf(athlete: Athlete, kind: TouchKind): Spot {
    const side = this.side(athlete.team);
    if (!athlete.isHuman) return this.openSpot(athlete, kind === 'spike');
    const pad = athlete.lastPad;
    // Pushing towards the rivals aims deep: 5.22 behind the net, against 3.3 with the stick at
    // rest and 1.38 when pulled back.
    const forward = clampTo(-pad.x * side, -1, 1);
    return {
      x: -side * courtLength * (0.55 + 0.32 * forward),
      z: clampTo(pad.z, -1, 1) * courtWidth * 0.8,
    };
  }

  private spike(athlete: Athlete, target: Readonly<Spot>): void {
    const { p, v } = this.ball;
    const away = -this.side(athlete.team);
    const error = this.errorOf(athlete);
    let depth = clampTo(away * (target.x + this.bellNoise() * error), 1, 6);
    const z = clampTo(target.z + 1.2 * this.bellNoise() * error, -3.4, 3.4);
    let time = (0.42 - 0.025 * athlete.power) / this.s;
    let shot = this.aim(p, away * depth, this.R, z, time);
    // Until the ball clears the net by 0.05, aims deeper first, which keeps the blow hard. From
    // 3.8 the depth goes to 5.8, still inside the court, and only then the flight gets slower. Ten
    // tries at most.
    for (let i = 0; i < 10 && this.yAtNet(p, shot) < netTop + this.R + 0.05; i++) {
      if (depth < 5.4) depth += 0.5;
      else time *= 1.12;
      shot = this.aim(p, away * depth, this.R, z, time);
    }
    this.set(v, shot.x, shot.y, shot.z);
    this.host.count('spike', athlete.team);
    this.host.shake(0.18);
    this.sound('sp_spike', 'dash');
    this.burst(p, white, 16);
  }

  private tip(athlete: Athlete, target: { readonly z: number }): void {
    const away = -this.side(athlete.team);
    const z = clampTo(target.z + this.bellNoise() * this.errorOf(athlete), -3, 3);
    // Drops just behind the net, slower than a spike.
    this.shoot(away * this.between(1.2, 2.4), this.R, z, 0.8 / this.s, 0.15);
    this.sound('sp_bump', 'land', 0.7, 1.3);
  }

  /** High, and to where the mate can play it. */
  private playTo(athlete: Athlete, mate: Athlete, kind: TouchKind): void {
    const isSet = kind === 'set';
    const error = 0.4 * this.errorOf(athlete);
    const x = this.side(athlete.team) * (isSet ? 0.9 : 2.4) + this.bellNoise() * error;
    const z = clampTo(mate.z, -2.6, 2.6) + this.bellNoise() * error;
    // A set passes 2.65 high near the net, where a jumper can strike it. A pass comes down to 1.35
    // farther back, at the height of the arms.
    const shot = this.aim(this.ball.p, x, isSet ? 2.65 : 1.35, z, (isSet ? 1.05 : 1.2) / this.s);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
    this.sound(isSet ? 'sp_set' : 'sp_bump', 'land', 0.8);
  }

  private sendOver(athlete: Athlete, target: Readonly<Spot>, kind: TouchKind): void {
    const away = -this.side(athlete.team);
    const error = this.errorOf(athlete);
    const depth = clampTo(away * (target.x + this.bellNoise() * error), 1, 6.3);
    const z = clampTo(target.z + 1.2 * this.bellNoise() * error, -3.6, 3.6);
    // A single player returns faster balls than a pair: with power 5, 0.85 seconds against 1.15.
    // After a dive it takes 1.6, which gives time to get up.
    const usual = this.mateOf(athlete) ? 1.45 - 0.06 * athlete.power : 1.1 - 0.05 * athlete.power;
    this.shoot(away * depth, this.R, z, (kind === 'dive' ? 1.6 : usual) / this.s, 0.3);
    this.sound('sp_bump', 'land', 0.9);
  }

  /** Sends the ball to a place, and over the net by that much. */
  private shoot(x: number, y: number, z: number, time: number, margin: number): void {
    const shot = this.aim(this.ball.p, x, y, z, time);
    // Asks for the ball's lower edge to be above the net by the margin. For a serve the middle has
    // to pass at 1.75 + 0.2 + 0.25 = 2.2.
    this.raise(shot, netTop + this.R + margin, 12, 0.92, 0.6);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
  }

  private serve(athlete: Athlete, pad: Readonly<SportPad>): void {
    const jumps = athlete.airborne;
    const away = -this.side(athlete.team);
    const across = athlete.isHuman ? clampTo(pad.z, -1, 1) : this.serveAcross(athlete);
    // Lands between 3.3 and 5.1 behind the net, before any correction for its height.
    const x = away * courtLength * this.between(0.55, 0.85);
    const z = clampTo(across * courtWidth * 0.75 + 0.6 * this.bellNoise() * this.errorOf(athlete), -2.8, 2.8);
    // Before shoot, which aims from where the ball is now.
    this.ball.p.y = athlete.y + (jumps ? 1.7 : 1.4);
    const time = jumps ? 0.95 - 0.04 * athlete.power : 1.5 - 0.05 * athlete.power;
    this.shoot(x, this.R, z, time / this.s, 0.25);
    this.state = 'rally';
    this.touchedBy(athlete);
    this.touches = 1;
    // judge knows an ace by this 1, which the first touch of the rivals raises to 2.
    this.rally = 1;
    this.lastKind = 'serve';
    athlete.cd = 0.4;
    athlete.play('fight');
    this.sound(jumps ? 'sp_spike' : 'sp_serve', 'dash', 0.9);
    if (jumps) this.host.shake(0.08);
  }

  /** The ball has come down. */
  private judge(): void {
    const { x, z } = this.ball.p;
    // A ball whose edge touches the line is good: the middle may be 0.12 outside, so up to 6.12
    // and 3.12.
    const edge = 0.6 * this.R;
    const half = x < 0 ? 0 : 1;
    const { host, lastKind, lastTeam, rally } = this;
    this.state = 'dead';
    this.sound('sp_land', 'land');
    if (Math.abs(x) > courtLength + edge || Math.abs(z) > courtWidth + edge) {
      // Whoever touched last loses the point, also a defender who sent it out.
      host.point(1 - (lastTeam < 0 ? half : lastTeam), 'Fora!');
      return;
    }
    const winner = 1 - half;
    // The losing side touched last, so the winner earned no special name for it.
    if (lastTeam !== winner) host.point(winner, 'Ponto!');
    else if (rally === 1 && lastKind === 'serve') {
      host.count('ace', winner);
      host.point(winner, 'Ace!');
    } else if (lastKind === 'spike') host.point(winner, 'Cortada!');
    else host.point(winner, lastKind === 'block' ? 'Bloqueio!' : 'Ponto!');
  }

  // Where the ball goes.

  /** Where it falls to this height, or to the sand. */
  protected predict(height: number, horizon = 3.5): Predicted | undefined {
    const step = 1 / 60;
    // Copies, as the flight is played ahead and the real ball must stay where it is.
    const p = { ...this.ball.p };
    const v = { ...this.ball.v };
    for (let t = step; t <= horizon; t += step) {
      const before = p.x;
      this.fly(p, v, step);
      // Foresees only a ball that the net stops. One that would brush the tape is taken as flying
      // on.
      const isCaught = this.crossesNet(before, p) && p.y - this.R < tape && p.y > 0 && Math.abs(p.z) <= netReach;
      if (isCaught) dropAtNet(p, v, before);
      // A rising ball doesn't count even if it passes the height. One already below it and falling
      // is met in the first step.
      if ((v.y < 0 && p.y <= height) || p.y <= this.R) return { ...p, t };
    }
    return undefined;
  }

  /** Where it is after so many seconds, if nothing is in its way. */
  protected future(t: number): Point {
    const { p, v } = this.ball;
    // At 2 high, rising at 3, with a gravity of 11, it is at 2 + 1.5 − 1.375 = 2.125 after half a
    // second.
    return { x: p.x + v.x * t, y: p.y + v.y * t - (this.G * t * t) / 2, z: p.z + v.z * t };
  }

  protected override predictLanding(): Point | undefined {
    const spot = this.predict(this.R);
    return spot && { x: spot.x, y: 0, z: spot.z };
  }
}

/** The net has caught a ball, which stays on the side that it came from. */
function dropAtNet(p: Point, v: Point, before: number): void {
  // The side comes from before the step, since the ball may already be past the net. Both the real
  // flight and predict use this, so the mark agrees with where the ball drops.
  p.x = before < 0 ? -0.06 : 0.06;
  v.x *= -0.22;
  v.z *= 0.5;
  v.y *= 0.4;
}
