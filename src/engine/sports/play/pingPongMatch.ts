// Table tennis. The ball has to bounce once on the own half before it is returned.
import type { Athlete } from './athlete';
import { clampTo } from './numbers';
import type { SportPad } from './pads';
import { RacketMatch, type Stroke } from './racketMatch';
import type { Point } from './sportMatch';

/**
 * Length and width are measured from the middle, so the table reaches from -3 to 3 along x and
 * from -1.7 to 1.7 along z. The net at x = 0 sticks out beyond it, to 1.85 on either side.
 */
export const pingPongTable = { length: 3, width: 1.7, top: 0.8, netTop: 1.05, netReach: 1.85 } as const;
const { length, netReach, netTop, top, width } = pingPongTable;

/** A ball that meets the net above it rolls over. */
const tape = 1.01;
const gravity = 9.5;

interface Flight {
  readonly p: Point;
  /** Bounces on the way. */
  bounced: number;
  floor: boolean;
}

export class PingPongMatch extends RacketMatch {
  /**
   * Grows with the square of s because flight times are divided by s: the drop over a flight, G *
   * t² / 2, stays 4.75 * time² whatever s is, so an arc keeps its shape.
   */
  readonly G = gravity * this.s ** 2;
  readonly R = 0.07;
  readonly ballSize = 0.22;
  readonly ballSheet = 'bola_pingpong';
  readonly viewH = 7;
  readonly swingTime = 0.25;
  readonly reach = 1;

  /** On the table, since the last hit. */
  private bounces = 0;
  /** The serve hasn't bounced yet. */
  private serves = false;

  override surfaceY(x: number, z: number): number {
    return isOverTable(x, z) ? top : 0;
  }

  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      athlete.settle();
      athlete.put(this.side(athlete.team) * 3.9, 0);
    }
    const server = this.beginServe(team);
    server.z = this.between(-0.6, 0.6);
    this.serves = false;
    this.bounces = 0;
    // Has to come last, since it takes the ball's place from where the server finally stands.
    this.holdBall(server);
  }

  private holdBall({ team, x, z }: Athlete): void {
    this.set(this.ball.p, x - this.side(team) * 0.45, 1.2, z + 0.2);
    this.stopBall();
  }

  /**
   * The spread of a shot, still to be multiplied by bellNoise. A person with control 3 has 0.05 +
   * 0.09 = 0.14; the computer with that control and skill 0.5 has 0.29.
   */
  private errorOf({ control, isHuman, skill }: Athlete): number {
    return 0.05 + (5 - control) * 0.045 + (isHuman ? 0 : (1 - skill) * 0.3);
  }

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    // The server only moves along z. The ball is put back in his hand before the press is looked
    // at, so the serve starts from where he stands now.
    if (athlete === this.server && this.state === 'serve') {
      this.serveT += dt;
      this.move(athlete, 0, pad.z * 0.5, dt, 0.8);
      athlete.z = clampTo(athlete.z, -1.4, 1.4);
      this.holdBall(athlete);
      if (pad.hit) this.serve(athlete, pad);
      return;
    }
    this.move(athlete, pad.x, pad.z, dt, 0.82);
    this.keepToHalf(athlete, 3.25, 7.2, 4.3);
  }

  private serve(athlete: Athlete, pad: Readonly<SportPad>): void {
    this.ball.p.y = 1.25;
    const z = clampTo(athlete.z + 0.4 * pad.z, -1.5, 1.5);
    // The first leg aims at the middle of the own half. With z held within 1.5 on a table that
    // reaches to 1.7, steering doesn't aim it past the edge.
    const shot = this.aim(this.ball.p, this.side(athlete.team) * 1.5, top + this.R, z, 0.4 / this.s);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
    this.serves = true;
    this.bounces = 0;
    this.served(athlete);
    this.sound('sp_paddle', 'land', 0.9);
  }

  // The ball.

  protected stepBall(dt: number): void {
    if (this.state === 'serve') return;
    const { p, v } = this.ball;
    // Kept from before the flight, because crossing the net and coming down from above show only
    // when both ends of the step are compared.
    const [beforeX, beforeY] = [p.x, p.y];
    this.fly(p, v, dt);
    this.meetNet(beforeX);
    if (this.bounceOff(p, v, beforeY)) this.meetTable();
    // The state is read again here, as the bounce may just have ended the rally.
    if (this.state === 'rally') this.tryHits();
    if (p.y <= this.R) this.meetFloor();
    if (this.state === 'dead') {
      v.x *= 1 - dt;
      v.z *= 1 - dt;
    }
  }

  private meetNet(before: number): void {
    const { p, v } = this.ball;
    // Goes by the ball's centre. With a radius of 0.07 it clears the net from 1.12 up, rolls over
    // above 1.01, is thrown back from there down to 0.8, and passes unstopped at or below the
    // table top.
    if (!this.crossesNet(before) || Math.abs(p.z) > netReach || p.y - this.R >= netTop || p.y <= top) return;
    if (p.y > tape) {
      v.x *= 0.4;
      v.y = Math.abs(v.y) * 0.3 + 0.6;
    } else {
      p.x = before < 0 ? -0.03 : 0.03;
      v.x *= -0.15;
      v.y *= 0.3;
    }
    this.sound('sp_net', 'land', 0.5, 1.5);
  }

  /** Lets a ball bounce if it comes down on the table, and not from below it. */
  private bounceOff(p: Point, v: Point, before: number): boolean {
    // Before the step the underside may have been 0.05 below the top at most; anything deeper
    // counts as coming from below. Working on p and v instead of the ball lets sim use the same
    // bounce on its copies.
    if (v.y >= 0 || p.y - this.R > top || before - this.R < 0.75 || !isOverTable(p.x, p.z)) return false;
    p.y = top + this.R;
    // Keeping 0.86 of the speed gives back about 74% of the height.
    v.y *= -0.86;
    v.x *= 0.985;
    return true;
  }

  private meetTable(): void {
    this.sound('sp_table', 'land', 0.8, this.between(0.95, 1.08));
    if (this.state === 'rally') this.judgeBounce(this.ball.p.x < 0 ? 0 : 1);
  }

  private meetFloor(): void {
    const { p, v } = this.ball;
    p.y = this.R;
    if (this.state === 'rally') this.judgeFloor();
    v.y = Math.abs(v.y) * 0.5;
    v.x *= 0.6;
    v.z *= 0.6;
    // Small hops are cut to nothing, or the ball would go on bouncing and sounding ever more
    // weakly.
    if (v.y < 0.3) v.y = 0;
    else this.sound('sp_table', 'land', 0.35, 0.8);
  }

  /**
   * Halves are numbered like the teams, 0 where x is below 0. Only bounces on the receiver's half
   * are counted, so the second one there wins the point for whoever hit last.
   */
  private judgeBounce(half: number): void {
    const { lastKind, lastTeam, rally } = this;
    const receiver = 1 - lastTeam;
    if (this.serves) {
      if (half === lastTeam) this.carryServe();
      else this.end(receiver, 'Erro no saque!');
    } else if (half === lastTeam) this.end(receiver, 'Quicou do seu lado!');
    else {
      this.bounces += 1;
      if (this.bounces === 2) this.end(lastTeam, rally === 1 && lastKind === 'serve' ? 'Ace!' : 'Ponto!');
    }
  }

  /** From the server's half the serve goes on over the net by itself. */
  private carryServe(): void {
    const { last } = this;
    if (!last) return;
    const across = last.isHuman ? this.across(last) : this.between(-1, 1);
    // Comes down 1.35 to 2.4 beyond the net, before noise is added to z alone.
    const x = -this.side(last.team) * length * this.between(0.45, 0.8);
    const z = across * width * 0.7 + 0.5 * this.bellNoise() * this.errorOf(last);
    // From here the serve is judged like any other shot. The rally count stays at 1, by which an
    // ace is still told.
    this.serves = false;
    this.bounces = 0;
    this.touchedBy(last);
    this.shoot(x, clampTo(z, -1.6, 1.6), 0.6 - 0.02 * last.power, 0.04);
  }

  private judgeFloor(): void {
    const { bounces, lastKind, lastTeam, rally, serves } = this;
    // The order matters: first a serve that hasn't touched the own half, then a shot that touched
    // no table. What is left has bounced once on the receiver's half, so he failed to return it.
    if (serves) this.end(1 - lastTeam, 'Erro no saque!');
    else if (bounces === 0) this.end(1 - lastTeam, 'Fora!');
    else if (rally === 1) this.end(lastTeam, 'Ace!');
    else this.end(lastTeam, lastKind === 'smash' ? 'Cortada!' : 'Ponto!');
  }

  /** Sends the ball to a place on the table; without a margin it flies straight, whatever the net says. */
  private shoot(x: number, z: number, time: number, margin?: number): void {
    const shot = this.aim(this.ball.p, x, top + this.R, z, time / this.s);
    // The height asked for is that of the ball's centre: net, radius and margin, so 1.05 + 0.07 +
    // 0.06 = 1.18 for a usual hit.
    if (margin !== undefined) this.raise(shot, netTop + this.R + margin, 14, 0.95, 0.25);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
  }

  // The hit.

  mayReturn(team: number): boolean {
    // Rules out volleys and a second hit by the same side. The ball must also still be travelling
    // towards that side's end.
    return this.lastTeam !== team && !this.serves && this.bounces > 0 && this.ball.v.x * this.side(team) > 0;
  }

  protected canHit(athlete: Athlete): boolean {
    const { p } = this.ball;
    if (athlete.cd > 0 || !this.mayReturn(athlete.team)) return false;
    return athlete.distanceTo(p) < this.reach && p.y > 0.65 && p.y < 2.05;
  }

  protected specialChance(): number {
    return 0.12;
  }

  protected hit(stroke: Stroke): void {
    const { athlete, away, rival, special, timed } = stroke;
    const { p } = this.ball;
    const { isHuman, power } = athlete;
    const usual = special ? 'slice' : 'hit';
    const kind = p.y > 1.35 && timed && !special ? 'smash' : usual;
    // Pushing towards the rival shortens a person's shot: it is aimed 1.05 beyond the net, against
    // 1.86 without a push and 2.67 when pulling back.
    let x = away * length * (isHuman ? 0.62 - 0.27 * this.forward(athlete) : this.between(0.45, 0.85));
    let z = isHuman
      ? this.across(athlete) * width * 0.78
      : clampTo(this.freeSide(rival) * this.between(0.4, 1) * width * 0.8, -0.85 * width, 0.85 * width);
    if (kind === 'slice') x = away * length * 0.35;
    // Stretching, smashing and a person's bad timing widen the spread. A timed smash at a distance
    // of 0.5 adds 0.06 + 0.16 = 0.22.
    const strain = 0.12 * athlete.distanceTo(p) + (kind === 'smash' ? 0.16 : 0) + (isHuman && !timed ? 0.05 : 0);
    const error = this.errorOf(athlete) + strain;
    x += away * error * this.bellNoise();
    z += error * this.bellNoise();
    if (kind === 'smash') this.shoot(x, z, 0.42 - 0.03 * power);
    else if (kind === 'slice') this.shoot(x, z, 1.05, 0.02);
    else this.shoot(x, z, (0.86 - 0.04 * power) * (timed ? 0.86 : 1), 0.06);
    // Without this the next bounce on the other half would pass for the second one and end the
    // point.
    this.bounces = 0;
    // Multiplies the rival's chance to miss. At skill 0.5 the base is 0.04 + 0.09 = 0.13, so he
    // misses 39% of smashes but about 18% of other timed shots.
    const trouble = kind === 'smash' ? 3 : timed ? 1.4 : 1;
    this.returned(stroke, kind, this.missChance(rival, 0.04, 0.18) * trouble);
    if (kind === 'smash') {
      this.host.count('smash', athlete.team);
      this.host.shake(0.1);
      this.sound('sp_smash', 'dash');
      this.burst(p, '#ffffff', 10);
    } else if (kind === 'slice') this.sound('sp_paddle', 'land', 0.6, 0.8);
    else this.sound('sp_paddle', 'land', 0.9, this.between(0.95, 1.1));
  }

  // Where the ball goes.

  /** Lets the ball fly on until `stop` says so, or to the floor. */
  private sim(stop: (flight: Readonly<Flight>) => boolean, horizon = 2.5): Flight | undefined {
    const step = 1 / 90;
    // Copies, so that looking ahead leaves the real ball where it is. The net plays no part in
    // this flight.
    const p = { ...this.ball.p };
    const v = { ...this.ball.v };
    const flight: Flight = { p, bounced: 0, floor: false };
    for (let t = 0; t < horizon; t += step) {
      const before = p.y;
      this.fly(p, v, step);
      if (this.bounceOff(p, v, before)) flight.bounced += 1;
      if (p.y <= this.R) {
        flight.floor = true;
        return flight;
      }
      if (stop(flight)) return flight;
    }
    return undefined;
  }

  protected override predictLanding(): Point | undefined {
    // After the bounce it is to be hit, not to be awaited on the floor.
    if (this.bounces > 0) return undefined;
    const spot = this.sim(({ bounced }) => bounced > 0)?.p;
    return spot && { x: spot.x, y: this.surfaceY(spot.x, spot.z), z: spot.z };
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    const { ai, skill } = athlete;
    ai.think -= dt;
    if (ai.think <= 0) {
      // Skill 1 plans anew after 0.06 seconds, skill 0 after 0.24.
      ai.think = 0.06 + (1 - skill) * 0.18;
      this.plan(athlete);
    }
    const pad = this.walkToTarget(athlete, 0.05, 4, 0.7);
    if (athlete !== this.server || this.state !== 'serve') return pad;
    pad.hit = this.serveT > 1 + (1 - skill) * 0.5;
    // Replaces the walk along z. As plan sets tz to the server's own z, he stays about where he
    // is.
    pad.z = clampTo((ai.tz - athlete.z) * 2, -1, 1);
    return pad;
  }

  protected plan(athlete: Athlete): void {
    const { ai } = athlete;
    const side = this.side(athlete.team);
    const isServer = athlete === this.server && this.state === 'serve';
    // The place to wait. It stands unless the rival's ball is on its way here and a meeting point
    // is found.
    ai.tx = side * 4;
    ai.tz = isServer ? athlete.z : 0;
    if (this.state !== 'rally' || this.lastTeam === athlete.team || this.ball.v.x * side <= 0) return;
    const point = this.meetingPoint(side);
    if (point) this.meet(athlete, point, 0.35, 0.4, 0.5);
  }

  /** Behind the end of the table, after its bounce. */
  private meetingPoint(side: number): Point | undefined {
    const hasBounced = !this.serves && this.bounces > 0;
    const meeting = this.sim(({ bounced, p }) => (hasBounced || bounced > 0) && p.x * side >= 2.8 && p.y < 1.7);
    // A ball that reaches the floor first offers nothing to meet.
    return meeting?.floor ? undefined : meeting?.p;
  }
}

function isOverTable(x: number, z: number): boolean {
  return Math.abs(x) <= length && Math.abs(z) <= width;
}
