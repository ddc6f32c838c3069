// Basketball. A shot is decided when it leaves the hand; then it flies there, and rim and board do the rest.
import { type Athlete, bodyGravity } from './athlete';
import { Dunk } from './basketDunk';
import type { MatchHost } from './matchHost';
import { clampTo } from './numbers';
import type { SportPad } from './pads';
import type { Point, Teams } from './sportMatch';
import { type Floor, TeamMatch } from './teamMatch';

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
const boards: Floor = { hop: 0.62, leastHop: 0.8, drag: 1.4, loudFrom: 1, sound: 'sp_dribble' };

/** Where athletes and ball turn round. */
const bodyX = 8.3;
const bodyZ = 4.8;
/**
 * The ball can get 0.6 farther out than the bodies. Along one wall that is within pickReach, but
 * in a corner it adds up to about 0.85, which nobody reaches.
 */
const wallX = 8.9;
const wallZ = 5.4;
const pickReach = 0.65;
/** Of rivals, for a pass in the air. */
const catchReach = 0.32;

/** From nearer, a shot is a dunk: the ball is put in from this high above the rim, this fast. */
const dunkReach = 1.8;
const slamHeight = 0.3;
const slamSpeed = 7;

/**
 * Fixed when the ball leaves the hand, so where the shooter goes afterwards doesn't change the
 * value. Floor, rim, a block in the air or the basket itself sets done.
 */
interface Shot {
  readonly team: number;
  readonly shooter: Athlete;
  readonly value: number;
  readonly dunk: boolean;
  /** It can't score any more. */
  done: boolean;
}

/** What a shot would be, from where somebody stands. */
export interface ShotPlan {
  readonly distance: number;
  readonly value: 2 | 3;
  readonly dunk: boolean;
  /** That it goes in, from 0 to 1. */
  readonly chance: number;
}

/**
 * Turns pads into moves, shots, passes and steals, and runs the ball, which is either dribbled,
 * held in a dunk or flying free. The flight ties these together: shoot opens it, the steps of the
 * free ball close it, and take drops it.
 */
export abstract class BasketRules extends TeamMatch {
  readonly R = 0.22;
  readonly ballSize = 0.46;
  readonly ballSheet = 'bola_basquete';
  readonly viewH = 11.5;

  protected flight: Shot | undefined;
  /**
   * While this is set, its athlete ignores his pad, and until he lets go the ball follows his
   * hands instead of its own speed.
   */
  private dunk: Dunk | undefined;
  /**
   * Seconds in which nobody may pick up the ball, so that a pass gets away from the passer.
   */
  private grabT = 0;
  /** Whose pass is in the air; −1 for none. */
  private passTeam = -1;
  /**
   * An angle, not seconds. It grows by 8.5 a second, and the ball meets the floor at each multiple
   * of pi, about every 0.37 seconds.
   */
  private dribbleT = 0;
  /** Seconds left of a sprint. */
  private readonly boost = new Map<Athlete, number>();

  constructor(host: MatchHost, teams: Teams) {
    super(host, teams, gravity);
  }

  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      const { slot } = athlete;
      const side = this.side(athlete.team);
      const begins = athlete.team === team;
      const across = begins ? 2.2 : 1.8;
      athlete.settle();
      // Each team lines up in its own half, slot 0 in the middle and the next two on either side.
      // Slot 1 stands 5.3 from the centre line if his team begins, and 3.7 if it doesn't.
      athlete.put(side * (begins ? hoop - 2 * slot : 2.5 + 1.2 * slot), slot === 0 ? 0 : slot === 1 ? -across : across);
      athlete.face(-side, 0);
    }
    // A dunk left over would go on pulling its athlete to the old rim.
    this.dunk = undefined;
    this.grabT = 0;
    this.boost.clear();
    // Needs the athletes already put and turned, since the ball goes before the one who begins.
    const { x, z } = this.heldSpot(this.begin(team), 0.35);
    this.set(this.ball.p, x, 0.9, z);
    this.stopBall();
  }

  private jumpV({ char }: Athlete): number {
    return 6.8 + 0.3 * char.jump;
  }

  /**
   * Steals and pick-ups both come through here, so a new carrier ends the old shot and pass. A
   * blocked attempt sets no flight of its own and relies on there being none left.
   */
  protected override take(athlete: Athlete, isStolen = false): void {
    super.take(athlete, isStolen);
    this.flight = undefined;
    this.passTeam = -1;
  }

  protected hoopOf(team: number): Readonly<Point> {
    return { x: this.attackX(team, hoop), y: rim, z: 0 };
  }

  // The athletes.

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    // Comes before falling and moving, because the dunk sets his place and height itself.
    if (this.dunk?.athlete === athlete) {
      this.stepDunk(this.dunk, dt);
      return;
    }
    athlete.fall(dt);
    // After a basket pads no longer count, but whoever is in the air has already fallen a bit in
    // this step.
    if (this.state === 'dead') {
      this.move(athlete, 0, 0, dt);
      return;
    }
    if (athlete.dive > 0) this.stepLunge(athlete, dt);
    else {
      const carries = athlete === this.carrier;
      const boost = Math.max(0, (this.boost.get(athlete) ?? 0) - dt);
      // Above 0 he lunges, below 0 he recovers, and at 0 he may lunge again. This brings a
      // recovery up to 0.
      athlete.dive = Math.min(0, athlete.dive + dt);
      this.boost.set(athlete, boost);
      this.move(athlete, pad.x, pad.z, dt, (carries ? 0.88 : 1) * (boost > 0 ? 1.35 : 1));
      if (carries) this.useBall(athlete, pad);
      else this.defend(athlete, pad);
    }
    this.clampField(athlete, bodyX, bodyZ);
  }

  private useBall(athlete: Athlete, pad: Readonly<SportPad>): void {
    // The short wait keeps a press made around the catch from throwing the ball away at once.
    // After it a hit goes before a jump, and a jump before a dive, which means a sprint for a
    // carrier.
    if (this.holdT <= 0.15 || athlete.airborne) return;
    if (this.isPressed(athlete, pad)) this.shoot(athlete);
    else if (pad.jump) this.pass(athlete);
    else if (pad.dive) this.boost.set(athlete, 0.5);
  }

  private defend(athlete: Athlete, pad: Readonly<SportPad>): void {
    if (pad.jump && !athlete.airborne) {
      athlete.vy = this.jumpV(athlete);
      this.sound('sp_jump', 'jump', 0.4);
    }
    // A person may lunge with the hit button as well, while a bot has to ask for the dive.
    if ((pad.dive || (pad.hit && athlete.isHuman)) && athlete.dive === 0) this.lunge(athlete, pad);
  }

  private lunge(athlete: Athlete, pad: Readonly<SportPad>): void {
    this.dash(athlete, pad, 0.25, 6.5);
    athlete.play('fight');
  }

  private stepLunge(athlete: Athlete, dt: number): void {
    this.stepDash(athlete, dt);
    this.trySteal(athlete);
    // A lunge that ran out without reaching the ball gets the same 0.3 seconds of recovery as one
    // that trySteal ended.
    if (athlete.dive <= 0 && athlete.dive > -0.3) athlete.dive = -0.3;
  }

  private trySteal(athlete: Athlete): void {
    const { carrier } = this;
    if (!carrier || carrier.team === athlete.team || carrier.airborne) return;
    if (athlete.distanceTo(this.ball.p) >= 0.8) return;
    const who = athlete.isHuman ? 0.08 : 0.2 * (athlete.skill - 0.5);
    // One try per lunge: reaching the ball ends it whether the draw succeeds or not.
    athlete.dive = -0.3;
    // A person with speed 3 against control 3 succeeds below 0.3 + 0.15 - 0.12 + 0.08 = 0.41.
    if (this.chance() >= 0.3 + 0.05 * athlete.char.speed - 0.04 * carrier.control + who) {
      athlete.cd = 0.4;
      return;
    }
    const { x, z } = this.ball.p;
    // Keeps the robbed one from taking the ball straight back, since dribble and pickUp pass over
    // whoever has time left here.
    carrier.cd = 0.6;
    this.take(athlete, true);
    this.host.count('steal', athlete.team);
    this.sound('sp_block', 'hurt', 0.7);
    this.burst({ x, y: 0.9, z }, '#ffe27a', 8);
  }

  // The shot.

  shotOf(athlete: Athlete): ShotPlan {
    const distance = athlete.distanceTo(this.hoopOf(athlete.team));
    const dunk = distance < dunkReach;
    const defenders = this.defendersOf(athlete).length;
    const calm = athlete.isHuman ? 0.85 : athlete.skill;
    // For a bot with skill 0.8 and control 4, at a distance of 4 with one defender: 0.96 - 0.3 +
    // 0.05 + 0.05 - 0.18 = 0.58. A dunk uses none of this and has 0.9, or 0.65 when guarded.
    const usual = 0.96 - 0.075 * distance + 0.05 * (athlete.control - 3) + 0.25 * (calm - 0.6) - 0.18 * defenders;
    const chance = dunk ? 0.9 - (defenders > 0 ? 0.25 : 0) : clampTo(usual, 0.06, 0.9);
    return { distance, value: distance > arc ? 3 : 2, dunk, chance };
  }

  private defendersOf(athlete: Athlete): readonly Athlete[] {
    return this.rivalsOf(athlete).filter(rival => rival.distanceTo(athlete) < 1.25);
  }

  private shoot(athlete: Athlete): void {
    const { p, v } = this.ball;
    const { team } = athlete;
    const target = this.hoopOf(team);
    // Taken before he leaves the floor, so distance, value and chance belong to the spot where he
    // shot.
    const plan = this.shotOf(athlete);
    const { distance, dunk, value } = plan;
    const blocker = this.defendersOf(athlete).find(({ y }) => y > 0.3);
    athlete.vy = this.jumpV(athlete) * (dunk ? 1.05 : 0.85);
    athlete.y = 0.01;
    athlete.face(target.x - athlete.x, target.z - athlete.z);
    this.set(p, athlete.x, 1.5, athlete.z);
    this.leave(athlete, 0.5);
    this.rally += 1;
    athlete.play('fight');
    // The ball has already left him here. A shot blocked at the hand flies back towards his own
    // half with no flight, so it can't score, and it isn't counted as a shot.
    if (blocker && this.chance() < 0.15 + 0.05 * blocker.char.jump) {
      this.set(v, this.side(team) * this.between(3, 5), this.between(-1, 1.5), this.between(-3, 3));
      this.blocked(blocker, 1.6);
      return;
    }
    const { x, y, z } = this.aimShot(team, plan);
    this.flight = { team, shooter: athlete, value, dunk, done: false };
    this.host.count('shot', team);
    if (dunk) {
      // The start is a copy because the dunk writes into the ball while it still reads from where
      // it began. The last value is the top of his jump, speed squared over twice the gravity.
      this.dunk = new Dunk(athlete, { ...p }, { x, y, z }, athlete.vy ** 2 / (2 * bodyGravity));
      this.stopBall();
      this.sound('sp_jump', 'jump', 0.5);
      return;
    }
    // Longer shots stay up longer: from 4 away it is 0.55 + 0.26 = 0.81 before the division.
    const shot = this.aim(p, x, y, z, (0.55 + 0.065 * distance) / this.s);
    this.set(v, shot.x, shot.y, shot.z);
    this.sound('sp_shoot', 'dash', 0.8);
  }

  /** Where the ball is to come down: in the hoop, or beside it. */
  private aimShot(team: number, { chance, dunk }: ShotPlan): Readonly<Point> {
    const { x, z } = this.hoopOf(team);
    const y = rim + (dunk ? slamHeight : 0.02);
    // The draw only chooses the aim; whether the ball scores is found in meetHoop when it comes
    // down.
    if (this.chance() < chance) return { x, y, z };
    // A missed dunk lands 0.42 to 0.6 from the middle and falls straight, so it meets the rim,
    // which reaches from 0.3 to 0.66.
    const off = this.between(0.42, dunk ? 0.6 : 0.75);
    const angle = this.between(0, 2 * Math.PI);
    const [along, across] = [Math.cos(angle) * off, Math.sin(angle) * off];
    // Who dunks hits the front of the rim: behind it is the board.
    if (dunk) return { x: x + this.side(team) * Math.abs(along), y, z: z + across };
    return { x: x + 0.7 * along - this.side(team) * 0.1, y, z: z + across };
  }

  private stepDunk(dunk: Dunk, dt: number): void {
    const { p, v } = this.ball;
    // Read before the step, so that the one step in which he lets go can be told and the ball gets
    // its speed once.
    const { hasBall } = dunk;
    const hangs = dunk.step(dt * this.s, p);
    if (hasBall && !dunk.hasBall) {
      this.set(v, 0, -slamSpeed, 0);
      this.sound('sp_spike', 'dash', 0.8);
    }
    // Whoever misses has nothing to hold on to.
    if (!hangs || (!dunk.hasBall && this.state === 'rally' && v.y > 0)) this.dunk = undefined;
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
    const mate = this.passTarget(athlete, this.attackX(athlete.team, hoop));
    // With no mate to pass to, as in one against one, the jump button shoots.
    if (!mate) {
      this.shoot(athlete);
      return;
    }
    const spot = this.heldSpot(mate, 0.4);
    // A person with control 3 gets 0.16, a bot with the same control and skill 0.5 gets 0.31.
    const error = 0.08 * (5 - athlete.control) + (athlete.isHuman ? 0 : 0.3 * (1 - athlete.skill));
    const time = clampTo(athlete.distanceTo(mate) / 9, 0.25, 0.7) / this.s;
    this.set(p, athlete.x, 1.2, athlete.z);
    const shot = this.aim(p, spot.x + this.bellNoise() * error, 1.1, spot.z + this.bellNoise() * error, time);
    this.set(v, shot.x, shot.y, shot.z);
    this.leave(athlete, 0.3);
    this.grabT = 0.08;
    // Narrows the reach of the rivals in pickUp until somebody takes the ball or it meets the
    // floor.
    this.passTeam = athlete.team;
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
    if (this.dunk?.hasBall) return;
    // The place before the move is kept because board and hoop are tested by crossing: a fast ball
    // could pass either within one step. The board comes first, so a ball that bounces off it is
    // tested at the hoop from its corrected place.
    const before = this.moveBall(dt);
    this.meetBoard(before.x);
    this.tryBlocks();
    // Both ends, since a ball in the own hoop counts too.
    for (const end of [-1, 1]) this.meetHoop(end, before.y);
    if (this.meetFloor(dt, boards)) {
      this.passTeam = -1;
      if (this.flight) this.flight.done = true;
    }
    this.meetWalls(wallX, wallZ, 0.5);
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
    // The sine changes its sign when the ball is at its lowest, so the sound falls on the bounce.
    if (before * phase < 0) this.sound('sp_dribble', 'land', 0.25);
    for (const thief of this.rivalsOf(carrier)) {
      if (thief.cd > 0 || thief.distanceTo(this.ball.p) >= 0.4) continue;
      // Scaled by the step, so the odds hold per second: skill 0.5 against control 3 gives about
      // 0.21 a second.
      if (this.chance() >= dt * (0.12 + 0.2 * thief.skill) * (1.3 - 0.12 * carrier.control)) continue;
      carrier.cd = 0.5;
      this.take(thief, true);
      this.host.count('steal', thief.team);
      return;
    }
  }

  private meetBoard(before: number): void {
    const { p, v } = this.ball;
    const end = Math.sign(p.x);
    // Multiplying by the sign lets one test serve both ends. The board stands 0.39 behind the
    // middle of the hoop and is met from the front.
    const crosses = before * end < 7.69 && p.x * end >= 7.69;
    if (!crosses || Math.abs(p.z) >= 0.95 || p.y < 2.45 || p.y > 3.55) return;
    // Just before the board again, so that a later crossing is noticed.
    p.x = end * 7.68;
    v.x *= -0.55;
    this.sound('sp_board', 'land', 0.7);
  }

  private tryBlocks(): void {
    const { flight } = this;
    const { p, v } = this.ball;
    // Only a rising shot can be blocked here; a dunk is left out.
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
    // Goes on only if the ball fell through the height of the rim in this very step.
    if (before < rim || p.y >= rim || v.y >= 0) return;
    const [dx, dz] = [p.x - end * hoop, p.z];
    const distance = Math.hypot(dx, dz);
    if (distance < 0.3) {
      // Without an open shot the ball just drops through, as after the floor or a touch of the
      // rim.
      if (flight && !flight.done && this.state === 'rally') this.score(flight, end);
    } else if (distance < 0.66) {
      // A little above the rim at 2.6, so that the bounce starts over it and a later fall is
      // tested again.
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
    // The hoop that the shooter's team attacks lies on the side of this sign; at the other end the
    // rivals get a flat 2, whatever the shot was worth.
    const isOwn = Math.sign(this.attackX(team, hoop)) !== end;
    const winner = isOwn ? 1 - team : team;
    flight.done = true;
    this.state = 'dead';
    // The net holds it for a breath.
    this.set(v, 0.2 * v.x, 0.4 * v.y, 0.2 * v.z);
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

  private pickUp(): void {
    const { p, v } = this.ball;
    const { flight } = this;
    // An open shot can't be caught while it rises, falls slowly or is above 2.2, which leaves it
    // time to reach the hoop.
    const inAir = flight && !flight.done && (v.y > -1 || p.y > 2.2);
    if (this.grabT > 0 || inAir) return;
    const near = this.athletes.filter(one => {
      const reach = this.passTeam === 1 - one.team ? catchReach : pickReach;
      // Measured from his feet, so a jump lets him take a higher ball.
      return one.cd <= 0 && one.distanceTo(p) < reach && p.y < one.y + 1.9;
    });
    const taker = this.nearestOf(near, p);
    if (!taker) return;
    this.take(taker);
    this.sound('sp_bump', 'land', 0.35, 1.5);
  }

  /** In a corner. */
  protected override isOutOfReach(): boolean {
    const { x, z } = this.ball.p;
    // The distance from the ball to the nearest place where a body may stand. At (8.88, 5.38) it
    // is about 0.82 and out of reach; at (8.88, 0) it is 0.58 and can be taken.
    return Math.hypot(Math.max(0, Math.abs(x) - bodyX), Math.max(0, Math.abs(z) - bodyZ)) > pickReach - 0.05;
  }
}
