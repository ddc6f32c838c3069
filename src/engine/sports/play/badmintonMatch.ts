// Badminton, one against one. The shuttle leaves the racket fast and falls slowly: how to strike it is found by trying.
import type { Athlete } from './athlete';
import { clampTo, floorDistance, type Spot } from './numbers';
import type { SportPad } from './pads';
import { RacketMatch, type Stroke } from './racketMatch';
import type { Point } from './sportMatch';

/**
 * Measured from the middle of the net, so `length` and `width` are halves: the floor runs from
 * -4.4 to 4.4 along x and from -2.5 to 2.5 along z.
 */
export const badmintonCourt = {
  length: 4.4,
  width: 2.5,
  /** The serve has to go beyond it. */
  service: 1.3,
  netBottom: 0.75,
  netTop: 1.45,
  netReach: 2.8,
} as const;
const { length, netBottom, netReach, netTop, service, width } = badmintonCourt;

const gravity = 11;
const airDrag = 0.42;

/** The server can hit from then on. */
const earliestServe = 0.3;

/** A person reaches so much further: from the side, a shuttle that falls beside him seems to fall on him. */
const stretch = 0.2;

/** How often the search for the speed of a shot halves what is left. */
const searchRounds = 18;
/**
 * In steps, not seconds: about 6.7 s for the search at 1/60 and 4.4 s for the look at the net at
 * 1/90. It ends the loop for a shuttle that stays up.
 */
const longestFlight = 400;

export class BadmintonMatch extends RacketMatch {
  readonly G = gravity * this.s ** 2;
  readonly R = 0.08;
  readonly ballSize = 0.34;
  readonly ballSheet = 'peteca';
  readonly viewH = 9;
  readonly swingTime = 0.3;
  readonly reach = 1.15;

  private readonly drag = airDrag / this.s;
  /** Nobody has returned the serve yet. */
  private serving = false;
  /** A shuttle to try with: a search flies thousands of steps. */
  private readonly trial = { p: { x: 0, y: 0, z: 0 }, v: { x: 0, y: 0, z: 0 } };

  /**
   * The loop puts everybody on the receiver's spot; the server is moved afterwards, to the other
   * sign of z, so that the two stand diagonally. `serving` stays false until the shuttle is
   * struck.
   */
  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      athlete.settle();
      athlete.put(this.side(athlete.team) * 2.9, -this.serveSide * 0.9);
    }
    const server = this.beginServe(team);
    server.put(this.side(team) * 2.5, this.serveSide * 0.9);
    this.serving = false;
    this.holdBall(server);
  }

  /**
   * Keeps the shuttle at rest a little to the net side of the server. `shoot` starts from this
   * place.
   */
  private holdBall({ team, x, z }: Athlete): void {
    this.set(this.ball.p, x - this.side(team) * 0.35, 0.75, z + 0.15);
    this.stopBall();
  }

  /**
   * Spread of a shot, in blocks, before the noise. Control 3 gives 0.1 + 0.14 = 0.24; a computer
   * player with skill 0.5 adds 0.225. A person has no part for skill.
   */
  private errorOf({ control, isHuman, skill }: Athlete): number {
    return 0.1 + (5 - control) * 0.07 + (isHuman ? 0 : (1 - skill) * 0.45);
  }

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    athlete.fall(dt);
    if (athlete === this.server && this.state === 'serve') {
      this.serveT += dt;
      this.move(athlete, 0, pad.z * 0.4, dt, 0.7);
      // Multiplying by `serveSide` before and after mirrors the range, so one pair of bounds
      // serves both halves: he stays 0.3 to 2.2 from the middle line. The shuttle is placed after
      // this, or it would lag behind his hand.
      athlete.z = this.serveSide * clampTo(athlete.z * this.serveSide, 0.3, 2.2);
      this.holdBall(athlete);
      if (this.asksToServe(athlete, earliestServe)) this.serve(athlete, pad);
      return;
    }
    this.move(athlete, pad.x, pad.z, dt);
    this.keepToHalf(athlete, 0.4, 5.9, 3.7);
  }

  private serve(athlete: Athlete, pad: Readonly<SportPad>): void {
    const side = this.side(athlete.team);
    const { isHuman } = athlete;
    const wide = isHuman ? Math.abs(pad.z) : this.between(0.2, 1);
    // A person aims by the pad: nothing held gives 2.7, fully towards the net 3.9, fully back 1.5,
    // which is raised to 1.7. The error is added after the bounds, so a serve can still miss the
    // box.
    const depth = isHuman ? clampTo(2.7 + 1.2 * clampTo(-pad.x * side, -1, 1), 1.7, 4) : this.between(1.9, 3.9);
    const error = 0.7 * this.errorOf(athlete);
    const x = -side * depth + this.bellNoise() * error;
    const z = -this.serveSide * clampTo(wide * 1.6 + 0.5, 0.4, 2.2) + this.bellNoise() * error;
    this.shoot(x, z, 38, 0.25);
    this.serving = true;
    this.served(athlete);
    this.sound('sp_shuttle', 'land', 0.8);
  }

  // The shuttle.

  protected stepBall(dt: number): void {
    // Until it is struck, the shuttle is placed by `holdBall` from the server's step.
    if (this.state === 'serve') return;
    const { p, v } = this.ball;
    if (this.state === 'dead' && p.y <= this.R) {
      p.y = this.R;
      this.stopBall();
      return;
    }
    const before = p.x;
    this.fly(p, v, dt);
    // The point is already decided, so a dead shuttle only falls: no net, no hits and no second
    // call of `judge`.
    if (this.state === 'dead') {
      p.y = Math.max(this.R, p.y);
      return;
    }
    // Needs x from before the flight to see the crossing. The shuttle goes back to the side it
    // came from and keeps a tenth of its speed, reversed, so that it drops there.
    if (this.crossesNet(before) && Math.abs(p.z) <= netReach && p.y > netBottom && p.y < netTop) {
      p.x = before < 0 ? -0.05 : 0.05;
      this.set(v, -0.1 * v.x, 0, 0.2 * v.z);
      this.sound('sp_net', 'land', 0.5);
    }
    // Before the look at the floor, and yet no stroke is judged as a landing: `canHit` asks for
    // more than 0.15 of height, which is above `R`.
    this.tryHits();
    if (p.y > this.R) return;
    p.y = this.R;
    this.sound('sp_tennis_bounce', 'land', 0.35, 1.4);
    this.judge();
  }

  /** The air brakes it. */
  protected override fly(p: Point, v: Point, dt: number): void {
    // The loss grows with the square of the speed. With a drag of 0.42 and a step of 1/60, a
    // shuttle at 20 keeps 86% of its speed, one at 5 keeps 96.5%. The searches fly through here
    // too, so their ways match the real one.
    const slower = 1 - this.drag * Math.sqrt(v.x * v.x + v.y * v.y + v.z * v.z) * dt;
    v.x *= slower;
    v.y *= slower;
    v.z *= slower;
    super.fly(p, v, dt);
  }

  /**
   * Lines count as in, widened by the shuttle's radius: up to 4.48 along x and 2.58 along z. A
   * serve must also come down in the rival's half, at least 1.22 from the net and diagonally
   * across; exactly on the middle line it is a fault.
   */
  private judge(): void {
    const { x, z } = this.ball.p;
    const { lastKind, lastTeam } = this;
    const rival = 1 - lastTeam;
    const half = x < 0 ? 0 : 1;
    const isIn = Math.abs(x) <= length + this.R && Math.abs(z) <= width + this.R;
    if (this.serving) {
      const inBox = half === rival && isIn && Math.abs(x) >= service - this.R && Math.sign(z) === -this.serveSide;
      this.end(inBox ? lastTeam : rival, inBox ? 'Ace!' : 'Erro no saque!');
    } else if (half === lastTeam) this.end(rival, 'Erro!');
    else if (isIn) this.end(lastTeam, lastKind === 'smash' ? 'Smash!' : 'Ponto!');
    else this.end(rival, 'Fora!');
  }

  // How to strike it.

  /** Strikes the shuttle so that it comes down there, as flat as this angle in degrees, and over the net by that much. */
  private shoot(x: number, z: number, angle: number, margin: number): void {
    // Tries up to nine angles, each 7 degrees steeper, and keeps the first that clears the net: a
    // tip goes 30, 37, 44 and so on. If none does, the last one tried stays in the ball's
    // velocity.
    const { p, v } = this.ball;
    const [dx, dz] = [x - p.x, z - p.z];
    const distance = Math.hypot(dx, dz);
    const [ux, uz] = distance > 0 ? [dx / distance, dz / distance] : [1, 0];
    for (let i = 0; i <= 8; i++) {
      const steep = ((angle + 7 * i) * Math.PI) / 180;
      const speed = this.speedFor(ux, uz, distance || 1, steep);
      const flat = Math.cos(steep) * speed;
      this.set(v, ux * flat, Math.sin(steep) * speed, uz * flat);
      if (this.netY(v) >= netTop + margin) return;
    }
  }

  /**
   * Halves the range between too slow and too fast, counting on a faster shuttle coming down
   * farther away. From 1 to 60, eighteen rounds leave less than 0.001. Only the distance flown is
   * compared, as the direction is given.
   */
  private speedFor(ux: number, uz: number, distance: number, steep: number): number {
    const { p, v } = this.trial;
    let [lo, hi] = [1, 60 * this.s];
    for (let round = 0; round < searchRounds; round++) {
      const speed = (lo + hi) / 2;
      const flat = Math.cos(steep) * speed;
      this.tryOut(ux * flat, Math.sin(steep) * speed, uz * flat);
      let steps = 0;
      do this.fly(p, v, 1 / 60);
      while (p.y > this.R && ++steps < longestFlight);
      if (floorDistance(p, this.ball.p) < distance) lo = speed;
      else hi = speed;
    }
    return (lo + hi) / 2;
  }

  /** How high a shuttle struck like this passes the net; −1 where it never comes there. */
  private netY({ x, y, z }: Readonly<Point>): number {
    // Flies a copy until it reaches the other side of x = 0, in finer steps than the speed search,
    // and gives its height there.
    const { p, v } = this.trial;
    const from = Math.sign(this.ball.p.x);
    this.tryOut(x, y, z);
    for (let steps = 0; steps < longestFlight; steps++) {
      this.fly(p, v, 1 / 90);
      if (p.x * from <= 0) return p.y;
      if (p.y <= this.R) return -1;
    }
    return -1;
  }

  /**
   * Loads the shared trial shuttle from the real one, which stays untouched. Each search has to
   * begin with this, since the one before left the trial wherever it ended.
   */
  private tryOut(vx: number, vy: number, vz: number): void {
    const { x, y, z } = this.ball.p;
    this.set(this.trial.p, x, y, z);
    this.set(this.trial.v, vx, vy, vz);
  }

  // The hit.

  mayReturn(team: number): boolean {
    // Not twice in a row by one team, and only on its own half or up to 0.1 beyond the net.
    return this.lastTeam !== team && this.ball.p.x * this.side(team) >= -0.1;
  }

  protected canHit(athlete: Athlete): boolean {
    const { p } = this.ball;
    if (athlete.cd > 0 || !this.mayReturn(athlete.team)) return false;
    const reach = this.reach + (athlete.isHuman ? stretch : 0);
    return athlete.distanceTo(p) < reach && p.y > 0.15 && p.y < 2.2 + athlete.y;
  }

  protected specialChance(rival: Athlete | undefined): number {
    return 0.15 + (rival && Math.abs(rival.x) < 2 ? 0.35 : 0);
  }

  protected hit(stroke: Stroke): void {
    const { athlete, away, rival, special, timed } = stroke;
    const { p } = this.ball;
    const { isHuman } = athlete;
    const usual = Math.abs(athlete.x) < 1.6 && !timed ? 'tip' : 'hit';
    // Only good ones smash a serve.
    const smashes = p.y > 1.75 && timed && (isHuman || !this.serving || this.chance() < athlete.skill);
    // The order decides: a special stroke is a lob even where a smash was possible. An untimed
    // stroke near the net becomes a tip, the rest are plain hits.
    const kind = special ? 'lob' : smashes ? 'smash' : usual;
    let { x, z } = isHuman ? this.humanTarget(stroke) : this.computerTarget(stroke);
    if (kind === 'lob') x = away * length * 0.85;
    if (kind === 'tip') x = away * this.between(0.6, 1.4);
    const strain =
      0.2 * (athlete.distanceTo(p) / this.reach) + (kind === 'smash' ? 0.2 : 0) + (isHuman && !timed ? 0.06 : 0);
    // At the edge of his reach he adds 0.2 to the error, and a smash another 0.2: hard shots go
    // astray more often.
    const error = this.errorOf(athlete) + strain;
    x += away * error * this.bellNoise();
    z += error * this.bellNoise();
    if (kind === 'smash') this.smash(athlete, x, z);
    else {
      const angle = { lob: 55, tip: 30, hit: timed ? 12 : 26 }[kind];
      this.shoot(x, z, angle, kind === 'tip' ? 0.05 : 0.15);
      this.sound('sp_shuttle', 'land', kind === 'tip' ? 0.5 : 0.85, this.between(0.95, 1.1));
    }
    // Only now, as the choice of a smash still asks whether this is the return of a serve. From
    // here on `judge` uses the whole court.
    this.serving = false;
    const trouble = kind === 'smash' ? 2.2 : timed ? 1.3 : 1;
    this.returned(stroke, kind, this.missChance(rival, 0.05, 0.18) * trouble);
  }

  private humanTarget({ athlete, away }: Stroke): Spot {
    // With `forward` at 0 the shot goes 2.64 deep, at 1 only 1.32.
    return { x: away * length * (0.6 - 0.3 * this.forward(athlete)), z: this.across(athlete) * width * 0.8 };
  }

  /** Away from the rival, and short when he stands far back. */
  private computerTarget({ away, rival }: Stroke): Spot {
    const isBack = rival !== undefined && Math.abs(rival.x) > 3;
    const z = this.freeSide(rival) * this.between(0.35, 1) * width * 0.8;
    return {
      x: away * length * (isBack ? this.between(0.25, 0.5) : this.between(0.6, 0.9)),
      z: clampTo(z, -0.85 * width, 0.85 * width),
    };
  }

  /**
   * The target gives only the direction; how deep it lands follows from speed and slope. It starts
   * downward at 0.18 and is raised by 0.04 at a time until it passes 0.1 above the net.
   */
  private smash(athlete: Athlete, x: number, z: number): void {
    const { p, v } = this.ball;
    const speed = (22 + 2 * athlete.power) * this.s;
    const distance = Math.hypot(x - p.x, z - p.z) || 1;
    const flat = (0.95 * speed) / distance;
    let slope = 0.18;
    this.set(v, (x - p.x) * flat, -slope * speed, (z - p.z) * flat);
    // The tiny addition absorbs rounding from the repeated subtraction, so that the slope ends at
    // -0.06, slightly upward, and takes no further step.
    while (slope > -0.06 + 1e-9 && this.netY(v) < netTop + 0.1) {
      slope -= 0.04;
      v.y = -slope * speed;
    }
    // Even the highest slope was too low, so the shuttle is lifted over as a flat ordinary shot.
    // It still counts as a smash.
    if (this.netY(v) < netTop + 0.1) this.shoot(x, z, 10, 0.1);
    this.host.count('smash', athlete.team);
    this.host.shake(0.1);
    this.sound('sp_smash', 'dash');
    if (!athlete.airborne) athlete.vy = 4;
  }

  // Where it goes.

  protected override predictLanding(): Point | undefined {
    // A `stop` that accepts nothing leaves only the landing, or nothing if that is more than 3.5 s
    // away.
    const spot = this.meeting(() => false);
    return spot && { x: spot.x, y: 0, z: spot.z };
  }

  /** The first place of the shuttle's way that `stop` accepts, else where it comes down. */
  private meeting(stop: (p: Readonly<Point>, t: number) => boolean, horizon = 3.5): Point | undefined {
    const { x, y, z } = this.ball.v;
    const { p, v } = this.trial;
    const step = 1 / 60;
    this.tryOut(x, y, z);
    for (let t = step; t <= horizon; t += step) {
      this.fly(p, v, step);
      // A copy, because the trial point is overwritten by the next search.
      if (p.y <= this.R || stop(p, t)) return { ...p };
    }
    return undefined;
  }

  // The computer.

  protected think(athlete: Athlete, dt: number): SportPad {
    return this.playOn(athlete, dt, 0.72);
  }

  protected plan(athlete: Athlete): void {
    const { ai } = athlete;
    const side = this.side(athlete.team);
    // Waits in the middle of his half, 2.42 from the net, unless a shuttle struck by the rival is
    // on its way.
    ai.tx = side * length * 0.55;
    ai.tz = 0;
    if (this.state !== 'rally' || this.lastTeam === athlete.team) return;
    const spot = this.meeting((p, t) => {
      const isHis = p.x * side > 0.4 && p.y > 0.4 && p.y < 2;
      // He must get there in time, with 0.1 s to spare: at speed 5.8, a place 2.9 away takes 0.5 s
      // and is accepted once the shuttle needs more than 0.4 s. If no place fits, `meeting` gives
      // the landing, and he runs there.
      return isHis && athlete.distanceTo(p) / athlete.speed < t + 0.1;
    });
    if (!spot) return;
    this.meet(athlete, spot, 0.25, 0.45, 0.4);
    // Comes after `meet`, to keep the final target on his own side, from 0.5 to 5.4 behind the
    // net.
    ai.tx = side * clampTo(ai.tx * side, 0.5, 5.4);
  }
}
