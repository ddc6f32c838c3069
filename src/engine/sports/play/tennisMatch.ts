// Tennis, one against one. The ball is taken in the air or after one bounce; a serve has two tries.
import type { Athlete } from './athlete';
import { clampTo } from './numbers';
import type { SportPad } from './pads';
import { RacketMatch, type Stroke } from './racketMatch';
import type { Point } from './sportMatch';

/**
 * Distances from the net and from the middle line, so the whole court is twice `length` by twice
 * `width`. The net reaches 0.5 past each sideline.
 */
export const tennisCourt = { length: 6.5, width: 2.75, service: 3.6, netTop: 0.75, netReach: 3.25 } as const;
const { length, netReach, netTop, service, width } = tennisCourt;

/** A ball that meets the net above it rolls over. */
const tape = 0.69;
const gravity = 11;

/** The server can hit from then on, while the ball he has thrown is in the air. */
const tossTime = 0.35;

/** After so many touches the computer tires: between two who miss nothing a match would take a quarter of an hour. */
const longRally = 10;

/**
 * A trial copy of the ball for `sim`, which counts bounces from 0 whatever the real ball has done.
 */
interface Flight {
  readonly p: Point;
  readonly v: Point;
  bounced: number;
  /** It has bounced twice. */
  end: boolean;
}

/**
 * `serves` and `bounces` together say what the next landing means. A good serve clears the first
 * and sets the second to 1; each hit sets `bounces` back to 0.
 */
export class TennisMatch extends RacketMatch {
  /**
   * `shoot` divides its times by `s`, so the arcs stay the same: at `s` = 2, G is 44 and a flight
   * of 1 second takes 0.5, and both fall 5.5 blocks.
   */
  readonly G = gravity * this.s ** 2;
  readonly R = 0.1;
  readonly ballSize = 0.26;
  readonly ballSheet = 'bola_tenis';
  readonly viewH = 10.5;
  readonly swingTime = 0.3;
  readonly reach = 1.15;

  /** Since the last hit. */
  private bounces = 0;
  /** The serve hasn't come down yet. */
  private serves = false;
  /** Failed serves of this point. */
  private faults = 0;

  /**
   * A second try keeps the count of faults, which a new point clears. The server must stand in his
   * place before `holdBall`, which puts the ball next to him.
   */
  resetServe(team: number, _serverIndex = 0, second = false): void {
    if (!second) this.faults = 0;
    for (const athlete of this.athletes) {
      athlete.settle();
      athlete.put(this.side(athlete.team) * 7.1, -this.serveSide * 1.4);
    }
    const server = this.beginServe(team);
    server.put(this.side(team) * 6.8, this.serveSide);
    this.serves = false;
    this.bounces = 0;
    this.holdBall(server);
  }

  /** He throws the ball up, and catches it again if he doesn't serve. */
  private holdBall({ team, x, z }: Athlete): void {
    // Half a sine wave: the ball leaves the hand at 0.3 seconds, is 0.9 higher at about 0.61 and
    // back at 0.925. The `min` keeps it there afterwards.
    const toss = this.serveT < 0.3 ? 0 : 0.9 * Math.sin(Math.min(1, (this.serveT - 0.3) * 1.6) * Math.PI);
    this.set(this.ball.p, x - this.side(team) * 0.3, 1.3 + toss, z + 0.15);
    this.stopBall();
  }

  /**
   * Spread of a shot in blocks, before `bellNoise` scales it. A person with control 5 has 0.12; a
   * computer with control 3 and skill 0.6 has 0.12 + 0.16 + 0.2 = 0.48.
   */
  private errorOf({ control, isHuman, skill }: Athlete): number {
    return 0.12 + (5 - control) * 0.08 + (isHuman ? 0 : (1 - skill) * 0.5);
  }

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    if (athlete === this.server && this.state === 'serve') {
      this.serveT += dt;
      this.move(athlete, 0, pad.z * 0.4, dt, 0.7);
      // Multiplying by the serve's side before and after lets one range, 0.3 to 2.45, hold for
      // both halves of the baseline.
      athlete.z = this.serveSide * clampTo(athlete.z * this.serveSide, 0.3, 2.45);
      this.holdBall(athlete);
      if (this.asksToServe(athlete, tossTime)) this.serve(athlete, pad);
      return;
    }
    this.move(athlete, pad.x, pad.z, dt, 0.95);
    this.keepToHalf(athlete, 0.5, 9.7, 5.35);
  }

  private serve(athlete: Athlete, pad: Readonly<SportPad>): void {
    const away = -this.side(athlete.team);
    const isSecond = this.faults > 0;
    const wide = athlete.isHuman ? Math.abs(pad.z) : this.between(0.2, 1);
    const error = this.errorOf(athlete) * (isSecond ? 0.6 : 1);
    // The aim itself lies inside the service box, 3.35 at most against 3.6, so a serve falls too
    // long only through the noise.
    const x = away * this.between(1.8, 3.35) + away * this.bellNoise() * error;
    const z = -this.serveSide * clampTo(wide * 2.2 + 0.3, 0.3, 2.55) + this.bellNoise() * error;
    // Has to come before `shoot`, which reckons the flight from where the ball is.
    this.ball.p.y = 2;
    this.shoot(x, z, (isSecond ? 0.95 : 0.72) - 0.03 * athlete.power, 0.05);
    this.serves = true;
    this.bounces = 0;
    this.served(athlete);
    this.sound('sp_racket', 'land');
  }

  // The ball.

  protected stepBall(dt: number): void {
    if (this.state === 'serve') return;
    const { p, v } = this.ball;
    // `meetNet` needs the old x to see whether the ball has passed 0 in this step.
    const before = p.x;
    this.fly(p, v, dt);
    this.meetNet(before);
    // Hits come before the ground, so a ball that is struck upwards in this step doesn't bounce as
    // well.
    if (this.state === 'rally') this.tryHits();
    if (p.y <= this.R && v.y < 0) this.meetGround();
    if (this.state === 'dead') {
      v.x *= 1 - dt;
      v.z *= 1 - dt;
    }
  }

  private meetNet(before: number): void {
    const { p, v } = this.ball;
    if (!this.crossesNet(before) || Math.abs(p.z) > netReach || p.y - this.R >= netTop || p.y <= 0) return;
    // Between 0.69 and 0.85 the ball touches the top and drops over with a small hop. Lower down
    // it is put back on the side it came from, or it would cross the net again in the next step.
    if (p.y > tape) {
      v.x *= 0.4;
      v.y = Math.abs(v.y) * 0.3 + 0.8;
    } else {
      p.x = before < 0 ? -0.04 : 0.04;
      v.x *= -0.12;
      v.y *= 0.3;
    }
    this.sound('sp_net', 'land', 0.5);
  }

  private meetGround(): void {
    const { p, v } = this.ball;
    const isLoud = Math.abs(v.y) > 1.2;
    p.y = this.R;
    // Only a rally is judged, so a ball that rolls out can bounce on without ending the point
    // again.
    if (this.state === 'rally') this.judge();
    v.y = Math.abs(v.y) * 0.72;
    v.x *= 0.85;
    v.z *= 0.85;
    // Ends the hopping: a fall at 0.6 would come back at 0.43, and the ball rolls instead.
    if (v.y < 0.5) v.y = 0;
    if (!isLoud) return;
    this.sound('sp_tennis_bounce', 'land', 0.5);
    this.burst(p, '#d8784a', 4);
  }

  /**
   * The order matters. A second bounce wins the point wherever it falls, so it is tested before
   * the lines. The ball's radius counts as in: with a width of 2.75, 2.85 is still good.
   */
  private judge(): void {
    const { x, z } = this.ball.p;
    const { lastTeam } = this;
    const receiver = 1 - lastTeam;
    const half = x < 0 ? 0 : 1;
    const isWide = Math.abs(z) > width + this.R;
    if (this.serves) {
      const inBox = half === receiver && Math.abs(x) <= service + this.R && Math.sign(z) === -this.serveSide;
      if (!inBox || isWide) {
        this.fault(receiver);
        return;
      }
      // From here on `mayReturn` lets the receiver play; a serve can't be taken in the air.
      this.serves = false;
      this.bounces = 1;
    } else if (this.bounces > 0) this.end(lastTeam, this.winText());
    else if (half === lastTeam) this.end(receiver, 'Erro!');
    else if (isWide || Math.abs(x) > length + this.R) this.end(receiver, 'Fora!');
    else this.bounces = 1;
  }

  private winText(): string {
    if (this.rally === 1 && this.lastKind === 'serve') return 'Ace!';
    return this.lastKind === 'smash' ? 'Smash!' : 'Ponto!';
  }

  private fault(receiver: number): void {
    // Ends the try at once, so later bounces aren't judged. The first fault gives the host −1
    // instead of a team, the second gives it the receiver.
    this.state = 'dead';
    this.faults += 1;
    if (this.faults >= 2) this.host.point(receiver, 'Dupla falta!');
    else {
      this.sound('sp_out', 'land', 0.6);
      this.host.point(-1, 'Falta!');
    }
  }

  /** Sends the ball to a place on the ground; without a margin it flies straight, whatever the net says. */
  private shoot(x: number, z: number, time: number, margin?: number): void {
    const shot = this.aim(this.ball.p, x, this.R, z, time / this.s);
    // Raising slows the shot by 5% a round and lifts it, so it may come down away from the place
    // aimed at.
    if (margin !== undefined) this.raise(shot, netTop + this.R + margin, 14, 0.95, 0.35);
    this.set(this.ball.v, shot.x, shot.y, shot.z);
  }

  // The hit.

  mayReturn(team: number): boolean {
    const { p, v } = this.ball;
    const side = this.side(team);
    // The ball must fly towards the team or already be on its half, which also covers one that
    // comes back off the net.
    return this.lastTeam !== team && !this.serves && this.bounces < 2 && (v.x * side > 0 || p.x * side > 0);
  }

  protected canHit(athlete: Athlete): boolean {
    const { p } = this.ball;
    if (athlete.cd > 0 || !this.mayReturn(athlete.team)) return false;
    return athlete.distanceTo(p) < this.reach && p.y > 0.12 && p.y < 2.2;
  }

  protected specialChance(rival: Athlete | undefined): number {
    // A rival within 3 blocks of the net raises it from 0.08 to 0.43, as a lob then goes over him.
    return 0.08 + (rival && Math.abs(rival.x) < 3 ? 0.35 : 0);
  }

  protected hit(stroke: Stroke): void {
    const { athlete, away, rival, special, timed } = stroke;
    const { p } = this.ball;
    const { isHuman, power } = athlete;
    // Read before `bounces` is cleared below, or every hit would count as a volley.
    const usual = this.bounces === 0 ? 'volley' : 'hit';
    const kind = special ? 'lob' : p.y > 1.55 && timed ? 'smash' : usual;
    let x = away * length * (isHuman ? 0.62 - 0.25 * this.forward(athlete) : this.between(0.5, 0.85));
    let z = isHuman
      ? this.across(athlete) * width * 0.8
      : clampTo(this.freeSide(rival) * this.between(0.35, 1) * width * 0.8, -0.85 * width, 0.85 * width);
    if (kind === 'lob') x = away * length * 0.8;
    const haste = kind === 'smash' ? 0.25 : kind === 'volley' ? 0.1 : 0;
    // A stretched hit is less exact: at the very edge of his reach a volley adds 0.2 + 0.1 to the
    // error.
    const strain = 0.2 * (athlete.distanceTo(p) / this.reach) + haste + (isHuman && !timed ? 0.08 : 0);
    const error = this.errorOf(athlete) + strain;
    x += away * error * this.bellNoise();
    z += error * this.bellNoise();
    if (kind === 'smash') this.shoot(x, z, 0.5 - 0.03 * power);
    else if (kind === 'lob') this.shoot(x, z, 1.7, 0.8);
    else this.shoot(x, z, (1.15 - 0.05 * power) * (timed && kind === 'hit' ? 0.85 : 1), 0.15);
    this.bounces = 0;
    const trouble = kind === 'smash' ? 3 : timed ? 1.3 : 1;
    // Up to 10 touches change nothing; at 14 the chance of a miss doubles.
    const weary = 1 + Math.max(0, this.rally - longRally) / 4;
    this.returned(stroke, kind, this.missChance(rival, 0.05, 0.2) * trouble * weary);
    if (kind === 'smash') {
      this.host.count('smash', athlete.team);
      this.host.shake(0.1);
      this.sound('sp_smash', 'dash');
    } else this.sound('sp_racket', 'land', kind === 'lob' ? 0.6 : 0.9, this.between(0.95, 1.08));
  }

  // Where the ball goes.

  /** Lets the ball fly on until `stop` says so, or to its second bounce. */
  private sim(stop: (flight: Readonly<Flight>) => boolean, horizon = 3): Flight | undefined {
    // Works on copies in fixed small steps, so the real ball stays as it is. The net is left out.
    const step = 1 / 90;
    const flight: Flight = { p: { ...this.ball.p }, v: { ...this.ball.v }, bounced: 0, end: false };
    const { p, v } = flight;
    for (let t = 0; t < horizon; t += step) {
      this.fly(p, v, step);
      if (p.y <= this.R && v.y < 0) {
        p.y = this.R;
        v.y *= -0.72;
        v.x *= 0.85;
        v.z *= 0.85;
        flight.bounced += 1;
        flight.end = flight.bounced >= 2;
        // The second bounce ends the flight without asking `stop`, and `end` tells callers so.
        if (flight.end) return flight;
      }
      if (stop(flight)) return flight;
    }
    return undefined;
  }

  protected override predictLanding(): Point | undefined {
    const spot = this.sim(({ bounced }) => bounced > 0)?.p;
    return spot && { x: spot.x, y: 0, z: spot.z };
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    return this.playOn(athlete, dt, 0.7);
  }

  protected plan(athlete: Athlete): void {
    const { ai } = athlete;
    const side = this.side(athlete.team);
    // Waits behind the baseline, 7.3 against 6.5, unless a rival's ball is on its way to him.
    ai.tx = side * 7.3;
    ai.tz = 0;
    if (this.state !== 'rally' || this.lastTeam === athlete.team || this.ball.v.x * side <= 0) return;
    const point = this.meetingPoint(side);
    if (point) this.meet(athlete, point, 0.4, 0.5, 0.4);
  }

  /** Where it is highest after its bounce. */
  private meetingPoint(side: number): Point | undefined {
    const hasBounced = this.bounces > 0;
    // Rising slower than 0.5 means it is near its top or falling; the heights keep the ball easy
    // to strike.
    const meeting = this.sim(({ bounced, p, v }) => {
      return (hasBounced || bounced > 0) && p.x * side > 0.5 && v.y < 0.5 && p.y > 0.3 && p.y < 1.3;
    });
    return meeting?.end ? undefined : meeting?.p;
  }
}
