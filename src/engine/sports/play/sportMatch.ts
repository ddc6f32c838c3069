// What all sports share: two teams and a ball on a court, moved in small steps.
//
// The court's own frame: x runs along it, with the net or the middle line at 0 and team 0 below it; z runs across, and y up.
import { randomRange } from '../../base/chance';
import type { SoundOptions } from '../../module';
import type { RosterChar } from '../data/catalog';
import { Athlete } from './athlete';
import type { MatchHost } from './matchHost';
import { clampTo } from './numbers';
import { idlePad, type SportPad } from './pads';

export interface Point {
  x: number;
  y: number;
  z: number;
}

/** `serve`: the server holds the ball; `dead`: the point is decided, and the ball rolls out. */
export type MatchState = 'serve' | 'rally' | 'dead';

export type Teams = readonly [readonly RosterChar[], readonly RosterChar[]];
export type Pads = readonly (Readonly<SportPad> | undefined)[];

/** Athletes keep this far from each other. */
const bodyWidth = 0.55;

/** Seconds for which a landing place is kept. A touch of the ball forgets it. */
const landingTime = 0.05;

interface Later {
  left: number;
  readonly run: () => void;
}

export abstract class SportMatch {
  /** Of the ball, in blocks a second squared. */
  abstract readonly G: number;
  /** The ball's radius, and how large it is shown. */
  abstract readonly R: number;
  abstract readonly ballSize: number;
  /** Its picture, and how many frames that has side by side. */
  abstract readonly ballSheet: string;
  readonly ballFrames: number = 4;
  /** The least visible height that suits the court. */
  abstract readonly viewH: number;

  /** In the order in which they act, and may claim the ball. */
  readonly athletes: Athlete[] = [];
  private readonly teams: readonly [Athlete[], Athlete[]] = [[], []];
  readonly ball = { p: { x: 0, y: 0, z: 0 }, v: { x: 0, y: 0, z: 0 } };
  state: MatchState = 'serve';
  server: Athlete | undefined;
  /** Seconds of this serve. */
  serveT = 0;
  /** Who touched the ball last; −1 and nobody before the serve. */
  lastTeam = -1;
  last: Athlete | undefined;
  /** Who cheers while the ball is dead: the team whose point it was. */
  glad = -1;
  /** Touches since the serve, which is the first. */
  rally = 0;

  /** How much faster than usual the ball flies. Its ways keep their shape, so gravity grows with the square. */
  protected readonly s: number;
  private readonly later: Later[] = [];
  private landingSpot: Point | undefined;
  /** Seconds for which it still counts. */
  private landingLeft = 0;

  constructor(readonly host: MatchHost) {
    this.s = host.speed;
  }

  // What a sport says of itself.

  /** Everybody to his place, and the ball to the side. */
  abstract resetServe(team: number, serverIndex?: number, second?: boolean): void;
  protected abstract stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void;
  protected abstract stepBall(dt: number): void;
  /** What the computer does with this athlete. */
  protected abstract think(athlete: Athlete, dt: number): Readonly<SportPad>;

  /** How high the ground under the ball is. */
  surfaceY(_x: number, _z: number): number {
    return 0;
  }

  /** Where the ball will come down. */
  protected predictLanding(): Point | undefined {
    return undefined;
  }

  /** Whether the ball that comes down is a person's to play, and not his mate's. */
  isForPerson(): boolean {
    return true;
  }

  // What the game calls.

  step(dt: number, pads: Pads): void {
    this.runLater(dt);
    this.landingLeft -= dt;
    for (const athlete of this.athletes) {
      athlete.tick(dt);
      athlete.lastPad = pads[athlete.human] ?? idlePad;
      const pad = athlete.isHuman ? athlete.lastPad : this.think(athlete, dt);
      athlete.hitBuf = pad.hit ? 0 : athlete.hitBuf + dt;
      this.stepAthlete(athlete, pad, dt);
    }
    this.separate();
    this.stepBall(dt);
  }

  /** Where the ball will come down, for the mark on the ground. */
  landing(): Point | undefined {
    if (this.state !== 'rally') return undefined;
    if (this.landingLeft <= 0) {
      this.landingSpot = this.predictLanding();
      this.landingLeft = landingTime;
    }
    return this.landingSpot;
  }

  // For the sports.

  /** In the order of their slots. */
  team(team: number): readonly Athlete[] {
    return this.teams[team === 0 ? 0 : 1];
  }

  /** On which half the team plays: −1 or 1. */
  side(team: number): number {
    return team === 0 ? -1 : 1;
  }

  protected addTeams(teams: Teams): void {
    for (const [team, chars] of teams.entries()) {
      for (const [slot, char] of chars.entries()) {
        const athlete = new Athlete(char, team, slot);
        this.athletes.push(athlete);
        this.teams[team === 0 ? 0 : 1].push(athlete);
      }
    }
  }

  protected after(seconds: number, run: () => void): void {
    this.later.push({ left: seconds, run });
  }

  private runLater(dt: number): void {
    if (this.later.length === 0) return;
    for (const step of [...this.later]) {
      step.left -= dt;
      if (step.left > 0) continue;
      this.later.splice(this.later.indexOf(step), 1);
      step.run();
    }
  }

  /** The athlete has the last touch: the ball flies another way from now on. */
  protected touchedBy(athlete: Athlete): void {
    this.last = athlete;
    this.lastTeam = athlete.team;
    this.landingLeft = 0;
  }

  protected separate(): void {
    const { athletes } = this;
    for (let i = 0; i < athletes.length; i++) {
      for (let j = i + 1; j < athletes.length; j++) {
        const one = athletes[i] as Athlete;
        const other = athletes[j] as Athlete;
        const [dx, dz] = [other.x - one.x, other.z - one.z];
        const distance = Math.hypot(dx, dz);
        if (distance <= 0.0001 || distance >= bodyWidth) continue;
        const push = (bodyWidth - distance) / 2 / distance;
        one.put(one.x - dx * push, one.z - dz * push);
        other.put(other.x + dx * push, other.z + dz * push);
      }
    }
  }

  /** Lets the athlete go where the stick points. */
  protected move(athlete: Athlete, x: number, z: number, dt: number, factor = 1): void {
    const push = Math.hypot(x, z);
    const step = (athlete.speed * factor * (athlete.airborne ? 0.75 : 1) * dt) / Math.max(1, push);
    athlete.put(athlete.x + x * step, athlete.z + z * step);
    const moves = push > 0.15;
    if (moves) athlete.face(x, z);
    else athlete.face(-this.side(athlete.team), 0);
    if (athlete.clip !== 'fight' && athlete.clip !== 'death') {
      athlete.play(moves && !athlete.airborne ? 'run' : 'idle');
    }
  }

  /** Keeps him on his half: so far from the net, and from the middle of the court's width. */
  protected keepToHalf(athlete: Athlete, nearest: number, farthest: number, width: number): void {
    const side = this.side(athlete.team);
    athlete.put(side * clampTo(athlete.x * side, nearest, farthest), clampTo(athlete.z, -width, width));
  }

  /** Steers the computer's athlete to where he wants to stand. */
  protected walkToTarget(athlete: Athlete, near: number, eager: number, least: number): SportPad {
    const pad = { ...idlePad };
    const { ai, skill } = athlete;
    const [dx, dz] = [ai.tx - athlete.x, ai.tz - athlete.z];
    const distance = Math.hypot(dx, dz);
    if (distance <= near) return pad;
    const push = (Math.min(1, eager * distance) * (least + (1 - least) * skill)) / distance;
    pad.x = dx * push;
    pad.z = dz * push;
    return pad;
  }

  /** Lets a ball fly on, with nothing in its way. */
  protected fly(p: Point, v: Point, dt: number): void {
    v.y -= this.G * dt;
    p.x += v.x * dt;
    p.y += v.y * dt;
    p.z += v.z * dt;
  }

  protected crossesNet(before: number, { x }: Readonly<Point> = this.ball.p): boolean {
    return before !== x && before * x <= 0;
  }

  /** The velocity that brings a ball from one place to another in so many seconds. */
  protected aim(from: Readonly<Point>, x: number, y: number, z: number, time: number): Point {
    return {
      x: (x - from.x) / time,
      y: (y - from.y + (this.G * time * time) / 2) / time,
      z: (z - from.z) / time,
    };
  }

  /** How high a ball from `p` passes the net; endless where it never comes there. */
  protected yAtNet(p: Readonly<Point>, v: Readonly<Point>): number {
    if (Math.abs(v.x) < 0.001 || Math.sign(-p.x) !== Math.sign(v.x)) return Number.POSITIVE_INFINITY;
    const t = -p.x / v.x;
    return p.y + v.y * t - (this.G * t * t) / 2;
  }

  /** Makes the shot higher and shorter until it passes this high over the net. */
  protected raise(v: Point, height: number, rounds: number, slower: number, higher: number): void {
    for (let i = 0; i < rounds && this.yAtNet(this.ball.p, v) < height; i++) {
      v.x *= slower;
      v.z *= slower;
      v.y += higher;
    }
  }

  /** Brings a point to another's place. */
  protected set(point: Point, x: number, y: number, z: number): void {
    point.x = x;
    point.y = y;
    point.z = z;
  }

  protected stopBall(): void {
    this.set(this.ball.v, 0, 0, 0);
  }

  protected get ballSpeed(): number {
    const { x, y, z } = this.ball.v;
    return Math.hypot(x, y, z);
  }

  // Chance.

  /** From 0 up to 1. */
  protected chance(): number {
    return this.host.random();
  }

  protected between(lo: number, hi: number): number {
    return randomRange(lo, hi, this.host.random);
  }

  /** From −1 to 1, and mostly near 0. */
  protected bellNoise(): number {
    return (this.chance() + this.chance() + this.chance() - 1.5) / 1.5;
  }

  /** −1 or 1. */
  protected anySide(): number {
    return this.chance() < 0.5 ? -1 : 1;
  }

  // Sounds and sparks.

  protected sound(id: string, fallback: string, vol = 1, pitch?: number): void {
    const options: SoundOptions = pitch === undefined ? { vol } : { vol, pitch };
    this.host.sfx(id, fallback, options);
  }

  protected burst({ x, y, z }: Readonly<Point>, color: string, count: number): void {
    this.host.burst(x, y, z, color, count);
  }
}
